"""The stances with which clips begin and end. Those with a drawn sword share the position of the legs, so that they blend."""

from clip import pose
from rest import HEAD, Vector, skeleton, turned

# Right foot in front, left heel slightly raised, pelvis low between them, blade on the middle line.
MIDDLE = pose(
    hips=(0.01, 0.02, -0.135), turn=18, lean=4, chest=(-8, 2, 0), look=(0, 2),
    right_foot=(-0.13, 0.40, 0), right_step=(-4, 0), left_foot=(0.15, -0.20, 0), left_step=(28, 8),
    grip=(-0.015, 0.40, 1.05), blade=(0.01, 0.90, 0.44), hold=1)

HIGH = pose(MIDDLE, hips=(0.01, 0.0, -0.12), turn=16, lean=0, chest=(-6, -4, 0),
            grip=(-0.02, 0.17, 1.80), blade=(-0.10, -0.62, 0.78), flare=(35, 35))
LOW = pose(MIDDLE, hips=(0.01, 0.02, -0.155), lean=7, chest=(-8, 5, 0),
           grip=(-0.01, 0.34, 0.93), blade=(0.03, 0.86, -0.50))
# Blade upright, beside the right shoulder.
RIGHT = pose(MIDDLE, turn=12, chest=(-20, 0, -1),
             grip=(-0.21, 0.22, 1.36), blade=(-0.16, -0.28, 0.95), edge=(0.05, 1, 0.25), flare=(22, 0))
LEFT = pose(MIDDLE, turn=24, chest=(14, 1, 1),
            grip=(0.16, 0.26, 1.36), blade=(0.22, -0.26, 0.94), edge=(-0.05, 1, 0.25), flare=(10, 20))

# The sword is carried in one hand beside the leg, with its point down and outwards.
CARRIED = pose(hips=(0, 0, -0.02), turn=6, chest=(-4, 1, 0), right_foot=(-0.12, 0.17, 0), left_foot=(0.11, 0.07, 0),
               right_step=(-12, 0), left_step=(14, 0),
               grip=(-0.245, 0.07, 0.83), blade=(-0.20, 0.74, -0.64), left=(0.225, 0.06, 0.80))

# The blade is held across, high in front of the face, where it stops every cut.
GUARD = pose(MIDDLE, hips=(0.01, -0.02, -0.17), lean=2, chest=(-4, -2, 0),
             grip=(0.17, 0.36, 1.50), blade=(-0.95, 0.16, 0.16), edge=(0, 0.6, 1), flare=(16, 10))
# The point sinks to the ground, and the arms leave the chest open to a blow.
OPENED = pose(MIDDLE, hips=(0.01, 0.0, -0.11), lean=-3, chest=(2, -9, 0), look=(0, -4), hold=0,
              grip=(-0.36, 0.16, 0.88), blade=(-0.34, 0.58, -0.74), edge=(-0.3, -0.5, -0.8), left=(0.38, 0.10, 0.92))


def sheathed(hips=(0, 0, 0), turn=0, lean=0, tilt=0, drawn=0.0):
    """Returns the pose of a body whose sword is in its sheath, or has been drawn out by `drawn` metres."""
    body, pelvis = turned(turn, lean, tilt), HEAD["Hips"]
    tip, edge = Vector(skeleton.SHEATHED["tip"]), Vector(skeleton.SHEATHED["edge"])
    grip = pelvis + body @ (Vector(skeleton.SHEATHED["at"]) - tip * drawn - pelvis)
    score = lambda v: (v.x, -v.y, v.z)
    return dict(hips=hips, turn=turn, lean=lean, tilt=tilt, grip=score(grip), blade=score(body @ tip), edge=score(body @ edge))


# Low over the front knee, the right hand on the hilt, the left hand at the mouth of the sheath.
DRAWING = pose(MIDDLE, sheathed(hips=(0.02, 0.07, -0.24), turn=26, lean=18), chest=(-2, 14, 0), look=(0, 4), hold=0,
               right_foot=(-0.13, 0.46, 0), left_foot=(0.15, -0.22, 0), left=(0.20, 0.13, 0.97), flare=(45, 0))

# Face down, with the arms beside the head. Hands and feet turn with the body.
DEAD = pose(hips=(0, 0.10, -0.815), turn=8, lean=88, chest=(8, 2, 0), look=(40, -8), ride=1, tuck=1, hold=0,
            right_foot=(-0.19, 0.06, -0.075), left_foot=(0.19, 0.05, -0.075), right_step=(-20, 55), left_step=(14, 50),
            grip=(-0.62, 0.10, 1.74), blade=(-0.10, 0.02, 1), edge=(-1, 0, -0.1), left=(0.60, 0.11, 1.26), flare=(0, 0))
# Lying on the back.
FLAT = pose(hips=(0, 0, -0.83), lean=-88, chest=(0, 4, 0), look=(0, 14), ride=1, tuck=1, hold=0,
            right_foot=(-0.17, 0.10, 0.10), left_foot=(0.16, 0.12, 0.22), right_step=(-18, 20), left_step=(14, 10),
            grip=(-0.58, 0.07, 1.22), blade=(-0.62, 0.0, -0.78), edge=(-0.8, 0, 0.5), left=(0.60, 0.05, 1.30), flare=(20, 20))
# Dead on the back: legs, hands and blade lie on the ground.
LIMP = pose(FLAT, chest=(0, 0, 0), look=(34, -4), right_foot=(-0.22, 0.06, 0.0), left_foot=(0.15, 0.07, 0.05), right_step=(-34, 10), left_step=(30, 10),
            grip=(-0.60, 0.03, 1.24), left=(0.62, 0.02, 1.22), flare=(0, 0))

# Spear: left foot and left hand in front. The right hand thrusts from the hip.
SPEAR = pose(hips=(0.0, 0.04, -0.18), turn=-34, lean=5, chest=(-8, 2, 0), look=(0, 2), hold=1, reach=0.52,
             left_foot=(0.12, 0.46, 0), left_step=(4, 0), right_foot=(-0.15, -0.22, 0), right_step=(-46, 6),
             grip=(-0.24, -0.02, 1.04), blade=(0.30, 0.94, 0.06), edge=(0, 0, -1))
GUARD_SPEAR = pose(SPEAR, hips=(0.0, 0.03, -0.19), lean=3, chest=(-12, 0, 0), grip=(-0.28, 0.24, 1.32), blade=(0.95, 0.20, 0.14), edge=(0, 0.6, 1))
# If an open fighter held a long weapon like a sword, half a metre of it would be in the ground. Spear and great sword
# are therefore held far out to the side.
OPENED_SPEAR = pose(SPEAR, hips=(0.0, 0.0, -0.15), lean=-2, chest=(4, -8, 0), look=(0, -4), hold=0, reach=0,
                    grip=(-0.36, 0.10, 1.12), blade=(-0.84, -0.10, -0.50), edge=(0, 1, 0), left=(0.36, 0.14, 0.92))
# Great sword: it rests behind the right shoulder. It is so heavy that each blow swings the man along.
GREAT = pose(MIDDLE, hips=(-0.02, 0.0, -0.19), turn=6, lean=6, chest=(-26, 2, -3), reach=-0.24, right_foot=(-0.20, 0.34, 0), left_foot=(0.20, -0.20, 0),
             grip=(-0.20, 0.24, 1.30), blade=(-0.42, -0.62, 0.66), edge=(-0.1, 0.8, 0.6), flare=(24, 4))
OPENED_GREAT = pose(GREAT, hips=(0.0, 0.0, -0.15), lean=-2, chest=(2, -9, 0), look=(0, -4), hold=0, reach=0,
                    grip=(-0.42, 0.04, 1.02), blade=(-0.62, -0.52, -0.58), edge=(-0.4, 0.1, -0.9), left=(0.38, 0.10, 0.92), flare=(0, 0))
# Two short blades: a low and narrow stance, one blade in front, the other ready behind it.
TWIN = pose(MIDDLE, hips=(0.0, 0.03, -0.23), turn=20, lean=12, chest=(-14, 6, 0), hold=0, right_foot=(-0.12, 0.36, 0), left_foot=(0.14, -0.18, 0), left_step=(30, 24),
            grip=(-0.16, 0.44, 1.16), blade=(0.22, 0.80, 0.56), left=(0.26, 0.24, 1.08), left_blade=(-0.45, 0.72, 0.52))

# While running, the blade points backwards.
TRAILED = dict(grip=(-0.30, 0.02, 0.92), blade=(-0.30, -0.78, -0.28), edge=(-0.2, 0.2, -1))

# For each weapon: its stance, how it is carried outside a fight, and what the list of clips says about it.
CARRIED_SPEAR = pose(CARRIED, grip=(-0.27, 0.20, 1.02), blade=(-0.06, 0.10, 0.99), edge=(0, 1, 0))
CARRIED_GREAT = pose(CARRIED, grip=(-0.20, 0.22, 1.30), blade=(-0.12, -0.62, 0.78), edge=(-0.1, 0.8, 0.6))
CARRIED_TWIN = pose(CARRIED, left_blade=(0.15, 0.80, -0.58))
RUNNING = {"Spear": dict(blade=(-0.08, 0.50, 0.86)), "Great": {}}
ARMED = {
    "": (MIDDLE, CARRIED, {}),
    "Spear": (SPEAR, CARRIED_SPEAR, dict(weapon="spear")),
    "Great": (GREAT, CARRIED_GREAT, dict(weapon="great")),
    "Twin": (TWIN, CARRIED_TWIN, dict(weapon="short", leftWeapon="short")),
}
