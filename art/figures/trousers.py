"""Pleated trousers. The leg is modelled for the left side; figures mirror it."""

import math

from mathutils import Vector

from shapes import along, loft, oval, squared

# The columns of a leg: degrees from the front towards the outside, and whether the cloth folds inwards there.
_PLEATS = ((-40, 0), (-33, 1), (-14, 0), (-7, 1), (14, 0), (21, 1), (45, 0), (52, 1), (84, 0), (90, 1),
           (122, 0), (146, 0), (153, 1), (174, 0), (181, 1), (202, 0), (209, 1), (236, 0), (266, 0), (298, 0))
_FOLDS = {i for i, (_, folded) in enumerate(_PLEATS) if _PLEATS[(i + 1) % len(_PLEATS)][1] and not folded}
# Dark folds in pale cloth break up into dots where they are narrow. Those at the corners are narrow from every side, so
# pale trousers don't have them.
_PALE_FOLDS = _FOLDS - {0, 6, 11, 15}
_SQUARE = 2.9  # roundness of the leg; 2 would be a circle
_BONES = along("z", (0.96, "Hips"), (0.81, "LeftUpLeg"), (0.59, "LeftUpLeg"), (0.42, "LeftLeg"), (0.36, "LeftLeg"), (0.13, "LeftHem"))

# Rings of a leg that reaches down to the ankle: height, inner x, outer x, depth to the front, depth to the back, depth
# of the folds relative to these.
WIDE = ((1.045, -0.004, 0.143, 0.110, 0.116, 0.02), (0.960, -0.004, 0.170, 0.124, 0.136, 0.04), (0.860, 0.000, 0.194, 0.134, 0.148, 0.055),
        (0.720, 0.002, 0.210, 0.146, 0.150, 0.065), (0.580, 0.001, 0.224, 0.156, 0.154, 0.075), (0.460, 0.000, 0.234, 0.164, 0.160, 0.08),
        (0.320, -0.003, 0.248, 0.174, 0.170, 0.09), (0.165, -0.006, 0.260, 0.184, 0.178, 0.10))


def leg(paint, fold, inside="ink", rows=WIDE, torn=0.0, pale=False):
    """Returns a trouser leg. Its folds are narrow dark faces. `torn` is how far the hem is frayed, in metres. The hem of
    long trousers is higher in front, so that both feet stay visible in a low stance.
    """
    def ring(row, shrink=1.0, lift=0.0, tear=0.0, front_lift=0.0):
        z, inner, outer, front, back, depth = row
        centre, half = (inner + outer) / 2, (outer - inner) / 2
        points = []
        for column, (degrees, folded) in enumerate(_PLEATS):
            s, c = squared(math.radians(degrees), _SQUARE)
            reach, deep = shrink * (1 - depth * folded), front if c > 0 else back
            x, y = centre + half * s * reach, -deep * c * reach
            if z > 0.9:  # at the top, both legs together must not be wider than the round waist
                out = max(1, ((abs(x) / outer) ** 2.4 + (abs(y) / deep) ** 2.4) ** (1 / 2.4))
                x, y = x / out, y / out
            points.append(Vector((x, 0.004 + y, z + lift + front_lift * max(0, c) + tear * (0, 0.9, 0.2, 1, 0.4)[column % 5])))
        return points

    rings = [ring(row) for row in rows[:-1]]
    high = 0.10 if rows is WIDE else 0
    rings += [ring(rows[-1], tear=torn, front_lift=high), ring(rows[-1], 0.93, tear=torn, front_lift=high), ring(rows[-1], 0.80, 0.10)]
    last, folds = len(rows) - 1, _PALE_FOLDS if pale else _FOLDS
    return loft(rings, lambda r, c: inside if r >= last else fold if c in folds and r else paint, _BONES)


def seat(paint):
    """Returns the part that becomes visible between the legs when they move apart."""
    rows = ((0.815, 0.035, 0.050, 0.060), (0.860, 0.090, 0.092, 0.104), (0.930, 0.135, 0.113, 0.124), (1.030, 0.138, 0.108, 0.112))
    return loft([oval((0, 0.004, z), width, front, back, 12, 2.6) for z, width, front, back in rows], paint, "Hips")


def back_board(paint):
    """Returns the stiff board at the back. It rises above the sash and stands a little off from it."""
    def ring(z, half, y):
        return [Vector((half * side, deep, z)) for side, deep in
                ((1, y - 0.022), (0.5, y), (0, y + 0.003), (-0.5, y), (-1, y - 0.022), (0, y - 0.026))]
    return loft([ring(0.965, 0.128, 0.166), ring(1.060, 0.108, 0.170), ring(1.172, 0.078, 0.158)], paint, "Hips")
