"""Draws clips as rows of pictures. Run it with Blender:

    blender -b -P art/motion/sheet.py -- OUT.jpg Cut1 Walk@0.2-0.5      whole clips, or a part of one in seconds

Environment variables:

    VIEWS=0,180     degrees round the figure
    COUNT=10        pictures in a row
    SIZE=210x210    size of each picture, in pixels
"""

import os
import shutil
import subprocess
import sys
import tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)

from clip import CLIPS, load_scores
from solver import solve
from stage import Stage

FONT = os.path.join(HERE, "..", "..", "content", "Fonts", "Mokuhan.ttf")
WIELDERS = {None: "swordsman", "spear": "spearman", "great": "giant", "short": "twinblade"}
PARTNERS = {"Tsubaseri": "TsubaseriOther", **{f"Nage{number}": f"Nagerare{number}" for number in range(1, 9)}}


def sheet(out, names, count, views, size):
    folder, pictures, shown = tempfile.mkdtemp(), [], None
    for wanted in names:
        name, _, span = wanted.partition("@")
        clip, other = CLIPS[name], CLIPS.get(PARTNERS.get(name))
        start, end = (float(time) for time in span.split("-")) if span else (0, clip.length)
        cast = WIELDERS[clip.facts.get("weapon")], size, clip.facts.get("apart", 0) if other else 0
        if cast != shown:
            stage, shown = Stage(*cast), cast
        played = [solve(part) for part in (clip, other) if part]
        for view in views:
            stage.view(view)
            for index in (round((start + i * (end - start) / max(1, count - 1)) * clip.rate) for i in range(count)):
                path = os.path.join(folder, f"{len(pictures):04}.png")
                stage.picture(path, [bodies[min(index, len(bodies) - 1)] for bodies in played])
                pictures += ["-label", f"{name} {index / clip.rate:.2f}", path]
    columns = count if count > 3 else count * len(views)
    subprocess.run(["montage", "-font", FONT, "-pointsize", "11", *pictures, "-tile", f"{columns}x", "-geometry", "+1+1", "-quality", "80", out], check=True)
    shutil.rmtree(folder)


load_scores()
out, *names = sys.argv[sys.argv.index("--") + 1:]
sheet(out, names, int(os.environ.get("COUNT", "10")), [int(view) for view in os.environ.get("VIEWS", "-60").split(",")],
      tuple(int(side) for side in os.environ.get("SIZE", "210x210").split("x")))
