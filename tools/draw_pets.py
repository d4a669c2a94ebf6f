#!/usr/bin/env python3
"""Draws the pets of the pet rescue game: content/game/Oakumbry/Pets. A pet is a body, a head and ears of some kind, in
its own colours, with its own marks on them; all look at the player, so that they can run both ways. Each is written
whole, as its portrait, and in pieces below Figures, with the bones that move them."""
import colorsys
import math
import os
import shutil

from command_line import command_line
from pet_figures import PAIRED, figure

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'game', 'Oakumbry', 'Pets')
DARK = '#2b1d22'


def mixed(color, other, share):
    a, b = ([int(each[i:i + 2], 16) for i in (1, 3, 5)] for each in (color, other))
    return '#' + ''.join(f'{round(x + (y - x) * share):02x}' for x, y in zip(a, b))


def line_color(color):
    hue, light, full = colorsys.rgb_to_hls(*(int(color[i:i + 2], 16) / 255 for i in (1, 3, 5)))
    return '#' + ''.join(f'{round(x * 255):02x}' for x in colorsys.hls_to_rgb(hue, light * 0.42, full * 0.7))


def oval(x, y, rx, ry=None, turn=0):
    ry = ry or rx
    turned = f' transform="rotate({turn} {x} {y})"' if turn else ''
    return f'<ellipse cx="{x:g}" cy="{y:g}" rx="{rx:g}" ry="{ry:g}"{turned}'


def path(d):
    return f'<path d="{d}"'


def both(shape, *numbers, **more):
    """The same on either side of the middle."""
    if shape is oval:
        x, *rest = numbers
        turn = more.get('turn', 0)
        return [oval(x, *rest, turn=turn), oval(200 - x, *rest, turn=-turn)]
    return [f'<path d="{numbers[0]}"', f'<path transform="translate(200 0) scale(-1 1)" d="{numbers[0]}"']


class Pet:
    """Piece after piece, from back to front: shapes of one outline first, then what is drawn on them."""

    def __init__(self, fur, line=None):
        self.fur, self.line = fur, line or line_color(fur)
        self.outer, self.inner = [], []
        self.pieces, self.joints = [], {}  # [bone, drawing]; where a bone turns
        self.bone = 'body'

    def on(self, bone, joint=None):
        """What comes from now on is a new layer that moves with this bone."""
        self.layer()
        self.bone = bone
        if joint:
            self.joints[bone] = joint

    def shapes(self, shapes):
        return [shapes] if isinstance(shapes, str) else shapes[:1] if self.bone in PAIRED else shapes

    def add(self, shapes, fill=None):
        for shape in self.shapes(shapes):
            self.outer.append((shape, fill or self.fur))

    def mark(self, shapes, fill, opacity=1, stroke=0):
        for shape in self.shapes(shapes):
            look = (f'fill="none" stroke="{fill}" stroke-width="{stroke}" stroke-linecap="round" stroke-linejoin="round"'
                    if stroke else f'fill="{fill}"')
            clear = f' {"stroke" if stroke else "fill"}-opacity="{opacity}"' if opacity < 1 else ''
            self.inner.append(f'{shape} {look}{clear}/>')

    def layer(self):
        """What comes from now on lies above all that was there, with an outline of its own."""
        drawn = ''.join(f'{shape} fill="{self.line}" stroke="{self.line}" stroke-width="9" stroke-linejoin="round"/>\n'
                        for shape, _ in self.outer)
        drawn += ''.join(f'{shape} fill="{fill}"/>\n' for shape, fill in self.outer)
        drawn += ''.join(each + '\n' for each in self.inner)
        self.outer, self.inner = [], []
        if self.pieces and self.pieces[-1][0] == self.bone:
            self.pieces[-1][1] += drawn
        elif drawn:
            self.pieces.append([self.bone, drawn])

    def portrait(self):
        mirrored = '<g transform="translate(200 0) scale(-1 1)">\n{}</g>\n'
        return ''.join(drawn + (mirrored.format(drawn) if bone in PAIRED else '') for bone, drawn in self.pieces)

    # ------------------------------------------------------------------------------------------------------- pieces
    def body(self, belly=None, feet=None, wide=44):
        self.feet(74, 186, 17, 10, feet)
        self.on('body')
        self.add(oval(100, 152, wide, 38))
        self.mark(oval(100, 160, wide * 0.62, 27), belly or mixed(self.fur, '#ffffff', 0.45))
        self.on('paw')
        self.mark(oval(86, 176, 11, 13), feet or self.fur)
        self.mark(path('M80 178 V186 M87 179 V187'), self.line, 0.5, 2.5)

    def feet(self, x, y, rx, ry, fill=None):
        self.on('foot', (x, y))
        self.add(oval(x, y, rx, ry), fill)

    def ears(self, shapes, fill=None, joint=None):
        self.on('ear', joint)
        self.add(shapes, fill)

    def head(self, rx=62, ry=53, y=86):
        self.on('head')
        self.add(oval(100, y, rx, ry))
        self.mark(oval(100, y - ry * 0.62, rx * 0.55, ry * 0.2), '#ffffff', 0.22)

    def eyes(self, apart=27, y=90, size=10, iris=None):
        self.on('eyes', (100, y))
        if iris:
            self.mark(both(oval, 100 - apart, y, size + 1.5, size + 3), iris)
            self.mark(both(oval, 100 - apart, y, size * 0.62, size * 0.9), DARK)
        else:
            self.mark(both(oval, 100 - apart, y, size, size * 1.18), DARK)
        for x in (100 - apart, 100 + apart):
            self.mark(oval(x - size * 0.3, y - size * 0.42, size * 0.36), '#ffffff')
            self.mark(oval(x + size * 0.32, y + size * 0.4, size * 0.17), '#ffffff', 0.8)
        self.on('head')

    def cheeks(self, apart=43, y=108, color='#ff7d8a'):
        self.mark(both(oval, 100 - apart, y, 10, 6.5), color, 0.42)

    def muzzle(self, color, nose=DARK, y=108, rx=23, ry=17, tongue=False):
        self.mark(oval(100, y + 2, rx, ry), color)
        if tongue:
            self.mark(path(f'M92 {y + 9} Q92 {y + 25} 100 {y + 25} Q108 {y + 25} 108 {y + 9} Z'), '#f2727f')
        self.mark(path(f'M100 {y} V{y + 7} M87 {y + 7} Q94 {y + 14} 100 {y + 7} Q106 {y + 14} 113 {y + 7}'), DARK, 1, 3.4)
        self.mark(path(f'M90 {y - 8} Q100 {y - 13} 110 {y - 8} Q110 {y + 1} 100 {y + 3} Q90 {y + 1} 90 {y - 8} Z'), nose)
        self.mark(oval(97, y - 7, 3.4, 1.8), '#ffffff', 0.55)

    def whiskers(self, y=108):
        self.mark(both(path, f'M58 {y} L30 {y - 5} M58 {y + 7} L32 {y + 11}'), '#ffffff', 0.85, 2.6)

    def tail(self, d, width=17, tip=None):
        self.on('tail', tuple(int(each) for each in d[1:].split()[:2]))
        self.mark(path(d), self.line, 1, width + 9)
        self.mark(path(d), tip or self.fur, 1, width)


EARS = {
    'pointed': ('M45 66 Q34 22 44 14 Q52 10 88 42 Z', 'M52 56 Q45 30 50 27 Q56 26 74 43 Z'),
    'wide': ('M44 74 Q18 22 26 10 Q38 4 88 42 Z', 'M48 60 Q32 28 36 22 Q44 20 74 44 Z'),
    'bat': ('M46 70 Q30 30 44 12 Q60 0 78 42 Z', 'M53 60 Q42 34 50 24 Q60 18 69 46 Z'),
    'small': ('M46 62 Q34 34 46 28 Q62 26 78 42 Z', 'M52 55 Q44 40 50 37 Q60 36 68 44 Z'),
}


def dog(fur, *, ears='floppy', ear=None, muzzle=None, belly=None, tail=True, tongue=False, nose=DARK, feet=None):
    pet = Pet(fur)
    light = muzzle or mixed(fur, '#ffffff', 0.6)
    if tail:
        pet.tail('M138 160 Q172 152 164 122', 18, light if ears == 'pointed' else None)
    pet.body(belly or light, feet)
    if ears != 'floppy':
        pet.ears(both(path, EARS[ears][0]), ear)
        pet.mark(both(path, EARS[ears][1]), mixed(fur, '#f5a3a0', 0.65))
    pet.head()
    return pet, light, tongue, nose, ears, ear


def finish_dog(made, iris=None):
    pet, light, tongue, nose, ears, ear = made
    pet.eyes(iris=iris)
    pet.muzzle(light, nose, tongue=tongue)
    pet.cheeks()
    if ears == 'floppy':
        pet.ears(both(path, 'M52 48 Q22 46 20 88 Q20 122 38 120 Q56 116 54 82 Z'), ear or mixed(pet.fur, pet.line, 0.25),
                 (48, 54))
    return pet


def cat(fur, *, ears='pointed', ear=None, belly=None, muzzle=None, feet=None, tail=None, head=62):
    pet = Pet(fur)
    pet.tail('M140 166 Q180 166 170 118 Q166 104 176 96', 15, tail)
    pet.body(belly, feet)
    pet.ears(both(path, EARS[ears][0]), ear)
    pet.mark(both(path, EARS[ears][1]), '#f7b3b2' if not ear else mixed(ear, '#f7b3b2', 0.35))
    pet.head(rx=head)
    return pet, muzzle or mixed(fur, '#ffffff', 0.6)


def finish_cat(made, iris):
    pet, muzzle = made
    pet.eyes(iris=iris, size=11)
    pet.muzzle(muzzle, '#e98a8f', ry=13, rx=20)
    pet.whiskers()
    pet.cheeks()
    return pet


def small(fur, ear_shape, *, belly=None, inner='#f7b3b2', ear=None, head=62, feet=None, tail=None):
    pet = Pet(fur)
    if tail:
        pet.tail(*tail)
    pet.body(belly, feet)
    pet.ears(ear_shape, ear)
    return pet, inner, head


def face(pet, muzzle, nose='#e98a8f', teeth=False, iris=None, size=11, whiskers=True):
    pet.eyes(iris=iris, size=size)
    if teeth:
        pet.mark('<rect x="93" y="116" width="14" height="13" rx="3"', '#ffffff')
        pet.mark(path('M100 117 V128'), '#c9b8b0', 1, 1.6)
    pet.muzzle(muzzle, nose, ry=13, rx=19)
    if whiskers:
        pet.whiskers()
    pet.cheeks()
    return pet


def bird(body, *, belly, wing, beak='#f2b03b', crest=None, cheek=None, face_patch=None, tail=None):
    pet = Pet(body)
    pet.add(path('M82 168 Q72 196 88 197 L112 197 Q128 196 118 168 Z'), tail or wing)
    pet.on('head', (100, 176))
    if crest:
        pet.add(path('M92 44 Q70 18 78 4 Q94 8 100 28 Q104 6 120 2 Q124 22 110 44 Z'), crest)
        pet.layer()
    pet.add(path('M100 26 Q160 26 158 104 Q158 178 100 180 Q42 178 42 104 Q40 26 100 26 Z'))
    pet.mark(path('M100 118 Q134 118 132 144 Q126 174 100 174 Q74 174 68 144 Q66 118 100 118 Z'), belly)
    if face_patch:
        pet.mark(both(oval, 70, 88, 25, 27), face_patch)
    pet.mark(oval(100, 40, 30, 8), '#ffffff', 0.22)
    pet.eyes(apart=29, y=84, size=10)
    if cheek:
        pet.mark(both(oval, 60, 108, 12, 10), cheek)
    pet.mark(path('M86 90 Q100 78 114 90 Q114 112 100 122 Q86 112 86 90 Z'), line_color(beak))
    pet.mark(path('M89 91 Q100 82 111 91 Q110 108 100 116 Q90 108 89 91 Z'), beak)
    pet.on('wing')
    pet.add(both(path, 'M48 104 Q28 126 42 160 Q62 158 66 132 Q66 110 48 104 Z'), wing)
    pet.mark(both(path, 'M42 132 Q50 140 58 138 M44 146 Q50 150 55 149'), line_color(wing), 0.5, 3)
    pet.feet(84, 190, 13, 7, beak)
    return pet


def fish(color, patches, fin):
    pet = Pet(color, '#5d8fa3')
    pet.add(path('M62 34 Q18 62 18 116 Q18 178 70 190 H130 Q182 178 182 116 Q182 62 138 34 Z'), '#dff5fb')
    pet.mark(path('M27 92 Q64 82 100 92 Q136 102 173 92 Q180 172 128 183 H72 Q20 172 27 92 Z'), '#8fd5ee')
    pet.mark(path('M30 150 Q70 140 100 152 Q140 160 170 148 Q162 178 128 183 H72 Q38 178 30 150 Z'), '#e8cf9a')
    pet.on('tail', (134, 128))
    pet.line = line_color(color)
    pet.add(path('M134 122 Q166 92 168 112 Q160 126 170 146 Q160 156 134 136 Z'), fin)
    pet.on('head', (94, 126))
    pet.add(path('M84 96 Q100 70 122 96 Z'), fin)
    pet.layer()
    pet.add(oval(94, 126, 52, 38))
    for patch in patches[1]:
        pet.mark(patch, patches[0])
    pet.eyes(apart=22, y=120, size=10)
    pet.mark(path('M82 140 Q90 149 99 140'), DARK, 1, 3.6)
    pet.mark([oval(58, 136, 9, 6), oval(122, 136, 9, 6)], '#ff7d8a', 0.45)
    pet.on('body')
    pet.mark([oval(140, 76, 6), oval(150, 62, 4), oval(134, 60, 3)], '#ffffff', 0.85)
    pet.mark(path('M38 66 Q28 92 31 122'), '#ffffff', 0.75, 8)
    pet.mark('<rect x="56" y="24" width="88" height="15" rx="7.5"', '#5d8fa3')
    pet.mark('<rect x="60" y="27" width="80" height="8" rx="4"', '#e9f9fd')
    return pet


def frog(color, belly, iris, see_through=False):
    pet = Pet(color)
    pet.add(both(oval, 52, 170, 25, 19))
    pet.add(oval(100, 154, 50, 36))
    pet.mark(oval(100, 160, 34, 25), belly)
    if see_through:
        pet.mark(path('M100 172 Q82 158 88 149 Q95 143 100 151 Q105 143 112 149 Q118 158 100 172 Z'), '#f0798a', 0.7)
    pet.feet(78, 188, 17, 8)
    pet.on('head')
    pet.add(both(oval, 60, 52, 25))
    pet.add(oval(100, 92, 68, 46))
    pet.mark(path('M58 100 Q100 132 142 100'), DARK, 1, 4)
    pet.mark([oval(94, 88, 2.4, 2), oval(106, 88, 2.4, 2)], pet.line)
    pet.cheeks(apart=50, y=104)
    pet.on('eyes', (100, 52))
    pet.mark(both(oval, 60, 51, 17, 18), '#ffffff')
    pet.mark(both(oval, 61, 52, 13, 14.5), iris)
    pet.mark(both(oval, 61, 53, 8, 10.5), DARK)
    pet.mark([oval(57, 47, 4.4), oval(135, 47, 4.4)], '#ffffff')
    return pet


def lizard(color, belly, marks, iris, spikes=None):
    pet = Pet(color)
    pet.tail('M134 170 Q186 178 178 138 Q172 116 154 128', 16)
    pet.body(belly)
    pet.on('head')
    if spikes:
        pet.add([path(f'M{100 + x - 12} {y + 18} L{100 + x} {y - 12} L{100 + x + 12} {y + 18} Z')
                 for x, y in ((-34, 42), (-12, 32), (12, 32), (34, 42))], spikes)
    pet.layer()
    pet.add(oval(100, 84, 56, 47))
    pet.add(oval(100, 106, 62, 34))
    pet.mark(oval(100, 54, 32, 8), '#ffffff', 0.22)
    pet.mark(oval(100, 118, 46, 20), belly)
    pet.mark(marks, mixed(color, pet.line, 0.45), 0.75)
    pet.eyes(apart=34, y=84, size=12, iris=iris)
    pet.mark(path('M68 112 Q100 134 132 112'), DARK, 1, 4)
    pet.mark([oval(94, 101, 2.4, 2), oval(106, 101, 2.4, 2)], pet.line)
    pet.cheeks(apart=48, y=112)
    return pet


ROUND_EARS = both(oval, 50, 46, 21)
BIG_EARS = both(oval, 44, 46, 31)
HAND = 'M100 36 Q112 60 108 92 Q100 96 92 92 Q88 60 100 36 Z'  # a blaze from the forehead to the nose


def golden():
    return finish_dog(dog('#eebb62', tongue=True))


def frenchie():
    made = dog('#a8a3ab', ears='bat', tail=False, muzzle='#e9e4e6')
    made[0].mark(path(HAND), '#e9e4e6')
    return finish_dog(made)


def yorkie():
    made = dog('#c98d4f', ears='pointed', belly='#5e6678', muzzle='#e7b57c')
    pet = finish_dog(made)
    pet.mark(both(path, 'M50 116 Q58 134 52 146 M62 124 Q68 138 64 148'), '#a96f38', 1, 5)
    pet.layer()
    pet.line = '#8f1f3c'
    pet.add([path('M98 34 L74 20 Q70 34 76 46 Z'), path('M102 34 L126 20 Q130 34 124 46 Z'), oval(100, 35, 8)], '#f0476f')
    return pet


def husky():
    made = dog('#64738a', ears='pointed', muzzle='#f6f8fb', belly='#f6f8fb', feet='#f6f8fb')
    made[0].mark(path('M100 74 Q84 48 62 66 Q40 86 50 112 Q70 138 100 138 Q130 138 150 112 Q160 86 138 66 Q116 48 100 74 Z'), '#f6f8fb')
    return finish_dog(made, '#5cc3f2')


def corgie():
    made = dog('#ec9a4b', ears='wide', muzzle='#fff6ea', belly='#fff6ea', feet='#fff6ea', tongue=True)
    made[0].mark(path(HAND), '#fff6ea')
    return finish_dog(made)


def shiba():
    made = dog('#dd8444', ears='pointed', muzzle='#fff1df', belly='#fff1df')
    made[0].mark(both(oval, 62, 112, 25, 20), '#fff1df')
    made[0].mark(both(oval, 74, 68, 8, 5), '#fff1df')
    return finish_dog(made)


def komondor():
    made = dog('#efe9dc', ear='#e2dac8')
    pet = finish_dog(made)
    pet.on('head')
    locks = [path(f'M{x - 8} 40 Q{x - 11} {end} {x} {end + 5} Q{x + 11} {end} {x + 8} 40 Z')
             for x, end in ((56, 92), (72, 76), (88, 68), (104, 66), (120, 70), (136, 80), (148, 92))]
    pet.add(locks, '#f6f1e6')
    pet.add(path('M44 58 Q52 26 100 26 Q148 26 156 58 Q100 40 44 58 Z'), '#f6f1e6')
    return pet


def fox():
    pet = Pet('#ea6a32')
    pet.tail('M138 168 Q186 160 168 112', 30)
    pet.mark(path('M171 122 Q172 116 168 106'), '#fff4ea', 1, 24)
    pet.body('#fff4ea', '#4a2a2a')
    pet.ears(both(path, EARS['wide'][0]))
    pet.mark(both(path, EARS['wide'][1]), '#4a2a2a')
    pet.head(rx=64, ry=50)
    pet.mark(both(path, 'M40 98 Q70 84 100 112 Q90 134 74 130 Q48 124 40 98 Z'), '#fff4ea')
    pet.eyes()
    pet.muzzle('#fff4ea', rx=17, ry=14)
    pet.cheeks(apart=47)
    return pet


def persian():
    made = cat('#f3e3cd', ears='small', head=66)
    made[0].add(both(path, 'M44 96 Q22 108 28 122 Q38 126 62 128 Z'))
    return finish_cat(made, '#f0a53a')


def coon():
    made = cat('#a3774f', muzzle='#f3e6d6', belly='#f3e6d6')
    made[0].mark(path('M100 38 V62 M84 42 L88 62 M116 42 L112 62'), '#6b4628', 1, 6)
    made[0].mark(both(path, 'M42 84 L56 88 M44 98 L56 99'), '#6b4628', 1, 5)
    return finish_cat(made, '#a8cf4a')


def siamese():
    made = cat('#f1e4d0', ear='#5a4038', feet='#5a4038', tail='#5a4038', muzzle='#7a5a4c')
    made[0].mark(oval(100, 102, 36, 33), '#7a5a4c')
    return finish_cat(made, '#59b8f0')


def ragdoll():
    made = cat('#f7f1ea', ear='#a58f86', tail='#a58f86')
    made[0].mark(both(path, 'M98 46 Q60 40 46 78 Q44 108 74 108 Q94 100 98 46 Z'), '#a58f86', 0.75)
    return finish_cat(made, '#4fa6ee')


def bengal():
    made = cat('#e5a24c', muzzle='#fff0d8', belly='#fff0d8')
    made[0].mark([oval(x, y, 6, 4.4, turn) for x, y, turn in
                  ((100, 46, 0), (80, 50, 30), (120, 50, -30), (50, 82, 60), (150, 82, -60), (48, 102, 80), (152, 102, 100))],
                 '#6f4219')
    return finish_cat(made, '#7ecb58')


def sphynx():
    made = cat('#eebfae', ears='wide', tail='#eebfae')
    made[0].mark(path('M80 50 Q100 58 120 50 M84 60 Q100 67 116 60'), '#c98a78', 1, 3.4)
    return finish_cat(made, '#6fd0c0')


def bunny():
    pet, inner, head = small('#f4eef2', both(path, 'M62 54 Q40 4 58 2 Q80 0 88 44 Z'), tail=('M142 168 L150 164', 24))
    pet.mark(both(path, 'M67 44 Q54 12 62 12 Q74 12 80 42 Z'), inner)
    pet.head(rx=58, ry=50, y=90)
    return face(pet, '#ffffff', teeth=True)


def hamster():
    pet, inner, _ = small('#f0b264', ROUND_EARS, belly='#fff3e0')
    pet.mark(both(oval, 51, 48, 12), inner)
    pet.head(rx=68, ry=52)
    pet.mark(both(oval, 58, 108, 28, 23), '#fff3e0')
    return face(pet, '#fff3e0', whiskers=False)


def mouse():
    pet, inner, _ = small('#b5b3c2', BIG_EARS, tail=('M138 178 Q184 186 176 146', 7, '#f2a9ad'))
    pet.mark(both(oval, 45, 48, 20), inner)
    pet.head(rx=54, ry=48, y=92)
    return face(pet, '#e4e2ea')


def guinea_pig():
    pet, inner, _ = small('#fbf3e8', both(oval, 44, 66, 17, 13, turn=-40), ear='#8a5535')
    pet.head(rx=64, ry=54)
    pet.mark(path('M92 34 Q40 36 38 84 Q42 112 74 110 Q94 92 92 34 Z'), '#d98a43')
    pet.mark(path('M112 34 Q160 38 162 84 Q160 108 130 108 Q110 92 112 34 Z'), '#6d4330')
    return face(pet, '#fffaf2', whiskers=False)


def chinchilla():
    pet, inner, _ = small('#8f95a8', BIG_EARS, belly='#e9ecf3', tail=('M140 166 Q178 160 170 128', 24))
    pet.mark(both(oval, 46, 48, 19), inner)
    pet.head(rx=60, ry=50, y=90)
    return face(pet, '#e9ecf3')


def ferret():
    pet, inner, _ = small('#eddcc2', both(oval, 56, 48, 16), belly='#b3865c', feet='#6e4a36', tail=('M140 168 Q182 168 176 132', 15, '#6e4a36'))
    pet.head(rx=58, ry=50)
    pet.mark(both(oval, 72, 88, 25, 17, turn=-12), '#6e4a36')
    return face(pet, '#fff8ec', nose='#d9777c', whiskers=False, iris='#b3865c', size=9)


def squirrel():
    pet = Pet('#c9703a')
    pet.tail('M134 172 Q190 168 172 104 Q166 76 184 62', 34)
    pet.body('#fde9d2')
    pet.ears(both(path, 'M56 58 Q44 20 54 14 Q68 16 82 42 Z'))
    pet.head(rx=58, ry=50, y=88)
    pet.mark(both(oval, 62, 110, 21, 17), '#fde9d2')
    return face(pet, '#fde9d2', nose=DARK, teeth=True, whiskers=False)


def hedgehog():
    pet = Pet('#7a5c4d')
    points = []
    for i in range(29):
        angle = math.radians(160 + i * 220 / 28)
        radius = 88 if i % 2 else 70
        points.append(f'{100 + radius * math.cos(angle) * 0.98:.0f} {106 + radius * math.sin(angle):.0f}')
    pet.add(path('M' + ' L'.join(points) + ' L160 176 Q100 196 40 176 Z'))
    pet.mark(path('M60 56 L66 70 M84 40 L87 56 M116 40 L113 56 M140 56 L134 70 M42 84 L54 90 M158 84 L146 90'), '#b79379', 1, 5)
    pet.layer()
    pet.fur, pet.line = '#f5d9b8', line_color('#f5d9b8')
    pet.add(oval(100, 156, 42, 32))
    pet.feet(78, 187, 16, 9)
    pet.on('head', (100, 142))
    pet.add(both(oval, 56, 74, 13), '#e3b98f')
    pet.add(oval(100, 106, 50, 42))
    pet.eyes(apart=22, y=102, size=9.5)
    pet.muzzle('#ffeeda', rx=16, ry=12, y=118)
    pet.cheeks(apart=35, y=118)
    return pet


def pig():
    pet, inner, _ = small('#f7aab2', both(path, 'M48 66 Q26 34 36 26 Q58 22 82 42 Z'), ear='#ee8f9b', tail=('M140 160 Q168 166 160 148 Q150 142 152 158 Q164 172 176 152', 7))
    pet.head(rx=62, ry=52)
    pet.eyes(y=84)
    pet.mark(oval(100, 107, 24, 17), '#ee8f9b')
    pet.mark([oval(91, 107, 5, 7), oval(109, 107, 5, 7)], '#a74d5d')
    pet.mark(path('M84 129 Q100 138 116 129'), DARK, 1, 3.6)
    pet.cheeks(apart=46)
    return pet


def pony():
    pet = Pet('#c08255')
    pet.tail('M138 156 Q182 160 170 186', 20, '#fbe6b8')
    pet.body('#d9a77e', '#6e4634')
    pet.ears(both(path, 'M62 50 Q48 14 60 8 Q78 14 84 40 Z'))
    pet.on('head')
    pet.add(path('M100 30 Q154 30 150 84 Q148 138 100 140 Q52 138 50 84 Q46 30 100 30 Z'))
    pet.mark(path('M100 104 Q136 104 134 120 Q126 138 100 138 Q74 138 66 120 Q64 104 100 104 Z'), '#f0d3b8')
    pet.mark(path('M100 46 Q110 74 106 104 H94 Q90 74 100 46 Z'), '#fff4e6')
    pet.eyes(apart=30, y=84, size=11)
    pet.mark([oval(88, 117, 4, 5), oval(112, 117, 4, 5)], '#7b5140')
    pet.mark(path('M88 129 Q100 135 112 129'), '#7b5140', 1, 3.4)
    pet.cheeks(apart=40, y=102)
    pet.layer()
    pet.add(path('M84 12 Q124 4 130 34 Q128 56 108 66 Q112 50 100 48 Q90 62 76 60 Q88 44 80 34 Q76 22 84 12 Z'), '#fbe6b8')
    return pet


def turtle():
    pet = Pet('#8fce6a')
    pet.on('paw', (48, 176))
    pet.add(oval(48, 176, 21, 15))
    pet.on('body')
    pet.line = '#5b3d1e'
    pet.add(path('M100 74 Q168 76 168 146 Q168 182 100 184 Q32 182 32 146 Q32 76 100 74 Z'), '#b27a3f')
    pet.mark(path('M60 120 L82 100 L118 100 L140 120 L132 168 H68 Z M60 120 L38 126 M140 120 L162 126 M82 100 L78 84 M118 100 L122 84'), '#7d5226', 1, 5)
    pet.layer()
    pet.line = line_color('#8fce6a')
    pet.feet(74, 184, 17, 10)
    pet.on('head', (100, 114))
    pet.add(oval(100, 76, 50, 44))
    pet.mark(oval(100, 46, 26, 7), '#ffffff', 0.25)
    pet.eyes(apart=23, y=74, size=10.5)
    pet.mark(path('M84 94 Q100 107 116 94'), DARK, 1, 4)
    pet.cheeks(apart=35, y=90)
    return pet


def boa():
    pet = Pet('#8bbf5a')
    for y, rx in ((172, 74), (150, 60), (130, 46)):
        pet.add(oval(100, y, rx, 19))
        pet.mark([oval(x, y + 2, 9, 6) for x in (100 - rx * 0.62, 100, 100 + rx * 0.62)], '#4e7a35')
        pet.layer()
    pet.on('head', (100, 116))
    pet.add(oval(100, 78, 52, 43))
    pet.mark(path('M100 42 L112 58 L100 74 L88 58 Z'), '#4e7a35')
    pet.eyes(apart=27, y=78, size=10.5, iris='#f5c842')
    pet.mark(path('M78 98 Q100 112 122 98'), DARK, 1, 4)
    pet.mark(path('M100 106 V120 M100 120 L93 127 M100 120 L107 127'), '#e5455c', 1, 4.4)
    pet.cheeks(apart=38, y=92)
    return pet


SPOTS = [oval(70, 52, 7, 5), oval(100, 46, 7, 5), oval(130, 52, 7, 5), oval(86, 62, 5, 4), oval(114, 62, 5, 4)]
PETS = {
    'Golden': golden, 'Frenchie': frenchie, 'Yorkie': yorkie, 'Persian': persian, 'Coon': coon, 'Siamese': siamese,
    'Goldfish': lambda: fish('#ff9a3c', ('#ffc27a', [oval(94, 150, 30, 10)]), '#ff7a2e'),
    'Parakeet': lambda: bird('#7fd04f', belly='#b9e97c', wing='#3f9e5c', face_patch='#fbe96a', cheek='#5a86e0'),
    'Bunny': bunny, 'Hamster': hamster, 'Mouse': mouse, 'Turtle': turtle, 'Husky': husky, 'Corgie': corgie,
    'Ragdoll': ragdoll, 'Bengal': bengal,
    'Cockatiel': lambda: bird('#f7e58a', belly='#fffbe6', wing='#9ba3b3', crest='#f6cf4a', cheek='#f58a4b'),
    'Koi': lambda: fish('#fbf6ee', ('#f0562f', [oval(72, 104, 24, 13, -20), oval(126, 112, 15, 17), oval(100, 158, 18, 7)]), '#ffe2d2'),
    'GuineaPig': guinea_pig, 'Chinchilla': chinchilla,
    'Iguana': lambda: lizard('#5fb56b', '#c9ecb0', [oval(66, 58, 6), oval(134, 58, 6)], '#f7a83c', '#f2c14e'),
    'Gecko': lambda: lizard('#f5cf55', '#fff3c9', SPOTS, '#8adf8c'),
    'ShibaInu': shiba, 'Komondor': komondor, 'Sphynx': sphynx, 'Ferret': ferret, 'MiniPig': pig,
    'AfricanGrey': lambda: bird('#a9b1bd', belly='#d5dae1', wing='#77808f', beak='#4c4f5c', face_patch='#eef1f5', tail='#e24343'),
    'Squirrel': squirrel, 'Hedgehog': hedgehog, 'Frog': lambda: frog('#6cc24a', '#e5f6b8', '#f2b632'), 'Boa': boa,
    'RedFox': fox,
    'Macaw': lambda: bird('#e8402f', belly='#f8b733', wing='#2f7fd8', beak='#3d3a44', face_patch='#fff6ee', tail='#2f7fd8'),
    'Pony': pony, 'GlassTreeFrog': lambda: frog('#a9e6a0', '#e9fbe2', '#f6d44c', see_through=True),
}


def write(name, text):
    os.makedirs(os.path.dirname(f'{FOLDER}/{name}'), exist_ok=True)
    with open(f'{FOLDER}/{name}', 'w', encoding='utf8') as file:
        file.write(text)


def svg(drawn, rim=0):
    side = 200 + 2 * rim
    if rim:
        drawn = f'<g transform="translate({rim} {rim})">\n{drawn}</g>\n'
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{side}" height="{side}" viewBox="0 0 {side} {side}">\n{drawn}</svg>\n'


def main():
    shutil.rmtree(f'{FOLDER}/Figures', ignore_errors=True)
    for name, draw in PETS.items():
        pet = draw()
        pet.layer()
        write(f'{name}.svg', svg(pet.portrait()))
        pieces = []
        for number, (bone, drawn) in enumerate(pet.pieces, 1):
            piece = f'Figures/{name}/{number}_{bone}'
            write(f'{piece}.svg', svg(drawn, rim=10))  # a cut edge would show when it turns
            pieces.append((bone, f'game/Oakumbry/Pets/{piece}'))
        write(f'Figures/{name}/figure.json', figure(pieces, pet.joints))


if __name__ == '__main__':
    command_line(__doc__).parse_args()
    main()
