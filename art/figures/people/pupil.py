"""The people of the practice yard, in dark jackets and pale trousers: a pupil with a white headband, the elder who
teaches, and a spearman with tied-up sleeves.
"""

import clothes
import hair
import head
import limbs
import robe
import trousers
import weapons
from head import CHIN
from people import begin
from shapes import loft, section
from surface import Surface


def make():
    figure, drawn = begin("pupil", jaw=0.94, nose=0.92)
    figure.add(hair.cap(drawn), *head.face(drawn, anger=0.2, mouth=0.2, thick=1.1))
    _band(figure, "white")
    _dressed(figure)
    figure.add_both(clothes.sleeve("indigo_deep:hemp", "indigo", "paper", drop=0.45), limbs.forearm(guard="paper_shade"), *limbs.hand())
    figure.add(*weapons.sheath("umber", "soot", "paper"))
    return figure


def elder():
    """Returns the elder, with greying hair and the stiff shoulders of his rank."""
    figure, drawn = begin("elder", jaw=1.04, nose=1.1)
    figure.add(hair.cap(drawn, "ash:strands", ((0, 0.208), (24, 0.200), (44, 0.168), (56, 0.146), *hair.HAIRLINE[5:]), thick=0.011, top=0.016), *robe.topknot("ash"),
               *head.face(drawn, anger=0.7, mouth=0.6, brows="ash", thick=1.5, old=True))
    whiskers = ((-0.034, 0.040, 0.003), (-0.016, 0.058, 0.010), (0, 0.061, 0.007), (0.016, 0.058, 0.010), (0.034, 0.040, 0.003))
    figure.add(drawn.stroke([(x, CHIN + z, width) for x, z, width in whiskers], "ash", 0.004))
    _dressed(figure)
    vest = [(z, width + 0.010, front + 0.010, back + 0.012, y, tilt, free) for (z, width, front, back, y, tilt), free in zip(clothes.TRUNK[2:8], (24, 26, 30, 34, 38, 42))]
    figure.add(clothes.coat("ash:drops", "soot", vest, "soot"))
    wing = ((0.055, 1.462, 0.070, 0.024), (0.140, 1.476, 0.112, 0.024), (0.240, 1.492, 0.124, 0.014), (0.300, 1.486, 0.112, 0.008))
    figure.add_both(loft([section((x, 0.02, z), (0, 1, 0), (0.25, 0, 0.97), deep, thick, 8, 4) for x, z, deep, thick in wing], "ash:drops", "LeftShoulder"))
    figure.add_both(clothes.sleeve("indigo_deep:hemp", "indigo", "paper", drop=0.9), limbs.forearm(guard="paper_shade"), *limbs.hand())
    return figure


def lancer():
    """Returns the pupil with the spear: bare arms, and a red cord that keeps his sleeves out of the way."""
    figure, drawn = begin("lancer", "skin_tan", jaw=1.06)
    figure.add(hair.cap(drawn, thick=0.013, top=0.020), *head.face(drawn, "skin_tan", anger=0.6, mouth=0.7, thick=1.5))
    _band(figure, "vermilion")
    jacket = _dressed(figure, "skin_tan")
    for side in (1, -1):
        figure.add(*(jacket.band([(side * x, y, z) for x, y, z in path], 0.026, "vermilion", 0.014) for path in (
            ((0.135, 0.02, 1.46), (0.140, -0.06, 1.40), (0.135, -0.07, 1.30), (0.150, 0.0, 1.24)), ((0.135, 0.02, 1.46), (0.09, 0.11, 1.40), (0, 0.13, 1.31), (-0.10, 0.10, 1.24)))))
    figure.add_both(limbs.upper_arm("skin_tan", 1.05), limbs.forearm("skin_tan", "soot", 1.05, 0.42), *limbs.hand("skin_tan"))
    return figure


def _dressed(figure, skin="skin"):
    """Adds the clothes that all of them wear, and returns the surface of the jacket."""
    jacket = Surface(figure.add(clothes.jacket("indigo_deep:hemp", skin)))
    figure.add(*clothes.neckline(jacket, "white", skin, low=1.27, width=0.054), jacket.disc(0, 1.31, 0.052, "paper", 0.003, True), jacket.disc(0, 1.31, 0.033, "indigo_deep", 0.005, True))
    figure.add_both(*limbs.foot("white", "straw", "ink"), trousers.leg(("paper", "paper_shade", 0.60, 0.12), "ash", pale=True))
    figure.add(trousers.seat("ash"), clothes.sash("soot", high=1.085), trousers.back_board("paper"), *clothes.bow("paper", size=0.9))
    return jacket


def _band(figure, paint):
    """Adds a headband, whose ends hang down his back, and a short tail of hair."""
    figure.add(robe.headband(paint)[0], *hair.tail([(0, 0.070, 1.745), (0, 0.098, 1.770), (0, 0.135, 1.780), (0, 0.165, 1.735), (0, 0.170, 1.690)], [0.018, 0.016, 0.026, 0.024, 0.003], tie=paint))
    for side in (1, -1):
        figure.add(hair.lock([(side * 0.010, 0.106, 1.690), (side * 0.035, 0.135, 1.640), (side * 0.045, 0.140, 1.520 + 0.03 * side)], [0.012, 0.017, 0.014], paint, 0.3, (0, 1, 0)))
