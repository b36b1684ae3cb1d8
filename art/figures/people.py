"""Who the figures are: their build, clothes, hair and faces."""

from mathutils import Vector

import body
from body import CHIN
from shapes import Figure, Surface, along, loft, oval, section, tube

# What each figure holds: right hand, left hand.
HELD = {"swordsman": ["weapon-katana"], "ronin": ["weapon-katana-worn"], "spearman": ["weapon-spear"],
        "giant": ["weapon-greatsword"], "twinblade": ["weapon-short", "weapon-short"], "master": ["weapon-katana-black"]}
# The stance that suits the weapon; all others stand in "StanceMiddle".
STANCE = {"spearman": "SpearStance", "giant": "GreatStance", "twinblade": "TwinStance"}


def large_ends(head=1.08, hands=1.08):
    """Heads and hands a little over life size: they carry the expression."""
    return {"Head": head, "Hair": head, "LeftHand": hands, "RightHand": hands}


def swordsman():
    """The player: cream and indigo, a vermilion sash, the rising sun on his back."""
    figure = Figure("swordsman", large_ends())
    skull = figure.add(body.head(jaw=0.93))
    drawn = Surface(skull)
    figure.add(body.neck(), body.hair(drawn), *body.face(drawn, brow=0.6, mouth=0.4))
    figure.add_both(body.ear())
    figure.add(*body.tail([(0, 0.070, 1.745), (0, 0.100, 1.762), (0, 0.145, 1.755), (0, 0.185, 1.700), (0, 0.205, 1.620), (0, 0.205, 1.530), (0, 0.225, 1.440)],
                          [0.020, 0.017, 0.026, 0.034, 0.036, 0.028, 0.003]))
    figure.add(body.lock([(0.020, -0.085, CHIN + 0.196), (0.040, -0.104, CHIN + 0.178), (0.058, -0.084, CHIN + 0.140), (0.062, -0.070, CHIN + 0.100)], [0.010, 0.012, 0.009, 0.002]),
               body.lock([(-0.015, -0.086, CHIN + 0.196), (-0.030, -0.110, CHIN + 0.180), (-0.046, -0.100, CHIN + 0.152), (-0.052, -0.088, CHIN + 0.128)], [0.008, 0.011, 0.008, 0.002]))

    cloth = figure.add(body.torso("paper"))
    breast = Surface(cloth)
    figure.add(*body.opening(breast), *body.collars(breast, "indigo"))
    figure.add(breast.disc(0, 1.30, 0.066, "vermilion", behind=True))
    figure.add_both(body.sleeve("paper", "paper_shade", drop=0.85, trim="vermilion"), body.forearm(guard="indigo"), *body.hand(), *body.foot())

    figure.add_both(body.trousers(("indigo", "indigo_deep", 0.55, 0.15), "indigo_deep", "ink"))
    figure.add(body.seat("indigo_deep"))
    figure.add(body.hoop(0.995, 1.100, 0.160, 0.126, 0.136, "vermilion", "Hips"))
    figure.add(body.back_board("indigo", depth=0.156), *body.bow("paper"))
    figure.add(*body.sheath("vermilion_deep", cord="paper"))
    return figure


def ronin():
    """A masterless swordsman: a wide straw hat over a stubbled chin, worn rust and pine."""
    figure = Figure("ronin", large_ends())
    skull = figure.add(body.head("skin_tan", "skin_tan_shade", jaw=1.06))
    drawn = Surface(skull)
    figure.add(body.neck("skin_tan", "skin_tan_shade"), body.hair(drawn, "soot"), *body.straw_hat(),
               *body.face(drawn, brow=0.8, mouth=1.0, shade="skin_tan_shade"))
    for x, z, length in ((-0.030, 0.020, 0.012), (-0.016, 0.012, 0.014), (0, 0.010, 0.016), (0.016, 0.012, 0.014), (0.030, 0.020, 0.012),
                         (-0.018, 0.056, 0.006), (0.018, 0.056, 0.006)):
        figure.add(drawn.stroke([(x, CHIN + z + length, 0.002), (x, CHIN + z, 0.005)], "soot"))
    figure.add_both(body.ear("skin_tan", "skin_tan_shade"))

    cloth = figure.add(body.torso("rust", skin="skin_tan"))
    breast = Surface(cloth)
    figure.add(*body.opening(breast, "skin_tan", "skin_tan_shade", depth=1.20, width=0.066), *body.collars(breast, "soot", depth=1.20, width=0.066))
    figure.add_both(body.sleeve("rust", "bark", drop=1.15, trim="umber"), body.forearm("skin_tan", guard="paper_shade"),
                    *body.hand("skin_tan"), *body.foot("ash", "straw", "soot"))
    figure.add_both(body.trousers(("pine", "soot", 0.60, 0.12), "soot", "ink", torn=0.035))
    figure.add(body.seat("soot"), body.hoop(0.995, 1.085, 0.160, 0.126, 0.136, "soot", "Hips"), body.back_board("pine", depth=0.156), *body.bow("ash", size=0.9))
    figure.add(*body.sheath("ink", "umber", cord="ochre"))
    return figure


def spearman():
    """A warrior monk: hood and mantle, a sash of office across dark robes, bound shins."""
    figure = Figure("spearman", large_ends())
    skull = figure.add(body.head(jaw=1.0))
    drawn = Surface(skull)
    figure.add(body.neck(), *body.face(drawn, brow=0.3, mouth=0.8, age=True, thick=1.3))
    hood = ((0, 0.172), (20, 0.166), (38, 0.148), (50, 0.118), (56, 0.080), (60, 0.044), (70, 0.030), (90, 0.028), (120, 0.028), (150, 0.028), (180, 0.028))
    figure.add(body.hair(drawn, "straw", hood, thick=0.016, top=0.026))
    # The mantle lies over the shoulders and goes with them.
    mantle = [oval((0, y, z), w, f, b, 18, 2.3, t) for z, w, f, b, y, t in
              ((1.372, 0.246, 0.140, 0.150, 0.02, 0.05), (1.376, 0.258, 0.150, 0.160, 0.02, 0.05), (1.462, 0.226, 0.134, 0.142, 0.02, 0.05), (1.505, 0.150, 0.108, 0.116, 0.016, 0.10),
               (1.535, 0.090, 0.088, 0.094, 0.008, 0.10), (1.562, 0.084, 0.078, 0.092, 0.004, 0.15), (1.585, 0.076, 0.060, 0.090, 0.004, 0.20))]
    over = along("z", (1.50, "Spine2"), (1.535, "Neck"), (1.58, "Head"))
    figure.add(loft(mantle, lambda r, c: "ochre" if r == 0 else "straw", lambda p: body.trunk_bones(p) if p.z < 1.49 else over(p), ends=(False, False)))

    cloth = figure.add(body.torso("soot"))
    breast = Surface(cloth)
    figure.add(*body.collars(breast, "paper_shade", depth=1.30, width=0.05))
    figure.add(breast.band([(0.15, -0.07, 1.40), (0.10, -0.12, 1.33), (0.03, -0.13, 1.25), (-0.05, -0.12, 1.17), (-0.11, -0.08, 1.09)], 0.085, "ochre", 0.012))
    figure.add(breast.band([(0.15, 0.09, 1.40), (0.10, 0.12, 1.33), (0.03, 0.13, 1.25), (-0.05, 0.12, 1.17), (-0.11, 0.09, 1.09)], 0.085, "ochre", 0.012))
    figure.add_both(body.sleeve("soot", "ink", drop=1.3, wide=1.05, trim="ash"), body.forearm(guard="ash"), *body.hand(), *body.foot("ash", "straw", "ochre", high=0.12),
                    body.shin("paper_shade", bands="soot"))
    short = ((1.045, -0.004, 0.143, 0.110, 0.116, 0.02), (0.960, -0.004, 0.172, 0.126, 0.138, 0.03), (0.860, 0.000, 0.196, 0.138, 0.150, 0.04),
             (0.720, 0.004, 0.206, 0.146, 0.150, 0.05), (0.580, 0.008, 0.202, 0.140, 0.140, 0.05), (0.470, 0.018, 0.188, 0.116, 0.116, 0.05), (0.400, 0.032, 0.170, 0.084, 0.092, 0.05))
    figure.add_both(body.trousers("ash", "soot", "ink", short))
    figure.add(body.seat("soot"))
    # The robe's skirt, split at the sides.
    figure.add(body.hoop(0.995, 1.075, 0.160, 0.126, 0.136, "ochre", "Hips"), *body.bow("straw", size=1.1))
    return figure


BIG = ((0.98, 0.170, 0.150, 0.120, 0.005, 0), (1.04, 0.192, 0.192, 0.126, 0.004, 0), (1.11, 0.210, 0.220, 0.134, 0.004, 0), (1.20, 0.214, 0.206, 0.140, 0.006, 0),
       (1.285, 0.204, 0.160, 0.142, 0.010, 0), (1.36, 0.200, 0.146, 0.140, 0.014, 0), (1.42, 0.182, 0.116, 0.124, 0.018, 0.05), (1.465, 0.140, 0.084, 0.100, 0.020, 0.15),
       (1.495, 0.082, 0.060, 0.076, 0.018, 0.30))


def giant():
    """A mountain of a man: bare belly, stiff vest, wild beard, a rope for a belt."""
    figure = Figure("giant", large_ends(1.0, 1.25))
    skin, shade = "skin_tan", "skin_tan_shade"
    skull = figure.add(body.head(skin, shade, jaw=1.22, nose=0.8))
    drawn = Surface(skull)
    figure.add(body.neck(skin, shade, width=0.070), body.hair(drawn, thick=0.014, top=0.022), *body.face(drawn, brow=1.2, mouth=1.4, shade=shade, thick=1.8))
    figure.add_both(body.ear(skin, shade))
    figure.add(*body.tail([(0, 0.060, 1.745), (0, 0.075, 1.790), (0, 0.100, 1.830), (0, 0.150, 1.850), (0, 0.190, 1.810)], [0.026, 0.024, 0.040, 0.045, 0.004], tie="wine", flat=0.9))
    beard = ((0, 0.000, 0.030), (25, 0.000, 0.034), (45, 0.008, 0.050), (62, 0.030, 0.085), (74, 0.060, 0.105), (95, 0.080, 0.100), (180, 0.080, 0.090))
    figure.add(body.wrap(drawn, beard, "ink", 0.010))
    figure.add(loft([oval((0, y, CHIN + z), w, d, d, 10, 2.2) for z, w, d, y in
                     ((0.030, 0.052, 0.030, -0.050), (0.006, 0.066, 0.042, -0.052), (-0.020, 0.062, 0.036, -0.060), (-0.045, 0.046, 0.026, -0.072))], "ink", "Head"))
    for x, z in ((0, -0.115), (0.026, -0.095), (-0.026, -0.095), (0.050, -0.060), (-0.050, -0.060)):
        figure.add(body.lock([(x * 0.9, -0.070 + abs(x) * 0.5, CHIN - 0.010), (x * 1.05, -0.088 + abs(x) * 0.6, CHIN - 0.040), (x * 1.15, -0.086 + abs(x) * 0.5, CHIN + z)], [0.020, 0.019, 0.002], flat=0.8))
    figure.add(drawn.stroke([(-0.034, CHIN + 0.044, 0.003), (-0.018, CHIN + 0.058, 0.012), (0, CHIN + 0.062, 0.009), (0.018, CHIN + 0.058, 0.012), (0.034, CHIN + 0.044, 0.003)], "ink", 0.004))

    trunk = figure.add(body.torso(skin, BIG, skin=skin))
    breast = Surface(trunk)
    for path in ([(-0.115, 1.350, 0.002), (-0.075, 1.300, 0.007), (-0.012, 1.305, 0.003)], [(0.115, 1.350, 0.002), (0.075, 1.300, 0.007), (0.012, 1.305, 0.003)],
                 [(0, 1.42, 0.002), (0.002, 1.36, 0.007), (0, 1.305, 0.002)], [(-0.012, 1.165, 0.003), (0, 1.158, 0.014), (0.012, 1.165, 0.003)]):
        figure.add(breast.stroke(path, shade, 0.003))
    vest = [(z, w + 0.010, f + 0.010, b + 0.012, y, t, gap) for (z, w, f, b, y, t), gap in zip(BIG[1:8], (46, 44, 42, 40, 36, 32, 30))]
    figure.add(body.coat("wine", "bark", vest, trim="ochre"))
    wing = [section((x, 0.02, z), (0, 1, 0), Vector((0.25, 0, 1)).normalized(), deep, high, 8, 4) for x, z, deep, high in
            ((0.055, 1.470, 0.075, 0.026), (0.140, 1.478, 0.118, 0.030), (0.250, 1.488, 0.132, 0.018), (0.335, 1.476, 0.120, 0.010))]
    figure.add_both(loft(wing, lambda r, c: "ochre" if r == 2 and c in (1, 2, 5, 6) else "wine", "LeftShoulder"))
    figure.add_both(body.bare_arm(skin, 1.38), body.forearm(skin, guard="soot", thick=1.48, start=0.42), *body.hand(skin, size=1.05), *body.foot("soot", "umber", "wine", high=0.12), body.shin("soot", 1.25, bands="ochre"))
    legs = ((1.045, -0.004, 0.186, 0.176, 0.126, 0.02), (0.960, -0.004, 0.212, 0.172, 0.146, 0.03), (0.860, 0.000, 0.222, 0.156, 0.158, 0.045),
            (0.720, 0.002, 0.232, 0.162, 0.160, 0.055), (0.580, 0.002, 0.230, 0.162, 0.158, 0.06), (0.470, 0.006, 0.218, 0.142, 0.142, 0.06), (0.380, 0.022, 0.190, 0.100, 0.108, 0.05))
    figure.add_both(body.trousers(("umber", "bark", 0.8, 0.4), "bark", "ink", legs))
    figure.add(body.seat("bark"))
    figure.add(body.hoop(0.985, 1.045, 0.200, 0.200, 0.150, "straw", "Hips", bulge=0.012), *body.bow("straw", z=0.985, depth=0.212, size=1.3))
    return figure


def twinblade():
    """Quick and thin: masked, bound limbs, a scarf that trails behind."""
    figure = Figure("twinblade", large_ends(1.06, 1.04))
    skull = figure.add(body.head(jaw=0.9, mask="soot"))
    drawn = Surface(skull)
    figure.add(body.neck(), body.hair(drawn, "ink", thick=0.012, top=0.018), *body.face(drawn, brow=1.0, mouth=None))
    figure.add_both(body.ear())
    for path in ([(0.00, 0.05, 1.765), (0.02, 0.11, 1.80), (0.03, 0.17, 1.79)], [(0.03, 0.06, 1.75), (0.06, 0.12, 1.765), (0.08, 0.17, 1.73)], [(-0.03, 0.06, 1.75), (-0.06, 0.12, 1.765), (-0.07, 0.18, 1.74)],
                 [(0.00, 0.08, 1.73), (0.00, 0.14, 1.74), (-0.01, 0.20, 1.71)], [(0.01, -0.05, 1.765), (0.03, -0.10, 1.75), (0.05, -0.115, 1.70)], [(-0.01, -0.05, 1.765), (-0.03, -0.10, 1.75), (-0.045, -0.11, 1.705)]):
        figure.add(body.lock(path, [0.030, 0.020, 0.002], up=(1, 0, 0.2), flat=0.7))
    scarf = [oval((0, y, z), w, f, b, 14, 2.1, 0.15) for z, w, f, b, y in ((1.440, 0.080, 0.080, 0.076, 0.01), (1.452, 0.105, 0.104, 0.096, 0.01), (1.490, 0.100, 0.104, 0.096, 0.008), (1.520, 0.070, 0.070, 0.070, 0.004))]
    figure.add(loft(scarf, "vermilion_deep", along("z", (1.45, "Spine2"), (1.53, "Neck")), ends=(False, False)))
    for side, length in ((1, 1.0), (-1, 0.82)):
        ends = [(side * (0.015 + 0.05 * t), 0.075 + 0.46 * t * length, 1.490 - 0.24 * t * t * length - 0.02 * t) for t in (0, 0.2, 0.45, 0.72, 1)]
        figure.add(loft([section(p, (1, 0, 0), Vector((0, 0.4, 1)).normalized(), w, 0.006, 6, 4) for p, w in zip(ends, (0.024, 0.034, 0.042, 0.048, 0.052))],
                        "vermilion_deep", along("y", (0.08, "Spine2"), (0.16, "Hair"))))

    slim = [(z, w * 0.93, f * 0.92, b * 0.94, y, t) for z, w, f, b, y, t in body.TORSO]
    cloth = figure.add(body.torso("pine", slim))
    breast = Surface(cloth)
    figure.add(*body.collars(breast, "soot", depth=1.33, width=0.05, low=1.08))
    figure.add_both(body.bare_arm("soot", 0.92), body.forearm("soot", guard="ash", thick=0.94, start=0.42), *body.hand(back="ash"), *body.foot("soot", "soot", "soot", high=0.12), body.shin("ash", 0.95, bands="soot"))
    legs = ((1.045, -0.004, 0.134, 0.102, 0.108, 0.01), (0.960, -0.004, 0.156, 0.114, 0.126, 0.02), (0.860, 0.002, 0.172, 0.116, 0.130, 0.03),
            (0.720, 0.010, 0.174, 0.112, 0.122, 0.04), (0.580, 0.018, 0.170, 0.104, 0.108, 0.04), (0.480, 0.030, 0.164, 0.084, 0.092, 0.04), (0.430, 0.038, 0.158, 0.066, 0.076, 0.03))
    figure.add_both(body.trousers("soot", "ink", "ink", legs))
    figure.add(body.seat("ink"))
    skirt = [(z, w, f, b, 0.004, 0, gap) for z, w, f, b, gap in ((1.06, 0.142, 0.110, 0.116, 12), (0.97, 0.176, 0.136, 0.150, 18), (0.84, 0.212, 0.170, 0.188, 30))]
    figure.add(body.coat("pine", "ink", skirt, trim="soot", bones=along("z", (0.84, "Hips"), (1.0, "Hips"))))
    figure.add(body.hoop(1.005, 1.090, 0.150, 0.118, 0.126, "vermilion_deep", "Hips"))
    for side in (1, -1):
        path = [(side * -0.15, 0.150, 1.10), (side * 0.02, 0.165, 1.02), (side * 0.19, 0.165, 0.93)]
        figure.add(tube(path, [0.020, 0.019, 0.017], "ink", "Hips", 7, flat=0.7, up=(0, 1, 0)))
    return figure


def master():
    """The old master: a white mane, a long black coat lined with blood red."""
    figure = Figure("master", large_ends())
    skull = figure.add(body.head(jaw=0.95, nose=1.15))
    drawn = Surface(skull)
    swept = ((0, 0.196), (18, 0.190), (32, 0.172), (44, 0.160), *body.HAIRLINE[4:])
    figure.add(body.neck(), body.hair(drawn, "white", swept, thick=0.012, top=0.022), *body.face(drawn, brow=0.9, mouth=0.9, age=True, thick=1.5, hair="white"))
    figure.add_both(body.ear())
    figure.add(*body.tail([(0, 0.060, 1.720), (0, 0.100, 1.745), (0, 0.140, 1.700), (0, 0.165, 1.600), (0, 0.175, 1.480), (0, 0.165, 1.350), (0, 0.185, 1.220)],
                          [0.030, 0.030, 0.052, 0.066, 0.064, 0.046, 0.003], "white", "vermilion_deep", 0.45))
    for side in (1, -1):
        figure.add(body.lock([(side * 0.060, -0.050, CHIN + 0.180), (side * 0.086, -0.040, CHIN + 0.120), (side * 0.084, -0.046, CHIN + 0.040), (side * 0.070, -0.060, CHIN - 0.050)],
                             [0.012, 0.014, 0.012, 0.002], "white"),
                   body.lock([(side * 0.006, -0.096, CHIN + 0.062), (side * 0.026, -0.096, CHIN + 0.052), (side * 0.038, -0.090, CHIN + 0.010), (side * 0.036, -0.086, CHIN - 0.030)],
                             [0.006, 0.007, 0.005, 0.001], "white"))
    figure.add(body.lock([(0, -0.076, CHIN + 0.016), (0, -0.094, CHIN - 0.010), (0, -0.092, CHIN - 0.050), (0, -0.080, CHIN - 0.100)], [0.014, 0.018, 0.012, 0.001], "white", 0.7))

    cloth = figure.add(body.torso("ash"))
    breast = Surface(cloth)
    figure.add(*body.opening(breast, depth=1.27, width=0.052), *body.collars(breast, "paper", depth=1.27, width=0.052))
    coat = [(1.478, 0.086, 0.064, 0.082, 0.018, 0.30, 52), (1.450, 0.138, 0.086, 0.098, 0.020, 0.15, 44), (1.410, 0.170, 0.110, 0.116, 0.020, 0.05, 38), (1.340, 0.182, 0.132, 0.126, 0.016, 0, 34),
            (1.200, 0.172, 0.134, 0.128, 0.008, 0, 32), (1.080, 0.172, 0.134, 0.140, 0.005, 0, 34), (0.960, 0.196, 0.148, 0.164, 0.004, 0, 38),
            (0.800, 0.226, 0.168, 0.192, 0.004, 0, 44), (0.655, 0.252, 0.186, 0.220, 0.006, 0, 51), (0.620, 0.258, 0.190, 0.226, 0.006, 0, 52)]
    figure.add(body.coat("soot", "vermilion_deep", coat, trim="ink", hem="vermilion_deep", bones=body.coat_bones, count=12))
    figure.add_both(body.sleeve("soot", "vermilion_deep", drop=1.25, wide=1.08), body.forearm(guard="ash"), *body.hand(), *body.foot("white", "ink", "vermilion_deep"))
    figure.add_both(body.trousers(("wine", "ink", 0.70, 0.10), "ink", "ink"))
    figure.add(body.seat("ink"), body.hoop(0.995, 1.090, 0.160, 0.126, 0.136, "ochre", "Hips"))
    figure.add(*body.sheath("ink", "steel_dark", cord="vermilion_deep"))
    return figure


def all_people():
    return [swordsman(), ronin(), spearman(), giant(), twinblade(), master()]
