"""The closed pieces of a body, and figures made of them.

A piece stores bone weights for each point and a paint for each face. Pieces overlap but are never joined, so the
outline draws an ink line where one ends. Pieces with a left and a right version are modelled for the left side and
mirrored.

A paint is the name of a colour in the palette, or (from name, to name, z of the first, z of the second) for a gradient.
The first name can include a pattern, for example "rust:hemp". The pattern lies flat on the piece, as in a woodblock
print.
"""

import math
from dataclasses import dataclass, field

from mathutils import Vector

import palette
import skeleton


def paint_at(paint, point):
    """Returns the colour of a paint at a point, as linear red, green and blue."""
    if isinstance(paint, str):
        return palette.linear(paint)
    first, second, z0, z1 = paint
    part = min(1, max(0, (point.z - z0) / (z1 - z0)))
    return tuple(a + (b - a) * part for a, b in zip(palette.linear(first), palette.linear(second)))


def along(axis, *stops):
    """Returns a function that calculates bone weights. They change gradually along an axis, from stop to stop:
    (coordinate, bone name).
    """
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
    bones: object = None  # a bone's name, or a function that returns the weights for a position in the rest pose
    line: float = 1  # width of the outline, from 0 to 1
    points: list = field(default_factory=list)
    weights: list = field(default_factory=list)
    # Where each point lies on the cloth, in metres: distance across, distance up, and the width after which the cloth
    # meets itself (0 if it doesn't).
    laid: list = field(default_factory=list)
    faces: list = field(default_factory=list)  # (indices of the corners, paint)
    # For each point of a brush stroke: the width of the stroke and the paint below it.
    thin: dict = field(default_factory=dict)

    def point(self, position, weights=None, laid=None):
        position = Vector(position)
        if weights is None:
            weights = {self.bones: 1} if isinstance(self.bones, str) else self.bones(position)
        self.points.append(position)
        self.weights.append(weights)
        self.laid.append(laid or (position.x, position.z, 0))
        return len(self.points) - 1

    def outwards(self):
        """Makes all faces of a closed piece point outwards."""
        volume = 0
        for corners, _ in self.faces:
            a = self.points[corners[0]]
            for b, c in zip(corners[1:], corners[2:]):
                volume += a.dot(self.points[b].cross(self.points[c]))
        if volume < 0:
            self.faces = [(corners[::-1], paint) for corners, paint in self.faces]
        return self

    def mirrored(self):
        """Returns a copy for the other side of the body."""
        def other(bone):
            return bone.replace("Left", "*").replace("Right", "Left").replace("*", "Right")

        return Piece(
            None, self.line, [Vector((-p.x, p.y, p.z)) for p in self.points],
            [{other(bone): part for bone, part in weights.items()} for weights in self.weights], list(self.laid),
            [(corners[::-1], paint) for corners, paint in self.faces], dict(self.thin))

    def normals(self):
        """Returns a smooth normal for each point. The larger a face's angle at the point is, the more the face counts."""
        sums = [Vector() for _ in self.points]
        for corners, _ in self.faces:
            positions = [self.points[i] for i in corners]
            normal = sum((a.cross(b) for a, b in zip(positions, positions[1:] + positions[:1])), Vector())
            if normal.length < 1e-12:
                continue
            normal.normalize()
            for i, corner in enumerate(corners):
                before, after = positions[i - 1] - positions[i], positions[(i + 1) % len(corners)] - positions[i]
                # If a side has shrunk to a point, for example in the middle of a disc, there is no angle, and any value
                # will do.
                sums[corner] += normal * before.angle(after, 0.1)
        return [n.normalized() if n.length > 1e-9 else Vector((0, 0, 1)) for n in sums]

    def cloth(self, corners):
        """Returns where the corners of a face lie on the cloth. A face that crosses the seam continues beyond the end of
        the cloth.
        """
        laid = [self.laid[i] for i in corners]
        across, girth = [at[0] for at in laid], max(at[2] for at in laid)
        torn = girth and max(across) - min(across) > girth / 2
        return [(x + girth if torn and x < 0 else x, up) for x, up, _ in laid]


def _off(ring, way, across):
    """Returns how far each point lies from the place where the ring crosses the side `way`, measured along the ring.
    Points on one side of that place have negative distances.
    """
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
    """Returns where the points of a skin (see `loft`) lie on its cloth. `seam` says where the pattern breaks: at the
    "sides", in "front", or "below". With None, there is no seam, and the pattern follows the columns of points.
    """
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
            off = _off(ring, up, front)  # the arm hangs down, so "up" in the rest pose is the outside of a sleeve
        else:
            off = [min(c, count - c) / count * sum(girths) / len(girths) for c in range(count)]
        laid.append([(across, -along if seam == "below" else along, girth if seam in ("front", "below") else 0) for across in off])
    return laid


def loft(rings, paint, bones, line=1, ends=(True, True), seam="sides"):
    """Returns a closed skin over rings that have the same number of points. `paint` is a paint, or a function that returns
    one for (row, column). `ends` says whether to close the first and the last ring.
    """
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
    """Returns sine and cosine on a circle that is stretched towards a square. With `square` = 2 it stays round."""
    s, c = math.sin(angle), math.cos(angle)
    return math.copysign(abs(s) ** (2 / square), s), math.copysign(abs(c) ** (2 / square), c)


def oval(centre, width, front, back=None, count=16, square=2.3, tilt=0.0):
    """Returns a level ring that starts at the front and continues over the figure's left. `width` is half its width,
    `front` and `back` are its depths. `tilt` raises its back.
    """
    back = front if back is None else back
    ring = []
    for i in range(count):
        s, c = squared(math.tau * i / count, square)
        y = -(front if c > 0 else back) * c
        ring.append(Vector((centre[0] + width * s, centre[1] + y, centre[2] + y * tilt)))
    return ring


def section(centre, side, up, width, height, count=8, square=2.3):
    """Returns a ring in the plane of the directions `side` and `up`; `width` and `height` are half its size."""
    side, up, centre = Vector(side), Vector(up), Vector(centre)
    ring = []
    for i in range(count):
        s, c = squared(math.tau * (i + 0.5) / count, square)
        ring.append(centre + side * (width * s) + up * (height * c))
    return ring


def tube(path, radii, paint, bones, count=6, line=1, flat=1.0, up=(0, 0, 1)):
    """Returns a limb along a path. `flat` scales its thickness in the direction nearest to `up`."""
    path = [Vector(p) for p in path]
    radii = radii if isinstance(radii, (list, tuple)) else [radii] * len(path)
    rings = []
    for i, (p, radius) in enumerate(zip(path, radii)):
        way = (path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]).normalized()
        side = way.cross(Vector(up)).normalized()
        rings.append(section(p, side, side.cross(way), radius, radius * flat, count, 2))
    return loft(rings, paint, bones, line, seam=None)


class Figure:
    """All pieces of a figure. They become one mesh with one material."""

    def __init__(self, name, swell=None):
        """`swell` maps the name of a bone to the factor by which everything on that bone is enlarged. The head of the bone
        stays where it is.
        """
        self.name, self.pieces, self.swell = name, [], swell or {}

    def add(self, *pieces):
        """Adds pieces and returns the first one, so that it can be drawn on."""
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
        """Returns everything that the mesh needs: positions, normals, colours with the outline's width as alpha, places on
        the cloth, bone weights, and faces. Points are split where different paints meet.
        """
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
