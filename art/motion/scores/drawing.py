"""Drawing the sword from its sheath, and the flamboyant stances of the shadow clone."""

from clip import at, clip, pose
from cuts import blow
from poses import DRAWING, MIDDLE, sheathed

clip("20BattouKamae", DRAWING,
     at(0.9, sheathed(hips=(0.022, 0.074, -0.25), turn=26, lean=19), chest=(-2, 12, 0)),
     at(1.8, DRAWING), loop=True)

# The thumb loosens the blade, the hips open, and the sword cuts while it is being drawn.
clip("BattouGiri", DRAWING,
     at(0.12, sheathed(hips=(0.02, 0.08, -0.27), turn=32, lean=20)),
     at(0.20, sheathed(hips=(0.0, 0.14, -0.25), turn=22, lean=16, drawn=0.14), chest=(14, 10, 0), left=(0.24, 0.06, 0.98),
        right_foot=(-0.14, 0.54, 0.03)),
     at(0.24, grip=(0.04, 0.50, 1.14), blade=(0.80, 0.58, -0.10), edge=(-0.58, 0.80, 0)),
     at(0.29, hips=(-0.02, 0.19, -0.25), turn=2, lean=10, chest=(-16, 4, 0), grip=(-0.16, 0.60, 1.22), **blow(7, 0), flare=(0, 0),
        left=(0.27, 0.07, 0.94), right_foot=(-0.14, 0.62, 0)),
     at(0.36, hips=(-0.02, 0.20, -0.27), turn=-6, chest=(-40, 2, 0), grip=(-0.58, 0.24, 1.28), **blow(7, -50)),
     at(0.56, grip=(-0.58, 0.23, 1.27)),
     at(0.78, hips=(0.0, 0.10, -0.18), turn=10, lean=5, chest=(-14, 2, 0), grip=(-0.16, 0.38, 1.14), blade=(-0.2, 0.86, 0.45), edge=None,
        left=(0.10, 0.26, 1.02), right_foot=(-0.13, 0.48, 0.02)),
     at(0.9, hold=1), at(1.0, MIDDLE),
     cut=(0.12, 0.36), stance="20BattouKamae", after="StanceMiddle", events=[(0.08, "AttackSoundOn", "Battou")])

# Blade level beside the temple, with its point towards the opponent's eyes.
HORNS = pose(MIDDLE, hips=(0.02, -0.08, -0.24), turn=34, lean=0, chest=(10, -2, 2), look=(0, 4), left_foot=(0.18, -0.30, 0),
             grip=(-0.12, 0.20, 1.56), blade=(0.12, 0.98, -0.12), edge=(0.2, 0.15, 1), flare=(35, 25))
# One hand holds the blade far back, the other stretches its open palm towards the opponent.
WING = pose(MIDDLE, hips=(-0.02, -0.04, -0.28), turn=-30, lean=4, chest=(-18, 0, -3), look=(0, 4), hold=0,
            right_foot=(-0.16, -0.24, 0), right_step=(-50, 6), left_foot=(0.12, 0.44, 0), left_step=(2, 0),
            grip=(-0.52, -0.14, 1.30), blade=(-0.55, -0.55, 0.62), edge=(-0.4, 0.6, 0.5), left=(0.06, 0.54, 1.30))
for number, stance, drift in (1, HORNS, (0.02, -0.09, -0.255)), (2, WING, (-0.02, -0.05, -0.295)):
    clip(f"KamaeIzoAnim{number}", stance, at(0.7, hips=drift), at(1.4, stance), loop=True)
