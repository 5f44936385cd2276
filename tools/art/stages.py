"""stages.py - the wide landscapes of the campaign, the guild's trials and the expeditions, and what stands on them.
Run: python3 tools/art/stages.py   (writes into resources/art/)

Places are given as the layouts give them: x from the left edge, y up from the middle."""
import math
import os
import random
import models as M
import things as T
import ui
import world as W
from iso import hexc, mix
from out import OUT
from sign import pic

H = 360
# The places of the campaign's stages, as in resources/prefab/VP/VPLaunchWin.xml.
CAMPAIGN = ((80, -28), (180, 52), (275, -40), (385, 48), (490, -32), (600, 50),
            (700, -38), (805, 44), (910, -36), (1010, 48), (1195, -34), (1272, 56))


def places_in(table, column):
    with open(os.path.join(OUT, '..', 'MB', 'Update', table + '.txt')) as lines:
        return [tuple(float(v) for v in line.split('\t')[column:column + 2]) for line in list(lines)[1:]]


PINES = [W.pine(h, c) for h in (16, 20) for c in (0, 1, 2)]
TREES = [W.broad(5, 0), W.broad(6, 1)]
STONES = [W.stones(3), W.stones(8)]
FARMS = [W.acre('#ecd06c', '#d9b857'), W.acre('#9dbd55', '#86a94b'), W.Piece.solid(W.hamlet, .7)]


def peaks(mat, tip):
    return [W.range_(k, spec, mat, tip, 6) for k, spec in ((3, ((-2.6, -2.8, 9, 12.5), (3.4, -1.0, 7, 8.2))), (51, ((0, 0, 10.5, 13.5),)))]


GREY, RED, BLACK = peaks('#939cb4', '#f6f8f8'), peaks('#c99a68', '#ecc996'), peaks('#5f5a6e', '#ec8c36')


def bridge(a, road, river):
    """Carries the road over the river: its shadow on the water, stone edges and a wooden floor."""
    steps = [(x + (u - x) * k / 12, y + (v - y) * k / 12) for (x, y), (u, v) in zip(road, road[1:]) for k in range(12)]
    deck = [(x, y) for x, y in steps if min(math.hypot(x - u, y - v) for u, v in river) < 13]
    draw = lambda pts, c, w, dy=0, op=1: a.o.append('<path d="M%s" fill="none" stroke="%s" stroke-width="%g"%s/>' % (
        'L'.join('%.1f %.1f' % (x, y + dy) for x, y in pts), c, w, ' stroke-opacity="%g"' % op if op < 1 else ''))
    for look in (('#1c2a4a', 14, 4, .3), ('#8f8578', 14.4, 1.6), ('#efe3c8', 14.4), ('#8d7a63', 10.4), ('#e9d6ab', 9.4, .5)):
        draw(deck, *look)
    for (x, y), (u, v) in list(zip(deck, deck[1:]))[2::3]:
        k = 4.7 / math.hypot(u - x, v - y)
        draw([(x - (v - y) * k, y + (u - x) * k + .5), (x + (v - y) * k, y - (u - x) * k + .5)], '#b79e6d', .8)


def landscape(width, places, lands, rivers=(), lakes=()):
    """lands: (from x, colour, what grows there, how densely, its mountains)."""
    R, a, ground = random.Random(width), ui.Art(width, H), []
    way = [(x, H / 2 - y + 12) for x, y in places]
    road = W.through([(-150, way[0][1] + 50), (-40, way[0][1] + 30)] + way + [way[-1]] * 3, (0, 0))[12:6 * len(way) + 19]
    line = lambda pts, dy=0: 'M' + 'L'.join('%.0f %.0f' % (x, y + dy) for x, y in pts)
    bend = lambda x, y: x + 20 * math.sin(y / 47 + x) + 7 * math.sin(y / 17 + 2 * x)
    before = lands[0][1]
    for x, colour, *_ in lands:
        for back, c in ((30, mix(before, colour, .35)), (14, mix(before, colour, .7)), (0, mix(colour, colour, 0))):
            a.p(line([(bend(x, y) - back + 5 * math.sin(y / 23 + back), y) for y in range(-8, H + 9, 8)]) + 'H%dV-8z' % (width + 9), hexc(c))
        before = colour
    land = lambda x: [each for each in lands if each[0] <= x][-1]
    for _ in range(width // 18):
        x, y, r = R.uniform(0, width), R.uniform(0, H), R.uniform(18, 48)
        a.o.append('<ellipse cx="%.0f" cy="%.0f" rx="%.0f" ry="%.0f" fill="%s" fill-opacity=".09"/>' % (x, y, r, r * .36, R.choice(('#fff6d0', '#3c4a2c'))))
    for x in rivers:
        course = [(bend(x, y), y) for y in range(-8, H + 9, 6)]
        ground += course
        for w, c in ((25, '#e4d4a2'), (19, '#4f9cba'), (12, '#6dbbd2')):
            a.p(line(course), 'none', stroke=c, sw=w)
    for x, y, r, c in lakes:
        y = H / 2 - y
        ground += [(x + k * r / 4, y + j * r / 5) for k in range(-3, 4) for j in (-1, 0, 1)]
        for grow, fill in ((4, '#efe6c8'), (0, hexc(mix(c, '#2d5f86', .3))), (-5, c)):
            turns = [i * math.pi / 6 for i in range(12)]
            a.p(W.smooth([(x + (r + grow) * math.cos(t) * (1 + .1 * math.sin(3 * t)), y + (r * .42 + grow * .7) * math.sin(t) * (1 + .15 * math.cos(2 * t + x))) for t in turns]), fill)
    for w, c, dy in ((13, '#7a7458', 1.6), (12, '#a98f66', .8), (10, '#ecd8a6', 0)):
        a.p(line(road, dy), 'none', stroke=c, sw=w)
    for x in rivers:
        bridge(a, road, [(bend(x, y), y) for y in range(0, H, 2)])
    ground += road

    def clear(x, y, r):
        return all((x - u) ** 2 + ((y - v) * 1.2) ** 2 > r * r for u, v in ground) and all(abs(x - u) > r + 26 or abs(y - v) > r + 26 for u, v in way)
    things = []
    for _ in range(width * 2):
        x, y = R.uniform(0, width), R.uniform(20, H + 10)
        _, _, plants, density, mountains = land(x)
        if mountains and not 105 < y < 300 and R.random() < .2:
            room, piece, size = 34, R.choice(mountains), R.uniform(1.1, 1.7)
            if not clear(x, y - 25, 26):
                continue
        elif R.random() < density:
            piece, size = R.choice(plants), 1
            room = 22 if piece in FARMS else 9
        else:
            continue
        if clear(x, y, room + 7) and all(abs(x - t[1]) > max(room, t[4]) or abs(y - t[0]) > max(room, t[4]) * .6 for t in things):
            things.append((y, x, piece, size, room))
    for y, x, piece, size, _ in sorted(things, key=lambda t: t[:2]):
        a.o.append('<g transform="translate(%.0f %.0f) scale(%.2f)">%s</g>' % (x, y, size, piece.body))
        if piece.defs not in a.defs:
            a.defs.append(piece.defs)
    return a.svg()


def lock():
    a = ui.Art(32, 32)
    for c, w in (('#0b1526', 6), ('#c3d0e2', 3.2)):
        a.p('M10.5 15V10.5A5.5 5.5 0 0 1 21.5 10.5V15', 'none', stroke=c, sw=w)
    a.cut(4.7, 12.7, 22.6, 17.6, 3.5, '#0b1526')
    a.cut(6, 14, 20, 15, 2.8, a.lin([(0, '#ffe2a0'), (.5, '#d9a24a'), (1, '#8a5a22')], 0, 14, 0, 31))
    a.c(16, 19.8, 2.3, '#0b1526')
    a.p('M15 20h2l.6 5.6h-3.2z', '#0b1526')
    return a.svg()


def clash(spread, spark):
    """Two swords, `spread` degrees away from crossing, and the spark where they meet."""
    def flash(a):
        a.p('M' + 'L'.join('%.1f %.1f' % (16 + (6 if i % 2 else 15) * math.sin(i * math.pi / 8), 16 - (6 if i % 2 else 15) * math.cos(i * math.pi / 8))
                           for i in range(16)) + 'z', '#ffbd57').c(16, 16, 4.5, '#fff8e8')
    d = spread / 7
    parts = [(T.sword, 7 - d, 8, 32, -spread), (T.sword, 9 + d, 8, 32, spread - 90)]
    return pic(*parts, *([(flash, 24 - spark / 2, 20 - spark / 2, spark)] if spark else []), w=48, h=48)


def write(name, svg):
    with open(os.path.join(OUT, name + '.svg'), 'w') as f:
        f.write(svg)


if __name__ == '__main__':
    write('campaign_map', landscape(1410, CAMPAIGN, (
        (-80, '#b3c46c', TREES * 3 + FARMS + STONES, .13, None), (335, '#b6b68a', PINES + STONES, .1, GREY),
        (440, '#86ab5c', PINES, .55, None), (550, '#e6c98c', STONES, .05, RED), (655, '#a9c47a', TREES, .12, None),
        (760, '#9a9a84', STONES, .08, None), (860, '#dfe8f0', PINES, .12, GREY), (1085, '#8d8690', STONES, .06, BLACK)),
        rivers=(128,), lakes=((700, -128, 62, '#6dbbd2'), (700, 112, 50, '#6dbbd2'), (812, -78, 30, '#4a4d63'), (915, 52, 42, '#b8e0f0'), (1200, 70, 24, '#f08a3a'))))
    write('trials_map', landscape(1136, places_in('elite_challenge', 14), (
        (-80, '#a2c064', PINES + TREES, .25, None), (260, '#bcc070', TREES * 2 + FARMS, .12, None),
        (585, '#cdb884', STONES + PINES[:2], .1, RED), (820, '#b3b9c8', PINES + STONES, .08, GREY)),
        rivers=(476,), lakes=((205, -85, 44, '#6dbbd2'),)))
    post = lambda k, earth=W.EARTH: W.ground(M.post(k), 5.4, earth, k)
    sites = (post(1), post(0), W.ruins(), post(3), post(4), post(2), post(6), W.oil_mine(), post(7, '#cfdbe8'), W.city(), post(8, '#77707c'), W.city(True))
    for i, site in enumerate(sites):
        W.save('campaign/%d' % (i + 1), W.slot(site, .54 if i in (9, 11) else .68 if i in (2, 7, 8, 10) else .74 if i == 6 else .9))
    for k in range(10):  # the strongholds of trials and expeditions
        W.save('sc%d' % k, W.slot(post(k), .9 if k < 5 else .74 if k < 7 else .66))
    write('i_lock', lock())
    write('treasure_map', landscape(1630, places_in('buried_treasure_stage', 3), (
        (-80, '#e2cb92', STONES + TREES[:1], .06, RED), (270, '#d2b47e', STONES, .07, RED), (505, '#b6c07c', PINES + TREES, .16, GREY),
        (640, '#9b8f8c', STONES, .07, BLACK), (765, '#d9d3a0', TREES, .07, None), (885, '#7fae66', TREES, .4, None), (1120, '#a9b08e', PINES, .2, GREY)),
        rivers=(510,), lakes=((190, -88, 40, '#6dbbd2'), (700, -62, 26, '#f08a3a'), (830, -128, 74, '#6dbbd2'), (812, 92, 40, '#6dbbd2'))))
    for i, pose in enumerate(((52, 0), (56, 0), (30, 0), (0, 14), (0, 22), (6, 12), (22, 0), (40, 0))):
        W.save('clash/%d' % i, clash(*pose))
