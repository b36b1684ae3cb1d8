#!/usr/bin/env bash
# Takes art/sheets/places.jpg and seasons.jpg in the game: all places, and those that change with the seasons, without
# people. Needs xvfb and imagemagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/sheet.scene shots=$(mktemp -d)
trap 'rm -rf "$scene" "$shots"' EXIT

# Usage: take PLACE [SEASON [night]]
take() {
    /usr/bin/python3 - "$@" >"$scene" <<'SCENE'
import json, math, sys
name, season, hour = (sys.argv[1:] + ["", ""])[:3]
camera = json.load(open("content/Models/places.json"))["places"][name]["camera"]
x, y, z = (b - a for a, b in zip(camera["position"], camera["target"]))
turn = [-math.degrees(math.atan2(y, math.hypot(x, z))), math.degrees(math.atan2(x, z)), 0]
lens = {"type": "Camera", "fields": {"fieldOfView": camera["fieldOfView"]}}
year = {"components": [{"type": "Year", "fields": {"season": season, "isNight": hour == "night"}}]} if season else {}
print(json.dumps({"objects": [{"template": f"Templates/place-{name}.template"} | year,
                              {"name": "Main Camera", "tag": "MainCamera", "position": camera["position"], "rotation": turn, "components": [lens]}]}))
SCENE
    xvfb-run -a -s "-screen 0 1280x1024x24" ./play --scene sheet --size 1280x720 --frames 90 --shot "$shots/$1${2:+-$2}${3:+-$3}.png" </dev/null
}

places=(level1 level2 level3 level4 menu dojo town yard meadow temple)
for place in "${places[@]}"; do take "$place"; done
year=()
for season in spring summer autumn winter; do
    for place in town yard meadow; do
        take "$place" "$season"
        year+=("$shots/$place-$season.png")
    done
    take town "$season" night
    year+=("$shots/town-$season-night.png")
done
places=("${places[@]/#/$shots/}")
montage "${places[@]/%/.png}" -tile 2x -geometry 800x450+0+0 -quality 85 -strip art/sheets/places.jpg
montage "${year[@]}" -tile 4x -geometry 800x450+0+0 -quality 85 -strip art/sheets/seasons.jpg
