#!/usr/bin/env bash
# Takes the sheet of all places from the game itself, without people. Needs xvfb and imagemagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/sheet.scene shots=$(mktemp -d)
trap 'rm -rf "$scene" "$shots"' EXIT
places=(level1 level2 level3 level4 menu dojo town yard meadow temple)
for place in "${places[@]}"; do
    /usr/bin/python3 - "$place" >"$scene" <<'SCENE'
import json, math, sys
camera = json.load(open("content/Models/places.json"))["places"][sys.argv[1]]["camera"]
x, y, z = (b - a for a, b in zip(camera["position"], camera["target"]))
turn = [-math.degrees(math.atan2(y, math.hypot(x, z))), math.degrees(math.atan2(x, z)), 0]
lens = {"type": "Camera", "fields": {"fieldOfView": camera["fieldOfView"]}}
print(json.dumps({"objects": [{"template": f"Templates/place-{sys.argv[1]}.template"},
                              {"name": "Main Camera", "tag": "MainCamera", "position": camera["position"], "rotation": turn, "components": [lens]}]}))
SCENE
    xvfb-run -a -s "-screen 0 1280x1024x24" ./play --scene sheet --size 1280x720 --frames 30 --shot "$shots/$place.png" </dev/null
done
cd "$shots"
montage "${places[@]/%/.png}" -tile 2x -geometry 800x450+0+0 -quality 85 -strip "$OLDPWD/art/sheets/places.jpg"
cd "$OLDPWD"
