"""Renders pictures of figures on a floor, in poses that the solver has calculated."""

import math
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.join(os.path.dirname(HERE), "figures"))

import bpy
from mathutils import Matrix, Vector

import look
import people
import rig
import weapons
from rest import HEAD, skeleton

FIGURES = {figure.name: figure for figure in people.all_people() + weapons.all_weapons()}


def floor(reach=1.5, step=0.25, width=0.004):
    """Adds lines on the floor, 25 cm apart. They show whether the feet stand still."""
    points, faces = [], []
    for i in range(-6, 7):
        for along in (0, 1):
            a, b = i * step - width, i * step + width
            corners = [(a, -reach, 0), (b, -reach, 0), (b, reach, 0), (a, reach, 0)]
            faces.append(tuple(range(len(points), len(points) + 4)))
            points += [(y, x, z) for x, y, z in reversed(corners)] if along else corners
    mesh = bpy.data.meshes.new("floor")
    mesh.from_pydata(points, [], faces)
    mesh.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", [0.45, 0.36, 0.24, 1] * len(points))
    bpy.context.collection.objects.link(bpy.data.objects.new("floor", mesh))


class Actor:
    """A figure with its weapons, at a certain place."""

    def __init__(self, person, place=Matrix()):
        self.armature = rig.armature()
        self.armature.matrix_world = place
        body = rig.mesh(FIGURES[person], self.armature)
        look.inked(body)
        self.held = []
        for weapon, grip in zip(people.HELD[person], (skeleton.GRIP, skeleton.GRIP_LEFT)):
            tip, edge = Vector(grip["tip"]), Vector(grip["edge"])
            frame = Matrix((tip.cross(edge), -edge, tip)).transposed().to_4x4()
            frame.translation = Vector(grip["at"])
            blade = rig.mesh(FIGURES[weapon])
            self.held += [(part, frame, grip["bone"]) for part in (blade, look.inked(blade, 0.004))]

    def show(self, body):
        look.show(self.armature, body)
        for part, frame, bone in self.held:
            moved = Matrix.Translation(body.at[bone]) @ body.turns[bone].to_matrix().to_4x4() @ Matrix.Translation(-HEAD[bone])
            part.matrix_world = self.armature.matrix_world @ moved @ frame


class Stage:
    """One figure, or two that face each other at a distance of `apart` metres."""

    def __init__(self, person, size, apart=0):
        rig.clear()
        self.camera, self.middle = look.stage(*size), apart / 2
        self.actors = [Actor(person)]
        if apart:
            self.actors.append(Actor("ronin", Matrix.Translation((0, -apart, 0)) @ Matrix.Rotation(math.pi, 4, "Z")))
        floor()

    def view(self, around, above=10, span=2.5, height=0.95):
        """Places the camera. `around` is in degrees: 0 shows the figure's face, 90 its left side, 180 what the player sees."""
        a, b = math.radians(around), math.radians(above)
        way = Vector((math.sin(a) * math.cos(b), -math.cos(a) * math.cos(b), math.sin(b)))
        self.camera.location = Vector((0, -self.middle, height)) + way * 8
        self.camera.rotation_mode = "QUATERNION"
        self.camera.rotation_quaternion = way.to_track_quat("Z", "Y")
        self.camera.data.ortho_scale = span + self.middle

    def picture(self, path, bodies):
        for actor, body in zip(self.actors, bodies):
            actor.show(body)
        bpy.context.scene.render.filepath = path
        bpy.ops.render.render(write_still=True)
