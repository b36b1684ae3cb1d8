"""A big man who is easily frightened: round cheeks, worried brows, a cloth round his neck, a purse that is far too full."""

import clothes
import hair
import head
import limbs
import robe
import trousers
from people import begin
from people.giant import LEG, TRUNK
from shapes import loft, oval
from surface import Surface


def make():
    figure, drawn = begin("runaway", "skin", heads=1.04, hands=1.2, neck=0.072, jaw=1.30, nose=0.7)
    figure.add(hair.cap(drawn, "bark:strands", ((0, 0.214), (26, 0.206), (46, 0.168), (58, 0.140), *hair.HAIRLINE[5:]), thick=0.012, top=0.018), *robe.topknot("bark"),
               *head.face(drawn, anger=-1.6, mouth=1.5, brows="bark", thick=1.2))
    trunk = Surface(figure.add(clothes.jacket("moss_light:checks:1.2", rows=TRUNK)))
    figure.add(*clothes.neckline(trunk, "paper", low=1.30, width=0.066))
    scarf = ((1.452, 0.110, 0.100, 0.104, 0.012), (1.462, 0.142, 0.122, 0.126, 0.012), (1.500, 0.132, 0.118, 0.120, 0.010), (1.528, 0.086, 0.084, 0.084, 0.006))
    figure.add(loft([oval((0, y, z), width, front, back, 14, 2.1, 0.15) for z, width, front, back, y in scarf], "petal", "Spine2", ends=(False, False)))
    figure.add_both(clothes.sleeve("moss_light:checks:1.2", "moss", "moss", drop=0.5, wide=1.35), limbs.forearm("skin", "paper_shade", 1.4), *limbs.hand("skin", 1.05),
                    *limbs.foot("ash", "straw", "umber", high=0.12), limbs.shin("paper_shade", "umber", 1.25), trousers.leg(("rust", "umber", 0.8, 0.4), "umber", rows=LEG))
    figure.add(trousers.seat("umber"), clothes.sash("umber", 0.985, 1.060, 0.204, 0.206, 0.150, 0.012))
    purse = ((0.780, 0.030), (0.795, 0.066), (0.845, 0.080), (0.900, 0.064), (0.935, 0.026), (0.950, 0.024), (0.975, 0.040))
    figure.add(loft([oval((0.13, -0.235, z), r, r * 0.9, count=10, square=2) for z, r in purse], lambda r, c: "vermilion" if r == 4 else "ochre", "Hips"))
    return figure
