"""Content of the minigames that are about single words: clues, links, jumbled themes, ladders and odd ones out.

Each function gives what its minigame reads; make_minigames.py writes it.
"""
from collections import Counter, deque
from functools import cache
from pathlib import Path

import wordlists

WORDS = Path(__file__).parent / "words"


def entries(name):
    """The lines "key: value" of a file in words/."""
    lines = [line for line in (WORDS / name).read_text("utf8").splitlines() if line and not line.startswith("#")]
    found = dict(line.split(": ", 1) for line in lines)
    assert len(found) == len(lines), "a key of " + name + " stands there twice"
    return found


def in_their_places(before, rows):
    """The rows in the order that they had before. New ones take the places of those that are gone."""
    new = (row for row in rows if row not in before)
    placed = [row if row in rows else next(new, None) for row in before]
    return [row for row in placed if row] + list(new)


def quiz():
    """Rows of a word, its kind, which the game doesn't read, and its meaning."""
    rows = []
    for word, clue in entries("clues.txt").items():
        assert 3 <= len(word) <= 8 and len(clue) <= 70 and word not in clue.lower(), word
        rows.append([word, "", clue])
    return rows


def chains(rng, before, each=4):
    """Rows of a word, a link and another word; no other link of that length may fit between the two."""
    links = {link: [side.split() for side in both.split("|")] for link, both in entries("links.txt").items()}
    rows = []
    for link, (lefts, rights) in links.items():
        for word in (link, *lefts, *rights):
            assert word in wordlists.english(), f"{word} beside {link} is no word, or a blocked one"

        def only(left, right):
            return not any(left in other[0] and right in other[1] and len(name) == len(link)
                           for name, other in links.items() if name != link)
        rng.shuffle(lefts)
        rng.shuffle(rights)
        pairs = [(left, right) for left in lefts for right in rights if left != right and only(left, right)]
        used = set()
        for left, right in sorted(pairs, key=lambda pair: [pair[0], link, pair[1]] not in before):
            if not used & {"<" + left, ">" + right} and len(used) < 2 * each:
                used |= {"<" + left, ">" + right}
                rows.append([left, link, right])
    return in_their_places(before, rows)


@cache
def by_letters():
    words = {}
    for word in sorted(wordlists.widely_known()):
        words.setdefault("".join(sorted(word)), []).append(word)
    return words


def anagrams(word):
    return [other for other in by_letters().get("".join(sorted(word)), ()) if other != word]


def jumbles(themes, levels=601):
    """Theme -> its words by length, and the lengths of the words of each level. No length comes twice in a level, so no
    word does."""
    words = {}
    for name, more in entries("more.txt").items():
        # Any other order of the letters costs a life, so they must make no other word: POT and TOP.
        fair = [word for word in dict.fromkeys(themes[name] + more.split()) if not anagrams(word)]
        groups = {length: [word.upper() for word in fair if len(word) == length] for length in range(3, 8)}
        if all(groups.values()):
            words[name] = {str(length): "-".join(group) for length, group in groups.items()}
    assert len(words) > 50, "as many themes are held back"
    steps = [(3, ["3-4"]), (8, ["3-4-5", "4-5"]), (25, ["4-5-6", "3-4-5"]), (75, ["4-5-6", "3-5-6", "4-5-7"]),
             (200, ["5-6-7", "3-4-5-6", "4-5-6"]), (400, ["4-5-6-7", "5-6-7", "3-5-6-7"]), (levels, ["4-5-6-7", "3-4-5-6-7"])]
    shapes = {}
    for level in range(levels):
        choices = next(choices for end, choices in steps if level < end)
        shapes[str(level)] = {"WordLength": choices[level % len(choices)]}
    return words, shapes


class Ladders:
    """Words that differ by one letter."""

    def __init__(self, words):
        self.words = words
        self.gaps = {}
        for word in words:
            for i in range(len(word)):
                self.gaps.setdefault((i, word[:i] + "_" + word[i + 1:]), []).append(word)

    def beside(self, word, i):
        return [other for other in self.gaps[i, word[:i] + "_" + word[i + 1:]] if other != word]

    def dead_letters(self, word):
        """The places of the letters that can't be changed."""
        return {i for i in range(len(word)) if not self.beside(word, i)}

    def steps_from(self, start, allowed):
        steps, ahead = {start: 0}, deque([start])
        while ahead:
            word = ahead.popleft()
            for i in range(len(word)):
                for other in self.beside(word, i):
                    if other in allowed and other not in steps:
                        steps[other] = steps[word] + 1
                        ahead.append(other)
        return steps


def ladders(rng, before):
    """The words of the game by verdict and length, and pairs of well-known ones that lie some steps apart. A tap on a
    letter that can't be changed loses the level. So a starting word has none, and there is a way to the goal over
    well-known words in which every letter that is still wrong can be changed."""
    verdicts = {word: "common" if wordlists.english()[word] == "common" else "uncommon" for word in wordlists.widely_known()}
    lists = {verdict: wordlists.by_length(verdicts, verdict, 3, 5) for verdict in ("common", "uncommon")}
    pairs = []
    for length, count, farthest in ((3, 320, 4), (4, 280, 4), (5, 60, 3)):
        graph = Ladders(lists["common"][length] + lists["uncommon"][length])
        dead = {word: graph.dead_letters(word) for word in lists["common"][length]}
        goals = [word for word in wordlists.familiar() if len(word) == length]
        rng.shuffle(goals)

        def starts(goal):
            safe = {word for word in dead if all(word[i] == goal[i] for i in dead[word])}
            return sorted(word for word, far in graph.steps_from(goal, safe).items() if 2 <= far <= farthest and not dead[word])

        found = [(start, goal) for start, goal in before if goal in goals and start in starts(goal)]
        uses = Counter(start for start, _ in found)
        for goal in goals * 3:
            if len(found) < count:
                free = [word for word in starts(goal) if uses[word] < 3 and (word, goal) not in found]
                if free:
                    found.append((rng.choice(free), goal))
                    uses[found[-1][0]] += 1
        pairs += found
    rng.shuffle(pairs)
    return lists, in_their_places(before, pairs)


def odd_ones(game, rng, before, levels):
    """Rows of five words from that section of odd_ones.txt: the first doesn't belong to the others."""
    kinds = []
    for line in wordlists.section_lines("odd_ones.txt")[game]:
        name, words = line.split(": ")
        kinds.append((name.split("/")[0], words.split()))

    def odd_to(family, belonging):
        return [word for other, words in kinds if other != family for word in words if word not in belonging]

    rows = [row for row in before if any(set(row[1:]) <= set(kind[1]) and row[0] in odd_to(*kind) for kind in kinds)]
    seen = set(map(frozenset, rows))
    while len(rows) < levels:
        family, belonging = kinds[len(rows) % len(kinds)]
        odd, four = rng.choice(odd_to(family, belonging)), rng.sample(belonging, 4)
        if frozenset([odd, *four]) not in seen:
            seen.add(frozenset([odd, *four]))
            rows.append([odd, *four])
    return in_their_places(before, rows)
