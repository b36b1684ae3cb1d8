"""Writes the people of the town as templates: a body that stands, walks and is in the way."""
from figures import component

# template: (shown name, model, scale)
FOLK = {"merchant": ("Merchant", "ronin", 1), "innkeeper": ("Innkeeper", "master", 0.94), "porter": ("Porter", "giant", 1.04), "monk": ("Monk", "spearman", 0.95),
        "child": ("Child", "swordsman", 0.62)}


def graph(machine):
    """Standing, walking and running by the speed "Forward"; what else they do plays over it."""
    walks = [(name, 0, machine.clips[name].get("speed", 0)) for name in ("Idle", "Walk", "Run")]
    return {"parameters": [{"name": "Forward", "kind": "Float"}],
            "layers": [{"name": "Base Layer", "states": [machine.state("Idle", [(clip, speed) for clip, _, speed in walks], blendX="Forward")]}]}


def template(name):
    shown, model, scale = FOLK[name]
    return [
        {"id": 1, "name": shown, "model": f"Models/{model}.glb", "scale": [scale] * 3, "components": [
            component("StateAnimator", graph={"asset": "Animators/folk.animator"}), component("CapsuleCollider", center=[0, 0.85, 0], radius=0.3, height=1.7), component("Gait")]},
        {"parent": 1, "name": "Shadow", "position": [0, 0.03, 0.05], "rotation": [90, 0, 0], "components": [
            component("SpriteRenderer", enabled=False, picture={"asset": "Pictures/blot.png"}, color="#1c1a1f78", pixelsPerUnit=110,
                      materials=[{"asset": "Materials/blot.material"}]), component("FootShadow")]}]
