#!/usr/bin/env python3
"""Draws the medals of the minigame ranks into content/bundles/minigames_framework, small, medium and large."""
import math
from pathlib import Path

from command_line import command_line

FOLDER = Path(__file__).resolve().parent.parent / "content" / "bundles" / "minigames_framework"
# Light and dark of the metal or stone, and the ribbon behind it.
RANKS = {
    "Gold": ("#ffe27a", "#e8a317", "#b9770b", "#e0564f"),
    "Platinum": ("#e6d9fb", "#a987dc", "#7a58b4", "#6b7fe0"),
    "Ruby": ("#ff8fa3", "#e4163f", "#a30a2a", "#f2b134"),
    "Diamond": ("#e2f4ff", "#7cc4f7", "#3f8fd0", "#5867c9"),
    "Master": ("#fff2c4", "#ffaf26", "#c9770a", "#7d4bc2"),
}


def points(corners, radius, x=120, y=104, turn=-90, inner=None):
    """A polygon, or a star with an inner radius."""
    count = corners * (2 if inner else 1)
    return " ".join(f"{x + r * math.cos(a):.1f},{y + r * math.sin(a):.1f}" for i in range(count)
                    for r in [inner if inner and i % 2 else radius]
                    for a in [math.radians(turn + 360 * i / count)])


def medal(size, light, middle, dark, ribbon):
    parts = []
    if size != "Small":
        parts += [f'<path d="M78 130 L52 226 L84 210 L104 234 L124 150 Z" fill="{ribbon}"/>',
                  f'<path d="M162 130 L188 226 L156 210 L136 234 L116 150 Z" fill="{ribbon}"/>',
                  '<path d="M78 130 L68 168 L118 176 L124 150 Z M162 130 L172 168 L122 176 L116 150 Z" '
                  'fill="#000000" fill-opacity="0.16"/>']
    if size == "Large":
        parts.append(f'<polygon points="{points(16, 102, inner=88)}" fill="{dark}"/>')
    corners, radius = (8, 84) if size == "Large" else (24, 84)
    parts += [f'<polygon points="{points(corners, radius, y=110, turn=-90 + 180 / corners)}" fill="{dark}"/>',
              f'<polygon points="{points(corners, radius, turn=-90 + 180 / corners)}" fill="url(#m)"/>',
              f'<polygon points="{points(corners, radius - 17, turn=-90 + 180 / corners)}" fill="none" stroke="{dark}" '
              'stroke-opacity="0.55" stroke-width="5"/>',
              f'<polygon points="{points(5, 48, y=110, inner=22)}" fill="{dark}" stroke="{dark}" stroke-width="8" stroke-linejoin="round"/>',
              f'<polygon points="{points(5, 48, y=105, inner=22)}" fill="#ffffff" stroke="#ffffff" stroke-width="8" stroke-linejoin="round"/>',
              '<path d="M62 78 Q76 46 112 40" fill="none" stroke="#ffffff" stroke-opacity="0.75" stroke-width="9" stroke-linecap="round"/>']
    height = 210 if size == "Small" else 240
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="240" height="{height}" viewBox="0 0 240 {height}">\n<defs>\n'
            f'<linearGradient id="m" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0" stop-color="{light}"/>'
            f'<stop offset="1" stop-color="{middle}"/></linearGradient>\n</defs>\n' + "\n".join(parts) + "\n</svg>\n")


command_line(__doc__).parse_args()
for rank, colours in RANKS.items():
    for size in ("Small", "Medium", "Large"):
        (FOLDER / f"Icon_{size}_{rank}.svg").write_text(medal(size, *colours))
