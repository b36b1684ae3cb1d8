"""The ground, made of flat overlapping areas, and the distant hills, made of flat silhouettes."""
import math
import random

import numpy as np

from mesh import PLAIN, Mesh, mix


def blob(radius, seed, rough=0.08, sides=48, at=(0, 0), wide=1.0):
    """Returns an uneven round outline."""
    rnd = random.Random(seed)
    waves = [(k, rough / k ** 0.6 * rnd.uniform(0.5, 1), rnd.random() * math.tau) for k in (2, 3, 5, 8)]
    result = []
    for i in range(sides):
        a = math.tau * i / sides
        r = radius * (1 + sum(s * math.sin(k * a + p) for k, s, p in waves))
        result.append((at[0] + r * math.cos(a) * wide, at[1] + r * math.sin(a)))
    return result


def stroke(m, at, long, wide, colour, y, way=0.0, bow=0.05):
    """Adds a broad brush stroke on the ground. `way` is its angle to the x axis in radians, and `long` and `wide` are half
    its size. Strokes narrower than a hand would look like dashed lines from a few steps away.
    """
    c, s = math.cos(way), math.sin(way)
    outline = []
    for t in (math.tau * (i + 0.5) / 14 for i in range(14)):
        u, v = long * math.cos(t), wide * math.copysign(abs(math.sin(t)) ** 0.9, math.sin(t)) + bow * long * math.cos(t) ** 2
        outline.append((at[0] + u * c - v * s, at[1] + u * s + v * c))
    m.sheet(outline, colour, y)


def surround(m, outline, hole, colour, y):
    """Adds a flat area with a hole where other areas cover it, since hidden ground takes as long to draw as visible ground."""
    n = len(outline)
    m.piece([(x, y, z) for x, z in [*outline, *hole]], [[i, n + i, n + (i + 1) % n, (i + 1) % n] for i in range(n)], colour, PLAIN, (0, 1, 0))


GROUNDS = {
    # distant meadow, grass, lighter edge of the grass, trodden earth, marks on the earth, fallen petals or leaves
    "spring": (mix("moss", "moss_light", 0.55), "moss", "moss_light", "earth", mix("earth", "umber", 0.22), "petal"),
    "summer": (mix("pine", "moss", 0.6), mix("moss", "pine", 0.35), "moss", mix("earth", "moss", 0.25), mix("earth", "moss", 0.55), "moss"),
    "autumn": (mix("moss_light", "ochre", 0.5), mix("moss", "ochre", 0.35), "ochre", mix("earth", "straw", 0.3), mix("earth", "rust", 0.4), "ochre"),
    "winter": (mix("white", "mist", 0.35), "white", mix("white", "mist", 0.3), mix("white", "mist", 0.12), mix("white", "indigo", 0.28), "white")}


def distance(m, kind):
    """Adds the meadows round a place, from 18 m to 90 m away, where the hills begin."""
    far, grass, edge, *_ = GROUNDS[kind]
    # Lamps light only the corners of a mesh. Both holes have theirs far from all lamps; otherwise whole meadows would
    # shine.
    surround(m, blob(90, 1, 0), blob(18, 1, 0), far, -0.10)
    for k, (x, z, r) in enumerate(((-38, 30, 9), (45, 12, 8), (30, -45, 10), (-50, -25, 9), (40, 45, 10), (-30, -52, 8))):
        m.sheet(blob(r, k + 20, 0.12, 32, (x, z), 1.7), grass if k % 2 else edge, -0.07)


def somewhere(rnd, most):
    """Returns a random position up to `most` metres from the middle."""
    a, r = rnd.random() * math.tau, most * math.sqrt(rnd.random())
    return r * math.cos(a), r * math.sin(a)


def petals(m, rnd, colour):
    for k in range(140):
        m.sheet(blob(rnd.uniform(0.045, 0.08), k, 0.25, 5, somewhere(rnd, 17), 1.2), colour, 0.0)


def maple_leaves(m, rnd):
    """Adds fallen leaves of the maples. Most are golden, since many red ones would look like blood."""
    for k in range(70):
        (x, z), size, turn = somewhere(rnd, 14), rnd.uniform(0.11, 0.17), rnd.random() * math.tau
        spot = lambda i, long: (x + size * long * math.cos(turn + math.tau * i / 10), z + size * long * math.sin(turn + math.tau * i / 10))
        # Five points, of which the middle one is the longest.
        m.sheet([spot(i, long) for i, long in enumerate((1.1, 0.4, 0.95, 0.36, 0.7, 0.25, 0.7, 0.36, 0.95, 0.4))], mix("ochre", "rust", 0.2) if k % 3 else "vermilion", 0.0, (x, z))


def ground(kind):
    """The ground of a duel. It is flat at height 0 within 14 m, where the fighters move, and a path runs along the z axis."""
    _, grass, edge, earth, mark, fallen = GROUNDS[kind]
    m = Mesh(PLAIN)
    distance(m, kind)
    surround(m, blob(27, 2, 0.07, 64), [(x, min(z, 0)) for x, z in blob(7.5, 2, 0.07, 64)], grass, -0.05)
    for y, w, tone in ((-0.035, 2.5, edge), (-0.02, 2.05, earth)):
        sides = [[(-w - 0.15 * math.sin(z * 0.9 + 1), y, z), (w + 0.15 * math.sin(z * 0.7), y, z)] for z in range(-60, 24, 2)]
        m.piece(sum(sides, []), [[2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1] for i in range(len(sides) - 1) if abs(sides[i][0][2] + 1) > 12], tone, PLAIN, (0, 1, 0))
    surround(m, blob(13.4, 3, 0.045, 64), blob(11.8, 3, 0.045, 64), edge, -0.03)
    m.sheet(blob(12.7, 3, 0.05, 64), earth, -0.012)
    rnd = random.Random(9)
    # Broad brush strokes, and what has fallen from the trees.
    for _ in range(20):
        stroke(m, somewhere(rnd, 11.2), rnd.uniform(0.8, 2.2), rnd.uniform(0.06, 0.11), mix(earth, mark, 0.5), -0.004)
    maple_leaves(m, rnd) if kind == "autumn" else petals(m, rnd, fallen)
    return m


def curtain(m, points, faces, colours):
    """Adds upright areas that face the middle of the place and are lit evenly."""
    points = [np.array(p, float) for p in points]

    def seen(f):
        # Some corners are at the same position, so three of them aren't enough to tell.
        return sum(np.cross(points[f[i]], points[f[i - 1]]) for i in range(len(f))).dot(points[f[0]]) > 0
    turned = [(f, c) if seen(f) else (f[::-1], c[::-1]) for f, c in zip(faces, colours)]
    m.piece(points, [f for f, _ in turned], [c for _, c in turned], PLAIN, (0, 1, 0))


def ridge(m, radius, high, rough, seed, tone, fade, foot, depth=9, wood=0):
    """Adds a range of hills round the place. Its crest has one colour, which fades away within `depth` metres below it.
    `wood` is the height of the trees on it.

    `foot` is the height at which the range begins, where the ground or a nearer range hides it.
    """
    rnd = random.Random(seed)
    waves = [(k, rnd.uniform(0.5, 1) / k ** 0.8, rnd.random() * math.tau) for k in (3, 5, 8, 13, 21)]
    columns = 360 if wood else 144
    points, faces, colours = [], [], []
    for i in range(columns):
        a = math.tau * i / columns
        crest = high + abs(high) * rough * sum(s * math.sin(k * a + p) for k, s, p in waves)
        crest = max(crest, foot)
        x, z = radius * math.sin(a), radius * math.cos(a)
        # The trees form groups: every other column is a treetop, some are taller, and most stand close together.
        trees = wood * (rnd.choice((0.3, 0.55, 0.7, 0.8, 1.15)) if i % 2 else rnd.choice((0, 0.1, 0.3, 0.45)))
        points += [(x, foot, z), (x, max(foot, crest - depth), z), (x, max(foot, crest - depth * 0.25), z), (x, crest + trees, z)]
    for i in range(columns):
        for k, (low, up) in enumerate(((fade, fade), (fade, tone), (tone, tone))):
            a, b = i * 4 + k, (i + 1) % columns * 4 + k
            faces.append([a, a + 1, b + 1, b])
            colours.append([low, up, up, low])
    curtain(m, points, faces, colours)


def hills(near="pine", middle="prussian", far="indigo", veil="mist"):
    """Three ranges of hills. Each is paler than the one in front of it."""
    m = Mesh(PLAIN)
    ridge(m, 134, 17, 0.34, 3, mix(far, veil, 0.45), veil, 3, depth=10)
    ridge(m, 110, 10, 0.42, 8, mix(middle, veil, 0.4), veil, 0, depth=7)
    ridge(m, 80, 4.6, 0.4, 5, mix(near, veil, 0.15), mix(near, veil, 0.8), -1, depth=4, wood=0.7)
    return m


def valley(veil=mix("mist", "white", 0.45)):
    """Wooded ridges, one behind the other, as seen from above. There is mist between them."""
    m = Mesh(PLAIN)
    for radius, high, rough, seed, tone, foot, depth, wood in (
            (134, 5.5, 0.6, 31, mix("indigo", "mist", 0.5), -9, 12, 0), (116, 0.8, 4, 12, mix("indigo", "mist", 0.25), -11, 9, 0),
            (95, -3, 1.2, 25, mix("prussian", "indigo", 0.4), -14, 8, 1.2), (66, -6, 0.45, 44, mix("pine", "indigo", 0.4), -15, 7, 1.3),
            (40, -7, 0.3, 17, "pine", -25, 9, 1.5)):
        ridge(m, radius, high, rough, seed, tone, veil, foot, depth, wood)
    return m


# The jagged edge of the crater at the summit: positions across the slope from -1 to 1, and heights in metres.
RIM = (-1, -0.72, -0.55, -0.3, -0.12, 0.08, 0.2, 0.46, 0.6, 0.84, 1), (40.1, 40.3, 39.9, 40.2, 39.5, 39.7, 40.1, 39.8, 40.4, 40.1, 40.2)


def mountain(body="indigo", snow="white"):
    """The great mountain, 150 m away towards +z. The upper third is covered with snow, which reaches further down in the
    gullies. Hills hide the mountain's foot.
    """
    m = Mesh(PLAIN)
    columns, points, faces, colours = 240, [], [], []
    rnd = random.Random(6)
    # Gullies: position across the slope, width, how far the snow reaches down, in metres.
    gullies = [(-1 + 2 * (k + rnd.uniform(0.1, 0.9)) / 15, rnd.uniform(0.05, 0.11), rnd.choice((2, 3.5, 5, 9)) * rnd.uniform(0.8, 1.2)) for k in range(15)]
    for i in range(columns + 1):
        u = i / columns * 2 - 1
        top = np.interp(u, *RIM)
        cap = 31 + 1.2 * math.sin(u * 5 + 1) - max(deep * max(0, 1 - abs(u - at) / wide) ** 0.8 for at, wide, deep in gullies)
        for y in (13, cap, top):
            # The columns run down the slope from the summit, as snow does.
            x = u * 100 * (1 - (y / 50) ** 0.91) ** 1.39
            points.append((x, y, 144 + 8 * abs(x) / 100))
    for i in range(columns):
        for k, tone in enumerate((body, snow)):
            a, b = i * 3 + k, (i + 1) * 3 + k
            # Where the edge of the snow is steep, four corners don't lie in one plane, and part of the face could point
            # away from the viewer. Triangles always face him.
            faces += [[a, a + 1, b + 1], [a, b + 1, b]]
            colours += [[tone] * 3] * 2
    curtain(m, points, faces, colours)
    return m


def cloud_bands(tone="paper"):
    """Long flat clouds in front of the mountain, which become thinner towards both ends."""
    m = Mesh(PLAIN)
    for x, y, long, thin in ((-30, 15, 44, 0.9), (21, 12, 54, 0.8), (48, 19, 28, 0.75), (-62, 11, 34, 1.0), (6, 21, 20, 0.6)):
        spans = [k / 12 for k in range(-12, 13)]
        # The lower side is flat. The upper one is highest beside the middle.
        upper = [(x + long / 2 * u, y + thin * (1 - u * u) ** 0.8 * (1.1 + 0.5 * u), 138) for u in spans]
        lower = [(x + long / 2 * u, y - 0.55 * thin * (1 - u * u) ** 0.8, 138) for u in spans[-2:0:-1]]
        outline = upper + lower
        n = len(outline)
        curtain(m, outline + [(x, y, 138)], [[i, (i + 1) % n, n] for i in range(n)], [[tone] * 3] * n)
    return m
