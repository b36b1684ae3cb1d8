"""The fighter with two short blades: thin and masked, with wrapped arms and legs and a scarf that trails behind him."""

from mathutils import Vector

import clothes
import hair
import head
import limbs
import trousers
from people import begin
from shapes import along, loft, oval, section, tube
from surface import Surface

# Rings as in trousers.WIDE, but tied below the knee.
SLIM = ((1.045, -0.004, 0.134, 0.102, 0.108, 0.01), (0.960, -0.004, 0.156, 0.114, 0.126, 0.02), (0.860, 0.002, 0.172, 0.116, 0.130, 0.03),
        (0.720, 0.010, 0.174, 0.112, 0.122, 0.04), (0.580, 0.018, 0.170, 0.104, 0.108, 0.04), (0.480, 0.030, 0.164, 0.084, 0.092, 0.04),
        (0.430, 0.038, 0.158, 0.066, 0.076, 0.03))
TUFTS = (((0, 0.05, 1.765), (0.02, 0.11, 1.80), (0.03, 0.17, 1.79)), ((0.03, 0.06, 1.75), (0.06, 0.12, 1.765), (0.08, 0.17, 1.73)),
         ((-0.03, 0.06, 1.75), (-0.06, 0.12, 1.765), (-0.07, 0.18, 1.74)), ((0, 0.08, 1.73), (0, 0.14, 1.74), (-0.01, 0.20, 1.71)),
         ((0.01, -0.05, 1.765), (0.03, -0.10, 1.75), (0.05, -0.115, 1.70)),
         ((-0.01, -0.05, 1.765), (-0.03, -0.10, 1.75), (-0.045, -0.11, 1.705)))


def make():
    figure, drawn = begin("twinblade", heads=1.06, hands=1.04, jaw=0.9, mask="soot")
    figure.add(hair.cap(drawn, thick=0.012, top=0.018), *head.face(drawn, anger=1.0, mouth=None))
    figure.add(*(hair.lock(path, [0.030, 0.020, 0.002], flat=0.7, up=(1, 0, 0.2)) for path in TUFTS))
    _scarf(figure)

    slim = [(z, width * 0.93, front * 0.92, back * 0.94, y, tilt) for z, width, front, back, y, tilt in clothes.TRUNK]
    figure.add(*clothes.neckline(Surface(figure.add(clothes.jacket("pine:scales", rows=slim))), "soot", low=1.33, width=0.05, bare=False))
    skirt = ((1.06, 0.142, 0.110, 0.116, 0.004, 0, 12), (0.97, 0.176, 0.136, 0.150, 0.004, 0, 18), (0.84, 0.212, 0.170, 0.188, 0.004, 0, 30))
    figure.add(clothes.coat("pine:scales", "ink", skirt, "soot", bones="Hips"))
    figure.add_both(limbs.upper_arm("soot", 0.92), limbs.forearm("soot", "ash", 0.94, 0.42), *limbs.hand(),
                    *limbs.foot("soot", "soot", "soot", high=0.12), limbs.shin("ash", "soot", 0.95))
    figure.add_both(trousers.leg("soot", "ink", rows=SLIM))
    figure.add(trousers.seat("ink"), clothes.sash("vermilion_deep", 1.005, 1.090, 0.150, 0.118, 0.126))
    # Two sheaths, crossed on his back.
    for side in (1, -1):
        path = [(side * -0.15, 0.150, 1.10), (side * 0.02, 0.165, 1.02), (side * 0.19, 0.165, 0.93)]
        figure.add(tube(path, [0.020, 0.019, 0.017], "ink", "Hips", 7, flat=0.7, up=(0, 1, 0)))
    return figure


def _scarf(figure):
    """Adds a scarf round the neck. Its ends move with the bone that swings the hair."""
    wound = ((1.440, 0.080, 0.080, 0.076, 0.010), (1.452, 0.105, 0.104, 0.096, 0.010), (1.490, 0.100, 0.104, 0.096, 0.008),
             (1.520, 0.070, 0.070, 0.070, 0.004))
    figure.add(loft([oval((0, y, z), width, front, back, 14, 2.1, 0.15) for z, width, front, back, y in wound],
                    "vermilion_deep", along("z", (1.45, "Spine2"), (1.53, "Neck")), ends=(False, False)))
    for side, length in ((1, 1.0), (-1, 0.82)):
        rings = []
        for part, half in ((0, 0.024), (0.2, 0.034), (0.45, 0.042), (0.72, 0.048), (1, 0.052)):
            at = (side * (0.015 + 0.05 * part), 0.075 + 0.46 * part * length, 1.490 - 0.24 * part * part * length - 0.02 * part)
            rings.append(section(at, (1, 0, 0), Vector((0, 0.4, 1)).normalized(), half, 0.006, 6, 4))
        figure.add(loft(rings, "vermilion_deep", along("y", (0.08, "Spine2"), (0.16, "Hair"))))
