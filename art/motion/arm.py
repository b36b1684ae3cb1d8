"""An arm finds its way from the shoulder to a fist that is already placed."""

import math
from collections import namedtuple

from mathutils import Quaternion, Vector

from rest import FORWARD, HEAD, LEFT, TAIL, UP, carry, frame, share, skeleton, twist

Bend = namedtuple("Bend", "elbow pit along hand wrist angle")

ALONG = Vector((1, 0, 0))       # a weapon's frame has its tip on x and its edge on y
SWIVELS = range(-60, 61, 20)    # degrees by which the elbow may swing aside to spare the wrist
EASY = 45                       # a wrist bent further than this looks for a better elbow


def joint(start, end, first, second, bow):
    """The middle joint of two bones between `start` and `end`, bowed towards `bow`, and the inner side of the bend."""
    way = end - start
    length = max(abs(first - second) + 1e-3, min(way.length, (first + second) * 0.9995))
    way.normalize()
    bow = (bow - way * bow.dot(way)).normalized()
    along = (first * first + length * length - second * second) / (2 * length)
    middle = start + way * along + bow * math.sqrt(max(0, first * first - along * along))
    upper = (middle - start).normalized()
    return middle, (upper * bow.dot(upper) - bow).normalized()


class Arm:
    def __init__(self, side, grip, ease):
        """`ease`: how far the wrist may bend before the fist turns round the hilt, and how far it can turn there."""
        self.side, self.ease, self.sign = side, ease, 1 if side == "Left" else -1
        self.rest = LEFT * self.sign
        self.upper, self.fore = ((TAIL[side + bone] - HEAD[side + bone]).length for bone in ("Arm", "ForeArm"))
        self.length = self.upper + self.fore
        self.fist = Vector(grip["at"]) - HEAD[side + "Hand"]
        self.fist_turn = frame(Vector(grip["tip"]), Vector(grip["edge"])).inverted()

    def reach(self, chest, shoulder, at, weapon, flare, hold=1.0, own=None):
        """Turns of upper arm, forearm and hand, how far the fist misses, and the wrist's angle."""
        bend = lambda swivel: self._bend(chest, shoulder, at, weapon, flare + swivel, hold, own)
        best = bend(self._swivel(bend))
        upper, out = (best.elbow - shoulder).normalized(), chest @ self.rest
        # The roll is shared along the arm, so that no single joint wrings the sleeve.
        swung = out.rotation_difference(upper) @ chest
        rolled = twist(carry(self.rest, UP, upper, best.pit) @ swung.inverted(), upper)
        forearm = self._forearm(shoulder, best.elbow, best.pit, best.along)
        wrung = twist(best.hand @ forearm.inverted(), best.along)
        return (Quaternion(upper, rolled * 0.5) @ swung, Quaternion(best.along, wrung * 0.5) @ forearm, best.hand,
                (best.wrist - shoulder).length - self.length, best.angle)

    @staticmethod
    def _swivel(bend):
        """The elbow stays where it hangs unless the wrist suffers; between the tried places the best is interpolated."""
        costs = [(swivel / 60) ** 2 * 0.3 + (max(0, bend(swivel).angle - EASY) / 30) ** 2 for swivel in SWIVELS]
        least = costs.index(min(costs))
        if 0 < least < len(costs) - 1:
            before, here, after = costs[least - 1:least + 2]
            return SWIVELS[least] + 10 * (before - after) / max(1e-9, before - 2 * here + after)
        return SWIVELS[least]

    def _bend(self, chest, shoulder, at, weapon, flare, hold, own):
        held, spin, relaxed = weapon @ self.fist_turn, 0.0, None
        for _ in range(8):
            if own:
                hand = own @ self.fist_turn
            else:
                hand = Quaternion(weapon @ ALONG, spin) @ held
                if hold < 1 and relaxed:
                    hand = share(relaxed, 1).slerp(hand, hold)
            wrist = at - hand @ self.fist
            elbow, pit = joint(shoulder, wrist, self.upper, self.fore, self._hanging(chest, wrist - shoulder, flare))
            along = (wrist - elbow).normalized()
            if hold < 1:
                relaxed = self._forearm(shoulder, elbow, pit, along) @ Quaternion(self.rest, math.radians(-35 * self.sign))
            spin += (self._spin(weapon @ ALONG, held @ self.rest, along) - spin) * 0.7
        return Bend(elbow, pit, along, hand, wrist, math.degrees((hand @ self.rest).angle(along)))

    def _forearm(self, shoulder, elbow, pit, along):
        return carry(self.rest, UP, along, (elbow - shoulder).cross(pit).cross(along))

    def _hanging(self, chest, way, flare):
        """Elbows hang; they point back when the hand is low and forward when it is above the head."""
        way = way.normalized()
        raised = way.dot(chest @ UP)
        hanging = chest @ (UP * -0.8 + FORWARD * (0.55 * raised) + self.rest * 0.45)
        return Quaternion(way, math.radians(flare) * -self.sign) @ hanging

    def _spin(self, hilt, fingers, along):
        """How far the fist turns round the hilt."""
        bend, limit = (math.radians(angle) for angle in self.ease)
        flat = lambda v: v - hilt * v.dot(hilt)
        across, wanted = flat(fingers), flat(along)
        if wanted.length < 0.05:
            return 0.0
        angle = math.copysign(across.angle(wanted), across.cross(wanted).dot(hilt))
        enough = (math.cos(bend) - fingers.dot(hilt) * along.dot(hilt)) / (across.length * wanted.length)
        free = math.acos(max(-1.0, min(1.0, enough)))
        return limit * math.tanh(math.copysign(max(0.0, abs(angle) - free), angle) / limit)


RIGHT_ARM, LEFT_ARM = Arm("Right", skeleton.GRIP, (55, 90)), Arm("Left", skeleton.GRIP_LEFT, (25, 80))
