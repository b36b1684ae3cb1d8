"""The first street of the post town: its path, what stands beside it, and where the player can walk.

The street leads from the south gate at z = -8 towards +z. Positions along it are given as z and `out`, the distance
from the middle of the street: positive to the right, negative to the left.
"""
import math
import random

import numpy as np

from grounds import blob, surround
from mesh import PLAIN, Mesh, mix
from stages import lamp, put

SOUTH, NORTH = -8, 76
HALF = 4.3            # from the middle of the street to the fronts of the houses, in metres
RIVER = (SOUTH - 33, SOUTH - 17)   # the river crosses the southern highway
SQUARE = (21.5, 36)   # where the right side is open for the well and the shrine
SQUARE_DEEP = 10.5


def smooth(a, b, v):
    t = min(1, max(0, (v - a) / (b - a)))
    return t * t * (3 - 2 * t)


def middle(z):
    """Returns the x of the street's middle. The street bends to the right, and then a little back."""
    return 10 * smooth(10, 50, z) - 6 * smooth(54, 86, z)


def heading(z):
    """Returns the direction of the street, in degrees to the right of straight ahead."""
    return math.degrees(math.atan2(middle(z + 0.1) - middle(z - 0.1), 0.2))


def at(z, out):
    a = math.radians(heading(z))
    return middle(z) + out * math.cos(a), z - out * math.sin(a)


def street_place(x, along):
    """Returns the position of a point along the street: its z and its distance from the middle."""
    z = along
    for _ in range(8):
        a = math.radians(heading(z))
        out = (x - middle(z)) * math.cos(a) - (along - z) * math.sin(a)
        z = along + out * math.sin(a)
    return z, out


def above(z, out, y):
    x, along = at(z, out)
    return [round(x, 2), y, round(along, 2)]


def beside(name, z, out, turn=None, size=1, **more):
    """Returns a piece at a position along the street. Its front, which faces -z in the model, faces the street unless
    `turn` says otherwise.
    """
    x, along = at(z, out)
    way = heading(z) + (90 if out > 0 else -90) if turn is None else heading(z) + turn
    return put(name, x, along, way % 360, size) | more


# The widths of the houses, and below them the houses on each side from the south gate, each with the gap in front of
# it, in metres.
WIDTHS = {"house-low": 5.4, "house-tea": 5.4, "house-cloth": 5.4, "house-craft": 3.6, "house-dwelling": 5.4, "house-merchant": 7.2, "house-shuttered": 5.4,
          "inn": 9.0, "storehouse": 4.8}
LEFT = [("house-shuttered", 0.4), ("house-craft", 0.3), ("house-cloth", 0.4), ("house-dwelling", 1.6), ("house-tea", 0.4), ("inn", 0.7), ("yard", 0.4),
        ("house-merchant", 0.4), ("house-low", 0.5), ("house-dwelling", 0.3), ("house-shuttered", 0.4), ("house-cloth", 0.5), ("storehouse", 0.6)]
RIGHT = [("house-dwelling", 0.4), ("house-tea", 0.3), ("storehouse", 1.5), ("house-low", 0.5), ("square", 0), ("house-cloth", 0.3), ("house-merchant", 0.4),
         ("house-craft", 1.5), ("house-shuttered", 0.4), ("house-tea", 0.3), ("storehouse", 0.5), ("house-low", 0.4)]
YARD_WIDE = 7.0


def row(side, names):
    """Places houses next to each other. Returns (name, z, width) for each."""
    z, result = SOUTH + 1.2, []
    for name, gap in names:
        if name == "square":
            z = SQUARE[1]
            continue
        wide = YARD_WIDE if name == "yard" else WIDTHS[name]
        start = at(z, side * HALF)
        while math.dist(at(z, side * HALF), start) < gap + wide / 2:
            z += 0.02
        result.append((name, round(z, 2), wide))
        start = at(z, side * HALF)
        while math.dist(at(z, side * HALF), start) < wide / 2:
            z += 0.02
    return result


LEFT_ROW, RIGHT_ROW = row(-1, LEFT), row(1, RIGHT)
ROWS = ((-1, LEFT_ROW), (1, RIGHT_ROW))
YARD = next(z for name, z, _ in LEFT_ROW if name == "yard")


FALLEN = "petal", mix("petal", "white", 0.5)


def ground():
    m = Mesh(PLAIN)
    far, grass, earth, mark = mix("moss", "moss_light", 0.5), mix("moss", "ochre", 0.2), mix("earth", "straw", 0.25), mix("earth", "umber", 0.14)
    surround(m, blob(230, 1, 0, at=(0, 36)), blob(40, 1, 0, at=(5, 34), wide=0.48), far, -0.14)
    for k, (x, z, r) in enumerate(((-58, 30, 12), (62, 12, 10), (50, 75, 12), (-50, 85, 10), (40, -35, 10), (-30, -42, 9))):
        m.sheet(blob(r, k + 20, 0.12, 28, (x, z), 1.7), grass if k % 2 else mix("moss", "straw", 0.4), -0.09)

    def ribbon(left, right, low, high, colour, y, waves=0.0, step=2):
        steps = list(np.arange(low, high + 0.01, step))
        sides = []
        for i, z in enumerate(steps):
            for out in (left, right):
                x, along = at(z, out + waves * math.sin(z * 1.3 + out))
                sides.append((x, y, along))
        m.piece(sides, [[2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1] for i in range(len(steps) - 1)], colour, PLAIN, (0, 1, 0))
    # The gardens behind the houses, the plots of the houses, the highway outside both gates, and the street itself.
    for left, right, low, high in ((-26, -12, SOUTH - 2, NORTH + 2), (15, 26, SOUTH - 2, NORTH + 2), (-13, 16, SOUTH - 2, SOUTH), (-13, 16, NORTH, NORTH + 2)):
        ribbon(left, right, low, high, grass, -0.07, 0.6)
    for left, right in ((-13, -HALF + 0.4), (HALF - 0.4, 16)):
        ribbon(left, right, SOUTH, NORTH, mix("earth", "moss", 0.35), -0.045, 0.3)
    for low, high in ((SOUTH - 60, SOUTH + 2), (NORTH - 2, NORTH + 70)):
        ribbon(-3.4, 3.4, low, high, mix("earth", "moss", 0.3), -0.03, 0.25)
        ribbon(-2.8, 2.8, low, high, earth, -0.02, 0.2)
    ribbon(-HALF - 0.4, HALF + 0.4, SOUTH, NORTH, earth, -0.01)
    low, high = SQUARE
    ribbon(HALF - 0.1, HALF + SQUARE_DEEP + 0.3, low - 0.6, high + 2.4, earth, -0.012)
    ribbon(-HALF - 6, -HALF + 0.1, YARD - 2.6, YARD + 2.6, earth, -0.012)
    # Stone gutters along both fronts, with gaps at the entrances.
    for side in (-1, 1):
        for a, b in (((SOUTH + 1, low), (high, NORTH - 1)) if side > 0 else ((SOUTH + 1, YARD - 2.6), (YARD + 2.6, NORTH - 1))):
            ribbon(side * (HALF - 0.62), side * (HALF - 0.36), a, b, mix("ash", "umber", 0.4), -0.004)
            ribbon(side * (HALF - 0.36), side * (HALF - 0.26), a, b, "stone", -0.003)
    rnd = random.Random(4)

    def track(out, low, high, half):
        """Adds the track of a wheel, which is thinner at both ends."""
        steps = np.linspace(low, high, 9)
        sides = []
        for z in steps:
            wide = half * min(1, (z - low) / 0.8, (high - z) / 0.8)
            for side in (-1, 1):
                x, along = at(z, out + 0.04 * math.sin(z * 1.1) + side * wide)
                sides.append((x, -0.002, along))
        m.piece(sides, [[2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1] for i in range(len(steps) - 1)], mark, PLAIN, (0, 1, 0))
    for out, rest in ((-0.75, 2), (0.75, 2), (-1.9, 9), (-0.35, 9), (1.2, 9), (2.6, 9)):
        z = SOUTH - 15 + rnd.uniform(0, rest)
        while z < NORTH + 20:
            long = rnd.uniform(3, 7)
            track(out, z, z + long, 0.06)
            z += long + rnd.uniform(0.5, 1) * rest
    # The wind has swept fallen petals and leaves together along the fronts.
    for _ in range(32):
        z, side = rnd.uniform(SOUTH + 1, NORTH - 1), rnd.choice((-1, 1))
        for k in range(rnd.choice((1, 2, 4, 7))):
            x, along = at(z + rnd.gauss(0, 0.28), side * (HALF - 0.8 - abs(rnd.gauss(0, 0.45))))
            m.sheet(blob(rnd.uniform(0.05, 0.09), k, 0.2, 5, (x, along), 1.2), FALLEN[k % 3 == 1], 0.004)
    river(m)
    # A path of flagstones to the shrine.
    for k in range(8):
        x, along = at(SHRINE, HALF + 0.6 + k * 0.95)
        m.sheet(blob(0.42, k, 0.1, 7, (x, along), 1.05), "stone" if k % 2 else mix("stone", "ash", 0.4), 0.0)
    return m


def river(m):
    """Adds the river, which bends out of sight on both sides, and the ferry at the end of the highway."""
    low, high = RIVER
    bend = lambda x: 3 * math.sin(x / 17) - x * x / 400
    xs = range(-90, 91, 6)
    band = lambda a, b, colour, y: m.piece([(x, y, z + bend(x)) for x in xs for z in (a, b)], [[2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2] for i in range(len(xs) - 1)], colour, PLAIN, (0, 1, 0))
    band(low - 1.2, high + 1.2, mix("earth", "straw", 0.4), 0.004)
    band(low, high, "prussian", 0.012)
    band(high - 1.6, high - 0.5, mix("prussian", "mist", 0.5), 0.02)
    rnd = random.Random(8)
    for _ in range(60):
        x, z, long = rnd.uniform(-60, 60), rnd.uniform(low + 1, high - 2), rnd.uniform(2, 7)
        m.sheet([(x + long * math.cos(t), z + bend(x) + 0.2 * math.sin(t)) for t in (math.tau * i / 8 for i in range(8))], mix("prussian", "mist", rnd.choice((0.35, 0.7))), 0.02)
    # A flat boat with raised ends, and its pole.
    m.box((1.1, 0.2, high - 2.6), (1.7, 0.4, 5.2), "umber")
    m.box((1.1, 0.36, high - 2.6), (1.35, 0.1, 4.6), mix("umber", "straw", 0.4))
    for end in (-1, 1):
        m.box((1.1, 0.42, high - 2.6 + end * 2.5), (1.5, 0.5, 0.3), "bark")
    m.limb([(0.7, 0.3, high - 1.2), (0.2, 3.2, high - 1.6)], [0.05, 0.05], "straw")


SHRINE = 29.5
# The border of the area where the player can walk, as (z, out). An invisible wall connects each point with the next.
CLOSE = HALF - 0.05
# In front of the yard's gate, the border leaves a recess. It is shallow and has slanted sides, so that a player who
# walks along the houses slides out of it again.
PORCH = [(YARD - 2.2, -CLOSE), (YARD - 0.9, -CLOSE - 0.95), (YARD + 0.9, -CLOSE - 0.95), (YARD + 2.2, -CLOSE)]
# At both ends of the street, the border becomes narrower and leads the player through the gate; otherwise he would get
# stuck in the corner beside it. In metres: where it begins to narrow and where the gate's posts are, both measured from
# the end of the street, and half the distance between the posts.
NARROWS, POSTS, BETWEEN = 4.2, 1.5, 1.9
# On the square, nobody can walk behind the shrine, the shelter and the washing, since there is no room for a camera.
OUTLINE = [(SOUTH + 0.2, -BETWEEN), (SOUTH + POSTS, -BETWEEN), (SOUTH + NARROWS, -CLOSE), *((z, -CLOSE) for z in range(0, int(YARD - 2.6), 6)), *PORCH,
           *((z, -CLOSE) for z in range(int(YARD + 6), NORTH - 2, 6)), (NORTH - NARROWS, -CLOSE), (NORTH - POSTS, -BETWEEN), (NORTH - 0.2, -BETWEEN),
           (NORTH - 0.2, BETWEEN), (NORTH - POSTS, BETWEEN), (NORTH - NARROWS, CLOSE),
           *((z, CLOSE) for z in range(NORTH - 6, int(SQUARE[1]) + 2, -6)), (SQUARE[1] + 0.3, CLOSE), (SQUARE[1] + 0.3, HALF + SQUARE_DEEP - 2.3), (SQUARE[0] - 0.3, HALF + SQUARE_DEEP - 1.1),
           (SQUARE[0] - 0.3, CLOSE), *((z, CLOSE) for z in range(int(SQUARE[0]) - 5, SOUTH + 2, -6)), (SOUTH + NARROWS, CLOSE), (SOUTH + POSTS, BETWEEN), (SOUTH + 0.2, BETWEEN)]


def wall(a, b):
    """Returns a thin, high wall on the layer that rays ignore. It stops the player, but not the camera."""
    a, b = at(*a), at(*b)
    turn = math.degrees(math.atan2(b[0] - a[0], b[1] - a[1]))
    return {"shape": "box", "position": [round((a[0] + b[0]) / 2, 2), 2.5, round((a[1] + b[1]) / 2, 2)], "rotation": [0, round(turn, 1), 0],
            "size": [0.2, 5, round(math.dist(a, b) + 0.1, 2)]}


def walls():
    # The walls across the two gates have names of their own, so that a game can switch one off and let the player out.
    gates = {SOUTH + 0.2: "Closed South Gate", NORTH - 0.2: "Closed North Gate"}
    return [wall(a, b) | ({"name": gates[a[0]]} if a[0] == b[0] and a[0] in gates else {}) for a, b in zip(OUTLINE, OUTLINE[1:] + OUTLINE[:1])]


def fenders(bodies):
    """Returns walls that guide the player round the things along the fronts. Without them, he would get stuck at each of
    these things when he walks along the houses.

    bodies: the colliders of each model, by its name.
    """
    # Only the goods of a shop are in the player's way, not the house itself. There can be a door between two of its
    # benches.
    shops = [(entry, [shape]) for side, houses in ROWS for entry in fronts(side, houses) for shape in bodies[entry["model"]] if shape["position"][1] < 1.5 and shape["position"][2] < 0]
    result = []
    for entry, shapes in [(entry, bodies[entry["model"]]) for entry in street_things()] + shops:
        x, _, along = entry["position"]
        a = math.radians(entry.get("rotation", (0, 0, 0))[1])
        corners = []
        for shape in shapes:
            wide, deep = (shape["size"][0] / 2, shape["size"][2] / 2) if shape["shape"] == "box" else (shape["radius"],) * 2
            for i, j in ((-1, -1), (-1, 1), (1, -1), (1, 1)):
                px, pz = shape["position"][0] + i * wide, shape["position"][2] + j * deep
                corners.append(street_place(x + px * math.cos(a) + pz * math.sin(a), along - px * math.sin(a) + pz * math.cos(a)))
        if corners:
            side = 1 if corners[0][1] > 0 else -1
            low, high, out = min(z for z, _ in corners), max(z for z, _ in corners), min(abs(out) for _, out in corners)
            slant = 1.2 * (CLOSE - out)
            result += [wall((low - slant, side * CLOSE), (low, side * out)), wall((high, side * out), (high + slant, side * CLOSE))]
            # This wall is slightly further back than the ends of the slanted ones. If they formed a corner, the player
            # would get stuck in it.
            result.append(wall((low, side * (out + 0.05)), (high, side * (out + 0.05))))
    return result


def gaps(side, houses):
    """Returns a fence of boards for each gap between two houses, and a tree behind it."""
    result = []
    for (_, z0, w0), (_, z1, w1) in zip(houses, houses[1:]):
        a, b = at(z0, side * HALF), at(z1, side * HALF)
        free = math.dist(a, b) - (w0 + w1) / 2
        if 0.9 < free < 3:
            share = (w0 / 2 + free / 2) / math.dist(a, b)
            z = z0 + (z1 - z0) * share
            result.append(beside("board-fence", z, side * (HALF + 0.5)) | {"scale": [round((free + 0.5) / 2, 2), 1, 1]})
            # The tree leans over the street, where it shows the season.
            result.append(beside("cherry-street", z, side * (HALF + 1.35), 40 * len(result), 1.05))
    return result


def fronts(side, houses):
    return [beside(name, z, side * HALF) for name, z, _ in houses if name != "yard"]


def pieces():
    result = [put("street"), put("hills", 5, 36, size=1.75), put("mountain", 0, 36, 2, 1.9), put("clouds", 0, 36, 4, 1.9),
              beside("town-gate", SOUTH, 0, 0), beside("town-gate", NORTH, 0, 180)]
    for side, houses in ROWS:
        result += fronts(side, houses) + gaps(side, houses)
    # The innkeeper's cat sleeps on the step of the inn, and fades with it.
    cat = put("cat", -0.45, 26.67, 290, y=0.2)
    return [*result, *square(), *yard_gate(), *street_things(), *gardens(), cat]


def square():
    """Returns the pieces of the square: a well, the shrine behind its gate, the stone figure in its shelter, and a willow
    over the bench.
    """
    low, high = SQUARE
    back = HALF + SQUARE_DEEP
    fences = [beside("wall", low + 2 + k * 4, back + 0.35) for k in range(4)]
    sides = [beside("board-fence", z, HALF + 1.2 + k * 2, turn) for z, turn in ((low - 0.45, 180), (high + 0.45, 0)) for k in range(5)]
    return [*fences, *sides, beside("shrine", SHRINE, back - 2.6), beside("torii", SHRINE, HALF + 1.5, size=0.62),
            beside("well", low + 1.7, HALF + 2.3), beside("willow", high - 3.0, HALF + 6.4, size=1.05), beside("parasol", high - 1.9, HALF + 1.5), beside("tea-bench", high - 1.9, HALF + 1.5),
            beside("lantern", SHRINE - 2.0, HALF + 5.4, size=0.9), beside("lantern", SHRINE + 2.0, HALF + 5.4, size=0.9), beside("basin", SHRINE - 2.4, back - 1.6),
            beside("shelter", low + 2.9, back - 1.7), beside("laundry", high - 2.2, back - 2.3), beside("bush", high - 1.0, back - 1.0, 30), beside("bush", SHRINE + 2.6, back - 0.8, 200),
            beside("pots", low + 0.25, HALF + 5.6, 180), beside("bench", high - 0.2, HALF + 5.0, 0),
            beside("pine-tall", SHRINE + 4.3, back + 4.5, 10, 0.95), beside("cherry", SHRINE - 3, back + 3.2, 40, 1.3), beside("carp-pole", SHRINE + 9.5, HALF + 12, -20)]


def yard_gate():
    # The banners are close to the wall of the yard. Further out, they could fill the whole view of the camera.
    return [beside("yard-gate", YARD, -HALF - 0.8), beside("pine", YARD - 5, -HALF - 9, 100, 1.1), *[beside("banner", YARD + side * 2.2, -HALF - 0.3) for side in (-1, 1)]]


def street_things():
    """Returns the things along the fronts. None of them is in front of a door."""
    near = HALF - 0.75
    dry = lambda z, side: beside("persimmons", z, side * (HALF - 0.55), position=above(z, side * (HALF - 0.55), 2.5))
    return [beside("barrels", -1.9, near), beside("rain-barrel", 3.2, -near - 0.1), beside("rice-cart", 15.5, near - 0.3, 12), beside("pots", 11.8, near + 0.25), beside("baskets", 0.3, near + 0.1),
            beside("notice-board", -1.75, -near - 0.1, size=0.8), beside("milestone", SOUTH + 1.4, near), beside("tea-stall", 42.6, HALF - 1.2), beside("umbrellas", 9.4, -near, 185),
            beside("street-lamp", 7.1, -near), beside("street-lamp", 12.2, -near), beside("street-lamp", 19.8, near), beside("street-lamp", 53.0, near), beside("street-lamp", 66.5, -near), dry(13.9, -1), dry(54.6, -1), dry(17.2, 1),
            beside("rain-barrel", 49.2, near), beside("barrels", 57.3, -near), beside("bench", 60.4, -near - 0.2), beside("rice-cart", 69.0, near - 0.3, 10), beside("pots", 46.6, -near - 0.2),
            beside("baskets", 62.8, near + 0.1, 170), beside("umbrellas", 52.0, near, 185), beside("pots", 71.6, -near - 0.2), beside("bush", 73.4, near + 0.1, 90, 0.7)]


def gardens():
    """Returns the trees that are visible above the roofs, and those along the highway outside the gates."""
    rnd, result = random.Random(11), []
    for k, z in enumerate(range(SOUTH + 4, NORTH, 7)):
        for side in (-1, 1):
            if side > 0 and SQUARE[0] - 4 < z < SQUARE[1] + 3 or rnd.random() < 0.45:
                continue
            result.append(beside(rnd.choice(["pine", "pine-tall", "cherry", "maple", "bamboo"]), z + rnd.uniform(-2, 2), side * (HALF + rnd.uniform(10, 15)), rnd.uniform(0, 360), round(rnd.uniform(0.9, 1.25), 2)) | {"near": 12})
    for k in range(4):
        for side in (-1, 1):
            for end, way in ((SOUTH, -1), (NORTH, 1)):
                if RIVER[0] - 3 < end + way * (6 + k * 8 + side) < RIVER[1] + 3:
                    continue
                result.append(beside("pine-tall" if (k + side) % 3 else "cherry-street", end + way * (6 + k * 8 + side), side * (5.2 + 0.5 * (k % 2)), 50 * k, 1 + 0.1 * (k % 3)))
    return result


def lanterns():
    """Returns the lights of the street at night: its lamps, the inn, the tea stall, and the stone lanterns of the shrine."""
    result = []
    for z, out in ((7.1, -3.0), (12.2, -3.0), (19.8, 3.0), (INN, -3.0), (INN + 4.2, -3.0), (43.4, 2.7), (53.0, 3.0), (66.5, -3.0),
                   (SHRINE - 2.0, HALF + 5.4), (SHRINE + 2.0, HALF + 5.4)):
        x, y, along = above(z, out, 2.0)
        result.append(lamp(x, along, y, range_=7))
    return result


INN = next(z for name, z, _ in LEFT_ROW if name == "inn") - 2.1

TOWN = {
    "pieces": pieces(),
    "lamps": [], "lanterns": lanterns(), "hasSeasons": True,
    "colliders": walls(), "unseenBorder": True,
    "sources": [("water", above(SHRINE - 2.4, HALF + SQUARE_DEEP - 1.6, 0.6), 0.8)]}
