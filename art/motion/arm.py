"""Bends the arms so that the hands reach their targets.

When a fist holds its hilt, two things can still be chosen: how far the elbow is turned round the line from the shoulder
to the wrist, and how far the fist is turned round the hilt. Both are chosen for a whole clip at once, so that the
wrists don't bend too far and nothing jumps between frames.
"""

import math
from collections import namedtuple

import numpy
from mathutils import Quaternion, Vector

from rest import FORWARD, HEAD, LEFT, TAIL, UP, carry, frame, share, skeleton, twist

# What an arm has to do in one frame. `own` is the weapon that only this hand holds. `hold` says how firmly a hand grips
# the hilt, from 0 to 1.
Task = namedtuple("Task", "chest shoulder at weapon flare hold own")
Bend = namedtuple("Bend", "elbow pit along forearm hand wrist")

ALONG = Vector((1, 0, 0))           # a weapon's own axes: the tip points along x, the edge along y
SWINGS = numpy.arange(-60, 61, 20)  # tried positions of the elbow, in degrees from where it hangs by itself
SPINS = numpy.arange(-100, 101, 20) # tried positions of the fist round the hilt, in degrees
HASTE = 30.0                        # how far both can change from one frame to the next at a cost of 1, in degrees
SPRING = 50.0                       # cost of twisting an arm beyond half a turn, where it would jump to the other side
# For the first and the last pose of a clip, the best values are those that are best without its other poses. Any other
# values have these costs.
OWN_START, OWN_END = 3.0, 20.0


def joint(start, end, first, second, bow):
    """Returns the joint between two bones that reach from `start` to `end`, bent towards `bow`, and the direction of the
    inner side of the bend. `first` and `second` are the lengths of the bones.
    """
    way = end - start
    length = max(abs(first - second) + 1e-3, min(way.length, (first + second) * 0.9995))
    way.normalize()
    bow = (bow - way * bow.dot(way)).normalized()
    along = (first * first + length * length - second * second) / (2 * length)
    middle = start + way * along + bow * math.sqrt(max(0, first * first - along * along))
    upper = (middle - start).normalized()
    return middle, (upper * bow.dot(upper) - bow).normalized()


class Arm:
    def __init__(self, side, grip):
        self.side, self.sign = side, 1 if side == "Left" else -1
        self.rest = LEFT * self.sign
        self.upper, self.fore = ((TAIL[side + bone] - HEAD[side + bone]).length for bone in ("Arm", "ForeArm"))
        self.length = self.upper + self.fore
        self.fist = Vector(grip["at"]) - HEAD[side + "Hand"]
        self.fist_turn = frame(Vector(grip["tip"]), Vector(grip["edge"])).inverted()

    def turns(self, task, swing, spin):
        """Returns the rotations of the upper arm, the forearm and the hand, how far the fist misses its target in metres,
        and the angle of the wrist in degrees.
        """
        bend = self._bend(task, swing, spin)
        upper = (bend.elbow - task.shoulder).normalized()
        swung, rolled = self._rolled(task, bend, upper)
        wrung = twist(bend.hand @ bend.forearm.inverted(), bend.along)
        # The arm shares the twist, so that the sleeve isn't wrung at a single joint.
        return (Quaternion(upper, rolled * 0.5) @ swung, Quaternion(bend.along, wrung * 0.5) @ bend.forearm, bend.hand,
                (bend.wrist - task.shoulder).length - self.length, math.degrees((bend.hand @ self.rest).angle(bend.along)))

    def _bend(self, task, swing, spin):
        weapon = task.own or task.weapon
        gripping = Quaternion(weapon @ ALONG, math.radians(spin)) @ weapon @ self.fist_turn
        free = task.hold < 1 and not task.own
        hand = gripping
        for _ in range(4 if free else 1):
            wrist = task.at - hand @ self.fist
            elbow, pit = joint(task.shoulder, wrist, self.upper, self.fore, self._hanging(task, wrist, swing))
            along = (wrist - elbow).normalized()
            forearm = carry(self.rest, UP, along, (elbow - task.shoulder).cross(pit).cross(along))
            if free:        # a hand that holds nothing continues the line of its forearm
                hand = share(forearm @ Quaternion(self.rest, math.radians(-35 * self.sign)), 1).slerp(gripping, task.hold)
        return Bend(elbow, pit, along, forearm, hand, wrist)

    def _hanging(self, task, wrist, swing):
        """Returns the direction in which the elbow points. It hangs down, and points back if the hand is low, but forward
        if the hand is above the head.
        """
        way = (wrist - task.shoulder).normalized()
        raised = way.dot(task.chest @ UP)
        hanging = task.chest @ (UP * -0.8 + FORWARD * (0.55 * raised) + self.rest * 0.45)
        return Quaternion(way, math.radians(task.flare + swing) * self.sign) @ hanging

    def _rolled(self, task, bend, upper):
        swung = (task.chest @ self.rest).rotation_difference(upper) @ task.chest
        return swung, twist(carry(self.rest, UP, upper, bend.pit) @ swung.inverted(), upper)

    def _strain(self, task, swing, spin):
        """Returns the cost of a choice: for a bent wrist, a twisted forearm or shoulder, and an edge that points in the
        wrong direction. Also returns both twists, in radians.
        """
        bend = self._bend(task, swing, spin)
        wrist = math.degrees((bend.hand @ self.rest).angle(bend.along))
        wrings = twist(bend.hand @ bend.forearm.inverted(), bend.along), self._rolled(task, bend, (bend.elbow - task.shoulder).normalized())[1]
        wrung, rolled = (math.degrees(abs(angle)) for angle in wrings)
        steering = self.sign < 0 or task.own
        return ((max(0, wrist - 30) / 30) ** 2 + (wrung / 110) ** 2 + max(0, wrung - 100) / 15 + (max(0, rolled - 90) / 30) ** 2
                + (swing / 60) ** 2 * 0.3 + (spin / (60 if steering else 120)) ** 2, *wrings)

    def settle(self, tasks):
        """Returns the position of the elbow and that of the fist for each frame of a clip. The first and the last frame
        depend only on their own poses, so that clips fit together, unless the arm would then jump somewhere in the
        clip.
        """
        tried = numpy.array([[[self._strain(task, swing, spin) for spin in SPINS] for swing in SWINGS] for task in tasks])
        strains, wrings = tried[..., 0], tried[..., 1:].reshape(len(tasks), -1, 2)
        shape = strains.shape[1:]
        flat = strains.reshape(len(tasks), -1)
        swings, spins = (grid.ravel() for grid in numpy.meshgrid(SWINGS, SPINS, indexing="ij"))
        change = ((swings[:, None] - swings) ** 2 + (spins[:, None] - spins) ** 2) / HASTE ** 2

        total, origins = numpy.full(flat.shape[1], OWN_START), []
        total[flat[0].argmin()] = 0
        for strain, before, now in zip(flat[1:], wrings, wrings[1:]):
            springs = (abs(before[:, None] - now) > math.pi).any(axis=-1)
            ways = total[:, None] + change + springs * SPRING
            origins.append(ways.argmin(axis=0))
            total = ways.min(axis=0) + strain
        total[flat[-1].argmin()] -= OWN_END
        path = [total.argmin()]
        for origin in reversed(origins):
            path.append(origin[path[-1]])
        chosen = [self._between(strain, *numpy.unravel_index(state, shape)) for strain, state in zip(strains, reversed(path))]
        return _smooth(numpy.array(chosen))

    @staticmethod
    def _between(strain, i, j):
        """Returns the best values near a tried choice, at the lowest point of a parabola through it and its neighbours."""
        def aside(before, here, after):
            curve = before - 2 * here + after
            return max(-0.5, min(0.5, 0.5 * (before - after) / curve)) if curve > 1e-9 else 0.0
        swing = aside(*strain[i - 1:i + 2, j]) if 0 < i < len(SWINGS) - 1 else 0
        spin = aside(*strain[i, j - 1:j + 2]) if 0 < j < len(SPINS) - 1 else 0
        return SWINGS[i] + swing * 20, SPINS[j] + spin * 20


def _smooth(values, passes=8):
    for _ in range(passes):
        values[1:-1] = (values[:-2] + 2 * values[1:-1] + values[2:]) / 4
    return values


RIGHT_ARM, LEFT_ARM = Arm("Right", skeleton.GRIP), Arm("Left", skeleton.GRIP_LEFT)
