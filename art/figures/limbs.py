"""Arms and legs. They are modelled for the left side; figures mirror them."""

from mathutils import Vector

import skeleton
from shapes import along, loft, oval, section, tube
from surface import Surface

GRIP = Vector(skeleton.GRIP_LEFT["at"])
TIP = Vector(skeleton.GRIP_LEFT["tip"])
EDGE = Vector(skeleton.GRIP_LEFT["edge"])  # points towards the knuckles of the fist
PALM = Vector((0, -1, 0))
SIDE, BACK, UP = Vector((1, 0, 0)), Vector((0, 1, 0)), Vector((0, 0, 1))


def hand(skin="skin", size=1.0):
    """Returns a fist closed round a hilt."""
    def at(tip, edge, palm):
        return GRIP + (TIP * tip + EDGE * edge + PALM * palm) * size

    def finger(path, radii):
        return tube(path, [radius * size for radius in radii], skin, "LeftHand", 5, 0.5, up=TIP)

    pieces = [loft([
        section((0.676, 0.020, 1.410), BACK, UP, 0.021 * size, 0.028 * size),
        section((0.712, 0.019, 1.412), BACK, Vector((-0.2, 0, 1)).normalized(), 0.019 * size, 0.037 * size),
        section(at(0, -0.016, -0.024), BACK, TIP, 0.014 * size, 0.043 * size),
        section(at(0, 0.012, -0.028), BACK, TIP, 0.010 * size, 0.042 * size),
    ], skin, along("x", (0.675, "LeftForeArm"), (0.700, "LeftHand")), line=0.7)]
    curl = ((0.004, -0.029), (0.024, -0.024), (0.033, -0.002), (0.024, 0.021), (0.002, 0.027), (-0.012, 0.020))
    for place, length in ((0.032, 1.0), (0.011, 1.05), (-0.010, 1.0), (-0.030, 0.92)):
        pieces.append(finger([at(place, edge * length, palm) for edge, palm in curl], (0.011, 0.0125, 0.0115, 0.011, 0.0105, 0.007)))
    thumb = [at(0.030, -0.040, -0.012), at(0.038, -0.032, 0.014), at(0.038, -0.010, 0.030), at(0.032, 0.012, 0.034)]
    pieces.append(finger(thumb, (0.015, 0.0145, 0.0125, 0.008)))
    return pieces


def forearm(skin="skin", guard="indigo", thick=1.0, start=0.54):
    """Returns a forearm up to the wrist, with a guard round its outer part. It begins at x = `start`: inside a sleeve, or
    at 0.42 for the elbow of a bare arm.
    """
    rows = ((0.42, 0.041), (0.45, 0.043), (0.50, 0.043), (0.54, 0.041), (0.575, 0.037), (0.58, 0.040), (0.64, 0.033), (0.692, 0.028))
    shown = [(x, radius * thick) for x, radius in rows if x >= start]
    return loft([section((x, 0.02, 1.41), BACK, UP, radius, radius, 8, 2) for x, radius in shown],
                lambda r, c: guard if shown[r][0] >= 0.575 else skin, along("x", (0.40, "LeftArm"), (0.48, "LeftForeArm")))


def upper_arm(skin, thick=1.0):
    """Returns an upper arm, from the shoulder to the elbow, for a figure without wide sleeves."""
    rows = ((0.110, 0.036), (0.135, 0.054), (0.175, 0.064), (0.240, 0.062), (0.320, 0.054), (0.400, 0.046), (0.450, 0.044), (0.480, 0.038))
    return loft([section((x, 0.02, 1.41 - 0.004 * thick), BACK, UP, radius * thick, radius * thick, 10, 2.1) for x, radius in rows], skin,
                along("x", (0.105, "LeftShoulder"), (0.205, "LeftArm"), (0.40, "LeftArm"), (0.48, "LeftForeArm")))


def shin(paint, ties, thick=1.0):
    """Returns a lower leg in a gaiter, from the knee to the ankle."""
    rows = ((0.500, 0.056, 0.054), (0.440, 0.058, 0.064), (0.425, 0.058, 0.066), (0.350, 0.054, 0.068), (0.240, 0.046, 0.052),
            (0.225, 0.045, 0.050), (0.130, 0.039, 0.041), (0.060, 0.038, 0.040))
    return loft([oval((0.098, 0.004, z), wide * thick, wide * thick, back * thick, 10, 2.2) for z, wide, back in rows],
                lambda r, c: ties if r in (1, 4) else paint,
                along("z", (0.07, "LeftFoot"), (0.13, "LeftLeg"), (0.45, "LeftLeg"), (0.53, "LeftUpLeg")))


def foot(sock="white", sole="straw", strap="vermilion", high=0.32):
    """Returns a foot in a sock and a sandal. The ankle goes up to the height `high`, where the hem or the gaiter covers it."""
    toes = along("y", (-0.165, "LeftToeBase"), (-0.115, "LeftFoot"))
    # y, half width, height, shift towards the big toe
    rows = ((0.058, 0.020, 0.045, 0), (0.050, 0.033, 0.075, 0), (0.010, 0.036, 0.095, 0), (-0.040, 0.038, 0.082, 0),
            (-0.090, 0.044, 0.060, 0.002), (-0.135, 0.047, 0.045, 0.003), (-0.175, 0.042, 0.036, 0.006), (-0.200, 0.028, 0.026, 0.010))
    socked = loft([section((0.10 - lean, y, 0.018 + tall / 2), SIDE, UP, half, tall / 2, 8, 2.6) for y, half, tall, lean in rows], sock, toes)
    ankle = loft([oval((0.10, 0.01, z), radius, radius, radius * 1.1, 8, 2)
                  for z, radius in ((0.06, 0.036), (0.12, 0.037), (0.20, 0.044), (0.32, 0.052)) if z <= high],
                 sock, along("z", (0.07, "LeftFoot"), (0.13, "LeftLeg")), line=0.8)
    outline = ((0.070, 0.026), (0.045, 0.044), (-0.040, 0.044), (-0.130, 0.055), (-0.190, 0.046), (-0.222, 0.022))
    sandal = loft([section((0.098, y, 0.010), SIDE, UP, half, 0.010, 8, 5) for y, half in outline], sole, toes)
    drawn = Surface(socked)
    straps = [drawn.band([(0.088, -0.176, 0.06), (0.092 + side * 0.018, -0.140, 0.08), (0.10 + side * 0.040, -0.085, 0.07),
                          (0.10 + side * 0.046, -0.050, 0.035)], 0.012, strap, 0.005, 0.4) for side in (1, -1)]
    return [ankle, socked, sandal, *straps]
