"""The game's palette: a few flat pigments, as in a woodblock print.

Every model, sky and picture takes its colours from here by name. The values are sRGB, as paint programs show them.
`linear` converts them for vertex colours and shaders.
"""

COLOURS = {
    # Paper and ink
    "paper": "E9DFC6",        # bare paper, cream cloth
    "paper_shade": "CFC2A2",  # folds of cream cloth, far mist
    "white": "F6F1E3",        # socks, snow, edges of petals
    "ink": "1C1A1F",          # outlines, hair, lacquer
    "soot": "37333A",         # worn black cloth, roof tiles
    "ash": "77736F",          # grey cloth, stone
    "stone": "A39D8F",        # lanterns, steps in light
    # Blues
    "indigo": "2A4068",       # the player's trousers, far hills
    "indigo_deep": "1B2A47",  # folds of indigo cloth, night
    "prussian": "2F6690",     # water and clear sky
    "mist": "A9BCC0",         # distant layers of the landscape
    # Reds
    "vermilion": "C8402B",    # the player's sash, the gate, the sun
    "vermilion_deep": "8F2A22",
    "wine": "5E2230",         # dark red of the enemies' clothes
    "petal": "EDB8AE",        # cherry blossom
    "dawn": "E8976A",         # sky near the horizon
    # Yellows and browns
    "ochre": "C9963F",        # straw, brass, lamplight
    "straw": "DDBB72",
    "rust": "A4562B",         # warm tone of the enemies' clothes, maple
    "umber": "5B3E2B",        # wood, leather
    "bark": "3B2C26",
    # Greens
    "moss": "5C6B3C",         # grass, ground cover
    "moss_light": "99A05A",
    "pine": "2F4A3C",         # pine needles, dark green of the enemies' clothes
    "earth": "BFAE82",        # trodden ground
    # Skin
    "skin": "E6B890",
    "skin_shade": "BF8560",
    "skin_tan": "C98F63",
    "skin_tan_shade": "9A6240",
    # Steel
    "steel": "DCE2E3",
    "steel_edge": "FCFDFB",
    "steel_dark": "5E676F",
}


# Patterns that a paint can be printed with, for example "rust:hemp"; "rust:hemp:1.5" prints the pattern 1.5 times as
# large. The values are the width and height after which the pattern repeats, in metres. The order must be that of
# ClothPatterns.cs, which draws them.
PATTERNS = {
    "waves": (0.110, 0.055),
    "hemp": (0.105, 0.182),
    "drops": (0.075, 0.085),
    "stripes": (0.062, 0.062),
    "checks": (0.080, 0.080),
    "scales": (0.070, 0.061),
    "lattice": (0.090, 0.090),
    "strands": (0.085, 0.085),  # combed hair
}


def cloth(name, across, up):
    """Returns where a point lies on its patterned cloth, as texture coordinates that no picture uses; (0, 0) for plain
    paint.
    """
    _, _, print_ = name.partition(":")
    if not print_:
        return 0, 0
    pattern, _, size = print_.partition(":")
    width, height = (side * float(size or 1) for side in PATTERNS[pattern])
    return 1000 + 100 * list(PATTERNS).index(pattern) + across / width, up / height


def stroke(width, ground):
    """Returns the texture coordinates of a thin brush stroke. They hold its width in metres and the colour below it, into
    which the window fades strokes that are thinner than a pixel.
    """
    red, green, blue = (round(part * 63) for part in srgb(ground))
    return -1000 * width, (red * 64 + green) * 64 + blue


def srgb(name):
    """Returns the named colour as three sRGB values from 0 to 1."""
    name = name.partition(":")[0]
    return tuple(int(COLOURS[name][i:i + 2], 16) / 255 for i in (0, 2, 4))


def linear(name):
    """Returns the named colour as linear light, which vertex colours store and shaders calculate with."""
    return to_light(srgb(name))


def to_light(painted):
    return tuple(v / 12.92 if v <= 0.04045 else ((v + 0.055) / 1.055) ** 2.4 for v in painted)
