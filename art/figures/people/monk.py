"""The old monk: a shaved head, white brows, a patched mantle over black, a string of beads."""

import math

import clothes
import head
import limbs
import robe
from people import begin
from shapes import tube
from surface import Surface


def make():
    figure, drawn = begin("monk", "skin_tan", jaw=0.94, nose=1.12)
    figure.add(*head.face(drawn, "skin_tan", anger=-1.1, mouth=-0.6, brows="white", thick=1.9, old=True))
    jacket = Surface(figure.add(clothes.jacket("soot", "skin_tan")))
    figure.add(*clothes.neckline(jacket, "white", "skin_tan", low=1.29, width=0.050))
    figure.add_both(clothes.sleeve("soot", "ink", drop=1.35, wide=1.1), limbs.forearm("skin_tan", "soot"), *limbs.hand("skin_tan"), *limbs.foot("white", "straw", "ink", high=0.12))
    figure.add(robe.robe("soot", "ink", "ink"))
    # The mantle lies over the left shoulder and passes below the right arm.
    half = ((-0.120, 0.100, 1.07), (-0.030, 0.135, 1.15), (0.055, 0.135, 1.25), (0.115, 0.110, 1.36), (0.140, 0.055, 1.455))
    path = [(x, -y, z) for x, y, z in half] + [(0.142, 0.010, 1.480)] + [(x, y + 0.01, z) for x, y, z in reversed(half)]
    figure.add(jacket.band(path, 0.125, "ochre:lattice:1.4", 0.018))
    wound = [(z, width + 0.012, front + 0.012, back + 0.012, y, tilt, free) for z, width, front, back, y, tilt, free in robe.LONG if z > 0.55]
    figure.add(clothes.coat("ochre:lattice:1.4", "rust", [*wound, (0.46, 0.198, 0.160, 0.164, 0.002, 0, -10)], "rust", "rust", robe.robe_bones, 17))
    beads = [(0.075 * math.sin(a), -0.158 - 0.012 * math.cos(a), 1.27 + 0.13 * math.cos(a)) for a in (math.tau * k / 16 for k in range(16))]
    for k, at in enumerate(beads):
        x, y, z = at
        lean = max(0, z - 1.30) * 0.45
        figure.add(tube([(x, y + lean, z - 0.011), (x, y + lean, z + 0.011)], [0.0125, 0.0125], "vermilion_deep" if k % 8 == 4 else "umber", "Spine2", 5, 0.3))
    return figure
