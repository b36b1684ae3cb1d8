"""Draws the pictures of the user interface. Needs python3-pil and python3-numpy.

art/build pictures, or: python3 art/pictures/build.py [NAME ...]
"""
import math
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFont

sys.path.insert(0, str(Path(__file__).parent))
from brush import Sheet, arc, bent, palette, smooth_noise
from landscape import WAYS, pages, way
from things import THINGS

OUT = Path(__file__).parents[2] / "content/Pictures"


def paper():
    """Handmade paper with long fibres. It repeats in both directions."""
    size = (512, 512)
    tone = np.array(palette.srgb("paper"))
    cloud = smooth_noise(size, (6, 6), 1) - 0.5 + 0.6 * (smooth_noise(size, (40, 40), 2) - 0.5) + 0.5 * (smooth_noise(size, (170, 170), 3) - 0.5)
    fibres = np.zeros(size)
    rnd = np.random.default_rng(4)
    for _ in range(420):
        x, y, turn, bend = rnd.uniform(0, 512), rnd.uniform(0, 512), rnd.uniform(0, math.tau), rnd.normal(0, 0.03)
        for _ in range(rnd.integers(20, 90)):
            fibres[int(y) % 512, int(x) % 512] += rnd.choice([0.5, 0.8])
            x, y, turn = x + math.cos(turn), y + math.sin(turn), turn + bend
    light = 1 + 0.05 * cloud + 0.035 * np.minimum(fibres, 1.4)
    picture = np.clip(tone * light[:, :, None], 0, 1)
    return Image.fromarray((picture * 255).astype("u1"))


def brush_wide(seed=3):
    """One broad stroke from left to right."""
    sheet = Sheet(1024, 192, seed)
    sheet.stroke(bent((0.18, 0.52), (1.5, 0.46), (3.6, 0.54), (5.15, 0.47)), 0.72, "tint", 0.78, lambda t: (1 - 0.3 * math.exp(-25 * t)) * (1 - 0.12 * t))
    return sheet


def brush_line():
    """A thin stroke that is thicker in the middle, for underlines and dividers."""
    sheet = Sheet(1024, 64, 8)
    sheet.stroke(bent((0.3, 0.55), (4.5, 0.44), (10, 0.56), (15.6, 0.48)), 0.5, "tint", 0.62, lambda t: 0.35 + 0.65 * math.sin(math.pi * min(1, t * 1.15 + 0.08)) ** 0.7)
    return sheet


def groove():
    """A stroke of ink, along which a seal slides in the settings."""
    sheet = Sheet(1024, 96, 9)
    sheet.stroke(bent((0.1, 0.52), (3, 0.46), (7, 0.54), (10.5, 0.49)), 0.3, "ink", 0.5, lambda t: 1 - 0.25 * t)
    return sheet


def splash():
    """A splash of ink, behind scores and hits."""
    sheet = Sheet(256, seed=5)
    rnd = sheet.chance
    outline = []
    for i in range(160):
        a = math.tau * i / 160
        spike = max(0, math.sin(a * 7 + 1)) ** 6 * 0.12 + max(0, math.sin(a * 11 + 2)) ** 8 * 0.10
        r = 0.25 + spike + 0.015 * math.sin(a * 3)
        outline.append((0.5 + r * math.cos(a), 0.5 + r * math.sin(a)))
    sheet.shape(outline, "tint", 0.008)
    for _ in range(26):
        a, r, s = rnd.random() * math.tau, rnd.uniform(0.34, 0.47), rnd.uniform(0.004, 0.018)
        sheet.shape(arc((0.5 + r * math.cos(a), 0.5 + r * math.sin(a)), s, 0, 360, 16), "tint", 0.002)
    return sheet


def circle(sheet, colour="ink", dry=0.75, width=0.085, radius=0.4):
    """Draws a ring with a single stroke, which doesn't quite close it."""
    sheet.stroke(arc((0.5, 0.5), radius, 115, 455, 120), width, colour, dry, lambda t: 0.45 + 0.75 * math.sin(math.pi * min(1, t * 0.9 + 0.12)) ** 0.8)


def ring():
    sheet = Sheet(256, seed=12)
    circle(sheet, "tint", 0.6, 0.06, 0.43)
    return sheet


def ends():
    """White, and transparent towards the left and right end."""
    across = np.clip(np.minimum(np.arange(560) + 0.5, 559.5 - np.arange(560)) / 44, 0, 1)
    picture = np.full((4, 560, 4), 255, "u1")
    picture[:, :, 3] = across * across * (3 - 2 * across) * 255
    return Image.fromarray(picture)


def star(won):
    """A maple leaf in a ring, coloured if the star has been won."""
    sheet = Sheet(256, seed=11)
    circle(sheet, "ink" if won else "ash", 0.75 if won else 1.05)
    if won:
        maple(sheet, 0.72)
    else:
        maple(sheet, 0.62, "paper_shade", "ash")
    return sheet


def emblem(seal=True):
    """The school's crest: three blades that whirl round a point. With `seal`, it lies on a red seal."""
    sheet = Sheet(512, seed=21)
    if seal:
        sheet.shape(arc((0.5, 0.5), 0.47, 0, 360, 120), "vermilion", 0.006, 0.07)
    tone = "paper" if seal else "ink"
    sheet.shape(arc((0.5, 0.5), 0.42, 0, 360, 120), tone, 0.004, 0.08, [arc((0.5, 0.5), 0.385, 0, 360, 120)])
    for k in range(3):
        turn = math.radians(120 * k)

        def place(r, a):
            return 0.5 + r * math.cos(a + turn), 0.5 + r * math.sin(a + turn)
        # Each blade leads from the hilt near the middle to the tip near the ring. Its back is the outer curve.
        back = [place(0.085 + 0.27 * t ** 0.75, 2.3 * t) for t in np.linspace(0, 1, 40)]
        edge = [place(0.085 + 0.27 * t ** 0.75 - 0.105 * math.sin(math.pi * (1 - t) ** 0.6) ** 0.8 * (0.65 + 0.35 * t), 2.3 * t + 0.1 * (1 - t)) for t in np.linspace(1, 0, 40)]
        sheet.shape(back + edge, tone, 0.003, 0.04)
    sheet.shape(arc((0.5, 0.5), 0.043, 0, 360, 40), tone, 0.003)
    return sheet


def lock():
    sheet = Sheet(256, seed=31)
    sheet.stroke([(0.33, 0.5), (0.33, 0.36), *arc((0.5, 0.36), 0.17, 180, 360, 30), (0.67, 0.36), (0.67, 0.5)], 0.085, "ink", 0.3)
    sheet.shape([(0.2, 0.46), (0.8, 0.455), (0.785, 0.86), (0.215, 0.865)], "ink", 0.014, 0.05)
    sheet.shape([*arc((0.5, 0.61), 0.055, 120, 420, 24), (0.535, 0.76), (0.465, 0.76)], "ochre", 0.005)
    return sheet


def arrow(turn):
    """An arrowhead of two strokes. It points to the right and is turned clockwise by `turn`, in radians."""
    sheet = Sheet(256, seed=41)
    spun = lambda points: [(0.5 + (x - 0.5) * math.cos(turn) - (y - 0.5) * math.sin(turn), 0.5 + (x - 0.5) * math.sin(turn) + (y - 0.5) * math.cos(turn)) for x, y in points]
    sheet.stroke(spun(bent((0.34, 0.16), (0.55, 0.34), (0.73, 0.5))), 0.15, "ink", 0.3, lambda t: 0.55 + 0.5 * t)
    sheet.stroke(spun(bent((0.75, 0.47), (0.56, 0.67), (0.33, 0.85))), 0.15, "ink", 0.75, lambda t: 1.05 - 0.65 * t)
    return sheet


def back():
    """An arrow that turns back."""
    sheet = Sheet(256, seed=43)
    sheet.stroke([(0.25, 0.38), (0.55, 0.37), *arc((0.58, 0.57), 0.2, -90, 90, 40), (0.34, 0.78)], 0.115, "ink", 0.6, lambda t: 1 - 0.35 * t)
    sheet.shape([(0.1, 0.385), (0.37, 0.17), (0.335, 0.38), (0.375, 0.6)], "ink", 0.012, 0.08)
    return sheet


def pointer_talk():
    """The mouse pointer over a person who can be spoken to: a paper arrow with a drop of vermilion."""
    sheet = Sheet(44, seed=45)
    tip = lambda size, x=0.08, y=0.08: [(x, y), (x, y + 0.72 * size), (x + 0.17 * size, y + 0.56 * size), (x + 0.51 * size, y + 0.51 * size)]
    sheet.shape(tip(1), "ink", 0)
    sheet.shape(tip(0.72, 0.135, 0.2), "paper", 0)
    sheet.shape(arc((0.72, 0.68), 0.2, 0, 360, 30), "ink", 0)
    sheet.shape(arc((0.72, 0.68), 0.145, 0, 360, 30), "vermilion", 0)
    return sheet


def slash(sheet):
    sheet.stroke(bent((0.85, 0.12), (0.5, 0.48), (0.13, 0.88)), 0.1, "vermilion", 0.55, lambda t: 1.1 - 0.6 * t)


def sound(on):
    sheet = Sheet(256, seed=51)
    sheet.shape([(0.12, 0.38), (0.27, 0.37), (0.49, 0.18), (0.5, 0.83), (0.28, 0.64), (0.12, 0.63)], "ink", 0.014, 0.05)
    if on:
        for r, w in ((0.16, 0.065), (0.29, 0.075)):
            sheet.stroke(arc((0.5, 0.5), r + 0.05, -48, 48, 40), w, "ink", 0.45, lambda t: 0.5 + 0.6 * math.sin(math.pi * t))
    else:
        slash(sheet)
    return sheet


def music(on):
    sheet = Sheet(256, seed=61)
    for x, y in ((0.27, 0.76), (0.69, 0.68)):
        sheet.shape([(x + 0.125 * math.cos(a) * 1.05 - 0.03 * math.sin(a), y + 0.085 * math.sin(a) - 0.045 * math.cos(a)) for a in (math.tau * i / 40 for i in range(40))], "ink", 0.008, 0.06)
    sheet.stroke([(0.37, 0.76), (0.375, 0.27)], 0.055, "ink", 0.2)
    sheet.stroke([(0.79, 0.68), (0.795, 0.19)], 0.055, "ink", 0.2)
    sheet.stroke(bent((0.355, 0.29), (0.58, 0.21), (0.815, 0.2)), 0.13, "ink", 0.35)
    if not on:
        slash(sheet)
    return sheet


def petal():
    sheet = Sheet(64, seed=71)
    sheet.shape([*bent((0.5, 0.94), (0.2, 0.6), (0.18, 0.3), (0.36, 0.08)), (0.5, 0.2), *bent((0.64, 0.08), (0.82, 0.3), (0.8, 0.6), (0.5, 0.94))], "petal", 0.01)
    return sheet


def bamboo_leaf():
    sheet = Sheet(64, seed=72)
    sheet.shape([*bent((0.08, 0.62), (0.4, 0.38), (0.96, 0.4)), *bent((0.96, 0.4), (0.5, 0.62), (0.08, 0.62))], "moss", 0.006)
    return sheet


def maple(sheet, size=1, colour="vermilion", vein="vermilion_deep"):
    """Draws a maple leaf in the middle of the sheet. Its longest lobe points up, and its stalk lies between the two
    shortest ones.
    """
    outline, ribs = [], []

    def scaled(x, y):
        return 0.5 + size * (x - 0.5), 0.5 + size * (y - 0.5)

    middle = (0.50, 0.60)

    def at(degrees, reach):
        return scaled(middle[0] + reach * math.sin(math.radians(degrees)), middle[1] - reach * math.cos(math.radians(degrees)))

    # The lobes: direction, length, and direction of the next notch. Directions are in degrees, clockwise from the top.
    lobes = ((-122, 0.25, -104), (-80, 0.40, -62), (-40, 0.50, -21), (4, 0.55, 27), (46, 0.50, 68), (86, 0.40, 110), (128, 0.25, 180))
    before = -180
    for way, reach, after in lobes:
        deep = 0.215 if abs(after) < 180 else 0.03
        start = 0.03 if before == -180 else 0.215
        outline += [*bent(at(before, start), at(way - 14, reach * 0.60), at(way, reach), count=16), *bent(at(way, reach), at(way + 14, reach * 0.60), at(after, deep), count=16)]
        ribs.append(at(way * 0.98, reach * 0.84))
        before = after
    sheet.shape(outline, colour, 0.004)
    for tip in ribs:
        sheet.stroke([scaled(*middle), tip], 0.016 * size, vein, 0.2, lambda t: 1 - 0.75 * t)
    sheet.stroke(bent(scaled(*middle), scaled(0.485, 0.78), scaled(0.44, 0.95)), 0.034 * size, vein, 0.1, lambda t: 0.7 + 0.5 * t)


def leaf():
    """Larger than the other leaves, since it also serves as the button of the great cut."""
    sheet = Sheet(256, seed=73)
    maple(sheet)
    return sheet


def flake():
    sheet = Sheet(32, seed=75)
    sheet.shape(arc((0.5, 0.5), 0.36, 0, 360, 20), "white", 0.05)
    return sheet


def spark():
    """A short bright spark, for the moment at which blades meet."""
    sheet = Sheet(64, seed=77)
    sheet.shape([(0.5, 0.02), (0.57, 0.43), (0.9, 0.5), (0.57, 0.57), (0.5, 0.98), (0.43, 0.57), (0.1, 0.5), (0.43, 0.43)], "straw", 0.008)
    sheet.shape([(0.5, 0.22), (0.54, 0.46), (0.7, 0.5), (0.54, 0.54), (0.5, 0.78), (0.46, 0.54), (0.3, 0.5), (0.46, 0.46)], "white", 0.006)
    return sheet


def flame():
    """A flame in three flat colours, like a print from three blocks."""
    sheet = Sheet(128, seed=83)
    tongue = lambda x, y, wide, high: [*bent((x, y), (x - 0.62 * wide, y - 0.22 * high), (x - 0.36 * wide, y - 0.5 * high)), *bent((x - 0.36 * wide, y - 0.5 * high), (x - 0.1 * wide, y - 0.72 * high), (x + 0.14 * wide, y - high)),
                                       *bent((x + 0.14 * wide, y - high), (x + 0.2 * wide, y - 0.6 * high), (x + 0.42 * wide, y - 0.42 * high)), *bent((x + 0.42 * wide, y - 0.42 * high), (x + 0.6 * wide, y - 0.18 * high), (x, y))]
    for colour, x, size in ("vermilion", 0.5, 0.92), ("ochre", 0.5, 0.62), ("paper", 0.51, 0.34):
        sheet.shape(tongue(x, 0.95, 0.72 * size, size), colour, 0.008)
    return sheet


def dust():
    """A low bank of dust, whose crest has round bumps of different sizes."""
    sheet = Sheet(256, seed=84)
    # Each bump: its middle, the height of its middle above the ground, and its radius.
    bumps = ((0.14, -0.008, 0.03), (0.2, 0.006, 0.038), (0.27, 0.032, 0.04), (0.355, 0.046, 0.058), (0.435, 0.036, 0.034), (0.49, 0.018, 0.03),
             (0.56, 0.016, 0.045), (0.64, 0.026, 0.05), (0.715, 0.012, 0.034), (0.775, -0.002, 0.036), (0.85, -0.012, 0.03))
    # Both ends run out flat.
    crest = lambda x: max([0.012 * math.sin(math.pi * x), *(high + math.sqrt(r * r - (x - middle) ** 2) for middle, high, r in bumps if abs(x - middle) < r)])
    sheet.shape([*[(x, 0.55 - crest(x)) for x in np.linspace(0, 1, 400)], *bent((1, 0.55), (0.5, 0.575), (0, 0.55))], "tint", 0.002)
    return sheet


def smoke():
    """A billow of smoke, with a line along the edge of some puffs."""
    sheet = Sheet(256, seed=85)
    sheet.shape(arc((0.5, 0.5), 0.3, 0, 360, 60), "tint", 0.003)
    # Each puff: its direction from the middle, in degrees, and its radius.
    for k, (way, r) in enumerate(((20, 0.19), (78, 0.16), (135, 0.2), (195, 0.16), (250, 0.21), (312, 0.15))):
        middle = (0.5 + 0.26 * math.cos(math.radians(way)), 0.5 + 0.26 * math.sin(math.radians(way)))
        sheet.shape(arc(middle, r, 0, 360, 60), "tint", 0.003)
        if k % 2 == 0:
            sheet.stroke(arc(middle, r * 0.7, way - 110, way + 70, 40), 0.022, "stone", 0.3, lambda t: 1.1 - 0.7 * t)
    return sheet


def language(letter):
    """A character of the language inside a ring."""
    sheet = Sheet(256, seed=81)
    circle(sheet, "ash", 0.9, 0.06)
    font = ImageFont.truetype(str(OUT.parent / "Fonts/Sumi.ttf"), round(0.5 * sheet.unit))
    mask = sheet.blank()
    ImageDraw.Draw(mask).text((0.5 * sheet.unit, 0.5 * sheet.unit), letter, 255, font, "mm")
    sheet.print(mask, "ink")
    return sheet


def blot():
    """A drop of ink that has spread in the paper."""
    sheet = Sheet(128, 128, 93)
    sheet.shape([(0.5 + 0.44 * math.cos(math.tau * k / 24), 0.5 + 0.40 * math.sin(math.tau * k / 24)) for k in range(24)], "white", 0.02, 0.05)
    return sheet


def wash():
    """Ink that fades towards the upper edge, as if it had been wiped off the printing block with a wet brush."""
    share = np.clip(np.arange(64) / 27, 0, 1)[:, None] * np.ones((1, 64))
    return Image.fromarray(np.dstack([np.full((64, 64, 3), 255), share * share * (3 - 2 * share) * 255]).astype("uint8"))


def cell_frame():
    """The frame of a cell on the board: four strokes, each of which begins where the last one ended."""
    sheet = Sheet(256, seed=94)
    corners = [(0.08, 0.075), (0.925, 0.08), (0.92, 0.925), (0.075, 0.92)]
    for k, (start, end) in enumerate(zip(corners, corners[1:] + corners[:1])):
        middle = [(a + b) / 2 + 0.008 * (-1) ** k for a, b in zip(start, end)]
        sheet.stroke(bent(start, middle, end), 0.075, "tint", 0.62, lambda t: 1.15 - 0.45 * t)
    return sheet


def cell_wash():
    """Thin ink over a whole cell of the board."""
    sheet = Sheet(256, seed=95)
    for k in range(9):
        y = 0.1 + k * 0.1
        sheet.stroke(bent((0.07, y + 0.01), (0.5, y - 0.008), (0.93, y + 0.006)), 0.125, "tint", 0.3)
    return sheet


def cell_mud():
    """Wet earth with a few puddles."""
    sheet = Sheet(256, seed=96)
    outline = [(0.5 + (0.4 + 0.035 * math.sin(3 * a + 1) + 0.025 * math.sin(5 * a)) * math.cos(a), 0.5 + (0.38 + 0.04 * math.sin(4 * a)) * math.sin(a))
               for a in (math.tau * k / 80 for k in range(80))]
    sheet.shape(outline, "umber", 0.012, 0.04)
    # The first puddle is large, the second small.
    water, shine = [(0.2, 0.4), (0.3, 0.28), (0.46, 0.27), (0.56, 0.36), (0.64, 0.44), (0.5, 0.5), (0.34, 0.5)], ((0.3, 0.37, 0.46), (0.4, 0.44, 0.54))
    for x, y, size in ((0, 0, 1), (0.38, 0.42, 0.6)):
        place = lambda px, py: (x + size * px, y + size * py)
        sheet.shape(bent(*[place(*p) for p in water], place(*water[0]), count=80), "steel_dark", 0.01)
        for left, py, right in shine:
            sheet.stroke([place(left, py), place(right, py - 0.01)], 0.024, "mist", 0.3)
    return sheet


def cell_embers():
    """Glowing charcoal."""
    sheet = Sheet(256, seed=97)
    sheet.shape([(0.5 + 0.4 * math.cos(a) + 0.03 * math.cos(7 * a), 0.5 + 0.39 * math.sin(a) + 0.03 * math.sin(6 * a)) for a in (math.tau * k / 70 for k in range(70))], "ink", 0.014, 0.1)
    rnd = sheet.chance
    for k in range(26):
        a, r, size = rnd.random() * math.tau, 0.33 * math.sqrt(rnd.random()), rnd.uniform(0.035, 0.065)
        x, y, turn = 0.5 + r * math.cos(a), 0.5 + r * math.sin(a), rnd.random() * 3
        block = lambda s: [(x + s * math.cos(turn + b) * 1.3, y + s * math.sin(turn + b)) for b in (0.4, 2.6, 3.7, 5.6)]
        sheet.shape(block(size), "vermilion" if k % 3 else "vermilion_deep", 0.006)
        if k % 2:
            sheet.shape(block(size * 0.5), "ochre", 0.005)
    return sheet


def cell_herbs():
    """Healing leaves, laid out in a ring on a mat."""
    sheet = Sheet(256, seed=98)
    sheet.shape(arc((0.5, 0.5), 0.42, 0, 360, 80), "paper", 0.01, 0.06)
    sheet.stroke(arc((0.5, 0.5), 0.39, 100, 455, 90), 0.04, "moss", 0.6)
    for k in range(7):
        turn = math.tau * k / 7
        place = lambda r, a: (0.5 + r * math.cos(turn + a), 0.5 + r * math.sin(turn + a))
        sheet.shape([*bent(place(0.08, 0), place(0.2, 0.36), place(0.33, 0.1)), *bent(place(0.33, 0.1), place(0.2, -0.2), place(0.08, 0))], "moss" if k % 2 else "pine", 0.006)
    sheet.shape(arc((0.5, 0.5), 0.05, 0, 360, 24), "vermilion", 0.006)
    return sheet


def eight_cuts():
    """The eight directions of cuts, as strokes round an empty middle."""
    sheet = Sheet(256, 256, 92)
    for k in range(8):
        a = math.tau * k / 8
        way = lambda r: (0.5 + r * math.cos(a), 0.5 + r * math.sin(a))
        sheet.stroke([way(0.14), way(0.46)], 0.09, "vermilion" if k == 3 else "ink", 0.7, lambda t: 1.1 - 0.7 * t)
    return sheet


PICTURES = {
    "paper": (paper, "paper with fibres; repeats"),
    "brush-wide": (brush_wide, "a broad stroke, behind a title or a button; white, to be coloured"),
    "brush-line": (brush_line, "a thin stroke, under a heading; white, to be coloured"),
    "ring": (ring, "round the feet of the person who is acting; white, to be coloured"),
    "groove": (groove, "a stroke on which a seal slides, in the settings"),
    "splash": (splash, "a burst drop, behind a number; white, to be coloured"),
    "emblem": (emblem, "the school's crest as a red seal"),
    "crest": (lambda: emblem(False), "the crest alone, in ink"),
    "star-won": (lambda: star(True), "a star that has been earned: a maple leaf"), "star-open": (lambda: star(False), "a star that hasn't been earned yet"),
    "lock": (lock, "a stage that is not open yet"),
    "arrow-right": (lambda: arrow(0), "next"), "arrow-left": (lambda: arrow(math.pi), "previous"),
    "back": (back, "back to the last screen"),
    "pointer-talk": (pointer_talk, "the mouse pointer over people who can be spoken to"),
    "sound-on": (lambda: sound(True), "sound effects are on"), "sound-off": (lambda: sound(False), "sound effects are off"),
    "music-on": (lambda: music(True), "music is on"), "music-off": (lambda: music(False), "music is off"),
    "petal": (petal, "falls in spring"), "leaf": (leaf, "falls in autumn; also the button of the great cut"), "leaf-green": (bamboo_leaf, "falls in summer"), "flake": (flake, "falls in winter"),
    "eight-cuts": (eight_cuts, "the directions of cuts, in the dojo's help"),
    "blot": (blot, "a round shadow below people, for the lowest quality level; white, to be coloured"),
    "wash": (wash, "darkens the lower edge of the screen in duels; white, to be coloured"),
    "ends": (ends, "a mask that fades things out towards the left and right"),
    "pages": (pages, "the road to the mountain, at the bottom of the pages in the travel journal"),
    "spark": (spark, "a spark where blades meet"), "flame": (flame, "a flame where a fire pot has broken"),
    "dust": (dust, "dust where somebody has leapt; white, to be coloured"), "smoke": (smoke, "smoke above a broken fire pot; white, to be coloured"),
    "cell-frame": (cell_frame, "frames a cell of the board; white, to be coloured"), "cell-wash": (cell_wash, "covers a cell of the board; white, to be coloured"),
    "cell-mud": (cell_mud, "a cell that costs two steps"), "cell-embers": (cell_embers, "a cell that burns"), "cell-herbs": (cell_herbs, "a cell that heals"),
    "language-ja": (lambda: language("あ"), "Japanese"), "language-en": (lambda: language("A"), "English"), "language-zh": (lambda: language("中"), "Chinese"),
    **THINGS,
    **{f"way{stage}.jpg": (lambda parts=parts: way(*parts), f"the way to duel {stage}, as a printed sheet") for stage, parts in enumerate(WAYS, 1)},
}


def main():
    file = lambda name: name if "." in name else f"{name}.png"
    for name in [name.removesuffix(".png") for name in sys.argv[1:]] or PICTURES:
        PICTURES[name][0]().save(OUT / file(name))
    # The program's icon.
    Image.open(OUT / "emblem.png").save(OUT.parents[1] / "src/Game/emblem.ico", sizes=[(n, n) for n in (16, 24, 32, 48, 64, 256)])
    lines = ["# Pictures", "", "Drawn by `art/pictures/build.py` in the game's palette.", "", "| File | Shows |", "|---|---|"]
    (OUT / "README.md").write_text("\n".join(lines + [f"| {file(name)} | {use} |" for name, (_, use) in PICTURES.items()] + [
        "| flat-*.png | people and things for games in 2D, seen from above; `art/pictures/flat.py` makes them from the models |",
        "| portrait-*.jpg | people, for the travel journal; `art/pictures/portraits.sh` takes them in the game |",
        "| stage1.jpg to stage4.jpg | the stages, for the stage selection; `art/pictures/stages.sh` takes them in the game |"]) + "\n")


if __name__ == "__main__":
    main()
