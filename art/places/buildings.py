"""Buildings and other things outside the town: gates, walls, fences, lanterns, and the veranda of the menus."""
import math

from mesh import BURNING, FULL, PLAIN, THIN, Mesh, mix
from writing import write_down


def roof(mesh, at, length, depth, rise, lift=0.25, thick=0.14, tile="soot", line="ink", snow=False):
    """Adds a gabled roof of tiles along the x axis, with slightly hollow slopes and ends that curve upwards."""
    cells = round(length / 0.45)
    across = [-1, -0.72, -0.4, -0.08, 0.08, 0.4, 0.72, 1] if depth > 2 else [-1, -0.45, -0.08, 0.08, 0.45, 1]
    if mesh.far:
        cells, across = max(2, cells // 2), [-1, -0.45, 0, 0.45, 1]

    def ring(x):
        share = abs(2 * x / length)
        up = lift * share ** 3
        high = lambda t: rise * (1 - abs(t)) ** 1.35 + up * (0.4 + 0.6 * abs(t))
        top = [(at[0] + x, at[1] + high(t) + thick, at[2] + t * depth / 2) for t in across]
        return top + [(at[0] + x, at[1] + high(t), at[2] + t * depth / 2 * 0.97) for t in reversed(across)]
    step, rings, colours = length / cells, [], []
    for i in range(cells):
        x = -length / 2 + i * step
        rings += [ring(x), ring(x + step * 0.78)]
        colours += [tile, line]
    rings.append(ring(length / 2))
    colours = colours[:len(rings) - 1]
    mesh.loft(rings, colours)
    # The ridge, and the round tiles at its ends.
    top = at[1] + rise + thick
    mesh.limb([(at[0] + x, top + 0.05 + 0.4 * lift * abs(2 * x / length) ** 3, at[2])
               for x in (-length / 2 - 0.05, -length / 3, 0, length / 3, length / 2 + 0.05)], [0.13 + 0.02 * depth] * 5, tile, 8)
    if snow:
        for side in (-1, 1):
            cover = []
            for k in range(7):
                x = (k / 3 - 1) * length * 0.5
                up = lift * abs(2 * x / length) ** 3
                sag = 0.02 * (k % 2)
                cover.append([(at[0] + x, at[1] + rise * (1 - t) ** 1.35 + up * (0.4 + 0.6 * t) + thick + h, at[2] + side * t * depth / 2)
                              for t, h in ((0.05, 0.02), (0.05, 0.2), (0.5, 0.16), (0.93 + sag, 0.12), (0.98 + sag, 0.0), (0.5, 0.02))])
            mesh.loft(cover, "white")


def gate(snow=False, doors=True):
    """A roofed gate that faces -z, 4 m wide inside, with closed doors or without doors."""
    m = Mesh()
    wood, dark = "vermilion", "vermilion_deep"
    for x in (-2.3, 2.3):
        m.box((x, 0.12, 0), (0.75, 0.3, 0.75), "ash")
        # The post is thicker than the wall beside it. If they had a surface in the same plane, it would flicker.
        m.box((x, 2.2, 0), (0.5, 4.0, 0.5), wood)
        m.box((x, 0.55, 0), (0.55, 0.55, 0.55), "ink", chamfer=0.015)
        m.box((x, 1.7, 1.5), (0.3, 3.4, 0.3), dark)
        m.box((x, 3.25, 0.8), (0.16, 0.24, 2.0), dark)
        # The bracket under the eaves.
        m.box((x, 4.2, 0), (0.5, 0.22, 1.7), dark)
        m.box((x, 4.38, 0), (0.3, 0.18, 2.5), wood)
    m.box((0, 3.62, 0), (6.6, 0.42, 0.4), wood)
    for x in (-3.3, 3.3):
        m.box((x, 3.62, 0), (0.1, 0.46, 0.44), "ochre", chamfer=0.015)
    m.box((0, 4.18, 0), (5.4, 0.24, 0.3), dark)
    m.box((0, 4.55, 0), (6.4, 0.2, 0.26), wood)
    for z in (-1.0, 1.0):
        m.box((0, 4.52, z), (6.4, 0.16, 0.16), wood)
    for i in range(17):
        m.box((-3.2 + i * 0.4, 4.62, 0), (0.09, 0.1, 3.1), "straw", ink=PLAIN)
    # The doors: planks behind a frame, with brass fittings.
    for side in (-1, 1) if doors else ():
        m.box((side * 1.03, 1.78, 0.06), (2.1, 3.2, 0.12), "umber", chamfer=0.015)
        for k in range(4):
            m.box((side * (0.28 + k * 0.5), 1.78, -0.01), (0.04, 3.1, 0.03), "bark", chamfer=0.005, ink=PLAIN)
        for y in (0.55, 1.75, 2.95):
            m.box((side * 1.04, y, -0.03), (1.98, 0.2, 0.06), "bark", chamfer=0.01, ink=THIN)
            for k in range(4):
                m.column([(0.055, 0), (0.05, 0.04), (0.015, 0.06)], "ochre", (side * (0.28 + k * 0.5), y, -0.055), 6, PLAIN, (-90, 0, 0))
    m.box((0, 0.1, -0.05), (4.3, 0.2, 0.4), "ash")
    # The school's name hangs above the doors.
    m.box((0, 3.85, -0.36), (0.74, 1.3, 0.1), "ink", (-12, 0, 0))
    m.box((0, 3.85, -0.41), (0.58, 1.14, 0.05), "straw", (-12, 0, 0), 0.01, PLAIN)
    write_down(m, "一太刀", 0, 3.85, -0.445, 0.33, lean=12)
    roof(m, (0, 4.66, 0), 8.0, 4.0, 1.35, 0.45, snow=snow)
    return m


def wall(snow=False):
    """4 m of a plastered wall with tiles on top."""
    m = Mesh()
    m.box((0, 0.22, 0), (4.0, 0.56, 0.62), "ash")
    m.box((0, 1.2, 0), (4.0, 1.6, 0.42), "paper")
    m.box((0, 1.0, 0), (4.0, 0.09, 0.45), "umber", chamfer=0.01, ink=THIN)
    m.box((0, 1.94, 0), (4.0, 0.16, 0.56), "umber")
    for x in (-1.94, 1.94):
        m.box((x, 1.2, 0), (0.14, 1.5, 0.47), "umber", chamfer=0.015, ink=THIN)
    roof(m, (0, 2.0, 0), 4.0, 1.2, 0.4, 0, 0.1, snow=snow)
    return m


def torii(colour="vermilion", foot="ink", snow=False):
    """The gate of a shrine. It faces -z and has 5 m between its posts."""
    m = Mesh()
    for side in (-1, 1):
        m.column([(0.5, -0.05), (0.48, 0.16), (0.3, 0.22), (0.3, 0.8)], ["ash", "ash", foot], (side * 2.5, 0, 0), 10, crisp=0.03)
        m.column([(0.27, 0.75), (0.22, 4.9)], colour, (side * 2.5, 0, 0), 10, rotation=(0, 0, side * 2.2))
    m.box((0, 3.95, 0), (6.6, 0.36, 0.26), colour)
    for x in (-2.9, -1.95, 1.95, 2.9):
        m.box((x, 4.0, 0), (0.12, 0.5, 0.36), "ink", chamfer=0.015)
    m.box((0, 4.45, 0), (0.6, 0.85, 0.16), "ink")
    m.box((0, 4.45, -0.09), (0.4, 0.65, 0.05), "ochre", chamfer=0.01, ink=THIN)

    def lintel(y, high, deep, reach, lift, tone):
        rings = []
        for k in range(9):
            x = (k / 4 - 1) * reach
            up = y + lift * abs(k / 4 - 1) ** 2.4
            slant = 0.1 * (k / 4 - 1)
            rings.append([(x + slant * s, up + h, z) for s, h, z in ((0, 0, -deep), (0, 0, deep), (1, high, deep * 1.1), (1, high, -deep * 1.1))])
        m.loft(rings, tone)
    lintel(4.85, 0.26, 0.2, 3.5, 0.3, colour)
    lintel(5.12, 0.2, 0.27, 3.75, 0.36, "ink")
    if snow:
        lintel(5.33, 0.12, 0.24, 3.7, 0.36, "white")
    return m


def lantern(snow=False, lit=True):
    """A stone lantern, 1.9 m high."""
    m = Mesh()
    m.column([(0.46, -0.05), (0.44, 0.14), (0.3, 0.24), (0.2, 0.3)], ["ash", "ash", "stone"], sides=6, crisp=0.03)
    m.column([(0.17, 0.26), (0.14, 0.6), (0.16, 0.98)], "stone", sides=10)
    m.column([(0.16, 0.94), (0.36, 1.08), (0.37, 1.18), (0.22, 1.2)], ["ash", "stone", "stone"], sides=6, crisp=0.02)
    m.column([(0.23, 1.18), (0.23, 1.5)], "stone", sides=6, crisp=0.02)
    for k in range(3):
        a = math.radians(30 + 120 * k)
        m.box((0.205 * math.cos(a), 1.34, 0.205 * math.sin(a)), (0.03, 0.19, 0.15), "straw" if lit else "soot",
              (0, -math.degrees(a), 0), 0.005, BURNING if lit else THIN)
    top = "white" if snow else "ash"
    m.column([(0.24, 1.46), (0.52, 1.52), (0.5, 1.6), (0.27, 1.72), (0.1, 1.82)], ["ash", "ash", top, top], sides=6, crisp=0.02)
    m.column([(0.05, 1.8), (0.1, 1.87), (0.08, 1.95), (0.01, 2.04)], top, sides=8)
    return m


def fence():
    """3 m of a bamboo fence, 1 m high."""
    m = Mesh(THIN)
    for x in (-1.5, 0, 1.5):
        m.column([(0.06, -0.1), (0.055, 1.12)], "umber", (x, 0, 0), 7)
    for i in range(9):
        if i % 4:
            m.column([(0.032, -0.05), (0.03, 0.95 + 0.05 * (i % 2))], mix("straw", "moss_light", 0.3), (-1.5 + i * 0.375, 0, 0.05), 6)
    for y in (0.3, 0.62, 0.9):
        m.column([(0.032, -1.55), (0.03, 1.55)], "straw", (0, y, -0.045), 6, rotation=(0, 0, 90))
        for x in (-1.5, 0, 1.5):
            m.box((x, y, -0.01), (0.06, 0.08, 0.15), "ink", (0, 0, 20), 0.01, PLAIN)
    return m


def steps():
    """Three flat stone steps that lead up to a gate. The highest is the one towards +z."""
    m = Mesh()
    for k in range(3):
        m.box((0, 0.02 + 0.05 * k, -0.9 + 0.75 * k), (4.8 - 0.3 * k, 0.12 + 0.1 * k, 0.8), "stone" if k % 2 else "ash", chamfer=0.03)
    return m


def rocks(snow=False):
    m = Mesh()
    for at, r, tone in (((0, 0, 0), 0.75, "ash"), ((0.95, 0, 0.2), 0.45, "stone"), ((-0.45, 0, -0.7), 0.34, "ash")):
        top = "white" if snow else mix(tone, "moss", 0.45)
        m.column([(r, -0.1), (r * 1.05, r * 0.3), (r * 0.8, r * 0.75), (r * 0.35, r * 1.02)], [tone, tone, top], at, 7, spin=40 * r)
    return m


def banner(colour="indigo"):
    """A tall banner on a pole, with the school's sign."""
    m = Mesh(THIN)
    m.column([(0.045, -0.1), (0.035, 4.4)], "umber", sides=7)
    m.column([(0.025, 0), (0.025, 0.8)], "umber", (0, 4.25, 0), 6, rotation=(0, 0, -90))
    rings = []
    for k in range(8):
        y, wave = 4.2 - k * 0.42, 0.05 * math.sin(k * 1.1)
        rings.append([(0.05, y, wave), (0.75 + 0.02 * k, y, wave * 2.4), (0.75 + 0.02 * k, y, wave * 2.4 + 0.02), (0.05, y, wave + 0.02)])
    m.loft(rings, [colour, "paper", "paper", colour, colour, colour, colour])
    return m


def veranda():
    """A wooden veranda with a view towards +z, where it is open. It is 7 m wide, and its floor is at height 0."""
    m = Mesh()
    for i in range(9):
        m.box((0, -0.05, -2.9 + i * 0.52), (7.6, 0.1, 0.5), mix("umber", "ochre", 0.28 + 0.08 * (i % 3)), chamfer=0.012, ink=THIN)
    m.box((0, -0.2, 1.55), (7.8, 0.26, 0.16), "bark")
    for x in (-3.5, -0.9, 3.5):
        if x != -0.9:
            m.box((x, 1.25, 1.35), (0.2, 2.7, 0.2), "bark")
        m.box((x, -0.9, 1.35), (0.18, 1.5, 0.18), "bark")
    m.box((0, 2.55, 1.35), (7.8, 0.24, 0.18), "bark")
    # A low railing on the right. In the middle, where people sit, there is none.
    for x in (1.3, 2.4):
        m.box((x, 0.3, 1.4), (0.09, 0.6, 0.09), "umber")
    for y, h in ((0.34, 0.06), (0.62, 0.09)):
        m.box((2.45, y, 1.4), (2.5, h, 0.09), "umber", ink=THIN)
    # The eaves with their rafters, as seen from below.
    for i in range(16):
        m.box((-3.9 + i * 0.52, 2.78, 1.5), (0.09, 0.12, 2.2), "umber", (6, 0, 0), 0.012, THIN)
    m.box((0, 2.9, 1.4), (8.6, 0.06, 2.6), "soot", (6, 0, 0), ink=THIN)
    m.box((0, 2.73, 2.62), (8.6, 0.16, 0.1), "ink")
    # A sliding paper door on the left.
    m.box((-3.45, 1.2, -1.0), (0.05, 2.4, 3.2), "paper", chamfer=0.01, ink=THIN)
    for z in (-2.5, -1.75, -1.0, -0.25, 0.5):
        m.box((-3.4, 1.2, z), (0.07, 2.4, 0.07 if z in (-2.5, 0.5) else 0.035), "bark", chamfer=0.008, ink=THIN)
    for y in (0.08, 0.5, 0.95, 1.4, 1.85, 2.35):
        m.box((-3.4, y, -1.0), (0.07, 0.16 if y == 0.08 else 0.04, 3.1), "bark", chamfer=0.008, ink=THIN)
    # The bell under the eaves.
    m.limb([(2.2, 2.5, 1.2), (2.2, 2.22, 1.2)], [0.006, 0.006], "ink", 4, PLAIN)
    m.column([(0.085, 0), (0.09, 0.05), (0.06, 0.14), (0.015, 0.17)], "ochre", (2.2, 2.06, 1.2), 10)
    m.box((2.2, 1.83, 1.2), (0.075, 0.28, 0.012), "paper", (0, 30, 4), 0.004, THIN)
    return m


def sword_stand():
    """A sheathed sword on its stand, about 1 m long."""
    m = Mesh()
    m.box((0, 0.03, 0), (0.72, 0.06, 0.24), "ink")
    for x in (-0.26, 0.26):
        m.box((x, 0.22, 0), (0.05, 0.34, 0.12), "ink", taper=0.8)
        m.box((x, 0.4, -0.05), (0.05, 0.1, 0.03), "ink", (-25, 0, 0), 0.008)
        m.box((x, 0.4, 0.05), (0.05, 0.1, 0.03), "ink", (25, 0, 0), 0.008)
    curve = lambda t: (t, 0.405 + 0.045 * (t / 0.55) ** 2, 0)
    m.limb([curve(x) for x in (-0.16, 0.0, 0.2, 0.4, 0.56)], [0.021] * 4 + [0.017], "vermilion_deep", 8)
    m.limb([curve(x) for x in (0.54, 0.585)], [0.022, 0.018], "ochre", 8, THIN)
    m.limb([curve(x) for x in (-0.175, -0.16)], [0.046, 0.046], "ochre", 12, THIN)
    for k in range(6):
        m.limb([curve(-0.178 - k * 0.042), curve(-0.216 - k * 0.042)], [0.0195, 0.0195], "ink" if k % 2 else "paper", 8, FULL)
    m.limb([curve(-0.43), curve(-0.45)], [0.021, 0.016], "ochre", 8, THIN)
    m.box((0.02, 0.36, 0.028), (0.1, 0.09, 0.012), "vermilion", (0, 0, 12), 0.004, THIN)
    return m


def paper_lamp():
    """A standing paper lamp, 0.8 m high."""
    m = Mesh()
    m.box((0, 0.03, 0), (0.34, 0.06, 0.34), "ink")
    m.box((0, 0.42, 0), (0.25, 0.66, 0.25), "straw", chamfer=0.01, ink=BURNING)
    m.box((0, 0.78, 0), (0.32, 0.05, 0.32), "ink")
    for x in (-0.13, 0.13):
        for z in (-0.13, 0.13):
            m.box((x, 0.41, z), (0.03, 0.74, 0.03), "ink", chamfer=0.006, ink=THIN)
    return m
