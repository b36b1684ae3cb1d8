"""Walking, running and stepping. The clips stay on the spot: a foot on the ground moves back as evenly as the ground would."""

import math

from clip import at, clip, pose
from poses import ARMED, CARRIED, RIGHT, RUNNING, TRAILED


def smooth(x):
    x = max(0.0, min(1.0, x))
    return x * x * (3 - 2 * x)


def through(points, x):
    """Returns the value at x on a smooth curve through points (x, value)."""
    for (x0, a), (x1, b) in zip(points, points[1:]):
        if x <= x1:
            return a + (b - a) * smooth((x - x0) / (x1 - x0))
    return points[-1][1]


def gait(cycle, speed, planted, lift, rolls, base, way=(0, 1), late=0.0, yaw=0.0):
    """Returns two functions of time for one foot: its position, and its (turn, lift).

    planted  share of the cycle for which the foot is on the ground
    lift     height of the foot when it swings forward, in metres
    rolls    list of (share of the cycle, angle): above 0 the heel is raised, below 0 the toes are
    base     position of the foot in the middle of its time on the ground
    late     share of the cycle by which this foot is behind the other one
    """
    reach = speed * cycle * planted / 2

    def phase(time):
        return (time / cycle - late) % 1.0

    def foot(time):
        x = phase(time)
        if x < planted:
            along, height = reach - 2 * reach * x / planted, 0.0
        else:
            # The foot leaves the ground, and returns to it, at the speed at which the ground moves.
            t, span = (x - planted) / (1 - planted), (1 - planted) * cycle
            slope = -speed * span
            along = (2 * t ** 3 - 3 * t ** 2 + 1) * -reach + (t ** 3 - 2 * t ** 2 + t) * slope \
                + (3 * t ** 2 - 2 * t ** 3) * reach + (t ** 3 - t ** 2) * slope
            height = lift * math.sin(math.pi * t ** 0.8) ** 1.2 if t < 1 else 0.0
        return base[0] + way[0] * along, base[1] + way[1] * along, height

    return foot, lambda time: (yaw, through(rolls, phase(time)))


def wave(cycle, *terms):
    """Returns a function of time that swings several numbers. Each term is (middle, size of the swing, share of the cycle
    at which it peaks, swings per cycle).
    """
    value = lambda time, middle, swing=0.0, peak=0.0, times=1: middle + swing * math.cos(2 * math.pi * times * (time / cycle - peak))
    return lambda time: tuple(value(time, *term) for term in terms)


def one(cycle, *term):
    curve = wave(cycle, term)
    return lambda time: curve(time)[0:1]


def swung(cycle, middle, *swings):
    """Returns a function of time that swings a hand round its position in the pose."""
    return wave(cycle, *((value, *swing) for value, swing in zip(middle, swings)))


# In every gait, the left foot lands at the beginning of the cycle and the right foot half a cycle later.
WALK, WALK_SPEED = 28 / 30, 1.15
RUN, RUN_SPEED = 18 / 30, 4.6
GLIDE, GLIDE_SPEED = 14 / 30, 1.9


def walk(name, carried, **facts):
    rolls = [(0, -17), (0.09, 0), (0.36, 0), (0.62, 42), (0.70, 48), (0.88, -8), (1, -17)]
    left, left_step = gait(WALK, WALK_SPEED, 0.62, 0.085, rolls, (0.075, 0.10), yaw=7)
    right, right_step = gait(WALK, WALK_SPEED, 0.62, 0.085, rolls, (-0.075, 0.10), yaw=-7, late=0.5)
    clip(name, carried, at(WALK), loop=True, speed=WALK_SPEED, steps=[0.0, WALK / 2], **facts, moves=dict(
        left_foot=left, left_step=left_step, right_foot=right, right_step=right_step,
        hips=wave(WALK, (0, 0.018, 0.30), (0.0, 0.008, 0.1, 2), (-0.05, 0.014, 0.32, 2)),
        turn=one(WALK, 0, -7, 0.02), lean=one(WALK, 3, 1, 0.1, 2), tilt=one(WALK, 0, 2.5, 0.12),
        chest=wave(WALK, (0, 12, 0.04), (2, 1, 0.2, 2), (0, -2, 0.12)),
        grip=swung(WALK, carried["grip"], (0.01, 0.1), (0.07 if not facts else 0.03, 0.05), (0.012, 0.1)),
        left=wave(WALK, (0.245, 0.012, 0.5), (0.05, 0.17, 0.55), (0.83, 0.025, 0.55))))


def run(name, carried, **facts):
    rolls = [(0, -6), (0.06, 0), (0.12, 4), (0.30, 52), (0.46, 78), (0.72, 30), (0.90, -10), (1, -6)]
    left, left_step = gait(RUN, RUN_SPEED, 0.27, 0.26, rolls, (0.05, 0.02), yaw=4)
    right, right_step = gait(RUN, RUN_SPEED, 0.27, 0.26, rolls, (-0.05, 0.02), yaw=-4, late=0.5)
    clip(name, carried, at(RUN), loop=True, speed=RUN_SPEED, steps=[0.0, RUN / 2], **facts, moves=dict(
        left_foot=left, left_step=left_step, right_foot=right, right_step=right_step,
        hips=wave(RUN, (0, 0.012, 0.2), (0.0,), (-0.075, 0.032, 0.42, 2)),
        turn=one(RUN, 0, -10, -0.03), lean=one(RUN, 15, 2, 0.15, 2), tilt=one(RUN, 0, 3, 0.1),
        chest=wave(RUN, (-4, 20, 0.0), (6, 2, 0.2, 2), (0, -3, 0.1)),
        grip=swung(RUN, carried["grip"], (0.01, 0.1), (0.04 if facts or carried["hold"] else 0.09, 0.02), (0.02, 0.1)),
        left=wave(RUN, (0.22, -0.05, 0.5), (0.20, 0.24, 0.5), (1.08, 0.11, 0.5))))


def glide(name, stance, way, **facts):
    """Adds gliding steps with a drawn weapon. The feet never cross, and the weapon stays pointed at the opponent."""
    side, ahead = way
    rolls = [(0, -4 * ahead), (0.1, 2), (0.45, 6), (0.6, 16), (0.85, 4), (1, -4 * ahead)]

    def foot(which, late):
        (aside, before, _), (yaw, _) = stance[which + "_foot"], stance[which + "_step"]
        return gait(GLIDE, GLIDE_SPEED, 0.55, 0.045, rolls, (aside * 0.95, before * 0.85), way, yaw=yaw, late=late)
    left, left_step = foot("left", 0)
    right, right_step = foot("right", 0.5)
    (hip_side, hip_ahead, hip_up), lean = stance["hips"], stance["lean"]
    shaken = lambda hand: swung(GLIDE, stance[hand], (0.004, 0.2), (0.006, 0.1, 2), (0.008, 0.45, 2))
    clip(name, stance, at(GLIDE), loop=True, speed=GLIDE_SPEED, way=[-side, ahead], steps=[0.0, GLIDE / 2], **facts, moves=dict(
        left_foot=left, left_step=left_step, right_foot=right, right_step=right_step,
        hips=wave(GLIDE, (hip_side + side * 0.02, 0.006, 0.2), (hip_ahead + ahead * 0.03,), (hip_up - 0.03, 0.008, 0.35, 2)),
        lean=one(GLIDE, lean + 5 * ahead, 0.8, 0.1, 2), tilt=one(GLIDE, 4 * side, 1, 0.2), grip=shaken("grip"), left=shaken("left")))


# There are separate clips for diagonal steps. A blend of two others would cover less ground than the figure does, and
# its feet would slide.
SLANT = math.sqrt(0.5)
WAYS = {"Forward": (0, 1), "Back": (0, -1), "Left": (1, 0), "Right": (-1, 0),
        "ForwardLeft": (SLANT, SLANT), "ForwardRight": (-SLANT, SLANT), "BackLeft": (SLANT, -SLANT), "BackRight": (-SLANT, -SLANT)}

# Running with the drawn sword at the shoulder, for distances that are too long for gliding.
run("StanceRun", pose(RIGHT, grip=(-0.18, 0.26, 1.34)))
for weapon, (stance, carried, facts) in ARMED.items():
    # Slow walkers blend their walk with this clip, as the townspeople do with "SetsOut".
    clip(weapon + "Tread", carried, at(WALK), loop=True, **facts)
    walk(weapon + "Walk", carried, **facts)
    run(weapon + "Run", pose(carried, RUNNING.get(weapon, TRAILED)), **facts)
    for name, way in WAYS.items():
        glide((weapon or "Stance") + name + "Step", stance, way, **facts)

# Steps for people who make way for somebody. They go on looking ahead, and their feet are so far apart that they never
# cross.
for name in "Left", "Right", "Back":
    glide("Walk" + name, pose(CARRIED, right_foot=(-0.15, 0.10, 0), left_foot=(0.15, 0.10, 0)), WAYS[name])
