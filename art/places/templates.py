"""Writes each place as a template that a scene can include: its pieces with their colliders, light, air, what falls, what is heard."""
import json

from mesh import FAR_FROM

# Seconds and metres: new ones a second, size, fall, sideways drift, turn in degrees a second.
FALLING = {"petal": (24, 0.11, 0.55, 0.5, 130), "leaf": (5, 0.13, 0.8, 0.45, 160), "leaf-green": (3, 0.12, 0.7, 0.5, 120), "flake": (80, 0.065, 0.75, 0.25, 0), "firefly": (4, 0.05, 0.12, 0.5, 0)}
# What the wind moves, by the beginning of its name: metres for each metre of height, and for each metre from the stem.
WIND = {"banner": (0, 0.13), "bamboo": (0.022, 0.02), "cherry": (0.012, 0.014), "maple": (0.012, 0.016), "bare": (0.010, 0.008),
        "pine": (0.008, 0.006), "grass": (0.10, 0), "willow": (0.004, 0.012), "laundry": (0, 0.02), "carp": (0, 0.05)}
# Their leaves and tiles are seen longer than other details.
LEAFY = ("place-pine", "place-cherry", "place-maple", "place-wall", "place-shrine", "place-master")
# The layer that no ray sees.
UNSEEN = 2
# The layers of who fights and walks: lamps that lit the houses, too, would cost a tenth of the picture.
FIGURES = [14, 15]
# What is lit at night alone hangs below it.
LANTERNS = 2
# What the player's switch for effects silences.
EFFECTS = {"asset": "Resources/effects.asset"}


def component(type_, **fields):
    return {"type": type_, "fields": fields}


def collider(shape):
    """Shapes that are not turned hang on the piece itself."""
    size = {"size": shape["size"]} if shape["shape"] == "box" else {"radius": shape["radius"], "height": shape["height"]}
    return component("BoxCollider" if shape["shape"] == "box" else "CapsuleCollider", center=shape["position"], **size)


def falling(kind, where=(0, 2, 24, 24), density=1):
    """Over a clearing, or where a place says: middle (x, z), width, depth."""
    rate, size, fall, drift, spin = FALLING[kind]
    rate = round(rate * density)
    height, seconds = 9, round(9 / fall, 1)
    x, z, wide, deep = where
    return {"name": "Falling", "position": [x, height / 2 + 0.5, z], "components": [component(
        "ParticleSystem", materials=[{"asset": f"Materials/{'flake' if kind == 'firefly' else kind}.material"}], rate=rate, most=round(rate * seconds * 1.3), lifetime=[round(seconds * 0.7, 1), seconds],
        speed=[round(fall * 0.8, 2), round(fall * 1.2, 2)], spread=180, room=[wide, height, deep], size=[size, size], gravity=[0.1, round(-fall / 2, 2), 0.05], drag=0.5, flutter=drift, spin=spin, fadesWithin=2.5,
        **({"startColor": "#f4f2a0", "endColor": "#b8d860"} if kind == "firefly" else {"endColor": "#ffffff"}))]}


def fallen(kind):
    """Where flakes fall, steps are heard in snow."""
    steps = [{"asset": f"Resources/sound/StepSnow{i}.wav"} for i in (1, 2, 3, 4)]
    return [{"name": "Snow underfoot", "components": [component("Underfoot", steps=steps)]}] if kind == "flake" else []


def distant(made, model, first, near=None):
    """A piece's two meshes, each for its distances; `near` is where the finer one ends."""
    made["id"] = first
    made.setdefault("components", []).append(component("DetailGroup", levels=[
        {"distance": near or (42 if model.startswith(LEAFY) else FAR_FROM), "renderers": [{"id": first + 1}]}, {"distance": 1000, "renderers": [{"id": first + 2}]}]))
    nodes = model.removeprefix("place-").removesuffix(".glb"), "far"
    return [{"parent": first, "node": node, "components": [{"id": first + 1 + k, "type": "MeshRenderer"}]} for k, node in enumerate(nodes)]


def is_slim(shapes):
    """Single posts and trunks. A gate's pillars hide whoever stands behind them."""
    return len(shapes) == 1 and all(max(s["size"][0], s["size"][2]) <= 1 if s["shape"] == "box" else s["radius"] <= 0.5 for s in shapes)


def is_open(shapes):
    """One sees, and clicks, over what is lower than a walker's eyes. The ground isn't meant."""
    return all(s["shape"] == "box" and s["position"][1] + s["size"][1] / 2 < 1.5 and max(s["size"]) < 5 for s in shapes)


# These little roofs stand free. A camera above or behind them still has room, and they fade while they hide the player.
FREE = ("place-well.glb", "place-shelter.glb", "place-tea-stall.glb")


def sounds(ambience, sources=()):
    """What is heard everywhere, and what comes from somewhere: its name, place and volume."""
    heard = lambda name, **fields: component("SoundSource", clip={"asset": f"Resources/sound/{name}.ogg"}, loop=True, **fields, group=EFFECTS)
    return [{"name": f"Sound of {name}", "components": [heard(name, volume=volume, priority=200)]} for name, volume in ambience.items()] + [
        {"name": f"Sound of {name}", "position": position, "components": [heard(name, volume=volume, spatialBlend=1, minDistance=1.5, maxDistance=14, priority=180)]}
        for name, position, volume in sources]


def light(place):
    return {"name": "Light", "rotation": place["light"]["rotation"], "components": [component("Light", color=place["light"]["color"])]}


def air(name, look):
    """Sky and mist, light, what falls and what is heard, for places that the year changes. It goes with the camera, so that it snows wherever one looks."""
    return tree({"name": name, "components": [component("Atmosphere", **look["atmosphere"])]},
                [light(look), falling(look["falling"], (0, 0, 26, 26), density=26 * 26 / (24 * 24)), *fallen(look["falling"]), *sounds(look["ambience"])])


def burning(lamp):
    return {"name": "Lamp", "position": lamp["position"], "components": [component("Light", kind="Point", castsShadows=False, **{k: v for k, v in lamp.items() if k != "position"})]}


def template(place, pieces):
    has_year = "year" in place
    top = {"name": "Place", "components": [component("Year", lanterns={"id": LANTERNS}, **place["year"]) if has_year else component("Atmosphere", **place["atmosphere"])]}
    objects = [] if has_year else [light(place)]
    for entry in place["pieces"]:
        shapes = pieces[entry["model"]]["colliders"]
        made = {"model": "Models/" + entry["model"], **{k: v for k, v in entry.items() if k not in ("model", "near")}}
        if shapes:
            made["components"] = [collider(s) for s in shapes]
            # They stop who walks, never a camera.
            if is_slim(shapes) or has_year and is_open(shapes) or entry["model"] in FREE:
                made["layer"] = UNSEEN
        for kind, (bend, flutter) in WIND.items():
            if entry["model"].startswith("place-" + kind):
                made.setdefault("components", []).append(component("Wind", bend=bend, flutter=flutter))
        objects.append(made)
        if pieces[entry["model"]].get("far"):
            objects += distant(made, entry["model"], (len(objects) + 1) * 10, entry.get("near"))
    for shape in place["colliders"]:
        objects.append({"name": "Border", "position": shape["position"], "rotation": shape["rotation"], **({"layer": UNSEEN} if place.get("unseenBorder") else {}), "components": [component("BoxCollider", size=shape["size"])]})
    objects += [burning(lamp) for lamp in place.get("lamps", [])]
    if "lanterns" in place:
        objects.append({"id": LANTERNS, "name": "Lanterns", "active": False})
        for lamp in place["lanterns"]:
            objects.append(burning(lamp | {"mask": FIGURES}) | {"parent": LANTERNS})
        # Those that always burn are seen on the ground at night, too.
        for x, _, z in (lamp["position"] for lamp in place["lanterns"] + place["lamps"]):
            objects.append({"parent": LANTERNS, "model": "Models/place-glow.glb", "position": [x, 0, z]})
    if not has_year:
        objects += [falling(place["falling"], *([place["fallingAt"]] if "fallingAt" in place else [])), *fallen(place["falling"]), *sounds(place["ambience"])]
    return tree(top, objects + sounds({}, place.get("sources", ())))


def tree(top, below):
    """One object a line."""
    objects = [{"id": 1} | top, *below]
    for made in below:
        made.setdefault("parent", 1)
    return '{ "objects": [\n' + ",\n".join("  " + json.dumps(made) for made in objects) + "\n] }\n"


def material(kind):
    return json.dumps({"shading": "Flat", "texture": {"asset": f"Pictures/{kind}.png"}}) + "\n"


def season(fields):
    """One piece a line."""
    lines = [f'  "{name}": ' + ("[\n" + ",\n".join("    " + json.dumps(entry) for entry in value) + "\n  ]" if isinstance(value, list) else json.dumps(value))
             for name, value in fields.items()]
    return '{ "type": "Season", "fields": {\n' + ",\n".join(lines) + "\n} }\n"
