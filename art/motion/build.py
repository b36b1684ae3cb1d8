"""Calculates every clip and writes content/Models/motion.glb and motion.json. Prints which limbs miss their targets.

    blender -b -P art/motion/build.py
"""

import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)

import clip as clips
import export
import solver

REACHES = {None: 0.74, "spear": 1.3, "great": 1.0, "short": 0.45}       # distance from the fist to the weapon's tip, in metres


def checked(clip):
    faults = {}

    def complain(index, limb, text):
        faults.setdefault(limb, []).append((index, text))
    bodies = solver.solve(clip, complain)
    for index, body in enumerate(bodies):
        depth, what = body.buried(REACHES[clip.facts.get("weapon")])
        if depth > 0.03:
            complain(index, what, f"is {depth * 100:.0f} cm below the ground")
    for limb, found in faults.items():
        worst = max(found, key=lambda fault: int("".join(filter(str.isdigit, fault[1]))))
        print(f"{clip.name}: {limb} {worst[1]} at frame {worst[0]}, the worst of {len(found)} such frames out of {len(bodies)}")
    return bodies


if __name__ == "__main__":
    clips.load_scores()
    models = os.path.join(HERE, "..", "..", "content", "Models")
    os.makedirs(models, exist_ok=True)
    export.write(os.path.join(models, "motion.glb"), {clip: checked(clip) for clip in clips.CLIPS.values()})
    export.write_list(os.path.join(models, "motion.json"), clips.CLIPS.values())
