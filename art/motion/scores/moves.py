"""Rolling, stepping aside, stumbling, kicking, throwing and the sword lock."""

import math

from clip import at, clip, pose
from poses import ARMED, MIDDLE

# A roll over the right shoulder and back onto the feet. Knees and hands stay close while the body turns.
BALL = dict(ride=1, tuck=1, hold=0, look=(0, 50), right_foot=(-0.12, 0.30, 0.44), left_foot=(0.12, 0.24, 0.40), right_step=(-6, 30), left_step=(6, 30),
            grip=(-0.26, 0.36, 1.08), blade=(-0.95, 0.30, 0), left=(0.20, 0.38, 1.06))
clip("Roll", MIDDLE,
     at(0.12, hips=(0, 0.12, -0.40), turn=8, lean=50, chest=(-6, 40, 0), look=(0, 40), hold=0, grip=(-0.28, 0.44, 0.90), blade=(-0.7, 0.6, 0.3),
        left=(0.18, 0.46, 0.72), ride=0.2),
     at(0.24, BALL, hips=(0, 0.08, -0.34), turn=0, lean=125, chest=(-4, 55, 0)),
     at(0.38, hips=(0, 0.0, -0.66), lean=225, chest=(0, 60, 0)),
     at(0.50, hips=(0, -0.02, -0.68), lean=300, chest=(0, 56, 0)),
     at(0.62, hips=(0, 0.04, -0.48), lean=368, chest=(0, 30, 0), ride=0.1, tuck=0, look=(0, 10), right_foot=(-0.13, 0.34, 0), right_step=(-4, 0),
        left_foot=(0.15, -0.16, 0), left_step=(24, 30), grip=(-0.16, 0.42, 0.95), blade=(-0.1, 0.95, 0.1), left=(0.10, 0.36, 0.92)),
     at(0.83, MIDDLE, lean=364), ahead=0, stance="StanceMiddle", events=[(0.02, "AttackSoundOn", "Dodge")])


def leap(name, ready, side, ahead, **facts):
    """Adds a side step: the far leg pushes off, the body leaps low, and the knees absorb the landing. The arms stay in the
    stance `ready`. The clip stays on the spot; the game moves the figure.
    """
    (right, right_roll), (left, left_roll), lean = ready["right_step"], ready["left_step"], ready["lean"]

    def hips(far, up):
        return tuple(a + b for a, b in zip(ready["hips"], (side * far, ahead * far, up)))

    def feet(far, up=0.0, closer=0.0):
        return {foot: (x + side * far, y + ahead * far - math.copysign(closer, y), up) for foot in ("right_foot", "left_foot") for x, y, _ in [ready[foot]]}
    clip(name, ready,
         at(0.07, hips=hips(0.04, -0.125), tilt=side * 11, lean=lean + ahead * 8),
         at(0.15, feet(-0.16), hips=hips(0, 0.035), tilt=side * 17, lean=lean + ahead * 13, right_step=(right, 26), left_step=(left, 30)),
         at(0.24, feet(0.08 if ahead else 0, up=0.15, closer=0.02), hips=hips(0, 0.095)),
         at(0.33, feet(0.05), hips=hips(-0.05, -0.145), tilt=-side * 6, lean=lean - ahead * 4, right_step=(right, right_roll * 1.25), left_step=(left, left_roll * 1.25)),
         at(0.5, ready), ahead=0, way=[-side, ahead], events=[(0.05, "AttackSoundOn", "SideStep")], **facts)


for name, side, ahead in ("Left", 1, 0), ("Right", -1, 0), ("Forward", 0, 1), ("Back", 0, -1):
    leap("SideStep" + name, MIDDLE, side, ahead, stance="StanceMiddle")
# Opponents only leap forwards and back. Those with a long weapon do so in their own stance: on its way to the stance for a sword, the
# weapon would swing at the player's head.
for weapon in "Spear", "Great":
    stance, _, facts = ARMED[weapon]
    for name, ahead in ("Forward", 1), ("Back", -1):
        leap(f"{weapon}SideStep{name}", stance, 0, ahead, **facts, stance=weapon + "Stance")

# Out of breath: the fighter takes only half a step, and his knees give way.
clip("Stumble", MIDDLE,
     at(0.10, hips=(0.01, 0.04, -0.18), lean=12, right_foot=(-0.18, 0.46, 0)),
     at(0.24, hips=(0.01, 0.10, -0.36), lean=30, chest=(-4, 22, 0), look=(0, 16), grip=(-0.06, 0.40, 0.98), blade=(-0.25, 0.86, -0.44), left_step=(28, 30)),
     at(0.46, hips=(0.01, 0.08, -0.33), lean=27, chest=(-4, 18, 0)),
     at(0.78, MIDDLE), ahead=0, stance="StanceMiddle", events=[(0.05, "AttackSoundOn", "Cloth"), (0.22, "AttackSoundOn", "Cloth")])


def hop(time, seconds=0.22):
    """Returns how high a hop has lifted the foot, from 0 to 1. It leaves the ground quickly, since the game moves the figure
    fastest at the beginning.
    """
    return math.sin(math.pi * min(1, time / seconds) ** 0.7)


# The rear leg kicks forward while the fighter hops on the other one, and the blade moves aside to make room for it.
clip("Kick", MIDDLE,
     at(0.14, hips=(-0.05, 0.06, -0.10), turn=4, lean=-2, chest=(-16, 2, 0), grip=(-0.20, 0.28, 1.12), blade=(-0.35, 0.45, 0.82),
        left_foot=(0.08, 0.12, 0.42), left_step=(4, 10)),
     # On a straight line to its target, the foot would pass so close to the hip that the knee would jump.
     at(0.20, left_foot=(0.05, 0.65, 0.54), left_step=(2, -40)),
     at(0.25, hips=(-0.05, 0.16, -0.09), turn=-20, lean=-16, chest=(-8, -2, 0), left_foot=(0.02, 0.98, 0.84), left_step=(0, -60)),
     at(0.32, left_foot=(0.02, 0.97, 0.83)),
     at(0.44, hips=(-0.04, 0.08, -0.10), turn=2, lean=-4, left_foot=(0.08, 0.16, 0.40), left_step=(6, 0)),
     at(0.60, hips=(0.0, 0.02, -0.17), left_foot=(0.15, -0.20, 0), left_step=(28, 8)),
     at(0.77, MIDDLE), ahead=0.5, moves=dict(right_foot=lambda time: (-0.13, 0.40, 0.10 * hop(time)), right_step=lambda time: (-4, 14 * hop(time))),
     stance="StanceMiddle", hits=[0.22, 0.32], events=[(0.2, "AttackSoundOn", "Kick")])

# The left hand takes something small from the sash and throws it. The sword is held low and out of the way.
ASIDE = dict(hold=0, grip=(-0.34, 0.12, 0.92), blade=(-0.34, 0.62, -0.70), edge=(-0.3, -0.5, -0.8))
clip("Throws", MIDDLE,
     at(0.16, ASIDE, hips=(0.01, 0.0, -0.15), turn=22, chest=(-2, 6, 0), look=(0, 6), left=(0.17, 0.19, 0.98)),
     at(0.36, hips=(0.01, -0.05, -0.15), turn=40, lean=-6, chest=(24, -8, 0), look=(-30, 0), left=(0.42, -0.12, 1.62), flare=(10, 30)),
     at(0.50, hips=(0.0, 0.09, -0.16), turn=12, lean=8, chest=(-18, 4, 0), look=(0, 0), left=(0.16, 0.56, 1.68)),
     at(0.62, hips=(0.0, 0.12, -0.19), turn=2, lean=14, chest=(-26, 10, 0), left=(0.02, 0.58, 1.16), flare=(0, 0)),
     at(0.80, hips=(0.0, 0.10, -0.18), left=(0.06, 0.48, 1.02)),
     at(1.10, MIDDLE, edge=None), ahead=0, stance="StanceMiddle",
     # The thrown thing leaves the hand when a blade would begin to hurt.
     events=[(0.10, "AttackSoundOn", "Cloth"), (0.42, "AttackSoundOn", "Cloth"), (0.50, "AttackFlagOn"), (0.53, "AttackFlagOff")])

# The sword lock: the fighters face each other at a distance of one metre, and one pushes while the other gives way. The
# game keeps all hands at the same place. It is so high that the player can see the blades cross above their heads.
LOCKED = pose(MIDDLE, hips=(0.0, 0.04, -0.20), turn=10, lean=12, chest=(-6, 2, 0), look=(0, 2), flare=(14, 14),
              grip=(0.04, 0.46, 1.72), blade=(-0.48, -0.20, 0.86), edge=(0.9, 0.4, 0.5))
PUSH = dict(hips=(0.0, 0.09, -0.22), lean=16, grip=(0.04, 0.51, 1.74))
YIELD = dict(hips=(0.0, -0.02, -0.23), lean=6, grip=(0.04, 0.41, 1.70))
clip("Tsubaseri", LOCKED, at(0.35, PUSH), at(0.5, hips=(0.01, 0.085, -0.225)), at(0.85, YIELD), at(1.0, hips=(-0.01, -0.015, -0.225)), at(1.3, LOCKED), loop=True, apart=1.0)
OTHER = pose(LOCKED, grip=(-0.04, 0.56, 1.72))
clip("TsubaseriOther", OTHER, at(0.35, YIELD, grip=(-0.04, 0.51, 1.74)), at(0.5, hips=(0.01, -0.015, -0.225)), at(0.85, PUSH, grip=(-0.04, 0.61, 1.70)),
     at(1.0, hips=(-0.01, 0.085, -0.225)), at(1.3, OTHER), loop=True, apart=1.0)
