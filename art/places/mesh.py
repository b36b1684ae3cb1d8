"""Builds simple meshes from closed pieces in flat colours, and writes them as .glb files.

Coordinates are those of the game, in metres: x to the right, y up, z away from the viewer. Large pieces have chamfered
edges, which catch the light. Thin ones have sharp edges, and only a quarter as many triangles. Neighbouring faces share
their vertices, except where two colours or two planes meet.

More than `FAR_FROM` metres away, the game shows a second, simpler mesh of the same piece. While `Mesh.far` is set,
shapes leave out details that nobody could see from there.
"""
import json
import math
import struct
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).parents[1]))
import palette

# Widths of outlines, relative to those of the figures.
PLAIN = 0.0      # none
BURNING = 0.25   # a fine one for things that shine: lanterns, windows in the evening
THIN = 0.5
FULL = 1.0
# Distance in metres from which the simpler meshes are shown. Outlines end there too.
FAR_FROM = 26


def turn(x=0, y=0, z=0):
    """Returns the rotation matrix for degrees, in the order that scene files use: z, then x, then y."""
    x, y, z = (math.radians(v) for v in (x, y, z))
    rx = np.array([[1, 0, 0], [0, math.cos(x), -math.sin(x)], [0, math.sin(x), math.cos(x)]])
    ry = np.array([[math.cos(y), 0, math.sin(y)], [0, 1, 0], [-math.sin(y), 0, math.cos(y)]])
    rz = np.array([[math.cos(z), -math.sin(z), 0], [math.sin(z), math.cos(z), 0], [0, 0, 1]])
    return ry @ rx @ rz


def mix(one, other, share):
    """Returns a colour between two others; a `share` of 0 is the first one."""
    return one, other, round(share, 3)


def painted(colour):
    """Returns the sRGB values of a colour or a mix."""
    if isinstance(colour, str):
        return palette.srgb(colour)
    # Mixed as sRGB instead of as light, so that the steps look even.
    return tuple(a + (b - a) * colour[2] for a, b in zip(painted(colour[0]), painted(colour[1])))


def stored(colour):
    """Returns a colour as the game reads it from the vertices of a model."""
    light = (round(v * 65535) / 65535 for v in palette.to_light(painted(colour)))
    return "#" + "".join(f"{int((v * 12.92 if v <= 0.0031308 else 1.055 * v ** (1 / 2.4) - 0.055) * 255 + 0.5):02x}" for v in light)


class Mesh:
    """Collects pieces. `ink` is the width of their outlines, relative to those of the figures."""

    far = False

    def __init__(self, ink=FULL):
        self.ink = ink
        self.faces = []      # (piece, corners, colour, ink, given normal or None)
        self.pieces = 0

    def piece(self, points, faces, colours, ink=None, normal=None):
        """Adds a piece. `faces` lists indices of `points`, counter-clockwise as seen from outside. `colours` is one
        colour, or a list with one for each face.

        A colour is a name in the palette, a `mix`, or a list with one colour for each corner. `normal` is one normal
        for all corners, or a function that returns that of a corner.
        """
        ink = self.ink if ink is None else ink
        names = colours if isinstance(colours, list) else [colours] * len(faces)
        for corners, name in zip(faces, names):
            self.faces.append((self.pieces, [tuple(points[i]) for i in corners], name, ink, normal))
        self.pieces += 1
        return self

    # Shapes

    def box(self, at, size, colour, rotation=(0, 0, 0), chamfer=0.025, ink=None, taper=1):
        """Adds a box. `at` is its middle, and `taper` scales the width of its upper end."""
        half = np.array(size, float) / 2
        if self.far and sorted(size)[1] < 0.1:
            return self
        if ink == PLAIN or taper == 1 and (self.far or min(size) < 0.3):
            return self.block(at, half, colour, rotation, ink)
        cut = min(chamfer, *(half * 0.45))
        points, index = [], {}
        for s in np.ndindex(2, 2, 2):
            sign = np.array(s) * 2 - 1
            for axis in range(3):
                # The corner of the face that points along this axis.
                p = sign * (half - cut)
                p[axis] = sign[axis] * half[axis]
                if sign[1] > 0:
                    p[[0, 2]] *= taper
                index[(*sign, axis)] = len(points)
                points.append(p)
        faces = []
        for axis in range(3):
            u, v = (axis + 1) % 3, (axis + 2) % 3

            def corner(side, a, b, face):
                sign = [0, 0, 0]
                sign[axis], sign[u], sign[v] = side, a, b
                return index[(*sign, face)]
            for side in (-1, 1):
                faces.append([corner(side, a, b, axis) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
            # The chamfers along this axis, between the faces that point along u and v.
            for a in (-1, 1):
                for b in (-1, 1):
                    faces.append([corner(-1, a, b, u), corner(1, a, b, u), corner(1, a, b, v), corner(-1, a, b, v)])
        faces += [[index[(*(np.array(s) * 2 - 1), axis)] for axis in range(3)] for s in np.ndindex(2, 2, 2)]
        points = np.array(points)
        faces = [outward(points, f) for f in faces]
        return self.piece(points @ turn(*rotation).T + np.array(at, float), faces, colour, ink)

    def block(self, at, half, colour, rotation, ink=PLAIN):
        m = turn(*rotation)
        for axis in range(3):
            u, v = (axis + 1) % 3, (axis + 2) % 3
            for side in (-1, 1):
                corners = np.zeros((4, 3))
                corners[:, axis], corners[:, u], corners[:, v] = side, (-1, 1, 1, -1), (-1, -1, 1, 1)
                face = [0, 1, 2, 3] if side > 0 else [3, 2, 1, 0]
                self.piece(corners * half @ m.T + np.array(at, float), [face], colour, ink, tuple(m[:, axis] * side))
        return self

    def loft(self, rings, colours, ink=None, caps=True, normal=None):
        """Adds a skin over rings that have the same number of points. `colours` is one colour, or a list with one for each
        section between two rings.
        """
        rings = [np.array(r, float) for r in rings]
        n, points = len(rings[0]), np.concatenate(rings)
        spans = colours if isinstance(colours, list) else [colours] * (len(rings) - 1)
        faces, names = [], []
        for k in range(len(rings) - 1):
            for i in range(n):
                j = (i + 1) % n
                faces.append([k * n + i, k * n + j, (k + 1) * n + j, (k + 1) * n + i])
                names.append(spans[k])
        if caps:
            faces += [list(range(n))[::-1], [(len(rings) - 1) * n + i for i in range(n)]]
            names += [spans[0], spans[-1]]
        if volume(points, faces) < 0:
            faces = [f[::-1] for f in faces]
        return self.piece(points, faces, names, ink, normal)

    def column(self, profile, colours, at=(0, 0, 0), sides=8, ink=None, rotation=(0, 0, 0), spin=0, crisp=0.0):
        """Adds a round shape, as if made on a lathe. `profile` lists (radius, height), and `crisp` is the size of the
        chamfers at its corners.
        """
        if self.far:
            if max(r for r, _ in profile) < 0.06:
                return self
            sides = min(sides, 6)
        elif crisp:
            profile, colours = chamfered(profile, colours, crisp)
        m, at = turn(*rotation), np.array(at, float)
        angles = [math.radians(spin) + math.tau * i / sides for i in range(sides)]
        rings = [[m @ (max(r, 0.001) * math.cos(a), y, max(r, 0.001) * math.sin(a)) + at for a in angles] for r, y in profile]
        return self.loft(rings, colours, ink)

    def limb(self, path, radii, colour, sides=6, ink=None):
        """Adds a trunk or a branch along a path."""
        if self.far:
            if max(radii) < 0.04:
                return self
            sides = min(sides, 4)
        path = [np.array(p, float) for p in path]
        start = path[1] - path[0]
        rings, side = [], np.eye(3)[np.argmin(np.abs(start))]
        for i, p in enumerate(path):
            way = path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]
            way /= np.linalg.norm(way)
            side = side - way * side.dot(way)
            side /= np.linalg.norm(side)
            up = np.cross(way, side)
            rings.append([p + radii[i] * (math.cos(a) * side + math.sin(a) * up)
                          for a in (math.tau * k / sides for k in range(sides))])
        return self.loft(rings, colour, ink)

    def sheet(self, outline, colour, y=0.0, middle=None):
        """Adds a flat area on the ground, given as (x, z). Every point of its outline must be visible from its middle."""
        points = [(x, y, z) for x, z in outline]
        middle = middle or tuple(np.mean(outline, axis=0))
        points.append((middle[0], y, middle[1]))
        n = len(outline)
        faces = [outward_up(points, [i, (i + 1) % n, n]) for i in range(n)]
        return self.piece(points, faces, colour, PLAIN, (0, 1, 0))

    # Results

    def triangles(self):
        """Returns positions, normals, colours and indices, in the form that buffers need."""
        sums = {}
        for piece, corners, _, _, _ in self.faces:
            p = np.array(corners)
            cross = sum(np.cross(p[i] - p[0], p[i + 1] - p[0]) for i in range(1, len(p) - 1))
            # Counting the square of a face's area lets large faces keep their own normals, so that they are shaded
            # evenly.
            weight = cross * np.linalg.norm(cross)
            for c in corners:
                key = (piece, *np.round(c, 4))
                sums[key] = sums.get(key, 0) + weight
        found, positions, normals, colours, indices = {}, [], [], [], []
        for piece, corners, name, ink, normal in self.faces:
            ids = []
            for i, c in enumerate(corners):
                tone = name[i] if isinstance(name, list) else name
                key = (piece, *np.round(c, 4), tone, ink)
                if key not in found:
                    found[key] = len(positions)
                    n = sums[key[:4]] if normal is None else np.array(normal(c) if callable(normal) else normal, float)
                    positions.append(c)
                    normals.append(n / (np.linalg.norm(n) or 1))
                    colours.append((*palette.to_light(painted(tone)), ink))
                ids.append(found[key])
            for i in range(1, len(ids) - 1):
                three = [ids[0], ids[i], ids[i + 1]]
                if len(set(three)) == 3:
                    indices.append(three)
        return np.array(positions), np.array(normals), np.array(colours), np.array(indices)


def outward(points, face):
    """Returns the corners of a face counter-clockwise as seen from outside. The shape must lie round the origin."""
    a, b, c = (points[i] for i in face[:3])
    return face if np.cross(b - a, c - a).dot(sum(points[i] for i in face)) > 0 else face[::-1]


def outward_up(points, face):
    a, b, c = (np.array(points[i]) for i in face[:3])
    return face if np.cross(b - a, c - a)[1] > 0 else face[::-1]


def volume(points, faces):
    return sum(np.dot(points[f[0]], np.cross(points[f[i]], points[f[i + 1]])) for f in faces for i in range(1, len(f) - 1))


def chamfered(profile, colours, cut):
    """Returns a profile whose inner corners are each replaced by two points a little apart."""
    spans = colours if isinstance(colours, list) else [colours] * (len(profile) - 1)
    result, names = [profile[0]], []
    for i in range(1, len(profile) - 1):
        here = np.array(profile[i], float)
        for other, name in ((profile[i - 1], spans[i - 1]), (profile[i + 1], spans[i])):
            way = np.array(other, float) - here
            result.append(tuple(here + way * min(0.4, cut / (np.linalg.norm(way) or 1))))
            names.append(name)
    return result + [profile[-1]], names + [spans[-1]]


def write(path, parts):
    """Writes meshes as nodes with the given names and one common material. Returns the number of triangles in each."""
    # The x axis of glTF points the other way. That mirrors the triangles, so their corners must be reversed.
    flip = np.array([-1, 1, 1])
    views, accessors, data, meshes, counts = [], [], b"", [], []
    for name, mesh in parts.items():
        positions, normals, colours, indices = mesh.triangles()
        assert len(positions) < 65536, f"{name} has too many vertices for 16-bit indices"
        first = len(views)
        for array, kind, shape, target in (
                ((positions * flip).astype("<f4"), 5126, "VEC3", 34962), ((normals * flip).astype("<f4"), 5126, "VEC3", 34962),
                (np.round(colours * 65535).astype("<u2"), 5123, "VEC4", 34962), (indices[:, ::-1].astype("<u2").ravel(), 5123, "SCALAR", 34963)):
            raw = array.tobytes()
            views.append({"buffer": 0, "byteOffset": len(data), "byteLength": len(raw), "target": target})
            accessors.append({"bufferView": len(views) - 1, "componentType": kind, "count": len(array), "type": shape})
            data += raw + b"\0" * (-len(raw) % 4)
        accessors[first + 2]["normalized"] = True
        corners = (positions * flip).astype("<f4")
        accessors[first] |= {"min": corners.min(0).tolist(), "max": corners.max(0).tolist()}
        meshes.append({"name": name, "primitives": [{"attributes": {"POSITION": first, "NORMAL": first + 1, "COLOR_0": first + 2}, "indices": first + 3, "material": 0}]})
        counts.append(len(indices))
    text = json.dumps({
        "asset": {"version": "2.0", "generator": "art/places"}, "scene": 0, "scenes": [{"nodes": list(range(len(parts)))}],
        "nodes": [{"name": name, "mesh": k} for k, name in enumerate(parts)], "meshes": meshes,
        "materials": [{"name": "print", "pbrMetallicRoughness": {"metallicFactor": 0, "roughnessFactor": 1}}],
        "buffers": [{"byteLength": len(data)}], "bufferViews": views, "accessors": accessors}, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    chunks = struct.pack("<II", len(text), 0x4E4F534A) + text + struct.pack("<II", len(data), 0x004E4942) + data
    Path(path).write_bytes(struct.pack("<III", 0x46546C67, 2, 12 + len(chunks)) + chunks)
    return counts
