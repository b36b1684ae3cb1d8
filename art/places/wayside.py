"""Things along the street of the post town: a well, a shrine, a stone figure, stalls, gates, barrels, washing."""
import math
import random

from grounds import blob
from houses import SHINGLES, TILES, crest, flat, lantern, slope
from mesh import BURNING, PLAIN, THIN, Mesh, mix
from plants import cloud
from writing import write_down


def tub(m, x, z, radius=0.3, high=0.55, tone="ochre", full=True, y=0.0):
    """Adds a wooden tub with two hoops."""
    m.column([(radius * 0.88, 0), (radius, high), (radius * 0.9, high), (radius * 0.88, high * 0.86)], [tone, tone, "umber"], (x, y, z), 9)
    for share in (0.2, 0.75):
        r = radius * (0.88 + 0.12 * share) + 0.012
        m.column([(r, high * share - 0.03), (r, high * share + 0.03)], "umber", (x, y, z), 9, PLAIN)
    if full:
        m.column([(radius * 0.9, high * 0.84), (0.01, high * 0.86)], "prussian", (x, y, z), 9, PLAIN)


def well():
    """A round stone well under a small roof, with a bucket on a rope."""
    m = Mesh()
    m.column([(1.25, -0.05), (1.2, 0.1)], "stone", sides=10, crisp=0.03)
    m.column([(0.72, 0.08), (0.7, 0.78), (0.56, 0.78), (0.54, 0.5)], ["ash", "stone", "ash"], sides=10, crisp=0.02)
    m.column([(0.55, 0.52), (0.01, 0.53)], "indigo_deep", sides=10, ink=PLAIN)
    for x in (-0.95, 0.95):
        m.box((x, 1.3, 0), (0.14, 2.5, 0.14), "umber")
    m.box((0, 2.1, 0), (2.3, 0.14, 0.14), "umber")
    m.column([(0.16, -0.07), (0.16, 0.07)], "bark", (0, 1.92, 0), 8, rotation=(0, 0, 90))
    m.limb([(0.02, 1.9, -0.14), (0.02, 1.1, -0.14)], [0.016, 0.016], "straw", 4, PLAIN)
    tub(m, 0.02, -0.14, 0.15, 0.22, full=False, y=0.88)
    for side in (-1, 1):
        slope(m, 2.7, (3.0, 0), (2.42, side * 1.15), 0.07, **SHINGLES)
    m.limb([(x, 3.08, 0) for x in (-1.4, 1.4)], [0.08] * 2, "bark", 6)
    tub(m, 1.45, -0.6, 0.26, 0.4)
    return m


def stone_figure():
    """The stone figure that protects travellers, with a red cloth round its neck. The player can rest and save the game
    here.
    """
    m = Mesh()
    m.box((0, 0.14, 0), (0.86, 0.34, 0.72), "ash", chamfer=0.04)
    m.column([(0.3, 0), (0.26, 0.08)], "stone", (0, 0.3, 0), 9, crisp=0.02)
    m.column([(0.2, 0.0), (0.23, 0.12), (0.21, 0.4), (0.15, 0.52), (0.08, 0.56)], "stone", (0, 0.37, 0), 9)
    m.column([(0.05, -0.16), (0.135, -0.1), (0.155, 0.02), (0.12, 0.13), (0.02, 0.18)], mix("stone", "paper", 0.25), (0, 1.05, -0.01), 9)
    # The cloth, its knot, and a cap.
    m.column([(0.245, 0), (0.235, 0.14), (0.14, 0.24)], "vermilion", (0, 0.66, -0.015), 9)
    m.box((0, 0.66, -0.225), (0.3, 0.2, 0.03), "vermilion", (-8, 0, 0), 0.01)
    m.column([(0.162, 0), (0.15, 0.09), (0.02, 0.16)], "vermilion", (0, 1.12, 0.0), 9)
    # A calm face: two closed eyes, and a mouth.
    for x in (-0.055, 0.055):
        m.box((x, 1.065, -0.152), (0.055, 0.012, 0.02), "ink", ink=PLAIN)
    m.box((0, 0.995, -0.14), (0.04, 0.011, 0.02), "vermilion_deep", ink=PLAIN)
    # Offerings: a bowl, two rice balls, flowers.
    m.column([(0.05, 0), (0.08, 0.05)], "prussian", (-0.26, 0.31, -0.22), 7, THIN)
    for x in (0.2, 0.3):
        m.column([(0.045, 0), (0.05, 0.04), (0.01, 0.09)], "white", (x, 0.31, -0.23), 6, THIN)
    for k in range(5):
        a = k * 1.3
        m.limb([(-0.34, 0.3, 0.1), (-0.36 + 0.05 * math.cos(a), 0.55 + 0.03 * k, 0.1 + 0.05 * math.sin(a))], [0.008, 0.006], "moss", 4, PLAIN)
        m.column([(0.01, -0.03), (0.035, 0), (0.01, 0.03)], "petal" if k % 2 else "white", (-0.36 + 0.05 * math.cos(a), 0.57 + 0.03 * k, 0.1 + 0.05 * math.sin(a)), 5, PLAIN)
    return m


def shelter():
    """A roof on two posts, with a back wall. It shelters the stone figure."""
    m = Mesh()
    m.box((0, 0.06, 0.1), (2.1, 0.2, 1.7), "stone", chamfer=0.03)
    for x in (-0.85, 0.85):
        m.box((x, 1.1, 0.75), (0.12, 2.0, 0.12), "umber")
        m.limb([(x, 1.5, 0.75), (x, 2.1, -0.6)], [0.05, 0.05], "umber", 6)
    m.box((0, 1.15, 0.78), (1.7, 1.7, 0.06), mix("umber", "ash", 0.2), ink=THIN)
    for side in (-1, 1):
        slope(m, 2.5, (2.6, 0.12), (2.06, 0.12 + side * 1.15), 0.08, **SHINGLES)
    m.limb([(x, 2.68, 0.12) for x in (-1.3, 1.3)], [0.08] * 2, "bark", 6)
    return m


def shrine():
    """A small shrine on a stone base, with steps, a rope and paper streamers."""
    m = Mesh()
    m.box((0, 0.3, 0.4), (3.0, 0.7, 2.8), "ash", chamfer=0.04)
    for k in range(3):
        m.box((0, 0.08 + 0.19 * k, -1.75 + 0.28 * k), (1.5, 0.2 + 0.0 * k, 0.32), "stone", chamfer=0.02)
    for x in (-0.95, 0.95):
        for z in (-0.55, 1.25):
            m.box((x, 1.6, z), (0.16, 2.0, 0.16), "vermilion")
    m.box((0, 1.6, 0.45), (1.8, 1.9, 1.6), "paper", ink=THIN)
    for side in (-1, 1):
        m.box((side * 0.4, 1.5, -0.38), (0.76, 1.6, 0.05), "umber", chamfer=0.01)
        for k in range(4):
            flat(m, side * 0.4, 1.1 + k * 0.25, -0.42, 0.66, 0.04, "bark")
    m.box((0, 2.5, -0.55), (2.4, 0.18, 0.18), "vermilion_deep")
    # The rope and its streamers.
    m.limb([(-0.95, 2.34, -0.66), (-0.4, 2.2, -0.68), (0, 2.17, -0.68), (0.4, 2.2, -0.68), (0.95, 2.34, -0.66)], [0.035, 0.055, 0.065, 0.055, 0.035], "straw", 6)
    for x in (-0.55, 0, 0.55):
        for k in range(3):
            flat(m, x + 0.05 * (k % 2), 2.02 - k * 0.12, -0.72 - 0.004 * k, 0.1, 0.13, "white")
    m.box((0, 0.86, -0.85), (0.9, 0.42, 0.4), "umber")
    for k in range(5):
        m.box((-0.34 + k * 0.17, 1.08, -0.85), (0.05, 0.04, 0.4), "bark", ink=PLAIN)
    from buildings import roof
    roof(m, (0, 2.62, 0.4), 3.4, 3.4, 1.1, 0.3, 0.1, "soot")
    return m


def tea_stall():
    """A tea stall with a striped cloth roof."""
    m = Mesh()
    m.box((0, 0.5, 0), (2.3, 0.9, 0.8), "umber")
    m.box((0, 0.98, -0.05), (2.5, 0.07, 1.0), mix("umber", "ochre", 0.5))
    for k in range(6):
        flat(m, -0.95 + k * 0.38, 0.5, -0.405, 0.04, 0.86, "bark")
    for x in (-1.15, 1.15):
        for z in (-0.5, 0.5):
            m.box((x, 1.2, z), (0.08, 2.4, 0.08), "bark", ink=THIN)
    slope(m, 2.7, (2.62, 0.75), (2.2, -0.95), 0.03, ["paper", "vermilion"], "vermilion_deep", 0.34)
    for i in range(8):
        m.box((-1.18 + i * 0.338, 2.1, -0.95), (0.3, 0.26, 0.02), "vermilion" if i % 2 else "paper", chamfer=0.005, ink=THIN)
    # A pot, cups, and dumplings on sticks.
    m.column([(0.13, 0), (0.2, 0.08), (0.18, 0.22), (0.06, 0.27), (0.07, 0.3)], "soot", (-0.75, 1.02, 0), 8)
    for k in range(3):
        m.column([(0.045, 0), (0.065, 0.09)], "prussian" if k % 2 else "white", (-0.3 + k * 0.17, 1.02, -0.15), 7, THIN)
    m.box((0.6, 1.05, -0.1), (0.7, 0.05, 0.4), "straw", ink=THIN)
    for k in range(4):
        x = 0.36 + k * 0.16
        m.limb([(x, 1.1, -0.32), (x, 1.1, 0.12)], [0.01, 0.01], "straw", 4, PLAIN)
        for j, tone in enumerate(("petal", "white", "moss_light")):
            m.column([(0.01, -0.045), (0.05, 0), (0.01, 0.045)], tone, (x, 1.11, -0.2 + j * 0.1), 6, PLAIN)
    lantern(m, -1.15, 1.95, -0.68, "vermilion", 0.9)
    return m


def parasol():
    """A wide paper parasol. There is room for a bench in front of its pole."""
    m = Mesh()
    m.limb([(0, 0, 0.45), (0, 2.7, 0.45)], [0.035, 0.03], "bark", 6)
    m.column([(0.3, -0.02), (0.26, 0.1)], "ash", (0, 0, 0.45), 8)
    sides = 16
    rings = []
    for r, y in ((1.55, 2.16), (0.8, 2.46), (0.08, 2.68)):
        rings.append([(r * math.cos(math.tau * i / sides), y, 0.45 + r * math.sin(math.tau * i / sides)) for i in range(sides)])
    under = [[(x * 0.995, y - 0.03, 0.45 + (z - 0.45) * 0.995) for x, y, z in ring] for ring in reversed(rings)]
    m.loft(rings + under, ["vermilion", "vermilion", "vermilion_deep", "vermilion_deep", "vermilion_deep"])
    m.column([(1.18, 2.32), (1.02, 2.385)], "paper", (0, 0.012, 0.45), sides, PLAIN)
    return m


def tea_bench():
    """The red bench under the parasol, where travellers drink tea. It is a piece of its own so that it stays visible while
    the parasol is faded.
    """
    m = Mesh()
    m.box((0, 0.42, 0), (1.9, 0.08, 0.7), "vermilion")
    m.box((0, 0.3, -0.355), (1.9, 0.2, 0.02), "vermilion_deep", ink=THIN)
    for x in (-0.8, 0.8):
        for z in (-0.25, 0.25):
            m.box((x, 0.2, z), (0.07, 0.4, 0.07), "bark", ink=THIN)
    m.column([(0.05, 0), (0.07, 0.09)], "prussian", (0.5, 0.46, -0.05), 7, THIN)
    return m


def town_gate():
    """The gate at each end of the town, with dark timbers and open doors. There are 5 m between its posts."""
    m = Mesh()
    for side in (-1, 1):
        m.box((side * 2.9, 2.1, 0), (0.42, 4.2, 0.42), "bark")
        m.box((side * 2.9, 0.14, 0), (0.7, 0.3, 0.7), "ash")
        m.box((side * 2.9, 1.6, 1.3), (0.24, 3.2, 0.24), "umber")
        m.box((side * 2.9, 2.6, 0.65), (0.14, 0.2, 1.5), "umber")
        # An open door, close to the wall.
        m.box((side * 2.62, 1.72, 1.25), (0.1, 3.1, 2.3), "umber", (0, side * 4, 0))
        for y in (0.6, 1.7, 2.8):
            m.box((side * 2.55, y, 1.25), (0.06, 0.16, 2.3), "bark", (0, side * 4, 0), ink=THIN)
        # Palisades up to the houses.
        for k in range(5):
            m.box((side * (3.35 + k * 0.36), 1.25, 0), (0.3, 2.5, 0.14), mix("umber", "bark", 0.15 * (k % 3)), chamfer=0.04, ink=THIN)
        m.box((side * 4.05, 1.9, -0.1), (2.0, 0.14, 0.08), "bark", ink=THIN)
        lantern(m, side * 2.1, 3.2, -0.3, "straw", 1.3)
    m.box((0, 3.85, 0), (7.4, 0.4, 0.34), "bark")
    m.box((0, 4.3, 0), (6.4, 0.22, 0.26), "umber")
    m.box((0, 4.08, -0.25), (1.5, 0.66, 0.1), "ink", (8, 0, 0))
    m.box((0, 4.08, -0.31), (1.3, 0.5, 0.04), "straw", (8, 0, 0), 0.01, PLAIN)
    for k in range(2):
        crest(m, -0.3 + k * 0.6, 4.06, -0.37, 0.36, "ink", "straw", 3 * k)
    for side in (-1, 1):
        slope(m, 8.0, (5.15, 0), (4.45, side * 1.5), 0.12, **TILES)
    m.limb([(x, 5.25, 0) for x in (-4.1, 4.1)], [0.14] * 2, "soot", 6)
    return m


# "Beware of fire", "road", and the name of the master's school.
NOTICES = "火用心", "道", "一太刀"


def notice_board():
    """A board with official notices, under a small roof."""
    m = Mesh()
    for x in (-1.3, 1.3):
        m.box((x, 1.35, 0), (0.13, 2.7, 0.13), "umber")
    m.box((0, 0.2, 0), (3.0, 0.5, 0.9), "ash", chamfer=0.05)
    m.box((0, 1.75, 0.02), (2.6, 1.3, 0.08), "umber")
    for k, (x, w, h) in enumerate(((-0.85, 0.6, 0.9), (-0.1, 0.7, 1.0), (0.75, 0.7, 0.8))):
        flat(m, x, 1.78, -0.035, w, h, "straw" if k % 2 else "paper")
        write_down(m, NOTICES[k], x, 1.78, -0.045, min(w * 0.8, h * 0.86 / len(NOTICES[k])), "ink")
    for side in (-1, 1):
        slope(m, 3.3, (2.98, 0), (2.6, side * 0.7), 0.07, **SHINGLES)
    return m


def barrels():
    """Three barrels of rice wine wrapped in straw, one on top of the others."""
    m = Mesh()
    for x, y, tone in ((-0.36, 0, "vermilion"), (0.36, 0, "indigo"), (0, 0.66, "vermilion")):
        m.column([(0.3, 0), (0.34, 0.1), (0.35, 0.33), (0.34, 0.56), (0.3, 0.66)], ["straw", "paper", "paper", "straw"], (x, y, 0), 10)
        m.column([(0.1, 0), (0.31, 0.012)], "umber", (x, y + 0.655, 0), 10, PLAIN)
        crest(m, x, y + 0.33, -0.362, 0.3, tone, "paper", 1 if y else 2)
    return m


def rain_barrel():
    """A barrel of water in case of fire, with small buckets piled on its lid."""
    m = Mesh()
    tub(m, 0, 0, 0.46, 0.85, "ochre", False)
    m.column([(0.48, 0.85), (0.47, 0.9)], "umber", sides=9)
    for x, z in ((-0.24, -0.12), (0.02, -0.16), (0.26, -0.1), (-0.1, 0.14), (0.16, 0.14)):
        tub(m, x, z, 0.12, 0.2, "straw", False, 0.9)
    for x in (-0.1, 0.12):
        tub(m, x, 0, 0.12, 0.2, "straw", False, 1.12)
    return m


def rice_cart():
    """A cart with three bales of rice. Its shafts rest on the ground."""
    m = Mesh()
    m.box((0, 0.62, 0), (1.1, 0.1, 1.9), "umber")
    for side in (-1, 1):
        m.column([(0.48, -0.05), (0.48, 0.05)], "bark", (side * 0.64, 0.48, 0.1), 14, rotation=(0, 0, 90), crisp=0.02)
        m.column([(0.36, -0.07), (0.36, 0.07)], "ochre", (side * 0.64, 0.48, 0.1), 14, THIN, rotation=(0, 0, 90))
        m.column([(0.1, -0.1), (0.1, 0.1)], "bark", (side * 0.64, 0.48, 0.1), 8, THIN, rotation=(0, 0, 90))
        m.limb([(side * 0.45, 0.62, -0.9), (side * 0.4, 0.1, -2.3)], [0.045, 0.04], "umber", 6)
    m.limb([(-0.45, 0.13, -2.2), (0.45, 0.13, -2.2)], [0.035, 0.035], "umber", 6)
    for x, y in ((-0.27, 0.9), (0.29, 0.9), (0.0, 1.32)):
        m.column([(0.14, -0.62), (0.25, -0.54), (0.26, 0), (0.25, 0.54), (0.14, 0.62)], ["ochre", "straw", "straw", "ochre"], (x, y, 0.1), 9, rotation=(90, 0, 0))
        for z in (-0.3, 0, 0.3):
            m.column([(0.268, -0.025), (0.268, 0.025)], "umber", (x, y, 0.1 + z), 9, PLAIN, (90, 0, 0))
    return m


def laundry(seed=1):
    """Washing on a bamboo pole, 3.4 m wide."""
    m, rnd = Mesh(THIN), random.Random(seed)
    for x in (-1.7, 1.7):
        m.limb([(x, 0, 0), (x, 2.25, 0)], [0.035, 0.03], "umber", 6)
        m.limb([(x, 2.05, 0), (x + 0.12, 2.35, 0)], [0.025, 0.02], "umber", 5)
    m.limb([(-1.95, 2.2, 0), (0, 2.15, 0), (1.95, 2.2, 0)], [0.025] * 3, "straw", 6)
    at = -1.45
    for wide, long, tone in ((0.62, 1.2, "prussian"), (0.4, 0.7, "paper"), (0.85, 1.35, "vermilion"), (0.5, 0.9, "straw")):
        x, slant = at + wide / 2, rnd.uniform(-4, 4)
        m.box((x, 2.16 - long / 2, 0), (wide, long, 0.025), tone, (slant, 0, 0), 0.008)
        m.box((x, 2.16 - long * 0.85, -0.001), (wide + 0.006, 0.1, 0.032), "white", (slant, 0, 0), 0.008, PLAIN)
        at += wide + 0.1
    return m


def bench():
    m = Mesh()
    m.box((0, 0.42, 0), (1.7, 0.07, 0.5), mix("umber", "ochre", 0.4))
    for x in (-0.65, 0.65):
        m.box((x, 0.2, 0), (0.09, 0.42, 0.4), "umber")
    return m


def chest():
    """A travelling chest without its lid, half a metre deep."""
    m = Mesh()
    m.box((0, 0.24, 0), (0.9, 0.44, 0.56), "vermilion_deep")
    m.box((0, 0.47, 0), (0.82, 0.02, 0.48), "ink", ink=PLAIN)
    for x in (-0.36, 0.36):
        m.box((x, 0.24, 0), (0.1, 0.46, 0.6), "soot", chamfer=0.012, ink=THIN)
    m.box((0, 0.06, 0), (0.96, 0.1, 0.62), "ink")
    m.box((0, 0.37, -0.295), (0.2, 0.16, 0.03), "ochre", chamfer=0.01)
    return m


def chest_lid():
    """The lid of the chest. Its hinges are at the origin, so that it can turn round them. Place it at the back edge of the
    chest, 0.47 m high and 0.29 m behind the middle.
    """
    m = Mesh()
    rings = [[(x, 0, -0.6), (x, 0.08, -0.59), (x, 0.17, -0.44), (x, 0.2, -0.29), (x, 0.17, -0.14), (x, 0.08, 0.01), (x, 0, 0.02)] for x in (-0.47, 0.47)]
    m.loft(rings, "vermilion_deep")
    for x in (-0.36, 0.36):
        wide = [[(x + d, y + (0.012 if y else 0), z * 1.02 + 0.005) for _, y, z in rings[0]] for d in (-0.05, 0.05)]
        m.loft(wide, "soot", THIN)
    m.box((0, 0.03, -0.615), (0.16, 0.14, 0.03), "ochre", chamfer=0.01)
    return m


def willow(seed=5):
    """A willow, whose branches hang down to the height of a man's head."""
    m, rnd = Mesh(), random.Random(seed)
    m.limb([(0, -0.1, 0), (0.15, 1.2, 0.05), (-0.1, 2.4, 0.1), (0.2, 3.6, 0)], [0.42, 0.27, 0.24, 0.16], "bark", 7)
    green = [mix("moss", "pine", 0.3), "moss", mix("moss", "moss_light", 0.6)]
    heads = []
    for k in range(6):
        a = k * math.tau / 6 + rnd.uniform(-0.3, 0.3)
        end = (0.1 + 1.5 * math.cos(a), 4.5 + rnd.uniform(-0.3, 0.4), 1.5 * math.sin(a))
        m.limb([(0.1, 3.3, 0), (0.1 + 0.7 * math.cos(a), 4.3, 0.7 * math.sin(a)), end], [0.13, 0.09, 0.05], "bark", 5)
        heads.append(end)
    heads.append((0.2, 5.0, 0))
    for k, at in enumerate(heads):
        cloud(m, at, 1.35, green, rnd)
    # Hanging branches, each a long leaf as broad as a brush stroke.
    for k in range(46):
        a, r = k * 2.399, 1.3 + 1.35 * rnd.random()
        x, z, top = 0.1 + r * math.cos(a), r * math.sin(a), 4.75 - 0.25 * r + rnd.uniform(-0.1, 0.3)
        low, w = rnd.uniform(1.9, 2.9), rnd.uniform(0.07, 0.13)
        c, s = -math.sin(a) * w, math.cos(a) * w
        out = 0.2 * math.cos(a), 0.2 * math.sin(a)
        points = [(x - c * 0.5, top, z - s * 0.5), (x + c * 0.5, top, z + s * 0.5), (x + out[0] + c, (top + low) / 2, z + out[1] + s), (x + out[0] * 1.1, low, z + out[1] * 1.1),
                  (x + out[0] - c, (top + low) / 2, z + out[1] - s)]
        m.piece(points, [[0, 1, 2, 3, 4], [4, 3, 2, 1, 0]], green[k % 3], PLAIN, (math.cos(a) * 0.7, 0.7, math.sin(a) * 0.7))
    return m


def milestone():
    """A stone that shows the distance."""
    m = Mesh()
    m.box((0, 0.6, 0), (0.34, 1.3, 0.3), "stone", chamfer=0.03, taper=0.92)
    for k, (w, h) in enumerate(((0.12, 0.03), (0.03, 0.22), (0.16, 0.03), (0.03, 0.16))):
        flat(m, 0, 1.08 - k * 0.15, -0.162, w, h, "soot")
    return m


def street_lamp():
    """A paper lamp on a post, about 2.5 m high."""
    m = Mesh()
    m.box((0, 0.95, 0), (0.1, 1.9, 0.1), "bark")
    m.box((0, 0.06, 0), (0.36, 0.14, 0.36), "ash")
    m.box((0, 2.08, 0), (0.34, 0.44, 0.34), "straw", chamfer=0.012, ink=BURNING)
    for x in (-0.16, 0.16):
        for z in (-0.16, 0.16):
            m.box((x, 2.08, z), (0.035, 0.5, 0.035), "bark", chamfer=0.006, ink=THIN)
    m.column([(0.34, 0), (0.04, 0.2)], "soot", (0, 2.33, 0), 4, spin=45)
    return m


def glow():
    """The light of a lantern on the ground at night: rings of flat colour."""
    m = Mesh()
    for k, (r, tone) in enumerate(((2.0, mix("earth", "umber", 0.55)), (1.45, mix("earth", "umber", 0.32)), (0.85, mix("earth", "ochre", 0.2)))):
        outline = blob(r, 5 + k, 0.05, 28)
        m.piece([(x, 0.012 + 0.006 * k, z) for x, z in outline], [list(range(28))[::-1]], tone, BURNING, (0, 1, 0))
    return m


def board_fence():
    """2 m of a board fence, taller than a man. It closes the gaps between houses."""
    m = Mesh()
    for k in range(7):
        m.box((-0.86 + k * 0.287, 0.98, 0), (0.27, 1.96 - 0.03 * (k % 2), 0.05), mix("umber", "ash", 0.12 + 0.1 * (k * 5 % 3)), chamfer=0.01, ink=THIN)
    for y in (0.4, 1.55):
        m.box((0, y, 0.06), (2.0, 0.1, 0.07), "bark", ink=THIN)
        m.box((0, y, -0.05), (2.0, 0.06, 0.03), "bark", ink=PLAIN)
    for x in (-1, 1):
        m.box((x, 1.05, 0), (0.14, 2.1, 0.14), "bark")
    return m


def yard_gate():
    """The open gate of the practice yard in its white wall. A screen behind it hides the yard from the street."""
    m = Mesh()
    from buildings import roof
    for side in (-1, 1):
        m.box((side * 1.7, 1.55, 0), (0.3, 3.1, 0.3), "bark")
        m.box((side * 1.5, 1.35, 0.85), (0.08, 2.5, 1.45), "umber", (0, side * 6, 0))
        m.box((side * 2.65, 1.05, 0.05), (1.7, 2.1, 0.3), "paper")
        m.box((side * 2.65, 0.25, 0.05), (1.72, 0.5, 0.36), "ash")
        m.box((side * 2.65, 1.5, 0.05), (1.72, 0.1, 0.34), "umber", ink=THIN)
        roof(m, (side * 2.7, 2.1, 0.05), 1.8, 1.0, 0.32, 0, 0.09)
    m.box((0, 2.95, 0), (4.3, 0.26, 0.28), "bark")
    m.box((0, 2.55, -0.05), (1.2, 0.44, 0.08), "straw")
    for side in (-1, 1):
        crest(m, side * 0.3, 2.55, -0.1, 0.32, "ink", "straw", 4)
        crest(m, side * 0.3, 2.55, 0.0, 0.32, "ink", "straw", 4, back=True)
    roof(m, (0, 3.1, 0), 4.9, 2.4, 0.8, 0.12, 0.1)
    m.box((0, 1.0, 3.6), (4.6, 2.0, 0.16), mix("umber", "straw", 0.35))
    for k in range(9):
        flat(m, -2.0 + k * 0.5, 1.0, 3.51, 0.05, 1.96, "bark")
    for side in (-1, 1):
        m.box((side * 2.4, 1.1, 1.9), (0.2, 2.2, 3.6), "paper")
    return m
