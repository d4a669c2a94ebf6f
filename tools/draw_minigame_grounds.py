#!/usr/bin/env python3
"""Draws the ground on which each minigame is played, in the colours of its icon, into its bundle.

A ground is three pictures that repeat sideways: `sky` is stretched over the window's height, `above` hangs from
its upper edge and `land` stands on its lower one. What lies between them stays calm, for the game's pieces.
"""
import math
import random
from pathlib import Path

from command_line import command_line

BUNDLES = Path(__file__).resolve().parent.parent / "content" / "bundles"
WIDTH = 1080
WHITE = "#ffffff"
PARTY = ["#ff6b6b", "#ffd451", "#4fc3f7", "#fff4e0", "#9b7bf0", "#5fd08a"]


# ------------------------------------------------------------------------------------------------------ shapes

def paint(color, opacity=1):
    return f'fill="{color}"' + (f' fill-opacity="{opacity:.2f}"' if opacity < 1 else "")


def rect(x, y, width, height, color, opacity=1, corner=0):
    return f'<rect x="{x:g}" y="{y:g}" width="{width:g}" height="{height:g}" rx="{corner}" {paint(color, opacity)}/>'


def disc(x, y, radius, color, opacity=1):
    return f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{radius:.0f}" {paint(color, opacity)}/>'


def shape(path, color, opacity=1):
    return f'<path d="{path}" {paint(color, opacity)}/>'


def stroke(path, color, width, opacity=1):
    return (f'<path d="{path}" fill="none" stroke="{color}" stroke-opacity="{opacity:.2f}" stroke-width="{width}" '
            'stroke-linecap="round"/>')


def put(drawing, x, y, scale=1, turn=0):
    """A drawing at a place, and once more beyond the other edge if it may reach over this one."""
    places = [x] + [x + WIDTH] * (x < 200 * scale) + [x - WIDTH] * (x > WIDTH - 200 * scale)
    return "".join(f'<g transform="translate({at:.0f} {y:.0f}) rotate({turn:.0f}) scale({scale:.2f})">{drawing}</g>'
                   for at in places)


def gradient(name, colors):
    stops = "".join(f'<stop offset="{i / (len(colors) - 1):.2f}" stop-color="{color}"/>'
                    for i, color in enumerate(colors))
    return f'<defs><linearGradient id="{name}" x1="0%" y1="0%" x2="0%" y2="100%">{stops}</linearGradient></defs>'


def hill(y, swell, waves, shift, color, foot, opacity=1):
    edge = " L".join(f"{x} {y + swell * math.sin(2 * math.pi * (waves * x / WIDTH + shift)):.1f}"
                     for x in range(-20, WIDTH + 21, 20))
    return shape(f"M{edge} V{foot} H-20 Z", color, opacity)


def scallops(y, count, color, foot, opacity=1):
    """A row of half discs on the edge of an area that reaches to `foot`, above or below."""
    radius = WIDTH / count / 2
    bows = f"a{radius:g} {radius * 0.8:g} 0 0 {int(foot > y)} {2 * radius:g} 0 " * count
    return shape(f"M0 {y} {bows}V{foot} H0 Z", color, opacity)


# ------------------------------------------------------------------------------------------------------ motifs

def cloud(color=WHITE, opacity=1):
    return shape("M-130 40 a44 44 0 0 1 8 -87 a62 62 0 0 1 112 -32 a52 52 0 0 1 92 28 a46 46 0 0 1 42 91 Z",
                 color, opacity)


def tuft(color):
    return shape("M-17 0 q-4 -22 -18 -32 q20 4 26 22 q0 -24 10 -38 q8 18 6 38 q8 -16 26 -20 q-14 12 -16 30 z", color)


def flower(color):
    petals = [disc(13 * math.sin(a * 1.257), -13 * math.cos(a * 1.257), 10, color) for a in range(5)]
    return "".join(petals) + disc(0, 0, 7, "#ffb52e")


def tree(light, dark):
    return (rect(-9, -70, 18, 80, "#7a5230", corner=8) + disc(-36, -96, 48, dark) + disc(38, -100, 46, dark) +
            disc(0, -140, 62, dark) + disc(-8, -146, 50, light) + disc(-40, -102, 34, light))


def leaf(color, vein):
    return shape("M0 0 C-70 -70 -60 -190 0 -270 C60 -190 70 -70 0 0 Z", color) + stroke("M0 -10 V-220", vein, 6)


def sparkle(opacity):
    return shape("M0 -34 Q5 -5 34 0 Q5 5 0 34 Q-5 5 -34 0 Q-5 -5 0 -34 Z", WHITE, opacity)


def speech(opacity):
    return shape("M-22 -30 h44 a22 22 0 0 1 22 22 v6 a22 22 0 0 1 -22 22 h-22 l-22 18 v-18 a22 22 0 0 1 -22 -22 v-6 "
                 "a22 22 0 0 1 22 -22 Z", WHITE, opacity)


def heart(opacity):
    return shape("M0 32 C-28 12 -38 -2 -38 -14 C-38 -40 -8 -42 0 -22 C8 -42 38 -40 38 -14 C38 -2 28 12 0 32 Z",
                 WHITE, opacity)


def square(opacity):
    return rect(-34, -34, 68, 68, WHITE, opacity, 16)


def ice_cream(opacity):
    waffle = "".join(stroke(path, "#d9569a", 3, opacity * 1.6) for path in
                     ("M-22 14 L10 44", "M-4 8 L16 27", "M22 14 L-10 44", "M4 8 L-16 27"))
    return (shape("M-29 4 H29 L4 62 Q0 68 -4 62 Z", WHITE, opacity) + waffle +
            shape("M-36 -6 a36 36 0 0 1 72 0 a9 9 0 0 1 -18 3 a9 11 0 0 1 -18 0 a9 9 0 0 1 -18 0 a9 11 0 0 1 -18 -3 Z",
                  WHITE, opacity * 1.5))


def clover(opacity):
    leaflet = shape("M0 0 C-30 -22 -46 -38 -46 -58 C-46 -84 -12 -88 0 -64 C12 -88 46 -84 46 -58 C46 -38 30 -22 0 0 Z",
                       WHITE, opacity)
    return "".join(f'<g transform="rotate({turn}) translate(0 -5)">{leaflet}</g>' for turn in (-90, 0, 90)) + \
        stroke("M0 8 Q4 60 34 84", WHITE, 11, opacity)


def link(opacity):
    return "".join(stroke(f"M{x} -16 h26 a16 16 0 0 1 0 32 h-26 a16 16 0 0 1 0 -32 Z", WHITE, 8, opacity)
                   for x in (-36, 8))


def bubble(opacity):
    return (disc(0, 0, 28, WHITE, opacity * 0.4) + stroke("M-28 0 a28 28 0 1 1 0 1", WHITE, 4, opacity) +
            stroke("M-17 -5 q3 -10 13 -13", WHITE, 5, opacity * 1.5))


def strewn(motif, height, strength=0.2):
    """A motif in staggered rows, fainter the lower they are."""
    return [put(motif(strength * (1.05 - y / height)), x + y // 150 % 2 * 108, y, random.uniform(0.7, 1.15),
                random.uniform(-24, 24))
            for y in range(70, height - 50, 150) for x in range(54, WIDTH, 216)]


def bunting(y, sag=60):
    parts = []
    for start in (0, WIDTH // 2):
        parts.append(stroke(f"M{start} {y} q270 {2 * sag} 540 0", WHITE, 4, 0.8))
        for i in range(6):
            along = (i + 0.5) / 6
            parts.append(put(shape("M-32 0 H32 L0 66 Z", PARTY[i]), start + 540 * along,
                             y + 4 * sag * along * (1 - along), turn=math.degrees(math.atan(sag * (1 - 2 * along) / 135))))
    return parts


def meadow(top, foot, count, color):
    parts = []
    for i in range(count):
        motif = flower(random.choice(["#fff4e0", "#ffb3c7", "#ffe27a"])) if i % 3 == 0 else tuft(color)
        parts.append(put(motif, (i + random.random() * 0.7) * WIDTH / count, random.uniform(top, foot),
                         random.uniform(0.7, 1.1)))
    return parts


def stripes(count, opacity):
    return [rect((i + 0.25) * WIDTH / count, 0, WIDTH / count / 2, 1920, WHITE, opacity) for i in range(count)]


def clouds(places, opacity):
    return [put(cloud(WHITE, opacity), *place) for place in places]


def shelf(y, colors, board):
    parts, x = [], 8
    while x < WIDTH - 40:
        width, height = min(random.randrange(34, 62), WIDTH - 4 - x), random.randrange(110, 170)
        parts += [rect(x, y - height, width, height, random.choice(colors), corner=5),
                  rect(x + 6, y - height + 20, width - 12, 7, WHITE, 0.25, 3)]
        x += width + random.choice([3, 3, 3, 3, 34])
    return parts + [rect(0, y, WIDTH, 22, board)]


# ----------------------------------------------------------------------------------------------------- grounds
# Each gives the colours of its sky and what is drawn on it, then height and parts of `above` and of `land`.

def garden():
    pickets = [shape(f"M{x} 330 V176 l22 -24 l22 24 V330 Z", "#fff4e0") for x in range(8, WIDTH, 60)]
    above = [gradient("air", ["#4fb2ea", "#a9e0fb"]), rect(0, 0, WIDTH, 320, "url(#air)"),
             rect(0, 186, WIDTH, 14, "#e8d5b5"), *pickets,
             scallops(240, 12, "#3f9a48", 370), scallops(368, 12, "#3f9a48", 360)]
    return ["#8fd36a", "#4f9f45"], stripes(4, 0.06), (420, above), (300, meadow(50, 280, 16, "#3a8a3c"))


def chatter():
    land = [scallops(130, 4, WHITE, 460, 0.12), *clouds([(130, 330, 2), (600, 370, 2.2), (930, 320, 1.7)], 0.16),
            hill(390, 14, 3, 0, "#4358cf", 460)]
    return ["#72b7ff", "#5b83f2", "#4d63dc"], [], (1100, strewn(speech, 1100, 0.24)), (460, land)


def gallery():
    panels = [rect(x, 52, 216, 104, "#a5384f", corner=14) for x in range(27, WIDTH, 270)]
    land = [rect(0, 10, WIDTH, 200, "#b9455d"), rect(0, 0, WIDTH, 22, "#ffd0c2"), rect(0, 22, WIDTH, 8, "#8f2c44", 0.5),
            *panels, rect(0, 176, WIDTH, 30, "#7d2640")]
    above = [scallops(16, 12, "#ffe3d6", 0), *strewn(sparkle, 700, 0.22)]
    return ["#ffa690", "#f77d83", "#e95c78"], stripes(9, 0.08), (700, above), (206, land)


def grass():
    return ["#7fd271", "#3fae5c"], stripes(4, 0.05), (500, meadow(40, 480, 12, "#58b75c")), \
           (500, meadow(50, 480, 14, "#2f9450"))


def archery():
    trees = [put(tree("#5cb98a", "#46a678"), x, y, size) for x, y, size in
             [(70, 250, 1.1), (200, 270, 0.8), (900, 225, 0.85), (1010, 240, 1.15)]]
    land = [hill(220, 34, 1, 0.1, "#7fcf9f", 720), *trees, hill(330, 30, 1, 0.55, "#5bbb84", 720),
            hill(480, 24, 2, 0.2, "#3f9f6c", 720), *meadow(400, 700, 15, "#2f8659")]
    above = [*clouds([(150, 560, 0.9), (930, 450, 0.75)], 0.6), *bunting(170, 40)]
    return ["#5cc2b4", "#a8e0c0", "#eef7cf", "#eef7cf"], [], (640, above), (720, land)


def desk():
    planks = [rect(x, 0, 5, 1920, "#9a5a14", 0.2) + rect(x + 5, 0, 3, 1920, WHITE, 0.2) for x in range(104, WIDTH, 216)]
    grain = [stroke(f"M{x} {y} q14 140 0 280 t0 280", "#9a5a14", 4, 0.09)
             for x in range(30, WIDTH, 54) for y in [random.randrange(0, 1400)]]
    pencil = (rect(-150, -17, 260, 34, "#e5484d") + rect(-150, -17, 260, 11, WHITE, 0.3) +
              shape("M110 -17 L160 0 L110 17 Z", "#ffe9c9") + shape("M143 -6 L160 0 L143 6 Z", "#4a3a30") +
              rect(-184, -17, 40, 34, "#ffb3c7", corner=8) + rect(-156, -18, 18, 36, "#d5d9e0"))
    note = rect(-90, -84, 184, 184, "#9a5a14", 0.2, 8) + rect(-92, -92, 184, 184, "#bfeadf", corner=8) + \
        "".join(stroke(f"M-60 {y} H60", "#6fb8a8", 6) for y in (-44, -6, 32))
    land = [put(note, 110, 210, 1, -14), put(pencil, 950, 180, 0.9, -52)]
    return ["#ffcf6e", "#f4a840", "#e08a2c"], planks + grain, (600, strewn(square, 600, 0.16)), (300, land)


def open_sky():
    land = [*clouds([(140, 250, 1.7), (620, 300, 1.4), (920, 230, 1.8)], 0.55),
            hill(360, 30, 1, 0.6, "#a5dd9a", 560), put(tree("#7fcf7c", "#62b96c"), 120, 400, 0.7),
            put(tree("#7fcf7c", "#62b96c"), 970, 390, 0.6), hill(430, 24, 1, 0.1, "#72c57a", 560),
            *meadow(480, 550, 10, "#55ad66")]
    above = clouds([(150, 330, 1), (900, 480, 0.8), (420, 800, 0.6), (1000, 960, 0.9), (250, 1130, 1.2),
                    (720, 1290, 1.4)], 0.45)
    birds = [put(stroke("M-34 -8 Q-16 -24 0 0 Q16 -24 34 -8", WHITE, 7, 0.6), *place) for place in
             [(560, 1060, 1), (640, 1010, 0.7), (690, 1080, 0.8), (90, 720, 0.8), (160, 690, 0.6)]]
    return ["#4aa9ee", "#86cdf7", "#d9f3ff"], [], (1420, above + birds), (560, land)


def parlour():
    tiles = [rect(x * 90, 130 + y * 60, 90, 60, "#f6a9c6") for y in range(3) for x in range(12) if (x + y) % 2]
    land = [rect(0, 20, WIDTH, 110, "#7fd6c8"), rect(0, 8, WIDTH, 26, "#fff4f8"), rect(0, 34, WIDTH, 8, "#3fa596", 0.4),
            rect(0, 114, WIDTH, 16, "#57b8aa"), rect(0, 130, WIDTH, 180, "#fff4f8"), *tiles]
    cones = [put(ice_cream(0.11), *place) for place in
             [(190, 480, 2.6, -14), (800, 430, 2.2, 12), (500, 770, 2.3, 8), (880, 980, 2.7, -10), (190, 1110, 2.2, 16),
              (800, 1420, 2.3, 14), (270, 1460, 2.1, -12)]]
    return ["#d9569a", "#e36fab", "#ee92c0"], stripes(10, 0.08), (1600, cones), (310, land)


def awning():
    def cloth(drop, colors, opacity=1):
        return [shape(f"M{i * 108} 0 h108 V{176 + drop} a54 46 0 0 1 -108 0 Z", colors[i % len(colors)], opacity)
                for i in range(10)]
    return cloth(16, ["#a83a6c"], 0.22) + cloth(0, ["#fff4f8"]) + cloth(-16, ["#c93f7e", "#dc5792"])


def sea():
    light = [shape(f"M{x} 0 h70 l{60 + x // 20} 1920 h-220 Z", WHITE, 0.06) for x in (170, 470, 780)]

    def weed(color):
        return "".join(stroke(f"M{x} 0 q-34 {-rise} 0 {-2 * rise} t0 {-2 * rise}", color, 20)
                       for x, rise in [(-30, 44), (0, 66), (32, 52)])
    coral = stroke("M0 0 V-120 M0 -40 q-56 -6 -56 -70 M0 -60 q50 -6 50 -84", "#ff8fa8", 24)
    land = [hill(260, 36, 2, 0.3, "#1f6fae", 480), put(weed("#2aa198"), 80, 390, 1.2), put(weed("#35b8a0"), 1000, 400),
            put(coral, 200, 400, 0.9), put(coral, 880, 400, 0.7), hill(385, 16, 2, 0.7, "#f0d59a", 480),
            hill(440, 10, 3, 0.2, "#e0bd7c", 480)]
    above = [hill(40, 12, 4, 0, WHITE, 0, 0.2), *strewn(bubble, 900, 0.26)]
    return ["#5fd0f0", "#2f9fd8", "#1c62a8"], light, (900, above), (480, land)


def jungle():
    back = [put(leaf("#23906a", "#1c7d5c"), x, 400, random.uniform(1, 1.4), random.uniform(-30, 30))
            for x in range(30, WIDTH, 108)]
    front = [put(leaf("#3fba82", "#2a9f6e"), x, 410, random.uniform(0.6, 0.9), random.uniform(-40, 40))
             for x in range(80, WIDTH, 135)]
    return ["#6fd8a4", "#3db584", "#1f8a68"], [], (900, strewn(square, 900, 0.18)), (390, back + front)


def party():
    confetti = [put(rect(-14, -7, 28, 14, random.choice(PARTY), 0.85, 5), x, random.uniform(130, 400), 1,
                    random.uniform(0, 180)) for x in range(20, WIDTH, 45)]
    land = [scallops(150, 5, "#f08a2c", 420, 0.6), scallops(290, 8, "#e0701f", 420, 0.8), *confetti]
    return ["#ffd469", "#fbb045", "#f59335"], [], (1100, strewn(heart, 1100, 0.28) + bunting(170, 40)), (420, land)


def stage():
    land = [hill(120, 30, 1, 0.25, "#5a43bd", 340, 0.7), hill(220, 22, 2, 0.6, "#46329e", 340),
            *[put(sparkle(0.5), x, random.uniform(60, 310), random.uniform(0.3, 0.6)) for x in range(40, WIDTH, 100)]]
    above = [scallops(150, 4, "#5a43bd", 0, 0.45), scallops(60, 6, "#46329e", 0, 0.5), *strewn(sparkle, 1100, 0.26)]
    return ["#a993f7", "#8570e4", "#6650c8"], [], (1100, above), (340, land)


def library():
    spines = ["#5f6fe0", "#8b7be8", "#e58aa6", "#4fb3c4", "#e8b45f", "#7d8cf0"]
    land = [rect(0, 0, WIDTH, 420, "#2c3384"), rect(0, 0, WIDTH, 22, "#424cab"),
            *shelf(200, spines, "#424cab"), *shelf(400, spines, "#424cab"), rect(0, 22, WIDTH, 400, "#232a70", 0.45)]
    return ["#7389f2", "#5f6fe0", "#4a55c0"], stripes(6, 0.04), (900, strewn(sparkle, 900)), (420, land)


def dunes():
    land = [hill(90, 40, 1, 0.1, "#cf4766", 460, 0.7), hill(220, 34, 1, 0.6, "#b73a5e", 460),
            hill(350, 24, 2, 0.2, "#982e55", 460)]
    return ["#ffa38f", "#f2777a", "#dd5370"], [], (1100, strewn(link, 1100, 0.2)), (460, land)


def heights():
    trees = [put(tree("#2f9f8f", "#258a80"), x, y, size) for x, y, size in
             [(60, 330, 1.3), (200, 350, 0.9), (880, 340, 1), (1020, 320, 1.4)]]
    land = [hill(190, 50, 1, 0.7, "#62c4bb", 520), *trees, hill(340, 20, 1, 0.2, "#2a968f", 520),
            *meadow(400, 510, 12, "#1d7c78")]
    above = clouds([(130, 520, 1), (960, 760, 0.85), (110, 1040, 0.7), (860, 250, 0.6)], 0.5)
    return ["#2f9fb4", "#62cbcb", "#c9f5e4"], [], (1120, above), (520, land)


GROUNDS = {"whack": garden, "two_emojis": chatter, "imagequiz": gallery, "minigames_framework": grass,
           "twistyarrow": archery, "wordjumble": desk, "wordballoons": open_sky, "worddrop": parlour,
           "wordbubbles": sea, "wordfill": jungle, "emojimatch": party, "wordmemory": stage, "wordquiz": library,
           "wordchain": dunes, "wordladder": heights}


def write(path, height, parts):
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{height}" viewBox="0 0 {WIDTH} {height}">'
    (BUNDLES / f"{path}.svg").write_text("\n".join([head, *parts, "</svg>\n"]))


def main():
    for bundle, draw in GROUNDS.items():
        random.seed(bundle)
        colors, on_sky, above, land = draw()
        write(f"{bundle}/sky", 1920, [gradient("sky", colors), rect(0, 0, WIDTH, 1920, "url(#sky)"), *on_sky])
        write(f"{bundle}/above", *above)
        write(f"{bundle}/land", *land)

    write("worddrop/awning", 244, awning())

    # The snake's lawn passes by, and so repeats upwards too; its lanes are those of the track.
    random.seed("lawn")
    lanes = [rect(x, 0, 262, 1080, WHITE, 0.05) for x in (16, 540)]
    clovers = [put(clover(0.08), *place) for place in
               [(250, 190, 1.7, -16), (800, 330, 1.3, 22), (130, 590, 1.2, 30), (560, 640, 1.8, -8),
                (900, 880, 1.6, 14), (330, 930, 1.1, -30)]]
    write("snakeblock/lawn", 1080, [rect(0, 0, WIDTH, 1080, "#2f8f4e"), *lanes, *clovers,
                                    *meadow(60, 1040, 16, "#48a85e")])
    write("snakeblock/hedge", 300, [scallops(232, 9, "#06301a", 0, 0.3), scallops(214, 9, "#175e35", 0),
                                    scallops(150, 6, "#1d6d3d", 0)])


if __name__ == "__main__":
    command_line(__doc__).parse_args()
    main()
