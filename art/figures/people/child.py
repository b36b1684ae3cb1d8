"""A child of the town. Its template scales the whole figure down, so the head is enlarged here: it is almost as large as an
adult's.
"""

import math

import clothes
import hair
import limbs
import robe
from head import CHIN
from people import begin
from shapes import tube
from surface import Surface

# The rings of the round head, in millimetres: front height, back height, half width, depth to the front, depth to the
# back, length of the nose. Heights are measured from an adult's chin.
HEAD = ((-6, 14, 42, 56, 58, 0), (-5, 18, 62, 78, 74, 0), (7, 30, 80, 90, 86, 0), (21, 46, 90, 96, 94, 0), (36, 68, 94, 98, 98, 0), (51, 90, 95, 98, 100, 0), (55, 94, 95, 98, 102, 9),
        (57, 97, 95, 98, 103, 8), (60, 101, 95, 98, 104, 5), (108, 140, 93, 100, 107, 0), (146, 170, 89, 100, 105, 0), (194, 200, 72, 83, 90, 0), (226, 226, 40, 45, 58, 0))


def _shape():
    """Returns the rings of the head as `head.skull` needs them. The first points are close together, for the small nose."""
    turns, rings = [math.radians(degrees) for degrees in (0, 3, 6.5, 30, 50, 72, 100, 128, 155, 180)], []
    for low, high, wide, front, back, nose in HEAD:
        half = [(wide * math.sin(turn), (front if turn < math.pi / 2 else back) * math.cos(turn)) for turn in turns]
        half[0] = 0, front + nose
        rings.append((low, high, half))
    return rings


def _face(drawn):
    """Returns soft brows, large eyes low in the face, red cheeks and a small mouth."""
    mouth = ((-0.017, 0.0285, 0.0015), (-0.008, 0.0245, 0.0045), (0.008, 0.0245, 0.0045), (0.017, 0.0285, 0.0015))
    pieces = [drawn.stroke([(x, CHIN + z, width) for x, z, width in mouth], "vermilion_deep")]
    white = (0.022, 0.080, 0.006), (0.031, 0.081, 0.020), (0.041, 0.082, 0.024), (0.051, 0.082, 0.020), (0.060, 0.083, 0.006)
    lid = (0.019, 0.083, 0.002), (0.028, 0.0925, 0.005), (0.041, 0.0960, 0.0065), (0.054, 0.0930, 0.006), (0.064, 0.0860, 0.002)
    brow = (0.024, 0.1175, 0.001), (0.032, 0.1215, 0.004), (0.042, 0.1225, 0.0045), (0.051, 0.1205, 0.0035), (0.058, 0.1165, 0.001)
    for side in (1, -1):
        for path, paint, lift in ((white, "white", 0.0010), (lid, "ink", 0.0030), (brow, "soot", 0.0020)):
            pieces.append(drawn.stroke([(x * side, CHIN + z, width) for x, z, width in path], paint, lift))
        pieces += [drawn.disc(side * 0.041, CHIN + 0.082, 0.0130, "ink", 0.0018), drawn.disc(side * 0.041 + 0.004, CHIN + 0.086, 0.0038, "white", 0.0026),
                   drawn.disc(side * 0.060, CHIN + 0.051, 0.0115, "dawn", 0.0012)]
    return pieces


def _hair(drawn):
    """Returns smooth hair that is cut straight all round, and a small knot on top."""
    line = ((0, 0.163), (18, 0.161), (34, 0.153), (46, 0.133), (58, 0.097), (70, 0.056), (90, 0.032), (120, 0.025), (150, 0.023), (180, 0.023))
    cap = hair.cap(drawn, "ink", line, thick=0.014, top=0.018)
    pieces, combed = [cap], Surface(cap)
    for low, behind in ((0.168, False), (0.036, True)):
        for x in (-0.070, -0.042, -0.014, 0.014, 0.042, 0.070):
            strand = (x, CHIN + low, 0.004), (x * 0.97, CHIN + low + 0.025, 0.004), (x * 0.85, CHIN + low + 0.055, 0.001)
            pieces.append(combed.stroke(strand, "soot", behind=behind))
    return [*pieces, tube([(0, 0.02, CHIN + 0.245), (0, 0.03, CHIN + 0.280), (0, 0.06, CHIN + 0.310), (0, 0.09, CHIN + 0.295)], [0.018, 0.020, 0.024, 0.004], "ink", "Head", 6, up=(1, 0, 0)),
            tube([(0, 0.022, CHIN + 0.256), (0, 0.025, CHIN + 0.268)], [0.026, 0.026], "vermilion", "Head", 6, 0.6)]


def make():
    figure, drawn = begin("child", heads=1.5, hands=1.0, neck=0.046, shape=_shape())
    figure.add(*_hair(drawn), *_face(drawn))
    jacket = Surface(figure.add(clothes.jacket("vermilion:hemp:1.5")))
    figure.add(*clothes.neckline(jacket, "straw", low=1.32, bare=False))
    figure.add_both(clothes.sleeve("vermilion:hemp:1.5", "vermilion_deep", "straw", drop=0.7, wide=1.05), limbs.forearm(guard="skin"), *limbs.hand(), *limbs.foot("skin", "straw", "vermilion_deep", high=0.12),
                    limbs.shin("skin", "skin", 0.95))
    figure.add(robe.robe("vermilion:hemp:1.5", "vermilion_deep", "vermilion_deep", rows=robe.LONG[:5], low=0.47))
    figure.add(clothes.sash("straw", 1.000, 1.080), *clothes.bow("straw", size=1.1))
    return figure
