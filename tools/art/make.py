"""make.py - writes the pictures of buildings.py, ui.py and units.py into resources/art."""
import os
import buildings as B
from iso import Scene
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
    for name in ('barracks', 'market', 'plant', 'university', 'warehouse', 'workshop', 'mint'):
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
    save('daylight', daylight())
    import ui
    import units as U
    for k, v in list(ui.frames().items()) + [('i_' + k, v) for k, v in ui.icons().items()]:
        save(k, v)
    for k, z, cy in (('iron', .8, 19.5), ('oil', .82, 25.6), ('silicon', .74, 18.5), ('gold', .74, 23.2), ('crate', .82, 23)):
        save('i_' + k, getattr(U, k)().icon(32, 16, cy, z))
    for n in (1, 2):
        save('tank_%d' % n, U.tank(n).icon(64, 32.5, 41, 1.0, 2.6, True))
    save('ship', B.ship().svg(112, 96, 56, 66, shadow=.7))
    save('pier', B.pier().svg(64, 48, 12, 22, shadow=.6))
    save('jet', U.jet().svg(64, 64, 32, 42, .95))
    u = U.jet()
    save('jet_shadow', '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><g transform="translate(32 42) scale(.95)">%s</g></svg>\n' % u.shadows(0, .8))
    u.hulls = []
    save('jet_fly', u.svg(64, 64, 32, 42, .95))
