"""Writes the calculated clips as a glTF file, which contains a skeleton without a mesh and its animations. A list beside
it holds what glTF can't store.
"""

import json
import math
import struct

from bpy.types import Bone
from mathutils import Matrix, Vector

from clip import RATE
from rest import HEAD, PARENT, TAIL, skeleton

# Turns Blender's axes, with z up, into those of glTF, with y up.
UPRIGHT = Matrix(((1, 0, 0, 0), (0, 0, 1, 0), (0, -1, 0, 0), (0, 0, 0, 1)))
REST = {name: Bone.MatrixFromAxisRoll(TAIL[name] - HEAD[name], 0).to_4x4() for name in HEAD}
for _name, _matrix in REST.items():
    _matrix.translation = HEAD[_name]
# A key is left out if a straight line between its neighbours comes as close to it as this, in radians and metres.
TURN_SLACK, PLACE_SLACK = math.radians(0.12), 0.0004


def locals_of(body):
    """Returns the rotation of each bone relative to its parent, and the position of the hips, with the axes of glTF."""
    turns = {}
    for name, parent in PARENT.items():
        own = body.turns[name] @ REST[name].to_quaternion()
        above = body.turns[parent] @ REST[parent].to_quaternion() if parent else UPRIGHT.to_quaternion().inverted()
        turns[name] = above.inverted() @ own
    return turns, UPRIGHT @ body.at["Hips"]


def _needed(values, wrong, slack):
    """Returns the frames that have to be kept. Where a straight line between two kept frames deviates too much, keeps the
    worst frame too.
    """
    keep, spans = {0, len(values) - 1}, [(0, len(values) - 1)]
    while spans:
        a, b = spans.pop()
        worst, where = 0, None
        for i in range(a + 1, b):
            error = wrong(values[a], values[b], (i - a) / (b - a), values[i])
            if error > worst:
                worst, where = error, i
        if worst > slack:
            keep.add(where)
            spans += [(a, where), (where, b)]
    return sorted(keep)


def _turn_error(a, b, part, value):
    return 2 * math.acos(min(1.0, abs(a.slerp(b, part).dot(value))))


def _place_error(a, b, part, value):
    return (a.lerp(b, part) - value).length


class Writer:
    def __init__(self):
        self.data, self.views, self.accessors, self.known = bytearray(), [], [], {}

    def add(self, raw, component, kind, count, **more):
        key = raw, component, kind
        if key not in self.known:
            self.data += b"\0" * (-len(self.data) % 4)
            self.views.append({"buffer": 0, "byteOffset": len(self.data), "byteLength": len(raw)})
            self.data += raw
            self.accessors.append({"bufferView": len(self.views) - 1, "componentType": component, "count": count, "type": kind, **more})
            self.known[key] = len(self.accessors) - 1
        return self.known[key]

    def times(self, frames, length, last):
        values = [round(length * frame / last, 5) for frame in frames]
        return self.add(struct.pack(f"<{len(values)}f", *values), 5126, "SCALAR", len(values), min=[values[0]], max=[values[-1]])

    def turns(self, values):
        flat = [round(part * 32767) for q in values for part in (q.x, q.y, q.z, q.w)]
        return self.add(struct.pack(f"<{len(flat)}h", *flat), 5122, "VEC4", len(values), normalized=True)

    def places(self, values):
        return self.add(struct.pack(f"<{len(values) * 3}f", *(part for v in values for part in v)), 5126, "VEC3", len(values))


def write(path, clips):
    """Writes the glTF file. `clips` maps each clip to the bodies of its frames."""
    writer, nodes, index = Writer(), [], {name: i + 1 for i, name in enumerate(HEAD)}
    nodes.append({"name": "Skeleton", "children": [index["Hips"]]})
    for name, parent in PARENT.items():
        rest = (REST[parent].inverted() if parent else UPRIGHT) @ REST[name]
        turn = rest.to_quaternion()
        node = {"name": skeleton.PREFIX + name, "translation": [round(v, 6) for v in rest.translation],
                "rotation": [round(v, 7) for v in (turn.x, turn.y, turn.z, turn.w)]}
        children = [index[child] for child, above in PARENT.items() if above == name]
        if children:
            node["children"] = children
        nodes.append(node)

    animations = []
    for clip, bodies in clips.items():
        poses = [locals_of(body) for body in bodies]
        samplers, channels = [], []

        def channel(name, target, frames, output):
            samplers.append({"input": writer.times(frames, clip.length, len(bodies) - 1), "output": output, "interpolation": "LINEAR"})
            channels.append({"sampler": len(samplers) - 1, "target": {"node": index[name], "path": target}})
        for name in HEAD:
            values = [turns[name] for turns, _ in poses]
            for i in range(1, len(values)):
                if values[i].dot(values[i - 1]) < 0:
                    values[i] = -values[i]
            frames = _needed(values, _turn_error, TURN_SLACK)
            channel(name, "rotation", frames, writer.turns([values[i] for i in frames]))
        hips = [place for _, place in poses]
        frames = _needed(hips, _place_error, PLACE_SLACK)
        channel("Hips", "translation", frames, writer.places([hips[i] for i in frames]))
        animations.append({"name": clip.name, "samplers": samplers, "channels": channels})

    text = json.dumps({"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0]}], "nodes": nodes,
                       "animations": animations, "buffers": [{"byteLength": len(writer.data)}],
                       "bufferViews": writer.views, "accessors": writer.accessors}, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    data = bytes(writer.data) + b"\0" * (-len(writer.data) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 12 + 8 + len(text) + 8 + len(data)))
        file.write(struct.pack("<I4s", len(text), b"JSON") + text + struct.pack("<I4s", len(data), b"BIN\0") + data)


def held(grip):
    """Returns the position and rotation of a weapon relative to the bone that holds it, in the game's space: x to the
    right, y up, z forward.
    """
    tip, edge = Vector(grip["tip"]), Vector(grip["edge"])
    weapon = Matrix((tip.cross(edge), -edge, tip)).transposed().to_4x4()
    weapon.translation = Vector(grip["at"])
    place, turn, _ = (REST[grip["bone"]].inverted() @ weapon @ UPRIGHT.inverted()).decompose()
    return {"node": skeleton.PREFIX + grip["bone"], "position": [round(v, 4) for v in (-place.x, place.y, place.z)],
            "rotation": [round(v, 5) for v in (turn.x, -turn.y, -turn.z, turn.w)]}


def write_list(path, clips):
    entries = []
    for clip in clips:
        entry = {"name": clip.name, "length": round(clip.length, 3), "loop": clip.loop, **clip.facts}
        if clip.events:
            entry["events"] = [dict(zip(("time", "method", "argument"), (round(time, 3), *what))) for time, *what in sorted(clip.events)]
        entries.append(entry)
    holds = {"sword": held(skeleton.GRIP), "leftBlade": held(skeleton.GRIP_LEFT), "sheathed": held(skeleton.SHEATHED)}
    lines = ",\n".join("    " + json.dumps(entry) for entry in entries)
    with open(path, "w") as file:
        file.write('{\n  "rate": %d,\n  "holds": %s,\n  "clips": [\n%s\n  ]\n}\n' % (RATE, json.dumps(holds), lines))
