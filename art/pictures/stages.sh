#!/usr/bin/env bash
# Takes the pictures on the cards of the stage select from the game itself. Needs xvfb and imagemagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/card.scene shot=$(mktemp --suffix .png)
trap 'rm -f "$scene" "$shot"' EXIT
for stage in 1 2 3 4; do
    # The fight without the interface over it.
    grep -v stage-ui "content/Scenes/level$stage.scene" >"$scene"
    xvfb-run -a -s "-screen 0 1280x1024x24" ./play --scene card --size 640x900 --frames 60 --shot "$shot"
    convert "$shot" -crop 600x750+20+75 +repage -resize 400x500 -quality 88 -strip "content/Pictures/stage$stage.jpg"
done
