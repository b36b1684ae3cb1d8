"""The player's swordsman: cream and indigo, a vermilion sash, the rising sun on his back."""

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from surface import Surface


def make():
    figure, drawn = begin("swordsman", jaw=0.93)
    figure.add(hair.cap(drawn), *head.face(drawn, anger=0.6, mouth=0.4))
    figure.add(*hair.tail([(0, 0.070, 1.745), (0, 0.100, 1.762), (0, 0.145, 1.755), (0, 0.185, 1.700), (0, 0.205, 1.620),
                           (0, 0.205, 1.530), (0, 0.225, 1.440)], [0.020, 0.017, 0.026, 0.034, 0.036, 0.028, 0.003]))
    # Two strands fall into his face.
    for path in (((0.020, -0.085, 0.196), (0.040, -0.104, 0.178), (0.058, -0.084, 0.140), (0.062, -0.070, 0.100)),
                 ((-0.015, -0.086, 0.196), (-0.030, -0.110, 0.180), (-0.046, -0.100, 0.152), (-0.052, -0.088, 0.128))):
        figure.add(hair.lock([(x, y, CHIN + z) for x, y, z in path], [0.009, 0.012, 0.010, 0.005]))

    jacket = Surface(figure.add(clothes.jacket("paper:waves:1.35")))
    figure.add(*clothes.neckline(jacket, "indigo"), jacket.disc(0, 1.30, 0.066, "vermilion", 0.003, behind=True),
               *clothes.back_folds(jacket, "soot"))
    sleeve = clothes.sleeve("paper:waves:1.35", "paper_shade", "vermilion", drop=1.05, wide=1.25, stand=0.10, lace="indigo")
    figure.add_both(sleeve, *clothes.sleeve_folds(Surface(sleeve), "soot"), limbs.forearm(), *limbs.hand(), *limbs.foot())
    figure.add_both(trousers.leg(("indigo", "indigo_deep", 0.62, 0.12), "ink"))
    figure.add(trousers.seat("indigo_deep"), clothes.sash("vermilion"), trousers.back_board("indigo"), *clothes.bow("paper"))
    figure.add(*weapons.sheath("vermilion_deep", "ochre", "paper"))
    return figure
