"""The seasons in the places through which the player walks.

All pieces are made as they look in spring. Each other season contains only what differs: other colours for the same
meshes, snow on everything that is open to the sky, and bare trees that replace those with leaves.
"""
import random

import numpy as np

from meadow import EDGE
from mesh import BURNING, FULL, Mesh, mix, stored
from plants import CHERRY

SEASONS = ("spring", "summer", "autumn", "winter")

GREEN = [mix("pine", "moss", 0.6), mix("moss", "moss_light", 0.3), mix("moss_light", "moss", 0.2)]
RED = ["vermilion_deep", "vermilion", mix("vermilion", "ochre", 0.45)]
AMBER = [mix("rust", "vermilion_deep", 0.3), mix("ochre", "rust", 0.35), mix("ochre", "straw", 0.4)]
SNOW, SHADED = "white", mix("white", "mist", 0.3)

# For each season and group of pieces: the colours that replace those of the palette, even where these are part of a
# mix.
GROUND = ("street", "ground-meadow", "grass-meadow")
DYES = {
    "summer": {
        ("yard",): {"moss": mix("moss", "pine", 0.45), "moss_light": "moss"},
        GROUND: {"moss": mix("moss", "pine", 0.45), "moss_light": "moss", "petal": mix("earth", "moss_light", 0.4), "straw": mix("straw", "moss_light", 0.4)},
        ("cherry", "cherry-street"): dict(zip(CHERRY, GREEN)),
        ("maple",): {"vermilion_deep": "pine", "vermilion": mix("moss", "pine", 0.4), "rust": "moss"},
        ("bush",): {"petal": mix("prussian", "mist", 0.35)},
        ("hills",): {"pine": mix("pine", "moss", 0.35)},
        ("mountain",): {"white": mix("indigo", "mist", 0.3)},
    },
    "autumn": {
        ("yard",): {"moss": mix("moss", "ochre", 0.55), "moss_light": mix("straw", "ochre", 0.5)},
        GROUND: {"moss": mix("moss", "ochre", 0.55), "moss_light": mix("straw", "ochre", 0.5), EDGE: mix("straw", "earth", 0.45), "petal": "ochre", mix("petal", "white", 0.5): "ochre"},
        ("cherry", "cherry-street"): dict(zip(CHERRY, AMBER)),
        ("maple",): dict(zip(("vermilion_deep", "vermilion", "rust"), RED)),
        ("willow",): {"moss": mix("ochre", "moss", 0.3), "pine": "moss", "moss_light": "straw"},
        ("bush",): {"petal": "vermilion"},
        ("hills",): {"pine": mix("rust", "pine", 0.35)},
        ("mountain",): {"indigo": mix("vermilion_deep", "indigo", 0.35)},
    },
    "winter": {
        ("wall",): {"soot": SNOW, "ink": mix("white", "mist", 0.45)},
        # The path and the rings have been swept, and covered by a little new snow.
        ("yard",): {"moss": mix("white", "mist", 0.25), "moss_light": SNOW, "ochre": SNOW, mix("earth", "straw", 0.2): mix("white", "mist", 0.08),
                    mix("earth", "paper", 0.45): mix("white", "mist", 0.3), mix("earth", "umber", 0.2): mix("white", "mist", 0.55)},
        GROUND: {"moss": mix("white", "mist", 0.25), "moss_light": SNOW, "earth": mix("white", "mist", 0.1), "straw": SNOW, "ochre": SNOW, "petal": SNOW, "umber": mix("mist", "indigo", 0.2)},
        ("glow",): {"earth": mix("white", "straw", 0.3), "umber": "indigo", "ochre": SNOW},
        ("pine", "pine-tall"): {mix("pine", "moss", 0.5): SNOW},
        ("bush",): {"petal": SNOW, mix("moss", "moss_light", 0.25): SNOW},
        ("bamboo",): {"moss_light": mix("moss_light", "white", 0.6)},
        ("hills",): {"pine": mix("pine", "white", 0.72), "prussian": mix("prussian", "white", 0.4)},
        ("mountain",): {"indigo": mix("indigo", "white", 0.35)},
    },
}
# Trees without leaves need another model.
BARE = {"cherry": "bare-snow", "cherry-street": "bare-snow", "maple": "bare-snow", "willow": "bare-snow"}
# Pieces without snow: it would hardly be visible on them, a parasol keeps it off, or the colours above already make
# them white.
UNCOVERED = {*GROUND, "yard", "wall", "weapon-rack", "drum", "straw-target", "board-fence", "street-lamp", "tea-bench", "umbrellas", "pots", "milestone", "sign-turn", "sign-time", "sign-real", "sign-phase", "hills", "mountain", "clouds", "pine", "pine-tall", "bush", "bamboo", "banner", "carp-pole", "laundry", "persimmons", "glow", *BARE}


def dyed(tone, dyes):
    if not isinstance(tone, str) and tone not in dyes:
        return dyed(tone[0], dyes), dyed(tone[1], dyes), tone[2]
    return dyes.get(tone, tone)


def table(name, mesh, season):
    """Returns the colours of a mesh that the season replaces, and their replacements, as model files store them."""
    dyes = next((d for names, d in DYES[season].items() if name in names), None)
    if not dyes:
        return {}
    tones = {t for _, _, tone, _, _ in mesh.faces for t in (tone if isinstance(tone, list) else [tone])}
    result = {}
    for tone in sorted(tones, key=str):
        old, new = stored(tone), stored(dyed(tone, dyes))
        if old != new:
            assert result.get(old, new) == new, f"{name}: in spring, {tone} looks like another colour of this piece, but in {season} it would differ from it"
            result[old] = new
    return result


THICK = 0.2   # thickness of the snow, in metres
WATER = "prussian"   # snow doesn't stay on surfaces of this colour


def snow(mesh, seed):
    """Returns the snow on those upper sides of a piece that have nothing above them. It is thick, and its uneven edge
    hangs over a little.
    """
    lying, rnd = Mesh(FULL), random.Random(seed)
    polygons = [np.array(corners, float) for _, corners, _, ink, _ in mesh.faces if ink != BURNING]
    water = [tone == WATER for _, _, tone, ink, _ in mesh.faces if ink != BURNING]
    triangles = np.array([[p[0], p[i], p[i + 1]] for p in polygons for i in range(1, len(p) - 1)])
    key = lambda p: tuple(np.round(p, 2))
    tops, edges = [], {}
    for p, is_water in zip(polygons, water):
        # The length of this sum is twice the polygon's area, whatever the number of its corners (Newell's method).
        up = sum(np.cross(p[i - 1], p[i]) for i in range(len(p)))
        area = np.linalg.norm(up) / 2
        if is_water or area < 0.03 or up[1] < 1.1 * area or is_covered(p, triangles):
            continue
        tops.append(p)
        for i in range(len(p)):
            edges[key(p[i - 1]), key(p[i])] = True
    for p in tops:
        thick = THICK * min(1, 0.45 + 0.25 * (p.max(0) - p.min(0)).max())
        rim, sides = [], []
        for i in range(len(p)):
            a, b = p[i - 1], p[i]
            if (key(b), key(a)) in edges:
                rim.append((a, a + (0, 0.86 * thick, 0)))
                sides.append(False)
                continue
            way = (b - a) * (1, 0, 1)
            long = np.linalg.norm(way)
            # Seen from above, the corners run clockwise, so the outside is on the left.
            out = np.array((-way[2], 0, way[0])) / (long or 1)
            if out.dot((a + b) / 2 - p.mean(0)) < 0:
                out = -out
            count = max(1, round(long / 0.7))
            for k in range(count):
                at = a + (b - a) * k / count
                swell = 0.25 + 0.75 * rnd.random() if 0 < k else 0.2
                rim.append((at + out * 0.45 * thick * swell - (0, 0.35 * thick * swell, 0), at + out * 0.3 * thick * swell + (0, thick * (0.8 + 0.3 * swell), 0)))
                sides.append(True)
        middle = p.mean(0) + (0, thick * 1.05, 0)
        n = len(rim)
        points = [q for pair in rim for q in pair] + [middle]
        faces = [[2 * i + 1, 2 * ((i + 1) % n) + 1, 2 * n] for i in range(n)]
        colours = [SNOW] * n
        for i in range(n):
            if sides[i]:
                faces.append([2 * i, 2 * ((i + 1) % n), 2 * ((i + 1) % n) + 1, 2 * i + 1])
                colours.append(SHADED)
        lying.piece(points, faces, colours)
    return lying


def is_covered(polygon, triangles):
    """Returns whether another part of the piece keeps snow off the polygon's middle."""
    at = polygon.mean(0) + (0, 0.02, 0)
    a, b, c = triangles[:, 0] - at, triangles[:, 1] - at, triangles[:, 2] - at
    cross = lambda p, q: p[:, 0] * q[:, 2] - p[:, 2] * q[:, 0]
    one, two, three = cross(a, b), cross(b, c), cross(c, a)
    over = ((one > 0) & (two > 0) & (three > 0)) | ((one < 0) & (two < 0) & (three < 0))
    whole = one + two + three
    height = (a[:, 1] * two + b[:, 1] * three + c[:, 1] * one) / np.where(whole == 0, 1, whole)
    # Above 2.3 metres, the point belongs to a roof. Eaves that are high above a roof don't keep the snow off it. Below that
    # height, any roof does, such as that of a shop.
    return bool((over & (height > 0.03) & (height < (0.5 if at[1] > 2.3 else 9))).any())


# Sky, light and sounds for each season and time of day. "dusk" is for the meadow outside the town, where the player
# arrives later in the day.
AIRS = {
    ("spring", "evening"): {
        "atmosphere": {"top": "#2f4f78", "sky": "#e6a467", "horizon": "#f6dca6", "mist": "#f0d6a8", "mistFrom": 24, "mistTo": 620,
                       "sun": "#d13324", "sunAt": [-13, 13], "sunSize": 9, "clouds": 0.6, "shade": "#9a88a4"},
        "light": {"rotation": [40, 38, 0], "color": "#fff0d2"}, "falling": "petal", "ambience": {"wind": 0.3, "evening": 0.8}},
    ("spring", "dusk"): {
        "atmosphere": {"top": "#2c2a52", "sky": "#9a6f9e", "horizon": "#f0b9a2", "mist": "#d9b3b8", "mistFrom": 24, "mistTo": 520,
                       "sun": "#d8402c", "sunAt": [15, 9], "sunSize": 9, "clouds": 0.5, "shade": "#837ab0"},
        "light": {"rotation": [30, 38, 0], "color": "#ffe4d2"}, "falling": "petal", "ambience": {"wind": 0.3, "evening": 0.8}},
    ("spring", "night"): {
        "atmosphere": {"top": "#141d3a", "sky": "#2f4f80", "horizon": "#8a9cb4", "mist": "#7088a6", "mistFrom": 20, "mistTo": 420,
                       "sun": "#f6ecc8", "sunAt": [-13, 15], "sunSize": 7, "clouds": 0.5, "shade": "#4f5c98"},
        "light": {"rotation": [44, 38, 0], "color": "#8592cc"}, "falling": "petal", "ambience": {"wind": 0.3, "evening": 0.8}},
    ("summer", "evening"): {
        "atmosphere": {"top": "#1f5f92", "sky": "#8cc4d2", "horizon": "#f7ecc4", "mist": "#dfe8d6", "mistFrom": 30, "mistTo": 700,
                       "sun": "#e2502c", "sunAt": [-13, 11], "sunSize": 9, "clouds": 0.9, "shade": "#7f8fb4"},
        "light": {"rotation": [48, 38, 0], "color": "#fffae6"}, "falling": "leaf-green", "ambience": {"wind": 0.3, "birds": 0.4, "evening": 0.6}},
    ("summer", "dusk"): {
        "atmosphere": {"top": "#1c3f6e", "sky": "#6f9fb4", "horizon": "#f4c79a", "mist": "#cfcdbd", "mistFrom": 26, "mistTo": 560,
                       "sun": "#e2502c", "sunAt": [15, 9], "sunSize": 9, "clouds": 0.8, "shade": "#74809f"},
        "light": {"rotation": [32, 38, 0], "color": "#ffefd0"}, "falling": "leaf-green", "ambience": {"wind": 0.3, "evening": 0.9}},
    ("summer", "night"): {
        "atmosphere": {"top": "#0d1f3c", "sky": "#1f5578", "horizon": "#7fa8a8", "mist": "#5f8a98", "mistFrom": 20, "mistTo": 420,
                       "sun": "#f6ecc8", "sunAt": [-13, 15], "sunSize": 7, "clouds": 0.4, "shade": "#485a96"},
        "light": {"rotation": [44, 38, 0], "color": "#8096d4"}, "falling": "firefly", "ambience": {"wind": 0.2, "evening": 1.0}},
    ("autumn", "evening"): {
        "atmosphere": {"top": "#5c3450", "sky": "#e0813f", "horizon": "#f6d48e", "mist": "#f0cf98", "mistFrom": 24, "mistTo": 520,
                       "sun": "#c8301f", "sunAt": [-13, 11], "sunSize": 12, "clouds": 0.7, "shade": "#8f7292"},
        "light": {"rotation": [33, 38, 0], "color": "#ffe8c0"}, "falling": "leaf", "ambience": {"wind": 0.6, "evening": 0.6}},
    ("autumn", "dusk"): {
        "atmosphere": {"top": "#35203f", "sky": "#a8483c", "horizon": "#f0ac6a", "mist": "#d8a283", "mistFrom": 24, "mistTo": 460,
                       "sun": "#d8402c", "sunAt": [15, 9], "sunSize": 11, "clouds": 0.6, "shade": "#7b6594"},
        "light": {"rotation": [28, 38, 0], "color": "#ffdcb4"}, "falling": "leaf", "ambience": {"wind": 0.7, "evening": 0.6}},
    ("autumn", "night"): {
        "atmosphere": {"top": "#17162f", "sky": "#3a3f70", "horizon": "#a08f9a", "mist": "#7d7b98", "mistFrom": 20, "mistTo": 400,
                       "sun": "#f8e2a8", "sunAt": [-13, 14], "sunSize": 11, "clouds": 0.6, "shade": "#545592"},
        "light": {"rotation": [44, 38, 0], "color": "#8f92cc"}, "falling": "leaf", "ambience": {"wind": 0.6, "evening": 0.7}},
    ("winter", "evening"): {
        "atmosphere": {"top": "#4a688c", "sky": "#b9c4cf", "horizon": "#f4dccb", "mist": "#dde0e6", "mistFrom": 18, "mistTo": 340,
                       "sun": "#d4472f", "sunAt": [-13, 11], "sunSize": 8, "clouds": 0.4, "shade": "#8d9cc2"},
        "light": {"rotation": [34, 38, 0], "color": "#fff4e8"}, "falling": "flake", "ambience": {"wind": 0.6}},
    ("winter", "dusk"): {
        "atmosphere": {"top": "#35446e", "sky": "#8f93b8", "horizon": "#f0c8bc", "mist": "#c9c6d6", "mistFrom": 18, "mistTo": 320,
                       "sun": "#d4472f", "sunAt": [15, 9], "sunSize": 8, "clouds": 0.4, "shade": "#7e88b8"},
        "light": {"rotation": [30, 38, 0], "color": "#ffe9e2"}, "falling": "flake", "ambience": {"wind": 0.8}},
    ("winter", "night"): {
        "atmosphere": {"top": "#141c33", "sky": "#2c4468", "horizon": "#7d95ab", "mist": "#8ba0b4", "mistFrom": 18, "mistTo": 300,
                       "sun": "#f4efd8", "sunAt": [-13, 15], "sunSize": 8, "clouds": 0.3, "shade": "#5e70a6"},
        "light": {"rotation": [40, 38, 0], "color": "#a3b3de"}, "falling": "flake", "ambience": {"wind": 0.6}},
}
HOURS = ("evening", "dusk", "night")


def described(name, meshes):
    """Returns the contents of a season's file: the replaced colours of all pieces, and winter's snow, sounds of steps and
    bare trees. In spring, nothing is replaced.
    """
    fields = {hour: {"asset": f"Seasons/{name}-{hour}.template"} for hour in HOURS}
    if name in DYES:
        tables = {piece: table(piece, mesh, name) for piece, mesh in meshes.items()}
        fields["dyes"] = [{"piece": f"place-{piece}", "from": list(colours), "to": list(colours.values())} for piece, colours in tables.items() if colours]
    if name == "winter":
        fields["snow"] = {"asset": "Models/place-snow.glb"}
        fields["steps"] = [{"asset": f"Resources/sound/StepSnow{i}.wav"} for i in (1, 2, 3, 4)]
        fields["bare"] = [{"piece": f"place-{piece}", "tree": {"asset": f"Models/place-{tree}.glb"}} for piece, tree in BARE.items()]
    return fields
