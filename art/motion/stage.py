"""A place to look at poses: a jointed figure, or a real one, and pictures of it."""

import math
import os

import bpy
from mathutils import Matrix, Quaternion, Vector

from rest import HEAD, PARENT, TAIL, skeleton

THICKNESS = {"Hips": 0.12, "Spine": 0.11, "Spine1": 0.12, "Spine2": 0.13, "Neck": 0.05, "Head": 0.085, "Shoulder": 0.05,
             "Arm": 0.045, "ForeArm": 0.038, "Hand": 0.035, "UpLeg": 0.075, "Leg": 0.05, "Foot": 0.035, "ToeBase": 0.03}
LEFT_SIDE, RIGHT_SIDE, TRUNK, CLOTH = (0.25, 0.38, 0.62, 1), (0.75, 0.30, 0.20, 1), (0.85, 0.80, 0.68, 1), (0.45, 0.5, 0.4, 1)


def _tube(name, start, end, radius, colour, rings=8):
    way = end - start
    turn = Vector((0, 0, 1)).rotation_difference(way)
    outline = [(0.35, -0.6), (0.8, -0.3), (1, 0.1), (1, 0.9), (0.8, 1.0)]
    points, faces = [], []
    for width, height in outline:
        level = height * way.length if 0 < height < 1 else (height * radius if height < 0 else way.length + radius * 0.3)
        points += [start + turn @ Vector((math.cos(a) * radius * width, math.sin(a) * radius * width, level))
                   for a in (2 * math.pi * i / rings for i in range(rings))]
    for ring in range(len(outline) - 1):
        faces += [(ring * rings + i, ring * rings + (i + 1) % rings, (ring + 1) * rings + (i + 1) % rings, (ring + 1) * rings + i)
                  for i in range(rings)]
    faces += [tuple(reversed(range(rings))), tuple(range((len(outline) - 1) * rings, len(outline) * rings))]
    return _thing(name, points, faces, colour)


def _thing(name, points, faces, colour):
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata([tuple(p) for p in points], [], faces)
    thing = bpy.data.objects.new(name, mesh)
    thing.color = colour
    bpy.context.scene.collection.objects.link(thing)
    return thing


def _weapon(grip, kind):
    """A plain blade in the weapon's own space: tip along +z, edge along -y."""
    hilt, blade, depth = {"sword": (0.21, 0.72, 0.017), "great": (0.34, 1.05, 0.022), "short": (0.12, 0.45, 0.016),
                          "spear": (0.95, 1.25, 0.014)}[kind]
    rows = 9
    points, faces = [], []
    for i in range(rows + 1):
        z = 0.09 + (blade - 0.09) * i / rows
        bow = 0.035 * (z / 0.72) ** 2 if kind != "spear" else 0
        thin = 0.15 if i == rows else 1
        points += [(0, bow - depth * thin, z), (0.004, bow + depth * thin, z), (-0.004, bow + depth * thin, z)]
    for i in range(rows):
        a, b = i * 3, i * 3 + 3
        faces += [(a, a + 1, b + 1, b), (a + 1, a + 2, b + 2, b + 1), (a + 2, a, b, b + 2)]
    things = [_thing("blade", points, faces, (0.9, 0.92, 0.95, 1)),
              _tube("hilt", Vector((0, 0, -hilt)), Vector((0, 0, 0.08)), 0.017, (0.1, 0.1, 0.12, 1)),
              _tube("guard", Vector((0, 0, 0.08)), Vector((0, 0, 0.09)), 0.038, (0.7, 0.55, 0.2, 1))]
    tip, edge = Vector(grip["tip"]), Vector(grip["edge"])
    held = Matrix((tip.cross(edge), -edge, tip)).transposed().to_4x4()
    held.translation = Vector(grip["at"])
    for thing in things:
        thing.data.transform(held)
    return [(grip["bone"], thing) for thing in things]


class Stage:
    def __init__(self, weapon="sword", left_weapon=None, size=(210, 230)):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        scene = bpy.context.scene
        self.parts = []
        for bone in HEAD:
            plain = bone.replace("Left", "").replace("Right", "")
            colour = LEFT_SIDE if bone.startswith("Left") else RIGHT_SIDE if bone.startswith("Right") else TRUNK
            if plain in THICKNESS:
                self.parts.append((bone, _tube(bone, HEAD[bone], TAIL[bone], THICKNESS[plain], colour)))
            else:
                self.parts.append((bone, _tube(bone, HEAD[bone], TAIL[bone], 0.02, CLOTH)))
        nose = _tube("nose", Vector((0, -0.07, 1.62)), Vector((0, -0.12, 1.60)), 0.02, TRUNK)
        self.parts.append(("Head", nose))
        self.parts += _weapon(skeleton.GRIP, weapon)
        if left_weapon:
            self.parts += _weapon(skeleton.GRIP_LEFT, left_weapon)
        ground = _thing("ground", [(-3, -3, 0), (3, -3, 0), (3, 3, 0), (-3, 3, 0)], [(0, 1, 2, 3)], (0.80, 0.74, 0.60, 1))
        lines = [_thing("line", [(x - w, -3, 0.002), (x + w, -3, 0.002), (x + w, 3, 0.002), (x - w, 3, 0.002)], [(0, 1, 2, 3)],
                        (0.66, 0.60, 0.48, 1)) for x, w in ((i * 0.25, 0.006) for i in range(-6, 7))]
        lines += [_thing("line", [(-3, y - w, 0.002), (3, y - w, 0.002), (3, y + w, 0.002), (-3, y + w, 0.002)], [(0, 1, 2, 3)],
                         (0.66, 0.60, 0.48, 1)) for y, w in ((i * 0.25, 0.006) for i in range(-6, 7))]
        camera = bpy.data.cameras.new("camera")
        camera.type = 'ORTHO'
        self.camera = bpy.data.objects.new("camera", camera)
        scene.collection.objects.link(self.camera)
        scene.camera = self.camera
        scene.render.engine = 'BLENDER_WORKBENCH'
        scene.render.resolution_x, scene.render.resolution_y = size
        scene.render.image_settings.file_format = 'PNG'
        scene.view_settings.view_transform = 'Standard'
        shading = scene.display.shading
        shading.light, shading.color_type, shading.show_object_outline = 'STUDIO', 'OBJECT', True
        shading.show_shadows = False
        scene.display.render_aa = 'FXAA'
        scene.world = bpy.data.worlds.new("world")
        scene.world.color = (0.9, 0.85, 0.72)
        self.look(-50)

    def look(self, around, height=1.02, span=2.35, above=12):
        """Degrees round the figure: 0 sees its face, 90 its left side, -90 its right side."""
        a, b = math.radians(around), math.radians(above)
        way = Vector((math.sin(a) * math.cos(b), -math.cos(a) * math.cos(b), math.sin(b)))
        self.camera.location = Vector((0, 0, height)) + way * 8
        self.camera.rotation_mode = 'QUATERNION'
        self.camera.rotation_quaternion = way.to_track_quat('Z', 'Y')
        self.camera.data.ortho_scale = span

    def show(self, body):
        for bone, thing in self.parts:
            turn = body.turns[bone].to_matrix().to_4x4()
            thing.matrix_world = Matrix.Translation(body.at[bone]) @ turn @ Matrix.Translation(-HEAD[bone])

    def picture(self, path):
        bpy.context.scene.render.filepath = path
        bpy.ops.render.render(write_still=True)
