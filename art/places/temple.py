"""The temple where the journey ends: its hall, and the opening doors of its gate."""
import math

from buildings import roof
from houses import flat
from mesh import PLAIN, THIN, Mesh, mix
from writing import write_down

WIDE, DEEP, FOOT = 11, 7, 1.15
POSTS = (-5.5, -3.5, -1.6, 1.6, 3.5, 5.5)


def hall():
    """The hall, on a stone base with a flight of steps in front. It faces -z and is open there."""
    m = Mesh()
    m.box((0, FOOT / 2, DEEP / 2), (WIDE + 2.2, FOOT, DEEP + 2.6), "stone", chamfer=0.04)
    m.box((0, FOOT - 0.04, DEEP / 2), (WIDE + 2.5, 0.16, DEEP + 2.9), "white", chamfer=0.03)
    for k in range(5):
        m.box((0, 0.115 + 0.23 * k, -2.75 + 0.34 * k), (4.2, 0.24, 0.4), "ash" if k % 2 else "stone", chamfer=0.02)
    for x in (-2.35, 2.35):
        m.box((x, 0.5, -1.95), (0.4, 1.0, 2.0), "ash", chamfer=0.03)
    body(m)
    eaves(m)
    roof(m, (0, 5.0, DEEP / 2), WIDE + 4.4, DEEP + 4.6, 3.1, 0.9, 0.2, snow=True)
    return m


def body(m):
    """Adds white walls between red posts. In the middle, lamps and gold are visible."""
    m.box((0, FOOT + 1.75, DEEP / 2 + 0.6), (WIDE - 0.3, 3.5, DEEP - 1.4), "paper", ink=THIN)
    for x in POSTS:
        m.column([(0.2, FOOT), (0.2, FOOT + 3.55)], "vermilion", (x, 0, 0), 10)
        m.column([(0.27, FOOT), (0.25, FOOT + 0.12)], "ash", (x, 0, 0), 10, THIN)
    front = 1.28
    flat(m, 0, FOOT + 1.5, front - 0.02, 3.0, 2.9, mix("ochre", "umber", 0.35))
    flat(m, 0, FOOT + 1.25, front - 0.04, 2.2, 2.1, mix("straw", "ochre", 0.4))
    for x in (-4.5, -2.5, 2.5, 4.5):
        m.box((x, FOOT + 1.5, front), (1.7, 2.9, 0.08), "umber", chamfer=0.01, ink=THIN)
        for i in range(6):
            m.box((x - 0.66 + i * 0.264, FOOT + 1.75, front - 0.06), (0.05, 2.3, 0.04), "bark", chamfer=0.005, ink=PLAIN)
    # The statue is only a dark shape in front of the gold: a Buddha who sits with crossed legs, and a halo behind his head.
    m.column([(0.62, 0), (0.62, 0.02)], "straw", (0, FOOT + 1.62, front - 0.06), 20, PLAIN, (-90, 0, 0))
    body = [(0.66, 0.34, 0), (0.84, 0.36, 0.1), (0.66, 0.3, 0.26), (0.36, 0.2, 0.36), (0.32, 0.18, 0.56), (0.42, 0.2, 0.82), (0.34, 0.17, 0.96), (0.1, 0.1, 1.04), (0.1, 0.1, 1.1),
            (0.2, 0.17, 1.2), (0.2, 0.17, 1.36), (0.12, 0.12, 1.48), (0.11, 0.11, 1.54), (0.03, 0.03, 1.62)]
    m.loft([[(wide * math.cos(a), FOOT + 0.5 + y, front - 0.3 + deep * math.sin(a)) for a in (math.tau * i / 12 for i in range(12))] for wide, deep, y in body], "bark", THIN)
    m.box((0, FOOT + 0.25, front - 0.2), (1.9, 0.5, 0.5), "vermilion_deep")


def eaves(m):
    m.box((0, FOOT + 3.3, 0), (WIDE + 0.9, 0.34, 0.3), "vermilion")
    m.box((0, FOOT + 3.68, -0.35), (WIDE + 2.4, 0.22, 0.24), "vermilion_deep")
    for x in POSTS:
        m.box((x, FOOT + 3.55, -0.2), (0.34, 0.24, 1.3), "vermilion_deep")
    for k in range(31):
        m.box((-6.6 + k * 0.44, FOOT + 3.88, -0.7), (0.1, 0.11, 2.2), "straw", ink=PLAIN)
    # A name plate over the entrance, with a character of a single stroke.
    m.box((0, FOOT + 3.2, -0.36), (1.5, 0.78, 0.1), "ink", (-12, 0, 0))
    m.box((0, FOOT + 3.2, -0.42), (1.3, 0.58, 0.05), "straw", (-12, 0, 0), 0.01, PLAIN)
    write_down(m, "一", 0, FOOT + 3.2, -0.455, 0.95, lean=12)


def leaf():
    """The right door of the gate. Its hinge is at x = 0, and it reaches to the left."""
    m = Mesh()
    m.box((-1.05, 1.78, 0.06), (2.1, 3.2, 0.12), "umber", chamfer=0.015)
    for face in (-0.01, 0.13):
        for k in range(4):
            m.box((-0.3 - k * 0.5, 1.78, face), (0.04, 3.1, 0.03), "bark", chamfer=0.005, ink=PLAIN)
        for y in (0.55, 1.75, 2.95):
            m.box((-1.05, y, face), (1.98, 0.2, 0.06), "bark", chamfer=0.01, ink=THIN)
    for y in (0.55, 1.75, 2.95):
        for k in range(4):
            m.column([(0.055, 0), (0.05, 0.04), (0.015, 0.06)], "ochre", (-0.3 - k * 0.5, y, -0.035), 6, PLAIN, (-90, 0, 0))
    return m
