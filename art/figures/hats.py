"""Hats that can be put on and taken off. Their origin is where the bone of the head begins."""

from mathutils import Vector

import hair
import people
import skeleton
from shapes import Figure


def sedge_hat():
    figure = Figure("hat-sedge")
    hat, *cords = hair.straw_hat()
    # Black cords would look like a beard on a smooth chin.
    for cord in cords:
        cord.faces = [(corners, "vermilion") for corners, _ in cord.faces]
    figure.add(hat, *cords)
    for piece in figure.pieces:
        piece.points = [(Vector(point) - Vector(skeleton.BONES["Head"][1])) * people.HEADS for point in piece.points]
    return figure


def all_hats():
    return [sedge_hat()]
