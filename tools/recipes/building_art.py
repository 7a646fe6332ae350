"""How the buildings look: pictures by level, floors, and what moves on them."""

from buildings import BUILDINGS, CAGES, DECORATIONS, LAND, ROWS
from limits import BUILDING_LEVELS
from recipe import NATIONS, table

STAGES = 5
# The picture at each level. Flames on a conquered main city know where they burn on pictures 1, 5 and 6.
INDEX = {10002: [1] * 4 + [5] * 11, 10009: [1] * 4 + [5] * 4 + [6] * 4, 10017: [1, 2, 3, 4] + [5] * 9,
         10018: [1, 2, 3, 4] + [5] * 9}
# A light that shows while the building works.
WORKING = {10004: "by", 10019: "zdj", 10020: "bhj"}
# What always moves on it, by nation. These figures are made to lie on the middle of the ground.
MOVING = {10001: ["work_cottage", None, "work_cottage"], 10003: ["work_mine"] * 3, 10028: ["work_forge"] * 3}
# What moves at places of its own: (figure, [x, y, z from the middle of the ground, in tiles, and z upward]). Where the
# figures differ by nation their names end in it. art/buildings/ has these places.
TOWER_TIPS = {1: [(1.3, -1.5, [3.05, 3.4, 2.85])],
              5: [(2.1, -2.1, [3.45, 3.85, 3.2]), (-2.1, 2.1, [3.45, 3.85, 3.2])],
              6: [(2.1, -2.1, [4.05, 4.45, 3.8]), (-2.1, 2.1, [4.05, 4.45, 3.8])]}
FLAGS = {10004: [(-1.55, 0.4, 2.05), (0.7, -1.5, 2.05)]}
BRAZIERS = [(1.48, -0.21, 0.85), (-0.21, 1.48, 0.85)]
DECORATED = {10812: ("work_ripple", [(0.2, 0.3, 0)]), 10830: ("work_ripple", [(0.45, 0.45, 0.25)])}
TILE = 122.8
ENDINGS = ["r", "jl", "s"]


def spot(tiles, x, y, z):
    """The place of a point on the picture, as the table wants it."""
    return round((tiles + x - y) * TILE / 4), round(((tiles - x - y) * TILE / 4 + z * 75.2) / 2)


def moving(id, nation, tiles):
    """The figures of a building and their places at each level."""
    people = NATIONS[nation]
    if id == 10001:
        return {"work_villager_" + people: [[(1.0, 1.15, 0)]]}
    if id == 10005:
        return {"work_fire": [BRAZIERS]}
    if id == 10009:
        return {"work_flag_" + people: [[(x, y, z[nation]) for x, y, z in TOWER_TIPS[index]] for index in INDEX[id]],
                "work_guard_" + people: [[(-1.15, 2.75, 0), (0.95, 2.75, 0)]]}
    if id == 10017:
        return {"work_glint": [[(0, 0, 1.1)]]}
    if id in FLAGS:  # only of the last stage
        index = INDEX.get(id) or [1 + STAGES * level // BUILDING_LEVELS[id][-1] for level in range(BUILDING_LEVELS[id][-1])]
        return {"work_flag_" + people: [FLAGS[id] if stage == STAGES else [] for stage in index]}
    return {}


def pictures(id, nation):
    number = f"build{nation}{id % 100:02}"
    if id == 10005:  # without a hero, then by the seasons of his
        heroes = [f"{NATIONS[nation]}_hero_{stage}" for stage in range(1, 6)]
        fronts = ["", *(f"{hero}_front" for hero in heroes)]
        return {"build_pic": [number, *heroes], "build_pic2": fronts}, [1, 2, 3, 4, 5, 6]
    if id == 10009:
        return {"build_pic": [f"{number}_{stage}" for stage in (1, 1, 1, 1, 5, 6)]}, INDEX[id]
    levels = BUILDING_LEVELS.get(id, [1])[-1]
    if levels == 1:
        return {"build_pic": f"{number}_1"}, 1
    params = {"build_pic": [f"{number}_{stage}" for stage in range(1, STAGES + 1)]}
    if id == 10017:  # coins show between the two
        params["build_pic2"] = [f"{picture}_front" for picture in params["build_pic"]]
    return params, INDEX.get(id) or [1 + STAGES * level // levels for level in range(levels)]


def looks(id, nation=None):
    if nation is None:
        params, index = {"build_pic": f"build{id % 1000:03}" if id in DECORATIONS else f"land_{id}"}, 1
    else:
        params, index = pictures(id, nation)
    tiles = ROWS[id + 100 * (nation or 0)]["numTileX"]
    row = {"floor_image": f"d_kb_{tiles}", "params": params, "growth": {"index": index}}
    if nation is not None:
        row["build_icon"] = f"build{nation}{id % 100:02}_icon"
    if id in WORKING:
        row["build_animation"] = f"anim_qv_{WORKING[id]}_{ENDINGS[nation]}"
    # Places count from the lower left of the ground; the game doubles them, and the scales.
    if id in MOVING and MOVING[id][nation]:
        row["anim_name"] = MOVING[id][nation]
        params |= {"pos": [[(round(tiles * TILE / 4), round(tiles * TILE / 8))]], "scale": [[0.5]]}
    if id == 10002:  # art/buildings/work.cpp knows these numbers
        row["anim_name"] = "human_famuchang_juzi"
        params |= {"pos": [[(53, 110)]] * 4 + [[(52, 119)]], "scale": [[0.6]] * 4 + [[0.7]]}
    figures = dict([DECORATED[id]] if id in DECORATED else []) if nation is None else moving(id, nation, tiles)
    for figure, levels in figures.items():
        second = "_2" if "anim_name" in row else ""
        row["anim_name" + second] = figure
        levels = [levels] if nation is None else levels
        params |= {"pos" + second[1:]: [[spot(tiles, *place) for place in places] for places in levels],
                   "scale" + second[1:]: [[0.65 if "flag" in figure else 0.5]]}
    return row


def cage(nation):
    """Bars are added before and behind the picture."""
    return {"floor_image": "d_kb_4", "anim_name": "work_birds",
            "params": {"build_pic": f"build{nation}29", "pos": [[spot(4, 2.1, 0.9, 0)]], "scale": [[0.4]]},
            "growth": {"index": 1}}


table("action_build", dict(sorted(({id + 100 * nation: looks(id, nation) for id in BUILDINGS for nation in range(3)} |
                                   {id: cage(nation) for nation, id in enumerate(CAGES)} |
                                   {id: looks(id) for id in LAND | DECORATIONS}).items())))
