"""Weapons upright in their own space: origin in the right fist, tip along +z, cutting edge along -y."""

import math

from mathutils import Vector

from body import bend
from shapes import Figure, Piece, loft, oval, tube

HILT = (-0.21, 0.07)


def hilt(low=HILT[0], high=HILT[1], wrap="indigo_deep", under="paper", fitting="ochre", thick=1.0):
    """A corded hilt: lozenges of pale rayskin show between the wrappings."""
    rows = max(4, round((high - low) / 0.028) // 2 * 2)
    rings = []
    for i in range(rows + 1):
        z = low + (high - low) * i / rows
        waist = 1 - 0.10 * math.sin(math.pi * i / rows)
        rings.append(oval((0, 0, z), 0.0125 * waist * thick, 0.0175 * waist * thick, count=8, square=2.2))
    corded = loft(rings, lambda r, c: under if (r + c) % 2 and c % 4 in (1, 2) else wrap, "hilt", 0.7)
    pommel = loft([oval((0, 0, low + d), 0.0125 * thick * s, 0.0175 * thick * s, count=8) for d, s in ((-0.016, 0.75), (-0.010, 1.1), (0.008, 1.1))],
                  fitting, "hilt", 0.7)
    return [corded, pommel]


def guard(z, radius=0.042, paint="ochre", thick=0.0045):
    return loft([oval((0, 0, z + d), radius * s * 0.92, radius * s, count=12, square=2.4)
                 for d, s in ((-thick, 0.92), (-thick * 0.5, 1), (thick * 0.5, 1), (thick, 0.92))], paint, "hilt", 0.8)


def blade(start=0.08, length=0.72, width=0.033, thick=0.0095, curve=0.075, rows=9):
    """A curved single-edged blade with its tempered edge in a lighter colour."""
    rings = []
    for i in range(rows + 3):
        part = min(1, i / rows) if i <= rows else (1, 1 + 0.022, 1 + 0.040)[i - rows]
        z = start + length * 0.96 * part
        w = width * (1 - 0.22 * min(1, part))
        back = bend(z, curve) + w / 2
        front = back - w * (1, 0.60, 0.04)[max(0, i - rows)]
        ridge = back - min(w * 0.34, (back - front) * 0.5)
        t = thick / 2 * (1 - 0.3 * min(1, part)) * (1, 0.8, 0.1)[max(0, i - rows)]
        rings.append([Vector(p) for p in ((0, front, z), (t, ridge, z), (t * 0.7, back, z), (-t * 0.7, back, z), (-t, ridge, z))])
    return loft(rings, lambda r, c: "steel_edge" if c in (0, 4) else "steel_dark" if c == 2 else "steel", "blade", 0.8)


def sword(name, wrap="indigo_deep", fitting="ochre", **shape):
    figure = Figure(name)
    start = shape.get("start", 0.08)
    figure.add(*hilt(high=start - 0.008, wrap=wrap, fitting=fitting))
    figure.add(guard(start - 0.004, paint=fitting))
    figure.add(loft([oval((0, 0, z), 0.0075, 0.018, count=8, square=3) for z in (start, start + 0.022)], fitting, "hilt", 0.4))
    figure.add(blade(**shape))
    return figure


def spear():
    """A long shaft with a straight double-edged head, held below its middle."""
    figure = Figure("weapon-spear")
    rows = [(-0.78, 0.013), (-0.74, 0.016), (-0.739, 0.0135), (-0.2, 0.0145), (0.5, 0.0145), (1.10, 0.0135), (1.101, 0.017), (1.20, 0.016)]
    figure.add(loft([oval((0, 0, z), r, r, count=8, square=2) for z, r in rows],
                    lambda r, c: "steel_dark" if r == 0 else "ochre" if r >= 6 else "vermilion_deep" if r == 4 else "umber", "shaft", 0.9))
    head = [(1.19, 0.010, 0.009), (1.24, 0.012, 0.009), (1.27, 0.027, 0.009), (1.34, 0.024, 0.008), (1.48, 0.015, 0.006), (1.56, 0.001, 0.001)]
    figure.add(loft([[Vector(p) for p in ((0, -w, z), (t, 0, z), (0, w, z), (-t, 0, z))] for z, w, t in head],
                    lambda r, c: "steel_edge" if c in (0, 3) else "steel", "blade", 0.8))
    # A tassel keeps blood from the shaft.
    figure.add(loft([oval((0, 0, z), r, r, count=8, square=2) for z, r in ((1.10, 0.018), (1.08, 0.030), (1.00, 0.036), (0.97, 0.010))], "vermilion", "shaft", 0.9))
    return figure


def all_weapons():
    return [
        sword("weapon-katana"),
        sword("weapon-katana-worn", wrap="soot", fitting="umber"),
        sword("weapon-katana-black", wrap="ink", fitting="steel_dark"),
        spear(),
        sword("weapon-greatsword", wrap="wine", fitting="soot", start=0.10, length=1.12, width=0.056, thick=0.015, curve=0.070),
        sword("weapon-short", wrap="vermilion_deep", fitting="soot", length=0.42, width=0.034, curve=0.10, rows=6),
    ]
