"""Writes the models of all places to content/Models/place-*.glb, and each place as a template.

python3 art/places/build.py [PIECE ...]
"""
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))
import buildings
import grounds
import hall
import houses
import meadow
import plants
import seasons
import stages
import templates
import temple
import town
import trifles
import wayside
import yard
from mesh import Mesh, mix, write

CONTENT = Path(__file__).parents[2] / "content"
MODELS = CONTENT / "Models"


def box(at, size, rotation=(0, 0, 0)):
    return {"shape": "box", "position": list(at), "rotation": list(rotation), "size": list(size)}


def capsule(at, radius, height, rotation=(0, 0, 0)):
    """Returns a capsule as a collider. It is upright unless rotated, and its height includes both round ends."""
    return {"shape": "capsule", "position": list(at), "rotation": list(rotation), "radius": radius, "height": height}


def trunk(radius=0.3):
    return [capsule((0, 1.5, 0), radius, 3.4)]


def house(bays, deep, high):
    """Returns the colliders of a house: its body, the eaves over the street, and the goods between a shop's bench and its
    curtain. The body is a little wider than the house, so that no camera gets between two neighbours.
    """
    wide = houses.BAY * len(bays)
    shops = [box((houses.BAY * (i + 0.5) - wide / 2, 1.2, -0.25), (1.75, 2.4, 0.8)) for i, bay in enumerate(bays) if bay == "S"]
    return [box((0, high / 2, deep / 2 - 0.05), (wide + 0.4, high, deep + 0.1)), box((0, 3.0, -0.5), (wide + 0.4, 0.5, 1.0)), *shops]


GRASS = {
    "spring": ["moss", "moss_light", "moss"], "summer": ["pine", "moss", "moss_light"],
    "autumn": ["ochre", "straw", "rust"], "winter": ["straw", "ash", "white"]}

GATE = [box((-2.3, 2.2, 0), (0.6, 4.4, 0.6)), box((2.3, 2.2, 0), (0.6, 4.4, 0.6)), box((0, 1.8, 0), (4.2, 3.6, 0.3)),
        box((-2.3, 1.7, 1.5), (0.4, 3.4, 0.4)), box((2.3, 1.7, 1.5), (0.4, 3.4, 0.4)), box((0, 5.2, 0), (8, 1.4, 4))]
WALL = [box((0, 1.3, 0), (4, 2.6, 0.7)), box((0, 2.25, 0), (4, 0.7, 1.2))]
TORII = [capsule((-2.5, 2.4, 0), 0.4, 5), capsule((2.5, 2.4, 0), 0.4, 5)]
LANTERN = [capsule((0, 1, 0), 0.35, 2)]
GROUND = [box((0, -0.5, 0), (600, 1, 600))]

# name: (function that makes the piece, colliders)
PIECES = {
    **{f"ground-{kind}": (lambda kind=kind: grounds.ground(kind), GROUND) for kind in grounds.GROUNDS},
    **{f"grass-{kind}": (lambda kind=kind: plants.grass(GRASS[kind]), []) for kind in GRASS},
    "hills": (grounds.hills, []),
    "mountain": (grounds.mountain, []),
    "clouds": (grounds.cloud_bands, []),
    "hills-night": (lambda: grounds.hills("indigo_deep", "indigo", "prussian", mix("indigo", "mist", 0.6)), []),
    "mountain-night": (lambda: grounds.mountain(mix("indigo_deep", "indigo", 0.6), mix("white", "mist", 0.4)), []),
    "valley": (grounds.valley, []),
    "veranda": (buildings.veranda, [box((0, -0.5, -0.6), (7.8, 1, 4.6))]),
    "hall": (hall.hall, [box((0, -0.3, 0), (15, 0.6, 13)), box((0, 1.75, 6.6), (12, 3.5, 0.4)), box((-6.1, 1.75, 0), (0.3, 3.5, 13))]),
    "sword-stand": (buildings.sword_stand, []),
    "lamp": (buildings.paper_lamp, []),
    "gate": (buildings.gate, GATE), "gate-snow": (lambda: buildings.gate(True), GATE),
    "wall": (buildings.wall, WALL), "wall-snow": (lambda: buildings.wall(True), WALL),
    "steps": (buildings.steps, []),
    "torii": (buildings.torii, TORII), "torii-snow": (lambda: buildings.torii(snow=True), TORII),
    "lantern": (buildings.lantern, LANTERN), "lantern-snow": (lambda: buildings.lantern(True), LANTERN),
    "fence": (buildings.fence, [box((0, 0.6, 0), (3.1, 1.2, 0.2))]),
    "banner": (buildings.banner, [capsule((0, 2.2, 0), 0.08, 4.4)]),
    "rocks": (buildings.rocks, [capsule((0, 0.3, 0), 0.75, 1.5), capsule((0.95, 0.2, 0.2), 0.45, 0.9)]),
    "rocks-snow": (lambda: buildings.rocks(True), [capsule((0, 0.3, 0), 0.75, 1.5), capsule((0.95, 0.2, 0.2), 0.45, 0.9)]),
    "pine": (plants.pine, trunk()), "pine-snow": (lambda: plants.pine(plants.SNOWY), trunk()),
    "pine-tall": (plants.tall_pine, trunk(0.5)), "pine-tall-snow": (lambda: plants.tall_pine(plants.SNOWY), trunk(0.5)),
    "cherry": (plants.cherry, trunk()), "cherry-street": (plants.street_cherry, trunk()),
    "mugwort": (plants.mugwort, []),
    "maple": (plants.maple, trunk()), "maple-gold": (lambda: plants.maple(plants.GOLD, 12), trunk()),
    "bare": (plants.bare, trunk()), "bare-snow": (lambda: plants.bare(5, True), trunk()),
    "bamboo": (plants.bamboo, [capsule((0, 2, 0), 0.7, 5)]),
    "ground-meadow": (meadow.ground, GROUND), "grass-meadow": (lambda: plants.grass(GRASS["spring"], inner=2.4), []),
    "willow": (wayside.willow, trunk(0.38)),

    # The temple
    "gate-open-snow": (lambda: buildings.gate(True, doors=False), GATE[:2] + GATE[3:]), "gate-leaf": (temple.leaf, []),
    "temple": (temple.hall, [box((0, 2.6, 3.5), (13.4, 5.2, 9.8))]),

    # The post town
    "street": (town.ground, GROUND),
    "house-tea": (houses.tea_shop, house("SSD", 6.0, 4.8)), "house-cloth": (houses.cloth_shop, house("SDS", 6.0, 4.8)), "house-craft": (houses.craft_shop, house("DS", 5.4, 4.8)),
    "house-dwelling": (houses.dwelling, house("LDL", 6.0, 4.8)), "house-low": (houses.low_house, house("LDP", 6.0, 3.4)), "house-merchant": (houses.merchant_house, house("LLDL", 7.0, 4.9)),
    "house-shuttered": (houses.shuttered, house("BDB", 5.4, 4.8)), "inn": (houses.inn, house("LLDLL", 8.0, 5.5)), "storehouse": (houses.storehouse, [box((0, 2.6, 3.2), (4.7, 5.2, 6.5))]),
    # The camera must not get between the posts of the well, the shelter or the stall, since one of them would fill the
    # screen.
    "well": (wayside.well, [box((0, 1.25, 0), (2.1, 2.5, 1.5)), box((0, 2.8, 0), (2.7, 0.6, 2.2))]),
    "shrine": (wayside.shrine, [box((0, 1.5, 0.4), (3.0, 3.0, 2.8)), box((0, 0.25, -1.5), (1.5, 0.5, 1.0))]),
    "shelter": (wayside.shelter, [box((0, 0.08, 0.1), (2.1, 0.16, 1.7)), box((0, 1.1, 0.78), (1.8, 2.2, 0.2)), box((0, 2.4, 0.1), (2.4, 0.5, 2.2)), box((0, 1.75, 0.1), (1.9, 0.8, 1.5))]),
    "stone-figure": (wayside.stone_figure, [box((0, 0.6, 0), (0.86, 1.2, 0.72))]),
    "tea-stall": (wayside.tea_stall, [box((0, 1.1, 0), (2.4, 2.2, 1.0)), box((0, 2.4, 0), (2.6, 0.4, 1.8))]),
    "parasol": (wayside.parasol, [box((0, 1.1, 0.45), (0.07, 2.2, 0.07)), box((0, 2.4, 0.45), (3.0, 0.5, 3.0))]),
    "tea-bench": (wayside.tea_bench, [box((0, 0.3, 0.05), (1.9, 0.6, 0.8))]),
    # Nobody can walk behind the gate's open doors, since the camera would then be inside the wood.
    "town-gate": (wayside.town_gate, [box((side * 3.9, 1.8, 0.2), (2.3, 3.6, 0.6)) for side in (-1, 1)] + [box((side * 3.75, 1.7, 1.2), (2.6, 3.4, 2.4)) for side in (-1, 1)] + [box((0, 4.5, 0), (7.6, 1.4, 2.8))]),
    # The roof's collider reaches below its board, so that the gate fades while the camera looks through it from afar.
    "yard-gate": (wayside.yard_gate, [box((side * 2.5, 1.2, 0.05), (2.0, 2.4, 0.5)) for side in (-1, 1)] + [box((0, 1.0, 3.6), (4.8, 2.0, 0.3)), box((0, 2.9, 0), (4.8, 1.5, 2.2))] + [box((side * 2.4, 1.1, 1.9), (0.2, 2.2, 3.6)) for side in (-1, 1)] + [box((side * 1.96, 1.3, 0.85), (1.0, 2.6, 1.5)) for side in (-1, 1)]),
    "notice-board": (wayside.notice_board, [box((0, 1.4, 0), (3.0, 2.8, 0.7))]),
    "barrels": (wayside.barrels, [box((0, 0.6, 0), (1.4, 1.2, 0.7))]),
    "rain-barrel": (wayside.rain_barrel, [capsule((0, 0.5, 0), 0.48, 1.4)]),
    "rice-cart": (wayside.rice_cart, [box((0, 0.7, 0), (1.4, 1.4, 2.0))]),
    "laundry": (wayside.laundry, [box((0, 1.2, 0), (3.9, 2.4, 0.15))]),
    "bench": (wayside.bench, [box((0, 0.23, 0), (1.7, 0.46, 0.5))]),
    "chest": (wayside.chest, [box((0, 0.3, 0), (0.96, 0.6, 0.62))]), "chest-lid": (wayside.chest_lid, []),
    "milestone": (wayside.milestone, [capsule((0, 0.6, 0), 0.22, 1.3)]),
    "street-lamp": (wayside.street_lamp, [capsule((0, 1.1, 0), 0.15, 2.2)]), "glow": (wayside.glow, []),
    "board-fence": (wayside.board_fence, [box((0, 1.05, 0), (2.3, 2.1, 0.2))]),
    "pots": (trifles.pots, [box((0, 0.4, 0), (1.3, 0.8, 0.4))]), "baskets": (trifles.baskets, [box((0, 0.2, -0.1), (1.3, 0.4, 0.9))]),
    "umbrellas": (trifles.umbrellas, [box((0.2, 0.5, -0.1), (1.7, 1.0, 0.9))]), "persimmons": (trifles.persimmons, []), "cat": (trifles.cat, []), "broom": (trifles.broom, []), "cup": (trifles.cup, []),
    "fire-pot": (trifles.fire_pot, []),
    "basin": (trifles.basin, [capsule((0, 0.3, 0), 0.48, 1)]), "bush": (trifles.bush, [box((0.05, 0.3, 0.1), (1.7, 0.6, 0.9))]), "carp-pole": (trifles.carp_pole, []),

    # The practice yard
    "yard": (yard.ground, GROUND),
    "weapon-rack": (yard.weapon_rack, [box((0, 0.8, 0), (2.3, 1.6, 0.5))]), "straw-target": (yard.straw_target, [capsule((0, 0.8, 0), 0.2, 1.7)]),
    "straw-man": (yard.straw_man, [capsule((0, 0.9, 0), 0.28, 1.8)]), "drum": (yard.drum, [box((0, 0.9, 0), (1.3, 1.8, 1.1))]),
    "master-seat": (yard.master_seat, [box((0, 0.22, 0), (10.4, 0.45, 4.4)), box((0, 1.7, 1.95), (9.9, 2.9, 0.3)), box((0, 4.0, 0), (11.6, 1.6, 5.6))]
                    + [box((side * 4.9, 1.75, 1.0), (0.2, 2.6, 1.8)) for side in (-1, 1)] + [box((0, 2.8, -1.92), (10.2, 0.74, 0.2))]
                    + [capsule((x, 1.7, -1.9), 0.15, 2.8) for x in (-4.9, -1.7, 1.7, 4.9)]),
    **{f"sign-{name}": (lambda look=look: yard.arena_sign(*look), [capsule((0, 1.8, 0), 0.08, 3.6)]) for name, look in yard.SIGNS.items()},
}


# Pieces that are visible along a whole street. Beyond `mesh.FAR_FROM` metres, a simpler mesh replaces them.
DISTANT = ("house-", "inn", "storehouse", "town-gate", "yard-gate", "tea-stall", "well", "rain-barrel", "rice-cart", "barrels", "shrine", "pine", "cherry", "maple", "bare", "weapon-rack",
           "wall", "master-seat", "pots", "baskets", "persimmons", "bush")

stages.PLACES["town"] = town.TOWN | {"colliders": town.TOWN["colliders"] + town.fenders({f"place-{name}.glb": bodies for name, (_, bodies) in PIECES.items()})}
stages.PLACES["yard"] = town.TOWN | {"pieces": yard.pieces(), "colliders": yard.border(), "sources": [], "lanterns": [stages.lamp(x, z, 2.0, range_=7) for x, z in ((-1.7, 0.6), (1.7, 0.6), (4.0, 35.0), (-4.6, 20.5), (4.6, 20.5))]}
stages.PLACES["meadow"] = town.TOWN | meadow.MEADOW


def main():
    total, wanted = 0, sys.argv[1:]
    for name, (make, _) in PIECES.items():
        if wanted and name not in wanted:
            continue
        parts = {name: make()}
        if name.startswith(DISTANT):
            Mesh.far = True
            parts["far"] = make()
            Mesh.far = False
        counts = write(MODELS / f"place-{name}.glb", parts)
        total += counts[0]
        print(f"{name:18}{counts[0]:7} triangles{f', {counts[1]} in the simpler mesh' if counts[1:] else ''}")
    print(f"{'total':18}{total:7}")
    pieces = {f"place-{name}.glb": {"colliders": colliders} | ({"far": True} if name.startswith(DISTANT) else {}) for name, (_, colliders) in PIECES.items()}
    for name, place in stages.PLACES.items():
        (CONTENT / f"Templates/place-{name}.template").write_text(templates.template(place, pieces))
    write_year()
    for kind in templates.FALLING.keys() - {"firefly"}:
        (CONTENT / f"Materials/{kind}.material").write_text(templates.material(kind))


def write_year():
    """Writes what each season changes in the places through which the player walks."""
    used = sorted({entry["model"][6:-4] for place in stages.PLACES.values() if "hasSeasons" in place for entry in place["pieces"]} | {"glow"})
    fine, far = {name: PIECES[name][0]() for name in used}, {}
    Mesh.far = True
    for name in used:
        if name not in seasons.UNCOVERED:
            far[name] = PIECES[name][0]()
    Mesh.far = False
    # The simpler meshes are detailed enough to show where snow stays. The same snow serves for all distances.
    covers = {name: seasons.snow(mesh, name) for name, mesh in far.items()}
    counts = write(MODELS / "place-snow.glb", {f"place-{name}": mesh for name, mesh in covers.items() if mesh.faces})
    print(f"{'snow':18}{sum(counts):7} triangles over {len(counts)} pieces")
    for name in seasons.SEASONS:
        (CONTENT / f"Seasons/{name}.asset").write_text(templates.season(seasons.described(name, fine)))
    for (name, hour), look in seasons.AIRS.items():
        (CONTENT / f"Seasons/{name}-{hour}.template").write_text(templates.air(f"{name} {hour}".title(), look))


if __name__ == "__main__":
    main()
