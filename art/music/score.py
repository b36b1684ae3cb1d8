"""A short notation for music, which is turned into MIDI files.

In a line, "A4/2 Bb4/.5 -/1" is an A for two beats, a B flat for half a beat, and a rest of one beat. After a note, "!"
makes it louder and "," softer, and "~" adds a short note a semitone higher before it. "|" separates bars and only makes
lines easier to read; `check` makes sure that no bar is too long or too short.
"""
import random
import re
import struct

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
BEAT = 480

# Instruments of the General MIDI standard.
KOTO, SHAMISEN, SHAKUHACHI, TAIKO, TOM, WOODBLOCK = 107, 106, 77, 116, 117, 115
STRINGS, CELLO, CONTRABASS, BELLS, CHOIR = 48, 42, 43, 14, 52


def pitch(name):
    letter, flat, octave = re.fullmatch(r"([A-G])(b?)(\d)", name).groups()
    return 12 * (int(octave) + 1) + STEPS[letter] - (flat == "b")


def notes(line):
    """Yields (beat, pitch, length, marks) for each note of a line. The pitch of a rest is None."""
    at = 0.0
    for word in line.replace("|", " ").split():
        name, length, marks = re.fullmatch(r"([A-G]b?\d|-)/([\d.]+)([!,~]*)", word).groups()
        yield at, None if name == "-" else pitch(name), float(length), marks
        at += float(length)


def check(line, beats=4):
    """Returns the line unchanged, after making sure that no bar is too long or too short."""
    for number, bar in enumerate(line.split("|"), 1):
        length = sum(n[2] for n in notes(bar))
        assert length % beats == 0, f"bar {number} has {length} beats: {bar.strip()}"
    return line


class Score:
    def __init__(self, seconds_per_beat, seed=1):
        self.pace = round(seconds_per_beat * 1_000_000)
        self.events = []     # (tick, order within the tick, bytes)
        self.channels = {}
        self.chance = random.Random(seed)

    def voice(self, program, volume=100, pan=64, name=None, reverb=60):
        """Returns a channel for an instrument. `name` is needed if two players have the same instrument."""
        key = name or program
        if key not in self.channels:
            channel = len(self.channels) + (len(self.channels) >= 9)   # the tenth channel is reserved for drum kits
            self.channels[key] = channel
            self.send(0, 0xC0 | channel, program)
            for control, value in ((7, volume), (10, pan), (91, reverb), (11, 110)):
                self.send(0, 0xB0 | channel, control, value)
        return self.channels[key]

    def send(self, beat, *data, order=0):
        self.events.append((round(beat * BEAT), order, bytes(data)))

    def note(self, channel, beat, key, length, strength, loose=0.012):
        """Adds a note, slightly early or late, as if it were played by hand."""
        beat = max(0, beat + self.chance.gauss(0, loose))
        strength = max(1, min(127, round(strength * self.chance.uniform(0.94, 1.06))))
        self.send(beat, 0x90 | channel, key, strength, order=2)
        self.send(beat + max(0.05, length), 0x80 | channel, key, 0, order=1)

    def pluck(self, channel, at, line, strength=70, shift=0, hold=1.6):
        """Adds a line for plucked strings. They go on ringing, and the first note of a bar is slightly louder."""
        for beat, key, length, marks in notes(line):
            if key is None:
                continue
            force = strength * (1.08 if beat % 4 == 0 else 1) * (1.25 if "!" in marks else 1) * (0.72 if "," in marks else 1)
            if "~" in marks:
                self.note(channel, at + beat - 0.14, key + shift + 1, 0.12, force * 0.7)
            self.note(channel, at + beat, key + shift, length * hold, force)

    def breathe(self, channel, at, line, strength=75, shift=0):
        """Adds a line for a flute. Long notes swell, begin slightly too low and end with a vibrato."""
        for beat, key, length, marks in notes(line):
            if key is None:
                continue
            start = at + beat
            if "~" in marks:
                self.note(channel, start - 0.1, key + shift + 1, 0.12, strength * 0.8, 0)
            if length >= 1:
                for k in range(7):
                    self.bend(channel, start + 0.03 * k, -0.45 * (1 - k / 6) ** 2)
                for k in range(9):
                    share = k / 8
                    swell = 78 + 44 * min(1, share * 2.4) - 46 * max(0, share - 0.55) / 0.45
                    self.send(start + length * share * 0.96, 0xB0 | channel, 11, round(swell))
                self.send(start, 0xB0 | channel, 1, 0)
                self.send(start + length * 0.45, 0xB0 | channel, 1, 46 if length >= 2 else 20)
            else:
                self.send(start, 0xB0 | channel, 11, 104)
                self.bend(channel, start, 0)
            self.note(channel, start, key + shift, length * 0.97, strength * (1.15 if "!" in marks else 1), 0.005)

    def bow(self, channel, at, line, strength=70, shift=0, short=False):
        for beat, key, length, marks in notes(line):
            if key is not None:
                force = strength * (1.2 if "!" in marks else 1) * (0.75 if "," in marks else 1)
                self.note(channel, at + beat, key + shift, length * (0.45 if short else 1.02), force, 0.006)

    def drum(self, channel, at, pattern, keys, strength=90, step=0.25):
        """Adds a rhythm with one letter for each sixteenth. Capital letters are loud, and "." is a rest. `keys` gives each
        letter its pitch.
        """
        for i, letter in enumerate(pattern.replace("|", "").replace(" ", "")):
            if letter != ".":
                force = strength * (1.0 if letter.isupper() else 0.62)
                self.note(channel, at + i * step, keys[letter.lower()], 0.5, force, 0.008)

    def bend(self, channel, beat, semitones):
        value = max(0, min(16383, round(8192 + semitones / 2 * 8192)))
        self.send(max(0, beat), 0xE0 | channel, value & 127, value >> 7)

    def bytes(self, rounds, beats):
        """Returns the MIDI file, with the piece of that many beats played several times in a row."""
        data = b"\0\xff\x51\x03" + self.pace.to_bytes(3, "big")
        last = 0
        played = sorted((tick + k * round(beats * BEAT), order, e) for k in range(rounds) for tick, order, e in self.events)
        for tick, _, event in played:
            data += variable(tick - last) + event
            last = tick
        data += b"\0\xff\x2f\0"
        return b"MThd" + struct.pack(">IHHH", 6, 0, 1, BEAT) + b"MTrk" + struct.pack(">I", len(data)) + data


def variable(value):
    """Returns a number as MIDI stores it, in as many bytes as it needs."""
    result = [value & 127]
    while value := value >> 7:
        result.insert(0, value & 127 | 128)
    return bytes(result)
