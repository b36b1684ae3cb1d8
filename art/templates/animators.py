"""Writes the animators of the fighters from the list of clips.

The game's scripts refer to layers by number and to states by name. The layers are: 0 whole body, 1 guard, openness and
drawing the sword, 2 blocks, 3 flinching, 4 the player's stance, 5 shadow clones, 6 the player's legs while he walks out
of a cut. Layers 1 to 5 are empty at first.
"""

UPPER_BODY = ["mixamorig:Spine"]
LEGS = ["mixamorig:LeftUpLeg", "mixamorig:RightUpLeg"]
# For each direction from which a blow comes, its angles in degrees: 0 comes from the body's own right, 90 from below.
# 360 is the same as 0, so that values between 270 and 360 can be blended.
BLOWS = {"Right": (0, 360), "Below": (90,), "Left": (180,), "Above": (270,)}
FLOATS = ["Speed", "DirectionSpeed", "Forward", "Turn", "AtkAngle", "AtkLength", "AtkSpeed", "Atkid", "KakeHitID",
          "KamaePositionX", "KamaePositionY", "DamagedAngle", "NageIDfloat", "NagerareID", "Low"]
STANCE = "Targeted"
# The states in which the opponent's arms stop a weapon that doesn't strike like a sword.
CAUGHT = {"Spear": "SpearCaught", "Twin": "TwinCaught"}
# How long the arms take from one layer's pose to another's, in seconds: the player's and the opponents'. The player's
# guard has to come quickly. A finger that is about to draw a stroke rests for a shorter time, and must not raise it.
EASE, OTHERS_EASE = 0.08, 0.16
# How long a spear takes to come back after an opening or a guard, in seconds. In an opening it points backwards, so it has to turn
# right round.
SPEAR_RETURNS = 0.35
# How long the player's arms take to reach the guard, in seconds. The guard's layer lies below the stance layer, which
# fades out at the same time. If both took equally long, the arms would get there only in the last two frames.
GUARD_BELOW = 0.05
# How long the arms take to get into the way of another blade, in seconds. They must be there before it stops.
CATCH = 0.05
# How long the legs take to follow a change of speed, in seconds. Speeds change within a frame; without this time, the
# legs would jump from standing into a stride.
LEGS_EASE = 0.08
# The speed from which the steps of walkers keep their usual pace, in metres per second.
SLOWEST = 0.2
# How long the player's cut takes to blend in, in seconds. It begins where the last cut has left the arms, and they must
# be raised before the blade flies.
OUT_OF_CUT = 0.07
# How long the player's great cut takes to blend in, in seconds. It draws the blade back from wherever the last cut has
# left it. This is half the time for which its clip draws back.
INTO_GREAT_CUT = 0.12
# How long a caught spear or short blade takes to blend into its recoil, in seconds. It is stopped wherever it is, and
# thrown back from there.
STOPPED = 0.05
# How long the sword lock takes to blend in, in seconds. Whatever the two fighters were doing, they raise their blades
# until these cross.
INTO_LOCK = 0.12
# How long a throw takes to blend in, in seconds. The hands let go of the locked blades and grab the opponent's clothes.
OUT_OF_LOCK = 0.08
# How long a leap takes to blend in, in seconds. Leaps look alike, whatever the fighter's stance was.
INTO_LEAP = 0.1
# How long dying takes to blend in, in seconds. The fighter sinks slowly from the pose into which the blow has bent him.
OUT_OF_BEND = 0.35
WHOLE = ["Layer0WeightOnly"]
LOCKED = ["RaisesIntoLock"]
HELD = [*WHOLE, "StopCharacter"]
# The behaviours of states, by the beginning of the state's name. Entries that begin with "player", "other" or the name
# of a family are only for the player, for opponents, or for that way of fighting.
SWITCHES = {
    # The arms may still show a guard. It must not slow down the cut that answers a blow.
    "Attack": ["AttackOnOffsAction"], "player Attack": ["CutsOutOfGuard"], "Cut": ["AttackOnOffsAction"], "BattouGiri": ["AttackOnOffsAction"], "Raise": ["AttackOnOffsAction"],
    # From now on, the blow doesn't follow its target, so it misses somebody who steps aside. Fighters with heavy
    # weapons can't turn any more as soon as they raise them.
    "Blow": ["AttackOnOffsAction", "TargetLookupOFF"], "Spear Raise": ["TargetLookupOFF"], "Great Raise": ["TargetLookupOFF"],
    "DaiGiri": ["AttackOnOffsAction"], "player DaiGiri": ["DrawsBack", "MusouRibbonOn", "MusouRibbonOff"], "player BattouGiri": ["TrailOnOff"], "other DaiGiri": ["TargetLookupOFF"],
    "KakeHitNew": ["AttackOnOffsAction"], "player KakeHitNew": [*WHOLE, "KakeOnOffsAction"], "Tsubaseri": [*LOCKED, "KakeOnOffsAction"],
    # Otherwise an opponent who is open would go on turning his blade, through the neck of the player who is locked with
    # him.
    "other TsubaseriOther": LOCKED,
    "Throws": ["AttackOnOffsAction"],
    "player Damage": HELD, "other Damage": ["CoversOnceStruck", "StopCharacter"], "Repelled": WHOLE, "Nage": HELD, "Nagerare": [*HELD, "TargetLookupOFF"], "Death": [*HELD, "TargetLookupOFF"], "Felled": [*HELD, "TargetLookupOFF"], "GetUp": [*HELD, "TargetLookupOFF"],
    "Guarded": ["AttackOnOffsActionForGuard"], "Covered": ["AttackOnOffsActionForGuard"], "Opened": ["AttackOnOffsActionForGuard"],
    "Rests": ["AttackOnOffsActionForGuard"], "20BattouKamae": ["AttackOnOffsActionForGuard"],
}


class Machine:
    """Builds the animator for one way of fighting (family): "" for a sword, otherwise the first word in the names of its
    own clips.
    """

    def __init__(self, clips, family, of_player=False):
        self.clips, self.family, self.of_player = clips, family, of_player

    def own(self, name):
        """Returns the family's own version of a clip, or the one for a sword if there is none."""
        return self.family + name if self.family + name in self.clips else name

    def motion(self, name, x=0, y=0):
        return {"clip": {"asset": f"Models/motion.glb#{name}"}, "x": x, "y": y}

    def state(self, name, motions, back=None, **more):
        """Returns a state that plays one or several motions, given as (clip, x, y). `back` is the state that follows at
        the end; None if there is none.
        """
        first = self.clips[motions[0][0]]
        made = {"name": name, "motions": [self.motion(*m) for m in motions], "loop": first["loop"], **more}
        if first.get("events"):
            made["events"] = [{"time": e["time"], "method": e["method"], "text": e.get("argument", "")} for e in first["events"]]
        if back is not None:
            fade = 0.2
            made["transitions"] = [{"to": back, "after": round(1 - fade / first["length"], 3), "fade": fade}]
        plain = name.rstrip("0123456789")
        of = ("", "player " if self.of_player else "other ", *([self.family + " "] if self.family else []))
        if switches := [switch for who in of for switch in SWITCHES.get(who + plain, [])]:
            made["behaviours"] = [{"$type": switch} for switch in switches]
        return made

    def single(self, name, back=STANCE, **more):
        return self.state(name, [(self.own(name),)], back, **more)

    def steps(self):
        """Returns the motions with a drawn weapon: standing, stepping in all directions, running."""
        stance = "StanceMiddle" if self.family == "" else self.family + "Stance"
        moves = [(stance, 0, 0)]
        for way in ("Forward", "Back", "Left", "Right", "ForwardLeft", "ForwardRight", "BackLeft", "BackRight"):
            name = f"{self.family or 'Stance'}{way}Step"
            speed = self.clips[name]["speed"]
            moves.append((name, *(part * speed for part in self.clips[name]["way"])))
        run = "StanceRun" if self.family == "" else self.family + "Run"
        return moves + [(run, 0, self.clips[run]["speed"])]

    def blows(self, name, back, kind):
        return self.state(name, [(self.own(kind + side), angle) for side, angles in BLOWS.items() for angle in angles], back, blendX="DamagedAngle", keepsBlend=True)

    def caught(self, name, clips):
        ways = [(clip, facts["damagedAngle"]) for clip, facts in self.clips.items() if clip.rstrip("0123456789") == clips]
        return self.state(name, ways + [(clip, 360) for clip, angle in ways if angle == 0], "Empty", blendX="DamagedAngle", keepsBlend=True)

    def blocks(self):
        """Returns the states that block a weapon: one for swords, and one for each weapon that arrives at other places."""
        return [self.caught("Blocked", self.own("Blocked1").rstrip("1")), *(self.caught(name, name) for name in CAUGHT.values())]

    def numbered(self, name, clip, parameter, back=STANCE, first=1, **more):
        return self.state(name, [(f"{clip}{(first + i - 2) % 8 + 1}", i) for i in range(1, 9)], back, blendX=parameter, keepsBlend=True, **more)

    def raised_blows(self):
        """Returns the states of an opponent's blows. The player must see them coming, and from which side. The player's
        own cuts need no such states, since they are as fast as his finger.
        """
        ways = [i for i in range(1, 9) if f"{self.family}Raise{i}" in self.clips]
        raised, blow = ([(f"{self.family}{kind}{i}", i) for i in ways] for kind in ("Raise", "Blow"))
        caught = [(f"{self.family}Repelled{i}", i) for i in ways if self.family and f"{self.family}Repelled{i}" in self.clips]
        return [*([self.state("Repelled", caught, STANCE, blendX="Atkid", keepsBlend=True, ease=STOPPED)] if caught else []),
                self.state("Raise", raised, ease=0.1, blendX="Atkid", keepsBlend=True, speedParameter="Pace", transitions=[{"to": "Blow", "after": 1, "fade": 0}]),
                self.state("Blow", blow, STANCE, blendX="Atkid", keepsBlend=True)]

    def body(self):
        walks = [(self.own(name), self.clips[self.own(name)].get("speed", 0)) for name in ("Idle", "Walk", "Run")]
        if not self.of_player:      # he always runs
            walks.append((self.own("Tread"), SLOWEST))
        on = lambda to, comparison: [{"to": to, "conditions": [{"parameter": "OnTargeted", "comparison": comparison}], "fade": 0.3}]
        stance = self.state(STANCE, self.steps(), blendX="DirectionSpeed", blendY="Speed", blendEase=LEGS_EASE, transitions=on("Idle", "False"))
        idle = self.state("Idle", walks, blendX="Forward", blendEase=LEGS_EASE, transitions=on(STANCE, "True"))
        states = [stance, idle]
        states += [self.single("Stumble", ease=INTO_LEAP)] if self.of_player else self.raised_blows()
        if self.family == "":
            pace = {"ease": OUT_OF_CUT} if self.of_player else {"speed": 0.5}
            cut = self.numbered("Attack", "Cut", "Atkid", **pace)
            if self.of_player:
                # Cuts at an opponent who lies on the ground.
                cut["motions"] += [self.motion(f"LowCut{i}", i, 1) for i in range(1, 9)]
                cut["blendY"] = "Low"
            states += [cut, self.numbered("KakeHitNew", "KakeHitNew", "KakeHitID", **pace),
                       self.numbered("Repelled", "Repelled", "Atkid"), self.single("DaiGiri", **({"ease": INTO_GREAT_CUT} if self.of_player else {})), self.single("BattouGiri"), self.single("Yielded", None),
                       self.single("Throws", ease=INTO_LEAP)]
        cuts = [name for name in self.clips if name.startswith(self.family + "Cut")]
        states += [self.state(name[len(self.family):], [(name,)], STANCE) for name in cuts]
        states += [*(self.single(name) for name in ("Roll", "Kick")), *(self.single("SideStep" + way, ease=INTO_LEAP) for way in ("Left", "Right", "Forward", "Back"))]
        states += [self.blows("Damage", STANCE, "Hit"),
                   # The number counts from where the stroke begins, and the opponent flies to where it ends.
                   self.numbered("Nage", "Nage", "NageIDfloat", first=5, ease=OUT_OF_LOCK), self.numbered("Nagerare", "Nagerare", "NagerareID", first=5, ease=OUT_OF_LOCK),
                   # A fighter who dies on the ground stays there.
                   self.numbered("Felled", "Felled", "NagerareID", back=None, first=5),
                   *self.locked(), self.state("Death", [(self.own("Death"),)], ease=OUT_OF_BEND), self.single("GetUp"),
                   # The winner of a duel keeps this pose. On the journey, he walks on.
                   self.single("Victory", None, transitions=[{"to": "Idle", "conditions": [{"parameter": "OnTargeted", "comparison": "False"}, {"parameter": "Forward", "comparison": "Greater", "value": 0.2}], "fade": 0.2}])]
        return {"name": "Base Layer", "states": states}

    def locked(self):
        """Returns the states of the sword lock, which last until somebody lets go."""
        ends = [{"to": STANCE, "conditions": [{"parameter": "Locked", "comparison": "False"}], "fade": 0.2}]
        return [self.state(name, [(name,)], transitions=ends, ease=INTO_LOCK) for name in ("Tsubaseri", "TsubaseriOther")]

    def layer(self, name, states, weight=1, bones=UPPER_BODY, ease=0, returns=0):
        empty = {"name": "Empty", "loop": True, **({"ease": returns} if returns else {})}
        return {"name": name, "weight": weight, **({"ease": ease} if ease else {}), "bones": bones, "states": [empty, *states]}

    def graph(self):
        kamae = [(name, *self.clips[name]["kamae"]) for name in self.clips if "kamae" in self.clips[name]]
        stance = self.state("Kamae", kamae, blendX="KamaePositionX", blendY="KamaePositionY")
        layers = [
            self.body(),
            self.layer("Guard", [self.single("Guarded", None), self.single("Opened", None), self.single("20BattouKamae", None),
                                 # These two last as long as the fighter covers himself after a hit, or is open after
                                 # his own blow.
                                 self.state("Covered", [(self.own("Guarded"),)]), self.state("Rests", [(self.own("Opened"),)]),
                                 # He holds his sword over his head until his next turn.
                                 *([] if self.of_player or self.family else [self.state("Aims", [("Raise1",)])])],
                       ease=GUARD_BELOW if self.of_player else OTHERS_EASE, returns=SPEAR_RETURNS if self.family == "Spear" else 0),
            self.layer("Block", self.blocks(), ease=CATCH),
            self.layer("Flinch", [self.blows("Flinch", "Empty", "Hit")]),
            # The player's stance layer is switched on by the sword zone. For opponents the layer is empty, since the
            # whole body shows their stance.
            {"name": "Stance", "weight": 0, "ease": EASE, "bones": UPPER_BODY, "states": [stance]} if self.of_player else self.layer("Stance", []),
            self.layer("Clone", [self.single("KamaeIzoAnim1", "Empty"), self.single("KamaeIzoAnim2", "Empty")]),
        ]
        if self.of_player:
            layers.append({"name": "Legs", "weight": 0, "ease": EASE, "bones": LEGS,
                           "states": [self.state("Steps", self.steps(), blendX="DirectionSpeed", blendY="Speed", blendEase=LEGS_EASE)]})
        # How fast an opponent raises his weapon; it differs between blows.
        pace = [] if self.of_player else [{"name": "Pace", "kind": "Float", "value": 1}]
        # If the player counters before he has drawn any stroke, he cuts straight down.
        first = {"AtkAngle": 270, "Atkid": 1} if self.of_player else {}
        parameters = [{"name": name, "kind": "Float", **({"value": first[name]} if name in first else {})} for name in FLOATS] + pace + [
            {"name": "OnTargeted", "kind": "Bool", "value": 1}, {"name": "AtkState", "kind": "Bool"}, {"name": "Locked", "kind": "Bool"}]
        return {"parameters": parameters, "layers": layers}
