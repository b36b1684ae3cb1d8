"""Hats that can be put on and taken off. Their origin is where the bone "Hat" begins."""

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
        still = Vector(skeleton.BONES[piece.bones][1])
        piece.points = [still + (point - still) * people.HEADS - Vector(skeleton.BONES["Hat"][1]) for point in piece.points]
    return figure


def all_hats():
    return [sedge_hat()]
