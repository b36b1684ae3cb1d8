"""Makes sleeves, hems, hair and the sheath swing, as damped pendulums on a body whose pose is known. Hats only tip where
they meet the ground.
"""

import math
from collections import namedtuple

from mathutils import Quaternion, Vector

from rest import HEAD, PARENT, TAIL, UP

# `weight` pulls down, `spring` pulls back to the rest pose, `drag` slows the movement (all per second). `reach` is the
# largest angle from the rest pose, in degrees.
Hanging = namedtuple("Hanging", "weight spring drag reach")
KINDS = {"Sleeve": Hanging(60, 25, 7, 55), "Hem": Hanging(45, 60, 8, 26), "Hair": Hanging(15, 160, 10, 30), "Sheath": Hanging(5, 260, 14, 12)}
# Where the sheath and the hair point when the figure lies on the ground, in the directions of the rest pose.
LYING = {"Sheath": (0.12, 0.06, -1), "Hair": (0, -0.1, -1)}
BRIM = 0.32              # from the middle of a hat to its edge, in metres
STEPS = 4


def swing(bodies, rate, loop, wind=0.0):
    """Sets the cloth bones of consecutive poses. `wind` is the speed at which the figure runs, in metres per second."""
    for bone in HEAD:
        kind = KINDS.get(bone.replace("Left", "").replace("Right", ""))
        if kind:
            _swing(bone, kind, bodies, 1 / rate, loop, Vector((0, wind, 0)))
    for body in bodies:
        _tip_hat(body)


def _swing(bone, kind, bodies, frame, loop, wind):
    rest, parent = TAIL[bone] - HEAD[bone], PARENT[bone]
    length = rest.length
    anchors = [body.point(parent, HEAD[bone]) for body in bodies]
    rests = [(body.turns[parent] @ _laid(body, bone, rest)).normalized() for body in bodies]
    settle = 0 if loop else 45
    order = [0] * settle + list(range(len(bodies)))
    if loop:
        order = list(range(len(bodies) - 1)) * 3 + [0]
    bob, speed, before = anchors[order[0]] + rests[order[0]] * length, Vector(), order[0]
    found = {}
    for index in order:
        for step in range(1, STEPS + 1):
            part, time = step / STEPS, frame / STEPS
            anchor = anchors[before].lerp(anchors[index], part)
            home = rests[before].lerp(rests[index], part).normalized()
            pull = (anchor + home * length - bob) * kind.spring - UP * (kind.weight * length) - (speed - wind) * kind.drag
            speed += pull * time
            there = bob + speed * time
            there.z = max(there.z, 0.03)        # the ground stops it
            way = _within(there - anchor, home, math.radians(kind.reach))
            there = anchor + way * length
            speed = (there - bob) / time
            bob = there
        found[index] = way
        before = index
    if loop:
        found[len(bodies) - 1] = found[0]
    for index, body in enumerate(bodies):
        body.at[bone] = anchors[index]
        body.turns[bone] = (body.turns[parent] @ rest).rotation_difference(found[index]) @ body.turns[parent]


def _tip_hat(body):
    """Turns the hat of a fallen fighter upwards until its brim no longer is in the ground but lies on it."""
    head, at = body.turns["Head"], body.point("Head", HEAD["Hat"])
    steepest = math.asin(min(1.0, max(0.0, at.z / BRIM)))
    body.at["Hat"] = at
    body.turns["Hat"] = (head @ UP).rotation_difference(_within(head @ UP, UP, steepest)) @ head


def _laid(body, bone, rest):
    """Returns where a bone points before it swings. The sheath and the hair stand out behind an upright figure, but lie
    along the thigh and the back of a figure that lies on the ground.
    """
    if bone not in LYING:
        return rest
    upright = abs((body.turns["Hips"] @ UP).z)
    lying = min(1.0, max(0.0, (0.75 - upright) / 0.5))
    return rest.lerp(Vector(LYING[bone]) * rest.length, lying)


def _within(way, home, reach):
    way = way.normalized()
    angle = home.angle(way, 0)
    if angle <= reach:
        return way
    return Quaternion(home.cross(way), reach) @ home
