"""things.py - items, signs and badges. Run: python3 tools/art/things.py
Signs are functions that draw on a 32 x 32 Sign; models are Scenes; pic() puts them together."""
import os
import sys
import math
from iso import mix, hexc
from ui import star, BRASS, icons, frames
from sign import Sign, C, SHADE, draw, solid, pic, poly, plate, ring, slim
import units as U
import buildings as B
from out import OUT

I = icons()                                              # the finished icons of ui.py, reused as parts


# ======== signs: one thing each, two tones, 26 to 28 units high
def sword(a):
    a.two('M28.5 3.5L27.6 9.6L14.6 22.6L9.6 17.6L22.4 4.4z', 'steel', (29, 3, 11, 21))
    a.two('M6.4 15.4L9.2 12.6L19.4 22.8L16.6 25.6z', 'brass', (5, 29, 29, 5), 0).p('M12.9 19.1L19.4 22.8L16.6 25.6L11 20z', SHADE, .2)
    a.p('M9.4 19L13 22.6L8.4 27.2L4.8 23.6z', a.g('wood', 19, 27)).c(5.6, 26.4, 2.7, a.g('brass', 23, 29))


def swords(a):
    for s in (1, -1):
        X = lambda x: 16 + (x - 16) * s
        q = lambda *v: 'M' + 'L'.join('%g %g' % (X(x), y) for x, y in v) + 'z'
        a.p(q((29, 3.5), (28.2, 9), (13.2, 24), (9, 19.8), (23.6, 4.4)), a.g('steel', 4, 24)).p(q((29, 3.5), (28.2, 9), (13.2, 24), (11, 22)), SHADE, .28)
        a.p(q((6, 17.4), (8.6, 14.8), (17.6, 23.8), (15, 26.4)), a.g('brass', 14, 27))
        a.p(q((8.8, 20.8), (11.8, 23.8), (8, 27.6), (5, 24.6)), a.g('wood', 20, 28)).c(X(5.6), 27.2, 2.3, a.g('brass', 25, 30))


def shield(a, col='navy'):
    a.two('M16 2.6L27.6 6.6V15.4C27.6 22.4 22.6 27 16 29.8C9.4 27 4.4 22.4 4.4 15.4V6.6z', 'brass', 16, .14)
    a.two('M16 5.8L24.8 8.8V15.4C24.8 20.8 21 24.4 16 26.8C11 24.4 7.2 20.8 7.2 15.4V8.8z', col, 16, .3)


def guard(a):
    shield(a)
    a.p('M14 9.6H18V14H22.4V18H18V22.6H14V18H9.6V14H14z', a.g('brass', 9, 23))


def burst(a):
    p = [(16 + (13.8 if i % 2 == 0 else 7.6) * math.sin(i * math.pi / 8), 16 - (13.8 if i % 2 == 0 else 7.6) * math.cos(i * math.pi / 8)) for i in range(16)]
    q = [(16 + (x - 16) * .56, 16 + (y - 16) * .56) for x, y in p]
    a.two(poly(p), 'red', 16, .22).two(poly(q), 'orange', 16, 0).c(16, 16, 3.2, '#fff3d0')


def helmet(a):
    a.two('M4.6 20.4C4 10.6 9.4 5 16 5C22.6 5 28 10.6 27.4 20.4z', 'navy', 16, .3)
    a.p('M13.8 5.2H18.2V20H13.8z', a.g('brass', 5, 20))
    a.two('M2.8 19.4H29.2L27.6 24.4H4.4z', 'steel', 16, .24)
    a.s('M8 25L10.6 28.6H21.4L24 25', 'wood', 1.8)


def wing(a):
    a.p('M29.4 3.6C27.6 3.4 20 3.2 13 7.4C7.4 10.8 4 15.4 2.6 20.8C8 17.8 12 17 16 17.2C24.4 16.6 29 11.4 29.4 3.6z', a.g('cream', 3, 20))
    a.p('M28.4 12.4C25.4 17.4 19.8 19.6 13.4 19.2C10.6 19.2 7.8 20 5 21.6C8.6 24 12.6 24.4 16.6 23.6C23 22.4 27.4 18.6 28.4 12.4z', a.g(('#dfe8f5', '#a3b7d4'), 12, 24))
    a.p('M26 20.6C22.8 24 18.4 25.6 12 25.8C14.6 28.2 17.4 28.8 20 28C23.6 27 25.6 24.4 26 20.6z', a.g(('#b9c9e0', '#7088ad'), 20, 28))


def target(a):
    a.c(16, 16, 12.8, a.g('red', 3, 29)).c(16, 16, 9.2, a.g('cream', 6, 26)).c(16, 16, 5.8, a.g('red', 10, 22)).c(16, 16, 2.4, '#fff3d0')
    a.p('M14.8 1.6H17.2V7.4H14.8zM14.8 24.6H17.2V30.4H14.8zM1.6 14.8H7.4V17.2H1.6zM24.6 14.8H30.4V17.2H24.6z', a.g('brass', 2, 30))


def book(a):
    a.two('M4 6.4C8.4 4.6 12.6 5 16 7.2C19.4 5 23.6 4.6 28 6.4V26C23.6 24.6 19.4 25 16 27.4C12.6 25 8.4 24.6 4 26z', 'red', 16, .3)
    a.p('M6.4 7.6C9.6 6.6 13 7.2 15.6 9V24.4C13 22.8 9.6 22.4 6.4 23.2z', a.g('cream', 7, 25)).p('M25.6 7.6C22.4 6.6 19 7.2 16.4 9V24.4C19 22.8 22.4 22.4 25.6 23.2z', a.g(('#e9dbbd', '#bca988'), 7, 25))
    a.p(poly(star(21, 14.8, 4.4)), '#e09a34').s('M8.6 12L13.2 13M8.6 15.4L13.2 16.4M8.6 18.8L13.2 19.8', '#a38f6c', 1.2)


def ticket(a):
    a.two('M4 8.4H28V13A3 3 0 0 0 28 19V23.6H4V19A3 3 0 0 0 4 13z'.replace('A3 3 0 0 0 28 19', 'C24.2 13.6 24.2 18.4 28 19').replace('A3 3 0 0 0 4 13', 'C7.8 18.4 7.8 13.6 4 13'), 'brass', False)
    a.p('M8.8 10.6H23.2V21.4H8.8z', a.g('red', 10, 22)).p(poly(star(16, 16.3, 4.9)), '#ffe9ae')


def cup(a, jewel=False):
    if jewel:                                            # the grail: a goblet
        a.two('M7 4.6H25C25 12.6 22 17.4 17.8 18.2V23.4C20.4 24 22.6 25.4 23 28H9C9.4 25.4 11.6 24 14.2 23.4V18.2C10 17.4 7 12.6 7 4.6z', 'brass', 16, .24)
        a.p('M7.4 4H24.6V7H7.4z', '#fff0c4').c(16, 12, 3.1, a.g('red', 9, 15)).c(15.2, 11.2, .9, '#ffd9cc').c(10.8, 10.8, 1.3, '#8fb2e8').c(21.2, 10.8, 1.3, '#5679b4')
        return
    a.s('M8.4 7.6H4.6C4.6 13 7 15.4 10.6 15.8M23.6 7.6H27.4C27.4 13 25 15.4 21.4 15.8', '#d99a42', 2.4)
    a.two('M8 4H24C24 13 21.8 18 17.8 19.4V22.6H21.4V25.4H10.6V22.6H14.2V19.4C10.2 18 8 13 8 4z', 'brass', 16, .24)
    a.p('M8.6 25H23.4V29H8.6z', a.g('navy', 25, 29)).p(poly(star(16, 10.6, 4)), '#fff6dc')


def dragon(a, col='red'):
    """A dragon's head in profile, looking left."""
    a.p('M21 3.4C19.8 7 17 8.6 14.6 9L18.6 11.6C22 10.6 24 7.4 24.2 4z', a.g('cream', 3, 11))
    a.p('M28.4 9.6L23.8 11.4L26.8 15.6L23 16.2L25.8 21L22 21z', a.g('brass', 9, 21))
    a.two('M3.6 16.2C5.8 12.6 9.4 11.4 12.6 10.6C16.6 8.2 22.6 9.4 24.4 13.6C26.2 18 25.2 24.6 25.8 28.8H11.6C12.4 26.2 12.4 24.6 11 23C8.6 23.6 6.4 23.2 5 21.8L9.4 20L4 19.4z', col, (16, 9, 27, 29), .26)
    a.p('M11.6 13.8L17 13.4L14.6 16.6z', '#ffd27c').c(14.6, 14.9, .9, '#3d1a16').c(5.8, 16, .8, SHADE, .8)
    a.s('M16.4 28C17.6 24 17 20.6 14.4 19.4', '#ffd9b0', 1.2)


def egg(a, col='green', spot='#e9f7d4'):
    a.two('M16 2.8C22 2.8 26.4 11.4 26.4 18.2C26.4 25 21.8 29.4 16 29.4C10.2 29.4 5.6 25 5.6 18.2C5.6 11.4 10 2.8 16 2.8z', col, (21, 2, 20, 30), .24)
    for x, y, r in ((12, 11, 2.3), (19, 9, 1.5), (17.4, 16.6, 2.7), (10.4, 19, 1.7), (21.8, 20.6, 1.8), (15.2, 24.4, 1.9)):
        a.p(poly([(x, y - r), (x + r, y), (x, y + r), (x - r, y)]), spot, .85)
    a.p('M10.6 8.4C12 5.8 13.6 4.8 15.4 4.4C13.6 6 12.4 8 12 10z', '#ffffff', .6)


def egg_gold(a):
    egg(a, ('#ffcf72', '#c9482f'), '#fff3c8')


def crystals(a):
    for x, w, t, b, c in ((4.4, 6.6, 12, 25.4, 'cyan'), (20.8, 6.8, 10, 25.6, 'cyan'), (10.4, 11, 2.6, 28.6, ('#d6f8ff', '#3ba3d4'))):
        m = x + w * .42
        a.p('M%g %gL%g %gV%gL%g %gL%g %gV%gz' % (m, t, x + w, t + 5.6, b - 3, m, b, x, b - 3, t + 5.6), a.g(c, t, b))
        a.p('M%g %gL%g %gV%gL%g %gz' % (m, t, x + w, t + 5.6, b - 3, m, b), '#0f3a66', .3).p('M%g %gL%g %gV%gL%g %gz' % (m, t, x, t + 5.6, t + 9, m, t + 6), '#ffffff', .5)


def fast(n):
    """Stopwatch with n chevrons: a speed-up."""
    def f(a):
        a.p('M12.4 2.4H19.6V6H12.4z', a.g('brass', 2, 6)).s('M24.2 7.2L26.2 5.2', '#d99a42', 2.4)
        a.c(16, 17.4, 12, a.g('brass', 5, 30)).c(16, 17.4, 9.4, a.g('navy', 8, 27))
        w = 4.6
        x0 = 16 - (n * w + 1.6) / 2 + .3
        for i in range(n):
            x = x0 + i * w
            a.p('M%g 12.4H%gL%g 17.4L%g 22.4H%gL%g 17.4z' % (x, x + 2.6, x + 5.8, x + 2.6, x, x + 3.2), '#ffcf78')
    return f


def arrow(a, col='brass'):
    a.two('M3.6 11.4H16V4.6L28.6 16L16 27.4V20.6H3.6z', col, False).p('M3.6 16H28.6L16 27.4V20.6H3.6z', SHADE, .2)


def back(a):
    a.p('M15 3.4V9C23.6 9 28.6 13.8 28.6 21C28.6 24 27.8 26.4 26.4 28.4C25.4 22 21.6 19.4 15 19.4V25L3.4 14.2z', a.g('steel', 3, 28)).p('M3.4 14.2H15V14.2C21.6 14.2 27 17 26.4 28.4C25.4 22 21.6 19.4 15 19.4V25z', SHADE, .2)


def again(a):
    """Start afresh: two arrows in a ring."""
    for k in (0, 1):
        X = lambda x: 32 - x if k else x
        Y = X
        a.s('M%g %gC%g %g %g %g %g %g' % (X(6), Y(15), X(6.6), Y(8.4), X(13.6), Y(4.6), X(20), Y(7.6)), ('#84dfa1', '#3f9f68')[k], 4)
        a.p('M%g %gL%g %gL%g %gz' % (X(18.4), Y(2.2), X(26.6), Y(11.4), X(15.6), Y(13)), ('#84dfa1', '#3f9f68')[k])


def up(a):
    a.two('M16 3L28 15.6H21V21H11V15.6H4z', 'green', 16, .2).two('M11 23.6H21V28.6H11z', 'green', 16, .2)


def mark(a):
    a.two('M16 3L29 16L16 29L3 16z', 'red', 16, .2).p('M13.8 8.8H18.2L17.4 18H14.6zM14 20H18V23.6H14z', '#fff6ea')


def question(a):
    a.c(16, 16, 12.6, a.g('navy', 3, 29)).s('M12 12.6C12 9.6 14 8.4 16 8.4C18.4 8.4 20.2 9.8 20.2 12.2C20.2 15.2 16 15.4 16 18.6', '#ffe2a0', 3).c(16, 23, 1.9, '#ffe2a0')


def pen(a):
    a.two('M23.4 3.4L28.6 8.6L12.4 24.8L7.2 19.6z', 'orange', (29, 2, 9, 22)).p('M21 5.8L23.4 3.4L28.6 8.6L26.2 11z', a.g('steel', 3, 11)).p('M7.2 19.6L12.4 24.8L4 28z', a.g('cream', 19, 28)).p('M5.6 23.8L8.2 26.4L4 28z', '#24334f')


def pin(col):
    def f(a):
        a.two('M16 2.6C22.4 2.6 27 7.2 27 13C27 20 19.6 24.6 16 30C12.4 24.6 5 20 5 13C5 7.2 9.6 2.6 16 2.6z', col, 16, .24).c(16, 13, 6, '#fff3dc')
    return f


def maps(a):
    a.p('M3 8L11.4 5V25L3 28z', a.g(('#e8dcb8', '#c9b784'), 5, 28)).p('M11.4 5L20.6 8V28L11.4 25z', a.g(('#bcd58b', '#8cae62'), 5, 28)).p('M20.6 8L29 5V25L20.6 28z', a.g(('#8fcbd8', '#4a94b4'), 5, 28))
    a.s('M5.6 21.4L9 18M12.6 16.4L15.6 17M18 15L21 11.4', '#b5402f', 1.8)


def dice(a):
    a.two('M16 3L27.6 9.4V22.6L16 29L4.4 22.6V9.4z', 'cream', 16, .3).p('M16 3L27.6 9.4L16 15.8L4.4 9.4z', '#fffaf0')
    for x, y in ((16, 9.4), (8, 14.6), (12.4, 22), (10.2, 18.4), (21.8, 16), (21.8, 22)):
        a.c(x, y, 1.6, '#9c2f24')


def wrench(a):
    a.two('M27.6 7.4L23.2 11.8L20.2 8.8L24.6 4.4C20.6 2.8 16.4 4.4 15.2 8C14.6 9.8 14.8 11.6 15.6 13.2L4.4 24.4C3.2 25.6 3.2 27 4.2 28C5.2 29 6.6 28.8 7.6 27.8L18.8 16.4C22 17.8 26 16.8 27.6 13.4C28.6 11.4 28.6 9.2 27.6 7.4z', 'steel', (29, 3, 4, 28))


def pick(a):
    a.p('M19.4 9.4L22.6 12.6L7.4 28L4 24.6z', a.g('wood', 9, 28))
    a.two('M8.4 5.6C15.4 2.4 22 4.4 25 7C27.6 10 29.6 16.6 26.4 23.6C25.6 18 23.8 14.4 20.8 11.2C17.6 8.2 14 6.4 8.4 5.6z', 'steel', (29, 3, 17, 15))


def lorry(a):
    a.two('M2.4 7.4C2.4 6 3.4 5 4.8 5H18.6V22H2.4z', 'cream', 11, .2).p('M2.4 18H18.6V22H2.4z', '#a8976e')
    a.two('M19.4 9.4H25L29.8 15.4V22H19.4z', 'olive', 24, .2).p('M21.6 11.4H24.4L27.4 15.4H21.6z', '#bfe2ee').p('M2 21H30V24H2z', a.g('dark', 21, 24))
    for x in (8.4, 23.8):
        a.c(x, 24.4, 4.2, a.g('rubber', 20, 29)).c(x, 24.4, 1.8, '#c3cddd')


def gear(a, col='steel'):
    p = []
    for i in range(8):
        for d, r in ((-.22, 9.6), (-.15, 13.4), (.15, 13.4), (.22, 9.6)):
            t = i * math.pi / 4 + d
            p.append((16 + r * math.sin(t), 16 - r * math.cos(t)))
    a.two(poly(p), col, (25, 4, 7, 28), .24).c(16, 16, 4.6, '#24334f')


def battery(a):
    a.p('M12 2.6H20V6H12z', a.g('steel', 2, 6)).two('M7 5.4H25V29H7z', 'navy', 16, .3).p('M7 9H25V11.4H7zM7 24H25V26.4H7z', a.g('brass', 9, 26)).p('M17.4 11.6L11 18.4H15L13.6 24L21 16.8H16.6z', '#ffe08a')


def horn(a):
    a.p('M23 10.4C26.4 11.6 26.4 18.4 23 19.6z', a.g('brass', 10, 20))
    a.two('M23.6 3.6V26.4C18.6 21.8 13.6 19.6 8 19.4V10.6C13.6 10.4 18.6 8.2 23.6 3.6z', 'red', False).p('M8 15H23.6V26.4C18.6 21.8 13.6 19.6 8 19.4z', SHADE, .22)
    a.p('M3.4 10.8H9V19.2H3.4z', a.g('brass', 10, 19)).p('M9.6 19.4H14.4L16 28H11.4z', a.g('steel', 19, 28)).p('M22.4 3H25.4V27H22.4z', a.g('brass', 3, 27))


def envelope(a):
    a.p('M3 13L16 3.4L29 13V28H3z', a.g(('#cdbb97', '#a8956f'), 3, 28)).p('M6.6 7.6H25.4V20H6.6z', a.g(('#fffdf6', '#eadfc6'), 7, 20)).s('M9.6 11.4H22.4M9.6 14.6H18', '#9fb0c8', 1.5)
    a.p('M3 13L16 21.4L29 13V28H3z', a.g('cream', 13, 28)).p('M3 28L13.4 19.6L16 21.4L18.6 19.6L29 28z', '#b79f73', .5)


def bubble(a, col='cream'):
    a.two('M7 4.4H25L29 8.4V18.4L25 22.4H15.6L9.4 28.6V22.4H7L3 18.4V8.4z', col, False)


def person(a, col='navy', skin=('#f4cba2', '#dda579')):
    a.two('M4.6 29C4.6 21.6 9 18.6 16 18.6C23 18.6 27.4 21.6 27.4 29z', col, 16, .28).two(ring(16, 10.6, 7.2), skin, 16, .2)


def two_people(a):
    for x, c, s in ((21.6, 'red', ('#dda579', '#bf8660')), (11, 'navy', ('#f4cba2', '#dda579'))):
        a.two('M%g 28C%g 21.4 %g 18.8 %g 18.8C%g 18.8 %g 21.4 %g 28z' % (x - 8.4, x - 8.4, x - 5, x, x + 5, x + 8.4, x + 8.4), c, x, .26).two(ring(x, 12, 5.8), s, x, .2)


def crown(a, col='brass'):
    a.two('M4 9.4L10.4 14L16 5L21.6 14L28 9.4L25.4 24H6.6z', col, 16, .24).p('M6.6 22.6H25.4V27H6.6z', a.g('red' if col == 'brass' else 'navy', 22, 27))
    for x, y in ((4, 8.6), (16, 4.6), (28, 8.6)):
        a.c(x, y, 2.2, C[col][0])


def rank(n, col):
    """Chevrons on a shoulder strap."""
    def f(a):
        a.two('M7 3.4H25V22L16 29.6L7 22z', 'navy', 16, .3)
        for i in range(n):
            y = 8 + i * 5.6
            a.p('M10 %gL16 %gL22 %gV%gL16 %gL10 %gz' % (y + 3, y - 1.6, y + 3, y + 6.6, y + 2, y + 6.6), C[col][0])
    return f


def plus(a):
    a.p('M12.6 5H19.4V12.6H27V19.4H19.4V27H12.6V19.4H5V12.6H12.6z', a.g('cream', 5, 27))


def tick(a):
    a.s('M6 17.4L13 24.4L26.4 8', '#5fca86', 5.6)


def cross(a):
    a.s('M7.4 7.4L24.6 24.6M24.6 7.4L7.4 24.6', '#ee6a53', 5.4)


def lock(a):
    a.s('M10 15V10.6C10 7 12.6 4.8 16 4.8C19.4 4.8 22 7 22 10.6V15', '#aebdd4', 3.4).two('M5.6 13.6H26.4V28.6H5.6z', 'brass', 16, .24).c(16, 19.6, 2.5, '#3d2a12').p('M14.8 20H17.2V25H14.8z', '#3d2a12')


def tower(a):
    a.two('M6.4 12.6V4.4H10.6V7.4H13.8V4.4H18.2V7.4H21.4V4.4H25.6V12.6L23.4 15V28.6H8.6V15z', ('#f3e6c8', '#bfa983'), 16, .26)
    a.p('M8.6 15H23.4V17H8.6z', '#d99a42').p('M13 28.6V23C13 21.2 14.4 20 16 20C17.6 20 19 21.2 19 23V28.6z', '#f7a23c')


def flame(a):
    a.two('M16.6 2.4C18 8 25.6 11.8 25.6 19.6C25.6 25.4 21.4 29.4 16 29.4C10.6 29.4 6.4 25.6 6.4 20C6.4 15.6 9 13.6 10 10C12 11.2 12.8 12.8 13 14.4C15.8 11.4 17 7 16.6 2.4z', ('#ff9f4a', '#d03f24'), 16.6, .14).p('M16.4 14C17 17.4 21 18.6 21 23C21 26 18.8 27.6 16.2 27.6C13.4 27.6 11.4 26 11.4 23.2C11.4 19.6 15.4 18.4 16.4 14z', '#ffe08a')


def tent(a):
    a.p('M16 2.4L23.4 5L16 7.6z', a.g('red', 2, 8)).s('M16 2.6V9', '#d99a42', 1.5)
    a.two('M16 8L29 27.6H3z', 'olive', 16, .26).p('M16 12.6L21.6 27.6H10.4z', '#2b3448').p('M16 12.6L12.4 27.6H10.4z', '#f7a23c')


def laurel(a):
    for s in (1, -1):
        for i in range(5):
            t = 2.5 - i * .48
            x, y = 16 + s * 11.2 * math.sin(t), 15.6 - 11.6 * math.cos(t)
            dx, dy = s * math.sin(t + .5), -math.cos(t + .5)
            ux, uy = -s * math.cos(t) * 1, -math.sin(t)
            a.p('M%.1f %.1fQ%.1f %.1f %.1f %.1fQ%.1f %.1f %.1f %.1fz' % (x - ux * 3, y - uy * 3, x + dx * 4.4, y + dy * 4.4, x + ux * 4.8, y + uy * 4.8, x - dx * 3, y - dy * 3, x - ux * 3, y - uy * 3), ('#ffdf9b', '#cf9040')[s < 0])


def won(a):
    laurel(a)
    a.p(poly(star(16, 15.4, 8.6)), a.g('gold', 7, 23)).p(poly([(16, 15.4), (16, 6.8)] + star(16, 15.4, 8.6)[1:6]), '#8a5a22', .22)


# ---- the four arms and the fleet, from the side
def tank(a):
    a.p('M2 11.4H13V14H2z', a.g('steel', 11, 14)).two('M10.6 8H20.6L23.6 14.6H9z', 'olive', 17, .2).two('M4 14H28.6L30 19H2.6z', 'olive', 18, .22)
    a.two('M4 18H28.4C30.6 18 30.6 25.4 27 25.4H5.4C1.8 25.4 1.8 18 4 18z', 'rubber', False)
    for i in range(4):
        a.c(7 + i * 6, 21.7, 2.1, '#b6c4d8')


def gun(a):
    a.p('M19 19L30.4 25.4V28.6L17 24z', a.g('olive', 19, 29)).two('M2.6 8.4L5.4 3.8L21.6 13.4L18.4 18.8z', 'steel', (2, 5, 21, 17), .24).p('M1.6 8.6L5 2.6L8.6 4.8L5.2 10.6z', a.g('brass', 2, 10))
    a.two('M12.6 9.6L17.4 6.8L24.6 19.4L17.6 22.6z', 'olive', (12, 5, 22, 23), .2)
    a.c(15.4, 21.6, 7.8, a.g('rubber', 13, 30)).c(15.4, 21.6, 5, a.g(('#e2d9ac', '#a8a06c'), 16, 27)).c(15.4, 21.6, 1.7, '#39404f')


def jet(a):
    a.p('M14 14.6L24.6 3.4H28L22 16z', a.g(('#9fb2cf', '#62799e'), 3, 16)).two('M2.4 17.6C6 14 11 13 16 13.4L26 13.4L29.6 8H31L30 19.6C24 21.4 10 21.4 2.4 17.6z', 'steel', False).p('M2.4 17.6H30.2L30 19.6C24 21.4 10 21.4 2.4 17.6z', SHADE, .24)
    a.p('M7.4 14.6C9 13.4 11.4 13 13 13.4L12 16H6.4z', '#5fb4d8').p('M13.6 18L24 18L20 28H16.4z', a.g('steel', 17, 28)).p('M28 10.6L29.6 8H31L30.6 12.6z', '#d9513f')


def rocket(a):
    a.p('M6.6 21.4L11 25.6L3.4 28.8z', '#ffb04a').two('M27.8 4.2C28.6 10 25 16 19 21L13.4 24.6L7.6 18.8L11.2 13.2C16.2 7.2 22 3.4 27.8 4.2z', 'steel', (28, 4, 9, 23)).p('M27.8 4.2C28.2 7 27.6 9.8 26 12.6L19.4 6.2C22.2 4.6 25 3.8 27.8 4.2z', a.g('red', 4, 12))
    a.p('M11.2 13.2L5 14.4L7.4 19zM19 21L17.6 27.2L13 24.8z', a.g('red', 13, 27)).c(19.4, 12.8, 2.7, '#24334f').c(19.1, 12.5, 1.6, '#8fd0e8')


ARMS = {1: tank, 2: gun, 3: jet, 4: rocket}


# ---- numbers, built from straight strokes with cut corners, in a cell 6 wide and 10 high
GLYPH = {'0': ('1.3 0H4.7L6 1.3V8.7L4.7 10H1.3L0 8.7V1.3z',), '1': ('1 1.8L3.6 0V10',), '2': ('0 1.6L1.4 0H4.6L6 1.4V3.8L0 10H6',), '3': ('0 0H6L3 4H4.6L6 5.4V8.6L4.6 10H1.2L0 8.8',),
         '4': ('4.6 10V0L0 7H6.4',), '5': ('5.6 0H.6V4.2H4.6L6 5.6V8.6L4.6 10H1.2L0 8.8',), '6': ('5.2 0H1.4L0 1.4V8.6L1.4 10H4.6L6 8.6V5.8L4.6 4.4H0',), '7': ('0 0H6L2.4 10',),
         '8': ('1.3 0H4.7L5.8 1.2V3.4L4.7 4.6H1.3L.2 3.4V1.2zM1.3 4.6H4.7L6 6V8.7L4.7 10H1.3L0 8.7V6z',), '9': ('.8 10H4.6L6 8.6V1.4L4.6 0H1.4L0 1.4V4.2L1.4 5.6H6',), 'V': ('0 0L3 10L6 0',),
         'K': ('0 0V10M6 0L0 6M2.2 4L6 10',), 'M': ('0 10V0L3.5 5L7 0V10',)}


def number(a, text, cx, cy, h, col, sw=.21):
    """Digits drawn as lines; cy is their middle."""
    import re
    k = h / 10
    wide = {'1': 4}
    adv = [wide.get(c, 6) * k + h * .36 for c in text]
    x = cx - (sum(adv) - h * .36) / 2
    for c, w in zip(text, adv):
        y = cy - h / 2
        d, out, i = GLYPH[c][0], '', 0
        tok = re.findall(r'[MLHVz]|-?\d*\.?\d+', 'M' + d)
        while i < len(tok):
            t = tok[i]
            if t in 'ML':
                out += '%s%.2f %.2f' % (t, x + float(tok[i + 1]) * k, y + float(tok[i + 2]) * k)
                i += 3
            elif t == 'H':
                out += 'H%.2f' % (x + float(tok[i + 1]) * k)
                i += 2
            elif t == 'V':
                out += 'V%.2f' % (y + float(tok[i + 1]) * k)
                i += 2
            else:
                out += t
                i += 1
        a.s(out, col, h * sw)
        x += w
    return a


# ======== families: a plate says what kind of thing it is, the sign on it says which
def grey(svg, dark=.5):
    """The same picture, greyed out."""
    import re

    def f(m):
        c = m.group(0)
        r, g, b = [int(c[i:i + 2], 16) for i in (1, 3, 5)]
        v = (r * .35 + g * .5 + b * .15) / 255
        return hexc(mix(mix('#1c2940', '#9fb0c8', v), '#3b4c68', dark * .5))
    return re.sub(r'#[0-9a-f]{6}', f, svg)


def square(c1, c2, edge):                                # research: a blueprint sheet
    def f(a):
        a.p(plate(2, 2, 28, 28, 5), edge).p(plate(3, 3, 26, 26, 4.6), a.g((c1, c2), 3, 29))
        for v in (9.5, 16, 22.5):
            a.p('M%g 3H%gV29H%gzM3 %gH29V%gH3z' % (v - .25, v + .25, v - .25, v - .25, v + .25), '#ffffff', .13)
    return f


def disc(c1, c2):                                        # the commander's skills: a brass medal
    def f(a):
        a.c(16, 16, 14.4, a.g('brass', 2, 30)).c(16, 16, 12.2, SHADE, .7).c(16, 16, 11.8, a.rad([(0, c1), (1, c2)], 13, 12, 15))
    return f


def ticking(a):                                          # a status: a dial that runs down
    a.c(16, 16, 14.4, a.g(('#1a2944', '#304a76'), 2, 30))
    a.s('M16 3.6C22.9 3.6 28.4 9.1 28.4 16C28.4 22.9 22.9 28.4 16 28.4C9.1 28.4 3.6 22.9 3.6 16', '#ffb650', 2.4)
    a.c(16, 16, 10.9, a.g(('#4f6f9f', '#263b60'), 5, 27))


BLUE, RUST = ('#5a86c9', '#2c4a83'), ('#d07a5c', '#87352a')


def tech(sign, small=None, c=BLUE):
    q = [(square(*c, '#a9c4ea' if c is BLUE else '#f0b59a'), 0, 0, 32), (sign, 4.4, 4.4, 23.2)]
    return pic(*q + ([(small, 17, 17, 15)] if small else []))


def locked():
    """Lies over a research sheet that is out of reach."""
    s = Sign()
    s.p(plate(.8, .8, 30.4, 30.4, 5.4), '#0b1425', .62)
    return pic((s.svg(), 0, 0, 32), (lock, 15, 13.4, 16.6))


def skill(sign, small=None, c=BLUE):
    return pic(*[(disc(*c), 0, 0, 32), (sign, 6, 5.6, 20)] + ([(small, 17.4, 17.4, 14.6)] if small else []))


def status(sign, small=None):
    return pic(*[(ticking, 0, 0, 32), (sign, 6.8, 6.8, 18.4)] + ([(small, 18, 18, 14)] if small else []))


def boost(sign, n):
    """An item that starts a status: the sign, a green arrow, n pips for its length."""
    def pips(a):
        for i in range(n):
            a.c(6 + i * 8.4, 26, 3, a.g('brass', 23, 29))
    return pic((sign, 1, 0, 26), (up, 16.4, 10.6, 15.6), (pips, 0, 4, 28))


def face(kind):
    """A square button: 'on' steel, 'go' brass, 'hot' red, 'off' dead."""
    t, b, edge, lo = dict(on=('#56779f', '#2c446f', BRASS, '#1a2945'), go=('#f8d283', '#d89a3d', '#fff1c6', '#8d5a20'), hot=('#dc6a50', '#962f24', '#ffd0a0', '#5d1a14'),
                          off=('#3a4961', '#2b384e', '#4b5c78', '#1d2738'))[kind]

    def f(a):
        a.p(plate(1, 1, 30, 30, 5), lo).p(plate(1, 1, 30, 28, 5), edge).p(plate(2, 2, 28, 26.4, 4.6), a.g((t, b), 2, 29))
    return f


def btn(sign, kind='on', z=21):
    t = pic((face(kind), 0, 0, 32), (sign, 16 - z / 2, 15.2 - z / 2, z))
    return grey(t) if kind == 'off' else t


def marker(sign):
    """A speech bubble over a building."""
    return pic((frames()['bubble'], 0, 0, 26), (sign, 4, 2.6, 18), w=26, h=30)


def two_of(f, g, x=0, y=0, z=24, x2=15, y2=14, z2=17):
    return pic((f, x, y, z), (g, x2, y2, z2))


def vip(n):
    def f(a):
        c = ('#8fa5c6', '#52678a') if n == 0 else ('#ffe6ac', '#d89a3d') if n < 7 else ('#ffd0a0', '#cf5a35')
        a.p(plate(1.3, 5.3, 29.4, 21.4, 5), a.g(('#fff1c6', '#8d5a20') if n else ('#c9d6e8', '#34435c'), 5, 27)).p(plate(2.6, 6.6, 26.8, 18.4, 4.4), a.g(c, 6, 25))
        number(a, 'V' + str(n), 16, 15.9, 10.6 if n < 10 else 8.6, '#3a2509' if n else '#16243d', .24)
    return pic((f, 0, -5, 32), w=32, h=22)


def place(n):
    def f(a):
        a.p(plate(3, 3, 26, 26, 6), a.g('brass', 3, 29)).p(plate(5, 5, 22, 22, 5), a.g('navy', 5, 27))
        number(a, str(n), 16, 16, 13, '#fff0cc', .24)
    return draw(f)


def cell(hit):
    def f(a):
        a.p(plate(2, 2, 28, 28, 5), a.g(('#ff9a80', '#8f2a20') if hit else ('#6f8fbf', '#223452'), 2, 30)).p(plate(3.4, 3.4, 25.2, 25.2, 4.4), a.g(('#8c3a30', '#5a1d18') if hit else ('#2c4268', '#1c2c49'), 3, 29))
    return pic((f, 0, 0, 32), (tank, 5, 6, 22), *([(target, 14.6, 13.6, 16)] if hit else []))


def dome(n):
    """A peace shield over the city; n pips for its length."""
    def f(a):
        a.p('M3 22C3 11 8 3 16 3C24 3 29 11 29 22z', a.g(('#a9f0dc', '#2f9c93'), 3, 22)).p('M5 22C5 12.4 9.4 5 16 5C22.6 5 27 12.4 27 22z', a.g(('#2a7f83', '#1a4a5c'), 5, 22))

    def g(a):
        a.two('M2 21H30V25.4L26.6 29H5.4L2 25.4z', 'brass', False)
        for i in range(n):
            a.c(16 + (i - (n - 1) / 2) * 6.4, 25, 2, '#3a2509')
    s = Sign()
    s.s('M7.4 15C8.4 11 10.4 8.4 13 7', '#e6fff7', 1.7)
    return pic((f, 0, 0, 32), (tower, 8, 6.4, 16), (s.svg(), 0, 0, 32), (g, 0, 0, 32))


def pack(sign, amount, n):
    """A crate of n pieces with the amount on it, so that nobody takes it for a single piece."""
    def crate(a):
        a.p('M1.6 16H30.4L28.8 30.4H3.2z', a.g('navy' if 'M' in amount else ('#b9814d', '#7c4f2b'), 16, 31)).p('M1.2 15H30.8V18.4H1.2z', a.g('brass', 15, 19))
        number(a, amount, 16, 24.2, 7.2, '#fff3dc', .25)
    at = {1: ((5.6, -1.4, 21),), 2: ((1, -.6, 18), (13, -.6, 18)), 3: ((8, -1.4, 16), (.6, 2, 17), (14.4, 2, 17))}[n]
    return pic(*[(sign, x, y, z) for x, y, z in at], (crate, 0, 0, 32))


def gems(*at):
    return pic(*[(diamond, x, y, z) for x, y, z in at])


def diamond(a):
    a.p('M9 6H23L28.5 13L16 28L3.5 13z', '#49c3ea')
    a.p('M9 6L3.5 13H11z', '#b9f1ff').p('M9 6H16L11 13z', '#e9fcff').p('M16 6L21 13H11z', '#8fe4fb').p('M16 6H23L21 13z', '#5fd0ee').p('M23 6L28.5 13H21z', '#3aa9d6')
    a.p('M3.5 13H11L16 28z', '#8fe4fb').p('M11 13H21L16 28z', '#49bfe8').p('M21 13H28.5L16 28z', '#2386bb')


def tub(rich):
    def f(a):
        a.two('M2.6 16.4H29.4L27.4 29H4.6z', 'navy' if rich else 'wood', 16, .24).p('M2.2 15.4H29.8V19H2.2z', a.g('brass' if rich else 'steel', 15, 19))
        a.p('M6.6 19H10L10.6 29H7.6zM25.4 19H22L21.4 29H24.4z', a.g('brass' if rich else 'steel', 19, 29))
        if rich:
            a.p(poly(star(16, 24, 4)), '#ffe2a0')
    at = ((9.6, -.8, 13), (2, 4.4, 14), (16.4, 4.4, 14), (9.2, 6.6, 14)) if rich else ((3.4, 4.6, 14), (15, 4.6, 14), (9.2, 6.6, 14))
    return pic(*[(diamond, x, y, z) for x, y, z in at] + [(f, 0, 0, 32)])


def medal(sign, c=('#ffe7a8', '#c98a35'), rib='red'):
    def f(a):
        a.p('M7.4 2.6H14.6L17.4 13L11.4 15z', a.g(rib, 2, 15)).p('M24.6 2.6H17.4L14.6 13L20.6 15z', C[rib][0])
        a.c(16, 19.6, 10.2, a.g(c, 9, 30)).c(16, 19.6, 8, a.g((c[1], c[0]), 11, 28))
    return pic((f, 0, 0, 32), (sign, 8.6, 12, 15))


def nostar(a):
    a.p(poly(star(16, 17, 13)), '#fff3cd')


def bigstar(on=True):
    def f(a):
        pts, q = star(32, 34, 28), star(32, 34, 20)
        for i in range(10):
            a.p('M32 34L%.1f %.1fL%.1f %.1fz' % (pts[i] + pts[(i + 1) % 10]), ('#ffe9ae', '#d9963a')[i % 2 == 0], stroke='#b87d30', sw=.5)
        for i in range(10):
            a.p('M32 34L%.1f %.1fL%.1f %.1fz' % (q[i] + q[(i + 1) % 10]), ('#fff7dd', '#f2bb5c')[i % 2 == 0])
    s = Sign(64, 64)
    f(s)
    return s.svg(4) if on else grey(s.svg(4), .9)


def sheet(a):                                            # a blueprint, half unrolled
    a.p('M4 8H25V28H4z', a.g(('#5f93d8', '#2d549a'), 8, 28)).s('M8 13H20M8 17H14V23.4H20V17H14M8 20.4H11', '#cfe2fb', 1.3)
    a.two('M6.4 3.4H28.6V9.6H6.4C2.6 9.6 2.6 3.4 6.4 3.4z', ('#a9c9f3', '#4c77b8'), False).c(28, 6.5, 2.4, '#24437c')


def baton(a):
    a.two('M24.6 3.4L28.6 7.4L8.4 27.6L4.4 23.6z', 'red', (29, 3, 6, 26)).p('M22.4 5.6L26.4 9.6L28.6 7.4L24.6 3.4zM4.4 23.6L8.4 27.6L10.8 25.2L6.8 21.2zM13.4 14.6L17.4 18.6L19.4 16.6L15.4 12.6z', a.g('brass', 3, 28))
    a.p(poly(star(23, 22.4, 6.4)), a.g('gold', 16, 29))


def plate_name(a):
    a.two('M3 7H29V25H3z', 'brass', 16, .16).p('M5.6 9.6H26.4V22.4H5.6z', a.g('navy', 9, 23)).s('M9 14H19M9 18H15.4', '#f6ead0', 1.9)


def frame_pic(a):
    a.p(plate(4, 3, 24, 26, 3), a.g('brass', 3, 29)).p('M7 6H25V26H7z', a.g(('#b4cae6', '#5c7db0'), 6, 26)).p('M9 26C9 21 12 19.6 16 19.6C20 19.6 23 21 23 26z', a.g('navy', 19, 26)).c(16, 14.4, 4.4, '#f0c69c')


def flag_on(c='navy'):
    def f(a):
        a.two('M7 4H27L23 11.6L27 19.4H7z', c, False).p('M7 11.6H23L27 19.4H7z', SHADE, .24).p('M4.6 2.6H8V29.4H4.6z', a.g('brass', 2, 29))
        a.p(poly(star(15, 11.8, 4.6)), '#ffe2a0')
    return f


def globe(a):
    a.c(16, 16, 13, a.rad([(0, '#8fdcec'), (.6, '#3a93b8'), (1, '#1f5a84')], 12, 11, 20))
    a.p('M8 7.6C11 5 14 4.6 16.5 5C18 7.2 15.5 8.2 16 10.4C14.5 13 11.5 12 10.5 14.5C8.5 16 6.5 13.5 4.6 13.5C5 11 6 9.2 8 7.6z', '#a9cf6b').p('M19 13.5C22 11.5 25 12.5 28 14.5C28 19 25.8 23.2 22.5 25.4C20.5 23.5 21.5 21 19.5 19.5C17.5 18 17 15.3 19 13.5z', '#8bb653').p('M10 20C12 19.5 14 21.5 13.5 24.4C12.5 26 11 26 9.2 24.8C8.2 23 8.7 20.8 10 20z', '#a9cf6b')


def letter_i(a):
    a.c(16, 16, 12.8, a.g('navy', 3, 29)).c(16, 9.6, 2.3, '#fff0cc').p('M12.6 13.4H18V22H20V24.6H12V22H14V16H12.6z', '#fff0cc')


def no_entry(a):
    a.c(16, 16, 13.4, a.g('red', 3, 29)).p('M7.6 13.2H24.4V18.8H7.6z', '#fff6ea')


def calendar(a):
    a.two('M4 6H28V28.6H4z', 'cream', False).p('M4 6H28V12.4H4z', a.g('red', 6, 12)).p('M9 3H12V9H9zM20 3H23V9H20z', a.g('steel', 3, 9))
    a.p('M8 15.4H12V19.4H8zM14 15.4H18V19.4H14zM20 15.4H24V19.4H20zM8 21.4H12V25.4H8z', '#9fb0c8').p('M14 21.4H18V25.4H14z', '#ea8526')


def gift(a):
    a.two('M5 13H27V28.6H5z', 'red', 16, .24).p('M13.6 13H18.4V28.6H13.6z', a.g('brass', 13, 29)).two('M3.4 8.6H28.6V14H3.4z', 'red', 16, .18).p('M13.2 8.6H18.8V14H13.2z', a.g('brass', 8, 14))
    a.s('M16 8C13 2.6 8 3.4 8.6 6.4C9 8.2 13 8.4 16 8C19 8.4 23 8.2 23.4 6.4C24 3.4 19 2.6 16 8', '#f0b65a', 2.2)


def guild_flag():
    """The guild's own banner, 64 x 80, for its hall."""
    a = Sign(64, 80)
    a.two('M9 8H55V66L32 76L9 66z', 'brass', 32, .2).two('M12 8H52V63.6L32 72.4L12 63.6z', ('#5f84c6', '#28407a'), 32, .3)
    a.p('M12 14H52V17H12zM12 54.6L32 63.4L52 54.6V57.8L32 66.6L12 57.8z', a.g('brass', 14, 66))
    a.two('M5 3H59V9H5z', 'brass', 32, .2).c(5, 6, 4, a.g('brass', 2, 10)).c(59, 6, 4, a.g('brass', 2, 10))
    t = pic((a.svg(3), 0, 0, 64), (won, 13, 16, 38), w=64, h=80)
    return t


def hand_bag(a):
    a.two('M4 9.6H28V28H4z', 'wood', 16, .24).s('M11 9.6V6.4C11 5 12 4.4 13 4.4H19C20 4.4 21 5 21 6.4V9.6', '#8d5d33', 2.6).p('M4 14.6H28V17.6H4z', SHADE, .3).p('M13 13H19V20H13z', a.g('brass', 13, 20))


# ======== the catalogue: sprite name -> picture
def catalogue():
    import models as M
    o = {}
    sol = solid
    iron, oil, silicon, gold = [sol(f(), 32) for f in (U.iron, U.oil, U.silicon, U.gold)]
    res = dict(iron=iron, oil=oil, silicon=silicon, gold=gold)
    crate = sol(U.crate(), 32)
    # -- resources, scores, medals, marks
    o.update(oreicon=iron, oilicon=oil, siliconicon=silicon, goldicon=gold, diamond_icon=I['diamond'])
    o['medal'] = medal(nostar)
    o['dragon_medal'] = medal(dragon, ('#ffe7a8', '#c98a35'), 'navy')
    o.update(exp=draw(book), draw_point=draw(ticket), champion_score=draw(cup), grail=draw(lambda a: cup(a, True)))
    o.update(star_active=I['star'], star_half=I['star_half'], star_black=I['star_off'], ok_icon=I['ok'], nook_icon=I['no'], duihao=I['ok'], xhao=I['no'])
    o['bigstar_active'], o['bigstar_black'] = bigstar(), bigstar(False)
    prop = dict(atk=sword, crit=burst, resist=helmet, avoid=wing, accurate=target)
    o['def_icon'] = draw(shield)
    for k, f in prop.items():
        o[k + '_icon'] = draw(f)
    # -- buildings: the city's own pictures under the names of the tables
    for n, s in dict(castle=B.castle(2), barrack=B.barracks(), mechplant=B.plant(), steelfactory=B.steelworks(), oilrefinery=B.refinery(), siliconrefinery=B.silicon_works(),
                     citywall=M.citywall()).items():
        o[n] = slim(s.svg())
    # -- items; the amounts on the packs are those in item.txt
    for r, sign in res.items():
        for k, (amount, n) in enumerate((('10K', 1), ('30K', 2), ('150K', 3), ('2M', 2), ('6M', 3)), 1):
            o['item_%s_%d' % (r, k)] = pack(sign, amount, n)
    for k in (1, 2, 3):
        o['item_speed_%d' % k] = draw(fast(k))
        o['item_peace_%d' % k] = dome(k)
    signs = dict(iron=iron, oil=oil, silicon=silicon, gold=gold, attack=sword, defence=shield, march=lorry, collect=pick, build=wrench, train=tank, exp=book)
    for n, f in signs.items():
        for k in (1, 2):
            o['item_boost_%s_%d' % (n, k)] = boost(f, k)
        o['status_' + n] = status(f)
    o['status_peace'] = status(tower, shield)
    o['status_no_chat'], o['status_no_mail'], o['status_no_support'] = status(bubble, no_entry), status(envelope, no_entry), status(question, no_entry)
    for n, a in dict(wood=('#8a6038', 'steel'), steel=('steel', 'navy'), navy=('navy', 'brass'), red=('red', 'brass')).items():
        o['item_chest_' + n] = sol(M.chest(*a))
    o['item_chest_random'] = pic((sol(M.chest('#6d57a8', 'brass')), 0, 0, 30), (question, 16, 15.4, 16))
    o['item_chest_troops'] = pic((sol(M.chest('olive', 'steel')), 0, 0, 30), (rank(2, 'brass'), 17, 14.4, 15.6))
    o['item_gift'] = draw(gift)
    o['item_move_random'], o['item_move'] = two_of(maps, dice), two_of(maps, pin('red'), 0, 6, 25, 12.6, 0, 19)
    o['item_rename'], o['item_rename_guild'], o['item_portrait'] = two_of(plate_name, pen, 0, 4, 26), two_of(flag_on(), pen, 0, 0, 26), two_of(frame_pic, pen, 0, 0, 27)
    o['item_medal'], o['item_command'], o['item_draw_point'] = o['medal'], draw(baton), o['draw_point']
    o['item_retry_campaign'], o['item_retry_expedition'] = two_of(flag_on('red'), again), two_of(tent, again)
    o['item_exp_1'], o['item_exp_2'] = pack(book, '500', 1), pack(book, '5K', 2)
    o['item_egg'], o['item_egg_gold'] = draw(egg), draw(egg_gold)
    o['item_blueprint'], o['item_crystal'], o['item_cube'], o['item_chip'], o['item_energy'] = draw(sheet), draw(crystals), sol(M.cube()), sol(M.board()), draw(battery)
    # -- equipment; 0 = the empty slot
    for g, f in M.GEAR.items():
        for q in (1, 2, 3):
            o['equip_%s_%d' % (g, q)] = sol(f(q))
        o[g + '0'] = sol(f(1), ghost=('#2b4068', '#6987b8'))
    # -- research, skills, the fleet
    for n in ('iron', 'oil', 'silicon', 'gold'):
        o['tech_' + n] = tech(signs[n])
    o.update(tech_storage=tech(crate), tech_build=tech(wrench), tech_march=tech(lorry), tech_collect=tech(pick), tech_no=locked())
    for k, n in ((1, 'tank'), (2, 'gun'), (3, 'jet'), (4, 'rocket')):
        for w, m, c in (('attack', sword, RUST), ('defence', shield, BLUE)):
            o['tech_%s_%s' % (n, w)], o['skill_%s_%s' % (n, w)] = tech(ARMS[k], m, c), skill(ARMS[k], m, c)
    o['skill_command'] = skill(baton, None, ('#7a65b8', '#40306f'))
    o['tech_ship_missile'], o['tech_ship_gun'] = [tech(sol(M.warship(k))) for k in ('missile', 'gun')]
    # -- main screen
    # The button that changes the view is named after where the player is, but shows where it leads.
    o['maincity_btn'] = sol(M.farm())
    o['farm_btn'], o['world_btn'] = draw(globe), sol(M.post(9))
    o['laba'], o['lianmengtishi'] = draw(horn), two_of(I['guild'], mark, 0, 0, 27, 16, 14, 16)
    o['add'], o['add_black'] = btn(plus, 'on', 20), btn(plus, 'off', 20)
    o['build_btn'], o['build_btn_black'] = btn(I['build'], 'on'), btn(I['build'], 'off')
    o.update(prompt=marker(tent), prompt_battle=marker(swords), prompt_full=marker(two_people))
    for n, d in (('truck1', 'ul'), ('truck2', 'dr'), ('truck3', 'ur'), ('truck4', 'dl')):
        o[n] = M.truck(d).svg(48, 40, 24, 24)
    for n, d in (('jp1', 'ul'), ('jp2', 'dl')):
        o[n] = M.jeep(d).svg(48, 40, 24, 24)
    # -- mail, chat, guild, friends
    o['mail_unread'], o['mail_read'] = I['mail'], draw(envelope)
    o['private_chanel'], o['guild_chanel'], o['all_chanel'] = [pic((lambda a, c=c: bubble(a, c), 0, 0, 32), (f, 7.4, 4.6, 17)) for f, c in ((person, 'violet'), (flag_on(), 'green'), (globe, 'cream'))]
    for n in range(11):
        o['vip_%d' % n] = vip(n)
    o['chief_icon'], o['deputy_icon'], o['member_icon'] = draw(crown), draw(rank(3, 'brass')), draw(rank(1, 'steel'))
    o['goods'], o['guild_flag'] = sol(M.goods()), guild_flag()
    for n, f in dict(write_mail_btn=I['mail'], forward_btn=arrow, attack_btn=swords, bt_attack_btn=swords).items():
        o[n], o[n + '_black'] = btn(f, 'hot' if 'attack' in n else 'on'), btn(f, 'off')
    # -- marches and war
    o['march_go'], o['march_return'], o['march_assist'] = two_of(tank, arrow, 0, 0, 27), two_of(tank, back, 0, 0, 27), two_of(tank, guard, 0, 0, 27)
    o['march_siege'], o['march_collect'], o['collect_crystal'] = two_of(tower, flame, 0, 0, 27), two_of(crate, pick), two_of(crystals, pick, 0, 0, 26)
    o['march_defense'], o['march_bt'] = two_of(tower, shield, 0, 0, 27), draw(tent)
    o['defense_icon'], o['siege_icon'] = two_of(shield, sword, 0, 0, 27, 12, 11, 20), two_of(tower, mark, 0, 0, 27)
    o['formation_icon'] = draw(lambda a: [a.p(plate(x, y, 11.4, 7.6, 2), a.g(('#6d8fc2', '#3a5588'), y, y + 8)) for x in (4, 16.8) for y in (3.4, 12.2, 21)])
    o['defender1'], o['defender2'] = cell(False), cell(True)
    o['res_active'], o['friend_active'], o['enemy_active'] = [pic((pin(c), 0, 0, 32), (f, 8.4, 5.4, 15.2)) for c, f in (('orange', crate), ('green', two_people), ('red', swords))]
    # -- expeditions, stages
    o.update(join_btn=btn(plus, 'on', 20), inbattle_btn=btn(swords, 'off'), deploy_btn=btn(o['formation_icon'], 'on', 20), ready_btn=btn(tick, 'on'), attack_bg=btn(flame, 'hot'),
             player_info_btn=btn(letter_i, 'on', 20), info_icon=draw(letter_i), captain_icon=draw(crown), me_icon=draw(person))
    for n in range(1, 6):
        o['font_%d' % n] = place(n)
        o['stage_icon%d' % n] = sol(M.post(n * 2 - 2))
    # -- store, lottery, events
    for k, c in ((1, '#5876b0'), (2, 'red')):
        o['draw_box%d' % k], o['draw_box%d_open' % k] = sol(M.lucky(c)), sol(M.lucky(c, True))
    heap = [((3, 3, 26),), ((0, 0, 20), (11, 10, 21)), ((6.6, 0, 19), (0, 12, 19), (13, 12.4, 19)), ((7.6, -1, 17), (-.6, 7, 17), (15.4, 7, 17), (7.4, 14, 17.6))]
    for k, n in enumerate((50, 100, 200, 300, 500, 1000)):
        t = gems(*heap[k]) if k < 4 else tub(k == 5)
        o['recharge_%d' % n] = o['recharge_%d' % (k + 1)] = t
    o.update(event_first_purchase=draw(gift), event_total_purchase=two_of(gift, diamond, 0, 0, 27), event_championship=draw(cup), event_arena=draw(swords), event_expedition=draw(tent), event_achievement=draw(won),
             event_universal=draw(calendar), event_grail=o['grail'], event_development=two_of(gear, up), event_crystal=draw(crystals), event_dragon=draw(dragon), event_summon=draw(egg_gold))
    o.update(quest_build=draw(wrench), quest_train=draw(tank), quest_fight=draw(swords), quest_collect=draw(pick), quest_research=I['research'], quest_city=draw(tower), quest_daily=draw(calendar))
    o.update(tab_bag=draw(hand_bag), tab_members=draw(two_people))
    # -- frames under the game's names (slices of 8)
    F = frames()
    o.update(button1=F['button'], button2=F['button_second'], button7=F['button_second'], button7_active=F['button_disable'], server_select=F['row'], bg3=F['row'])
    o['sliced_bg2'] = F['row'].replace('#2c4268', '#4a4430').replace('#1e3050', '#2c2a26').replace('#5d7cab', '#b98f4c').replace('#31486f', '#6a5634')
    return o


if __name__ == '__main__':
    want = sys.argv[1:]
    for n, t in catalogue().items():
        if not want or n in want:
            open(os.path.join(OUT, n + '.svg'), 'w').write(t)
