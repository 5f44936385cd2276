"""cover.py - the game's cover: the island city in the evening, its title, and what moves in front of it."""
import math
import os
import random
import re
import buildings as B
from iso import Scene, P, hexc, mix, norm, rgb, shade
from out import OUT
from ui import Art, INK

W, H = 600, 360                                         # of the island; most screens cut off its edges
SKY = 780                                               # the sky's width, which fills the widest screen
HORIZON = 158
LIT = set('#ffb84e #ffe7a0 #f7a23c #ffe09a #ffe6a6 #f39b38 #ffdd90 #f5a445 #ffdf94 #ffd98a #ffb347'.split())


def evening(svg):
    """Turns the afternoon into evening: light goes rose, shade violet, and windows go on shining."""
    def turn(m):
        c = m.group(0)
        if c in LIT:
            return c
        r, g, b = rgb(c)
        k = (.3 * r + .59 * g + .11 * b) / 255
        return hexc((r * (.50 + .56 * k), g * (.44 + .42 * k), b * (.66 + .16 * k)))
    return re.sub(r'#[0-9a-f]{6}', turn, svg)


class Place:
    """Puts scenes side by side into one picture; (u, v) counts from its middle in units of the screen."""

    def __init__(self, cx, cy, zoom):
        self.cx, self.cy, self.zoom = cx, cy, zoom
        self.defs, self.things, self.n = [], [], 0

    def add(self, scene, u, v, k=1.0, lift=0.0, shadow=.8, at=None):
        self.n += 1
        own = lambda t: re.sub(r'(id="|#)g(?=\d)', r'\1c%dg' % self.n, t)
        body = scene.body(shadow) if shadow else ''.join(''.join(s.out) for s in scene.sort()) + ''.join(scene.over)
        self.defs.append(own(''.join(scene.defs)))
        self.things.append((v if at is None else at, '<g transform="translate(%.1f %.1f) scale(%g)">%s</g>' % (u, v - lift, k, own(body))))

    def body(self):
        return '<g transform="translate(%g %g) scale(%g)">%s</g>' % (
            self.cx, self.cy, self.zoom, ''.join(t for _, t in sorted(self.things, key=lambda t: t[0])))


def one(f, *a, **k):
    s = Scene()
    f(s, *a, **k)
    return s


def rock(a=262, b=92, deep=5.6):
    """The island: a meadow on cliffs. Its facets take the same light as the houses."""
    R = random.Random(11)
    n = 44
    rim = []
    for i in range(n):
        t = 2 * math.pi * i / n
        k = R.uniform(.94, 1.05)
        u, v = a * k * math.cos(t), b * k * math.sin(t)
        rim.append(((u / 4 + v / 2) / 2, (v / 2 - u / 4) / 2))
    s = Scene()
    o = []
    out = lambda p, g: (p[0] * g, p[1] * g)
    foot = [P(*out(p, 1.045), -deep) for p in rim]
    dark = [P(*out(p, 1.045), -deep) for p in rim]
    for dy, op in ((20, .16), (13, .18), (6, .22)):             # the cliffs' image in the water
        o.append('<path d="%s" fill="#1a2148" fill-opacity="%.2f"/>' % (Scene.d([(x, y + dy * max(0, y) / 90) for x, y in dark]), op))
    for grow, op in ((1.12, .08), (1.085, .14), (1.055, .5)):   # surf
        o.append('<path d="%s" fill="#f6d9c4" fill-opacity="%.2f"/>' % (Scene.d([P(*out(p, grow), -deep - .3) for p in rim]), op))
    o.append('<path d="%s" fill="#57607a"/>' % Scene.d(foot))
    for i in range(n):
        p, q = rim[i], rim[(i + 1) % n]
        nx, ny = q[1] - p[1], p[0] - q[0]
        if nx + ny <= 0:
            continue
        levels = [(p, q, 0.0)]
        for z, g in ((-deep * R.uniform(.34, .6), R.uniform(1.006, 1.03)), (-deep, 1.045)):
            levels.append((out(p, g), out(q, g), z))
        for (p0, q0, z0), (p1, q1, z1) in zip(levels, levels[1:]):
            m = norm((nx + R.uniform(-.5, .5), ny + R.uniform(-.5, .5), R.uniform(.1, .9)))
            c = shade('#a99a92', m, .96 if z0 == 0 else .8)
            o.append(s.path([P(*p0, z0), P(*q0, z0), P(*q1, z1), P(*p1, z1)], hexc(c), seam=hexc(c)))
    top = Scene.d([P(*p) for p in rim])
    o.append('<path transform="translate(0 1.6)" d="%s" fill="#5f7a3c"/>' % top)
    o.append('<path d="%s" fill="%s"/>' % (top, s.lin((-a, -b), (a, b), [(0, '#c9d67a'), (.5, '#a3bd63'), (1, '#7a9f50')])))
    for _ in range(40):
        t, q = R.uniform(0, 6.28), math.sqrt(R.random()) * .84
        r = R.uniform(8, 26)
        o.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s" fill-opacity="%.2f"/>' % (
            a * q * math.cos(t), b * q * math.sin(t), r, r * .4, R.choice(('#dbe594', '#6d8f45', '#c8d67f')), R.uniform(.14, .28)))
    for w, c, op in ((9, '#6d8a45', .8), (8, '#a98f66', 1), (6, '#ecd8a6', 1)):
        for d in ('M-46 22C-56 34 -40 58 0 58S56 34 46 22', 'M-50 30C-90 34 -86 4 -150 8S-212 34 -246 14', 'M50 30C90 34 86 4 150 8S196 30 236 22', 'M0 58V78'):
            o.append('<path d="%s" fill="none" stroke="%s" stroke-opacity="%g" stroke-width="%g" stroke-linecap="round"/>' % (d, c, op, w))
    s.over = o
    return s


def terrace(s, r=11.4, h=4.6):
    """What the castle stands on, with a lit gate and round towers."""
    b = s.box(-r, -r, 0, 2 * r, 2 * r, h, 'stone', top='pave')
    b.band(0, .6, 'kerb').band(h - 1.0, .3, 'brass')
    for side in 'LR':
        b.arch(side, r - 1.7, 3.4, 3.5, '#f7a23c', lit=True, grad='#ffe6a6')
        for u in (3.2, 6.2, 2 * r - 7.2, 2 * r - 4.2):
            b.rect(side, u, 1.5, 1.0, 1.5, '#ffb84e', lit=True, grad='#ffe7a0')
    s.merlons(-r, -r, h, 2 * r, 2 * r, size=.9, h=.8)
    for x, y in ((r, -r), (-r, r)):
        s.cyl(x, y, 0, 1.9, h + 1.9, 'stone', rings=((h + .9, .35, 'brass'), (0, .6, 'kerb')))
        s.cyl(x, y, h + 1.9, 2.3, 3.2, 'navy', r2=.03)
    s.cyl(r, r, 0, 1.9, h - 1.0, 'stone', rings=((h - 1.8, .35, 'brass'), (0, .6, 'kerb')))
    s.cyl(r, r, h - 1.0, 1.9, .9, 'navy', r2=.9)


def lighthouse(s):
    s.cyl(0, 0, 0, 2.0, 1.0, 'stone')
    s.cyl(0, 0, 1.0, 1.35, 8.4, 'white', r2=.95, rings=((1.6, 1.5, 'red'), (4.8, 1.5, 'red')))
    s.cyl(0, 0, 9.4, 1.35, .35, 'iron')
    s.cyl(0, 0, 9.75, .8, 1.3, '#ffe7a0', shadow=False)
    s.cyl(0, 0, 11.05, 1.2, 1.2, 'red', r2=.03)


def city():
    R = random.Random(3)
    q = Place(W / 2, 208, .80)
    q.add(rock(), 0, 6, shadow=0, at=-999)
    q.add(one(terrace), 0, 0, shadow=.9, at=-1)
    castle = B.castle(3)
    q.add(castle, 0, 0, 1.34, lift=4.6 * 4.9, at=0)
    for f, u, v, k in ((B.university, -146, -22, 1), (B.refinery, 146, -22, 1), (B.barracks, -112, 43, .95), (B.market, 112, 43, .95),
                       (B.mint, -203, 14, .86), (B.plant, 203, 14, .86)):
        q.add(f(), u, v, k)
    for i, (u, v) in enumerate(((-44, 68), (-20, 78), (22, 78), (46, 68), (-88, -58), (-60, -70), (62, -70), (90, -58), (-168, 48), (170, 50), (-228, -18), (228, -20))):
        q.add(B.house(i), u, v, 1.0)
    q.add(one(lighthouse), -246, 12, 1.0)
    for i in range(80):
        t, d = R.uniform(0, 6.28), R.uniform(.80, .93)
        u, v = 262 * d * math.cos(t), 6 + 92 * d * math.sin(t)
        if abs(u) < 235 and all(abs(u - a) > 17 or not -14 < v - b < 20 for a, b in ((-44, 68), (-20, 78), (22, 78), (46, 68), (-168, 48), (170, 50))):
            q.add(one(lambda s: s.tree(0, 0, R.uniform(1.0, 1.5), R.choice(('pine', 'pine', 'round')))), u, v, 1.0)
    s = Scene()
    glow = []
    for u, v, r, op in ((0, 60, 70, .34), (-48, 36, 46, .3), (48, 36, 46, .3), (-112, 62, 36, .3), (112, 62, 36, .3), (0, -60, 80, .18)):
        glow.append('<circle cx="%g" cy="%g" r="%g" fill="%s"/>' % (u, v, r, s.rad((u, v), r, [(0, '#ffb45c', op), (1, '#ffb45c', 0)])))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d"><defs>%s</defs>%s<g transform="translate(%g 208) scale(.8)">%s</g></svg>\n' % (
        W, H, evening(''.join(q.defs)) + ''.join(s.defs), evening(q.body()), W / 2, ''.join(glow))


def sky(W=SKY):
    R = random.Random(8)
    a = Art(W, H)
    mid = W / 2
    sx = mid - 184                                      # the sun stands where the light comes from
    a.p('M0 0H%dV%dH0z' % (W, HORIZON + 2), a.lin([(0, '#1b2350'), (.34, '#45407c'), (.62, '#a4567f'), (.84, '#ee8a62'), (1, '#ffce8a')], y2=HORIZON))
    a.c(sx, HORIZON - 10, 210, a.rad([(0, '#fff0b8', .95), (.14, '#ffd98c', .62), (.45, '#ff9d62', .26), (1, '#ff8a5c', 0)], sx, HORIZON - 10, 210))
    for _ in range(90):
        y = R.uniform(2, 84)
        a.c(round(R.uniform(0, W), 1), round(y, 1), round(R.uniform(.35, .9), 2), '#fff3dc', round(R.uniform(.25, .9) * (1 - y / 96), 2))
    a.c(sx, HORIZON - 9, 17, a.rad([(0, '#fffbe6'), (1, '#ffe6a0')], sx, HORIZON - 9, 17))
    for base, k, c, lo in ((HORIZON - 4, 17, '#b0627f', '#e58a6b'), (HORIZON - 1, 10, '#7c4f80', '#b8687a')):     # far islands
        for x0, x1 in ((-120, 30), (100, 320)) if k > 12 else ((-330, -234), (0, 120), (220, 340)):
            n, x0, x1 = int((x1 - x0) / 13), mid + x0, mid + x1
            pts = [(x0 + (x1 - x0) * i / n, base + 5 - k * math.sin(math.pi * i / n) * R.uniform(.5, 1.25)) for i in range(n + 1)]
            a.p('M%d %dL' % (x0, HORIZON + 2) + 'L'.join('%.1f %.1f' % p for p in pts) + 'L%d %dz' % (x1, HORIZON + 2), a.lin([(0, c), (1, lo)], y1=base - k, y2=HORIZON))
    a.p('M0 %dH%dV%dH0z' % (HORIZON, W, H), a.lin([(0, '#f0a077'), (.07, '#b96a83'), (.24, '#5d5590'), (.6, '#2b3f78'), (1, '#16264f')], y1=HORIZON, y2=H))
    for i in range(60):                                 # the sun's road over the water
        y = HORIZON + 2 + 150 * (i / 60) ** 1.5
        w = (10 + (y - HORIZON) * .36) * R.uniform(.3, 1)
        x = sx + R.uniform(-1, 1) * (5 + (y - HORIZON) * .22)
        a.p('M%.1f %.1fh%.1f' % (x - w / 2, y, w), 'none', stroke='#ffe0a2', sw=round(.8 + (y - HORIZON) * .012, 2))
        a.o[-1] = a.o[-1].replace('/>', ' stroke-opacity="%.2f"/>' % (R.uniform(.35, .85) * (1 - i / 66)))
    for _ in range(170):
        y = HORIZON + 3 + (H - HORIZON) * R.random() ** 1.3
        w = R.uniform(3, 9) * (.5 + (y - HORIZON) / 110)
        a.p('M%.1f %.1fh%.1f' % (R.uniform(0, W), y, w), 'none', stroke=R.choice(('#f7b28a', '#8f86c4', '#c98aa6')), sw=.9)
        a.o[-1] = a.o[-1].replace('/>', ' stroke-opacity="%.2f"/>' % R.uniform(.12, .42))
    return a.svg()


def cloud(seed, w=190, h=46):
    """A long evening cloud: lit from the left and from below."""
    R = random.Random(seed)
    a = Art(w, h)
    puffs = []
    for i in range(15):
        x = w * (.1 + .8 * i / 14)
        r = (5 + 13 * math.sin(math.pi * (i + .5) / 15) ** 1.3) * R.uniform(.7, 1.1)
        puffs.append((x, h - 9 - r * R.uniform(.35, .8), r))
    for dx, dy, k, c, op in ((1.5, 1.5, 1, '#5b4a86', .9), (0, 0, .97, a.lin([(0, '#7f6099'), (1, '#b96f92')], y1=6, y2=h - 6), 1), (-1.6, -.6, .8, a.lin([(0, '#a9749c'), (1, '#f0a088')], y1=8, y2=h - 8), .9)):
        for x, y, r in puffs:
            a.o.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s" fill-opacity="%g"/>' % (x + dx, min(y + dy, h - 3 - r * k * .62), r * k * 1.35, r * k * .62, c, op))
    a.p('M%g %gC%g %g %g %g %g %gC%g %g %g %g %g %gz' % (w * .06, h - 8, w * .3, h - 12, w * .7, h - 12, w * .94, h - 8, w * .7, h - 4, w * .3, h - 4, w * .06, h - 8),
        a.lin([(0, '#ffc79a'), (.6, '#d98592'), (1, '#8d6198')], x2=w, y2=0))
    return a.svg()


def lamp(r=40):
    a = Art(2 * r, 2 * r)
    a.c(r, r, r, a.rad([(0, '#fff4c8', .95), (.12, '#ffe39a', .6), (.4, '#ffc46a', .2), (1, '#ffb45c', 0)], r, r, r))
    return a.svg()


def inset(pts, d):
    """The outline moved inwards; its corners are counted clockwise on the screen."""
    n, lines = len(pts), []
    for i in range(n):
        (ax, ay), (bx, by) = pts[i], pts[(i + 1) % n]
        k = math.hypot(bx - ax, by - ay)
        nx, ny = (by - ay) / k, (ax - bx) / k           # outwards
        lines.append((nx, ny, nx * ax + ny * ay - d))
    out = []
    for i in range(n):
        (a, b, c), (e, f, g) = lines[i - 1], lines[i]
        q = a * f - b * e
        out.append(((c * f - b * g) / q, (a * g - c * e) / q))
    return out, [(a, b) for a, b, _ in lines]


S, C, T = 10.5, 7, 42                                   # stroke, cut corner and height of the letters


def octagon(x, y, w, h, c):
    return [(x + c, y), (x + w - c, y), (x + w, y + c), (x + w, y + h - c), (x + w - c, y + h), (x + c, y + h), (x, y + h - c), (x, y + c)]


LETTERS = {                                             # width, outlines, holes
    'Q': (40, [octagon(0, 0, 40, T, 10)], [octagon(S, S, 40 - 2 * S, T - 2 * S, 4)]),
    'U': (37, [[(0, 0), (S, 0), (S, T - S - 4), (S + 4, T - S), (37 - S - 4, T - S), (37 - S, T - S - 4), (37 - S, 0), (37, 0), (37, T - 10), (27, T), (10, T), (0, T - 10)]], []),
    'E': (31, [[(0, 0), (31, 0), (28, 9.5), (S, 9.5), (S, 16.2), (26, 16.2), (23, 25.6), (S, 25.6), (S, T - 9.5), (28, T - 9.5), (31, T), (0, T)]], []),
    'N': (39, [[(0, 0), (12, 0), (39 - S, 22), (39 - S, 0), (39, 0), (39, T), (27, T), (S, 20), (S, T), (0, T)]], []),
    'D': (38, [[(0, 0), (26, 0), (38, 12), (38, T - 12), (26, T), (0, T)]], [[(S, S - .5), (22.5, S - .5), (38 - S, 15), (38 - S, T - 15), (22.5, T - S + .5), (S, T - S + .5)]]),
    'I': (S, [[(0, 0), (S, 0), (S, T), (0, T)]], []),
    'R': (38, [[(0, 0), (29, 0), (37, 8), (37, 19.5), (30.5, 26), (39, T), (27, T), (19.5, 28), (S, 28), (S, T), (0, T)]], [[(S, 9.5), (23.5, 9.5), (26.5, 12.5), (26.5, 15.5), (23.5, 18.5), (S, 18.5)]]),
    'T': (37, [[(0, 0), (37, 0), (34, S), (18.5 + S / 2, S), (18.5 + S / 2, T), (18.5 - S / 2, T), (18.5 - S / 2, S), (3, S)]], []),
}


def title(word='QUENDIRT', gap=8):
    """The name of the game, cut from brass and set in steel."""
    edge = 9
    w = sum(LETTERS[c][0] + gap for c in word) - gap
    a = Art(math.ceil(w + 2 * edge), T + 2 * edge + 6)
    x, shapes = edge, []
    for c in word:
        for pts in LETTERS[c][1]:
            shapes.append(([(x + p, edge + q) for p, q in pts], [[(x + p, edge + q) for p, q in h] for h in LETTERS[c][2]]))
        if c == 'Q':
            shapes.append(([(x + p, edge + q) for p, q in ((19, 24), (29, 24), (45, 46), (34, 46))], []))
        x += LETTERS[c][0] + gap
    path = lambda s: Scene.d(s[0]) + ''.join(Scene.d(h[::-1]) for h in s[1])
    whole = ''.join(Scene.d(s[0]) for s in shapes)
    a.o.append('<path transform="translate(0 2.5)" d="%s" fill="#0a1024" stroke="#0a1024" stroke-opacity=".45" stroke-width="17" stroke-linejoin="miter"/>' % whole)
    for sw, c in ((15, '#070d18'), (12.6, a.lin([(0, '#ffe2a0'), (.45, '#d9a24a'), (1, '#8a5a22')], y1=2, y2=T + 14)), (10.4, '#070d18'),
                  (8.6, a.lin([(0, '#6f8fbf'), (.4, '#3d5a8a'), (1, '#1b2c4d')], y1=4, y2=T + 14)), (3.4, '#070d18')):
        for s in shapes:
            a.o.append('<path d="%s" fill="%s" stroke="%s" stroke-width="%g" stroke-linejoin="miter"/>' % (Scene.d(s[0]), c, c, sw))
    face = a.lin([(0, '#fff3cf'), (.46, '#f4cb7c'), (.5, '#e3aa4e'), (1, '#f6cd80')], y1=edge, y2=edge + T)
    for s in shapes:
        if s[0][0][1] > edge + 20:                       # the tail of the Q lies on its ring
            a.p(Scene.d(s[0]), INK, stroke=INK, sw=2.6)
        a.p(path(s), face)
        for pts, way in [(s[0], 1)] + [(h, -1) for h in s[1]]:
            inner, normals = inset(pts, 2.3 * way)
            for i, (nx, ny) in enumerate(normals):
                k = (nx * -.42 + ny * -.9) * way
                j = (i + 1) % len(pts)
                c = mix('#e0a44a', '#fffbe8', k) if k > 0 else mix('#c98d38', '#7b4a1a', -k)
                a.p(Scene.d([pts[i], pts[j], inner[j], inner[i]]), hexc(c))
    return a.svg()


def save(name, svg):
    svg = re.sub(r' d="[^"]*"', lambda m: re.sub(r'(\.\d)\d+', r'\1', m.group(0)), svg)      # a tenth of a unit is less than a pixel
    open(os.path.join(OUT, name + '.svg'), 'w').write(svg)


if __name__ == '__main__':
    save('cover', sky())
    save('cover_city', city())
    save('cover_title', title())
    for i in (1, 2, 3):
        save('cover_cloud%d' % i, cloud(i))
    save('cover_lamp', lamp())
    save('cover_ship', evening(B.ship().svg(112, 96, 56, 66, shadow=0)))
