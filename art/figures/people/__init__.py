"""The people. Each module has a function `make` that builds one of them."""

import head
from shapes import Figure
from surface import Surface

# The figures that fight with each weapon. Those with short blades hold one in each hand.
WEAPONS = {"weapon-katana": ["swordsman"], "weapon-katana-worn": ["ronin", "companion", "highwayman", "pupil"], "weapon-katana-black": ["master", "firethrower"],
           "weapon-spear": ["spearman", "lancer", "watchman"], "weapon-greatsword": ["giant", "runaway"], "weapon-short": ["twinblade", "elder", "apprentice"]}
HELD = {name: [weapon] * (2 if weapon == "weapon-short" else 1) for weapon, names in WEAPONS.items() for name in names}
# The stances for certain weapons. Everybody else stands in "StanceMiddle".
STANCES = {"weapon-spear": "SpearStance", "weapon-greatsword": "GreatStance", "weapon-short": "TwinStance"}
STANCE = {name: STANCES[held[0]] for name, held in HELD.items() if held[0] in STANCES}
# People who don't fight.
for name in ("merchant", "innkeeper", "porter", "monk", "child", "neighbour", "weaver", "townsman", "carpenter"):
    HELD[name], STANCE[name] = [], "Waiting"


# How many times as large as in reality heads and hats are.
HEADS = 1.08


def begin(name, skin="skin", heads=HEADS, hands=1.08, neck=0.052, **skull):
    """Returns a figure with a bald head without a face, and the surface of the head to draw a face on.

    Heads and hands are a little larger than in reality, since they show most of the expression.
    """
    figure = Figure(name, {"Head": heads, "Hair": heads, "Hat": heads, "LeftHand": hands, "RightHand": hands})
    drawn = Surface(figure.add(head.skull(skin, **skull)))
    figure.add(head.neck(skin, neck))
    figure.add_both(head.ear(skin))
    return figure, drawn


def all_people():
    from people import child, companion, firethrower, giant, highwayman, innkeeper, master, merchant, monk, porter, pupil, ronin, runaway, spearman, swordsman, twinblade, watchman
    figures = [person.make() for person in (swordsman, ronin, spearman, giant, twinblade, master, companion, highwayman, runaway, firethrower, watchman, pupil, merchant, innkeeper, porter, monk, child)]
    return [*figures, watchman.apprentice(), pupil.elder(), pupil.lancer(), *innkeeper.neighbours(), *merchant.townsmen()]
