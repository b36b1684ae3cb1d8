"""Draws as if with a brush on paper: strokes whose bristles run out of ink, and shapes with the uneven edges of a
woodblock print.
"""
import math
import random
import sys
from pathlib import Path

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

sys.path.insert(0, str(Path(__file__).parents[1]))
import palette

# Everything is drawn this many times as large as needed and then reduced, for smooth edges.
FINE = 4


def smooth_noise(size, cells, seed):
    """Returns soft clouds with values from 0 to 1, which repeat without a seam."""
    small = np.random.default_rng(seed).random((cells[1], cells[0]))
    small = np.pad(small, 3, mode="wrap")
    big = Image.fromarray((small * 255).astype("u1")).resize((size[0] * (cells[0] + 6) // cells[0], size[1] * (cells[1] + 6) // cells[1]), Image.BICUBIC)
    x, y = 3 * size[0] // cells[0], 3 * size[1] // cells[1]
    return np.asarray(big.crop((x, y, x + size[0], y + size[1])), float) / 255


class Sheet:
    """A transparent picture. Positions are relative to its height: x from the left, y from 0 at the top to 1 at the bottom."""

    def __init__(self, width, height=None, seed=1):
        height = height or width
        self.size, self.unit, self.chance = (width, height), height * FINE, random.Random(seed)
        self.picture = Image.new("RGBA", (width * FINE, height * FINE))

    def print(self, mask, colour):
        """Applies a colour where the mask is white."""
        tone = tuple(round(v * 255) for v in (palette.srgb(colour) if colour != "tint" else (1, 1, 1)))
        ink = Image.new("RGBA", mask.size, (*tone, 0))
        ink.putalpha(mask)
        self.picture = Image.alpha_composite(self.picture, ink)

    def blank(self):
        return Image.new("L", self.picture.size)

    def shape(self, outline, colour, rough=0.006, specks=0.0, holes=()):
        """Draws a printed area with an uneven edge, through which specks of paper can show."""
        mask = self.blank()
        pen = ImageDraw.Draw(mask)
        pen.polygon([(x * self.unit, y * self.unit) for x, y in outline], fill=255)
        for hole in holes:
            pen.polygon([(x * self.unit, y * self.unit) for x, y in hole], fill=0)
        if rough:
            soft = np.asarray(mask.filter(ImageFilter.GaussianBlur(rough * self.unit)), float) / 255
            grain = smooth_noise(mask.size, (max(4, mask.size[0] // 24), max(4, mask.size[1] // 24)), self.chance.randrange(999))
            edge = np.clip((soft - 0.5 + 0.22 * (grain - 0.5)) * 24 + 0.5, 0, 1)
            if specks:
                fine = smooth_noise(mask.size, (mask.size[0] // 9, mask.size[1] // 9), 5)
                edge *= np.clip((fine - specks) * 14 + 0.5, 0, 1)
            mask = Image.fromarray((edge * 255).astype("u1"))
        self.print(mask, colour)

    def stroke(self, path, width, colour="ink", dry=0.5, press=lambda t: 1.0, seed=None):
        """Draws a stroke along points. `press` returns its relative width for positions from 0 to 1, and `dry` says how
        soon the bristles run out of ink.
        """
        rnd = random.Random(seed if seed is not None else self.chance.random())
        mask = self.blank()
        pen = ImageDraw.Draw(mask)
        points = np.array(path, float) * self.unit
        steps = np.linalg.norm(np.diff(points, axis=0), axis=1)
        along = np.concatenate([[0], np.cumsum(steps)])
        count = max(12, int(along[-1] / 5))
        t = np.linspace(0, 1, count)
        x, y = (np.interp(t * along[-1], along, points[:, k]) for k in (0, 1))
        dx, dy = np.gradient(x), np.gradient(y)
        length = np.maximum(np.hypot(dx, dy), 1e-6)
        nx, ny = -dy / length, dx / length
        half = np.array([press(v) for v in t]) * width * self.unit / 2
        bristles = max(8, int(width * self.unit / 3.2))
        for b in range(bristles):
            across = 2 * (b + 0.5) / bristles - 1
            load = 1.25 - 0.35 * abs(across) + rnd.uniform(-0.22, 0.22)
            start, wobble, turn = rnd.uniform(-0.012, 0.018), rnd.uniform(0.1, 0.5), rnd.random() * 9
            ink = load - dry * t ** 1.7 - 0.12 * dry * np.sin(t * 23 * wobble + turn) - (t < start) * 9 - (t > 1 - abs(rnd.gauss(0, 0.012))) * 9
            px, py = x + nx * half * across, y + ny * half * across
            thick = max(2, round(width * self.unit / bristles * 1.9))
            wet = ink > 0.42
            for i in range(count - 1):
                if wet[i] and half[i] > 0.6:
                    pen.line((px[i], py[i], px[i + 1], py[i + 1]), 255, max(1, round(thick * min(1, half[i] / (width * self.unit / 2) + 0.15))))
        self.print(mask.filter(ImageFilter.GaussianBlur(FINE * 0.3)), colour)

    def save(self, path):
        self.picture.resize(self.size, Image.LANCZOS).save(path, optimize=True)


def arc(middle, radius, start, end, count=60, squash=1.0):
    """Returns the points of an arc. Its angles are in degrees, clockwise from the right."""
    return [(middle[0] + radius * math.cos(a), middle[1] + squash * radius * math.sin(a))
            for a in (math.radians(start + (end - start) * i / (count - 1)) for i in range(count))]


def bent(*points, count=40):
    """Returns a smooth curve through a few points."""
    p = np.array([points[0], *points, points[-1]], float)
    result = []
    for i in range(1, len(p) - 2):
        for t in np.linspace(0, 1, count // (len(points) - 1), endpoint=i == len(p) - 3):
            result.append(tuple(0.5 * (2 * p[i] + (p[i + 1] - p[i - 1]) * t + (2 * p[i - 1] - 5 * p[i] + 4 * p[i + 1] - p[i + 2]) * t ** 2
                                       + (3 * p[i] - p[i - 1] - 3 * p[i + 1] + p[i + 2]) * t ** 3)))
    return result
