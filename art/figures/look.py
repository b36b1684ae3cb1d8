"""Renders pictures of figures: blender -b -P look.py -- OUT VIEWS FIGURES [POSES] [ZOOM] [SIZE]

The figures have two flat tones and an ink outline, as in the game. Views, figures and poses can be lists with commas.

VIEWS    degrees round the figure, or front, three, side, threeback, back or right.
         Close views begin with face, hand, belt, chest or foot: face30, hand-60
FIGURES  names of figures, or "all" for all people
POSES    clips with a time in seconds (Cut1@0.3), "rest", or "own" for the stance that suits the figure's weapon
"""

import math
import os
import subprocess
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
ART = os.path.dirname(HERE)
sys.path[:0] = [HERE, ART, os.path.join(ART, "motion")]

import bpy
from mathutils import Matrix, Quaternion, Vector

import palette
import people
import rig
import skeleton
import weapons
from clip import CLIPS, load_scores
from solver import solve

load_scores()
solved = {}
SCRATCH = os.environ.get("TMPDIR", "/tmp")
TONES = os.path.join(SCRATCH, f"tones-{os.getpid()}.exr")


def two_tones():
    """Creates a light that makes surfaces either lit or shaded, with a narrow transition, and returns its name."""
    size = 256
    image = bpy.data.images.new("tones", size, size, float_buffer=True)
    light = Vector((-0.45, 0.55, 0.70)).normalized()
    pixels = []
    for j in range(size):
        for i in range(size):
            x, y = (i + 0.5) / size * 2 - 1, (j + 0.5) / size * 2 - 1
            z = math.sqrt(max(0, 1 - x * x - y * y))
            lit = min(1, max(0, (Vector((x, y, z)).dot(light) - 0.10) / 0.05))
            pixels += [0.46 + 0.54 * lit, 0.44 + 0.56 * lit, 0.50 + 0.50 * lit, 1]
    image.pixels.foreach_set(pixels)
    image.filepath_raw, image.file_format = TONES, "OPEN_EXR"
    image.save()
    return bpy.context.preferences.studio_lights.load(TONES, "MATCAP").name


def stage(width, height):
    scene = bpy.context.scene
    scene.render.engine = "BLENDER_WORKBENCH"
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.view_settings.view_transform = "Standard"
    scene.display.render_aa = "8"
    shading = scene.display.shading
    shading.light, shading.color_type = "MATCAP", "VERTEX"
    shading.studio_light = two_tones()
    shading.show_backface_culling = True
    shading.show_specular_highlight = False
    world = bpy.data.worlds.new("paper")
    world.color = palette.linear("paper")
    scene.world = world
    shading.background_type = "WORLD"
    camera = bpy.data.objects.new("camera", bpy.data.cameras.new("camera"))
    camera.data.type = "ORTHO"
    bpy.context.collection.objects.link(camera)
    scene.camera = camera
    return camera


def inked(thing, width=0.006):
    """Adds the ink outline: a black copy of the mesh that is pushed out along its normals and turned inside out."""
    copy = thing.copy()
    copy.data = thing.data.copy()
    bpy.context.collection.objects.link(copy)
    data = copy.data
    colours = data.color_attributes["Col"].data
    normals = {}
    data.calc_normals_split()
    for loop in data.loops:
        normals[loop.vertex_index] = loop.normal.copy()
    for index, vertex in enumerate(data.vertices):
        vertex.co += normals.get(index, Vector()) * width * colours[index].color[3]
        colours[index].color = (*palette.linear("ink"), 1)
    data.flip_normals()
    return copy


def act(armature, name):
    """Poses the figure as in a clip, including its swinging cloth. The name can end in a time in seconds, for example
    "Cut1@0.3".
    """
    name, _, time = name.partition("@")
    if name not in solved:
        solved[name] = solve(CLIPS[name])
    show(armature, solved[name][min(len(solved[name]) - 1, round(float(time or 0) * CLIPS[name].rate))])


def show(armature, shown):
    """Poses the figure like a frame that the solver has calculated."""
    for bone in armature.pose.bones:
        plain = bone.name.removeprefix(skeleton.PREFIX)
        rest = bone.bone.matrix_local.to_quaternion()
        above = shown.turns[skeleton.BONES[plain][0]] if bone.parent else Quaternion()
        bone.rotation_mode = "QUATERNION"
        bone.rotation_quaternion = rest.inverted() @ above.inverted() @ shown.turns[plain] @ rest
        if not bone.parent:
            bone.location = rest.inverted() @ (shown.at[plain] - bone.bone.head_local)
    bpy.context.view_layer.update()


# Close views: the bone at whose end the camera looks, and the width of the view in metres.
CLOSE = {"face": ("Neck", 0.45), "hand": ("RightHand", 0.40), "belt": ("Hips", 0.7), "chest": ("Spine1", 0.8), "foot": ("RightFoot", 0.5)}
TURNS = {"front": 0, "three": 35, "side": 90, "back": 180, "threeback": 145, "right": -90}


def hold(armature, weapon, grip):
    """Puts a weapon into a fist."""
    at, tip, edge = (Vector(grip[key]) for key in ("at", "tip", "edge"))
    frame = Matrix((tip.cross(-edge) * -1, -edge, tip)).transposed().to_4x4()
    frame.translation = at
    bone = armature.pose.bones[skeleton.PREFIX + grip["bone"]]
    for part in (weapon, inked(weapon, 0.004)):
        part.matrix_world = armature.matrix_world @ bone.matrix @ bone.bone.matrix_local.inverted() @ frame


def picture(path, figure, pose, view, armed, size, zoom):
    rig.clear()
    camera = stage(*size)
    armature = rig.armature()
    body = rig.mesh(figure, armature)
    inked(body)
    if pose != "rest":
        act(armature, people.STANCE.get(figure.name, "StanceMiddle") if pose == "own" else pose)
    for weapon, grip in armed:
        hold(armature, rig.mesh(weapon), grip)
    place = next((p for p in CLOSE if view.startswith(p)), "")
    around = view[len(place):]
    angle = math.radians(TURNS[around] if around in TURNS else float(around or 20))
    bone, span = CLOSE.get(place, (None, 2.3))
    camera.data.ortho_scale = span / zoom
    look = armature.pose.bones[skeleton.PREFIX + bone].tail.copy() if bone else Vector((0, 0, 1.0))
    camera.rotation_euler = (math.radians(88), 0, angle)
    camera.location = look + Matrix.Rotation(angle, 3, "Z") @ Vector((0, -6, 0.2))
    bpy.context.scene.render.filepath = path
    bpy.ops.render.render(write_still=True)


def main(out, views, names, poses="rest", zoom="1", size="420x420"):
    figures = {f.name: f for f in people.all_people() + weapons.all_weapons()}
    size = tuple(int(v) for v in size.split("x"))
    tiles = []
    for name in people.HELD if names == "all" else names.split(","):
        for pose in poses.split(","):
            for view in views.split(","):
                tiles.append(os.path.join(SCRATCH, f"look-{os.getpid()}-{len(tiles)}.png"))
                grips = [(figures[w], grip) for w, grip in zip(people.HELD.get(name, ()), (skeleton.GRIP, skeleton.GRIP_LEFT))]
                picture(tiles[-1], figures[name], pose, view, grips, size, float(zoom))
    columns = len(views.split(",")) * (len(poses.split(",")) if len(views.split(",")) < 3 else 1)
    subprocess.run(["montage", *tiles, "-tile", f"{min(columns, 6)}x", "-geometry", "+2+2", "-quality", "85", out], check=True)
    for tile in (*tiles, TONES):
        os.remove(tile)


if __name__ == "__main__":
    main(*sys.argv[sys.argv.index("--") + 1:])
