"""Closed pieces of a drawn body: lofts, tubes, bands and brush strokes.

A piece knows for each point its bones, for each face its paint. Pieces overlap and never fuse: where one
ends, the outline draws an ink line. Left parts are modelled and mirrored.

Paints are names of the palette, or (from name, to name, z of the first, z of the second) for a wash.
"""

import math
from dataclasses import dataclass, field

from mathutils import Vector
from mathutils.bvhtree import BVHTree

import palette
import skeleton


def paint_at(paint, point):
    """The paint's light at a point, as linear red, green and blue."""
    if isinstance(paint, str):
        return palette.linear(paint)
    first, second, z0, z1 = paint
    part = min(1, max(0, (point.z - z0) / (z1 - z0)))
    return tuple(a + (b - a) * part for a, b in zip(palette.linear(first), palette.linear(second)))


def along(axis, *stops):
    """Bone weights that pass from stop to stop (coordinate, bone name) along an axis."""
    stops = sorted(stops)
    index = "xyz".index(axis)

    def bones(point):
        at = point[index]
        if at <= stops[0][0]:
            return {stops[0][1]: 1}
        for (low, below), (high, above) in zip(stops, stops[1:]):
            if at <= high:
                part = (at - low) / (high - low)
                return {below: 1} if below == above else {below: 1 - part, above: part}
        return {stops[-1][1]: 1}

    return bones


@dataclass
class Piece:
    bones: object = None  # a bone's name, or a function of the rest position
    line: float = 1  # width of the outline, 0 to 1
    points: list = field(default_factory=list)
    weights: list = field(default_factory=list)
    faces: list = field(default_factory=list)  # (indices, paint)

    def point(self, position, weights=None):
        position = Vector(position)
        if weights is None:
            weights = {self.bones: 1} if isinstance(self.bones, str) else self.bones(position)
        self.points.append(position)
        self.weights.append(weights)
        return len(self.points) - 1

    def outwards(self):
        """Turns all faces of a closed piece outwards."""
        volume = 0
        for corners, _ in self.faces:
            a = self.points[corners[0]]
            for b, c in zip(corners[1:], corners[2:]):
                volume += a.dot(self.points[b].cross(self.points[c]))
        if volume < 0:
            self.faces = [(corners[::-1], paint) for corners, paint in self.faces]
        return self

    def mirrored(self):
        """The same piece on the other side of the body."""
        def other(bone):
            return bone.replace("Left", "*").replace("Right", "Left").replace("*", "Right")

        return Piece(
            None, self.line, [Vector((-p.x, p.y, p.z)) for p in self.points],
            [{other(bone): part for bone, part in weights.items()} for weights in self.weights],
            [(corners[::-1], paint) for corners, paint in self.faces])

    def tree(self):
        return BVHTree.FromPolygons(self.points, [corners for corners, _ in self.faces])

    def normals(self):
        """Smooth normals, each face weighing by its angle at the point."""
        sums = [Vector() for _ in self.points]
        for corners, _ in self.faces:
            positions = [self.points[i] for i in corners]
            normal = sum((a.cross(b) for a, b in zip(positions, positions[1:] + positions[:1])), Vector())
            if normal.length < 1e-12:
                continue
            normal.normalize()
            for i, corner in enumerate(corners):
                before, after = positions[i - 1] - positions[i], positions[(i + 1) % len(corners)] - positions[i]
                if before.length > 1e-9 and after.length > 1e-9:
                    sums[corner] += normal * before.angle(after)
        return [n.normalized() if n.length > 1e-9 else Vector((0, 0, 1)) for n in sums]


def loft(rings, paint, bones, line=1, ends=(True, True)):
    """A closed skin over rings of equally many points. `paint` is one paint or a function (row, column)."""
    piece = Piece(bones, line)
    choose = paint if callable(paint) else lambda row, column: paint
    rows = [[piece.point(p) for p in ring] for ring in rings]
    count = len(rows[0])
    for r, (below, above) in enumerate(zip(rows, rows[1:])):
        for c in range(count):
            d = (c + 1) % count
            piece.faces.append(((below[c], below[d], above[d], above[c]), choose(r, c)))
    for end, row, r in ((ends[0], rows[0][::-1], 0), (ends[1], rows[-1], len(rows) - 2)):
        if end:
            middle = piece.point(sum((piece.points[i] for i in row), Vector()) / count)
            for c in range(count):
                piece.faces.append(((row[c], row[(c + 1) % count], middle), choose(r, 0)))
    return piece.outwards()


def oval(centre, width, front, back=None, count=16, square=2.3, tilt=0.0, start=0.0):
    """A level ring from the front over the left: half width, depth to the front and back; tilt raises its back."""
    back = front if back is None else back
    ring = []
    for i in range(count):
        angle = math.tau * (i + start) / count
        s, c = math.sin(angle), math.cos(angle)
        x = width * math.copysign(abs(s) ** (2 / square), s)
        y = -(front if c > 0 else back) * math.copysign(abs(c) ** (2 / square), c)
        ring.append(Vector((centre[0] + x, centre[1] + y, centre[2] + y * tilt)))
    return ring


def section(centre, side, up, width, height, count=8, square=2.3):
    """A ring in the plane of two directions, half width and half height."""
    side, up, centre = Vector(side), Vector(up), Vector(centre)
    ring = []
    for i in range(count):
        angle = math.tau * (i + 0.5) / count
        s, c = math.sin(angle), math.cos(angle)
        ring.append(centre + side * (width * math.copysign(abs(s) ** (2 / square), s))
                    + up * (height * math.copysign(abs(c) ** (2 / square), c)))
    return ring


def tube(path, radii, paint, bones, count=6, line=1, flat=1.0, up=(0, 0, 1)):
    """A limb along a path; `flat` squeezes it along the direction nearest to `up`."""
    path = [Vector(p) for p in path]
    radii = radii if isinstance(radii, (list, tuple)) else [radii] * len(path)
    rings = []
    for i, (p, radius) in enumerate(zip(path, radii)):
        way = (path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]).normalized()
        side = way.cross(Vector(up)).normalized()
        rings.append(section(p, side, side.cross(way), radius, radius * flat, count, 2))
    return loft(rings, paint, bones, line)


class Surface:
    """A finished piece that strokes, collars and patches are laid on; they move with its bones."""

    def __init__(self, piece):
        self.piece, self.search = piece, piece.tree()

    def _weights(self, at, face):
        """The bones of the hit face's corners, the nearer the stronger."""
        total, sums = 0, {}
        for corner in self.piece.faces[face][0]:
            near = 1 / ((self.piece.points[corner] - at).length + 1e-4) ** 2
            total += near
            for bone, part in self.piece.weights[corner].items():
                sums[bone] = sums.get(bone, 0) + part * near
        return {bone: part / total for bone, part in sums.items()}

    def before(self, x, z, behind=False):
        """Position, normal and weights of the point that is seen at (x, z) from the front or from behind."""
        way = -1 if behind else 1
        at, normal, face, _ = self.search.ray_cast(Vector((x, -2 * way, z)), Vector((0, way, 0)))
        if at is None:
            raise ValueError(f"nothing to draw on at x {x:.3f}, z {z:.3f}")
        return at, normal, self._weights(at, face)

    def nearest(self, position):
        at, normal, face, _ = self.search.find_nearest(Vector(position))
        return at, normal, self._weights(at, face)

    def stroke(self, path, paint, lift=0.0015, behind=False):
        """A brush stroke without outline: (x, z, width) from end to end, as seen from the front."""
        piece = Piece(line=0)
        edges = []
        path = self._finer(path)
        for i, (x, z, width) in enumerate(path):
            a, b = path[max(i - 1, 0)], path[min(i + 1, len(path) - 1)]
            across = Vector((a[1] - b[1], b[0] - a[0])).normalized() * (width / 2)
            ends = [self.before(x + across.x * s, z + across.y * s, behind) for s in (1, -1)]
            edges.append([piece.point(at + normal * lift, weights) for at, normal, weights in ends])
        for a, b in zip(edges, edges[1:]):
            piece.faces.append(((a[0], a[1], b[1], b[0]), paint))
        return self._towards_viewer(piece, behind)

    @staticmethod
    def _finer(path, step=0.009):
        """Steps short enough to follow a face's planes."""
        fine = [path[0]]
        for a, b in zip(path, path[1:]):
            parts = max(1, round(math.dist(a[:2], b[:2]) / step))
            fine += [tuple(u + (v - u) * i / parts for u, v in zip(a, b)) for i in range(1, parts + 1)]
        return fine

    def disc(self, x, z, radius, paint, lift=0.002, behind=False, count=14, stretch=1.0):
        """A round mark, without outline."""
        piece = Piece(line=0)
        at, normal, weights = self.before(x, z, behind)
        middle = piece.point(at + normal * lift, weights)
        rims = []
        for part in (0.55, 1):
            rim = []
            for i in range(count):
                angle = math.tau * i / count
                at, normal, weights = self.before(
                    x + radius * part * math.cos(angle), z + radius * stretch * part * math.sin(angle), behind)
                rim.append(piece.point(at + normal * lift, weights))
            rims.append(rim)
        for i in range(count):
            j = (i + 1) % count
            piece.faces.append(((middle, rims[0][i], rims[0][j]), paint))
            piece.faces.append(((rims[0][i], rims[1][i], rims[1][j], rims[0][j]), paint))
        return self._towards_viewer(piece, behind)

    @staticmethod
    def _towards_viewer(piece, behind):
        corners = [piece.points[i] for i in piece.faces[0][0]]
        looks_back = (corners[1] - corners[0]).cross(corners[2] - corners[0]).y > 0
        if looks_back != behind:
            piece.faces = [(c[::-1], paint) for c, paint in piece.faces]
        return piece

    def band(self, path, width, paint, thick=0.006, line=1):
        """A closed strip of cloth laid along points near the surface; width is one or one for each point."""
        laid = [self.nearest(p) for p in path]
        widths = width if isinstance(width, (list, tuple)) else [width] * len(path)
        piece = Piece(line=line)
        rows = []
        for i, ((at, normal, weights), wide) in enumerate(zip(laid, widths)):
            way = laid[min(i + 1, len(laid) - 1)][0] - laid[max(i - 1, 0)][0]
            side = way.cross(normal).normalized() * (wide / 2)
            rows.append([piece.point(at + side * s + normal * t, weights)
                         for s, t in ((-1, thick * 0.7), (-0.8, thick), (0.8, thick), (1, thick * 0.7), (1, -thick), (-1, -thick))])
        for a, b in zip(rows, rows[1:]):
            for c in range(6):
                d = (c + 1) % 6
                piece.faces.append(((a[c], a[d], b[d], b[c]), paint))
        piece.faces += [(tuple(rows[0][::-1]), paint), (tuple(rows[-1]), paint)]
        return piece.outwards()


class Figure:
    """All pieces of one figure, ready to be one mesh with one material."""

    def __init__(self, name, swell=None):
        """`swell`: bone name -> factor by which all that hangs on it grows about its head."""
        self.name, self.pieces, self.swell = name, [], swell or {}

    def add(self, *pieces):
        self.pieces += pieces
        return pieces[0]

    def add_both(self, *pieces):
        for piece in pieces:
            self.pieces += [piece, piece.mirrored()]
        return pieces[0]

    def _swollen(self, position, weights):
        moved = position.copy()
        for bone, factor in self.swell.items():
            moved += (position - Vector(skeleton.BONES[bone][1])) * ((factor - 1) * weights.get(bone, 0))
        return moved

    def joined(self):
        """Positions, normals, colours with the outline's width as alpha, weights, and faces; split where paints meet."""
        positions, normals, colours, weights, faces = [], [], [], [], []
        for piece in self.pieces:
            smooth, made = piece.normals(), {}
            for corners, paint in piece.faces:
                face = []
                for corner in corners:
                    if (corner, paint) not in made:
                        made[corner, paint] = len(positions)
                        positions.append(self._swollen(piece.points[corner], piece.weights[corner]))
                        normals.append(smooth[corner])
                        colours.append((*paint_at(paint, piece.points[corner]), piece.line))
                        weights.append(piece.weights[corner])
                    face.append(made[corner, paint])
                faces.append(face)
        return positions, normals, colours, weights, faces
