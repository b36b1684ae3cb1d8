"""The people. Each module has a function `make` that builds one of them."""

import importlib

import head
from shapes import Figure
from surface import Surface

# Everybody, by the weapon with which they fight. "ronin" stands for `make` in the module `ronin`, and "pupil.lancer" for
# the function `lancer` in the module `pupil`.
PEOPLE = {
    "weapon-katana": ["swordsman"], "weapon-katana-worn": ["ronin", "companion", "highwayman", "accomplice", "pupil"], "weapon-katana-black": ["master", "firethrower"],
    "weapon-spear": ["spearman", "pupil.lancer", "watchman"], "weapon-greatsword": ["giant", "runaway"], "weapon-short": ["twinblade", "pupil.elder", "watchman.apprentice"],
    "": ["merchant", "innkeeper", "porter", "monk", "child", "innkeeper.neighbour", "innkeeper.weaver", "merchant.townsman", "merchant.carpenter"]}
# Those with short blades hold one in each hand.
HANDS = {"weapon-short": 2, "": 0}
HELD = {entry.rpartition(".")[2]: [weapon] * HANDS.get(weapon, 1) for weapon, entries in PEOPLE.items() for entry in entries}
# The stances for certain weapons. Everybody else stands in "StanceMiddle".
STANCES = {"weapon-spear": "SpearStance", "weapon-greatsword": "GreatStance", "weapon-short": "TwinStance", "": "Waiting"}
STANCE = {entry.rpartition(".")[2]: STANCES[weapon] for weapon, entries in PEOPLE.items() if weapon in STANCES for entry in entries}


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
    figures = []
    for entry in sum(PEOPLE.values(), []):
        module, _, name = entry.partition(".")
        figures.append(getattr(importlib.import_module(f"people.{module}"), name or "make")())
    return figures
