"""Makes the game's fonts from free ones of Debian, and writes their licences beside them.

Needs python3-fonttools, fonts-vollkorn, fonts-klee, fonts-lxgw-wenkai, fonts-kaushanscript and fonts-kouzan-mouhitsu.
The licences don't allow changed fonts to keep their original names, so these have new ones.
"""
import re
import tempfile
from pathlib import Path

from fontTools import subset
from fontTools.merge import Merger
from fontTools.pens.cu2quPen import Cu2QuPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont, newTable
from fontTools.ttLib.scaleUpem import scale_upem

OUT = Path(__file__).parents[2] / "content/Fonts"
FROM = Path("/usr/share/fonts")
PAPERS = Path("/usr/share/doc")


def characters(encoding, rows, cells=range(0xA1, 0xFF)):
    """Returns all characters in some rows of an old two-byte encoding."""
    found = set()
    for row in rows:
        for cell in cells:
            try:
                found.update(ord(c) for c in bytes([row, cell]).decode(encoding))
            except UnicodeDecodeError:
                pass
    return found


JAPANESE = characters("euc_jp", range(0xA1, 0xF5))                      # levels 1 and 2 of the Japanese standard
CHINESE = characters("gb2312", range(0xA1, 0xF8)) | characters("big5", range(0xA1, 0xC7), [*range(0x40, 0x7F), *range(0xA1, 0xFF)])
COMMON_KANJI = characters("euc_jp", range(0xA1, 0xD0)) | set(map(ord, "剣客鞘闘侍龍々〆"))
LATIN = {*range(0x20, 0x250), *range(0x1E00, 0x1F00), *range(0x2010, 0x2070), *range(0x20A0, 0x20C0), *range(0x2190, 0x2200), 0x2212, 0x2122}
SHARED = set(map(ord, "…‥—―‘’“”·"))                                     # Latin and Japanese fonts draw these differently
EAST = {*range(0x3000, 0x3100), *range(0xFF00, 0xFFEF)}
WEST = LATIN | {*range(0x370, 0x530), *range(0x2C60, 0x2C80)}


def cut(font, wanted, features=("kern", "liga", "mark", "mkmk", "ccmp", "locl", "vert", "palt")):
    options = subset.Options(layout_features=list(features), hinting=False, name_IDs=[0, 1, 2, 3, 4, 5, 6, 13, 14], notdef_outline=True, legacy_kern=False)
    worker = subset.Subsetter(options)
    worker.populate(unicodes=wanted)
    worker.subset(font)
    return font


def save(font, name):
    table = font["name"]
    for record in list(table.names):
        if record.nameID in (1, 2, 3, 4, 6, 16, 17, 18, 25):
            table.removeNames(record.nameID)
    for number, text in ((1, name), (2, "Regular"), (3, f"{name} 1"), (4, name), (6, name)):
        table.setName(text, number, 3, 1, 0x409)
    font["head"].created = font["head"].modified = 3_700_000_000   # a fixed date, so that each build writes the same bytes
    font.recalcTimestamp = False
    font.save(OUT / f"{name}.ttf")
    print(f"{name:12}{len(font.getGlyphOrder()):7} glyphs{(OUT / (name + '.ttf')).stat().st_size / 1e6:7.1f} MB")


def text_font():
    """Makes the font for Latin texts. Its digits are as high as capital letters, since scores and times appear beside each
    other.
    """
    font = TTFont(FROM / "truetype/vollkorn/Vollkorn-Medium.ttf")
    lining = {}
    layout = font["GSUB"].table
    for feature in layout.FeatureList.FeatureRecord:
        if feature.FeatureTag == "lnum":
            for index in feature.Feature.LookupListIndex:
                for part in layout.LookupList.Lookup[index].SubTable:
                    lining |= getattr(getattr(part, "ExtSubTable", part), "mapping", {})
    for table in font["cmap"].tables:
        for code in range(0x30, 0x3A):
            if code in table.cmap:
                table.cmap[code] = lining.get(table.cmap[code], table.cmap[code])
    save(cut(font, WEST), "Mokuhan")


def embolden(font, strength, names=None):
    """Makes some or all letters bolder. `strength` is the additional thickness of their strokes, in font units."""
    for name in names or font.getGlyphOrder():
        glyph = font["glyf"][name]
        if glyph.numberOfContours <= 0:
            continue
        points, start = [complex(x, y) for x, y in glyph.coordinates], 0
        for end in glyph.endPtsOfContours:
            corners = [point for i, point in enumerate(points[start:end + 1]) if point != points[start:end + 1][i - 1]]
            moved = {}
            for before, point, after in zip(corners[-1:] + corners, corners, corners[1:] + corners[:1]):
                come, go = (point - before) / abs(point - before), (after - point) / abs(after - point)
                # Outlines run clockwise, so the outside is on their left. Sharp corners must not become spikes.
                moved[point] = point + (come + go) * 1j * strength / 2 / max(1 + (come * go.conjugate()).real, 0.5)
            for i in range(start, end + 1):
                place = moved.get(points[i], points[i])
                glyph.coordinates[i] = (round(place.real), round(place.imag))
            start = end + 1
        glyph.recalcBounds(font["glyf"])


def japanese_text_font():
    font = cut(TTFont(FROM / "truetype/klee/KleeOne-SemiBold.ttf"), (JAPANESE | EAST) - WEST | SHARED | {0x20})
    # Makes it as bold as the Chinese font, which is based on the same design.
    embolden(font, 15)
    save(font, "MokuhanKana")


def chinese_text_font():
    font = TTFont(FROM / "truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf")
    save(cut(font, (JAPANESE | CHINESE | EAST) - WEST | SHARED | {0x20}), "MokuhanKanji")


def brush_font():
    """Makes the brush font for titles. Its Latin letters come from one font, kana and common kanji from another."""
    latin = TTFont(FROM / "opentype/kaushanscript/KaushanScript-Regular.otf")
    shapes, drawn = latin.getGlyphSet(), {}
    for name in latin.getGlyphOrder():
        pen = TTGlyphPen(None)
        shapes[name].draw(Cu2QuPen(pen, 1.0, reverse_direction=True))
        drawn[name] = pen.glyph()
    glyf = latin["glyf"] = newTable("glyf")
    glyf.glyphOrder, glyf.glyphs = latin.getGlyphOrder(), drawn
    latin["loca"] = newTable("loca")
    for name, glyph in drawn.items():
        glyph.recalcBounds(glyf)
        latin["hmtx"][name] = (latin["hmtx"][name][0], getattr(glyph, "xMin", 0))
    del latin["CFF "]
    most = latin["maxp"]
    most.tableVersion = 0x00010000
    for field in ("maxZones", "maxTwilightPoints", "maxStorage", "maxFunctionDefs", "maxInstructionDefs", "maxStackElements",
                  "maxSizeOfInstructions", "maxComponentElements", "maxPoints", "maxContours", "maxCompositePoints", "maxCompositeContours", "maxComponentDepth"):
        setattr(most, field, 1 if field == "maxZones" else 0)
    latin.sfntVersion = "\0\1\0\0"
    latin["post"].formatType = 3
    cut(latin, LATIN, ("kern", "liga"))

    kanji = TTFont(FROM / "truetype/kouzan-mouhitsu/kouzan-mouhitsu-gyosho.ttf")
    for font in (latin, kanji):
        for table in ("GSUB", "GDEF", "VORG", "vhea", "vmtx", "kern", "gasp", "mort", "DSIG", "FFTM"):
            if table in font:
                del font[table]
    cut(kanji, COMMON_KANJI - WEST, ())
    # The characters of the second font are small, with wide gaps. Enlarge them until they look as strong as the Latin
    # letters, and reduce the gaps.
    size = latin["head"].unitsPerEm
    scale_upem(kanji, round(size * 1.2))
    kanji["head"].unitsPerEm = size
    # Its kana have very thin strokes, and would be hard to see beside kanji.
    letters = kanji.getBestCmap()
    embolden(kanji, 34, sorted({letters[code] for code in range(0x3041, 0x3100) if code in letters}))
    for name, (wide, left) in kanji["hmtx"].metrics.items():
        kanji["hmtx"][name] = (round(wide * 0.84), left - round(wide * 0.08))
    with tempfile.TemporaryDirectory() as folder:
        parts = [f"{folder}/latin.ttf", f"{folder}/kanji.ttf"]
        latin.save(parts[0])
        kanji.save(parts[1])
        merged = Merger().merge(parts)
    save(merged, "Sumi")


def licences():
    text = (PAPERS / "fonts-vollkorn/copyright").read_text()
    start = text.index(" -----------------------------------------------------------\n SIL OPEN FONT")
    end = text.index("OTHER DEALINGS IN THE FONT SOFTWARE.", start) + len("OTHER DEALINGS IN THE FONT SOFTWARE.")
    ofl = re.sub(r"(?m)^ (\.$)?", "", text[start:end])
    (OUT / "LICENSE.txt").write_text(f"""The fonts in this folder are changed versions of free ones: cut to fewer characters, and renamed.

Mokuhan.ttf comes from Vollkorn. Copyright 2018 The Vollkorn Project Authors.
MokuhanKana.ttf comes from Klee One. Copyright 2020 The Klee Project Authors.
MokuhanKanji.ttf comes from LXGW WenKai. Copyright 2021-2023 LXGW, with Reserved Font Names "LXGW" and "霞鹜"; copyright 2020 The Klee Project Authors.
Sumi.ttf comes from Kaushan Script (Latin letters). Copyright (c) 2011 Pablo Impallari and Igino Marini, with Reserved Font Name Kaushan Script;
and from Kouzan Mouhitsu Gyosho (kana and kanji) by Kouzan Aoyagi, who gave it to the public domain.

All are licensed under the SIL Open Font License, Version 1.1:

{ofl}
""")


if __name__ == "__main__":
    text_font()
    japanese_text_font()
    chinese_text_font()
    brush_font()
    licences()
