"""Standing still, alive: breath moves the chest first, then the hands, and the weight wanders a little."""

from clip import at, clip
from poses import ARMED, HIGH, LEFT, LOW, MIDDLE, RIGHT


def breathing(name, stance, **facts):
    def moved(hips=(0, 0, 0), chest=0, grip=(0, 0, 0)):
        add = lambda a, b: tuple(x + y for x, y in zip(a, b))
        turn, bend, tilt = stance["chest"]
        return dict(hips=add(stance["hips"], hips), chest=(turn, bend + chest, tilt), grip=add(stance["grip"], grip))
    clip(name, stance,
         at(0.8, **moved((0.004, 0.003, -0.006), -1.8, (0, 0.004, 0.010))),
         at(1.2, **moved((0.005, 0.004, -0.008), -2.0, (0, 0.003, 0.012))),
         at(2.4, stance), loop=True, **facts)


for weapon, (stance, carried, facts) in ARMED.items():
    breathing(weapon + "Idle", carried, **facts)
    if weapon:
        breathing(weapon + "Stance", stance, **facts)
breathing("StanceMiddle", MIDDLE, kamae=(0, 0))
breathing("StanceHigh", HIGH, kamae=(0, 1))
breathing("StanceLow", LOW, kamae=(0, -1))
breathing("StanceLeft", LEFT, kamae=(-1, 0))
breathing("StanceRight", RIGHT, kamae=(1, 0))
