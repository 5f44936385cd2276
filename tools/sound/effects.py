"""effects.py - the short sounds. Run: python3 tools/sound/effects.py [names]"""
import sys
from synth import SINE, mix, noise, room, save, shape, table, tone

BRASS = table([1, .8, .7, .5, .35, .25, .15, .1])
GROWL = table([1, .9, .5, .6, .3, .3, .2, .2, .1])


def bell(pitch, seconds=1.0):
    """A struck bar: its overtones are not harmonics, and die away sooner."""
    return mix(*[(0, loud, shape(tone(SINE, pitch * over, pitch * over, seconds), .002, seconds * fall))
                 for over, loud, fall in ((1, 1, .3), (2.76, .35, .12), (5.4, .15, .05))])


def thump(pitch, seconds):
    """A deep boom, and a knock that small loudspeakers can play, too."""
    return mix((0, 1, shape(tone(SINE, pitch * 2.2, pitch * .6, seconds), .002, seconds * .3)),
               (0, .7, shape(tone(SINE, 600, 200, .2), .002, .03)))


def burst(bright, seconds, seed=1):
    return shape(noise(bright, bright * .12, seconds, seed), .002, seconds * .22)


def shot(pitch, bright, seconds, seed=1):
    return mix((0, 1, thump(pitch, seconds)), (0, 1.6, burst(bright, seconds, seed)))


def blast(pitch, seconds, seed=1):
    """An explosion: the bang, the roar after it and the debris coming down."""
    pieces = [(seconds * (.25 + .08 * i), .12, burst(3000 - 250 * i, .1, seed + i)) for i in range(5)]
    return room(mix((0, 1, thump(pitch, seconds)), (0, 1.6, burst(2600, seconds, seed)), *pieces), 1, .35)


def clank(pitch, seconds=.3):
    return mix(*[(0, 1 / over, shape(tone(SINE, pitch * over, pitch * over, seconds), .001, seconds * .2))
                 for over in (1, 1.58, 2.24, 3.1)])


def rush(low, high, seconds, seed=1):
    return shape(noise(low, high, seconds, seed), seconds * .3, seconds * .3)


def tune(notes, voice, gap):
    return [(i * gap, 1, voice(pitch)) for i, pitch in enumerate(notes)]


def horn(pitch, seconds=.5):
    return shape(tone(BRASS, pitch, pitch, seconds), .03, seconds * .5)


C, D, E, G, A = 523.25, 587.33, 659.25, 783.99, 880.0

EFFECTS = {
    'ClickMusic': lambda: mix((0, 1, shape(tone(SINE, 900, 620, .07), .001, .016)), (0, .2, burst(5000, .02))),
    'DrawMusic': lambda: room(mix(*tune([C, E, G, 2 * C, 2 * E], bell, .09)), 1.2, .4),
    'FetchDiamondMusic': lambda: room(mix(*tune([2 * E, 2 * A, 4 * D], lambda p: bell(p, .6), .07)), 1, .4),
    'StarMusic': lambda: room(mix((0, .25, rush(900, 6000, .25)), (.12, 1, bell(2 * G, .9)), (.2, .5, bell(3 * G, .7))), 1, .4),
    'PlayerLevelupMusic': lambda: room(mix(
        *[(at, .8, horn(p, s)) for at, p, s in ((0, G / 2, .2), (.16, G / 2, .2), (.32, C, .3), (.56, E, .3), (.8, G, 1.3))],
        (.8, .5, horn(C, 1.3)), (.8, .4, horn(E, 1.3)), (.8, .5, bell(2 * C, 1.4)), (.9, .3, bell(2 * E, 1.3))), 1.4, .4),
    'WaterMusic': lambda: mix((0, .15, rush(500, 900, 1.6)), *[
        (.1 + .11 * i, .6, shape(tone(SINE, 300 + 90 * (i * 5 % 7), 620 + 110 * (i * 3 % 5), .09), .01, .03)) for i in range(12)]),
    'VSSound': lambda: room(mix((0, .7, rush(300, 5000, .45)), (.4, 1, thump(70, .8)), (.4, .6, clank(420, .9)), (.4, .4, burst(4000, .4))), 1.3, .45),
    'DragonSound': lambda: room(mix(*[(0, .5, shape(tone(GROWL, p, p * .7, 1.6), .25, .6)) for p in (55, 57.3, 83)],
                                    (0, .5, shape(noise(700, 250, 1.6), .3, .5))), 1.6, .5),

    'TankFire': lambda: shot(75, 3500, .55),
    'HowitzerFire': lambda: room(shot(55, 2200, .8, 2), 1.2, .3),
    'AircraftFire': lambda: mix(*[(i * .065, 1 - i * .08, shot(170, 5000, .09, i)) for i in range(7)]),
    'RocketFire': lambda: mix((0, .5, shot(90, 3000, .3)), (.02, 1, rush(900, 3800, .9, 3))),
    'ArtilleryFire': lambda: room(mix((0, 1, shot(48, 1900, .9, 4)), (.13, .7, shot(52, 2100, .8, 5))), 1.5, .35),
    'MissileOpen': lambda: mix((0, .35, shape(tone(GROWL, 90, 190, .42), .05, .4)), (.4, 1, clank(310, .22)), (.4, .5, thump(95, .15))),
    'MissileFire': lambda: mix(*[(i * .14, .8, rush(700 + 90 * i, 4200, .9, i + 6)) for i in range(4)], (0, .6, thump(60, .6))),

    'TankHit': lambda: mix((0, 1, blast(80, .6, 10)), (0, .35, clank(520, .35))),
    'HowitzerHit': lambda: blast(58, 1.1, 11),
    'AircraftHit': lambda: mix(*[(i * .1, 1 - .2 * i, blast(130, .35, 12 + i)) for i in range(3)]),
    'RocketHit': lambda: blast(85, .75, 15),
    'MissileHit': lambda: mix((0, 1, blast(50, 1.2, 16)), (.08, .5, blast(90, .6, 17))),
    'ArtilleryHit': lambda: mix((0, 1, blast(45, 1.3, 18)), (.05, .3, clank(260, .6))),
}

SOFT = {'ClickMusic': .35, 'WaterMusic': .4, 'AircraftFire': .5, 'DrawMusic': .45,
        'FetchDiamondMusic': .4, 'StarMusic': .4, 'PlayerLevelupMusic': .45}

for name in sys.argv[1:] or EFFECTS:
    save(name, EFFECTS[name](), SOFT.get(name, .65), 2)
