#!/usr/bin/env python3
"""Makes the chapters and word lists of the letter-wheel games, and checks them.

    tools/make_levels.py            write content/game/shared/{Levels,CommonWords,UncommonWords,RareWords}
    tools/make_levels.py --check    only read what is there and check every rule the game puts on it
    tools/make_levels.py --read en 100 [seed]    print random levels as a player meets them: en, en_B or es
"""
import json
import os
import random
import re
import sys
from collections import Counter, deque

import wordlists

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'game', 'shared')
CHAPTERS, PER_CHAPTER = 50, 20
B_CHAPTERS = 6  # that half of the English players meet in a brisker form, from Levels/en_B
FORCED_ORDER = range(3, 13)  # the wheel deals these so that the level word reads along it: one longest answer only

# The first two levels are the tutorial. Its highlights and its hand fit only these letters in this order.
TUTORIAL = {'en': [('gmy', ['my', 'gym']), ('bde', ['be', 'bed'])],
            'es': [('los', ['lo', 'sol']), ('anu', ['un', 'una'])]}


class Curve:
    """How hard a chapter is: shares of level-word lengths and the fewest and most answers."""

    def __init__(self, shares, fewest, most):
        self.shares, self.fewest, self.most = shares, fewest, most


def curve(chapter):
    steps = ((1, Curve({3: 4, 4: 14}, 2, 6)), (2, Curve({4: 14, 5: 6}, 3, 7)), (4, Curve({4: 4, 5: 16}, 4, 8)),
             (7, Curve({5: 20}, 5, 10)), (11, Curve({5: 12, 6: 8}, 6, 11)), (18, Curve({5: 5, 6: 15}, 6, 13)),
             (26, Curve({6: 14, 7: 6}, 7, 15)), (36, Curve({6: 9, 7: 11}, 8, 17)), (50, Curve({6: 5, 7: 15}, 9, 20)))
    return next(step for end, step in steps if chapter < end)


def brisk_curve(chapter):
    steps = ((1, Curve({3: 2, 4: 16}, 2, 7)), (2, Curve({4: 7, 5: 13}, 4, 8)), (B_CHAPTERS, Curve({5: 15, 6: 5}, 5, 10)))
    return next(step for end, step in steps if chapter < end)


class Speller:
    """Finds the words that some letters can spell."""

    def __init__(self, words):
        self.words = [(self.mask(word), word) for word in sorted(words, key=lambda word: (len(word), word))]

    @staticmethod
    def mask(word):
        bits = 0
        for letter in word:
            bits |= 1 << (ord(letter) - 97 if letter != 'ñ' else 26)
        return bits

    def spelled_by(self, letters, shortest):
        missing, length = ~self.mask(letters), len(letters)
        near = [word for mask, word in self.words if not mask & missing]
        have = {letter: letters.count(letter) for letter in letters}
        return [word for word in near if shortest <= len(word) <= length
                and all(word.count(letter) <= have[letter] for letter in word)]


def plural_of_answer(word, answers):
    """As the game thins levels out: a plural steps back when its singular, or a longer form of it, is asked for."""
    if not word.endswith('s'):
        return False
    stem = word[:-1]
    stem = stem[:-1] if stem.endswith('e') else stem
    return any(other != word and other.startswith(stem) for other in answers)


def is_form(word, words):
    """English plurals and verb forms: fine as answers, dull as the word that a whole level is about."""
    bases = {word[:-1], word[:-2], word[:-3], word[:-3] + 'e', word[:-3] + 'y', word[:-4]}
    return bool(re.search('(s|ed|ing)$', word)) and (any(base in words for base in bases) or word.endswith('ing') and len(word) > 5)


class Candidate:
    def __init__(self, word, answers, extras, place, dull):
        self.word, self.answers, self.extras = word, answers, extras
        self.place = place  # of the words in the order of frequency
        self.dull = dull
        self.plurals = sum(plural_of_answer(answer, answers) for answer in answers)

    def place_of(self, word):
        return self.place.get(word, 12000)

    def hardness(self):
        """Long words and many answers make a level hard, and so do seldom words."""
        rarity = sum(map(self.place_of, self.answers)) / len(self.answers)
        return len(self.word) * 4 + len(self.answers) + rarity / 1000


def english_candidates(words):
    lists = {verdict: [word for word in sorted(words) if words[word] == verdict and len(word) <= 7]
             for verdict in ('common', 'uncommon', 'rare')}
    spellers = {verdict: Speller(lists[verdict]) for verdict in lists}
    frequency = {word: place for place, word in enumerate(wordlists.frequent('english'))}
    for word in lists['common']:
        if not 3 <= len(word) <= 7:
            continue
        shortest = 2 if len(word) <= 4 else 3
        answers = spellers['common'].spelled_by(word, shortest)
        extras = spellers['uncommon'].spelled_by(word, 3)
        extras += [rare for rare in spellers['rare'].spelled_by(word, 3) if len(rare) <= 6]
        yield Candidate(word, answers, extras, frequency, is_form(word, words))


def spanish_candidates(words, place, dictionary):
    speller = Speller(words)
    for word in sorted(words):
        if words[word] != 'common' or not 3 <= len(word) <= 7:
            continue
        spelled = speller.spelled_by(word, 2 if len(word) <= 4 else 3)
        answers = [answer for answer in spelled if words[answer] == 'common']
        if sum(len(answer) > 2 for answer in answers) >= 3:
            answers = [answer for answer in answers if len(answer) > 2]
        extras = [extra for extra in spelled if extra not in answers]
        yield Candidate(word, answers, extras, place, word not in dictionary)


def thin_out(candidate, most):
    """Spanish levels are played as written: the best-known words stay answers, the others become bonus words."""
    def weight(word):
        return (word != candidate.word, plural_of_answer(word, candidate.answers), candidate.place_of(word))

    kept = sorted(candidate.answers, key=weight)[:most]
    extras = [word for word in candidate.answers if word not in kept] + candidate.extras
    by_length = lambda word: (len(word), word)
    return Candidate(candidate.word, sorted(kept, key=by_length), sorted(extras, key=by_length), candidate.place,
                     candidate.dull)


def alike(a, b):
    shared = len(set(a.answers) & set(b.answers))
    return shared / min(len(a.answers), len(b.answers))


def choose(language, candidates, rng, steps, taken=()):
    """A chapter for each of the steps. No level has the letters of another or of one that is taken, and neighbours have
    few answers in common."""
    by_length = {}
    for candidate in candidates:
        by_length.setdefault(len(candidate.word), []).append(candidate)
    for pool in by_length.values():
        rng.shuffle(pool)
        pool.sort(key=lambda candidate: candidate.dull)
    used = {''.join(sorted(letters)) for letters, _ in TUTORIAL[language]}
    used |= {''.join(sorted(candidate.word)) for candidate in taken}
    recent = deque(maxlen=12)
    levels = []
    for chapter, step in enumerate(steps):
        most = step.most
        lengths = [length for length, count in step.shares.items() for _ in range(count)]
        picked = []
        for length in lengths:
            strict = 0.34 if length > 4 else 0.5
            for limit in (strict, 0.5, 0.67, 1.0):
                found = None
                for candidate in by_length[length]:
                    if ''.join(sorted(candidate.word)) in used:
                        continue
                    if chapter < 10 and candidate.place_of(candidate.word) > 2500 + 700 * chapter:
                        continue
                    if language == 'es':
                        goal = min(most, max(step.fewest, len(candidate.answers) - len(candidate.answers) // 4))
                        if len(candidate.answers) < step.fewest:
                            continue
                        candidate = thin_out(candidate, goal)
                        if chapter < 2 and (len(candidate.answers) < min(length - 1, 3)):
                            continue  # a newcomer's first levels are worth their while
                    elif not fits(candidate, chapter, step):
                        continue
                    if chapter == 0 and sum(len(answer) == length for answer in candidate.answers) != 1:
                        continue
                    if all(alike(candidate, other) <= limit for other in recent):
                        found = candidate
                        break
                if found:
                    break
            if not found:
                raise SystemExit(f'{language}: no more level words of {length} letters for chapter {chapter}')
            used.add(''.join(sorted(found.word)))
            recent.append(found)
            picked.append(found)
        picked.sort(key=Candidate.hardness)
        if chapter > 0:  # a hard level now and then keeps a chapter from being a ramp
            for position in range(4, PER_CHAPTER - 1, 5):
                picked[position], picked[position + 1] = picked[position + 1], picked[position]
        levels += picked
    return levels


def fits(candidate, chapter, step):
    answers = len(candidate.answers)
    if chapter <= 10:  # these are played with every common word of their letters
        return step.fewest <= answers <= step.most and candidate.plurals <= (0 if chapter == 0 else 1)
    answers -= candidate.plurals
    return step.fewest <= answers - answers // 5 <= step.most


def level(number, letters, answers, extras):
    def text(words):
        return '|'.join(words).upper()
    return {'n': number, 'l': text(letters), 'r': text(answers), 'e': text(extras)}


def chapters(language, chosen):
    levels = []
    for number, (letters, answers) in enumerate(TUTORIAL[language], 1):
        levels.append(level(number, letters, answers, []))
    for candidate in chosen:
        levels.append(level(len(levels) + 1, candidate.word, candidate.answers, candidate.extras))
    for start in range(0, len(levels), PER_CHAPTER):
        yield start // PER_CHAPTER, levels[start:start + PER_CHAPTER]


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(text)


def write_chapters(folder, book):
    for key, levels in book:
        lines = ',\n'.join('  ' + json.dumps(entry, ensure_ascii=False) for entry in levels)
        write(f'{ROOT}/Levels/{folder}/Chapter_{key:02}.json', f'{{"index": {key}, "levels": [\n{lines}\n]}}\n')


def make():
    english = wordlists.english()
    for folder, verdict, shortest, longest in (('CommonWords', 'common', 2, 9), ('UncommonWords', 'uncommon', 3, 9),
                                               ('RareWords', 'rare', 3, 6)):
        for length, words in wordlists.by_length(english, verdict, shortest, longest).items():
            lines = [', '.join(f'"{word}"' for word in words[start:start + 12]) for start in range(0, len(words), 12)]
            write(f'{ROOT}/{folder}/{length}.json', '[\n' + ',\n'.join(lines) + '\n]\n')
    steps = [curve(chapter) for chapter in range(CHAPTERS)]
    candidates = list(english_candidates(english))
    chosen = choose('en', candidates, random.Random(7), steps)
    write_chapters('en', chapters('en', chosen))
    still_to_come = chosen[B_CHAPTERS * PER_CHAPTER - len(TUTORIAL['en']):]
    brisk = choose('en', candidates, random.Random(8), map(brisk_curve, range(B_CHAPTERS)), still_to_come)
    write_chapters('en_B', chapters('en', brisk))
    write_chapters('es', chapters('es', choose('es', spanish_candidates(*wordlists.spanish()), random.Random(7), steps)))


def load(name):
    """The chapters of 'en', 'es' or 'en_B' by their keys; the last has those of 'en' where it has none."""
    folder = f'{ROOT}/Levels/{name}'
    others, found = load('en') if name == 'en_B' else {}, {}
    for file in sorted(os.listdir(folder)):
        chapter = json.load(open(f'{folder}/{file}', encoding='utf8'))
        assert chapter['index'] not in found, f'{file}: index {chapter["index"]} occurs twice'
        found[chapter['index']] = chapter['levels']
    return others | found


def load_words():
    words = {}
    for folder, verdict in (('CommonWords', 'common'), ('UncommonWords', 'uncommon'), ('RareWords', 'rare')):
        for name in os.listdir(f'{ROOT}/{folder}'):
            for word in json.load(open(f'{ROOT}/{folder}/{name}', encoding='utf8')):
                yield word, verdict, int(name.split('.')[0])


def check():
    """Every rule, told with the level that breaks it. Returns the number of broken ones."""
    broken = []

    def rule(holds, text):
        if not holds:
            broken.append(text)

    words = {}
    blocked = {language: wordlists.Verdicts(language) for language in ('en', 'es')}
    for word, verdict, length in load_words():
        rule(word not in words, f'{word} is in two lists')
        rule(re.fullmatch('[a-z]+', word) and len(word) == length, f'{word} is in the list of length {length}')
        rule(not blocked['en'].has('blocked', word), f'{word} is blocked but listed')
        words[word] = verdict
    common = Speller([word for word in words if words[word] == 'common'])
    for length in (5, 6, 7):
        rich = sum(len(common.spelled_by(word, 3)) >= 6 for word in words
                   if words[word] == 'common' and len(word) == length)
        rule(rich >= 300, f'only {rich} common words of {length} letters spell six others')
    for name in ('en', 'en_B', 'es'):
        language, book = name[:2], load(name)
        rule(sorted(book) == list(range(CHAPTERS)), f'{name}: chapters are {sorted(book)}')
        number, seen, average = 0, {}, []
        for key in sorted(book):
            rule(len(book[key]) == PER_CHAPTER, f'{name} chapter {key} has {len(book[key])} levels')
            for entry in book[key]:
                number += 1
                where = f'{name} level {number}'
                letters = entry['l'].lower().split('|')
                answers = entry['r'].lower().split('|')
                extras = entry['e'].lower().split('|') if entry['e'] else []
                rule(entry['n'] == number, f'{where}: "n" is {entry["n"]}')
                rule('#' not in str(entry), f'{where}: holds a "#"')
                if number <= 2:
                    rule((''.join(letters), answers) == TUTORIAL[language][number - 1],
                         f'{where}: not what the tutorial shows')
                    if language == 'en':
                        rule(sorted(common.spelled_by(letters, 2)) == sorted(answers),
                             f'{where}: spells {common.spelled_by(letters, 2)}')
                    continue
                rule(''.join(letters) in answers, f'{where}: the level word is no answer')
                rule(len(set(answers + extras)) == len(answers + extras), f'{where}: a word occurs twice')
                key_letters = ''.join(sorted(letters))
                rule(key_letters not in seen, f'{where}: same letters as level {seen.get(key_letters)}')
                seen[key_letters] = number
                for word in answers + extras:
                    rule(not Counter(word) - Counter(letters), f'{where}: {word} cannot be spelled')
                    rule(not blocked[language].has('blocked', word), f'{where}: {word} is blocked')
                if number in FORCED_ORDER:
                    rule(sum(len(word) == len(letters) for word in answers) == 1, f'{where}: two longest answers')
                if language == 'en':
                    rule(words.get(''.join(letters)) == 'common', f'{where}: the level word is not common')
                    rule(answers == common.spelled_by(letters, 2 if len(letters) <= 4 else 3),
                         f'{where}: answers are not what the game will make of the letters')
            average.append(sum(len(entry['l'].split('|')) * 4 + entry['r'].count('|') for entry in book[key]))
        tens = [sum(average[start:start + 10]) for start in range(0, CHAPTERS, 10)]
        rule(tens == sorted(set(tens)), f'{name}: difficulty falls over ten chapters: {tens}')
        rule(number == CHAPTERS * PER_CHAPTER, f'{name}: {number} levels')
    print('\n'.join(broken[:60]) or 'all rules hold')
    return len(broken)


def read(language, count, seed):
    levels = [entry for chapter in load(language).values() for entry in chapter]
    for entry in sorted(random.Random(seed).sample(levels, count), key=lambda entry: entry['n']):
        print(entry['n'], entry['l'].replace('|', ''), '-', entry['r'].replace('|', ' ').lower(), '+',
              entry['e'].replace('|', ' ').lower())


if __name__ == '__main__':
    if sys.argv[1:2] == ['--read']:
        read(sys.argv[2], int(sys.argv[3]), int(sys.argv[4]) if len(sys.argv) > 4 else None)
    else:
        if '--check' not in sys.argv:
            make()
        sys.exit(1 if check() else 0)
