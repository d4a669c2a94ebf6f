#!/usr/bin/env python3
"""Makes the words and levels of the minigames into content/minigames.

    tools/make_minigames.py [NAME...]
"""
import json
import random
import re
import sys
from pathlib import Path

import wordlists

CONTENT = Path(__file__).resolve().parent.parent / "content" / "minigames"
VOWELS = "aeiou"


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


MAKERS = {"snake": snake}

if __name__ == "__main__":
    for name in sys.argv[1:] or MAKERS:
        print(name, *MAKERS[name]())
