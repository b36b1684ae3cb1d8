"""Turns a pose into a rotation for every bone.

A pose says where the parts of the body are, not how the joints bend. Positions are (side, forward, up) in metres, and
angles are in degrees.

hips                    position of the pelvis, relative to standing upright
turn, lean, tilt        angles of the pelvis
chest                   (turn, bend, tilt) of the chest, relative to the pelvis
look                    (turn, nod) of the face, relative to the room
right_foot, left_foot   position of the ball of the foot on the ground
right_step, left_step   (turn, lift) of the foot: above 0 the heel is raised, below 0 the toes are
grip                    position of the right fist, which moves with the pelvis
blade, edge             directions in which the weapon and its edge point
hold                    1 if the left fist is on the same hilt, 0 if it is free
reach                   distance of the left fist from the right one, towards the weapon's tip
left                    position of the left fist if it is free
left_blade, left_edge   directions of a weapon in the left hand; None for a relaxed hand
ride                    1 if hands and gaze turn with the pelvis, as in rolls and falls
tuck                    1 if the feet do so too
flare                   (right, left) degrees by which the elbows are lifted outwards
"""

import math
from functools import partial

from mathutils import Quaternion, Vector

import cloth
from arm import ALONG, LEFT_ARM, RIGHT_ARM, Task, joint
from rest import FORWARD, HEAD, LEFT, PARENT, TAIL, UP, carry, place, share, turned

LIMB_SLACK = 0.004       # how far a limb can miss its target before that is reported, in metres
WRIST_LIMIT = 80         # largest angle between forearm and hand before it is reported, in degrees
# The largest part of its length to which a leg can be stretched. If a leg became quite straight, its knee would jump.
STRETCHED = 0.988
# How thick the body is at the ends of some bones, in metres.
FLESH = {"LeftLeg": 0.06, "RightLeg": 0.06, "LeftUpLeg": 0.05, "RightUpLeg": 0.05, "Hips": 0.10, "Spine1": 0.10, "Head": 0.0,
         "LeftArm": 0.04, "RightArm": 0.04, "LeftForeArm": 0.03, "RightForeArm": 0.03}


def solve(clip, complain=lambda index, limb, text: None):
    """Returns the bodies of all frames of a clip. Calls `complain` for every limb that misses its target."""
    bodies = [Body(pose, partial(complain, index)) for index, pose in enumerate(clip.frames())]
    for arm, tasks in zip((RIGHT_ARM, LEFT_ARM), zip(*(body.tasks() for body in bodies))):
        for body, task, choice in zip(bodies, tasks, arm.settle(tasks)):
            body.set_arm(arm, task, *choice)
    cloth.swing(bodies, clip.rate, clip.loop, clip.facts.get("speed", 0))
    return bodies


class Body:
    """The calculated pose of a frame: `turns` holds the rotation of each bone relative to the rest pose, and `at` the
    position of each bone's head.
    """

    def __init__(self, pose, complain):
        self.turns, self.at, self.pose, self.complain = {}, {}, pose, complain
        self._trunk()
        self._face()
        for side, sign in ("Left", 1), ("Right", -1):
            self._leg(side, sign)

    def _set(self, name, turn):
        parent = PARENT[name]
        self.turns[name] = turn
        if parent:
            self.at[name] = self.at[parent] + self.turns[parent] @ (HEAD[name] - HEAD[parent])

    def buried(self, reach):
        """Returns how far the lowest joint, or the weapon's tip, is below the ground, and its name. `reach` is the
        distance from the fist to the tip.
        """
        joints = [(self.point(bone, TAIL[bone]).z - thick, bone) for bone, thick in FLESH.items()]
        return max((-height, what) for height, what in (*joints, ((self.grip + self.tip * reach).z, "weapon")))

    def point(self, bone, rest_point):
        """Returns where a point of the rest pose is now, if it moves with the given bone."""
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
        """Returns the target of a hand. It moves with the pelvis, and with `ride` it also turns with it."""
        here, rest = self.at["Hips"], HEAD["Hips"]
        offset = place(point) - rest
        return here + offset.lerp(self.turns["Hips"] @ offset, self.pose["ride"])

    def _weapon(self, rotation):
        return share(Quaternion().slerp(self.turns["Hips"], self.pose["ride"]) @ rotation, 1)

    def tasks(self):
        """Returns the tasks of the right and the left arm."""
        pose = self.pose
        weapon, self.grip = self._weapon(pose["weapon"]), self._in_room(pose["grip"])
        self.tip = weapon @ ALONG
        on_hilt = self.grip + self.tip * pose["reach"]
        left = self._in_room(pose["left"]).lerp(on_hilt, pose["hold"])
        own = self._weapon(pose["left_weapon"]) if pose["left_weapon"] else None
        return self._task(RIGHT_ARM, self.grip, weapon, pose["flare"][0], 1, None), self._task(LEFT_ARM, left, weapon, pose["flare"][1], pose["hold"], own)

    def _task(self, arm, at, *rest):
        chest, collar = self.turns["Spine2"], arm.side + "Shoulder"
        # The collarbone helps to reach the target, and more if that is far away.
        self._set(collar, chest)
        wanted = at - self.point(collar, HEAD[arm.side + "Arm"])
        lifting = share((chest @ arm.rest).rotation_difference(wanted), min(0.30, 0.16 + max(0, wanted.length - 0.5) * 1.5))
        self._set(collar, lifting @ chest)
        return Task(chest, self.point(collar, HEAD[arm.side + "Arm"]), at, *rest)

    def set_arm(self, arm, task, swing, spin):
        upper, fore, hand, short, angle = arm.turns(task, swing, spin)
        for bone, turn in ("Arm", upper), ("ForeArm", fore), ("Hand", hand):
            self._set(arm.side + bone, turn)
        if short > LIMB_SLACK:
            self.complain(arm.side + " hand", f"misses its target by {short * 100:.0f} cm")
        if angle > WRIST_LIMIT:
            self.complain(arm.side + " wrist", f"bends {angle:.0f} degrees")

    def _leg(self, side, sign):
        thigh, shin = (TAIL[side + bone] - HEAD[side + bone] for bone in ("UpLeg", "Leg"))
        longest = (thigh.length + shin.length) * STRETCHED
        pelvis = self.turns["Hips"]
        hip = self.at["Hips"] + pelvis @ (HEAD[side + "UpLeg"] - HEAD["Hips"])
        turn, lift = self.pose[side.lower() + "_step"]
        ankle, foot = self._stand(side, turn, lift)
        if (ankle - hip).length > longest and not self.pose["tuck"]:
            lift = self._raised_heel(side, turn, max(lift, 0), hip, longest)
            ankle, foot = self._stand(side, turn, lift)
        short = (ankle - hip).length - thigh.length - shin.length
        if short > LIMB_SLACK:
            self.complain(side + " foot", f"misses its target by {short * 100:.0f} cm")

        # The knee points where the foot and the pelvis point, and a little outwards. Raising the heel doesn't turn it.
        flat = share(turned(turn), 1).slerp(share(foot, 1), self.pose["tuck"]) if lift > 0 else foot
        knee, inner = joint(hip, ankle, thigh.length, shin.length, flat @ FORWARD * 0.6 + pelvis @ (FORWARD * 0.7 + LEFT * sign * 0.12))
        upper, lower = knee - hip, ankle - knee
        self._set(side + "UpLeg", carry(thigh, FORWARD, upper, -inner))
        self._set(side + "Leg", carry(shin, FORWARD, lower, inner.cross(upper).cross(lower)))
        self._set(side + "Foot", foot)
        height = self.pose[side.lower() + "_foot"][2]
        grounded = max(0.0, min(1.0, 1 - height / 0.05)) * (1 - self.pose["tuck"]) if lift > 0 else 0
        self._set(side + "ToeBase", share(foot, 1).slerp(share(turned(turn), 1), grounded))

    def _stand(self, side, turn, lift):
        """Returns the position of the ankle and the rotation of the foot. The foot rests on its ball, or on its heel if
        `lift` is below 0.
        """
        ball, ankle = TAIL[side + "Foot"], HEAD[side + "Foot"]
        heel = Vector((ankle.x, ankle.y + 0.05, 0))
        foot, pivot = turned(turn, lift), ball if lift >= 0 else heel
        target = place(self.pose[side.lower() + "_foot"]) + UP * ball.z
        there = target + turned(turn) @ (pivot - ball) + foot @ (ankle - pivot)
        pelvis, tuck = self.turns["Hips"], self.pose["tuck"]
        riding = self.at["Hips"] + pelvis @ (there - HEAD["Hips"])
        return there.lerp(riding, tuck), share(foot, 1).slerp(share(pelvis @ foot, 1), tuck)

    def _raised_heel(self, side, turn, least, hip, longest):
        """Returns the smallest angle of the heel at which the leg reaches the foot. If the leg is too short for any angle,
        returns the one that comes closest.
        """
        away = lambda lift: (self._stand(side, turn, lift)[0] - hip).length
        most = min(range(math.ceil(least), 71), key=away)
        if away(most) > longest:
            return most
        for _ in range(18):
            middle = (least + most) / 2
            if away(middle) > longest:
                least = middle
            else:
                most = middle
        return most
