"""A pupil of the practice yard: a dark jacket over pale trousers, a white band round his brow, not a hair on his chin."""

import clothes
import hair
import head
import limbs
import robe
import trousers
import weapons
from people import begin
from surface import Surface


def make():
    figure, drawn = begin("pupil", jaw=0.94, nose=0.92)
    figure.add(hair.cap(drawn), robe.headband("white")[0], *head.face(drawn, anger=0.2, mouth=0.2, thick=1.1))
    # The band's ends fall down his back, beside a short tail of hair.
    figure.add(*hair.tail([(0, 0.070, 1.745), (0, 0.098, 1.770), (0, 0.135, 1.780), (0, 0.165, 1.735), (0, 0.170, 1.690)], [0.018, 0.016, 0.026, 0.024, 0.003], tie="white"))
    for side in (1, -1):
        figure.add(hair.lock([(side * 0.010, 0.106, 1.690), (side * 0.035, 0.135, 1.640), (side * 0.045, 0.140, 1.520 + 0.03 * side)], [0.012, 0.017, 0.014], "white", 0.3, (0, 1, 0)))

    jacket = Surface(figure.add(clothes.jacket("indigo_deep")))
    figure.add(*clothes.neckline(jacket, "white", low=1.27, width=0.054), jacket.disc(0, 1.31, 0.052, "paper", 0.003, True), jacket.disc(0, 1.31, 0.033, "indigo_deep", 0.005, True))
    figure.add_both(clothes.sleeve("indigo_deep", "indigo", "paper", drop=0.45), limbs.forearm(guard="paper_shade"), *limbs.hand(), *limbs.foot("white", "straw", "ink"))
    figure.add_both(trousers.leg(("paper", "paper_shade", 0.60, 0.12), "ash"))
    figure.add(trousers.seat("ash"), clothes.sash("soot", high=1.085), trousers.back_board("paper"), *clothes.bow("paper", size=0.9), *weapons.sheath("umber", "soot", "paper"))
    return figure
