"""A child of the street, two heads smaller; its template makes it small, so its head is made large here."""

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
    figure.add(hair.cap(drawn, "ink", bowl, thick=0.016, top=0.022), *head.face(drawn, anger=-1.2, mouth=-1.6, thick=0.7))
    figure.add(tube([(0, 0.02, CHIN + 0.245), (0, 0.03, CHIN + 0.280), (0, 0.06, CHIN + 0.310), (0, 0.09, CHIN + 0.295)], [0.018, 0.020, 0.024, 0.004], "ink", "Head", 6, up=(1, 0, 0)),
               tube([(0, 0.022, CHIN + 0.256), (0, 0.025, CHIN + 0.268)], [0.026, 0.026], "vermilion", "Head", 6, 0.6))
    jacket = Surface(figure.add(clothes.jacket("vermilion")))
    figure.add(*clothes.neckline(jacket, "straw", low=1.27, width=0.052))
    figure.add_both(clothes.sleeve("vermilion", "vermilion_deep", drop=0.7, wide=1.05), limbs.forearm(guard="skin"), *limbs.hand(), *limbs.foot("skin", "straw", "vermilion_deep", high=0.12),
                    limbs.shin("skin", "skin", 0.95))
    skirt = figure.add(robe.robe("vermilion", "vermilion_deep", "vermilion_deep", rows=robe.LONG[:5], low=0.47))
    for surface, spots in ((Surface(skirt), ((0.07, 0.86), (-0.05, 0.78), (0.10, 0.68), (-0.10, 0.62), (0.01, 0.62), (-0.11, 0.90), (0.03, 0.93))), (jacket, ((0.11, 1.30), (-0.11, 1.24), (0.10, 1.16)))):
        for x, z in spots:
            for behind in (False, True):
                figure.add(surface.disc(x, z, 0.017, "white", 0.003, behind, 6))
    figure.add(clothes.sash("straw", 1.000, 1.080), *clothes.bow("straw", size=1.1))
    return figure
