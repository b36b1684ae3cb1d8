"""Pictures of the things that the player can carry: flat colours with an ink outline."""
import math

from brush import Sheet, arc, bent


def printed(sheet, outline, colour, line=0.03):
    sheet.shape(outline, colour, 0.006, 0.03)
    sheet.stroke([*outline, outline[0], outline[1]], line, "ink", 0.25, lambda t: 0.8 + 0.35 * math.sin(9 * t))


def ring(x, y, r, squash=1.0, count=50):
    return arc((x, y), r, 0, 360, count, squash)


def rice_ball():
    sheet = Sheet(256, seed=201)
    printed(sheet, bent((0.5, 0.1), (0.62, 0.2), (0.88, 0.68), (0.8, 0.86), (0.5, 0.89), (0.2, 0.86), (0.12, 0.68), (0.38, 0.2), (0.5, 0.1), count=80), "white")
    printed(sheet, [(0.34, 0.56), (0.66, 0.56), (0.67, 0.885), (0.33, 0.885)], "pine", 0.022)
    return sheet


def amulet():
    sheet = Sheet(256, seed=202)
    sheet.stroke(bent((0.5, 0.3), (0.36, 0.12), (0.5, 0.06), (0.64, 0.12), (0.5, 0.3)), 0.035, "ochre", 0.2)
    printed(sheet, [(0.34, 0.27), (0.66, 0.27), (0.76, 0.4), (0.76, 0.92), (0.24, 0.92), (0.24, 0.4)], "vermilion")
    printed(sheet, [(0.42, 0.46), (0.58, 0.46), (0.58, 0.82), (0.42, 0.82)], "paper", 0.018)
    sheet.stroke([(0.5, 0.52), (0.5, 0.77)], 0.03, "ink", 0.4)
    sheet.stroke([(0.4, 0.3), (0.6, 0.3)], 0.05, "ochre", 0.2)
    return sheet


def travel_pass():
    """A wooden travel pass with a burnt-in seal."""
    sheet = Sheet(256, seed=203)
    sheet.stroke(bent((0.5, 0.2), (0.68, 0.04), (0.84, 0.16)), 0.03, "vermilion", 0.2)
    printed(sheet, [(0.5, 0.1), (0.8, 0.27), (0.8, 0.92), (0.2, 0.92), (0.2, 0.27)], "straw")
    sheet.shape(ring(0.5, 0.235, 0.04), "ink", 0.004)
    for y in (0.42, 0.52, 0.62):
        sheet.stroke([(0.36, y), (0.64, y + 0.01)], 0.04, "ink", 0.5)
    printed(sheet, [(0.41, 0.7), (0.59, 0.7), (0.59, 0.86), (0.41, 0.86)], "vermilion", 0.012)
    return sheet


def coins():
    """Three coins with square holes."""
    sheet = Sheet(256, seed=204)
    for x, y in ((0.34, 0.34), (0.67, 0.44), (0.44, 0.69)):
        printed(sheet, ring(x, y, 0.22), "ochre")
        sheet.stroke(ring(x, y, 0.17), 0.012, "umber", 0.2)
        printed(sheet, [(x - 0.055, y - 0.055), (x + 0.055, y - 0.055), (x + 0.055, y + 0.055), (x - 0.055, y + 0.055)], "soot", 0.012)
    return sheet


def sword(grip, sheath):
    sheet = Sheet(256, seed=205)
    sheet.stroke(bent((0.34, 0.68), (0.62, 0.44), (0.95, 0.08)), 0.13, "ink", 0)
    sheet.stroke(bent((0.35, 0.67), (0.62, 0.435), (0.93, 0.1)), 0.085, sheath, 0)
    sheet.stroke(bent((0.05, 0.93), (0.17, 0.82), (0.29, 0.72)), 0.125, "ink", 0)
    sheet.stroke(bent((0.065, 0.915), (0.17, 0.82), (0.28, 0.725)), 0.08, grip, 0)
    for t in (0.12, 0.17, 0.22):
        sheet.shape([(t - 0.02, 0.985 - t), (t + 0.004, 0.955 - t), (t + 0.028, 0.985 - t), (t + 0.004, 1.015 - t)], "paper", 0.003)
    sheet.stroke([(0.235, 0.615), (0.385, 0.785)], 0.055, "ink", 0)
    sheet.stroke([(0.25, 0.63), (0.37, 0.77)], 0.028, "ochre", 0)
    return sheet


def herb():
    """A sprig of mugwort."""
    sheet = Sheet(256, seed=206)
    sheet.stroke(bent((0.47, 0.95), (0.5, 0.6), (0.52, 0.14)), 0.035, "pine", 0.1)
    for k, (y, size) in enumerate(((0.78, 0.32), (0.66, 0.33), (0.54, 0.3), (0.42, 0.26), (0.31, 0.2))):
        side = 1 if k % 2 else -1
        for way in (side, -side):
            x, rise = 0.5 + way * 0.012, 0.1 if way == side else 0.04
            tip = (x + way * size, y - size * 0.55 - rise)
            leaf = [*bent((x, y), (x + way * size * 0.42, y - size * 0.62), tip), *bent(tip, (x + way * size * 0.68, y - size * 0.08), (x, y))]
            printed(sheet, leaf, "moss" if way == side else "moss_light", 0.014)
    printed(sheet, [*bent((0.52, 0.3), (0.42, 0.16), (0.53, 0.05)), *bent((0.53, 0.05), (0.61, 0.16), (0.52, 0.3))], "moss_light", 0.014)
    return sheet


def rice_cake():
    """Green rice cakes on a leaf."""
    sheet = Sheet(256, seed=207)
    printed(sheet, [*bent((0.04, 0.72), (0.4, 0.56), (0.97, 0.66)), *bent((0.97, 0.66), (0.55, 0.95), (0.04, 0.72))], "pine", 0.022)
    for x, y in ((0.33, 0.56), (0.67, 0.58), (0.5, 0.35)):
        printed(sheet, ring(x, y, 0.19, 0.78), "moss_light")
        sheet.stroke(arc((x, y), 0.12, 200, 290, 20, 0.7), 0.025, "white", 0.2)
    return sheet


def medicine():
    """A lacquered medicine case on a cord, as worn at the belt."""
    sheet = Sheet(256, seed=208)
    sheet.stroke(bent((0.34, 0.34), (0.42, 0.12), (0.5, 0.06), (0.58, 0.12), (0.66, 0.34)), 0.03, "vermilion", 0.1)
    printed(sheet, ring(0.5, 0.12, 0.07), "ochre", 0.02)
    printed(sheet, [(0.27, 0.3), (0.73, 0.3), (0.77, 0.4), (0.77, 0.82), (0.72, 0.92), (0.28, 0.92), (0.23, 0.82), (0.23, 0.4)], "soot")
    for y in (0.46, 0.61, 0.76):
        sheet.stroke([(0.25, y), (0.75, y)], 0.014, "ochre", 0)
    sheet.shape(ring(0.5, 0.61, 0.1), "ochre", 0.004)
    return sheet


def hat():
    """A hat woven from sedge."""
    sheet = Sheet(256, seed=209)
    sheet.stroke(bent((0.24, 0.66), (0.42, 0.93), (0.56, 0.95)), 0.028, "vermilion", 0.2)
    sheet.stroke(bent((0.76, 0.66), (0.66, 0.88), (0.56, 0.95)), 0.028, "vermilion", 0.2)
    printed(sheet, [*bent((0.04, 0.63), (0.26, 0.38), (0.5, 0.17), (0.74, 0.38), (0.96, 0.63)), *bent((0.96, 0.63), (0.5, 0.76), (0.04, 0.63))], "straw")
    for x in (0.2, 0.35, 0.5, 0.65, 0.8):
        sheet.stroke([(0.5 + (x - 0.5) * 0.14, 0.23), (x, 0.67 - 0.22 * (x - 0.5) ** 2)], 0.012, "umber", 0.2)
    return sheet


def sandals():
    sheet = Sheet(256, seed=210)
    for x, tilt in ((0.3, -0.04), (0.7, 0.04)):
        printed(sheet, [*bent((x + tilt, 0.1), (x + 0.16, 0.28), (x + 0.13, 0.6), (x + 0.12, 0.84), (x, 0.93)),
                        *bent((x, 0.93), (x - 0.12, 0.84), (x - 0.13, 0.6), (x - 0.16, 0.28), (x + tilt, 0.1))], "straw")
        for y in (0.42, 0.54, 0.66, 0.78):
            sheet.stroke([(x - 0.1, y), (x + 0.1, y)], 0.012, "umber", 0.2)
        sheet.stroke(bent((x - 0.12, 0.5), (x, 0.27), (x + 0.12, 0.5)), 0.04, "vermilion", 0)
    return sheet


def blossom():
    """A cherry blossom with five notched petals."""
    sheet = Sheet(256, seed=213)
    for k in range(5):
        turn = math.tau * k / 5
        place = lambda x, y: (0.5 + x * math.cos(turn) + y * math.sin(turn), 0.52 + x * math.sin(turn) - y * math.cos(turn))
        side = [*bent((0.01, 0.06), (0.13, 0.19), (0.15, 0.32), (0.07, 0.47)), (0, 0.39)]
        printed(sheet, [place(x, y) for x, y in side] + [place(-x, y) for x, y in reversed(side)], "petal", 0.026)
    for k in range(5):
        turn = math.tau * k / 5
        tip = (0.5 + 0.21 * math.sin(turn), 0.52 - 0.21 * math.cos(turn))
        sheet.stroke([(0.5, 0.52), tip], 0.024, "vermilion", 0)
        sheet.shape(ring(*tip, 0.026), "vermilion", 0.004)
    sheet.shape(ring(0.5, 0.52, 0.055), "vermilion", 0.004)
    return sheet


def sword_guard():
    """The iron guard of a sword, with the slot for the blade between two smaller openings."""
    sheet = Sheet(256, seed=214)
    printed(sheet, ring(0.5, 0.5, 0.45), "soot", 0.035)
    sheet.shape(ring(0.5, 0.5, 0.395), "ochre", 0.004, 0, [ring(0.5, 0.5, 0.37)])
    sheet.shape([(0.5, 0.2), (0.585, 0.33), (0.575, 0.78), (0.425, 0.78), (0.415, 0.33)], "paper", 0.004)
    for x in (0.25, 0.75):
        sheet.shape(ring(x, 0.5, 0.07, 1.7), "paper", 0.004)
    return sheet


def fire_pot():
    """A clay pot full of powder. Its fuse burns."""
    sheet = Sheet(256, seed=215)
    sheet.stroke(bent((0.44, 0.3), (0.47, 0.17), (0.6, 0.13), (0.72, 0.2)), 0.06, "ink", 0)
    sheet.stroke(bent((0.44, 0.3), (0.47, 0.17), (0.6, 0.13), (0.72, 0.2)), 0.03, "straw", 0)
    pot = ring(0.44, 0.62, 0.33, 0.97)
    sheet.shape(pot, "rust", 0.006, 0.03)
    sheet.stroke(arc((0.44, 0.62), 0.25, 150, 245, 30), 0.04, "dawn", 0.1)
    sheet.stroke(bent((0.12, 0.64), (0.44, 0.74), (0.76, 0.64)), 0.045, "straw", 0)
    sheet.stroke([*pot, *pot[:4]], 0.034, "ink", 0)
    printed(sheet, [(0.3, 0.25), (0.58, 0.25), (0.56, 0.36), (0.32, 0.36)], "umber")
    star = [(0.8 + r * math.cos(a), 0.22 + r * math.sin(a)) for r, a in ((0.17 if k % 2 else 0.08, math.tau * k / 16) for k in range(16))]
    sheet.shape(star, "vermilion", 0.004)
    sheet.shape(ring(0.8, 0.22, 0.06), "straw", 0.004)
    return sheet


def book():
    """The travel journal, bound with thread."""
    sheet = Sheet(256, seed=212)
    printed(sheet, [(0.2, 0.1), (0.84, 0.1), (0.84, 0.9), (0.2, 0.9)], "indigo", 0.045)
    printed(sheet, [(0.52, 0.2), (0.72, 0.2), (0.72, 0.66), (0.52, 0.66)], "paper", 0.018)
    sheet.stroke([(0.62, 0.27), (0.62, 0.58)], 0.045, "ink", 0.4)
    sheet.stroke([(0.32, 0.12), (0.32, 0.88)], 0.02, "paper", 0)
    for y in (0.2, 0.4, 0.6, 0.8):
        sheet.stroke([(0.2, y), (0.32, y)], 0.02, "paper", 0)
    return sheet


THINGS = {
    "thing-rice-ball": (rice_ball, "a rice ball"), "thing-amulet": (amulet, "an amulet"), "thing-pass": (travel_pass, "a travel pass"),
    "thing-coins": (coins, "money"), "thing-sword": (lambda: sword("indigo", "vermilion"), "the sword of the player's father"),
    "thing-night-rain": (lambda: sword("soot", "soot"), "the sword Night Rain"), "thing-herb": (herb, "mugwort"),
    "thing-rice-cake": (rice_cake, "mugwort cakes"), "thing-medicine": (medicine, "medicine in its case"), "thing-hat": (hat, "a sedge hat"),
    "thing-sandals": (sandals, "straw sandals"), "thing-blossom": (blossom, "a cherry blossom"),
    "thing-guard": (sword_guard, "a sword guard"), "thing-fire-pot": (fire_pot, "a fire pot"), "book": (book, "opens the travel journal"),
}
