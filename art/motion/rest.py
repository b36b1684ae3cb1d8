"""The rest pose as vectors, and functions for rotations."""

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
    """Turns (side, forward, up), as scores contain it, into a vector. `side` grows towards the figure's own left."""
    return Vector((point[0], -point[1], point[2]))


def turned(turn, lean=0.0, tilt=0.0):
    """Returns a rotation. Degrees: turn to the left, lean forward, tilt to the left. The turn is applied last."""
    return (Quaternion(UP, math.radians(turn)) @ Quaternion((1, 0, 0), math.radians(lean))
            @ Quaternion((0, 1, 0), math.radians(tilt)))


def frame(along, towards):
    """Returns the rotation that moves the x axis to `along`, and the y axis as close as possible to `towards`."""
    x = along.normalized()
    z = x.cross(towards)
    if z.length < 1e-6:
        z = x.orthogonal()
    z.normalize()
    return Matrix((x, z.cross(x), z)).transposed().to_quaternion()


def carry(along, towards, new_along, new_towards):
    """Returns the rotation that moves one pair of directions to another."""
    return frame(new_along, new_towards) @ frame(along, towards).inverted()


def twist(rotation, axis):
    """Returns the part of a rotation that turns round `axis`, in radians between -pi and pi."""
    angle = 2 * math.atan2(Vector((rotation.x, rotation.y, rotation.z)).dot(axis), rotation.w)
    return math.remainder(angle, 2 * math.pi)


def share(rotation, part):
    """Returns a part of a rotation, from 0 to 1. Takes the shorter of the two ways round."""
    return Quaternion().slerp(rotation if rotation.w >= 0 else -rotation, part)
