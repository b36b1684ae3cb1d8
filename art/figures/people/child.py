"""A child of the town. Its template scales the whole figure down, so the head is enlarged here: children have large heads."""

import clothes
import hair
import head
import limbs
import robe
from head import CHIN
from people import begin
from shapes import tube
from surface import Surface


def make():
    figure, drawn = begin("child", heads=1.42, hands=1.0, jaw=1.02, nose=0.78, neck=0.048)
    bowl = ((0, 0.150), (20, 0.150), (40, 0.146), (56, 0.132), (66, 0.098), (80, 0.088), (100, 0.084), (125, 0.070), (150, 0.058), (180, 0.052))
    figure.add(hair.cap(drawn, "ink:strands", bowl, thick=0.016, top=0.022), *head.face(drawn, anger=-1.2, mouth=-1.6, thick=0.7))
    figure.add(tube([(0, 0.02, CHIN + 0.245), (0, 0.03, CHIN + 0.280), (0, 0.06, CHIN + 0.310), (0, 0.09, CHIN + 0.295)], [0.018, 0.020, 0.024, 0.004], "ink", "Head", 6, up=(1, 0, 0)),
               tube([(0, 0.022, CHIN + 0.256), (0, 0.025, CHIN + 0.268)], [0.026, 0.026], "vermilion", "Head", 6, 0.6))
    jacket = Surface(figure.add(clothes.jacket("vermilion:hemp:1.5")))
    figure.add(*clothes.neckline(jacket, "straw", low=1.27, width=0.052))
    figure.add_both(clothes.sleeve("vermilion:hemp:1.5", "vermilion_deep", "straw", drop=0.7, wide=1.05), limbs.forearm(guard="skin"), *limbs.hand(), *limbs.foot("skin", "straw", "vermilion_deep", high=0.12),
                    limbs.shin("skin", "skin", 0.95))
    figure.add(robe.robe("vermilion:hemp:1.5", "vermilion_deep", "vermilion_deep", rows=robe.LONG[:5], low=0.47))
    figure.add(clothes.sash("straw", 1.000, 1.080), *clothes.bow("straw", size=1.1))
    return figure
