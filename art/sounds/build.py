"""Makes all sounds of the game, and the list that says what each one is for.

art/build sounds, or: python3 art/sounds/build.py [NAME ...]
"""
import math
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).parent))
from synth import (RATE, curve, fade, finished, grains, layers, loudness, noise, ring, room, seconds, swept, thud, write)

OUT = Path(__file__).parents[2] / "content/Resources/sound"

# How bars of steel, hard wood and bronze bells ring: (frequency relative to the basic tone, strength).
STEEL = [(1, 0.5), (1.51, 0.3), (2.76, 1), (3.9, 0.45), (5.4, 0.8), (7.1, 0.35), (8.93, 0.5), (13.3, 0.25)]
WOOD = [(1, 1), (2.57, 0.55), (4.95, 0.25), (7.6, 0.1)]
BELL = [(0.5, 0.7), (1, 1), (1.19, 0.5), (1.5, 0.3), (2.0, 0.6), (2.74, 0.35), (3.0, 0.2), (3.76, 0.2), (5.2, 0.1)]

HIT, SWING, STEP, CLOTH, VOICE, BUTTON, AIR = -15, -20, -24, -25, -20, -22, -33
# The rustle that announces an opponent's blow must be audible above the music.
WARNING = -18


def swing(length, low, high, seed, width=0.6, whistle=0.0, nearest=None):
    """The air that a blade cuts. It is loudest and highest after `nearest` seconds, or else just before the middle."""
    power = math.log(0.5) / math.log(nearest / length) if nearest else 0.8
    way = np.sin(math.pi * np.minimum(1, seconds(length) / length) ** power)
    pitch = low * (high / low) ** (way ** 1.5)
    air = swept(noise(length, seed), pitch, width) * way ** 3
    return air + whistle * swept(noise(length, seed + 1), pitch * 2.2, 0.05) * way ** 5


def clash(pitch, length, seed, scrape=0.0, weight=0.6):
    """Two blades hit each other: a hard click, two ringing bars, and perhaps a scrape along the edge."""
    parts = [(0, 0.9, noise(0.03, seed, 2500, 14000) * fade(0.03, 0.0004, 0.005)),
             (0, 2.6, ring(length, pitch, STEEL, length * 0.55, seed)), (0.002, 1.9, ring(length, pitch * 1.237, STEEL, length * 0.4, seed + 1)),
             (0, weight, thud(0.12, 190, 0.6, 0.03))]
    if scrape:
        t = seconds(scrape)
        teeth = 0.6 + 0.4 * np.sin(math.tau * np.cumsum(curve(scrape, (0, 210), (scrape, 420))) / RATE)
        parts.append((0.012, 0.35, swept(noise(scrape, seed + 2), curve(scrape, (0, 3200), (scrape, 6800)), 0.4) * teeth * np.sin(math.pi * t / scrape) ** 0.7))
    return room(layers(*parts), 0.3, 0.10)


def knock(pitch, seed, decay=0.05, weight=0.8):
    """Wood hits wood."""
    return room(layers((0, 0.5, noise(0.02, seed, 900, 7000) * fade(0.02, 0.0005, 0.003)), (0, 2.2, ring(0.3, pitch, WOOD, decay, seed)),
                       (0, weight, thud(0.14, 150, 0.6, 0.03))), 0.2, 0.08)


def cut(seed, deep=1.0):
    """A blade cuts through cloth and flesh."""
    tear = 0.13 * deep
    return layers((0, 0.8, swept(noise(tear, seed), curve(tear, (0, 5200), (tear, 900)), 0.5) * fade(tear, 0.004, 0.05 * deep)),
                  (0.008, 0.5, grains(0.1, 60, seed, 700, 3800, lambda s: s ** 1.6)), (0.012, 0.9, thud(0.3 * deep, 125, 0.45, 0.055 * deep)),
                  (0.02, 0.4, swept(noise(0.2, seed + 3), curve(0.2, (0, 700), (0.2, 260)), 0.5) * fade(0.2, 0.01, 0.04)))


def cloth(length, seed, low=500, high=3200):
    """A sleeve flaps."""
    flutter = np.abs(noise(length, seed + 9, 8, 34)) ** 1.2
    return swept(noise(length, seed), curve(length, (0, low), (length * 0.35, high), (length, low)), 0.9) * flutter * np.sin(math.pi * seconds(length) / length) ** 1.5


def earth(seed, heavy=1.0):
    """A step on trodden earth, in a straw sandal."""
    return layers((0, 0.8 * heavy, thud(0.13, 95, 0.6, 0.028)), (0.004, 1.0, grains(0.11, 70, seed, 900, 5200, lambda s: s ** 2.2, 0.0016)),
                  (0.002, 0.16, noise(0.09, seed, 400, 2600) * fade(0.09, 0.006, 0.02)))


def floor(seed, pitch=170):
    """A step on boards, in the same sandal."""
    return layers((0, 1.4, ring(0.22, pitch, [(1, 1), (1.62, 0.6), (2.9, 0.35), (4.4, 0.15)], 0.05, seed, 0.02)), (0, 0.5, thud(0.12, 90, 0.7, 0.03)),
                  (0.003, 0.1, noise(0.05, seed, 800, 4000) * fade(0.05, 0.002, 0.01)))


def snow(seed):
    """A step in dry snow, in the same sandal. The snow gives way softly and crunches until the foot is down."""
    length = 0.22
    # Snow breaks in small bursts.
    bursts = 0.35 + np.abs(noise(length, seed + 1, 40, 160))
    return layers((0, 0.3, thud(0.14, 85, 0.7, 0.035)), (0, 0.26, noise(length, seed, 450, 2700, -0.5) * bursts * fade(length, 0.02, 0.055)),
                  (0.008, 0.55, grains(0.17, 260, seed + 2, 900, 3400, lambda s: s ** 1.7, 0.0009)))


VOWELS = {"a": (780, 1250, 2600, 3500), "e": (480, 1850, 2550, 3500), "o": (480, 850, 2500, 3400), "i": (300, 2200, 2950, 3600)}


def shout(vowels, length, pitch, seed, breath=0.35):
    """A short cry together with a blow. `vowels` change gradually into each other."""
    t = seconds(length)
    rnd = np.random.default_rng(seed)
    melody = curve(length, (0, pitch * 0.82), (length * 0.18, pitch * 1.12), (length, pitch * 0.7)) * (1 + 0.012 * noise(length, seed, 4, 30))
    turn = np.cumsum(melody) / RATE % 1
    # The vocal cords open slowly and close at once.
    throat = np.where(turn < 0.62, np.sin(math.pi * turn / 0.62) ** 2, 0)
    throat = np.diff(throat, prepend=0) * 14 + 0.4 * breath * noise(length, seed, 300, 7000) * (0.4 + throat)
    path = [VOWELS[v] for v in vowels]
    stops = np.linspace(0, length * 0.55, len(path))
    voice = sum(strength * swept(throat, np.interp(t, stops, [v[k] for v in path]) * rnd.uniform(0.97, 1.03), width)
                for k, (strength, width) in enumerate(((1, 0.16), (0.75, 0.11), (0.4, 0.09), (0.22, 0.09))))
    start = noise(0.05, seed + 4, 600, 5000) * fade(0.05, 0.01, 0.015) * np.std(voice) * 0.8
    return room(layers((0, 1, voice * fade(length, 0.018, length * 0.45) * np.minimum(1, (length - t) / (length * 0.3))), (0, 1, start)), 0.3, 0.15)


def draw():
    """A sword is drawn: the wood lets go, and the steel slides out and rings."""
    slide = 0.34
    t = seconds(slide)
    hiss = swept(noise(slide, 3), curve(slide, (0, 1700), (slide, 7600)), 0.35) * (t / slide) ** 0.8 * np.minimum(1, (slide - t) / 0.02)
    return room(layers((0, 0.4, knock(620, 4, 0.02, 0.1)), (0.05, 0.7, hiss), (0.05, 0.3, grains(slide, 130, 5, 2500, 8000, lambda s: s ** 0.7, 0.001)),
                       (0.37, 1.6, ring(1.0, 980, STEEL, 0.5, 6)), (0.37, 0.25, noise(0.05, 7, 3000, 12000) * fade(0.05, 0.001, 0.012))), 0.4, 0.12)


def sheathe():
    slide = 0.42
    hiss = swept(noise(slide, 13), curve(slide, (0, 5600), (slide, 1500)), 0.4) * np.sin(math.pi * np.minimum(1, seconds(slide) / slide)) ** 0.8
    return room(layers((0, 0.3, ring(0.3, 1100, STEEL, 0.12, 2)), (0.02, 0.5, hiss), (0.46, 1.1, knock(540, 14, 0.03, 0.5)), (0.462, 0.4, ring(0.12, 1900, STEEL, 0.03, 15))))


def fall(seed):
    return layers((0, 0.6, cloth(0.3, seed)), (0.1, 1.2, thud(0.35, 85, 0.5, 0.07)), (0.1, 0.8, earth(seed)), (0.24, 0.7, thud(0.3, 70, 0.5, 0.05)),
                  (0.24, 0.8, earth(seed + 1)), (0.3, 0.6, grains(0.3, 60, seed, 900, 4500, lambda s: s ** 2, 0.0014)), (0.27, 0.35, cloth(0.28, seed + 5)))


def ground(seed, heavy):
    """A blade misses and strikes the ground. A point digs into the earth; a great sword throws up lumps of it."""
    if not heavy:
        return layers((0, 1.0, thud(0.14, 130, 0.55, 0.03)), (0, 0.7, earth(seed)), (0.006, 0.5, grains(0.1, 60, seed + 1, 900, 4800, lambda s: s ** 2, 0.0014)))
    return room(layers((0, 1.1, thud(0.45, 95, 0.5, 0.08)), (0, 1.0, thud(0.25, 230, 0.6, 0.05)), (0, 0.5, noise(0.06, seed, 250, 2400) * fade(0.06, 0.001, 0.014)), (0.002, 0.9, earth(seed + 1, 1.3)),
                       (0, 0.35, ring(0.3, 540, STEEL, 0.06, seed)), (0.03, 0.8, grains(0.4, 130, seed + 2, 600, 3800, lambda s: s ** 1.6, 0.0018))), 0.3, 0.10)


def locked(seed):
    """Two blades are pressed against each other and grind; loops without a gap."""
    length = 2.0
    t = seconds(length)
    press = 0.55 + 0.45 * np.abs(noise(length, seed, 1.5, 7))
    grind = noise(length, seed + 1, 2600, 7800) * (0.55 + 0.45 * np.sin(math.tau * 60 * t + 5 * np.sin(math.tau * t))) * press
    tone = sum(np.sin(math.tau * round(f * length) / length * t + f) * s for f, s in ((1190, 0.5), (2725, 1), (3310, 0.6), (5210, 0.5)))
    return grind + 0.5 * tone * press ** 2 * (0.6 + 0.4 * noise(length, seed + 2, 20, 60))


def wind():
    """Gusts of wind in the trees, 12 seconds; loops without a gap."""
    length = 12.0
    t = seconds(length)
    gust = lambda *waves: 0.5 + 0.5 * sum(s * np.sin(math.tau * n * t / length + p) for n, s, p in waves)
    return (noise(length, 1, 60, 420, -0.7) * gust((1, 0.5, 0), (3, 0.3, 2)) + 0.55 * noise(length, 2, 350, 1400, -0.4) * gust((1, 0.6, 5.9), (4, 0.3, 1)) ** 1.5
            + 0.16 * noise(length, 3, 2200, 7000) * gust((1, 0.6, 5.6), (5, 0.35, 4)) ** 2.5)


def whistle(notes, length):
    """A whistling bird. `notes` are (second, pitch, strength), with gradual changes between them."""
    pitch = np.exp(np.interp(seconds(length), [n[0] for n in notes], [math.log(n[1]) for n in notes]))
    strength = np.interp(seconds(length), [n[0] for n in notes], [n[2] for n in notes])
    turn = math.tau * np.cumsum(pitch) / RATE
    return (np.sin(turn) + 0.07 * np.sin(2 * turn)) * strength ** 1.5


def birds():
    """Birds before sunrise, 24 seconds: a bush warbler, another one that answers from far away, and tits in the pines."""
    warbler = whistle([(0, 1480, 0), (0.15, 1500, 0.3), (0.95, 1510, 0.9), (1.02, 1500, 0), (1.06, 2300, 0), (1.1, 3300, 1), (1.17, 2500, 0.7), (1.2, 2500, 0),
                       (1.23, 4200, 0.9), (1.31, 2700, 0.8), (1.34, 2300, 0.1), (1.37, 1900, 0.9), (1.5, 3500, 0.8), (1.56, 3200, 0)], 1.6)
    far = whistle([(0, 1320, 0), (0.2, 1340, 0.3), (1.1, 1350, 0.9), (1.16, 1350, 0), (1.2, 2100, 0), (1.25, 3000, 1), (1.33, 2200, 0.6), (1.36, 2200, 0),
                   (1.4, 3900, 0.9), (1.5, 2500, 0.8), (1.66, 3000, 0)], 1.7)
    tit = whistle([(0, 4600, 0), (0.02, 5200, 1), (0.09, 4300, 0.8), (0.11, 4300, 0), (0.13, 6100, 0), (0.15, 6300, 0.8), (0.22, 5600, 0.6), (0.25, 5600, 0)], 0.26)
    parts = [(0, 0.0, np.zeros(24 * RATE)), (1.4, 0.8, room(warbler, 1.1, 0.5)), (13.3, 0.75, room(warbler, 1.1, 0.5)), (6.6, 0.28, room(far, 1.5, 0.9)), (18.2, 0.3, room(far, 1.5, 0.9))]
    rnd = np.random.default_rng(4)
    for start in (4.2, 9.5, 10.9, 16.4, 21.2):
        parts += [(start + 0.31 * k, 0.16 * rnd.uniform(0.6, 1), room(tit, 0.8, 0.5)) for k in range(rnd.integers(2, 5))]
    return layers(*parts)[:24 * RATE]


def evening():
    """A street in the evening, 24 seconds: crickets, wooden clogs, a wind chime, and a distant temple bell.

    The bell is an A, which fits the music of the town.
    """
    length, rnd, parts = 24, np.random.default_rng(12), []
    for pitch, strength, pulse, seed in ((3900, 0.20, 22, 1), (4350, 0.13, 26, 2), (3500, 0.10, 18, 3)):
        # Each cricket sings for some seconds and rests. All tones consist of a whole number of waves, so that the sound
        # loops without a gap.
        t = seconds(length)
        song = np.clip(np.sin(math.tau * (2 + seed) * t / length + seed * 1.7) * 2.4 + 0.6, 0, 1)
        trill = (0.5 + 0.5 * np.sin(math.tau * round(pulse * length) * t / length)) ** 3
        parts.append((0, strength, np.sin(math.tau * round(pitch * length) * t / length) * song * trill))
    for start, pace, steps in ((2.2, 0.43, 9), (14.6, 0.5, 7)):
        for k in range(steps):
            near = math.sin(math.pi * (k + 0.7) / (steps + 0.4))
            parts.append((start + pace * k + rnd.uniform(-0.015, 0.015), 0.22 * near, room(knock((620, 540)[k % 2], 180 + k, 0.03, 0.2), 0.7, 0.7)))
    for start, pitch in ((7.3, 2350), (7.75, 2350), (8.4, 2620), (19.8, 2350), (20.5, 2620)):
        parts.append((start, 0.10, room(ring(1.4, pitch, BELL, 0.55, 7), 0.5, 0.3)))
    parts.append((10.6, 0.30, room(ring(6.0, 110, BELL, 2.6, 3, 0.002), 1.6, 1.2)))
    return layers(*parts)[:length * RATE]


def water():
    """Water runs from a bamboo pipe into a stone basin, in a thin stream; loops without a gap."""
    length, rnd = 6.0, np.random.default_rng(21)
    x = 0.5 * noise(length, 22, 700, 3800, -0.2) * (0.8 + 0.2 * np.sin(math.tau * 9 * seconds(length) / length))
    for _ in range(150):
        # Drops: short tones that rise, as air bubbles do when they close.
        long, pitch = rnd.uniform(0.02, 0.06), rnd.uniform(500, 1900)
        t = seconds(long)
        drop = np.sin(math.tau * (pitch * t + pitch * 4 * t ** 2)) * np.exp(-t / (long / 4)) * rnd.uniform(0.5, 2.4)
        at = rnd.integers(0, len(x) - len(drop))
        x[at:at + len(drop)] += drop
    return x


def applause():
    """Thirty people clap, and stop one after the other."""
    rnd, parts = np.random.default_rng(8), []
    claps = [room(noise(0.03, k, 700 + 120 * k, 3200 + 300 * k) * fade(0.03, 0.0008, 0.006), 0.12, 0.3, k) for k in range(8)]
    for person in range(30):
        at, pace, near = rnd.uniform(0, 0.35), rnd.uniform(0.17, 0.25), rnd.uniform(0.25, 1)
        stop = rnd.uniform(1.5, 2.7)
        while at < stop:
            parts.append((at, near * min(1, 0.4 + at) * min(1, (2.9 - at) / 1.2) * rnd.uniform(0.7, 1), claps[rnd.integers(8)]))
            at += pace * rnd.uniform(0.93, 1.07)
    # It begins with two strokes of wooden clappers, as in a theatre.
    return layers((0, 2.2, knock(1250, 1, 0.06, 0.1)), (0.22, 2.4, knock(1250, 2, 0.06, 0.1)), *[(0.3 + a, s, x) for a, s, x in parts])


def defeat():
    """One stroke of a temple bell, and a long sigh of air. The bell is a D, which fits the music after a defeat."""
    return room(layers((0, 2.4, ring(3.2, 147, BELL, 1.3, 3, 0.0025)), (0, 0.7, thud(0.3, 80, 0.7, 0.08)), (0.0, 0.12, noise(0.04, 3, 500, 3000) * fade(0.04, 0.001, 0.01)),
                       (0.5, 0.25, swept(noise(1.8, 5), curve(1.8, (0, 900), (1.8, 240)), 0.3) * np.sin(math.pi * seconds(1.8) / 1.8) ** 2)), 0.8, 0.2)


def walk():
    """Four steps, half a second apart."""
    return layers(*[(0.48 * k, 1 - 0.12 * (k % 2), earth(40 + k)) for k in range(4)])


def leaf(seed, lift=1.0):
    """A page of soft paper is turned and settles on the others."""
    return layers((0, 0.7, cloth(0.26, seed, 1400, 6500)), (0.02, 0.8, grains(0.24, 90, seed + 1, 1800, 7500, lambda s: s ** lift, 0.0012)),
                  (0.24, 0.35, cloth(0.12, seed + 2, 700, 3000)), (0.25, 0.5, thud(0.1, 210, 0.7, 0.018)))


# Baked clay has no clear pitch and stops ringing at once.
CLAY = [(1, 1), (1.71, 0.8), (2.43, 0.7), (3.9, 0.5), (5.3, 0.3)]


def fire_pot():
    """A clay pot breaks on the ground, and the powder in it begins to burn."""
    long = 1.5
    # The fire grows with a soft roar and dies down again. It flickers as flames do.
    flutter = 0.6 + 0.4 * np.abs(noise(long, 202, 3, 16))
    roar = swept(noise(long, 203), curve(long, (0, 260), (0.16, 950), (0.5, 560), (long, 280)), 0.9) * flutter
    shards = [(0.02 + 0.035 * k + 0.004 * k ** 2, 1.5 / (1 + 0.35 * k), ring(0.12, (1750, 2300, 1480, 2750, 2050, 3100)[k], CLAY, 0.018, 204 + k, 0.02)) for k in range(6)]
    return room(layers((0, 0.5, thud(0.16, 170, 0.5, 0.03)), (0, 0.7, noise(0.06, 201, 1500, 8000) * fade(0.06, 0.0005, 0.012)), (0, 1.9, ring(0.2, 1240, CLAY, 0.035, 200, 0.02)), *shards,
                       (0.05, 1.0, roar * np.minimum(1, seconds(long) / 0.1) * np.exp(-seconds(long) / 0.45)), (0.06, 0.35, thud(0.5, 75, 0.6, 0.14)),
                       (0.15, 0.5, grains(1.3, 70, 210, 1200, 5200, lambda s: s ** 1.5, 0.0012))), 0.3, 0.12)


def creak(length, slow, fast, pitch, seed, ease=0.8):
    """Wood creaks: it sticks and slips, most often in the middle of the movement."""
    t = seconds(length)
    way = np.sin(math.pi * t / length) ** ease
    wander = 1 + 0.16 * noise(length, seed, 0.6, 3.5)
    turn = np.cumsum((slow + (fast - slow) * way) * wander) / RATE
    # A short knock for each slip.
    slip = np.diff(np.floor(turn), prepend=0) * (0.55 + 0.45 * np.abs(noise(length, seed + 1, 4, 30)))
    body = sum(s * ring(0.09, pitch * ratio, [(1, 1)], 0.014 / ratio ** 0.3, seed + k, 0.01) for k, (ratio, s) in enumerate(((1, 1), (1.62, 0.8), (2.71, 0.6), (4.1, 0.3))))
    size = len(t) + len(body)
    return np.fft.irfft(np.fft.rfft(slip, size) * np.fft.rfft(body - np.mean(body), size), size)[:len(t)] * way ** 0.6


def gate():
    """The bar of the temple gate is lifted, and two heavy doors open within three seconds."""
    long = 3.2
    weight = noise(long, 221, 45, 240, -0.5) * np.sin(math.pi * seconds(long) / long) ** 1.2
    return room(layers((0, 1.4, knock(210, 220, 0.06, 1.4)), (0.05, 0.22, weight), (0.1, 1.6, creak(long - 0.1, 16, 74, 330, 222)), (0.25, 0.8, creak(long - 0.5, 11, 58, 470, 226)),
                       (3.1, 0.8, knock(170, 230, 0.05, 1.5)), (3.22, 0.35, knock(185, 231, 0.05, 1.2))), 0.7, 0.25)


def lid(opens):
    """The lid of a wooden chest opens or closes, which takes half a second."""
    if opens:
        return room(layers((0, 0.7, knock(760, 240, 0.02, 0.3)), (0.03, 1.2, creak(0.42, 26, 96, 620, 241)), (0.42, 0.5, knock(340, 244, 0.04, 0.8))), 0.25, 0.12)
    return room(layers((0, 0.8, creak(0.4, 30, 80, 560, 246)), (0.4, 1.5, knock(270, 248, 0.05, 1.3)), (0.43, 0.25, ring(0.12, 1500, STEEL, 0.03, 249))), 0.25, 0.12)


def numbered(name, count, make, level, use):
    return {f"{name}{k}": ((lambda k=k: make(k)), level, use) for k in range(1, count + 1)}


# name: (function that makes the sound, loudness in decibels, what it is for)
SOUNDS = {
    **numbered("KazeKirisound", 2, lambda k: swing(0.24 + 0.05 * k, 700, 4200 - 500 * k, 10 * k, 0.5, 0.8, nearest=0.04), SWING, "\"KazeKiri\": a fast blade cuts the wind"),
    **numbered("Bunsound", 3, lambda k: swing(0.28 + 0.05 * k, 320, 1900 - 280 * k, 20 + k, 0.7, nearest=0.055), SWING, "\"Bun\": a sword is swung"),
    **numbered("Guardsound", 2, lambda k: clash((760, 905)[k - 1], 0.8, 30 + k, 0.1 * k, 1.0), HIT, "\"Guard\": a blade is caught"),
    **numbered("WoodGuardsound", 3, lambda k: knock((520, 610, 455)[k - 1], 34 + k), HIT, "\"Guard\" with wooden swords"),
    **numbered("Damagesound", 2, lambda k: cut(40 + k), HIT, "\"Damage\": a cut that lands"),
    **numbered("WoodDamagesound", 2, lambda k: layers((0, 1, knock(300 + 60 * k, 44 + k, 0.03, 1.6)), (0.005, 0.8, thud(0.25, 110, 0.5, 0.06))), HIT, "\"Damage\" with wooden swords"),
    "Battousound1": (draw, SWING + 2, "\"Battou\": a sword is drawn"),
    "Noutousound1": (sheathe, SWING, "a sword goes back into its sheath"),
    **numbered("Dodgesound", 2, lambda k: layers((0, 1, cloth(0.3, 50 + k)), (0.03, 0.5, swing(0.26, 260, 900, 52 + k)), (0.2, 0.25, earth(54 + k))), CLOTH + 2, "\"Dodge\": a fighter gets out of the blade's way"),
    **numbered("Daigirisound", 2, lambda k: swing(0.32, 160, 1600 - 100 * k, 60 + k, 0.7, nearest=0.04), SWING + 2, "\"Daigiri\": the great cut is swung"),
    **numbered("WoodDaigirisound", 2, lambda k: swing(0.32, 160, 1300 - 100 * k, 70 + k, 0.7, nearest=0.04), SWING + 2, "\"Daigiri\" with wooden swords"),
    **numbered("GreatHit", 2, lambda k: layers((0, 1.3, cut(62 + k, 1.7)), (0, 0.5, clash(640 + 50 * k, 0.9, 64 + k))), HIT + 1, "the great cut lands"),
    **numbered("WoodGreatHit", 2, lambda k: knock(270 + 40 * k, 72 + k, 0.06, 2), HIT + 1, "the great cut lands, with wooden swords"),
    "Kicksound1": (lambda: layers((0, 1, cloth(0.2, 76)), (0.02, 0.5, swing(0.2, 240, 800, 78))), CLOTH + 2, "\"Kick\": a leg kicks"),
    "KickHit": (lambda: layers((0, 1.3, thud(0.25, 130, 0.4, 0.05)), (0, 0.3, noise(0.05, 77, 300, 2200) * fade(0.05, 0.002, 0.012))), HIT - 2, "a kick lands"),
    **numbered("Kakesound", 3, lambda k: clash((1080, 1240, 1390)[k - 1], 0.45, 80 + k, 0.0, 0.2), HIT - 3, "\"Kake\": the light touch of two blades; also the dojo's"),
    **numbered("WoodKakesound", 2, lambda k: knock(700 + 110 * k, 84 + k, 0.035, 0.3), HIT - 3, "\"Kake\" with wooden swords"),
    **numbered("Clothsound", 4, lambda k: cloth(0.2 + 0.04 * k, 90 + k, 480 + 40 * k, 4200), WARNING, "\"Cloth\": sleeves and trousers"),
    **numbered("Atk", 2, lambda k: shout(("e", "i")[k - 1] + "a", 0.24 + 0.04 * k, 205 + 18 * k, 95 + k), VOICE, "\"Shixtu\": the cry of a quick cut"),
    **{f"Atk{k + 2}": ((lambda k=k: shout(("ia", "ea", "oa", "eo")[k - 1], 0.46 + 0.05 * k, (190, 172, 205, 160)[k - 1], 98 + k)), VOICE + 1, "\"Heaxtu\": the cry of a heavy cut") for k in range(1, 5)},
    "SideStep": (lambda: layers((0, 0.8, earth(110)), (0.01, 0.7, grains(0.2, 90, 111, 1000, 5000, lambda s: s, 0.0014)), (0, 0.5, cloth(0.26, 112)), (0.17, 0.7, earth(113))), STEP + 2, "\"SideStep\""),
    **numbered("Zubasound", 2, lambda k: layers((0, 0.5, swing(0.16, 900, 3600, 120 + k)), (0.07, 1.2, cut(122 + k, 1.2))), HIT, "the dojo's cut"),
    **numbered("DieZubasound", 2, lambda k: room(layers((0, 0.5, swing(0.2, 700, 3800, 124 + k)), (0.1, 1.3, cut(126 + k, 2.0)), (0.11, 0.5, ring(1.1, 820 + 60 * k, STEEL, 0.6, k))), 0.6, 0.2), HIT + 1, "the dojo's last cut"),
    "TsubaseriSound1": (lambda: locked(131), SWING, "two swords locked, grinding; loops"),
    **numbered("StepEarth", 4, lambda k: earth(140 + k), STEP, "a step on earth"),
    **numbered("StepWood", 4, lambda k: floor(150 + k, (170, 186, 158, 179)[k - 1]), STEP, "a step on boards"),
    **numbered("StepSnow", 4, lambda k: snow(190 + 3 * k), STEP - 2, "a step in the snow"),
    **numbered("Fall", 2, lambda k: fall(160 + 7 * k), HIT - 4, "a body falls"),
    **numbered("Ground", 2, lambda k: ground(260 + 5 * k, heavy=False), HIT - 6, "a blade that misses strikes the ground"),
    **numbered("GreatGround", 2, lambda k: ground(280 + 5 * k, heavy=True), HIT - 1, "a great sword that misses strikes the ground"),
    "walk": (walk, STEP, "someone walks: four steps"),
    "click": (lambda: knock(1150, 170, 0.022, 0.1), BUTTON, "a button is pressed"),
    "push": (lambda: layers((0, 1.1, thud(0.3, 150, 0.75, 0.07)), (0, 0.6, knock(330, 171, 0.03, 0.4)), (0, 0.15, cloth(0.18, 172, 900, 3000))), BUTTON + 1, "a panel slides in"),
    "BookOpen": (lambda: leaf(180), BUTTON, "the travel journal is opened"),
    "BookClose": (lambda: layers((0, 0.6, leaf(184, 0.5)), (0.27, 1.2, thud(0.2, 130, 0.6, 0.035))), BUTTON, "the travel journal is closed"),
    "FirePot": (fire_pot, HIT - 1, "a fire pot breaks and burns"),
    "GateOpen": (gate, SWING, "the temple's gate swings open"),
    "ChestOpen": (lambda: lid(True), BUTTON, "a chest is opened"),
    "ChestClose": (lambda: lid(False), BUTTON, "a chest is closed"),
    "applaud": (applause, HIT, "a stage is cleared"),
    "gamelose": (defeat, HIT - 7, "a stage is lost"),
    "wind": (wind, AIR + 2, "wind in the trees; loops"),
    "birds": (birds, AIR + 6, "birds before sunrise; loops"),
    "evening": (evening, AIR + 7, "a street in the evening; loops"),
    "water": (water, AIR + 4, "water runs into a stone basin; loops"),
}
LOOPS = ("TsubaseriSound1", "wind", "birds", "evening", "water")
LONG = ("wind", "birds", "evening", "water", "applaud", "gamelose", "GateOpen")


def main():
    for name in sys.argv[1:] or SOUNDS:
        make, level, _ = SOUNDS[name]
        x = finished(make(), level, name in LOOPS)
        write(OUT / f"{name}.{'ogg' if name in LONG else 'wav'}", x)
        print(f"{name:18}{len(x) / RATE:6.2f} s  peak {np.abs(x).max():.2f}  loudness {loudness(x):6.1f}")
    lines = ["# Sounds", "", "The game's code loads them by these names, without the ending. `art/sounds/build.py` makes them, and `art/music` those that begin with `bg`.", "",
             "| File | Use |", "|---|---|", "| bgmusic.ogg | the quiet piece of the menus; loops |",
             "| bgfight.ogg | the fast piece of the fights; loops |", "| bgtown.ogg | an evening in the post town; loops |"]
    lines += [f"| {name}.{'ogg' if name in LONG else 'wav'} | {use} |" for name, (_, _, use) in SOUNDS.items()]
    (OUT / "README.md").write_text("\n".join(lines) + "\n")


if __name__ == "__main__":
    main()
