#!/usr/bin/env bash
# Takes the portraits for the travel journal in the game. Needs xvfb and imagemagick. Name figures to take only those.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/portrait.scene shot=$(mktemp --suffix .png)
trap 'rm -f "$scene" "$shot"' EXIT
# Columns: the figure, the place behind it, its x and z there, its rotation, the height of its eyes.
while read -r figure place x z turn eyes; do
    [ $# = 0 ] || [[ " $* " == *" $figure "* ]] || continue
    # The places of the duels have their own light. All others get theirs from the season and the hour.
    year=; [[ $place == level* ]] || year=", \"components\": [ { \"type\": \"Year\", \"fields\": { \"isOutside\": $([ "$place" = meadow ] && echo true || echo false) } } ]"
    cat >"$scene" <<END
{ "objects": [
  { "template": "Templates/place-$place.template"$year },
  { "id": 1, "name": "Figure", "model": "Models/$figure.glb", "position": [$x, 0, $z], "rotation": [0, $turn, 0], "components": [
    { "type": "StateAnimator", "fields": { "graph": { "asset": "Animators/folk.animator" } } } ] },
  { "parent": 1, "name": "Main Camera", "tag": "MainCamera", "position": [0.62, $eyes, 1.35], "rotation": [4, 205, 0], "components": [ { "type": "Camera", "fields": { "fieldOfView": 28 } } ] }
] }
END
    xvfb-run -a -s "-screen 0 960x1280x24" ./play --scene portrait --size 960x1280 --frames 40 --shot "$shot"
    convert "$shot" -resize 480x640 -quality 88 -strip "content/Pictures/portrait-$figure.jpg"
done <<END
swordsman town 0.6 3 168 1.66
ronin level1 0 0 180 1.56
spearman level2 0 0 180 1.56
giant level3 0 0 180 1.5
twinblade level3 0 0 180 1.56
master level4 0 0 180 1.56
companion town 9.5 52 170 1.62
highwayman meadow 3 6 200 1.56
accomplice meadow 2 5 182 1.58
runaway meadow -8 -3 180 1.62
firethrower meadow -5 9 180 1.62
watchman meadow 0 -15 0 1.56
apprentice meadow 2 -4 180 1.56
pupil yard 0 14 180 1.56
elder yard 3 24 160 1.56
lancer yard 7 24 200 1.56
END
