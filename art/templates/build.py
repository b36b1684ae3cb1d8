"""Writes the templates and animators of the fighters and the townspeople into content/."""
import json
import pathlib

import animators
import figures
import folk

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"


def write(path, text):
    file = CONTENT / path
    file.parent.mkdir(exist_ok=True)
    file.write_text(text + "\n")


def rows(objects):
    return ",\n".join("  " + json.dumps(made) for made in objects)


def graph_text(graph):
    """Returns the animator as text, with one state per line, so that a change shows only the states that it concerns."""
    layers = []
    for layer in graph["layers"]:
        head = json.dumps({k: v for k, v in layer.items() if k != "states"})[:-1]
        layers.append(f'  {head}, "states": [\n' + ",\n".join("    " + json.dumps(state) for state in layer["states"]) + "\n  ]}")
    return '{ "parameters": [\n' + rows(graph["parameters"]) + '\n], "layers": [\n' + ",\n".join(layers) + "\n] }"


motion = json.loads((CONTENT / "Models/motion.json").read_text())
clips = {clip["name"]: clip for clip in motion["clips"]}
for model, (_, _, family, _) in figures.FIGHTERS.items():
    graph = animators.Machine(clips, family, model == figures.PLAYER).graph()
    write(f"Animators/{figures.animator_of(model)}.animator", graph_text(graph))
    write(f"Templates/{model}.template", '{ "objects": [\n' + rows(figures.template(model, motion["holds"])) + "\n] }")
write("Animators/folk.animator", graph_text(folk.graph(animators.Machine(clips, ""))))
for name in folk.FOLK:
    write(f"Templates/{name}.template", '{ "objects": [\n' + rows(folk.template(name, motion["holds"])) + "\n] }")
for name in ("guest", "traveller"):
    write(f"Templates/{name}.template", '{ "objects": [\n' + rows(getattr(folk, name)(motion["holds"])) + "\n] }")
