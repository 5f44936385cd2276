"""make.py - writes every generated picture into resources/art."""
import math
import os
import random
import buildings as B
from iso import Scene, P, MAT, hexc, mix, shade
from out import OUT


def save(name, svg):
    with open(os.path.join(OUT, name + '.svg'), 'w') as f:
        f.write(svg)


def smooth(pts):
    """Closed curve through the points."""
    n, d = len(pts), 'M%.1f %.1f' % pts[0]
    for i in range(n):
        p0, p1, p2, p3 = pts[i - 1], pts[i], pts[(i + 1) % n], pts[(i + 2) % n]
        d += 'C%.1f %.1f %.1f %.1f %.1f %.1f' % (p1[0] + (p2[0] - p0[0]) / 6, p1[1] + (p2[1] - p0[1]) / 6,
                                                p2[0] - (p3[0] - p1[0]) / 6, p2[1] - (p3[1] - p1[1]) / 6, p2[0], p2[1])
    return d + 'z'


def island(W=760, H=440, seed=4):
    """The ground of the city: sea, beach, meadow, roads. Middle of the picture = iso (0, 0)."""
    R = random.Random(seed)
    s = Scene()
    cx, cy = W / 2, H / 2
    k = 28
    wob = [1 + R.uniform(-.045, .045) for _ in range(k)]

    def ring(a, b, w=1.0, dy=0.0):
        pts = []
        for i in range(k):
            t = 2 * math.pi * i / k
            c, q = math.cos(t), math.sin(t)
            e = .80                                    # between a diamond and an ellipse
            m = (abs(c) ** (2 / 1.45) + abs(q) ** (2 / 1.45)) ** 0 * (1 / (abs(c) + abs(q))) ** (1 - e)
            f = m * (1 + (wob[i] - 1) * w)
            pts.append((cx + a * c * f, cy + b * q * f + dy))
        return smooth(pts)
    o = []
    o.append('<rect width="%d" height="%d" fill="%s"/>' % (W, H, s.lin((0, 0), (W * .5, H), [(0, '#2f7f9c'), (.5, '#226685'), (1, '#174a69')])))
    A, C = 266, 145                                    # half width and half height of the beach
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
        x, y = cx + 215 * q * math.cos(t), cy + 110 * q * math.sin(t)
        r = R.uniform(7, 24)
        o.append('<ellipse cx="%.1f" cy="%.1f" rx="%.1f" ry="%.1f" fill="%s" fill-opacity="%.2f"/>' % (
            x, y, r, r * .42, R.choice(('#d3df8c', '#7c9f4c', '#c8d67f')), R.uniform(.14, .26)))
    for _ in range(34):                                # glints on the water
        x, y = R.uniform(0, W), R.uniform(0, H)
        if ((x - cx) / 335) ** 2 + ((y - cy) / 185) ** 2 > 1:
            w = R.uniform(5, 15)
            o.append('<path d="M%.1f %.1fh%.1f" fill="none" stroke="#bfe6e6" stroke-opacity=".32" stroke-width="1" stroke-linecap="round"/>' % (x, y, w))

    def road(pts, w=1.0):
        d = 'M' + 'L'.join('%.1f %.1f' % (cx + P(*p)[0], cy + P(*p)[1]) for p in pts)
        return d, w
    def field(x, y, w, d, c1, c2, n):
        for i in range(n):
            q = [P(x + w * i / n, y), P(x + w * (i + 1) / n, y), P(x + w * (i + 1) / n, y + d), P(x + w * i / n, y + d)]
            o.append('<path d="%s" fill="%s"/>' % (Scene.d([(cx + a, cy + b) for a, b in q]), c1 if i % 2 else c2))
    for x, y, w, d, c1, c2 in ((-3, -37.5, 8, 6.5, '#e3c766', '#d4b452'), (-37, 1, 6, 7, '#e3c766', '#d4b452'), (-37, 10, 6, 6, '#8fb04e', '#7d9f45'),
                               (9, 31.5, 8, 6, '#e3c766', '#d4b452')):
        field(x - .5, y - .5, w + 1, d + 1, '#a98f55', '#a98f55', 1)
        field(x, y, w, d, c1, c2, 8)
    # the airstrip before the left gate
    field(-15.4, 32.1, 21.3, 4.8, '#8a7a58', '#8a7a58', 1)
    field(-15, 32.5, 20.5, 4, '#5c677b', '#5c677b', 1)
    for i in range(7):
        field(-13 + i * 2.6, 34.3, 1.4, .35, '#e9eef2', '#e9eef2', 1)
    g = 8.5
    roads = [road([(-24, v), (24, v)]) for v in (-g, g)] + [road([(v, -24), (v, 24)]) for v in (-g, g)]
    roads += [road([(-24.8, -24.8), (24.8, -24.8), (24.8, 24.8), (-24.8, 24.8), (-24.8, -24.8)], .8),
              road([(0, 24), (0, 32)]), road([(24, 0), (45, 0)])]
    for wid, col, dy in ((12.5, '#6d8a45', 1.1), (12, '#b79e6d', .4), (9.6, '#e3cf9f', 0)):
        for d, w in roads:
            o.append('<path transform="translate(0 %.1f)" d="%s" fill="none" stroke="%s" stroke-width="%.1f" stroke-linejoin="round" stroke-linecap="round"/>' % (dy, d, col, wid * w))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d"><defs>%s</defs>%s</svg>\n' % (W, H, ''.join(s.defs), ''.join(o))


def daylight(W=569, H=320):
    """Laid over the whole city: warm sun from the upper left, cool dusk in the far corners."""
    s = Scene()
    a = s.rad((60, 20), 420, [(0, '#ffe3a6', .26), (.5, '#ffd78f', .11), (1, '#ffcf86', 0)])
    b = s.rad((W / 2, H / 2 - 10), 360, [(0, '#0a1a36', 0), (.62, '#0a1a36', 0), (1, '#0a1a36', .5)])
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d"><defs>%s</defs><rect width="%d" height="%d" fill="%s"/><rect width="%d" height="%d" fill="%s"/></svg>\n' % (
        W, H, ''.join(s.defs), W, H, a, W, H, b)


def one(f, *a, **k):
    s = Scene()
    f(s, *a, **k)
    return s


if __name__ == '__main__':
    for n in (1, 2, 3):
        save('castle_%d' % n, B.castle(n).svg())
    for name in ('barracks', 'market', 'refinery', 'plant', 'steelworks', 'silicon_works', 'university', 'warehouse', 'workshop', 'mint'):
        save(name, getattr(B, name)().svg())
    for i in range(4):
        save('house_%d' % (i + 1), B.house(i).svg(56, 40, 28, 29))
    save('wall_x', B.wall('x', 12.6).svg(112, 80, 56, 44))
    save('wall_y', B.wall('y', 12.6).svg(112, 80, 56, 44))
    save('tower', B.tower().svg(56, 56, 28, 44))
    save('tower_low', B.tower(low=True).svg(56, 56, 28, 44))
    for side in 'LR':
        save('gate_' + side.lower(), B.tower(side).svg(72, 64, 36, 48))
    save('tree', one(lambda s: s.tree(0, 0, 1.25)).svg(40, 28, 20, 23))
    save('pine', one(lambda s: s.tree(0, 0, 1.2, 'pine')).svg(40, 32, 20, 27))
    save('island', island())
    save('daylight', daylight())
    import ui
    import units as U
    for k, v in list(ui.frames().items()) + [('i_' + k, v) for k, v in ui.icons().items()]:
        save(k, v)
    for k, z, cy in (('iron', .8, 19.5), ('oil', .82, 25.6), ('silicon', .74, 18.5), ('gold', .74, 23.2), ('crate', .82, 23)):
        save('i_' + k, getattr(U, k)().icon(32, 16, cy, z))
    for n in (1, 2):
        save('tank_%d' % n, U.tank(n).icon(64, 32.5, 41, 1.0, 2.6, True))
        save('rocketeer_%d' % n, U.rocketeer(n).icon(64, 36, 57, 1.46, 2.6, True))
    save('ship', B.ship().svg(112, 96, 56, 66, shadow=.7))
    save('pier', B.pier().svg(64, 48, 12, 22, shadow=.6))
    u = U.jet()
    save('jet', u.svg(64, 64, 32, 42, .95))
    u.hulls = []
    save('jet_fly', u.svg(64, 64, 32, 42, .95))
    save('jet', U.jet().svg(64, 64, 32, 42, .95))
    u = U.jet()
    save('jet_shadow', '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><g transform="translate(32 42) scale(.95)">%s</g></svg>\n' % u.shadows(0, .8))
    u.hulls = []
    save('jet_fly', u.svg(64, 64, 32, 42, .95))
    save('howitzer', U.howitzer().svg(64, 64, 32.5, 41, 1.03))
