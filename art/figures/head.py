"""Skulls and faces. The name of a skin's darker paint ends in "_shade"."""

from mathutils import Vector

from shapes import along, loft, oval

CHIN = 1.522  # height above the ground, in metres

# Each ring of the head is higher at the back than at the face. For each column of half a ring, this says how much of
# the difference has been reached, from 0 at the face to 1 at the back.
_RISE = (0, 0.02, 0.05, 0.12, 0.28, 0.55, 0.82, 1, 1, 1)
# The rings of the head from the throat up, in millimetres: (front height, back height, [(x, forward), ...]). Heights
# are measured from the chin.
_FACE = (
    (2, 46, ((0, 62), (9, 60), (16, 54), (26, 40), (36, 22), (44, 2), (45, -18), (37, -45), (20, -58), (0, -62))),
    (5, 58, ((0, 87), (12, 86), (22, 78), (36, 60), (50, 36), (61, 10), (60, -18), (46, -55), (24, -70), (0, -74))),
    (24, 74, ((0, 92), (12, 90), (23, 81), (40, 63), (55, 39), (66, 11), (66, -20), (53, -62), (28, -80), (0, -85))),
    (42, 88, ((0, 90), (13, 89), (25, 82), (43, 65), (58, 41), (69, 12), (70, -20), (58, -66), (31, -88), (0, -93))),
    (54, 96, ((0, 95), (13, 92), (25, 84), (45, 67), (60, 42), (71, 12), (72, -20), (60, -67), (33, -90), (0, -95))),
    (70, 105, ((0, 95), (14, 92), (24, 85), (46, 69), (62, 43), (72, 12), (73, -20), (62, -68), (34, -92), (0, -97))),
    (78, 112, ((0, 120), (13, 104), (23, 86), (47, 71), (64, 44), (73, 12), (74, -20), (63, -69), (35, -94), (0, -99))),
    (98, 126, ((0, 112), (10, 98), (22, 83), (48, 71), (66, 45), (74, 12), (75, -21), (64, -70), (35, -96), (0, -101))),
    (116, 140, ((0, 101), (9, 91), (22, 79), (46, 67), (66, 43), (74, 12), (76, -22), (65, -71), (36, -98), (0, -103))),
    (134, 155, ((0, 98), (12, 98), (26, 93), (49, 77), (67, 46), (74, 12), (76, -23), (65, -72), (36, -99), (0, -104))),
    (165, 178, ((0, 95), (14, 94), (28, 89), (48, 75), (65, 46), (73, 10), (75, -25), (64, -72), (35, -98), (0, -103))),
    (200, 204, ((0, 80), (13, 79), (26, 74), (43, 62), (57, 38), (65, 8), (65, -25), (54, -64), (30, -86), (0, -90))),
    (228, 228, ((0, 45), (8, 44), (16, 41), (27, 33), (35, 18), (39, 0), (38, -20), (31, -42), (17, -55), (0, -58))),
)


def skull(skin="skin", jaw=1.0, nose=1.0, mask=None, shape=_FACE):
    """Returns a head without hair. `jaw` scales the width of the lower face and `nose` the length of the nose. `mask` is
    the paint of everything below the eyes, if that is covered. `shape` holds the rings of the head, like _FACE.
    """
    rings = []
    for front, back, half in shape:
        ring = []
        for column, (x, forward) in enumerate(half):
            height = front + (back - front) * _RISE[column]
            if height < 90:
                x *= 1 + (jaw - 1) * (1 - height / 90)
            if column == 0 and 60 < front < 110:
                forward = 95 + (forward - 95) * nose
            ring.append(Vector((x / 1000, -forward / 1000, CHIN + height / 1000)))
        rings.append(ring + [Vector((-p.x, p.y, p.z)) for p in ring[-2:0:-1]])
    last = len(rings[0]) - 1
    # These faces lie in shade: the throat, and the lower side and the flanks of the nose.
    dark = {(5, 0), (5, 1), (5, last), (5, last - 1), (6, 1), (6, last - 1), (7, 1), (7, last - 1)}

    def paint(row, column):
        if mask and row <= 6:
            return mask
        return skin + "_shade" if row == 0 or (row, column) in dark else skin
    return loft(rings, paint, "Head")


def ear(skin="skin"):
    outline = ((-0.012, -0.024), (-0.016, 0.008), (-0.010, 0.026), (0.008, 0.028), (0.018, 0.012), (0.004, -0.020))

    def ring(x, size):
        return [Vector((x, 0.008 + y * size, CHIN + 0.105 + z * size)) for y, z in outline]
    return loft([ring(0.066, 0.8), ring(0.080, 1), ring(0.084, 0.8), ring(0.079, 0.5)],
                lambda r, c: skin + "_shade" if r == 2 else skin, "Head", line=0.6, ends=(False, True))


def neck(skin="skin", width=0.052):
    rings = [oval((0, y, z), width * wide, front, back, 12, tilt=tilt) for z, y, wide, front, back, tilt in
             ((1.400, 0.018, 1.50, 0.070, 0.060, 0), (1.455, 0.014, 1.12, 0.055, 0.055, 0.2),
              (1.500, 0.006, 1.00, 0.050, 0.052, 0.2), (1.560, 0.000, 1.00, 0.048, 0.052, 0.2))]
    return loft(rings, lambda r, c: skin + "_shade" if r == 2 else skin,
                along("z", (1.42, "Spine2"), (1.48, "Neck"), (1.53, "Neck"), (1.57, "Head")))


def face(drawn, skin="skin", anger=0.0, mouth=0.0, brows="ink", thick=1.0, old=False):
    """Returns brows, eyes and mouth as brush strokes on the surface of a skull. Their heights are measured from the chin.

    `anger` lowers the inner ends of the brows, `mouth` the corners of the mouth; None for a mouth that a mask hides.
    `thick` scales the width of the brows.
    """
    shade, strokes = skin + "_shade", []

    def both(path, paint, lift=0.0015):
        for side in (1, -1):
            strokes.append(drawn.stroke([(x * side, CHIN + z, width) for x, z, width in path], paint, lift))

    # The white of the eye, the iris, the heavy line of the lid, and the brow.
    both([(0.016, 0.1125, 0.002), (0.026, 0.1145, 0.009), (0.038, 0.1150, 0.009), (0.048, 0.1155, 0.002)], "white", 0.0010)
    both([(0.0275, 0.1140, 0.0065), (0.0310, 0.1143, 0.0090), (0.0355, 0.1143, 0.0065)], "ink", 0.0018)
    both([(0.013, 0.1105, 0.002), (0.021, 0.1170, 0.0045), (0.034, 0.1200, 0.0055), (0.046, 0.1185, 0.005), (0.055, 0.1165, 0.0015)],
         "ink", 0.0022)
    both([(0.015, 0.1335 - anger * 0.006, 0.004), (0.021, 0.1352 - anger * 0.003, 0.0085 * thick), (0.036, 0.1420, 0.0080 * thick),
          (0.050, 0.1420 + anger * 0.002, 0.005 * thick), (0.060, 0.1370 + anger * 0.003, 0.0015)], brows, 0.004)
    if mouth is not None:
        lips = ((-0.024, 0.0015), (-0.012, 0.0045), (0, 0.0035), (0.012, 0.0045), (0.024, 0.0015))
        strokes.append(drawn.stroke([(x, CHIN + 0.0475 - mouth * abs(x) * 0.16, width) for x, width in lips], "vermilion_deep"))
        strokes.append(drawn.stroke([(-0.010, CHIN + 0.0395, 0.001), (0, CHIN + 0.0385, 0.0035), (0.010, CHIN + 0.0395, 0.001)], shade))
    if old:
        both([(0.020, 0.080, 0.001), (0.030, 0.066, 0.0035), (0.034, 0.050, 0.001)], shade)
        both([(0.052, 0.104, 0.001), (0.040, 0.100, 0.0030), (0.026, 0.101, 0.001)], shade)
    return strokes
