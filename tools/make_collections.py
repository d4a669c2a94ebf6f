#!/usr/bin/env python3
"""Makes the letter collections of the wheel games from words/collections.txt, and checks them.

    tools/make_collections.py            write content/data/overtarn/shared/alphabet_collection_*.json
    tools/make_collections.py --check    only check that a player can complete what is there

The game draws a letter by its frequency, whatever is filled already, and puts it in any of its places. So a seldom
letter, or one that stands in many places, makes a collection take very long.
"""
import json
import math
import sys
from itertools import combinations, count
from pathlib import Path

from command_line import command_line
import wordlists

ROOT = Path(__file__).resolve().parent.parent / 'content' / 'data' / 'overtarn' / 'shared'
LANGUAGES = 'en', 'es'
WORDS = 4
# The most tiles that half of the players may need, up to each collection. A tile comes every three to six levels.
MOST_TILES = (3, 70), (16, 120), (20, 400)


def frequencies(language):
    records = (line.split('\t') for line in (ROOT / f'alphabet_rarity_{language}.txt').read_text('utf8').splitlines())
    return {letter.upper(): float(frequency) for letter, frequency in records}


def tiles_needed(words, frequency):
    """After how many tiles half of the players have completed these words."""
    total = sum(frequency[letter] for letter in set(''.join(words)))
    chances = [frequency[letter] / total / sum(letter in other for other in words) / word.count(letter)
               for word in words for letter in word]
    return next(tiles for tiles in count(1) if math.prod(1 - (1 - chance) ** tiles for chance in chances) >= .5)


def make(language):
    frequency = frequencies(language)

    def effort(words):
        return tiles_needed(words, frequency)

    themes = [line.upper().split() for line in wordlists.section_lines('collections.txt')[language]]
    collections = sorted((min(combinations(theme, min(WORDS, len(theme))), key=effort) for theme in themes), key=effort)
    lines = [f' "{index}": {json.dumps(words, ensure_ascii=False)}' for index, words in enumerate(collections)]
    (ROOT / f'alphabet_collection_{language}.json').write_text('{\n' + ',\n'.join(lines) + '\n}\n', 'utf8')


def check():
    rule = wordlists.Rules()
    for language in LANGUAGES:
        collections = json.loads((ROOT / f'alphabet_collection_{language}.json').read_text('utf8'))
        rule(list(collections) == [str(index) for index in range(len(collections))], f'{language}: a gap in the keys')
        for index, words in enumerate(collections.values()):
            tiles = tiles_needed(words, frequencies(language))
            rule(tiles <= next(most for end, most in MOST_TILES if index < end), f'{language}: {words} take {tiles} tiles')
            # The game finds a word's progress by its beginning.
            rule(not any(a != b and a.startswith(b) for a in words for b in words), f'{language}: {words} begin alike')
    return rule.report()


if __name__ == '__main__':
    if not command_line(__doc__, '--check').parse_args().check:
        for each in LANGUAGES:
            make(each)
    sys.exit(not check())
