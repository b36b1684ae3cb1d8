#!/usr/bin/env bash
# Takes the pictures on the cards of the stage select from the game itself. Needs xvfb and imagemagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/card.scene shot=$(mktemp --suffix .png)
trap 'rm -f "$scene" "$shot"' EXIT
for stage in 1 2 3 4; do
    # The fight without the interface over it.
    grep -v stage-ui "content/Scenes/level$stage.scene" >"$scene"
    xvfb-run -a -s "-screen 0 1280x1024x24" ./play --scene card --size 1000x900 --frames 60 --shot "$shot"
    # The swordsman stands at the left in the odd ones, at the right in the others.
    convert "$shot" -crop "720x900+$((stage % 2 ? 10 : 270))+0" +repage -resize 400x500 -quality 88 -strip "content/Pictures/stage$stage.jpg"
done
