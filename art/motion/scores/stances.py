"""Standing still: breathing moves the chest and the hands, and the weight shifts from one foot to the other."""

from clip import at, clip
from poses import ARMED, HIGH, LEFT, LOW, MIDDLE, RIGHT


def breathing(name, stance, **facts):
    def moved(hips=(0, 0, 0), chest=0, grip=(0, 0, 0)):
        add = lambda a, b: tuple(x + y for x, y in zip(a, b))
        turn, bend, tilt = stance["chest"]
        return dict(hips=add(stance["hips"], hips), chest=(turn, bend + chest, tilt), grip=add(stance["grip"], grip))
    clip(name, stance,
         at(0.9, **moved((0.014, 0.004, -0.010), -4.2, (0, 0.010, 0.024))),
         at(1.3, **moved((0.020, 0.005, -0.014), -4.6, (0.003, 0.009, 0.027))),
         at(2.3, **moved((0.012, 0.002, -0.016), 0.4, (0.002, 0, -0.004))),
         # The second breath, with the weight on the other foot.
         at(3.2, **moved((-0.016, 0.004, -0.010), -4.0, (0, 0.010, 0.022))),
         at(3.6, **moved((-0.020, 0.004, -0.012), -4.4, (-0.003, 0.009, 0.025))),
         at(4.6, stance), loop=True, **facts)


for weapon, (stance, carried, facts) in ARMED.items():
    breathing(weapon + "Idle", carried, **facts)
    if weapon:
        breathing(weapon + "Stance", stance, **facts)
breathing("StanceMiddle", MIDDLE, kamae=(0, 0))
breathing("StanceHigh", HIGH, kamae=(0, 1))
breathing("StanceLow", LOW, kamae=(0, -1))
breathing("StanceLeft", LEFT, kamae=(-1, 0))
breathing("StanceRight", RIGHT, kamae=(1, 0))
