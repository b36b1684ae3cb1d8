"""Jackets, coats, sleeves and sashes. Sleeves are modelled for the left arm; figures mirror them."""

import math

from mathutils import Vector

from shapes import along, loft, oval, section, squared

# The rings of a trunk: height, half width, depth to the front, depth to the back, y of the axis, tilt.
TRUNK = ((0.980, 0.120, 0.090, 0.095, 0.005, 0), (1.030, 0.140, 0.104, 0.108, 0.004, 0), (1.100, 0.139, 0.106, 0.106, 0.005, 0),
         (1.190, 0.152, 0.118, 0.112, 0.008, 0), (1.280, 0.167, 0.126, 0.116, 0.012, 0), (1.355, 0.170, 0.120, 0.114, 0.016, 0),
         (1.415, 0.158, 0.098, 0.104, 0.020, 0.05), (1.455, 0.128, 0.074, 0.088, 0.020, 0.15), (1.482, 0.072, 0.054, 0.068, 0.018, 0.30))

# Minimum width of a drawn fold, in metres. Thinner folds would break up into specks at the distance from which the
# player sees his swordsman.
FINEST = 0.009


def trunk_bones(p):
    """Returns the bone weights of a point on the trunk. They depend on its height; near the shoulders, the shoulder bones
    take part too.
    """
    weights = along("z", (0.97, "Hips"), (1.09, "Spine"), (1.21, "Spine1"), (1.34, "Spine2"))(p)
    pull = 0.65 * min(1, max(0, (abs(p.x) - 0.06) / 0.09)) * min(1, max(0, (p.z - 1.30) / 0.09))
    if pull > 0:
        weights = {bone: part * (1 - pull) for bone, part in weights.items()}
        weights["LeftShoulder" if p.x > 0 else "RightShoulder"] = pull
    return weights


def coat_bones(p):
    """Returns the bone weights of a point on a long coat. Below the hips, each half of the coat partly follows the thigh
    on its side.
    """
    down = 0.8 * min(1, max(0, (0.96 - p.z) / 0.28))
    if not down:
        return trunk_bones(p)
    left = min(1, max(0, 0.5 + p.x / 0.16))
    return {"Hips": 1 - down, "LeftUpLeg": down * left, "RightUpLeg": down * (1 - left)}


def jacket(paint, skin="skin", rows=TRUNK, count=20):
    """Returns a trunk, clothed or bare. Its opening at the throat shows skin."""
    bare = {(len(rows) - 2, c) for c in (0, 1, count - 2, count - 1)}
    return loft([oval((0, y, z), width, front, back, count, 2.4, tilt) for z, width, front, back, y, tilt in rows],
                lambda r, c: skin if (r, c) in bare else paint, trunk_bones)


def neckline(drawn, paint, skin="skin", low=1.235, width=0.058, bare=True):
    """Returns two collars that cross on the chest at the height `low`, the wearer's left one on top. With `bare`, the
    chest between them is included.
    """
    def collar(sign, end):
        path = [(0, 0.10, 1.500), (sign * 0.045, 0.075, 1.498), (sign * 0.066, 0.020, 1.482), (sign * (width + 0.004), -0.045, 1.456)]
        slope = (width + 0.004) / (1.456 - low)
        for i in range(1, 7):
            down = (1.456 - end) * i / 6
            path.append(drawn.before(sign * (width + 0.004 - slope * down), 1.456 - down)[0])
        return drawn.band(path, 0.034, paint, 0.008)

    pieces = [collar(-1, low - 0.02), collar(1, 1.08)]
    if bare:
        rows = []
        for part in (0, 0.2, 0.4, 0.6, 0.8, 1):
            half = width * (1 - part) + 0.002
            rows.append([(x, 1.452 + (low - 1.452) * part) for x in (-half, -half / 3, half / 3, half)])
        pieces.append(drawn.patch(rows, skin, 0.003))
        for bone in (((0, 1.40, 0.001), (0.002, 1.35, 0.005), (0, 1.29, 0.001)),
                     ((0.010, 1.432, 0.002), (0.030, 1.437, 0.006), (0.052, 1.447, 0.002)),
                     ((-0.010, 1.432, 0.002), (-0.030, 1.437, 0.006), (-0.052, 1.447, 0.002))):
            pieces.append(drawn.stroke(bone, skin + "_shade", 0.005))
    return pieces


def back_folds(drawn, paint):
    """Returns the seam down the back and the folds around it. The player sees this side of the swordsman during the whole
    game.
    """
    seam = (((0, 1.474, 0.009), (0.001, 1.42, 0.011), (0, 1.376, 0.009)), ((0, 1.226, 0.009), (0.001, 1.17, 0.011), (0, 1.108, 0.009)))
    folds = (((0.044, 1.106, 0.014), (0.058, 1.150, 0.012), (0.062, 1.190, FINEST)), ((0.096, 1.106, 0.014), (0.116, 1.160, 0.012), (0.120, 1.215, FINEST)),
             ((0.150, 1.345, 0.014), (0.118, 1.322, 0.012), (0.092, 1.328, FINEST)), ((0.116, 1.440, 0.010), (0.106, 1.405, 0.011), (0.108, 1.376, FINEST)))
    return [drawn.stroke(path, paint, 0.004, behind=True) for path in
            (*seam, *(tuple((side * x, z, width) for x, z, width in path) for path in folds for side in (1, -1)))]


def coat(paint, inside, rows, trim, hem=None, bones=trunk_bones, count=15, thick=0.008):
    """Returns an open coat, vest or skirt. Each row holds the values of a trunk's ring, and then how many degrees stay
    open on either side of the front.
    """
    rings = []
    for z, width, front, back, y, tilt, free in rows:
        outer, inner = [], []
        for i in range(count):
            s, c = squared(math.radians(free + (360 - 2 * free) * i / (count - 1)), 2.4)
            for path, out in ((outer, thick), (inner, -thick)):
                deep = ((front if c > 0 else back) + out) * c
                path.append(Vector(((width + out) * s, y - deep, z - deep * tilt)))
        rings.append(outer + inner[::-1])
    last, around = len(rings) - 2, 2 * count

    def colour(row, column):
        if count <= column < around - 1:
            return inside
        if hem and row == last:
            return hem
        return trim if column in (0, count - 2, count - 1, around - 1) else paint
    shell = loft(rings, colour, bones, ends=(False, False), seam="front")
    # Closes the edges at the neck and the hem with strips between the outside and the inside. They must face the same
    # way as the faces next to them.
    upwards = shell.faces[0][0][0] == 0
    for first, end in ((0, False), ((len(rings) - 1) * around, True)):
        for i in range(count - 1):
            face = (first + i, first + i + 1, first + around - 2 - i, first + around - 1 - i)
            shell.faces.append((face if end == upwards else face[::-1], trim))
    return shell


def sleeve(paint, inside, trim=None, drop=1.0, wide=1.0, stand=0.0, lace=None):
    """Returns a wide sleeve: round at the shoulder, with a loose pouch hanging below the forearm.

    `drop` scales the length of the pouch. Stiff cloth stands off from the arm, by `stand` metres at the elbow. `lace`
    is the colour of the lace that ties the sleeve to the jacket.
    """
    # x, top, bottom, half depth
    rows = ((0.105, 1.448, 1.372, 0.036), (0.130, 1.466, 1.350, 0.056), (0.170, 1.474, 1.338, 0.068), (0.240, 1.473, 1.330, 0.069),
            (0.330, 1.468, 1.322, 0.066), (0.410, 1.466, 1.310, 0.064), (0.470, 1.465, 1.240, 0.062), (0.540, 1.462, 1.150, 0.058),
            (0.615, 1.458, 1.112, 0.056), (0.645, 1.456, 1.118, 0.055))

    if lace:
        rows = (*rows[:3], (0.184, 1.474, 1.337, 0.068), *rows[3:])

    def ring(x, top, bottom, deep, shrink=1.0):
        if bottom < 1.32:
            bottom = 1.32 + (bottom - 1.32) * drop
        # In the game, the upper arm hangs down and the forearm points forward. The outside of the arm is therefore the
        # top of the upper arm, but the back of the forearm.
        top += stand * min(1, max(0, (x - 0.14) / 0.20))
        out = 0.3 * stand * min(1, max(0, (x - 0.38) / 0.12))
        return section((x, 0.02 + out, (top + bottom) / 2), (0, 1, 0), (0, 0, 1),
                       (deep * wide + out) * shrink, (top - bottom) / 4 * (1 + shrink), 12, 2.5 + 14 * stand)

    rings = [ring(*row) for row in rows] + [ring(0.643, *rows[-1][1:], 0.80), ring(0.575, *rows[-2][1:], 0.55)]
    last = len(rows) - 1
    paints = {2: lace or paint, last - 1: trim or paint}
    arm = along("x", (0.105, "LeftShoulder"), (0.205, "LeftArm"), (0.40, "LeftArm"), (0.50, "LeftForeArm"))

    def bones(p):
        hang = min(1, max(0, (1.385 - p.z) / 0.17)) * min(1, max(0, (p.x - 0.40) / 0.09))
        return {**{bone: part * (1 - hang) for bone, part in arm(p).items()}, "LeftSleeve": hang}

    piece = loft(rings, lambda r, c: inside if r >= last else paints.get(r, paint), bones, seam="below")
    if ":stripes" in paint:
        piece.laid = [_hanging(p, *at) for p, at in zip(piece.points, piece.laid)]
    return piece


def _hanging(p, across, along, girth):
    """Returns where a point of a striped sleeve lies on its cloth. The stripes follow the upper arm, turn at the elbow,
    and hang down with the loose cloth below the forearm.
    """
    beyond = p.x - 0.41
    return (across, along, girth) if beyond <= 0 else (math.copysign(0.18 - math.hypot(beyond, max(0, p.z - 1.31)), across), along, 0.36)


def sleeve_folds(drawn, paint):
    """Returns folds that fan out from the elbow, on both sides of the hanging cloth."""
    folds = (((0.320, 1.399, FINEST), (0.360, 1.408, 0.012), (0.425, 1.395, 0.010)), ((0.425, 1.350, 0.011), (0.480, 1.290, 0.014), (0.512, 1.212, FINEST)))
    return [drawn.stroke(path, paint, 0.002, behind) for path in folds for behind in (False, True)]


def sash(paint, low=0.995, high=1.100, width=0.160, front=0.126, back=0.136, bulge=0.006):
    """Returns a sash that is wound round the waist, over the jacket and the trousers."""
    def ring(z, out):
        return oval((0, 0.004, z), width + out, front + out, back + out, 20, 2.4)
    rings = [ring(low, -0.02), ring(low, 0), ring((low + high) / 2, bulge), ring(high, 0), ring(high, -0.02)]
    return loft(rings, paint, "Hips", ends=(False, False))


def bow(paint, depth=0.130, size=1.0):
    """Returns a flat knot in front of the belly with two hanging ends."""
    side, forth, up, z = (1, 0, 0), (0, 1, 0), (0, 0, 1), 0.985
    # distance to the side, distance to the front, half height
    loops = ((-0.060, 0, 0.010), (-0.045, 0.008, 0.018), (-0.014, 0.010, 0.010),
             (0.014, 0.010, 0.010), (0.045, 0.008, 0.018), (0.060, 0, 0.010))
    wings = [section((x * size, -depth - out * size, z), forth, up, 0.010 * size, high * size, 6) for x, out, high in loops]
    knot = [section((0, -depth - 0.012 * size, z + d * size), side, forth, 0.015 * size, 0.012 * size, 6) for d in (-0.016, 0.016)]
    pieces = [loft(wings, paint, "Hips", 0.7), loft(knot, paint, "Hips", 0.7)]
    for sign, length in ((-1, 0.15), (1, 0.12)):
        ends = ((0.006, 0.004, 0.05, 0.010), (0.018, 0.012, 0.5, 0.013), (0.026, 0.014, 1, 0.015))
        pieces.append(loft([section((sign * x * size, -depth - out * size, z - down * length * size), side, forth, half * size, 0.005 * size, 4)
                            for x, out, down, half in ends], paint, "Hips", 0.7))
    return pieces
