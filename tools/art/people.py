"""people.py - the four rulers. One description gives the half-length figure, the portrait and the small head.
Run: python3 tools/art/people.py"""
import os
import re
from sign import Sign, SHADE, clip, flat, poly, ring, write, plate
from ui import star, INK, BRASS, BRASS_HI, BRASS_LO
from out import OUT

# who, coat, lapel, shirt, tie, skin (light, dark), hair (light, dark), hat, hat band
PEOPLE = {
    1: dict(coat=('#5f80bd', '#2b4173'), lapel=('#3f5c96', '#24365f'), tie='#c04a3c', skin=('#f4cba2', '#dda579'), hair=('#6d4936', '#4a3025'), hat='cap', hatc=('#6b8cc8', '#36518a'), band=('#ffe2a0', '#c98a35')),
    2: dict(she=1, coat=('#f4e9d2', '#c7b595'), lapel=('#4c6aa6', '#2b4173'), tie='#2b4173', skin=('#f8d4b2', '#e6b18b'), hair=('#b9583a', '#82331f'), hat='beret', hatc=('#d8604c', '#9c2f24'), band=('#7d241c', '#5d1813')),
    3: dict(coat=('#9c9c66', '#5d6040'), lapel=('#7e8052', '#4c4f34'), tie='#39404f', skin=('#e9b78d', '#c98c62'), hair=('#e7e6e2', '#aeb0b6'), hat='cap', hatc=('#a5a56d', '#666945'), band=('#cc5a48', '#8f2f25'), beard=1, high=1),
    4: dict(she=1, coat=('#a8683f', '#673a22'), lapel=('#fbeed6', '#cdb894'), tie='#c04a3c', skin=('#b97d54', '#94583a'), hair=('#3d3340', '#221c28'), hat='goggles', hatc=('#7d4b2d', '#54301c'), band=('#ffe2a0', '#b87d30'), fur=1),
}
# The guide for new players, and no player's portrait.
ADVISER = dict(she=1, coat=('#5f80bd', '#2b4173'), lapel=('#f4e9d2', '#c7b595'), tie='#c04a3c', skin=('#f8d4b2', '#e6b18b'), hair=('#f0cd7c', '#c2923f'), hat='beret', hatc=('#4c6aa6', '#24365f'), band=('#d9a24a', '#8a5a22'))


def body(a, q, big):
    she = q.get('she')
    if she:
        coat = 'M16 28C11.5 29.6 5.2 31 3.4 36.6C1.2 43 .4 54 -.6 75H40.6C39.6 54 38.8 43 36.6 36.6C34.8 31 28.5 29.6 24 28z'
    else:
        coat = 'M15 27.5C9 28.8 1.4 29.6 -.4 35.6C-2.4 43 -3.2 56 -4 75H44C43.2 56 42.4 43 40.4 35.6C38.6 29.6 31 28.8 25 27.5z'
    a.two(coat, q['coat'], 20, .3)
    if big:                                             # arms stand out from the coat
        x = 8.4 if she else 6.2
        for s in (1, -1):
            X = lambda v: 20 + (v - 20) * s
            a.p('M%g 45C%g 55 %g 65 %g 75H%gC%g 65 %g 54 %g 45z' % (X(x), X(x + .9), X(x + 1.1), X(x + .4), X(x - 1.6), X(x - .9), X(x - .5), X(x)), SHADE, .34)
        a.two('M%g 58.6H%gV62.2H%gz' % (x + .8, 39.2 - x, x + .8), ('#7a5136', '#4a2f20'), 20)
        a.p(plate(17.4, 57.9, 5.2, 5, 1), a.g('brass', 57, 63)).p(plate(18.7, 59.2, 2.6, 2.4, .5), '#6a4630')
    # shirt, tie, lapels
    if q.get('fur'):
        a.p('M16 28L20 40L24 28z', a.g(('#d8604c', '#9c2f24'), 28, 40)).p('M20 40L24 28H20z', SHADE, .25)
        a.s('M20 40V75', '#3d2213', 1.1)
        a.two('M13.4 26.8C9.4 28 7.6 31 9.4 33.4C9.8 36.6 13 37 13.6 39.4C15 42.4 18.6 42.6 20 41C21.4 42.6 25 42.4 26.4 39.4C27 37 30.2 36.6 30.6 33.4C32.4 31 30.6 28 26.6 26.8C26 31 23 34.6 20 36.4C17 34.6 14 31 13.4 26.8z', q['lapel'], 20, .2)
    elif q.get('high'):                                  # a closed collar and a sash
        if big:
            a.two('M8.6 31.4L14 29.4L35.2 55.6L34 58.6H30.4z', ('#cf5b49', '#9c2f24'), 22, .16).s('M9.6 32.6L31 58.4M13.2 30.6L34.6 56.4', '#e8b25c', .7)
        a.s('M20 33V58', SHADE, .6)
        a.two('M14 27L12.4 32.6C16 36.4 24 36.4 27.6 32.6L26 27C24 31 22 32.6 20 32.6C18 32.6 16 31 14 27z', q['lapel'], 20, .26)
        for x in (15, 25):
            a.p(poly(star(x, 32.3, 1.7)), '#ffe2a0')
        for y in (38.6, 43.4, 48.2, 53) if big else (38.2,):
            a.c(20, y, 1.15, '#ffe2a0')
    else:
        a.two('M14.6 27L20 46L25.4 27z', ('#fff8ea', '#d9cbb0'), 20, .22)
        a.p('M18.4 33.4L20 32L21.6 33.4L22 41.5L20 45.4L18 41.5z', q['tie']).p('M20 32L21.6 33.4L22 41.5L20 45.4z', SHADE, .3)
        a.two('M14.4 26.6L11 29L10.2 34.2L12.8 34.6L11.8 36.8L20 50L20 45.6z', q['lapel'], False).p('M25.6 26.6L29 29L29.8 34.2L27.2 34.6L28.2 36.8L20 50L20 45.6z', a.g(q['lapel'], 26, 50)).p('M25.6 26.6L29 29L29.8 34.2L27.2 34.6L28.2 36.8L20 50L20 45.6z', SHADE, .34)
    if not q.get('fur'):                                 # shoulder boards
        for s in (1, -1):
            X = lambda v: 20 + (v - 20) * s
            o = 2.4 if she else 0
            a.p('M%g 36C%g 31.6 %g 30.4 %g 29.6L%g 32.6C%g 33.2 %g 34.4 %g 37.6z' % (X(-.5 + o * 1.4), X(1.2 + o * 1.2), X(5 + o), X(10.2 + o * .6), X(11.2 + o * .6), X(7.4 + o), X(4.2 + o), X(2.6 + o * 1.2)), a.g(('#ffe2a0', '#cf9040') if s > 0 else ('#d9a04a', '#95621f'), 30, 39))
    if big:
        if q.get('fur'):
            for s in (1, -1):
                X = lambda v: 20 + (v - 20) * s
                a.s('M%g 52H%g' % (X(11.2), X(16.4)), '#4a2817', 1.3)
            a.p(poly(star(28.4, 47.4, 2.6)), '#ffd98e')
        else:
            for y in () if q.get('high') else (50.6, 55.2):
                for x in (16, 24):
                    a.c(x, y, 1.15, '#ffe2a0' if x < 20 else '#cf9040')
            if not q.get('high'):
                a.s('M20 49.6V58', SHADE, .5)
            for i, (c1, c2) in enumerate((('#c04a3c', '#f4e9d2'), ('#4c6aa6', '#ffd27c'), ('#56a06a', '#f4e9d2'))):   # ribbons
                x = 25.6 + i * 2.5
                a.p('M%g 41.6H%gV44H%gz' % (x, x + 2.3, x), c1).p('M%g 41.6H%gV44H%gz' % (x + .8, x + 1.5, x + .8), c2)
            if not she:
                for x in (26.8, 31):
                    a.p('M%g 45H%gV47.4H%gz' % (x - .8, x + .8, x - .8), '#c04a3c').c(x, 48.8, 1.7, '#b87d30').c(x, 48.5, 1.35, '#ffe2a0')


def head(a, q, big):
    she = q.get('she')
    hair, skin = q['hair'], q['skin']
    h2 = hair[1]
    a.p('M16 22H24V29C24 31.4 21.6 33.2 20 33.2C18.4 33.2 16 31.4 16 29z', skin[1]).p('M16 25.4C18 28.4 22 28.4 24 25.4V29C24 31.4 21.6 33.2 20 33.2C18.4 33.2 16 31.4 16 29z', '#7a3f38', .34)
    if not she:                                          # ears and the hair round them
        a.p('M10.5 12H29.5V18.4C29.5 20 28.9 21.2 28.4 22H11.6C11.1 21.2 10.5 20 10.5 18.4z', h2)
        a.c(11.5, 20.4, 1.7, skin[0]).c(28.5, 20.4, 1.7, skin[1])
    face = 'M12.4 11H27.6V19.4C27.6 23.8 23.6 28.9 20 28.9C16.4 28.9 12.4 23.8 12.4 19.4z' if she else 'M12 11H28V20C28 25.4 24.6 28.8 20 28.8C15.4 28.8 12 25.4 12 20z'
    a.p(face, a.g(skin, 12, 28.5)).p(write([clip(p, [(20.4, 0), (40, 0), (40, 40), (20.4, 40)]) for p in flat(face)]), '#8a4c4a', .2)
    a.p('M20 19.6L21.7 23.1C21.2 23.7 20.4 23.7 19.8 23.5z', '#8a4034', .36)
    ink = '#2a2233'
    for s in (1, -1):
        X = lambda v: 20 + (v - 20) * s
        if she:
            a.c(X(15.3), 23, 1.5, '#e5694f', .2)
            a.o.append('<ellipse cx="%g" cy="19.9" rx="1.25" ry="1.6" fill="%s"/>' % (X(16.5), ink))
            a.s('M%g 19.2C%g 18 %g 17.9 %g 18.8' % (X(14.2), X(15.2), X(17.2), X(18.1)), ink, .75)
            a.s('M%g 16.3C%g 15.5 %g 15.5 %g 16.1' % (X(14.3), X(15.4), X(17), X(18.1)), h2, .75)
        else:
            a.o.append('<ellipse cx="%g" cy="19.8" rx="1.1" ry="1.4" fill="%s"/>' % (X(16.4), ink))
            a.s('M%g 17.3L%g 16.9' % (X(14.3), X(18.1)), h2, 1.35 if q.get('beard') else 1.15)
        a.c(X(16.5) - .4, 19.3, .42, '#fff6e6')
    if she:
        a.p('M17.7 25.2C18.6 24.5 19.5 24.5 20 24.8C20.5 24.5 21.4 24.5 22.3 25.2C21.4 26.8 18.6 26.8 17.7 25.2z', '#b5403a')
    elif q.get('beard'):
        a.two('M20 23.9C17.6 23 14.4 24 12.6 27.2C15.4 28 18.2 27.6 20 26C21.8 27.6 24.6 28 27.4 27.2C25.6 24 22.4 23 20 23.9z', hair, 20, .22)
        a.p('M12 19.6C11.8 22 12.4 24 13.2 25.2L13.6 19.6zM28 19.6C28.2 22 27.6 24 26.8 25.2L26.4 19.6z', h2)
    else:
        a.s('M17.3 25C18.8 26.2 21.4 26.1 22.9 24.8', '#8f4a40', .95)


def hair_back(a, q):
    if q['hat'] == 'beret':
        a.two('M10.6 10C7.2 17 9.4 24 6.8 31.2C9.4 35.6 14 35.2 16 32H24C26 35.2 30.6 35.6 33.2 31.2C30.6 24 32.8 17 29.4 10z', q['hair'], 20, .28)
    if q['hat'] == 'goggles':
        a.two('M10.4 12C8.4 17 8 24 10.2 29.4C12.4 30.6 15 30 16 28.4H24C25 30 27.6 30.6 29.8 29.4C32 24 31.6 17 29.6 12z', q['hair'], 20, .3)


def hat(a, q, big):
    h, hc, band = q['hat'], q['hatc'], q['band']
    if h == 'cap':
        a.two('M7.5 9.5C8.5 4.5 14 2.4 20 2.4C26 2.4 31.5 4.5 32.5 9.5L29.6 13H10.4z', hc, 20, .26)
        a.p('M10.2 11.6H29.8V14.4H10.2z', a.g(band, 0, 0, 10, 30))
        a.p('M10.2 14.4H29.8C29 17 25 17.7 20 17.7C15 17.7 11 17 10.2 14.4z', '#141f38').s('M11.6 15.1C14 16.4 18 16.6 21 16.5', '#7d9ac8', .6)
        a.p(poly(star(20, 7.8, 3.5)), '#ffe2a0')
    elif h == 'beret':
        a.two('M20.6 11.4C17.2 12 13.6 14.4 12.5 20.6C11 18.4 10.6 14.6 11.2 11.6L28.8 11.6C29.4 14.6 29 18 27.6 20.6C27 16 24.6 12.6 20.6 11.4z', q['hair'], 20, .2)
        a.two('M9.2 12.2C6.4 7 12 1.8 20 2C29 2.2 36 6.4 34 11C33 13.2 30.4 13.4 28.8 13C23 10.6 16 10.6 11.6 13.2C10.4 13.4 9.6 13 9.2 12.2z', hc, 21, .24)
        a.s('M11 12.9C16 10.3 23 10.2 28.9 12.6', band[0], 1.3)
        a.c(15, 8.2, 2.7, '#b87d30').c(15, 8, 2.3, '#ffe2a0').p('M13.4 8.2L15 6.6L16.6 8.2V9.6L15 8L13.4 9.6z', '#2d4680')
    else:
        a.two('M20 9.4C15 11 13.2 14.6 12.5 20.4C10.6 17.4 10 13.6 11 10.2C12.4 5.4 16 3.2 20 3.2C24 3.2 27.6 5.4 29 10.2C30 13.6 29.4 17.4 27.5 20.4C26.8 14.6 25 11 20 9.4z', q['hair'], 20, .2)
        a.s('M14 6.6C16 4.8 18.6 4.4 20.6 4.6', '#7a6a80', .8)
        a.p('M10.4 9.4C16 7.2 24 7.2 29.6 9.4V12.4C24 10.2 16 10.2 10.4 12.4z', a.g(hc, 8, 12))
        for x, c1, c2 in ((15.7, '#d8f2f8', '#4c9dc4'), (24.3, '#a9dcec', '#2f78a4')):
            a.p(ring(x, 9.4, 4.1, 3.5), a.g(band, 6, 13)).p(ring(x, 9.4, 3, 2.45), a.g((c1, c2), 7, 12))
            a.s('M%g 9.2L%g 7.8' % (x - 1.5, x - .2), '#ffffff', .7)


def figure(k, big):
    a, q = Sign(40, 40), PEOPLE.get(k, ADVISER)
    hair_back(a, q)
    body(a, q, big)
    head(a, q, big)
    hat(a, q, big)
    return a


def inner(a):
    return ''.join(a.defs), ''.join(a.o)


def ruler(k):
    """Half-length, 112 x 144, nothing behind it; the foot of the picture cuts the figure at the belt."""
    d, o = inner(figure(k, True))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 112 144"><defs>%s</defs><g transform="translate(11.2 2) scale(2.24)">%s</g></svg>\n' % (d, o)


def junzhu(k):
    """Portrait, 40 x 40, to be set in a slot."""
    d, o = inner(figure(k, False))
    return '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><defs>%s</defs>%s</svg>\n' % (d, o)


def small(k):
    """Head, 32 x 32, in its own frame: for rows, mails, chat lines."""
    f, b = Sign(32, 32), figure(k, False)
    d, o = inner(b)
    z, X, Y = .90, -2, -.4                              # the figure is cut to the inside of the frame
    win = [((x - X) / z, (y - Y) / z) for x, y in ((5.5, 2), (26.5, 2), (30, 5.5), (30, 26.5), (26.5, 30), (5.5, 30), (2, 26.5), (2, 5.5))]

    def cutp(m):
        t = m.group(0)
        if 'fill="none"' in t:
            return t
        p = re.search(r' d="([^"]*)"', t)
        q = [clip(s, win) for s in flat(p.group(1), 5)]
        return t.replace(p.group(0), ' d="%s"' % write(q)) if any(q) else ''
    o = re.sub(r'<path [^>]*/>', cutp, o)
    f.cut(0, 0, 32, 32, 5, INK).cut(1, 1, 30, 30, 4.6, f.lin([(0, BRASS_HI), (.4, BRASS), (1, BRASS_LO)])).cut(2, 2, 28, 28, 4.2, f.rad([(0, '#b4cae6'), (.5, '#6e8fbd'), (1, '#2c446f')], 15, 13, 21))
    f.defs.append(re.sub(r'id="a', 'id="b', d))
    f.o.append('<g transform="translate(%g %g) scale(%g)">%s</g>' % (X, Y, z, o.replace('url(#a', 'url(#b')))
    return f.svg()


def all_people():
    out = {'adviser': ruler('adviser')}
    for k in PEOPLE:
        out['ruler%d' % k], out['junzhu%d' % k], out['head%d' % k] = ruler(k), junzhu(k), small(k)
    return out


if __name__ == '__main__':
    for n, t in all_people().items():
        open(os.path.join(OUT, n + '.svg'), 'w').write(t)
