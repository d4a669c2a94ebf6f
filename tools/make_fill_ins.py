#!/usr/bin/env python3
"""Makes the levels and word lists of the crossword fill-in game, and checks them.

    tools/make_fill_ins.py            write content/game/Halvorine/{Levels,Lengths}, and keep the levels that still stand
    tools/make_fill_ins.py --anew     the same, but draw all levels from scratch
    tools/make_fill_ins.py --check    only read what is there and check every rule that the game puts on it

Each level holds words of one theme in words/themes.txt and has a single solution, found by their lengths and the
letters in which they cross. The lists are what the game draws further answers and its later levels from.
"""
import json
import os
import random
import shutil
from multiprocessing import Pool

from command_line import command_line
import wordlists

HERE = os.path.dirname(os.path.abspath(__file__))
ROOT = os.path.join(HERE, '..', 'content', 'game', 'Halvorine')
CHAPTERS = (5, 7, 9, 10, 12, 13, 14, 15, 15, 20)  # how many levels each has; from then on the game makes them itself
LARGEST = 11
LISTS = range(3, 7)
FIRST = [['SUN', 'MOON', 'SNOW'], ['CAT', 'GOAT', 'TIGER']]


def read_themes():
    """The words stand below the grid, so players needn't have thought of them."""
    themes, verdicts = [], wordlists.Verdicts('en')
    for line in open(os.path.join(HERE, 'words', 'themes.txt'), encoding='utf8'):
        if ': ' in line and not line.startswith('#'):
            words = [word for word in line.split(': ')[1].upper().split() if 2 < len(word) < 8 and not verdicts.blocked(word)]
            if len(words) > 11:
                themes.append(words)
    return random.Random(7).sample(themes, len(themes))


def shape(number, chapter, way):
    """How many words a level has, and how many others lie beside them."""
    words = 4 if number < 5 else round(4.3 + 5 * ((number - 1) / 119) ** 0.7 + 1.4 * way)
    return words, 0 if number < 8 else min(3, 1 + chapter // 4) if (number + chapter) % 3 else 0


def lay_out(words, dice):
    """Word -> (row, column, direction), each crossing another, none side by side; none where it doesn't work out."""
    waiting, letters, placed = dice.sample(words, len(words)), {}, {}
    crossed = 0
    while waiting:
        best = []
        for word in waiting if letters else waiting[:1]:
            for row, column, down in spots(word, letters) if letters else [(0, 0, 0)]:
                cells = along(word, row, column, down)
                meets = sum(cell in letters for cell in cells)
                rows = [cell[0] for cell in letters] + [cells[0][0], cells[-1][0]]
                columns = [cell[1] for cell in letters] + [cells[0][1], cells[-1][1]]
                size = max(max(rows) - min(rows), max(columns) - min(columns))
                if size < LARGEST:
                    best.append((meets * 3 - size + dice.random() * 2, meets, word, (row, column, down)))
        if not best:
            return None
        _, meets, word, place = max(best)
        crossed += meets
        waiting.remove(word)
        placed[word] = place
        letters.update(zip(along(word, *place), word))
    if read_words(letters) != sorted(words):  # one lies within another
        return None
    top, left = min(cell[0] for cell in letters), min(cell[1] for cell in letters)
    high, wide = (max(cell[i] for cell in letters) - (top, left)[i] + 1 for i in (0, 1))
    return {word: (r - top, c - left, d) for word, (r, c, d) in placed.items()}, high, wide, crossed


def along(word, row, column, down):
    return [(row + i * down, column + i * (1 - down)) for i in range(len(word))]


def spots(word, letters):
    for (row, column), letter in letters.items():
        for i in range(len(word)):
            if word[i] != letter:
                continue
            for down in (0, 1):
                start = (row - i * down, column - i * (1 - down), down)
                cells = along(word, *start)
                ends = [(cells[0][0] - down, cells[0][1] - 1 + down), (cells[-1][0] + down, cells[-1][1] + 1 - down)]
                if any(end in letters for end in ends):
                    continue
                if all(letters[cell] == own if cell in letters else
                       not any((cell[0] + s * (1 - down), cell[1] + s * down) in letters for s in (-1, 1))
                       for cell, own in zip(cells, word)):
                    yield start


def read_words(letters):
    """All that stands on the grid, across and down."""
    runs = []
    for down in (0, 1):
        for cell in letters:
            if (cell[0] - down, cell[1] - 1 + down) in letters:
                continue
            run = letters[cell]
            while (after := (cell[0] + len(run) * down, cell[1] + len(run) * (1 - down))) in letters:
                run += letters[after]
            if len(run) > 1:
                runs.append(run)
    return sorted(runs)


def solutions(placed, most=2):
    """In how many ways the words fill the slots, counted up to `most`."""
    slots = [along(word, *place) for word, place in placed.items()]

    def count(free, words, letters):
        if not free:
            return 1
        choices = []
        for slot in free:
            fitting = [word for word in words if len(word) == len(slot) and
                       all(letters.get(cell, own) == own for cell, own in zip(slot, word))]
            choices.append((len(fitting), slot, fitting))
        _, slot, fitting = min(choices, key=lambda choice: choice[0])
        found = 0
        for word in fitting:
            found += count([other for other in free if other is not slot], words - {word},
                           {**letters, **dict(zip(slot, word))})
            if found >= most:
                break
        return found
    return count(slots, frozenset(placed), {})


def make_level(task):
    number, chapter, way, theme = task
    dice = random.Random(number)
    count, others = shape(number, chapter, way)
    best, found = None, 0
    for attempt in range(4000):
        chosen = FIRST[number - 1] if number <= len(FIRST) else dice.sample(theme, count)
        laid = lay_out(chosen, dice)
        if not laid or solutions(laid[0]) != 1:
            continue
        value = laid[3] * 3 - max(laid[1], laid[2]) * 4 - abs(laid[1] - laid[2])
        if best is None or value > best[0]:
            best, found = (value, laid), attempt
        elif attempt > found + 700:
            break
    placed, high, wide, _ = best[1]
    order = sorted(placed, key=lambda word: placed[word])
    return {'n': number, 'c': chapter, 'r': '|'.join(order), 'e': others,
            'm': '|'.join(','.join(map(str, placed[word])) for word in order), 'g': f'{high}|{wide}',
            'l': len(set(map(len, order)))}


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(text)


def read(chapter):
    return json.load(open(os.path.join(ROOT, 'Levels', 'en', f'Chapter_{chapter}.json')))['levels']


def present_levels(themes):
    """Number -> the level, if its words still belong to one theme."""
    levels = {level['n']: level for chapter in range(1, len(CHAPTERS) + 1) for level in read(chapter)}
    return {number: level for number, level in levels.items() if any(set(level['r'].split('|')) <= set(theme) for theme in themes)}


def make(anew):
    words, tasks, number = wordlists.familiar(), [], 0
    themes = read_themes()
    present = {} if anew else present_levels([*themes, *FIRST])
    for chapter, size in enumerate(CHAPTERS, 1):
        for place in range(size):
            number += 1
            tasks.append((number, chapter, place / (size - 1), themes[number % len(themes)]))
    with Pool(2) as pool:
        new = pool.map(make_level, [task for task in tasks if task[0] not in present], chunksize=1)
    levels = sorted([*present.values(), *new], key=lambda level: level['n'])
    for folder in ('Levels', 'Lengths'):
        shutil.rmtree(os.path.join(ROOT, folder), ignore_errors=True)
    for chapter in range(len(CHAPTERS) + 1):  # players count from 1, so there is nothing in the first file
        rows = ',\n'.join(json.dumps(level) for level in levels if level['c'] == chapter)
        write(os.path.join(ROOT, 'Levels', 'en', f'Chapter_{chapter}.json'), '{"levels": [\n' + rows + '\n]}\n')
    for length in LISTS:
        fitting = sorted(word for word in words if len(word) == length)
        rows = [fitting[i:i + 14] for i in range(0, len(fitting), 14)]
        write(os.path.join(ROOT, 'Lengths', f'{length}.json'),
              '[\n' + ',\n'.join(', '.join(map(json.dumps, row)) for row in rows) + '\n]\n')


def check():
    familiar, number = set(wordlists.familiar()), 0
    themed = {word for theme in read_themes() for word in theme}
    for chapter in range(1, len(CHAPTERS) + 1):
        levels = read(chapter)
        assert len(levels) == CHAPTERS[chapter - 1]
        for level in levels:
            number += 1
            assert level['n'] == number and level['c'] == chapter, number
            words = level['r'].split('|')
            placed = dict(zip(words, (tuple(map(int, text.split(','))) for text in level['m'].split('|'))))
            high, wide = map(int, level['g'].split('|'))
            letters = {}
            for word, place in placed.items():
                assert number <= len(FIRST) or word in themed, (number, word)
                for cell, letter in zip(along(word, *place), word):
                    assert 0 <= cell[0] < high <= LARGEST and 0 <= cell[1] < wide <= LARGEST, number
                    assert letters.setdefault(cell, letter) == letter, number
            assert read_words(letters) == sorted(words), number
            assert solutions(placed) == 1, number
            assert number > 2 or level['e'] == 0, 'the tutorial has a place for every word'
    for length in LISTS:
        words = json.load(open(os.path.join(ROOT, 'Lengths', f'{length}.json')))
        assert len(words) > 150 and all(len(word) == length and word in familiar for word in words), length
    print(f'{number} levels, all well')


if __name__ == '__main__':
    options = command_line(__doc__, '--anew', '--check').parse_args()
    if not options.check:
        make(options.anew)
    check()
