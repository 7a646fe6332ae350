"""What recipes are written with. A recipe is a file of this folder that calls table() and texts() with values copied
or computed; `./check data --write` runs them all and writes what they gave into data/."""

import json
import math

LANGUAGES = ["en", "cn", "tw", "ar"]
NATIONS = ["human", "elf", "orc"]

written = {}  # file below data/: what it shall hold


def put(file, text):
    if file in written:
        raise SystemExit(f"{file} comes from two recipes")
    written[file] = text


def table(name, rows):
    """data/tables/NAME.json: a map from key to row, a row in each line."""
    lines = [f"  {json.dumps(str(key), ensure_ascii=False)}: " +
             json.dumps(row, ensure_ascii=False, separators=(",", ":")) for key, row in rows.items()]
    put(f"tables/{name}.json", "{\n" + ",\n".join(lines) + "\n}\n")


def texts(name, rows):
    """data/texts/LANG/NAME.json in each language, from {key: (English, simplified, traditional, Arabic)}."""
    for i, language in enumerate(LANGUAGES):
        some = {key: row[i] for key, row in rows.items()}
        put(f"texts/{language}/{name}.json", json.dumps(some, ensure_ascii=False, indent=2, sort_keys=True) + "\n")


def by_level(values, first=1):
    """Rows for the levels from `first` up."""
    return dict(enumerate(values, first))


def neat(value):
    """A price as a person would set it: two leading digits, the rest 0."""
    step = 10 ** max(0, len(str(int(value))) - 2)
    return int(value / step + 0.5) * step


def neat_time(seconds):
    """A time as a person would set it: 45 s, 7 min 30 s, 2 h 15 min, 1 d 4 h."""
    step = next(step for below, step in [(60, 5), (600, 30), (3600, 300), (21600, 900), (86400, 1800), (math.inf, 7200)]
                if seconds < below)
    return int(seconds / step + 0.5) * step


def line(first, last, levels):
    """Whole numbers that grow by the same amount at each level."""
    return [round(first + (last - first) * i / max(1, levels - 1)) for i in range(levels)]


def growth(first, last, levels, rounded=neat):
    """Neat numbers that grow by the same share at each level: for costs and times."""
    return [rounded(first * (last / first) ** (i / max(1, levels - 1))) for i in range(levels)]
