"""What people do in the town: wait, talk, bow, sweep, and sit with a cup of tea."""

from clip import at, clip, pose
from steps import GLIDE, WALK

# One hand in the other, in front of the belly.
FOLDED = pose(hips=(0, 0, -0.015), chest=(0, 2, 0), look=(0, 2), right_foot=(-0.08, 0.10, 0), left_foot=(0.08, 0.10, 0),
              grip=(-0.055, 0.235, 0.99), blade=(0.55, 0.35, -0.75), edge=(0.2, 1, 0.3), left=(0.065, 0.245, 0.98), left_blade=(-0.55, 0.35, -0.75), left_edge=(-0.2, 1, 0.3))

# People who walk slowly play a blend of standing and walking. A blend with the six seconds of "Waiting" would last much
# longer than a step: the legs would hardly move, and the feet would slide. So slow walkers blend with these clips, which
# stand still for exactly as long as the walk lasts.
clip("SetsOut", FOLDED, at(WALK), loop=True)
clip("StepsOut", FOLDED, at(GLIDE), loop=True)
clip("Waiting", FOLDED,
     at(1.0, hips=(0.012, 0.002, -0.020), chest=(2, -0.5, 0), look=(5, 1), grip=(-0.055, 0.235, 1.000), left=(0.065, 0.245, 0.990)),
     at(2.2, hips=(0.016, 0, -0.024), chest=(4, 2, 0), look=(12, 2), grip=(-0.055, 0.235, 0.988), left=(0.065, 0.245, 0.978)),
     at(3.6, hips=(-0.012, 0.002, -0.020), chest=(-2, -0.5, 0), look=(-6, 2), grip=(-0.055, 0.235, 1.000), left=(0.065, 0.245, 0.990)),
     at(4.8, hips=(-0.016, 0, -0.022), chest=(-3, 2, 0), look=(-10, 1), grip=(-0.055, 0.235, 0.988), left=(0.065, 0.245, 0.978)),
     at(6.0, FOLDED), loop=True)

# Gestures of the right hand.
clip("Talking", FOLDED,
     at(0.5, chest=(-6, 0, 0), look=(2, -2), grip=(-0.24, 0.34, 1.18), blade=(-0.1, 0.5, 0.8), edge=(0.4, 0.6, -0.3)),
     at(0.9, chest=(-8, 2, 0), look=(0, 3), grip=(-0.29, 0.36, 1.10), blade=(-0.2, 0.7, 0.6)),
     at(1.4, chest=(-4, 0, 2), look=(3, -3), grip=(-0.22, 0.38, 1.22), blade=(0.0, 0.5, 0.85)),
     at(2.0, chest=(-7, 3, 0), look=(0, 4), grip=(-0.27, 0.34, 1.12), blade=(-0.2, 0.7, 0.6)),
     at(2.8, FOLDED), loop=True)

clip("Bowing", FOLDED,
     at(0.7, hips=(0, -0.07, -0.02), lean=24, chest=(0, 16, 0), look=(0, 8), grip=(-0.07, 0.33, 0.80), left=(0.07, 0.33, 0.79)),
     at(1.3, lean=26, chest=(0, 17, 0)),
     at(2.1, FOLDED))

# The broom is in the right fist, and the left one holds it further down.
BROOM = pose(hips=(0, 0.02, -0.04), lean=10, chest=(0, 10, 0), look=(0, 14), hold=0, right_foot=(-0.12, 0.16, 0), left_foot=(0.12, 0.02, 0),
             grip=(-0.12, 0.30, 1.16), blade=(0.10, 0.42, -0.90), edge=(0, 1, 0.4), left=(0.02, 0.40, 0.92), left_blade=(0.10, 0.42, -0.90), left_edge=(0, 1, 0.4))
clip("Sweeping", BROOM,
     at(0.55, chest=(16, 12, 0), look=(8, 14), grip=(-0.05, 0.31, 1.14), blade=(0.48, 0.36, -0.80), left=(0.12, 0.38, 0.92), left_blade=(0.48, 0.36, -0.80)),
     at(0.85, chest=(14, 8, 0), grip=(-0.06, 0.31, 1.20), left=(0.10, 0.38, 0.98)),
     at(1.6, BROOM, chest=(-12, 10, 0), look=(-8, 14), grip=(-0.18, 0.30, 1.18), blade=(-0.34, 0.40, -0.84), left=(-0.06, 0.41, 0.95), left_blade=(-0.34, 0.40, -0.84)),
     at(2.2, BROOM), loop=True)

# On a bench 50 cm high, with a cup in the right hand.
SITTING = pose(hips=(0, -0.10, -0.43), lean=-2, chest=(0, 4, 0), look=(0, 0), right_foot=(-0.12, 0.34, 0), left_foot=(0.12, 0.30, 0), right_step=(-4, 0), left_step=(4, 0),
               grip=(-0.13, 0.34, 1.19), blade=(0, 0.2, 1), edge=(0.6, 1, -0.2), left=(0.16, 0.36, 1.06), left_blade=(-0.5, 0.8, 0.2), left_edge=(0.3, 0.3, -1))
clip("Sitting", SITTING,
     at(1.6, chest=(3, 2, 0), look=(14, 0)),
     at(3.0, chest=(4, 4, 0), look=(18, 2)),
     at(4.0, chest=(0, 2, 0), look=(0, -4), grip=(-0.08, 0.30, 1.50), blade=(0.1, 0.15, 1)),
     at(5.0, look=(0, -8), grip=(-0.06, 0.25, 1.56), blade=(0.1, -0.2, 1)),
     at(6.2, SITTING, look=(0, 3)),
     at(8.0, SITTING), loop=True)
