"""Turns a pose, written as targets, into a rotation for every bone.

A pose says where things are, not how joints bend. Lengths in metres as (side, forward, up), angles in degrees:

hips    offset of the pelvis from upright standing            turn, lean, tilt   its angles
chest   (turn, bend, tilt) of the chest against the pelvis    look   (turn, nod) of the face, against the room
right_foot, left_foot   ball of the foot on the ground        right_step, left_step   (turn, lift): heel up, or toes up below 0
grip    the right fist, moving with the pelvis                blade, edge   where the weapon points and its edge looks
hold    1: the left fist is on the same hilt, 0: it is free   reach  its distance from the right fist towards the tip
left    the left fist when it is free                         left_blade, left_edge   for a weapon of its own; None: relaxed hand
ride    1: hands and gaze turn with the pelvis (rolls, falls) tuck   1: so do the feet
flare   (right, left) degrees by which the elbows are lifted outwards
"""

import math

from mathutils import Quaternion, Vector

from rest import FORWARD, HEAD, LEFT, PARENT, TAIL, UP, carry, frame, place, share, skeleton, turned, twist

LIMB_SLACK = 0.004       # metres by which a limb may miss before it is reported
WRIST_LIMIT = 80         # degrees between forearm and hand
STRETCHED = 0.988        # a leg is never straighter than this share of its length: straight knees snap


def _fist(grip):
    rest = frame(Vector(grip["tip"]), Vector(grip["edge"]))
    return HEAD[grip["bone"]], Vector(grip["at"]), rest.inverted()


RIGHT_FIST, LEFT_FIST = _fist(skeleton.GRIP), _fist(skeleton.GRIP_LEFT)


class Body:
    """One solved pose: `turns` holds each bone's rotation away from rest in the figure's space, `at` each bone's head."""

    def __init__(self, pose, complain=lambda limb, text: None):
        self.turns, self.at, self.pose, self.complain = {}, {}, pose, complain
        self._trunk()
        self._face()
        self._arms()
        for side, sign in ("Left", 1), ("Right", -1):
            self._leg(side, sign)
        for name in HEAD:
            if name not in self.turns:          # cloth follows its parent until it is swung
                self._set(name, self.turns[PARENT[name]])

    def _set(self, name, turn):
        parent = PARENT[name]
        self.turns[name] = turn
        if parent:
            self.at[name] = self.at[parent] + self.turns[parent] @ (HEAD[name] - HEAD[parent])

    def point(self, bone, rest_point):
        """Where a point that lies at `rest_point` in rest pose is now, moved by that bone."""
        return self.at[bone] + self.turns[bone] @ (Vector(rest_point) - HEAD[bone])

    def _trunk(self):
        pose = self.pose
        self.at["Hips"] = HEAD["Hips"] + place(pose["hips"])
        self._set("Hips", turned(pose["turn"], pose["lean"], pose["tilt"]))
        for bone, part in ("Spine", 0.3), ("Spine1", 0.65), ("Spine2", 1.0):
            self._set(bone, self.turns["Hips"] @ turned(*(part * angle for angle in pose["chest"])))

    def _face(self):
        chest, (turn, nod) = self.turns["Spine2"], self.pose["look"]
        free = chest.inverted() @ turned(turn, nod)
        riding = turned(turn, nod)
        aim = share(free, 1).slerp(riding, self.pose["ride"])
        if math.degrees(aim.angle) > 75:
            aim = share(aim, math.radians(75) / aim.angle)
        self._set("Neck", chest @ share(aim, 0.45))
        self._set("Head", chest @ aim)

    def _in_room(self, point):
        """A hand's target: it moves along with the pelvis and, when it rides, turns with it."""
        here, rest = self.at["Hips"], HEAD["Hips"]
        offset = place(point) - rest
        return here + offset.lerp(self.turns["Hips"] @ offset, self.pose["ride"])

    def _weapon(self, rotation):
        return share(Quaternion().slerp(self.turns["Hips"], self.pose["ride"]) @ rotation, 1)

    def _arms(self):
        pose = self.pose
        weapon, grip = self._weapon(pose["weapon"]), self._in_room(pose["grip"])
        self.tip = weapon @ Vector((1, 0, 0))
        self.grip = grip
        self._arm("Right", -1, RIGHT_FIST, grip, weapon, (55, 90), pose["flare"][0])

        on_hilt = grip + self.tip * pose["reach"]
        free = self._in_room(pose["left"])
        own = self._weapon(pose["left_weapon"]) if pose["left_weapon"] else None
        self._arm("Left", 1, LEFT_FIST, free.lerp(on_hilt, pose["hold"]), weapon, (25, 80), pose["flare"][1], pose["hold"], own)

    def _arm(self, side, sign, fist, at, weapon, ease, flare, hold=1.0, own=None):
        wrist_rest, fist_rest, fist_turn = fist
        chest = self.turns["Spine2"]
        out = chest @ (LEFT * sign)
        self._set(side + "Shoulder", chest)
        shoulder_rest = self.point(side + "Shoulder", HEAD[side + "Arm"])
        wanted = (at - shoulder_rest)
        lifting = share(out.rotation_difference(wanted), min(0.30, 0.16 + max(0, wanted.length - 0.5) * 1.5))
        self._set(side + "Shoulder", lifting @ chest)
        shoulder = self.point(side + "Shoulder", HEAD[side + "Arm"])

        upper, fore = (TAIL[side + "Arm"] - HEAD[side + "Arm"]).length, (TAIL[side + "ForeArm"] - HEAD[side + "ForeArm"]).length
        arm_rest = LEFT * sign
        held = weapon @ fist_turn
        spin, relaxed, hand = 0.0, None, held
        for _ in range(10):
            if own:
                hand = own @ fist_turn
            else:
                gripping = Quaternion(weapon @ Vector((1, 0, 0)), spin) @ held
                hand = gripping if hold >= 1 or relaxed is None else share(relaxed, 1).slerp(gripping, hold)
            wrist = at - hand @ (fist_rest - wrist_rest)
            elbow, pit = self._bend(shoulder, wrist, upper, fore, self._elbow_way(shoulder, wrist, out, chest, sign, flare))
            along = (wrist - elbow).normalized()
            hinge = (elbow - shoulder).cross(pit)
            forearm = carry(arm_rest, UP, along, hinge.cross(along))
            relaxed = forearm @ Quaternion(arm_rest, math.radians(-35 * sign))
            spin += (self._spin(weapon, held, arm_rest, along, *ease) - spin) * 0.7

        short = (wrist - shoulder).length - upper - fore
        if short > LIMB_SLACK:
            self.complain(side + " hand", f"misses by {short * 100:.0f} cm")
        bent = math.degrees((hand @ arm_rest).angle(along))
        if bent > WRIST_LIMIT:
            self.complain(side + " wrist", f"bends {bent:.0f} degrees")

        # The roll is shared along the arm, so that no single joint wrings the sleeve.
        reach = (elbow - shoulder).normalized()
        swung = out.rotation_difference(reach) @ chest
        hinged = carry(arm_rest, UP, reach, pit)
        rolled = twist(hinged @ swung.inverted(), reach)
        self._set(side + "Arm", Quaternion(reach, rolled * 0.5) @ swung)
        wrung = twist(hand @ forearm.inverted(), along)
        self._set(side + "ForeArm", Quaternion(along, wrung * 0.5) @ forearm)
        self._set(side + "Hand", hand)

    @staticmethod
    def _spin(weapon, held, arm_rest, along, bend, limit):
        """How far the fist turns round the hilt, at most `limit`, so that the wrist bends no more than `bend`."""
        axis = weapon @ Vector((1, 0, 0))
        flat = lambda v: v - axis * v.dot(axis)
        fingers, wanted = flat(held @ arm_rest), flat(along)
        if wanted.length < 0.05:
            return 0.0
        angle = fingers.angle(wanted) * (1 if fingers.cross(wanted).dot(axis) > 0 else -1)
        lean = (held @ arm_rest).dot(axis)
        enough = (math.cos(math.radians(bend)) - lean * along.dot(axis)) / (fingers.length * wanted.length)
        free = math.acos(max(-1.0, min(1.0, enough)))
        spin = math.copysign(max(0.0, abs(angle) - free), angle)
        limit = math.radians(limit)
        return limit * math.tanh(spin / limit)

    @staticmethod
    def _elbow_way(shoulder, wrist, out, chest, sign, flare):
        """Elbows hang; they point back when the hand is low and forward when it is above the head."""
        way = (wrist - shoulder).normalized()
        raised = way.dot(chest @ UP)
        hanging = chest @ (UP * -0.8 + FORWARD * (0.55 * raised)) + out * 0.45
        return Quaternion(way, math.radians(flare) * -sign) @ hanging

    @staticmethod
    def _bend(start, end, first, second, bow):
        """The middle joint of two bones between `start` and `end`, bowed towards `bow`, and the inner side of the bend."""
        way = end - start
        length = max(abs(first - second) + 1e-3, min(way.length, (first + second) * 0.9995))
        way.normalize()
        bow = (bow - way * bow.dot(way)).normalized()
        along = (first * first + length * length - second * second) / (2 * length)
        joint = start + way * along + bow * math.sqrt(max(0, first * first - along * along))
        upper = (joint - start).normalized()
        inner = -bow - upper * -bow.dot(upper)
        return joint, inner.normalized()

    def _leg(self, side, sign):
        pose, key = self.pose, side.lower()
        ball_rest, ankle_rest = TAIL[side + "Foot"], HEAD[side + "Foot"]
        heel_rest = Vector((ankle_rest.x, ankle_rest.y + 0.05, 0.0))
        self.turns[side + "UpLeg"] = self.turns["Hips"]
        hip = self.at["Hips"] + self.turns["Hips"] @ (HEAD[side + "UpLeg"] - HEAD["Hips"])
        thigh = (TAIL[side + "UpLeg"] - HEAD[side + "UpLeg"]).length
        shin = (TAIL[side + "Leg"] - HEAD[side + "Leg"]).length
        turn, lift = pose[key + "_step"]
        target = place(pose[key + "_foot"])
        tuck = pose["tuck"]

        def stand(lift):
            flat = turned(turn)
            foot = turned(turn, lift)
            ball = target + UP * ball_rest.z
            if lift >= 0:
                ankle = ball + foot @ (ankle_rest - ball_rest)
            else:
                ankle = ball + flat @ (heel_rest - ball_rest) + foot @ (ankle_rest - heel_rest)
            if tuck:
                around = self.turns["Hips"]
                ankle = ankle.lerp(self.at["Hips"] + around @ (ankle - HEAD["Hips"]), tuck)
                foot = share(foot, 1).slerp(share(around @ foot, 1), tuck)
            return ankle, foot

        longest = (thigh + shin) * STRETCHED
        ankle, foot = stand(lift)
        if (ankle - hip).length > longest and not tuck:
            low, high = max(lift, 0), 70.0
            for _ in range(18):
                middle = (low + high) / 2
                if (stand(middle)[0] - hip).length > longest:
                    low = middle
                else:
                    high = middle
            lift = high
            ankle, foot = stand(lift)
        if (ankle - hip).length > (thigh + shin) * 0.9995 + LIMB_SLACK:
            self.complain(side + " foot", f"misses by {((ankle - hip).length - thigh - shin) * 100:.0f} cm")

        knee_way = (foot @ FORWARD) * 0.6 + (self.turns["Hips"] @ (FORWARD * 0.7 + LEFT * sign * 0.12))
        if lift > 0:
            knee_way = (turned(turn) @ FORWARD * (1 - tuck) + foot @ FORWARD * tuck) * 0.6 + (self.turns["Hips"] @ (FORWARD * 0.7 + LEFT * sign * 0.12))
        knee, inner = self._bend(hip, ankle, thigh, shin, knee_way)
        upper, lower = knee - hip, ankle - knee
        front = FORWARD
        hinge = upper.cross(-inner)
        self._set(side + "UpLeg", carry(TAIL[side + "UpLeg"] - HEAD[side + "UpLeg"], front, upper, -inner))
        self._set(side + "Leg", carry(TAIL[side + "Leg"] - HEAD[side + "Leg"], front, lower, hinge.cross(lower)))
        self._set(side + "Foot", foot)
        on_ground = max(0.0, min(1.0, 1 - target.z / 0.05)) * (1 - tuck) if lift > 0 else 0
        self._set(side + "ToeBase", share(foot, 1).slerp(share(turned(turn), 1), on_ground))
