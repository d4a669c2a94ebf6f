#!/usr/bin/env python3
"""Names every include in src/ that points to a higher floor, or from one game into another.

    tools/check_floors.py

docs/architecture.md tells what the floors are. The few includes that may point upwards stand in
tools/upward_includes.txt; one that is listed there and no longer exists is named too.
"""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
FLOORS = [
    "engine",
    "core app presentation player server",
    "levels crossword store daily events leagues social",
    "games minigames",
    "debug",
    "main",
]
FLOOR_OF = {folder: floor for floor, folders in enumerate(FLOORS) for folder in folders.split()}
SHARED_BY_GAMES = {("games", "shared"), ("minigames", "framework")}


def floor(path):
    """Any folder named debug is on the floor of src/debug, wherever it lies."""
    folders = path.split("/")[:-1]
    if folders[0] not in FLOOR_OF:
        sys.exit(f"src/{folders[0]} has no floor: give it one in tools/check_floors.py")
    return FLOOR_OF["debug" if "debug" in folders else folders[0]]


def game(path):
    """The folder of the game or minigame that a file belongs to, if any."""
    top = tuple(path.split("/")[:2])
    return top if top[0] in ("games", "minigames") and top not in SHARED_BY_GAMES else None


def forbidden(source, target):
    if floor(target) > floor(source):
        return True
    return source.startswith(("games/", "minigames/")) and game(target) not in (None, game(source))


def main():
    found = set()
    for file in (ROOT / "src").rglob("*"):
        if file.suffix in (".cpp", ".h"):
            source = file.relative_to(ROOT / "src").as_posix()
            targets = re.findall(r'^#include "(.+)"', file.read_text(encoding="utf-8"), re.MULTILINE)
            found |= {f"{source} -> {target}" for target in targets if forbidden(source, target)}
    lines = (ROOT / "tools/upward_includes.txt").read_text(encoding="utf-8").splitlines()
    allowed = {line for line in lines if line and not line.startswith("#")}
    for include in sorted(found - allowed):
        print("points up a floor, or into another game:", include)
    for include in sorted(allowed - found):
        print("is gone, take it off tools/upward_includes.txt:", include)
    if found != allowed:
        sys.exit(1)
    print(f"The floors hold, with {len(allowed)} known exceptions")


if __name__ == "__main__":
    main()
