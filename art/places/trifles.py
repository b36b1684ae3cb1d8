"""Small things that make the street look inhabited."""
import math
import random

import numpy as np

from mesh import PLAIN, THIN, Mesh, mix, turn
from plants import PINE, leaf, pad


def pots():
    """Three potted plants: a dwarf pine, bindweed on canes, a small maple."""
    m, rnd = Mesh(THIN), random.Random(3)
    for x, r, tone in ((-0.45, 0.17, "prussian"), (0, 0.2, "umber"), (0.46, 0.16, "indigo")):
        m.column([(r * 0.72, 0), (r, r * 1.3), (r * 1.12, r * 1.35), (r * 1.12, r * 1.55), (r * 0.9, r * 1.5)], tone, (x, 0, 0), 8)
    m.limb([(-0.45, 0.2, 0), (-0.38, 0.42, 0.02), (-0.5, 0.6, 0)], [0.03, 0.024, 0.012], "bark", 5)
    for x, y, r in ((-0.34, 0.46, 0.13), (-0.52, 0.62, 0.16), (-0.42, 0.74, 0.1)):
        pad(m, (x, y, 0), r, 0.09, PINE, rnd.random(), 5)
    for k in range(3):
        m.limb([(-0.1 + k * 0.1, 0.25, 0), (0, 1.15, 0)], [0.011, 0.009], "straw", 4, PLAIN)
    for k in range(3 if m.far else 9):
        a, y = k * 2.1, 0.4 + k * 0.075
        r = 0.13 * (1.2 - y)
        leaf(m, (r * math.cos(a), y, r * math.sin(a)), a, 0.16, "moss" if k % 3 else "moss_light")
        if k % 2:
            m.column([(0.012, 0), (0.055, 0.035)], ("prussian", "petal", "indigo")[k % 3], (r * math.cos(a) * 1.5, y + 0.04, r * math.sin(a) * 1.5 - 0.05), 6, PLAIN, (-70, 0, 0))
    m.limb([(0.46, 0.2, 0), (0.5, 0.5, 0)], [0.02, 0.012], "umber", 5)
    for x, y, r in ((0.42, 0.5, 0.13), (0.56, 0.56, 0.12), (0.49, 0.66, 0.11)):
        pad(m, (x, y, 0), r, 0.08, ["vermilion_deep", "vermilion", "rust"], rnd.random(), 6, 0.3)
    return m


def baskets():
    """Three baskets of vegetables."""
    m = Mesh(THIN)
    for x, z, r, tone, size in ((-0.36, 0, 0.26, "vermilion", 0.06), (0.24, 0.04, 0.28, "moss_light", 0.08), (-0.05, -0.42, 0.24, "wine", 0.055)):
        m.column([(r * 0.75, 0), (r, 0.2), (r * 1.04, 0.24), (r * 0.94, 0.24), (r * 0.9, 0.15)], ["ochre", "straw", "ochre", "umber"], (x, 0, z), 9)
        for k in range(0 if m.far else 7):
            a, out = k * 2.4, r * 0.28 * k ** 0.5
            m.column([(0.5 * size, -0.8 * size), (size, 0), (0.75 * size, 0.6 * size), (0.1 * size, 0.85 * size)], tone, (x + out * math.cos(a), 0.22 + size * 0.5, z + out * math.sin(a)), 6, PLAIN)
    return m


def umbrellas():
    """Oiled paper umbrellas: one that is open to dry, and two that are rolled up in a tub."""
    m, ribs = Mesh(THIN), 12
    # The open umbrella lies on its rim and its handle, with its outside towards +z.
    at, lean = np.array((0.12, 0.41, -0.08)), (48, 0, 0)
    m.column([(0.02, 0.24), (0.58, -0.01), (0.6, 0), (0.45, 0.065), (0.27, 0.15), (0.04, 0.25)], ["vermilion_deep", "vermilion", "vermilion", "paper", "vermilion"], at, ribs, rotation=lean)
    m.column([(0.08, 0.23), (0.05, 0.29)], "ink", at, 8, PLAIN, lean)
    spot = lambda r, y, a=0: turn(*lean) @ (r * math.cos(a), y, r * math.sin(a)) + at
    m.limb([spot(0, 0.2), spot(0, -0.56)], [0.016, 0.016], "bark", 5)
    for a in (math.tau * k / ribs for k in range(ribs)):
        m.piece([spot(0.27, 0.16, a - 0.05), spot(0.27, 0.16, a + 0.05), spot(0.62, 0.01, a + 0.02), spot(0.62, 0.01, a - 0.02)], [[0, 1, 2, 3]], "ink", PLAIN)
        m.piece([spot(0.59, -0.03, a - 0.025), spot(0.59, -0.03, a + 0.025), spot(0.1, 0.18, a)], [[0, 1, 2]], "ink", PLAIN)
    m.column([(0.16, 0), (0.19, 0.4), (0.16, 0.4)], "ochre", (0.95, 0, 0.1), 8)
    for x, side, tone in ((0.9, -0.1, "prussian"), (1.0, 0.12, "vermilion")):
        rolled = lambda t: (x + side * t, 0.1 + 0.85 * t, 0.1 + 0.02 * t)
        m.limb([rolled(t) for t in (0.2, 0.6, 0.75, 0.95)], [0.05] * 4, [tone, "white", tone], 5)
        m.limb([rolled(0.95), rolled(1.25)], [0.014, 0.014], "bark", 4)
    return m


def persimmons():
    """Peeled persimmons that dry on strings under the eaves, 1.6 m wide. Place them at a height of 2.5 m."""
    m = Mesh(PLAIN)
    m.limb([(-0.85, 0, 0), (0.85, 0, 0)], [0.02, 0.02], "straw", 5, THIN)
    dry, fresh = mix("rust", "ochre", 0.35), mix("rust", "vermilion", 0.2)
    for i in range(7):
        x = -0.72 + i * 0.24
        if m.far:
            m.box((x, -0.45, 0), (0.1, 0.66, 0.1), dry, ink=PLAIN)
            continue
        m.limb([(x, 0, 0), (x, -0.75, 0)], [0.006, 0.006], "paper_shade", 3)
        for k in range(4):
            m.column([(0.045, 0.045), (0.06, 0.005), (0.022, -0.06)], dry if (i + k) % 3 else fresh, (x, -0.18 - k * 0.17, 0), 5, THIN)
    return m


def basin():
    """A hollowed stone with a dipper. Water runs into it from a bamboo pipe."""
    m = Mesh()
    # The rim consists of two narrow rings. No snow stays on them, which would hide the water.
    m.column([(0.4, -0.05), (0.46, 0.25), (0.42, 0.52), (0.36, 0.52), (0.3, 0.52), (0.27, 0.4)], ["ash", "ash", "stone", "stone", "ash"], sides=9, crisp=0.02)
    m.column([(0.28, 0.46), (0.01, 0.47)], "prussian", sides=9, ink=PLAIN)
    m.limb([(0, 0, 0.62), (0, 0.95, 0.62)], [0.05, 0.045], "moss", 7)
    m.limb([(0, 0.82, 0.66), (0, 0.7, 0.12)], [0.035, 0.03], "moss_light", 7)
    m.limb([(0, 0.69, 0.12), (0, 0.47, 0.06)], [0.012, 0.014], "white", 4, PLAIN)
    m.limb([(-0.5, 0.56, -0.1), (0.12, 0.56, -0.06)], [0.012, 0.012], "straw", 5, THIN)
    m.column([(0.05, -0.03), (0.055, 0.05)], "straw", (0.17, 0.56, -0.06), 7, THIN)
    for x, z, r in ((-0.62, 0.2, 0.2), (0.55, 0.35, 0.26), (-0.45, -0.4, 0.14)):
        m.column([(r, -0.05), (r * 0.9, r * 0.4), (r * 0.4, r * 0.65)], mix("ash", "moss", 0.35), (x, 0, z), 7, spin=50 * r)
    return m


def bush(colours=("pine", mix("pine", "moss", 0.6), mix("moss", "moss_light", 0.25)), blossom="petal"):
    """A clipped azalea in flower, made of round cushions of leaves."""
    m, rnd = Mesh(), random.Random(8)
    for x, y, z, r in ((0.02, 0.2, 0.2, 0.47), (-0.5, 0.06, 0.2, 0.42), (0.7, -0.04, 0.22, 0.31), (-0.3, -0.03, -0.16, 0.33), (0.26, 0.04, -0.14, 0.42), (0.46, 0.16, 0.26, 0.35), (-0.82, -0.06, 0.04, 0.24)):
        shift, sides = rnd.random() * math.tau, 6 if m.far else 10
        spot = lambda out, up, a: (x + r * out * math.cos(a), y + r * up, z + r * out * math.sin(a))
        m.loft([[spot(out, up, shift + math.tau * i / sides) for i in range(sides)] for out, up in ((0.84, -0.1), (1, 0.35), (0.86, 0.8), (0.4, 1.16))], list(colours))
        for k in range(0 if m.far else 6):
            out, up = ((0.9, 0.7), (0.6, 0.98))[k % 2]
            m.column([(0.03, 0), (0.065, 0.02), (0.02, 0.045)], blossom, spot(out, up, shift + math.tau * (k + 0.4 * rnd.random()) / 6), 5, PLAIN)
    return m


def cat():
    """A sleeping cat, rolled up with its tail round its paws."""
    m = Mesh(THIN)
    body = [(0.17 * math.cos(a), 0.055, 0.13 * math.sin(a)) for a in (math.radians(d) for d in range(-30, 231, 29))]
    m.limb(body, [0.055, 0.075, 0.085, 0.09, 0.09, 0.088, 0.08, 0.06, 0.03], ["white", "white", "rust", "rust", "white", "ink", "ink", "white"], 7)
    m.column([(0.02, -0.055), (0.058, -0.02), (0.062, 0.02), (0.02, 0.05)], "white", (0.15, 0.11, -0.09), 8)
    for side, tone in ((-1, "rust"), (1, "ink")):
        m.column([(0.02, 0), (0.002, 0.045)], tone, (0.15 + side * 0.035, 0.145, -0.085), 4)
    m.limb([(-0.16, 0.04, -0.02), (-0.13, 0.03, -0.12), (-0.02, 0.03, -0.17), (0.1, 0.03, -0.17)], [0.028, 0.026, 0.024, 0.014], ["ink", "ink", "white"], 6)
    return m


def carp_pole():
    """Three cloth carp that fly in the wind, high above the roofs: one for each child of a family."""
    m = Mesh(THIN)
    m.limb([(0, 0, 0), (0, 10.2, 0)], [0.09, 0.05], "umber", 6)
    m.column([(0.02, -0.16), (0.16, 0), (0.02, 0.16)], "ochre", (0, 10.35, 0), 8)
    for y, long, body, belly in ((9.5, 3.4, "soot", "ash"), (8.6, 2.8, "vermilion", "petal"), (7.85, 2.2, "prussian", "mist")):
        r = long * 0.1
        rings, tones = [], []
        for k in range(9):
            t = k / 8
            thick = r * (0.75 + 1.0 * math.sin(math.pi * min(1, t * 1.15) ** 0.8) * 0.6) * (1 - 0.45 * t)
            bend = 0.1 * long * math.sin(t * 4.0)
            rings.append([(0.12 + t * long, y - 0.1 * t * long + thick * math.sin(a), bend + thick * 0.7 * math.cos(a)) for a in (math.tau * i / 8 for i in range(8))])
            tones.append("white" if k == 0 else body if k % 2 else belly)
        end = rings[-1]
        # The tail fin is upright.
        rings.append([(x + long * 0.16, y - 0.13 * long + (1 if math.sin(math.tau * i / 8) >= 0 else -1) * r * 0.9, z) for i, (x, _, z) in enumerate(end)])
        m.loft(rings, tones)
        for side in (-1, 1):
            m.column([(0.001, 0), (r * 0.34, 0.0), (r * 0.34, 0.012)], "white", (0.12 + long * 0.13, y, side * (r * 0.72) + 0.1 * long * math.sin(0.52)), 8, PLAIN, (side * 90, 0, 0))
            m.column([(0.001, 0), (r * 0.17, 0.0), (r * 0.17, 0.02)], "ink", (0.12 + long * 0.13, y, side * (r * 0.74) + 0.1 * long * math.sin(0.52)), 8, PLAIN, (side * 90, 0, 0))
    return m


def broom():
    """A broom of twigs on a bamboo stick. It has the same axes as a weapon, so that it fits into a fist."""
    m = Mesh(THIN)
    m.limb([(0, -0.75, 0), (0, 0.55, 0)], [0.015, 0.015], "straw", 6)
    m.column([(0.03, 0.5), (0.045, 0.62), (0.13, 0.98), (0.02, 1.0)], ["umber", "rust", "rust"], sides=8)
    return m


def cup():
    """A tea cup. It has the same axes as a weapon, so that it fits into a fist."""
    m = Mesh(THIN)
    m.column([(0.03, -0.05), (0.05, -0.045), (0.056, 0.05), (0.048, 0.05), (0.045, 0.02)], ["prussian", "prussian", "white", "moss_light"], sides=9)
    return m


def fire_pot():
    """A round clay pot full of powder, tied with a cord, with a fuse on top; 14 cm high."""
    m = Mesh(THIN)
    m.column([(0.025, -0.05), (0.05, -0.035), (0.06, 0), (0.06, 0.008), (0.05, 0.035), (0.028, 0.05), (0.03, 0.06), (0.01, 0.062)],
             ["umber", "rust", "straw", "rust", "rust", "straw", "umber"], sides=10)
    m.limb([(0, 0.05, 0), (0.004, 0.075, 0), (0.014, 0.09, 0)], [0.006, 0.005, 0.004], "paper", 5, PLAIN)
    return m
