"""Brush strokes, marks and strips of cloth on the surface of a piece."""

import math

from mathutils import Vector
from mathutils.bvhtree import BVHTree

from shapes import Piece


class Surface:
    """The surface of a finished piece, on which strokes, collars and patches can be placed. They move with its bones."""

    def __init__(self, piece):
        self.piece = piece
        self.search = BVHTree.FromPolygons(piece.points, [corners for corners, _ in piece.faces])

    def _weights(self, at, face):
        """Returns the bone weights at a point of a face. The nearer a corner is, the more its weights count."""
        total, sums = 0, {}
        for corner in self.piece.faces[face][0]:
            near = 1 / ((self.piece.points[corner] - at).length + 1e-4) ** 2
            total += near
            for bone, part in self.piece.weights[corner].items():
                sums[bone] = sums.get(bone, 0) + part * near
        return {bone: part / total for bone, part in sums.items()}

    def before(self, x, z, behind=False):
        """Returns position, normal and bone weights of the point that is visible at (x, z) from the front or from behind."""
        way = -1 if behind else 1
        at, normal, face, _ = self.search.ray_cast(Vector((x, -2 * way, z)), Vector((0, way, 0)))
        if at is None:
            raise ValueError(f"the piece has no surface to draw on at x = {x:.3f}, z = {z:.3f}")
        return at, normal, self._weights(at, face)

    def ground(self, x, z, behind=False):
        """Returns the paint that is visible at (x, z)."""
        way = -1 if behind else 1
        paint = self.piece.faces[self.search.ray_cast(Vector((x, -2 * way, z)), Vector((0, way, 0)))[2]][1]
        return paint if isinstance(paint, str) else paint[0]

    def nearest(self, position):
        at, normal, face, _ = self.search.find_nearest(Vector(position))
        return at, normal, self._weights(at, face)

    def patch(self, rows, paint, lift, behind=False):
        """Returns a sheet without an outline. Each row holds the same number of points (x, z), as seen from the front or
        from behind.
        """
        piece = Piece(line=0)
        laid = []
        for row in rows:
            found = [self.before(x, z, behind) for x, z in row]
            laid.append([piece.point(at + normal * lift, weights) for at, normal, weights in found])
        for above, below in zip(laid, laid[1:]):
            for c in range(len(above) - 1):
                piece.faces.append(((above[c], below[c], below[c + 1], above[c + 1]), paint))
        return self._towards_viewer(piece, behind)

    def stroke(self, path, paint, lift=0.0015, behind=False, step=0.009):
        """Returns a brush stroke. Its path is a list of (x, z, width), as seen from the front or from behind. It has
        points every `step` metres, which lie on the surface.
        """
        path = self._finer(path, step)
        rows, thin = [], {}
        for i, (x, z, width) in enumerate(path):
            a, b = path[max(i - 1, 0)], path[min(i + 1, len(path) - 1)]
            across = Vector((a[1] - b[1], b[0] - a[0])).normalized() * (width / 2)
            rows.append([(x + across.x, z + across.y), (x - across.x, z - across.y)])
            ground = self.ground(x, z, behind)
            thin[2 * i] = thin[2 * i + 1] = width, ground
        piece = self.patch(rows, paint, lift, behind)
        piece.thin = thin
        return piece

    @staticmethod
    def _finer(path, step):
        """Splits a path into steps. Those of 9 mm are short enough to follow the planes of a face."""
        fine = [path[0]]
        for a, b in zip(path, path[1:]):
            parts = max(1, round(math.dist(a[:2], b[:2]) / step))
            fine += [tuple(u + (v - u) * i / parts for u, v in zip(a, b)) for i in range(1, parts + 1)]
        return fine

    def disc(self, x, z, radius, paint, lift=0.002, behind=False, count=14):
        """Returns a round mark without an outline."""
        rows = []
        for part in (0, 0.55, 1):
            rows.append([(x + radius * part * math.cos(math.tau * i / count), z + radius * part * math.sin(math.tau * i / count))
                         for i in range(count + 1)])
        return self.patch(rows, paint, lift, behind)

    @staticmethod
    def _towards_viewer(piece, behind):
        corners = [piece.points[i] for i in piece.faces[-1][0]]
        looks_back = (corners[1] - corners[0]).cross(corners[2] - corners[0]).y > 0
        if looks_back != behind:
            piece.faces = [(c[::-1], paint) for c, paint in piece.faces]
        return piece

    def band(self, path, width, paint, thick=0.006, line=1):
        """Returns a closed strip of cloth along points near the surface."""
        laid = [self.nearest(p) for p in path]
        piece = Piece(line=line)
        rows = []
        for i, (at, normal, weights) in enumerate(laid):
            way = laid[min(i + 1, len(laid) - 1)][0] - laid[max(i - 1, 0)][0]
            side = way.cross(normal).normalized() * (width / 2)
            rows.append([piece.point(at + side * s + normal * t * thick, weights)
                         for s, t in ((-1, 0.7), (-0.8, 1), (0.8, 1), (1, 0.7), (1, -1), (-1, -1))])
        for a, b in zip(rows, rows[1:]):
            for c in range(6):
                d = (c + 1) % 6
                piece.faces.append(((a[c], a[d], b[d], b[c]), paint))
        piece.faces += [(tuple(rows[0][::-1]), paint), (tuple(rows[-1]), paint)]
        return piece.outwards()
