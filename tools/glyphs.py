"""python3 tools/glyphs.py ICONS_JSON NAME...: copies outlines of the glyph set into art/signs/glyphs.json, where one
more is needed. ICONS_JSON is a file of the npm package @iconify-json/game-icons. By hand, never in a build."""

import json
import re
import sys
from pathlib import Path

from fontTools.pens.recordingPen import RecordingPen
from fontTools.svgLib.path import parse_path

FILE = Path(__file__).parent.parent / "art/signs/glyphs.json"
ORDERS = {"moveTo": "M", "lineTo": "L", "curveTo": "C", "closePath": "Z", "endPath": ""}


def outline(body):
    """Lines and curves between whole numbers, in a square of 512."""
    pen = RecordingPen()
    for path in re.findall(r'\bd="([^"]+)"', body):
        parse_path(path, pen)
    words = []
    for order, points in pen.value:
        if order == "qCurveTo":
            (start, (middle, end)), order = (words[-2:], points), "curveTo"
            points = [[a + (b - a) * 2 / 3 for a, b in zip(side, middle)] for side in (map(int, start), end)] + [end]
        words += [ORDERS[order], *(str(round(number)) for point in points for number in point)]
    return " ".join(word for word in words if word)


glyphs = json.loads(FILE.read_text()) if FILE.is_file() else {}
bodies = json.loads(Path(sys.argv[1]).read_text())["icons"]
glyphs |= {name: outline(bodies[name]["body"]) for name in sys.argv[2:]}
FILE.write_text(json.dumps(dict(sorted(glyphs.items())), indent=0) + "\n")
