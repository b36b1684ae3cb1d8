"""The one skeleton that all figures share, in rest pose.

Metres; x to the figure's own left, z up, the figure looks along -y, as Blender's front view shows it.
Arms lie level with the elbows pointing down; bone roll stays 0 everywhere.
Each entry: name -> (parent, head, tail). The names are what scenes, clips and code look for.
"""

PREFIX = "mixamorig:"


def _sided(side, parent, sign, bones):
    """Mirrors the left-hand entries to one side."""
    flip = lambda p: (p[0] * sign, p[1], p[2])
    named = lambda name: name if name in ("Spine2", "Hips") else side + name
    return {side + name: (named(up), flip(head), flip(tail)) for name, up, head, tail in bones}


_ARM = [
    ("Shoulder", "Spine2", (0.03, 0.01, 1.42), (0.17, 0.02, 1.41)),
    ("Arm", "Shoulder", (0.17, 0.02, 1.41), (0.44, 0.02, 1.41)),
    ("ForeArm", "Arm", (0.44, 0.02, 1.41), (0.69, 0.02, 1.41)),
    ("Hand", "ForeArm", (0.69, 0.02, 1.41), (0.78, 0.02, 1.41)),
    # Cloth: hangs from the forearm and is swung as a pendulum.
    ("Sleeve", "ForeArm", (0.56, 0.02, 1.37), (0.56, 0.02, 1.10)),
]
_LEG = [
    ("UpLeg", "Hips", (0.09, 0.00, 0.91), (0.095, -0.01, 0.49)),
    ("Leg", "UpLeg", (0.095, -0.01, 0.49), (0.10, 0.01, 0.09)),
    ("Foot", "Leg", (0.10, 0.01, 0.09), (0.10, -0.13, 0.02)),
    ("ToeBase", "Foot", (0.10, -0.13, 0.02), (0.10, -0.20, 0.02)),
    # Cloth: the wide trouser leg's hem, swung as a pendulum from the shin.
    ("Hem", "Leg", (0.10, 0.01, 0.40), (0.10, 0.01, 0.12)),
]

BONES = {
    "Hips": (None, (0, 0, 0.95), (0, 0, 1.05)),
    "Spine": ("Hips", (0, 0, 1.05), (0, 0.01, 1.17)),
    "Spine1": ("Spine", (0, 0.01, 1.17), (0, 0.015, 1.29)),
    "Spine2": ("Spine1", (0, 0.015, 1.29), (0, 0.02, 1.46)),
    "Neck": ("Spine2", (0, 0.02, 1.46), (0, 0.0, 1.54)),
    "Head": ("Neck", (0, 0.0, 1.54), (0, 0.0, 1.74)),
    "Hair": ("Head", (0, 0.08, 1.68), (0, 0.16, 1.60)),
    **_sided("Left", "Spine2", 1, _ARM),
    **_sided("Right", "Spine2", -1, _ARM),
    **_sided("Left", "Hips", 1, _LEG),
    **_sided("Right", "Hips", -1, _LEG),
    # The sheath hangs at the left hip and swings a little.
    "Sheath": ("Hips", (0.15, -0.10, 0.98), (0.20, 0.30, 0.88)),
}


# How a hand holds: in rest pose the palms face forward (-y) with the thumbs up, each fist closed round a hilt.
# "at" is the middle of the fist, "tip" the way to the weapon's tip, "edge" the way its cutting edge looks.
# A weapon is modelled upright with its origin at "at": tip along +z, edge along -y; it hangs on the hand's bone.
# The hilt lies obliquely in the fist, 55 degrees from the fingers, so that the blade nearly prolongs the forearm.
GRIP = {"bone": "RightHand", "at": (-0.765, -0.008, 1.41), "tip": (-0.574, 0.0, 0.819), "edge": (-0.819, 0.0, -0.574)}
GRIP_LEFT = {"bone": "LeftHand", "at": (0.765, -0.008, 1.41), "tip": (0.574, 0.0, 0.819), "edge": (0.819, 0.0, -0.574)}

# The sheathed blade runs along the bone "Sheath", edge up: its origin (the right fist) then lies here, 0.08 before the mouth.
SHEATHED = {"bone": "Sheath", "at": (0.14, -0.18, 0.998), "tip": (0.120, 0.963, -0.241), "edge": (0.030, 0.239, 0.971)}
