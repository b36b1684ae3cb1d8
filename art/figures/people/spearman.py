"""A warrior monk with a spear: a white hood and a mantle, a broad band across his dark robe, wrapped shins."""

import clothes
import hair
import head
import limbs
import trousers
from people import begin
from shapes import along, loft, oval
from surface import Surface

HOOD = ((0, 0.172), (20, 0.166), (38, 0.148), (50, 0.118), (56, 0.080), (60, 0.044), (70, 0.030),
        (90, 0.028), (120, 0.028), (150, 0.028), (180, 0.028))
# Rings of the mantle: height, half width, depth to the front, depth to the back, y of the axis, tilt.
MANTLE = ((1.372, 0.246, 0.140, 0.150, 0.020, 0.05), (1.376, 0.258, 0.150, 0.160, 0.020, 0.05), (1.462, 0.226, 0.134, 0.142, 0.020, 0.05),
          (1.505, 0.150, 0.108, 0.116, 0.016, 0.10), (1.535, 0.090, 0.088, 0.094, 0.008, 0.10), (1.562, 0.084, 0.078, 0.092, 0.004, 0.15),
          (1.585, 0.076, 0.060, 0.090, 0.004, 0.20))
# Rings as in trousers.WIDE, but tied below the knee.
SHORT = ((1.045, -0.004, 0.143, 0.110, 0.116, 0.02), (0.960, -0.004, 0.172, 0.126, 0.138, 0.03), (0.860, 0.000, 0.196, 0.138, 0.150, 0.04),
         (0.720, 0.004, 0.206, 0.146, 0.150, 0.05), (0.580, 0.008, 0.202, 0.140, 0.140, 0.05), (0.470, 0.018, 0.188, 0.116, 0.116, 0.05),
         (0.400, 0.032, 0.170, 0.084, 0.092, 0.05))


def make():
    figure, drawn = begin("spearman")
    hood = Surface(figure.add(hair.cap(drawn, "white", HOOD, thick=0.016, top=0.026), *head.face(drawn, anger=0.3, mouth=0.8, thick=1.3, old=True)))
    figure.add(*(hood.stroke([(x * 0.7, 1.575, 0.004), (x, 1.62, 0.010), (x, 1.72, 0.010), (x * 0.6, 1.775, 0.004)], "ink", 0.004, True, 0.02) for x in (-0.045, 0.035)))
    throat = along("z", (1.50, "Spine2"), (1.535, "Neck"), (1.58, "Head"))
    # The mantle lies on the shoulders and moves with them.
    mantle = Surface(figure.add(loft([oval((0, y, z), width, front, back, 18, 2.3, tilt) for z, width, front, back, y, tilt in MANTLE],
                                     lambda r, c: "paper_shade" if r == 0 else "white",
                                     lambda p: clothes.trunk_bones(p) if p.z < 1.49 else throat(p), ends=(False, False))))
    for behind, folds in (False, (-0.20, -0.11, -0.03, 0.06, 0.15)), (True, (-0.21, -0.08, 0.07, 0.20)):
        figure.add(*(mantle.stroke([(x * 0.5, 1.515, 0.004), (x * 0.68, 1.475, 0.011), (x * 0.85, 1.435, 0.011), (x, 1.40, 0.004)], "ink", 0.004, behind, 0.02) for x in folds))

    robe = Surface(figure.add(clothes.jacket("soot:lattice")))
    figure.add(*clothes.neckline(robe, "paper_shade", low=1.30, width=0.05, bare=False))
    for deep in (-1, 1):
        path = ((0.15, 0.08, 1.40), (0.10, 0.12, 1.33), (0.03, 0.13, 1.25), (-0.05, 0.12, 1.17), (-0.135, 0.085, 1.055))
        figure.add(robe.band([(x, y * deep, z) for x, y, z in path], 0.085, "ochre", 0.024))
    figure.add_both(clothes.sleeve("soot:lattice", "ink", "ash", drop=1.3, wide=1.05), limbs.forearm(guard="ash"), *limbs.hand(),
                    *limbs.foot("ash", "straw", "ochre", high=0.12), limbs.shin("paper_shade", "soot"))
    figure.add_both(trousers.leg("ash", "soot", rows=SHORT))
    figure.add(trousers.seat("soot"), clothes.sash("ochre", high=1.075), *clothes.bow("straw", size=1.1))
    return figure
