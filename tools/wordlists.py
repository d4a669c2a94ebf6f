"""The English words the games know, each with a verdict: common, uncommon, rare or not a word for us.

They come from Debian's `scowl`, whose size classes say how widely a word is known, and are ranked with the counts of
`wordnet-base`. The files in words/ hold what a reader of these lists decided otherwise. NOTICE.md has their terms.
"""
import os
import re
from collections import Counter
from functools import cache

HERE = os.path.dirname(os.path.abspath(__file__))
SCOWL = '/usr/share/dict/scowl'
WORDNET_COUNTS = '/usr/share/wordnet/cntlist.rev'
SIZES = (10, 20, 35, 40, 50, 55, 60)
SOUNDS_CRUDE = 'nig', 'cok', 'kok', 'kum', 'dik', 'cnut', 'kunt'  # harmless in NIGHT, but not in a misspelling


def section_lines(name):
    """A file of words/ that is parted by "[section]" lines: section -> its lines."""
    found = {}
    for line in open(os.path.join(HERE, 'words', name), encoding='utf8'):
        line = line.strip()
        if line.startswith('['):
            section = found.setdefault(line.strip('[]'), [])
        elif line and not line.startswith('#'):
            section.append(line)
    return found


def sections(name):
    """Section -> its words."""
    return {section: ' '.join(lines).split() for section, lines in section_lines(name).items()}


class Verdicts:
    """words/en.txt or es.txt, in which a final * stands for any ending."""

    def __init__(self, language):
        listed = sections(language + '.txt')
        self.exact = {name: {word for word in words if not word.endswith('*')} for name, words in listed.items()}
        self.stems = {name: tuple(word[:-1] for word in words if word.endswith('*')) for name, words in listed.items()}

    def has(self, section, word):
        return word in self.exact.get(section, ()) or word.startswith(self.stems.get(section, ()))

    def blocked(self, word):
        return self.has('blocked', word.lower()) and not self.has('harmless', word.lower())


verdicts_of = cache(Verdicts)


class Rules:
    """Called with whether a rule holds and with what to say if it doesn't."""

    def __init__(self):
        self.broken = []

    def __call__(self, holds, text):
        if not holds:
            self.broken.append(text)

    def report(self):
        """Prints the first of the broken ones, and tells whether all hold."""
        print('\n'.join(self.broken[:60]) or 'all rules hold')
        return not self.broken


@cache
def never():
    return sections('categories.txt')['never']


def holds_crude(letters):
    """Whether made-up letters are a blocked word, or hold what chance must not spell."""
    return verdicts_of('en').blocked(letters) or any(bad in letters.lower() for bad in [*never(), *SOUNDS_CRUDE])


@cache
def size_class(size, kinds=('english', 'american')):
    if not os.path.isdir(SCOWL):
        raise SystemExit('The word lists are missing. This installs them: tools/install tools/packages.txt')
    words = set()
    for kind in kinds:
        path = f'{SCOWL}/{kind}-words.{size}'
        if os.path.exists(path):
            words |= set(open(path, encoding='latin1').read().split())
    return {word for word in words if re.fullmatch('[a-z]{2,9}', word)}


@cache
def counts():
    """Word -> how often WordNet's makers met it, in any form and sense."""
    found = Counter()
    for line in open(WORDNET_COUNTS, encoding='latin1'):
        sense, _, count = line.split()
        found[sense.split('%')[0]] += int(count)
    return found


@cache
def everyday():
    """The words that were picked by hand for themes and clues. Books say KITTEN seldom, but everybody knows it."""
    words = {word for name, listed in sections('categories.txt').items() if name != 'never' for word in listed}
    for name in ('themes.txt', 'more.txt', 'short.txt', 'clues.txt'):
        for line in open(os.path.join(HERE, 'words', name), encoding='utf8'):
            if ': ' in line and not line.startswith('#'):
                key, value = line.split(': ', 1)
                words.update([key] if name == 'clues.txt' else value.split())
    return words


def bases(word):
    """What a plural, verb form or comparative may have been made from."""
    found = set()
    for ending, endings in (('s', ['']), ('es', ['']), ('ies', ['y']), ('ied', ['y']), ('ed', ['', 'e']),
                            ('ing', ['', 'e']), ('er', ['', 'e']), ('est', ['', 'e'])):
        if word.endswith(ending) and not word.endswith('ss'):
            stem = word[:-len(ending)]
            found |= {stem + other for other in endings} | ({stem[:-1]} if stem[-2:] == stem[-1:] * 2 else set())
    return {base for base in found if len(base) > 1}


@cache
def english():
    """Word -> 'common', 'uncommon' or 'rare', in lower case."""
    verdicts, result = verdicts_of('en'), {}
    for size in reversed(SIZES):
        for word in size_class(size):
            well_known = size == 35 and (len(word) <= 4 or word in everyday() or counts()[word] >= 20)
            # LEFTER and TREED are words by the rules only. Longer ones can't be rare, as the games would refuse them.
            contrived = len(word) <= 6 and word.endswith(('er', 'est', 'ed')) and not counts()[word]
            if size <= 20 or well_known:
                result[word] = 'common'
            else:
                result[word] = 'uncommon' if size == 35 and not contrived else 'rare'
    for size in (10, 20, 35):  # GREY and COLOUR count, but nobody is asked for them
        result = dict.fromkeys(size_class(size, ('british',)), 'rare') | result
    for verdict in ('common', 'uncommon', 'rare'):
        result |= dict.fromkeys(verdicts.exact[verdict], verdict)
    return {word: result[word] for word in sorted(result) if not verdicts.blocked(word)}


@cache
def widely_known():
    """What a player may well try: all but those rare words that are rare for being little known."""
    small = size_class(10) | size_class(20) | size_class(35)
    return {word for word, verdict in english().items() if verdict != 'rare' or word in small}


@cache
def familiarity():
    """Word -> a rough measure of how readily it comes to mind."""
    words, by_hand = english(), verdicts_of('en').exact['common']

    def measure(word):
        met = max([counts()[word], *(counts()[base] / 4 for base in bases(word) if base in words)])
        met += 20 * (word in everyday()) + 3 * (word in by_hand)
        return (met + 1) * (6 if word in size_class(10) else 2 if word in size_class(20) else 1)

    return {word: measure(word) for word in words}


@cache
def english_places():
    """Word -> its place among all words, in that order: the most familiar one first."""
    tiers = ('common', 'uncommon', 'rare')
    order = sorted(english(), key=lambda word: (tiers.index(english()[word]), -familiarity()[word], len(word), word))
    return {word: place for place, word in enumerate(order)}


def is_form(word):
    """Plurals, verb forms and comparatives: fine as answers, dull as the word that a whole level is about."""
    if word.endswith('er'):
        return english().get(word[:-1] + 'st') == 'common' and any(base in english() for base in bases(word))
    return word.endswith('ing') and len(word) > 6 or any(len(base) > 2 and base in english() for base in bases(word))


def familiar():
    """The words that everybody can think of, without their forms; the most familiar one first."""
    return [word for word in english_places()
            if english()[word] == 'common' and familiarity()[word] >= 6 and not is_form(word)]


def by_length(words, verdict, shortest, longest):
    """Length -> the words with that verdict, in order."""
    lists = {length: [] for length in range(shortest, longest + 1)}
    for word in sorted(words):
        if words[word] == verdict and len(word) in lists:
            lists[len(word)].append(word)
    return lists
