"""Describes the templates of the townspeople. They can stand, walk, block the way, and make a few gestures."""
from animators import LEGS_EASE, SLOWEST
from figures import STEPS, component, shadow, voice

# template: (displayed name, scale, what they do and what they hold)
FOLK = {"merchant": ("Merchant", 1, None), "innkeeper": ("Innkeeper", 0.93, None), "porter": ("Porter", 1.03, None), "monk": ("Monk", 0.95, ("Sweeping", "broom")),
        "child": ("Child", 0.66, None)}
# States that last until another one is played, and states that end by themselves.
LASTING, PASSING = ("Sweeping", "Sitting"), ("Talking", "Bowing")


def graph(machine):
    """Returns the animator. The speeds "Forward" and "Aside" blend standing, walking and running. Gestures are played by
    name.
    """
    speeds = [(name, 0, machine.clips[name].get("speed", 0)) for name in ("Waiting", "Walk", "Run")]
    speeds += [("SetsOut", 0, SLOWEST), *(("StepsOut", aside, ahead) for aside, ahead in ((-SLOWEST, 0), (SLOWEST, 0), (0, -SLOWEST)))]
    speeds += [(name, *(part * machine.clips[name]["speed"] for part in machine.clips[name]["way"])) for name in ("WalkLeft", "WalkRight", "WalkBack")]
    states = [machine.state("Idle", speeds, blendX="Aside", blendY="Forward", blendEase=LEGS_EASE), *(machine.single(name, None) for name in LASTING), *(machine.single(name, "Idle") for name in PASSING)]
    return {"parameters": [{"name": name, "kind": "Float"} for name in ("Forward", "Aside")], "layers": [{"name": "Base Layer", "states": states}]}


# The layer of the townspeople, which the camera doesn't treat as walls.
PEOPLE = 15


def body(shown, model, scale, *more, layer=PEOPLE, **root):
    return [{"id": 1, "name": shown, "layer": layer, "model": f"Models/{model}.glb", "scale": [scale] * 3, **root, "components": [
        component("StateAnimator", graph={"asset": "Animators/folk.animator"}), voice(), component("Gait", steps=STEPS), *more]}, shadow()]


def template(name, holds):
    shown, scale, pastime = FOLK[name]
    objects = body(shown, name, scale, component("CapsuleCollider", center=[0, 0.85, 0], radius=0.3, height=1.7))
    if pastime:
        state, thing = pastime
        objects[0]["components"].append(component("Pastime", state=state))
        hold = holds["sword"]
        objects += [{"id": 2, "parent": 1, "node": hold["node"]},
                    {"parent": 2, "name": thing.title(), "model": f"Models/place-{thing}.glb", "position": hold["position"], "rotation": hold["rotation"]}]
    return objects


def guest(holds):
    """Returns a travelling swordsman who sits with a cup of tea."""
    hold = holds["sword"]
    return [*body("Guest", "companion", 1, component("CapsuleCollider", center=[0, 0.7, 0], radius=0.35, height=1.4), component("Pastime", state="Sitting")),
            {"id": 2, "parent": 1, "node": hold["node"]}, {"parent": 2, "name": "Cup", "model": "Models/place-cup.glb", "position": hold["position"], "rotation": hold["rotation"]}]


def traveller(holds):
    """Returns the player's figure for places without fights, where his sword is in its sheath."""
    hold = holds["sheathed"]
    return [*body("Traveller", "swordsman", 1, component("CharacterMover", center=[0, 0.9, 0], radius=0.3, height=1.8), component("OwnWounds"), tag="Player", layer=14),
            {"id": 2, "parent": 1, "node": hold["node"]},
            {"parent": 2, "name": "Sheathed Sword", "model": "Models/weapon-katana.glb", "layer": 14, "position": hold["position"], "rotation": hold["rotation"],
             "components": [component("EquipmentViewer"), component("OwnBlade")]}]
