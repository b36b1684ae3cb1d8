"""The meadow outside the town's north gate, with tall grass in which robbers hide.

The player enters through the gate in the south, at z = -23. The road leads on towards +z, where it is barred.
"""
import math
import random

from grounds import GROUNDS, blob, distance, petals, stroke
from mesh import PLAIN, Mesh, mix
from stages import border, lamp, put, wood

ROOM = 22.5
# The z of the town's wall, which stands on both sides of the gate.
WALL = -24.4
# The homes of the people in the meadow, as (x, z). No rocks, bushes or trees stand there.
HOMES = {"hunter": (11, 9), "coward": (-12, 2), "thrower": (-8, 14), "watch": (0, -4)}
# The short grass beside the road, which is dry in autumn.
EDGE = mix("moss_light", "earth", 0.25)


def scattered():
    """Returns rocks and bushes to run round, away from the road and from everybody's home. There are no trees among them,
    since a trunk in front of the camera hides half of the meadow.
    """
    rnd, result = random.Random(21), []
    while len(result) < 9:
        name = ("rocks", "bush", "bush")[len(result) % 3]
        a, r = rnd.random() * math.tau, rnd.uniform(8, 20)
        x, z = r * math.sin(a), r * math.cos(a)
        taken = list(HOMES.values()) + [(e["position"][0], e["position"][2]) for e in result]
        if abs(x) < 3.6 or any(math.dist((x, z), place) < 4.2 for place in taken):
            continue
        result.append(put(name, x, z, rnd.uniform(0, 360), round(rnd.uniform(0.85, 1.15), 2)))
    return result


def trees():
    """Returns trees round the whole meadow, but none in the town's wall. The camera of a player at the edge still has room in
    front of them. Bamboo stands only in the first row: behind a cherry tree, it would seem to grow out of it.
    """
    around = wood(["cherry", "pine", "pine-tall", "cherry", "bamboo"], [d for d in range(12, 350, 9) if not 160 < d < 200], 12, 29, 36, (1.05, 1.45))
    return [p | {"model": "place-pine.glb"} if "bamboo" in p["model"] and math.hypot(p["position"][0], p["position"][2]) > 32 else p for p in around
            if abs(p["position"][0]) > ROOM or abs(p["position"][2] - WALL) > 1.2]


def ground():
    """Grass with a few paler places, and the road from the town to the mountain, which bends behind the fence."""
    _, grass, _, earth, _, petal = GROUNDS["spring"]
    m, rnd = Mesh(PLAIN), random.Random(12)
    distance(m, "spring")
    m.sheet(blob(27, 2, 0.07, 64), grass, -0.05)
    for x, z in ((-9, -15), (9, -6), (-7, -5), (13, 2), (-14, 8), (6, 9), (-6, 15), (12, 16), (-17, -6)):
        stroke(m, (x, z), rnd.uniform(1.8, 3.2), rnd.uniform(0.6, 1.1), mix(grass, "moss_light", 0.15), -0.042, rnd.uniform(-0.5, 0.5))
    for y, w, tone in ((-0.034, 2.5, EDGE), (-0.019, 2.05, earth)):
        sides = [[(-max(0, z - 22) ** 2 / 260 + side * (w + 0.15 * math.sin(z * 0.8 + side)), y, z) for side in (-1, 1)] for z in range(-44, 88, 3)]
        m.piece(sum(sides, []), [[2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1] for i in range(len(sides) - 1)], tone, PLAIN, (0, 1, 0))
    petals(m, rnd, petal)
    return m


def pieces():
    return [put("ground-meadow"), put("grass-meadow"), put("hills"), put("mountain", turn=-10), put("clouds", turn=-18), *scattered(),
            put("town-gate", 0, -24.2, 180), *[put("wall", side * (7.0 + 4 * k), WALL) for side in (-1, 1) for k in range(4)],
            put("house-tea", -8, -31, 180), put("storehouse", 8, -31, 180), put("house-merchant", 16, -31.5, 180), put("house-dwelling", -15, -31, 180),
            # A fence bars the road to the temple. It stands in the border, so that nobody can walk round it or get stuck at
            # its ends.
            put("fence", -1.5, ROOM + 0.1), put("fence", 1.5, ROOM + 0.1), put("notice-board", 5.0, 18.4, 24), put("milestone", -3.2, 17.5), put("torii", 0, 30, size=1.1),
            put("lantern", -3.3, -12.8), put("lantern", 3.3, -12.8),
            *trees()]


MEADOW = {"pieces": pieces(), "colliders": border(ROOM), "sources": [],
          "lamps": [lamp(x, -12.8) for x in (-3.3, 3.3)], "lanterns": [lamp(x, -23.2, 2.6) for x in (-2.1, 2.1)]}
