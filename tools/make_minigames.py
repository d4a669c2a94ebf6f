#!/usr/bin/env python3
"""Makes the words and levels of the minigames into content/minigames.

    tools/make_minigames.py [NAME...]
"""
import json
import random
import re
import subprocess
import sys
import unicodedata
from pathlib import Path

import wordlists

CONTENT = Path(__file__).resolve().parent.parent / "content" / "minigames"
VOWELS = "aeiou"
# Words that fall apart into two by chance.
UNFIT = set("""
    searing starring office medallion button carton tiered tapering overcloud homering wolfram inking bating fantail pantie
    redcoat redcap redbrick wavering headman bullpen coolant cookhouse outgun handgun gunpoint gunman gunmen butthead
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


def write(path, rows):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text("[\n" + ",\n".join(json.dumps(row, ensure_ascii=False) for row in rows) + "\n]\n")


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
    common = sorted(word for word, verdict in wordlists.english().items() if verdict == "common" and 4 <= len(word) <= 5)
    rng.shuffle(common)
    rows = []
    for word in common:
        if word.endswith("s") or word.endswith("ed"):
            continue
        wrong = [w for w in misspellings(word, rng) if w not in known]
        if len(wrong) >= 4:
            rows.append([word, *wrong[:4]])
    write(CONTENT / "SnakeBlock" / "word_data.json", rows[:900])
    return len(rows[:900]), "rows of words"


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
            if first in shown and second in shown and len(word) >= 5 and word not in UNFIT:
                levels.setdefault(word, [first.upper(), second.upper()])
    codes = {}
    for word, emoji in [*parts.items(), *pictures.items()]:
        codes[code(emoji)] = word.upper()
    names = json.loads((CONTENT / "emojis.json").read_text())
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
    write(CONTENT / "Vudi2Zivodi" / "emojis_levels.json", rows)
    return len(rows), "phrases"


MAKERS = {"snake": snake, "emojis": emojis, "two_emojis": two_emojis}

if __name__ == "__main__":
    for name in sys.argv[1:] or MAKERS:
        print(name, *MAKERS[name]())
