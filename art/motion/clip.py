"""A clip is a list of poses at certain times, called its score. Between the poses, every value changes smoothly on its
own, without going beyond its target.

    clip("Guarded", GUARD, at(0.6, chest=(2, 4, 0)), at(1.2, GUARD), loop=True)

Each key names only the values that change; all others stay as they were. `cut=(start, end)` marks a stroke of the
blade. During a stroke, time is distorted so that the tip moves fast and evenly, and the blade can hurt.
"""

import functools
import importlib
import math
import os
import sys

from mathutils import Quaternion, Vector

from rest import UP, frame, place

RATE = 30
QUICK = 60               # for cuts and blows, since a blade comes down in a twentieth of a second
# A cut begins in the hips. The chest follows, and then the hands and the blade. How long these parts of the body are
# ahead of the hands, in seconds.
AHEAD = {"hips": 0.04, "turn": 0.055, "lean": 0.03, "tilt": 0.04, "chest": 0.025}
BEGINS = 0.18            # share of a cut after which the blade is fast, and usually can hurt
# Share of a cut after which the blade has reached the opponent's body. When a blow hits, the game freezes both fighters
# for a moment. Blades that the player then sees must not hurt earlier, since they would still be drawn back.
ARRIVES = 0.45
POINT = 0.72             # distance from the right fist to the blade's tip, in metres

UPRIGHT = {
    "hips": (0, 0, 0), "turn": 0, "lean": 0, "tilt": 0, "chest": (0, 0, 0), "look": (0, 0),
    "right_foot": (-0.10, 0.13, 0), "left_foot": (0.10, 0.13, 0), "right_step": (-6, 0), "left_step": (6, 0),
    "grip": (-0.24, 0.12, 0.80), "blade": (0, 1, 0), "edge": None, "hold": 0, "reach": -0.15,
    "left": (0.27, 0.06, 0.78), "left_blade": None, "left_edge": None, "ride": 0, "tuck": 0, "flare": (0, 0),
}
CLIPS = {}


def pose(*bases, **changes):
    """Returns a pose that consists of earlier poses and the values that differ from them."""
    result = dict(UPRIGHT)
    for base in (*bases, changes):
        unknown = base.keys() - UPRIGHT.keys()
        if unknown:
            raise KeyError(f"a pose has no value called {', '.join(unknown)}")
        result.update(base)
    return result


def at(time, *bases, **changes):
    merged = {}
    for base in (*bases, changes):
        merged.update(base)
    return time, merged


def mirrored(values):
    """Returns the same upper body for a movement to the other side. The right hand remains the upper one on the hilt."""
    flip = lambda v: v and (-v[0], *v[1:])
    result = dict(values)
    for name in "grip", "blade", "edge", "left", "left_blade", "left_edge", "look":
        if name in values:
            result[name] = flip(values[name])
    for name in "turn", "tilt":
        if name in values:
            result[name] = -values[name]
    if "chest" in values:
        turn, bend, tilt = values["chest"]
        result["chest"] = (-turn, bend, -tilt)
    return result


def moment(name, time):
    """Returns what a clip shows at a certain time, so that another clip can begin with that pose."""
    values = CLIPS[name].pose(time)
    for hand in "", "left_":
        turn = values.pop(hand + "weapon")
        for field, axis in ("blade", (1, 0, 0)), ("edge", (0, 1, 0)):
            looks = turn and turn @ Vector(axis)
            values[hand + field] = looks and (looks.x, -looks.y, looks.z)
    return values


def clip(name, start, *keys, **more):
    """Adds a clip. For the parameters see the class Clip."""
    if name in CLIPS:
        raise ValueError(f"two clips are called {name}")
    CLIPS[name] = Clip(name, start, *keys, **more)


@functools.cache
def load_scores():
    """Loads all scores. Each of them adds its clips to `CLIPS`."""
    folder = os.path.join(os.path.dirname(os.path.abspath(__file__)), "scores")
    sys.path.append(folder)
    for file in sorted(os.listdir(folder)):
        if file.endswith(".py"):
            importlib.import_module(file[:-3])


def _weapon(blade, edge):
    along = place(blade).normalized()
    if edge is None:            # the edge points down if the blade is level, and forward if it is upright
        _, forward, up = blade
        looks = place((0, up, -forward))
        if looks.length < 0.2:
            looks = looks - UP * 0.5
    else:
        looks = place(edge)
    return frame(along, looks)


class Clip:
    """A clip, calculated from its score.

    cut      one or several strokes (start, end), in seconds. They can hurt if `strikes`, from the share `meets` on.
    ahead    how much the hips and the chest are ahead of the hands: 1 as in AHEAD, 0 not at all
    moves    values as functions of time instead of keys
    flows    share of its speed that the blade keeps at the end of a cut
    rate     frames per second
    facts    additional values for the list of clips in motion.json
    """

    def __init__(self, name, start, *keys, loop=False, cut=(), events=(), ahead=1.0, moves=None, strikes=True, meets=BEGINS, flows=0.0, rate=RATE, **facts):
        self.name, self.loop, self.facts, self.ahead, self.rate = name, loop, facts, 0 if loop else ahead, rate
        self.cuts = [cut] if cut and not isinstance(cut[0], tuple) else list(cut)
        self.events = [*events, *(event for a, b in self.cuts if strikes for event in
                                  (*([(a + (b - a) * BEGINS, "BladeFlies")] if meets > BEGINS else []),
                                   (a + (b - a) * meets, "AttackFlagOn"), (b, "AttackFlagOff")))]
        self.tracks = {}
        current, last = pose(start), None
        for time, changes in [(0.0, {}), *keys]:
            unknown = changes.keys() - current.keys()
            if unknown:
                raise KeyError(f"{name}: a pose has no value called {', '.join(unknown)}")
            current.update(changes)
            last = self._add(time, current, last)
        self.end, self.length = keys[-1][0], round(keys[-1][0] * rate) / rate      # in the score, and rounded to whole frames
        # In a clip with a direction, the game moves the figure, so its feet aren't lifted.
        if "way" not in facts:
            for foot in "right_foot", "left_foot":
                self.tracks[foot] = list(self._lifted(foot))
        self.curves = {field: Curve(track, loop) for field, track in self.tracks.items()} | (moves or {})
        self.bends = [(a, b, self._even(a, b, flows)) for a, b in self.cuts]

    def _add(self, time, values, last):
        flat = {}
        for field, value in values.items():
            if field in ("blade", "edge", "left_blade", "left_edge"):
                continue
            flat[field] = tuple(value) if isinstance(value, tuple) else (value,)
        flat["weapon"] = tuple(_weapon(values["blade"], values["edge"]))
        if values["left_blade"]:
            flat["left_weapon"] = tuple(_weapon(values["left_blade"], values["left_edge"]))
        for field in "weapon", "left_weapon":
            if last and field in flat and sum(a * b for a, b in zip(flat[field], last[field])) < 0:
                flat[field] = tuple(-part for part in flat[field])
        for field, value in flat.items():
            self.tracks.setdefault(field, []).append((time, value))
        return flat

    def _lifted(self, foot):
        """Yields the keys of a foot. Adds keys that lift the foot where it moves to another place on the ground."""
        track, tucked = self.tracks[foot], [value for _, (value,) in self.tracks["tuck"]]
        for i, ((time, here), (later, there)) in enumerate(zip(track, track[1:])):
            yield time, here
            gone = math.dist(here, there)
            if gone > 0.03 and max(here[2], there[2]) < 0.005 and not tucked[i] and not tucked[i + 1]:
                yield (time + later) / 2, ((here[0] + there[0]) / 2, (here[1] + there[1]) / 2, min(0.08, gone * 0.3))
        yield track[-1]

    def _tip(self, time):
        rotation = Quaternion(self.curves["weapon"](time)).normalized()
        return (place(self.curves["grip"](time)) + place(self.curves["hips"](time)) + rotation @ Vector((POINT, 0, 0)))

    def _even(self, start, end, flows, steps=200):
        """Returns the times in the score at which to show the evenly spaced moments of a cut. They make the blade's tip
        speed up, move evenly and slow down.
        """
        times = [start + (end - start) * i / steps for i in range(steps + 1)]
        tips = [self._tip(time) for time in times]
        way = [0.0]
        for a, b in zip(tips, tips[1:]):
            way.append(way[-1] + (b - a).length + 1e-6)
        speeds = [min(1.0, (i + 0.5) / steps / 0.30, max(flows, (1 - (i + 0.5) / steps) / 0.25)) for i in range(steps)]
        total, gone, found, at_index = sum(speeds), 0.0, [start], 0
        for speed in speeds:
            gone += speed / total * way[-1]
            while at_index < steps - 1 and way[at_index + 1] < gone:
                at_index += 1
            part = (gone - way[at_index]) / (way[at_index + 1] - way[at_index])
            found.append(times[at_index] + min(1, part) * (end - start) / steps)
        return found

    def _bent(self, time):
        for start, end, found in self.bends:
            if start < time < end:
                index = (time - start) / (end - start) * (len(found) - 1)
                low = int(index)
                return found[low] + (found[min(low + 1, len(found) - 1)] - found[low]) * (index - low)
        return time

    def pose(self, time):
        """Returns all values at a certain time, in the form that the solver needs."""
        started = min(1.0, time / 0.12) if not self.loop else 1.0
        values = {"left_weapon": None}
        for field, curve in self.curves.items():
            early = AHEAD.get(field, 0) * self.ahead * started
            value = curve(self._bent(min(time + early, self.end) if early else time))
            if field.endswith("weapon"):
                values[field] = Quaternion(value).normalized()
            else:
                values[field] = value if len(value) > 1 else value[0]
        for share in "hold", "ride", "tuck":
            values[share] = min(1.0, max(0.0, values[share]))
        return values

    def frames(self):
        count = round(self.length * self.rate)
        return [self.pose(self.end * i / count) for i in range(count + 1)]


class Curve:
    """Interpolates a few numbers by monotone cubic curves. A value that is the same in two neighbouring keys doesn't move
    between them.
    """

    def __init__(self, keys, loop):
        keys = sorted(keys, key=lambda key: key[0])
        self.times = [time for time, _ in keys]
        self.values = [value for _, value in keys]
        self.slopes = list(zip(*(self._slopes([v[i] for v in self.values], loop) for i in range(len(self.values[0])))))

    def _slopes(self, values, loop):
        times, count = self.times, len(self.times)
        if count < 2:
            return [0.0] * count
        widths = [b - a for a, b in zip(times, times[1:])]
        rises = [(b - a) / width for a, b, width in zip(values, values[1:], widths)]

        def between(before, after, w0, w1):
            if before * after <= 0:
                return 0.0
            a, b = 2 * w1 + w0, w1 + 2 * w0
            return (a + b) / (a / before + b / after)
        inner = [between(rises[i - 1], rises[i], widths[i - 1], widths[i]) for i in range(1, count - 1)]
        edge = between(rises[-1], rises[0], widths[-1], widths[0]) if loop else 0.0
        return [edge, *inner, edge]

    def __call__(self, time):
        times = self.times
        if time <= times[0] or len(times) == 1:
            return self.values[0]
        if time >= times[-1]:
            return self.values[-1]
        index = max(i for i, key in enumerate(times) if key <= time)
        width = times[index + 1] - times[index]
        x = (time - times[index]) / width
        h00, h10 = (1 + 2 * x) * (1 - x) ** 2, x * (1 - x) ** 2
        h01, h11 = x * x * (3 - 2 * x), x * x * (x - 1)
        return tuple(h00 * a + h10 * width * sa + h01 * b + h11 * width * sb for a, sa, b, sb in
                     zip(self.values[index], self.slopes[index], self.values[index + 1], self.slopes[index + 1]))
