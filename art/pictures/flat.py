"""Makes pictures for games in 2D from the models: people and things, seen from above and from the front, with 80 pixels per
metre. Needs python3-pil, python3-numpy and xvfb.

art/build flat, or: python3 art/pictures/flat.py [NAME ...]
"""
import subprocess
import sys
import tempfile
from pathlib import Path

import numpy as np
from PIL import Image

HERE = Path(__file__).parent
OUT = HERE.parents[1] / "content/Pictures"
# People, and what they hold in their hands.
PEOPLE = {"swordsman": "weapon-katana", "highwayman": "weapon-katana-worn", "monk": "place-broom", "merchant": "", "innkeeper": ""}
# The columns of a person's picture: a movement, and how far it has got. Somebody stands, runs, strikes, is hit and falls.
MOMENTS = ["Idle 0", *(f"Run {k / 6:.2f}" for k in range(6)), "Cut1 0.1", "Cut1 0.15", "Cut1 0.3", "HitAbove 0.3", "Death 0.3", "Death 0.7", "Death 0.85"]
# Things, and their scale. Houses and trees are smaller than beside people in 3D, or they would fill the screen.
THINGS = {"barrels": 1, "bush": 1, "cherry": 0.6, "chest": 1, "fence": 1, "house-low": 0.7, "house-tea": 0.7, "lantern": 1.2, "maple": 0.6, "pine": 0.6, "pine-tall": 0.6,
          "rocks": 1, "shrine": 0.8, "street-lamp": 1, "tea-stall": 1, "torii": 0.7, "well": 0.8, "willow": 0.7}


def take(model, scale, *moments):
    """Returns the picture of a model. The window can't save transparent pictures, but a transparent pixel is dark on black and
    bright on white.
    """
    with tempfile.TemporaryDirectory() as shots:
        subprocess.run(["xvfb-run", "-a", "-s", "-screen 0 9000x4000x24", "dotnet", "run", HERE / "flat.cs", "--", shots, model, str(scale), *moments], check=True)
        black, white = (np.asarray(Image.open(f"{shots}/{name}.png").convert("RGB").reduce(2), float) for name in ("black", "white"))
    alpha = np.clip(255 - (white - black).mean(axis=2, keepdims=True), 0, 255)
    return Image.fromarray(np.dstack([np.clip(black * 255 / np.maximum(alpha, 1), 0, 255), alpha]).astype("u1"))


def trimmed(picture):
    """Cuts off what is empty, but leaves the thing's place in the middle."""
    left, top, right, bottom = picture.getbbox()
    half = max(picture.width / 2 - left, right - picture.width / 2)
    return picture.crop((picture.width / 2 - half, top, picture.width / 2 + half, bottom))


for name in sys.argv[1:] or [*PEOPLE, *THINGS]:
    if name in PEOPLE:
        picture = take(name, 1, *(f"{moment} {PEOPLE[name]}".strip() for moment in MOMENTS))
    else:
        picture = trimmed(take(f"place-{name}", THINGS[name]))
    # With a palette, the files are a quarter as large.
    picture.quantize(64, method=Image.Quantize.FASTOCTREE).save(OUT / f"flat-{name}.png", optimize=True)
