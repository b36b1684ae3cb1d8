"""Hair, beards and the straw hat."""

import math

from mathutils import Vector

import skeleton
from head import CHIN
from shapes import along, loft, oval, tube

# The lower edge of the hair: degrees from the middle of the face, height above the chin.
HAIRLINE = ((0, 0.176), (14, 0.181), (30, 0.170), (44, 0.158), (56, 0.146), (66, 0.120), (72, 0.100), (80, 0.100),
            (88, 0.132), (100, 0.138), (112, 0.110), (125, 0.070), (150, 0.052), (180, 0.046))


def _around(drawn, degrees, height, out):
    """Returns a point above the surface of the skull, given by degrees from the middle of the face, height above the chin,
    and distance from the skin.
    """
    way = Vector((math.sin(math.radians(degrees)), -math.cos(math.radians(degrees)), 0))
    over = max(0, height - 0.190)  # the crown is rounded above this height
    middle = Vector((0, 0.008, CHIN + height - over))
    at = None
    for rise in range(40):  # below the jaw there is no skin at this height, so take the nearest above it
        lift = Vector((0, 0, rise * 0.003))
        at, *_ = drawn.search.ray_cast(middle + way + lift, -way)
        if at:
            at -= lift
            break
    reach = ((at - middle).length + out) * math.sqrt(max(0, 1 - (over / 0.058) ** 2))
    return middle + way * reach + Vector((0, 0, over))


def _both_sides(half):
    """Adds the other side, from 180 to 360 degrees, to entries (degrees, ...) that go from 0 to 180."""
    return list(half) + [(360 - entry[0], *entry[1:]) for entry in half[-2:0:-1]]


def cap(drawn, paint="ink:strands", line=HAIRLINE, thick=0.010, top=0.016):
    """Returns a closed cap over the skull, above a hairline. It serves as hair or as a hood."""
    rings = []
    # how far the ring lies from the hairline (0) to the crown (1), distance from the skull
    for part, out in ((0, -0.012), (0, thick * 0.55), (0.12, thick), (0.40, thick), (0.66, (thick + top) / 2), (0.83, top), (0.95, top)):
        rings.append([_around(drawn, angle, low + (0.246 - low) * part, out) + Vector((0, 0, max(out, 0) * part))
                      for angle, low in _both_sides(line)])
    return loft(rings, paint, "Head", ends=(False, True), seam=None)


def beard(drawn, edges, paint="ink", thick=0.010):
    """Returns hair along the jaw between two edges, given as (degrees, lower height, upper height) with heights above the
    chin.
    """
    rings = []
    for part, out in ((0, -0.01), (0, thick), (0.5, thick * 1.3), (1, thick), (1, -0.01)):
        rings.append([_around(drawn, angle, low + (high - low) * part, out) for angle, low, high in _both_sides(edges)])
    return loft(rings, paint, "Head", 0.8, (False, False))


def lock(path, radii, paint="ink", flat=0.5, up=(0, -1, 0)):
    """Returns a loose strand of hair or beard."""
    return tube(path, radii, paint, "Head", 5, 0.6, flat, up)


def tail(path, radii, paint="ink:strands", tie="vermilion", flat=0.6):
    """Returns hair that is tied at the back of the head and can swing."""
    bones = along("y", (0.085, "Head"), (0.135, "Hair"))
    knot = tube(path[:2], [radii[1] * 1.25, radii[1] * 1.2], tie, bones, 7, 0.7)
    return [tube(path, radii, paint, bones, 7, flat=flat, up=(0, -1, 0.3)), knot]


def straw_hat(weave="straw", rim="ochre", lining="umber", wide=0.30, high=0.175):
    """Returns a wide woven hat and the cords that hold it under the chin."""
    def ring(part, drop=0.0):
        """Returns a ring of the hat; `part` goes from 0 at the top to 1 at the brim."""
        x, y, brim = skeleton.BONES["Hat"][1]
        return oval((x, y, brim + high - high * (part * 0.65 + part * part * 0.35) - drop), wide * part, wide * part, count=20, square=2)

    outside = [ring(part) for part in (0.06, 0.30, 0.325, 0.64, 0.665, 0.95, 1.0)]
    hat = loft(outside + [ring(0.985, 0.012), ring(0.70, 0.010), ring(0.30, 0.02)],
               lambda r, c: lining if r >= 7 else rim if r in (1, 3, 5, 6) else weave, "Hat")
    cords = []
    for side in (1, -1):
        path = [(side * 0.086, -0.002, 0.17), (side * 0.074, -0.020, 0.06), (side * 0.040, -0.070, 0.004), (0, -0.085, -0.010)]
        cords.append(tube([(x, y, CHIN + z) for x, y, z in path], 0.0045, "ink", "Head", 5, 0.3))
    return [hat, *cords]
