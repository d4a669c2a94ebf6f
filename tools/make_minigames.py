#!/usr/bin/env python3
"""Makes the words and levels of the minigames into content/minigames, and checks them.

    tools/make_minigames.py [NAME...]    write all of them, or some, and keep the rows that still stand
    tools/make_minigames.py --anew       the same, but draw all rows from scratch
    tools/make_minigames.py --check      only read what is there and check that it is fair and fit to be shown
"""
import json
import random
import re
import subprocess
import sys
import textwrap
import unicodedata
from pathlib import Path

from command_line import command_line, one_of
import word_matches
import word_puzzles
import wordlists

CONTENT = Path(__file__).resolve().parent.parent / "content" / "minigames"
VOWELS = "aeiou"
# Words that fall apart into two by chance.
UNFIT = set("""
    seared teared tapered starred peaking pinking tearing webbed cabbed crabbed wavered caprice blackmail firearm timescale
    searing starring office medallion button carton tiered tapering overcloud homering wolfram inking bating fantail pantie
    redcoat redcap redbrick wavering headman bullpen coolant cookhouse outgun handgun gunpoint gunman gunmen butthead
    ringworm blackhead greenhorn outhouse seaman headstone rundown
""".split())


class Font:
    """Which characters the emoji font has."""

    def __contains__(self, character):
        if not hasattr(self, "codes"):
            out = subprocess.run(["fc-query", "--format=%{charset}", "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf"],
                                 capture_output=True, text=True, check=True).stdout
            self.codes = [[int(end, 16) for end in piece.split("-")] for piece in out.split()]
        return any(codes[0] <= ord(character) <= codes[-1] for codes in self.codes)


FONT = Font()


def every_word():
    """All that any dictionary calls a word, so that none of it is taken for a mistake."""
    words = set()
    for path in Path(wordlists.SCOWL).glob("*"):
        if re.search(r"-(words|upper|proper-names|contractions|abbreviations)\.", path.name):
            words |= {word.lower() for word in path.read_text("latin1").split()}
    return words


def read(name):
    return json.loads((CONTENT / name).read_text("utf8"))


def present(name):
    """The rows of that file, which stay in their places while they fit."""
    return [] if options.anew or not (CONTENT / name).exists() else read(name)


def write(path, rows):
    """A JSON list or object, one entry a line."""
    if isinstance(rows, dict):
        first, last, lines = "{", "}", [json.dumps(key) + ": " + json.dumps(row) for key, row in rows.items()]
    else:
        first, last, lines = "[", "]", [json.dumps(row, ensure_ascii=False) for row in rows]
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("\n".join([first, ",\n".join(lines), last]) + "\n")


def misspellings(word, rng):
    """What a hasty hand writes: letters swapped, doubled, dropped or mistaken for their neighbours."""
    sounds = {"c": "k", "k": "c", "s": "z", "z": "s", "f": "v", "v": "f", "d": "t", "t": "d", "m": "n", "n": "m",
              "b": "p", "p": "b", "g": "j", "y": "i", "l": "r", "r": "l"}
    made = set()
    for i, letter in enumerate(word):
        if letter in VOWELS:
            made |= {word[:i] + other + word[i + 1:] for other in VOWELS if other != letter}
        if letter in sounds:
            made.add(word[:i] + sounds[letter] + word[i + 1:])
        if i and i + 1 < len(word):
            made.add(word[:i] + word[i + 1] + letter + word[i + 2:])
    made = sorted(w for w in made if w[0] == word[0] and not re.search(r"(.)\1\1|[^aeiouy]{4}|q[^u]|[aeiou]{3}", w))
    rng.shuffle(made)
    return made


def snake():
    rng, known = random.Random(4), every_word()
    common = sorted(word for word in wordlists.familiar() if 4 <= len(word) <= 5)
    rng.shuffle(common)

    def made_up(word):
        return word not in known and not wordlists.holds_crude(word)

    before = present("SnakeBlock/word_data.json")
    rows = [row for row in before if row[0] in common and all(map(made_up, row[1:]))]
    used = {row[0] for row in before}
    for word in common:
        wrong = [] if word in used or len(rows) == 900 else list(filter(made_up, misspellings(word, rng)))
        if len(wrong) >= 4:
            rows.append([word, *wrong[:4]])
    write(CONTENT / "SnakeBlock" / "word_data.json", word_puzzles.in_their_places(before, rows))
    return len(rows), "rows of words"


def emoji_words():
    """The sections of words/emojis.txt: word -> emoji for the first two, and the phrases."""
    text = (Path(__file__).parent / "words" / "emojis.txt").read_text("utf8")
    sections = {}
    for section in re.split(r"^\[", text, flags=re.M)[1:]:
        name, body = section.split("]", 1)
        sections[name] = "\n".join(line for line in body.split("\n") if not line.startswith("#"))
    words = {name: dict(re.findall(r"([a-z]+)(\S+)", sections[name])) for name in ("pictures", "parts")}
    phrases = [re.match(r"(\S+) (.+)", entry.strip()).groups()
               for entry in re.split(r"[;\n]", sections["phrases"]) if entry.strip()]
    return words["pictures"], words["parts"], phrases


def code(emoji):
    return "-".join(f"{ord(character):x}" for character in emoji if character != "\ufe0f")


def single_emojis(text):
    """Splits a run of emoji; those joined by U+200D stay together."""
    return re.findall("[^\u200d\ufe0f](?:\ufe0f?\u200d[^\u200d])*\ufe0f?", text)


def emojis():
    """The name table: every emoji of the font by its Unicode name, and by the short words of words/emojis.txt."""
    pictures, parts, phrases = emoji_words()
    table = {}
    for first, last in ((0x203c, 0x3299), (0x1f004, 0x1faff)):
        for number in range(first, last + 1):
            name = unicodedata.name(chr(number), "")
            if name and unicodedata.category(chr(number)) == "So" and chr(number) in FONT:
                table[name] = f"{number:x}"
    for word, emoji in [*parts.items(), *pictures.items()]:
        if table.get(word.upper(), code(emoji)) != code(emoji):
            table[word.upper() + " 2"] = table[word.upper()]  # the older meaning of the name
        table[word.upper()] = code(emoji)
    CONTENT.joinpath("emojis.json").write_text(json.dumps(dict(sorted(table.items())), indent=0) + "\n")
    return len(table), "names of emoji"


def two_emojis():
    """Words that are made of two words with a picture each, and a list of phrases."""
    rng = random.Random(2)
    pictures, parts, phrases = emoji_words()
    known = wordlists.english()
    shown = {**parts, **pictures}
    levels = {}
    for word in sorted(known):
        if word.rstrip("s") in pictures and word.rstrip("s") != word:
            continue
        if known[word] == "rare":
            continue
        for cut in range(3, len(word) - 2):
            first, second = word[:cut], word[cut:]
            if first in shown and second in shown and code(shown[first]) != code(shown[second]) and word not in UNFIT:
                levels.setdefault(word, [first.upper(), second.upper()])
    codes = {}
    for word, emoji in [*parts.items(), *pictures.items()]:
        codes[code(emoji)] = word.upper()
    names = read("emojis.json")
    by_code = {value: key for key, value in names.items()}
    for pair, phrase in phrases:
        two = single_emojis(pair)
        assert len(two) == 2, (pair, two)
        keys = [codes.get(code(emoji)) or by_code.get(code(emoji)) for emoji in two]
        assert all(keys), (pair, phrase, keys)
        levels[phrase] = keys
    rows = [{"emojis": keys, "answer": phrase} for phrase, keys in levels.items()]
    rng.shuffle(rows)
    for row in rows:
        assert len(row["answer"].replace(" ", "")) <= 21 and row["answer"].count(" ") <= 3, row
    rows = word_puzzles.in_their_places(present("Vudi2Zivodi/emojis_levels.json"), rows)
    write(CONTENT / "Vudi2Zivodi" / "emojis_levels.json", rows)
    return len(rows), "phrases"


def categories():
    """Theme -> its words."""
    themes = {}
    for line in (Path(__file__).parent / "words" / "themes.txt").read_text("utf8").splitlines():
        if line and not line.startswith("#"):
            name, words = line.split(": ")
            themes[name] = words.split()
            assert len(set(themes[name])) == len(themes[name]) >= 12, name
    return themes


def word_balloons():
    """Every theme with its words in groups of the same length."""
    table = {name: [sorted(word.upper() for word in words if len(word) == length)
                    for length in sorted({len(word) for word in words})] for name, words in categories().items()}
    path = CONTENT / "WordBalloons" / "word_categories.json"
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("{\n" + ",\n".join(f"{json.dumps(name)}: {json.dumps(groups)}" for name, groups in table.items()) + "\n}\n")
    return len(table), "themes"


def image_quiz():
    """Words that one picture shows, short enough for the first levels."""
    pictures, parts, phrases = emoji_words()
    words = sorted(word for word in pictures if 3 <= len(word) <= 8)
    path = CONTENT / "ImageQuiz" / "image_quiz_data.csv"
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("word,picture,source\n" + "".join(f"{word},{word}.png,emoji\n" for word in words))
    return len(words), "pictures"


# --- word fill: boards that are tiled by the ways in which a finger can go over neighbouring letters

def paths(length):
    """All shapes that a word of this length can take: cells, seen from the first one in reading order -> the orders in
    which a finger can go over them."""
    shapes = {}

    def go(trail):
        if len(trail) == length:
            top = min(trail, key=lambda cell: (cell[1], cell[0]))
            placed = [(x - top[0], y - top[1]) for x, y in trail]
            orders = shapes.setdefault(frozenset(placed), [])
            if placed not in orders and placed[::-1] not in orders:
                orders.append(placed)
            return
        x, y = trail[-1]
        for cell in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
            if cell not in trail:
                go(trail + [cell])
    go([(0, 0)])
    return shapes


def word_fill():
    rng = random.Random(9)
    themes = categories()
    ids, definitions = {}, []
    for length in (3, 4, 5):
        shapes = sorted(paths(length).items(), key=lambda item: sorted(item[0]))
        for letter, (cells, orders) in zip("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ", shapes, strict=False):
            ids[cells] = f"{length}{letter}"
            left, right = min(x for x, y in cells), max(x for x, y in cells)
            rows = max(y for x, y in cells) + 1
            definitions.append("|".join([ids[cells], *(".".join("".join(
                str(order.index((x, y)) + 1) if (x, y) in cells else "-" for x in range(left, right + 1))
                for y in range(rows)) for order in orders)]))
        assert len(shapes) <= 52

    def tilings(width, height, lengths):
        """Which shapes cover a board, each laid on the first free cell."""
        found = []

        def lay(free, left, tokens):
            if not free:
                found.append(",".join(tokens))
                return
            x, y = min(free, key=lambda cell: (cell[1], cell[0]))
            for cells, name in ids.items():
                length = len(cells)
                here = {(x + dx, y + dy) for dx, dy in cells}
                if length in left and here <= free:
                    rest = list(left)
                    rest.remove(length)
                    lay(free - here, rest, tokens + [name])
        lay({(x, y) for x in range(width) for y in range(height)}, lengths, [])
        return found

    boards = {6: (3, 2), 9: (3, 3), 12: (3, 4), 16: (4, 4), 20: (4, 5)}
    combinations = {}
    for size, (width, height) in boards.items():
        for fives in range(size // 5 + 1):
            for fours in range((size - 5 * fives) // 4 + 1):
                threes, rest = divmod(size - 5 * fives - 4 * fours, 3)
                counts = {3: threes, 4: fours, 5: fives}
                able = sum(all(sum(len(word) == length for word in words) >= count for length, count in counts.items())
                           for words in themes.values())
                if rest or able < 52 and size > 6:
                    continue
                lengths = [3] * threes + [4] * fours + [5] * fives
                ways = tilings(width, height, lengths)
                rng.shuffle(ways)
                if ways:
                    combinations.setdefault(str(size), []).append("|".join(["+".join(map(str, lengths)), *ways[:40]]))

    steps = [(2, 6, 30), (6, 9, 60), (15, 9, 45), (35, 12, 75), (60, 12, 60), (120, 16, 100), (200, 16, 80),
             (320, 20, 120), (450, 20, 100), (600, 20, 85)]
    levels = []
    for level in range(601):
        size, seconds = next(((size, seconds) for last, size, seconds in steps if level < last), (20, 80))
        levels += [float(seconds), size]
    files = {"word_fill_levels": levels, "shape_def": definitions, "word_fill_configurations": combinations,
             "word_fill_categories": [[name, *("-".join(word.upper() for word in words if len(word) == length)
                                               for length in range(3, 6))] for name, words in themes.items()],
             "word_fill_words": sorted(word for word in wordlists.widely_known() if 3 <= len(word) <= 8)}
    folder = CONTENT / "WordFill"
    folder.mkdir(parents=True, exist_ok=True)
    for name, data in files.items():
        text = json.dumps(data)
        (folder / f"{name}.json").write_text(re.sub(r"(.{100,119}?,) ", r"\1\n", text) + "\n")
    return {size: [c.split("|")[0] for c in all] for size, all in combinations.items()}, "boards"


# --- single words

def word_quiz():
    rows = word_puzzles.quiz()
    write(CONTENT / "WordQuiz" / "word_data.json", rows)
    return len(rows), "clues"


def word_chain():
    rows = word_puzzles.chains(random.Random(11), present("WordChain/word_data.json"))
    write(CONTENT / "WordChain" / "word_data.json", rows)
    return len(rows), "chains"


def word_jumble():
    words, shapes = word_puzzles.jumbles(categories())
    write(CONTENT / "WordJumble" / "word_data.json", words)
    write(CONTENT / "WordJumble" / "levels.json", shapes)
    return len(words), "themes"


def present_ladders():
    lines = (CONTENT / "WordLadder" / "word_ladder_levels.txt").read_text().lower().split("\n")
    return [tuple(line.split(",")) for line in lines[1:]]


def word_ladder():
    folder = CONTENT / "WordLadder"
    lists, pairs = word_puzzles.ladders(random.Random(12), [] if options.anew else present_ladders())
    for verdict, by_length in lists.items():
        for length, words in by_length.items():
            path = folder / f"{verdict}_words" / f"{length}.json"
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text("\n".join(textwrap.wrap(json.dumps(words), 120)) + "\n")
    lines = [f"{start},{goal}".upper() for start, goal in pairs]
    (folder / "word_ladder_levels.txt").write_text("\n".join(["start,goal", *lines]))
    return len(pairs), "ladders"


def whack():
    before = [[word.lower() for word in row["words"]] for row in present("Whack/levels.json")]
    rows = word_puzzles.odd_ones("whack", random.Random(13), before, levels=420)
    write(CONTENT / "Whack" / "levels.json", [{"words": [word.capitalize() for word in row]} for row in rows])
    return len(rows), "odd ones"


# --- words to be caught, hit, joined, put together and found

def word_drop():
    before = [[word.lower() for word in row] for row in present("worddrop/word_data.json")]
    rows = word_matches.scoops(categories(), every_word(), random.Random(15), before)
    write(CONTENT / "worddrop" / "word_data.json", [[word.upper() for word in row] for row in rows])
    return len(rows), "sets of words"


def write_lines(path, lines):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("\n".join(lines) + "\n")


def twisty_arrow():
    path = CONTENT / "TwistyArrow" / "word_levels.txt"
    before = [] if options.anew else [line.lower().split(",") for line in path.read_text().splitlines()[1:]]
    rows = word_puzzles.odd_ones("arrows", random.Random(14), before, levels=700)
    write_lines(path, ["odd,word,word,word,word", *(",".join(row).upper() for row in rows)])
    return len(rows), "wheels"


def emoji_match():
    phrases = read("Vudi2Zivodi/emojis_levels.json")
    rows = word_matches.pairs(phrases, sorted(emoji_words()[0]), read("emojis.json"), random.Random(16),
                              present("EmojiMatch/pairs.json"))
    write(CONTENT / "EmojiMatch" / "pairs.json", rows)
    return len(rows), "levels of pictures and phrases"


def word_bubbles():
    themes, levels = word_matches.bubbles(categories())
    write_lines(CONTENT / "WordBubbles" / "LorvaneCategoriesCategories.txt", themes)
    write_lines(CONTENT / "WordBubbles" / "WordBubblesLevelData.txt", levels)
    return len(themes) - 1, "themes"


def word_memory():
    words, levels = word_matches.memory(categories())
    write(CONTENT / "WordMemory" / "word_categories.json", words)
    write(CONTENT / "WordMemory" / "WordMemory_levels.json", levels)
    return len(words), "themes"


MAKERS = {"snake": snake, "emojis": emojis, "two_emojis": two_emojis, "image_quiz": image_quiz,
          "word_balloons": word_balloons, "word_fill": word_fill, "word_quiz": word_quiz, "word_chain": word_chain,
          "word_jumble": word_jumble, "word_ladder": word_ladder, "whack": whack, "word_drop": word_drop,
          "twisty_arrow": twisty_arrow, "emoji_match": emoji_match, "word_bubbles": word_bubbles,
          "word_memory": word_memory}


def check():
    rule, known, verdicts = wordlists.Rules(), wordlists.english(), wordlists.Verdicts("en")
    for path in sorted(CONTENT.rglob("*.*")):
        if path.suffix in (".json", ".txt", ".csv") and path.name != "emojis.json":
            for word in sorted(set(re.findall("[a-z]{3,}", path.read_text("utf8").lower()))):
                rule(not verdicts.blocked(word), f"{path.relative_to(CONTENT)} holds {word}")

    made_up = [word for row in read("SnakeBlock/word_data.json") for word in row[1:]]
    for word in made_up + [row[0].lower() for row in read("worddrop/word_data.json")]:
        rule(word not in known and not wordlists.holds_crude(word), f"{word} is shown as a misspelling")

    for row in read("WordChain/word_data.json"):
        rule(all(word in known for word in row), f"the chain {row} shows what is no word")

    for theme, by_length in read("WordJumble/word_data.json").items():
        for word in "-".join(by_length.values()).lower().split("-"):
            rule(not word_puzzles.anagrams(word), f"the jumble of {word} in {theme} also makes {word_puzzles.anagrams(word)}")

    graph = word_puzzles.Ladders([word for path in CONTENT.glob("WordLadder/*_words/*.json") for word in read(path)])
    for start, goal in present_ladders():
        rule(not graph.dead_letters(start), f"the ladder from {start} to {goal} can be lost with the first tap")
        rule(goal in graph.steps_from(start, set(graph.words)), f"the ladder from {start} to {goal} has no way up")

    drawings = read("emojis.json")
    for row in read("Vudi2Zivodi/emojis_levels.json"):
        rule(len({drawings[name] for name in row["emojis"]}) == 2, f"{row['answer']} shows one picture twice")
    for row in read("EmojiMatch/pairs.json"):
        rule(row["Pairs"] >= 3 and any("," in row[f"Emoji{number}"] for number in (1, 2, 3)), f"{row} is too easy")

    whacked = {word.upper() for row in read("Whack/levels.json") for word in row["words"]}
    shot = set(re.findall("[A-Z]+", (CONTENT / "TwistyArrow" / "word_levels.txt").read_text()))
    rule(min(len(whacked - shot), len(shot - whacked)) >= 250, "the two games of the odd word have too few words of their own")
    return rule.report()


if __name__ == "__main__":
    parser = command_line(__doc__, "--anew", "--check")
    parser.add_argument("names", nargs="*", type=one_of(MAKERS), metavar="NAME")
    options = parser.parse_args()
    if not options.check:
        for name in options.names or MAKERS:
            print(name, *MAKERS[name]())
    sys.exit(not check())
