"""The parts that all figures are made of; sizes in metres, modelled in the skeleton's rest pose, left side."""

import math

from mathutils import Vector

from shapes import Piece, Surface, along, loft, oval, section, tube
import skeleton

GRIP = Vector(skeleton.GRIP_LEFT["at"])
TIP = Vector(skeleton.GRIP_LEFT["tip"])
EDGE = Vector(skeleton.GRIP_LEFT["edge"])  # in a fist: towards the knuckles
PALM = Vector((0, -1, 0))


# --- Head ---------------------------------------------------------------------------------------------------

CHIN, AXIS = 1.522, 0.0  # height of the chin, y of the skull's axis

# Half a ring from the face's middle to the back: where each column lies as part of the way from front to back
# height, and the face's rings from the throat up: (front height, back height, [(x, forward), ...]).
_RISE = (0, 0.02, 0.05, 0.12, 0.28, 0.55, 0.82, 1, 1, 1)
_FACE = (
    (0.002, 0.046, ((0, 62), (9, 60), (16, 54), (26, 40), (36, 22), (44, 2), (45, -18), (37, -45), (20, -58), (0, -62))),
    (0.005, 0.058, ((0, 87), (12, 86), (22, 78), (36, 60), (50, 36), (61, 10), (60, -18), (46, -55), (24, -70), (0, -74))),
    (0.024, 0.074, ((0, 92), (12, 90), (23, 81), (40, 63), (55, 39), (66, 11), (66, -20), (53, -62), (28, -80), (0, -85))),
    (0.042, 0.088, ((0, 90), (13, 89), (25, 82), (43, 65), (58, 41), (69, 12), (70, -20), (58, -66), (31, -88), (0, -93))),
    (0.054, 0.096, ((0, 95), (13, 92), (25, 84), (45, 67), (60, 42), (71, 12), (72, -20), (60, -67), (33, -90), (0, -95))),
    (0.070, 0.105, ((0, 95), (14, 92), (24, 85), (46, 69), (62, 43), (72, 12), (73, -20), (62, -68), (34, -92), (0, -97))),
    (0.078, 0.112, ((0, 120), (13, 104), (23, 86), (47, 71), (64, 44), (73, 12), (74, -20), (63, -69), (35, -94), (0, -99))),
    (0.098, 0.126, ((0, 112), (10, 98), (22, 83), (48, 71), (66, 45), (74, 12), (75, -21), (64, -70), (35, -96), (0, -101))),
    (0.116, 0.140, ((0, 101), (9, 91), (22, 79), (46, 67), (66, 43), (74, 12), (76, -22), (65, -71), (36, -98), (0, -103))),
    (0.134, 0.155, ((0, 98), (12, 98), (26, 93), (49, 77), (67, 46), (74, 12), (76, -23), (65, -72), (36, -99), (0, -104))),
    (0.165, 0.178, ((0, 95), (14, 94), (28, 89), (48, 75), (65, 46), (73, 10), (75, -25), (64, -72), (35, -98), (0, -103))),
    (0.200, 0.204, ((0, 80), (13, 79), (26, 74), (43, 62), (57, 38), (65, 8), (65, -25), (54, -64), (30, -86), (0, -90))),
    (0.228, 0.228, ((0, 45), (8, 44), (16, 41), (27, 33), (35, 18), (39, 0), (38, -20), (31, -42), (17, -55), (0, -58))),
)


def head(skin="skin", shade="skin_shade", jaw=1.0, nose=1.0, mask=None):
    """Skull and face; `jaw` widens the lower face, `nose` lengthens the nose, `mask` covers all below the eyes."""
    rings = []
    for front, back, half in _FACE:
        ring = []
        for column, (x, forward) in enumerate(half):
            height = front + (back - front) * _RISE[column]
            if height < 0.09:
                x *= 1 + (jaw - 1) * (1 - height / 0.09)
            if column == 0 and 0.06 < front < 0.11:
                forward = 95 + (forward - 95) * nose
            ring.append(Vector((x / 1000, AXIS - forward / 1000, CHIN + height)))
        rings.append(ring + [Vector((-p.x, p.y, p.z)) for p in ring[-2:0:-1]])
    count = len(rings[0])
    # The throat, the nose's underside and its flanks lie in shade.
    dark = {(5, 0), (5, 1), (5, count - 1), (5, count - 2), (6, 1), (6, count - 2), (7, 1), (7, count - 2)}
    return loft(rings, lambda r, c: mask if mask and r <= 6 else shade if r == 0 or (r, c) in dark else skin, "Head")


def tail(path, radii, paint="ink", tie="vermilion", flat=0.6):
    """Hair bound at the back of the head; it swings."""
    bones = along("y", (0.085, "Head"), (0.135, "Hair"))
    knot = tube([path[0], path[1]], [radii[1] * 1.25, radii[1] * 1.2], tie, bones, 7, 0.7)
    return [tube(path, radii, paint, bones, 7, flat=flat, up=(0, -1, 0.3)), knot]


def ear(skin="skin", shade="skin_shade"):
    def ring(x, size):
        return [Vector((x, AXIS + 0.008 + y * size, CHIN + 0.105 + z * size))
                for y, z in ((-0.012, -0.024), (-0.016, 0.008), (-0.010, 0.026), (0.008, 0.028), (0.018, 0.012), (0.004, -0.020))]
    return loft([ring(0.066, 0.8), ring(0.080, 1), ring(0.084, 0.8), ring(0.079, 0.5)],
                lambda r, c: shade if r == 2 else skin, "Head", line=0.6, ends=(False, True))


def face(skull, brow=0.0, ink="ink", shade="skin_shade", eye=1.0, mouth=0.0, age=False, thick=1.0, hair=None):
    """Brows, eyes and mouth as brush strokes. `brow` draws the brows down in anger, `mouth` its corners; None leaves the mouth to a mask.
    `hair` is the colour of the brows."""
    strokes = []

    def both(path, paint, lift=0.0015):
        strokes.append(skull.stroke([(x, CHIN + z, w) for x, z, w in path], paint, lift))
        strokes.append(skull.stroke([(-x, CHIN + z, w) for x, z, w in path], paint, lift))

    both([(0.016, 0.1125, 0.002), (0.026, 0.1145, 0.009 * eye), (0.038, 0.1150, 0.009 * eye), (0.048, 0.1155, 0.002)], "white", 0.0010)
    both([(0.0275, 0.1140, 0.0065), (0.0310, 0.1143, 0.0090 * eye), (0.0355, 0.1143, 0.0065)], ink, 0.0018)
    both([(0.013, 0.1105, 0.002), (0.021, 0.1170, 0.0045), (0.034, 0.1200, 0.0055), (0.046, 0.1185, 0.0050), (0.055, 0.1165, 0.0015)], ink, 0.0022)
    both([(0.015, 0.1335 - brow * 0.006, 0.004), (0.021, 0.1352 - brow * 0.003, 0.0085 * thick), (0.036, 0.1420, 0.0080 * thick),
          (0.050, 0.1420 + brow * 0.002, 0.005 * thick), (0.060, 0.1370 + brow * 0.003, 0.0015)], hair or ink, 0.004)
    if mouth is None:
        return strokes
    strokes.append(skull.stroke([(x, CHIN + 0.0475 - mouth * abs(x) * 0.16, w) for x, w in
                                 ((-0.024, 0.0015), (-0.012, 0.0045), (0, 0.0035), (0.012, 0.0045), (0.024, 0.0015))], "vermilion_deep"))
    strokes.append(skull.stroke([(-0.010, CHIN + 0.0395, 0.001), (0, CHIN + 0.0385, 0.0035), (0.010, CHIN + 0.0395, 0.001)], shade))
    if age:
        both([(0.020, 0.080, 0.001), (0.030, 0.066, 0.0035), (0.034, 0.050, 0.001)], shade)
        both([(0.052, 0.104, 0.001), (0.040, 0.100, 0.0030), (0.026, 0.101, 0.001)], shade)
    return strokes


def neck(skin="skin", shade="skin_shade", width=0.052):
    rings = [oval((0, 0.018, 1.40), width * 1.5, 0.07, 0.06, 12), oval((0, 0.014, 1.455), width * 1.12, 0.055, 0.055, 12, tilt=0.2),
             oval((0, 0.006, 1.50), width, 0.050, 0.052, 12, tilt=0.2), oval((0, 0.000, 1.56), width, 0.048, 0.052, 12, tilt=0.2)]
    return loft(rings, lambda r, c: shade if r == 2 else skin, along("z", (1.42, "Spine2"), (1.48, "Neck"), (1.53, "Neck"), (1.57, "Head")))


# Where hair ends: degrees from the face's middle, height above the chin.
HAIRLINE = ((0, 0.176), (14, 0.181), (30, 0.170), (44, 0.158), (56, 0.146), (66, 0.120), (72, 0.100), (80, 0.100),
            (88, 0.132), (100, 0.138), (112, 0.110), (125, 0.070), (150, 0.052), (180, 0.046))


def _around(skull, degrees, height, out):
    """A point over the skull: degrees from the face's middle, height above the chin, distance from the skin."""
    way = Vector((math.sin(math.radians(degrees)), -math.cos(math.radians(degrees)), 0))
    over = max(0, height - 0.190)
    middle = Vector((0, AXIS + 0.008, CHIN + height - over))
    at = None
    for rise in range(40):  # below the jaw the nearest skin above it counts
        lift = Vector((0, 0, rise * 0.003))
        at, *_ = skull.search.ray_cast(middle + way + lift, -way)
        if at:
            at -= lift
            break
    return middle + way * (((at - middle).length + out) * math.sqrt(max(0, 1 - (over / 0.058) ** 2))) + Vector((0, 0, over))


def _both_sides(half):
    """Completes entries (degrees, ...) from 0 to 180 to the full round."""
    return list(half) + [(360 - entry[0], *entry[1:]) for entry in half[-2:0:-1]]


def hair(skull, paint="ink", line=HAIRLINE, thick=0.010, top=0.016, crown=None):
    """A closed cap over the skull above a hairline; `crown` paints its topmost part, as if shaved."""
    rings = []
    # Part of the way from hairline to crown, distance from the skull.
    for part, out in ((0, -0.012), (0, thick * 0.55), (0.12, thick), (0.40, thick), (0.66, (thick + top) / 2), (0.83, top), (0.95, top)):
        rings.append([_around(skull, angle, low + (0.246 - low) * part, out) + Vector((0, 0, max(out, 0) * part))
                      for angle, low in _both_sides(line)])
    return loft(rings, lambda r, c: crown if crown and r >= 5 else paint, "Head", ends=(False, True))


def wrap(skull, edges, paint, thick=0.006, line=0.8):
    """Cloth tied round the head between two edges: (degrees, lower, upper height above the chin)."""
    rings = []
    for part, out in ((0, -0.01), (0, thick), (0.5, thick * 1.3), (1, thick), (1, -0.01)):
        rings.append([_around(skull, angle, low + (high - low) * part, out) for angle, low, high in _both_sides(edges)])
    return loft(rings, paint, "Head", line, (False, False))


def lock(path, radii, paint="ink", flat=0.5, up=(0, -1, 0), bones="Head", line=0.6):
    """A loose strand of hair or beard."""
    return tube(path, radii, paint, bones, 5, line, flat, up)


def straw_hat(radius=0.30, low=0.155, high=0.330, paint="straw", seam="ochre", under="umber", curve=0.35, count=20, cord="ink"):
    """A wide woven hat and the cord that holds it under the chin."""
    def ring(part, drop=0.0):
        z = CHIN + high + (low - high) * (part * (1 - curve) + part * part * curve) - drop
        return oval((0, AXIS + 0.006, z), radius * part, radius * part, count=count, square=2)

    hat = loft([ring(0.06), ring(0.30), ring(0.325), ring(0.64), ring(0.665), ring(0.95), ring(1.0), ring(0.985, 0.012), ring(0.70, 0.010), ring(0.30, 0.02)],
               lambda r, c: under if r >= 7 else seam if r in (1, 3, 5, 6) else paint, "Head")
    strings = []
    for side in (1, -1):
        strings.append(tube([(side * 0.086, -0.002, CHIN + 0.17), (side * 0.074, -0.020, CHIN + 0.06), (side * 0.040, -0.070, CHIN + 0.004),
                             (0, -0.085, CHIN - 0.010)], 0.0045, cord, "Head", 5, 0.3))
    return [hat, *strings]


# --- Hands, arms and feet -----------------------------------------------------------------------------------

def hand(skin="skin", back=None, size=1.0):
    """A fist closed round a hilt; `back` paints a guard on the back of the hand."""
    def at(tip, edge, palm):
        return GRIP + (TIP * tip + EDGE * edge + PALM * palm) * size

    wrist = Vector((0.676, 0.020, 1.41))
    pieces = [loft([
        section(wrist, (0, 1, 0), (0, 0, 1), 0.021 * size, 0.028 * size, 8),
        section(Vector((0.712, 0.019, 1.412)), (0, 1, 0), Vector((-0.2, 0, 1)).normalized(), 0.019 * size, 0.037 * size, 8),
        section(at(0, -0.016, -0.024), (0, 1, 0), TIP, 0.014 * size, 0.043 * size, 8),
        section(at(0, 0.012, -0.028), (0, 1, 0), TIP, 0.010 * size, 0.042 * size, 8),
    ], lambda r, c: back if back and c in (0, 1, 2, 7) else skin, along("x", (0.675, "LeftForeArm"), (0.700, "LeftHand")), line=0.7)]
    for along_hilt, length in ((0.032, 1.0), (0.011, 1.05), (-0.010, 1.0), (-0.030, 0.92)):
        path = [at(along_hilt, e * length, p) for e, p in
                ((0.004, -0.029), (0.024, -0.024), (0.033, -0.002), (0.024, 0.021), (0.002, 0.027), (-0.012, 0.020))]
        pieces.append(tube(path, [0.011 * size, 0.0125 * size, 0.0115 * size, 0.011 * size, 0.0105 * size, 0.007 * size],
                           skin, "LeftHand", 5, 0.5, up=TIP))
    thumb = [at(0.030, -0.040, -0.012), at(0.038, -0.032, 0.014), at(0.038, -0.010, 0.030), at(0.032, 0.012, 0.034)]
    pieces.append(tube(thumb, [0.015 * size, 0.0145 * size, 0.0125 * size, 0.008 * size], skin, "LeftHand", 5, 0.5, up=TIP))
    return pieces


def forearm(skin="skin", guard=None, thick=1.0, start=0.50):
    """Up to the wrist, from inside a sleeve or, at 0.42, from a bare elbow; a guard covers the outer part."""
    rows = ((0.42, 0.041), (0.45, 0.043), (0.50, 0.043), (0.54, 0.041), (0.575, 0.037), (0.58, 0.040 if guard else 0.037), (0.64, 0.033 if guard else 0.030),
            (0.692, 0.028 if guard else 0.025))
    shown = [(x, r * thick) for x, r in rows if x >= start]
    return loft([section((x, 0.02, 1.41), (0, 1, 0), (0, 0, 1), r, r, 8, 2) for x, r in shown],
                lambda r, c: guard if guard and shown[r][0] >= 0.575 else skin, along("x", (0.40, "LeftArm"), (0.48, "LeftForeArm")))


def sleeve(paint, inside, drop=1.0, wide=1.0, trim=None, end=0.645):
    """A wide sleeve: round at the shoulder, below the forearm a hanging pouch that is cloth of its own."""
    # x, top, bottom, half depth; the pouch's fall is scaled by `drop`.
    rows = ((0.105, 1.448, 1.372, 0.036), (0.130, 1.466, 1.350, 0.056), (0.170, 1.474, 1.338, 0.068), (0.240, 1.473, 1.330, 0.069),
            (0.330, 1.468, 1.322, 0.066), (0.410, 1.466, 1.310, 0.064), (0.470, 1.465, 1.240, 0.062), (0.540, 1.462, 1.150, 0.058),
            (end - 0.030, 1.458, 1.112, 0.056), (end, 1.456, 1.118, 0.055))
    rings = []

    def ring(x, top, bottom, depth, shrink=1.0):
        if bottom < 1.32:
            bottom = 1.32 + (bottom - 1.32) * drop
        middle, half = (top + bottom) / 2, (top - bottom) / 2
        return section((x, 0.02, middle), (0, 1, 0), (0, 0, 1), depth * wide * shrink, half * (1 + shrink) / 2, 12, 2.5)

    rings = [ring(*row) for row in rows]
    rings += [ring(end - 0.002, *rows[-1][1:], shrink=0.80), ring(end - 0.070, *rows[-2][1:], shrink=0.55)]
    last = len(rows) - 1
    arm = along("x", (0.105, "LeftShoulder"), (0.205, "LeftArm"), (0.40, "LeftArm"), (0.50, "LeftForeArm"))

    def bones(p):
        hang = min(1, max(0, (1.385 - p.z) / 0.17)) * min(1, max(0, (p.x - 0.40) / 0.09))
        weights = {bone: part * (1 - hang) for bone, part in arm(p).items()}
        weights["LeftSleeve"] = hang
        return weights

    return loft(rings, lambda r, c: inside if r >= last else trim if trim and r == last - 1 else paint, bones)


def bare_arm(skin="skin_tan", thick=1.0):
    """From the shoulder to the elbow, without a sleeve."""
    rows = ((0.110, 0.036), (0.135, 0.054), (0.175, 0.064), (0.240, 0.062), (0.320, 0.054), (0.400, 0.046), (0.450, 0.044), (0.480, 0.038))
    return loft([section((x, 0.02, 1.41 - 0.004 * thick), (0, 1, 0), (0, 0, 1), r * thick, r * thick, 10, 2.1) for x, r in rows], skin,
                along("x", (0.105, "LeftShoulder"), (0.205, "LeftArm"), (0.40, "LeftArm"), (0.48, "LeftForeArm")))


def shin(paint, thick=1.0, bands=None):
    """A lower leg from the knee to the ankle; `bands` paints the ties of its gaiter."""
    rows = ((0.500, 0.056, 0.054), (0.440, 0.058, 0.064), (0.425, 0.058, 0.066), (0.350, 0.054, 0.068), (0.240, 0.046, 0.052), (0.225, 0.045, 0.050),
            (0.130, 0.039, 0.041), (0.060, 0.038, 0.040))
    return loft([oval((0.098, 0.004, z), side * thick, side * thick, back * thick, 10, 2.2) for z, side, back in rows],
                lambda r, c: bands if bands and r in (1, 4) else paint,
                along("z", (0.07, "LeftFoot"), (0.13, "LeftLeg"), (0.45, "LeftLeg"), (0.53, "LeftUpLeg")))


def foot(sock="white", sole="straw", strap="vermilion", high=0.32):
    """A split-toed sock on a straw sandal, and the ankle up to `high`, inside hem or gaiter."""
    toes = along("y", (-0.165, "LeftToeBase"), (-0.115, "LeftFoot"))
    up = (0, 0, 1)
    x = 0.10
    # y, half width, height, towards the big toe
    rows = ((0.058, 0.020, 0.045, 0), (0.050, 0.033, 0.075, 0), (0.010, 0.036, 0.095, 0), (-0.040, 0.038, 0.082, 0), (-0.090, 0.044, 0.060, -0.002),
            (-0.135, 0.047, 0.045, -0.003), (-0.175, 0.042, 0.036, -0.006), (-0.200, 0.028, 0.026, -0.010))
    sock_piece = loft([section((x + lean, y, 0.018 + high / 2), (1, 0, 0), up, half, high / 2, 8, 2.6) for y, half, high, lean in rows], sock, toes)
    ankle = loft([oval((0.100, 0.010, z), r, r, r * 1.1, 8, 2) for z, r in ((0.06, 0.036), (0.12, 0.037), (0.20, 0.044), (0.32, 0.052)) if z <= high],
                 sock, along("z", (0.07, "LeftFoot"), (0.13, "LeftLeg")), line=0.8)
    outline = ((0.070, 0.026), (0.045, 0.044), (-0.040, 0.044), (-0.130, 0.055), (-0.190, 0.046), (-0.222, 0.022))
    slab = loft([section((x - 0.002, y, 0.010), (1, 0, 0), up, half, 0.010, 8, 5) for y, half in outline], sole, toes)
    top = Surface(sock_piece)
    pieces = [ankle, sock_piece, slab]
    for side in (1, -1):
        pieces.append(top.band([(x - 0.012, -0.176, 0.06), (x - 0.008 + side * 0.018, -0.140, 0.08), (x + side * 0.040, -0.085, 0.07),
                                (x + side * 0.046, -0.050, 0.035)], 0.012, strap, 0.005, 0.4))
    return pieces


# --- Clothes ------------------------------------------------------------------------------------------------

def trunk_bones(p):
    """The trunk's bones by height; the shoulders' ends follow the collarbones."""
    weights = along("z", (0.97, "Hips"), (1.09, "Spine"), (1.21, "Spine1"), (1.34, "Spine2"))(p)
    pull = 0.65 * min(1, max(0, (abs(p.x) - 0.06) / 0.09)) * min(1, max(0, (p.z - 1.30) / 0.09))
    if pull > 0:
        weights = {bone: part * (1 - pull) for bone, part in weights.items()}
        weights["LeftShoulder" if p.x > 0 else "RightShoulder"] = pull
    return weights


# height, half width, front, back, y of the axis, tilt
TORSO = ((0.98, 0.120, 0.090, 0.095, 0.005, 0), (1.03, 0.140, 0.104, 0.108, 0.004, 0), (1.10, 0.139, 0.106, 0.106, 0.005, 0),
         (1.19, 0.152, 0.118, 0.112, 0.008, 0), (1.28, 0.167, 0.126, 0.116, 0.012, 0), (1.355, 0.170, 0.120, 0.114, 0.016, 0),
         (1.415, 0.158, 0.098, 0.104, 0.020, 0.05), (1.455, 0.128, 0.074, 0.088, 0.020, 0.15), (1.482, 0.072, 0.054, 0.068, 0.018, 0.30))


def torso(paint, rows=TORSO, count=20, bones=trunk_bones, skin="skin"):
    """A jacket's trunk; where it closes round the throat there is skin."""
    bare = {(len(rows) - 2, c) for c in (0, 1, count - 2, count - 1)}
    return loft([oval((0, y, z), width, front, back, count, 2.4, tilt) for z, width, front, back, y, tilt in rows],
                lambda r, c: skin if (r, c) in bare else paint, bones)


def coat_bones(p):
    """A long coat's: below the hips its halves go partly with the thighs."""
    down = 0.8 * min(1, max(0, (0.96 - p.z) / 0.28))
    if not down:
        return trunk_bones(p)
    left = min(1, max(0, 0.5 + p.x / 0.16))
    return {"Hips": 1 - down, "LeftUpLeg": down * left, "RightUpLeg": down * (1 - left)}


def coat(paint, inside, rows, gap=32, thick=0.008, bones=trunk_bones, trim=None, hem=None, count=15):
    """An open coat or vest over a trunk's rows, from top to bottom as a shell that leaves `gap` degrees free in front."""
    rings = []
    for z, width, front, back, y, tilt, *wider in rows:
        free = wider[0] if wider else gap
        outer, inner = [], []
        for i in range(count):
            angle = math.radians(free + (360 - 2 * free) * i / (count - 1))
            s, c = math.sin(angle), math.cos(angle)
            for path, out in ((outer, thick), (inner, -thick)):
                path.append(Vector(((width + out) * math.copysign(abs(s) ** (2 / 2.4), s),
                                    y - ((front if c > 0 else back) + out) * math.copysign(abs(c) ** (2 / 2.4), c), z)))
                path[-1].z += (path[-1].y - y) * tilt
        rings.append(outer + inner[::-1])
    last = len(rings) - 2
    shell = loft(rings, lambda r, c: inside if count - 1 < c < 2 * count - 1 else hem if hem and r == last else trim if trim and c in (0, count - 2, count - 1, 2 * count - 1) else paint,
                 bones, ends=(False, False))
    for r in (0, len(rings) - 1):
        first = r * 2 * count
        for i in range(count - 1):
            face = (first + i, first + i + 1, first + 2 * count - 2 - i, first + 2 * count - 1 - i)
            shell.faces.append((face, trim or paint))
            a, b, c = (shell.points[k] for k in face[:3])
            middle = sum((shell.points[k] for k in face), Vector()) / 4
            other = sum((shell.points[k + (2 * count if r == 0 else -2 * count)] for k in face), Vector()) / 4
            if (b - a).cross(c - a).dot(middle - other) < 0:
                shell.faces[-1] = (face[::-1], trim or paint)
    return shell


def opening(cloth, skin="skin", shade="skin_shade", depth=1.235, width=0.058):
    """The chest that shows between the collars, and the line of the breastbone."""
    piece = Piece(line=0)
    rows = []
    for i in range(6):
        z = 1.452 + (depth - 1.452) * i / 5
        half = width * (1 - i / 5) + 0.002
        rows.append([piece.point(at + normal * 0.003, weights) for at, normal, weights in
                     (cloth.before(x, z) for x in (-half, -half / 3, half / 3, half))])
    for a, b in zip(rows, rows[1:]):
        for c in range(3):
            piece.faces.append(((a[c], b[c], b[c + 1], a[c + 1]), skin))
    return [Surface._towards_viewer(piece, False),
            cloth.stroke([(0, 1.40, 0.001), (0.002, 1.35, 0.005), (0, 1.29, 0.001)], shade, 0.005),
            cloth.stroke([(0.010, 1.432, 0.002), (0.030, 1.437, 0.006), (0.052, 1.447, 0.002)], shade, 0.005),
            cloth.stroke([(-0.010, 1.432, 0.002), (-0.030, 1.437, 0.006), (-0.052, 1.447, 0.002)], shade, 0.005)]


def collars(cloth, paint, depth=1.235, width=0.058, low=1.08, wide=0.034, thick=0.008):
    """Two collars that cross on the breast, the wearer's left over the right."""
    def side(sign, lowest):
        path = [(0, 0.10, 1.500), (sign * 0.045, 0.075, 1.498), (sign * 0.066, 0.020, 1.482), (sign * (width + 0.004), -0.045, 1.456)]
        slope = (width + 0.004) / (1.456 - depth)
        for i in range(1, 7):
            z = 1.456 + (lowest - 1.456) * i / 6
            x = sign * (width + 0.004 - slope * (1.456 - z))
            path.append(cloth.before(x, z)[0])
        return cloth.band(path, wide, paint, thick)
    return [side(-1, depth - 0.02), side(1, low)]


def hoop(low, high, width, front, back, paint, bones, y=0.004, bulge=0.006, count=20, line=1.0, square=2.4, tilt=0.0):
    """A sash or belt round the body."""
    def ring(z, out):
        return oval((0, y, z), width + out, front + out, back + out, count, square, tilt)
    return loft([ring(low, -0.02), ring(low, 0), ring((low + high) / 2, bulge), ring(high, 0), ring(high, -0.02)], paint, bones, line, (False, False))


# Columns of a pleated trouser leg: degrees from the front to the outside, and whether the cloth folds in there.
PLEATS = ((-40, 0), (-33, 1), (-14, 0), (-7, 1), (14, 0), (21, 1), (45, 0), (52, 1), (84, 0), (90, 1),
          (122, 0), (152, 0), (159, 1), (188, 0), (225, 0), (262, 0), (298, 0))

# height, inner and outer x, front, back, depth of the folds
WIDE_LEG = ((1.045, -0.004, 0.143, 0.110, 0.116, 0.02), (0.960, -0.004, 0.170, 0.124, 0.136, 0.04), (0.860, 0.000, 0.194, 0.134, 0.148, 0.055),
            (0.720, 0.002, 0.210, 0.146, 0.150, 0.065), (0.580, 0.001, 0.224, 0.156, 0.154, 0.075), (0.460, 0.000, 0.234, 0.164, 0.160, 0.08),
            (0.300, -0.003, 0.250, 0.176, 0.172, 0.09), (0.120, -0.008, 0.266, 0.190, 0.186, 0.10))

leg_bones = along("z", (0.960, "Hips"), (0.81, "LeftUpLeg"), (0.59, "LeftUpLeg"), (0.42, "LeftLeg"), (0.36, "LeftLeg"), (0.13, "LeftHem"))


def trousers(paint, fold, inside, rows=WIDE_LEG, pleats=PLEATS, bones=leg_bones, square=2.9, torn=0.0):
    """One wide pleated leg; its folds are narrow dark faces. `torn` frays the hem."""
    def ring(row, shrink=1.0, lift=0.0, tear=0.0):
        z, inner, outer, front, back, depth = row
        centre, half = (inner + outer) / 2, (outer - inner) / 2
        points = []
        for column, (degrees, folded) in enumerate(pleats):
            s, c = math.sin(math.radians(degrees)), math.cos(math.radians(degrees))
            reach = shrink * (1 - depth * folded)
            x = half * math.copysign(abs(s) ** (2 / square), s)
            y = -(front if c > 0 else back) * math.copysign(abs(c) ** (2 / square), c)
            x, y = centre + x * reach, y * reach
            if z > 0.9:  # both legs together stay within the round waist
                out = ((abs(x) / outer) ** 2.4 + (abs(y) / (front if c > 0 else back)) ** 2.4) ** (1 / 2.4)
                x, y = x / max(1, out), y / max(1, out)
            points.append(Vector((x, 0.004 + y, z + lift + tear * (0, 0.9, 0.2, 1, 0.4)[column % 5])))
        return points

    rings = [ring(row) for row in rows[:-1]] + [ring(rows[-1], tear=torn), ring(rows[-1], 0.93, tear=torn), ring(rows[-1], 0.80, 0.10)]
    folds = {i for i, (_, folded) in enumerate(pleats) if pleats[(i + 1) % len(pleats)][1] and not folded}
    last = len(rows) - 1
    return loft(rings, lambda r, c: inside if r >= last else fold if c in folds and r else paint, bones)


def back_board(paint, low=0.985, high=1.115, wide=0.115, narrow=0.075, depth=0.140):
    """The stiff board at the back of pleated trousers."""
    def ring(z, half, out):
        return [Vector(p) for p in ((half, depth - 0.022, z), (half * 0.5, depth + out, z), (0, depth + out + 0.003, z), (-half * 0.5, depth + out, z),
                                    (-half, depth - 0.022, z), (0, depth - 0.025, z))]
    return loft([ring(low, wide, 0.004), ring(high, narrow, -0.004)], paint, "Hips")


def bow(paint, z=0.985, depth=0.130, x=0.0, size=1.0, bones="Hips"):
    """A flat knot before the belly with two hanging ends."""
    y = -depth
    pieces = [loft([section((x + dx * size, y - d * size, z), (0, 1, 0), (0, 0, 1), 0.010 * size, high * size, 6) for dx, d, high in
                    ((-0.060, 0, 0.010), (-0.045, 0.008, 0.018), (-0.014, 0.010, 0.010), (0.014, 0.010, 0.010), (0.045, 0.008, 0.018), (0.060, 0, 0.010))],
                   paint, bones, 0.7),
              loft([section((x, y - 0.012 * size, z + d * size), (1, 0, 0), (0, 1, 0), 0.015 * size, 0.012 * size, 6) for d in (-0.016, 0.016)], paint, bones, 0.7)]
    for side, length in ((-1, 0.15), (1, 0.12)):
        pieces.append(loft([section((x + side * out * size, y - d * size, z - down * length * size), (1, 0, 0), (0, 1, 0), half * size, 0.005 * size, 4) for out, d, down, half in
                            ((0.006, 0.004, 0.05, 0.010), (0.018, 0.012, 0.5, 0.013), (0.026, 0.014, 1, 0.015))], paint, bones, 0.7))
    return pieces


def seat(paint, drop=0.0):
    """What shows between the trouser legs when they part."""
    return loft([oval((0, 0.004, z - drop), width, front, back, 12, 2.6) for z, width, front, back in
                 ((0.815, 0.035, 0.050, 0.060), (0.860, 0.090, 0.092, 0.104), (0.930, 0.135, 0.113, 0.124), (1.030, 0.138, 0.108, 0.112))], paint, "Hips")


# --- Sheaths ------------------------------------------------------------------------------------------------

def bend(along_blade, amount=0.075):
    """How far a curved blade leaves the hilt's line towards its back."""
    return amount * max(0.0, along_blade - 0.08) ** 2


def sheathed(z, back=0.0, side=0.0, frame=skeleton.SHEATHED):
    """A point of the sheathed weapon's own space, in rest pose."""
    at, tip, edge = (Vector(frame[key]) for key in ("at", "tip", "edge"))
    return at + tip * z - edge * back + tip.cross(edge) * side


def sheath(paint, fitting="ochre", cord="vermilion", length=0.76, shift=(0, 0, 0), start=0.082, half=0.021, thick=0.0135):
    """A lacquered sheath with its cord, on the bone that swings with it."""
    tip, edge = Vector(skeleton.SHEATHED["tip"]), Vector(skeleton.SHEATHED["edge"])
    shift = Vector(shift)
    stops = (0, 0.025, 0.026, 0.2, 0.4, 0.6, 0.8, 0.93, 0.931, 1)
    rings = []
    for i, part in enumerate(stops):
        z = start + length * part
        grow = 1.14 if i in (0, 1, 8) else 1.0
        rings.append(section(sheathed(z, bend(z)) + shift, edge, tip.cross(edge), half * grow * (0.8 if i == 9 else 1), thick * grow * (0.8 if i == 9 else 1), 8, 2.4))
    pieces = [loft(rings, lambda r, c: fitting if r in (0, 1, 7, 8) else paint, "Sheath")]
    if cord:
        z = start + 0.12
        ring = [section(sheathed(z + d, bend(z)) + shift, edge, tip.cross(edge), half + o, thick + o, 8, 2.4)
                for d, o in ((-0.012, -0.002), (-0.010, 0.005), (0.010, 0.005), (0.012, -0.002))]
        pieces.append(loft(ring, cord, "Sheath", 0.6, (False, False)))
        hang = [sheathed(z, bend(z), 0.016) + shift + Vector(d) for d in ((0, 0, 0), (0.012, 0.004, -0.05), (0.010, 0.012, -0.13), (0.014, 0.010, -0.20))]
        pieces.append(tube(hang, [0.006, 0.006, 0.007, 0.010], cord, "Sheath", 5, 0.6))
    return pieces
