#!/usr/bin/env python3
"""Makes the chapters and word lists of the pet rescue game, and checks them.

    tools/make_pet_levels.py            write content/game/Oakumbry/{Levels,Words}
    tools/make_pet_levels.py --check    only check what is there
"""
import glob
import json
import os
import random
import re
import sys
from collections import Counter

from command_line import command_line
import spanish
import wordlists

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'game', 'Oakumbry')
CHAPTERS = [5, 10, 10, 10, 10, 15, 15, 15, 15, 15]  # as in the game's economy
LENGTHS = range(3, 10)

# The tutorial points at the lowest tiles of the first three columns, from left to right. They spell a word in every
# language, and so does what comes down after them.
FIRST = {'lvl': 1, 'prq': 2, 'spr': 6, 'c': [{'ip': True, 'mch': 3, 'il': 'ps'}, {'ip': False, 'mch': 4, 'il': 'aoe'},
                                             {'ip': True, 'mch': 3, 'il': 'nn'}, {'ip': False, 'mch': 4, 'il': 'rate'}],
         'cratc': 0, 'spdrc': 0, 'blonc': 0}


def chance(level, since, step, most):
    """Percent of tiles with an obstacle, which comes in at a level and grows from there on."""
    return 0 if level < since else min(most, 3 + (level - since) // step)


def entry(level, rng):
    columns = rng.randint(4, 6)
    pets = set(rng.sample(range(columns), rng.randint(2, 3)))
    heights = [rng.randint(3, 6) for _ in range(columns)]
    return {'lvl': level, 'prq': rng.randint(2, 5), 'spr': rng.randint(3, 6),
            'c': [{'ip': i in pets, 'mch': height, 'il': '-' * height} for i, height in enumerate(heights)],
            'cratc': chance(level, 4, 12, 12), 'spdrc': chance(level, 9, 14, 10), 'blonc': chance(level, 16, 25, 6)}


def chapters():
    rng, level = random.Random(14), 0
    for number, size in enumerate(CHAPTERS, 1):
        levels = []
        for _ in range(size):
            level += 1
            levels.append(FIRST if level == 1 else entry(level, rng))
        yield number, levels


def lists():
    """Language -> its words, the best known first: the game's hint takes the first one that fits."""
    return {'en': wordlists.english_places(), 'es': spanish.words()}


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(text)


def make():
    for number, levels in chapters():
        lines = ',\n'.join('  ' + json.dumps(each, separators=(',', ':')) for each in levels)
        write(f'{ROOT}/Levels/Chapter{number}.txt', f'{{"ch": {number}, "lvl": [\n{lines}\n]}}\n')
    for language, words in lists().items():
        for length in LENGTHS:
            chosen = [word.upper() for word in words if re.fullmatch(f'[a-z]{{{length}}}', word)]
            write(f'{ROOT}/Words/{language}/{length}.txt', '\n'.join(chosen) + '\n')


def fits(word, letters):
    return not Counter(word) - Counter(letters)


def check():
    rule, words = wordlists.Rules(), {}
    for language in ('en', 'es'):
        words[language] = []
        for length in LENGTHS:
            some = open(f'{ROOT}/Words/{language}/{length}.txt', encoding='utf8').read().split()
            rule(all(re.fullmatch(f'[A-Z]{{{length}}}', word) for word in some), f'{language}/{length}: letters')
            rule(len(set(some)) == len(some) > 100, f'{language}/{length}: too few words, or one twice')
            words[language] += some
    for language, known in (('en', wordlists.english()), ('es', spanish.accepted())):
        wanted = {word.upper() for word in known if re.fullmatch('[a-z]+', word) and len(word) in LENGTHS}
        differing = sorted(wanted ^ set(words[language]))
        rule(not differing, f'{language}: {len(differing)} words are refused or should be, such as {differing[:9]}')
    seen = []
    for path in glob.glob(f'{ROOT}/Levels/*.txt'):
        chapter = json.load(open(path, encoding='utf8'))
        rule(os.path.basename(path) == f'Chapter{chapter["ch"]}.txt', f'{path}: another chapter')
        rule(len(chapter['lvl']) == CHAPTERS[chapter['ch'] - 1], f'{path}: {len(chapter["lvl"])} levels')
        for level in chapter['lvl']:
            seen.append(level['lvl'])
            name = f'level {level["lvl"]}'
            pets = sum(column['ip'] for column in level['c'])
            rule(0 < level['prq'] <= pets + level['spr'], f'{name}: too few pets')
            rule(all(re.fullmatch('[a-z-]{1,11}', column['il']) for column in level['c']), f'{name}: letters')
            rule(all(1 <= column['mch'] <= 11 for column in level['c']), f'{name}: heights')
            if level['lvl'] == 1:
                for row in range(2):
                    word = ''.join(column['il'][row] for column in level['c'][:3]).upper()
                    rule(all(word in some for some in words.values()), f'{name}: {word} is not a word everywhere')
                # The top letter of a column without a pet doesn't count when the game looks for words.
                left = ''.join(column['il'][i < 3:len(column['il']) - (not column['ip'])]
                               for i, column in enumerate(level['c'])).upper()
                rule(all(any(fits(word, left) for word in some) for some in words.values()), f'{name}: stuck on {left}')
    rule(sorted(seen) == list(range(1, sum(CHAPTERS) + 1)), 'levels are missing or occur twice')
    return rule.report()


if __name__ == '__main__':
    if not command_line(__doc__, '--check').parse_args().check:
        make()
    sys.exit(not check())
