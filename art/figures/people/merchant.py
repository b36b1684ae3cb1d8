"""The merchant, stout, with the ring of his house on an indigo apron and a ledger at his sash, and two other men of the
town.
"""

import clothes
import head
import limbs
import robe
from clothes import TRUNK
from people import begin
from shapes import tube
from surface import Surface
import hair

ROUND = [(z, width * 1.04, front * (1.0 + 0.32 * max(0, 1 - abs(z - 1.14) / 0.16)), back, y, tilt) for z, width, front, back, y, tilt in TRUNK]
BELLY = ((1.060, 0.158, 0.150, 0.122, 0.002, 0, -10), (0.960, 0.182, 0.164, 0.152, 0.000, 0, -10), (0.820, 0.192, 0.160, 0.162, 0.000, 0, -10),
         *robe.LONG[3:])


def make(name="merchant", cloth="moss:stripes", trim="pine", skin="skin", jaw=1.10, build=ROUND, skirt=BELLY, is_merchant=True):
    figure, drawn = begin(name, skin, jaw=jaw, nose=1.05)
    crown = ((0, 0.222), (24, 0.216), (44, 0.176), (56, 0.146), *hair.HAIRLINE[5:])
    figure.add(hair.cap(drawn, "ink:strands", crown, thick=0.011, top=0.016), *robe.topknot(), *head.face(drawn, skin, anger=-0.6, mouth=-1.0, thick=0.9))
    jacket = Surface(figure.add(clothes.jacket(cloth, rows=build)))
    figure.add(*clothes.neckline(jacket, "paper", low=1.25, width=0.052))
    figure.add_both(clothes.sleeve(cloth, trim, trim, drop=0.9), limbs.forearm(skin, guard=skin), *limbs.hand(skin), *limbs.foot("white", "straw", "ink", high=0.12))
    skirt = figure.add(robe.robe(cloth, trim, trim, trim, skirt))
    if not is_merchant:
        figure.add(clothes.sash("ochre", 1.000, 1.068, 0.158, 0.152, 0.130, 0.006))
        return figure
    figure.add(*robe.apron(skirt, "indigo", mark="paper"), clothes.sash("indigo_deep", 1.005, 1.075, 0.166, 0.166, 0.134, 0.006))
    # The ledger at his side.
    figure.add(tube([(-0.186, -0.05, 1.03), (-0.20, -0.055, 0.85)], [0.045, 0.045], "paper_shade", "Hips", 4, flat=0.35, up=(1, 0, 0)))
    return figure


def townsman():
    return make("townsman", "rust:checks", "umber", "skin_tan", 0.98, TRUNK, robe.LONG, is_merchant=False)


def carpenter():
    return make("carpenter", "indigo:stripes", "indigo_deep", "skin", 1.06, TRUNK, robe.LONG, is_merchant=False)
