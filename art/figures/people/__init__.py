"""Who the figures are. Each has a module with a function `make`."""

import head
from shapes import Figure
from surface import Surface

# Who fights with which weapon. Short ones are held in both hands.
WEAPONS = {"weapon-katana": ["swordsman"], "weapon-katana-worn": ["ronin", "companion", "highwayman", "pupil"], "weapon-katana-black": ["master", "firethrower"],
           "weapon-spear": ["spearman", "lancer", "watchman"], "weapon-greatsword": ["giant", "runaway"], "weapon-short": ["twinblade", "elder", "apprentice"]}
HELD = {name: [weapon] * (2 if weapon == "weapon-short" else 1) for weapon, names in WEAPONS.items() for name in names}
# The stance that suits the weapon; all others stand in "StanceMiddle".
STANCES = {"weapon-spear": "SpearStance", "weapon-greatsword": "GreatStance", "weapon-short": "TwinStance"}
STANCE = {name: STANCES[held[0]] for name, held in HELD.items() if held[0] in STANCES}
# Those who don't fight.
for name in ("merchant", "innkeeper", "porter", "monk", "child", "neighbour", "weaver", "townsman", "carpenter"):
    HELD[name], STANCE[name] = [], "Waiting"


# How much larger than life heads are, and hats with them.
HEADS = 1.08


def begin(name, skin="skin", heads=HEADS, hands=1.08, neck=0.052, **skull):
    """A figure that has its head, bald and blind, and the head's surface to draw on.

    Heads and hands are a little over life size: they carry the expression.
    """
    figure = Figure(name, {"Head": heads, "Hair": heads, "LeftHand": hands, "RightHand": hands})
    drawn = Surface(figure.add(head.skull(skin, **skull)))
    figure.add(head.neck(skin, neck))
    figure.add_both(head.ear(skin))
    return figure, drawn


def all_people():
    from people import child, companion, firethrower, giant, highwayman, innkeeper, master, merchant, monk, porter, pupil, ronin, runaway, spearman, swordsman, twinblade, watchman
    figures = [person.make() for person in (swordsman, ronin, spearman, giant, twinblade, master, companion, highwayman, runaway, firethrower, watchman, pupil, merchant, innkeeper, porter, monk, child)]
    return [*figures, watchman.apprentice(), pupil.elder(), pupil.lancer(), *innkeeper.neighbours(), *merchant.townsmen()]
