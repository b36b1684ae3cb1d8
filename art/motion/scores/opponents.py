"""The blows of the opponents.

Each consists of two clips. The raise shows for about half a second or longer from where the blow will come. The blow
itself is as fast as a cut of the player, and afterwards the blade stays down for a while. The numbers are those of the
cuts.
"""

from clip import ARRIVES, QUICK, at, clip, moment, pose
from cuts import BLOWS, blow
from poses import GREAT, MIDDLE, OPENED_SPEAR, SPEAR, TWIN


def raised(name, ready, seconds, wound, sound, **more):
    """Adds a clip that raises the weapon quickly and then holds it, while the fighter gathers his strength. Returns the
    pose with which the blow begins.
    """
    high = pose(ready, wound)
    side, forward, up = high["hips"]
    gathered = dict(hips=(side, forward - 0.03, up - 0.02), lean=high["lean"] - 3)
    clip(name, ready, at(min(0.3, seconds * 0.5), wound), at(seconds, gathered), events=[(0.05, "AttackSoundOn", sound)], **more)
    return pose(high, gathered)


def shouldered(wound):
    """Returns a level cut that is drawn back at shoulder height, with the point up. If it were lower, the fighter's own
    body would hide it.
    """
    (side, forward, up), (aside, ahead, rise) = wound["grip"], wound["blade"]
    return dict(wound, grip=(side * 1.1, forward, up + 0.24), blade=(aside, ahead, rise + 0.5), flare=(24, 24))


# Only from above and from both sides: a blow from below can't be seen coming.
for stroke in 1, 2, 3, 7, 8:
    wound, struck, through = BLOWS[stroke]
    if stroke in (3, 7):
        wound = shouldered(wound)
    begun = raised(f"Raise{stroke}", MIDDLE, 0.6, dict(wound, right_foot=(-0.13, 0.30, 0)), "Cloth", stroke=stroke, stance="StanceMiddle")
    clip(f"Blow{stroke}", begun,
         at(0.05, struck, right_step=(-4, 0)), at(0.09, through), at(0.55, through, hips=tuple(a + b for a, b in zip(through["hips"], (0, 0.01, -0.03)))),
         at(0.78, hips=(0.01, 0.06, -0.15), right_foot=(-0.13, 0.47, 0.02)), at(1.0, MIDDLE, edge=None),
         cut=(0.0, 0.09), meets=ARRIVES, ahead=0.2, rate=QUICK, stroke=stroke, stance="StanceMiddle", events=[(0.0, "AttackSoundOn", "Shixtu")])

# The spear is raised over the heads of both fighters. Held at an angle, it would go through the neck of a player who
# comes close, long before it strikes. Then it stabs down and is drawn back immediately. The camera sees both fighters
# from the side, so a spear that stayed there would seem to be stuck in a player who has stepped aside.
LUNGE = dict(left_foot=(0.12, 0.74, 0), hips=(0.0, 0.28, -0.28))
DRAWN = dict(hips=(0.0, -0.08, -0.12), turn=-46, lean=-6, chest=(-14, -12, 0), grip=(-0.16, -0.08, 1.88), blade=(0.10, 0.99, 0.06), edge=(-0.5, 0, 0.85), reach=0.44, flare=(30, 20))
begun = raised("SpearRaise1", SPEAR, 0.6, DRAWN, "Cloth", weapon="spear", stance="SpearStance")
clip("SpearBlow1", begun,
     at(0.08, DRAWN), at(0.16, DRAWN, grip=(-0.16, -0.06, 1.88), blade=(0.10, 0.92, -0.36), edge=(-0.47, 0.28, 0.83), reach=0.50),
     # The fist passes beside the shoulder. If it went through the shoulder, the elbow would jump to the other side.
     at(0.22, hips=(0.0, 0.10, -0.20), turn=-29, lean=8, chest=(-2, -1, 0), left_foot=(0.12, 0.60, 0.08),
        grip=(-0.30, 0.30, 1.50), blade=(0.08, 0.86, -0.47), edge=(-0.45, 0.35, 0.75), reach=0.37, flare=(15, 10)),
     at(0.28, LUNGE, turn=-12, lean=22, chest=(10, 10, 0), grip=(-0.06, 0.46, 1.14), blade=(0.05, 0.80, -0.58), edge=(-0.85, 0.3, 0.43), reach=0.18, flare=(70, 0)),
     at(0.38, {name: OPENED_SPEAR[name] for name in ("chest", "grip", "blade", "edge", "left", "hold")}, hips=(0.0, 0.22, -0.16), turn=-20, lean=6, flare=(0, 0)),
     at(0.70, hips=(0.0, 0.21, -0.17)), at(0.95, hips=(0.0, 0.10, -0.20), left_foot=(0.12, 0.54, 0.02)), at(1.2, SPEAR),
     cut=(0.16, 0.28), rate=QUICK, weapon="spear", stance="SpearStance", events=[(0.14, "AttackSoundOn", "Shixtu")])
# A sweep against a player who comes too near. The shaft is first swung far back, where the fighter's own body doesn't
# hide it.
BACK = dict(hips=(-0.04, -0.08, -0.22), turn=-64, lean=2, chest=(-30, 0, 0), grip=(-0.36, -0.16, 1.20), blade=(-0.55, -0.80, 0.22), edge=(0, 0, -1), hold=0, left=(0.20, 0.46, 1.30))
SWUNG = dict(hips=(-0.04, -0.04, -0.22), turn=-60, lean=2, chest=(-24, 2, 0), grip=(-0.26, -0.08, 1.16), blade=(-0.72, 0.66, 0.10), edge=(0.6, 0.8, 0), reach=0.36, hold=1)
begun = raised("SpearRaise2", SPEAR, 0.6, BACK, "Cloth", weapon="spear", stance="SpearStance")
# The blade hurts at the same times as in the thrust, since one state of the animator plays both clips.
clip("SpearBlow2", begun,
     at(0.16, SWUNG), at(0.22, hips=(0.0, 0.12, -0.27), turn=-24, lean=10, chest=(0, 6, 0), grip=(-0.22, 0.10, 1.08), blade=(0.10, 0.98, -0.12), edge=(1, 0, 0), reach=0.34,
        left_foot=(0.12, 0.56, 0)),
     at(0.28, hips=(0.04, 0.12, -0.28), turn=10, chest=(20, 6, 0), grip=(-0.12, 0.16, 1.06), blade=(0.82, 0.54, -0.14), edge=(0.5, -0.8, 0)),
     at(0.75, turn=12), at(1.2, SPEAR),
     cut=(0.16, 0.28), ahead=0.3, rate=QUICK, weapon="spear", stance="SpearStance", events=[(0.17, "AttackSoundOn", "Bun")])

# When the shaft is caught, it is knocked aside and up, and pulls the fighter back.
for stroke in 1, 2:
    met = moment(f"SpearBlow{stroke}", 0.25)
    clip(f"SpearRepelled{stroke}", met, at(0.03, met),
         at(0.16, hips=(0.0, -0.12, -0.16), turn=-50, lean=-10, chest=(-16, -10, 0), grip=(-0.28, -0.06, 1.22), blade=(-0.45, 0.70, 0.55), edge=(0, 0, -1), reach=0.50,
            left_foot=(0.12, 0.40, 0)),
         at(0.36, hips=(0.0, -0.11, -0.19), lean=-6), at(0.62, SPEAR), ahead=0, rate=QUICK, stroke=stroke, weapon="spear", stance="SpearStance",
         events=[(0.0, "AttackSoundOn", "Kake")])

# The great sword is raised slowly and stays above the head until it falls with the man's whole weight. Then he needs
# time to lift it again.
HEAVE = dict(right_foot=(-0.20, 0.64, 0), hips=(0.0, 0.20, -0.26))
TOWERING = dict(hips=(0.0, -0.07, -0.08), turn=14, lean=-10, chest=(-10, -18, 0), grip=(-0.02, 0.04, 1.86), flare=(34, 34), **blow(1, 118))
begun = raised("GreatRaise1", GREAT, 0.8, TOWERING, "Heaxtu", weapon="great", stance="GreatStance")
clip("GreatBlow1", begun,
     # The foot has to move before the cut begins. In a cut, time is distorted, and the foot would jump.
     at(0.26, TOWERING), at(0.34, right_foot=(-0.20, 0.50, 0.08)),
     at(0.46, HEAVE, turn=14, lean=16, chest=(-6, 8, 0), grip=(0.0, 0.55, 1.22), flare=(0, 0), **blow(1, 0)),
     at(0.52, HEAVE, hips=(0.0, 0.22, -0.34), lean=26, chest=(-6, 18, 0), grip=(0.02, 0.46, 0.90), **blow(1, -26)),
     at(1.35, HEAVE, hips=(0.0, 0.21, -0.36), lean=28), at(1.7, hips=(-0.01, 0.06, -0.22), right_foot=(-0.20, 0.44, 0.03)), at(2.0, GREAT),
     cut=(0.34, 0.52), meets=ARRIVES, rate=QUICK, weapon="great", stance="GreatStance", events=[(0.30, "AttackSoundOn", "Heaxtu"), (0.38, "AttackSoundOn", "Daigiri")])

# Two cuts in quick succession: first the right hand, then the left.
DASH = dict(right_foot=(-0.12, 0.56, 0), hips=(0.0, 0.20, -0.27))
# Both blades are raised over the head and spread, one forward and one backward. There they stand out against the sky
# from every side.
SPREAD = dict(hips=(0.0, -0.02, -0.16), turn=6, lean=0, chest=(-14, -12, 0), grip=(-0.28, 0.02, 1.90), flare=(34, 34), blade=(-0.45, -0.45, 0.78), edge=(0.2, 0.8, 0.6),
              left=(0.30, 0.16, 1.86), left_blade=(0.45, 0.45, 0.78), left_edge=(0.2, 1, -0.5))
twin = dict(weapon="short", leftWeapon="short", stance="TwinStance")
begun = raised("TwinRaise1", TWIN, 0.45, SPREAD, "Cloth", **twin)
clip("TwinBlow1", begun,
     at(0.06, DASH, turn=22, chest=(0, 8, 0), grip=(-0.04, 0.56, 1.24), flare=(0, 0), **blow(2, 10)),
     at(0.11, DASH, turn=28, chest=(6, 10, 0), grip=(0.10, 0.46, 1.00), **blow(2, -40)),
     at(0.26, DASH, turn=30, chest=(10, 4, 0), left=(0.36, 0.12, 1.74), left_blade=(0.5, -0.3, 0.8), left_edge=(0.2, 1, 0.1)),
     at(0.38, turn=6, chest=(-20, 12, 0), left=(0.02, 0.56, 1.22), left_blade=(0.0, 1, 0.1), left_edge=(-0.7, 0, -0.7), grip=(0.02, 0.30, 0.98)),
     at(0.44, turn=0, chest=(-30, 12, 0), left=(-0.14, 0.46, 1.02), left_blade=(-0.6, 0.6, -0.45), left_edge=(-0.6, -0.3, -0.7), grip=(-0.16, 0.22, 1.0)),
     at(0.75, hips=(0.0, 0.14, -0.26)), at(1.05, TWIN, edge=None, left_edge=None), cut=(0.0, 0.11), meets=ARRIVES, ahead=0.2, **twin,
     events=[(0.0, "AttackSoundOn", "Bun"), (0.30, "AttackSoundOn", "Bun"), (0.30, "BladeFlies"), (0.36, "AttackFlagOn"), (0.44, "AttackFlagOff")])
# When the cut is caught, both arms fly apart.
met = moment("TwinBlow1", 0.06)
clip("TwinRepelled1", met, at(0.03, met),
     at(0.16, hips=(0.0, -0.08, -0.20), turn=10, lean=-8, chest=(-20, -12, 0), grip=(-0.42, 0.20, 1.44), **blow(2, 80), left=(0.42, 0.16, 1.28), left_blade=(0.7, 0.3, 0.6), left_edge=(0.2, 1, 0),
        right_foot=(-0.12, 0.30, 0)),
     at(0.36, hips=(0.0, -0.07, -0.22), lean=-4), at(0.62, TWIN, edge=None, left_edge=None), ahead=0, rate=QUICK, stroke=1, **twin, events=[(0.0, "AttackSoundOn", "Kake")])
