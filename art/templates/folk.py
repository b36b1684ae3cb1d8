"""Writes the people of the town as templates: a body that stands, walks, is in the way, and knows a few gestures."""
from figures import component

# template: (shown name, scale)
FOLK = {"merchant": ("Merchant", 1), "innkeeper": ("Innkeeper", 0.93), "porter": ("Porter", 1.03), "monk": ("Monk", 0.95), "child": ("Child", 0.66)}
# What they do until somebody plays something else, and what ends by itself.
LASTING, PASSING = ("Sweeping", "Sitting"), ("Talking", "Bowing")


def graph(machine):
    """Waiting, walking and running by the speed "Forward"; the gestures are played by name."""
    speeds = [(name, machine.clips[name].get("speed", 0)) for name in ("Waiting", "Walk", "Run")]
    states = [machine.state("Idle", speeds, blendX="Forward"), *(machine.single(name, None) for name in LASTING), *(machine.single(name, "Idle") for name in PASSING)]
    return {"parameters": [{"name": "Forward", "kind": "Float"}], "layers": [{"name": "Base Layer", "states": states}]}


def template(name):
    shown, scale = FOLK[name]
    return [
        {"id": 1, "name": shown, "model": f"Models/{name}.glb", "scale": [scale] * 3, "components": [
            component("StateAnimator", graph={"asset": "Animators/folk.animator"}), component("CapsuleCollider", center=[0, 0.85, 0], radius=0.3, height=1.7), component("Gait")]},
        {"parent": 1, "name": "Shadow", "position": [0, 0.03, 0.05], "rotation": [90, 0, 0], "components": [
            component("SpriteRenderer", enabled=False, picture={"asset": "Pictures/blot.png"}, color="#1c1a1f78", pixelsPerUnit=110,
                      materials=[{"asset": "Materials/blot.material"}]), component("FootShadow")]}]
