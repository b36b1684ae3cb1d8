"""Solves every clip; run it with Blender:

    blender -b -P art/motion/build.py --                       writes content/Models/motion.glb and motion.json
    blender -b -P art/motion/build.py -- sheet OUT Cut1 Walk   draws these clips into OUT.jpg instead, ten frames each
"""

import glob
import importlib
import os
import subprocess
import sys
import tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.join(HERE, "scores")]

import cloth
from clip import CLIPS, RATE
from solver import Body

for score in sorted(glob.glob(os.path.join(HERE, "scores", "*.py"))):
    importlib.import_module(os.path.splitext(os.path.basename(score))[0])


def solve(clip):
    faults = {}

    def complain_at(index):
        def complain(limb, text):
            faults.setdefault(limb, []).append((index, text))
        return complain
    bodies = [Body(pose, complain_at(index)) for index, pose in enumerate(clip.frames())]
    for limb, found in faults.items():
        worst = max(found, key=lambda fault: int(''.join(filter(str.isdigit, fault[1])) or 0))
        print(f"{clip.name}: {limb} {worst[1]} at frame {worst[0]}, {len(found)} of {len(bodies)} frames")
    cloth.swing(bodies, RATE, clip.loop, clip.facts.get("speed", 0))
    return bodies


def sheet(out, names, count=10):
    from stage import Stage
    views = [int(v) for v in os.environ.get("VIEWS", "-60").split(",")]
    folder = tempfile.mkdtemp()
    pictures = []
    stage = None
    for name in names:
        clip = CLIPS[name]
        weapons = clip.facts.get("weapon", "sword"), clip.facts.get("leftWeapon")
        if not stage or stage.weapons != weapons:
            stage = Stage(*weapons)
            stage.weapons = weapons
        bodies = solve(clip)
        shown = [round(i * (len(bodies) - 1) / max(1, count - 1)) for i in range(count)]
        for view in views:
            stage.look(view)
            for index in shown:
                stage.show(bodies[index])
                path = os.path.join(folder, f"{len(pictures):04}.png")
                stage.picture(path)
                pictures += ["-label", f"{name} {index / 30:.2f}", path]
    subprocess.run(["montage", "-font", "DejaVu-Sans", "-pointsize", "11", *pictures, "-tile", f"{count * len(views) if count < 4 else count}x", "-geometry", "+1+1", "-quality", "82", out], check=True)


arguments = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
if arguments[:1] == ["sheet"]:
    sheet(arguments[1], arguments[2:] or list(CLIPS), int(os.environ.get("COUNT", "10")))
else:
    import export
    models = os.path.join(HERE, "..", "..", "content", "Models")
    os.makedirs(models, exist_ok=True)
    export.write(os.path.join(models, "motion.glb"), {clip: solve(clip) for clip in CLIPS.values()})
    export.write_list(os.path.join(models, "motion.json"), CLIPS.values())
