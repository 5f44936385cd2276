"""city.py - the city's ground and what moves or floats round it. The buildings are in buildings.py."""
import math
import random
import models
from iso import Scene, P
from make import save, smooth
from ui import Art, BRASS, BRASS_HI, BRASS_LO

W, H = 840, 490
GATE = 9                                               # the sea gate lies beside the middle of its wall


def ground(seed=4):
    """Sea, beach, meadow, roads. The picture's middle is the castle's place, iso (0, 0)."""
    R = random.Random(seed)
    s = Scene()
    cx, cy = W / 2, H / 2
    k = 28
    wob = [1 + R.uniform(-.045, .045) for _ in range(k)]
    o = []

    def ring(a, b, w=1.0, dy=0.0):                         # between a diamond and an ellipse
        pts = []
        for i in range(k):
            t = 2 * math.pi * i / k
            c, q = math.cos(t), math.sin(t)
            f = (abs(c) + abs(q)) ** -.2 * (1 + (wob[i] - 1) * w)
            pts.append((cx + a * c * f, cy + b * q * f + dy))
        return smooth(pts)

    def at(x, y):
        return cx + P(x, y)[0], cy + P(x, y)[1]

    o.append('<rect width="%d" height="%d" fill="%s"/>' % (W, H, s.lin((0, 0), (W * .5, H), [(0, '#2f7f9c'), (.5, '#226685'), (1, '#174a69')])))
    A, C = 288, 158                                    # half width and half height of the beach
    for i in range(9):                                 # the water grows lighter towards the beach
        q = 1 - i / 8
        o.append('<path d="%s" fill="%s" fill-opacity="%.2f"/>' % (ring(A + 5 + 52 * q, C + 5 + 36 * q, .8 + .5 * q, 4), ('#3f9cb0', '#55b3bd', '#7fd0cb')[i // 3], .13 + .02 * i))
    o.append('<path d="%s" fill="#d5f2e6" fill-opacity=".75"/>' % ring(A + 3.2, C + 2.6, 1, 6))
    o.append('<path d="%s" fill="#b58f5c"/>' % ring(A, C, 1, 6))
    o.append('<path d="%s" fill="%s"/>' % (ring(A, C, 1, 2), s.lin((cx - 250, cy - 100), (cx + 250, cy + 120), [(0, '#f8e3ae'), (1, '#e0bf84')])))
    o.append('<path d="%s" fill="#c39f66" fill-opacity=".5"/>' % ring(A - 13, C - 9, 1.25, 2))
    o.append('<path d="%s" fill="#66853f"/>' % ring(A - 17, C - 12, 1.25, 1.8))
    o.append('<path d="%s" fill="%s"/>' % (ring(A - 17, C - 12, 1.25, -.6), s.lin((cx - 240, cy - 110), (cx + 240, cy + 130), [(0, '#bccf76'), (.5, '#a0bd62'), (1, '#7da352')])))
    for _ in range(46):                                # quiet patches in the meadow
        t, q = R.uniform(0, 6.28), math.sqrt(R.random()) * .82
        x, y = cx + 232 * q * math.cos(t), cy + 120 * q * math.sin(t)
        r = R.uniform(7, 24)
        o.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s" fill-opacity="%.2f"/>' % (
            x, y, r, r * .42, R.choice(('#d3df8c', '#7c9f4c', '#c8d67f')), R.uniform(.14, .26)))
    for _ in range(44):                                # glints on the water
        x, y = R.uniform(0, W), R.uniform(0, H)
        if ((x - cx) / 357) ** 2 + ((y - cy) / 200) ** 2 > 1:
            w = R.uniform(5, 15)
            o.append('<path d="M%.1f %.1fh%.1f" fill="none" stroke="#bfe6e6" stroke-opacity=".32" stroke-width="1" stroke-linecap="round"/>' % (x, y, w))

    def field(x, y, w, d, c1, c2, n):
        for i in range(n):
            q = [at(x + w * i / n, y), at(x + w * (i + 1) / n, y), at(x + w * (i + 1) / n, y + d), at(x + w * i / n, y + d)]
            o.append('<path d="%s" fill="%s"/>' % (Scene.d(q), c1 if i % 2 else c2))
    for x, y, w, d, c1, c2 in ((-13, -38, 8, 6.5, '#e3c766', '#d4b452'), (13, 34.6, 8, 5, '#e3c766', '#d4b452'), (33.5, -17, 6, 8, '#8fb04e', '#7d9f45'),
                               (33.5, -26, 5, 7, '#e3c766', '#d4b452')):
        field(x - .5, y - .5, w + 1, d + 1, '#a98f55', '#a98f55', 1)
        field(x, y, w, d, c1, c2, 8)
    # the airstrip in front of the left gate
    field(-19.4, 34.1, 21.3, 4.8, '#8a7a58', '#8a7a58', 1)
    field(-19, 34.5, 20.5, 4, '#5c677b', '#5c677b', 1)
    for i in range(7):
        field(-17 + i * 2.6, 36.3, 1.4, .35, '#e9eef2', '#e9eef2', 1)

    g = 8.5
    roads = [([(-24, v), (24, v)], 1) for v in (-g, g)] + [([(v, -24), (v, 24)], 1) for v in (-g, g)]
    roads += [([(-24.8, -24.8), (24.8, -24.8), (24.8, 24.8), (-24.8, 24.8), (-24.8, -24.8)], .8),
              ([(31.7, -4), (31.7, 31.7), (-8.5, 31.7), (-8.5, 35)], .8),                      # the road outside, along the front walls
              ([(0, 24), (0, 31.7)], 1), ([(24, GATE), (47, GATE)], 1), ([(0, -24), (0, -47)], 1),
              ([(-24, 0), (-31, 0)], .8), ([(-31, -21), (-31, 21)], .8)]            # the roads to the mints
    for wid, col, dy in ((12.5, '#6d8a45', 1.1), (12, '#b79e6d', .4), (9.6, '#e3cf9f', 0)):
        for pts, w in roads:
            d = 'M' + 'L'.join('%.1f %.1f' % at(*p) for p in pts)
            o.append('<path transform="translate(0 %.1f)" d="%s" fill="none" stroke="%s" stroke-width="%.1f" stroke-linejoin="round" stroke-linecap="round"/>' % (dy, d, col, wid * w))
    # where the mints will stand
    for i in range(5):
        x, y = (-339.4 + 58.07 * i) * .62 + cx, cy - (53.5 + 29.05 * i) * .62
        o.append('<path d="M%.1f %.1fl27 -13.5l27 13.5l-27 13.5z" fill="#8aa956" fill-opacity=".45" stroke="#74944a" stroke-width="1.2"/>' % (x - 27, y))
    # the parade ground
    for e, c in ((6.4, '#7d8798'), (6.1, '#c3c4c4'), (5.6, '#b3b6b8')):
        o.append('<path d="%s" fill="%s"/>' % (Scene.d([at(-17 - e, -e), at(-17 + e, -e), at(-17 + e, e), at(-17 - e, e)]), c))
    for i in range(5):
        a, b = at(-17 - 5.2, -4.3 + i * 2.3), at(-17 + 5.2, -4.3 + i * 2.3)
        o.append('<path d="M%.1f %.1fL%.1f %.1f" stroke="#d9dad6" stroke-width=".8"/>' % (a + b))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d"><defs>%s</defs>%s</svg>\n' % (W, H, ''.join(s.defs), ''.join(o))


def quay(n=25, w=5):
    """A stone quay along x, with what waits to be loaded."""
    s = Scene()
    b = s.box(-n / 2, -w / 2, -1.2, n, w, 1.7, 'stone', top='pave')
    b.rect('T', 0, 0, n, .5, 'brass').rect('T', 0, 1.4, n, .18, 'iron').rect('T', 0, 2.6, n, .18, 'iron')
    for x, y, z, c in ((6.5, -2.2, .5, 'red'), (5.0, -2.2, .5, 'navy'), (5.7, -2.2, 1.5, 'teal'), (-1.6, -2.2, .5, 'olive'), (-1.6, -2.2, 1.4, 'brass')):
        s.box(x, y, z, 1.35, 1.1, .95, c)
    return s


def crane():
    """Its arm reaches over the water, away from the viewer."""
    s = Scene()
    for x in (-1.4, 1.1):
        for y in (-1.0, .8):
            s.box(x, y, 0, .3, .3, 5.2, 'orange', shadow=False)
    s.box(-1.5, -1.1, 2.6, 3.0, 2.3, .3, 'orange', shadow=False)
    s.box(-1.5, -1.1, 5.2, 3.0, 2.3, .6, 'orange')
    s.box(-.9, -.4, 5.8, 1.7, 1.5, 1.2, 'white', shadow=False).wins('L', 1, v=.4, w=.8, h=.5, lit=(0,))
    s.box(-.3, -6.0, 6.0, .5, 5.6, .45, 'orange', shadow=False)
    s.cyl(0, -4.6, 3.6, .05, 2.4, 'dark', shadow=False)
    s.box(-.5, -5.1, 2.9, 1.0, 1.0, .7, 'red', shadow=False)
    return s


def carrier():
    """Along x, its bow to the lower right."""
    s = Scene()
    s.prism([(-13, -2.3), (10.5, -2.3), (14.2, 0), (10.5, 2.3), (-13, 2.3)], 0, 2.4, 'navy', grow=.03, rim=.9)
    deck = s.prism([(-13.6, -3.3), (8, -3.3), (13.9, -1.3), (13.9, 1.4), (8, 3.3), (-13.6, 3.3)], 2.4, .5, 'steel', top='iron', rim=1)
    for i in range(9):
        deck.out.append('<path d="%s" fill="#f2e6c4"/>' % Scene.d([P(x, y, 2.9) for x, y in ((-12 + i * 2.7, .5), (-10.6 + i * 2.7, .5), (-10.6 + i * 2.7, .8), (-12 + i * 2.7, .8))]))
    deck.out.append('<path d="%s" fill="#dda84a"/>' % Scene.d([P(x, y, 2.9) for x, y in ((-13.4, 2.8), (8, 2.8), (8, 3.0), (-13.4, 3.0))]))
    b = s.box(-2.5, -3.0, 2.9, 4.4, 1.7, 2.4, 'white')
    b.band(1.9, .25, 'brass').wins('L', 5, v=1.0, w=.5, h=.5, m=.3, lit=(1, 2, 4)).wins('R', 2, v=1.0, w=.4, h=.5, m=.3)
    s.box(-1.6, -2.7, 5.3, 2.4, 1.2, 1.0, 'white')
    s.cyl(-.6, -2.1, 6.3, .12, 1.9, 'steel', shadow=False)
    s.flag(.4, -2.1, 6.3, 2.4, 'red', .8)
    for x, y in ((-10.6, -1.9), (-7.4, -1.9), (4.2, -1.9), (7.4, -1.3)):          # jets, wings folded to a dart
        s.prism([(x - 1.0, y - .9), (x + 1.3, y), (x - 1.0, y + .9), (x - .7, y)], 2.95, .3, 'white', shadow=False, rim=.9)
        s.box(x - .9, y - .08, 3.25, .6, .16, .55, 'red', shadow=False)
    return s


def cloud(seed, w=150, h=64):
    """Flat puffs, lit from the upper left."""
    R, o = random.Random(seed), ''
    puffs = []
    for i in range(7):
        t = (i + .5) / 7
        r = (.5 + math.sin(t * math.pi)) * 12 * R.uniform(.85, 1.15)
        puffs.append((16 + t * (w - 32), h * .62 - r * .35 * math.sin(t * math.pi), r))
    for dx, dy, k, c, a in ((2, 4, 1, '#8fa9c4', .28), (0, 0, 1, '#f2f4f2', .55), (-2, -2.5, .72, '#fffdf2', .6)):
        d = ''
        for x, y, r in puffs:
            q = r * k
            d += 'M%.1f %.1fa%.1f %.1f 0 1 0 %.1f 0a%.1f %.1f 0 1 0 %.1f 0z' % (x - q * 1.3 + dx, y + dy, q * 1.3, q * .8, q * 2.6, q * 1.3, q * .8, -q * 2.6)
        o += '<path d="%s" fill="%s" fill-opacity="%.2f"/>' % (d, c, a)
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d">%s</svg>\n' % (w, h, o)


def ripple():
    """Light on a small wave."""
    return ('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 8"><path d="M3 3h14M9 6h11" fill="none" stroke="#d8f4ee" '
            'stroke-width="1.1" stroke-linecap="round"/></svg>\n')


def guide_arrow():
    """Its tip, at the lower edge, touches what it points at."""
    a = Art(36, 44)
    a.p('M11 3H25V21H33L18 40L3 21H11z', a.lin([(0, BRASS_HI), (.55, BRASS), (1, '#c27f31')]))
    a.p('M13.2 5.2H22.8', 'none', 1, '#fff3cd', 1.4)
    a.p('M7.6 23.2L18 36.4L28.4 23.2', 'none', .8, BRASS_LO, 1)
    return a.svg(3)


if __name__ == '__main__':
    save('island', ground())
    save('quay', quay().svg(176, 120, 88, 66, shadow=.6))
    save('crane', crane().svg(64, 64, 28, 52, shadow=.5))
    save('carrier', carrier().svg(160, 120, 80, 72, shadow=.6))
    save('warship', models.warship('missile').svg(80, 72, 40, 44, shadow=.6))
    for i in (1, 2):
        save('cloud%d' % i, cloud(i + 3))
    save('ripple', ripple())
    save('guide_arrow', guide_arrow())
