"""Describes the fighters' templates: body, movement, voice, and the weapons in their hands."""

from animators import CAUGHT

# model: (displayed name, weapon, way of fighting, scale)
FIGHTERS = {
    "swordsman": ("Swordsman", "katana", "", 1),
    "ronin": ("Ronin", "katana-worn", "", 1),
    "spearman": ("Spearman", "spear", "Spear", 1),
    "giant": ("Giant", "greatsword", "Great", 1.15),
    "twinblade": ("Twinblade", "short", "Twin", 1),
    "master": ("Master", "katana-black", "", 1),
    "companion": ("Companion", "katana-worn", "", 1),
    "highwayman": ("Highwayman", "katana-worn", "", 1),
    "accomplice": ("Accomplice", "katana-worn", "", 1),
    "pupil": ("Pupil", "katana-worn", "", 1),
    "elder": ("Elder", "short", "Twin", 1),
    "lancer": ("Lancer", "spear", "Spear", 1),
    "runaway": ("Runaway", "greatsword", "Great", 1.15),
    "firethrower": ("Fire Thrower", "katana-black", "", 1),
    "watchman": ("Watchman", "spear", "Spear", 1),
    "apprentice": ("Apprentice", "short", "Twin", 0.88),
}
PLAYER = "swordsman"
# The opponents in the four duels. After losing a third of his life, an opponent no longer rests when he is cut. The number is how long he
# at least waits before he chooses his next blow, in seconds.
DUELLISTS = {"ronin": 0.2, "spearman": 0.5, "giant": 0.2, "twinblade": 0.2, "master": 0.2}
# Weapons that would stick in the player's body if their owner stood still after a cut. He goes back until this distance
# lies between the centres of both fighters, in metres.
CUT_DRIVES_BACK = {"spear": 2.3}
# Where the blade begins and ends, in metres above the middle of the fist. Of the spear, only the head cuts.
BLADES = {"katana": (0.10, 0.80), "katana-worn": (0.10, 0.80), "katana-black": (0.10, 0.80), "spear": (1.25, 1.56), "greatsword": (0.12, 1.22), "short": (0.08, 0.50)}

# The distance between the bodies from which each weapon is sure to hit, in metres. A fighter who strikes from further
# away steps forward. The player steps closer than others, since his cut counts early in its movement: a blade that has
# stopped 0.9 m away would still be in the air.
REACH = {"katana": 0.6, "katana-worn": 0.9, "katana-black": 0.9, "spear": 1.1, "greatsword": 1.3, "short": 0.65}
# For weapons that don't come down like a sword: added to the reach, this is the distance between the centres of both
# fighters at which a blow lands on the body, in metres.
BLOW_MEETS = {"spear": 0.55}
# The maximum time that is added at random to the pause before a blow, in seconds. If all pauses were equal, the player
# could guard by rhythm alone.
PATIENCE = {"spear": 1.6}
# Where a weapon begins to hurt, in metres above the fist, if that is below its blade. The shaft of a spear also knocks
# back people who stand near.
HURTS_FROM = {"spear": 0.3}
# How long it takes until a weapon can hurt the same target again during one blow, in seconds. A blow with two short
# blades consists of two quick cuts.
AGAIN = {"short": 0.25}
# Width of a weapon's collider, in metres; 0.7 for all others. It is much wider than the weapon itself, since that moves
# half a metre between two frames. Weapons that come straight down or straight forward have a narrower one, so that a
# step aside is enough to avoid them.
WIDTH = {"spear": 0.4, "greatsword": 0.45}

# Colours of the trails that blades leave in the air, by layer: the player's (14) and the opponents' (15).
STROKES = {14: "#fffaf0e8", 15: "#c8402be0"}

STEPS = [{"asset": f"Resources/sound/StepEarth{i}.wav"} for i in (1, 2, 3, 4)]


def component(type_, enabled=True, **fields):
    return {"type": type_, **({} if enabled else {"enabled": False}), **({"fields": fields} if fields else {})}


def animator_of(model):
    """Returns the name of the figure's animator. Opponents with the same way of fighting share one."""
    return "player" if model == PLAYER else {"": "sword"}.get(FIGHTERS[model][2], FIGHTERS[model][2].lower())


def weapon(kind, hold, hand, first, layer):
    """Returns the objects of a weapon in a hand. Its collider is only on while a cut can hurt."""
    low, high = BLADES[kind]
    middle = round((low + high) / 2, 3)
    hurts = HURTS_FROM.get(kind, low)
    width = WIDTH.get(kind, 0.7)
    return [
        {"id": first, "parent": 1, "node": hold["node"]},
        {"id": first + 1, "parent": first, "name": "Weapon" if hand == "sword" else "Left Weapon", "model": f"Models/weapon-{kind}.glb",
         "tag": "weapon" if hand == "sword" else "", "layer": layer, "position": hold["position"], "rotation": hold["rotation"],
         "components": [component("BoxCollider", enabled=False, isTrigger=True, center=[0, round((hurts + high) / 2, 3), 0], size=[width, round(high - hurts + 0.25, 3), width]),
                        component("AnimatorEventReciever"),
                        # The player can wear another sword than the one that belongs to his figure.
                        *([component("EquipmentViewer"), component("OwnBlade")] if layer == 14 else []),
                        # While its owner uses an ability with the same tag, the weapon hurts everybody it touches, but only once.
                        component("DamageDealer", type="TriggerEnter", changeCollider=True, autoRealTime=True, activationTag=["blade"], oneTimeDamage=True,
                                  **({"resetTargets": True, "targetResetTime": AGAIN[kind]} if kind in AGAIN else {}))]},
        # Only the outer half of the blade leaves a trail. That of a whole blade would look like a wall.
        {"parent": first + 1, "name": "Trail", "position": [0, middle, 0], "components": [component(
            "TrailRenderer", emits=False, lifetime=0.15, edge=[0, round(high - middle, 3), 0], color=STROKES[layer])]},
    ]


def voice():
    return component("SoundSource", playsAtStart=False, spatialBlend=0.6, minDistance=4, maxDistance=40, group={"asset": "Resources/effects.asset"})


def shadow():
    """Returns a round shadow for the lowest quality level, which has no real shadows."""
    return {"parent": 1, "name": "Shadow", "position": [0, 0.03, 0.05], "rotation": [90, 0, 0], "components": [
        component("SpriteRenderer", enabled=False, picture={"asset": "Pictures/blot.png"}, color="#1c1a1f78", pixelsPerUnit=110,
                  materials=[{"asset": "Materials/blot.material"}]), component("FootShadow")]}


def template(model, holds):
    name, kind, family, scale = FIGHTERS[model]
    if kind not in BLADES or kind not in REACH:
        raise SystemExit(f'{name} fights with the weapon "{kind}", but BLADES or REACH in art/templates/figures.py has no entry for it.')
    layer = 14 if model == PLAYER else 15
    objects = [
        {"id": 1, "name": name, "tag": "Player" if model == PLAYER else "Enemy", "layer": layer, "model": f"Models/{model}.glb", "scale": [scale] * 3,
         "components": [component("StateAnimator", graph={"asset": f"Animators/{animator_of(model)}.animator"}),
                        component("CharacterMover", center=[0, 0.9, 0], radius=0.3, height=1.8),
                        voice(), component("Footsteps", steps=STEPS),
                        component("BladeTrail"), component("Breath"), component("TarvtoPrefabmessageHanler"), component("DamageZone"),
                        component("LookUpEnemysCS"), component("FightingSteps", reach=REACH[kind], **({} if model == PLAYER else {"step": 1.2}), **({"blowMeets": BLOW_MEETS[kind]} if kind in BLOW_MEETS else {})),
                        component("BladeContact", **({"caughtIn": CAUGHT[family]} if family in CAUGHT else {})),
                        *([component("OwnWounds")] if model == PLAYER else [component("EnemyAnimationController"), component("Patience", **({"longest": PATIENCE[kind]} if kind in PATIENCE else {})),
                                                                                   *([component("Temper", pause=DUELLISTS[model], **({"minDistance": CUT_DRIVES_BACK[kind]} if kind in CUT_DRIVES_BACK else {}))] if model in DUELLISTS else [])])]},
        {"parent": 1, "node": model, "tag": "CombatantMesh", "layer": layer},
        shadow(),
        *weapon(kind, holds["sword"], "sword", 2, layer),
        {"parent": 3, "name": "TsubaseriParticle", "position": [0, 0.3, 0], "components": [component(
            "ParticleSystem", playsAtStart=False, materials=[{"asset": "Materials/spark.material"}], rate=90, lifetime=[0.15, 0.4], speed=[1.5, 4],
            spread=180, size=[0.1, 0.02], stretch=0.03, gravity=[0, -7, 0], startColor="#fff2c0", endColor="#d1332400")]},
    ]
    # The ribbon that trails behind the fighter during his great cut. He steps forward so fast that a wider or longer one would
    # hang behind him like a board.
    objects.append({"parent": 1, "name": "MusouRibbon", "active": False, "position": [0, 1.35, -0.12], "components": [component(
        "TrailRenderer", lifetime=0.2, width=0.05, color=STROKES[layer])]})
    if model == PLAYER:
        objects.append({"parent": 1, "name": "Blades meet", "position": [0, 1, 0.5], "components": [
            component("SphereCollider", isTrigger=True, radius=0.3), component("Tsubaseri")]})
    if kind == "short":
        objects += weapon(kind, holds["leftBlade"], "leftBlade", 4, layer)
    return objects
