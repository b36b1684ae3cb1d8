"""The porter: a short work coat, a band round his forehead, somebody else's bundle on his back."""

import clothes
import hair
import head
import limbs
import robe
import trousers
from people import begin
from people.twinblade import SLIM
from shapes import loft, oval, tube
from surface import Surface

SKIN = "skin_tan"
COAT = ((1.478, 0.082, 0.060, 0.078, 0.018, 0.30, 40), (1.450, 0.134, 0.082, 0.094, 0.020, 0.15, 34), (1.410, 0.166, 0.106, 0.112, 0.020, 0.05, 28),
        (1.340, 0.178, 0.128, 0.122, 0.016, 0, 24), (1.200, 0.164, 0.126, 0.120, 0.008, 0, 20), (1.080, 0.156, 0.120, 0.122, 0.005, 0, 16),
        (0.960, 0.178, 0.138, 0.148, 0.004, 0, 20), (0.800, 0.200, 0.152, 0.166, 0.004, 0, 28))


def make():
    figure, drawn = begin("porter", SKIN, jaw=1.08, neck=0.058)
    figure.add(hair.cap(drawn, "ink:strands"), *robe.headband("white"), *head.face(drawn, SKIN, anger=-0.2, mouth=-0.7, thick=1.5))
    chest = Surface(figure.add(clothes.jacket(SKIN, SKIN)))
    for path in (((-0.105, 1.345, 0.002), (-0.070, 1.300, 0.006), (-0.012, 1.305, 0.003)), ((0.105, 1.345, 0.002), (0.070, 1.300, 0.006), (0.012, 1.305, 0.003))):
        figure.add(chest.stroke(path, SKIN + "_shade", 0.003))
    coat = figure.add(clothes.coat("prussian:stripes:1.5", "indigo", COAT, "paper", "paper", clothes.coat_bones, 13))
    back = Surface(coat)
    figure.add(back.disc(0, 0.93, 0.052, "paper", 0.003, True), back.disc(0, 0.93, 0.032, "prussian", 0.005, True))
    figure.add_both(clothes.sleeve("prussian:stripes:1.5", "indigo", "paper", drop=0.45, wide=1.0), limbs.forearm(SKIN, "soot"), *limbs.hand(SKIN, 1.04),
                    *limbs.foot("ash", "straw", "straw", high=0.12), limbs.shin("soot", "straw", 1.1))
    figure.add_both(trousers.leg("paper_shade", "ash", rows=SLIM))
    figure.add(trousers.seat("ash"), clothes.sash("vermilion_deep", 1.000, 1.060, 0.162, 0.128, 0.130))
    # The bundle, its knot, and the cloth that holds it in front of his chest.
    bundle = ((0.985, 0.10, 0.08), (1.02, 0.20, 0.13), (1.16, 0.245, 0.155), (1.32, 0.235, 0.15), (1.43, 0.15, 0.10), (1.46, 0.06, 0.05))
    figure.add(loft([oval((0, 0.265, z), wide, deep, count=12, square=2.6) for z, wide, deep in bundle], lambda r, c: "pine" if r % 2 else "moss:waves:1.5", "Spine2"))
    figure.add(*(tube([(0, 0.25, 1.45), (side * 0.05, 0.24, 1.51), (side * 0.10, 0.25, 1.48)], [0.022, 0.026, 0.008], "moss", "Spine2", 6, 0.8) for side in (1, -1)))
    figure.add(*(Surface(coat).band([(side * 0.125, 0.11, 1.40), (side * 0.128, 0.04, 1.49), (side * 0.125, -0.06, 1.44), (side * 0.11, -0.12, 1.33), (side * 0.14, -0.06, 1.22)], 0.034, "moss", 0.012)
                 for side in (1, -1)))
    return figure
