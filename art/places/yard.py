"""The practice yard of the town: trodden earth behind a white wall, with four marked arenas and training equipment.

The player enters through the gate in the south, at z = 0, and looks towards +z. Each arena has a pattern that can be
recognised from far away: a ring, a clock face, a torn ring, a board of cells.
"""
import math

from buildings import roof
from grounds import blob, stroke, surround
from houses import crest, flat
from mesh import PLAIN, THIN, Mesh, mix
from stages import put

WIDE, LONG = 46, 42
# The middle of each arena as (x, z), and half the width of the area that is free for fights, in metres.
ARENAS = {"turn": (-12, 11), "time": (12, 11), "real": (-12, 30), "phase": (12, 30)}
ROOM = 6.5
CELL, CELLS = 1.5, 8    # size of a cell on the fourth arena's board in metres, and cells per side


def ring(m, at, inner, outer, colour, y, sides=56, part=(0, 1)):
    """Adds a ring on the ground, or a part of one. It is raised like a rope, since a flat one would look like a dashed
    line from the other end of the yard.
    """
    points = []
    for i in range(sides + 1):
        a = math.tau * (part[0] + (part[1] - part[0]) * i / sides)
        points += [(at[0] + r * math.sin(a), high, at[1] + r * math.cos(a)) for r, high in ((inner, y), ((inner + outer) / 2, y + 0.07), (outer, y))]
    m.piece(points, [[3 * i + k, 3 * i + k + 1, 3 * i + k + 4, 3 * i + k + 3] for i in range(sides) for k in (0, 1)], colour, PLAIN, (0, 1, 0))


def area(m, x0, z0, x1, z1, colour, y):
    m.piece([(x0, y, z0), (x0, y, z1), (x1, y, z1), (x1, y, z0)], [[0, 1, 2, 3]], colour, PLAIN, (0, 1, 0))


def ground():
    m = Mesh(PLAIN)
    earth, dark, light = mix("earth", "straw", 0.2), mix("earth", "umber", 0.2), mix("earth", "paper", 0.45)
    surround(m, blob(170, 1, 0, at=(0, 20)), blob(24, 1, 0, at=(0, 20)), mix("moss", "moss_light", 0.5), -0.14)
    rectangle = lambda x, low, high: [(-x, low), (x, low), (x, high), (-x, high)]
    surround(m, rectangle(WIDE / 2 + 4, -5, LONG + 4), rectangle(WIDE / 2 - 1, 0.5, LONG - 1), mix("moss", "ochre", 0.2), -0.08)
    area(m, -WIDE / 2, -0.5, WIDE / 2, LONG, earth, -0.04)
    area(m, -3, -12, 3, 0, earth, -0.05)
    # The path between the arenas has been swept, and shows the marks of the broom.
    area(m, -3.2, 0, 3.2, 36, light, -0.03)
    for k in range(20):
        stroke(m, (0.3 * math.sin(k * 1.7), 1 + k * 1.75), 2.4, 0.16, mix(light, dark, 0.35), -0.02, bow=0.09)
    turn, time, real, phase = (ARENAS[name] for name in ("turn", "time", "real", "phase"))
    for at in (turn, time, real):
        m.sheet(blob(ROOM + 0.4, at[0], 0.02, 56, at), dark, -0.03)
        m.sheet(blob(ROOM, at[0], 0, 56, at), light, -0.02)
    # The turn-based arena: a ring, and a line for each side to wait on.
    ring(m, turn, ROOM - 0.5, ROOM - 0.25, "indigo", -0.008)
    for side in (-1, 1):
        m.box((turn[0], 0.01, turn[1] + side * 2.4), (3.6, 0.06, 0.16), "indigo", ink=PLAIN)
    # The active-time arena: a clock face with twelve hours.
    ring(m, time, ROOM - 0.4, ROOM - 0.2, "rust", -0.008)
    for k in range(12):
        a, long = math.tau * k / 12, 1.1 if k % 3 == 0 else 0.55
        c, s = math.cos(a), math.sin(a)
        points = [(time[0] + r * s + w * c, -0.008, time[1] + r * c - w * s) for r, w in ((ROOM - 0.6, 0.16), (ROOM - 0.6, -0.16), (ROOM - 0.6 - long, -0.1), (ROOM - 0.6 - long, 0.1))]
        m.piece(points, [[3, 2, 1, 0]], "rust", PLAIN, (0, 1, 0))
    # The real-time arena: a torn ring, like a brush stroke.
    for k, (a, b, w) in enumerate(((0.02, 0.45, 0.42), (0.47, 0.8, 0.3), (0.82, 0.97, 0.2))):
        ring(m, real, ROOM - 0.25 - w, ROOM - 0.25, "vermilion", -0.008, 24, (a, b))
    # The phase arena, where the sides take turns: a board of cells with lines between them.
    half = CELL * CELLS / 2
    area(m, phase[0] - half - 0.5, phase[1] - half - 0.5, phase[0] + half + 0.5, phase[1] + half + 0.5, dark, -0.03)
    area(m, phase[0] - half - 0.12, phase[1] - half - 0.12, phase[0] + half + 0.12, phase[1] + half + 0.12, mix("umber", "earth", 0.5), -0.02)
    for i in range(CELLS):
        for j in range(CELLS):
            x, z = phase[0] - half + i * CELL, phase[1] - half + j * CELL
            tone = mix("earth", "paper", 0.85 if (i + j) % 2 else 0.25)
            area(m, x + 0.05, z + 0.05, x + CELL - 0.05, z + CELL - 0.05, tone, -0.01)
    return m


def weapon_rack():
    """A rack of wooden swords and staffs for training."""
    m = Mesh()
    for x in (-1.0, 1.0):
        m.box((x, 0.75, 0), (0.1, 1.5, 0.12), "bark")
        m.box((x, 0.05, 0), (0.12, 0.1, 0.8), "bark")
    for y in (0.35, 1.1):
        m.box((0, y, -0.04), (2.2, 0.08, 0.1), "umber")
    for k in range(7):
        x, long = -0.78 + k * 0.26, (1.05, 1.75, 1.05, 1.05, 1.9, 1.05, 0.8)[k]
        m.limb([(x, 0.2, -0.16), (x + 0.02, 0.2 + long * 0.5, -0.11), (x, 0.2 + long, -0.1)], [0.026, 0.03, 0.018], ("ochre", "umber", "straw")[k % 3], 6, THIN)
        if long < 1.5:
            m.column([(0.055, 0), (0.055, 0.02)], "bark", (x, 0.2 + long * 0.28, -0.14), 7, PLAIN)
    return m


def straw_target():
    """A rolled straw mat on a post, with some cuts in it."""
    m = Mesh()
    m.column([(0.32, -0.03), (0.28, 0.1)], "umber", sides=8)
    m.column([(0.05, 0.05), (0.05, 0.6)], "bark", sides=6)
    m.column([(0.11, 0.5), (0.15, 0.56), (0.15, 1.5), (0.13, 1.62)], ["ochre", "straw", "ochre"], sides=9)
    for y in (0.72, 1.05, 1.38):
        m.column([(0.162, y - 0.025), (0.162, y + 0.025)], "umber", sides=9, ink=PLAIN)
    m.box((0.02, 1.22, -0.13), (0.24, 0.03, 0.08), "umber", (0, 0, 32), 0.005, PLAIN)
    m.box((-0.02, 0.9, -0.13), (0.2, 0.03, 0.08), "umber", (0, 0, -28), 0.005, PLAIN)
    return m


def straw_man():
    """A straw man with a hat and an angry face."""
    m = Mesh()
    m.column([(0.05, 0), (0.05, 1.0)], "bark", sides=6)
    m.column([(0.16, 0.62), (0.2, 0.7), (0.24, 1.2), (0.15, 1.42), (0.08, 1.46)], "straw", sides=9)
    m.limb([(-0.68, 1.24, 0), (0, 1.3, 0), (0.68, 1.24, 0)], [0.06, 0.1, 0.06], "straw", 7)
    m.column([(0.215, 0.86), (0.225, 0.94)], "vermilion", sides=9, ink=THIN)
    m.column([(0.06, 1.42), (0.13, 1.52), (0.13, 1.66), (0.04, 1.74)], "paper_shade", sides=8)
    for side in (-1, 1):
        m.box((side * 0.05, 1.61, -0.125), (0.07, 0.018, 0.02), "ink", (0, 0, side * 18), 0.004, PLAIN)
        m.box((side * 0.05, 1.575, -0.125), (0.03, 0.022, 0.02), "ink", ink=PLAIN)
    m.column([(0.34, 1.66), (0.2, 1.76), (0.03, 1.86)], ["ochre", "straw"], sides=12)
    return m


def drum():
    """The great drum that begins and ends every practice fight."""
    m = Mesh()
    for z in (-0.35, 0.35):
        for side in (-1, 1):
            m.box((side * 0.5, 0.4, z), (0.09, 0.95, 0.09), "bark", (0, 0, side * 28))
    m.box((0, 0.42, 0), (0.8, 0.08, 0.9), "bark")
    m.column([(0.46, -0.5), (0.58, -0.25), (0.61, 0), (0.58, 0.25), (0.46, 0.5)], "vermilion_deep", (0, 1.15, 0), 14, rotation=(90, 0, 0))
    for side in (-1, 1):
        m.column([(0.44, 0.5), (0.45, 0.54), (0.02, 0.545)], ["umber", "paper"], (0, 1.15, 0), 14, THIN, rotation=(side * 90, 0, 0))
    m.limb([(0.75, 0.05, -0.5), (0.62, 0.75, -0.44)], [0.025, 0.025], "straw", 6, THIN)
    return m


def master_seat():
    """An open hall at the far end of the yard, one step up, from which the masters watch."""
    m = Mesh()
    m.box((0, 0.2, 0), (10.4, 0.45, 4.4), "umber")
    for i in range(7):
        flat(m, -4.4 + i * 1.47, 0.2, -2.21, 0.05, 0.4, "bark")
    m.box((0, 0.44, 0), (10, 0.05, 4.0), mix("straw", "moss_light", 0.35), ink=THIN)
    for x in (-4.9, -1.7, 1.7, 4.9):
        for z in (-1.9, 1.9):
            m.box((x, 1.75, z), (0.2, 2.7, 0.2), "bark")
    m.box((0, 1.75, 1.95), (9.8, 2.6, 0.08), "paper", ink=THIN)
    for i in range(13):
        flat(m, -4.65 + i * 0.775, 1.75, 1.9, 0.05, 2.6, "bark")
    for side in (-1, 1):
        m.box((side * 4.9, 1.75, 1.0), (0.08, 2.6, 1.8), "paper", ink=THIN)
    m.box((0, 3.05, -1.9), (10.2, 0.24, 0.22), "bark")
    m.box((0, 3.05, 1.9), (10.2, 0.24, 0.22), "bark")
    # Curtains in the colours of the school.
    for x in (-3.3, 0, 3.3):
        m.box((x, 2.68, -1.95), (3.0, 0.5, 0.03), "indigo" if x else "vermilion_deep", chamfer=0.01, ink=THIN)
        crest(m, x, 2.68, -1.98, 0.4, "paper", "indigo" if x else "vermilion_deep", 4)
    roof(m, (0, 3.2, 0), 12.2, 6.2, 1.7, 0.3, 0.12)
    return m


def arena_sign(colour, dots):
    """A tall banner, whose colour and marks say which arena it belongs to."""
    m = Mesh(THIN)
    m.column([(0.05, -0.1), (0.04, 3.7)], "umber", sides=7)
    m.column([(0.025, 0), (0.025, 0.86)], "umber", (0, 3.58, 0), 6, rotation=(0, 0, -90))
    m.box((0.43, 2.35, 0), (0.74, 2.4, 0.025), colour, chamfer=0.006)
    for side in (-1, 1):
        for k in range(dots):
            y = 2.9 - k * 0.42
            m.column([(0.01, 0.0), (0.15, 0.0), (0.15, 0.012), (0.01, 0.012)], "white", (0.43, y, side * 0.013), 12, PLAIN, rotation=(side * 90, 0, 0))
    m.column([(0.3, -0.03), (0.24, 0.1)], "ash", sides=8)
    return m


SIGNS = {"turn": ("indigo", 1), "time": ("rust", 2), "real": ("vermilion", 3), "phase": ("pine", 4)}


def pieces():
    half, result = WIDE / 2, [put("yard"), put("hills", 0, 20, size=1.5), put("mountain", 0, 20, -10, 1.6), put("clouds", 0, 20, -6, 1.6)]
    for side in (-1, 1):
        result += [put("wall", side * (half + 0.3), 1.8 + 4 * k, 90) for k in range(11)] + [put("wall", side * (5.4 + 4 * k), -0.3) for k in range(5)]
    result += [put("wall", -half + 1.5 + 4 * k, LONG + 0.3) for k in range(12)]
    result += [put("yard-gate", 0, -0.3, 180), put("master-seat", 0, 38.4), put("drum", -3.6, 35.2, 20), put("lantern", 4.0, 35.0)]
    for name, (x, z) in ARENAS.items():
        inwards = 1 if x < 0 else -1
        result += [put(f"sign-{name}", x + inwards * (ROOM + 0.9), z - ROOM - 0.4), put("weapon-rack", x - inwards * (ROOM + 2.6), z, -inwards * 90)]
    (x, z), r = ARENAS["real"], ROOM + 1.1
    for k, degrees in enumerate((200, 235, 270, 305, 340)):
        a = math.radians(degrees)
        result.append(put("straw-man" if k % 2 else "straw-target", x + r * math.sin(a), z + r * math.cos(a), degrees + 180 - 180))
    result += [put("straw-target", -21, 3 + k * 1.6, 90) for k in range(2)] + [put("straw-man", 21, 20.5, 90), put("straw-target", 20.6, 22.4, 90), put("bench", -4.6, 20.5, 90), put("bench", 4.6, 20.5, 270),
               put("rain-barrel", 21.6, 2.0), put("barrels", -21.4, 40.2, 20), put("rain-barrel", 6.6, 36.0)]
    # The roofs of the town behind the wall, and trees on the other sides.
    for k, name in enumerate(("house-dwelling", "storehouse", "house-tea", "house-merchant", "house-shuttered")):
        result.append(put(name, -19 + k * 7.4 + (7 if k > 1 else 0), -7.5, 180))
    for name, x, z, turn, size in (("pine-tall", -28, 8, 10, 1.2), ("pine", -27, 19, 60, 1.3), ("cherry", -28, 31, 200, 1.3), ("pine-tall", -20, 47, 90, 1.1), ("cherry", -7, 48, 20, 1.3),
                                   ("pine", 9, 48, 120, 1.3), ("pine-tall", 20, 47, 10, 1.2), ("bamboo", 28, 33, 40, 1), ("bamboo", 28, 28, 140, 1.1), ("cherry", 28, 17, 80, 1.25), ("pine-tall", 28, 6, 300, 1.1)):
        result.append(put(name, x, z, turn, size))
    return result


def border():
    half = WIDE / 2
    sides = [((0, -0.1), (WIDE, 0.2)), ((0, LONG), (WIDE, 0.2)), ((-half, LONG / 2), (0.2, LONG)), ((half, LONG / 2), (0.2, LONG))]
    # The player can stand in the gate, but go no further.
    sides[:1] = [((side * (half / 2 + 0.75), -0.1), (half - 1.5, 0.2)) for side in (-1, 1)] + [((0, -1.5), (3.2, 0.2))]
    return [{"shape": "box", "position": [x, 2.5, z], "rotation": [0, 0, 0], "size": [w, 5, d]} for (x, z), (w, d) in sides]
