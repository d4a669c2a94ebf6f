"""Content of the minigames in which words are caught, joined with pictures, put together from pieces or found in pairs.

Each function gives what its minigame reads; make_minigames.py writes it.
"""
import re

import wordlists
from word_puzzles import entries, in_their_places

# Words as somebody writes them who only goes by the ear: what they hold, and what is mistaken for it.
BY_EAR = [
    ("^kn", "n"), ("^wr", "r"), ("^c([aou])", r"k\1"), ("ph", "f"), ("qu", "kw"), ("x", "ks"), ("ss", "s"), ("mb$", "m"),
    ("ck$", "k"), ("ight$", "ite"), ("dge", "ge"), ("tch", "ch"), ("ce$", "se"), ("([bcdfglmnprst])le$", r"\1el"), ("er$", "ur"),
    ("or$", "er"), ("ar$", "er"), ("y$", "ie"), ("ie", "ei"), ("ei", "ie"), ("ea", "ee"), ("ee", "ea"), ("ai", "ay"), ("oa", "o"),
    ("ou", "ow"), ("ow", "ou"), ("ui", "iu"), ("au", "aw"),
    ("([aeiou])([lmnprst])\\2", r"\1\2"), ("([aeiou])([lmnprt])([aeiou])", r"\1\2\2\3"),
]


def by_ear(word):
    """Its likely misspellings."""
    return sorted({re.sub(heard, written, word, count=1) for heard, written in BY_EAR} - {word})


def scoops(themes, known, rng, before, sets=320, right_words=4):
    """Rows of a misspelled word and some that are right."""
    more = entries("more.txt")
    familiar = sorted({word for name, words in themes.items() for word in words + more[name].split()
                       if 4 <= len(word) <= 7 and word in wordlists.english()})
    wrong = [(word, [w for w in by_ear(word) if w not in known and 4 <= len(w) <= 8 and not wordlists.holds_crude(w)])
             for word in familiar]
    wrong = [(word, choices) for word, choices in wrong if choices]
    rng.shuffle(wrong)
    used = {row[0] for row in before}
    rows = [row for row in before if set(row[1:]) <= set(familiar) and any(row[0] in choices for _, choices in wrong)]
    for word, choices in [(word, choices) for word, choices in wrong if not used & set(choices)][:sets - len(rows)]:
        others = rng.sample([other for other in familiar if other != word], right_words)
        rows.append([rng.choice(choices), *others])
    return in_their_places(before, rows)


def pairs(phrases, pictures, drawings, rng, before, levels=260):
    """Levels of three pairs, for of two the second would be given. Five seconds must do, so the phrases are short, and
    most levels have one single picture. No two pairs share a picture or a word."""
    words = [(word, [word]) for word in pictures if 3 <= len(word) <= 9]
    phrases = [(row["answer"], row["emojis"]) for row in phrases if len(row["answer"]) <= 13]
    known = {(phrase.upper(), ",".join(emojis).upper()) for phrase, emojis in words + phrases}
    rows = [row for row in before if all((row[f"Phrase{n}"], row[f"Emoji{n}"]) in known for n in range(1, row["Pairs"] + 1))]
    while len(rows) < levels:
        chosen = rng.sample(phrases, 2) + [rng.choice(words if len(rows) % 3 else phrases)]
        rng.shuffle(chosen)
        shown = [drawings[emoji.upper()] for _, emojis in chosen for emoji in emojis]
        borrowed = any(emoji.lower() in other for phrase, emojis in chosen for emoji in emojis
                       for other, _ in chosen if other != phrase)
        if len(set(shown)) < len(shown) or borrowed:
            continue
        row = {"Pairs": len(chosen)}
        for number, (phrase, emojis) in enumerate(chosen, 1):
            row |= {f"Phrase{number}": phrase.upper(), f"Emoji{number}": ",".join(emojis).upper()}
        if row not in rows:
            rows.append(row)
    return in_their_places(before, rows)


def bubbles(themes, levels=300):
    """Lines of a theme and its words of three to eight letters, and lines of a level, its seconds and its pieces."""
    more = entries("more.txt")
    categories = ["category,3,4,5,6,7,8"]
    for name, words in themes.items():
        by_length = {}
        for word in dict.fromkeys(words + more[name].split()):
            by_length.setdefault(len(word), []).append(word)
        assert all(length in by_length for length in range(3, 9)), name
        categories.append(",".join([name, *("-".join(by_length[length]) for length in range(3, 9))]))
    table = ["level,seconds,pieces", "1,&,4"]  # the lesson takes its time
    for level in range(2, levels + 1):
        pieces = min(10, 3 + level // 3 + level % 2)
        table.append(f"{level},{round(pieces * max(4.5, 9 - 0.1 * level))},{pieces}")
    return categories, table


def memory(themes, levels=601):
    """Theme -> its words, and the levels. What was seen at the start and a little luck must do: a life goes with each pair
    that doesn't match."""
    more = entries("more.txt")
    words = {name: [word.upper() for word in dict.fromkeys(words + more[name].split())] for name, words in themes.items()}
    assert len(words) > 51 and all(len(each) >= 10 for each in words.values())
    steps = [(2, 3, 5), (6, 4, 6), (15, 5, 7), (30, 6, 8), (60, 7, 10), (120, 8, 11), (220, 9, 13), (350, 10, 14), (levels, 10, 12)]
    rows = []
    for level in range(levels):
        count, lives = next((count, lives) for end, count, lives in steps if level < end)
        rows.append({"Level": level + 1, "Lives": lives, "Pairs": count})
    return words, rows
