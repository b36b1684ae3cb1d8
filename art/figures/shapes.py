"""Closed pieces of a drawn body, and figures made of them.

A piece knows for each point its bones, for each face its paint. Pieces overlap and never fuse: where one
ends, the outline draws an ink line. Left parts are modelled and mirrored.

Paints are names of the palette, or (from name, to name, z of the first, z of the second) for a wash. A pattern may
follow the name, "rust:hemp", in a wash the first one: it lies flat on the piece, as on the block.
"""

import math
from dataclasses import dataclass, field

from mathutils import Vector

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
    laid: list = field(default_factory=list)  # where each point lies on the cloth: metres across and up, and after how many it meets itself
    faces: list = field(default_factory=list)  # (indices, paint)
    thin: dict = field(default_factory=dict)  # for the points of a stroke its width, and the paint on which it lies

    def point(self, position, weights=None, laid=None):
        position = Vector(position)
        if weights is None:
            weights = {self.bones: 1} if isinstance(self.bones, str) else self.bones(position)
        self.points.append(position)
        self.weights.append(weights)
        self.laid.append(laid or (position.x, position.z, 0))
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
            [{other(bone): part for bone, part in weights.items()} for weights in self.weights], list(self.laid),
            [(corners[::-1], paint) for corners, paint in self.faces], dict(self.thin))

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
                # Where a side has shrunk to a point, as in the middle of a disc, any weight will do.
                sums[corner] += normal * before.angle(after, 0.1)
        return [n.normalized() if n.length > 1e-9 else Vector((0, 0, 1)) for n in sums]

    def cloth(self, corners):
        """Where a face lies on the cloth; one across its seam goes on beyond the cloth's end."""
        laid = [self.laid[i] for i in corners]
        across, girth = [at[0] for at in laid], max(at[2] for at in laid)
        torn = girth and max(across) - min(across) > girth / 2
        return [(x + girth if torn and x < 0 else x, up) for x, up, _ in laid]


def _off(ring, way, across):
    """How far along the ring each of its points lies from where it passes the side `way`, and to which hand."""
    centre = sum(ring, Vector()) / len(ring)
    ways, at = [0], None
    for a, b in zip(ring, ring[1:] + ring[:1]):
        left, right = (a - centre).dot(across), (b - centre).dot(across)
        if at is None and left * right <= 0 and left != right and (a + b - 2 * centre).dot(way) > 0:
            at = ways[-1] + (b - a).length * left / (left - right)
        ways.append(ways[-1] + (b - a).length)
    whole = ways.pop() or 1
    return [(way - (at or 0) + whole / 2) % whole - whole / 2 for way in ways]


def _lay(rings, seam):
    """Where the points of a loft lie on its cloth. A pattern breaks at the `seam`: sides, front, below, or nowhere, where it follows the columns."""
    front, side, up = Vector((0, -1, 0)), Vector((1, 0, 0)), Vector((0, 0, 1))
    along, laid, count = 0, [], len(rings[0])
    girths = [sum((a - b).length for a, b in zip(ring, ring[1:] + ring[:1])) for ring in rings]
    for before, ring, girth in zip([rings[0], *rings], rings, girths):
        along += sum((a - b).length for a, b in zip(before, ring)) / count
        if seam == "sides":
            centre = sum(ring, Vector()) / count
            off = [math.copysign(min(abs(a), abs(b)), p.x - centre.x) for a, b, p in zip(_off(ring, front, side), _off(ring, -front, side), ring)]
        elif seam == "front":
            off = _off(ring, -front, side)
        elif seam == "below":
            off = _off(ring, up, front)  # a sleeve: the arm hangs down
        else:
            off = [min(c, count - c) / count * sum(girths) / len(girths) for c in range(count)]
        laid.append([(across, -along if seam == "below" else along, girth if seam in ("front", "below") else 0) for across in off])
    return laid


def loft(rings, paint, bones, line=1, ends=(True, True), seam="sides"):
    """A closed skin over rings of equally many points. `paint` is one paint or a function (row, column)."""
    piece = Piece(bones, line)
    choose = paint if callable(paint) else lambda row, column: paint
    rows = [[piece.point(p, laid=at) for p, at in zip(ring, row)] for ring, row in zip(rings, _lay(rings, seam))]
    count = len(rows[0])
    for r, (below, above) in enumerate(zip(rows, rows[1:])):
        for c in range(count):
            d = (c + 1) % count
            piece.faces.append(((below[c], below[d], above[d], above[c]), choose(r, c)))
    for end, row, r in ((ends[0], rows[0][::-1], 0), (ends[1], rows[-1], len(rows) - 2)):
        if end:
            middle = piece.point(sum((piece.points[i] for i in row), Vector()) / count, laid=piece.laid[row[0]])
            for c in range(count):
                piece.faces.append(((row[c], row[(c + 1) % count], middle), choose(r, 0)))
    return piece.outwards()


def squared(angle, square):
    """Sine and cosine on a circle that is drawn towards a square; 2 leaves it round."""
    s, c = math.sin(angle), math.cos(angle)
    return math.copysign(abs(s) ** (2 / square), s), math.copysign(abs(c) ** (2 / square), c)


def oval(centre, width, front, back=None, count=16, square=2.3, tilt=0.0):
    """A level ring from the front over the left: half width, depth to the front and back; tilt raises its back."""
    back = front if back is None else back
    ring = []
    for i in range(count):
        s, c = squared(math.tau * i / count, square)
        y = -(front if c > 0 else back) * c
        ring.append(Vector((centre[0] + width * s, centre[1] + y, centre[2] + y * tilt)))
    return ring


def section(centre, side, up, width, height, count=8, square=2.3):
    """A ring in the plane of two directions, half width and half height."""
    side, up, centre = Vector(side), Vector(up), Vector(centre)
    ring = []
    for i in range(count):
        s, c = squared(math.tau * (i + 0.5) / count, square)
        ring.append(centre + side * (width * s) + up * (height * c))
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
    return loft(rings, paint, bones, line, seam=None)


class Figure:
    """All pieces of one figure, ready to be one mesh with one material."""

    def __init__(self, name, swell=None):
        """`swell`: bone name -> factor by which all that hangs on it grows about its head."""
        self.name, self.pieces, self.swell = name, [], swell or {}

    def add(self, *pieces):
        """Answers the first piece, to draw on."""
        self.pieces += pieces
        return pieces[0]

    def add_both(self, *pieces):
        for piece in pieces:
            self.pieces += [piece, piece.mirrored()]

    def _swollen(self, position, weights):
        moved = position.copy()
        for bone, factor in self.swell.items():
            moved += (position - Vector(skeleton.BONES[bone][1])) * ((factor - 1) * weights.get(bone, 0))
        return moved

    def joined(self):
        """Positions, normals, colours with the outline's width as alpha, places on the cloth, weights, and faces; split where paints meet."""
        positions, normals, colours, cloth, weights, faces = [], [], [], [], [], []
        for piece in self.pieces:
            smooth, made = piece.normals(), {}
            for corners, paint in piece.faces:
                face = []
                for corner, at in zip(corners, piece.cloth(corners)):
                    printed = palette.stroke(*piece.thin[corner]) if corner in piece.thin else palette.cloth(paint if isinstance(paint, str) else paint[0], *at)
                    key = corner, paint, printed
                    if key not in made:
                        made[key] = len(positions)
                        positions.append(self._swollen(piece.points[corner], piece.weights[corner]))
                        normals.append(smooth[corner])
                        colours.append((*paint_at(paint, piece.points[corner]), piece.line))
                        cloth.append(printed)
                        weights.append(piece.weights[corner])
                    face.append(made[key])
                faces.append(face)
        return positions, normals, colours, cloth, weights, faces
