"""Writes each fighter as a template: body, mover, voice, and the weapons in the hands."""

from animators import CAUGHT

# model: (shown name, weapon, how it fights, scale)
FIGHTERS = {
    "swordsman": ("Swordsman", "katana", "", 1),
    "ronin": ("Ronin", "katana-worn", "", 1),
    "spearman": ("Spearman", "spear", "Spear", 1),
    "giant": ("Giant", "greatsword", "Great", 1.15),
    "twinblade": ("Twinblade", "short", "Twin", 1),
    "master": ("Master", "katana-black", "", 1),
    "companion": ("Companion", "katana-worn", "", 1),
    "highwayman": ("Highwayman", "katana-worn", "", 1),
    "pupil": ("Pupil", "katana-worn", "", 1),
    "elder": ("Elder", "short", "Twin", 1),
    "lancer": ("Lancer", "spear", "Spear", 1),
    "runaway": ("Runaway", "greatsword", "Great", 1.15),
    "firethrower": ("Fire Thrower", "katana-black", "", 1),
    "watchman": ("Watchman", "spear", "Spear", 1),
    "apprentice": ("Apprentice", "short", "Twin", 0.88),
}
PLAYER = "swordsman"
# Where the blade begins and ends above the middle of the fist, in metres; of the spear only the head cuts.
BLADES = {"katana": (0.10, 0.80), "katana-worn": (0.10, 0.80), "katana-black": (0.10, 0.80), "spear": (1.25, 1.56), "greatsword": (0.12, 1.22), "short": (0.08, 0.50)}

# Metres between the bodies from which each weapon surely arrives: whoever strikes from farther away steps in.
# The player steps in farther: his cut counts early in its flight, when a blade that stopped 0.9 m away would still be in the air.
REACH = {"katana": 0.6, "katana-worn": 0.9, "katana-black": 0.9, "spear": 1.1, "greatsword": 1.3, "short": 0.65}
# Added to the reach, the metres between the middles of both fighters at which a raised weapon comes down on the body, if it isn't as for a sword.
BLOW_MEETS = {"spear": 0.55}
# Most seconds for which its bearer lets the other wait: a beat of the hand falls into step with an even one.
PATIENCE = {"spear": 1.6}
# From where on a weapon hurts, if that is before its blade: also the shaft throws who stands near.
HURTS_FROM = {"spear": 0.3}
# Seconds after which a weapon can hurt the same one again within one blow: two blades come in one breath.
AGAIN = {"short": 0.25}
# How thick a weapon is for those it meets: far thicker than it looks, since it flies half a metre between two frames.
# What comes straight down or straight ahead is slimmer, so that a step aside is enough.
WIDTH = {"spear": 0.4, "greatsword": 0.45}

# Abilities besides the base attacks in which a weapon hurts: the sweep, the riposte, the player's skill, and the first lesson's slow blow.
STROKES_LEARNED = [5, 6, 37, 58]

# The strokes that blades leave in the air tell friend from foe.
STROKES = {14: "#fffaf0e8", 15: "#c8402be0"}

STEPS = [{"asset": f"Resources/sound/StepEarth{i}.wav"} for i in (1, 2, 3, 4)]


def component(type_, enabled=True, **fields):
    return {"type": type_, **({} if enabled else {"enabled": False}), **({"fields": fields} if fields else {})}


def animator_of(model):
    """Opponents with the same way of fighting share one."""
    return "player" if model == PLAYER else {"": "sword"}.get(FIGHTERS[model][2], FIGHTERS[model][2].lower())


def weapon(kind, hold, hand, first, layer):
    """A weapon in a hand; its collider is on only while a cut is dangerous."""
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
                        # The player may wear another sword than the one that belongs to his figure.
                        *([component("EquipmentViewer"), component("OwnBlade")] if layer == 14 else []),
                        # Hurts whom it meets while an attack of its bearer runs, each of them once.
                        component("DamageDealer", type="TriggerEnter", changeCollider=True, autoRealTime=True, baseAttack=True, abilityID=STROKES_LEARNED, oneTimeDamage=True,
                                  **({"resetTargets": True, "targetResetTime": AGAIN[kind]} if kind in AGAIN else {}))]},
        # Only the half that cuts: a whole blade would sweep a wall.
        {"parent": first + 1, "name": "Trail", "position": [0, middle, 0], "components": [component(
            "TrailRenderer", emits=False, lifetime=0.15, edge=[0, round(high - middle, 3), 0], color=STROKES[layer])]},
    ]


def voice():
    return component("SoundSource", playsAtStart=False, spatialBlend=0.6, minDistance=4, maxDistance=40, group={"asset": "Resources/effects.asset"})


def shadow():
    """Stands in for the true one where the picture is too plain for that."""
    return {"parent": 1, "name": "Shadow", "position": [0, 0.03, 0.05], "rotation": [90, 0, 0], "components": [
        component("SpriteRenderer", enabled=False, picture={"asset": "Pictures/blot.png"}, color="#1c1a1f78", pixelsPerUnit=110,
                  materials=[{"asset": "Materials/blot.material"}]), component("FootShadow")]}


def template(model, holds):
    name, kind, family, scale = FIGHTERS[model]
    if kind not in BLADES or kind not in REACH:
        raise SystemExit(f'{name} fights with the weapon "{kind}": say in BLADES and REACH of art/templates/figures.py where it cuts and how far it reaches.')
    layer = 14 if model == PLAYER else 15
    objects = [
        {"id": 1, "name": name, "tag": "Player" if model == PLAYER else "Enemy", "layer": layer, "model": f"Models/{model}.glb", "scale": [scale] * 3,
         "components": [component("StateAnimator", graph={"asset": f"Animators/{animator_of(model)}.animator"}),
                        component("CharacterMover", center=[0, 0.9, 0], radius=0.3, height=1.8),
                        voice(), component("Footsteps", steps=STEPS),
                        component("BladeTrail"), component("Breath"), component("TarvtoPrefabmessageHanler"), component("DamageZone"),
                        component("LookUpEnemysCS"), component("FightingSteps", reach=REACH[kind], **({} if model == PLAYER else {"step": 1.2}), **({"blowMeets": BLOW_MEETS[kind]} if kind in BLOW_MEETS else {})),
                        component("BladeContact", **({"caughtIn": CAUGHT[family]} if family in CAUGHT else {})),
                        *([component("OwnWounds")] if model == PLAYER else [component("EnemyAnimationController"), component("Patience", **({"longest": PATIENCE[kind]} if kind in PATIENCE else {}))])]},
        {"parent": 1, "node": model, "tag": "CombatantMesh", "layer": layer},
        shadow(),
        *weapon(kind, holds["sword"], "sword", 2, layer),
        {"parent": 3, "name": "TsubaseriParticle", "position": [0, 0.3, 0], "components": [component(
            "ParticleSystem", playsAtStart=False, materials=[{"asset": "Materials/spark.material"}], rate=90, lifetime=[0.15, 0.4], speed=[1.5, 4],
            spread=180, size=[0.1, 0.02], stretch=0.03, gravity=[0, -7, 0], startColor="#fff2c0", endColor="#d1332400")]},
    ]
    # Streams behind him in his great cut.
    objects.append({"parent": 1, "name": "MusouRibbon", "active": False, "position": [0, 1.35, -0.12], "components": [component(
        "TrailRenderer", lifetime=0.5, width=0.16, color=STROKES[layer])]})
    if model == PLAYER:
        objects.append({"parent": 1, "name": "Blades meet", "position": [0, 1, 0.5], "components": [
            component("SphereCollider", isTrigger=True, radius=0.3), component("Tsubaseri")]})
    if kind == "short":
        objects += weapon(kind, holds["leftBlade"], "leftBlade", 4, layer)
    return objects
