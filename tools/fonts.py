"""Makes the fonts in data/fonts; see the README there. By hand, never in a build."""

import json
import sys
from pathlib import Path

from fontTools import merge, subset
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTCollection, TTFont

ROOT = Path(__file__).parent.parent
FONTS = ROOT / "data/fonts"
UPRIGHT = ["VORG", "vhea", "vmtx"]  # for columns of text
NOTO = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"

# file: family, weight, package, parts of the character set
JOINED = {
    "display.ttf": ("Quorvale Display", 400, "lilita-one", ["latin", "latin-ext"]),
    "text.ttf": ("Quorvale Text", 500, "baloo-2", ["latin", "latin-ext", "vietnamese"]),
    "text_bold.ttf": ("Quorvale Text", 700, "baloo-2", ["latin", "latin-ext", "vietnamese"]),
    "arabic.ttf": ("Quorvale Arabic", 500, "baloo-bhaijaan-2", ["arabic"]),
    "arabic_bold.ttf": ("Quorvale Arabic", 700, "baloo-bhaijaan-2", ["arabic"]),
}


def rename(font, family, weight):
    """Cut fonts may not keep the names that their makers reserved. Copyright and licence stay."""
    style = {400: "Regular", 500: "Medium", 700: "Bold"}[weight]
    names = font["name"]
    names.names = [entry for entry in names.names if entry.nameID in (0, 13, 14)]
    full = f"{family} {style}"
    for name_id, text in {1: family, 2: style, 3: full, 4: full, 6: full.replace(" ", "")}.items():
        names.setName(text, name_id, 3, 1, 0x409)
    font["OS/2"].usWeightClass = weight


def draw_box(font):
    """Stands for a character that no font has; the packages leave it out."""
    pen = TTGlyphPen(None)
    for left, low, right, high in ((60, 0, 500, 640), (440, 60, 120, 580)):  # the hole runs the other way round
        pen.moveTo((left, low))
        for corner in ((left, high), (right, high), (right, low)):
            pen.lineTo(corner)
        pen.closePath()
    font["glyf"][".notdef"] = pen.glyph()
    font["hmtx"][".notdef"] = (560, 60)


def join(folder):
    """The packages hold one file for each part of the character set."""
    for file, (family, weight, package, parts) in JOINED.items():
        files = []
        for part in parts:
            font = TTFont(folder / f"{package}-{part}-{weight}-normal.woff")
            font.flavor = None
            files.append(FONTS / f"{part}.part")
            font.save(files[-1])
        font = merge.Merger().merge([str(part) for part in files]) if len(files) > 1 else TTFont(files[0])
        rename(font, family, weight)
        draw_box(font)
        if package != "lilita-one":
            font["head"].unitsPerEm = 900  # or its letters would look smaller than the others of their size
        font.save(FONTS / file)
        for part in files:
            part.unlink()


def in_charset(charset, rows):
    """All characters of a two-byte character set whose first byte is in `rows`."""
    pairs = (bytes([row, cell]) for row in rows for cell in range(0x40, 0xFF))
    return {character for pair in pairs for character in pair.decode(charset, "ignore")}


def cut_chinese():
    """Two faces that share their glyphs: one with the forms of the mainland, one with those of Taiwan."""
    texts = (json.loads(file.read_text()) for file in (ROOT / "data/texts").glob("*/*.json"))
    wanted = {character for text in texts for character in "".join(text.values())}
    wanted |= in_charset("gb2312", range(0xA1, 0xF8)) | in_charset("big5", range(0xA1, 0xC7))
    wanted = {ord(character) for character in wanted if character >= "\u2000" or character in "·×÷"}

    faces = [TTFont(NOTO, fontNumber=index) for index in (2, 3)]
    glyphs = {face.getBestCmap()[code] for face in faces for code in wanted if code in face.getBestCmap()}
    together = TTCollection()
    for face, family in zip(faces, ("Quorvale Chinese", "Quorvale Taiwanese")):
        cutter = subset.Subsetter(subset.Options(layout_features=[], notdef_outline=True, drop_tables=UPRIGHT))
        cutter.populate(glyphs=glyphs)
        cutter.subset(face)
        rename(face, family, 700)
        together.fonts.append(face)
    together.save(FONTS / "chinese.ttc", shareTables=True)


if len(sys.argv) > 1:
    join(Path(sys.argv[1]))
cut_chinese()
