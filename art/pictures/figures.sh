#!/usr/bin/env bash
# Takes art/sheets/figures.jpg in the game: all figures, each from four sides. Needs xvfb and imagemagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
scene=content/Scenes/figure.scene shots=$(mktemp -d)
trap 'rm -rf "$scene" "$shots"' EXIT
figures=(swordsman ronin spearman giant twinblade master companion highwayman runaway firethrower watchman apprentice pupil elder lancer merchant innkeeper porter monk child
    neighbour carpenter weaver townsman)
for figure in "${figures[@]}"; do
    looks="\"template\": \"Templates/$figure.template\""
    # People who only walk about in the town have no template.
    [ -e "content/Templates/$figure.template" ] ||
        looks="\"model\": \"Models/$figure.glb\", \"components\": [ { \"type\": \"StateAnimator\", \"fields\": { \"graph\": { \"asset\": \"Animators/folk.animator\" } } } ]"
    cat >"$scene" <<SCENE
{ "objects": [
  { $looks, "position": [-2.3, 0, 0], "rotation": [0, 215, 0] },
  { $looks, "position": [-0.75, 0, 0], "rotation": [0, 270, 0] },
  { $looks, "position": [0.75, 0, 0], "rotation": [0, 0, 0] },
  { $looks, "position": [2.3, 0, 0], "rotation": [0, 145, 0] },
  { "name": "Main Camera", "tag": "MainCamera", "position": [0, 1.1, -10], "components": [
    { "type": "Camera", "fields": { "orthographic": true, "orthographicSize": 1.25, "clear": "Color", "background": "#e9dfc6" } } ] }
] }
SCENE
    # The picture is taken at twice the size, so that thin lines don't break up.
    xvfb-run -a -s "-screen 0 3000x1200x24" ./play --scene figure --size 3000x1200 --frames 40 --shot "$shots/$figure.png" </dev/null
done
cd "$shots"
montage "${figures[@]/%/.png}" -tile 2x -geometry 1000x400+2+2 -quality 85 -strip "$OLDPWD/art/sheets/figures.jpg"
cd "$OLDPWD"
