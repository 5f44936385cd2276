"""music.py - the music: chords, a bass, plucked notes and a few bells, in bars that loop without a seam.
Run: python3 tools/sound/music.py [names]"""
import random
import sys
from functools import lru_cache
from synth import RATE, SINE, noise, room, save, shape, table, tone

PAD = table([1, .5, .28, .16, .08, .04])
PLUCK = table([1, .35, .2, .05, .08])
STRING = table([1, .7, .5, .35, .25, .15, .1])


def pitch(note):
    """The frequency of a note, which is given in semitones above the low A."""
    return 55 * 2 ** (note / 12)


@lru_cache(None)
def pad(note, seconds):
    """Three slightly detuned voices that swell and overlap with the next chord."""
    voices = [tone(PAD, pitch(note) * off, pitch(note) * off, seconds * 1.4) for off in (.997, 1, 1.0035)]
    return shape([sum(v) / 3 for v in zip(*voices)], seconds * .45, seconds * .4)


@lru_cache(None)
def pluck(note, seconds):
    return shape(tone(PLUCK, pitch(note), pitch(note), seconds), .004, seconds * .22)


@lru_cache(None)
def bass(note, seconds):
    return shape(tone(PAD, pitch(note), pitch(note), seconds), .03, seconds * .5)


@lru_cache(None)
def bell(note, seconds):
    high = shape(tone(SINE, pitch(note) * 4, pitch(note) * 4, seconds), .004, seconds * .08)
    low = shape(tone(SINE, pitch(note), pitch(note), seconds), .006, seconds * .28)
    return [a + .2 * b for a, b in zip(low, high)]


@lru_cache(None)
def bow(note, seconds):
    return shape(tone(STRING, pitch(note), pitch(note), seconds), .015, seconds * .4)


@lru_cache(None)
def drum(_, seconds):
    return shape(tone(SINE, 130, 48, seconds), .002, seconds * .25)


@lru_cache(None)
def brush(seed, seconds):
    return shape(noise(6000, 2500, seconds, seed), .003, seconds * .2)


class Loop:
    def __init__(self, beat, beats):
        self.beat, self.out = beat, [0.0] * int(beat * beats * RATE)

    def play(self, at, voice, note, beats, loud):
        """Whatever lasts beyond the end of the loop goes on at its beginning."""
        sound, n = voice(note, round(beats * self.beat, 3)), len(self.out)
        i = int(at * self.beat * RATE) % n
        while sound:
            part, sound = sound[:n - i], sound[n - i:]
            self.out[i:i + len(part)] = [o + loud * v for o, v in zip(self.out[i:i + len(part)], part)]
            i = 0


def calm(beat, chords, steps, seed, sparkle):
    """One bar per chord; `steps` says which of its notes is plucked on each half beat ('.': none)."""
    loop, rng = Loop(beat, 4 * len(chords)), random.Random(seed)
    for bar, chord in enumerate(chords):
        at = 4 * bar
        for note in chord[1:]:
            loop.play(at, pad, note + 12, 4, .16)
        loop.play(at, bass, chord[0], 3.5, .3)
        if bar % 2:
            loop.play(at + 3, bass, chord[0] + 7, 1, .16)
        notes = [n + 24 for n in chord[1:]] + [chord[1] + 36]
        for i, step in enumerate(steps[bar % len(steps)]):
            if step != '.':
                loop.play(at + i / 2, pluck, notes[int(step)], 2, .2 + .04 * (i % 4 == 0))
        if bar % 4 >= 2 and rng.random() < sparkle:
            for i in range(3):
                loop.play(at + 1 + i * rng.choice((.5, 1)), bell, rng.choice(notes) + 12, 3, .13)
    return room(loop.out, 1.6, .5, loop=True)


def march(beat, chords):
    """Low strings that drive on, drums, and long notes above."""
    loop = Loop(beat, 4 * len(chords))
    for bar, chord in enumerate(chords):
        at = 4 * bar
        for i in range(8):
            low = chord[0] + (12, 12, 19, 12, 12, 24, 12, 19)[i]
            loop.play(at + i / 2, bow, low, .6, .24 if i % 4 == 0 else .15)
        loop.play(at, bass, chord[0], 4, .3)
        for note in chord[1:]:
            loop.play(at, pad, note + 12, 4, .13)
        for hit, loud in ((0, .8), (1.5, .45), (2, .65), (3.5, .4)):
            loop.play(at + hit, drum, 0, 1, loud)
        for hit in (1, 3):
            loop.play(at + hit, brush, bar % 3, .5, .16)
        if bar % 4 == 3:
            for i, note in enumerate(chord[1:] + [chord[1] + 12]):
                loop.play(at + i, bow, note + 24, 1.4, .12)
    return room(loop.out, 1.3, .35, loop=True)


# Chords: the bass, then three notes, in semitones above A.
Dm, Em, Am, Bm = [5, 5, 8, 12], [7, 7, 10, 14], [0, 3, 7, 12], [2, 2, 5, 9]
C, D, F, G, A, Bb = [3, 3, 7, 10], [5, 5, 9, 12], [8, 3, 8, 12], [10, 2, 5, 10], [0, 4, 7, 12], [1, 5, 8, 13]

MUSIC = {
    'LoginMusic': lambda: calm(.82, [D, A, Bm, G, D, A, G, A] * 2, ['0.1.2.3.', '0.2.3.2.'], 4, .9),
    'MainSceneMusic': lambda: calm(.74, [G, Em, C, D, G, Bm, C, D, Em, C, G, D, Am, C, D, D],
                                   ['0.12.2.1', '0..2.3.2', '0.12.2.3', '0...2...'], 7, .7),
    'WorldMusic': lambda: calm(.95, [Am, F, C, G, Am, F, Dm, Em] * 2, ['0...2...', '..1...3.'], 9, .8),
    'BattleMusic': lambda: march(.52, [Dm, Dm, Bb, C, Dm, Dm, F, A, Bb, C, Dm, Dm, Bb, C, A, A] * 2),
}

for name in sys.argv[1:] or MUSIC:
    save(name, MUSIC[name](), .5, 1)
