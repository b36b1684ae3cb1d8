"""The skeleton that all figures share, in its rest pose.

Units are metres. The x axis points to the figure's own left and the z axis up. The figure looks along -y, towards the
viewer of Blender's front view. The arms are stretched out sideways with the elbows pointing down, and the roll of every
bone is 0.

Each entry is name -> (parent, head, tail). Scenes, clips and code refer to the bones by these names.
"""

PREFIX = "mixamorig:"


def _sided(side, sign, bones):
    """Returns the bones for one side of the body. `sign` is 1 for the left side, -1 to mirror them to the right."""
    flip = lambda p: (p[0] * sign, p[1], p[2])
    named = lambda name: name if name in ("Spine2", "Hips") else side + name
    return {side + name: (named(up), flip(head), flip(tail)) for name, up, head, tail in bones}


_ARM = [
    ("Shoulder", "Spine2", (0.03, 0.01, 1.42), (0.17, 0.02, 1.41)),
    ("Arm", "Shoulder", (0.17, 0.02, 1.41), (0.44, 0.02, 1.41)),
    ("ForeArm", "Arm", (0.44, 0.02, 1.41), (0.69, 0.02, 1.41)),
    ("Hand", "ForeArm", (0.69, 0.02, 1.41), (0.78, 0.02, 1.41)),
    # The lower part of the sleeve. It hangs from the forearm and swings like a pendulum.
    ("Sleeve", "ForeArm", (0.56, 0.02, 1.37), (0.56, 0.02, 1.10)),
]
_LEG = [
    ("UpLeg", "Hips", (0.09, 0.00, 0.91), (0.095, -0.01, 0.49)),
    ("Leg", "UpLeg", (0.095, -0.01, 0.49), (0.10, 0.01, 0.09)),
    ("Foot", "Leg", (0.10, 0.01, 0.09), (0.10, -0.13, 0.02)),
    ("ToeBase", "Foot", (0.10, -0.13, 0.02), (0.10, -0.20, 0.02)),
    # The hem of the wide trouser leg. It hangs from the shin and swings like a pendulum.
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
    # From the middle of a hat's brim to its top.
    "Hat": ("Head", (0, 0.006, 1.688), (0, 0.006, 1.877)),
    **_sided("Left", 1, _ARM),
    **_sided("Right", -1, _ARM),
    **_sided("Left", 1, _LEG),
    **_sided("Right", -1, _LEG),
    # The sheath hangs at the left hip and swings a little.
    "Sheath": ("Hips", (0.15, -0.10, 0.98), (0.20, 0.30, 0.88)),
}


# How a hand holds a weapon. In the rest pose, the palms face forward (-y) with the thumbs up, and each fist is closed
# round a hilt. "at" is the middle of the fist, "tip" the direction of the weapon's tip, and "edge" the direction in
# which its cutting edge points. Weapons are modelled upright, with the tip along +z, the edge along -y and the origin
# at "at", and are attached to the bone of the hand. The hilt lies in the fist at 55 degrees to the fingers, so that the
# blade almost continues the line of the forearm.
GRIP = {"bone": "RightHand", "at": (-0.765, -0.008, 1.41), "tip": (-0.574, 0.0, 0.819), "edge": (-0.819, 0.0, -0.574)}
GRIP_LEFT = {"bone": "LeftHand", "at": (0.765, -0.008, 1.41), "tip": (0.574, 0.0, 0.819), "edge": (0.819, 0.0, -0.574)}

# Where a sheathed sword lies: along the bone "Sheath", with its edge up. "at" is the sword's origin, the place for the
# right fist, 0.08 m in front of the sheath's mouth.
SHEATHED = {"bone": "Sheath", "at": (0.14, -0.18, 0.998), "tip": (0.120, 0.963, -0.241), "edge": (0.030, 0.239, 0.971)}
