"""A highwayman: a cloth tied over his hair and cheeks, a fur on his bare shoulders, a rope as a belt."""

import math

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from people.spearman import HOOD, SHORT
from shapes import tube
from surface import Surface

SKIN = "skin_tan"
# Rings for clothes.coat. The fur is widest over the shoulders.
FUR = ((1.480, 0.098, 0.074, 0.088, 0.018, 0.30, 44), (1.452, 0.166, 0.096, 0.110, 0.020, 0.15, 38), (1.400, 0.206, 0.122, 0.134, 0.020, 0.05, 33),
       (1.300, 0.204, 0.138, 0.144, 0.014, 0, 30), (1.180, 0.186, 0.136, 0.140, 0.008, 0, 28), (1.060, 0.182, 0.136, 0.144, 0.005, 0, 30), (0.930, 0.204, 0.152, 0.166, 0.004, 0, 34))


def make():
    figure, drawn = begin("highwayman", SKIN, jaw=1.14, nose=1.25, neck=0.060)
    figure.add(hair.cap(drawn, "vermilion_deep:drops", HOOD, thick=0.014, top=0.022),
               *head.face(drawn, SKIN, anger=1.1, mouth=1.3, thick=1.9))
    # The knot of the cloth under his chin, and his stubble.
    for side in (1, -1):
        figure.add(tube([(side * 0.080, 0.010, CHIN + 0.060), (side * 0.062, -0.036, CHIN + 0.016), (side * 0.034, -0.078, CHIN - 0.004), (0, -0.092, CHIN - 0.010)], [0.024, 0.020, 0.014, 0.013], "vermilion_deep", "Head", 6, 0.7))
        figure.add(tube([(0, -0.094, CHIN - 0.008), (side * 0.026, -0.108, CHIN - 0.022), (side * 0.046, -0.106, CHIN - 0.060)], [0.012, 0.017, 0.012], "vermilion_deep", "Head", 5, 0.7, 0.6))
        for x, z in ((0.014, 0.020), (0.028, 0.026), (0.040, 0.038)):
            figure.add(drawn.stroke([(x * side, CHIN + z + 0.012, 0.002), (x * side, CHIN + z, 0.005)], "soot"))

    chest = Surface(figure.add(clothes.jacket(SKIN, SKIN)))
    for path in (((-0.105, 1.345, 0.002), (-0.070, 1.300, 0.006), (-0.012, 1.305, 0.003)), ((0.105, 1.345, 0.002), (0.070, 1.300, 0.006), (0.012, 1.305, 0.003)),
                 ((0.055, 1.255, 0.002), (0.010, 1.215, 0.009), (-0.040, 1.180, 0.002))):
        figure.add(chest.stroke(path, SKIN + "_shade", 0.003))
    figure.add(clothes.coat("umber", "ochre", FUR, "bark"))
    _tufts(figure)
    figure.add_both(limbs.upper_arm(SKIN, 1.12), limbs.forearm(SKIN, "soot", 1.15, 0.42), *limbs.hand(SKIN, 1.05), *limbs.foot("ash", "straw", "soot", high=0.12), limbs.shin("paper_shade", "soot", 1.05))
    figure.add_both(trousers.leg(("ash:lattice", "soot", 0.9, 0.3), "soot", rows=SHORT))
    figure.add(trousers.seat("soot"), clothes.sash("straw", 0.985, 1.050, 0.164, 0.132, 0.138, 0.010), *clothes.bow("straw", 0.140, 1.2), *weapons.sheath("bark", "ash", "straw"))
    return figure


def _tufts(figure):
    """Adds shaggy tufts to the fur. They are longest over the shoulders and at the hem."""
    # height, half width and depth of the fur there, how far the tufts stand out, how far they hang down, their number
    for z, wide, deep, out, down, count in ((1.440, 0.176, 0.104, 0.105, 0.110, 12), (1.300, 0.200, 0.136, 0.030, 0.120, 10), (1.130, 0.184, 0.136, 0.026, 0.120, 11), (0.965, 0.198, 0.154, 0.024, 0.130, 13)):
        for k in range(count):
            a = math.radians(38 + 284 * (k + 0.35 * (z < 1.2)) / count + 8)
            s, c = math.sin(a), math.cos(a)
            path = [(wide * s * 0.86, 0.012 - deep * c * 0.86, z + 0.030), (wide * s * 1.02, 0.012 - deep * c * 1.02, z), ((wide + out) * s, 0.012 - (deep + out * 0.6) * c, z - down)]
            figure.add(tube(path, [0.030, 0.046, 0.002], "bark" if k % 3 == 1 else "umber", clothes.trunk_bones, 5, 0.7, 0.5, (s, -c, 0.2)))
