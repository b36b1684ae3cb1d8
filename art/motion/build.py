"""Solves every clip; run it with Blender:

    blender -b -P art/motion/build.py --                       writes content/Models/motion.glb and motion.json
    blender -b -P art/motion/build.py -- sheet OUT.jpg Cut1 Walk@0.2-0.5   draws these clips, or a span of one, instead
        VIEWS=0,180 degrees round the figure   COUNT=10 moments   SIZE=210x210 pixels each
"""

import glob
import importlib
import os
import shutil
import subprocess
import sys
import tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.join(HERE, "scores")]

import solver
from clip import CLIPS, RATE

for score in sorted(glob.glob(os.path.join(HERE, "scores", "*.py"))):
    importlib.import_module(os.path.splitext(os.path.basename(score))[0])

WIELDERS = {None: "swordsman", "spear": "spearman", "great": "giant", "short": "twinblade"}
PARTNERS = {"Tsubaseri": "TsubaseriOther", **{f"Nage{number}": f"Nagerare{number}" for number in range(1, 9)}}
REACHES = {None: 0.74, "spear": 1.3, "great": 1.0, "short": 0.45}


def checked(clip):
    """Solves a clip and tells what is wrong with it."""
    faults = {}

    def complain(index, limb, text):
        faults.setdefault(limb, []).append((index, text))
    bodies = solver.solve(clip, complain)
    for index, body in enumerate(bodies):
        depth, what = body.buried(REACHES[clip.facts.get("weapon")])
        if depth > 0.02:
            complain(index, what, f"{depth * 100:.0f} cm under the ground")
    for limb, found in faults.items():
        worst = max(found, key=lambda fault: int("".join(filter(str.isdigit, fault[1]))))
        print(f"{clip.name}: {limb} {worst[1]} at frame {worst[0]}, {len(found)} of {len(bodies)} frames")
    return bodies


def sheet(out, names, count, views, size):
    """Draws `count` moments of each clip, a row for each view."""
    from stage import Stage
    folder, pictures, shown = tempfile.mkdtemp(), [], None
    for wanted in names:
        name, _, span = wanted.partition("@")
        clip, other = CLIPS[name], CLIPS.get(PARTNERS.get(name))
        start, end = (float(time) for time in span.split("-")) if span else (0, clip.length)
        cast = WIELDERS[clip.facts.get("weapon")], size, clip.facts.get("apart", 0) if other else 0
        if cast != shown:
            stage, shown = Stage(*cast), cast
        played = [checked(part) for part in (clip, other) if part]
        for view in views:
            stage.view(view)
            for index in (round((start + i * (end - start) / max(1, count - 1)) * RATE) for i in range(count)):
                path = os.path.join(folder, f"{len(pictures):04}.png")
                stage.picture(path, [bodies[min(index, len(bodies) - 1)] for bodies in played])
                pictures += ["-label", f"{name} {index / RATE:.2f}", path]
    columns = count if count > 3 else count * len(views)
    subprocess.run(["montage", "-pointsize", "11", *pictures, "-tile", f"{columns}x", "-geometry", "+1+1", "-quality", "80", out], check=True)
    shutil.rmtree(folder)


arguments = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
if arguments[:1] == ["sheet"]:
    views = [int(view) for view in os.environ.get("VIEWS", "-60").split(",")]
    size = tuple(int(side) for side in os.environ.get("SIZE", "210x210").split("x"))
    sheet(arguments[1], arguments[2:] or list(CLIPS), int(os.environ.get("COUNT", "10")), views, size)
else:
    import export
    models = os.path.join(HERE, "..", "..", "content", "Models")
    os.makedirs(models, exist_ok=True)
    export.write(os.path.join(models, "motion.glb"), {clip: checked(clip) for clip in CLIPS.values()})
    export.write_list(os.path.join(models, "motion.json"), CLIPS.values())
