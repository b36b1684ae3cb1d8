"""The stances that clips begin and end in. All drawn stances share one stand, so that they blend into each other."""

from clip import mirrored, pose

# Right foot ahead, left heel light, pelvis low between them, blade on the middle line.
MIDDLE = pose(
    hips=(0.01, 0.02, -0.135), turn=18, lean=4, chest=(-8, 2, 0), look=(0, 2),
    right_foot=(-0.13, 0.40, 0), right_step=(-4, 0), left_foot=(0.15, -0.20, 0), left_step=(28, 8),
    grip=(-0.015, 0.40, 1.05), blade=(0.01, 0.90, 0.44), hold=1)

HIGH = pose(MIDDLE, hips=(0.01, 0.0, -0.12), turn=16, lean=0, chest=(-6, -4, 0),
            grip=(-0.02, 0.17, 1.69), blade=(-0.10, -0.62, 0.78), flare=(14, 14))
LOW = pose(MIDDLE, hips=(0.01, 0.02, -0.155), lean=7, chest=(-8, 5, 0),
           grip=(-0.01, 0.34, 0.93), blade=(0.03, 0.86, -0.50))
# The blade upright beside the right shoulder.
RIGHT = pose(MIDDLE, turn=12, chest=(-20, 0, -1),
             grip=(-0.21, 0.22, 1.36), blade=(-0.16, -0.28, 0.95), edge=(0.05, 1, 0.25), flare=(22, 0))
LEFT = pose(MIDDLE, turn=24, chest=(14, 1, 1),
            grip=(0.16, 0.26, 1.36), blade=(0.22, -0.26, 0.94), edge=(-0.05, 1, 0.25), flare=(10, 20))

# The sword carried in one hand beside the leg, point down and outwards.
CARRIED = pose(hips=(0, 0, -0.02), turn=6, chest=(-4, 1, 0), right_foot=(-0.12, 0.17, 0), left_foot=(0.11, 0.07, 0),
               right_step=(-12, 0), left_step=(14, 0),
               grip=(-0.245, 0.07, 0.83), blade=(-0.20, 0.74, -0.64), left=(0.225, 0.06, 0.80))
