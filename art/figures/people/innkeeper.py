"""The innkeeper, in wine red with petals at the hem and a broad sash, and two other women of the town."""

import clothes
import head
import limbs
import robe
from clothes import TRUNK
from people import begin
from surface import Surface

SLIM = [(z, width * 0.90, front * 0.94, back * 0.92, y, tilt) for z, width, front, back, y, tilt in TRUNK]
SKIRT = [(z, width * 0.93, front * 0.95, back * 0.97, y, tilt, free) for z, width, front, back, y, tilt, free in robe.LONG]


def make(name="innkeeper", cloth="wine:hemp", trim="petal", lining="vermilion_deep", sash="ochre", cord="vermilion", apron="paper"):
    figure, drawn = begin(name, jaw=0.86, nose=0.90, neck=0.045, hands=1.0)
    figure.add(*robe.dressed_hair(drawn), *head.face(drawn, anger=-0.9, mouth=-0.9, thick=0.55))
    jacket = Surface(figure.add(clothes.jacket(cloth, rows=SLIM)))
    figure.add(*clothes.neckline(jacket, trim, low=1.27, width=0.050))
    figure.add_both(clothes.sleeve(cloth, trim, trim, drop=1.35, wide=0.92), limbs.forearm(guard="skin"), *limbs.hand(size=0.92), *limbs.foot("white", "vermilion_deep", "ink", high=0.12))
    skirt = figure.add(robe.robe(cloth, trim, lining, trim, SKIRT))
    drawn = Surface(skirt)
    for x, z, r in ((0.09, 0.30, 0.022), (0.05, 0.20, 0.028), (0.12, 0.17, 0.020), (-0.05, 0.16, 0.024), (-0.11, 0.24, 0.018), (0.02, 0.40, 0.014)):
        for behind in (False, True):
            figure.add(drawn.disc(x, z, r, trim, 0.003, behind, 5))
    figure.add(*robe.wide_sash(sash, cord), *(robe.apron(skirt, apron, 1.00, 0.52, 0.10) if apron else ()))
    return figure


def neighbour():
    return make("neighbour", "prussian:waves", "mist", "indigo_deep", "dawn", "wine", None)


def weaver():
    return make("weaver", "moss:lattice", "straw", "umber", "rust", "paper", "paper_shade")
