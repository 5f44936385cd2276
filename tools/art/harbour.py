"""harbour.py - the harbour of the shipping window, and the trophies and medals of the leaderboards.
Run: python3 tools/art/harbour.py   (writes into resources/art/)

resources/prefab/OceanTrade/OceanTradeWin.xml lays the harbour's pictures over each other."""
import math
import os
import random
from iso import Scene, P
from out import OUT
from ui import Art, BRASS, BRASS_HI, BRASS_LO, RED

W, H, ZOOM = 400, 230, 2.1
BERTH = (W / 2 + 20, H / 2 + 26)        # where the middle of the ship meets the water
HULL = [(-2.5, -13), (2.5, -13), (2.7, 8.5), (1.6, 12), (0, 14.2), (-1.6, 12), (-2.7, 8.5)]


def save(name, svg):
    with open(os.path.join(OUT, name + '.svg'), 'w') as f:
        f.write(svg)


def flat(s, pts, fill, op=1):
    s.under.append(s.path([P(x, y) for x, y in pts], fill, op))


def sea():
    a, R = Art(W, H), random.Random(5)
    a.p('M0 0H%dV%dH0z' % (W, H), a.lin([(0, '#48a5b4'), (.5, '#2a7896'), (1, '#174a69')], 60, 0, 300, H + 40))
    for _ in range(46):
        x, y, n = R.uniform(0, W), R.uniform(0, H), R.uniform(8, 22)
        a.p('M%.1f %.1fh%.1fv1.1h%.1fz' % (x, y, n, -n), '#d8f4ee', R.uniform(.08, .22))
    return a.svg()


def ship():
    """Its bow to the lower left. Six hatches wait for the goods."""
    s = Scene()
    flat(s, [(x * 1.3 + .2, y * 1.05) for x, y in HULL], '#e6f7ef', .4)
    s.prism(HULL, 0, .6, 'red', rim=0)
    deck = s.prism(HULL, .6, 1.7, 'navy', top='sand', grow=.04, rim=1)
    for i in range(6):
        y = -6.3 + i * 2.85
        for w, d, col in ((1.75, 1.2, '#dda84a'), (1.5, .98, '#8a6a45')):
            deck.out.append(s.path([P(-w, y - d, 2.3), P(w, y - d, 2.3), P(w, y + d, 2.3), P(-w, y + d, 2.3)], col))
    for y in range(-11, 8, 2):
        s.spot(deck, (2.68, y, 1.5), (1, 0, 0), .2, '#ffe7a0', lit=True)
    s.box(-2.1, -12.6, 2.3, 4.2, 3.9, 2.2, 'white').band(0, .35, 'navy').wins('L', 4, v=1.0, w=.5, h=.6, m=.4).wins('R', 3, v=1.0, w=.5, h=.6, m=.5, lit=(1,))
    s.box(-1.8, -11.0, 4.5, 3.6, 2.1, 1.5, 'white', top='navy').band(1.25, .25, 'brass').wins('L', 4, v=.45, w=.6, h=.6, m=.25, lit='all').wins('R', 2, v=.45, w=.6, h=.6, m=.3, lit='all')
    s.cyl(0, -11.9, 4.5, .7, 2.9, 'red', rings=((1.9, .45, 'white'),))
    s.smoke(0, -11.9, 7.5, .7)
    s.cyl(0, 11, 2.3, .45, .5, 'iron', shadow=False)
    s.flag(0, 12.8, 2.3, 2.4, 'red', .7)
    return s.svg(320, 280, 160, 160, ZOOM, .6)


def crane(s, y):
    for dx in (-7.2, -5.2):
        for dy in (0, 1.9):
            s.box(dx, y + dy, 1, .3, .3, 5.4, 'orange')
    s.box(-7.3, y - .1, 3.4, 2.5, 2.4, .25, 'orange', shadow=False)
    s.box(-7.4, y - .15, 6.4, 2.7, 2.5, .45, 'orange')
    s.box(-7.0, y + .3, 6.85, 1.8, 1.6, 1.3, 'white', shadow=False).wins('L', 1, v=.45, w=.9, h=.55, lit=(0,)).wins('R', 1, v=.45, w=.8, h=.55, lit=(0,))
    s.box(-9.2, y + .85, 8.15, 8.2, .5, .45, 'orange', shadow=False)
    s.cyl(-1.5, y + 1.1, 6.6, .04, 1.55, 'dark', shadow=False)
    s.cyl(-1.5, y + 1.1, 6.3, .2, .3, 'brass', shadow=False)


def port():
    s = Scene()
    flat(s, [(-4, -19.8), (-3.2, -19.8), (-3.2, 40), (-4, 40)], '#d8f4ee', .45)
    s.base = quay = s.box(-50, -19, 0, 46, 62, 1, 'stone', top='pave', shadow=False)
    quay.rect('T', 0, 0, 33, 62, 'grass').rect('T', 45.5, 0, .5, 62, 'brass')
    for u in (42.9, 44.9):
        quay.rect('T', u, 0, .15, 62, 'iron')
    for u in range(2, 62, 4):
        quay.rect('R', u, .15, .7, .7, 'rubber')
    for y in (-15, -4, 9, 15):
        s.cyl(-4.4, y, 1, .22, .45, 'dark', shadow=False)
    crane(s, 1.2)
    for y, roof in ((-1.5, 'steel'), (5.0, 'navy')):
        b = s.box(-16.5, y, 1, 5.6, 5, 2.2, 'plaster')
        b.rect('R', 1.1, 0, 2.8, 2.0, 'brass').rect('R', 1.3, 0, 2.4, 1.8, '#f39b38', lit=True, grad='#ffdd90').wins('L', 4, v=1.0, w=.6, h=.7, lit=(2,))
        s.vault(-16.5, y, 3.2, 5.6, 5, 1.9, roof, 'x', end='plaster')
    for x, y, z, c in ((-7.8, -5, 0, 'red'), (-6.4, -5, 0, 'teal'), (-7.2, -4.9, 1, 'brass'), (-8.4, 7.4, 0, 'navy'), (-7.4, 12.4, 0, 'olive'), (-8.8, 12.4, 0, 'red'),
                       (-11.5, -8.5, 0, 'teal'), (-10.1, -8.5, 0, 'navy'), (-10.9, -8.4, 1, 'red'), (-7.4, -11, 0, 'brass')):
        s.box(x, y, 1 + z * 1.15, 1.3, 2.6, 1.15, c)
    for x, y, k, kind in ((-19, 13, 1.3, 'round'), (-21, 9, 1.4, 'pine'), (-19.5, 3, 1.3, 'round'), (-18.5, 16, 1.2, 'pine'), (-23, 5.5, 1.3, 'round'), (-19, -3, 1.3, 'pine')):
        s.tree(x, y, k, kind, 1)
    s.box(-4, -19, 0, 12, 2.4, 1, 'stone', top='pave', shadow=False)
    s.hulls = [[(x - .44, y + .26) for x, y in h] for h in s.hulls]     # shadows fall on the quay, not on the ground
    return s.svg(W, H, *BERTH, ZOOM)


def wake():
    s, R = Scene(), random.Random(2)
    for side in (1, -1):
        flat(s, [(0, 15.6), (side * 3.9, 10), (side * 6.2, -4), (side * 9, -34), (side * 4.6, -6), (side * 2, 8)], '#e6f7ef', .5)
    flat(s, [(-2.6, -12), (2.6, -12), (4.2, -40), (-4.2, -40)], '#bfe9e4', .45)
    flat(s, [(-1.4, -12), (1.4, -12), (0, -34)], '#f2fbf6', .7)
    for _ in range(40):
        y = R.uniform(-28, 14)
        X, Y = P(R.choice((1, -1)) * (2 + (15 - y) * .15 + R.uniform(0, 1.2)), y)
        s.under.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry=".7" fill="#f2fbf6" fill-opacity=".8"/>' % (X, Y, R.uniform(1, 2.4)))
    return s.svg(W, H, *BERTH, ZOOM)


# ---- the leaderboards

def medal(light, body, dark):
    """The place's number is written on it."""
    a = Art(32, 32)
    a.p('M9 19L4.5 30L10 28L13 31L16 22zM23 19L27.5 30L22 28L19 31L16 22z', RED)
    star = [(16 + r * math.sin(i * math.pi / 12), 15.4 - r * math.cos(i * math.pi / 12)) for i, r in enumerate((13.2, 11.6) * 12)]
    a.p(Scene.d(star), a.lin([(0, light), (.5, body), (1, dark)]))
    a.c(16, 15.4, 9.6, dark).c(16, 15.4, 8.7, a.lin([(.2, light), (.9, body)]))
    return a.svg(2.2)


def trophy(sign):
    """The picture `sign` in a wreath, over a plinth."""
    a = Art(96, 96)
    gold = a.lin([(0, BRASS_HI), (.55, BRASS), (1, BRASS_LO)], 0, 4, 0, 92)
    for side in (1, -1):
        for i in range(8):
            t = .42 + i * .29
            x, y = 48 + side * 35 * math.sin(t), 42 + 35 * math.cos(t)
            for lean in (.62, -.42):
                dx, dy = side * math.cos(t - lean), -math.sin(t - lean)
                n, w = 12.5 - i * .35, 4.2
                mx, my = x + dx * n / 2, y + dy * n / 2
                a.p('M%.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fz' % (x, y, mx - dy * w, my + dx * w, x + dx * n, y + dy * n, mx + dy * w, my - dx * w, x, y), gold)
    a.cut(30, 74, 36, 8, 3, gold, corners='1100').cut(22, 82, 52, 10, 3, a.lin([(0, '#5d7dac'), (1, '#263b60')], 0, 82, 0, 92), corners='1100')
    a.cut(37, 85, 22, 4, 1, BRASS)
    with open(os.path.join(OUT, sign + '.svg')) as f:
        svg = f.read()
    size = float(svg.split('viewBox="0 0 ')[1].split()[0])
    inner = svg[svg.index('>') + 1:svg.rindex('</svg>')].replace('id="', 'id="s').replace('url(#', 'url(#s')
    return a.svg(2.4).replace('</svg>', '<g transform="translate(22 16) scale(%.4f)">%s</g></svg>' % (52 / size, inner))


if __name__ == '__main__':
    save('harbour_sea', sea())
    save('harbour', port())
    save('harbour_ship', ship())
    save('harbour_wake', wake())
    for place, tones in enumerate((('#fff0b8', '#f0bf4e', '#a8701f'), ('#f4f8fc', '#bccadb', '#6f819c'), ('#f7cfa6', '#d58f55', '#8a4f28')), 1):
        save('place_%d' % place, medal(*tones))
    for name, sign in (('max', 'i_power'), ('total', 'tank_2'), ('stars', 'bigstar_active'), ('kills', 'quest_fight')):
        save('rank_' + name, trophy(sign))
