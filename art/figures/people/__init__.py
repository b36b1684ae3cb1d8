"""Who the figures are. Each has a module with a function `make`."""

import head
from shapes import Figure
from surface import Surface

# What each figure holds: right hand, left hand.
HELD = {"swordsman": ["weapon-katana"], **dict.fromkeys(("ronin", "companion", "highwayman", "pupil"), ["weapon-katana-worn"]), "spearman": ["weapon-spear"], "giant": ["weapon-greatsword"],
        "twinblade": ["weapon-short", "weapon-short"], "master": ["weapon-katana-black"]}
# The stance that suits the weapon; all others stand in "StanceMiddle".
STANCE = {"spearman": "SpearStance", "giant": "GreatStance", "twinblade": "TwinStance"}
# Those who don't fight.
for name in ("merchant", "innkeeper", "porter", "monk", "child"):
    HELD[name], STANCE[name] = [], "Waiting"


def begin(name, skin="skin", heads=1.08, hands=1.08, neck=0.052, **skull):
    """A figure that has its head, bald and blind, and the head's surface to draw on.

    Heads and hands are a little over life size: they carry the expression.
    """
    figure = Figure(name, {"Head": heads, "Hair": heads, "LeftHand": hands, "RightHand": hands})
    drawn = Surface(figure.add(head.skull(skin, **skull)))
    figure.add(head.neck(skin, neck))
    figure.add_both(head.ear(skin))
    return figure, drawn


def all_people():
    from people import child, companion, giant, highwayman, innkeeper, master, merchant, monk, porter, pupil, ronin, spearman, swordsman, twinblade
    return [person.make() for person in (swordsman, ronin, spearman, giant, twinblade, master, companion, highwayman, pupil, merchant, innkeeper, porter, monk, child)]
