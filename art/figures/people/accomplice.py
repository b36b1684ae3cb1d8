"""The highwayman's accomplice: thin, with one eye, a shaved crown and long loose hair, in a striped coat that isn't his own."""

import clothes
import hair
import head
import limbs
import trousers
import weapons
from head import CHIN
from people import begin
from people.master import COAT
from people.twinblade import SLIM
from surface import Surface

# The hair begins above his ears, and the crown is bald.
BALD = ((0, 0.236), (20, 0.234), (40, 0.226), (56, 0.196), *hair.HAIRLINE[5:])
# Loose strands: where they begin and end at his left side, and their width.
STRANDS = (((0.070, -0.020, 0.190), (0.100, -0.026, 0.120), (0.112, -0.024, 0.050), (0.130, -0.030, -0.010)),
           ((0.070, 0.020, 0.190), (0.104, 0.026, 0.110), (0.120, 0.030, 0.020), (0.152, 0.030, -0.050)),
           ((0.056, 0.056, 0.190), (0.084, 0.084, 0.100), (0.104, 0.104, 0.010), (0.142, 0.124, -0.030)),
           ((0.026, 0.076, 0.190), (0.044, 0.116, 0.090), (0.056, 0.136, -0.010), (0.070, 0.172, -0.080)),
           ((0.000, 0.080, 0.190), (0.004, 0.124, 0.090), (0.008, 0.144, -0.020), (0.014, 0.166, -0.110)))


def make():
    figure, drawn = begin("accomplice", heads=1.06, jaw=0.84, nose=1.45, neck=0.046)
    figure.add(hair.cap(drawn, "ink:strands", BALD, thick=0.012, top=0.010), *head.face(drawn, anger=0.7, mouth=-1.2, thick=1.2))
    for path in STRANDS:
        for side in (1, -1):
            figure.add(hair.lock([(side * x, y, CHIN + z) for x, y, z in path], [0.018, 0.030, 0.026, 0.003], "ink", 0.6, (1, 0, 0)))
    _patch(figure, drawn)
    # A thin moustache that hangs down, and a tuft on his chin.
    for side in (1, -1):
        figure.add(hair.lock([(side * x, y, CHIN + z) for x, y, z in ((0.004, -0.098, 0.062), (0.026, -0.094, 0.054), (0.036, -0.086, 0.022), (0.038, -0.080, -0.006))], [0.005, 0.007, 0.005, 0.001]))
    figure.add(hair.lock([(0, y, CHIN + z) for y, z in ((-0.084, 0.018), (-0.096, -0.004), (-0.096, -0.036))], [0.011, 0.012, 0.001]))

    slim = [(z, width * 0.92, front * 0.90, back * 0.94, y, tilt) for z, width, front, back, y, tilt in clothes.TRUNK]
    figure.add(*clothes.neckline(Surface(figure.add(clothes.jacket("soot", rows=slim))), "paper_shade", low=1.20, width=0.060))
    figure.add(clothes.coat("straw:stripes:1.5", "umber", COAT[:8], "wine", "wine", clothes.coat_bones, 12))
    figure.add_both(clothes.sleeve("straw:stripes:1.5", "umber", "wine", drop=0.8), limbs.forearm(guard="wine"), *limbs.hand(size=0.96),
                    *limbs.foot("ash", "straw", "soot", high=0.12), limbs.shin("paper_shade", "soot", 0.92), trousers.leg("wine", "ink", rows=SLIM))
    figure.add(trousers.seat("ink"), clothes.sash("soot", 1.005, 1.085, 0.158, 0.124, 0.132), *weapons.sheath("ink", "umber", "ochre"))
    return figure


def _patch(figure, drawn):
    """Adds the patch over his right eye, and the string that holds it."""
    figure.add(drawn.disc(-0.034, CHIN + 0.104, 0.019, "ink", 0.005))
    figure.add(drawn.stroke([(-0.060, CHIN + 0.088, 0.005), (-0.034, CHIN + 0.104, 0.005), (0.010, CHIN + 0.152, 0.005), (0.052, CHIN + 0.196, 0.005)], "ink", 0.004))
