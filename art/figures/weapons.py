"""Weapons and sheaths. A weapon is modelled upright: the origin in the right fist, the tip along +z, the edge along -y."""

import math

from mathutils import Vector

import skeleton
from shapes import Figure, loft, oval, section, tube

# Width of the outline round steel, relative to that of a figure. If the outline were wider than the blade seen edge-on,
# only dots of the blade would remain visible.
BLADE = 0.4


def bend(z, curve=0.075):
    """Returns how far a curved blade lies behind the straight line of the hilt, at the height z."""
    return curve * max(0.0, z - 0.08) ** 2


def hilt(high, wrap, fitting, under="paper", low=-0.21):
    """Returns a hilt wrapped in cord, with lozenges of pale rayskin between the windings."""
    rows = max(4, round((high - low) / 0.028) // 2 * 2)
    rings = []
    for i in range(rows + 1):
        waist = 1 - 0.10 * math.sin(math.pi * i / rows)
        rings.append(oval((0, 0, low + (high - low) * i / rows), 0.0125 * waist, 0.0175 * waist, count=8, square=2.2))
    corded = loft(rings, lambda r, c: under if (r + c) % 2 and c % 4 in (1, 2) else wrap, "hilt", 0.7)
    pommel = loft([oval((0, 0, low + z), 0.0125 * wide, 0.0175 * wide, count=8) for z, wide in ((-0.016, 0.75), (-0.010, 1.1), (0.008, 1.1))],
                  fitting, "hilt", 0.7)
    return [corded, pommel]


def blade(start, length, width, thick, curve, rows):
    """Returns a curved blade with one cutting edge, which has a lighter colour."""
    rings = []
    # The last two rings form the point. Each ring: position along the blade, relative width, relative thickness.
    for part, wide, flat in (*((i / rows, 1, 1) for i in range(rows + 1)), (1.022, 0.60, 0.8), (1.040, 0.04, 0.1)):
        z, slim = start + length * 0.96 * part, min(1, part)
        whole = width * (1 - 0.22 * slim)
        back = bend(z, curve) + whole / 2
        edge = back - whole * wide
        ridge = back - min(whole * 0.34, (back - edge) * 0.5)
        half = thick / 2 * (1 - 0.3 * slim) * flat
        rings.append([Vector(p) for p in ((0, edge, z), (half, ridge, z), (half * 0.7, back, z), (-half * 0.7, back, z), (-half, ridge, z))])
    return loft(rings, lambda r, c: "steel_edge" if c in (0, 4) else "steel", "blade", BLADE)


def sword(name, wrap, fitting, start=0.08, length=0.72, width=0.033, thick=0.014, curve=0.075, rows=9):
    figure = Figure(name)
    figure.add(*hilt(start - 0.008, wrap, fitting))
    guard = ((-0.0085, 0.92), (-0.00625, 1), (-0.00175, 1), (0.0005, 0.92))
    figure.add(loft([oval((0, 0, start + z), 0.0386 * wide, 0.042 * wide, count=12, square=2.4) for z, wide in guard], fitting, "hilt", 0.8))
    figure.add(loft([oval((0, 0, z), 0.0075, 0.018, count=8, square=3) for z in (start, start + 0.022)], fitting, "hilt", 0.4))
    figure.add(blade(start, length, width, thick, curve, rows))
    return figure


def spear():
    """Returns a long shaft with a straight, double-edged head. It is held below its middle. The tassel keeps blood off the
    hands.
    """
    figure = Figure("weapon-spear")
    shaft = ((-0.78, 0.013), (-0.74, 0.016), (-0.739, 0.0135), (-0.2, 0.0145), (0.5, 0.0145), (1.10, 0.0135), (1.101, 0.017), (1.20, 0.016))
    figure.add(loft([oval((0, 0, z), radius, radius, count=8, square=2) for z, radius in shaft],
                    lambda r, c: "steel_dark" if r == 0 else "ochre" if r >= 6 else "vermilion_deep" if r == 4 else "umber", "shaft", 0.9))
    head = ((1.19, 0.010, 0.009), (1.24, 0.012, 0.009), (1.27, 0.027, 0.009), (1.34, 0.024, 0.008), (1.48, 0.015, 0.006), (1.56, 0.001, 0.001))
    figure.add(loft([[Vector(p) for p in ((0, -wide, z), (thick, 0, z), (0, wide, z), (-thick, 0, z))] for z, wide, thick in head],
                    lambda r, c: "steel_edge" if c in (0, 3) else "steel", "blade", BLADE))
    tassel = ((1.10, 0.018), (1.08, 0.030), (1.00, 0.036), (0.97, 0.010))
    figure.add(loft([oval((0, 0, z), radius, radius, count=8, square=2) for z, radius in tassel], "vermilion", "shaft", 0.9))
    return figure


def all_weapons():
    return [
        sword("weapon-katana", "indigo_deep", "ochre"),
        sword("weapon-katana-worn", "soot", "umber"),
        sword("weapon-katana-black", "ink", "steel_dark"),
        spear(),
        sword("weapon-greatsword", "wine", "soot", start=0.10, length=1.12, width=0.056, thick=0.02, curve=0.070),
        sword("weapon-short", "vermilion_deep", "soot", length=0.42, width=0.034, curve=0.10, rows=6),
    ]


def sheath(paint, fitting, cord, length=0.76, start=0.082):
    """Returns a lacquered sheath for a katana, with its cord. It is attached to the bone "Sheath", which swings."""
    at, tip, edge = (Vector(skeleton.SHEATHED[key]) for key in ("at", "tip", "edge"))
    across = tip.cross(edge)

    def ring(z, wide, thick):
        return section(at + tip * z - edge * bend(z), edge, across, wide, thick, 8, 2.4)

    # part of the length, thickness relative to the plain part of the sheath
    rows = ((0, 1.14), (0.025, 1.14), (0.026, 1), (0.2, 1), (0.4, 1), (0.6, 1), (0.8, 1), (0.93, 1), (0.931, 1.14), (1, 0.8))
    body = loft([ring(start + length * part, 0.021 * grow, 0.0135 * grow) for part, grow in rows],
                lambda r, c: fitting if r in (0, 1, 7, 8) else paint, "Sheath")
    knot = start + 0.12
    wound = [ring(knot + z, 0.021 + out, 0.0135 + out) for z, out in ((-0.012, -0.002), (-0.010, 0.005), (0.010, 0.005), (0.012, -0.002))]
    outside = at + tip * knot - edge * bend(knot) + across * 0.016
    hanging = [outside + Vector(p) for p in ((0, 0, 0), (0.012, 0.004, -0.05), (0.010, 0.012, -0.13), (0.014, 0.010, -0.20))]
    return [body, loft(wound, cord, "Sheath", 0.6, (False, False)), tube(hanging, [0.006, 0.006, 0.007, 0.010], cord, "Sheath", 5, 0.6)]
