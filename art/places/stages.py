"""The places of the four duels, the menus, the temple and the dojo, and the pieces in them.

Position, rotation in degrees and scale are written as in scene files, so that they can be copied there. "atmosphere"
holds the fields of the component that draws sky and mist, "light" those of the sunlight or moonlight.
"""
import math
import random


def put(name, x=0, z=0, turn=0, size=1, y=0):
    entry = {"model": f"place-{name}.glb", "position": [round(x, 2), y, round(z, 2)]}
    if turn:
        entry["rotation"] = [0, round(turn, 1), 0]
    if size != 1:
        entry["scale"] = [size, size, size]
    return entry


def round_about(name, radius, degrees, turn=None, size=1):
    """Returns a piece at a certain distance and direction from the middle. 0 degrees is the direction of the gate, and 90
    is to its right.
    """
    a = math.radians(degrees)
    return put(name, radius * math.sin(a), radius * math.cos(a), degrees if turn is None else turn, size)


def lamp(x, z, y=1.35, colour="#f0a850", range_=6):
    """Returns the warm light of a burning lantern. Only the nearest eight light a mesh."""
    return {"position": [x, y, z], "color": colour, "intensity": 0.5, "range": range_}


def border(radius=14.2):
    """Returns invisible walls that keep the fighters in the clearing."""
    wide = 2 * radius * math.tan(math.radians(15)) + 1
    return [{"shape": "box", "position": [round((radius + 0.5) * math.sin(math.radians(d)), 2), 2.5, round((radius + 0.5) * math.cos(math.radians(d)), 2)],
             "rotation": [0, d, 0], "size": [round(wide, 2), 5, 1]} for d in range(0, 360, 30)]


def walled(snow=""):
    """Returns the gate with a wall on each side, for the edge of a clearing."""
    parts = [put(f"gate{snow}", 0, 17.5), put("steps", 0, 16.1)]
    return parts + [put(f"wall{snow}", side * (4.35 + 4 * k), 17.5) for side in (-1, 1) for k in range(5)]


def fenced(degrees):
    return [round_about("fence", 15.4, d) for d in degrees]


def wood(names, degrees, seed, near=18, far=30, sizes=(0.85, 1.25), sun=()):
    """Returns trees in two loose rows, but none on the path. `sun` lists the directions without a near row, where the
    shadows of trees would fall on the fighters.
    """
    rnd = random.Random(seed)
    return [round_about(rnd.choice(names), (near if i % 2 and d not in sun else far) + rnd.uniform(-1.5, 1.5), d + rnd.uniform(-3, 3),
                        rnd.uniform(0, 360), round(rnd.uniform(*sizes), 2)) for i, d in enumerate(degrees) if not 170 <= d <= 190]


# The sun or the moon is where the duel's camera looks first, away from names and buttons: beside the mountain, behind
# the gate of a shrine, or above the roof. The light comes from another direction, as in many woodblock prints.
PLACES = {
    "level1": {
        # The clearing before the gate, spring, dawn.
        "pieces": [put("ground-spring"), put("grass-spring"), put("hills"), put("mountain", turn=-24), put("clouds", turn=-18), *walled(),
                   put("lantern", -3.9, 13.6), put("lantern", 3.9, 13.6),
                   put("cherry", -10.5, 14.2, 30, 1.15), put("cherry", 11.5, 20.8, 140, 1.3), put("pine", -16, 21.5, 200, 1.3),
                   put("pine-tall", 7.2, 23.5, 20), put("pine-tall", -6.5, 25, 100, 0.9), put("cherry", 16.2, 9.5, 250),
                   put("rocks", 12.6, 12.2, 60), put("rocks", -14.8, 4, 200, 0.8),
                   *fenced([62, 74, 86, 98, 110, 122, 134, 146, 158, 202, 214, 226, 238, 250, 262, 274, 286, 298]),
                   *wood(["cherry", "pine", "pine-tall", "cherry"], range(65, 300, 17), 4, sun=range(88, 150))],
        "atmosphere": {"top": "#4d4f66", "sky": "#e8915f", "horizon": "#f0dcc0", "mist": "#ecdcc2", "mistFrom": 22, "mistTo": 480,
                       "sun": "#d13324", "sunAt": [-29.5, 12.5], "sunSize": 8.5, "clouds": 0.5, "shade": "#8a86a6"},
        "light": {"rotation": [34, 292, 0], "color": "#fff2dc"},
        "falling": "petal", "ambience": {"wind": 0.7, "birds": 0.5}},
    "level2": {
        # The shrine in the bamboo, summer, morning mist.
        "pieces": [put("ground-summer"), put("grass-summer"), put("torii", 0, 15.5), put("torii", 0, 21, size=0.95), put("torii", 0, 26.5, size=0.9),
                   put("torii", 0, 32, size=0.85), put("lantern", -4.2, 12.8), put("lantern", 4.2, 12.8), put("lantern", -4.2, 20), put("lantern", 4.2, 20),
                   put("rocks", -9, 12.4, 20, 1.3), put("rocks", 13.4, 4, 110),
                   *wood(["bamboo"], range(16, 350, 12), 6, 16.6, 20.5), *wood(["bamboo"], range(12, 350, 28), 7, 25, 31)],
        "atmosphere": {"top": "#3f6b74", "sky": "#9dbfae", "horizon": "#e4e6c8", "mist": "#d5dfc6", "mistFrom": 14, "mistTo": 75,
                       "sun": "#f3ecd0", "sunAt": [2, 10.8], "sunSize": 7.5, "clouds": 0.2, "shade": "#6f8a92"},
        "light": {"rotation": [44, 76, 0], "color": "#ffffff"},
        "falling": "leaf-green", "ambience": {"wind": 0.5, "birds": 0.8}},
    "level3": {
        # The maple yard, autumn, sunset.
        "pieces": [put("ground-autumn"), put("grass-autumn"), put("hills"), put("mountain", turn=38), put("clouds", turn=35),
                   put("gate", -17.5, 0, -90), *[put("wall", -17.5, side * (4.35 + 4 * k), 90) for side in (-1, 1) for k in range(3)],
                   put("lantern", -13.4, 4.2), put("lantern", -13.4, -4.2), put("banner", 9, 13.2), put("torii", 0, 24, size=1.1),
                   put("rocks", 10.6, 10.4, 10, 1.2), put("rocks", -9.8, 12.4, 170), *fenced([24, 36, 48, 60, 72, 84, 96, 108, 120, 132, 144, 156, 336, 324]),
                   *wood(["maple", "maple-gold", "maple", "pine"], range(14, 215, 12), 3, 17.6, 25, sun=range(85, 150)), *wood(["maple-gold", "maple", "pine-tall"], range(225, 352, 14), 5, 23, 30)],
        "atmosphere": {"top": "#6b3a4a", "sky": "#e07a3c", "horizon": "#f4cf8c", "mist": "#f0cf9c", "mistFrom": 24, "mistTo": 360,
                       "sun": "#c8301f", "sunAt": [-1.8, 8.2], "sunSize": 13, "clouds": 0.7, "shade": "#8d6f8c"},
        "light": {"rotation": [31, 292, 0], "color": "#ffe6c0"},
        "falling": "leaf", "ambience": {"wind": 1.0}},
    "level4": {
        # The gate in the snow, winter, moonlight.
        "pieces": [put("ground-winter"), put("grass-winter"), put("hills-night"), put("mountain-night", turn=20), *walled("-snow"),
                   put("lantern-snow", -3.9, 13.6), put("lantern-snow", 3.9, 13.6), put("lantern-snow", -3.9, -14), put("lantern-snow", 3.9, -14),
                   put("torii-snow", 0, -17), put("bare-snow", -10.4, 13.8, 0, 1.1), put("bare-snow", 15.2, 8.6, 90),
                   put("pine-tall-snow", 8.2, 23, 20, 1.1), put("pine-snow", -12, 22, 80, 1.2), put("rocks-snow", 11.6, 12, 80, 1.2), put("rocks-snow", -13, 7, 210),
                   *fenced([66, 78, 90, 102, 114, 126, 138, 222, 234, 246, 258, 270, 282, 294]),
                   *wood(["bare-snow", "pine-snow", "pine-tall-snow"], range(60, 305, 15), 8, sun=range(215, 280))],
        "atmosphere": {"top": "#141c33", "sky": "#2c4468", "horizon": "#7d95ab", "mist": "#8ba0b4", "mistFrom": 20, "mistTo": 300,
                       "sun": "#f4efd8", "sunAt": [9, 12], "sunSize": 6.5, "clouds": 0.3, "shade": "#6a7ba8"},
        "light": {"rotation": [40, 66, 0], "color": "#b4c3e6"},
        "lamps": [lamp(-3.7, 13.0), lamp(3.7, 13.0), lamp(-3.7, -13.4), lamp(3.7, -13.4)],
        "falling": "flake", "ambience": {"wind": 0.8}},
}
for described in PLACES.values():
    described["colliders"] = border()

PLACES["menu"] = {
    # A veranda above a misty valley, before sunrise.
    "pieces": [put("veranda"), put("valley"), put("mountain", 0, 0, 15, y=-14.5), put("clouds", turn=12, y=-10.5), put("sword-stand", 1.75, 0.55, -8),
               put("lamp", 3.0, 0.5, 12), put("pine", -6.4, 6.5, 200, 1.0, y=-3.2), put("cherry", 8.2, 9.0, 40, 1.0, y=-3.6)],
    "atmosphere": {"top": "#46506e", "sky": "#d98a70", "horizon": "#f2dcc0", "mist": "#e6d6c4", "mistFrom": 25, "mistTo": 480,
                   "sun": "#d13324", "sunAt": [5.5, 7.4], "sunSize": 8, "clouds": 0.45, "shade": "#8580a0"},
        "light": {"rotation": [28, 110, 0], "color": "#ffeeda"},
    "lamps": [lamp(2.75, 0.1, 0.55, "#ffb860", 3)],
    "colliders": [], "falling": "petal", "fallingAt": [0, 13, 30, 20], "ambience": {"wind": 0.4, "birds": 0.7}}

PLACES["temple"] = {
    # The temple's court behind the gate in the snow, at daybreak.
    "pieces": [put("ground-winter", 0, 10), put("grass-winter", 0, 10), put("hills"), put("mountain", turn=44), put("clouds", turn=8),
               put("gate-open-snow"), put("steps", 0, -1.4), *[put("wall-snow", side * (4.35 + 4 * k), 0) for side in (-1, 1) for k in range(5)],
               *[put("wall-snow", side * 22.2, 2.2 + 4 * k, 90) for side in (-1, 1) for k in range(10)], *[put("wall-snow", -20 + 4 * k, 40.4) for k in range(11)],
               put("temple", 0, 24), *[put("lantern-snow", side * 3.6, z) for side in (-1, 1) for z in (6.5, 16.5)],
               put("pine-snow", -12.5, 9, 80, 1.2), put("pine-tall-snow", 13, 13, 20, 1.1), put("pine-tall-snow", -14, 22, 200), put("pine-snow", 12.4, 27, 140, 1.3),
               put("bare-snow", 9.5, 5.2, 90), put("rocks-snow", -9.2, 17.5, 210), put("rocks-snow", 9.4, 19.5, 80, 0.8),
               put("lantern-snow", -3.9, -3.9), put("lantern-snow", 3.9, -3.9), put("pine-snow", -9.5, -4.5, 10), put("bare-snow", 10.2, -5.5, 200, 1.1)],
    "atmosphere": {"top": "#4d4f66", "sky": "#e8915f", "horizon": "#f0dcc0", "mist": "#ecdcd0", "mistFrom": 26, "mistTo": 420,
                   "sun": "#d13324", "sunAt": [-16, 10.5], "sunSize": 9, "clouds": 0.5, "shade": "#8a86a6"},
    "light": {"rotation": [30, 48, 0], "color": "#fff0dc"},
    "lamps": [lamp(-3.4, 16.0), lamp(3.4, 16.0), lamp(0, 24.6, 2.4, "#ffb860", 7)],
    "colliders": [], "falling": "flake", "fallingAt": [0, 10, 24, 30], "ambience": {"wind": 0.4, "birds": 0.5}}

PLACES["dojo"] = {
    # The training hall beside the maples, a late afternoon.
    "pieces": [put("hall"), put("ground-autumn", 22, 0, y=-0.6), put("hills", y=-0.6), put("clouds", turn=60, y=-3), put("sword-stand", -0.35, 6.75, 0, y=0.25),
               put("maple", 11.5, 7.5, 40, 1.1, y=-0.6), put("maple-gold", 14, 9, 150, 1.2, y=-0.6), put("maple", 15, -2, 260, y=-0.6), put("lantern", 8.9, 5.4, y=-0.6),
               put("rocks", 9.8, 1.2, 30, 0.8, y=-0.6), put("lamp", -4.9, 5.6, 30)],
    "atmosphere": {"top": "#6b3a4a", "sky": "#e07a3c", "horizon": "#f4cf8c", "mist": "#f0cf9c", "mistFrom": 24, "mistTo": 360,
                   "sun": "#c8301f", "sunAt": [62, 12], "sunSize": 10, "clouds": 0.6, "shade": "#a98c98"},
    "light": {"rotation": [21, 262, 0], "color": "#ffe9c8"},
    "lamps": [lamp(-4.7, 5.2, 0.55, "#ffb860", 3)],
    "colliders": [], "falling": "leaf", "fallingAt": [14, 2, 12, 24], "ambience": {"wind": 0.3, "birds": 0.3}}
