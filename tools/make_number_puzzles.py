#!/usr/bin/env python3
"""Makes the number puzzles, one file for each difficulty: content/game/Numbrelle/Levels/en/Puzzles_1.json and on.

Every puzzle has exactly one solution and can be solved without guessing. How hard it is follows from what it asks
of a person:
  easy    in each step some cell or some number of a group has only one place, and there is always a choice of steps
  medium  the same, with fewer clues and sometimes a single way on
  hard    also asks for pairs and for numbers that are bound to one line of a box

    tools/make_number_puzzles.py            makes them all
    tools/make_number_puzzles.py --check    proves those that are there
"""
import json
import pathlib
import random
from multiprocessing import Pool

from command_line import command_line

FOLDER = pathlib.Path(__file__).parent.parent / "content/game/Numbrelle/Levels/en"
COUNT = 250
TIERS = {  # clues at least and at most, whether it needs the harder steps
    "easy": (38, 44, False),
    "medium": (30, 34, False),
    "hard": (24, 30, True),
}

ROWS = [[r * 9 + c for c in range(9)] for r in range(9)]
COLUMNS = [[r * 9 + c for r in range(9)] for c in range(9)]
BOXES = [[(b // 3 * 3 + i // 3) * 9 + b % 3 * 3 + i % 3 for i in range(9)] for b in range(9)]
GROUPS = ROWS + COLUMNS + BOXES
PEERS = [sorted({p for g in GROUPS if i in g for p in g} - {i}) for i in range(81)]
ALL = 0b111111111


def options(cells):
    """The candidates of each empty cell as bits, or None where one has none left."""
    bits = [0] * 81
    for i, n in enumerate(cells):
        if n == 0:
            free = ALL
            for p in PEERS[i]:
                if cells[p]:
                    free &= ~(1 << cells[p] - 1)
            if not free:
                return None
            bits[i] = free
    return bits


def solutions(cells, most=2, rng=None):
    """Up to `most` solutions."""
    bits = options(cells)
    if bits is None:
        return []
    best = min((i for i in range(81) if not cells[i]), key=lambda i: bits[i].bit_count(), default=None)
    if best is None:
        return [cells[:]]
    found = []
    numbers = [n for n in range(1, 10) if bits[best] >> n - 1 & 1]
    if rng:
        rng.shuffle(numbers)
    for n in numbers:
        cells[best] = n
        found += solutions(cells, most - len(found), rng)
        if len(found) >= most:
            break
    cells[best] = 0
    return found


def grade(cells):
    """(solved, asks for the harder steps, the fewest easy steps there were to choose from)."""
    cells = cells[:]
    bits = options(cells)
    harder, choice = False, 81

    def place(i, n):
        cells[i] = n
        bits[i] = 0
        for p in PEERS[i]:
            bits[p] &= ~(1 << n - 1)

    while 0 in cells:
        steps = {i: bits[i].bit_length() for i in range(81) if cells[i] == 0 and bits[i].bit_count() == 1}
        for group in GROUPS:
            for n in range(1, 10):
                places = [i for i in group if bits[i] >> n - 1 & 1]
                if len(places) == 1:
                    steps[places[0]] = n
        if steps:
            if cells.count(0) > 12:
                choice = min(choice, len(steps))
            for i, n in steps.items():
                if bits[i] >> n - 1 & 1:
                    place(i, n)
            continue
        harder = True
        before = bits[:]
        for group in GROUPS:
            # Two cells that share their only two candidates take them from the others.
            pairs = [i for i in group if bits[i].bit_count() == 2]
            for i in pairs:
                for j in pairs:
                    if i < j and bits[i] == bits[j]:
                        both = bits[i]
                        for k in group:
                            if k not in (i, j):
                                bits[k] &= ~both
            # A number bound to where two groups cross is gone from the rest of the other one.
            for n in range(9):
                places = [i for i in group if bits[i] >> n & 1]
                if 2 <= len(places) <= 3:
                    for other in GROUPS:
                        if other is not group and all(i in other for i in places):
                            for k in other:
                                if k not in places:
                                    bits[k] &= ~(1 << n)
        if bits == before:
            return False, harder, choice
    return True, harder, choice


def fits(kind, cells):
    least, most, wants_harder = TIERS[kind]
    solved, harder, choice = grade(cells)
    clues = 81 - cells.count(0)
    return solved and least <= clues <= most and harder == wants_harder and (kind != "easy" or choice >= 3)


def make(job):
    kind, number = job
    rng = random.Random(f"{kind} {number}")
    least, most, wants_harder = TIERS[kind]
    while True:
        solution = solutions([0] * 81, 1, rng)[0]
        cells = solution[:]
        target = rng.randint(least, most)
        # Clues go in pairs, point by point through the middle, which looks made by hand. The hardest ones then lose
        # what they can spare one by one. What can be solved step by step has one solution.
        pairs = [(i, 80 - i) for i in range(41)]
        rng.shuffle(pairs)
        spare = [(i, i) for i in rng.sample(range(81), 81)] if wants_harder else []
        for group in pairs + spare:
            if 81 - cells.count(0) <= target:
                break
            kept = [cells[i] for i in group]
            for i in group:
                cells[i] = 0
            solved, harder, _ = grade(cells)
            if not solved or (harder and not wants_harder):
                for i, n in zip(group, kept):
                    cells[i] = n
        if fits(kind, cells):
            join = lambda numbers: "|".join(map(str, numbers))
            return {"n": number, "l": kind, "r": join(cells), "e": join(solution)}


def check():
    for tier, kind in enumerate(TIERS, 1):
        levels = json.loads((FOLDER / f"Puzzles_{tier}.json").read_text())["levels"]
        assert len({level["r"] for level in levels}) == len(levels) == COUNT, f"{kind}: not {COUNT} different ones"
        for level in levels:
            cells = [int(n) for n in level["r"].split("|")]
            answer = [int(n) for n in level["e"].split("|")]
            assert solutions(cells[:]) == [answer], f"{kind} {level['n']} has another solution"
            assert fits(kind, cells), f"{kind} {level['n']} is of another difficulty"
    print(f"{COUNT * len(TIERS)} number puzzles are sound")


if command_line(__doc__, "--check").parse_args().check:
    check()
else:
    FOLDER.mkdir(parents=True, exist_ok=True)
    with Pool(4) as pool:
        for tier, kind in enumerate(TIERS, 1):
            levels = pool.map(make, [(kind, n) for n in range(1, COUNT + 1)], chunksize=4)
            lines = ",\n".join(json.dumps(level) for level in levels)
            (FOLDER / f"Puzzles_{tier}.json").write_text('{"levels": [\n' + lines + "\n]}\n")
            print(kind, "done", flush=True)
    check()
