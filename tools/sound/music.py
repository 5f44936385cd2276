"""music.py - the music: chords, a bass, plucked notes, bells and tunes, in bars that loop without a seam.
Run: python3 tools/sound/music.py [names]"""
import random
import sys
from functools import lru_cache
from synth import RATE, SINE, noise, room, save, shape, table, tone

PAD = table([1, .5, .28, .16, .08, .04])
PLUCK = table([1, .35, .2, .05, .08])
STRING = table([1, .7, .5, .35, .25, .15, .1])
FLUTE = table([1, .3, .12, .04])
HORN = table([1, .8, .5, .3, .2, .1])


def pitch(note):
    """The frequency of a note, which is given in semitones above the low A."""
    return 55 * 2 ** (note / 12)


@lru_cache(None)
def pad(note, seconds):
    """Three slightly detuned voices that swell, and fade out as the next chord begins."""
    voices = [tone(PAD, pitch(note) * off, pitch(note) * off, seconds * 1.25) for off in (.997, 1, 1.0035)]
    return shape([sum(v) / 3 for v in zip(*voices)], seconds * .35, seconds * .4)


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
def flute(note, seconds):
    return shape(tone(FLUTE, pitch(note), pitch(note), seconds), .08, seconds * .8)


@lru_cache(None)
def horn(note, seconds):
    return shape(tone(HORN, pitch(note), pitch(note), seconds), .04, seconds * .6)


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

    def sing(self, at, voice, scale, bar, loud):
        """A bar of a tune: for each half beat a note from middle C to the high b, '-' to hold it, or '.'."""
        for i, name in enumerate(bar):
            if name.isalpha():
                note = scale['CDEFGAB'.index(name.upper())] + 12 * name.islower()
                held = 1 + len(bar[i + 1:]) - len(bar[i + 1:].lstrip('-'))
                self.play(at + i / 2, voice, note, held / 2 + .3, loud)


def calm(beat, chords, steps, seed, sparkle, tune=()):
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
        if bar < len(tune):
            loop.sing(at, flute, G_MAJOR, tune[bar], .13)
        elif bar % 4 >= 2 and rng.random() < sparkle:
            for i in range(3):
                loop.play(at + 1 + i * rng.choice((.5, 1)), bell, rng.choice(notes) + 12, 3, .13)
    return room(loop.out, 1.6, .5, loop=True)


def march(beat, chords, tune):
    """Low strings that drive on, drums, and horns above."""
    loop = Loop(beat, 4 * len(chords))
    for bar, chord in enumerate(chords):
        at = 4 * bar
        for i in range(8):
            low = chord[0] + (12, 12, 19, 12, 12, 24, 12, 19)[i]
            loop.play(at + i / 2, bow, low, .6, .3 if i % 4 == 0 else .2)
        loop.play(at, bass, chord[0], 4, .2)
        for note in chord[1:]:
            loop.play(at, pad, note + 12, 4, .14)
        for hit, loud in ((0, .55), (1.5, .3), (2, .45), (3.5, .3)):
            loop.play(at + hit, drum, 0, 1, loud)
        for hit in (1, 3):
            loop.play(at + hit, brush, bar % 3, .5, .3)
        if bar < len(tune):
            loop.sing(at, horn, D_MINOR, tune[bar], .24)
        elif bar % 4 == 3:
            for i, note in enumerate(chord[1:] + [chord[1] + 12]):
                loop.play(at + i, bow, note + 24, 1.4, .12)
    return room(loop.out, 1.3, .35, loop=True)


# Chords: the bass, then three notes, in semitones above A.
Dm, Em, Am, Bm = [5, 5, 8, 12], [7, 7, 10, 14], [0, 3, 7, 12], [2, 2, 5, 9]
C, D, F, G, A, Bb = [3, 3, 7, 10], [5, 5, 9, 12], [8, 3, 8, 12], [10, 2, 5, 10], [0, 4, 7, 12], [1, 5, 8, 13]

G_MAJOR = [27, 29, 31, 33, 34, 36, 38]  # from middle C to B
D_MINOR = [27, 29, 31, 32, 34, 36, 37]

# The main scene is heard for hours, so it takes more than two minutes to come round.
HOME = [G, Em, C, D, G, Bm, C, D, Em, C, G, D, G, C, D, G]
AWAY = [C, D, Bm, Em, C, D, G, G, Am, D, G, Em, Am, C, D, D]
HOME_TUNE = """B--cd--- e--dB--- c--Bc-e- d------- B--cd--- f--ed--- e--dc-B- A-------
               B---e--- g--fe--- d--ed-B- A---d-c- B--cd--- e--dc--- A--BA-F- G-------""".split()
AWAY_TUNE = """e---g--- f--ed--- d---f--- e--dB--- c---e--- d--ef-a- g------- ........
               c---e--- d--cA--- B---d--- B--AG--- A---c--- e---g--- f--ed-B- A-------""".split()
BATTLE_TUNE = """D---A--G F--GA--- B---d--c c--AG--- D---A--G F--GA--- c---A--F E-------
                 F---B--A G--Ac--- d---A--G F--ED--- F--GB--- G--Ac--- e------- A--AA--- d-------""".split()

MUSIC = {
    'LoginMusic': lambda: calm(.82, [D, A, Bm, G, D, A, G, A] * 2, ['0.1.2.3.', '0.2.3.2.'], 4, .9),
    'MainSceneMusic': lambda: calm(.74, HOME + AWAY + HOME, ['0.12.2.1', '0..2.3.2', '0.12.2.3', '0...2...'], 7, .7,
                                   HOME_TUNE + AWAY_TUNE),
    'WorldMusic': lambda: calm(.95, [Am, F, C, G, Am, F, Dm, Em] * 2, ['0...2...', '..1...3.'], 9, .8),
    'BattleMusic': lambda: march(.52, [Dm, Dm, Bb, C, Dm, Dm, F, A, Bb, C, Dm, Dm, Bb, C, A, A] * 2, BATTLE_TUNE),
}

for name in sys.argv[1:] or MUSIC:
    save(name, MUSIC[name](), .5, 1)
