"""The training hall of the dojo: a wooden floor, an alcove at the far end, paper screens on the left, the garden on the
right.
"""
import math

from mesh import PLAIN, THIN, Mesh, mix
from writing import write_down

WIDE, LONG, HIGH = 12, 13, 3.5


def hall():
    """The whole hall. Its floor is at height 0, and the view goes towards +z, where the alcove is."""
    m = Mesh()
    floor(m)
    head(m)
    screens(m)
    garden_side(m)
    ceiling(m)
    return m


def floor(m):
    for i in range(24):
        tone = mix("umber", "ochre", 0.42 + 0.07 * ((i * 5) % 4))
        m.box((-WIDE / 2 + 0.25 + i * 0.5, -0.05, 0), (0.49, 0.1, LONG), tone, chamfer=0.008, ink=PLAIN)
    m.box((0, -0.35, 0), (WIDE - 0.3, 0.5, LONG - 0.3), "bark")


def head(m):
    z = LONG / 2
    for side in (-1, 1):
        m.box((side * 3.85, 0.5, z), (4.3, 1.0, 0.14), "umber", ink=THIN)
        for k in range(7):
            m.box((side * (1.95 + k * 0.63), 0.5, z - 0.08), (0.04, 0.96, 0.03), "bark", chamfer=0.005, ink=PLAIN)
        m.box((side * 3.85, 2.05, z), (4.3, 2.1, 0.12), "paper", ink=THIN)
        for x in (1.7, 3.85, 6.0):
            m.box((side * x, HIGH / 2, z - 0.06), (0.2, HIGH, 0.2), "bark")
        m.box((side * 3.85, 1.04, z - 0.07), (4.3, 0.1, 0.1), "bark", ink=THIN)
    m.box((0, 2.95, z - 0.06), (WIDE, 0.22, 0.2), "bark")
    m.box((0, 3.3, z), (WIDE, 0.5, 0.1), "paper_shade", ink=THIN)
    # The alcove: one step up, and about as deep as an arm is long.
    m.box((0, 0.1, z + 0.45), (3.3, 0.3, 1.1), "bark")
    m.box((0, 1.6, z + 1.0), (3.5, 3.0, 0.1), mix("moss", "paper_shade", 0.55), ink=THIN)
    # Its side walls are dark, since the sun shines on one of them.
    for side in (-1, 1):
        m.box((side * 1.72, 1.6, z + 0.5), (0.1, 3.0, 1.0), mix("moss", "bark", 0.55), ink=THIN)
    # A hanging scroll with one large character, and a vase.
    m.box((0, 1.75, z + 0.92), (0.95, 1.95, 0.03), "indigo", chamfer=0.005, ink=THIN)
    m.box((0, 1.75, z + 0.89), (0.75, 1.5, 0.03), "white", chamfer=0.005, ink=PLAIN)
    for y in (0.77, 2.74):
        m.box((0, y, z + 0.9), (1.08, 0.06, 0.07), "ink")
    write_down(m, "剣", 0, 1.9, z + 0.865, 0.62)
    m.box((0.24, 1.2, z + 0.865), (0.12, 0.12, 0.02), "vermilion", chamfer=0.005, ink=PLAIN)
    m.column([(0.09, 0), (0.17, 0.14), (0.13, 0.3), (0.06, 0.38), (0.08, 0.42)], "prussian", (1.15, 0.25, z + 0.55), 10)
    m.limb([(1.15, 0.62, z + 0.55), (1.2, 0.95, z + 0.5), (1.05, 1.36, z + 0.45)], [0.015, 0.013, 0.008], "bark", 5)
    for x, y, r in ((1.24, 0.93, 0.085), (1.08, 1.1, 0.1), (1.19, 1.22, 0.08), (1.03, 1.37, 0.1)):
        plum_blossom(m, x, y, z + 0.42, r)


def plum_blossom(m, x, y, z, radius):
    """Adds an open flower that faces the hall, with five round petals and an outline of ink."""
    for size, tone, at in ((1.2, "ink", z), (1, "petal", z - 0.01), (0.25, "vermilion", z - 0.02)):
        ways = [math.tau * i / 20 for i in range(20)]
        edge = [size * radius * (0.62 + 0.38 * abs(math.sin(2.5 * a)) ** 0.6) for a in ways]
        m.piece([(x + r * math.sin(a), y + r * math.cos(a), at) for a, r in zip(ways, edge)] + [(x, y, at)], [[i, (i + 1) % 20, 20] for i in range(20)], tone, PLAIN, (0, 0, -1))


def screens(m):
    """Adds sliding paper screens, through which daylight shines."""
    x = -WIDE / 2
    m.box((x, 1.25, 0), (0.05, 2.5, LONG), "white", ink=PLAIN)
    m.box((x, 3.05, 0), (0.08, 0.95, LONG), "paper_shade", ink=THIN)
    for z in range(-6, 7, 2):
        m.box((x + 0.05, HIGH / 2, z + 0.4), (0.18, HIGH, 0.18), "bark")
        m.box((x + 0.04, 0.28, z - 0.6), (0.06, 0.56, 1.8), "umber", chamfer=0.01, ink=THIN)
        for k in (1, 2, 3):
            m.box((x + 0.04, 1.5, z + 0.4 - k * 0.5), (0.04, 1.9, 0.03), "bark", chamfer=0.005, ink=PLAIN)
    for y in (0.92, 1.3, 1.68, 2.06):
        m.box((x + 0.04, y, 0), (0.04, 0.03, LONG), "bark", chamfer=0.005, ink=PLAIN)
    m.box((x + 0.05, 2.52, 0), (0.16, 0.16, LONG), "bark")


def garden_side(m):
    x = WIDE / 2
    for z in (-6.3, -2.1, 2.1, 6.3):
        m.box((x, HIGH / 2, z), (0.22, HIGH, 0.22), "bark")
    m.box((x, 2.95, 0), (0.18, 0.22, LONG), "bark")
    m.box((x + 0.75, -0.16, 0), (1.5, 0.12, LONG), mix("umber", "ochre", 0.35))
    m.box((x + 1.5, -0.4, 0), (0.12, 0.5, LONG), "bark")


def ceiling(m):
    for i in range(8):
        m.box((0, HIGH + 0.05, -LONG / 2 + 0.4 + i * 1.74), (WIDE, 0.22, 0.16), "bark", ink=THIN)
    m.box((0, HIGH + 0.2, 0), (WIDE + 2.2, 0.08, LONG), mix("umber", "ochre", 0.35), ink=THIN)
