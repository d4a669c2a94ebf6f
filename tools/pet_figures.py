"""The bones that all pets share and how they move. A pet is drawn in pieces, each of which hangs on one of them."""
import json

SIZE = 200
# Each bone: the one that it hangs on, and where it turns unless the pet says otherwise, in the picture's coordinates.
# Those that come in pairs are drawn on the left; the right one is their mirror image.
BONES = {
    'ground': (None, (100, 196)), 'body': ('ground', (100, 190)), 'foot': ('ground', (74, 186)),
    'paw': ('body', (86, 168)), 'tail': ('body', (138, 164)), 'head': ('body', (100, 132)),
    'wing': ('head', (50, 108)), 'ear': ('head', (62, 56)), 'eyes': ('head', (100, 90)),
}
PAIRED = ('foot', 'paw', 'wing', 'ear')


def evenly(seconds, *values):
    """Keys at equal distances, from the start to the end."""
    return [[round(seconds * i / (len(values) - 1), 3), *(value if isinstance(value, tuple) else (value,))]
            for i, value in enumerate(values)]


def pair(bone, seconds, *turns):
    """Both sides turn outwards together."""
    return {f'{bone} left': {'turn': evenly(seconds, *turns)},
            f'{bone} right': {'turn': evenly(seconds, *(-turn for turn in turns))}}


def steps(bone, seconds, lift):
    down, up = (0, 0), (0, lift)
    return {f'{bone} left': {'move': evenly(seconds, up, down, up)},
            f'{bone} right': {'move': evenly(seconds, down, up, down)}}


def idle(t=3.2):
    """It breathes, looks about and wags; once it blinks and once an ear twitches."""
    return t, {
        'body': {'scale': evenly(t, *[(1, 1), (0.99, 1.025)] * 2, (1, 1))},
        'head': {'turn': evenly(t, 3.5, -3.5, 3.5)},
        'tail': {'turn': evenly(t, *[-5, 9] * 3, -5)},
        'eyes': {'scale': [[1.9, 1, 1], [1.98, 1.05, 0.12], [2.1, 1, 1]]},
        'ear left': {'turn': [[0.6, 0], [0.7, 13], [0.82, -3], [0.95, 0]]},
        'ear right': {'turn': evenly(t, 0, -4, 0)},
        **pair('wing', t, 0, -7, 0, -7, 0)}


def fall(t=0.4):
    return t, {
        'body': {'scale': [[0, 0.94, 1.06]], 'turn': evenly(t, -3, 3, -3)},
        'head': {'move': [[0, 0, 3]]},
        'eyes': {'scale': [[0, 1.04, 1.15]]},
        'tail': {'turn': evenly(t, 12, 24, 12)},
        **steps('paw', t, 12), **pair('foot', t, 18, 34, 18), **pair('ear', t, -12, -4, -12),
        **pair('wing', t, -25, -75, -25, -75, -25)}


def squash(t=0.32):
    """Flat at once, then up and over its height, and back."""
    return t, {
        'body': {'scale': evenly(t, (1.05, 0.92), (1.2, 0.72), (0.96, 1.07), (1, 1))},
        'head': {'move': evenly(t, (0, 0), (0, -9), (0, 3), (0, 0))},
        'eyes': {'scale': evenly(t, (1, 0.5), (1, 0.15), (1, 1), (1, 1))},
        'tail': {'turn': evenly(t, 10, -16, 8, 0)},
        **pair('ear', t, 0, 22, -6, 0), **pair('wing', t, -50, -20, -8, 0)}


def run(t=0.44):
    """To the right: two hops, one on each foot, with the tail swung behind."""
    return t, {
        'ground': {'move': evenly(t, *[(0, 0), (0, 16)] * 2, (0, 0))},
        'body': {'turn': evenly(t, -9, -3, -9)},
        'head': {'turn': evenly(t, 0, -6, 0), 'move': [[0, 3, 0]]},
        'eyes': {'move': [[0, 4, 0]]},
        'tail': {'turn': evenly(t, 0, 20, 0), 'move': [[0, -76, 0]], 'scale': [[0, -1, 1]]},
        **steps('foot', t, 13), **steps('paw', t, 9), **pair('ear', t, *[14, -5] * 2, 14),
        **pair('wing', t, *[-10, -55] * 2, -10)}


ANIMATIONS = {'Idle': idle(), 'Fall': fall(), 'Squash': squash(), 'Run': run()}


def sides(bone):
    return [(f'{bone} left', 1), (f'{bone} right', -1)] if bone in PAIRED else [(bone, 1)]


def figure(pieces, joints):
    """The file of a pet. `pieces` are (bone, picture) from back to front; `joints` where its bones turn."""
    def place(bone):
        x, y = joints.get(bone, BONES[bone][1]) if bone else (SIZE / 2, SIZE / 2)
        return x - SIZE // 2, SIZE // 2 - y

    used = {'ground', 'body', 'head'} | {bone for bone, _ in pieces}
    bones = []
    for bone, (parent, _) in BONES.items():
        (x, y), (parent_x, parent_y) = place(bone), place(parent)
        for name, side in sides(bone) if bone in used else []:
            bones.append({'name': name, **({'on': parent} if parent else {}),
                          'at': [int(x * side - parent_x), int(y - parent_y)], **({'scale': [-1, 1]} if side < 0 else {})})
    slots = [{'bone': name, 'picture': picture, 'at': [-each for each in place(bone)]}
             for bone, picture in pieces for name, _ in sides(bone)]
    names = {bone['name'] for bone in bones}
    animations = [f'"{name}": ' + json.dumps({'seconds': seconds, 'bones': {b: keys for b, keys in moves.items() if b in names}})
                  for name, (seconds, moves) in ANIMATIONS.items()]

    def lines(items):
        return '\n  ' + ',\n  '.join(items)

    return (f'{{"size": [{SIZE}, {SIZE}],\n "bones": [{lines(map(json.dumps, bones))}],\n'
            f' "slots": [{lines(map(json.dumps, slots))}],\n "animations": {{{lines(animations)}}}}}\n')
