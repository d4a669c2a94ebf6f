#!/usr/bin/env python3
"""Makes the levels, word categories and dictionary of the row builder, and checks them.

    tools/make_row_builder.py            write content/game/Cobblerush/{Levels,Categories,Lengths}, and keep the levels
                                         that still stand
    tools/make_row_builder.py --anew     the same, but draw all levels from scratch
    tools/make_row_builder.py --check    only read what is there and check every rule that the game puts on it

The words of a level belong together, also where no category is written above them. They come from categories.txt,
themes.txt and short.txt in words/. As only the wanted words win, no other common words may fill the whole board, and a
level gives letters until few others fit its rows.
"""
import json
import os
import random
import re
import shutil
import sys
from collections import Counter

from command_line import command_line
import make_word_search
import wordlists

HERE = os.path.dirname(os.path.abspath(__file__))
ROOT = os.path.join(HERE, '..', 'content', 'game', 'Cobblerush')
CHAPTERS = (6, 8, 10, 12, 12, 14, 14, 14, 14, 16)  # how many levels each has; from then on the game makes them itself
HISTORY = 35  # so many levels pass before a category comes back
SPELLED = (3, 4, 5)
LENGTHS = range(3, 9)
FEW = 6  # so many words of the dictionary may fit a row, on average over the places where the given letters can fall
SAME = {'Insects': 'Bugs', 'Dancing': 'Dance', 'Feelings': 'Emotions', 'Health': 'Doctor', 'Work': 'Office'}
# The boards of the tutorial, whose first tiles the game itself puts down.
TUTORIAL = [{'n': 1, 'r': 'BE|TO', 'l': '1-1'}, {'n': 2, 'r': 'WE|US', 'l': '1-0'}]
# How many letters there are in all -> the lengths of the rows.
ROWS = {6: ['3-3'], 7: ['3-4'], 8: ['3-5', '4-4'], 9: ['4-5', '3-3-3'], 10: ['3-3-4'], 11: ['3-3-5', '3-4-4'],
        12: ['3-4-5', '4-4-4'], 13: ['3-5-5', '4-4-5', '3-3-3-4'], 14: ['4-5-5', '3-3-4-4'], 15: ['3-4-4-4', '5-5-5']}


def themes(file):
    for line in open(os.path.join(HERE, 'words', file), encoding='utf8'):
        if not line.startswith('#'):
            name, words = line.split(': ')
            yield name, words.upper().split()


def read_categories():
    """Category -> its words, for those that have enough of each length."""
    lists = make_word_search.read_lists()[0]
    for name, words in [*themes('themes.txt'), *themes('short.txt')]:
        lists[name] = lists.get(name, []) + words
    for name, other in SAME.items():
        lists[other] += lists.pop(name)
    verdicts = wordlists.Verdicts('en')
    lists = {name: sorted({word for word in words if not verdicts.blocked(word)})
             for name, words in sorted(lists.items())}
    return {name: words for name, words in lists.items()
            if all(sum(len(word) == length for word in words) >= 4 for length in SPELLED)}


def spellable(words, dictionary):
    """For each row, the words of the dictionary that the letters of the level can spell in it."""
    letters = Counter(''.join(words))
    return [[other for other in dictionary[len(word)] if letters.keys() >= set(other) and not Counter(other) - letters]
            for word in words]


def possible_words(words, givens, candidates, deals=30):
    """For each row, how many words still fit once the game has put the given letters in random places."""
    dice, sums = random.Random(1), [0] * len(words)
    for _ in range(deals):
        fixed = [dice.sample(range(len(word)), given) for word, given in zip(words, givens)]
        loose = [letter for word, places in zip(words, fixed) for i, letter in enumerate(word) if i not in places]
        for row, (word, places) in enumerate(zip(words, fixed)):
            letters = Counter(loose + [word[i] for i in places])
            sums[row] += sum(all(other[i] == word[i] for i in places) and not Counter(other) - letters
                             for other in candidates[row])
    return [total / deals for total in sums]


def give_letters(words, dictionary):
    """The fewest given letters that make these words fair. Each row keeps two to be found; none if that is too many."""
    givens, candidates = [0] * len(words), spellable(words, dictionary)
    while max(possible := possible_words(words, givens, candidates)) > FEW:
        open_rows = [row for row, word in enumerate(words) if givens[row] < len(word) - 2]
        if not open_rows:
            return None
        givens[max(open_rows, key=lambda row: possible[row])] += 1
    return givens


def common_words():
    """Also those that were picked by hand: any of them may be wanted."""
    common = {word for word, verdict in wordlists.english().items() if verdict == 'common'}
    return sorted(word.upper() for word in common | wordlists.everyday())


def other_solution(words, common):
    """Other common words that fill the whole board with the same letters, if there are any: URN and JUMP for RUN and JUMP."""
    wanted, letters = sorted(words), Counter(''.join(words))
    fitting = [word for word in common if letters.keys() >= set(word) and not Counter(word) - letters]

    def fill(lengths, left, chosen):
        if not lengths:
            return chosen if sorted(chosen) != wanted else None
        for word in fitting:
            # Rows of one length are filled in the order of the alphabet, so that no set comes twice.
            if len(word) == lengths[0] and not (chosen and len(chosen[-1]) == len(word) and word <= chosen[-1]):
                if not Counter(word) - left and (found := fill(lengths[1:], left - Counter(word), [*chosen, word])):
                    return found
        return None
    return fill(sorted(map(len, words), reverse=True), letters, [])


def is_fair(words, givens, dictionary, common):
    return max(possible_words(words, givens, spellable(words, dictionary))) <= FEW and not other_solution(words, common)


def wanted_words(level):
    return level['r'].split('|')


def given_letters(level):
    return list(map(int, level['l'].split('-')))


def theme_of(words, categories):
    return next((name for name in sorted(categories) if set(words) <= set(categories[name])), None)


def new_level(number, rows, categories, near, dictionary, dice):
    """Words of a theme that lies far enough away, from which few letters have to be given."""
    common, choices = common_words(), []
    themes = {theme_of(wanted_words(level), categories) for level in near}
    free = [name for name in sorted(categories) if name not in themes]
    spelled = {word for level in near if abs(level['n'] - number) < 25 for word in wanted_words(level)}
    while len(choices) < 5:
        theme, words = dice.choice(free), []
        for length in map(int, dice.choice(rows).split('-')):
            words.append(dice.choice([word for word in categories[theme] if len(word) == length and word not in words]))
        # The words of one category may all be in another, too: an EMU and a YAK are animals, and in the zoo.
        fresh = theme_of(words, categories) in free and not any(word in spelled or word + 'S' in words for word in words)
        if fresh and not other_solution(words, common) and (givens := give_letters(words, dictionary)):
            choices.append((sum(givens), theme, words, givens))
    _, _, words, givens = min(choices)
    return {'n': number, 'r': '|'.join(words), 'l': '-'.join(map(str, givens))}


def make_levels(categories, dictionary, present):
    dice, common = random.Random(6), common_words()
    levels = {level['n']: level for level in present
              if theme_of(wanted_words(level), categories) and is_fair(wanted_words(level), given_letters(level), dictionary, common)}
    levels |= {level['n']: level for level in TUTORIAL}
    chapters, number = [[]], 0
    for size in CHAPTERS:
        for place in range(size):
            number += 1
            if number not in levels:
                # More letters from chapter to chapter, and more towards the end of each.
                letters = round(6 + 6.6 * ((number - 3) / 117) ** 0.6 + 2.6 * place / (size - 1) - 0.8)
                near = [level for level in levels.values() if abs(level['n'] - number) <= HISTORY]
                levels[number] = new_level(number, ROWS[max(6, min(15, letters))], categories, near, dictionary, dice)
        chapters.append([levels[each] for each in range(number - size + 1, number + 1)])
    return chapters


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(text + '\n')


def make(anew):
    present = [] if anew else [level for chapter in range(len(CHAPTERS) + 1) for level in read(f'Levels/Chapter_{chapter}.json')['levels']]
    categories = read_categories()
    known = {word.upper() for word in wordlists.english()}.union(*categories.values())
    dictionary = {length: sorted(word for word in known if len(word) == length) for length in SPELLED}
    for folder in ('Levels', 'Categories', 'Lengths'):
        shutil.rmtree(os.path.join(ROOT, folder), ignore_errors=True)
    for number, levels in enumerate(make_levels(categories, dictionary, present)):
        write(f'{ROOT}/Levels/Chapter_{number}.json',
              '{"levels": [\n' + ',\n'.join('  ' + json.dumps(level) for level in levels) + '\n]}' if levels else '{"levels": []}')
    for name, words in categories.items():
        by_length = {str(length): [word for word in words if len(word) == length] for length in LENGTHS}
        write(f'{ROOT}/Categories/{name}.json',
              '{\n' + ',\n'.join(f'  "{length}": {json.dumps(words)}' for length, words in by_length.items()) + '\n}')
    for length, words in dictionary.items():
        write(f'{ROOT}/Lengths/{length}.json', json.dumps(words))


def read(path):
    return json.load(open(f'{ROOT}/{path}', encoding='utf8'))


def check():
    verdicts, problems, common = wordlists.Verdicts('en'), [], common_words()
    dictionary = {length: set(read(f'Lengths/{length}.json')) for length in SPELLED}
    categories = {file[:-5]: read(f'Categories/{file}') for file in os.listdir(f'{ROOT}/Categories')}
    if len(categories) < HISTORY + 2:
        problems.append('too few categories')
    for name, by_length in categories.items():
        if list(by_length) != [str(length) for length in LENGTHS]:
            problems.append(f'{name} lacks a length')
        problems += [f'{name}: {word}' for length, words in by_length.items() for word in words
                     if not re.fullmatch('[A-Z]{%s}' % length, word) or verdicts.blocked(word)]
        problems += [f'{name} has too few words of {length} letters' for length in SPELLED if len(set(by_length[str(length)])) < 4]
    seen = []
    for chapter in range(len(CHAPTERS) + 1):
        for level in read(f'Levels/Chapter_{chapter}.json')['levels']:
            seen.append(level['n'])
            words, givens = wanted_words(level), given_letters(level)
            if len(set(words)) != len(words) or len(words) < 2 or len(givens) != len(words):
                problems.append(f'level {level["n"]} has the wrong words')
            if any(given >= len(word) for word, given in zip(words, givens)):
                problems.append(f'level {level["n"]} gives a whole word away')
            elif level not in TUTORIAL and max(possible_words(words, givens, spellable(words, dictionary))) > FEW:
                problems.append(f'level {level["n"]} can only be guessed')
            elif level not in TUTORIAL and (other := other_solution(words, common)):
                problems.append(f'level {level["n"]}: {", ".join(other)} also fill the board, and don\'t win')
            problems += [f'level {level["n"]}: {word} is not in the dictionary' for word in words
                         if len(word) > 2 and word not in dictionary.get(len(word), ())]
    if seen != list(range(1, 121)):
        problems.append('the levels are not those from 1 to 120')
    print('\n'.join(problems) or f'{len(seen)} levels and {len(categories)} categories are fine')
    return not problems


if __name__ == '__main__':
    options = command_line(__doc__, '--anew', '--check').parse_args()
    if not options.check:
        make(options.anew)
    sys.exit(not check())
