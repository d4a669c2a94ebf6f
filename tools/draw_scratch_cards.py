#!/usr/bin/env python3
"""Draws the five scratch cards into content/ui/picture: of each the cover by which it is chosen (card_NAME) and the
ticket on which it is played (ticket_NAME). Both carry the same emblem on rays. The words and the cells are put on them
by src/games/scratch_cards/play/card_templates.cpp."""
import math
import os

from command_line import command_line

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'ui', 'picture')
GOLD, GOLD_FACE, GOLD_EDGE = '#ffc93c', '#ffdf7a', '#b06a0c'


def placed(x, y, scale, parts, turn=0):
    turned = f' rotate({turn})' if turn else ''
    return f'<g transform="translate({x:g} {y:g}) scale({scale:g}){turned}">{parts}</g>'


def coin(x, y, radius):
    return placed(x, y, radius / 100,
                  f'<circle cy="10" r="100" fill="{GOLD_EDGE}"/><circle r="100" fill="{GOLD}"/>'
                  f'<circle r="74" fill="{GOLD_FACE}"/>'
                  f'<path d="M0 -45V45M26 -22C10 -42 -30 -34 -26 -12C-20 10 30 -6 26 18C20 40 -20 38 -30 20" fill="none" '
                  f'stroke="{GOLD_EDGE}" stroke-width="12" stroke-linecap="round"/>')


def note(x, y, turn):
    return placed(x, y, 1, '<rect x="-180" y="-100" width="360" height="200" rx="14" fill="#1a7541"/>'
                  '<rect x="-172" y="-92" width="344" height="184" rx="9" fill="#58c483"/>'
                  '<rect x="-154" y="-74" width="308" height="148" rx="22" fill="none" stroke="#d5f7e2" stroke-width="6"/>'
                  '<circle r="48" fill="#e6fff0"/><circle cx="-108" r="14" fill="#1a7541"/>'
                  '<circle cx="108" r="14" fill="#1a7541"/>', turn)


def flame(x, y, scale):
    return placed(x, y, scale, '<path d="M0 -96C8 -74 34 -62 34 -34A34 34 0 0 1 -34 -34C-34 -50 -24 -58 -20 -72C-12 -66 -8 -60 -6 '
                  '-52C2 -62 4 -78 0 -96Z" fill="#ffb92e" stroke="#a81d12" stroke-width="3" stroke-linejoin="round"/>'
                  '<path d="M0 -54C6 -44 16 -38 16 -24A16 16 0 0 1 -16 -24C-16 -34 -6 -40 0 -54Z" fill="#fff6c4"/>')


def spark(x, y, size):
    return placed(x, y, size / 10, '<path d="M0 -10Q1.5 -1.5 10 0Q1.5 1.5 0 10Q-1.5 1.5 -10 0Q-1.5 -1.5 0 -10Z" fill="#fff"/>')


# An emblem lies around 0,0 and within 250 units of it.

def path_to_riches():
    left = 'M-215 232C-215 130 50 140 50 84C50 42 -125 50 -125 -14C-125 -54 -60 -62 -24 -84'
    right = 'L34 -84C0 -52 -48 -44 -48 -20C-48 12 190 -6 190 88C190 178 30 176 40 232Z'
    return (f'<path d="{left}{right}" fill="#c98f35" transform="translate(0 14)"/><path d="{left}{right}" fill="#fff0c2"/>'
            '<path d="M-88 220C-84 152 120 160 120 86C120 18 -86 32 -86 -17" fill="none" stroke="#e0a94a" '
            'stroke-width="10" stroke-linecap="round" stroke-dasharray="26 26"/>'
            + coin(-98, -118, 54) + coin(108, -118, 54) + coin(5, -146, 90) + coin(-166, 92, 36) + coin(176, 200, 44)
            + spark(-180, -190, 26) + spark(186, -30, 20))


def hot_cash():
    return (flame(-118, 74, 2.4) + flame(118, 74, 2.4) + flame(0, 70, 3.3) + note(0, 120, -5) + coin(176, 190, 46)
            + spark(-186, -150, 22) + spark(170, -186, 18))


def big_money():
    return (note(0, -30, -24) + note(0, -20, 16) + note(0, 0, -4) + coin(0, 0, 66) + coin(-130, 160, 52)
            + coin(-30, 186, 42) + coin(140, 166, 58) + spark(-170, -180, 26) + spark(60, -206, 18))


def gold_mine():
    return ('<path d="M-232 226C-210 130 -130 120 -80 150C-30 96 70 104 100 150C160 110 222 150 232 226Z" fill="#4a2a0c"/>'
            '<path d="M-100 -190H100L180 -90L0 130L-180 -90Z" fill="#7fe3ff" stroke="#1a86bd" stroke-width="12" '
            'stroke-linejoin="round"/><path d="M-60 -90L0 124L60 -90L0 -184Z" fill="#c4f3ff"/>'
            '<path d="M-172 -90H172M-98 -184L-60 -90L0 120L60 -90L98 -184M0 -184L-60 -90M0 -184L60 -90" fill="none" '
            'stroke="#fff" stroke-width="8" stroke-linejoin="round"/>'
            + coin(-146, 170, 50) + coin(146, 164, 56) + coin(0, 196, 44) + spark(-186, -190, 28) + spark(190, 10, 20))


def devil_dollars():
    horn = '<path d="M-128 -84C-182 -130 -176 -192 -152 -232C-134 -178 -92 -160 -56 -140Z" fill="#ffd6df"/>'
    return (horn + f'<g transform="scale(-1 1)">{horn}</g>'
            '<path d="M30 140C50 236 206 240 212 120" fill="none" stroke="#ffd6df" stroke-width="22" stroke-linecap="round"/>'
            '<path d="M214 56L250 134L212 118L174 132Z" fill="#ffd6df" stroke="#ffd6df" stroke-width="10" '
            'stroke-linejoin="round"/>' + coin(0, 0, 166) + spark(-186, 160, 24))


CARDS = {  # the paper from its top to its bottom, and the emblem
    'PathToRiches': ('#25a871', '#0a5c46', path_to_riches),
    'HotCash': ('#f2682a', '#a81d16', hot_cash),
    'BigMoney': ('#7f6bff', '#331a9e', big_money),
    'GoldMine': ('#c4861f', '#5e360e', gold_mine),
    'DevilDollars': ('#d6336c', '#5c0f2e', devil_dollars),
}


def rays(x, y, left, top, right, bottom, count=18):
    """Wedges from a point, cut off at the sides of a rectangle: pictures can't have masks."""
    def reach(angle):
        dx, dy = math.cos(angle), math.sin(angle)
        way = min(((right if dx > 0 else left) - x) / dx if dx else math.inf,
                  ((bottom if dy > 0 else top) - y) / dy if dy else math.inf)
        return f'L{x + dx * way:.0f} {y + dy * way:.0f}'

    corners = [math.atan2(cy - y, cx - x) % math.tau for cx in (left, right) for cy in (top, bottom)]
    wedges = ''
    for i in range(count):
        start, end = (i + 0.25) * math.tau / count, (i + 0.75) * math.tau / count
        wedges += f'M{x} {y}' + ''.join(map(reach, sorted([start, end] + [a for a in corners if start < a < end]))) + 'Z'
    return f'<path d="{wedges}" fill="#fff" fill-opacity="0.11"/>'


def paper(width, height, light, dark, print_):
    lip = 14
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height + lip}" '
            f'viewBox="0 0 {width} {height + lip}">\n'
            f'<defs><linearGradient id="paper" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0" stop-color="{light}"/>'
            f'<stop offset="1" stop-color="{dark}"/></linearGradient></defs>\n'
            f'<rect y="{lip}" width="{width}" height="{height}" rx="52" fill="#000" fill-opacity="0.35"/>\n'
            f'<rect width="{width}" height="{height}" rx="52" fill="url(#paper)"/>\n' + '\n'.join(print_) +
            f'\n<rect x="18" y="18" width="{width - 36}" height="{height - 36}" rx="36" fill="none" stroke="#fff" '
            'stroke-opacity="0.6" stroke-width="6"/>\n</svg>\n')


def cover(light, dark, emblem):
    return paper(600, 746, light, dark, [
        rays(300, 420, 20, 118, 580, 726),
        '<path d="M20 118V54Q20 20 54 20H546Q580 20 580 54V118Z" fill="#000" fill-opacity="0.2"/>',
        placed(300, 420, 1.04, emblem())])


def ticket(light, dark, emblem):
    return paper(980, 1286, light, dark, [
        rays(184, 150, 20, 20, 960, 280),
        '<path d="M20 280H960V1232Q960 1266 926 1266H54Q20 1266 20 1232Z" fill="#000" fill-opacity="0.24"/>',
        '<path d="M52 280H930" stroke="#fff" stroke-opacity="0.6" stroke-width="6" stroke-linecap="round" '
        'stroke-dasharray="14 18"/>',
        placed(184, 150, 0.46, emblem())])


if __name__ == '__main__':
    command_line(__doc__).parse_args()
    for name, look in CARDS.items():
        for kind, draw in (('card', cover), ('ticket', ticket)):
            with open(os.path.join(FOLDER, f'{kind}_{name}.svg'), 'w') as file:
                file.write(draw(*look))
