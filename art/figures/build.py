"""Writes all figures, weapons and hats to content/Models. To write only some, name them after --."""

import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.dirname(HERE)]

import bpy

import hats
import people
import rig
import weapons

MODELS = os.path.join(HERE, "..", "..", "content", "Models")


def export(figure, skinned):
    rig.clear()
    made = rig.mesh(figure, rig.armature() if skinned else None)
    path = os.path.abspath(os.path.join(MODELS, figure.name + ".glb"))
    bpy.ops.export_scene.gltf(
        filepath=path, export_format="GLB", export_animations=False, export_skins=skinned, export_all_influences=False,
        export_texcoords=True, export_normals=True, export_colors=True, export_materials="EXPORT", export_yup=True)
    print(f"{figure.name}: {rig.triangles(made)} triangles, {os.path.getsize(path) // 1024} KB")


os.makedirs(MODELS, exist_ok=True)
chosen = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
for figures, skinned in ((people.all_people(), True), (weapons.all_weapons(), False), (hats.all_hats(), False)):
    for figure in figures:
        if not chosen or figure.name in chosen:
            export(figure, skinned)
