"""Renders places roughly as the game draws them: flat light and shade, ink and mist, but no shadows.

blender -b -P art/places/look.py -- OUT.png PLACE [x y z  tx ty tz  [degrees]]
    a place in places.json, seen from x y z towards tx ty tz, with a view of that many degrees
blender -b -P art/places/look.py -- OUT.png pieces
    all pieces, side by side
"""
import json
import math
import sys
from pathlib import Path

import bpy
import numpy as np
from mathutils import Vector

sys.path.insert(0, str(Path(__file__).parent))
sys.path.insert(0, str(Path(__file__).parents[1]))
from mesh import turn

np.bool = bool   # the importer of Blender 3.4 still uses the old name
MODELS = Path(__file__).parents[2] / "content/Models"
# Turns the game's x, y and z into Blender's. One is a mirror image of the other.
TO_BLENDER = np.array([[-1, 0, 0], [0, 0, -1], [0, 1, 0]], float)


def painted(linear):
    return np.where(linear <= 0.0031308, linear * 12.92, 1.055 * np.maximum(linear, 1e-6) ** (1 / 2.4) - 0.055)


def colour(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


class Print:
    def __init__(self, air, light, eye, target, degrees=55, size=(1280, 720)):
        self.air, self.eye = air, np.array(eye, float)
        self.sun, self.sunlight = turn(*light["rotation"]) @ (0, 0, -1), colour(light["color"])
        bpy.ops.wm.read_factory_settings(use_empty=True)
        scene = self.scene = bpy.context.scene
        scene.render.resolution_x, scene.render.resolution_y = size
        scene.view_settings.view_transform = "Standard"
        shading = scene.display.shading
        shading.light, shading.color_type, shading.show_backface_culling = "FLAT", "VERTEX", True
        scene.display.render_aa = "8"
        camera = bpy.data.cameras.new("eye")
        camera.sensor_fit, camera.angle, camera.clip_end = "VERTICAL", math.radians(degrees), 2000
        eye_object = bpy.data.objects.new("eye", camera)
        at, to = (Vector(TO_BLENDER @ np.array(p, float)) for p in (eye, target))
        eye_object.location = at
        eye_object.rotation_euler = (to - at).to_track_quat("-Z", "Y").to_euler()
        scene.collection.objects.link(eye_object)
        scene.camera = eye_object
        self.models = {}
        self.sky()

    def read(self, name):
        """Returns positions, normals, colours and triangles of a model, in the game's coordinates."""
        if name not in self.models:
            before = set(bpy.data.objects)
            bpy.ops.import_scene.gltf(filepath=str(MODELS / name))
            made = [o for o in bpy.data.objects if o not in before]
            parts = []
            for o in made:
                if o.type == "MESH" and o.name.partition(".")[0] != "far":
                    mesh, n = o.data, len(o.data.vertices)
                    place = np.array(o.matrix_world)
                    points, normals = np.zeros(n * 3), np.zeros(n * 3)
                    mesh.vertices.foreach_get("co", points)
                    mesh.calc_normals_split()
                    corner = np.zeros(len(mesh.loops) * 3)
                    mesh.loops.foreach_get("normal", corner)
                    index = np.zeros(len(mesh.loops), int)
                    mesh.loops.foreach_get("vertex_index", index)
                    normals = np.zeros((n, 3))
                    normals[index] = corner.reshape(-1, 3)
                    tint = np.ones((n, 4))
                    if mesh.color_attributes:
                        layer = mesh.color_attributes[0]
                        raw = np.zeros(len(layer.data) * 4)
                        layer.data.foreach_get("color", raw)
                        raw = raw.reshape(-1, 4)
                        if layer.domain == "CORNER":
                            tint[index] = raw
                        else:
                            tint = raw
                    points = points.reshape(-1, 3) @ place[:3, :3].T + place[:3, 3]
                    parts.append((points @ TO_BLENDER, normals @ place[:3, :3].T @ TO_BLENDER, tint, index.reshape(-1, 3)))
            for o in made:
                bpy.data.objects.remove(o)
            self.models[name] = parts
        return self.models[name]

    def put(self, name, at=(0, 0, 0), rotation=(0, 0, 0), scale=(1, 1, 1)):
        m = turn(*rotation)
        for points, normals, tint, triangles in self.read(name):
            p = points * np.array(scale) @ m.T + np.array(at, float)
            n = normals / np.array(scale) @ m.T
            n /= np.maximum(np.linalg.norm(n, axis=1, keepdims=True), 1e-6)
            lit = np.clip((n @ self.sun - 0.02) / 0.08, 0, 1)[:, None]
            tone = painted(tint[:, :3]) * (colour(self.air["shade"]) * (1 - lit) + self.sunlight * lit)
            away = np.linalg.norm(p - self.eye, axis=1)
            self.surface(name, p, triangles, self.misted(tone, away))
            drawn = triangles[tint[triangles, 3].max(1) > 0]
            if len(drawn):
                wide = np.clip(0.018 * away / 8, 0.006, 0.06) * tint[:, 3]
                self.surface(name + " ink", p + n * wide[:, None], drawn[:, ::-1], self.misted(np.full_like(tone, 0.1), away))

    def misted(self, tone, away):
        far = np.clip((away - self.air["mistFrom"]) / (self.air["mistTo"] - self.air["mistFrom"]), 0, 1)
        far = (far * (2 - far))[:, None]
        return tone * (1 - far) + colour(self.air["mist"]) * far

    def surface(self, name, points, triangles, tone):
        mesh = bpy.data.meshes.new(name)
        mesh.from_pydata((points @ TO_BLENDER.T).tolist(), [], triangles.tolist())
        layer = mesh.color_attributes.new("Color", "FLOAT_COLOR", "POINT")
        linear = np.where(tone <= 0.04045, tone / 12.92, ((np.clip(tone, 0, 1) + 0.055) / 1.055) ** 2.4)
        layer.data.foreach_set("color", np.hstack([linear, np.ones((len(linear), 1))]).ravel())
        mesh.color_attributes.active_color_index = mesh.color_attributes.render_color_index = 0
        self.scene.collection.objects.link(bpy.data.objects.new(name, mesh))

    def sky(self):
        """Adds a dome with the colours of the sky, and the sun's disc."""
        air, wide = self.air, 96
        heights = [math.radians(h) for h in (-89, -30, -12, -1, 0, 2, 4, 7, 10, 14, 18, 22, 28, 34, 40, 60, 89)]
        step = lambda a, b, v: (lambda t: t * t * (3 - 2 * t))(min(1, max(0, (v - a) / (b - a))))
        points, tones, faces = [], [], []
        for h in heights:
            y = math.sin(h)
            tone = colour(air["horizon"]) * (1 - step(0.03, 0.24, y)) + colour(air["sky"]) * step(0.03, 0.24, y)
            tone = tone * (1 - step(0.34, 0.62, y)) + colour(air["top"]) * step(0.34, 0.62, y)
            tone = colour(air["mist"]) * (1 - step(-0.01, 0.07, y)) + tone * step(-0.01, 0.07, y)
            for i in range(wide):
                a = math.tau * i / wide
                points.append(self.eye + 1500 * np.array([math.sin(a) * math.cos(h), y, math.cos(a) * math.cos(h)]))
                tones.append(tone)
        for k in range(len(heights) - 1):
            for i in range(wide):
                j = (i + 1) % wide
                a, b, c, d = k * wide + i, k * wide + j, (k + 1) * wide + j, (k + 1) * wide + i
                faces += [[a, b, c], [a, c, d]]
        both = np.array(faces + [f[::-1] for f in faces])
        self.surface("sky", np.array(points), both, np.array(tones))
        if air["sunSize"]:
            a, h = (math.radians(v) for v in air["sunAt"])
            way = np.array([math.sin(a) * math.cos(h), math.sin(h), math.cos(a) * math.cos(h)])
            side = np.cross(way, [0, 1, 0]); side /= np.linalg.norm(side)
            up, r = np.cross(side, way), 1400 * math.tan(math.radians(air["sunSize"] / 2))
            disc = [self.eye + 1400 * way] + [self.eye + 1400 * way + r * (math.cos(t) * side + math.sin(t) * up)
                                              for t in (math.tau * i / 64 for i in range(64))]
            ring = [[0, 1 + i, 1 + (i + 1) % 64] for i in range(64)]
            self.surface("sun", np.array(disc), np.array(ring + [f[::-1] for f in ring]), np.tile(colour(air["sun"]), (65, 1)))

    def save(self, path):
        self.scene.render.engine = "BLENDER_WORKBENCH"   # set here, because the importer changes it
        self.scene.render.filepath = str(Path(path).resolve())
        self.scene.render.image_settings.file_format = "JPEG" if str(path).endswith("jpg") else "PNG"
        bpy.ops.render.render(write_still=True)


PLAIN_AIR = {"top": "#d9c9a6", "sky": "#e4d6b4", "horizon": "#e9dfc6", "mist": "#e9dfc6", "mistFrom": 500, "mistTo": 900,
             "sun": "#d13324", "sunAt": [20, 12], "sunSize": 0, "shade": "#7d82a0"}


def pieces(path):
    land = "ground", "grass", "hills", "mountain", "clouds", "veranda", "valley", "street.", "yard.", "snow."
    names = [p.name for p in sorted(MODELS.glob("place-*.glb")) if not p.name.removeprefix("place-").startswith(land)]
    across = 11
    picture = Print(PLAIN_AIR, {"rotation": [45, -30, 0], "color": "#ffffff"}, (0, 170, -330), (0, 3, -26), 18, (2000, 1180))
    for i, name in enumerate(names):
        # Small things are enlarged, so that they can be recognised.
        long = max(np.ptp(points, axis=0).max() for points, *_ in picture.read(name))
        size = 10 / long if long > 10 else (10 / long) ** 0.75
        picture.put(name, ((i % across - across / 2 + 0.5) * 14, 0, 72 - (i // across) * 24), scale=(size, size, size))
    picture.save(path)


def place(path, name, view):
    described = json.loads((MODELS / "places.json").read_text())["places"][name]
    camera = described["camera"]
    eye, target = (view[:3], view[3:6]) if view else (camera["position"], camera["target"])
    picture = Print(described["atmosphere"], described["light"], eye, target, view[6] if len(view) > 6 else camera.get("fieldOfView", 50))
    for p in described["pieces"]:
        picture.put(p["model"], p.get("position", (0, 0, 0)), p.get("rotation", (0, 0, 0)), p.get("scale", (1, 1, 1)))
    picture.save(path)


out, what, *numbers = sys.argv[sys.argv.index("--") + 1:]
pieces(out) if what == "pieces" else place(out, what, [float(v) for v in numbers])
