"""The tracks of a season: what trophies bring, to the player and to each of his heroes."""

from heroes import BOOKS, HEROES
from income import earned
from recipe import by_level, table

# Trophies at which each stage opens, and those that pay within it. The last stage pays every 250.
STAGES = {
    0: [100, 200],
    300: [450, 600, 800],
    1000: [1100, 1250, 1400, 1600],
    1800: [1950, 2100, 2300, 2500],
    2700: [2950, 3200, 3450],
    3700: [3900, 4100, 4300, 4550],
    4800: range(5000, 10001, 250),
}
HEADER = {"type": 1, "coin": 0, "wood": 0, "credits": 0, "award_item": []}
# What the nodes of a stage pay, in their order and then again. The first stages are worth a little more, to begin with.
AWARDS = {
    1: [("credits", 10), (56104, 5)],
    2: [("coin", 20000), ("wood", 20000), ("box_key_purple", 20)],
    3: [("coin", 50000), ("credits", 20), ("wood", 50000), ("box_key_gold", 20)],
    4: [("coin", 80000), (140003, 10), ("wood", 80000), ("credits", 40)],
    5: [("box_key_purple", 50), ("coin", earned(3, 7)), ("credits", 60)],
    6: [("wood", earned(3, 8)), (140006, 10), ("box_key_gold", 50), ("credits", 80)],
    7: [("coin", earned(3, 10)), ("box_key_purple", 60), (140009, 10), ("wood", earned(3, 10)), ("credits", 100),
        (59951, 2), ("coin", earned(4, 11)), ("box_key_gold", 60), (140010, 10), ("wood", earned(4, 11)),
        ("credits", 120), (59952, 2), ("coin", earned(5, 12)), ("box_key_purple", 100), (140011, 10),
        ("wood", earned(5, 12)), ("credits", 150), (59951, 5), ("box_key_gold", 100), ("credits", 200), (59952, 5)],
}


def node(thing, count):
    own = thing in ("coin", "wood", "credits")
    return HEADER | {"type": 0, "award_item": [] if own else [(thing, count)]} | ({thing: count} if own else {})


def track(stages, header, award):
    """`award`: of a stage and the place in it, both from 1."""
    rows = []
    for stage, (opens, pays) in enumerate(stages.items(), 1):
        rows.append({"trophy_min": opens, "stage_index": stage} | header(stage))
        rows += [{"trophy_min": trophies, "stage_index": stage} | award(stage, place)
                 for place, trophies in enumerate(pays, 1)]
    return by_level(rows)


table("seasonAward", track(STAGES, lambda stage: HEADER, lambda stage, place: node(*AWARDS[stage][place - 1])))

HERO_STAGES = {
    0: [20, 70, 130, 200],
    300: [400, 500, 600, 700],
    850: [1000, 1150, 1300, 1450],
    1650: [1850, 2050, 2250, 2450],
    2700: [2950, 3200, 3450, 3700],
}
SHOWN = [hero for hero, is_ in HEROES.items() if is_["emblem"]]


def hero_award(hero, stage, place):
    """His own emblems, the books that he reads, and something for the city; the first stage is the same for all."""
    if stage == 1:
        return [[("coin", 2000), ("wood", 2000), ("credits", 3), ("coin", 3000)][place - 1]]
    first, second = BOOKS[HEROES[hero]["rank"]]
    return [[("coin", earned(2, 2 * stage + 1)), (first, 5 * stage), (second, 5 * stage),
             (HEROES[hero]["emblem"], 1 + stage)][place - 1]]


table("seasonAwardHero", track(
    HERO_STAGES,
    lambda stage: {"type": 1, "head_bg": [f"{part}{stage - 1}" for part in ("badge", "frame", "statue")]
                   if stage > 1 else []} |
                  {str(hero): [] for hero in SHOWN},
    lambda stage, place: {"type": 0, "head_bg": []} |
                         {str(hero): hero_award(hero, stage, place) for hero in SHOWN}))
