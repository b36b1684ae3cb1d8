"""The town's night watch, in blue coats with a white band: the watchman, with a lacquered hat and a lantern, and his
apprentice.
"""

import clothes
import hair
import head
import limbs
import robe
import trousers
from people import begin
from people.porter import COAT as SLIM
from people.spearman import SHORT
from shapes import loft, oval, tube
from surface import Surface

COAT = (*SLIM[:-2], (0.960, 0.198, 0.152, 0.168, 0.004, 0, 20), (0.800, 0.244, 0.186, 0.208, 0.004, 0, 28))


def make():
    figure, drawn = begin("watchman", "skin_tan", jaw=1.08, nose=1.05)
    figure.add(hair.cap(drawn, "soot:strands"), *hair.straw_hat("ink", "soot", "vermilion_deep", 0.26, 0.120), *head.face(drawn, "skin_tan", anger=0.2, mouth=0.6, thick=1.4, old=True))
    _dressed(figure, "skin_tan")
    figure.add_both(clothes.sleeve("prussian:checks", "indigo", "paper", drop=0.45), limbs.forearm("skin_tan", "soot"), *limbs.hand("skin_tan"))
    lantern = ((0.700, 0.030), (0.702, 0.050), (0.730, 0.072), (0.790, 0.080), (0.850, 0.072), (0.878, 0.050), (0.880, 0.030))
    figure.add(loft([oval((0.235, -0.02, z), r, r, count=10, square=2) for z, r in lantern], lambda r, c: "ink" if r in (0, 5) else "straw", "Hips"),
               tube([(0.235, -0.02, 0.880), (0.205, -0.01, 1.01)], [0.005, 0.005], "ink", "Hips", 5, 0.5))
    return figure


def apprentice():
    figure, drawn = begin("apprentice", heads=1.16, jaw=0.90, nose=0.8)
    figure.add(hair.cap(drawn, "ink:strands", thick=0.016, top=0.026), *robe.headband("white", 0.012), *head.face(drawn, anger=-0.4, mouth=-0.5, thick=1.1))
    figure.add(*hair.tail([(0, 0.050, 1.760), (0, 0.062, 1.790), (0, 0.085, 1.830), (0, 0.130, 1.835)], [0.016, 0.015, 0.026, 0.003], tie="white", flat=0.9))
    _dressed(figure, "skin")
    figure.add_both(clothes.sleeve("prussian:checks", "indigo", "paper", drop=0.45), limbs.forearm(guard="paper_shade"), *limbs.hand())
    return figure


def _dressed(figure, skin):
    jacket = Surface(figure.add(clothes.jacket("paper", skin)))
    figure.add(*clothes.neckline(jacket, "indigo_deep", skin, low=1.30, width=0.050))
    coat = [(z, width, front, back, y, tilt, free * 0.55) for z, width, front, back, y, tilt, free in COAT]
    shell = figure.add(clothes.coat("prussian:checks", "indigo", coat, "paper", "paper", clothes.coat_bones, 13))
    figure.add(Surface(shell).disc(0, 1.29, 0.070, "paper", 0.003, True), Surface(shell).disc(0, 1.29, 0.046, "vermilion", 0.005, True))
    figure.add_both(*limbs.foot("ash", "straw", "soot", high=0.12), limbs.shin("soot", "paper"), trousers.leg("indigo_deep", "ink", rows=SHORT))
    figure.add(trousers.seat("ink"), clothes.sash("paper", 1.000, 1.070, 0.186, 0.148, 0.160))
