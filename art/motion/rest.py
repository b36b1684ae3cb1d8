"""The rest pose as vectors, and the few turns and frames that everything here is made of."""

import math
import os
import sys

from mathutils import Matrix, Quaternion, Vector

sys.path.insert(0, os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
import skeleton

HEAD = {name: Vector(head) for name, (_, head, _) in skeleton.BONES.items()}
TAIL = {name: Vector(tail) for name, (_, _, tail) in skeleton.BONES.items()}
PARENT = {name: parent for name, (parent, _, _) in skeleton.BONES.items()}

UP, FORWARD, LEFT = Vector((0, 0, 1)), Vector((0, -1, 0)), Vector((1, 0, 0))


def place(point):
    """(side, forward, up) as a score writes it; side grows to the figure's own left."""
    return Vector((point[0], -point[1], point[2]))


def turned(turn, lean=0.0, tilt=0.0):
    """Degrees: turn to the left, lean forward, tilt to the left; the turn is applied last."""
    return (Quaternion(UP, math.radians(turn)) @ Quaternion((1, 0, 0), math.radians(lean))
            @ Quaternion((0, 1, 0), math.radians(tilt)))


def frame(along, towards):
    """The rotation that takes x to `along` and y as near as possible to `towards`."""
    x = along.normalized()
    z = x.cross(towards)
    if z.length < 1e-6:
        z = x.orthogonal()
    z.normalize()
    return Matrix((x, z.cross(x), z)).transposed().to_quaternion()


def carry(along, towards, new_along, new_towards):
    """The rotation that takes one pair of directions to another."""
    return frame(new_along, new_towards) @ frame(along, towards).inverted()


def twist(rotation, axis):
    """The part of a rotation that turns about `axis`, in radians between -pi and pi."""
    angle = 2 * math.atan2(Vector((rotation.x, rotation.y, rotation.z)).dot(axis), rotation.w)
    return math.remainder(angle, 2 * math.pi)


def share(rotation, part):
    """That part of a rotation, by the shorter way."""
    return Quaternion().slerp(rotation if rotation.w >= 0 else -rotation, part)
