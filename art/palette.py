"""The one palette of the game: pigments of a woodblock print, few and flat.

Every model, sky and picture takes its colours from here by name. Values are sRGB as a paint program
shows them; `linear` gives what vertex colours and shaders work with.
"""

COLOURS = {
    # Paper and ink
    "paper": "E9DFC6",        # bare paper, cream cloth
    "paper_shade": "CFC2A2",  # its folds and far mist
    "white": "F6F1E3",        # socks, snow, petals' edge
    "ink": "1C1A1F",          # outlines, hair, lacquer
    "soot": "37333A",         # worn black cloth, roof tiles
    "ash": "77736F",          # grey cloth, stone
    "stone": "A39D8F",        # lanterns, steps in light
    # Blues
    "indigo": "2A4068",       # the player's trousers, far hills
    "indigo_deep": "1B2A47",  # its folds, night
    "prussian": "2F6690",     # clear blue of water and sky
    "mist": "A9BCC0",         # layered distance
    # Reds
    "vermilion": "C8402B",    # the player's sash, the gate, the sun
    "vermilion_deep": "8F2A22",
    "wine": "5E2230",         # enemies' dark red
    "petal": "EDB8AE",        # cherry blossom
    "dawn": "E8976A",         # low sky
    # Yellows and browns
    "ochre": "C9963F",        # straw, brass, lamplight
    "straw": "DDBB72",
    "rust": "A4562B",         # enemies' warm cloth, maple
    "umber": "5B3E2B",        # wood, leather
    "bark": "3B2C26",
    # Greens
    "moss": "5C6B3C",         # grass, ground cover
    "moss_light": "99A05A",
    "pine": "2F4A3C",         # needles, enemies' dark green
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


def srgb(name):
    """The named colour as three values from 0 to 1, as painted."""
    return tuple(int(COLOURS[name][i:i + 2], 16) / 255 for i in (0, 2, 4))


def linear(name):
    """The named colour as light: what vertex colours store and shaders add up."""
    return to_light(srgb(name))


def to_light(painted):
    return tuple(v / 12.92 if v <= 0.04045 else ((v + 0.055) / 1.055) ** 2.4 for v in painted)
