"""The wooden houses of the post town: shops, dwellings, the inn, a storehouse. Each faces -z. Its wall is at z = 0, and
its eaves reach out over the street.
"""
import math

from mesh import BURNING, PLAIN, THIN, Mesh, mix

BAY = 1.8      # distance between two posts, in metres
EAVES = 1.0    # how far the roofs reach out, in metres

DARK = mix("bark", "umber", 0.4)
GLOW = mix("straw", "ochre", 0.25)   # paper with a lamp behind it
DEEP = mix("ink", "bark", 0.55)   # the dark inside of a room, seen from outside


def slat(m, x, low, high, z, wide, deep, colour):
    """Adds an upright bar in front of a wall: its front and its sides. The sides reach into the wall, so that no light
    comes through between the bar and the wall.
    """
    a, b = x - wide / 2, x + wide / 2
    m.piece([(a, low, z), (a, high, z), (b, high, z), (b, low, z)], [[0, 1, 2, 3]], colour, PLAIN, (0, 0, -1))
    if m.far:
        return
    # The sides are darker, so that the single bars remain visible even where they hide the gaps between them.
    colour = mix(colour, "ink", 0.45)
    m.piece([(a, low, z), (a, low, z + deep), (a, high, z + deep), (a, high, z)], [[0, 1, 2, 3]], colour, PLAIN, (-1, 0, 0))
    m.piece([(b, low, z), (b, high, z), (b, high, z + deep), (b, low, z + deep)], [[0, 1, 2, 3]], colour, PLAIN, (1, 0, 0))


def slats(m, x, wide, step, each, low, high, z, deep, colour):
    """Adds a row of bars with its middle at x. In the simpler mesh for distances, there are a third as many, each three
    times as wide, since thin bars would break up into dots.
    """
    count = round(wide / step)
    if m.far:
        count, each = max(2, count // 3), each * 3
    for i in range(count):
        slat(m, x + wide * ((i + 0.5) / count - 0.5), low, high, z, each, deep, colour)


def flat(m, x, y, z, wide, high, colour, ink=PLAIN):
    """Adds a flat area of colour on a front."""
    a, b, low, up = x - wide / 2, x + wide / 2, y - high / 2, y + high / 2
    m.piece([(a, low, z), (a, up, z), (b, up, z), (b, low, z)], [[0, 1, 2, 3]], colour, ink, (0, 0, -1))


def crest(m, x, y, z, size, colour, ground, kind=0, back=False, ink=PLAIN):
    """Adds the crest of a house, `size` wide: a ring, bars, a diamond, mountains, an eye or a tortoise shell. None of them
    belongs to a real family.
    """
    way = -1 if back else 1

    def shape(points, tone, layer):
        corners = [(x + way * a * size / 2, y + b * size / 2, z - way * 0.003 * layer) for a, b in points]
        m.piece(corners, [list(range(len(corners)))[::-1]], tone, ink, (0, 0, -way))

    def round_(r, sides=8 if m.far else 14, turn=0):
        return [(r * math.cos(turn + math.tau * i / sides), r * math.sin(turn + math.tau * i / sides)) for i in range(sides)]
    bar = lambda w, h, dy: [(-w, dy - h), (w, dy - h), (w, dy + h), (-w, dy + h)]
    shapes = (
        [(round_(1), colour), (round_(0.74), ground), (round_(0.5, 4), colour)],
        [(round_(1), colour), (round_(0.8), ground), *((bar(0.52, 0.1, dy), colour) for dy in (0.32, 0, -0.32))],
        [(round_(1, 4), colour), (round_(0.66, 4), ground), (round_(0.4, 4), colour)],
        [([(-1, -0.5), (1, -0.5), (0, 0.5)], colour), ([(-0.62, -0.5), (0.62, -0.5), (0, 0.12)], ground), ([(-0.34, -0.5), (0.34, -0.5), (0, -0.14)], colour)],
        [(round_(1), colour), (round_(0.56), ground)],
        [(round_(1, 6), colour), (round_(0.74, 6), ground), (round_(0.42, 6), colour)])[kind % 6]
    for layer, (points, tone) in enumerate(shapes[:2] if m.far else shapes):
        shape(points, tone, layer)


def slope(m, wide, ridge, eave, thick=0.1, tile="soot", line="ink", cell=0.6, x=0):
    """Adds one side of a roof, slightly hollow, from `ridge` down to `eave`, both given as (height, z). Each cell is a
    board or a row of tiles.
    """
    (top, back), (low, front) = ridge, eave
    middle = ((top * 0.46 + low * 0.54), (back + front) / 2)
    count = max(2, round(wide / cell))
    if m.far:
        far_slope(m, wide, ridge, eave, thick, tile, x)
        return
    step, rings, colours = wide / count, [], []
    line_share = 0.2

    def ring(at):
        return [(at, y + thick, z) for y, z in ((top, back), middle, (low, front))] + [(at, y, z) for y, z in ((low, front), middle, (top, back))]
    for i in range(count):
        at = x - wide / 2 + i * step
        rings += [ring(at), ring(at + step * (1 - line_share))]
        colours += [tile[i % len(tile)] if isinstance(tile, list) else tile, line]
    rings.append(ring(x + wide / 2))
    m.loft(rings, colours[:-1] + [colours[-2]])


def far_slope(m, wide, ridge, eave, thick, tile, x):
    """Adds one side of a roof for the simpler mesh: a single slab in one colour. Along a street, the rows of tiles would
    appear at such a flat angle that they would break up into dots.
    """
    (top, back), (low, front) = ridge, eave
    tone = tile[1] if isinstance(tile, list) else tile
    m.loft([[(at, y + t, z) for y, z, t in ((top, back, thick), (low, front, thick), (low, front, 0), (top, back, 0))] for at in (x - wide / 2, x + wide / 2)], tone, PLAIN)


TILES = {"tile": mix("soot", "indigo", 0.35), "line": mix("soot", "indigo_deep", 0.6)}
SHINGLES = {"tile": [mix("ash", "umber", 0.35), mix("ash", "umber", 0.5), mix("ash", "umber", 0.22)], "line": mix("bark", "ash", 0.3), "cell": 0.9}


def gable(m, wide, deep, low, rise, cover, over=EAVES, z=None):
    """Adds a roof with its ridge along the street, and closes both gables."""
    z = deep / 2 if z is None else z
    half = deep / 2 + over
    for side in (-1, 1):
        slope(m, wide + 0.7, (low + rise, z - side * 0.02), (low - over * 0.22, z + side * half), **cover)
    m.limb([(x, low + rise + 0.12, z) for x in (-wide / 2 - 0.42, 0, wide / 2 + 0.42)], [0.14] * 3, cover["line"] if cover is SHINGLES else "soot", 6)
    if cover is SHINGLES:
        # Stones that hold the boards down.
        for k, share in enumerate((0.3, 0.7)):
            for i in range(int(wide / 1.5)):
                x = -wide / 2 + 0.8 + i * 1.5 + 0.3 * k
                m.column([(0.15, 0), (0.13, 0.1), (0.05, 0.14)], "stone", (x, low + rise * (1 - share) + 0.02 - 0.1 * share, z - half * share), 5, THIN, spin=40 * i)
    for side in (-1, 1):
        x = side * (wide / 2 - 0.05)
        tri = [(x, low - 0.1, z - deep / 2 + 0.1), (x, low + rise - 0.02, z), (x, low - 0.1, z + deep / 2 - 0.1)]
        m.piece(tri, [[0, 1, 2] if side < 0 else [2, 1, 0]], "paper", PLAIN, (side, 0, 0))


def curtain(m, x, wide, high, colour, mark=None, top=2.25, z=-0.14, kind=0):
    """Adds a shop curtain of several strips, every second of which has a mark."""
    count = max(2, round(wide / 0.42))
    step = wide / count
    if m.far:
        flat(m, x, top - high / 2, z, wide, high, colour)
        return
    m.limb([(x - wide / 2 - 0.08, top + 0.03, z), (x + wide / 2 + 0.08, top + 0.03, z)], [0.022] * 2, "straw", 5, THIN)
    for i in range(count):
        at = x - wide / 2 + (i + 0.5) * step
        sway = 0.03 * ((i * 7) % 3 - 1)
        m.box((at, top - high / 2, z + sway), (step - 0.025, high, 0.02), colour, (sway * 60, 0, 0), 0.005, THIN)
        if mark and i % 2 == count // 2 % 2:
            crest(m, at, top - high * 0.5, z + sway - 0.024, step * 0.66, mark, colour, kind)


def lantern(m, x, y, z, colour="straw", size=1.0):
    """Adds a hanging paper lantern."""
    r, h = 0.15 * size, 0.42 * size
    m.limb([(x, y + h / 2, z), (x, y + h / 2 + 0.12, z)], [0.01, 0.01], "ink", 4, PLAIN)
    m.column([(r * 0.55, -h / 2 - 0.03), (r * 0.6, -h / 2), (r, -h / 4), (r, h / 4), (r * 0.6, h / 2), (r * 0.55, h / 2 + 0.03)],
             ["ink", colour, colour, colour, "ink"], (x, y, z), 8, BURNING, spin=22.5)
    # The crest is painted on the paper of the side that faces the street, and shines with it.
    crest(m, x, y, z - r * 0.925, 0.12 * size, "ink", colour, 4, ink=BURNING)


# The parts of a ground floor. Each fills the space between two posts.

def lattice(m, x, style):
    flat(m, x, 1.4, 0.04, BAY - 0.2, 1.8, *style["pane"])
    m.box((x, 0.42, 0.0), (BAY - 0.2, 0.4, 0.12), DARK, ink=THIN)
    slats(m, x, 1.6, 0.16, 0.07, 0.62, 2.3, -0.06, 0.12, style["slats"])
    for y in (0.64, 1.46, 2.3):
        m.box((x, y, -0.05), (BAY - 0.2, 0.07, 0.13), DARK, chamfer=0.01, ink=THIN)


def door(m, x, style):
    flat(m, x, 1.2, 0.05, BAY - 0.2, 2.3, DEEP)
    # One half of the door is open.
    m.box((x + 0.4, 1.18, 0.02), (0.78, 2.2, 0.05), DARK, chamfer=0.01, ink=THIN)
    flat(m, x + 0.4, 1.5, -0.012, 0.64, 1.3, *style["pane"])
    # There are few bars, and they are wide. Seen from across the street, a fine grid would turn into dashes that
    # flicker while the player walks.
    for k in range(0 if m.far else 2):
        slat(m, x + 0.293 + k * 0.213, 0.85, 2.15, -0.03, 0.045, 0.02, DARK)
    for k in range(0 if m.far else 3):
        flat(m, x + 0.4, 1.1 + k * 0.36, -0.032, 0.64, 0.045, DARK)
    m.box((x, 0.1, -0.32), (1.3, 0.2, 0.5), "stone")
    if style["cloth"]:
        curtain(m, x, BAY - 0.35, 0.62, style["cloth"], "paper", kind=style["kind"])


def shop(m, x, style):
    """Adds an open shop front with a low bench of goods."""
    flat(m, x, 1.25, 0.05, BAY - 0.16, 2.2, DEEP)
    if m.far:
        flat(m, x, 1.35, 0.02, BAY - 0.5, 0.6, ("ochre", "rust", "paper_shade")[style["kind"] % 3])
        m.box((x, 0.4, -0.22), (BAY - 0.2, 0.12, 0.8), mix("umber", "ochre", 0.4))
        if style["cloth"]:
            flat(m, x, 2.1, -0.3, BAY - 0.2, 0.5, style["cloth"])
        return
    for k, y in enumerate((1.05, 1.5)):
        flat(m, x, y, 0.03, BAY - 0.3, 0.05, "umber")
        for i in range(5):
            flat(m, x - 0.6 + i * 0.3, y + 0.13, 0.02, 0.16 + 0.03 * ((i + k) % 3), 0.2, ("ochre", "prussian", "paper_shade", "rust")[(i * 3 + k + style["kind"]) % 4])
    m.box((x, 0.4, -0.22), (BAY - 0.2, 0.08, 0.8), mix("umber", "ochre", 0.4))
    for side in (-1, 1):
        m.box((x + side * 0.7, 0.18, -0.5), (0.08, 0.36, 0.08), DARK, ink=THIN)
    for i in range(4):
        at, tone = x - 0.6 + i * 0.4, ("straw", "vermilion", "moss_light", "ochre")[(i + style["kind"]) % 4]
        m.column([(0.12, 0), (0.16, 0.1), (0.13, 0.12)], "umber", (at, 0.44, -0.34), 7, THIN)
        m.column([(0.13, 0), (0.1, 0.07), (0.03, 0.1)], tone, (at, 0.55, -0.34), 6, PLAIN)
    if style["cloth"]:
        curtain(m, x, BAY - 0.2, 0.5, style["cloth"], "paper", kind=style["kind"], z=-0.3, top=2.35)


def plaster(m, x, style):
    m.box((x, 1.5, 0.05), (BAY - 0.14, 1.7, 0.12), style["wall"], ink=THIN)
    m.box((x, 0.44, 0.0), (BAY - 0.14, 0.5, 0.14), "umber", ink=THIN)
    for k in range(5):
        flat(m, x - 0.6 + k * 0.3, 0.44, -0.075, 0.03, 0.46, DARK)


def boards(m, x, style):
    """Adds closed shutters."""
    m.box((x, 1.25, 0.04), (BAY - 0.14, 2.2, 0.1), style["boards"], ink=THIN)
    for k in range(6):
        flat(m, x - 0.7 + k * 0.28, 1.25, -0.015, 0.03, 2.16, DARK)
    for y in (0.6, 1.9):
        m.box((x, y, -0.03), (BAY - 0.14, 0.09, 0.06), DARK, chamfer=0.01, ink=THIN)


KINDS = {"L": lattice, "D": door, "S": shop, "P": plaster, "B": boards}


def upper(m, wide, low, high, style, set_back=0.12):
    """Adds the front of the upper floor: slits in plaster, lattices, or a gallery with a railing."""
    middle, kind = low + high / 2, style["upper"]
    if kind == "slits":
        m.box((0, middle, set_back), (wide - 0.2, high - 0.1, 0.14), style["wall"], ink=THIN)
        for i in range(round(wide / 1.8)):
            x = -wide / 2 + 0.9 + i * 1.8
            # The slits are few and flat. Along a street they appear at a flat angle, and deeper ones would close except
            # for some dots.
            flat(m, x, middle, set_back - 0.075, 1.1, high * 0.5, DEEP)
            slats(m, x, 1.1, 0.367, 0.15, middle - high * 0.25, middle + high * 0.25, set_back - 0.08, 0.005, style["wall"])
        return
    flat(m, 0, middle, set_back, wide - 0.2, high, *style["upper_pane"])
    m.box((0, low + 0.2, set_back - 0.02), (wide - 0.2, 0.34, 0.1), "umber", ink=THIN)
    slats(m, 0, wide - 0.2, 0.4, 0.1 if kind == "lattice" else 0.07, low + 0.36, low + high - 0.1, set_back - 0.07, 0.09, style["slats"])
    if kind == "gallery":
        m.box((0, low + 0.02, -0.28), (wide + 0.1, 0.1, 0.8), "umber")
        for y in (0.42, 0.8):
            m.box((0, low + y, -0.62), (wide + 0.1, 0.07, 0.08), "umber", chamfer=0.012)
        for i in range(round(wide / 0.9) + 1):
            m.box((-wide / 2 + i * wide / round(wide / 0.9), low + 0.42, -0.62), (0.07, 0.8, 0.07), DARK, chamfer=0.012, ink=THIN)


LIT, UNLIT = (GLOW, BURNING), ("paper_shade", PLAIN)


def house(bays, floors=2, deep=6.0, high=1.7, cover=TILES, **style):
    """Returns a house. `bays` lists what is between its posts, by the letters of KINDS. `high` is the height of the upper
    floor, in metres.
    """
    style = {"upper": "slits", "wall": "paper", "pane": LIT, "upper_pane": UNLIT, "slats": mix("umber", "bark", 0.3), "boards": mix("umber", "ochre", 0.12), "cloth": None, "kind": 0} | style
    m, wide = Mesh(), BAY * len(bays)
    top = 2.75
    m.box((0, 0.04, deep / 2 - 0.25), (wide + 0.2, 0.24, deep + 0.7), "stone")
    m.box((0, top / 2 + 0.1, deep / 2 + 0.05), (wide - 0.08, top - 0.1, deep - 0.06), style["boards"])
    for side in () if m.far else (-1, 1):
        for i in range(int(deep / 0.9)):
            x = side * (wide / 2 - 0.03)
            m.piece([(x, 0.2, 0.5 + i * 0.9), (x, top, 0.5 + i * 0.9), (x, top, 0.55 + i * 0.9), (x, 0.2, 0.55 + i * 0.9)],
                    [[0, 1, 2, 3] if side > 0 else [3, 2, 1, 0]], DARK, PLAIN, (side, 0, 0))
    for i, kind in enumerate(bays):
        KINDS[kind](m, -wide / 2 + BAY * (i + 0.5), style)
    for i in range(len(bays) + 1):
        m.box((-wide / 2 + BAY * i, top / 2 + 0.08, -0.02), (0.15, top - 0.1, 0.17), DARK, chamfer=0.015)
    m.box((0, 2.44, -0.03), (wide + 0.1, 0.18, 0.2), DARK)
    flat(m, 0, 2.62, 0.0, wide - 0.1, 0.3, style["wall"])
    if floors == 1:
        gable(m, wide, deep, top, deep * 0.27, cover)
        return m
    # A separate roof over the ground floor, on the side of the street.
    slope(m, wide + 0.5, (top + 0.42, 0.3), (top - 0.06, -EAVES), **cover)
    for i in range(len(bays) * 2 + 1):
        m.box((-wide / 2 + BAY * i / 2, top + 0.0, -0.5), (0.07, 0.09, 1.0), "umber", (-20, 0, 0), 0.01, PLAIN)
    low = top + 0.35
    m.box((0, low + high / 2, deep / 2 + 0.12), (wide - 0.12, high + 0.3, deep - 0.2), style["wall"] if style["upper"] == "slits" else style["boards"])
    upper(m, wide, low, high, style)
    for i in range(len(bays) + 1):
        m.box((-wide / 2 + 0.05 + (wide - 0.1) * i / len(bays), low + high / 2, 0.08), (0.12, high, 0.16), DARK, chamfer=0.015, ink=THIN)
    gable(m, wide, deep, low + high, deep * 0.25, cover, EAVES * 0.9)
    return m


def sign_board(m, x, colour="umber", mark="straw", kind=0, low=2.95):
    """Adds a sign on the small roof, at right angles to the street, so that people who pass can read it."""
    m.box((x, low + 0.4, -0.72), (0.1, 0.86, 0.6), colour)
    m.box((x, low + 0.86, -0.72), (0.2, 0.07, 0.74), DARK)
    # The crest is on both sides, which face up and down the street. It is made like one on a front, and then turned.
    for side in (-1, 1):
        turned = Mesh()
        crest(turned, 0, 0, 0, 0.46, mark, colour, kind, side > 0)
        for _, corners, tone, ink, normal in turned.faces:
            m.piece([(x + side * 0.055 + c[2], low + 0.42 + c[1], -0.72 - c[0]) for c in corners], [list(range(len(corners)))], tone, ink, (normal[2], 0, 0))


# Weathered, fresh and stained red. Neighbouring houses have different wood.
GREY, FRESH, RED = mix("umber", "ash", 0.45), mix("umber", "ochre", 0.42), mix("umber", "rust", 0.6)


def tea_shop():
    m = house("SSD", cloth="prussian", kind=1, upper="lattice", boards=FRESH, slats=FRESH, upper_pane=LIT)
    sign_board(m, -1.9, "ochre", "ink", 1)
    return m


def cloth_shop():
    m = house("SDS", cloth="vermilion_deep", kind=2, wall="paper")
    sign_board(m, -1.9, "ink", "ochre", 2)
    return m


def craft_shop():
    m = house("DS", deep=5.4, cover=SHINGLES, upper="lattice", cloth="moss", kind=3, boards=GREY, slats=GREY)
    sign_board(m, 1.2, "umber", "paper", 3)
    return m


def dwelling():
    return house("LDL", cover=SHINGLES, upper="lattice", boards=GREY, slats=mix("umber", "ash", 0.2))


def low_house():
    return house("LDP", floors=1, cover=SHINGLES, cloth="ash", kind=5, boards=RED, slats=RED)


def merchant_house():
    """The grandest house in the street, with lattices and white slits."""
    m = house("LLDL", deep=7.0, high=1.8, cloth="indigo", wall="white", kind=4, slats=RED, boards=RED)
    sign_board(m, -1.9, "ink", "straw", 4)
    return m


def shuttered():
    return house("BDB", deep=5.4, upper="lattice", boards=FRESH, pane=UNLIT)


def inn():
    """The inn, with two full floors, a gallery and lanterns that can be seen from far away."""
    m = house("LLDLL", deep=8.0, high=2.4, upper="gallery", cloth="indigo", kind=0, boards=FRESH, upper_pane=LIT)
    for x in (-3.6, -1.2, 1.2, 3.6):
        lantern(m, x, 2.2, -0.72, "vermilion" if abs(x) < 2 else "straw", 1.15)
    for k in range(5):
        lantern(m, -3.6 + k * 1.8, 4.95, -0.5, "vermilion", 0.9)
    m.box((0, 3.25, -1.0), (1.9, 0.62, 0.1), "ink", (-12, 0, 0))
    m.box((0, 3.25, -1.06), (1.7, 0.44, 0.04), "straw", (-12, 0, 0), 0.01, PLAIN)
    for k in range(3):
        crest(m, -0.5 + k * 0.5, 3.25, -1.12, 0.32, "ink", "straw", 2 + k)
    return m


def storehouse():
    """A fireproof storehouse, with thick white walls and a black base."""
    m = Mesh()
    wide, deep = 4.6, 6.4
    m.box((0, 0.1, deep / 2), (wide + 0.3, 0.36, deep + 0.3), "stone")
    m.box((0, 2.3, deep / 2), (wide, 4.2, deep), "white")
    m.box((0, 0.85, deep / 2), (wide + 0.1, 1.3, deep + 0.1), "soot")
    for i in range(6):
        flat(m, -1.9 + i * 0.76, 0.85, -0.07, 0.05, 1.3, "paper")
    for y in (0.55, 1.0):
        flat(m, 0, y, -0.075, wide, 0.05, "paper")
    m.box((0, 1.25, -0.02), (1.5, 2.2, 0.3), "white")
    m.box((0, 1.2, -0.15), (1.2, 2.0, 0.1), "umber", ink=THIN)
    for y in (0.7, 1.7):
        m.box((0, y, -0.2), (1.2, 0.12, 0.06), "ink", ink=THIN)
    m.box((0, 3.35, -0.05), (0.8, 0.8, 0.2), "white")
    flat(m, 0, 3.35, -0.16, 0.56, 0.56, DEEP)
    for side in (-1, 1):
        m.box((side * 0.62, 3.35, -0.12), (0.4, 0.8, 0.14), "white", (0, side * 20, 0))
    gable(m, wide, deep, 4.35, 1.5, TILES, 0.6)
    return m
