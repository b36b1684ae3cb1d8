"""The fire thrower: a tall black cap, a coat with flames at its hem, clay pots at his sash."""

import clothes
import hair
import head
import limbs
import trousers
from head import CHIN
from people import begin
from people.master import COAT
from shapes import loft, oval, tube
from surface import Surface

SKIN = "skin_tan"


def make():
    figure, drawn = begin("firethrower", SKIN, jaw=0.86, nose=1.35)
    figure.add(hair.cap(drawn, "ink:strands", thick=0.010, top=0.014), *head.face(drawn, SKIN, anger=-0.4, mouth=-1.4, brows="soot", thick=2.0, old=True))
    # The cap is bent backwards, and higher than any other hat in the meadow.
    cap = ((0.164, 0.000, 0.092, 0.108), (0.168, 0.000, 0.098, 0.114), (0.200, 0.002, 0.098, 0.114), (0.204, 0.004, 0.090, 0.106), (0.300, 0.012, 0.084, 0.092), (0.400, 0.036, 0.066, 0.064), (0.455, 0.070, 0.044, 0.040), (0.470, 0.110, 0.022, 0.024))
    figure.add(loft([oval((0, y, CHIN + z), wide, deep, count=14, square=2.1, tilt=0.10) for z, y, wide, deep in cap], lambda r, c: "soot" if r in (1, 2) else "ink", "Head", ends=(False, True)))
    # A short beard, and soot on his cheek.
    figure.add(hair.beard(drawn, ((0, 0, 0.028), (25, 0, 0.030), (45, 0.010, 0.046), (62, 0.032, 0.082), (74, 0.062, 0.104), (95, 0.084, 0.100), (180, 0.084, 0.090)), "soot", 0.007))
    figure.add(*(drawn.stroke([(x, CHIN + z, 0.003), (x + 0.012, CHIN + z + 0.004, 0.010), (x + 0.026, CHIN + z + 0.012, 0.003)], "ash", 0.002) for x, z in ((0.026, 0.084), (0.034, 0.070))))
    figure.add(*clothes.neckline(Surface(figure.add(clothes.jacket("straw", SKIN))), "soot", SKIN, low=1.29, width=0.052))
    coat = figure.add(clothes.coat("rust:scales", "ochre", COAT, "soot", "ochre", clothes.coat_bones, 12))
    drawn = Surface(coat)
    for k, x in enumerate((-0.19, -0.12, -0.04, 0.04, 0.12, 0.19)):
        figure.add(drawn.stroke([(x, 0.655, 0.052), (x + 0.010, 0.72, 0.040), (x - 0.008, 0.80 + 0.04 * (k % 2), 0.004)], "ochre", 0.004, behind=True))
    figure.add_both(clothes.sleeve("rust:scales", "ochre", "ochre", drop=1.0, wide=1.05), limbs.forearm(SKIN, "soot"), *limbs.hand(SKIN), *limbs.foot("soot", "umber", "ochre"))
    figure.add_both(trousers.leg(("soot", "ink", 0.70, 0.12), "ink"))
    figure.add(trousers.seat("ink"), clothes.sash("indigo", high=1.085))
    for x, y in ((-0.125, -0.165), (0.0, -0.185), (0.125, -0.165)):
        pot = ((0.905, 0.020), (0.920, 0.042), (0.950, 0.050), (0.985, 0.036), (0.995, 0.018), (1.010, 0.022))
        figure.add(loft([oval((x, y, z), r, r, count=9, square=2) for z, r in pot], lambda r, c: "umber" if r < 3 else "paper", "Hips"))
        figure.add(tube([(x, y, 1.005), (x + 0.012, y - 0.014, 1.030)], [0.006, 0.004], "vermilion", "Hips", 5, 0.5))
    return figure
