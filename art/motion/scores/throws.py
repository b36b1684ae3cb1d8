"""Throws in eight directions, numbered clockwise from where the thrower looks: 1 forward, 3 right, 5 back, 7 left.

Both fighters face each other at a distance of one metre, with their blades still locked above them. The clips of the
thrower and of the thrown fighter start at the same time.
"""

import math

from clip import at, clip, moment, pose
from poses import FLAT, LIMP, MIDDLE

# The clips begin in the sword lock. If they began in the normal stance, each blade would pass through the other
# fighter's body.
LOCKED, OTHER = moment("Tsubaseri", 0), moment("TsubaseriOther", 0)
GRIPPED = dict(hips=(-0.02, 0.10, -0.18), turn=-14, lean=10, chest=(-18, 4, 0), hold=0, left=(0.02, 0.60, 1.46),
               grip=(-0.30, 0.10, 0.98), blade=(-0.45, 0.55, -0.70), edge=None, flare=(0, 0))

for number in range(1, 9):
    angle = math.radians((number - 1) * 45)
    side, ahead = -math.sin(angle), math.cos(angle)        # towards the thrower's left, and forward

    past = 0.3 if number == 5 else 0        # straight back, the thrown fighter is pulled past the thrower's left hip

    # The left hand pulls the other fighter by his collar. Hips and chest turn with it, and the weight sinks.
    turn = max(-62, min(50, {5: 62}.get(number, math.degrees(math.atan2(side, max(ahead, 0.15))) * 0.7)))
    clip(f"Nage{number}", LOCKED,
         at(0.14, GRIPPED),
         at(0.30, hips=(side * 0.04, 0.04, -0.27), turn=turn * 0.5, lean=12, chest=(turn * 0.4, 4, side * 5),
            left=(side * 0.32 + past * 0.7, 0.34 + ahead * 0.22, 1.34), left_foot=(0.15, -0.06, 0.05)),
         at(0.48, hips=(side * 0.07, 0.04 + ahead * 0.06, -0.32), turn=turn * 0.75, lean=20 + 8 * ahead, chest=(turn * 0.55, 18, side * 10),
            look=(turn * 0.6, 20), left=(side * 0.50 + past, 0.24 + ahead * 0.34 + past * 0.7, 0.92), left_foot=(0.19 + 0.06 * side, -0.16 + 0.16 * ahead, 0)),
         at(0.62, hips=(side * 0.07, 0.04 + ahead * 0.06, -0.31)), at(0.74, left_foot=(0.17, -0.18, 0.03)),
         at(0.86, left_foot=(0.15, -0.20, 0), hips=(0.01, 0.03, -0.20), turn=18, lean=8, chest=(-8, 4, 0), look=(0, 4), left=(0.08, 0.30, 1.0),
            grip=(-0.10, 0.36, 1.0), blade=(-0.05, 0.9, 0.1)),
         at(0.93, hold=1), at(1.03, MIDDLE),
         ahead=0.5, throw=number, releases=0.40, apart=1.0, stance="StanceMiddle", events=[(0.14, "AttackSoundOn", "Cloth")])

    # The thrown fighter faces the thrower: what is forward for one is backward for the other.
    away = -ahead
    if away < -0.5:             # pushed back: he loses his footing and lands flat on his back, head first
        yaw, flip = math.degrees(math.atan2(side, ahead)), 0
    else:                       # pulled along: he turns over in the air and lands on his back too
        yaw, flip = math.degrees(math.atan2(-side, -ahead)), 360
    lying, drift = flip - 88, (-side * 0.3, -ahead * 0.3)
    carried = dict(ride=1, tuck=1, hold=0, look=(0, 20), grip=(-0.50, 0.16, 1.20), blade=(-0.62, 0.1, -0.78), edge=(-0.8, 0.2, 0.5), left=(0.50, 0.20, 1.25), flare=(0, 0))
    folded = dict(right_foot=(-0.16, 0.22, 0.26), left_foot=(0.16, 0.16, 0.40), right_step=(-8, 30), left_step=(8, 30))
    clip(f"Nagerare{number}", OTHER,
         at(0.14, hips=(0, 0.08, -0.10), turn=yaw * 0.1, lean=10, chest=(0, 10, 0), look=(0, 10), left=(0.20, 0.40, 1.1), hold=0.3),
         at(0.30, carried, folded, hips=(0, 0.02, 0.12 if flip else -0.05), turn=yaw * 0.7, lean=95 if flip else -30, chest=(0, 18, 0)),
         at(0.42, hips=(0, 0, 0.10 if flip else -0.30), turn=yaw, lean=190 if flip else -60, chest=(0, 26, 0)),
         at(0.56, FLAT, hips=(*drift, -0.82), turn=yaw, lean=lying, chest=(0, 10, 0)),
         at(0.63, hips=(*drift, -0.77), lean=lying + 3), at(0.72, FLAT, hips=(*drift, -0.83), turn=yaw, lean=lying),
         at(1.05, FLAT, hips=(*drift, -0.83), turn=yaw, lean=lying),
         # He rolls up over a bent leg and turns to his opponent again.
         at(1.40, hips=(0, -0.10, -0.74), turn=yaw * 0.7, lean=flip - 30, chest=(0, 34, 0), look=(0, 0), ride=0.6, tuck=0.0,
            right_foot=(-0.14, 0.36, 0), left_foot=(0.15, 0.22, 0), right_step=(-6, 0), left_step=(20, 0),
            grip=(-0.36, 0.10, 1.0), blade=(-0.5, 0.8, 0.1), edge=None, left=(0.34, -0.12, 0.90)),
         at(1.75, hips=(0, 0.08, -0.44), turn=yaw * 0.2, lean=flip + 24, chest=(0, 16, 0), ride=0, right_foot=(-0.13, 0.38, 0),
            left_foot=(0.15, -0.10, 0), left_step=(24, 40), grip=(-0.16, 0.42, 1.05), blade=(-0.1, 0.95, 0.2), left=(0.10, 0.34, 1.0)),
         at(1.95, hold=1, left_foot=(0.15, -0.20, 0)), at(2.1, MIDDLE, lean=flip + 4),
         ahead=0, throw=number, lands=0.56, stance="StanceMiddle",
         events=[(0.14, "AttackSoundOn", "Cloth"), (0.46, "BodyFalls")])

    # If he is struck dead on the ground, the cut bends him double, and then he goes limp.
    lies = dict(hips=(*drift, -0.83), turn=yaw, lean=lying)
    clip(f"Felled{number}", pose(FLAT, lies, chest=(0, 24, 0), look=(0, 26), right_foot=(-0.17, 0.14, 0.20), left_foot=(0.16, 0.16, 0.30)),
         at(0.12, chest=(0, 28, 0)), at(0.50, chest=(0, 6, 0), look=(20, 6), left_foot=(0.16, 0.08, 0.18)),
         at(0.85, LIMP, lies), at(1.1, LIMP, lies), ahead=0, holds=True, throw=number)
