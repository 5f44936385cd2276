"""banners.py - one banner for each event: a coloured sky, and on its right a scene of other pictures.
Run: python3 tools/art/banners.py   (after the pictures that it combines are made; writes into resources/art/)"""
import math
import os
import re
import ui
from iso import hexc, mix
from out import OUT

W, H = 210, 62

# name: the sky's colour, and the pictures from back to front as (name, x, y of the middle, width)
BANNERS = {
    'first_purchase': ('#b8486a', (('recharge_100', 156, 41, 28), ('draw_box2_open', 182, 32, 48))),
    'total_purchase': ('#2f8fb0', (('recharge_300', 156, 41, 28), ('recharge_1000', 182, 32, 48))),
    'championship': ('#b5503c', (('guild_flag', 190, 28, 36), ('soldier1_5', 168, 36, 50))),
    'arena': ('#c07a34', (('soldier3_4', 162, 30, 44), ('soldier2_4', 185, 35, 46))),
    'achievement': ('#4d5fc0', (('bigstar_active', 159, 40, 22), ('bigstar_active', 196, 40, 22), ('bigstar_active', 177.5, 26, 36))),
    'universal': ('#5f9a48', (('market', 174, 22, 108),)),
    'grail': ('#b8963c', (('holycity4', 176, 29, 60),)),
    'development': ('#3f86b8', (('crane', 158, 29, 46), ('castle_3', 179, 31, 60))),
    'crystal': ('#7450b8', (('crystalmine', 176, 27, 62),)),
    'dragon': ('#a8402f', (('dragon_world', 176, 31, 56),)),
    'summon': ('#2c9484', (('dragon_summon', 176, 31, 56),)),
}


def place(a, k, name, x, y, width):
    with open(os.path.join(OUT, name + '.svg')) as f:
        svg = f.read()
    w, h = (float(v) for v in re.search(r'viewBox="0 0 (\S+) ([^"]+)"', svg).groups())
    body = re.sub(r'(id="|url\(#)', r'\1p%d' % k, svg[svg.index('>') + 1:svg.rindex('</svg>')])
    a.defs += re.findall(r'<defs>(.*?)</defs>', body, re.S)
    body = re.sub(r'<defs>.*?</defs>', '', body, flags=re.S)
    s = width / w
    a.o.append('<g transform="translate(%.1f %.1f) scale(%.3f)">%s</g>' % (x - w * s / 2, y - h * s / 2, s, body))


def banner(sky, pictures):
    a = ui.Art(W, H)
    shade = lambda t: hexc(mix(sky, ui.STEEL, t))
    a.cut(0, 0, W, H, 5, ui.INK)
    a.cut(1, 1, W - 2, H - 2, 4.5, a.lin([(0, ui.BRASS), (1, ui.BRASS_LO)]))
    a.cut(2, 2, W - 4, H - 4, 4, a.lin([(0, shade(.9)), (.5, shade(.68)), (1, shade(.05))], 0, 0, W, 0))
    light = a.rad([(0, ui.BRASS_HI, .5), (1, ui.BRASS_HI, 0)], 176, 30, 30)
    rim = lambda t: '%.1f %.1f' % (176 + 28 * math.cos(t), 31 + 28 * math.sin(t))
    for k in range(12):
        a.p('M176 31L%sL%sz' % (rim(k * math.pi / 6), rim((k + .5) * math.pi / 6)), light)
    a.c(176, 31, 28, light)
    a.p('M2 56L60 53L104 55L140 47L172 44L208 48V56L204 60H6z', ui.NIGHT, .35)
    for k, picture in enumerate(pictures):
        place(a, k, *picture)
    return a.svg()


if __name__ == '__main__':
    for name, (sky, pictures) in BANNERS.items():
        with open(os.path.join(OUT, 'banner_%s.svg' % name), 'w') as f:
            f.write(banner(sky, pictures))
