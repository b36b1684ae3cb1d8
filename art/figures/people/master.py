"""The old master: long white hair, and a long black coat with a blood-red lining."""

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from surface import Surface

# Rings as in clothes.TRUNK, and then the degrees that stay open on either side of the front.
COAT = ((1.478, 0.086, 0.064, 0.082, 0.018, 0.30, 52), (1.450, 0.138, 0.086, 0.098, 0.020, 0.15, 44),
        (1.410, 0.170, 0.110, 0.116, 0.020, 0.05, 38), (1.340, 0.182, 0.132, 0.126, 0.016, 0, 34), (1.200, 0.172, 0.134, 0.128, 0.008, 0, 32),
        (1.080, 0.172, 0.134, 0.140, 0.005, 0, 34),
        (0.960, 0.196, 0.148, 0.164, 0.004, 0, 38), (0.800, 0.226, 0.168, 0.192, 0.004, 0, 44), (0.655, 0.252, 0.186, 0.220, 0.006, 0, 51),
        (0.620, 0.258, 0.190, 0.226, 0.006, 0, 52))


def make():
    figure, drawn = begin("master", jaw=0.95, nose=1.15)
    swept = ((0, 0.196), (18, 0.190), (32, 0.172), (44, 0.160), *hair.HAIRLINE[4:])
    figure.add(hair.cap(drawn, "white:strands", swept, thick=0.012, top=0.022),
               *head.face(drawn, anger=0.9, mouth=0.9, brows="white", thick=1.5, old=True))
    figure.add(*hair.tail([(0, 0.060, 1.720), (0, 0.100, 1.745), (0, 0.140, 1.700), (0, 0.165, 1.600), (0, 0.175, 1.480), (0, 0.165, 1.350),
                           (0, 0.185, 1.220)], [0.030, 0.030, 0.052, 0.066, 0.064, 0.046, 0.003], "white:strands", "vermilion_deep", 0.45))
    # Strands in front of the ears, a moustache, a beard.
    strands = [(((side * 0.060, -0.050, 0.180), (side * 0.086, -0.040, 0.120), (side * 0.084, -0.046, 0.040), (side * 0.070, -0.060, -0.050)),
                (0.012, 0.014, 0.012, 0.002), 0.5) for side in (1, -1)]
    strands += [(((side * 0.006, -0.096, 0.062), (side * 0.026, -0.096, 0.052), (side * 0.038, -0.090, 0.010), (side * 0.036, -0.086, -0.030)),
                 (0.006, 0.007, 0.005, 0.001), 0.5) for side in (1, -1)]
    strands.append((((0, -0.076, 0.016), (0, -0.094, -0.010), (0, -0.092, -0.050), (0, -0.080, -0.100)), (0.014, 0.018, 0.012, 0.001), 0.7))
    for path, radii, flat in strands:
        figure.add(hair.lock([(x, y, CHIN + z) for x, y, z in path], radii, "white", flat))

    figure.add(*clothes.neckline(Surface(figure.add(clothes.jacket("ash"))), "paper", low=1.27, width=0.052))
    figure.add(clothes.coat("soot:waves", "vermilion_deep", COAT, "ink", "vermilion_deep", clothes.coat_bones, 12))
    figure.add_both(clothes.sleeve("soot:waves", "vermilion_deep", "vermilion_deep", drop=1.25, wide=1.08), limbs.forearm(guard="ash"), *limbs.hand(),
                    *limbs.foot("white", "ink", "vermilion_deep"))
    figure.add_both(trousers.leg(("wine", "ink", 0.70, 0.10), "ink"))
    figure.add(trousers.seat("ink"), clothes.sash("ochre", high=1.090), *weapons.sheath("ink", "steel_dark", "vermilion_deep"))
    return figure
