#!/usr/bin/env bash
# Takes the pictures for the stage selection in the game. Needs xvfb and imagemagick. Name stages to take only those.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/card.scene shot=$(mktemp --suffix .png)
trap 'rm -f "$scene" "$shot"' EXIT
# Each picture looks past the swordsman's shoulder at his opponent, with the whole gate behind them. Columns: the stage,
# the swordsman's x and rotation, the opponent with x and rotation, and the camera's x, rotation up and aside, and field
# of view.
while read -r stage x turn opponent its_x its_turn camera_x up aside view; do
    [ $# = 0 ] || [[ " $* " == *" $stage "* ]] || continue
    cat >"$scene" <<SCENE
{ "objects": [
  { "template": "Templates/place-level$stage.template" },
  { "template": "Templates/swordsman.template", "position": [$x, 0, -2], "rotation": [0, $turn, 0] },
  { "template": "Templates/$opponent.template", "position": [$its_x, 0, 1.5], "rotation": [0, $its_turn, 0] },
  { "name": "Main Camera", "tag": "MainCamera", "position": [$camera_x, 1.53, -6.4], "rotation": [$up, $aside, 0], "components": [ { "type": "Camera", "fields": { "fieldOfView": $view } } ] }
] }
SCENE
    xvfb-run -a -s "-screen 0 1280x1024x24" ./play --scene card --size 800x1000 --frames 40 --shot "$shot" </dev/null
    convert "$shot" -resize 400x500 -quality 88 -strip "content/Pictures/stage$stage.jpg"
done <<STAGES
1 -0.6 15 ronin 0.3 195 0.7 0 -17 46
2 0.6 -38 spearman -0.3 165 -0.7 0 8 44
3 -0.6 15 giant 0.3 195 0.7 0 -2 50
4 0.6 -40 master -0.3 165 -0.7 0 8 44
STAGES
