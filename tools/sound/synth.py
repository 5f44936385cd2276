"""synth.py - makes sound from numbers: tones, noise, room, and files. A sound is a list of samples from -1 to 1."""
import array
import math
import os
import random
import subprocess
import wave

RATE = 44100
OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'resources', 'sound')
SIZE = 4096  # samples in a wave table


def table(partials):
    """One wave from the strengths of its harmonics."""
    one = [sum(s * math.sin(2 * math.pi * (h + 1) * i / SIZE) for h, s in enumerate(partials)) for i in range(SIZE)]
    top = max(map(abs, one))
    return [v / top for v in one]


SINE = table([1])


def shape(sound, attack, fall):
    """Lets it swell for `attack` seconds and then die away, to a third every `fall` seconds; fades out at its end."""
    n, a, last = len(sound), max(1, int(attack * RATE)), len(sound) / 5
    k, level, out = math.exp(-1 / (fall * RATE)), 1.0, []
    for i, v in enumerate(sound):
        if i < a:
            level = i / a
        else:
            level *= k
        out.append(v * level * min(1, (n - i) / last))
    return out


def tone(wave_table, low, high, seconds):
    """A wave that glides from one frequency to another."""
    n, at, out = int(seconds * RATE), 0.0, []
    step, grow = low * SIZE / RATE, (high / low) ** (1 / n)
    for _ in range(n):
        out.append(wave_table[int(at) % SIZE])
        at += step
        step *= grow
    return out


def noise(low, high, seconds, seed=1):
    """Noise through a low-pass filter whose cutoff frequency glides from `low` to `high`."""
    rng, n, a, b, out = random.Random(seed), int(seconds * RATE), 0.0, 0.0, []
    f, grow = low, (high / low) ** (1 / n)
    for _ in range(n):
        k = 1 - math.exp(-2 * math.pi * f / RATE)
        a += k * (rng.uniform(-1, 1) - a)
        b += k * (a - b)
        out.append(b)
        f *= grow
    return level(out, 1)


def level(sound, top):
    k = top / max(1e-9, max(map(abs, sound)))
    return [v * k for v in sound]


def mix(*parts):
    """Sounds played together: (start in seconds, loudness, sound)."""
    out = [0.0] * max(int(at * RATE) + len(s) for at, _, s in parts)
    for at, loud, s in parts:
        i = int(at * RATE)
        out[i:i + len(s)] = [o + loud * v for o, v in zip(out[i:i + len(s)], s)]
    return out


def room(sound, size, wet, loop=False):
    """Adds the echoes of a room. A loop's last echoes go on at its beginning."""
    sound = sound if loop else sound + [0.0] * (RATE // 2)
    out = [0.0] * len(sound)
    for delay in (0.0297, 0.0371, 0.0411, 0.0437):
        n, i, soft = int(delay * size * RATE), 0, 0.0
        line = [0.0] * n
        for turn in range(2 if loop else 1):
            for at, v in enumerate(sound):
                old = line[i]
                soft += 0.4 * (old - soft)
                line[i] = v + soft * 0.8
                i = i + 1 if i + 1 < n else 0
                if turn == loop:
                    out[at] += old
    return [v + wet / 4 * w for v, w in zip(sound, out)]


def save(name, sound, top, quality):
    """Writes it as Ogg Vorbis; needs oggenc from the package vorbis-tools."""
    os.makedirs(OUT, exist_ok=True)
    file = os.path.join(OUT, name)
    with wave.open(file + '.wav', 'wb') as out:
        out.setparams((1, 2, RATE, 0, 'NONE', ''))
        out.writeframes(array.array('h', (int(v * 32767) for v in level(sound, top))).tobytes())
    subprocess.run(['oggenc', '-Q', '--serial', '1', '-q', str(quality), file + '.wav'], check=True)
    os.remove(file + '.wav')
