"""battle.py - the army and its fights: units of five ranks seen from both sides, wrecks, fire, shells, ground, emblems.
Run: python3 tools/art/battle.py [parts to draw: soldier, troop ... as in PARTS]"""
import math
import os
import random
import re
import sys
from iso import Scene, P, mix, rgb, hexc, hull
import iso
import ui
from out import OUT

# Rank = colour, everywhere: a = armour, b = its lighter parts, t = trim, g = guns, w = wheels
RANK = {0: dict(a='#7f93b4', b='#a3b4cf', t='brass', g='iron', w='steel'),      # no rank: the sign of the type
        1: dict(a='olive', b='khaki', t='khaki', g='iron', w='khaki'),
        2: dict(a='navy', b='#5877b4', t='brass', g='steel', w='steel'),
        3: dict(a='#d6d7da', b='#e6e5e2', t='orange', g='#66779a', w='orange'),
        4: dict(a='#b8402f', b='#d1593f', t='brass', g='#46536e', w='brass'),
        5: dict(a='#39435f', b='brass', t='brass', g='brass', w='brass')}


class Unit(Scene):
    """A scene whose things face +y. turn = 1: towards the viewer's lower left; -1: away, to the upper right."""

    def __init__(self, turn=1):
        super().__init__()
        self.t, self.muzzle = turn, (0, 0, 0)

    def outline(self, frags, w, col='#0b1526'):
        """The contour needs only the outline of each solid, not its faces."""
        d, rest = '', []
        for s in self.items:
            pts = []
            for f in s.out:
                if 'fill="none"' not in f:
                    m = re.match(r'<path d="M([-\d. L]+)z"', f)
                    if m:
                        pts += [tuple(float(v) for v in p.split()) for p in m.group(1).split('L')]
                    else:
                        rest.append(f)
            h = hull(pts)
            if len(h) > 2:
                d += 'M' + 'L'.join('%.1f %.1f' % p for p in h) + 'z'
        return super().outline(['<path d="%s"/>' % d] + rest, w, col)

    def shadows(self, z=0.0, strength=1.0, col='#1c2a4a'):
        """As in iso.py, in three steps instead of five: units are many and small."""
        out = ''
        for grow, op in ((.42, .1), (.2, .13), (0, .16)):
            d = ''
            for h in self.hulls:
                h = hull(h)
                h = hull([(a + grow * x, b + grow * y) for a, b in h for x, y in ((1, .4), (.4, -1), (-1, -.4), (-.4, 1))]) if grow else h
                if len(h) > 2:
                    d += self.d([P(a, b, z) for a, b in h[::2] if len(h) > 9] or [P(a, b, z) for a, b in h])
            out += '<path d="%s" fill="%s" fill-opacity="%.3g"/>' % (d, col, op * strength)
        return out

    def q(self, p):
        return (p[0] * self.t, p[1] * self.t, p[2])

    def box(self, x, y, z, w, d, h, *a, **k):
        return super().box(*((x, y) if self.t > 0 else (-x - w, -y - d)), z, w, d, h, *a, **k)

    def taper(self, x, y, z, w, d, h, *a, **k):
        return super().taper(*((x, y) if self.t > 0 else (-x - w, -y - d)), z, w, d, h, *a, **k)

    def cyl(self, x, y, *a, **k):
        return super().cyl(x * self.t, y * self.t, *a, **k)

    def ball(self, x, y, *a, **k):
        return super().ball(x * self.t, y * self.t, *a, **k)

    def convex(self, faces, *a, **k):
        return super().convex([[self.q(p) for p in f] for f in faces], *a, **k)

    def tube(self, a, b, *x, **k):
        return super().tube(self.q(a), self.q(b), *x, **k)

    def dot(self, s, c, n, r, col, lit=False):
        return self.spot(s, self.q(c), self.q(n), r, col, lit, 14 if r > .5 else 10)

    def pole(self, x, y, z, h, col='red', size=.8):
        t, self.t = self.t, 1
        f = self.flag(x * t, y * t, z, h, col, size)
        self.t = t
        return f

    # --- parts shared by the vehicles
    def track(self, x, w, l, h, c, wheels=5, y=0.0, cover=None):
        """A track from x to x + w, l long, with its road wheels; cover = a plate over the upper half."""
        e, k = l / 2, h * .6
        s = self.slab(x, x + w, [(y - e, k), (y - e + .9, 0), (y + e - .9, 0), (y + e, k), (y + e - .6, h), (y - e + .6, h)], 'rubber', rim=.7)
        r = min(.58, (l - 1.6) / wheels * .46)
        for i in range(wheels):
            v = y - e + 1.1 + i * (l - 2.2) / (wheels - 1)
            for side in (x, x + w):
                n = (1 if side > x else -1, 0, 0)
                self.dot(s, (side, v, h * .46), n, r, 'steel')
                self.dot(s, (side, v, h * .46), n, r * .45, c)
        if cover:
            self.slab(x - .12, x + w + .12, [(y - e + .2, h * .62), (y + e - .3, h * .62), (y + e - .7, h + .2), (y - e + .3, h + .2)], cover, rim=.9)
        return s

    def wheel(self, x, y, r, w, c):
        s = self.slab(x, x + w, [(y + r * math.cos(i * math.pi / 9), r + r * math.sin(i * math.pi / 9)) for i in range(18)], 'rubber', rim=0, smooth=True)
        for side in (x, x + w):
            n = (1 if side > x else -1, 0, 0)
            self.dot(s, (side, y, r), n, r * .62, 'steel')
            self.dot(s, (side, y, r), n, r * .3, c)
        return s

    def gun(self, x, y, z, l, r, c, tip='brass', up=0.0, slide=0.0, **k):
        """A barrel from its root, raised by `up` (1 = 45 degrees), with a thick muzzle."""
        d = (0, 1 / math.hypot(1, up), up / math.hypot(1, up))
        at = lambda s: (x, y + d[1] * (s - slide), z + d[2] * (s - slide))
        parts = [(at(-.3), at(l * .86), r, c), (at(l * .82), at(l), r * 1.45, tip)]
        for a, b, q, m in parts[::self.t]:
            self.tube(a, b, q, m, **k)
        self.muzzle = at(l)
        return at(l)


# ---------------------------------------------------------------- type 1: tanks
def tank(l, turn=1, **_):
    s, c = Unit(turn), RANK[l]
    w, L = (0, 2.6, 2.75, 2.9, 3.0, 3.2)[l], (0, 7.4, 7.8, 8.4, 8.6, 9.0)[l]
    tw = 1.35 if l < 4 else 1.6
    for x in (-w - .3, w + .3 - tw):
        s.track(x, tw, L, 1.5, c['w'], 5 if l < 3 else 6, cover=c['b'] if l > 2 else None)
    e = L / 2
    s.slab(-w, w, [(-e + .2, 1.5), (e - .2, 1.5), (e - 1.7, 2.6), (-e + .5, 2.6)], c['a'], rim=.9)
    z = 2.6
    if l == 4 or l == 5:                                # a ram at the bow
        s.slab(-w - .3, w + .3, [(e - .1, .3), (e + .9, .5), (e + .3, 1.9), (e - .1, 1.9)], c['g'], rim=1)
    if l > 1:                                           # the brass ring under the turret
        s.box(-w + .6, -2.2, z, 2 * w - 1.2, 4.1, .28, c['t'], rim=.6)
        z += .28
    guns = {1: ((0, .27, 4.6),), 2: ((-.55, .27, 5.0), (.55, .27, 5.0)), 3: ((0, .48, 6.4),),
            4: ((-.75, .4, 5.6), (.75, .4, 5.6)), 5: ((-1.0, .42, 6.0), (1.0, .42, 6.0))}[l]
    tz, ty = z + .7, 1.4
    t = (0, 1.6, 1.9, 2.1, 2.2, 2.4)[l]
    h = (0, 1.3, 1.4, 1.5, 1.6, 1.7)[l]

    def barrels():
        for x, r, n in guns:
            s.gun(x, ty, tz, n, r, c['g'] if l > 1 else c['a'], 'rubber' if l == 1 else 'brass')

    def turret():
        s.slab(-t, t, [(-2.2, z), (1.5, z), (.9, z + h), (-1.7, z + h)] if l != 3 else [(-2.8, z + .3), (-2.2, z), (1.5, z), (2.0, z + .7), (.6, z + h), (-2.4, z + h)],
               c['b'] if l == 2 else c['a'], rim=1)
        if l == 3:                                      # smoke launchers on both cheeks
            for x in (-t - .7, t):
                s.box(x, -1.2, z + .35, .7, 1.9, .9, c['t'], rim=.9)
        if l > 3:
            for x in (-t - .35, t):
                s.box(x, -1.7, z + .2, .35, 2.6, 1.0, c['t'], rim=.9)
    for f in (turret, barrels)[::turn]:
        f()
    top = z + h
    if l < 4:
        s.cyl(-.5, -.8, top, .7, .35, c['t'], top=c['a'])
    if l in (2, 3):
        s.pole(.95, -1.3, top, 2.2 + .3 * l, 'red')
    if l > 3:                                           # a second storey
        s.taper(-1.25, -1.7, top, 2.5, 2.4, 1.0, .3, c['b'], rim=1)
        if l == 5:
            for f in ((lambda: s.cyl(0, -.5, top + 1, .75, .4, 'brass', top='#ffcf6a')), (lambda: s.gun(0, .5, top + .55, 3.0, .3, 'brass', 'orange'))):
                f()
        else:
            s.gun(0, .5, top + .5, 2.2, .22, c['g'])
            s.cyl(0, -.7, top + 1, .6, .3, 'brass', top=c['a'])
        for x in (-1.9, 1.7)[: 1 if l == 4 else 2]:
            s.pole(x, -1.9, top, 3.0, 'red' if l == 5 else 'navy')
    s.muzzle = (0, ty + guns[0][2], tz)
    return s


# ---------------------------------------------------------------- type 2: howitzers
def howitzer(l, turn=1, recoil=0.0, **_):
    s, c = Unit(turn), RANK[l]
    up = .62
    r, n = (0, .4, .48, .56, .52, .85)[l], (0, 5.8, 6.6, 8.2, 7.8, 7.4)[l]
    xs = {4: (-.85, .85)}.get(l, (0,))
    if l < 3:
        q = 1.35 if l == 1 else 1.5
        for x in (-2.1, 1.35):
            s.wheel(x, .1, q, .75, c['w'])
        s.slab(-.55, .55, [(-4.6, .25), (-4.6, .9), (.6, 1.9), (.6, 1.1)], c['a'], rim=.8)
        s.box(-.9, -4.9, 0, 1.8, .6, .9, c['t'], rim=.8)
        if l == 2:
            s.box(-1.35, -3.4, .9, 2.7, 1.4, 1.0, 'steel', rim=.8)
        base = 1.6
    else:
        w = 2.5 if l < 5 else 3.0
        for x in (-w - .2, w + .2 - 1.4):
            s.track(x, 1.4, 7.0 + .4 * (l - 3), 1.5, c['w'], 5, y=-.6, cover=c['b'] if l == 4 else c['a'] if l == 5 else None)
        s.slab(-w, w, [(-4.0, 1.4), (2.6, 1.4), (1.9, 2.2), (-3.8, 2.2)], c['a'], rim=.9)
        s.box(-w + .3, -3.9, 2.2, 2 * w - .6, 1.5, 1.2, c['a'] if l == 5 else c['b'], top=c['b'], rim=.9)
        base = 2.2
    z = base + 1.15

    def cradle():
        s.cyl(0, -.1, base - .3, 1.0 if l < 4 else 1.7, 1.0, c['g'], shadow=False)

    def shield():                                       # a plate with a gap for the barrel
        w, f = (0, 1.9, 2.1, 2.4, 2.6, 2.8)[l], (0, .5, .6, .7, 1.5, 1.0)[l]
        m = (0, c['b'], c['b'], c['g'], c['g'], c['a'])[l]
        s.slab(-w, w, [(1.3, base - .7), (1.6, base - .7), (1.35, z - .3), (1.05, z - .3)], m, rim=1)
        for a, b in ((-w, -f), (f, w)):
            s.slab(a, b, [(1.05, z - .3), (1.35, z - .3), (.95, z + 1.3), (.65, z + 1.3)], m, rim=1)

    def barrels():
        for x in xs:
            s.gun(x, 0, z, n, r, c['a'] if l in (1, 3) else c['g'], 'brass' if l > 1 else 'rubber', up, slide=recoil * 1.6)
            s.gun(x, 0, z + .05 - r * 1.5, n * .5, r * .5, c['t'], c['t'], up)
    for f in (cradle, shield, barrels)[::turn]:
        f()
    if l > 2:
        s.pole(-1.8, -3.3, base + 1.2, 2.6, 'red')
    if l == 5:
        s.pole(1.8, -3.3, base + 1.2, 2.6, 'red')
    k = 1 / math.hypot(1, up)
    s.muzzle = (0, n * k, z + n * k * up)
    return s


# ---------------------------------------------------------------- type 3: aircraft
def aircraft(l, turn=1, high=5.5, **_):
    s, c = Unit(turn), RANK[l]
    z = high

    def wing(pts, dz, m, th=.26):                       # both wings from one outline of the right one
        for k in (1, -1):
            p = [(x * k, y) for x, y in pts]
            s.convex([[(x, y, z + dz) for x, y in p], [(x, y, z + dz + th) for x, y in p]] +
                     [[(p[i - 1][0], p[i - 1][1], z + dz), (*p[i], z + dz), (*p[i], z + dz + th), (p[i - 1][0], p[i - 1][1], z + dz + th)] for i in range(len(p))], m, rim=.9)

    def fin(x, y, h, m, lean=0):
        s.slab(x - .12, x + .12, [(y - 1.0, z + .5), (y + 1.3, z + .5), (y - .1, z + .5 + h), (y - 1.1, z + .5 + h)], m, rim=.9)

    def body(r, tail, nose, m, tip):
        a = [lambda: s.tube((0, tail, z), (0, nose - 2.4, z), r * .8, m, r), lambda: s.tube((0, nose - 2.4, z), (0, nose, z), r, tip, .1)]
        for f in a[::turn]:
            f()

    def guns(x, y, n=1.8, r=.2):
        for k in (-1, 1):
            s.tube((x * k, y, z - .1), (x * k, y + n, z - .1), r, 'brass')
        s.muzzle = (x, y + n, z)

    def engines(xs, y, n, r, m, low=-.2):
        for x in xs:
            for f in (lambda: s.tube((x, y - n, z + low), (x, y, z + low), r, m), lambda: s.tube((x, y, z + low), (x, y + .35, z + low), r * 1.12, 'brass'))[::turn]:
                f()
            if turn < 0:
                e = s.tube((x, y - n - .1, z + low), (x, y - n, z + low), r * .8, 'orange')
                s.dot(e, (x, y - n - .11, z + low), (0, -1, 0), r * .7, '#fff0b0', lit=True)
    if l == 1:                                          # a straight-winged propeller plane
        wing([(.4, 1.3), (5.4, 1.0), (5.4, -.6), (.4, -.9)], .1, c['a'], .3)
        wing([(.3, -3.9), (2.2, -4.0), (2.2, -5.0), (.3, -5.1)], .1, c['b'])
        body(.85, -5.0, 4.3, c['a'], 'rubber')
        fin(0, -4.3, 1.7, c['b'])
        for x, h in ((2.0, .2), (.2, 2.0)):             # the propeller
            s.slab(-x, x, [(4.0, z - h), (4.2, z - h), (4.2, z + h), (4.0, z + h)], 'wood', rim=.9)
        guns(2.4, 1.0)
    elif l == 2:                                        # a swept jet
        wing([(.4, 1.7), (5.2, -1.6), (5.2, -2.8), (.4, -1.8)], 0, c['a'])
        wing([(.3, -3.6), (2.4, -4.9), (2.4, -5.7), (.3, -5.2)], .1, c['b'])
        body(.85, -5.2, 5.2, c['b'], 'brass')
        fin(0, -4.4, 2.2, 'brass')
        guns(2.1, .3)
    elif l == 3:                                        # a delta with two fins
        wing([(.4, 3.2), (5.4, -3.2), (5.2, -4.3), (.4, -4.0)], 0, c['a'])
        wing([(3.9, -1.5), (5.4, -3.3), (5.2, -4.3), (3.9, -4.2)], .27, c['t'], .06)
        body(.95, -4.4, 6.2, 'white', 'orange')
        for x in (-1.9, 1.9):
            fin(x, -3.4, 2.2, c['t'])
        guns(2.4, .6, 2.2, .24)
    elif l == 4:                                        # two engines, two pairs of wings, bombs
        wing([(.6, 1.2), (6.0, -2.2), (6.0, -3.8), (.6, -2.6)], 0, c['a'], .3)
        wing([(.5, 4.4), (2.6, 3.0), (2.6, 2.3), (.5, 2.6)], .1, 'brass')
        engines((-1.35, 1.35), 1.6, 6.4, .75, c['g'])
        body(.95, -4.6, 6.6, c['b'], 'dark')
        for x in (-1.5, 1.5):
            fin(x, -4.0, 2.6, c['b'])
        for x in (-4.0, 4.0):
            s.tube((x, -2.4, z - .4), (x, .9, z - .4), .36, 'white')
            s.tube((x, .9, z - .4), (x, 1.8, z - .4), .36, 'brass', .05)
        guns(2.9, 0, 2.2, .26)
    else:                                               # the flying wing
        wing([(0, 4.4), (7.2, -.6), (7.2, -3.4), (0, -4.2)], 0, c['a'], .5)
        wing([(0, 4.5), (7.3, -.5), (7.3, -1.5), (0, 3.2)], .5, 'brass', .12)
        for x in (-3.4, 3.4):
            s.slab(x - 1.2, x + 1.2, [(-3.4, z + .5), (.9, z + .5), (.5, z + 1.3), (-3.2, z + 1.1)], '#55628a', rim=1)
            s.slab(x - 1.3, x + 1.3, [(.5, z + .5), (1.1, z + .5), (.8, z + 1.45), (.3, z + 1.4)], 'brass', rim=1)
        s.slab(-1.1, 1.1, [(-3.8, z + .5), (3.6, z + .5), (2.0, z + 1.7), (-2.4, z + 1.8)], c['a'], rim=1)
        for x in (-6.6, 6.6):
            fin(x, -2.0, 2.2, 'brass')
        guns(2.3, 2.4, 2.2, .3)
    g = s.ball(0, (1.5, 1.2, 1.9, 2.5, 1.6)[l - 1], z + (.35 if l < 5 else 1.0), .6, 'glass' if l < 5 else 'orange', shadow=False)
    return s


# ---------------------------------------------------------------- type 4: rocket launchers
def pod(s, x, y, z, w, n, h, up, c, cols, rows, tip='#ff7a55', rim='brass', load=True):
    """A box of tubes that leans back, the heads of the rockets looking out."""
    d = norm2(1, up)
    m = (-d[1], d[0])
    at = lambda a, b: (y + d[0] * a + m[0] * b, z + d[1] * a + m[1] * b)
    r = min(w / cols, h / rows) * .42
    end = lambda a, b, o, m: s.slab(x - w / 2 - o, x + w / 2 + o, [at(a, -o), at(b, -o), at(b, h + o), at(a, h + o)], m, rim=.8)
    parts = [lambda: end(-n / 2, n / 2 - .1, 0, c), lambda: end(n / 2 - .5, n / 2 - .1, .1, rim or c), lambda: end(n / 2 - .1, n / 2, 0, '#242d42')]
    b = [f() for f in parts[::s.t]]
    for f in b:                                         # for sorting, the three parts count as one thing
        f.lo, f.hi = b[0 if s.t > 0 else 2].lo, b[0 if s.t > 0 else 2].hi
    for j in range(rows):
        for i in range(cols):
            px, q = x - w / 2 + (i + .5) * w / cols, (j + .5) * h / rows
            if s.t > 0:
                s.dot(b[2], (px, *at(n / 2, q)), (0, *d), r * 1.12, '#0d1526', lit=True)
                if load:
                    s.dot(b[2], (px, *at(n / 2 + .1, q)), (0, *d), r * .92, hexc(mix(tip, '#3a1420', .35)), lit=True)
                    s.dot(b[2], (px, *at(n / 2 + r * .9, q)), (0, *d), r * .55, tip, lit=True)
                    s.dot(b[2], (px, *at(n / 2 + r * 1.5, q)), (0, *d), r * .2, hexc(mix(tip, '#ffffff', .6)), lit=True)
            else:
                s.dot(b[2], (px, *at(-n / 2, q)), (0, -d[0], -d[1]), r * .95, '#1a2236', lit=True)
                s.dot(b[2], (px, *at(-n / 2, q)), (0, -d[0], -d[1]), r * .5, '#7a5a3c', lit=True)
    s.muzzle = (x, *at(n / 2 + .6, h / 2))


def norm2(a, b):
    k = math.hypot(a, b)
    return a / k, b / k


def rocket(l, turn=1, **_):
    if l >= 100:
        return machine(l, turn)
    s, c = Unit(turn), RANK[l]
    up = .5
    w = (0, 1.7, 1.9, 2.2, 2.5, 2.8)[l]
    L = (0, 3.7, 4.2, 4.4, 4.6, 4.9)[l]
    if l < 3:
        n = (-2.4, 2.5) if l == 1 else (-3.1, -.6, 2.8)
        for y in n:
            for x in (-w - .35, w - .35):
                s.wheel(x, y, .95, .7, c['w'])
        z = 1.2
    else:
        for x in (-w - .2, w + .2 - 1.3):
            s.track(x, 1.3, 2 * L - .4, 1.5, c['w'], 6, cover=c['b'] if l > 3 else None)
        z = 1.4
    s.slab(-w, w, [(-L, z), (L, z), (L, z + .7), (-L, z + .7)], c['a'] if l != 3 else 'steel', rim=.9)
    z += .7

    def cab():
        b = s.slab(-w, w, [(L - 2.4, z), (L, z), (L, z + .6), (L - .6, z + 1.7), (L - 2.4, z + 1.7)], c['b'] if l in (2, 4) else c['a'], rim=1)
        if turn > 0:                                    # the windscreen, lit at the higher ranks
            q = [(x, L - .08 - .5 * (v - .6) / 1.1 + .02, z + v) for x, v in ((-w + .3, .75), (w - .3, .75), (w - .3, 1.5), (-w + .3, 1.5))]
            b.out.append(s.path([P(*p) for p in q], '#ffc55e' if l > 3 else '#35496c'))
        if l > 2:
            s.box(-w, L - 2.4, z + 1.7, 2 * w, .5, .3, c['t'], rim=.8)

    def load():
        y, h = -1.6, z + 1.0
        s.box(-.9, -2.6, z, 1.8, 1.8, .8, c['g'], rim=.6)
        if l == 1:
            pod(s, 0, y, h, 2.6, 4.6, 1.3, up, c['b'], 2, 1, rim=None)
        elif l == 2:
            pod(s, 0, y, h, 3.2, 5.0, 2.1, up, c['b'], 3, 2)
        elif l == 3:                                    # three long rockets on a rail
            d = norm2(1, up)
            s.slab(-2.0, 2.0, [(y - 2.6 * d[0], h - 2.6 * d[1]), (y + 2.6 * d[0], h + 2.6 * d[1]), (y + 2.6 * d[0] - .2, h + 2.6 * d[1] + .4), (y - 2.6 * d[0] - .2, h - 2.6 * d[1] + .4)], 'steel', rim=.9)
            for x in (-1.35, 0, 1.35):
                at = lambda a: (x, y + d[0] * a - .5, h + d[1] * a + 1.0)
                for f in (lambda: s.tube(at(-3.0), at(2.2), .56, 'white'), lambda: s.tube(at(2.2), at(3.9), .56, 'orange', .05))[::turn]:
                    f()
            s.muzzle = (0, y + d[0] * 3.6, h + d[1] * 3.6 + .8)
        elif l == 4:
            for x in (-1.55, 1.55):
                pod(s, x, y, h, 2.6, 5.6, 2.7, up, c['b'], 2, 2, tip='#f4f6fa')
        else:
            for x in (-2.1, 2.1):
                pod(s, x, y, h, 1.7, 5.0, 2.7, up, c['a'], 1, 2, tip='#ffb347')
            d = norm2(1, up)
            at = lambda a: (0, y + d[0] * a - .9, h + d[1] * a + 1.8)
            for f in (lambda: s.tube(at(-3.4), at(3.0), 1.1, 'brass'), lambda: s.tube(at(3.0), at(5.2), 1.1, '#e8563c', .05))[::turn]:
                f()
    for f in (load, cab)[::turn]:
        f()
    return s


# ---------------------------------------------------------------- type 4, levels 100 to 120: walking machines
def machine(l, turn=1, **_):
    n = min(5, max(1, (l - 95) // 5))                   # 100, 105, 110, 115, 120 = rank 1 to 5
    s, c = Unit(turn), RANK[n]
    k = 1 + .04 * n
    for x in (-2.3, .9):                                # boots, shins, knees
        s.slab(x, x + 1.6, [(-1.5, 0), (2.0, 0), (1.9, .6), (.7, 1.2), (-1.3, 1.2)], c['a'], rim=1)
        s.box(x + .35, -.6, 1.2, .9, 1.1, 1.6, 'iron', rim=.6)
        s.box(x + .1, -.9, 2.5, 1.4, 1.8, 1.0, c['t'], rim=.9)
    s.box(-1.7, -.9, 3.4, 3.4, 1.8, .7, 'iron', rim=.7)
    z = 4.1
    w = 2.0 + .12 * n

    def trunk():
        b = s.slab(-w, w, [(-1.6, z), (1.4, z), (2.1, z + 1.7), (1.3, z + 3.0), (-1.7, z + 3.0)], c['a'], rim=1)
        if turn > 0:                                    # the visor
            q = [(x, 2.1 - .8 * (v - 1.7) / 1.3 + .03, z + v) for x, v in ((-w + .5, 1.85), (w - .5, 1.85), (w - .5, 2.55), (-w + .5, 2.55))]
            b.out.append(s.path([P(*p) for p in q], '#ffc55e'))
            b.out.append(s.path([P(*p) for p in [(q[0][0], q[0][1], q[0][2]), (q[1][0], q[1][1], q[1][2]), (q[1][0], q[1][1] - .1, q[1][2] + .22), (q[0][0], q[0][1] - .1, q[0][2] + .22)]], '#fff0bd'))
        else:
            e = s.box(-1.1, -2.2, z + .6, 2.2, .6, 1.7, c['g'], rim=.8)
        if n > 1:
            s.box(-w - .1, -1.7, z + 3.0, 2 * w + .2, 3.0, .3, c['t'], rim=.8)

    def arm(x):
        a = lambda: s.box(x, -.9, z + .9, 1.2, 1.8, 1.6, c['b'], rim=.9)
        b = lambda: s.gun(x + .6, .8, z + 1.3, 3.0 + .3 * n, .34 + .03 * n, c['g'], 'brass')
        for f in (a, b)[::turn]:
            f()
        if n > 3:
            s.gun(x + .6, .8, z + 2.2, 2.6 + .3 * n, .24, c['g'], 'brass')
    order = [lambda: arm(-w - 1.25), trunk, lambda: arm(w + .05)]
    for f in order[::turn]:
        f()
    t = z + 3.0 + (.3 if n > 1 else 0)
    def tall():                                         # two great rockets on the back
        for x in (-3.0, 3.0)[::turn]:
            for f in (lambda: s.tube((x, -2.0, t - 2.6), (x, -2.0, t + 3.0), .72, 'white'), lambda: s.tube((x, -2.0, t + 3.0), (x, -2.0, t + 5.2), .72, '#e8563c', .05)):
                f()

    def pods():
        if n == 1:
            return pod(s, 0, -.3, t + .5, 2.8, 3.4, 1.3, .55, c['b'], 2, 1, rim=None)
        if n == 2:
            return pod(s, 0, -.3, t + .6, 3.6, 3.6, 2.0, .55, c['b'], 3, 2)
        s.box(-.35, -.8, t, .7, 1.4, 1.0 + .3 * n, c['t'], rim=.8)
        for x in (-1.75, 1.75)[::turn]:
            pod(s, x, -.4, t + .6, 2.2 + .1 * n, 3.4 + .2 * n, 1.9 + .15 * n, .55, c['a'] if n == 5 else c['b'], 2, 2, tip='#ffb347' if n == 5 else '#ff7a55')
    if n > 3:                                           # horns on the shoulders
        for x in (-1, 1):
            s.tube((x * (w + .6), -.2, z + 2.5), (x * (w + 2.3), -.2, z + 4.4), .5, 'brass', .05)
    for f in ([tall, pods] if n == 5 else [pods])[::turn]:
        f()
    return s


KIND = {1: ('tank', tank), 2: ('howitzer', howitzer), 3: ('aircraft', aircraft), 4: ('rocket', rocket)}


# ---------------------------------------------------------------- writing units
def size(frags):
    """The box round drawn fragments (lines and ellipses as the kit writes them)."""
    t = ''.join(frags)
    xs, ys = [], []
    for d in re.findall(r' d="([^"]*)"', t):
        if 'c' in d:
            continue
        for a, b in re.findall(r'(-?[\d.]+) (-?[\d.]+)(?=[LzA]|$)', re.sub(r'A[\d.]+ [\d.]+ 0 0 [01] ', 'L', d)):
            xs.append(float(a))
            ys.append(float(b))
    for a, b, r, q in re.findall(r'<ellipse cx="([^"]*)" cy="([^"]*)" rx="([^"]*)" ry="([^"]*)"', t):
        xs += [float(a) - float(r), float(a) + float(r)]
        ys += [float(b) - float(q), float(b) + float(q)]
    return min(xs), min(ys), max(xs), max(ys)


def save(name, svg):
    p = os.path.join(OUT, name + '.svg')
    os.makedirs(os.path.dirname(p), exist_ok=True)
    with open(p, 'w') as f:
        f.write(re.sub(r' d="[^"]*"', lambda m: re.sub(r'(\.\d)\d+', r'\1', m.group(0)), svg))


def short(f, *a, by=(.1, -.06), **k):
    """Build with a shorter shadow, so that it stays inside the picture."""
    old, iso.SHADOW = iso.SHADOW, by
    s = f(*a, **k)
    iso.SHADOW = old
    return s


def icon(s, px=64, pad=2.6, big=99, line=2.6):
    """Fit a unit into a square picture, contour included."""
    a, b, c, d = size([f for i in s.items for f in i.out])
    z = min((px - 2 * pad) / max(c - a, d - b), big)
    return s.icon(px, px / 2 - (a + c) / 2 * z, px / 2 - (b + d) / 2 * z, z, line, True)


def icons():
    for t, (n, f) in KIND.items():
        for l in (1, 2, 3, 4, 5) + ((100, 105, 110, 115, 120) if t == 4 else ()):
            save('soldier%d_%d' % (t, l), icon(short(f, l, high=1.2)))


def city():
    """The same units as small figures on the city map and on its wall; aircraft use their clips from the battlefield."""
    for t in (1, 2, 4):
        for l in (1, 2, 3, 4, 5) + ((100, 105, 110, 115, 120) if t == 4 else ()):
            save('citytroop/%s/level%d' % (KIND[t][0], l), KIND[t][1](l).icon(64, 32, 41 if l < 100 else 47, .82 if l < 100 else .66, 2.4, True))


def types():
    """The sign of a type: the plainest unit in grey steel. 5 = the walking machine."""
    for t in range(1, 6):
        f = KIND[t][1] if t < 5 else machine
        RANK[1], old = RANK[0], RANK[1]
        s = short(f, 1 if t < 5 else 100, high=1.2)
        RANK[1] = old
        save('troopicon%d' % t, icon(s))
        save('troop%d' % t, icon(s, 32, 1.8, line=2.4))


# ---------------------------------------------------------------- units in the field
# The middle of a picture is the middle of its cell. Flashes are placed by the battle's tables (halved, because
# a cell's parts are drawn at half scale), so a unit stands where its muzzle meets them.
FIELD = (144, 136)
FLASH = {'tank': {'left': ((85.6, 54.4), (87.4, 59.7), (84.6, 58.4), (94.4, 58.8), (94.4, 58.8)),
                  'right': ((-68, -22.8), (-78, -21.7), (-72.5, -18.1), (-74.4, -24.2), (-72.4, -35))},
         'howitzer': {'left': ((78, 74), (92, 78), (102, 84), (102, 84), (102, 84)),
                      'right': ((-60, 22), (-65, 13), (-68, 15), (-65, 11), (-65, 11))}}
ROOT = {'tank': (14.3, 7.2), 'howitzer': (11.0, 10.0)}      # from the muzzle to the middle of the flash, to the upper right


def stand(s, n, l, side, z=1.12):
    """Where the ground under the unit lies in its picture."""
    x, y = (2, 13) if side == 'left' else (3, 12)
    if n in FLASH:
        (tx, ty), (rx, ry) = FLASH[n][side][l - 1], ROOT[n]
        if side == 'right':                             # the program turns the flash by (180, 0, 128)
            a = math.radians(-math.degrees(math.atan2(ry, rx)) - 128)
            k = math.hypot(rx, ry)
            rx, ry = k * math.cos(a), k * math.sin(a)
        mx, my = P(*s.q(s.muzzle))
        x, y = tx / 2 - rx - mx * z, -(ty / 2 - ry + my * z)
    if n == 'aircraft':
        y += 8
    return FIELD[0] / 2 + x, FIELD[1] / 2 + y, z


def picture(s, at, line=2.2, shadow=.8, under='', over='', tilt=0):
    w, h = FIELD
    it = [f for i in s.sort() for f in i.out]
    x, y, z = at
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %g %g"><defs>%s</defs><g transform="translate(%.1f %.1f) scale(%g)">%s%s<g transform="rotate(%g)">%s%s%s</g>%s</g></svg>\n' % (
        w, h, ''.join(s.defs), x, y, z, s.shadows(0, shadow), under, tilt, s.outline(it, line / z), ''.join(it), ''.join(s.over), over)


def char(svg, k=.74):
    """Burnt out: every colour sinks towards soot, a little of the rank stays."""
    def f(m):
        c = rgb('#' + m.group(1))
        l = (c[0] * .3 + c[1] * .59 + c[2] * .11) / 255
        return hexc(mix(c, (30 + 92 * l, 28 + 82 * l, 34 + 82 * l), k))
    return re.sub(r'#([0-9a-f]{6})', f, svg)


class Bare(Unit):
    def pole(self, *a, **k):
        pass


def stays():
    for t, (n, f) in KIND.items():
        for l in (1, 2, 3, 4, 5) + ((110, 120) if t == 4 else ()):
            for side, turn in (('left', -1), ('right', 1)):
                s = short(f, l, turn, by=(.3, -.18) if l > 99 or t == 3 else iso.SHADOW)
                at = stand(s, n, l, side)
                save('%s/stay/level%d/%s' % (n, l, side), picture(s, at, shadow=.6 if t == 3 else .8))
                if t == 2:                              # the barrel jumps back and comes forward again
                    for i, r in enumerate((1, .65, .3, 0)):
                        save('howitzer/attack/level%d/%s/%d' % (l, side, i), picture(f(l, turn, recoil=r), at))


def wrecks():
    global Unit
    old, Unit = Unit, Bare
    for t, (n, f) in KIND.items():
        if t == 3:
            continue
        for l in (1, 2, 3, 4, 5) + ((110, 120) if t == 4 else ()):
            for side, turn in (('left', -1), ('right', 1)):
                s = short(f, l, turn, by=(.3, -.18) if l > 99 else iso.SHADOW)
                at = stand(s, n, l, side)
                R = random.Random(t * 10 + l)
                soot = ''.join('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="#1d1a20" fill-opacity=".22"/>' % (
                    R.uniform(-9, 9), R.uniform(-3, 5), R.uniform(20, 32), R.uniform(10, 16)) for _ in range(5))
                bits = ''
                for i in range(7):                      # broken plates on the ground
                    a, r = R.uniform(0, 6.28), R.uniform(25, 35)
                    x, y, q = r * math.cos(a), r * .5 * math.sin(a) + 3, R.uniform(2, 4.2)
                    bits += '<path d="M%.1f %.1fl%.1f %.1fl%.1f %.1fl%.1f %.1fz" fill="%s" stroke="#0b1526" stroke-width=".8" stroke-linejoin="round"/>' % (
                        x, y, q, -q * .7, q * .8, q * .6, -q * .9, q * .5, R.choice(('#6d6674', '#8a7264', '#565263')))
                embers = ''.join('<circle cx="%.1f" cy="%.1f" r="%.1f" fill="%s"/>' % (
                    R.uniform(-12, 12), R.uniform(-16, 0), R.uniform(.7, 1.4), R.choice(('#ffb347', '#ff7a3c', '#ffdf90'))) for _ in range(7))
                svg = picture(s, at, tilt=(7 if side == 'right' else -6) * (2.4 if l > 99 else 1))
                i = svg.index('<g transform="rotate')
                j = svg.rindex('</g></svg>')
                save('%s/dead/level%d/%s' % (n, l, side), char(svg[:i]) + soot + bits + char(svg[i:j]) + embers + svg[j:])
    Unit = old


# ---------------------------------------------------------------- fire and smoke
# Puffs of three tones, flames of three colours: no blur, no outline. Every clip is a folder of frames, the last one all but gone.
FIRE = ('#c93a1c', '#f4782a', '#ffc04a', '#fff3c4')
SMOKE, SAND, SOOT = ('#4b4752', '#726d78', '#a19ca3'), ('#a98453', '#cfae78', '#ead3a4'), ('#2f2b33', '#4a444d', '#6d656c')


class Fx(ui.Art):
    def __init__(self, w, h, seed=1):
        super().__init__(w, h)
        self.R = random.Random(seed)

    def puffs(self, ps, cols, op=1.0):
        """ps = (x, y, r). Dark below and right, light above and left, all of one cloud in one tone at a time."""
        for (dx, k), c in zip(((0, 1), (.14, .8), (.3, .5)), cols):
            d = ''.join('M%.1f %.1fa%.1f %.1f 0 1 0 %.1f 0a%.1f %.1f 0 1 0 %.1f 0z' % (x - r * dx - r * k, y - r * dx * 1.15, r * k, r * k, 2 * r * k, r * k, r * k, -2 * r * k) for x, y, r in ps if r > .3)
            if d:
                self.p(d, c, op)
        return self

    def star(self, x, y, r, n, col, k=.45, turn=0.0, flat=1.0, op=1.0, rough=.25):
        pts = []
        for i in range(2 * n):
            a = math.pi * i / n + turn
            q = (r if i % 2 == 0 else r * k) * (1 + self.R.uniform(-rough, rough))
            pts.append('%.1f %.1f' % (x + q * math.cos(a), y + q * math.sin(a) * flat))
        return self.p('M' + 'L'.join(pts) + 'z', col, op)

    def glow(self, x, y, r, col='#ffb24a', op=.6):
        return self.c(x, y, r * .97, self.rad([(0, col, op), (.5, col, op * .4), (.96, col, 0), (1, col, 0)], x, y, r))

    def sparks(self, x, y, r0, r1, n, col='#ffd27a', w=1.1, up=0.0):
        d = ''
        for i in range(n):
            a = 6.283 * (i + self.R.uniform(-.35, .35)) / n
            q = r1 * self.R.uniform(.7, 1.1)
            d += 'M%.1f %.1fL%.1f %.1f' % (x + r0 * math.cos(a), y + r0 * math.sin(a) * .8 - up, x + q * math.cos(a), y + q * math.sin(a) * .8 - up * 1.3)
        return self.p(d, 'none', stroke=col, sw=w)

    def chunks(self, x, y, r, n, t, cols=('#3b3540', '#5d5360'), size=2.4):
        """Flying lumps: out and up, then down."""
        for i in range(n):
            a, q = 6.283 * (i + self.R.uniform(-.4, .4)) / n, self.R.uniform(.55, 1.1)
            X, Y = x + r * q * t * math.cos(a), y + r * q * t * math.sin(a) * .55 - r * 1.5 * t * (1 - t) * q
            s, b = size * self.R.uniform(.6, 1.2) * (1 - t * .5), self.R.uniform(0, 6)
            self.p('M' + 'L'.join('%.1f %.1f' % (X + s * math.cos(b + j * 1.57) * (1 + .3 * (j % 2)), Y + s * math.sin(b + j * 1.57)) for j in range(4)) + 'z', cols[i % 2])
        return self

    def flame(self, x, y, h, w, lean=0.0, cols=FIRE[1:]):
        """Tongues within one another."""
        for k, c in zip((1, .68, .36), cols):
            H, V, s = h * k, w * k, lean * k
            self.p('M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fz' % (
                x, y, x - V * .75, y, x - V * .7, y - H * .35, x - V * .28 + s * .3, y - H * .55, x - V * .1 + s * .6, y - H * .72, x + s * .8, y - H * .8, x + s, y - H,
                x + V * .42 + s * .5, y - H * .62, x + V * .85, y, x, y), c)
        return self


def cloud(R, x, y, r, n, size, flat=.62, rise=0.0):
    """n puffs round a point."""
    out = []
    for i in range(n):
        a, q = 6.283 * (i + R.uniform(-.3, .3)) / n, r * R.uniform(.55, 1)
        out.append((x + q * math.cos(a), y + q * math.sin(a) * flat - rise * R.uniform(.6, 1.2), size * R.uniform(.75, 1.2)))
    return out + [(x, y - rise, size * 1.25)]


def clip(name, n, w, h, draw, seed=1):
    for i in range(n):
        a = Fx(w, h, seed)
        draw(a, i, (i + .5) / n)
        save('%s/%d' % (name, i), a.svg())


def blast(k, smoke=SMOKE, dirt=None, fire=1.0, bits=9):
    """An explosion of size k in a picture of 96 x 96; the ground is at (48, 62)."""
    def draw(a, i, t):
        R, x, y = a.R, 48, 60
        if i < 4:
            a.p('M%.1f %.1fa%.1f %.1f 0 1 0 %.1f 0a%.1f %.1f 0 1 0 %.1f 0z' % ((x - k * (12 + 9 * i), y + 2, k * (12 + 9 * i), k * (6 + 4.5 * i), 2 * k * (12 + 9 * i), k * (12 + 9 * i), k * (6 + 4.5 * i), -2 * k * (12 + 9 * i))), '#fff0c8', (.5, .32, .18, .08)[i])
        if dirt and 0 < i < 5:                          # earth thrown up
            a.puffs([(x + k * v * (4 + 2.2 * i), y - k * (7 + 9 * min(i, 3)) * (1 - v * v * .3) + (6 * k if i > 3 else 0), k * (6.2 - i * .7)) for v in (-1.5, -.7, 0, .8, 1.6)], dirt, 1 if i < 4 else .7)
        if i == 0:
            a.glow(x, y - 6, 34 * k, op=.9).star(x, y - 6, 24 * k * fire, 7, FIRE[2], .42).star(x, y - 6, 15 * k * fire, 7, FIRE[3], .5, .3)
        elif i < 5:
            s = k * (9.5 + 1.6 * i)
            if i > 1:
                a.puffs(cloud(R, x, y - k * (6 + 4 * i), s * 1.35, 7, s * .62, rise=k * 3 * i), smoke, 1 if i < 4 else .8)
            if i < 4:
                a.glow(x, y - 8 * k, 36 * k, op=(.75, .5, .3)[i - 1])
                f = k * fire * (11, 10.5, 7.5)[i - 1]
                ps = cloud(R, x, y - k * (6 + 3 * i), f * 1.15, 6, f * .72, rise=k * 2 * i)
                a.puffs(ps, FIRE[:3])
                a.puffs([(px, py, r * .42) for px, py, r in ps[::2]], FIRE[3:] if i < 3 else FIRE[2:3])
            if i == 1:
                a.sparks(x, y - 8 * k, 20 * k, 34 * k, 9)
        else:
            a.puffs(cloud(R, x, y - k * 32, k * 17, 6, k * 6.5, rise=k * 7), smoke, .34)
        if bits and 0 < i < 5:
            a.chunks(x, y - 6 * k, 40 * k, bits, (i + .3) / 5.2, cols=dirt[:2] if dirt else ('#3b3540', '#5d5360'), size=2.8 * k)
    return draw


def muzzle(l, r, turn, smoke=1.0):
    """A flash, l long, drawn to the right from its root and turned by `turn` degrees."""
    def draw(a, i, t):
        o, a.o = a.o, []
        k = (.7, 1, .85, 0, 0)[i]
        if i > 0:                                       # smoke rolls out round the flame and stays behind
            d, q = (0, .45, .58, .7, .8)[i] * l, r * smoke * (0, .6, .78, .8, .66)[i]
            a.puffs([(d + q * u, q * v, q * w) for u, v, w in ((-1.5, .1, .6), (-.6, -.9, .75), (-.4, .8, .7), (.6, -.3, 1), (1.2, .8, .7), (1.6, -.6, .62))], ('#958c8c', '#c4bbb5', '#ece4d8'), (0, .85, .85, .5, .2)[i])
        if k:
            a.glow(l * .35, 0, l * .85, op=(.85, .75, .4)[i])
            for m, c in zip((1, .76, .46), FIRE[1:]):
                L, V = l * k * m * 1.15, r * m * (1.2, 1.25, .75)[i]
                up = 'M-1 0C%.1f %.1f %.1f %.1f %.1f %.1fL%.1f %.1fL%.1f %.1fL%.1f %.1fL%.1f 0' % (0, -V * .6, L * .1, -V, L * .3, -V * 1.5, L * .34, -V * .7, L * .62, -V * .95, L * .66, -V * .4, L)
                dn = 'L%.1f %.1fL%.1f %.1fL%.1f %.1fL%.1f %.1fC%.1f %.1f %.1f %.1f -1 0z' % (L * .66, V * .4, L * .62, V * .95, L * .34, V * .7, L * .3, V * 1.5, L * .1, V, 0, V * .6)
                a.p(up + dn, c)
        a.o = o + ['<g transform="rotate(%g)">' % -turn] + a.o + ['</g>']
    return draw


def shifted(draw, x, y):
    def f(a, i, t):
        o, a.o = a.o, []
        draw(a, i, t)
        a.o = o + ['<g transform="translate(%g %g)">' % (x, y)] + a.o + ['</g>']
    return f


def effects():
    save('0', '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><path d="M0 0H1V1z" fill="#000000" fill-opacity="0"/></svg>\n')
    (tx, ty), (hx, hy) = ROOT['tank'], ROOT['howitzer']
    clip('tank_fire', 5, 72, 72, shifted(muzzle(34, 7, 26.5), 36 - tx, 36 + ty))
    clip('howitzer_fire', 5, 72, 72, shifted(muzzle(34, 9.5, 50, 1.3), 33 - hx, 39.5 + hy))
    clip('aircraft_fire', 3, 48, 48, shifted(muzzle(24, 4, 0, .5), 12, 24))
    clip('rocket_fire', 5, 72, 72, shifted(muzzle(30, 9, 40, 1.4), 28, 44))
    clip('tank/hit', 6, 96, 96, blast(.72, bits=7))
    clip('howitzer/hit', 6, 96, 96, blast(1.0, SOOT, SAND, .85, 12), 3)
    clip('rocket/hit', 6, 96, 96, blast(1.05, SMOKE, None, 1.25, 10), 5)

    def strafe(a, i, t):                                # a row of bullets runs over the target
        for j in range(6):
            u = i - j * .6
            x, y = 26 + j * 9, 74 - j * 5.5
            if 0 <= u < 1:
                a.glow(x, y - 3, 12, op=.7).star(x, y - 4, 9, 5, FIRE[2], .35, -.3).star(x, y - 4, 5, 5, FIRE[3], .4, -.3)
            elif 1 <= u < 3.4:
                a.puffs([(x, y - 3 - 3 * u, 3.6 + u * .6), (x + 2.5, y - 1 - 2 * u, 2.8 + u * .4)], SAND, .95 - u * .24).chunks(x, y - 4, 10, 3, min(1, u / 3.4), SAND[:2], 1.5)
    clip('aircraft/hit', 6, 96, 96, strafe, 4)

    def wisp(cols, n, size, dx, dy, op):
        def draw(a, i, t):
            a.puffs([((30 if dy < -.5 else 46) + dx * (t * 1.2 + j * .28) * 22, 44 + dy * (t * 1.2 + j * .28) * 24, size * (.55 + t * .8) * (1 - j * .16)) for j in range(n)], cols, op * (1 - t * .85))
        return draw
    clip('tank/smoke', 5, 60, 60, wisp(('#6f6a72', '#97919a', '#c2bcc0'), 3, 6.5, -.5, -1, .8), 2)
    clip('rocket/soot', 5, 60, 60, wisp(('#6b5546', '#9b7f66', '#cbb090'), 4, 8, -.9, -.2, .9), 2)

    for side, x, y, dx, dy in (('left', 26, 34, -22, 9), ('right', 62, 16, 20, -9)):      # dust behind the tracks; a loop

        def dust(a, i, t):
            for z in (0, 1):
                a.puffs([(x + z * 14 * (1 if side == 'left' else -1) + dx * u, y + z * 7 + dy * u - 4 * math.sin(u * 3), 2.4 + 4.2 * u) for u in [((j + t) / 4) for j in range(4)]],
                        ('#b99a68', '#d8bd8b', '#efdcb3'), .6)
        clip('dust/' + side, 4, 88, 52, dust)

    def burning(a, i, t):                               # a loop: flames and a column of smoke; the ground is at (40, 84)
        R = a.R
        for j in range(7):
            u = (j + t) / 7
            a.puffs([(40 + 15 * u + 3 * math.sin(6.28 * u + j), 66 - 60 * u, 4.5 + 8 * u)], SOOT if u < .55 else SMOKE, .85 * (1 - u) + .1)
        a.glow(40, 74, 26, op=.55)
        for j, (x, h, w) in enumerate(((31, 17, 9), (49, 19, 10), (40, 28, 14))):
            q = math.sin(6.283 * (t + j * .37))
            a.flame(x, 84 - (2 if j == 2 else 0), h * (1 + .16 * q), w, 3 + 3 * math.cos(6.283 * (t + j * .37)))
        for j in range(4):
            u = (j / 4 + t) % 1
            a.c(34 + 5 * j + 4 * u, 70 - 34 * u, 1.1 * (1 - u * .6), '#ffd27a')
    clip('dead/fire', 6, 80, 92, burning)

    save('rocket_hole', hole())
    shells()
    crash()


def hole():
    a = Fx(64, 40, 7)
    ring = lambda rx, ry, k, dy=0: 'M' + 'L'.join('%.1f %.1f' % (32 + rx * (1 + a.R.uniform(-k, k)) * math.cos(i * .3927), 20 + dy + ry * (1 + a.R.uniform(-k, k)) * math.sin(i * .3927)) for i in range(16)) + 'z'
    a.o.append('<ellipse cx="32" cy="21" rx="31" ry="17.5" fill="#2a2320" fill-opacity=".13"/><ellipse cx="32" cy="21" rx="27.5" ry="15.5" fill="#2a2320" fill-opacity=".15"/>')
    a.p(ring(24, 13, .1), '#8b6c48').p(ring(22, 11.5, .1, -1), '#b8935f')
    a.p(ring(16.5, 8.2, .07), '#4a3a33').p(ring(14, 6.4, .06, 1), '#2b2428').p(ring(8, 3, .1, 2.4), '#17151c')
    for i in range(7):
        b, r = i * .9 + .4, a.R.uniform(20, 28)
        x, y, s = 32 + r * math.cos(b), 20 + r * .55 * math.sin(b), a.R.uniform(1.2, 2.4)
        a.p('M%.1f %.1fl%.1f %.1fl%.1f %.1fl%.1f %.1fz' % (x, y, s, -s, s, s * .7, -s, s * .8), '#6d5540').p('M%.1f %.1fl%.1f %.1fl%.1f %.1fz' % (x, y, s, -s, s * .2, s * 1.1), '#cfa876')
    return a.svg()


def shells():
    """Projectiles point to the right (the ships' rocket up) and are drawn twice their size: the program halves them."""
    brass, steel = lambda a, y0, y1: a.lin([(0, '#ffe9ae'), (.5, '#e0a447'), (1, '#8a5a22')], y1=y0, y2=y1), lambda a, y0, y1: a.lin([(0, '#dbe6f5'), (.5, '#7d93b6'), (1, '#3c4b68')], y1=y0, y2=y1)

    def streak(a, x, y, l, w, c='#ffb24a', op=.8):
        a.p('M%g %gL%g %gL%g %gz' % (x, y - w / 2, x - l, y, x, y + w / 2), a.lin([(0, c, 0), (1, c, op)], x1=x - l, x2=x, y1=0, y2=0))

    def contour(a, n):                                  # a dark edge round what was drawn last
        body = a.o[-n:]
        a.o[-n:] = ['<g stroke="#0b1526" stroke-width="3" stroke-linejoin="round">%s</g>' % re.sub(r' fill="[^"]*"', ' fill="#0b1526"', ''.join(body))] + body

    def shell(w, h, l, r, tail, c='#ffb24a'):
        a = Fx(w, h)
        x, y = w - 3, h / 2
        streak(a, x - l + 2, y, tail, r * 2.6, c)
        streak(a, x - l + 2, y, tail * .7, r * 1.3, '#fff3c4', .95)
        a.p('M%g %gH%gC%g %g %g %g %g %gC%g %g %g %g %g %gH%gz' % (x - l, y - r, x - l * .5, x - l * .2, y - r, x - l * .06, y - r * .4, x, y, x - l * .06, y + r * .4, x - l * .2, y + r, x - l * .5, y + r, x - l), brass(a, y - r, y + r))
        a.p('M%g %gH%gV%gH%gz' % (x - l, y - r, x - l * .74, y + r, x - l), steel(a, y - r, y + r))
        contour(a, 2)
        return a.svg()
    save('tank_bullet', shell(84, 24, 21, 5.8, 58))
    save('howitzer_fire_bullet', shell(104, 36, 33, 9.6, 66))
    save('howitzer_bullet', shell(112, 36, 35, 10, 74, '#ff8a3c'))
    a = Fx(84, 32)
    for x, y in ((80, 8), (62, 16), (78, 24)):
        streak(a, x, y, 44, 5)
        streak(a, x, y, 26, 3, '#fff3c4', 1)
        a.c(x, y, 2.4, '#fff8dc')
    save('aircraft_bullet', a.svg())

    def rocket_(w, h, l, r, tip, up=False):
        a = Fx(w, h)
        x, y = w - 3, h / 2
        b = x - l
        for j, u in enumerate((.95, .7, .45)):
            a.puffs([(b - (w - l) * u * .8, y + (-1) ** j * r * .2, r * (.75 + u * .4))], ('#a39c9c', '#cfc8c2', '#f1ebe0'), .62 - .3 * u)
        for k, c in zip((1, .66, .34), FIRE[1:]):
            a.p('M%g %gC%g %g %g %g %g %gC%g %g %g %g %g %gz' % (b + 2, y - r * .9 * k, b - r * 1.4 * k, y - r * 1.3 * k, b - r * 2.6 * k, y - r * .3 * k, b - r * 4 * k, y, b - r * 2.6 * k, y + r * .3 * k, b - r * 1.4 * k, y + r * 1.3 * k, b + 2, y + r * .9 * k), c)
        a.p('M%g %gL%g %gH%gL%g %gL%g %gH%gz' % (b + l * .3, y - r * .6, b + l * .12, y - r * 2, b - 2, b + 2, y, b - 2, y + r * 2, b + l * .12), '#c0442f')
        a.p('M%g %gH%gV%gH%gz' % (b, y - r, x - l * .34, y + r, b), a.lin([(0, '#ffffff'), (.5, '#d5dbe6'), (1, '#7f8ba4')], y1=y - r, y2=y + r))
        a.p('M%g %gC%g %g %g %g %g %gC%g %g %g %g %g %gz' % (x - l * .35, y - r, x - l * .16, y - r, x - l * .05, y - r * .35, x, y, x - l * .05, y + r * .35, x - l * .16, y + r, x - l * .35, y + r), a.lin([(0, '#ff9a7c'), (.45, tip), (1, '#7c2a22')], y1=y - r, y2=y + r))
        a.p('M%g %gH%gV%gH%gz' % (b + l * .3, y - r, b + l * .38, y + r, b + l * .3), '#d9a24a')
        contour(a, 4)
        if up:                                          # turned to point up
            a.o = ['<g transform="translate(0 %g) rotate(-90)">' % w] + a.o + ['</g>']
            a.w, a.h = h, w
        return a.svg()
    save('rocket_fire_bullet', rocket_(108, 34, 44, 6.6, '#e0533a'))
    save('rocket_bullet', rocket_(116, 36, 48, 7.2, '#e0533a'))
    save('fleet_rocket', rocket_(128, 40, 62, 8.5, '#e0533a', True))


def crash():
    """An aircraft that is shot down: it tips over, drops with a trail of smoke and bursts on the ground."""
    s = aircraft(2, 1, 0)
    it = [f for i in s.sort() for f in i.out]
    plane = char('<g transform="scale(1.05)">%s%s</g>' % (s.outline(it, 2), ''.join(it)), .6)
    defs = char(''.join(s.defs), .6)

    def draw(a, i, t):
        path = ((60, 40, 0), (56, 52, -16), (49, 68, -34), (42, 86, -52))
        if i < 4:
            x, y, r = path[i]
            for j in range(i + 1):
                px, py, _ = path[i - j]
                a.puffs([(px + 8 + 5 * j, py - 10 - 7 * j, 7 + 2.4 * j), (px + 15 + 5 * j, py - 15 - 7 * j, 6 + 2 * j)], SOOT, .9 - .2 * j)
            a.glow(x, y - 3, 26, op=.6)
            a.o.append('<g transform="translate(%g %g) rotate(%g)">%s</g>' % (x, y, r, plane))
            a.flame(x + 7, y, 20, 13, 9)
            a.flame(x - 3, y - 1, 12, 8, 6)
            if i == 0:
                a.star(x + 6, y - 4, 20, 7, FIRE[2], .45).star(x + 6, y - 4, 12, 7, FIRE[3], .5, .3)
        elif i < 9:
            shifted(blast(1.05, SOOT, None, 1.1, 12), -4, 36)(a, i - 4, t)
    for i in range(10):
        a = Fx(120, 136, 6)
        if i == 9:
            a.p('M0 0H1V1z', '#000000', .01)
        else:
            draw(a, i, (i + .5) / 10)
        if i < 4:
            a.defs.append(defs)
        save('aircraft/dead/%d' % i, a.svg())


# ---------------------------------------------------------------- the two grounds
# A tile of 480 x 240 repeats in both directions; moved along (2, -1) it comes back to itself. Lanes lie 80 apart.
def ground(base, patch, road, rut, seed, tuft, stone):
    W, H = 480, 240
    R, o = random.Random(seed), []
    o.append('<rect width="%d" height="%d" fill="%s"/>' % (W, H, base))

    def wrap(f, x, y, m):                               # what crosses an edge comes in again on the other side
        for i in (-1, 0, 1):
            for j in (-1, 0, 1):
                X, Y = x + i * W, y + j * H
                if -m < X < W + m and -m < Y < H + m:
                    o.append(f(X, Y))
    for _ in range(34):
        x, y, r, c, q = R.uniform(0, W), R.uniform(0, H), R.uniform(16, 52), R.choice(patch), R.uniform(.16, .32)
        wrap(lambda X, Y: '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s" fill-opacity="%.2f"/>' % (X, Y, r, r * .42, c, q), x, y, 60)

    def lane(y, dy, col, w, op=1, wob=2.2):
        for k in range(0, 3):
            d, n = '', 20
            for i in range(-1, n + 2):
                x = W * i / n
                d += '%s%.1f %.1f' % ('M' if i == -1 else 'L', x, y + dy + k * H - x / 2 + wob * math.sin(6.283 * i / n * 2 + y) + wob * .6 * math.sin(6.283 * i / n * 5 + y * 2))
            o.append('<path d="%s" fill="none" stroke="%s" stroke-opacity="%g" stroke-width="%g"/>' % (d, col, op, w))
    for j in range(3):
        y = 40 + j * 80
        lane(y, 2, rut, 41, .3)
        lane(y, 0, road, 37)
        lane(y, 0, mix_(road, '#ffffff', .2), 28, .45)
        for s in (-11, 11):
            lane(y, s + 1.2, mix_(road, '#ffffff', .4), 6.5, .34, 1.4)
            lane(y, s, rut, 5.5, .42, 1.4)
    d = ''
    for _ in range(150):                                # cleats, stones and tufts
        j, u, s = R.randrange(3), R.uniform(0, W), R.choice((-11, 11))
        d += 'M%.1f %.1fl3.4 1.7' % (u - 1.7, (40 + j * 80 + s - u / 2) % H - .9)
    o.append('<path d="%s" fill="none" stroke="%s" stroke-width="1.3" stroke-opacity=".45"/>' % (d, mix_(rut, '#000000', .22)))
    for i in range(70):
        u, v = R.uniform(0, W), R.uniform(-16, 16)
        y = (R.randrange(3) * 80 + v - u / 2) % H
        if i % 3:
            wrap(lambda X, Y: tuft(X, Y, .8 + (i % 5) * .13, i), u, y, 12)
        else:
            wrap(lambda X, Y: stone(X, Y, 1.4 + (i % 4) * .7), u, y, 12)
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d">%s</svg>\n' % (W, H, ''.join(o))


def mix_(a, b, t):
    return hexc(mix(a, b, t))


def grounds():
    def grass(x, y, k, i):
        f = '<circle cx="%.1f" cy="%.1f" r="1" fill="%s"/>' % (x + 1, y - 4.4 * k, ('#fff3cf', '#f7c65c')[i % 2]) if i % 5 == 1 else ''
        return '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="#4f6f36" fill-opacity=".4"/><path d="M%.1f %.1fl-3 -3.6 2.6 1.8 .5 -4.6 1.5 4.2 2.6 -2.4 -1.2 4.6z" fill="#5f8d3f"/><path d="M%.1f %.1fl-1.2 -2.6 1.5 1.2 .6 -2.6 .6 4z" fill="#94bb58"/>' % (x + 1, y, 4.5 * k, 1.7 * k, x - 1, y, x, y) + f

    def scrub(x, y, k, i):
        return '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="#8a6636" fill-opacity=".4"/><path d="M%.1f %.1fl-2.6 -3 2.2 1.3 .7 -4 1.2 3.7 2.6 -1.7 -1.4 3.7z" fill="%s"/>' % (x + 1, y, 4.5 * k, 1.7 * k, x - 1, y, ('#8d8a4d', '#a3894a')[i % 2])

    def rock(a, b, c):
        return lambda x, y, s: '<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="#1c2a4a" fill-opacity=".22"/><path d="M%.1f %.1fl%.1f %.1fl%.1f %.1fl%.1f %.1fl%.1f %.1fz" fill="%s"/><path d="M%.1f %.1fl%.1f %.1fl%.1f %.1fl%.1f %.1fz" fill="%s"/>' % (
            x + s, y + s * .3, s * 2, s * .8, x - s * 1.5, y, s * .7, -s * 1.5, s * 1.5, -s * .2, s * .9, s * 1.3, -s * 1.2, s * .9, a, x - s * 1.5, y, s * .7, -s * 1.5, s * 1.5, -s * .2, -s * .8, s * 1.2, b)
    save('battle_left', ground('#a4bf63', ('#c3d37c', '#84a84f', '#b7cb70'), '#cfb27c', '#a5834f', 3, grass, rock('#8d8f9a', '#c9c8c6', 0)))
    save('battle_right', ground('#dcbb7c', ('#ecd39b', '#c79f5f', '#e6c788'), '#c99d62', '#9c7040', 8, scrub, rock('#a5754a', '#dba873', 0)))

    # the blade between them: at 45 degrees, like every corner in the game; its middle is the middle of the field
    a = ui.Art(340, 340)
    for w, c, q in ((30, '#070d18', .10), (24, '#070d18', .12), (18, '#070d18', .16)):
        a.p('M-10 -10L350 350', 'none', stroke=c, sw=w)
        a.o[-1] = a.o[-1].replace('stroke=', 'stroke-opacity="%g" stroke=' % q)
    g = a.lin([(0, '#ffe2a0'), (.5, '#d9a24a'), (1, '#8a5a22')], x2=340, y2=340)
    for w, c in ((13, ui.INK), (11, g), (8.6, ui.INK), (7, '#6f8fbf'), (5.6, '#2c4369')):
        a.p('M-10 -10L350 350', 'none', stroke=c, sw=w)
    a.p('M-11 -9L349 351', 'none', stroke='#3d5a8a', sw=2.2)
    save('battle_blade', a.svg())


# ---------------------------------------------------------------- emblems, signs, plates
def laurel(a, cx, cy, r, hi='#ffe2a0', lo='#b0772e', n=6):
    for s in (-1, 1):
        for i in range(n):
            t = math.radians(66 - i * 25)
            x, y, b = cx + s * r * math.cos(t), cy + r * math.sin(t), s * (math.degrees(-t) - 70)
            a.o.append('<g transform="translate(%.1f %.1f) rotate(%.1f)"><path d="M0 %.1fC%.1f %.1f %.1f %.1f 0 %.1fC%.1f %.1f %.1f %.1f 0 %.1fz" fill="%s"/></g>' % (
                x, y, b + (180 if s < 0 else 0) * 0, r * .26, r * .2, r * .1, r * .16, -r * .16, -r * .3, -r * .16, -r * .16, -r * .2, r * .1, r * .26, hi if s < 0 else lo))


def shield(a, x, y, w, h, c1, c2, rim=('#ffe2a0', '#b0772e')):
    q = lambda k: 'M%.1f %.1fL%.1f %.1fV%.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fV%.1fz' % (
        x, y - h * .5 * k, x + w * .5 * k, y - h * .36 * k, y + h * .06 * k, x + w * .5 * k, y + h * .28 * k, x + w * .24 * k, y + h * .42 * k, x, y + h * .5 * k,
        x - w * .24 * k, y + h * .42 * k, x - w * .5 * k, y + h * .28 * k, x - w * .5 * k, y + h * .06 * k, y - h * .36 * k)
    a.p(q(1), a.lin([(0, rim[0]), (1, rim[1])], y1=y - h / 2, y2=y + h / 2)).p(q(.84), a.lin([(0, c1), (1, c2)], y1=y - h / 2, y2=y + h / 2))
    a.p('M%.1f %.1fL%.1f %.1fV%.1fC%.1f %.1f %.1f %.1f %.1f %.1fz' % (x, y - h * .42, x + w * .42, y - h * .3, y + h * .05, x + w * .42, y + h * .235, x + w * .2, y + h * .353, x, y + h * .42), '#0b1428', .28)


def broken(a, x, y, w, h):
    """The loser's shield in two halves."""
    rim, face = a.lin([(0, '#b4bfd1'), (1, '#56637c')], y1=y - h / 2, y2=y + h / 2), a.lin([(0, '#a04a45'), (1, '#562a35')], y1=y - h / 2, y2=y + h / 2)
    zig = ((.02, -.5), (-.1, -.24), (.1, -.06), (-.1, .14), (.06, .3), (0, .5))
    for s, ang, dx in ((-1, -7, -1.6), (1, 7, 1.6)):
        for k, f in ((1, rim), (.8, face)):
            m = [(u * w + (s * w * .05 if k < 1 else 0), v * h * k) for u, v in zig]
            e = [(0, .5), (.24, .42), (.46, .24), (.5, .06), (.5, -.36)]
            q = [(s * u * w * k, v * h * k) for u, v in e[1:]]
            a.o.append('<g transform="translate(%g %g) rotate(%g)"><path d="M%sz" fill="%s"/></g>' % (x + dx, y, ang, 'L'.join('%.1f %.1f' % p for p in m + q), f))


def star_(a, x, y, r, hi='#fff3cd', lo='#e3a445'):
    pts = ui.star(x, y, r)
    for i in range(10):
        a.p('M%.1f %.1fL%.1f %.1fL%.1f %.1fz' % (x, y, *pts[i], *pts[(i + 1) % 10]), hi if i % 2 else lo, stroke=hi if i % 2 else lo, sw=.3)


def signs():
    for name, win in (('win_icon', 1), ('loss_icon', 0)):
        a = ui.Art(64, 64)
        if win:
            laurel(a, 32, 32, 25)
            shield(a, 32, 31, 33, 38, '#5b7fc0', '#2d4680')
            star_(a, 32, 30, 11)
        else:
            broken(a, 32, 32, 42, 50)
        save(name, a.svg(line=3.4))

    # result banners: a ribbon that the program writes on, the emblem above it
    for name, win in (('result_win', 1), ('result_loss', 0)):
        a = ui.Art(240, 104)
        e = ('#ffe2a0', '#d9a24a', '#8a5a22') if win else ('#a7b3c6', '#6d7b94', '#3c465c')
        f = ('#4a6aa4', '#243b6b') if win else ('#5a3b44', '#33222c')
        for s in (-1, 1):                               # the tails
            X = lambda v: 120 + s * v
            a.p('M%g 66H%gL%g 80L%g 94H%gz' % (X(74), X(116), X(104), X(116), X(74)), a.lin([(0, e[1]), (1, e[2])], y1=66, y2=94))
            a.p('M%g 68.5H%gL%g 80L%g 91.5H%gz' % (X(74), X(110.5), X(100.5), X(110.5), X(74)), f[1])
            a.p('M%g 86L%g 94V86z' % (X(94), X(82)), '#0a1222')
        a.cut(26, 52, 188, 34, 7, a.lin([(0, e[0]), (.4, e[1]), (1, e[2])], y1=52, y2=86))
        a.cut(28, 54, 184, 30, 6, a.lin([(0, f[0]), (1, f[1])], y1=54, y2=84))
        a.p('M35 55H205V56.4H35z', '#ffffff', .25)
        bare = a.svg(line=3).replace('0 0 240 104', '0 0 240 50')      # the report sets win_icon or loss_icon over it
        save(name.replace('result', 'ribbon'), bare.replace('</defs>', '</defs><g transform="translate(0 -48)">').replace('</svg>', '</g></svg>'))
        if win:
            laurel(a, 120, 30, 24)
            shield(a, 120, 30, 32, 38, '#f3745c', '#b23225')
            star_(a, 120, 29, 11)
        else:
            broken(a, 120, 30, 34, 42)
        save(name, a.svg(line=3))

    # the versus emblem: two letters of brass and steel, and the burst behind them
    V = ((6, 8), (25, 8), (34, 46), (43, 8), (62, 8), (44, 76), (24, 76))
    S = ((58, 8), (58, 24), (24, 24), (24, 33), (52, 33), (60, 41), (60, 68), (52, 76), (8, 76), (8, 60), (42, 60), (42, 50), (14, 50), (6, 42), (6, 16), (14, 8))
    for name, pts, hi, mid, lo in (('vs_v', V, '#fff1c6', '#e3ab52', '#8a5a22'), ('vs_s', S, '#eaf1fb', '#8da3c6', '#42557a')):
        a = ui.Art(68, 84)
        d = lambda dx, dy: 'M' + 'L'.join('%g %g' % (x + dx, y + dy) for x, y in pts) + 'z'
        a.p(d(0, 4), '#0b1324').p(d(0, 2.4), lo)
        a.p(d(0, 0), a.lin([(0, hi), (.48, mid), (.52, mix_(mid, '#000000', .22)), (1, mid)], y1=8, y2=76))
        a.p(d(0, 0), 'none', stroke=hi, sw=1.2)
        save(name, a.svg(line=4))

    def burst(a, i, t):
        k = (.5, .9, 1, .9, .7, .4)[i]
        a.glow(84, 70, 70 * k, '#ffc468', .8 * k)
        for n, r, c in ((11, 62, '#f4782a'), (9, 46, '#ffc04a'), (7, 30, '#fff3c4')):
            a.star(84, 70, r * k, n, c, .34 + .04 * i, i * .2, .8, 1 if i < 4 else .7 - .3 * (i - 4))
        a.sparks(84, 70, 34 * k + 6 * i, 50 * k + 8 * i, 12, '#ffe2a0', 1.6)
    clip('vs', 6, 168, 140, burst, 9)

    a = ui.Art(48, 40)                                  # hangs from the top bar; slices 12 4 12 12
    for i in range(3, 0, -1):
        a.cut(3 - i, 0, 42 + 2 * i, 36 + i, 8 + i, '#03070f', .12, '0011')
    a.cut(3, 0, 42, 37, 8, ui.INK, corners='0011').cut(4, 0, 40, 36, 7.6, a.lin([(0, ui.BRASS), (1, ui.BRASS_LO)], y2=36), corners='0011').cut(5, 0, 38, 35, 7.2, ui.INK, corners='0011')
    a.cut(6, 0, 36, 34, 6.8, a.lin([(0, '#2e4670'), (1, '#16243f')], y2=34), corners='0011')
    save('battle_round', a.svg())

    I = {}
    a = I['replay'] = ui.Art(32, 32)
    a.p('M23.8 8.6A11 11 0 1 0 27 16', 'none', stroke='#a9c4ea', sw=3.4).p('M20 3L28.6 7.4L22 13.6z', '#a9c4ea').p('M13 10.8L21.6 16L13 21.2z', '#ffe2a0')
    a = I['attack'] = ui.Art(32, 32)                    # cross hairs
    a.c(16, 16, 11, a.lin([(0, '#f3745c'), (1, '#b23225')], y1=4, y2=28)).c(16, 16, 7.6, '#1a2a48').c(16, 16, 3.4, '#ff8d73')
    a.p('M14.4 2.5H17.6V9H14.4zM14.4 23H17.6V29.5H14.4zM2.5 14.4H9V17.6H2.5zM23 14.4H29.5V17.6H23z', '#ffe2a0')
    a = I['forward'] = ui.Art(32, 32)                   # a bubble with an arrow in it
    a.p('M4 5H28V22H15L8 28V22H4z', a.lin([(0, '#f6ead0'), (1, '#c9b58e')], y1=5, y2=28)).p('M9 11.6H16.4V8L23 13.6L16.4 19.2V15.6H9z', '#35528a')
    a = I['locate'] = ui.Art(32, 32)
    a.p('M16 29C10 21.5 6.5 17 6.5 12.2A9.5 9.5 0 0 1 25.5 12.2C25.5 17 22 21.5 16 29z', a.lin([(0, '#f3745c'), (1, '#b23225')], y1=3, y2=29)).c(16, 12.2, 4.2, '#fff1d6')
    a = I['formation'] = ui.Art(32, 32)
    for i in range(6):
        x, y = 5 + 12 * (i // 3), 4 + 8.4 * (i % 3)
        a.cut(x, y, 10, 7, 2, '#ffcf78' if i in (0, 2, 4) else '#7f9dc9')
    a = I['strongest'] = ui.Art(32, 32)                 # two chevrons on a star's point
    for y, c in ((3, '#ffe9ae'), (11, '#efb95c'), (19, '#c98a35')):
        a.p('M16 %gL27 %gV%gL16 %gL5 %gV%gz' % (y, y + 7, y + 12, y + 5, y + 12, y + 7), c)
    a = I['boost_atk'] = ui.Art(32, 32)                 # a shell
    a.p('M11 14C11 8 13.5 5 16 2.5C18.5 5 21 8 21 14z', a.lin([(0, '#ffe9ae'), (1, '#c98a35')], x1=11, x2=21, y2=0)).p('M11 14H21V25H11z', a.lin([(0, '#f3745c'), (1, '#9c2a20')], x1=11, x2=21, y2=0)).p('M9.5 25H22.5V29H9.5z', a.lin([(0, '#ffe2a0'), (1, '#8a5a22')], x1=10, x2=22, y2=0))
    a = I['boost_def'] = ui.Art(32, 32)
    shield(a, 16, 16, 25, 27, '#7fa6dc', '#2d4680')
    a.p('M14 9.5H18V14H22.5V18H18V22.5H14V18H9.5V14H14z', '#fff1d6')
    a = I['march'] = ui.Art(32, 32)                     # a road with an arrow
    a.p('M11 28L14 5H18L21 28z', '#51648a').p('M15.4 23H16.6V27H15.4zM15.4 16H16.6V20H15.4z', '#f6ead0').p('M16 2L26 12H20.5V17H11.5V12H6z', a.lin([(0, '#ffe9ae'), (1, '#d5963a')], y1=2, y2=17))
    a = I['skip'] = ui.Art(32, 32)
    a.p('M5 7L15 16L5 25zM15 7L25 16L15 25z', a.lin([(0, '#ffe9ae'), (1, '#d5963a')], y1=7, y2=25)).p('M25 7H28.5V25H25z', '#d5963a')
    a = I['soldiers'] = ui.Art(32, 32)                  # losses: a helmet
    a.p('M4 20C4 10 9 5 16 5S28 10 28 20z', a.lin([(0, '#c2b07c'), (1, '#7d7a4a')], y1=5, y2=20)).p('M16 5C23 5 28 10 28 20H16z', '#141f38', .25).p('M2.5 19H29.5V23H2.5z', a.lin([(0, '#d9c88f'), (1, '#8b8656')], x1=3, x2=29, y2=0)).p('M9 23L12 28H20L23 23H20.5L18.6 25.6H13.4L11.5 23z', '#5b4632')
    for k, v in I.items():
        save('i_' + k, v.svg(line=2.6))


# ---------------------------------------------------------------- the two ships
class Ship(Scene):
    """Heads for the lower right (+x); the other side mirrors the picture."""

    def hull(self, l, w, c, deck):
        k = [(-l, -w), (l * .55, -w), (l * .9, -w * .5), (l * 1.12, 0), (l * .9, w * .5), (l * .55, w), (-l, w)]
        self.prism(k, 0, 1.0, 'red', shadow=False, rim=.4)
        self.prism([(x * 1.01, y * 1.03) for x, y in k], 1.0, 2.2, c, top=deck, grow=.05, rim=1)


def ships():
    s = Ship()
    s.hull(15, 4.0, '#4a5f8c', '#b08a62')
    b = s.box(-8, -2.6, 3.2, 7.5, 5.2, 2.2, 'white')
    b.wins('L', 6, v=.8, w=.7, h=.8, lit=(1, 4)).wins('R', 4, v=.8, w=.7, h=.8)
    s.box(-6.6, -2.0, 5.4, 4.4, 4.0, 1.9, 'white').band(1.3, .3, 'brass').wins('R', 3, v=.4, w=.8, h=.7, lit='all').wins('L', 3, v=.4, w=.8, h=.7)
    s.cyl(-7.6, 0, 5.4, 1.1, 3.2, 'red', rings=((2.2, .5, 'white'),))
    s.smoke(-7.6, 0, 8.8, .9)
    s.cyl(-3.6, 0, 7.3, .22, 4.2, 'steel')
    s.flag(-3.6, 0, 11.2, 1.4, 'red', 1.0)
    for x in (2.2, 8.0):
        s.cyl(x, 0, 3.2, 1.9, .5, 'brass')
    s.box(-13.6, -1.2, 3.2, 3.4, 2.4, 1.1, 'steel', rim=.8)

    def out(s, name, w=196, h=152, cx=94, cy=86, z=1.12, sea=True):
        it, under = [f for i in s.sort() for f in i.out], ''
        if sea:                                         # a piece of sea comes with the ship
            g = s.rad((0, 0), 84, [(0, '#3f9cb0', .95), (.55, '#226685', .85), (1, '#174a69', 0)])
            q = lambda k, d: Scene.d([P(x * k + d, y * k) for x, y in ((-16.5, -4.6), (8, -4.8), (14.5, -2.4), (18.4, 0), (14.5, 2.6), (8, 5.2), (-16.5, 5.2))])
            under = '<g transform="translate(0 4) scale(1 .64)"><circle cx="0" cy="0" r="83" fill="%s"/></g><path d="%s" fill="#7fd0cb" fill-opacity=".45"/><path d="%s" fill="#e6f7ef" fill-opacity=".75"/>' % (g, q(1.1, -.6), q(1, 0))
        save(name, '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %g %g"><defs>%s</defs><g transform="translate(%g %g) scale(%g)">%s%s%s%s</g></svg>\n' % (
            w, h, ''.join(s.defs), cx, cy, z, under, s.outline(it, 2.2 / z), ''.join(it), ''.join(s.over)))
    out(s, 'artillery/ship/0')
    for i, r in enumerate((0, 1.3, .9, .4)):            # one gun: the barrels jump back
        g = Scene()
        g.slab(-2.2, 2.0, [(-2.2, .3), (2.2, .3), (1.7, 2.5), (-1.7, 2.5)], '#5877b4', rim=1)
        for y in (-1.15, 1.15):
            g.tube((1.9, y, 1.6), (7.2 - r, y, 3.4), .5, 'steel')
            g.tube((6.5 - r, y, 3.16), (7.9 - r, y, 3.64), .72, 'brass')
        g.box(-1.2, -1.2, 2.4, 1.6, 2.4, .4, 'brass')
        out(g, 'artillery/gun/%d' % i, 80, 64, 28, 34, sea=False)
    clip('artillery/fire', 5, 72, 72, shifted(muzzle(40, 10, -18, 1.3), 14, 26))

    for i in range(5):                                  # the launcher: six hatches swing open, heads come up
        s = Ship()
        s.hull(15, 4.2, '#5d6b82', 'pave')
        b = s.box(-12.6, -2.6, 3.2, 5.2, 5.2, 3.0, 'white')
        b.wins('L', 4, v=1.2, w=.7, h=.9, lit=(1,)).wins('R', 4, v=1.2, w=.7, h=.9, lit='all')
        s.box(-11.8, -1.8, 6.2, 3.4, 3.6, 1.2, 'navy', rim=.8)
        s.ball(-10.2, 0, 7.4, 1.1, 'white')
        s.box(-6.0, -3.2, 3.2, 13.6, 6.4, 1.4, '#6d7d98', rim=.9).band(.9, .25, 'brass')
        for k in range(6):
            x, y = -3.9 + (k // 2) * 4.5, (-1.55, 1.55)[k % 2]
            up = max(0, min(1, (i - (k // 2) * .6) / 2.6))
            s.box(x - 1.5, y - 1.15, 4.6, 3.0, 2.3, .25, '#18223a', top='#10182b', shadow=False)
            if up > .35:
                s.cyl(x, y, 4.85, .85, 1.6 * up, 'white', shadow=False)
                s.cyl(x, y, 4.85 + 1.6 * up, .85, 1.7 * up, '#e0533a', r2=.05, shadow=False)
            a = up * 1.7
            d = (math.cos(a), math.sin(a))
            x0 = x - 1.55
            q = [(x0, 4.95), (x0 + 3.1 * d[0], 4.95 + 3.1 * d[1]), (x0 + 3.1 * d[0] - .25 * d[1], 4.95 + 3.1 * d[1] + .25 * d[0]), (x0 - .25 * d[1], 4.95 + .25 * d[0])]
            f, g = [(u, y - 1.2, v) for u, v in q], [(u, y + 1.2, v) for u, v in q]
            s.convex([f, g] + [[f[j - 1], f[j], g[j], g[j - 1]] for j in range(4)], '#8fa3c2' if up < .2 else 'brass', rim=.9, shadow=False)
        s.cyl(10.4, 0, 3.2, 1.2, .9, 'brass')
        s.flag(-13.6, 0, 3.2, 5.0, 'red', 1.0)
        out(s, 'missile/rocket/%d' % i)
    clip('missile/fire', 5, 72, 72, shifted(muzzle(30, 12, 90, 1.6), 36, 56))


PARTS = dict(soldier=icons, troop=types, city=city, stay=stays, dead=wrecks, fx=effects, ground=grounds, signs=signs, ships=ships)

if __name__ == '__main__':
    want = sys.argv[1:] or list(PARTS)
    for k, f in PARTS.items():
        if k in want:
            f()
