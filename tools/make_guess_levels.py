#!/usr/bin/env python3
"""Makes what the word-guessing game plays with, and checks it: chapters, dictionary, pictures of letters and stars.

    tools/make_guess_levels.py            write content/game/Vorrowick/{Levels,Words}, and keep the words that still fit
    tools/make_guess_levels.py --anew     the same, but draw all levels from scratch
    tools/make_guess_levels.py --check    only read what is there and check every rule the game puts on it
    tools/make_guess_levels.py --draw     draw content/game/Vorrowick/{letters,stars}; needs Debian's python3-fonttools
"""
import json
import os
import random
import re
import sys

from command_line import command_line
import wordlists

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'game', 'Vorrowick')
LENGTHS = range(3, 8)
CHAPTERS, PER_CHAPTER = 10, 12  # chapter 0 is there but empty: players count from 1
FREQUENCIES = dict(zip('ABCDEFGHIJKLMNOPQRSTUVWXYZ',
                       (220, 40, 75, 114, 343, 60, 54, 164, 188, 4, 20, 108, 65, 182, 202, 52, 2, 161, 171, 244, 74, 26,
                        63, 4, 53, 2)))

# The tutorial spells its guesses with these letters, and its words are fixed with them.
TUTORIAL = [('CAT', 4), ('DOG', 4)]
DULL = set('ALSO BEEN BOTH EACH EVEN FROM HAVE HERE INTO JUST LIKE MANY MORE MOST MUCH MUST NONE ONLY OVER SOME SUCH THAN '
           'THAT THEM THEN THERE THESE THEY THIS THOSE UPON VERY WAS WERE WHAT WHEN WHICH WHOSE WILL WITH YOUR ABOUT '
           'WOULD COULD SHOULD THE AND FOR BUT NOT ARE HAS HAD DID ITS BEING DOES THEIR WHERE WHILE OTHER AFTER SINCE '
           'GOES HENCE THUS WHOM OUGHT SHALL HEREBY NAMELY'.split())  # fine guesses, but no fun to look for
# Word lengths of each chapter in play order, and the letter buttons of its first and last level.
CURVE = [('333343443444', 6, 9), ('444345444544', 8, 10), ('445454454545', 9, 11), ('454554554555', 10, 12),
         ('545555655455', 10, 12), ('555655565556', 11, 13), ('565556556566', 11, 13), ('566565665667', 12, 14),
         ('656656766567', 12, 14), ('667566767677', 13, 15)]


def words():
    """Length -> the words that may be hidden, the best-known ones first, and those that are only accepted as guesses."""
    familiar = {word for word in wordlists.familiar() if word.upper() not in DULL}
    hidden, accepted = {length: [] for length in LENGTHS}, {length: [] for length in LENGTHS}
    for word in wordlists.english_places():
        if len(word) in LENGTHS:
            (hidden if word in familiar else accepted)[len(word)].append(word.upper())
    return hidden, accepted


def pool(word, size, rng):
    """The letter buttons as the game draws them."""
    letters = list(dict.fromkeys(word))
    while len(letters) < size:
        letter = rng.choices(list(FREQUENCIES), FREQUENCIES.values())[0]
        if letter not in letters and not (letter == 'Q' and 'U' not in letters):
            letters.append(letter)
    return set(letters)


def present_levels():
    """Number -> the word and the letter that is given."""
    return {entry['n']: (entry['r'], entry['e']) for chapter in range(1, CHAPTERS + 1) for entry in read(chapter)}


def levels(hidden, present):
    rng = random.Random(13)
    used = {word for word, _ in TUTORIAL} | {word for word, _ in present.values()}
    number = 0
    for chapter, (lengths, fewest, most) in enumerate(CURVE):
        entries = []
        for place, length in enumerate(map(int, lengths)):
            number += 1
            word, given = present.get(number, ('', ''))
            if number <= len(TUTORIAL):
                word, buttons = TUTORIAL[number - 1]
            else:
                # The first chapters hide only words that everybody thinks of.
                known = hidden[length][:140 + 60 * chapter]
                if chapter < 3:
                    known = [word for word in known if len(set(word)) == length]
                if word not in known:
                    word, given = rng.choice([word for word in known if word not in used]), ''
                buttons = round(fewest + (most - fewest) * place / (PER_CHAPTER - 1))
            used.add(word)
            if number > 4 and place % 3 == 1:
                given = given or rng.choice(word)
            entries.append({'n': number, 'r': word, 'e': given, 'l': max(buttons, length), 'o': place + 1})
        yield entries


def write(path, text):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, 'w', encoding='utf8') as file:
        file.write(text)


def read(chapter):
    return json.load(open(f'{ROOT}/Levels/Chapter_{chapter}.json', encoding='utf8'))['levels']


def make(anew):
    hidden, accepted = words()
    for length in LENGTHS:
        write(f'{ROOT}/Words/Common_{length}.txt', '\n'.join(sorted(hidden[length])) + '\n')
        write(f'{ROOT}/Words/Uncommon_{length}.txt', '\n'.join(sorted(accepted[length])) + '\n')
    for index, entries in enumerate([[], *levels(hidden, {} if anew else present_levels())]):
        lines = ',\n'.join('  ' + json.dumps(entry) for entry in entries)
        write(f'{ROOT}/Levels/Chapter_{index}.json', f'{{"index": "{index}", "levels": [\n{lines}\n]}}\n')


def check():
    """Every rule, told with what breaks it."""
    rule, verdicts, lists = wordlists.Rules(), wordlists.Verdicts('en'), {}
    hidden, _ = words()
    for kind in ('Common', 'Uncommon'):
        for length in LENGTHS:
            lists[kind, length] = open(f'{ROOT}/Words/{kind}_{length}.txt', encoding='utf8').read().split()
            for word in lists[kind, length]:
                rule(re.fullmatch('[A-Z]+', word) and len(word) == length, f'{word} is in {kind}_{length}')
                rule(not verdicts.blocked(word), f'{word} is blocked but listed')
    for length in LENGTHS:
        rule(set(lists['Common', length]) <= set(hidden[length]), f'hides unfamiliar words of {length} letters')
        rule(len(lists['Common', length]) >= 200, f'only {len(lists["Common", length])} words of {length} letters to hide')
        rule(not set(lists['Common', length]) & set(lists['Uncommon', length]), f'a word of {length} letters is in both lists')

    seen, number, rng = set(), 0, random.Random(5)
    for index in range(CHAPTERS + 1):
        entries = read(index)
        rule(len(entries) == (PER_CHAPTER if index else 0), f'chapter {index} has {len(entries)} levels')
        for place, entry in enumerate(entries, 1):
            number += 1
            word, buttons = entry['r'], entry['l']
            where = f'level {number}, {word}'
            rule(entry['n'] == number and entry['o'] == place, f'{where}: stands in the wrong place')
            rule(word in lists['Common', len(word)], f'{where}: not a word to hide')
            rule(word not in seen, f'{where}: occurs twice')
            rule(entry['e'] == '' or entry['e'] in word, f'{where}: gives a letter that it lacks')
            rule(len(word) <= buttons <= 18, f'{where}: {buttons} letter buttons')
            seen.add(word)
            if number <= len(TUTORIAL):
                rule((word, buttons) == TUTORIAL[number - 1], f'{where}: not what the tutorial plays')
                continue
            # Whatever letters are drawn, there must be words to narrow it down with.
            book = [set(other) for kind in ('Common', 'Uncommon') for other in lists[kind, len(word)]]
            draws = sorted(sum(other <= letters for other in book)
                           for letters in (pool(word, buttons, rng) for _ in range(20)))
            rule(draws[1] >= 5, f'{where}: {buttons} letters may spell only {draws[1]} words')
    rule(number == 120, f'{number} levels')
    return rule.report()


def draw():
    """White capitals in squares of 100 units, from the face that all letter tiles have; and one to five stars."""
    from fontTools.pens.svgPathPen import SVGPathPen
    from fontTools.pens.transformPen import TransformPen
    from fontTools.ttLib import TTFont
    font = TTFont('/usr/share/fonts/truetype/lato/Lato-Black.ttf')
    glyphs, names = font.getGlyphSet(), font.getBestCmap()
    scale = 46 / font['OS/2'].sCapHeight
    for letter in FREQUENCIES:
        glyph = glyphs[names[ord(letter)]]
        pen = SVGPathPen(glyphs, ntos=lambda value: f'{value:.1f}'.rstrip('0').rstrip('.'))
        baseline = 50 + font['OS/2'].sCapHeight * scale / 2
        glyph.draw(TransformPen(pen, (scale, 0, 0, -scale, 50 - glyph.width * scale / 2, baseline)))
        write(f'{ROOT}/letters/{letter}.svg', '<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100" '
              f'viewBox="0 0 100 100">\n<path fill="#ffffff" d="{pen.getCommands()}"/>\n</svg>\n')
    star = re.findall('<path.*>', open(f'{ROOT}/../../ui/picture/star.svg', encoding='utf8').read())
    places = {1: [(50, 50, 82)], 2: [(31, 62, 60), (70, 38, 60)], 3: [(50, 28, 54), (25, 70, 54), (75, 70, 54)],
              4: [(27, 27, 50), (73, 27, 50), (27, 73, 50), (73, 73, 50)],
              5: [(22, 24, 44), (78, 24, 44), (22, 76, 44), (78, 76, 44), (50, 50, 52)]}
    gradient = re.search('<defs>.*?</defs>', open(f'{ROOT}/../../ui/picture/star.svg', encoding='utf8').read(), re.S)[0]
    for count, stars in places.items():
        groups = [f'<g transform="translate({x - size / 2:g} {y - size / 2:g}) scale({size / 120:.3f})">\n'
                  + '\n'.join(star) + '\n</g>' for x, y, size in stars]
        write(f'{ROOT}/stars/{count}.svg', '<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100" '
              f'viewBox="0 0 100 100">\n{gradient}\n' + '\n'.join(groups) + '\n</svg>\n')


if __name__ == '__main__':
    options = command_line(__doc__, '--anew', '--check', '--draw').parse_args()
    if options.draw:
        draw()
        sys.exit()
    if not options.check:
        make(options.anew)
    sys.exit(not check())
