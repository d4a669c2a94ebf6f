#!/usr/bin/env python3
"""Draws the badges of clubs and the faces of their members: content/ui/avatar/club/N.svg and member/N.svg.

A badge is a shield with a ground, a pattern and a sign; a face is an animal put together from ears, fur and marks."""
import os
import re

from command_line import command_line

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'ui', 'avatar')


def save(folder, number, body):
    os.makedirs(f'{OUT}/{folder}', exist_ok=True)
    with open(f'{OUT}/{folder}/{number}.svg', 'w', encoding='utf8') as file:
        file.write(f'<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256">\n{body}\n</svg>\n')


def shade(color, factor):
    parts = [int(color[i:i + 2], 16) for i in (1, 3, 5)]
    return '#' + ''.join(f'{max(0, min(255, round(p * factor if factor < 1 else p + (255 - p) * (factor - 1)))):02x}' for p in parts)


# ---------------------------------------------------------------------------------------------------------- clubs

SHIELDS = ['M128 14 C164 34 200 38 232 36 C238 122 208 196 128 244 C48 196 18 122 24 36 C56 38 92 34 128 14 Z',
           'M28 30 Q128 8 228 30 L228 132 Q222 206 128 246 Q34 206 28 132 Z',
           'M128 10 L226 50 L226 150 Q210 210 128 246 Q46 210 30 150 L30 50 Z']
INNER = 'translate(128 128) scale(.84) translate(-128 -128)'

SIGNS = {
    'star': '<path d="M128 62 L147 104 L193 109 L158 140 L168 185 L128 161 L88 185 L98 140 L63 109 L109 104 Z" fill="{i}"/>',
    'book': '<path d="M126 92 Q96 74 60 82 V168 Q96 160 126 178 Z M130 92 Q160 74 196 82 V168 Q160 160 130 178 Z" fill="{i}"/>'
            '<path d="M74 104 Q96 100 114 108 M74 126 Q96 122 114 130 M182 104 Q160 100 142 108 M182 126 Q160 122 142 130" stroke="{g}" stroke-width="7" fill="none" stroke-linecap="round"/>',
    'moon': '<path d="M148 62 A68 68 0 1 0 194 156 A56 56 0 0 1 148 62 Z" fill="{i}"/><circle cx="176" cy="94" r="9" fill="{i}"/><circle cx="196" cy="122" r="6" fill="{i}"/>',
    'feather': '<path d="M186 62 Q92 74 84 158 L70 190 L82 194 L96 166 Q176 160 186 62 Z" fill="{i}"/><path d="M92 160 Q130 116 168 84" stroke="{g}" stroke-width="7" fill="none" stroke-linecap="round"/>',
    'cup': '<path d="M66 98 H170 V136 Q168 178 118 178 Q68 178 66 136 Z" fill="{i}"/><path d="M170 108 Q202 106 196 134 Q190 154 164 154" fill="none" stroke="{i}" stroke-width="12"/>'
           '<path d="M98 84 Q90 72 98 62 M124 84 Q116 72 124 62 M150 84 Q142 72 150 62" stroke="{i}" stroke-width="8" fill="none" stroke-linecap="round"/>',
    'boat': '<path d="M58 142 H198 L178 180 H82 Z" fill="{i}"/><path d="M122 58 V132 H70 Z" fill="{i}"/><path d="M134 74 V132 H182 Z" fill="{i}"/>',
    'tree': '<path d="M128 56 L176 116 H156 L190 164 H66 L100 116 H80 Z" fill="{i}"/><rect x="117" y="160" width="22" height="30" rx="5" fill="{i}"/>',
    'sun': '<circle cx="128" cy="124" r="36" fill="{i}"/>' + ''.join(
        f'<rect x="121" y="56" width="14" height="24" rx="7" fill="{{i}}" transform="rotate({a} 128 124)"/>' for a in range(0, 360, 45)),
    'letter': '<path d="M128 62 L182 184 H152 L143 160 H113 L104 184 H74 Z M128 114 L121 138 H135 Z" fill="{i}" fill-rule="evenodd"/>',
    'heart': '<path d="M128 184 C60 140 58 84 96 78 C114 76 124 88 128 98 C132 88 142 76 160 78 C198 84 196 140 128 184 Z" fill="{i}"/>',
    'bolt': '<path d="M142 54 L78 138 H120 L108 196 L180 106 H136 Z" fill="{i}"/>',
    'crown': '<path d="M64 92 L98 122 L128 74 L158 122 L192 92 L180 166 H76 Z" fill="{i}"/><rect x="76" y="174" width="104" height="14" rx="7" fill="{i}"/>',
}
# Each pattern is the side of the shield between two parallel lines: a direction, and how far along it they lie from the middle.
PATTERNS = [None, ((1, 0), -24, 24), ((1, 0), -128, 0), ((0.7071, 0.7071), -26, 26)]
GROUNDS = [('#3f7cc4', '#ffffff'), ('#c4503f', '#fff0cf'), ('#3f9a68', '#ffffff'), ('#7a57b8', '#ffe28a'), ('#e08a2c', '#fffaf0'),
           ('#2e8f9c', '#fff3c4'), ('#4a5578', '#ffd976'), ('#cf5b8c', '#ffffff')]


def outline(path, steps=10):
    """The corners of a shield whose curves are cut into short lines."""
    corners = []
    for command, numbers in re.findall(r'([MLVCQ])([^A-Z]*)', path):
        values = [float(value) for value in numbers.split()]
        if command == 'V':
            values = [corners[-1][0], *values]
        points = list(zip(values[::2], values[1::2]))
        per_piece = {'C': 3, 'Q': 2}.get(command, 1)
        for first in range(0, len(points), per_piece):
            bend = [*corners[-1:], *points[first:first + per_piece]]
            if per_piece == 1:
                corners.append(bend[-1])
                continue
            for step in range(1, steps + 1):
                level = bend
                while len(level) > 1:
                    level = [tuple(p + (q - p) * step / steps for p, q in zip(a, b)) for a, b in zip(level, level[1:])]
                corners.append(level[0])
    return corners


def cut(corners, direction, limit):
    """What lies up to a line across the direction."""
    kept = []
    for (ax, ay), (bx, by) in zip(corners, corners[1:] + corners[:1]):
        a, b = (x * direction[0] + y * direction[1] - limit for x, y in ((ax, ay), (bx, by)))
        if a <= 0:
            kept.append((ax, ay))
        if a * b < 0:
            kept.append((ax + (bx - ax) * a / (a - b), ay + (by - ay) * a / (a - b)))
    return kept


def badge(number):
    name = list(SIGNS)[number % len(SIGNS)]
    ground, ink = GROUNDS[(number * 5 + number // 12 * 3) % len(GROUNDS)]
    shape = SHIELDS[(number + number // 12) % 3]
    pattern = PATTERNS[(number * 3 + number // 12) % 4]
    if pattern:  # the renderer knows no clip paths
        (x, y), low, high = pattern
        middle = 128 * (x + y)
        corners = cut(cut(outline(shape), (x, y), middle + high), (-x, -y), -middle - low)
        pattern = (f'<path d="M{" L".join(f"{px:.1f} {py:.1f}" for px, py in corners)} Z" fill="{shade(ground, 0.86)}" '
                   f'transform="{INNER}"/>')
    return (f'<path d="{shape}" fill="{shade(ground, 0.6)}" transform="translate(0 6)"/>\n<path d="{shape}" fill="#f6d98a"/>\n'
            f'<path d="{shape}" fill="{ground}" transform="{INNER}"/>\n{pattern or ""}\n' + SIGNS[name].format(i=ink, g=ground))


# --------------------------------------------------------------------------------------------------------- members

def ears(kind, fur, inner):
    both = {
        'round': ('<circle cx="72" cy="82" r="30" fill="{f}"/><circle cx="72" cy="84" r="17" fill="{i}"/>'),
        'pointed': ('<path d="M52 128 L54 46 Q58 38 68 44 L122 86 Z" fill="{f}"/><path d="M66 104 L68 66 L98 88 Z" fill="{i}"/>'),
        'long': ('<ellipse cx="96" cy="56" rx="20" ry="50" fill="{f}" transform="rotate(-10 96 56)"/>'
                 '<ellipse cx="97" cy="58" rx="10" ry="36" fill="{i}" transform="rotate(-10 96 56)"/>'),
        'floppy': ('<path d="M84 76 Q40 70 38 128 Q40 160 60 156 Q78 130 92 100 Z" fill="{i}"/>'),
        'tufts': ('<path d="M66 116 L58 44 L112 84 Z" fill="{f}"/>'),
        'small': ('<circle cx="66" cy="100" r="20" fill="{f}"/><circle cx="66" cy="102" r="10" fill="{i}"/>'),
    }[kind].format(f=fur, i=inner)
    return both + f'<g transform="translate(256 0) scale(-1 1)">{both}</g>'


EYES = ('<circle cx="98" cy="134" r="{r}" fill="#2c2433"/><circle cx="158" cy="134" r="{r}" fill="#2c2433"/>'
        '<circle cx="101.500" cy="130" r="4" fill="#ffffff"/><circle cx="161.500" cy="130" r="4" fill="#ffffff"/>')
NOSE = '<path d="M118 152 H138 Q140 162 128 166 Q116 162 118 152 Z" fill="{n}"/><path d="M128 166 V174 M128 174 Q120 184 110 178 M128 174 Q136 184 146 178" stroke="{n}" stroke-width="5" fill="none" stroke-linecap="round"/>'
BEAK = '<path d="M108 150 Q128 138 148 150 L128 180 Z" fill="{n}"/>'


def face(ground, fur, inner, muzzle, ear, nose='#3a2b3c', mark='', mouth=NOSE, rings=''):
    light = shade(ground, 1.25)
    return (f'<circle cx="128" cy="132" r="120" fill="{shade(ground, 0.72)}"/>\n<circle cx="128" cy="126" r="120" fill="{ground}"/>\n'
            f'<circle cx="128" cy="126" r="104" fill="{light}"/>\n{ears(ear, fur, inner)}\n'
            f'<ellipse cx="128" cy="140" rx="76" ry="68" fill="{fur}"/>\n{mark}\n{rings}\n'
            f'<ellipse cx="128" cy="168" rx="40" ry="30" fill="{muzzle}"/>\n'
            f'<circle cx="76" cy="160" r="11" fill="#ff8f8f" fill-opacity="0.45"/><circle cx="180" cy="160" r="11" fill="#ff8f8f" fill-opacity="0.45"/>\n'
            + EYES.format(r=11) + '\n' + mouth.format(n=nose))


def patches(color, r=27):
    return f'<ellipse cx="98" cy="136" rx="{r - 4}" ry="{r}" fill="{color}" transform="rotate(20 98 136)"/><ellipse cx="158" cy="136" rx="{r - 4}" ry="{r}" fill="{color}" transform="rotate(-20 158 136)"/>'


def stripes(color):
    return (f'<path d="M128 74 V102 M108 78 L112 100 M148 78 L144 100" stroke="{color}" stroke-width="9" stroke-linecap="round" fill="none"/>'
            f'<path d="M56 140 H74 M58 158 H74 M200 140 H182 M198 158 H182" stroke="{color}" stroke-width="8" stroke-linecap="round" fill="none"/>')


def blaze(color):
    return f'<path d="M112 76 Q128 66 144 76 L138 160 H118 Z" fill="{color}"/>'


BLUE, GREEN, PINK, SAND, LILAC, TEAL = '#7fb4e6', '#8fcb9b', '#f0a3b8', '#f2c879', '#b7a3e3', '#7cc7c4'
MEMBERS = [
    face(TEAL, '#e8853a', '#fbe3c8', '#fff4e6', 'pointed'),                                       # fox
    face(GREEN, '#f7f5f2', '#3a3540', '#ffffff', 'round', rings=patches('#3a3540')).replace('r="30" fill="#f7f5f2"', 'r="30" fill="#3a3540"'),  # panda
    face(PINK, '#b98a5e', '#e7c19a', '#f1dcc0', 'round'),                                         # bear
    face(BLUE, '#f3efe9', '#f5b9c4', '#ffffff', 'long', '#d86f86'),                               # rabbit
    face(SAND, '#8e9aa8', '#f2c4c9', '#e9edf1', 'pointed', mark=stripes('#67717e')),              # cat
    face(LILAC, '#d9a566', '#9a6836', '#fbe9cf', 'floppy'),                                       # dog
    face(GREEN, '#a7b0b8', '#e4c3c7', '#cfd6db', 'round', '#3b3f4a'),                             # koala
    face(BLUE, '#f19a3e', '#ffe0b5', '#fff6e8', 'small', mark=stripes('#5a3a22')),                # tiger
    face(SAND, '#7a5a48', '#a98468', '#e9d0b2', 'tufts', '#e5a02c', mouth=BEAK, rings=patches('#e9d0b2', 30)),  # owl
    face(PINK, '#6f7a86', '#48515c', '#eef1f4', 'small', rings=patches('#39414b')),               # raccoon
    face(TEAL, '#f6b6c0', '#e78b9b', '#ffd9de', 'tufts', '#d66a80'),                              # pig
    face(LILAC, '#e9d7b9', '#c9a777', '#fff7e8', 'small', mark='<circle cx="104" cy="84" r="20" fill="#fffdf6"/><circle cx="128" cy="76" r="22" fill="#fffdf6"/><circle cx="152" cy="84" r="20" fill="#fffdf6"/>'),  # sheep
    face(GREEN, '#6fb35e', '#4f8f43', '#d7efc9', 'small', '#3c6b34'),                             # frog
    face(SAND, '#4b5163', '#f4a640', '#ffffff', 'small', '#f2a03a', mouth=BEAK, rings=patches('#ffffff', 30)),  # penguin
    face(BLUE, '#c98d56', '#f2cfa6', '#fde9cd', 'round', mark=blaze('#fde9cd')),                  # monkey
    face(PINK, '#efe6da', '#c7a58a', '#ffffff', 'floppy', mark='<circle cx="98" cy="132" r="28" fill="#a8744a"/>'),  # spaniel
    face(TEAL, '#5b5f73', '#8a8fa6', '#d9dbe6', 'pointed', mark=blaze('#d9dbe6')),                # wolf
    face(SAND, '#e6b04f', '#a8682c', '#fff0cf', 'round', mark='<circle cx="128" cy="132" r="0" fill="none"/>'),      # lion cub
    face(LILAC, '#8a6f5a', '#c9ad91', '#f0e2cf', 'small', rings=patches('#5f4a3a')),              # sloth
    face(GREEN, '#f3d34a', '#e8a92c', '#fff0a8', 'small', '#ef8a2c', mouth=BEAK),                 # chick
    face(PINK, '#9bb7d4', '#6f8fb2', '#e6f0f8', 'round', '#44566b'),                              # mouse
    face(BLUE, '#2f2b38', '#f28fa5', '#57505f', 'pointed', '#f28fa5').replace('#2c2433', '#e9c94a'),  # black cat
    face(SAND, '#c96b4a', '#f3d9c4', '#fff3e6', 'small', rings=patches('#fff3e6', 24)),           # red panda
    face(TEAL, '#cfa27a', '#f3dcc3', '#fff1e0', 'tufts', mark='<path d="M128 74 Q116 52 96 46 M128 74 Q140 52 160 46" stroke="#7b5a3e" stroke-width="10" fill="none" stroke-linecap="round"/>'),  # deer
    face(LILAC, '#ffffff', '#f3c0d8', '#fdeef5', 'pointed', '#c85f96', mark='<path d="M128 26 L116 84 H140 Z" fill="#ffd35c"/>'),  # unicorn
]

if __name__ == '__main__':
    command_line(__doc__).parse_args()
    for i in range(24):
        save('club', i, badge(i))
    for i, drawn in enumerate(MEMBERS):
        save('member', i, drawn)
