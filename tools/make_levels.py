#!/usr/bin/env python3
"""Makes the chapters and word lists of the letter-wheel games, and checks them.

    tools/make_levels.py            write content/game/shared/{Levels,CommonWords,UncommonWords,RareWords}, and keep the
                                    levels that still stand
    tools/make_levels.py --anew     the same, but draw all levels from scratch
    tools/make_levels.py --check    only read what is there and check every rule the game puts on it
    tools/make_levels.py --read en 100 [seed]    print random levels as a player meets them: en, en_B or es
"""
import json
import os
import random
import re
import sys
from collections import Counter
from itertools import combinations

from command_line import command_line
import spanish
import wordlists

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'game', 'shared')
CHAPTERS, PER_CHAPTER = 50, 20
B_CHAPTERS = 6  # that half of the English players meet in a brisker form, from Levels/en_B
THINNED_FROM = 11  # the chapter from which the game moves some English answers to the bonus words
LONGEST_RARE = 6  # the game reads no longer ones
SPAN, OFTEN = 30, 7  # no answer is asked for more often than that within so many levels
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


def mean_answers(chapter):
    """How many answers the levels of a chapter have on average; the first ones take what their few letters give."""
    return 7.2 + 0.175 * (chapter - 5) if chapter >= B_CHAPTERS else None


def brisk_curve(chapter):
    steps = ((1, Curve({3: 2, 4: 16}, 2, 7)), (2, Curve({4: 7, 5: 13}, 4, 8)), (B_CHAPTERS, Curve({5: 15, 6: 5}, 5, 10)))
    return next(step for end, step in steps if chapter < end)


class Speller:
    """Finds the words that some letters can spell."""

    def __init__(self, words):
        self.by_letters = {}
        for word in words:
            self.by_letters.setdefault(tuple(sorted(word)), []).append(word)

    def spelled_by(self, letters, shortest):
        choices = {some for length in range(shortest, len(letters) + 1) for some in combinations(sorted(letters), length)}
        return sorted((word for some in choices for word in self.by_letters.get(some, ())), key=by_length)


def by_length(word):
    return len(word), word


def shortest_word(letters):
    return 2 if len(letters) <= 4 else 3


def plural_of_answer(word, answers):
    """As the game thins levels out: a plural steps back when its singular, or a longer form of it, is asked for."""
    if not word.endswith('s'):
        return False
    stem = word[:-1]
    stem = stem[:-1] if stem.endswith('e') else stem
    return any(other != word and other.startswith(stem) for other in answers)


def left_to_find(language, answers, chapter):
    """How many of a level's answers the game keeps."""
    if language == 'es' or chapter < THINNED_FROM:
        return len(answers)
    left = sum(not plural_of_answer(answer, answers) for answer in answers)
    return left - left // 5


class Candidate:
    def __init__(self, word, answers, extras, place, dull):
        self.word, self.answers, self.extras = word, answers, extras
        self.place = place  # of the words in the order of frequency
        self.dull = dull
        self.plurals = sum(plural_of_answer(answer, answers) for answer in answers)

    def place_of(self, word):
        return self.place[word]

    def hardness(self):
        """Long words and many answers make a level hard, and so do seldom words."""
        rarity = sum(map(self.place_of, self.answers)) / len(self.answers)
        return len(self.word) * 4 + len(self.answers) + rarity / 1000


def cannot_count(words):
    """Rare words that many players know, but that are too long for the game's lists."""
    known = set().union(*map(wordlists.size_class, (10, 20, 35, 40)))
    return Speller(word for word in known if words.get(word) == 'rare' and len(word) > LONGEST_RARE)


def english_candidates(words):
    spellers = {verdict: Speller(word for word in words if words[word] == verdict)
                for verdict in ('common', 'uncommon', 'rare')}
    refused = cannot_count(words)
    for word in words:
        if words[word] != 'common' or not 3 <= len(word) <= 7 or refused.spelled_by(word, 3):
            continue
        answers = spellers['common'].spelled_by(word, shortest_word(word))
        extras = spellers['uncommon'].spelled_by(word, 3)
        extras += [rare for rare in spellers['rare'].spelled_by(word, 3) if len(rare) <= LONGEST_RARE]
        yield Candidate(word, answers, extras, wordlists.english_places(), wordlists.is_form(word))


def spanish_candidates(words):
    speller = Speller(word for word in words if len(word) > 2 or words[word] != 'rare')
    place = {word: place for place, word in enumerate(words)}
    nouns = {spanish.on_tiles(word) for word in spanish.written()[0]}
    for word in sorted(words):
        if words[word] != 'common' or not 3 <= len(word) <= 7:
            continue
        spelled = speller.spelled_by(word, shortest_word(word))
        answers = [answer for answer in spelled if words[answer] == 'common']
        if sum(len(answer) > 2 for answer in answers) >= 3:
            answers = [answer for answer in answers if len(answer) > 2]
        extras = [extra for extra in spelled if extra not in answers]
        dull = not (word in nouns or word.endswith('r')) or word.endswith('s') and bool({word[:-1], word[:-2]} & nouns)
        yield Candidate(word, answers, extras, place, dull)


def thin_out(candidate, most, worn=()):
    """Spanish levels are played as written: the best-known words stay answers, the others and worn ones become bonus
    words."""
    def weight(word):
        return (word != candidate.word, word in worn, len(word) == 2, plural_of_answer(word, candidate.answers),
                candidate.place_of(word))

    kept = sorted(candidate.answers, key=weight)[:most]
    extras = [word for word in candidate.answers if word not in kept] + candidate.extras
    return Candidate(candidate.word, sorted(kept, key=by_length), sorted(extras, key=by_length), candidate.place,
                     candidate.dull)


def alike(a, b):
    shared = len(set(a.answers) & set(b.answers))
    return shared / min(len(a.answers), len(b.answers))


def same_letters(word):
    return ''.join(sorted(word))


class Gap:
    """A level without a word: how long it has to be, and how many answers players found there."""

    def __init__(self, length, to_find=None):
        self.length, self.to_find = length, to_find


class Chooser:
    """Chooses the words that the levels are about. No level has the letters of another, and neighbours have few answers
    in common. New words also keep away from those that are taken by another book."""

    def __init__(self, language, candidates, rng, taken=()):
        self.language = language
        self.by_word = {candidate.word: candidate for candidate in candidates}
        self.used = {same_letters(letters) for letters, _ in TUTORIAL[language]}
        self.taken = set(map(same_letters, taken))
        self.pools = {}
        for candidate in candidates:
            self.pools.setdefault(len(candidate.word), []).append(candidate)
        for pool in self.pools.values():
            rng.shuffle(pool)
            pool.sort(key=lambda candidate: candidate.dull)

    def choose(self, steps, present):
        """A chapter for each of the steps: the present levels where they still fit, and new ones where they don't."""
        steps = list(steps)
        book = [self.keep(chapter, step, present.get(chapter, ())) for chapter, step in enumerate(steps)]
        ahead = 0  # by how many answers the levels so far are above their mean
        for chapter, step in enumerate(steps):
            mean, levels = mean_answers(chapter), book[chapter]
            is_new = all(isinstance(level, Gap) for level in levels)
            for place, gap in enumerate(levels):
                if isinstance(gap, Gap):
                    wanted = mean - ahead if is_new and mean else gap.to_find
                    levels[place] = self.next_word(chapter, step, gap.length, wanted, neighbours(book, chapter, place))
                ahead += left_to_find(self.language, levels[place].answers, chapter) - mean if mean else 0
            if is_new:
                book[chapter] = order(chapter, levels)
        levels = [level for levels in book for level in levels]
        return list(self.spread(levels)) if self.language == 'es' else levels

    def spread(self, levels):
        """Answers that come up again and again pause for some levels: ESA and SEA are in every third word."""
        asked = []
        for level in levels:
            times = Counter(word for answers in asked[1 - SPAN:] for word in answers)
            worn = {word for word in level.answers if times[word] >= OFTEN}
            if worn:
                candidate = self.by_word[level.word]
                level = thin_out(candidate, min(len(level.answers), len(set(candidate.answers) - worn)), worn)
            asked.append(level.answers)
            yield level

    def keep(self, chapter, step, present):
        """The levels of a chapter, with gaps for the words that no longer fit. Under another curve none is kept."""
        lengths = [length for length, count in step.shares.items() for _ in range(count)]
        if sorted(len(word) for word, _ in present) != sorted(lengths):
            return [Gap(length) for length in lengths]
        levels = []
        for word, answers in present:
            level = self.fitted(self.by_word[word], chapter, step) if word in self.by_word else None
            if level and same_letters(word) not in self.used:
                self.used.add(same_letters(word))
                levels.append(level)
            else:
                levels.append(Gap(len(word), left_to_find(self.language, answers, chapter)))
        return levels

    def fitted(self, candidate, chapter, step):
        """The candidate as a level of that chapter, or None."""
        if chapter < 10 and candidate.place_of(candidate.word) > 2500 + 700 * chapter:
            return None
        if self.language == 'es':
            if len(candidate.answers) < step.fewest:
                return None
            goal = min(step.most, max(step.fewest, len(candidate.answers) - len(candidate.answers) // 4))
            candidate = thin_out(candidate, goal)
            if chapter < 2 and len(candidate.answers) < min(len(candidate.word) - 1, 3):
                return None  # a newcomer's first levels are worth their while
        elif not fits(candidate, chapter, step):
            return None
        if chapter == 0 and sum(len(answer) == len(candidate.word) for answer in candidate.answers) != 1:
            return None
        return candidate

    def next_word(self, chapter, step, length, wanted, near):
        """The next unused word that gives about the wanted number of answers, and few that are asked for nearby."""
        strict = 0.34 if length > 4 else 0.5
        for limit in (strict, 0.5, 0.67, 1.0):
            for candidate in self.pools[length]:
                letters = same_letters(candidate.word)
                if letters in self.used or letters in self.taken:
                    continue
                level = self.fitted(candidate, chapter, step)
                if not level:
                    continue
                if wanted and abs(left_to_find(self.language, level.answers, chapter) - wanted) > 3 and limit < 1:
                    continue
                if all(alike(level, other) <= limit for other in near):
                    self.used.add(letters)
                    return level
        raise SystemExit(f'{self.language}: no more level words of {length} letters for chapter {chapter}')


def neighbours(book, chapter, place):
    """The twelve levels before that place and the twelve after it, as far as they have their words."""
    levels = [level for levels in book for level in levels]
    number = sum(map(len, book[:chapter])) + place
    return [level for level in levels[max(0, number - 12):number + 13] if not isinstance(level, Gap)]


def order(chapter, levels):
    levels = sorted(levels, key=Candidate.hardness)
    if chapter > 0:  # a hard level now and then keeps a chapter from being a ramp
        for place in range(4, PER_CHAPTER - 1, 5):
            levels[place], levels[place + 1] = levels[place + 1], levels[place]
    return levels


def fits(candidate, chapter, step):
    plurals_fit = chapter >= THINNED_FROM or candidate.plurals <= (0 if chapter == 0 else 1)
    return plurals_fit and step.fewest <= left_to_find('en', candidate.answers, chapter) <= step.most


def text(words):
    return '|'.join(words).upper()


def level(number, letters, answers, extras):
    return {'n': number, 'l': text(letters), 'r': text(answers), 'e': text(extras)}


def chapters(language, chosen):
    levels = []
    for number, (letters, answers) in enumerate(TUTORIAL[language], 1):
        levels.append(level(number, letters, answers, []))
    for candidate in chosen:
        levels.append(level(len(levels) + 1, candidate.word, candidate.answers, candidate.extras))
        if language == 'es':  # "s" names the bonus words that may be starred; without it any may
            levels[-1]['s'] = text(word for word in candidate.extras if len(word) > 2 and spanish.words()[word] != 'rare')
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


def present_words(name):
    """Chapter -> its level words with their answers, without those of the tutorial."""
    return {key: [(''.join(listed(entry, 'l')), listed(entry, 'r')) for entry in levels if entry['n'] > len(TUTORIAL['en'])]
            for key, levels in load(name).items()}


def make(anew):
    english = wordlists.english()
    for folder, verdict, shortest, longest in (('CommonWords', 'common', 2, 9), ('UncommonWords', 'uncommon', 3, 9),
                                               ('RareWords', 'rare', 3, LONGEST_RARE)):
        for length, words in wordlists.by_length(english, verdict, shortest, longest).items():
            lines = [', '.join(f'"{word}"' for word in words[start:start + 12]) for start in range(0, len(words), 12)]
            write(f'{ROOT}/{folder}/{length}.json', '[\n' + ',\n'.join(lines) + '\n]\n')
    steps = [curve(chapter) for chapter in range(CHAPTERS)]
    present = {name: {} if anew else present_words(name) for name in ('en', 'en_B', 'es')}
    candidates = list(english_candidates(english))
    taken = [word for chapter, levels in present['en_B'].items() if chapter < B_CHAPTERS for word, _ in levels]
    chosen = Chooser('en', candidates, random.Random(7), taken).choose(steps, present['en'])
    write_chapters('en', chapters('en', chosen))
    still_to_come = [level.word for level in chosen[B_CHAPTERS * PER_CHAPTER - len(TUTORIAL['en']):]]
    brisk = Chooser('en', candidates, random.Random(8), still_to_come)
    write_chapters('en_B', chapters('en', brisk.choose(map(brisk_curve, range(B_CHAPTERS)), present['en_B'])))
    spanish_levels = Chooser('es', list(spanish_candidates(spanish.words())), random.Random(7))
    write_chapters('es', chapters('es', spanish_levels.choose(steps, present['es'])))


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


def check_lists(rule):
    words = {}
    for word, verdict, length in load_words():
        rule(word not in words, f'{word} is in two lists')
        rule(re.fullmatch('[a-z]+', word) and len(word) == length, f'{word} is in the list of length {length}')
        rule(wordlists.english().get(word) == verdict, f'{word} is listed as {verdict} against its verdict')
        words[word] = verdict
    for word, verdict in wordlists.english().items():
        rule(word in words or len(word) < 3 or verdict == 'rare' and len(word) > LONGEST_RARE, f'{word} is in no list')
    common = Speller(word for word in words if words[word] == 'common')
    for length in (5, 6, 7):
        rich = sum(len(common.spelled_by(word, 3)) >= 6 for word in words
                   if words[word] == 'common' and len(word) == length)
        rule(rich >= 300, f'only {rich} common words of {length} letters spell six others')


def listed(entry, key):
    return entry[key].lower().split('|') if entry.get(key) else []


def check_book(name, rule):
    language, book, verdicts = name[:2], load(name), wordlists.Verdicts(name[:2])
    if language == 'en':
        english = wordlists.english()
        common, refused = Speller(word for word in english if english[word] == 'common'), cannot_count(english)
    else:
        accepted = Speller(spanish.accepted())
    rule(sorted(book) == list(range(CHAPTERS)), f'{name}: chapters are {sorted(book)}')
    seen, to_find, asked = {}, [], []
    for key in sorted(book):
        rule(len(book[key]) == PER_CHAPTER, f'{name} chapter {key} has {len(book[key])} levels')
        for entry in book[key]:
            letters, answers, extras = ''.join(listed(entry, 'l')), listed(entry, 'r'), listed(entry, 'e')
            to_find.append(left_to_find(language, answers, key))
            number = len(to_find)
            where = f'{name} level {number}'
            rule(entry['n'] == number, f'{where}: "n" is {entry["n"]}')
            rule('#' not in str(entry), f'{where}: holds a "#"')
            if language == 'en':
                rule(answers == common.spelled_by(letters, shortest_word(letters)),
                     f'{where}: answers are not what the game will make of the letters')
                rule(not refused.spelled_by(letters, 3), f'{where}: refuses {refused.spelled_by(letters, 3)}')
            if number <= 2:
                rule((letters, answers) == TUTORIAL[language][number - 1], f'{where}: not what the tutorial shows')
                continue
            rule(letters in answers, f'{where}: the level word is no answer')
            rule(len(set(answers + extras)) == len(answers + extras), f'{where}: a word occurs twice')
            key_letters = ''.join(sorted(letters))
            rule(key_letters not in seen, f'{where}: same letters as level {seen.get(key_letters)}')
            seen[key_letters] = number
            for word in answers + extras:
                rule(not Counter(word) - Counter(letters), f'{where}: {word} cannot be spelled')
                rule(not verdicts.blocked(word), f'{where}: {word} is blocked')
            if number in FORCED_ORDER:
                rule(sum(len(word) == len(letters) for word in answers) == 1, f'{where}: two longest answers')
            if language == 'es':
                asked.append(answers)
                times = Counter(word for some in asked[-SPAN:] for word in some)
                for word in answers:
                    rule(times[word] <= OFTEN, f'{where}: asks for {word} {times[word]} times within {SPAN} levels')
                rule('s' in entry and set(listed(entry, 's')) <= set(extras), f'{where}: "s" is no choice of its bonus words')
                for word in answers + listed(entry, 's'):
                    rule(word in spanish.askable(), f'{where}: asks for {word}')
                for word in accepted.spelled_by(letters, 3):
                    rule(word in answers + extras, f'{where}: refuses {word}')
    rule(len(to_find) == CHAPTERS * PER_CHAPTER, f'{name}: {len(to_find)} levels')
    means = [sum(to_find[start:start + 100]) / 100 for start in range(0, len(to_find), 100)]
    rule(means == sorted(means), f'{name}: a hundred levels ask for less than those before: {means}')
    rule(all(after <= 1.25 * before for before, after in zip(means[1:], means[2:])), f'{name}: too steep a step: {means}')


def check():
    """Every rule, told with the level that breaks it."""
    rule = wordlists.Rules()
    check_lists(rule)
    for name in ('en', 'en_B', 'es'):
        check_book(name, rule)
    return rule.report()


def read(language, count=20, seed=None):
    levels = [entry for chapter in load(language).values() for entry in chapter]
    for entry in sorted(random.Random(seed).sample(levels, int(count)), key=lambda entry: entry['n']):
        print(entry['n'], entry['l'].replace('|', ''), '-', *listed(entry, 'r'), '+', *listed(entry, 'e'))


if __name__ == '__main__':
    parser = command_line(__doc__, '--anew', '--check')
    parser.add_argument('--read', nargs='+', metavar=('en', '100'))
    options = parser.parse_args()
    if options.read:
        read(*options.read)
        sys.exit()
    if not options.check:
        make(options.anew)
    sys.exit(not check())
