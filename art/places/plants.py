"""Trees, bamboo and grass, in the simplified shapes of a woodblock print."""
import math
import random

from mesh import FULL, PLAIN, THIN, Mesh, mix, turn

# Colours of foliage, from the lower side to the upper one. Those of blossoms are mixed.
PINE = ["pine", "pine", mix("pine", "moss", 0.5)]
SNOWY = ["pine", "pine", "white"]
CHERRY = [mix("petal", "vermilion", 0.2), mix("petal", "white", 0.12), mix("petal", "white", 0.5)]
MAPLE = ["vermilion_deep", "vermilion", "rust"]
GOLD = ["rust", "ochre", "straw"]


# Rings of a pad: share of its radius, share of its height, relative depth of the notches.
FLAT = ((0.55, 0.0, 0), (1.0, 0.28, 1), (0.86, 0.68, 1), (0.42, 1.0, 0.5))


def pad(mesh, at, radius, height, colours, seed, lobes=7, depth=0.16, tilt=0, ink=None):
    """Adds a pad of leaves, with notches in its rim and a domed top."""
    rnd = random.Random(seed)
    shift, sides = rnd.random() * math.tau, 9 if mesh.far else lobes * 2
    wide = 0.8 + 0.4 * rnd.random()

    def ring(share, y, wave):
        points = []
        for i in range(sides):
            a = math.tau * i / sides
            r = radius * share * (1 if mesh.far else 1 + wave * (abs(math.sin(lobes * a / 2)) - 0.6))
            x, z = r * math.cos(a + shift) * wide, r * math.sin(a + shift) / wide
            points.append((at[0] + x, at[1] + y * height + x * tilt, at[2] + z))
        return points
    rings = [ring(share, y, depth * wave) for share, y, wave in FLAT]
    if mesh.far:
        rings, colours = [rings[0], rings[-3], rings[-1]], [colours[-2], colours[-1]]
    mesh.loft(rings, colours, ink)


def grown(seed, height, lean, spread, pads, colours, bark="bark", plump=0.42, lobes=7, depth=0.16, size=1.0, cluster=1):
    """Returns a tree. Its trunk bends once or twice, and each branch carries a pad of foliage, or a `cluster` of blossom
    clouds.
    """
    rnd = random.Random(seed)
    mesh = Mesh(FULL)
    trunk = [(0, -0.1, 0), (lean * 0.15, height * 0.22, 0.05), (lean * 0.75, height * 0.45, -0.1),
             (lean * 0.7, height * 0.68, 0.1), (lean, height * 0.92, 0)]
    thick = height * 0.045
    mesh.limb(trunk, [thick * 1.7, thick, thick * 0.85, thick * 0.6, thick * 0.25], bark, 7)
    for i in range(pads):
        share = i / (pads - 1)
        up = 0.46 + 0.5 * share
        k = min(int(up * 4), 3)
        t = up * 4 - k
        root = [a + (b - a) * t for a, b in zip(trunk[k], trunk[k + 1])]
        a = i * 2.4 + rnd.uniform(-0.3, 0.3)
        reach = spread * (1 - 0.78 * share ** 1.5) * rnd.uniform(0.8, 1.1)
        end = (root[0] + reach * math.cos(a), root[1] + 0.1 * reach + 0.1, root[2] + reach * math.sin(a) * 0.85)
        if share < 0.95:
            middle = [(p + q) / 2 + d for p, q, d in zip(root, end, (0, -0.08 * reach, 0))]
            mesh.limb([root, middle, end], [thick * 0.5, thick * 0.36, thick * 0.15], bark, 5)
        wide = size * spread * (0.62 - 0.2 * share) * rnd.uniform(0.9, 1.15)
        if cluster == 1:
            pad(mesh, end, wide, wide * plump, colours, rnd.random(), lobes, depth, rnd.uniform(-0.06, 0.06))
        else:
            bunch(mesh, end, wide, colours, rnd, cluster, lobes)
    return mesh


def bunch(mesh, at, wide, colours, rnd, count, lobes):
    """Adds thin clouds of blossom at the end of a branch, with the highest one in the middle."""
    shift = rnd.random() * math.tau
    for k in range(count):
        a, out = shift + k * 2.4, 0.8 * ((k + 0.1) / count) ** 0.5
        spot = (at[0] + wide * out * math.cos(a), at[1] + 0.34 * wide * (1 - out * out) - 0.05 + rnd.uniform(-0.05, 0.05), at[2] + wide * out * math.sin(a))
        cloud(mesh, spot, wide * rnd.uniform(0.46, 0.62), colours, rnd, lobes)


# Rings of a cloud, relative to its radius: radius, height, depth of the notches in the rim, depth of the notches in the
# height.
HEAPED = ((0.5, 0.02, 0, 0), (1.0, 0.05, 0.34, 0), (0.92, 0.19, 0.34, 0.10), (0.58, 0.33, 0.22, 0.10), (0.15, 0.38, 0, 0))
# Nearly the same shape without notches, for the simpler mesh.
SMOOTH = ((1.05, 0.04, 0, 0), (0.94, 0.27, 0, 0), (0, 0.42, 0, 0))


def cloud(mesh, at, radius, colours, rnd, lobes=7):
    """Adds a thin cloud of blossom with round lobes."""
    low, middle, light = colours
    shift, wide, slope = rnd.random() * math.tau, rnd.uniform(0.85, 1.15), rnd.uniform(-0.1, 0.1)
    rings, sides = [], 5 if mesh.far else lobes * 3
    for share, y, cut, rise in SMOOTH if mesh.far else HEAPED:
        ring = []
        for i in range(sides):
            a = math.tau * i / sides
            wave = abs(math.sin(lobes * a / 2)) - 0.6
            r = radius * share * (1 + cut * wave)
            x = r * math.cos(a + shift) * wide
            ring.append((at[0] + x, at[1] + radius * (y + rise * wave) + slope * x, at[2] + r * math.sin(a + shift) / wide))
        rings.append(ring)
    mesh.loft(rings, [low, middle] if mesh.far else [low, low, middle, light], THIN)


def pine(colours=PINE, seed=4):
    return grown(seed, 6.4, 1.3, 2.3, 9, colours, plump=0.4)


def tall_pine(colours=PINE, seed=11):
    return grown(seed, 10.5, -1.0, 2.3, 11, colours, plump=0.42)


def cherry(seed=7):
    return grown(seed, 5.4, -0.8, 2.8, 13, CHERRY, "umber", cluster=4)


def street_cherry(seed=9):
    """A cherry tree with a third as many clouds of blossom, which are larger. It is quicker to draw, since several of
    these trees are always near the camera.
    """
    return grown(seed, 5.4, -0.8, 2.8, 6, CHERRY, "umber", cluster=3, lobes=5, size=1.25)


def maple(colours=MAPLE, seed=5):
    return grown(seed, 5.2, 0.9, 2.4, 12, colours, "umber", plump=0.34, lobes=9, depth=0.3, size=1.08)


def bare(seed=3, snow=False):
    """A tree without leaves, whose branches fork again and again."""
    rnd = random.Random(seed)
    mesh = Mesh(FULL)

    def fork(at, way, length, thick, level):
        bend = [w + rnd.uniform(-0.25, 0.25) for w in way]
        middle = [p + w * length * 0.5 for p, w in zip(at, way)]
        end = [p + w * length * 0.55 for p, w in zip(middle, bend)]
        mesh.limb([at, middle, end], [thick, thick * 0.8, thick * 0.55 if level else 0.01], "bark", 5 if level > 1 else 4)
        if snow and level in (1, 2) and abs(way[1]) < 0.9:
            mesh.limb([[p + o for p, o in zip(q, (0, thick, 0))] for q in (at, middle, end)],
                      [thick * 0.7, thick * 0.95, 0.01], "white", 4, PLAIN)
        if level:
            turn = rnd.random() * math.tau
            for i in range(3 if level > 1 else 2):
                a = turn + i * math.tau / (3 if level > 1 else 2)
                flat = (0.75 * math.cos(a), 0.45 + 0.25 * rnd.random(), 0.75 * math.sin(a))
                way2 = [0.45 * b + 0.75 * f for b, f in zip(bend, flat)]
                fork(end, way2, length * rnd.uniform(0.6, 0.8), thick * 0.55, level - 1)
    fork([0, -0.1, 0], [0.08, 1, 0.05], 2.2, 0.2, 4)
    return mesh


def bamboo(seed=2, stalks=7):
    """A clump of bamboo with hanging leaves."""
    rnd = random.Random(seed)
    mesh = Mesh(THIN)
    for s in range(stalks):
        a, r = s * 2.4, 0.25 + 0.28 * s ** 0.7
        x, z, high = r * math.cos(a), r * math.sin(a), rnd.uniform(6.5, 9.5)
        bend = (rnd.uniform(-1, 1), rnd.uniform(-1, 1))
        spot = lambda t: (x + bend[0] * t ** 2.5, high * t, z + bend[1] * t ** 2.5)
        stalk = mix("moss_light", "moss", 0.25 + 0.5 * rnd.random())
        # Dark rings at the joints of the stalk.
        heights = [0] + [h for k in (0.17, 0.34, 0.5, 0.66, 0.82) for h in (k, k + 0.006)] + [1]
        mesh.limb([spot(h) for h in heights], [0.062 * (1 - 0.4 * h) for h in heights], [stalk, "pine"] * 5 + [stalk], 4)
        for k in range(9):
            at, turn = spot(0.52 + 0.06 * k), rnd.random() * math.tau
            for j in range(3):
                leaf(mesh, at, turn + j * 0.8, rnd.uniform(0.8, 1.25), rnd.choice(["moss", "moss_light", "pine"]))
    return mesh


def leaf(mesh, at, turn, length, colour):
    """Adds a long hanging leaf with a keel. A flat leaf would look like a row of single pixels when seen edge-on."""
    x, z, w = math.cos(turn), math.sin(turn), length * 0.11
    root, tip = at, (at[0] + x * length * 0.85, at[1] - length * 0.45, at[2] + z * length * 0.85)
    middle = (at[0] + x * length * 0.42, at[1] - length * 0.02, at[2] + z * length * 0.42)
    left, right = ((middle[0] - side * z * w, middle[1], middle[2] + side * x * w) for side in (1, -1))
    keel = (middle[0] - x * w * 0.5, middle[1] - 1.1 * w, middle[2] - z * w * 0.5)
    below = (tip[0], tip[1] - 0.3 * w, tip[2])
    mesh.piece([root, left, right, keel, tip, below], [[0, 1, 2], [0, 3, 1], [0, 2, 3], [4, 2, 1], [4, 1, 3, 5], [4, 5, 3, 2]], colour, PLAIN, (0, 1, 0))


def mugwort(seed=6):
    """A few stems with pale leaves. They are high enough to be noticed."""
    rnd, mesh = random.Random(seed), Mesh(THIN)
    for s in range(6):
        a, r = s * 2.4, 0.03 + 0.05 * s ** 0.6
        x, z, high = r * math.cos(a), r * math.sin(a), rnd.uniform(0.5, 0.72)
        spot = lambda t: (x * (1 + 3 * t * t), high * t, z * (1 + 3 * t * t))
        mesh.limb([spot(t) for t in (0, 0.5, 1)], [0.014, 0.011, 0.004], "moss", 4, PLAIN)
        for k in range(7):
            for side in (0, math.pi):
                leaf(mesh, spot(0.16 + 0.135 * k), a + k * 1.3 + side, 0.3 - 0.025 * k, "moss_light" if k % 2 else mix("moss_light", "white", 0.35))
    return mesh


def tuft(mesh, at, size, colours, rnd):
    """Adds a tuft of grass."""
    for i in range(rnd.randint(4, 6)):
        a = i * 2.2 + rnd.random()
        high, out, w = size * rnd.uniform(0.6, 1), size * rnd.uniform(0.15, 0.5), 0.05 * size + 0.012
        c, s = math.cos(a), math.sin(a)
        root = [(at[0] + w * math.cos(a + k * math.tau / 3), at[1] - 0.02, at[2] + w * math.sin(a + k * math.tau / 3)) for k in range(3)]
        tip = (at[0] + c * out, at[1] + high, at[2] + s * out)
        mesh.piece([*root, tip], [[1, 0, 3], [2, 1, 3], [0, 2, 3]], rnd.choice(colours), PLAIN, (0, 1, 0))


def grass(colours, seed=1, count=330, inner=10.5, outer=26):
    """Tufts of grass round a clearing. There are more of them further out, and none on the path along the z axis."""
    rnd, mesh = random.Random(seed), Mesh(PLAIN)
    while count:
        a, r = rnd.random() * math.tau, inner + (outer - inner) * rnd.random() ** 0.8
        x, z = r * math.cos(a), r * math.sin(a)
        if abs(x) < 2.4 or rnd.random() > 0.25 + (r - inner) / 8:
            continue
        tuft(mesh, (x, -0.02, z), rnd.uniform(0.22, 0.55), colours, rnd)
        count -= 1
    return mesh
