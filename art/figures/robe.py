"""Clothes and hair of people who don't fight: long robes, aprons, broad sashes, combed hair."""

from mathutils import Vector

import hair
from clothes import coat
from head import CHIN
from shapes import loft, oval, tube
from surface import Surface

# Rings for clothes.coat: height, half width, depth to the front, depth to the back, y, tilt, degrees that stay open on
# either side of the front. Negative degrees make the sides overlap.
LONG = ((1.060, 0.142, 0.112, 0.116, 0.005, 0, -10), (0.960, 0.172, 0.134, 0.150, 0.004, 0, -10), (0.820, 0.186, 0.146, 0.160, 0.002, 0, -10),
        (0.600, 0.184, 0.146, 0.152, 0.002, 0, -9), (0.400, 0.180, 0.144, 0.146, 0.004, 0, -8), (0.220, 0.184, 0.150, 0.148, 0.006, 0, -7), (0.085, 0.192, 0.160, 0.154, 0.008, 0, -6))


def robe_bones(p):
    """Returns the bone weights of a point on a robe. Each half follows the leg on its side, and the middle follows both."""
    legs, shin = min(0.95, max(0, (0.93 - p.z) / 0.20)), min(1, max(0, (0.58 - p.z) / 0.18))
    left = min(1, max(0, 0.5 + p.x / 0.22))
    weights = {"Hips": 1 - legs}
    for side, part in (("Left", left), ("Right", 1 - left)):
        if part > 0:
            weights[side + "UpLeg"] = legs * part * (1 - shin)
            weights[side + "Leg"] = legs * part * shin
    return {bone: part for bone, part in weights.items() if part > 0}


def robe(paint, inside, trim, hem=None, rows=LONG, low=0.085):
    """Returns the lower part of a robe, from the waist to the ankles, with overlapping fronts. `low` is the height of its
    hem.
    """
    kept = [row for row in rows if row[0] > low + 0.05]
    return coat(paint, inside, [*kept, (low, *kept[-1][1:])], trim, hem, robe_bones, 17)


def apron(robe_piece, paint, top=1.02, low=0.46, half=0.115, mark=None):
    """Returns a cloth that is tied in front of the belly, with a round sign if `mark` is given."""
    drawn = Surface(robe_piece)
    rows = [[(x * half * 2, top + (low - top) * part) for x in (-0.5, -0.25, 0, 0.25, 0.5)] for part in (0, 0.2, 0.4, 0.6, 0.8, 1)]
    pieces = [drawn.patch(rows, paint, 0.014)]
    if mark:
        pieces.append(drawn.disc(0, (top + low) / 2 - 0.02, 0.058, mark, 0.017))
        pieces.append(drawn.disc(0, (top + low) / 2 - 0.02, 0.034, paint, 0.019))
    return pieces


def wide_sash(paint, cord, high=1.21, low=1.01):
    """Returns a woman's broad sash with its cord, and the cushion-shaped knot at her back."""
    def ring(z, out):
        return oval((0, 0.006, z), 0.150 + out, 0.116 + out, 0.120 + out, 20, 2.4)
    wound = loft([ring(low, -0.02), ring(low, 0), ring((low + high) / 2, 0.006), ring(high, 0.002), ring(high, -0.02)], paint, lambda p: {"Hips": 0.4, "Spine": 0.6}, ends=(False, False))
    string = loft([ring(z, out) for z, out in ((1.098, 0.0), (1.102, 0.012), (1.122, 0.012), (1.126, 0.0))], cord, lambda p: {"Hips": 0.4, "Spine": 0.6}, 0.5, (False, False))
    knot = loft([oval((0, y, 1.135), wide, 0.045, 0.045, 12, 3) for y, wide in ((0.12, 0.06), (0.13, 0.10), (0.185, 0.10), (0.20, 0.07))], paint, "Spine")
    box = [[Vector((x, y, z)) for y, z in ((0.115, 1.045), (0.205, 1.055), (0.215, 1.225), (0.115, 1.235))] for x in (-0.105, 0.105)]
    return [wound, string, loft(box, paint, "Spine")] if knot else []


def dressed_hair(drawn, paint="ink", pin="vermilion"):
    """Returns a woman's hair: combed back over a roll on each side, gathered in a loop on the crown, and held by a comb
    and a pin.
    """
    line = ((0, 0.172), (16, 0.176), (34, 0.168), (48, 0.152), (60, 0.128), (72, 0.108), (84, 0.112), (100, 0.116), (120, 0.080), (150, 0.052), (180, 0.046))
    pieces = [hair.cap(drawn, paint, line, thick=0.016, top=0.024)]
    for side in (1, -1):
        path = [(side * 0.066, -0.040, CHIN + 0.150), (side * 0.096, 0.000, CHIN + 0.136), (side * 0.092, 0.050, CHIN + 0.116), (side * 0.050, 0.086, CHIN + 0.096)]
        pieces.append(tube(path, [0.018, 0.036, 0.036, 0.016], paint, "Head", 7, up=(0, 0, 1)))
    pieces.append(tube([(0, 0.060, CHIN + 0.090), (0, 0.116, CHIN + 0.086), (0, 0.122, CHIN + 0.130), (0, 0.070, CHIN + 0.160)], [0.024, 0.036, 0.034, 0.020], paint, "Head", 8))
    pieces.append(tube([(0, -0.012, CHIN + 0.246), (0, 0.014, CHIN + 0.288), (0, 0.060, CHIN + 0.292), (0, 0.086, CHIN + 0.252)], [0.026, 0.044, 0.042, 0.022], paint, "Head", 9, flat=0.8, up=(0, -0.3, 1)))
    pieces.append(tube([(-0.105, 0.040, CHIN + 0.268), (0.110, 0.040, CHIN + 0.262)], [0.0045, 0.0045], "ochre", "Head", 5, 0.4))
    pieces.append(tube([(0.104, 0.040, CHIN + 0.262), (0.132, 0.040, CHIN + 0.261)], [0.013, 0.013], pin, "Head", 7, 0.7))
    pieces.append(tube([(-0.040, -0.040, CHIN + 0.238), (0, -0.050, CHIN + 0.247), (0.040, -0.040, CHIN + 0.238)], [0.009, 0.013, 0.009], pin, "Head", 6, 0.7))
    return pieces


def topknot(paint="ink"):
    """Returns a topknot that is folded forward over the shaved crown."""
    return [tube([(0, 0.078, CHIN + 0.206), (0, 0.080, CHIN + 0.250), (0, 0.040, CHIN + 0.262), (0, -0.010, CHIN + 0.252)], [0.016, 0.014, 0.017, 0.011], paint, "Head", 7, 0.8, up=(1, 0, 0)),
            tube([(0, 0.080, CHIN + 0.236), (0, 0.079, CHIN + 0.248)], [0.019, 0.019], "paper", "Head", 7, 0.5)]


def headband(paint, thick=0.0):
    """Returns a twisted cloth round the forehead, knotted at the side. `thick` is how much further than usual the hair
    below it stands out, in metres.
    """
    def ring(z, out):
        return oval((0, -0.002, CHIN + z), 0.082 + out + thick, 0.098 + out, 0.108 + out + thick, 16, 2.1, 0.10)
    band = loft([ring(0.146, 0), ring(0.146, 0.010), ring(0.162, 0.014), ring(0.178, 0.010), ring(0.178, 0)], paint, "Head", ends=(False, False))
    ends = [tube([(side * 0.012 - 0.060 - thick, 0.070 + thick, CHIN + 0.165), (side * 0.035 - 0.085 - thick, 0.105 + thick, CHIN + 0.150 - 0.02 * side)], [0.014, 0.010], paint, "Head", 5, 0.7) for side in (1, -1)]
    return [band, *ends]
