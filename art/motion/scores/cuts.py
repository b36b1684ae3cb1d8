"""The cuts with a drawn sword. Their numbers are those of the strokes, as the player sees them from behind the figure:
1 down, 2 down left, 3 left, 4 up left, 5 up, 6 up right, 7 right, 8 down right.
"""

import math

from clip import ARRIVES, QUICK, at, clip, mirrored, moment
from poses import MIDDLE

MEETS = 0.1              # seconds until a cut reaches the opponent
ANGLES = {1: 270, 2: 225, 3: 180, 4: 135, 5: 90, 6: 45, 7: 0, 8: 315}


def blow(stroke, swing):
    """Returns the directions of the blade and its edge, `swing` degrees before (+) or after (-) the moment at which the
    blade points straight ahead.

    Level cuts point slightly upwards. Otherwise a camera behind the figure would see their stroke only as a line.
    """
    a, s = math.radians(ANGLES[stroke]), math.radians(swing)
    side, up = -math.cos(a), math.sin(a)
    # In a cut straight up, the wrists can't turn the edge completely, so it points half to the right.
    aside = -1.3 if stroke == 5 else 0
    rise = 0.32 if stroke in (3, 7) else 0
    return dict(blade=(-side * math.sin(s), math.cos(s), rise - up * math.sin(s)),
                edge=(side * math.cos(s) + aside, math.sin(s), up * math.cos(s)))


# Three poses for each stroke: raised, striking, at the end. The strokes to the right mirror those to the left. In each
# stroke, the right foot steps forward and lands together with the blow.
STEP = dict(right_foot=(-0.13, 0.58, 0), hips=(0.0, 0.15, -0.19))
BLOWS = {
    1: (dict(hips=(0.01, -0.01, -0.11), turn=20, lean=-2, chest=(-8, -9, 0), grip=(-0.02, 0.12, 1.80), flare=(30, 30), **blow(1, 125)),
        dict(STEP, turn=10, lean=10, chest=(-6, 6, 0), grip=(-0.01, 0.56, 1.30), flare=(0, 0), **blow(1, -4)),
        dict(STEP, hips=(0, 0.16, -0.22), turn=10, lean=13, chest=(-6, 10, 0), grip=(0.0, 0.44, 0.98), **blow(1, -32))),
    2: (dict(hips=(-0.02, -0.01, -0.12), turn=2, lean=0, chest=(-26, -4, -4), grip=(-0.20, 0.12, 1.56), flare=(22, 0), **blow(2, 118)),
        dict(STEP, turn=18, lean=10, chest=(2, 6, 3), grip=(-0.01, 0.55, 1.24), flare=(0, 0), **blow(2, 0)),
        dict(STEP, hips=(0.02, 0.15, -0.23), turn=34, lean=14, chest=(24, 10, 5), grip=(0.33, 0.33, 0.95), **blow(2, -30))),
    3: (dict(hips=(-0.03, -0.01, -0.14), turn=-4, lean=3, chest=(-36, 0, -3), grip=(-0.24, 0.20, 1.24), flare=(20, 8), **blow(3, 105)),
        dict(STEP, turn=18, lean=8, chest=(0, 4, 0), grip=(0.0, 0.55, 1.18), flare=(4, 4), **blow(3, 5)),
        dict(STEP, hips=(0.03, 0.14, -0.21), turn=38, lean=9, chest=(34, 4, 2), grip=(0.44, 0.26, 1.14), **blow(3, -34))),
    4: (dict(hips=(-0.03, 0.0, -0.19), turn=0, lean=10, chest=(-30, 8, -6), grip=(-0.16, 0.26, 0.92), flare=(0, 0), **blow(4, 92)),
        dict(STEP, turn=20, lean=5, chest=(2, 2, 0), grip=(0.0, 0.48, 1.14), **blow(4, 8)),
        dict(STEP, hips=(0.02, 0.13, -0.15), turn=34, lean=0, chest=(24, -8, 5), grip=(0.31, 0.32, 1.56), flare=(14, 14), **blow(4, -42))),
    5: (dict(hips=(0.0, 0.0, -0.21), turn=14, lean=13, chest=(-12, 10, -2), grip=(-0.05, 0.33, 0.90), flare=(0, 0), **blow(5, 72)),
        dict(STEP, turn=14, lean=4, chest=(-6, 0, 0), grip=(-0.01, 0.52, 1.15), **blow(5, 8)),
        dict(STEP, hips=(0.0, 0.12, -0.13), turn=14, lean=-2, chest=(-6, -9, 0), grip=(-0.01, 0.36, 1.70), flare=(14, 14), **blow(5, -56))),
}


def other_side(values, stroke, swing):
    """Returns a pose of a cut to the left, mirrored for a cut to the right. The feet aren't mirrored, so the pelvis can't
    turn as far back as it turned forward.
    """
    result = mirrored(values)
    result["turn"] = 30 - values["turn"] * 0.9
    turn, bend, tilt = result["chest"]
    result["chest"] = (turn - 12 if turn < 0 else turn, bend, tilt)
    side, forward, up = values["hips"]
    result["hips"] = (-side, forward, up)
    result.update(blow(stroke, swing))
    return result


for stroke, source, swings in (6, 4, (92, 8, -36)), (7, 3, (105, 5, -26)), (8, 2, (118, 0, -26)):
    BLOWS[stroke] = tuple(other_side(values, stroke, swing) for values, swing in zip(BLOWS[source], swings))


def between(a, b, part):
    """Returns the values between the poses `a` and `b`."""
    mix = lambda x, y: tuple(p + (q - p) * part for p, q in zip(x, y)) if isinstance(x, tuple) else x + (y - x) * part
    return {name: mix(a[name], value) for name, value in b.items() if value is not None and a.get(name) is not None}


def lowered(values, part=1):
    """Returns the same pose for a cut at somebody on the ground: with bent knees, and the blade tilted down."""
    result = dict(values)
    side, ahead, up = values["hips"]
    result["hips"] = (side, ahead + 0.06 * part, up - 0.26 * part)
    result["lean"] = values["lean"] + 20 * part
    turn, bend, tilt = values["chest"]
    result["chest"] = (turn, bend + 14 * part, tilt)
    result["look"] = (0, 12 * part)
    aside, forward, height = values["grip"]
    result["grip"] = (aside, forward + 0.04 * part, height + (0.76 - height) * part * 0.9)
    # Keep the point just above the ground.
    x, y, z = values["blade"]
    result["blade"] = (x, y, max(z - 0.42 * part, (0.49 - result["grip"][2]) / 0.8 * math.hypot(x, y, z)))
    return result


for stroke, (wound, struck, through) in BLOWS.items():
    home = dict(MIDDLE, edge=None)
    # The body's weight moves on after the blade has passed, and slowly comes to rest.
    carried = between(dict(MIDDLE, **struck), through, 1.3)
    # The player has already drawn the stroke with his finger, so the cut must follow at once: the sword is raised only
    # briefly and falls fast. The pose at the end is held for a long time.
    clip(f"Cut{stroke}", MIDDLE,
         at(0.05, wound, right_foot=(-0.13, 0.44, 0.05), right_step=(-4, -8)),
         at(0.095, struck, right_step=(-4, 0)),
         at(0.135, through),
         at(0.26, carried, hips=tuple(a + b for a, b in zip(through["hips"], (0, 0.01, -0.02)))),
         at(0.40, carried),
         at(0.56, hips=(0.01, 0.06, -0.15), right_foot=(-0.13, 0.47, 0.02)),
         at(0.70, home),
         cut=(0.05, 0.135), meets=ARRIVES, flows=0.4, ahead=0.3, rate=QUICK, stroke=stroke, stance="StanceMiddle",
         events=[(0.03, "AttackSoundOn", "Bun")])

    # The same cut at somebody who lies on the ground. Upward cuts begin at the body, all others end there.
    low, end = lowered(struck), lowered(through, 0.5 if stroke in (4, 5, 6) else 1)
    rests = between(dict(MIDDLE, **low), end, 1.1)
    clip(f"LowCut{stroke}", MIDDLE,
         at(0.05, wound, right_foot=(-0.13, 0.44, 0.05), right_step=(-4, -8)),
         at(0.095, low, right_step=(-4, 0)), at(0.135, end), at(0.26, rests), at(0.40, rests),
         at(0.56, hips=(0.01, 0.06, -0.18), lean=8, chest=(-6, 6, 0), right_foot=(-0.13, 0.47, 0.02), grip=(0, 0.44, 0.98), blade=(0, 0.95, 0.1), edge=None),
         at(0.70, home, look=(0, 2)),
         cut=(0.05, 0.135), meets=ARRIVES, flows=0.4, ahead=0.3, rate=QUICK, stroke=stroke, stance="StanceMiddle",
         events=[(0.03, "AttackSoundOn", "Bun")])

    # The opponent's blade has caught the cut: the sword stops, bounces back and pulls the body with it.
    met = moment(f"Cut{stroke}", MEETS)
    thrown = between(dict(MIDDLE, **struck), wound, 0.8)
    thrown.update(hips=(0.01, -0.10, -0.15), lean=-9, right_foot=(-0.13, 0.26, 0), blade=wound["blade"], edge=wound["edge"])
    clip(f"Repelled{stroke}", met,
         at(0.03, met), at(0.16, thrown, look=(0, -6)),
         at(0.34, thrown, hips=(0.01, -0.09, -0.17), lean=-6),
         at(0.62, home, right_foot=(-0.13, 0.40, 0)),
         ahead=0, rate=QUICK, stroke=stroke, stance="StanceMiddle", events=[(0.0, "AttackSoundOn", "Kake")])

# The light cut that a weak stroke makes: from the wrists, with half of the body's movement and no step.
for stroke, poses in BLOWS.items():
    wound, struck, through = (between(MIDDLE, values, part) for values, part in zip(poses, (0.5, 0.8, 0.6)))
    for values in wound, struck, through:
        values.pop("right_foot", None)
    clip(f"KakeHitNew{stroke}", MIDDLE,
         at(0.04, wound, blow(stroke, 62)), at(0.09, struck, blow(stroke, 2)), at(0.12, through, blow(stroke, -28)),
         at(0.22, through, blow(stroke, -28)), at(0.42, MIDDLE),
         cut=(0.04, 0.12), ahead=0.3, rate=QUICK, stroke=stroke, stance="StanceMiddle", events=[(0.02, "AttackSoundOn", "Bun")])

# The great cut: the swordsman draws his whole weight back and up, and then cuts down through the opponent into a deep
# lunge.
clip("DaiGiri", MIDDLE,
     at(0.24, hips=(-0.03, -0.10, -0.20), turn=-6, lean=2, chest=(-30, -2, -4), grip=(-0.22, 0.12, 1.10), blade=(-0.55, -0.45, -0.70), edge=(0, 0.7, -0.7),
        right_foot=(-0.13, 0.34, 0), right_step=(-4, 8)),
     at(0.42, hips=(0.0, 0.02, -0.04), turn=8, lean=-8, chest=(-14, -14, -2), grip=(-0.05, 0.08, 1.84), flare=(30, 30), **blow(1, 140),
        right_foot=(-0.13, 0.40, 0.16), right_step=(-4, 10)),
     at(0.58, hips=(0.0, 0.24, -0.26), turn=14, lean=14, chest=(-4, 10, 0), grip=(0.0, 0.56, 1.24), flare=(0, 0), **blow(1, 0),
        right_foot=(-0.14, 0.72, 0), right_step=(-4, 0)),
     at(0.66, hips=(0.01, 0.26, -0.36), turn=18, lean=22, chest=(0, 16, 0), look=(0, 10), grip=(0.05, 0.44, 0.96), **blow(1, -34)),
     at(0.92, hips=(0.01, 0.26, -0.37), grip=(0.05, 0.44, 0.95)),
     at(1.08, hips=(0.01, 0.12, -0.22), right_foot=(-0.13, 0.52, 0.03)),
     at(1.3, MIDDLE, edge=None),
     cut=(0.42, 0.66), meets=0.6, stance="StanceMiddle", events=[(0.05, "AttackSoundOn", "Heaxtu"), (0.44, "AttackSoundOn", "Daigiri")])
