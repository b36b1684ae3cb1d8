"""Turns figures into Blender objects: the shared skeleton, and one skinned mesh for each figure."""

import bpy

import skeleton


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)


def armature():
    """Creates the shared skeleton as an armature in its rest pose."""
    data = bpy.data.armatures.new("Armature")
    rig = bpy.data.objects.new("Armature", data)
    bpy.context.collection.objects.link(rig)
    bpy.context.view_layer.objects.active = rig
    bpy.ops.object.mode_set(mode="EDIT")
    for name, (parent, head, tail) in skeleton.BONES.items():
        bone = data.edit_bones.new(skeleton.PREFIX + name)
        bone.head, bone.tail, bone.roll = head, tail, 0
        if parent:
            bone.parent = data.edit_bones[skeleton.PREFIX + parent]
    bpy.ops.object.mode_set(mode="OBJECT")
    return rig


def material():
    """Returns the material that all figures share. It shows nothing but vertex colours."""
    made = bpy.data.materials.get("Print")
    if made:
        return made
    made = bpy.data.materials.new("Print")
    made.use_nodes = True
    shader = made.node_tree.nodes["Principled BSDF"]
    shader.inputs["Roughness"].default_value = 1
    colour = made.node_tree.nodes.new("ShaderNodeVertexColor")
    colour.layer_name = "Col"
    made.node_tree.links.new(colour.outputs["Color"], shader.inputs["Base Color"])
    made.use_backface_culling = True
    return made


def mesh(figure, rig=None):
    """Creates the figure as one mesh. If there is a rig, the mesh is skinned to it."""
    positions, normals, colours, cloth, weights, faces = figure.joined()
    data = bpy.data.meshes.new(figure.name)
    data.from_pydata(positions, [], faces)
    colour = data.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    colour.data.foreach_set("color", [v for c in colours for v in c])
    data.color_attributes.render_color_index = data.color_attributes.active_color_index = 0
    if any(u for u, _ in cloth):
        data.uv_layers.new(name="Cloth").data.foreach_set("uv", [v for loop in data.loops for v in cloth[loop.vertex_index]])
    data.polygons.foreach_set("use_smooth", [True] * len(faces))
    data.use_auto_smooth = True
    data.normals_split_custom_set_from_vertices(normals)
    data.materials.append(material())
    made = bpy.data.objects.new(figure.name, data)
    bpy.context.collection.objects.link(made)
    if rig:
        groups = {name: made.vertex_groups.new(name=skeleton.PREFIX + name) for name in skeleton.BONES}
        for index, parts in enumerate(weights):
            total = sum(parts.values())
            for bone, part in parts.items():
                if part / total > 0.01:
                    groups[bone].add([index], part / total, "REPLACE")
        made.parent = rig
        made.modifiers.new("Armature", "ARMATURE").object = rig
    return made


def triangles(thing):
    thing.data.calc_loop_triangles()
    return len(thing.data.loop_triangles)
