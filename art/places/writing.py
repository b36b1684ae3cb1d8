"""Brush characters as flat areas, in the shapes of the font that the menus use."""
import math
from pathlib import Path

from fontTools.pens.basePen import BasePen
from fontTools.ttLib import TTFont

from mesh import PLAIN

SUMI = Path(__file__).parents[2] / "content/Fonts/Sumi.ttf"
# The corners of a character are rounded to this many heights, so that few strips fill it.
ROWS = 72


class Outlines(BasePen):
    """Collects closed outlines. Curves become a few straight lines."""

    def __init__(self, glyphs):
        super().__init__(glyphs)
        self.lines = []

    def _moveTo(self, point):
        self.lines.append([point])

    def _lineTo(self, point):
        self.lines[-1].append(point)

    def _curveToOne(self, a, b, end):
        start = self._getCurrentPoint()
        for t in (0.33, 0.67, 1):
            weights = (1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t ** 3
            self._lineTo(tuple(sum(w * p[k] for w, p in zip(weights, (start, a, b, end))) for k in (0, 1)))


def strips(character):
    """Returns the strips that fill a character, in a square from 0 to 1, as (lower y, upper y, lower left x, lower right
    x, upper left x, upper right x).
    """
    font = TTFont(SUMI)
    glyphs = font.getGlyphSet()
    pen = Outlines(glyphs)
    glyphs[font.getBestCmap()[ord(character)]].draw(pen)
    corners = [p for line in pen.lines for p in line]
    low, high = ([edge(p[k] for p in corners) for k in (0, 1)] for edge in (min, max))
    size = max(high[0] - low[0], high[1] - low[1])
    place = lambda p: ((p[0] - (low[0] + high[0]) / 2) / size + 0.5, round(((p[1] - (low[1] + high[1]) / 2) / size + 0.5) * ROWS) / ROWS)
    edges = [(place(a), place(b)) for line in pen.lines for a, b in zip(line, line[1:] + line[:1])]
    heights = sorted({p[1] for edge in edges for p in edge})
    found = []
    for y0, y1 in zip(heights, heights[1:]):
        at = lambda edge, y: edge[0][0] + (edge[1][0] - edge[0][0]) * (y - edge[0][1]) / (edge[1][1] - edge[0][1])
        across = sorted((e for e in edges if min(e[0][1], e[1][1]) <= y0 and max(e[0][1], e[1][1]) >= y1), key=lambda e: at(e, (y0 + y1) / 2))
        winding = 0
        for e in across:
            if winding == 0:
                left = e
            winding += 1 if e[1][1] > e[0][1] else -1
            if winding == 0:
                found.append((y0, y1, at(left, y0), at(e, y0), at(left, y1), at(e, y1)))
    return found


def write_down(mesh, text, x, y, z, size, tone="ink", lean=0.0):
    """Writes a text from top to bottom on an upright surface that faces -z. (x, y) is the middle of the column, and `lean`
    tilts its upper end forward, in degrees.
    """
    sin, cos = math.sin(math.radians(lean)), math.cos(math.radians(lean))
    for k, character in enumerate(text):
        up = ((len(text) - 1) / 2 - k) * size * 1.08
        for y0, y1, a, b, c, d in strips(character):
            corners = [(a, y0), (c, y1), (d, y1), (b, y0)]
            flat = [((u - 0.5) * size, up + (v - 0.5) * size) for u, v in corners]
            mesh.piece([(x + u, y + v * cos, z - v * sin) for u, v in flat], [[0, 1, 2, 3]], tone, PLAIN, (0, 0, -1))
