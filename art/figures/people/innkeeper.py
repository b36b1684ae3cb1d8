"""The innkeeper: wine red with petals at the hem, a broad sash, sleeves that she knows how to tie back."""

import clothes
import head
import limbs
import robe
from clothes import TRUNK
from people import begin
from surface import Surface

SLIM = [(z, width * 0.90, front * 0.94, back * 0.92, y, tilt) for z, width, front, back, y, tilt in TRUNK]
SKIRT = [(z, width * 0.93, front * 0.95, back * 0.97, y, tilt, free) for z, width, front, back, y, tilt, free in robe.LONG]


def make():
    figure, drawn = begin("innkeeper", jaw=0.86, nose=0.90, neck=0.045, hands=1.0)
    figure.add(*robe.dressed_hair(drawn), *head.face(drawn, anger=-0.9, mouth=-0.9, thick=0.55))
    jacket = Surface(figure.add(clothes.jacket("wine:hemp", rows=SLIM)))
    figure.add(*clothes.neckline(jacket, "petal", low=1.27, width=0.050))
    figure.add_both(clothes.sleeve("wine:hemp", "petal", "petal", drop=1.35, wide=0.92), limbs.forearm(guard="skin"), *limbs.hand(size=0.92), *limbs.foot("white", "vermilion_deep", "ink", high=0.12))
    skirt = figure.add(robe.robe("wine:hemp", "petal", "vermilion_deep", "petal", SKIRT))
    drawn = Surface(skirt)
    for x, z, r in ((0.09, 0.30, 0.022), (0.05, 0.20, 0.028), (0.12, 0.17, 0.020), (-0.05, 0.16, 0.024), (-0.11, 0.24, 0.018), (0.02, 0.40, 0.014)):
        for behind in (False, True):
            figure.add(drawn.disc(x, z, r, "petal", 0.003, behind, 5))
    figure.add(*robe.wide_sash("ochre", "vermilion"), *robe.apron(skirt, "paper", 1.00, 0.52, 0.10))
    return figure
