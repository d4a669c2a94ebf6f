"""Content of the minigames that are about single words: clues, links, jumbled themes, ladders and odd ones out.

Each function gives what its minigame reads; make_minigames.py writes it.
"""
import random
from collections import deque
from pathlib import Path

import wordlists

WORDS = Path(__file__).parent / "words"


def entries(name):
    """The lines "key: value" of a file in words/."""
    lines = [line for line in (WORDS / name).read_text("utf8").splitlines() if line and not line.startswith("#")]
    found = dict(line.split(": ", 1) for line in lines)
    assert len(found) == len(lines), "a key of " + name + " stands there twice"
    return found


def quiz():
    """Rows of a word, its kind, which the game doesn't read, and its meaning."""
    rows = []
    for word, clue in entries("clues.txt").items():
        assert 3 <= len(word) <= 8 and len(clue) <= 70 and word not in clue.lower(), word
        rows.append([word, "", clue])
    return rows


def chains(rng, each=4):
    """Rows of a word, a link and another word; no other link of that length may fit between the two."""
    links = {link: [side.split() for side in both.split("|")] for link, both in entries("links.txt").items()}
    rows = []
    for link, (lefts, rights) in links.items():
        def only(left, right):
            return not any(left in other[0] and right in other[1] and len(name) == len(link)
                           for name, other in links.items() if name != link)
        rng.shuffle(lefts)
        rng.shuffle(rights)
        pairs = [(left, right) for left in lefts for right in rights if left != right and only(left, right)]
        used = set()
        for left, right in pairs:
            if not used & {"<" + left, ">" + right} and len(used) < 2 * each:
                used |= {"<" + left, ">" + right}
                rows.append([left, link, right])
    return rows


def jumbles(themes, levels=601):
    """Theme -> its words by length, and the lengths of the words of each level. No length comes twice in a level, so no
    word does."""
    words = {}
    for name, more in entries("more.txt").items():
        # Letters that make two words of the theme, LEMON and MELON, would leave the player to guess.
        by_letters = {}
        for word in themes[name] + more.split():
            by_letters.setdefault("".join(sorted(word)), word)
        groups = {length: [word.upper() for word in by_letters.values() if len(word) == length] for length in range(3, 8)}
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

    def dead_ends(self, word):
        """How many of its letters can't be changed."""
        return sum(not self.beside(word, i) for i in range(len(word)))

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


def ladders(rng):
    """The words of the game by verdict and length, and pairs of well-known ones that lie some steps apart. A tap on a
    letter that can't be changed loses the level, so there is a way over words with few of these, in short ones none."""
    verdicts = wordlists.english()
    lists = {verdict: wordlists.by_length(verdicts, verdict, 3, 5) for verdict in ("common", "uncommon")}
    pairs = []
    for length, count, nearest, farthest, dead_ends in ((3, 300, 2, 4, 0), (4, 260, 2, 4, 1), (5, 100, 2, 3, 2)):
        graph = Ladders(lists["common"][length] + lists["uncommon"][length])
        safe = {word for word in lists["common"][length] if graph.dead_ends(word) <= dead_ends}
        starts = sorted(safe)
        rng.shuffle(starts)
        ends = {}
        found = []
        for start in starts * 3:
            steps = graph.steps_from(start, safe)
            goals = sorted(word for word, far in steps.items() if nearest <= far <= farthest and ends.get(word, 0) < 3)
            if not goals or len(found) == count:
                continue
            goal = rng.choice(goals)
            ends[goal] = ends.get(goal, 0) + 1
            if (start, goal) not in found:
                found.append((start, goal))
        pairs += found
    rng.shuffle(pairs)
    return lists, pairs


# Themes whose words nobody would mix up, in groups that are far apart: the odd one comes from another group.
FAR_APART = [
    ["Animals", "Birds", "Bugs", "Sea Life"], ["Fruit", "Vegetables", "Desserts", "Drinks"], ["Clothes"], ["Colors"],
    ["Family"], ["Furniture"], ["Tools"], ["Vehicles"], ["Weather"], ["Numbers"], ["Body"], ["Music"], ["Jobs"], ["Sports"],
]
# They belong to more than one theme, or to one only by a second thought.
AMBIGUOUS = set("""
    orange lime olive peach plum cherry pear date duck crane swan seal ray fly bat cricket gold silver bronze rose violet brown
    gray teal pink nail palm calf file vise rake ruler saw drill clamp plane tank train bolt trunk stool chest cabinet bass horn
    tuba note song tempo tuna cone tart flan fudge jelly kid kids twin baby cook monk maid poet pilot captain spy sailor hail
    heat dew sun frost sleet squall track relay run dive surf skate boxing rugby box mail hop jay turkey finch robin wren
    heron roach gnat aphid midge slug moth flea clam orca cod corn beet chard cress gourd leek kale yam vest belt cot crib shelf
    lamp bench tram jeep van ferry canoe rap hum melody concert bean beans bun lead camper tanker subway gin ale brandy
    martini whiskey wine beer rum cider latte spade spoon bull chin wood judo polo cool mother father wasp mantis hornet
    thunder crab crow ostrich shower toe tongue
""".split())


def odd_ones(themes, rng, levels=420):
    """Rows of five words: the first doesn't belong to the others."""
    more = entries("more.txt")
    groups = [{name: [word for word in dict.fromkeys(themes[name] + more[name].split())
                      if word not in AMBIGUOUS and len(word) <= 7] for name in group} for group in FAR_APART]
    rows, seen = [], set()
    while len(rows) < levels:
        same, other = rng.sample(groups, 2)
        belonging = rng.choice(list(same.values()))
        odd = rng.choice(rng.choice(list(other.values())))
        if len(belonging) < 5 or odd in belonging:
            continue
        four = rng.sample(belonging, 4)
        key = (odd, *sorted(four))
        if key not in seen:
            seen.add(key)
            rows.append([odd, *four])
    return rows
