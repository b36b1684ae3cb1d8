"""A masterless swordsman: a wide straw hat, stubble, worn clothes in rust and dark green."""

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from surface import Surface

SKIN = "skin_tan"


def make():
    figure, drawn = begin("ronin", SKIN, jaw=1.06)
    figure.add(hair.cap(drawn, "soot:strands"), *hair.straw_hat(), *head.face(drawn, SKIN, anger=0.8, mouth=1.0))
    for x, z, length in ((0, 0.010, 0.016), (0.016, 0.012, 0.014), (0.030, 0.020, 0.012), (0.018, 0.056, 0.006)):
        for side in (1, -1) if x else (1,):
            figure.add(drawn.stroke([(x * side, CHIN + z + length, 0.002), (x * side, CHIN + z, 0.005)], "soot"))

    jacket = Surface(figure.add(clothes.jacket("rust:hemp", SKIN)))
    figure.add(*clothes.neckline(jacket, "soot", SKIN, low=1.20, width=0.066))
    figure.add_both(clothes.sleeve("rust:hemp", "bark", "umber", drop=1.15), limbs.forearm(SKIN, "paper_shade"), *limbs.hand(SKIN),
                    *limbs.foot("ash", "straw", "soot"))
    figure.add_both(trousers.leg(("pine", "soot", 0.60, 0.12), "soot", torn=0.035))
    figure.add(trousers.seat("soot"), clothes.sash("soot", high=1.085), trousers.back_board("pine"), *clothes.bow("ash", size=0.9))
    figure.add(*weapons.sheath("ink", "umber", "ochre"))
    return figure
