#!/usr/bin/env python3
"""Synthesises all sounds and music into content/sounds.

    tools/make_sounds.py [NAME...]

All instruments are a few lines of arithmetic, so a sound is changed by editing its notes here. Needs `oggenc`
(Debian package vorbis-tools). Each sound is levelled by its loudness, not by its peak, so that none stands out.
"""
import math
import random
import subprocess
import tempfile
import wave
from array import array
from itertools import accumulate, repeat
from operator import mul
from pathlib import Path

from command_line import command_line, one_of

RATE = 44100
FOLDER = Path(__file__).resolve().parent.parent / "content" / "sounds"
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name):
    """'A4' is 440 Hz; a 'b' or '#' may stand before the octave."""
    step = STEPS[name[0]] + (name[1] == "#") - (name[1] == "b")
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


# ---------------------------------------------------------------- instruments: a list of samples each

def ringing(frequency, seconds, half_life):
    """A sine that loses half its height every half_life seconds."""
    turn = complex(math.cos(w := 2 * math.pi * frequency / RATE), math.sin(w)) * 0.5 ** (1 / (half_life * RATE))
    return [z.imag for z in accumulate(repeat(turn, int(seconds * RATE)), mul)]


def struck(frequency, seconds, partials):
    """Rings a set of (ratio, height, half_life) partials at once."""
    voices = [(height, ringing(frequency * ratio, seconds, half_life)) for ratio, height, half_life in partials
              if frequency * ratio < 15000]
    return softened([sum(samples) for samples in zip(*([height * s for s in voice] for height, voice in voices))])


def kalimba(note, seconds=1.4):
    return struck(pitch(note), seconds, [(1, 1, .22), (2, .22, .12), (3.0, .07, .06), (5.4, .12, .018)])


def reed(note, seconds=.6):
    """A short, nasal tine."""
    return struck(pitch(note), seconds, [(1, 1, .12), (2, .9, .1), (3, .7, .08), (4, .4, .06), (5, .15, .04)])


def music_box(note, seconds=1.8):
    return struck(pitch(note), seconds, [(1, 1, .3), (2, .3, .2), (3, .24, .16), (4.1, .14, .1), (5.9, .08, .04)])


def harp(note, seconds=2.4):
    return struck(pitch(note), seconds, [(1, 1, .42), (2, .42, .24), (3, .20, .14), (4, .10, .09), (5, .05, .06)])


def bell(note, seconds=1.8):
    return struck(pitch(note), seconds, [(1, 1, .34), (2.0, .35, .2), (2.76, .20, .14), (5.4, .10, .05)])


def wood(frequency, seconds=.16):
    return struck(frequency, seconds, [(1, 1, .014), (2.57, .35, .007), (4.2, .12, .004)])


def pad(note, seconds):
    """Warm, slow strings: two slightly detuned voices that swell and fade."""
    cycle = [sum(math.sin(2 * math.pi * h * i / 4096) / h ** 2.1 for h in range(1, 7)) for i in range(4096)]
    rise, count = 1.1 * RATE, int((seconds + 1.6) * RATE)
    step = pitch(note) * 4096 / RATE
    voices = zip((cycle[int(i * step * .9985) & 4095] for i in range(count)),
                 (cycle[int(i * step * 1.0015 + 1500) & 4095] for i in range(count)))
    return [(a + b) * math.sin(min(1, i / rise, (count - i) / (1.6 * RATE)) * math.pi / 2) ** 2
            for i, (a, b) in enumerate(voices)]


def breath(seconds, low, high, seed=1):
    """Filtered noise whose colour moves from low to high; it swells and fades."""
    chance, out, slow, slower = random.Random(seed), [], 0.0, 0.0
    count = int(seconds * RATE)
    for i in range(count):
        share = i / count
        keep = 1 - math.exp(-2 * math.pi * (low * (high / low) ** share) / RATE)
        slow += keep * (chance.uniform(-1, 1) - slow)
        slower += keep * .25 * (slow - slower)
        out.append((slow - slower) * math.sin(math.pi * share) ** 1.5)
    return out


def glide(low, high, seconds, half_life):
    """A drop or pop: a sine that slides between two frequencies."""
    phase, out = 0.0, []
    for i in range(int(seconds * RATE)):
        phase += 2 * math.pi * low * (high / low) ** min(1, i / (seconds * RATE * .4)) / RATE
        out.append(math.sin(phase) * .5 ** (i / (half_life * RATE)))
    return softened(out)


def buzz(low, high, seconds, half_life):
    """A glide with overtones, which carry a low sound through a small speaker."""
    heights = (1, .6, .8, .7, .55, .4, .25)
    voices = [[height * s for s in glide(low * ratio, high * ratio, seconds, half_life)]
              for ratio, height in enumerate(heights, 1)]
    return [sum(samples) for samples in zip(*voices)]


def softened(sound, seconds=.02):
    """Rounds off the first 2 ms and the last bit, so that nothing clicks."""
    head, tail = int(.002 * RATE), min(len(sound) // 3, int(seconds * RATE))
    for i in range(head):
        sound[i] *= i / head
    for i in range(tail):
        sound[-1 - i] *= i / tail
    return sound


# ---------------------------------------------------------------- the mixing desk

class Track:
    """A strip of time that sounds are laid on. On a looped one, what rings past the end goes on at its start."""

    def __init__(self, seconds, looped=False):
        self.samples, self.looped = [0.0] * int(seconds * RATE), looped

    def add(self, sound, at=0.0, gain=1.0):
        start, length = int(at * RATE), len(self.samples)
        if self.looped:
            start %= length
        part = sound[:length - start]
        self.samples[start:start + len(part)] = [a + gain * b for a, b in zip(self.samples[start:], part)]
        if self.looped and len(sound) > len(part):
            self.add(sound[len(part):], 0, gain)
        return self

    def room(self, share=.25, size=1.0, damping=.35):
        """Adds a soft hall: four damped echoes side by side, then two that blur them."""
        dry = self.samples
        lead_in = dry[-4 * RATE:] if self.looped else []
        source = lead_in + dry
        wet = [0.0] * len(source)
        for delay, feedback in ((1687, .80), (1601, .81), (2053, .79), (2251, .78)):
            line, place, memory = [0.0] * int(delay * size), 0, 0.0
            for i, sample in enumerate(source):
                echo = line[place]
                memory += (echo - memory) * (1 - damping)
                line[place] = sample + memory * feedback
                place = place + 1 if place + 1 < len(line) else 0
                wet[i] += echo
        for delay in (347, 113):
            line, place = [0.0] * delay, 0
            for i, sample in enumerate(wet):
                echo = line[place]
                line[place] = sample + echo * .6
                wet[i] = echo - .6 * line[place]
                place = place + 1 if place + 1 < delay else 0
        self.samples = [a + share * b for a, b in zip(dry, wet[len(lead_in):])]
        return self


def filtered(samples, b0, b1, b2, a1, a2):
    x1 = x2 = y1 = y2 = 0.0
    out = []
    for x in samples:
        y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
        x2, x1, y2, y1 = x1, x, y1, y
        out.append(y)
    return out


def loudness(samples, window):
    """Loudness as the ear weighs it (ITU-R BS.1770), in LUFS, of the loudest window of that many seconds."""
    heard = filtered(samples, 1.530841, -2.650980, 1.169079, -1.663655, .712595)
    heard = filtered(heard, 1.0, -2.0, 1.0, -1.989170, .989199)
    power = list(accumulate((h * h for h in heard), initial=0.0))
    size = min(int(window * RATE), len(samples))
    loudest = max(power[i + size] - power[i] for i in range(0, len(samples) - size + 1, RATE // 20))
    return -.691 + 10 * math.log10(loudest / (window * RATE) + 1e-12)


def save(name, track, level):
    """Brings the track to its level and writes it. An effect peaks at half of full scale, to leave room for others."""
    samples = track.samples
    if not track.looped:
        samples = softened(samples, .25)
    measured = loudness(samples, len(samples) / RATE if track.looped else .4)
    gain = min(10 ** ((level - measured) / 20), (.9 if track.looped else .5) / max(map(abs, samples)))
    with tempfile.TemporaryDirectory() as folder:
        plain = Path(folder) / "plain.wav"
        with wave.open(str(plain), "wb") as file:
            file.setparams((1, 2, RATE, 0, "NONE", ""))
            file.writeframes(array("h", (round(s * gain * 32767) for s in samples)).tobytes())
        target = FOLDER / (name + ".ogg")
        target.parent.mkdir(parents=True, exist_ok=True)
        subprocess.run(["oggenc", "--quiet", "--serial", "1", "-q", "3", "-o", str(target), str(plain)], check=True)
    print(f"{name:24} {len(samples) / RATE:6.2f} s  {measured + 20 * math.log10(gain):6.1f} LUFS")


# ---------------------------------------------------------------- the effects

def tune(instrument, notes, gap, seconds, fade=1.0):
    """Plays notes one after another; several joined by '+' sound together."""
    track, gain = Track(seconds), 1.0
    for i, chord in enumerate(notes.split()):
        for note in chord.split("+"):
            track.add(instrument(note), i * gap, gain)
        gain *= fade
    return track


def sparkle(track, at, count=7, seed=2, gain=.16):
    chance = random.Random(seed)
    for i in range(count):
        track.add(bell(chance.choice(("E7", "G7", "A7", "C7", "D7")), .6), at + i * .055, gain * chance.uniform(.5, 1))
    return track


def ticks(frequencies, gap):
    track = Track(gap * len(frequencies) + .25)
    for i, frequency in enumerate(frequencies):
        track.add(wood(frequency), i * gap)
    return track


def only(sound, gain=1.0):
    return Track(len(sound) / RATE).add(sound, 0, gain)


EFFECTS = {  # name: (how to make it, loudness)
    "level_complete": (lambda: sparkle(tune(kalimba, "C5 E5 G5 C6+E6+G5", .11, 2.2), .36).room(.10), -17),
    "chapter_complete": (lambda: sparkle(tune(
        bell, "G4+C5 C5+E5 E5+G5 G5+C6 A5+C6 C5+G5+C6+E6", .17, 3.4).add(pad("C4", 1.2), .6, .25), .9, 12).room(.12), -17),
    "coin_deposit": (lambda: tune(bell, "B5 E6", .06, .7), -21),
    "coin_collect": (lambda: tune(bell, "E6 B6 E6 G6 B6", .07, 1.1, .9).room(.05), -19),
    "word_found": (lambda: tune(kalimba, "G5 C6 E6", .075, 1.2).room(.07), -18),
    "word_incorrect": (lambda: tune(reed, "E4 C4", .10, .6), -22),
    "word_exist": (lambda: tune(kalimba, "G4 G4", .11, .6), -21),
    "extra_word_found": (lambda: sparkle(only(glide(300, 900, 1.0, .07)).add(kalimba("A5", .9), .08, .8), .12, 4), -19),
    "extra_word_exist": (lambda: tune(kalimba, "D5 A4", .10, .6), -22),
    "use_hint": (lambda: sparkle(tune(bell, "D6 F#6 A6 D7", .06, 1.5, .85), .2).add(breath(.7, 900, 6000), 0, .2).room(.1), -19),
    "shuffle": (lambda: ticks((620, 760, 690, 860, 780, 980), .048).add(breath(.32, 800, 3000), 0, .25), -24),
    "select_level": (lambda: only(glide(420, 640, .6, .05)).add(kalimba("C6", .5), .04, .5), -20),
    "show_chapters": (lambda: only(breath(.6, 500, 3500)).add(harp("E5", .5), .08, .05), -23),
    "button": (lambda: only(wood(760)).add(glide(520, 640, .12, .02), 0, .5), -29),
    "button_back": (lambda: only(wood(560)).add(glide(480, 360, .14, .024), 0, .5), -29),
    "button_forward": (lambda: only(wood(860)).add(glide(560, 860, .14, .024), 0, .5), -29),
    "starred_word": (lambda: sparkle(tune(bell, "E5 G5 B5 E6", .07, 1.8), .2, 9).room(.1), -18),
    "win": (lambda: sparkle(tune(kalimba, "G4 C5 E5 G5 E5 C6+E6", .1, 2.4), .5, 9).room(.1), -17),
    "big_win": (lambda: sparkle(tune(
        bell, "C5+E5 E5+G5 G5+C6 C6+E6 G5+C6+E6+G6", .14, 3.2).add(pad("C4", 1.4), .4, .3), .5, 18).room(.12), -16),
    "lose": (lambda: tune(harp, "E4+G4 D4+F4 C4+E4 A3", .2, 2.0).room(.1), -20),
    "correct": (lambda: tune(bell, "C6 G6", .08, 1.0).room(.05), -19),
    "wrong": (lambda: only(buzz(230, 170, .4, .06)).add(buzz(200, 140, .28, .06), .12), -22),
    "pick_up": (lambda: only(glide(340, 560, .18, .03)), -26),
    "put_down": (lambda: only(wood(420, .2)).add(glide(300, 190, .2, .035), 0, .8), -25),
    "put_back": (lambda: only(glide(480, 280, .22, .04)), -26),
    "swap": (lambda: only(glide(360, 620, .3, .03)).add(glide(620, 360, .2, .03), .07, .8), -26),
    "line_cleared": (lambda: sparkle(tune(kalimba, "C5 D5 E5 G5 A5 C6", .05, 1.4), .25, 6).room(.08), -18),
    "line_cleared_2": (lambda: sparkle(tune(kalimba, "D5 E5 G5 A5 C6 D6", .05, 1.4), .25, 6, 3).room(.08), -18),
    "line_cleared_3": (lambda: sparkle(tune(kalimba, "E5 G5 A5 C6 D6 E6", .05, 1.4), .25, 6, 4).room(.08), -18),
    "scratch": (lambda: only(breath(.35, 2600, 4200, 5)), -23),
    "scratch_2": (lambda: only(breath(.30, 3000, 4600, 6)), -23),
    "scratch_3": (lambda: only(breath(.38, 2300, 3900, 7)), -23),
    "cash": (lambda: tune(bell, "A5+E6 C#6+A6", .09, 1.3).add(breath(.12, 3000, 6000), 0, .8).room(.05), -18),
    "whack": (lambda: only(glide(260, 90, .3, .045)).add(buzz(260, 130, .2, .03), 0, .3).add(breath(.07, 1500, 700), 0, 1.2), -19),
    "bump": (lambda: only(buzz(180, 130, .25, .03)).add(wood(620), 0, .5), -22),
    "whoosh": (lambda: only(breath(.45, 700, 2400, 3)), -23),
    "pop": (lambda: only(glide(380, 900, .16, .022)), -25),
}
# one clip for each further letter of a swipe, up the scale
for place, note in enumerate("C5 D5 E5 G5 A5 C6 D6 E6 G6 A6".split()):
    EFFECTS[f"letter_{place + 1}"] = (lambda note=note: only(kalimba(note, 1.1)), -22)


# ---------------------------------------------------------------- the music

def lobby():
    """Dusk on the hills: strings, a harp that walks through the chords, a music box above."""
    beat = 60 / 76
    warm = {"F": "F2 A3 C4 E4 G4", "Dm": "D2 F3 A3 C4 E4", "Bb": "Bb2 F3 A3 C4 D4", "Cs": "C2 G3 Bb3 D4 F4", "C": "C2 G3 Bb3 C4 E4",
            "Fa": "A2 F3 C4 E4 G4", "Gm": "G2 F3 Bb3 D4 A4", "Am": "A2 E3 G3 C4 E4"}
    bars = "F Dm Bb Cs Fa Dm Gm C  Bb Am Gm F Bb Am Gm Cs  F Dm Bb Cs Fa Dm Gm Cs".split()
    melody = ["A5:0 C6:1.5 G5:3", "F5:0 E5:2", "D5:.5 F5:1.5 A5:2.5", "G5:0", "C6:0 A5:1.5 G5:3", "A5:0 F5:2", "D5:0 F5:1 A5:2", "G5:0 E5:2",
              "", "C6:2 D6:3", "Bb5:0", "A5:2 G5:3", "F5:0", "E5:2 G5:3", "D5:0", "",
              "A5:0 C6:1.5 D6:3", "C6:0 A5:2", "F5:.5 A5:1.5 D6:2.5", "C6:0 G5:3", "E6:0 C6:1.5 A5:3", "C6:0 A5:2", "G5:0 F5:1 D5:2", "F5:0"]
    return song(beat, [warm[bar].split() for bar in bars], melody, "0 2 3 4 1 3 2 4", .12, 76)


def playing():
    """Under the puzzle: slower and sparser, so that it never asks for attention."""
    beat = 60 / 66
    calm = {"D": "D2 A3 C#4 E4 F#4", "Bm": "B2 A3 D4 E4 F#4", "G": "G2 A3 B3 D4 F#4", "A": "A2 G3 B3 D4 E4", "Em": "E2 G3 B3 D4 F#4"}
    bars = "D Bm G A  D Bm Em A  G D Em Bm  G D Em A  D Bm G A".split()
    melody = ["F#5:1", "", "D5:.5 E5:2", "", "A5:1", "F#5:2", "", "E5:1 D5:2.5", "B5:1", "", "G5:.5 F#5:2", "",
              "B5:0 A5:2", "", "E5:1", "", "F#5:1 A5:2.5", "", "D5:1", "E5:2"]
    return song(beat, [calm[bar].split() for bar in bars], melody, "0 . 2 . 3 . 4 .", .13, 66)


def snow():
    """Three more of the kind, so that each background has its own: this one in even steps, like falling flakes."""
    beat = 60 / 70
    calm = {"G": "G2 B3 D4 F#4 A4", "Em": "E2 G3 B3 D4 F#4", "C": "C2 G3 B3 D4 E4", "D": "D2 A3 C4 E4 F#4", "Am": "A2 G3 C4 D4 E4"}
    bars = "G Em C D  G Em Am D  C G Am Em  C G Am D  G Em C D".split()
    melody = ["B5:1", "", "G5:.5 A5:2", "", "D6:1", "B5:2", "", "A5:1 F#5:2.5", "E5:1 G5:3", "", "C6:.5 B5:2", "",
              "G5:0 E5:2", "", "A5:1 B5:3", "", "D6:1 B5:2.5", "", "G5:1", "A5:2"]
    return song(beat, [calm[bar].split() for bar in bars], melody, "4 3 2 1 4 3 2 1", .08, 70, bell)


def lake():
    """A slow waltz, like a boat that rocks."""
    beat = 60 / 84
    calm = {"A": "A2 A3 C#4 E4 G#4", "F#m": "F#2 A3 C#4 E4 G#4", "D": "D2 A3 C#4 E4 F#4", "E": "E2 A3 B3 D4 F#4", "Bm": "B2 A3 C#4 D4 F#4"}
    bars = "A D A E  F#m D Bm E  D A Bm F#m  D A Bm E  A D A E  F#m D Bm E  D A Bm F#m  D E A A".split()
    melody = ["C#6:0 B5:2", "A5:0", "E5:0 A5:2", "B5:0", "A5:0 C#6:2", "F#5:0", "D6:0 C#6:2", "B5:0",
              "A5:0 F#5:2", "", "D6:0 C#6:2", "", "A5:0", "E5:1", "", "F#5:0 B5:2",
              "C#6:0 E6:2", "F#6:0", "E6:0 C#6:2", "B5:0", "A5:0 C#6:2", "A5:0", "F#5:0 A5:2", "B5:0",
              "", "C#6:1", "", "A5:1", "F#5:0 A5:2", "B5:0", "A5:0", ""]
    return song(beat, [calm[bar].split() for bar in bars], melody, "0 . 2 . 3 .", .11, 62, harp, beats=3)


def night():
    """In a minor key; the harp rolls each chord and then lets it ring."""
    beat = 1.0
    calm = {"C": "C2 G3 B3 D4 E4", "F": "F2 A3 C4 E4 G4", "Am": "A2 G3 C4 E4 G4", "G": "G2 A3 B3 D4 E4", "Dm": "D2 F3 A3 C4 E4"}
    bars = "Am F C G  Am F Dm G  F C Dm Am  F C Dm G  Am F C G".split()
    melody = ["E5:1 A5:2.5", "", "G5:1", "", "C6:.5 B5:2", "A5:1", "", "D5:1 G5:3", "A5:1", "", "F5:.5 E5:2", "",
              "C6:0 A5:2", "G5:2", "", "B5:1", "E6:1 C6:2.5", "", "G5:1", "D5:2"]
    return song(beat, [calm[bar].split() for bar in bars], melody, "0 1 2 4 . . . .", .12, 68, kalimba)


def song(beat, chords, melody, walk, harp_gain, seed, lead=music_box, beats=4):
    """`walk` names the note of the chord that the harp plays on each half beat, an octave above the strings."""
    chance, bar, cache = random.Random(seed), beats * beat, {}

    def note(instrument, name, *seconds):
        key = (instrument, name, *seconds)
        if key not in cache:
            cache[key] = instrument(name, *seconds)
        return cache[key]

    def above(name):
        return name[:-1] + str(int(name[-1]) + 1)

    track = Track(bar * len(chords), looped=True)
    for i, (bass, *upper) in enumerate(chords):
        start = i * bar
        track.add(note(harp, above(bass), 3.0), start, .11)
        track.add(note(pad, bass, bar), start, .018)
        for name in upper:
            track.add(note(pad, name, bar), start, .022)
        for place, step in enumerate(walk.split()):
            if step != ".":
                name = above(([above(bass)] + upper)[int(step)])
                late = chance.uniform(0, .012)
                track.add(note(harp, name), start + place * beat / 2 + late, harp_gain * chance.uniform(.65, 1))
        for event in melody[i].split():
            name, at = event.split(":")
            track.add(note(lead, name, 1.8), start + float(at) * beat + chance.uniform(0, .015), .27 * chance.uniform(.8, 1))
    return track.room(.16, 1.3, .45)


# Some 8 dB below a letter's note, so that every effect stands clear of it.
MUSIC = {"music_lobby": (lobby, -28.5), "music_playing": (playing, -30), "music_snow": (snow, -30),
         "music_lake": (lake, -30), "music_night": (night, -30)}


def main():
    everything = {**EFFECTS, **MUSIC}
    parser = command_line(__doc__)
    parser.add_argument("names", nargs="*", type=one_of(everything), metavar="NAME")
    for name in parser.parse_args().names or everything:
        make, level = everything[name]
        save(name, make(), level)


if __name__ == "__main__":
    main()
