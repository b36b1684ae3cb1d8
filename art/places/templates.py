"""Describes each place as a template that scenes can include: its pieces with their colliders, light, sky and mist,
falling leaves or snow, and sounds.
"""
import json

from mesh import FAR_FROM

# What falls: number per second, size in metres, speed of the fall, speed of the sideways drift (both in metres per
# second), rotation in degrees per second.
FALLING = {"petal": (24, 0.11, 0.55, 0.5, 130), "leaf": (5, 0.13, 0.8, 0.45, 160), "leaf-green": (3, 0.12, 0.7, 0.5, 120), "flake": (80, 0.065, 0.75, 0.25, 0), "firefly": (4, 0.05, 0.12, 0.5, 0)}
# What moves in the wind, by the beginning of its name: movement in metres for each metre of height, and for each metre
# of distance from the stem.
WIND = {"banner": (0, 0.13), "bamboo": (0.022, 0.02), "cherry": (0.012, 0.014), "maple": (0.012, 0.016), "bare": (0.010, 0.008),
        "pine": (0.008, 0.006), "grass": (0.10, 0), "willow": (0.004, 0.012), "laundry": (0, 0.02), "carp": (0, 0.05)}
# The detailed mesh of these pieces is shown from further away, since their leaves and tiles are visible for longer.
LEAFY = ("place-pine", "place-cherry", "place-maple", "place-wall", "place-shrine", "place-master")
# The layer that rays ignore, and with them the camera and clicks.
UNSEEN = 2
# The layers of all people. The lanterns of the street light only these, since lighting the houses too would cost a
# tenth of the frame rate.
FIGURES = [14, 15]
# The id of the object that holds everything which is lit only at night.
LANTERNS = 2
# The sound group that follows the player's volume for effects.
EFFECTS = {"asset": "Resources/effects.asset"}


def component(type_, **fields):
    return {"type": type_, "fields": fields}


def collider(shape):
    """Returns the component for a collider. It has no rotation of its own, but that of the piece."""
    size = {"size": shape["size"]} if shape["shape"] == "box" else {"radius": shape["radius"], "height": shape["height"]}
    return component("BoxCollider" if shape["shape"] == "box" else "CapsuleCollider", center=shape["position"], **size)


def falling(kind, where=(0, 2, 24, 24), density=1):
    """Returns falling petals, leaves or snow over an area, given as (x and z of its middle, width, depth)."""
    rate, size, fall, drift, spin = FALLING[kind]
    rate = round(rate * density)
    height, seconds = 9, round(9 / fall, 1)
    x, z, wide, deep = where
    return {"name": "Falling", "position": [x, height / 2 + 0.5, z], "components": [component(
        "ParticleSystem", materials=[{"asset": f"Materials/{'flake' if kind == 'firefly' else kind}.material"}], rate=rate, most=round(rate * seconds * 1.3), lifetime=[round(seconds * 0.7, 1), seconds],
        speed=[round(fall * 0.8, 2), round(fall * 1.2, 2)], spread=180, room=[wide, height, deep], size=[size, size], gravity=[0.1, round(-fall / 2, 2), 0.05], drag=0.5, flutter=drift, spin=spin, fadesWithin=2.5,
        **({"startColor": "#f4f2a0", "endColor": "#b8d860"} if kind == "firefly" else {"endColor": "#ffffff"}))]}


def distant(made, model, first, near=None):
    """Shows one of a piece's two meshes, depending on the distance. Returns the objects of both. `near` is the distance at
    which the detailed mesh ends, in metres.
    """
    made["id"] = first
    made.setdefault("components", []).append(component("DetailGroup", levels=[
        {"distance": near or (42 if model.startswith(LEAFY) else FAR_FROM), "renderers": [{"id": first + 1}]}, {"distance": 1000, "renderers": [{"id": first + 2}]}]))
    nodes = model.removeprefix("place-").removesuffix(".glb"), "far"
    return [{"parent": first, "node": node, "components": [{"id": first + 1 + k, "type": "MeshRenderer"}]} for k, node in enumerate(nodes)]


def is_slim(shapes):
    """Returns whether the shapes are a single post or trunk. The pillars of a gate aren't slim, since they hide people who
    stand behind them.
    """
    return len(shapes) == 1 and all(max(s["size"][0], s["size"][2]) <= 1 if s["shape"] == "box" else s["radius"] <= 0.5 for s in shapes)


def is_open(shapes):
    """Returns whether the shapes are lower than a person's eyes, so that the player can see and click over them. The
    ground doesn't count.
    """
    return all(s["shape"] == "box" and s["position"][1] + s["size"][1] / 2 < 1.5 and max(s["size"]) < 5 for s in shapes)


# These small roofs stand alone. There is room for a camera above and behind them, and they fade while they hide the
# player.
FREE = ("place-well.glb", "place-shelter.glb", "place-tea-stall.glb", "place-parasol.glb")


def sounds(ambience, sources=()):
    """Returns the sounds of a place: those that are the same everywhere, and those that come from somewhere, given as
    (name, position, volume).
    """
    heard = lambda name, **fields: component("SoundSource", clip={"asset": f"Resources/sound/{name}.ogg"}, loop=True, **fields, group=EFFECTS)
    return [{"name": f"Sound of {name}", "components": [heard(name, volume=volume, priority=200)]} for name, volume in ambience.items()] + [
        {"name": f"Sound of {name}", "position": position, "components": [heard(name, volume=volume, spatialBlend=1, minDistance=1.5, maxDistance=14, priority=180)]}
        for name, position, volume in sources]


def light(place):
    return {"name": "Light", "rotation": place["light"]["rotation"], "components": [component("Light", color=place["light"]["color"])]}


def air(name, look):
    """Returns sky, mist, light, falling things and sounds for places that change with the seasons. They move with the
    camera, so that it snows wherever the player looks.
    """
    return tree({"name": name, "components": [component("Atmosphere", **look["atmosphere"])]},
                [light(look), falling(look["falling"], (0, 0, 26, 26), density=26 * 26 / (24 * 24)), *sounds(look["ambience"])])


def burning(lamp):
    return {"name": "Lamp", "position": lamp["position"], "components": [component("Light", kind="Point", castsShadows=False, **{k: v for k, v in lamp.items() if k != "position"})]}


def template(place, pieces):
    has_seasons = "hasSeasons" in place
    top = {"name": "Place"} | ({} if has_seasons else {"components": [component("Atmosphere", **place["atmosphere"])]})
    objects = [] if has_seasons else [light(place)]
    for entry in place["pieces"]:
        shapes = pieces[entry["model"]]["colliders"]
        made = {"model": "Models/" + entry["model"], **{k: v for k, v in entry.items() if k not in ("model", "near")}}
        if shapes:
            made["components"] = [collider(s) for s in shapes]
            # These pieces stop people, but not the camera.
            if is_slim(shapes) or has_seasons and is_open(shapes) or entry["model"] in FREE:
                made["layer"] = UNSEEN
        for kind, (bend, flutter) in WIND.items():
            if entry["model"].startswith("place-" + kind):
                made.setdefault("components", []).append(component("Wind", bend=bend, flutter=flutter))
        objects.append(made)
        if pieces[entry["model"]].get("far"):
            objects += distant(made, entry["model"], (len(objects) + 1) * 10, entry.get("near"))
    for shape in place["colliders"]:
        objects.append({"name": shape.get("name", "Border"), "position": shape["position"], "rotation": shape["rotation"], **({"layer": UNSEEN} if place.get("unseenBorder") else {}), "components": [component("BoxCollider", size=shape["size"])]})
    objects += [burning(lamp) for lamp in place.get("lamps", [])]
    if "lanterns" in place:
        objects.append({"id": LANTERNS, "name": "Lanterns", "active": False})
        for lamp in place["lanterns"]:
            objects.append(burning(lamp | {"mask": FIGURES}) | {"parent": LANTERNS})
        # At night, the lamps that always burn also light the ground.
        for x, _, z in (lamp["position"] for lamp in place["lanterns"] + place["lamps"]):
            objects.append({"parent": LANTERNS, "model": "Models/place-glow.glb", "position": [x, 0, z]})
    if not has_seasons:
        objects += [falling(place["falling"], *([place["fallingAt"]] if "fallingAt" in place else [])), *sounds(place["ambience"])]
    return tree(top, objects + sounds({}, place.get("sources", ())))


def tree(top, below):
    """Returns a template as text, with one object per line."""
    objects = [{"id": 1} | top, *below]
    for made in below:
        made.setdefault("parent", 1)
    return '{ "objects": [\n' + ",\n".join("  " + json.dumps(made) for made in objects) + "\n] }\n"


def material(kind):
    return json.dumps({"shading": "Flat", "texture": {"asset": f"Pictures/{kind}.png"}}) + "\n"


def season(fields):
    """Returns a season as text, with one piece per line."""
    lines = [f'  "{name}": ' + ("[\n" + ",\n".join("    " + json.dumps(entry) for entry in value) + "\n  ]" if isinstance(value, list) else json.dumps(value))
             for name, value in fields.items()]
    return '{ "type": "Season", "fields": {\n' + ",\n".join(lines) + "\n} }\n"
