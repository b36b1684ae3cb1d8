"""The player's companion: uncombed hair, clothes in grey-blue and brown, a rolled mat on his back, a gourd at his side."""

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from shapes import loft, oval, tube
from surface import Surface

SKIN = "skin_tan"
# The ends of the strands on his crown.
TUFT = ((0, 0.175, 1.905), (0.050, 0.170, 1.880), (-0.050, 0.170, 1.885), (0.030, 0.215, 1.845), (-0.035, 0.210, 1.835), (0.075, 0.120, 1.865), (-0.075, 0.120, 1.860))


def make():
    figure, drawn = begin("companion", SKIN, jaw=1.10, nose=1.05)
    figure.add(hair.cap(drawn, "bark:strands", thick=0.014, top=0.020), *head.face(drawn, SKIN, anger=-0.6, mouth=-1.2, brows="bark", thick=1.7))
    figure.add(tube([(0, 0.062, 1.750), (0, 0.084, 1.800)], [0.026, 0.022], "vermilion", "Head", 7, 0.7))
    figure.add(*(hair.lock([(0, 0.080, 1.790), (x * 0.5, 0.08 + (y - 0.08) * 0.5, 1.79 + (z - 1.79) * 0.75), (x, y, z)], [0.020, 0.026, 0.002], "bark", 0.8, (1, 0, 0.2)) for x, y, z in TUFT))
    figure.add(hair.lock([(0, -0.078, CHIN + 0.014), (0, -0.092, CHIN - 0.008), (0, -0.084, CHIN - 0.036)], [0.016, 0.015, 0.002], "bark", 0.7))

    jacket = Surface(figure.add(clothes.jacket("mist:stripes", SKIN)))
    figure.add(*clothes.neckline(jacket, "indigo_deep", SKIN, low=1.19, width=0.066))
    figure.add_both(clothes.sleeve("mist:stripes", "ash", "indigo_deep", drop=0.9), limbs.forearm(SKIN, "umber"), *limbs.hand(SKIN), *limbs.foot("paper_shade", "straw", "umber"))
    figure.add_both(trousers.leg(("umber", "bark", 0.70, 0.12), "bark"))
    figure.add(trousers.seat("bark"), clothes.sash("ochre", high=1.085), *clothes.bow("ochre", size=0.9), *weapons.sheath("soot", "ochre", "paper"))
    _mat(figure, jacket)
    _gourd(figure)
    return figure


def _mat(figure, jacket):
    """Adds the rolled mat behind his shoulders and the strap across his chest."""
    ends = ((-0.300, 0.190, 1.190), (0.290, 0.205, 1.440))

    def at(part):
        return tuple(a + (b - a) * part for a, b in zip(*ends))
    parts = (0, 0.02, 0.24, 0.25, 0.29, 0.30, 0.70, 0.71, 0.75, 0.76, 0.98, 1)
    wide = (0.050, 0.066, 0.066, 0.070, 0.070, 0.066, 0.066, 0.070, 0.070, 0.066, 0.066, 0.050)
    roll = tube([at(part) for part in parts], list(wide), "straw", "Spine2", 10)
    roll.faces = [(corners, "vermilion_deep" if 30 <= i < 40 or 70 <= i < 80 else "ochre" if i < 10 or i >= 100 else paint) for i, (corners, paint) in enumerate(roll.faces)]
    figure.add(roll)
    figure.add(jacket.band([(0.120, 0.06, 1.455), (0.105, -0.05, 1.425), (0.045, -0.11, 1.33), (-0.045, -0.12, 1.22), (-0.125, -0.07, 1.13)], 0.024, "vermilion_deep", 0.020))


def _gourd(figure):
    shape = ((0.800, 0.018), (0.815, 0.046), (0.850, 0.056), (0.885, 0.042), (0.905, 0.026), (0.930, 0.034), (0.950, 0.026), (0.965, 0.012), (0.990, 0.012))
    figure.add(loft([oval((-0.225, -0.030, z), r, r, count=9, square=2) for z, r in shape], lambda r, c: "vermilion" if r in (3, 4) else "umber" if r > 6 else "ochre", "Hips"))
