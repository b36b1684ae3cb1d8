"""Landscapes in the style of woodblock prints: flat colours, some of which fade towards one side, and lines on top of them."""
import math
import random

from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

from brush import arc, bent, palette, smooth_noise

# Everything is drawn this many times as large as needed and then reduced, for smooth edges.
FINE = 3
FONT = str(Path(__file__).parents[2] / "content/Fonts/Sumi.ttf")


class Print:
    """A transparent picture. Positions are relative to its height: x from the left, y from 0 at the top to 1 at the bottom."""

    def __init__(self, width, height, seed=1):
        self.size, self.unit, self.chance = (width, height), height * FINE, random.Random(seed)
        self.picture = Image.new("RGBA", (width * FINE, height * FINE))
        self.wide = width / height

    def shape(self, outline, colour, strong=1.0, wavers=True):
        """Draws an area with a slightly uneven edge, as if it had been cut in wood."""
        points = [(x * self.unit, y * self.unit) for x, y in outline]
        left, top = (max(0, int(min(p[k] for p in points)) - 8) for k in (0, 1))
        right, low = (min(self.picture.size[k], int(max(p[k] for p in points)) + 8) for k in (0, 1))
        if right <= left or low <= top:
            return
        mask = Image.new("L", (right - left, low - top))
        ImageDraw.Draw(mask).polygon([(x - left, y - top) for x, y in points], fill=255)
        if wavers:
            soft = np.asarray(mask.filter(ImageFilter.GaussianBlur(3)), float) / 255
            grain = smooth_noise(mask.size, (max(4, mask.size[0] // 16), max(4, mask.size[1] // 16)), self.chance.randrange(999))
            mask = Image.fromarray((np.clip((soft - 0.5 + 0.25 * (grain - 0.5)) * 5 + 0.5, 0, 1) * 255).astype("u1"))
        self._lay(mask, colour, strong, (left, top))

    def line(self, path, width, colour="ink", press=lambda t: 1.0):
        """Draws a line. `press` returns its relative width for positions from 0 to 1."""
        points = np.array(path, float)
        way = np.gradient(points, axis=0)
        aside = np.stack([-way[:, 1], way[:, 0]], axis=1) / np.maximum(np.linalg.norm(way, axis=1), 1e-9)[:, None]
        half = np.array([press(t) for t in np.linspace(0, 1, len(points))])[:, None] * width / 2
        self.shape([*map(tuple, points + aside * half), *map(tuple, (points - aside * half)[::-1])], colour, wavers=False)

    def wipe(self, colour, full, gone, strong=1.0):
        """Draws a band of colour across the whole picture. The colour is strongest at the height `full` and has faded away
        at the height `gone`.
        """
        y = np.arange(self.picture.height) / self.unit
        share = np.clip((gone - y) / (gone - full), 0, 1) * ((y - full) * (y - gone) <= 0)
        mask = np.repeat((share * share * (3 - 2 * share) * 255)[:, None], self.picture.width, 1)
        self._lay(Image.fromarray(mask.astype("u1")), colour, strong, (0, 0))

    def _lay(self, mask, colour, strong, at):
        ink = Image.new("RGBA", mask.size, (*(round(v * 255) for v in palette.srgb(colour)), 0))
        ink.putalpha(mask.point(lambda value: value * strong) if strong < 1 else mask)
        self.picture.alpha_composite(ink, at)

    def save(self, path):
        picture = self.picture.resize(self.size, Image.LANCZOS)
        if str(path).endswith(".jpg"):
            picture.convert("RGB").save(path, quality=88)
        else:
            picture.save(path, optimize=True)


def ridge(sheet, points, colour, line=0.0, foot=1.05):
    """Draws land below a line of hills."""
    top = bent(*points, count=160)
    sheet.shape([*top, (top[-1][0], foot), (top[0][0], foot)], colour)
    if line:
        sheet.line(top, line, press=lambda t: 0.6 + 0.4 * math.sin(t * 17))


def mountain(sheet, x, top, foot, wide, colour="indigo", snow="white", line=0.004):
    """Draws the mountain, with snow that reaches down in tongues."""
    tall = foot - top
    side = lambda way: bent(*((x + way * wide * out, top + tall * down) for out, down in ((0.055, 0), (0.15, 0.19), (0.33, 0.46), (0.60, 0.76), (1, 1))), count=80)
    left, right = side(-1), side(1)
    crown = [(x - wide * 0.02, top + tall * 0.035), (x + wide * 0.015, top + tall * 0.005)]
    sheet.shape([*left[::-1], *crown, *right], colour)
    caps = [[p for p in points if p[1] < top + tall * deep] for points, deep in ((left, 0.37), (right, 0.34))]
    a, b = caps[0][-1], caps[1][-1]
    tongues = [(a[0] + (b[0] - a[0]) * k / 12, top + tall * (0.44 + 0.05 * math.sin(k * 2.1) if k % 2 else 0.20 + 0.05 * math.sin(k * 1.3))) for k in range(1, 12)]
    sheet.shape([*caps[0][::-1], *crown, *caps[1], *tongues[::-1]], snow)
    sheet.line([*left[::-1], *crown, *right], line, press=lambda t: 0.4 + 0.8 * math.sin(math.pi * t))


def mist(sheet, bands, colour="paper"):
    """Draws long banks of mist with round ends, given as (left end, height, length, thickness)."""
    for x, y, long, thick in bands:
        half = thick / 2
        sheet.shape([*arc((x + half, y), half, 90, 270, 14), *arc((x + long - half, y), half, -90, 90, 14)], colour)


def fir(sheet, x, foot, tall, colour="pine", snow=None):
    """Draws a narrow fir with slightly hanging branches."""
    sheet.shape([(x - tall * 0.02, foot), (x - tall * 0.008, foot - tall * 0.8), (x + tall * 0.008, foot - tall * 0.8), (x + tall * 0.02, foot)], "bark")
    rnd = random.Random(x * 99)
    for k in range(9):
        y, wide = foot - tall * (0.12 + 0.092 * k), tall * (0.165 - 0.0165 * k)
        out = [wide * rnd.uniform(0.8, 1.15) for _ in range(2)]
        bough = lambda thick: [(x, y - tall * 0.15), (x + out[0] * 0.55, y - tall * 0.045), (x + out[0], y + tall * 0.012), (x + out[0] * 0.45, y - tall * thick),
                               (x, y + tall * (0.02 - thick)), (x - out[1] * 0.5, y - tall * thick), (x - out[1], y + tall * 0.016), (x - out[1] * 0.5, y - tall * 0.045)]
        sheet.shape(bough(0), colour)
        if snow:
            sheet.shape(bough(0.035), snow)
        elif k % 2 == 0:
            sheet.line([(x - out[1], y + tall * 0.016), (x - out[1] * 0.5, y), (x, y + tall * 0.02)], tall * 0.008, press=lambda t: 0.3 + t)


def traveller(sheet, x, foot, tall, leans=0.03):
    """Draws the player on his way, seen from behind: a sedge hat, the crest on his back, wide trousers, the sword at his
    side.
    """
    at = lambda across, up: (x + (across + leans * up) * tall, foot - up * tall)
    both = lambda half: [at(-across, up) for across, up in half] + [at(across, up) for across, up in reversed(half)]
    thin = tall * 0.016
    for step, lifted in ((-0.10, 0), (0.085, 0.035)):
        sheet.shape([at(step - 0.04, 0.12), at(step + 0.04, 0.12), at(step + 0.045, lifted), at(step - 0.045, lifted)], "white")
    trousers = [at(-0.105, 0.54), at(0.105, 0.54), at(0.19, 0.11), at(0.03, 0.09), at(0.0, 0.30), at(-0.02, 0.07), at(-0.20, 0.06)]
    sheet.shape(trousers, "indigo")
    for fold in -0.11, -0.05, 0.06, 0.12:
        sheet.line([at(fold * 0.6, 0.50), at(fold * 1.1, 0.16)], thin * 0.8, press=lambda t: 1 - 0.5 * t)
    sheet.line([at(-0.09, 0.55), at(-0.40, 0.40)], tall * 0.034, "wine")
    coat = both([(0.05, 0.86), (0.13, 0.82), (0.20, 0.66), (0.245, 0.46), (0.15, 0.44), (0.115, 0.60), (0.11, 0.53)])
    sheet.shape(coat, "white")
    sheet.line([*coat, coat[0]], thin)
    sheet.shape([at(-0.112, 0.575), at(0.112, 0.575), at(0.115, 0.52), at(-0.115, 0.52)], "vermilion")
    sheet.shape(arc(at(0, 0.715), tall * 0.05, 0, 360, 24), "vermilion", wavers=False)
    hat = [at(-0.235, 0.855), at(-0.08, 0.965), at(0, 1.0), at(0.08, 0.965), at(0.235, 0.855), at(0.1, 0.835), at(-0.1, 0.835)]
    sheet.shape(hat, "straw")
    sheet.line([*hat, hat[0]], thin)
    sheet.line([at(0.29, 0.78), at(0.315, 0.02)], tall * 0.024, "bark")


def road(sheet, left, right, colour="earth", line=0.003):
    left, right = bent(*left, count=90), bent(*right, count=90)
    sheet.shape([*left, *right[::-1]], colour)
    for edge in left, right:
        sheet.line(edge, line, press=lambda t: 1.2 - 0.9 * t)


def birds(sheet, *places):
    for x, y, size in places:
        wings = bent((x - size, y - size * 0.35), (x - size * 0.45, y - size * 0.55), (x, y), (x + size * 0.5, y - size * 0.6), (x + size, y - size * 0.3))
        sheet.line(wings, size * 0.16, press=lambda t: 0.3 + math.sin(math.pi * t))


def pages():
    """The picture at the bottom of the pages in the travel journal. It is very pale, since there is text on top of it. No
    tree stands where the line below a portrait appears.
    """
    sheet = Print(1310, 880)
    sheet.shape(arc((1.30, 0.645), 0.047, 0, 360, 60), "vermilion")
    mountain(sheet, 0.90, 0.615, 0.865, 0.70, "mist")
    ridge(sheet, ((-0.05, 0.81), (0.2, 0.785), (0.45, 0.825), (0.75, 0.81), (1.05, 0.83), (1.3, 0.80), (1.55, 0.815)), "mist")
    mist(sheet, ((0.10, 0.838, 0.62, 0.020), (0.40, 0.853, 0.50, 0.018), (0.95, 0.836, 0.60, 0.022), (1.15, 0.851, 0.40, 0.016)), "white")
    ridge(sheet, ((-0.05, 0.905), (0.25, 0.870), (0.6, 0.888), (0.95, 0.872), (1.25, 0.882), (1.55, 0.865)), "moss_light")
    road(sheet, ((0.24, 1.02), (0.46, 0.965), (0.66, 0.925), (0.70, 0.897), (0.80, 0.876)), ((0.62, 1.02), (0.68, 0.970), (0.77, 0.928), (0.745, 0.899), (0.818, 0.876)), "paper")
    for x, foot, tall in ((0.055, 0.945, 0.215), (0.125, 0.93, 0.15), (0.20, 0.962, 0.19), (0.27, 0.925, 0.10), (1.40, 0.945, 0.16), (1.46, 0.965, 0.20)):
        fir(sheet, x, foot, tall)
    traveller(sheet, 0.56, 0.978, 0.115)
    birds(sheet, (0.50, 0.675, 0.018), (0.545, 0.652, 0.014), (0.465, 0.648, 0.012))
    height = sheet.picture.height
    share = np.clip((np.arange(height) / height - 0.55) / 0.30, 0, 1) * 0.20 + 0.16
    sheet.picture.putalpha(Image.fromarray((np.asarray(sheet.picture.getchannel("A"), float) * share[:, None]).astype("u1")))
    return sheet


def crown(sheet, x, y, size, colours, seed=1):
    """Draws the blossoms or leaves of a tree as clouds. The lighter ones are on the side of the light."""
    rnd = random.Random(seed)
    for layer, colour in enumerate(colours):
        for _ in range(7):
            a, far = rnd.uniform(0, math.tau), rnd.uniform(0.2, 0.75) * size
            cx, cy, r = x + 1.35 * far * math.cos(a) - layer * size * 0.12, y + 0.55 * far * math.sin(a) - layer * size * 0.16, size * rnd.uniform(0.30, 0.46) * (1 - 0.22 * layer)
            lobes = [(cx + r * 1.25 * (1 + 0.09 * math.sin(7 * t)) * math.cos(t), cy + r * 0.72 * (1 + 0.11 * math.sin(7 * t + 1)) * math.sin(t)) for t in np.linspace(0, math.tau, 50)]
            sheet.shape(lobes, colour)


def tree(sheet, x, foot, tall, colours, seed=1):
    lean = tall * 0.10 * (-1) ** seed
    for path, thick in ((((x, foot), (x + lean * 0.2, foot - tall * 0.3), (x + lean, foot - tall * 0.62)), 0.07), (((x + lean * 0.2, foot - tall * 0.3), (x - lean * 1.6, foot - tall * 0.56)), 0.045)):
        sheet.line(bent(*path, count=30), tall * thick, "bark", lambda t: 1.2 - 0.7 * t)
    crown(sheet, x, foot - tall * 0.68, tall * 0.34, colours, seed)


def gate(sheet, x, foot, tall, colour="vermilion", snow=None):
    """Draws the gate of a shrine."""
    for way in -1, 1:
        sheet.shape([(x + way * tall * 0.40, foot), (x + way * tall * 0.34, foot - tall * 0.9), (x + way * tall * 0.27, foot - tall * 0.9), (x + way * tall * 0.32, foot)], colour)
    sheet.shape([(x - tall * 0.42, foot - tall * 0.70), (x + tall * 0.42, foot - tall * 0.70), (x + tall * 0.42, foot - tall * 0.62), (x - tall * 0.42, foot - tall * 0.62)], colour)
    beam = lambda up, thick: [*bent((x - tall * 0.62, foot - tall * (up + 0.07)), (x, foot - tall * up), (x + tall * 0.62, foot - tall * (up + 0.07)), count=20),
                              *bent((x + tall * 0.56, foot - tall * (up - thick)), (x, foot - tall * (up - thick - 0.02)), (x - tall * 0.56, foot - tall * (up - thick)), count=20)]
    sheet.shape(beam(0.97, 0.09), colour)
    sheet.shape(beam(1.01, 0.035), snow or "ink")


def scattered(sheet, count, colour, size, low=1.0, round_=False, seed=4):
    """Draws petals, leaves or snowflakes in the air."""
    rnd = random.Random(seed)
    for _ in range(count):
        x, y, s, a = rnd.uniform(0, sheet.wide), rnd.uniform(0.02, low), size * rnd.uniform(0.6, 1.4), rnd.uniform(0, 3)
        outline = arc((x, y), s, 0, 360, 12) if round_ else [(x + s * math.cos(a), y + s * math.sin(a)), (x - s * 0.5 * math.sin(a), y + s * 0.5 * math.cos(a)),
                                                             (x - s * math.cos(a), y - s * math.sin(a)), (x + s * 0.5 * math.sin(a), y - s * 0.5 * math.cos(a))]
        sheet.shape(outline, colour, wavers=False)


def _sheet(sky, top, glow):
    sheet = Print(960, 600)
    sheet.shape([(-1, -1), (3, -1), (3, 2), (-1, 2)], sky, wavers=False)
    sheet.wipe(glow, 0.60, 0.22)
    sheet.wipe(top, 0, 0.30)
    return sheet


def river():
    """Spring: the ferry to the gate on the other bank."""
    sheet = _sheet("paper", "prussian", "dawn")
    sheet.shape(arc((0.40, 0.35), 0.085, 0, 360, 70), "vermilion")
    mountain(sheet, 1.08, 0.13, 0.52, 0.60)
    mist(sheet, ((-0.1, 0.455, 0.75, 0.028), (0.30, 0.432, 0.50, 0.022), (0.95, 0.46, 0.9, 0.030), (1.25, 0.435, 0.5, 0.020)))
    ridge(sheet, ((-0.05, 0.50), (0.3, 0.475), (0.7, 0.505), (1.1, 0.49), (1.65, 0.47)), "pine")
    ridge(sheet, ((-0.05, 0.545), (0.4, 0.535), (0.9, 0.545), (1.65, 0.53)), "moss_light")
    gate(sheet, 0.74, 0.545, 0.095)
    for k, (x, tall) in enumerate(((0.08, 0.18), (0.25, 0.14), (0.47, 0.17), (0.60, 0.11), (0.92, 0.15), (1.12, 0.12), (1.33, 0.19), (1.52, 0.15))):
        tree(sheet, x, 0.548, tall, ("petal", "white"), k)
    ridge(sheet, ((-0.05, 0.565), (0.5, 0.56), (1.0, 0.568), (1.65, 0.56)), "mist", 0.003)
    sheet.wipe("prussian", 1.0, 0.565)
    sheet.wipe("indigo", 1.0, 0.80)
    rnd = random.Random(8)
    for row in range(11):
        y = 0.59 + row * row * 0.0034 + row * 0.006
        for _ in range(7):
            x, long = rnd.uniform(-0.1, 1.6), rnd.uniform(0.06, 0.16) * (0.5 + row / 7)
            sheet.line(bent((x, y), (x + long * 0.3, y - 0.004), (x + long * 0.65, y + 0.004), (x + long, y), count=24), 0.0022 + row * 0.0004, "white" if row % 3 else "mist", lambda t: math.sin(math.pi * t))
    # The boat's shadow, the passengers, their luggage and the boat.
    sheet.shape([(0.46, 0.815), (1.02, 0.815), (0.95, 0.845), (0.56, 0.848)], "indigo_deep", 0.7)
    traveller(sheet, 0.80, 0.79, 0.27, 0)
    for x, y in ((0.585, 0.755), (0.645, 0.757), (0.615, 0.712)):
        sheet.shape(arc((x, y), 0.034, 0, 360, 30, 0.72), "straw")
        sheet.line(arc((x, y), 0.034, 0, 360, 30, 0.72), 0.003)
        sheet.line([(x, y - 0.024), (x, y + 0.024)], 0.004, "rust")
    _ferryman(sheet, 0.965, 0.765, 0.24)
    hull = [*bent((0.40, 0.715), (0.50, 0.765), (0.75, 0.785), (0.98, 0.770), (1.10, 0.725), count=60), *bent((1.06, 0.775), (0.96, 0.822), (0.72, 0.832), (0.52, 0.820), (0.42, 0.745), count=60)]
    sheet.shape(hull, "umber")
    sheet.line([*hull, hull[0]], 0.004)
    sheet.line(bent((0.43, 0.752), (0.55, 0.796), (0.75, 0.808), (0.98, 0.795), (1.08, 0.750)), 0.004, "rust")
    # The branches of a willow on this bank.
    for k in range(13):
        x, long = 1.22 + k * 0.032, 0.20 + 0.13 * math.sin(k * 1.7) ** 2 + k * 0.012
        branch = bent((x + 0.05, -0.02), (x + 0.02, long * 0.5), (x, long), count=30)
        sheet.line(branch, 0.003, "pine")
        for i, (bx, by) in enumerate(branch[3::2]):
            way = (-1) ** i
            sheet.shape([(bx, by), (bx + way * 0.009, by + 0.012), (bx + way * 0.010, by + 0.034), (bx + way * 0.002, by + 0.018)], "moss", wavers=False)
    scattered(sheet, 34, "petal", 0.006, 0.95)
    return sheet


def _ferryman(sheet, x, foot, tall):
    """Draws the ferryman, who leans on his pole."""
    at = lambda across, up: (x + across * tall, foot - up * tall)
    sheet.line([at(0.72, 1.25), at(0.30, 0.62), at(-0.12, -0.45)], tall * 0.03, "bark")
    for step in -0.06, 0.12:
        sheet.shape([at(step - 0.01, 0.42), at(step + 0.09, 0.42), at(step + 0.09, 0), at(step + 0.02, 0)], "skin_tan")
    coat = [at(0.0, 0.86), at(0.16, 0.84), at(0.24, 0.74), at(0.40, 0.66), at(0.37, 0.58), at(0.22, 0.60), at(0.20, 0.34), at(-0.09, 0.32), at(-0.06, 0.62)]
    sheet.shape(coat, "indigo")
    sheet.line([*coat, coat[0]], tall * 0.016)
    sheet.line([at(-0.07, 0.53), at(0.21, 0.54)], tall * 0.04, "paper")
    sheet.shape(arc(at(0.09, 0.91), tall * 0.07, 0, 360, 20), "skin_tan")
    hat = [at(-0.13, 0.90), at(0.05, 1.03), at(0.13, 1.03), at(0.30, 0.90), at(0.09, 0.925)]
    sheet.shape(hat, "ochre")
    sheet.line([*hat, hat[0]], tall * 0.016)


def _stalk(sheet, x, thick, colour, lean=0.0, low=1.02):
    count = int(0.9 / (thick * 4.2)) + 2
    for k in range(count):
        a, b = low - k * low / count, low - (k + 1) * low / count + 0.004
        at = lambda y: x + lean * (low - y) ** 1.5
        sheet.shape([(at(a) - thick / 2, a), (at(b) - thick / 2, b), (at(b) + thick / 2, b), (at(a) + thick / 2, a)], colour)
        sheet.line([(at(b) - thick * 0.62, b), (at(b), b + thick * 0.1), (at(b) + thick * 0.62, b)], thick * 0.13, "pine" if thick < 0.03 else "ink")
    if thick > 0.03:
        for way in -0.5, 0.5:
            sheet.line([(x + way * thick + lean * (low - y) ** 1.5, y) for y in np.linspace(low, -0.02, 40)], 0.004)


def _leaves(sheet, x, y, size, colour):
    for a in (-0.5, 0.1, 0.7, 1.3):
        tip = (x + size * math.cos(a), y + size * math.sin(a))
        sheet.shape([(x, y), ((x + tip[0]) / 2 - size * 0.10 * math.sin(a), (y + tip[1]) / 2 + size * 0.10 * math.cos(a)), tip, ((x + tip[0]) / 2 + size * 0.08 * math.sin(a), (y + tip[1]) / 2 - size * 0.08 * math.cos(a))], colour, wavers=False)


def bamboo():
    """Summer: the path to the shrine."""
    sheet = _sheet("paper", "moss", "straw")
    rnd = random.Random(6)
    for _ in range(46):
        x = rnd.uniform(-0.02, 1.62)
        if abs(x - 0.83) > 0.13:
            _stalk(sheet, x, rnd.uniform(0.008, 0.013), "moss_light", rnd.uniform(-0.05, 0.05), 0.70)
    ridge(sheet, ((-0.05, 0.655), (0.4, 0.675), (0.83, 0.69), (1.2, 0.675), (1.65, 0.65)), "moss")
    sheet.wipe("pine", 1.0, 0.72)
    road(sheet, ((0.30, 1.02), (0.52, 0.90), (0.80, 0.80), (0.76, 0.735), (0.80, 0.688)), ((0.95, 1.02), (0.93, 0.90), (0.98, 0.80), (0.865, 0.735), (0.86, 0.688)), "earth")
    gate(sheet, 0.83, 0.692, 0.20)
    mist(sheet, ((-0.1, 0.60, 0.62, 0.035), (0.22, 0.635, 0.42, 0.026), (1.02, 0.615, 0.8, 0.034), (1.18, 0.58, 0.6, 0.024)), "paper")
    for _ in range(16):
        x = rnd.uniform(-0.02, 1.62)
        if abs(x - 0.80) > 0.26:
            _stalk(sheet, x, rnd.uniform(0.018, 0.026), "moss", rnd.uniform(-0.04, 0.04), 0.80 + rnd.uniform(0, 0.06))
    traveller(sheet, 0.70, 0.955, 0.25)
    for x, thick, lean in ((0.07, 0.058, 0.03), (0.27, 0.046, -0.03), (1.30, 0.050, 0.04), (1.50, 0.064, -0.02)):
        _stalk(sheet, x, thick, "moss_light", lean)
    for _ in range(150):
        x, y = rnd.uniform(-0.05, 1.62), rnd.uniform(-0.03, 0.27) * rnd.uniform(0.3, 1)
        _leaves(sheet, x, y, rnd.uniform(0.045, 0.085), rnd.choice(("pine", "moss", "moss", "moss_light")))
    return sheet


def maples():
    """Autumn: the road into the red hills."""
    sheet = _sheet("paper", "prussian", "straw")
    mountain(sheet, 0.42, 0.12, 0.52, 0.62, "indigo")
    mist(sheet, ((-0.1, 0.40, 0.7, 0.028), (0.45, 0.425, 0.7, 0.026), (1.0, 0.37, 0.8, 0.024)))
    leaves = (("vermilion_deep", "vermilion"), ("rust", "ochre"), ("vermilion", "dawn"), ("ochre", "straw"))
    for base, tall, line in ((0.46, 0.10, ((-0.05, 0.50), (0.4, 0.47), (0.9, 0.42), (1.3, 0.33), (1.65, 0.27))), (0.6, 0.15, ((-0.05, 0.60), (0.4, 0.585), (0.8, 0.55), (1.25, 0.47), (1.65, 0.42)))):
        ridge(sheet, line, "rust" if tall < 0.12 else "ochre")
        top = bent(*line, count=120)
        for k in range(16):
            x, y = top[min(len(top) - 1, 3 + k * 7)]
            crown(sheet, x, y + 0.012, tall * 0.42, leaves[k % 4], k + int(base * 100))
    ridge(sheet, ((-0.05, 0.74), (0.4, 0.70), (0.85, 0.69), (1.25, 0.62), (1.65, 0.56)), "moss_light", 0.003)
    sheet.wipe("moss", 1.0, 0.74)
    road(sheet, ((0.18, 1.02), (0.50, 0.90), (0.98, 0.80), (0.92, 0.73), (1.20, 0.635)), ((0.72, 1.02), (0.82, 0.92), (1.17, 0.80), (1.02, 0.735), (1.245, 0.632)), "earth")
    for k, (x, foot, tall) in enumerate(((1.05, 0.70, 0.24), (0.62, 0.76, 0.28), (1.38, 0.74, 0.34))):
        tree(sheet, x, foot, tall, leaves[k], k)
    traveller(sheet, 0.56, 0.955, 0.25)
    tree(sheet, 0.10, 1.0, 0.82, ("vermilion_deep", "vermilion", "dawn"), 4)
    tree(sheet, 1.50, 1.05, 0.60, ("rust", "ochre", "straw"), 3)
    scattered(sheet, 46, "vermilion", 0.008, 0.98)
    return sheet


def snow():
    """Winter: the steps up to the temple."""
    sheet = _sheet("mist", "indigo", "paper")
    mountain(sheet, 0.20, 0.20, 0.56, 0.52, "steel_dark", line=0.003)
    mountain(sheet, 0.72, 0.13, 0.56, 0.62, line=0.003)
    sheet.wipe("mist", 0.56, 0.30, 0.85)
    sheet.shape([(-0.1, 0.558), (1.7, 0.558), (1.7, 1.1), (-0.1, 1.1)], "mist")
    mist(sheet, ((-0.1, 0.475, 0.75, 0.03), (0.20, 0.505, 0.62, 0.026), (1.3, 0.40, 0.5, 0.024)), "white")
    hill = ((-0.05, 0.80), (0.35, 0.70), (0.75, 0.52), (1.02, 0.405), (1.22, 0.395), (1.65, 0.43))
    ridge(sheet, hill, "white", 0.003)
    # The temple hall at the top, with snow on its roof.
    x, y = 1.12, 0.402
    sheet.shape([(x - 0.11, y), (x - 0.11, y - 0.075), (x + 0.11, y - 0.075), (x + 0.11, y)], "vermilion_deep")
    for k in range(5):
        sheet.line([(x - 0.10 + k * 0.05, y), (x - 0.10 + k * 0.05, y - 0.075)], 0.007, "bark")
    sheet.shape([(x - 0.035, y), (x - 0.035, y - 0.05), (x + 0.035, y - 0.05), (x + 0.035, y)], "straw")
    eaves = lambda up: [*bent((x - 0.19, y - 0.070 - up), (x - 0.10, y - 0.100 - up), (x - 0.06, y - 0.155 - up), count=20), *bent((x + 0.06, y - 0.155 - up), (x + 0.10, y - 0.100 - up), (x + 0.19, y - 0.070 - up), count=20)]
    sheet.shape(eaves(0), "soot")
    sheet.shape([*eaves(0.014), (x + 0.11, y - 0.088), (x - 0.11, y - 0.088)], "white")
    sheet.line(eaves(0.014), 0.004)
    for k, (fx, foot, tall) in enumerate(((0.86, 0.50, 0.16), (0.93, 0.47, 0.20), (1.33, 0.43, 0.22), (1.42, 0.45, 0.17), (1.52, 0.46, 0.24), (0.70, 0.58, 0.15))):
        fir(sheet, fx, foot, tall, "pine", "white")
    # The steps become narrower and lower towards the top.
    foot, top = ((0.38, 0.99), (0.92, 0.99)), ((1.075, 0.415), (1.135, 0.415))
    edge = lambda side, t: (foot[side][0] + (top[side][0] - foot[side][0]) * t ** 0.92, foot[side][1] + (top[side][1] - foot[side][1]) * t)
    count = 26
    rise = [1 - (1 - k / count) ** 1.55 for k in range(count + 1)]
    for a, b in zip(rise, rise[1:]):
        middle = a + (b - a) * 0.55
        sheet.shape([edge(0, a), edge(0, middle), edge(1, middle), edge(1, a)], "stone", wavers=False)
        sheet.shape([edge(0, middle), edge(0, b), edge(1, b), edge(1, middle)], "white", wavers=False)
        sheet.line([edge(0, a), edge(1, a)], 0.0035 * (1.1 - a), "ash")
    for side in 0, 1:
        sheet.line([edge(side, t) for t in np.linspace(0, 1, 40)], 0.006, "ink", lambda t: 1 - 0.7 * t)
    gate(sheet, 0.985, 0.60, 0.24, snow="white")
    traveller(sheet, 0.70, 0.93, 0.25, 0.06)
    for fx, foot, tall in ((0.10, 1.02, 0.62), (0.29, 0.93, 0.36), (1.28, 0.90, 0.44), (1.49, 1.03, 0.70)):
        fir(sheet, fx, foot, tall, "pine", "white")
    scattered(sheet, 130, "white", 0.0055, 1.0, round_=True)
    return sheet


def way(draw, title):
    """Returns a landscape as a printed sheet, with its title in a red seal."""
    picture, sheet = draw(), Print(1040, 650, 7)
    # The grain of the wooden block is visible in the print.
    size = picture.picture.size
    grain = smooth_noise(size, (7, 420), 5) * 0.6 + smooth_noise(size, (90, 90), 6) * 0.4
    printed = np.asarray(picture.picture.convert("RGB"), float)
    printed += (np.array(palette.srgb("paper")) * 255 - printed) * 0.16 * grain[:, :, None]
    sheet.picture.paste(Image.fromarray(printed.astype("u1")).resize(sheet.picture.size, Image.LANCZOS))
    rnd, edge = random.Random(3), [(0.003, 0.003), (1.597, 0.003), (1.597, 0.997), (0.003, 0.997), (0.003, 0.003)]
    sheet.line([(x + (to_x - x) * k / 70 + rnd.uniform(-1, 1) * 0.0012, y + (to_y - y) * k / 70 + rnd.uniform(-1, 1) * 0.0012)
                for (x, y), (to_x, to_y) in zip(edge, edge[1:]) for k in range(71)], 0.010)
    _seal(sheet, 1.46, 0.045, title)
    return sheet


def _seal(sheet, x, y, title):
    """Draws the title from top to bottom, in white on red."""
    size = 0.066
    tall = size * 1.04 * len(title) + 0.030
    sheet.shape([(x, y), (x + 0.082, y), (x + 0.082, y + tall), (x, y + tall)], "vermilion")
    sheet.line([(x + 0.004, y + 0.004), (x + 0.078, y + 0.004), (x + 0.078, y + tall - 0.004), (x + 0.004, y + tall - 0.004), (x + 0.004, y + 0.004)], 0.0018, "white")
    font, pen = ImageFont.truetype(FONT, round(size * sheet.unit)), ImageDraw.Draw(sheet.picture)
    for k, letter in enumerate(title):
        pen.text(((x + 0.041) * sheet.unit, (y + 0.015 + size * (1.04 * k + 0.52)) * sheet.unit), letter, (246, 241, 227, 255), font, "mm")


# The landscapes on the way to each duel, in order: (function, title).
WAYS = ((river, "春の渡し"), (bamboo, "夏の竹林"), (maples, "秋の山路"), (snow, "冬の石段"))
