#!/usr/bin/env python3
"""Makes the levels and categories of the word search, and checks them.

    tools/make_word_search.py            write content/game/Tindlebrook/{Levels,Categories,FilterWords.json}, and keep the
                                         levels whose categories still fit
    tools/make_word_search.py --anew     the same, but draw all levels from scratch
    tools/make_word_search.py --check    only read what is there and check every rule that the game puts on it

The words stand in words/categories.txt.
"""
import json
import os
import random
import re
import shutil
import sys

from command_line import command_line
import wordlists

ROOT = os.path.join(wordlists.HERE, '..', 'content', 'game', 'Tindlebrook')
CHAPTERS = (5, 7, 9, 10, 12, 13, 14, 15, 15, 20)  # how many levels each has; from then on the game makes them itself
HISTORY = 35  # so many levels pass before a category comes back
LARGEST = 12
LENGTHS = range(3, 9)
FIRST = ['Fruit', 'Colors', 'Pets', 'Breakfast', 'Farm', 'Music', 'Family', 'Kitchen', 'Birds', 'Weather']


def read_lists():
    """Category -> its words, and what may never be spelled by chance."""
    lists = {name: list(dict.fromkeys(map(str.upper, words))) for name, words in wordlists.sections('categories.txt').items()}
    return lists, lists.pop('never')


def read_levels(chapter):
    return json.load(open(f'{ROOT}/Levels/Chapter_{chapter}.json', encoding='utf8'))['levels']


def make_levels(lists, present):
    """A grid grows from 5 to 11 cells over the chapters, and a little within each."""
    dice = random.Random(12)
    waiting = FIRST + dice.sample(sorted(set(lists) - set(FIRST)), len(lists) - len(FIRST))
    chapters, number, latest = [[]], 0, []
    for chapter, size in enumerate(CHAPTERS, 1):
        levels = []
        for place in range(size):
            number += 1
            way = place / (size - 1)
            grid = min(LARGEST - 1, round(4.9 + 5 * ((number - 1) / 119) ** 0.55 + 1.1 * way))
            count = max(3, min(grid, round(grid * (0.62 + 0.25 * way) + number / 120)))
            fitting = [name for name in waiting if name not in latest[-HISTORY:] and fits(lists[name], count, grid)]
            name = present[number] if present.get(number) in fitting else fitting[0]
            latest.append(name)
            waiting.remove(name)
            waiting.append(name)
            hidden = (1 + number // 40) * (place % 3 == 2) if number > 20 else 0
            levels.append({'n': number, 'g': grid, 'l': name, 'r': count, 'e': hidden})
        chapters.append(levels)
    return chapters


def fits(words, count, grid):
    return len({word for word in words if len(word) <= min(8, grid)}) >= count


def write(path, value):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(value + '\n')


def lines(items):
    return ',\n'.join('  ' + json.dumps(item) for item in items)


def make(anew):
    lists, never = read_lists()
    present = {} if anew else {level['n']: level['l'] for chapter in range(len(CHAPTERS) + 1) for level in read_levels(chapter)}
    for folder in ('Levels', 'Categories'):
        shutil.rmtree(os.path.join(ROOT, folder), ignore_errors=True)
    for number, levels in enumerate(make_levels(lists, present)):
        write(f'{ROOT}/Levels/Chapter_{number}.json', '{"levels": [\n' + lines(levels) + '\n]}' if levels else '{"levels": []}')
    for name, words in lists.items():
        by_length = {str(length): sorted(word for word in words if len(word) == length) for length in LENGTHS}
        write(f'{ROOT}/Categories/{name}.json',
              '{\n' + ',\n'.join(f'  "{length}": {json.dumps(words)}' for length, words in by_length.items()) + '\n}')
    write(f'{ROOT}/FilterWords.json', json.dumps(sorted(never)))


def check():
    verdicts, problems = wordlists.Verdicts('en'), []
    lists, never = read_lists()
    for name, words in lists.items():
        for word in words:
            if verdicts.blocked(word):
                problems.append(f'categories.txt, {name}: {word} is blocked')
            elif not re.fullmatch('[A-Z]+', word) or len(word) not in LENGTHS:
                problems.append(f'categories.txt, {name}: {word} has not {LENGTHS[0]} to {LENGTHS[-1]} letters from A to Z')
            problems += [f'categories.txt, {name}: {word} could never be placed, as it holds {bad}'
                         for bad in never if bad in word or bad in word[::-1]]
    categories = {}
    for file in os.listdir(f'{ROOT}/Categories'):
        by_length = json.load(open(f'{ROOT}/Categories/{file}', encoding='utf8'))
        name = file[:-5]
        categories[name] = [word for words in by_length.values() for word in words]
        if list(by_length) != [str(length) for length in LENGTHS]:
            problems.append(f'{name} lacks a length')
        if sorted(categories[name]) != sorted(lists.get(name, ())):
            problems.append(f'{name} has other words than categories.txt')
        for grid in range(8, LARGEST + 1):
            if not fits(categories[name], grid, grid):
                problems.append(f'{name} has too few words for a grid of {grid}')
    if len(categories) < HISTORY + 2:
        problems.append('too few categories')
    seen, latest = [], []
    for chapter in range(len(CHAPTERS) + 1):
        for level in read_levels(chapter):
            seen.append(level['n'])
            if level['l'] in latest[-HISTORY:]:
                problems.append(f'{level["l"]} comes back too soon in level {level["n"]}')
            latest.append(level['l'])
            if not fits(categories.get(level['l'], []), level['r'], level['g']):
                problems.append(f'level {level["n"]} asks for more words than there are')
    if seen != list(range(1, 121)):
        problems.append('the levels are not those from 1 to 120')
    filters = json.load(open(f'{ROOT}/FilterWords.json', encoding='utf8'))
    problems += [f'chance may spell {bad}' for bad in never if bad not in filters]
    print('\n'.join(problems) or f'{len(seen)} levels and {len(categories)} categories are fine')
    return not problems


if __name__ == '__main__':
    options = command_line(__doc__, '--anew', '--check').parse_args()
    if not options.check:
        make(options.anew)
    sys.exit(not check())
