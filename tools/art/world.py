"""world.py - the world map, the farm plots, the crystal caves and the dragons.
Run: python3 tools/art/world.py   (writes into resources/art/)

A map slot is 60 x 60 units. Everything that stands on one is a 72 x 72 picture whose middle
lies on the middle of the slot, so that towers and shadows may reach over the edge."""
import math
import os
import random
import ui
from iso import Scene, P, dot, hexc, hull, mix, shade, norm
from make import smooth
from out import OUT

SLOT = dict(w=72, h=72, cx=34, cy=43)
EARTH = '#c8ad7c'


def save(name, svg):
    f = os.path.join(OUT, name + '.svg')
    os.makedirs(os.path.dirname(f), exist_ok=True)
    with open(f, 'w') as o:
        o.write(svg)
    if len(svg) > 60000:
        print('too big:', name, len(svg))


def slot(s, zoom=.6, **k):
    a = dict(SLOT, zoom=zoom)
    a.update(k)
    return s.svg(**a)


# ------------------------------------------------------------------ ground of a site
def ground(s, r=6.6, mat=EARTH, seed=1, z=.0):
    """A flat patch of bare earth with an uneven edge, under everything that is not a city."""
    R = random.Random(seed)
    pts = []
    for i in range(14):
        t = 2 * math.pi * i / 14
        k = r * R.uniform(.92, 1.08) / max(abs(math.cos(t)), abs(math.sin(t))) ** .45
        pts.append(P(k * math.cos(t), k * math.sin(t)))
    low = [(x, y + 1.6) for x, y in pts]
    s.under.append('<path d="%s" fill="#1c2a4a" fill-opacity=".16"/>' % smooth([(x + 1.6, y + 2.2) for x, y in pts]))
    s.under.append('<path d="%s" fill="%s"/>' % (smooth(low), hexc(mix(mat, '#5b4a3a', .42))))
    s.under.append('<path d="%s" fill="%s"/>' % (smooth(pts), s.lin((-r * 5, -r * 2), (r * 5, r * 2), [(0, mix(mat, '#fff0cc', .35)), (1, mat)])))
    return s


def facing(a, b, c):
    u, v = [b[i] - a[i] for i in range(3)], [c[i] - a[i] for i in range(3)]
    return norm((u[1] * v[2] - u[2] * v[1], u[2] * v[0] - u[0] * v[2], u[0] * v[1] - u[1] * v[0]))


def crag(s, x, y, w, d, h, mat='#9a9daa', z=0, tip=None, seed=0, jag=.22, plain=False, n=7):
    """A boulder or a mountain: uneven corners below, fewer above, flat facets."""
    R = random.Random(seed)
    lo, up = [], []
    for i in range(n):
        t = 2 * math.pi * (i + R.uniform(-.2, .2)) / n
        a, b = w / 2 * math.cos(t), d / 2 * math.sin(t)
        lo.append((x + a, y + b, z))
        k = R.uniform(.42, .42 + jag)
        up.append((x + a * k, y + b * k, z + h * R.uniform(.5, .74)))
    top = (x - w * .05, y - d * .02, z + h)
    fs = []
    for i in range(n):
        j = (i + 1) % n
        fs += [[lo[i], lo[j], up[j]], [lo[i], up[j], up[i]]]
        fs.append([up[i], up[j], top])
    caps = [facing(*f) for f in fs[2::3]]
    m = (lambda q: tip if any(dot(q, c) > .99999 for c in caps) else mat) if tip else mat
    return s.solid(fs, m, rim=.35, smooth=plain)


def crystal(s, x, y, z, r, h, mat='#7fd6ee', lean=(0, 0)):
    """A six-sided crystal with a pointed head."""
    n = 6
    ring = lambda k, zz, q: [(x + lean[0] * q + r * k * math.cos(math.pi * i / 3 + .35), y + lean[1] * q + r * k * math.sin(math.pi * i / 3 + .35), zz) for i in range(n)]
    lo, up, tip = ring(.72, z, 0), ring(1, z + h * .68, .7), (x + lean[0], y + lean[1], z + h)
    fs = []
    for i in range(n):
        j = (i + 1) % n
        fs += [[lo[i], lo[j], up[j], up[i]], [up[i], up[j], tip]]
    return s.solid(fs, lambda q: mix(mat, '#ffffff', .45) if q[2] > .3 else mat, rim=1.1, ao=.9)


def pile(s, x, y, mat, top=None, n=3, k=1.0, z=0):
    """A heap of blocks: the goods of a mine."""
    for i in range(n):
        s.box(x + (i % 2) * 1.5 * k, y + (i // 2) * 1.5 * k, z, 1.3 * k, 1.3 * k, 1.0 * k, mat, top=top, rim=1)
    if n > 3:
        s.box(x + .75 * k, y + .7 * k, z + 1.0 * k, 1.3 * k, 1.3 * k, 1.0 * k, mat, top=top, rim=1)


def portal(s, x, y, w=3.4, h=3.0, mat='wood', beam='brass'):
    """A lit mine entrance facing the lower left."""
    b = s.box(x - w / 2, y, 0, w, 1.0, h, mat, top=beam, rim=.8)
    b.rect('L', 0, 0, w, h, beam)
    b.arch('L', .45, w - .9, h - .4, '#ea8526', lit=True, grad='#ffe09a')
    return b


# ------------------------------------------------------------------ what stands on a slot
def wheel(s, x, y, z, r, c='brass'):
    """A winding wheel that faces the lower left."""
    w = s.pipe((x, y, z), (x, y + .5, z), r, c)
    for q, col in ((.74, 'dark'), (.3, c)):
        w.out.append(s.path([P(x + r * q * math.cos(i * .4488), y + .5, z + r * q * math.sin(i * .4488)) for i in range(14)], hexc(shade(col, (0, 1, 0), 1.05))))
    for t in (.3, 1.35, 2.4):
        w.out.append(s.line(P(x - r * .74 * math.cos(t), y + .5, z - r * .74 * math.sin(t)), P(x + r * .74 * math.cos(t), y + .5, z + r * .74 * math.sin(t)), '#ffd98a', .9, 1))
    return w


def iron_mine():
    s = ground(Scene(), seed=1)
    crag(s, -2.6, -2.4, 8.4, 7.6, 8.4, '#7f93b4', seed=3, tip='#c9d7ea')
    crag(s, 1.6, -3.4, 5.4, 5.0, 5.2, '#8b9dba', seed=6)
    portal(s, -2.2, 1.7)
    for x in (1.9, 4.5):                                               # winding tower
        s.box(x, .2, 0, .6, .6, 6.4, 'steel', rim=.9)
    s.box(1.5, .1, 3.0, 4.0, .8, .5, 'orange', rim=.9)
    s.box(1.5, .1, 6.4, 4.0, .8, .6, 'navy', rim=.9)
    wheel(s, 3.5, .9, 7.4, 1.8)
    pile(s, 1.0, 3.3, '#8ea4c4', '#c6d3e6', 4, 1.15)
    return s


def oil_mine():
    s = ground(Scene(), seed=2)
    for x, y in ((-3.9, -3.9), (.3, -3.9), (-3.9, .3), (.3, .3)):      # derrick: four legs that meet
        s.solid([[(x + .6, y, 0), (x + .6, y + .6, 0), (-1.35, -1.35, 9.4), (-1.35, -1.65, 9.4)],
                 [(x, y + .6, 0), (-1.65, -1.35, 9.4), (-1.35, -1.35, 9.4), (x + .6, y + .6, 0)]], 'steel', rim=.7)
    s.box(-3.1, -3.1, 3.3, 3.2, 3.2, .45, 'orange', rim=.9)
    s.box(-2.5, -2.5, 6.3, 2.0, 2.0, .45, 'orange', rim=.9)
    s.box(-2.3, -2.3, 9.3, 1.6, 1.6, .9, 'brass', rim=.9)
    s.cyl(-1.5, -1.5, 0, 1.1, 1.6, 'dark', rings=((.9, .35, 'brass'),))
    s.cyl(3.6, -1.9, 0, 2.1, 3.4, 'orange', top='#f7b569', rings=((.3, .4, 'dark'), (2.5, .4, 'white')))
    for x, y in ((.9, 4.3), (2.9, 3.6)):
        s.cyl(x, y, 0, .95, 1.9, 'orange', top='#4a3a3a', rings=((.25, .25, 'dark'), (1.3, .25, 'dark')))
    return s


def silicon_mine():
    s = ground(Scene(), seed=3)
    crag(s, -2.4, -2.6, 7.0, 7.0, 3.4, '#8d86a8', seed=8)
    for x, y, z, r, h, l in ((-3.0, -2.6, 1.8, 1.35, 6.8, (-.5, 0)), (-.6, -3.4, 1.4, 1.05, 5.4, (.6, -.5)), (-1.4, -.4, 1.4, 1.1, 4.4, (.2, .9)), (-4.6, -.6, .8, .9, 3.6, (-.8, .6))):
        crystal(s, x, y, z, r, h, '#9273dd', l)
    b = s.box(1.9, -2.6, 0, 3.2, 4.2, 2.6, 'white', rim=.8)
    b.wins('R', 2, v=.9, w=.9, h=1.0, lit=(0,)).rect('L', .8, 0, 1.6, 1.9, '#f39b38', lit=True, grad='#ffdd90')
    s.roof(1.9, -2.6, 2.6, 3.2, 4.2, 1.5, 'navy', 'y', over=.25, end='white')
    pile(s, .2, 3.5, '#7f63c9', '#c9b4ff', 3, 1.0)
    return s


def gold_mine():
    s = ground(Scene(), seed=4)
    crag(s, -1.8, -2.2, 8.8, 8.2, 6.4, '#b89765', seed=11, tip='#f2cc66')
    for x, y, z in ((1.4, .6, 2.0), (.6, -1.0, 4.0), (-4.4, 1.0, 1.9)):
        crag(s, x, y, 1.7, 1.7, 1.5, '#f0b83c', z=z, seed=int(x * 9 + 40), tip='#ffe48e')
    portal(s, -1.4, 2.0)
    for x, y, n in ((2.6, 3.5, 3), (4.5, 2.1, 5), (4.4, 4.2, 2)):
        for i in range(n):
            s.cyl(x, y, i * .62, 1.05, .58, 'brass', top='#ffd768')
    return s


def crystal_mine():
    """The diamond mine: the one place on the map that shines in cyan."""
    s = ground(Scene(), seed=5, mat='#a9a9b4')
    crag(s, -1.0, -1.4, 10.4, 10.0, 3.4, '#77839c', seed=5)
    for x, y, z, r, h, l in ((-1.6, -1.8, 1.8, 1.7, 8.8, (-.2, -.2)), (1.8, -2.4, 1.4, 1.2, 6.2, (1.1, -.6)), (-3.8, 1.2, 1.2, 1.2, 5.6, (-1.0, .6)), (.9, 1.3, 1.6, 1.15, 4.6, (.6, .9)), (3.6, .9, .4, .8, 2.8, (.7, .4)), (-.9, 3.8, .3, .8, 2.6, (-.1, .7))):
        crystal(s, x, y, z, r, h, '#57c4ea', l)
    X, Y = P(-1.6, -1.8, 6)
    s.over.append('<circle cx="%.1f" cy="%.1f" r="26" fill="%s"/>' % (X, Y, s.rad((X, Y), 26, [(0, '#c9f5ff', .34), (1, '#8fe4fb', 0)])))
    return s


def cave(i):
    """cave/0 to 9: the guild's ten crystal caves. The further up the mountain, the more of them shines."""
    s = ground(Scene(), 6.2, seed=20 + i, mat='#a9a9b4')
    h = 4.6 + i * .42
    crag(s, -.9, -1.6, 9.4, 8.6, h, '#6f7b98', seed=40 + i, tip='#9aa7c2')
    w = 3.0 + .12 * i
    b = s.box(-1.2 - w / 2, 2.0, 0, w, .9, 2.7 + .1 * i, '#5d6987', rim=.8)
    b.arch('L', .35, w - .7, 2.4 + .1 * i, '#2a86b8', lit=True, grad='#c9f5ff')
    spots = ((3.2, 2.4, .9, 3.0, .7, .3), (-4.4, 3.0, .8, 2.6, -.7, .4), (4.3, -.6, 1.0, 3.8, .9, -.2), (1.5, 4.2, .75, 2.2, .3, .6), (-5.0, -.2, 1.0, 3.6, -1.0, .2), (3.4, -3.8, 1.1, 5.2, .8, -.6))
    for x, y, r, k, a, c in spots[:1 + (i + 1) // 2]:
        crystal(s, x, y, 0, r * (.9 + .03 * i), k * (.9 + .05 * i), '#57c4ea', (a, c))
    if i > 5:                                             # the best caves' crystals break through the summit
        crystal(s, -.9, -1.6, h * .72, 1.0 + .1 * (i - 5), 2.6 + .7 * (i - 5), '#57c4ea', (.1, -.1))
    return s


def ruins():
    """A stage of the campaign: broken walls round a scorched court."""
    s = ground(Scene(), seed=6, mat='#a59a8c')
    s.box(-4.6, -4.8, 0, 8.6, 1.3, 3.4, 'stone').wins('L', 2, v=1.0, w=1.0, h=1.5, m=1.6)
    s.box(-4.6, -4.8, 3.4, 2.4, 1.3, 1.8, 'stone')
    s.box(.6, -4.8, 3.4, 1.3, 1.3, .9, 'stone')
    s.box(-4.8, -3.3, 0, 1.3, 4.0, 2.0, 'stone')
    s.cyl(4.2, -3.4, 0, 1.45, 5.6, 'stone', rings=((4.2, .4, 'brass'),))
    s.cyl(-3.9, 3.2, 0, 1.3, 2.6, 'stone', top='#8e8474')
    s.pipe((1.2, 3.7, .75), (4.8, 3.7, .75), .75, 'stone')
    s.box(2.6, .2, 0, 1.4, 1.2, .9, 'stone')
    X, Y = P(-.4, .2)
    s.under.append('<ellipse cx="%.1f" cy="%.1f" rx="17" ry="8.5" fill="#4b3a3c" fill-opacity=".55"/><ellipse cx="%.1f" cy="%.1f" rx="11" ry="5.5" fill="%s"/>' % (
        X, Y, X, Y, s.rad((X, Y), 11, [(0, '#ffd07a', .95), (.5, '#ef8f3a', .6), (1, '#ef8f3a', 0)])))
    return s


def city(capital=False):
    """A walled town; as a capital it is larger and has a dome."""
    s = Scene()
    w = 6.0 if capital else 5.7
    s.plot(2 * w + 1.0, 2 * w + 1.0)
    h = 2.4 if capital else 2.1
    t = .9
    for x, y, a, b in ((-w, -w, 2 * w, t), (-w, -w + t, t, 2 * w - t), (w - t, -w + t, t, 2 * w - t), (-w + t, w - t, 2 * w - 2 * t, t)):
        q = s.box(x, y, 0, a, b, h, 'stone', top=None, rim=.8)
        if capital:
            q.band(h - .55, .4, 'brass')
    g = s.box(-1.5, w - 1.1, 0, 3.0, 1.7, h + (1.9 if capital else 1.5), 'plaster', top='navy', rim=.8)
    g.arch('L', .55, 1.9, h + .4, '#f08d2c', lit=True, grad='#ffe6a6')
    th = 5.0 if capital else 3.6
    for x, y in ((-w, -w), (w, -w), (-w, w), (w, w)):
        k = w - .5
        x, y = (k if x > 0 else -k), (k if y > 0 else -k)
        s.cyl(x, y, 0, 1.25, th, 'stone', rings=((th - .9, .45, 'brass'),) if capital else ())
        s.cyl(x, y, th, 1.6, 2.3, 'navy', r2=.03)
    for x, y, c in ((-3.9, 1.3, 'tile'), (2.0, 2.0, 'teal')) if capital else ((-3.7, .7, 'tile'), (1.8, 1.3, 'teal'), (2.2, -3.8, 'tile')):
        s.box(x, y, 0, 2.2, 1.8, 1.5, 'plaster').wins('R', 1, w=.7, h=.7, v=.5, lit=(0,))
        s.roof(x, y, 1.5, 2.2, 1.8, 1.3, c, 'x', over=.25, end='plaster')
    k, H, o = (2.9, 7.2, -1.0) if capital else (2.2, 5.4, -1.5)
    keep = s.box(o - k, o - k, 0, 2 * k, 2 * k, H, 'plaster', rim=.9)
    keep.wins('L', 2, v=H - 2.1, w=.9, h=1.2, m=.5, lit=(0,)).wins('R', 2, v=H - 2.1, w=.9, h=1.2, m=.5, lit=(1,))
    if capital:
        keep.band(H - .5, .5, 'brass')
        for side in 'LR':
            keep.rect(side, k - .8, 2.2, 1.6, 3.6, 'brass').rect(side, k - .6, 2.2, 1.2, 3.4, '#a83c34', grad='#d0553f')
        s.cyl(o, o, H, 2.7, .8, 'plaster')
        s.ball(o, o, H + .8, 2.7, 'brass', half=True, flat=1.05, gloss=.15)
        s.flag(o, o, H + 3.5, 2.4, 'red', 1.0)
    else:
        s.roof(o - k, o - k, H, 2 * k, 2 * k, 2.9, 'navy', 'pyr')
        s.flag(o, o, H + 2.7, 2.4, 'red', 1.0)
    return s


def holy(kind):
    """holycity0 to 4: one temple, five orders. White stone on steps, a crown in the order's colour."""
    s = Scene()
    c = ('navy', 'teal', 'red', '#7f63c9', 'brass')[kind]
    s.plot(12.6, 12.6, mat='plaster', edge='brass')
    s.box(-5.2, -5.2, 0, 10.4, 10.4, .9, 'white')
    s.box(-4.2, -4.2, .9, 8.4, 8.4, .8, 'white')
    n = 3 + kind % 2
    b = s.box(-2.7, -2.7, 1.7, 5.4, 5.4, 4.4, 'white', rim=.9)
    b.arch('L', 1.7, 2.0, 3.4, '#f7a23c', lit=True, grad='#fff0b8').arch('R', 1.7, 2.0, 3.4, '#e8902f', lit=True, grad='#ffdc90')
    for x, y in ((-3.5, 3.5), (3.5, -3.5), (3.5, 3.5)):
        s.cyl(x, y, 1.7, .62, 4.4, 'white', rings=((0, .5, 'brass'), (3.9, .5, 'brass')))
    s.box(-4.2, -4.2, 6.1, 8.4, 8.4, .8, 'white', top='plaster').band(.2, .35, 'brass')
    if kind in (0, 2):
        s.roof(-3.4, -3.4, 6.9, 6.8, 6.8, 4.0, c, 'pyr', over=0)
        z = 10.6
    elif kind in (1, 4):
        s.ball(0, 0, 6.9, 3.1, c, half=True, flat=1.0, gloss=.1)
        z = 9.9
    else:
        s.cyl(0, 0, 6.9, 2.6, 1.2, 'white', rings=((.7, .3, 'brass'),))
        s.cyl(0, 0, 8.1, 2.9, 3.4, c, r2=.03)
        z = 11.2
    s.ball(0, 0, z, .75, 'brass')
    return s


# ------------------------------------------------------------------ marks on the map
def marks():
    out = {}
    a = ui.Art(26, 22)                                   # camp: a tent over the plate that takes the level number
    a.p('M13 0L22 9H4z', ui.INK).p('M13 1.6L19.6 8.4H6.4z', a.lin([(0, '#e46a4e'), (1, '#b9463a')], y1=1, y2=9)).p('M13 1.6L19.6 8.4H13.8z', '#6d2023', .45)
    a.cut(1, 7, 24, 14, 4, ui.INK).cut(2, 8, 22, 12, 3.6, a.lin([(0, ui.BRASS_HI), (1, ui.BRASS_LO)], y1=8, y2=20)).cut(3, 9, 20, 10, 3.2, a.lin([(0, '#2f4672'), (1, '#172742')], y1=9, y2=19))
    out['cityCamp/0'] = a.svg()
    for name, c1, c2, c3 in (('occupy_self', '#6f9be0', '#35589a', '#ffe2a0'),):
        a = ui.Art(22, 28)                               # a standard planted on a site that troops hold
        a.p('M4 2H7V27H4z', ui.BRASS).p('M7 4H20L16.4 9.5L20 15H7z', a.lin([(0, c1), (1, c2)], y1=4, y2=15)).c(5.5, 2.6, 2, ui.BRASS_HI)
        a.p('M' + 'L'.join('%.2f %.2f' % q for q in ui.star(11.4, 9.7, 3.4)) + 'z', c3)
        out[name] = a.svg(line=2.2)
    a = ui.Art(60, 60)                                   # focus indicator: four brass corners and a low light
    a.c(30, 30, 30, a.rad([(0, '#ffd98a', .0), (.6, '#ffd98a', .10), (1, '#ffd98a', 0)], 30, 30, 30))
    for sx, sy in ((1, 1), (-1, 1), (1, -1), (-1, -1)):
        q = lambda x, y: '%g %g' % (x if sx > 0 else 60 - x, y if sy > 0 else 60 - y)
        a.p('M%sL%sL%sL%sL%sL%sL%sL%sz' % (q(0, 6), q(6, 0), q(20, 0), q(20, 5.5), q(8.3, 5.5), q(5.5, 8.3), q(5.5, 20), q(0, 20)), ui.INK)
        a.p('M%sL%sL%sL%sL%sL%sL%sL%sz' % (q(1.2, 6.5), q(6.5, 1.2), q(18.8, 1.2), q(18.8, 4.3), q(7.8, 4.3), q(4.3, 7.8), q(4.3, 18.8), q(1.2, 18.8)), ui.BRASS_HI if sy > 0 else ui.BRASS)
    out['Indicator'] = a.svg()
    a = ui.Art(60, 60)                                   # protection: a glass bell over the city
    a.p('M3 36C3 16 14 3 30 3S57 16 57 36C57 45 45 51 30 51S3 45 3 36z', a.rad([(0, '#dcebff', .06), (.7, '#bcd6ff', .16), (1, '#dcebff', .5)], 30, 30, 29))
    a.p('M3 36C3 16 14 3 30 3S57 16 57 36C57 45 45 51 30 51S3 45 3 36z', 'none', stroke='#eaf3ff', sw=1.1)
    a.p('M9.5 28C10.5 18 16 11 24 8.5', 'none', stroke='#ffffff', sw=2.2)
    a.p('M3 36C3 45 15 51 30 51S57 45 57 36', 'none', stroke=ui.BRASS, sw=1.6)
    out['cityProtect'] = a.svg()
    a = ui.Art(32, 20)                                   # name plate: 20 high as the game asks, 13 of them seen. Slices of 8 / 5
    a.cut(0, 3, 32, 14, 4, ui.INK, .85).cut(1, 4, 30, 12, 3.6, a.lin([(0, '#5d7cab'), (1, '#1a2945')], y1=4, y2=16)).cut(2, 5, 28, 10, 3.2, a.lin([(0, '#263b60'), (1, '#14213a')], y1=5, y2=15))
    out['name_bg'] = a.svg()
    for i in range(4):                                   # fire over a besieged city, four frames
        s = Scene()
        R = random.Random(i + 3)
        for x, y, k in ((17, 40, .8), (44, 38, .9), (30, 30, 1.15)):
            k *= R.uniform(.9, 1.12)
            d = R.uniform(-1.2, 1.2)
            s.over.append('<circle cx="%.1f" cy="%.1f" r="%.1f" fill="%s"/>' % (x, y - 5 * k, 11 * k, s.rad((x, y - 5 * k), 11 * k, [(0, '#ffb347', .6), (1, '#ffb347', 0)])))
            for c, q in (('#d8452c', 1), ('#f58a30', .72), ('#ffe08a', .42)):
                w, h = 5.2 * k * q, 15 * k * q
                s.over.append('<path d="M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fz" fill="%s"/>' % (
                    x, y, x - w * 1.3, y - h * .1, x - w, y - h * .55, x + d * q, y - h, x + w * .1 + d, y - h * .66, x + w * 1.3, y - h * .5, x + w, y - h * .2, x + w * .8, y - h * .04, x + w * .3, y, x, y, c))
            for j in range(3):
                s.over.append('<circle cx="%.1f" cy="%.1f" r="%.1f" fill="#5b5560" fill-opacity="%.2f"/>' % (x + d + 2 * j, y - 15 * k - 4 * j, (2 + j) * k, .32 - .09 * j))
        out['city_fire/%d' % i] = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><defs>%s</defs>%s</svg>\n' % (''.join(s.defs), ''.join(s.over))
    return out


def icons():
    I = {}
    hi, lo = ui.BRASS_HI, ui.BRASS_LO
    a = ui.Art(32, 32)                                   # search: a glass
    a.p('M19 18L28 27L25 30L16 21z', a.lin([(0, '#d6a56c'), (1, '#8f5f34')], y1=18)).c(13.5, 13.5, 10, a.lin([(0, hi), (1, '#b0772e')], y1=3, y2=24)).c(13.5, 13.5, 7.2, a.rad([(0, '#e6f3ff'), (1, '#7fa6dc')], 11, 10, 12))
    a.p('M9 12A5 5 0 0 1 13.5 8.6', 'none', stroke='#ffffff', sw=1.8)
    I['search'] = a
    a = ui.Art(32, 32)                                   # place: a pin
    a.p('M16 30C9 20 6 16.5 6 12.5A10 10 0 0 1 26 12.5C26 16.5 23 20 16 30z', a.lin([(0, '#f3745c'), (1, '#b23225')], y1=2, y2=30)).c(16, 12.4, 4.4, '#fff3dc')
    I['pin'] = a
    a = ui.Art(32, 32)                                   # bookmarks: a star on a ribbon
    a.p('M7 3H25V29L16 22.5L7 29z', a.lin([(0, '#5b7fc0'), (1, '#2d4680')])).p('M16 3H25V29L16 22.5z', '#14234a', .35).p('M' + 'L'.join('%.2f %.2f' % q for q in ui.star(16, 12.6, 6.4)) + 'z', '#ffdf98')
    I['bookmark'] = a
    a = ui.Art(32, 32)                                   # scout: field glasses
    for x in (4, 18):
        a.p('M%g 9H%gL%g 26H%gz' % (x + 2, x + 8, x + 10, x), a.lin([(0, '#6f8fbf'), (1, '#2d4266')], y1=9, y2=26)).p('M%g 22.5H%gV27H%gz' % (x - .4, x + 10.4, x - .4), hi).p('M%g 5.5H%gV9.5H%gz' % (x + 2, x + 8, x + 2), hi)
    a.p('M13 13H19V18H13z', '#d5963a')
    I['scout'] = a
    a = ui.Art(32, 32)                                   # home: the keep
    a.p('M6 13H26V28H6z', a.lin([(0, '#fbf0d8'), (1, '#cdbb9a')], y1=13, y2=28)).p('M16 13H26V28H16z', '#6a5a78', .3).p('M3.5 14L16 4L28.5 14z', a.lin([(0, '#5b7fc0'), (1, '#2d4680')], y1=4, y2=14)).p('M12.5 28V21A3.5 3.5 0 0 1 19.5 21V28z', '#f39b38')
    I['home'] = a
    return {k: v.svg(line=2.6) for k, v in I.items()}


# ------------------------------------------------------------------ the ground: Tiled/0 to Tiled/99
# One landscape of 600 x 600 units whose edges meet, cut into 10 x 10 slots. Whatever stands up or lies deep
# (woods, rocks, water, the road) keeps to the edges of the slots: a city or a mine fits on every one.
SIZE, CELL = 600, 60


def wave(seed, n=5):
    """Soft hills between -1 and 1 that repeat after SIZE units."""
    R = random.Random(seed)
    w = [(R.randint(-3, 3), R.randint(-3, 3), R.uniform(0, 6.28)) for _ in range(n)]
    w = [(a or 1, b, c) for a, b, c in w]
    return lambda x, y: sum(math.sin(2 * math.pi * (a * x + b * y) / SIZE + c) for a, b, c in w) / n * 1.7


def through(pts, step):
    """Points of an open curve that goes on where it leaves the square."""
    a = [(x - step[0], y - step[1]) for x, y in pts[-3:-1]] + pts + [(x + step[0], y + step[1]) for x, y in pts[1:4]]
    out = []
    for i in range(1, len(a) - 2):
        p0, p1, p2, p3 = a[i - 1:i + 3]
        for k in range(6):
            t = k / 6
            out.append(tuple(.5 * (2 * p1[j] + (p2[j] - p0[j]) * t + (2 * p0[j] - 5 * p1[j] + 4 * p2[j] - p3[j]) * t * t + (3 * p1[j] - p0[j] - 3 * p2[j] + p3[j]) * t ** 3) for j in (0, 1)))
    return out


class Piece:
    """Something small that is drawn once and set down many times: body, shared gradients, reach."""
    count = 0

    def __init__(self, body, defs='', w=10, up=16, down=5):
        self.body, self.defs, self.w, self.up, self.down = body, defs, w, up, down

    @classmethod
    def solid(cls, draw, zoom=.5, **k):
        cls.count += 1
        s = Scene()
        s.n = cls.count * 100
        draw(s)
        dark = ''.join(Scene.d([P(a, b) for a, b in hull(h)]) for h in s.hulls)       # one plain shadow: these are small
        body = '<path d="%s" fill="#1c2a4a" fill-opacity=".26"/>' % dark + ''.join(''.join(i.out) for i in s.sort())
        return cls('<g transform="scale(%g)">%s</g>' % (zoom, body), ''.join(s.defs), **k)


def pine(h, c=0):
    """Two tones and a shadow: enough for a tree of ten units."""
    l, r = (('#79ad66', '#3f7350'), ('#8ab868', '#4a7c4e'), ('#68a068', '#386a50'))[c]
    w = h * .36
    o = '<path d="M0 .6C%.1f -.6 %.1f -1.6 %.1f -1.2C%.1f 0 %.1f 1.6 0 1.4z" fill="#1c2a4a" fill-opacity=".28"/>' % (w, w * 1.9, w * 2.2, w * 2.0, w)
    o += '<path d="M-.6 -1.6h1.2v2.4h-1.2z" fill="#7a5638"/>'
    for y, k in ((-h * .1, 1), (-h * .42, .74)):
        t = y - h * .58 * (1 if k < 1 else .95)
        o += '<path d="M0 %.1fL%.1f %.1fQ0 %.1f %.1f %.1fz" fill="%s"/><path d="M0 %.1fL%.1f %.1fQ%.1f %.1f %.1f %.1fz" fill="%s"/>' % (
            t, -w * k, y, y + w * .5, w * k, y, l, t, w * k, y, w * k * .5, y + w * .28, -w * .06, y + w * .25, r)
    return Piece(o, '', w * 2.4, h + 2, 3)


def broad(r, c=0):
    m = ('#a9cf66', '#7aa94b', '#4c7a3f') if c == 0 else ('#c2d874', '#93b853', '#5f8a42')
    o = '<path d="M0 .8C%.1f -.6 %.1f -1.4 %.1f -.8C%.1f .6 %.1f 1.8 0 1.6z" fill="#1c2a4a" fill-opacity=".28"/><path d="M-.6 -2h1.2v3h-1.2z" fill="#7a5638"/>' % (r, r * 1.8, r * 2.2, r * 1.9, r)
    o += '<circle cx="0" cy="%.1f" r="%.1f" fill="%s"/><circle cx="%.1f" cy="%.1f" r="%.1f" fill="%s"/><circle cx="%.1f" cy="%.1f" r="%.1f" fill="%s"/>' % (
        -r - .8, r, m[2], -r * .12, -r * 1.12 - .8, r * .84, m[1], -r * .3, -r * 1.32 - .8, r * .46, m[0])
    return Piece(o, '', r * 2.4, r * 2 + 2, 3)


def range_(seed, spec, mat, tip, n=7):
    """A group of peaks: (x, y, width, height)."""
    def f(s):
        for i, (x, y, w, h) in enumerate(spec):
            crag(s, x, y, w, w, h, mat, seed=seed + i, tip=tip if h > 4 else None, jag=.12, plain=True, n=n)
    return Piece.solid(f, .5, w=34, up=38, down=14)


def stones(seed):
    def f(s):
        R = random.Random(seed)
        for x, y in ((-1.9, -.6), (.4, .2), (1.9, 1.7)):
            w = R.uniform(1.5, 2.8)
            crag(s, x, y, w, w, w * .6, '#b9b5ab', seed=seed + int(w * 50), plain=True)
    return Piece.solid(f, .5, w=12, up=8, down=8)


def acre(c1, c2):
    o = ''
    for i in range(-1, 7):
        a, b, e = (-4.4, 4.4, 4.4) if i < 0 else (-4 + i * 8 / 7, -4 + (i + 1) * 8 / 7, 4)
        o += '<path d="%s" fill="%s"/>' % (Scene.d([P(a, -e), P(b, -e), P(b, e), P(a, e)]), '#93854c' if i < 0 else c1 if i % 2 else c2)
    return Piece('<g transform="scale(.62)">%s</g>' % o, '', 24, 12, 12)


def hamlet(s):
    for x, y, c in ((-3.0, -2.6, 'tile'), (.9, -2.2, 'navy'), (-1.0, 1.4, 'tile')):
        s.box(x, y, 0, 3.0, 2.4, 1.8, 'plaster').wins('R', 1, v=.6, w=.7, h=.8, lit=(0,))
        s.roof(x, y, 1.8, 3.0, 2.4, 1.6, c, 'x', end='plaster')


def bridge():
    o = '<path d="M-14 5.6H14V8.4H-14z" fill="#1c2a4a" fill-opacity=".3"/><path d="M-14 -3.6H14V6H-14z" fill="#8d7a63"/><path d="M-14 -3.6H14V3.2H-14z" fill="#e9d6ab"/>'
    o += '<path d="M-9 -3.6V3.2M-4.5 -3.6V3.2M0 -3.6V3.2M4.5 -3.6V3.2M9 -3.6V3.2" fill="none" stroke="#b79e6d" stroke-width=".8"/>'
    for y in (-5.4, 2.2):
        o += '<path d="M-14.6 %.1fH14.6V%.1fH-14.6z" fill="#8f8578"/><path d="M-14.6 %.1fH14.6V%.1fH-14.6z" fill="#efe3c8"/>' % (y, y + 3.2, y, y + 1.5)
    return Piece(o, '', 16, 7, 9)


def landscape():
    R = random.Random(5)
    river = through([(180, 0), (175, 60), (184, 122), (200, 177), (234, 186), (244, 240), (237, 300), (245, 362), (228, 419), (192, 424), (176, 480), (185, 540), (180, 600)], (0, SIZE))
    road = through([(0, 300), (58, 305), (120, 295), (180, 303), (238, 298), (300, 302), (358, 295), (420, 305), (482, 298), (540, 295), (600, 300)], (SIZE, 0))
    wood, rock, dry = wave(3), wave(12), wave(31)
    free = lambda x, y: (((x % 60) - 30) / 21) ** 2 + (((y % 60) - 36) / 14) ** 2 > 1
    off = lambda line, x, y, r: all((x - a) ** 2 + (y - b) ** 2 > r * r for a, b in line)
    ground = dict(dry=[], light=[], wood=[], rock=[])
    for j in range(0, SIZE, 20):                           # regions: many round patches grow into one shape
        for i in range(0, SIZE, 20):
            x, y = i + R.uniform(-7, 7), j + R.uniform(-7, 7)
            r = R.uniform(15, 24)
            if rock(x, y) > .78:
                ground['rock'].append((x, y, r))
            elif wood(x, y) > .30:
                ground['wood'].append((x, y, r))
            elif dry(x, y) > .42:
                ground['dry'].append((x, y, r))
            elif dry(x, y) < -.35:
                ground['light'].append((x, y, r))
    pines, rounds = [pine(h, c) for h in (10.5, 12.5, 14) for c in (0, 1, 2)], [broad(r, c) for r in (3.2, 4) for c in (0, 1)]
    big = [range_(3, ((-2.6, -2.8, 9, 10.5), (3.4, -1.0, 7, 7.2), (-3.4, 3.2, 5.4, 4.6), (1.6, 3.6, 4.2, 3.2)), '#a2a5b3', '#f2f2ee'),
           range_(30, ((1.8, -3.2, 8.6, 9.2), (-3.4, .2, 7.4, 7.6), (2.8, 2.6, 5, 4.2)), '#a8a6b0', '#f2f2ee')]
    hills = [range_(50, ((-1.8, -1.4, 8.6, 5.6), (3.2, 1.0, 6, 3.6)), '#bca988', '#e6d7aa'), range_(60, ((1.4, -1.6, 8, 5.0), (-3.0, 1.4, 6, 3.8)), '#b3a68c', '#e0d4ac')]
    rocks, fields, farm = [stones(i) for i in (11, 12, 13)], [acre('#ecd06c', '#d6b552'), acre('#9dbd55', '#83a648')], Piece.solid(hamlet, .42, w=18, up=16, down=12)
    things = []
    for j in range(10):
        for i in range(10):
            x, y = i * CELL + R.uniform(-3, 3), j * CELL + R.uniform(-1, 3)
            if not off(river, x, y, 26) or not off(road, x, y, 14):
                continue
            q = rock(x, y)
            if q > .95:
                things.append((x, y, R.choice(big)))
            elif q > .6:
                things.append((x, y, R.choice(hills)))
            elif wood(x, y) < .25 and dry(x, y) > .35:
                things.append((x, y, R.choice(fields)))
            elif wood(x, y) < .2 and R.random() < .16:
                things.append((x, y, farm))
    taken = [(x, y) for x, y, _ in things]
    things.append((238.5, 298, bridge()))
    for j in range(0, SIZE, 7):                            # trees: thick in the woods, thin elsewhere
        for i in range(0, SIZE, 8):
            x, y = i + R.uniform(-3, 3), j + R.uniform(-2.4, 2.4)
            w = wood(x, y)
            if free(x, y) and R.random() < (.86 if w > .42 else .4 if w > .28 else .035) and off(river, x, y, 12) and off(road, x, y, 7) and \
                    all(abs(x - a) > 21 or abs(y - b) > 15 for a, b in taken):
                things.append((x, y, R.choice(pines if R.random() < (.85 if w > .4 else .45) else rounds)))
            elif free(x, y) and R.random() < (.05 if rock(x, y) > .5 else .004) and off(river, x, y, 14) and off(road, x, y, 9):
                things.append((x, y, R.choice(rocks)))
    tufts = [(R.uniform(0, SIZE), R.uniform(0, SIZE), R.choice(('#d6e294', '#7f9f4c'))) for _ in range(300)]
    return things, river, road, ground, tufts


def tiles():
    things, river, road, ground, tufts = landscape()
    wrap = [(a, b) for a in (-SIZE, 0, SIZE) for b in (-SIZE, 0, SIZE)]
    for n in range(100):
        x0, y0 = n % 10 * CELL, n // 10 * CELL
        near = lambda x, y, l, u, r, d: x + r > x0 and x - l < x0 + CELL and y + d > y0 and y - u < y0 + CELL
        o, defs = ['<path d="M-2 -2H62V62H-2z" fill="#a7c468"/><g transform="translate(%d %d)">' % (-x0, -y0)], {}
        for k, layers in (('light', ((4, '#aec96c'), (0, '#b6cf72'))), ('dry', ((5, '#b3c56c'), (0, '#c3c971'), (-5, '#c9cc76'))),
                          ('wood', ((5, '#9dbb61'), (0, '#8fb059'), (-5, '#8aac56'))), ('rock', ((6, '#b0bd76'), (0, '#bcb88a'), (-5, '#c1ba8f')))):
            for grow, c in layers:
                for x, y, r in ground[k]:
                    q = r + grow
                    for a, b in wrap:
                        if near(x + a, y + b, q, q * .7, q, q * .7):
                            o.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s"/>' % (x + a, y + b, q, q * .7, c))
        for x, y, c in tufts:
            if near(x, y, 3, 3, 3, 3):
                o.append('<path d="M%.1f %.1fl-1.2 -2M%.1f %.1fl.2 -2.6M%.1f %.1fl1.5 -1.8" fill="none" stroke="%s" stroke-width=".7" stroke-opacity=".7" stroke-linecap="round"/>' % (x, y, x, y, x, y, c))
        o.append('<path d="M%d %dh60v60h-60z" fill="none" stroke="#3f5d30" stroke-width="1" stroke-opacity=".2"/>' % (x0, y0))

        def ribbon(line, layers):
            for w, c, dy in layers:
                for a, b in wrap:
                    pts = [(x + a, y + b + dy) for x, y in line]
                    hit = [i for i, (x, y) in enumerate(pts) if near(x, y, 20, 20, 20, 20)]
                    if hit:
                        q = pts[max(0, hit[0] - 1):hit[-1] + 2]
                        o.append('<path d="M%s" fill="none" stroke="%s" stroke-width="%.1f" stroke-linejoin="round" stroke-linecap="round"/>' % ('L'.join('%.1f %.1f' % p for p in q), c, w))
        ribbon(river, ((18.5, '#7f9c4d', 1.0), (17.5, '#b7985f', .8), (16.5, '#f0dba6', 0), (12.6, '#8fd0cb', 0), (10.6, '#4ba3b6', .2), (6.4, '#338aa6', .5)))
        ribbon(road, ((8.4, '#7f9c4d', .9), (8, '#b7985f', .6), (6.8, '#ecd8a6', 0)))
        for y, x, t in sorted(((y + b, x + a, t) for x, y, t in things for a, b in wrap), key=lambda q: q[:2]):
            if near(x, y, t.w, t.up, t.w, t.down):
                if t.defs:
                    defs[t.defs] = 1
                o.append('<g transform="translate(%.1f %.1f)">%s</g>' % (x, y, t.body))
        save('Tiled/%d' % n, '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><defs>%s</defs>%s</g></svg>\n' % (''.join(defs), ''.join(o)))


# ------------------------------------------------------------------ dragons
# One beast, 160 x 160, sitting upright with its wings spread. A coat is five colours: hide, belly, wing skin, horn, eye.
COATS = dict(red=('#c9473a', '#f6dcaa', '#f0954a', '#f0c56e', '#f2a93b'),
             night=('#3c5690', '#e9dfc6', '#d3483a', '#ffd27c', '#ff9d3c'))


class Beast(ui.Art):
    def tone(self, c, k):
        """k = -1 shade, 0 own colour, 1 light: the same warm sun and cool shade as on the buildings."""
        return hexc(mix(c, '#33264f', -k * .55) if k < 0 else mix(c, '#ffe9b4', k * .5))

    def limb(self, pts, grow=0, dx=0, dy=0):
        """A tube of changing thickness through (x, y, radius)."""
        q = []
        a = [pts[0]] + list(pts) + [pts[-1]]
        for i in range(1, len(a) - 2):
            p0, p1, p2, p3 = a[i - 1:i + 3]
            for k in range(6):
                t = k / 6
                q.append([.5 * (2 * p1[j] + (p2[j] - p0[j]) * t + (2 * p0[j] - 5 * p1[j] + 4 * p2[j] - p3[j]) * t * t + (3 * p1[j] - p0[j] - 3 * p2[j] + p3[j]) * t ** 3) for j in range(3)])
        q.append(list(pts[-1]))
        l, r = [], []
        for i, (x, y, w) in enumerate(q):
            u, v = q[min(i + 1, len(q) - 1)], q[max(i - 1, 0)]
            k = math.hypot(u[0] - v[0], u[1] - v[1]) or 1
            nx, ny, w = -(u[1] - v[1]) / k, (u[0] - v[0]) / k, max(.2, w + grow)
            l.append((x + nx * w + dx, y + ny * w + dy))
            r.append((x - nx * w + dx, y - ny * w + dy))
        w0, w1 = max(.2, q[0][2] + grow), max(.2, q[-1][2] + grow)
        return 'M%.1f %.1f' % l[0] + 'L'.join([''] + ['%.1f %.1f' % p for p in l[1:]]) + 'A%.1f %.1f 0 0 0 %.1f %.1f' % ((w1, w1) + r[-1]) + \
            'L'.join([''] + ['%.1f %.1f' % p for p in r[::-1][1:]]) + 'A%.1f %.1f 0 0 0 %.1f %.1fz' % ((w0, w0) + l[0])

    def tube(self, pts, c, edge=1.3, shine=.4):
        ys = [y - r for _, y, r in pts] + [y + r for _, y, r in pts]
        xs = [x - r for x, _, r in pts] + [x + r for x, _, r in pts]
        m = max(r for _, _, r in pts)
        self.p(self.limb(pts), self.tone(c, -.75), stroke=self.tone(c, -1.15), sw=edge)
        g = self.lin([(0, self.tone(c, .55)), (.5, c), (1, self.tone(c, -.45))], x1=min(xs), y1=min(ys), x2=max(xs), y2=max(ys))
        self.p(self.limb(pts, -m * .13, -m * .11, -m * .1), g)
        if shine:
            self.p(self.limb([(x - r * .34, y - r * .34, r * .3) for x, y, r in pts]), self.tone(c, 1), shine * .6)
        return self

    def oval(self, x, y, rx, ry, c, edge=1.5, turn=0):
        t = ' transform="rotate(%g %g %g)"' % (turn, x, y) if turn else ''
        e = '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s"%s%s/>'
        self.o.append(e % (x, y, rx, ry, self.tone(c, -.75), ' stroke="%s" stroke-width="%g"' % (self.tone(c, -1.15), edge) if edge else '', t))
        self.o.append(e % (x - rx * .07, y - ry * .08, rx * .91, ry * .9, self.rad([(0, self.tone(c, .6)), (.5, c), (1, self.tone(c, -.35))], x - rx * .4, y - ry * .5, max(rx, ry) * 1.5), '', t))
        return self


def dragon(coat='red', armour=False):
    hide, belly, skin, horn, eye = COATS[coat]
    a = Beast(160, 160)
    T = a.tone
    floor = '<ellipse cx="90" cy="146" rx="62" ry="11" fill="#1c2a4a" fill-opacity=".3"/>'
    # wings: skin between the fingers, then the arm
    for sx in (-1, 1):
        X = lambda x: 84 + sx * x
        q = lambda *v: ' '.join('%.1f %.1f' % (X(v[i]), v[i + 1]) for i in range(0, len(v), 2))
        d = 'M%sC%sC%sC%sC%sC%sz' % (q(14, 92), q(20, 66, 34, 40, 50, 22), q(58, 17, 67, 20, 73, 29), q(66, 41, 66, 50, 71, 62), q(61, 66, 57, 74, 57, 88), q(48, 88, 40, 98, 30, 112))
        lit = 0 if sx < 0 else -.3
        a.p(d, a.lin([(0, T(skin, lit + .35)), (.6, T(skin, lit)), (1, T(skin, lit - .5))], x1=X(70), y1=24, x2=X(20), y2=110), stroke=T(hide, -1.15), sw=1.5)
        a.p('M%sC%sL%sC%sz' % (q(50, 22), q(58, 40, 56, 66, 30, 112), q(18, 96), q(40, 70, 44, 44, 50, 22)), T(skin, -.9), .28)
        for x, y, cx, cy in ((73, 29, 62, 15.5), (71, 62, 62, 38), (57, 88, 54, 56)):
            a.p('M%sQ%s' % (q(50, 22), q(cx, cy, x, y)), 'none', stroke=T(hide, lit - .2), sw=3)
        a.tube([(X(12), 92, 6), (X(28), 62, 5), (X(50), 22, 3.6)], hide, 1.3)
        a.tube([(X(50), 20, 3.2), (X(52.5), 13, 2.4), (X(52), 6, .5)], horn, 1.1, 0)
    # tail, curled round to the right
    a.tube([(104, 132, 13), (126, 140, 10), (144, 134, 7.5), (149, 118, 5.5), (143, 106, 3.6)], hide)
    a.p('M141 110C136 107 130 106 126 107C127 98 132 89 141 81C149 89 154 97 154 106C151 105 148 107 146 110z', a.lin([(0, T(skin, .4)), (1, T(skin, -.4))], x1=132, y1=84, x2=150, y2=108), stroke=T(hide, -1.15), sw=1.5)
    # haunches and hind feet
    for x, f in ((56, 48), (113, 121)):
        a.oval(x, 126, 17, 18, hide)
        a.tube([(x, 141, 7), (f, 143, 7.5)], hide)
        for i in (-1, 0, 1):
            a.oval(f + i * 5 - 1, 147.5, 2.2, 2.8, horn, .8)
    # trunk, belly plates
    a.tube([(84, 124, 27), (84, 106, 25), (83, 86, 18), (80, 66, 14)], hide, shine=.25)
    a.p('M74 78C68 92 64 112 70 142H99C105 112 100 92 90 78z', a.lin([(0, T(belly, .3)), (.6, belly), (1, T(belly, -.5))], x1=66, y1=80, x2=104, y2=140), stroke=T(hide, -.9), sw=1.2)
    for i in range(5):
        y, w = 93 + i * 10, 13.5 + (1.8 * i if i < 3 else 4)
        a.p('M%.1f %.1fQ84.5 %.1f %.1f %.1f' % (84 - w, y, y + 6, 84.5 + w, y), 'none', stroke=T(belly, -.75), sw=1.4)
    # fore legs
    for x, f in ((65, 65), (104, 104)):
        a.tube([(x + (3 if x < 84 else -3), 102, 10), (x, 122, 8), (f, 138, 7.5)], hide)
        a.oval(f - 1, 142, 11, 7.5, hide)
        for i in (-1, 0, 1):
            a.oval(f - 1 + i * 6.2, 146.6, 2.5, 3.2, horn, .8)
    # collar with a star: it is somebody's pride
    a.p('M62.5 76C66 91 94 92 98 78L95.5 72C91 80.5 70 80.5 66 70z', a.lin([(0, ui.BRASS_HI), (.5, ui.BRASS), (1, ui.BRASS_LO)], x1=62, x2=104, y1=74, y2=92), stroke='#5b3a16', sw=1.3)
    a.c(82.5, 91, 8.4, '#5b3a16').c(82.5, 91, 7.3, a.lin([(0, '#fff0c2'), (1, '#c98a35')], y1=84, y2=98)).c(82.5, 91, 5.6, a.lin([(0, '#4f70ac'), (1, '#263c6c')], y1=86, y2=96))
    a.p('M' + 'L'.join('%.2f %.2f' % q for q in ui.star(82.5, 91.3, 4.8)) + 'z', '#ffe9ae')
    if armour:                                          # the summoned one wears steel
        for x, y in ((66, 101), (104, 101)):
            a.p('M%g %gC%g %g %g %g %g %gC%g %g %g %g %g %gz' % (x - 13, y + 5, x - 13, y - 15, x + 13, y - 15, x + 13, y + 5, x + 6, y + 9, x - 6, y + 9, x - 13, y + 5),
                a.lin([(0, '#d3deee'), (.5, '#8ea4c4'), (1, '#566a8c')], x1=x - 13, x2=x + 13, y1=y - 12, y2=y + 8), stroke='#1d2a44', sw=1.3)
            a.p('M%g %gC%g %g %g %g %g %g' % (x - 12, y + 3.4, x - 6, y + 7.2, x + 6, y + 7.2, x + 12, y + 3.4), 'none', stroke=ui.BRASS_HI, sw=2)
            a.c(x - 1, y - 4, 2.6, '#6e4a1c').c(x - 1, y - 4, 1.9, ui.BRASS_HI)
    # head: horns, crest, ears
    for pts in ([(66, 28, 5.5), (58, 16, 4.4), (57, 5, 1.2)], [(95, 27, 5.8), (106, 16, 4.6), (109, 3, 1.2)]):
        a.tube(pts, horn, 1.3)
    for x, y, k in ((81, 22, 1),):
        a.p('M%g %gL%g %gL%g %gz' % (x - 7, y + 3, x + 1, y - 12, x + 8, y + 3), T(skin, 0), stroke=T(hide, -1.15), sw=1.3)
    for d, e in (('M100 36C108 30 118 28 125 30C122 34 120 38 121 42C118 43 116 46 116 50C112 50 107 54 102 58z', 'M103 41C109 36 114 34 118 34C115 38 114 41 114 44C111 45 109 48 106 51z'),
                 ('M59 38C53 30 46 26 39 27C41 31 41 35 40 38C43 40 45 43 45 47C49 47 53 48 57 52z', 'M57 41C52 35 48 32 45 32C46 36 46 38 46 40C49 42 51 44 52 46z')):
        a.p(d, a.lin([(0, T(hide, .3)), (1, T(hide, -.4))], x1=40, x2=124, y1=28, y2=56), stroke=T(hide, -1.15), sw=1.4).p(e, T(skin, -.1))
    a.oval(81, 45, 26, 23, hide)
    if armour:
        a.p('M60 27C66 20 92 19 100 28C99 31 97 32 95 33C88 28 80 29 76 37C72 30 67 30 62 32z', a.lin([(0, '#dbe5f3'), (.5, '#8ea4c4'), (1, '#566a8c')], x1=58, x2=102, y1=20, y2=36), stroke='#1d2a44', sw=1.3)
        a.p('M76 35L72.5 28L77 22.5L81.5 28z', '#6e4a1c').p('M76.2 33L74 28L77 24.2L80 28z', ui.BRASS_HI)
    # jaw, snout
    a.oval(68, 65, 20, 12, belly, 1.4)
    a.oval(64, 56, 24, 14, hide, 1.4)
    a.p('M44 62C50 72.5 74 74.5 86 64C89 61 91 57.5 90.5 53.5', 'none', stroke=T(hide, -1.3), sw=2.1)
    a.p('M87.5 53.2Q90.5 51.5 93.5 53.6', 'none', stroke=T(hide, -1.3), sw=1.6)
    for x, y in ((52, 67.6), (74, 69.2)):
        a.p('M%g %gl2.2 5l3 -4.6z' % (x, y - .2), '#fffbf0', stroke=T(hide, -1.2), sw=.7)
    for x, y in ((50, 52), (62, 51)):
        a.o.append('<ellipse cx="%g" cy="%g" rx="2.4" ry="1.7" fill="%s"/>' % (x, y, T(hide, -1.3)))
    # eyes
    for x, y, k in ((64, 37, .86), (87, 39, 1)):
        e = '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s"/>'
        a.o.append(e % (x, y, 8.2 * k, 9.6 * k, T(hide, -1.2)))
        a.o.append(e % (x, y, 7.0 * k, 8.5 * k, '#fffaf0'))
        a.o.append(e % (x - 1.4 * k, y + .8, 5.2 * k, 6.6 * k, T(eye, -.3)))
        a.o.append(e % (x - 1.4 * k, y + 1.6, 4.2 * k, 5.2 * k, eye))
        a.o.append(e % (x - 1.5 * k, y + .8, 2.9 * k, 4.5 * k, '#23182e'))
        a.c(x - 3 * k, y - 2 * k, 1.8 * k, '#ffffff')
        a.p('M%.1f %.1fQ%.1f %.1f %.1f %.1fL%.1f %.1fQ%.1f %.1f %.1f %.1fz' % ((x - 9 * k, y - 6.6 * k, x, y - 14 * k, x + 9.8 * k, y - 6 * k, x + 9 * k, y - 2.6 * k, x, y - 9.6 * k, x - 8.8 * k, y - 3.4 * k) if x > 70 else
              (x - 9.6 * k, y - 6 * k, x, y - 14 * k, x + 9.2 * k, y - 5.6 * k, x + 8.8 * k, y - 2.4 * k, x, y - 9.6 * k, x - 9 * k, y - 2.6 * k)), T(hide, .25), stroke=T(hide, -1.2), sw=.9)
    out = a.svg(line=2.5)
    return out.replace('</defs>', '</defs>' + floor, 1)


def called_dragon():
    """The dragon that a guild has called, as large on the map as the wild one."""
    beast = dragon('night', True)
    beast = beast[beast.index('>') + 1:beast.rindex('</svg>')]
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 72 72"><g transform="scale(.45)">%s</g></svg>\n' % beast


def lair(W=206, H=186):
    """Behind the dragon in its window: evening over the mountains."""
    a = ui.Art(W, H)
    R = random.Random(6)
    a.cut(0, 0, W, H, 3.4, a.lin([(0, '#0f1c36'), (.42, '#2b4673'), (.66, '#8a6a72'), (.8, '#e09a58')]))
    a.c(W * .34, 118, 74, a.rad([(0, '#ffdf9c', .75), (.3, '#ffc878', .3), (1, '#ffc878', 0)], W * .34, 118, 74))
    for base, top, c, c2, n in ((132, 62, '#5a5f86', '#474d76', 5), (150, 96, '#3b4a74', '#2d3b62', 6), (164, 128, '#26365a', '#1e2c4d', 7)):
        for i in range(n):
            x, w, h = (i + .5) * W / n + R.uniform(-9, 9), W / n * R.uniform(.62, .95), R.uniform(0, 22)
            l, r = max(0, x - w), min(W, x + w)
            a.p('M%.1f %gL%.1f %.1fL%.1f %gz' % (l, base, x, top + h, r, base), c).p('M%.1f %.1fL%.1f %gL%.1f %gL%.1f %.1fz' % (x, top + h, r, base, x - w * .1, base, x + w * .16, top + h + (base - top) * .4), c2)
        a.p('M0 %gH%gV%gH0z' % (base - .5, W, min(H - 4, base + 20)), c2)
    a.p('M0 158H%gV%gL%g %gH3.4L0 %gz' % (W, H - 3.4, W - 3.4, H, H - 3.4), a.lin([(0, '#22345a'), (1, '#121f3a')], y1=158, y2=H))
    return a.svg()


def stage():
    """An eight-sided plate of steel and brass: put under whatever is shown off."""
    s = Scene()
    ring = lambda r: [(r * math.cos(math.pi * (i + .5) / 4), r * math.sin(math.pi * (i + .5) / 4)) for i in range(8)]
    s.prism(ring(8.4), 0, 1.2, 'navy', top='brass', rim=1)
    b = s.prism(ring(7.9), 1.2, .06, 'brass', top='#4a6596', rim=0, shadow=False)
    X, Y = P(0, 0, 1.3)
    b.out.append('<g transform="translate(%.1f %.1f) scale(1 .5)"><circle cx="0" cy="0" r="40" fill="%s"/></g>' % (X, Y, s.rad((0, 0), 40, [(0, '#ffe2a0', .85), (.5, '#ffcf86', .35), (1, '#ffcf86', 0)])))
    return s.svg(104, 60, 52, 29)


def highland(W=780, H=360):
    """The map of the ten crystal caves: a path climbs from the meadows to the snow."""
    R = random.Random(8)
    a = ui.Art(W, H)
    ys = lambda base, k: smooth_line([(x, base + R.uniform(-k, k)) for x in range(-40, W + 81, 60)])
    a.p('M0 0H%dV%dH0z' % (W, H), a.lin([(0, '#8fb0cf'), (.3, '#c3d2de')]))
    for base, c in ((-20, '#dfe6ee'), (26, '#c3c8d4'), (30, '#b3b9c8'), (92, '#c4bf9f'), (96, '#b6b68a'), (150, '#b5c274'), (155, '#a9bd69'), (222, '#aeca6c'), (227, '#a2c064'), (306, '#94b45c'), (310, '#8eae58')):
        a.p(ys(base, 8) + 'V%dH-40z' % (H + 20), c)
    for _ in range(26):
        x, y, r = R.uniform(0, W), R.uniform(100, H), R.uniform(20, 52)
        a.o.append('<ellipse cx="%.0f" cy="%.0f" rx="%.0f" ry="%.0f" fill="%s" fill-opacity=".2"/>' % (x, y, r, r * .36, R.choice(('#e0e79c', '#7d9f4c'))))
    cx, cy = W / 2, H / 2
    way = [(cx + x, cy - y + 14) for x, y in CAVES]
    q = through([(way[0][0] - 160, way[0][1] + 30)] + way + [way[-1]] * 3, (0, 0))[:6 * 11 + 7]
    q = [p for i, p in enumerate(q) if i >= 12]
    for w, c, dy in ((13, '#6e7a58', 1.6), (12, '#a98f66', .8), (10, '#ecd8a6', 0)):
        a.p('M' + 'L'.join('%.0f %.0f' % (x, y + dy) for x, y in q), 'none', stroke=c, sw=w)
    things = []
    big = [range_(k, spec, '#939cb4', '#f6f8f8', 6) for k, spec in ((3, ((-2.6, -2.8, 9, 12.5), (3.4, -1.0, 7, 8.2))), (30, ((1.8, -3.2, 9.6, 10.6), (-3.6, .2, 7.4, 6.6))), (51, ((0, 0, 10.5, 13.5),)))]
    trees = [pine(h, c) for h in (16, 19) for c in (0, 1)]
    clear = lambda x, y, r: all((x - u) ** 2 + ((y - v) * 1.4) ** 2 > r * r for u, v in q) and all(abs(x - u) > r + 24 or abs(y - v + 10) > r + 14 for u, v in way)
    for _ in range(900):
        x, y = R.uniform(0, W), R.uniform(34, H)
        if y < 132 and len([t for t in things if t[2] in big]) < 13 and clear(x, y, 22) and all(abs(x - b) > 40 or abs(y - c) > 16 for c, b, t in things):
            things.append((y, x, R.choice(big)))
        elif y > 118 and R.random() < .3 and clear(x, y, 13) and all(abs(x - b) > 9 or abs(y - c) > 6 for c, b, t in things) and len(things) < 54:
            things.append((y, x, R.choice(trees)))
    for y, x, t in sorted(things, key=lambda t: t[:2]):
        a.o.append('<g transform="translate(%.0f %.0f) scale(%s)">%s</g>' % (x, y, '%.2f' % R.uniform(1.2, 1.7) if t in big else 1, t.body))
    a.defs += [t.defs for t in big]
    return a.svg()


def smooth_line(pts):
    d = 'M%.0f %.0f' % pts[0]
    for i in range(1, len(pts)):
        m = (pts[i - 1][0] + pts[i][0]) / 2
        d += 'C%.0f %.0f %.0f %.0f %.0f %.0f' % (m, pts[i - 1][1], m, pts[i][1], pts[i][0], pts[i][1])
    return d


CAVES = ((-198.5, -61.7), (-74.1, -81.9), (80.3, -68.4), (198, -33.6), (77, 13.6), (-63, 37.3), (-195.7, 74), (-87.7, 132), (31.9, 114.5), (159, 132.6))


# ------------------------------------------------------------------ the farm: plots of 12 x 12 blocks like the city's
PLOTS = ((-493, 118), (-438, 144), (-441, 87.8), (-380, 119), (-321, 147), (-389, 60), (-328, 91), (-271.1, 119.5), (-241, 189.8), (-232, 255.4),
         (-177.4, 221.7), (-123, 250), (-192.1, 165), (-129.8, 196.7), (-70.5, 222.8), (-344, 16), (-293, -10), (-265, 58), (-209.6, 83.1), (-211.1, 30),
         (-157.1, 55.3), (-118, 131), (-70, 156), (-64, 104.1), (-16.8, 126.5), (-3, 187), (49.2, 159.4), (-108, 0), (-40, 34), (26, 72))


def lot(mint=False):
    """An empty plot: levelled earth, four brass pegs, and a sign on the ground that says what goes here."""
    s = Scene()
    w = 10 if mint else 12
    b = s.plot(w, w, mat='stone' if mint else '#c9a877', edge='kerb' if mint else '#8d7350')
    b.rect('T', 1.1, 1.1, w - 2.2, w - 2.2, '#cdbb95' if mint else '#b8945f')
    b.rect('T', 1.5, 1.5, w - 3.0, w - 3.0, '#e0d0ac' if mint else '#c8a670')
    k = w / 2 - 1.1
    for x, y in ((-k, -k), (k, -k), (-k, k), (k, k)):
        s.cyl(x, y, 0, .32, 1.5, 'wood', rings=((1.0, .5, 'brass'),))
    flat = lambda pts: Scene.d([P(x, y, .35) for x, y in pts])
    low = lambda pts: Scene.d([P(x, y, .1) for x, y in pts])
    if mint:
        for r, c, z in ((2.9, '#7c5a24', .1), (2.9, 'brass', .5), (2.2, '#f6cf72', .5), (1.7, '#dba64a', .5)):
            X, Y = P(0, 0, z)
            b.out.append('<ellipse cx="%.2f" cy="%.2f" rx="%.2f" ry="%.2f" fill="%s"/>' % (X, Y, r * 5.66, r * 2.83, hexc(shade(c, (0, 0, 1)))))
    a, q = 2.7, .85
    cross = [(-a, -q), (-q, -q), (-q, -a), (q, -a), (q, -q), (a, -q), (a, q), (q, q), (q, a), (-q, a), (-q, q), (-a, q)]
    cross = [((x - y) * .7071, (x + y) * .7071) for x, y in cross]         # upright on the screen
    if not mint:
        b.out.append('<path d="%s" fill="#6f5636"/><path d="%s" fill="#ffe2a0" stroke="#c08a3a" stroke-width=".6"/>' % (low(cross), flat([(x, y) for x, y in cross])))
    return s


def works(e=5.2):
    """Laid over a building under construction: scaffold and crane. e = half the width of the frame."""
    s = Scene()
    g = 2 * e / 3.15
    for z in (2.6, 5.2):
        s.box(-e, e - .5, z, 2 * e, .5, .3, '#e0b070', shadow=False, rim=.8)
        s.box(e - .5, -e, z, .5, 2 * e - .5, .3, '#e0b070', shadow=False, rim=.8)
    for i in range(4):
        s.box(-e - .1 + i * g, e, 0, .4, .4, 6.4, 'wood', shadow=False)
        if i:
            s.box(e, e - i * g, 0, .4, .4, 6.4, 'wood', shadow=False)
    s.box(-e - .4, -e - .2, 0, .9, .9, 13.0, 'orange', shadow=False, rim=.9)
    s.box(-e - 1.4, -e - .1, 13.0, 9.6, .7, .7, 'orange', shadow=False, rim=.9)
    s.box(-e - 2.2, -e - .3, 12.2, 1.5, 1.1, 1.3, 'steel', shadow=False, rim=.9)
    X, Y = P(7.6 - e, .3 - e, 13.0)
    s.over.append('<path d="M%.1f %.1fv19" fill="none" stroke="#2b3448" stroke-width=".8"/>' % (X, Y))
    s.box(6.9 - e, -.4 - e, 7.6, 1.5, 1.5, 1.2, 'wood', shadow=False, rim=1)
    return s


def farm(W=1300, H=800):
    """The ground of the farm view; its middle is the point (0, 0) of the plots' table."""
    R = random.Random(9)
    s, o = Scene(), []
    cx, cy = W / 2, H / 2
    at = lambda x, y: (cx + P(x, y)[0], cy + P(x, y)[1])
    o.append('<rect width="%d" height="%d" fill="%s"/>' % (W, H, s.lin((0, 0), (W, H), [(0, '#b9cd74'), (.5, '#a4c065'), (1, '#86aa58')])))
    for c, grow in ('#9cbb60', 7), ('#8fb159', 0):
        Q = random.Random(2)
        for _ in range(64):
            t = Q.uniform(0, 6.28)
            x, y = cx - 60 + 590 * math.cos(t) * Q.uniform(.95, 1.2), cy + 10 + 380 * math.sin(t) * Q.uniform(.9, 1.15)
            r = Q.uniform(34, 74)
            o.append('<ellipse cx="%.0f" cy="%.0f" rx="%.0f" ry="%.0f" fill="%s"/>' % (x, y, r + grow, r * .55 + grow * .6, c))

    def field(x, y, w, d, c1, c2, n):
        for i in range(-1, n):
            q = (x - .6, x + w + .6, y - .6, y + d + .6) if i < 0 else (x + w * i / n, x + w * (i + 1) / n, y, y + d)
            o.append('<path d="%s" fill="%s"/>' % (Scene.d([at(q[0], q[2]), at(q[1], q[2]), at(q[1], q[3]), at(q[0], q[3])]), '#937f4c' if i < 0 else c1 if i % 2 else c2))
    gold, green, brown = ('#ecd06c', '#d9b857'), ('#9dbd55', '#86a94b'), ('#c09a62', '#ac8753')
    for x, y, w, d, c in ((-6, 8, 22, 16, gold), (-6, 28, 22, 14, green), (20, 8, 22, 14, green), (20, 26, 22, 16, gold), (-20, 50, 18, 22, gold), (2, 50, 18, 22, brown), (24, 50, 20, 22, green),
                          (-50, 52, 24, 20, green), (-78, 52, 22, 20, gold), (-4, -46, 16, 20, gold), (16, -46, 24, 20, green), (-4, -70, 16, 18, green), (16, -70, 24, 18, gold), (60, -30, 24, 26, gold), (60, 4, 24, 26, green)):
        field(x, y, w, d, *c, n=int(w / 2))
    yard = lambda x0, y0, x1, y1: o.append('<path d="%s" fill="#8fae55"/><path d="%s" fill="#b5cc70"/>' % (
        Scene.d([at(x0, y0), at(x1, y0), at(x1, y1), at(x0, y1)]), Scene.d([at(x0 + .7, y0 + .7), at(x1 - .7, y0 + .7), at(x1 - .7, y1 - .7), at(x0 + .7, y1 - .7)])))
    for q in ((-99, -3, -56.5, 41), (-85, -55, -57, -10), (-99, -42, -85, -28), (-54.5, -54, -26.5, -10), (-54.5, -2, -26.5, 46), (-21, -29, -6.5, 21)):
        yard(*q)
    roads = [([(-200, -6.4), (130, -6.4)], 1), ([(-23.8, -200), (-23.8, 80)], 1), ([(-55.6, -200), (-55.6, 80)], .7), ([(-190, 80), (170, 80)], 1.2), ([(50, -190), (50, 190)], 1.2)]
    for wid, col, dy in ((15, '#7c9a4c', 1.4), (14.4, '#b79e6d', .7), (11.8, '#ead6a4', 0)):
        for pts, w in roads:
            q = [at(*p) for p in pts]
            o.append('<path d="M%.1f %.1fL%.1f %.1f" fill="none" stroke="%s" stroke-width="%.1f" stroke-linecap="round"/>' % (q[0][0], q[0][1] + dy, q[1][0], q[1][1] + dy, col, wid * w))
    for pts, w in roads[3:]:                               # the two lorry roads have a dashed middle
        q = [at(*p) for p in pts]
        o.append('<path d="M%.1f %.1fL%.1f %.1f" fill="none" stroke="#fff6dc" stroke-width="1.2" stroke-dasharray="9 9" stroke-opacity=".8"/>' % (q[0] + q[1]))
    for x, y in PLOTS:                                     # the thirty places, wild until the castle is big enough
        u, v = (x / 4 - y / 2) / 2, (-y / 2 - x / 4) / 2
        q = lambda e: Scene.d([at(u - e, v - e), at(u + e, v - e), at(u + e, v + e), at(u - e, v + e)])
        o.append('<path d="%s" fill="#90ab57"/><path d="%s" fill="#a3bd63"/>' % (q(5.8), q(5.3)))
        for _ in range(5):
            a, b = at(u + R.uniform(-4, 4), v + R.uniform(-4, 4))
            o.append('<ellipse cx="%.0f" cy="%.0f" rx="%.0f" ry="%.0f" fill="%s"/>' % (a, b, R.uniform(4, 8), R.uniform(2, 4), R.choice(('#8ead55', '#b7cc74', '#c8bd92'))))
    kinds, spots = [pine(h, c) for h in (15, 18) for c in (0, 1)] + [broad(5, 0), broad(6, 1)], []
    while len(spots) < 34:
        x, y = R.uniform(8, W - 8), R.uniform(14, H - 4)
        u, v = (x - cx) / 8 + (y - cy) / 4, (y - cy) / 4 - (x - cx) / 8
        if (-104 < u < 44 and -76 < v < 76) or abs(v - 80) < 4 or abs(u - 50) < 4 or abs(v + 6.4) < 4 or (56 < u < 88 and -34 < v < 34):
            continue
        spots.append((y, x))
    for v, us in ((-8.9, range(-20, 46, 9)), (-3.9, range(-18, 46, 9))):
        spots += [(at(u, v)[1], at(u, v)[0]) for u in us]
    for y, x in sorted(spots):
        o.append('<g transform="translate(%.0f %.0f)">%s</g>' % (x, y, R.choice(kinds).body))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d"><defs>%s</defs>%s</svg>\n' % (W, H, ''.join(s.defs), ''.join(o))


if __name__ == '__main__':
    tiles()
    for name, f in (('IronMine', iron_mine), ('OilMine', oil_mine), ('SiliconMine', silicon_mine), ('GoldMine', gold_mine), ('crystalmine', crystal_mine)):
        save(name, slot(f()))
    save('cityCard/0', slot(city(), .52))
    for i in range(5):
        save('holycity%d' % i, slot(holy(i), .58, cy=48))
    for i in range(10):
        save('cave/%d' % i, slot(cave(i), .62))
    for k, v in marks().items():
        save(k, v)
    for name, f in (('tile_active', lot), ('tile_mint', lambda: lot(True)), ('tile_works', works), ('mint_works', lambda: works(4.4))):
        save(name, f().svg())
    save('farm', farm())
    for k, v in icons().items():
        save('i_' + k, v)
    save('dragon_world', dragon('red'))
    save('dragon_summon', dragon('night', True))
    save('ruins', called_dragon())
    save('lair', lair())
    save('stage', stage())
    save('caves', highland())
