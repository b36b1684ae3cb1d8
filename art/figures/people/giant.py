"""The giant: a bare belly, a stiff vest, a wild beard, a rope as a belt."""

from mathutils import Vector

import clothes
import hair
import head
import limbs
import trousers
from head import CHIN
from people import begin
from shapes import loft, oval, section
from surface import Surface

SKIN = "skin_tan"
# Rings as in clothes.TRUNK.
TRUNK = ((0.980, 0.170, 0.150, 0.120, 0.005, 0), (1.040, 0.192, 0.192, 0.126, 0.004, 0), (1.110, 0.210, 0.220, 0.134, 0.004, 0),
         (1.200, 0.214, 0.206, 0.140, 0.006, 0), (1.285, 0.204, 0.160, 0.142, 0.010, 0), (1.360, 0.200, 0.146, 0.140, 0.014, 0),
         (1.420, 0.182, 0.116, 0.124, 0.018, 0.05), (1.465, 0.140, 0.084, 0.100, 0.020, 0.15), (1.495, 0.082, 0.060, 0.076, 0.018, 0.30))
# Rings as in trousers.WIDE, but tied below the knee.
LEG = ((1.045, -0.004, 0.186, 0.176, 0.126, 0.02), (0.960, -0.004, 0.212, 0.172, 0.146, 0.03), (0.860, 0.000, 0.222, 0.156, 0.158, 0.045),
       (0.720, 0.002, 0.232, 0.162, 0.160, 0.055), (0.580, 0.002, 0.230, 0.162, 0.158, 0.06), (0.470, 0.006, 0.218, 0.142, 0.142, 0.06),
       (0.380, 0.022, 0.190, 0.100, 0.108, 0.05))


def make():
    figure, drawn = begin("giant", SKIN, heads=1.0, hands=1.25, neck=0.070, jaw=1.22, nose=0.8)
    figure.add(hair.cap(drawn, thick=0.014, top=0.022), *head.face(drawn, SKIN, anger=1.2, mouth=1.4, thick=1.8))
    figure.add(*hair.tail([(0, 0.060, 1.745), (0, 0.075, 1.790), (0, 0.100, 1.830), (0, 0.150, 1.850), (0, 0.190, 1.810)],
                          [0.026, 0.024, 0.040, 0.045, 0.004], tie="wine", flat=0.9))
    _beard(figure, drawn)

    trunk = Surface(figure.add(clothes.jacket(SKIN, SKIN, TRUNK)))
    # Chest, breastbone and navel.
    for path in (((-0.115, 1.350, 0.002), (-0.075, 1.300, 0.007), (-0.012, 1.305, 0.003)),
                 ((0.115, 1.350, 0.002), (0.075, 1.300, 0.007), (0.012, 1.305, 0.003)),
                 ((0, 1.42, 0.002), (0.002, 1.36, 0.007), (0, 1.305, 0.002)),
                 ((-0.012, 1.165, 0.003), (0, 1.158, 0.014), (0.012, 1.165, 0.003))):
        figure.add(trunk.stroke(path, SKIN + "_shade", 0.003))
    vest = [(z, width + 0.010, front + 0.010, back + 0.012, y, tilt, free)
            for (z, width, front, back, y, tilt), free in zip(TRUNK[1:8], (46, 44, 42, 40, 36, 32, 30))]
    figure.add(clothes.coat("wine:scales:1.5", "bark", vest, "ochre"))
    # The stiff shoulders of the vest: x, height, half depth, half thickness.
    wing = ((0.055, 1.470, 0.075, 0.026), (0.140, 1.478, 0.118, 0.030), (0.250, 1.488, 0.132, 0.018), (0.335, 1.476, 0.120, 0.010))
    figure.add_both(loft([section((x, 0.02, z), (0, 1, 0), Vector((0.25, 0, 1)).normalized(), deep, thick, 8, 4) for x, z, deep, thick in wing],
                         lambda r, c: "ochre" if r == 2 and c in (1, 2, 5, 6) else "wine:scales:1.5", "LeftShoulder"))

    figure.add_both(limbs.upper_arm(SKIN, 1.38), limbs.forearm(SKIN, "soot", 1.48, 0.42), *limbs.hand(SKIN, 1.05),
                    *limbs.foot("soot", "umber", "wine", high=0.12), limbs.shin("soot", "ochre", 1.25))
    figure.add_both(trousers.leg(("umber", "bark", 0.8, 0.4), "bark", rows=LEG))
    figure.add(trousers.seat("bark"), clothes.sash("straw", 0.985, 1.045, 0.200, 0.200, 0.150, 0.012), *clothes.bow("straw", 0.212, 1.3))
    return figure


def _beard(figure, drawn):
    jaw = ((0, 0, 0.030), (25, 0, 0.034), (45, 0.008, 0.050), (62, 0.030, 0.085), (74, 0.060, 0.105), (95, 0.080, 0.100), (180, 0.080, 0.090))
    figure.add(hair.beard(drawn, jaw))
    body = ((0.030, 0.052, 0.030, -0.050), (0.006, 0.066, 0.042, -0.052), (-0.020, 0.062, 0.036, -0.060), (-0.045, 0.046, 0.026, -0.072))
    figure.add(loft([oval((0, y, CHIN + z), wide, deep, count=10, square=2.2) for z, wide, deep, y in body], "ink", "Head"))
    for x, low in ((0, -0.115), (0.026, -0.095), (-0.026, -0.095), (0.050, -0.060), (-0.050, -0.060)):
        back = abs(x)
        figure.add(hair.lock([(x * 0.9, back * 0.5 - 0.070, CHIN - 0.010), (x * 1.05, back * 0.6 - 0.088, CHIN - 0.040),
                              (x * 1.15, back * 0.5 - 0.086, CHIN + low)], [0.020, 0.019, 0.002], flat=0.8))
    moustache = ((-0.034, 0.044, 0.003), (-0.018, 0.058, 0.012), (0, 0.062, 0.009), (0.018, 0.058, 0.012), (0.034, 0.044, 0.003))
    figure.add(drawn.stroke([(x, CHIN + z, width) for x, z, width in moustache], "ink", 0.004))
