"""Writes the state machine of each way of fighting from the list of clips.

The scripts name layers by number and states by name: 0 the whole body, 1 guard, opening and drawing stance, 2 blocks,
3 flinching, 4 the player's stance, 5 shadow clones, 6 the player's legs as he walks out of a cut. Layers 1 to 5 start
empty.
"""

UPPER_BODY = ["mixamorig:Spine"]
LEGS = ["mixamorig:LeftUpLeg", "mixamorig:RightUpLeg"]
# Upwards from the body's own right, as strokes and blows count their angles; a full turn leads back.
BLOWS = {"Right": (0, 360), "Below": (90,), "Left": (180,), "Above": (270,)}
FLOATS = ["Speed", "DirectionSpeed", "Forward", "Turn", "AtkAngle", "AtkLength", "AtkSpeed", "Atkid", "KakeHitID",
          "KamaePositionX", "KamaePositionY", "DamagedAngle", "NageIDfloat", "NagerareID", "Low"]
STANCE = "Targeted"
# In which state the other one's arms catch a weapon that strikes unlike a sword.
CAUGHT = {"Spear": "SpearCaught", "Twin": "TwinCaught"}
# Seconds that arms take from one thing to another. The player's guard comes quickly, but a hand that only begins a stroke rests for less.
EASE, OTHERS_EASE = 0.08, 0.16
# His stance gives way to the guard below it. If both took as long, the arms would only get there in the last two frames.
GUARD_BELOW = 0.05
# Who catches a cut is there before it stops.
CATCH = 0.05
# Speeds change within a frame, and legs that did so too would spring from the stance into a stride.
LEGS_EASE = 0.08
# A cut begins where the last one has left the arms, and is wound up before it flies.
OUT_OF_CUT = 0.07
# The great cut draws the blade back from wherever the last cut has left it. This takes half as long as its clip needs to draw back.
INTO_GREAT_CUT = 0.12
# Long and light weapons are stopped wherever they were, and thrown back from there.
STOPPED = 0.05
# Both raise their blades until they cross, whatever each has just done.
INTO_LOCK = 0.12
# The hands leave the locked blades for the other's clothes.
OUT_OF_LOCK = 0.08
# All leap alike, from whatever stance they stand in.
INTO_LEAP = 0.1
# Who was struck dead sinks out of the bend in which the blow has held him.
OUT_OF_BEND = 0.35
WHOLE = ["Layer0WeightOnly"]
LOCKED = ["RaisesIntoLock"]
HELD = [*WHOLE, "StopCharacter"]
# What scripts switch while a state is played, by the beginning of its name; "player", "other" and a family add what only they have.
SWITCHES = {
    # Also what a guard still shows must not hold back the answer.
    "Attack": ["AttackOnOffsAction"], "player Attack": ["CutsOutOfGuard"], "Cut": ["AttackOnOffsAction"], "BattouGiri": ["AttackOnOffsAction"], "Raise": ["AttackOnOffsAction"],
    # From here on the blow goes where he looked: who steps aside now is missed. The heavy ones can't turn any more once they rise.
    "Blow": ["AttackOnOffsAction", "TargetLookupOFF"], "Spear Raise": ["TargetLookupOFF"], "Great Raise": ["TargetLookupOFF"],
    "DaiGiri": ["AttackOnOffsAction"], "player DaiGiri": ["DrawsBack", "MusouRibbonOn", "MusouRibbonOff"], "player BattouGiri": ["TrailOnOff"], "other DaiGiri": ["TargetLookupOFF"],
    "KakeHitNew": ["AttackOnOffsAction"], "player KakeHitNew": [*WHOLE, "KakeOnOffsAction"], "Tsubaseri": [*LOCKED, "KakeOnOffsAction"],
    # An opponent who lies open would otherwise go on turning his blade, through the neck of the player who is locked with him.
    "other TsubaseriOther": LOCKED,
    "Throws": ["AttackOnOffsAction"],
    "player Damage": HELD, "other Damage": ["CoversOnceStruck", "StopCharacter"], "Repelled": WHOLE, "Nage": HELD, "Nagerare": [*HELD, "TargetLookupOFF"], "Death": [*HELD, "TargetLookupOFF"], "Felled": [*HELD, "TargetLookupOFF"], "GetUp": [*HELD, "TargetLookupOFF"],
    "Guarded": ["AttackOnOffsActionForGuard"], "Covered": ["AttackOnOffsActionForGuard"], "Opened": ["AttackOnOffsActionForGuard"],
    "Rests": ["AttackOnOffsActionForGuard"], "20BattouKamae": ["AttackOnOffsActionForGuard"],
}


class Machine:
    """One way of fighting: "" with a sword, else the first word of its own clips."""

    def __init__(self, clips, family, of_player=False):
        self.clips, self.family, self.of_player = clips, family, of_player

    def own(self, name):
        """The family's own version of a clip, or the one that all share."""
        return self.family + name if self.family + name in self.clips else name

    def motion(self, name, x=0, y=0):
        return {"clip": {"asset": f"Models/motion.glb#{name}"}, "x": x, "y": y}

    def state(self, name, motions, back=None, **more):
        """Motions as (clip, x, y); "back": the state that follows at the end."""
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
        """The drawn-sword stance: stands, steps to all sides, runs."""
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
        """Swords are caught in one state, and weapons that come from elsewhere in another."""
        return [self.caught("Blocked", self.own("Blocked1").rstrip("1")), *(self.caught(name, name) for name in CAUGHT.values())]

    def numbered(self, name, clip, parameter, back=STANCE, first=1, **more):
        return self.state(name, [(f"{clip}{(first + i - 2) % 8 + 1}", i) for i in range(1, 9)], back, blendX=parameter, keepsBlend=True, **more)

    def raised_blows(self):
        """An opponent's blow must be seen coming, with its side; the player's own cuts are as fast as his finger."""
        ways = [i for i in range(1, 9) if f"{self.family}Raise{i}" in self.clips]
        raised, blow = ([(f"{self.family}{kind}{i}", i) for i in ways] for kind in ("Raise", "Blow"))
        caught = [(f"{self.family}Repelled{i}", i) for i in ways if self.family and f"{self.family}Repelled{i}" in self.clips]
        return [*([self.state("Repelled", caught, STANCE, blendX="Atkid", keepsBlend=True, ease=STOPPED)] if caught else []),
                self.state("Raise", raised, ease=0.1, blendX="Atkid", keepsBlend=True, speedParameter="Pace", transitions=[{"to": "Blow", "after": 1, "fade": 0}]),
                self.state("Blow", blow, STANCE, blendX="Atkid", keepsBlend=True)]

    def body(self):
        walks = [(self.own(name), 0, self.clips[self.own(name)].get("speed", 0)) for name in ("Idle", "Walk", "Run")]
        on = lambda to, comparison: [{"to": to, "conditions": [{"parameter": "OnTargeted", "comparison": comparison}], "fade": 0.3}]
        stance = self.state(STANCE, self.steps(), blendX="DirectionSpeed", blendY="Speed", blendEase=LEGS_EASE, transitions=on("Idle", "False"))
        idle = self.state("Idle", [(clip, speed) for clip, _, speed in walks], blendX="Forward", blendEase=LEGS_EASE, transitions=on(STANCE, "True"))
        states = [stance, idle]
        states += [self.single("Stumble", ease=INTO_LEAP)] if self.of_player else self.raised_blows()
        if self.family == "":
            pace = {"ease": OUT_OF_CUT} if self.of_player else {"speed": 0.5}
            cut = self.numbered("Attack", "Cut", "Atkid", **pace)
            if self.of_player:
                # Who lies on the ground is cut there.
                cut["motions"] += [self.motion(f"LowCut{i}", i, 1) for i in range(1, 9)]
                cut["blendY"] = "Low"
            states += [cut, self.numbered("KakeHitNew", "KakeHitNew", "KakeHitID", **pace),
                       self.numbered("Repelled", "Repelled", "Atkid"), self.single("DaiGiri", **({"ease": INTO_GREAT_CUT} if self.of_player else {})), self.single("BattouGiri"), self.single("Yielded", None),
                       self.single("Throws", ease=INTO_LEAP)]
        cuts = [name for name in self.clips if name.startswith(self.family + "Cut")]
        states += [self.state(name[len(self.family):], [(name,)], STANCE) for name in cuts]
        states += [*(self.single(name) for name in ("Roll", "Kick")), *(self.single("SideStep" + way, ease=INTO_LEAP) for way in ("Left", "Right", "Forward", "Back"))]
        states += [self.blows("Damage", STANCE, "Hit"),
                   # Counted from where the stroke begins, and he flies to where it ends.
                   self.numbered("Nage", "Nage", "NageIDfloat", first=5, ease=OUT_OF_LOCK), self.numbered("Nagerare", "Nagerare", "NagerareID", first=5, ease=OUT_OF_LOCK),
                   # Who dies on the ground stays there.
                   self.numbered("Felled", "Felled", "NagerareID", back=None, first=5),
                   *self.locked(), self.state("Death", [(self.own("Death"),)], ease=OUT_OF_BEND), self.single("GetUp"), self.single("Victory", None)]
        return {"name": "Base Layer", "states": states}

    def locked(self):
        """Blades against each other, until somebody lets go."""
        ends = [{"to": STANCE, "conditions": [{"parameter": "Locked", "comparison": "False"}], "fade": 0.2}]
        return [self.state(name, [(name,)], transitions=ends, ease=INTO_LOCK) for name in ("Tsubaseri", "TsubaseriOther")]

    def layer(self, name, states, weight=1, bones=UPPER_BODY, ease=0):
        return {"name": name, "weight": weight, **({"ease": ease} if ease else {}), "bones": bones, "states": [{"name": "Empty", "loop": True}, *states]}

    def graph(self):
        kamae = [(name, *self.clips[name]["kamae"]) for name in self.clips if "kamae" in self.clips[name]]
        stance = self.state("Kamae", kamae, blendX="KamaePositionX", blendY="KamaePositionY")
        layers = [
            self.body(),
            self.layer("Guard", [self.single("Guarded", None), self.single("Opened", None), self.single("20BattouKamae", None),
                                 # Once struck he covers himself, and after a blow he is open, for as long as that is true.
                                 self.state("Covered", [(self.own("Guarded"),)]), self.state("Rests", [(self.own("Opened"),)])], ease=GUARD_BELOW if self.of_player else OTHERS_EASE),
            self.layer("Block", self.blocks(), ease=CATCH),
            self.layer("Flinch", [self.blows("Flinch", "Empty", "Hit")]),
            # The sword zone switches the player's stance on; the opponents' stance is that of the whole body.
            {"name": "Stance", "weight": 0, "ease": EASE, "bones": UPPER_BODY, "states": [stance]} if self.of_player else self.layer("Stance", []),
            self.layer("Clone", [self.single("KamaeIzoAnim1", "Empty"), self.single("KamaeIzoAnim2", "Empty")]),
        ]
        if self.of_player:
            layers.append({"name": "Legs", "weight": 0, "ease": EASE, "bones": LEGS,
                           "states": [self.state("Steps", self.steps(), blendX="DirectionSpeed", blendY="Speed", blendEase=LEGS_EASE)]})
        # How fast he raises his blade: blows differ.
        pace = [] if self.of_player else [{"name": "Pace", "kind": "Float", "value": 1}]
        # Who answers before he has drawn any stroke cuts straight down.
        first = {"AtkAngle": 270, "Atkid": 1} if self.of_player else {}
        parameters = [{"name": name, "kind": "Float", **({"value": first[name]} if name in first else {})} for name in FLOATS] + pace + [
            {"name": "OnTargeted", "kind": "Bool", "value": 1}, {"name": "AtkState", "kind": "Bool"}, {"name": "Locked", "kind": "Bool"}]
        return {"parameters": parameters, "layers": layers}
