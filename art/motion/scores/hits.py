"""Guarding, being hit, dying and getting up.

The side in a clip's name is the one from which the blow comes, as the struck figure sees it. `damagedAngle` is the
direction of the stroke as the attacker sees it, in degrees: 0 to the right, 90 up.
"""

import math

from clip import QUICK, at, clip, moment, pose
from cuts import ANGLES, MEETS
from poses import ARMED, CARRIED, DEAD, GUARD, GUARD_SPEAR, MIDDLE, OPENED, OPENED_GREAT, OPENED_SPEAR
from rest import Vector

clip("Guarded", GUARD,
     at(0.7, hips=(0.012, -0.02, -0.178), chest=(-4, -3.5, 0), grip=(0.17, 0.365, 1.515)),
     at(1.4, GUARD), loop=True)
clip("SpearGuarded", GUARD_SPEAR,
     at(0.7, hips=(0.002, 0.03, -0.198), chest=(-12, -1.5, 0), grip=(-0.28, 0.245, 1.335)),
     at(1.4, GUARD_SPEAR), loop=True, weapon="spear", stance="SpearStance")
clip("Opened", OPENED,
     at(0.9, chest=(2, -12, 0), grip=(-0.37, 0.16, 0.90), left=(0.39, 0.10, 0.94)),
     at(1.8, OPENED), loop=True)
for weapon, opened in ("Spear", OPENED_SPEAR), ("Great", OPENED_GREAT):
    (aside, ahead, up), (free, before, high) = opened["grip"], opened["left"]
    clip(weapon + "Opened", opened,
         at(0.9, chest=(2, -12, 0), grip=(aside - 0.01, ahead, up + 0.02), left=(free + 0.01, before, high + 0.02)),
         at(1.8, opened), loop=True, weapon=weapon.lower(), stance=weapon + "Stance")

# Blocking: the blade is where the other one arrives if both stand at the usual distance. It gives way and comes back.
# Only the upper body plays these clips, so the pelvis is that of the stance.
APART = 1.65                         # distance between the two, in metres
# For each stroke: the direction of the blocking blade, and how far from the fist the other blade hits it, in metres.
STANDS = {1: ((-1, 0.1, 0.1), 0.3), 2: ((-0.6, 0.15, 0.75), 0.2), 3: ((-0.1, 0.2, 1), 0.12), 4: ((-0.8, 0.15, -0.5), 0.3),
          5: ((-1, 0.1, -0.1), 0.3), 6: ((-0.7, 0.15, 0.6), 0.2), 7: ((0.05, 0.2, 1), 0.12), 8: ((0.45, 0.2, 0.85), 0.15)}
# The same for the shaft of a spear. It is hit between the hands, and its point stays on the left.
SHAFT = {1: (1, 0.1, 0.1), 2: (0.8, 0.1, -0.45), 3: (0.2, 0.1, 1), 4: (0.7, 0.1, 0.7), 5: (1, 0.1, 0.1), 6: (0.9, 0.1, -0.2), 7: (0.2, 0.1, 1), 8: (0.7, 0.1, 0.7)}
TALL = {"Great": 1.15}               # the larger a figure is, the less it has to move to reach the same place


def blocked(name, weapon, grip, blade, angle, **facts):
    stance, _, own = ARMED[weapon]
    way, guard = Vector((math.cos(math.radians(angle)), 0, math.sin(math.radians(angle)))), GUARD_SPEAR if weapon == "Spear" else GUARD
    grip, blade = Vector(grip) - Vector(stance["hips"]), Vector(blade).normalized()
    caught = dict(grip=tuple(grip), blade=tuple(blade), edge=tuple(Vector((0, 0.6, 0)) - way), flare=(10, 10), reach=max(stance["reach"], -0.15), chest=(50 * grip.x - 10, 3, 0))
    clip(name, pose(stance, caught), at(0.09, caught), at(0.15, grip=tuple(grip + way * 0.07 - Vector((0, 0.05, 0)))),
         at(0.30, dict(guard, **{part: stance[part] for part in ("hips", "turn", "lean", "hold", "left")})), at(0.47), ahead=0, **facts, damagedAngle=angle,
         stance="SpearGuarded" if weapon == "Spear" else "Guarded", events=[(0.0, "AttackSoundOn", "Guard")], **own)


for weapon in ARMED:
    for stroke, angle in ANGLES.items():
        other, (blade, met) = moment(f"Cut{stroke}", MEETS), (SHAFT[stroke], 0.26) if weapon == "Spear" else STANDS[stroke]
        side, ahead, up = Vector(other["grip"]) + Vector(other["hips"]) + Vector(other["blade"]) * 0.66
        blocked(f"{weapon}Blocked{stroke}", weapon, Vector((-side, APART - ahead, up)) / TALL.get(weapon, 1) - Vector(blade).normalized() * met, blade, angle, stroke=stroke)

# Other weapons arrive at other places. A thrust is knocked aside, a sweep is stopped with the point down, and short
# blades are stopped close to the body.
blocked("SpearCaught1", "", (-0.01, 0.34, 0.82), (-0.25, 0.75, 0.62), 0)
blocked("SpearCaught2", "", (0.26, 0.46, 1.06), (0.30, 0.35, -1), 180)
blocked("TwinCaught1", "", (0.19, 0.36, 1.14), (0.43, 0.65, 0.18), 225)


# How much the movements are exaggerated. The player sees a hit for only a quarter of a second, and from behind the
# attacker, so a realistic movement would hardly be visible.
BEND = {"chest": 1.7, "lean": 1.7, "tilt": 1.8, "hips": 1.5, "look": 1.2, "turn": 1.2}


def shaken(stance, struck):
    """Returns what a blow changes in a stance. `struck` says what it changes in the middle stance."""
    moved = {}
    for name, value in struck.items():
        part = 0.3 if name == "blade" and stance is not MIDDLE else BEND.get(name, 1)       # a long weapon swings less
        if isinstance(value, tuple):
            moved[name] = tuple(own + (now - middle) * part for own, now, middle in zip(stance[name], value, MIDDLE[name]))
        else:
            moved[name] = stance[name] + (value - MIDDLE[name]) * part
    if "grip" in moved and not stance["hold"]:
        moved["left"] = tuple(own + now - before for own, now, before in zip(stance["left"], moved["grip"], stance["grip"]))
    return moved


# Hits: the struck part of the body moves first, and the feet follow to catch the weight.
for side, angle, struck, caught in (
        ("Above", 270, dict(hips=(0.0, -0.02, -0.22), lean=14, chest=(-10, 26, 0), look=(0, 38), grip=(-0.04, 0.36, 0.90), blade=(0.1, 0.86, -0.5)),
         dict(hips=(0.0, -0.04, -0.25), lean=12, chest=(-10, 20, 0), look=(0, 22))),
        ("Left", 180, dict(hips=(-0.09, -0.05, -0.16), turn=2, tilt=-11, lean=-2, chest=(-30, 2, -20), look=(-34, 6), grip=(-0.20, 0.34, 1.08), blade=(-0.45, 0.82, 0.35)),
         dict(hips=(-0.11, -0.08, -0.22), turn=8, tilt=-8, chest=(-20, 8, -10), look=(-12, 6))),
        ("Right", 0, dict(hips=(0.10, -0.05, -0.16), turn=38, tilt=11, lean=-2, chest=(18, 2, 20), look=(36, 6), grip=(0.16, 0.34, 1.08), blade=(0.45, 0.82, 0.35)),
         dict(hips=(0.12, -0.08, -0.22), turn=32, tilt=8, chest=(8, 8, 10), look=(12, 6))),
        ("Below", 90, dict(hips=(0.01, -0.10, -0.12), lean=-10, chest=(-4, -24, 0), look=(0, -34), grip=(-0.04, 0.30, 1.22), blade=(0.05, 0.55, 0.83)),
         dict(hips=(0.01, -0.14, -0.19), lean=-4, chest=(-6, -10, 0), look=(0, -8)))):
    for weapon, (stance, _, facts) in ARMED.items():
        rear = min("left", "right", key=lambda foot: stance[foot + "_foot"][1])
        aside, behind, _ = stance[rear + "_foot"]
        back = lambda part, up=0.0: {rear + "_foot": (aside * (1 + 0.13 * part), behind - 0.30 * part, up)}
        # The clip begins with the body already bent, since the game freezes both fighters when a blow lands. Then the
        # rear foot jumps back and catches the weight.
        clip(f"{weapon}Hit{side}", pose(stance, shaken(stance, struck)), at(0.05), at(0.13, back(0.6, 0.07)), at(0.21, shaken(stance, caught), back(1)),
             at(0.40, back(1)), at(0.52, back(0.5, 0.04)), at(0.68, stance),
             ahead=0, rate=QUICK, damagedAngle=angle, stance=weapon + "Stance" if weapon else "StanceMiddle", **facts,
             events=[(0.0, "AttackSoundOn", "Damage")])

# Death: the blow has already bent the body. The knees give way, and the fighter falls on his face.
KNEELING = dict(hips=(0, 0.06, -0.42), turn=6, lean=6, right_foot=(-0.15, -0.34, 0), left_foot=(0.15, -0.34, 0), right_step=(-8, 62), left_step=(8, 62))
clip("Death", pose(MIDDLE, hips=(0.01, -0.04, -0.20), lean=6, chest=(4, 8, 4), look=(4, 16), hold=0, left=(0.10, 0.16, 1.05),
                   grip=(-0.24, 0.22, 0.92), blade=(-0.3, 0.85, -0.35), right_foot=(-0.14, 0.22, 0.02)),
     at(0.42, KNEELING, chest=(4, 14, 3), look=(6, 24), grip=(-0.30, 0.16, 0.92), blade=(-0.35, 0.9, -0.12), left=(0.08, 0.17, 1.05)),
     at(0.78, hips=(0, 0.08, -0.43), lean=12, chest=(2, 12, -3), look=(2, 22), left=(0.10, 0.18, 1.02)),
     at(0.96, hips=(0, 0.16, -0.46), lean=30, ride=0.3),
     at(1.12, hips=(0, 0.20, -0.62), lean=66, chest=(6, 4, 0), look=(20, 10), ride=0.9, right_foot=(-0.15, -0.60, 0),
        left_foot=(0.15, -0.60, 0), left=(0.36, 0.22, 1.30),
        grip=(-0.36, 0.16, 1.40), blade=(-0.4, 0.1, 0.9), edge=(-0.9, 0, -0.35)),
     at(1.26, DEAD), at(1.33, hips=(0, 0.10, -0.80)), at(1.42, DEAD), at(1.6, DEAD),
     ahead=0, holds=True, events=[(1.16, "BodyFalls")])

# Defeat in a lesson: the fighter kneels down, lays the blade beside his knees and bows to the ground.
SEATED = dict(KNEELING, hips=(0, -0.16, -0.60), lean=2, hold=0, look=(0, 6), right_step=(-8, 80), left_step=(8, 80))
LAID = dict(grip=(-0.34, 0.36, 0.80), blade=(-0.12, 0.99, 0.03), edge=(1, 0, 0))
clip("Yielded", MIDDLE,
     at(0.14, hips=(0.01, -0.08, -0.12), lean=-6, chest=(-4, -14, 0), look=(0, -20), grip=(-0.12, 0.32, 1.08), blade=(-0.2, 0.8, 0.4)),
     at(0.50, SEATED, hips=(0, 0.0, -0.42), lean=8, chest=(0, 12, 0), look=(0, 18), grip=(-0.34, 0.26, 1.0), blade=(-0.25, 0.95, 0.1), left=(0.18, 0.28, 1.06)),
     at(0.90, SEATED, LAID, lean=12, chest=(-10, 24, -6), left=(0.16, 0.34, 1.16)),
     at(1.35, SEATED, LAID, lean=6, chest=(-6, 12, -4)),
     at(1.75, LAID, hips=(0, -0.18, -0.62), lean=44, chest=(0, 26, 0), look=(0, 62), left=(0.22, 0.60, 0.74)),
     at(2.60, lean=45), at(3.20, SEATED, LAID, lean=10, chest=(-8, 18, -4), look=(0, 0), left=(0.16, 0.34, 1.16)),
     ahead=0, holds=True, events=[(0.0, "AttackSoundOn", "Damage"), (0.52, "AttackSoundOn", "Cloth"), (1.5, "AttackSoundOn", "Cloth")])

clip("GetUp", DEAD,
     at(0.20, left=(0.30, 0.20, 1.26), look=(10, -10)),
     at(0.32, hips=(0, 0.06, -0.72), lean=80, tuck=1),
     at(0.45, hips=(0, 0.02, -0.60), lean=72, tuck=0, right_foot=(-0.15, -0.60, 0), left_foot=(0.15, -0.60, 0)),
     at(0.62, hips=(0, -0.02, -0.50), turn=4, lean=64, chest=(0, 0, 0), look=(0, -30), ride=0.5,
        right_foot=(-0.15, -0.46, 0), left_foot=(0.15, -0.44, 0), right_step=(-8, 62), left_step=(8, 62),
        grip=(-0.30, 0.42, 1.0), blade=(-0.4, 0.8, 0.1), left=(0.24, 0.50, 0.95)),
     at(0.95, hips=(0, -0.02, -0.42), lean=16, chest=(0, 8, 0), look=(0, 4), ride=0, tuck=0,
        right_foot=(-0.14, 0.26, 0), right_step=(-4, 0), left_step=(16, 62), left_foot=(0.14, -0.38, 0),
        grip=(-0.20, 0.36, 1.02), blade=(-0.1, 0.9, 0.1), edge=None, left=(0.08, 0.34, 0.98)),
     at(1.30, hips=(0.01, 0.03, -0.24), lean=12, right_foot=(-0.13, 0.40, 0), left_foot=(0.15, -0.22, 0), left_step=(26, 20), hold=1,
        grip=(-0.03, 0.38, 1.02), blade=(0, 0.92, 0.2)),
     at(1.65, MIDDLE), ahead=0, stance="StanceMiddle", after="Death", events=[(0.5, "AttackSoundOn", "Cloth")])

# Victory: the fighter shakes the blade clean, stands up straight and lowers the sword.
PROUD = pose(CARRIED, turn=10, chest=(-8, -5, 0), look=(0, -4), grip=(-0.31, 0.10, 0.84), blade=(-0.42, 0.68, -0.60), left=(0.20, 0.06, 0.86))
clip("Victory", MIDDLE,
     at(0.35, hips=(0.02, 0.02, -0.12), turn=24, chest=(6, -2, 0), hold=0, left=(0.24, 0.10, 0.90),
        grip=(0.02, 0.34, 1.40), blade=(0.35, 0.10, 0.93), edge=(-0.5, 0.8, 0)),
     at(0.50, hips=(-0.02, 0.02, -0.16), turn=4, chest=(-20, 6, 0), grip=(-0.38, 0.30, 0.98), blade=(-0.62, 0.66, -0.42), edge=(-0.6, 0, -0.8)),
     at(0.95, hips=(-0.02, 0.02, -0.16)),
     at(1.25, left_foot=(0.13, -0.02, 0.04)),
     at(1.50, PROUD, left_foot=(0.11, 0.07, 0)), at(2.6, PROUD, chest=(-8, -7, 0)),
     cut=(0.35, 0.50), strikes=False, ahead=0.5, holds=True, events=[(0.36, "AttackSoundOn", "KazeKiri")])
