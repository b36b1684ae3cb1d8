"""Cuts with the spear, the great sword and the two short blades."""

from clip import at, clip
from cuts import blow
from poses import GREAT, SPEAR, TWIN

LUNGE = dict(left_foot=(0.12, 0.72, 0), hips=(0.0, 0.26, -0.27))
clip("SpearCut1", SPEAR,            # thrust
     at(0.18, hips=(0.0, -0.06, -0.20), turn=-46, chest=(-14, 0, 0), grip=(-0.28, -0.14, 1.08), reach=0.58),
     at(0.25, left_foot=(0.12, 0.58, 0.04)),
     at(0.34, LUNGE, turn=-14, lean=12, chest=(8, 4, 0), grip=(-0.08, 0.36, 1.16), blade=(0.08, 0.99, 0.04), reach=0.22),
     at(0.44, LUNGE, grip=(-0.08, 0.36, 1.15)),
     at(0.62, hips=(0.0, 0.10, -0.20), left_foot=(0.12, 0.54, 0.02)), at(0.8, SPEAR),
     cut=(0.18, 0.34), weapon="spear", stance="SpearStance")
clip("SpearCut2", SPEAR,            # sweep from right to left at knee height
     at(0.22, hips=(-0.03, -0.02, -0.22), turn=-52, chest=(-16, 2, 0), grip=(-0.22, -0.02, 1.08), blade=(-0.26, 0.94, -0.10), edge=(0.9, 0.4, 0), reach=0.32),
     at(0.36, hips=(0.0, 0.12, -0.28), turn=-24, lean=12, chest=(0, 6, 0), grip=(-0.22, 0.10, 1.0), blade=(0.12, 0.95, -0.26),
        edge=(1, 0, 0), reach=0.34, left_foot=(0.12, 0.56, 0)),
     at(0.46, hips=(0.03, 0.12, -0.29), turn=6, chest=(16, 6, 0), grip=(-0.14, 0.16, 1.02), blade=(0.74, 0.62, -0.24), edge=(0.6, -0.8, 0)),
     at(0.58, turn=8), at(0.9, SPEAR),
     cut=(0.22, 0.46), weapon="spear", stance="SpearStance", events=[(0.24, "AttackSoundOn", "Bun")])
clip("SpearCut3", SPEAR,            # from above the head downwards
     at(0.26, hips=(0.0, -0.04, -0.10), turn=-40, lean=-4, chest=(-6, -10, 0), grip=(-0.20, -0.02, 1.46), blade=(0.10, 0.36, 0.93),
        edge=(0, 1, -0.3), reach=0.42, flare=(20, 0)),
     at(0.40, LUNGE, turn=-20, lean=14, chest=(4, 8, 0), grip=(-0.16, 0.22, 1.14), blade=(0.06, 0.99, 0.12), edge=(0, 0, -1), flare=(0, 0)),
     at(0.47, LUNGE, lean=18, grip=(-0.16, 0.20, 1.04), blade=(0.06, 0.95, -0.30)),
     at(0.62, LUNGE), at(0.8, hips=(0.0, 0.12, -0.20), left_foot=(0.12, 0.56, 0.02)), at(1.0, SPEAR),
     cut=(0.26, 0.47), weapon="spear", stance="SpearStance", events=[(0.28, "AttackSoundOn", "Bun")])

HEAVE = dict(right_foot=(-0.20, 0.62, 0), hips=(0.0, 0.18, -0.26))
clip("GreatCut1", GREAT,            # down
     at(0.34, hips=(0.0, -0.05, -0.12), turn=14, lean=-6, chest=(-10, -14, 0), grip=(-0.02, 0.10, 1.78), flare=(30, 30), **blow(1, 130)),
     at(0.44, right_foot=(-0.20, 0.50, 0.08)),
     at(0.56, HEAVE, turn=14, lean=16, chest=(-6, 8, 0), grip=(0.0, 0.55, 1.22), flare=(0, 0), **blow(1, 0)),
     at(0.64, HEAVE, hips=(0.0, 0.20, -0.33), lean=24, chest=(-6, 16, 0), grip=(0.02, 0.46, 0.92), **blow(1, -24)),
     at(0.95, HEAVE, hips=(0.0, 0.19, -0.34)), at(1.2, hips=(-0.01, 0.06, -0.22), right_foot=(-0.20, 0.44, 0.03)), at(1.43, GREAT),
     cut=(0.34, 0.64), weapon="great", stance="GreatStance", events=[(0.1, "AttackSoundOn", "Heaxtu"), (0.4, "AttackSoundOn", "Daigiri")])
clip("GreatCut2", GREAT,            # level, right to left
     at(0.32, hips=(-0.05, -0.03, -0.22), turn=-12, lean=6, chest=(-40, 2, -3), grip=(-0.30, 0.12, 1.20), flare=(20, 6), **blow(3, 112)),
     at(0.52, HEAVE, turn=18, lean=10, chest=(-2, 6, 0), grip=(0.0, 0.55, 1.12), flare=(4, 4), **blow(3, 4)),
     at(0.64, HEAVE, hips=(0.05, 0.15, -0.27), turn=42, chest=(38, 4, 3), grip=(0.46, 0.25, 1.12), **blow(3, -38)),
     at(0.88, grip=(0.47, 0.23, 1.13)), at(1.12, hips=(0.0, 0.06, -0.20), turn=20, chest=(-8, 2, 0), right_foot=(-0.20, 0.44, 0.02),
        grip=(-0.02, 0.26, 1.42), blade=(0.05, -0.1, 1), edge=(0, 1, 0)),
     at(1.37, GREAT), cut=(0.32, 0.64), weapon="great", stance="GreatStance", events=[(0.1, "AttackSoundOn", "Heaxtu"), (0.38, "AttackSoundOn", "Daigiri")])
clip("GreatCut3", GREAT,            # up from the right foot to the left shoulder
     at(0.34, hips=(-0.05, -0.02, -0.29), turn=-10, lean=16, chest=(-34, 12, -6), grip=(-0.15, 0.30, 0.98), flare=(0, 0), **blow(4, 84)),
     at(0.54, HEAVE, turn=20, lean=6, chest=(0, 2, 0), grip=(0.0, 0.52, 1.12), **blow(4, 6)),
     at(0.66, HEAVE, hips=(0.03, 0.14, -0.15), turn=36, lean=-4, chest=(26, -10, 6), grip=(0.30, 0.30, 1.58), flare=(14, 14), **blow(4, -44)),
     at(0.84, hips=(0.03, 0.13, -0.16)), at(1.1, hips=(0.0, 0.06, -0.19), turn=18, lean=4, chest=(-8, 0, 0), right_foot=(-0.20, 0.44, 0.02),
        grip=(0.02, 0.26, 1.50), blade=(0.25, 0.15, 0.95), edge=(0.9, 0.3, -0.25)),
     at(1.33, GREAT), cut=(0.34, 0.66), weapon="great", stance="GreatStance", events=[(0.1, "AttackSoundOn", "Heaxtu"), (0.4, "AttackSoundOn", "Daigiri")])

DASH = dict(right_foot=(-0.12, 0.56, 0), hips=(0.0, 0.20, -0.27))
twin = dict(weapon="short", leftWeapon="short", stance="TwinStance")
swing = (0.08, "AttackSoundOn", "Bun")
clip("TwinCut1", TWIN,              # the right hand cuts, the left one follows
     at(0.10, turn=8, chest=(-30, 4, 0), grip=(-0.36, 0.16, 1.42), flare=(20, 0), **blow(2, 100)),
     at(0.18, DASH, turn=22, chest=(0, 8, 0), grip=(-0.04, 0.56, 1.24), flare=(0, 0), **blow(2, 10), left=(0.40, 0.10, 1.36),
        left_blade=(0.6, -0.2, 0.76), left_edge=(0.2, 1, 0.1)),
     at(0.24, DASH, turn=28, chest=(6, 10, 0), grip=(0.10, 0.46, 1.00), **blow(2, -40)),
     at(0.34, turn=6, chest=(-20, 12, 0), left=(0.02, 0.56, 1.22), left_blade=(0.0, 1, 0.1), left_edge=(-0.7, 0, -0.7), grip=(0.02, 0.30, 0.98)),
     at(0.40, turn=0, chest=(-30, 12, 0), left=(-0.14, 0.46, 1.02), left_blade=(-0.6, 0.6, -0.45), left_edge=(-0.6, -0.3, -0.7), grip=(-0.16, 0.22, 1.0)),
     at(0.50, hips=(0.0, 0.14, -0.26)), at(0.70, TWIN, edge=None, left_edge=None), cut=(0.10, 0.24), **twin,
     events=[swing, (0.28, "AttackSoundOn", "Bun"), (0.30, "AttackFlagOn"), (0.40, "AttackFlagOff")])
clip("TwinCut2", TWIN,              # both blades outwards, like scissors that open
     at(0.14, hips=(0.0, -0.02, -0.27), turn=16, chest=(-12, 18, 0), grip=(0.12, 0.34, 1.20), blade=(0.75, 0.35, 0.5), edge=(-0.4, 1, 0),
        left=(-0.10, 0.30, 1.08), left_blade=(-0.75, 0.35, 0.5), left_edge=(0.4, 1, 0)),
     at(0.24, DASH, turn=16, chest=(-12, 2, 0), grip=(-0.20, 0.56, 1.24), blade=(-0.1, 1, 0.15), edge=(-1, 0, 0), left=(0.20, 0.54, 1.20),
        left_blade=(0.1, 1, 0.1), left_edge=(1, 0, 0)),
     at(0.31, DASH, lean=8, chest=(-12, -8, 0), grip=(-0.54, 0.26, 1.26), blade=(-0.9, 0.25, 0.2), edge=(-0.3, -1, 0),
        left=(0.54, 0.24, 1.22), left_blade=(0.9, 0.25, 0.15), left_edge=(0.3, -1, 0)),
     at(0.44, hips=(0.0, 0.18, -0.28)), at(0.70, TWIN, edge=None, left_edge=None), cut=(0.14, 0.31), **twin, events=[swing])
clip("TwinCut3", TWIN,              # double thrust
     at(0.12, hips=(0.0, -0.05, -0.27), turn=24, chest=(-14, 2, 0), grip=(-0.26, 0.14, 1.12), blade=(0.1, 0.98, 0.1),
        left=(0.28, 0.12, 1.08), left_blade=(-0.1, 0.98, 0.1)),
     at(0.22, DASH, hips=(0.0, 0.24, -0.28), turn=8, lean=18, chest=(-10, 2, 0), grip=(-0.10, 0.62, 1.32), blade=(0.04, 1, 0.05),
        left=(0.14, 0.50, 1.20), left_blade=(-0.1, 1, 0.1)),
     at(0.36, DASH, hips=(0.0, 0.23, -0.28)), at(0.60, TWIN), cut=(0.12, 0.22), **twin, events=[swing])
