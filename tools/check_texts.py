#!/usr/bin/env python3
"""Finds texts that a language lacks: those that the code asks for by key, and those that only one language has."""
import os
import re
import sys

ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..')
KEY = r'"([A-Za-z0-9#][A-Za-z0-9_#]*)"'


def table(language):
    texts = {}
    for line in open(f'{ROOT}/content/languages/{language}.txt', encoding='utf8'):
        if '=' in line and not line.startswith('//'):
            key, text = line.rstrip('\n').split('=', 1)
            texts[key.strip()] = text.strip()
    return texts


def asked_for():
    """Key -> each text that the code shows for it without a table, and the file."""
    found = {}
    for folder, _, names in os.walk(f'{ROOT}/src'):
        for name in names:
            if name.startswith('gallery_samples'):  # its pairs in braces are made-up data
                continue
            code = open(os.path.join(folder, name), encoding='utf8').read()
            # Texts may go over several lines, as adjacent pieces.
            asked = list(re.finditer(r'Localize\(\s*' + KEY + r'\s*(?:,\s*((?:"(?:[^"\\]|\\.)*"\s*)+))?', code))
            # The kit takes the same pair in braces: {"level_clear_upper", "LEVEL CLEAR"}
            asked += re.finditer(r'\{\s*"([a-z][a-z0-9_#]+)"\s*,\s*("[A-Z](?:[^"\\]|\\.)*"\s*(?:"(?:[^"\\]|\\.)*"\s*)*)\}', code)
            asked += re.finditer(r'Words\(\s*' + KEY + r'\s*,\s*("(?:[^"\\]|\\.)*")\)', code)
            for match in asked:
                pieces = re.findall(r'"((?:[^"\\]|\\.)*)"', match.group(2) or '')
                found.setdefault(match.group(1), {})[''.join(pieces).replace('\\"', '"')] = name
    return found


def main():
    tables = {language: table(language) for language in ('en', 'es')}
    faults = []
    for key, defaults in sorted(asked_for().items()):
        text, file = max(defaults.items())
        for language, texts in tables.items():
            if key not in texts:
                faults.append(f'{language} lacks {key} = {text}    ({file})')
        # Where screens word a key differently, the table decides for one of them.
        if text and tables['en'].get(key, text) not in defaults:
            faults.append(f'{file} has another text for {key}: {text}')
    for key in sorted(set(tables['en']) ^ set(tables['es'])):
        faults.append(f'only one language has {key}')
    for key in set(tables['en']) & set(tables['es']):
        if len({tuple(sorted(re.findall(r'\{\d+\}|#currency\w*', texts[key]))) for texts in tables.values()}) > 1:
            faults.append(f'the languages fill {key} differently')
    print('\n'.join(faults) or 'every text is there')
    return 1 if faults else 0


if __name__ == '__main__':
    sys.exit(main())
