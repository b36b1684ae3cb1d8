"""Who the figures are: their build, clothes, hair and faces."""

from mathutils import Vector

import body
from body import CHIN
from shapes import Figure, Surface, along, loft, oval, section, tube


def swordsman():
    """The player: cream and indigo, a vermilion sash, the rising sun on his back."""
    figure = Figure("swordsman", {"Head": 1.08, "Hair": 1.08, "LeftHand": 1.08, "RightHand": 1.08})
    skull = figure.add(body.head())
    drawn = Surface(skull)
    figure.add(body.neck(), body.hair(drawn), *body.face(drawn, brow=0.6, mouth=0.4))
    figure.add_both(body.ear())
    figure.add(*body.tail([(0, 0.070, 1.745), (0, 0.100, 1.762), (0, 0.145, 1.755), (0, 0.185, 1.700), (0, 0.205, 1.620), (0, 0.205, 1.530), (0, 0.225, 1.440)],
                          [0.020, 0.017, 0.026, 0.034, 0.036, 0.028, 0.003]))

    cloth = figure.add(body.torso("paper"))
    breast = Surface(cloth)
    figure.add(*body.opening(breast), *body.collars(breast, "indigo"))
    figure.add(breast.disc(0, 1.30, 0.062, "vermilion", behind=True))
    figure.add_both(body.sleeve("paper", "paper_shade", trim="vermilion"), body.forearm(guard="indigo"), *body.hand(), *body.foot())

    figure.add_both(body.trousers(("indigo", "indigo_deep", 0.55, 0.15), "indigo_deep", "ink"))
    figure.add(body.seat("indigo_deep"))
    figure.add(body.hoop(0.995, 1.100, 0.160, 0.126, 0.134, "vermilion", "Hips"))
    figure.add(*body.sheath("vermilion_deep", cord="paper"))
    return figure


def all_people():
    return [swordsman()]
HELD = {"swordsman": ["weapon-katana"]}
