"""The buildings of the three nations: what each costs and what it gives."""

from building_texts import NAMES, TEXTS
from limits import BUILDING_COUNTS, BUILDING_LEVELS
from recipe import NATIONS, growth, line, neat, neat_time, table
from soldiers import KINDS

# What upgrades cost in coins or wood, seconds and experience while the main city is at levels 1 to 12; the last ones
# lead on from there. A building asks for a share of them, so all can be retuned here. Each grows by a smaller share
# than the one before. The first minute lets the tutor show how to hurry.
PRICE = [150, 900, 4500, 18000, 54000, 120000, 210000, 330000, 480000, 640000, 820000, 1020000, 1250000]
SECONDS = [60, 600, 3600, 11000, 24000, 43000, 68000, 102000, 145000, 195000, 250000, 310000, 370000]
EXP = [12, 60, 200, 380, 560, 740, 920, 1100, 1290, 1480, 1680, 1890, 2100]
# The resource camps have their own.
CAMP_PRICE = [100, 250, 800, 1350, 4000, 7100, 16000, 31000, 67000, 111000, 190000, 300000, 450000, 650000, 800000]
CAMP_SECONDS = [5, 60, 300, 600, 2400, 7200, 18000, 28800, 36000, 43200, 57600, 86400, 140400, 194400, 259200]
CAMP_EXP = [7, 26, 58, 82, 163, 283, 447, 566, 632, 693, 800, 980, 1249, 1470, 1697]

# Each nation is better at something.
BETTER = {("human", "buildHP"): 1.15, ("human", "proinjury"): 1.2, ("elf", "proWood"): 1.1, ("orc", "proGold"): 1.1}


def ages(id):
    """For each level of a building the level of the main city that opens it, from 0. Those that open together share the
    way to the next one; a new building catches up from below."""
    opened = next(main for main, count in enumerate(BUILDING_COUNTS.get(id, [1])) if count)
    levels = BUILDING_LEVELS[id]
    mains = [max(opened, next(main for main, cap in enumerate(levels) if cap >= level))
             for level in range(1, levels[-1] + 1)]
    return [main + (i - mains.index(main)) / mains.count(main) if main > opened
            else max(0, main + 1 - mains.count(main) + i) for i, main in enumerate(mains)]


def at(curve, age):
    main, way = int(age), age % 1
    return curve[main] * (curve[min(main + 1, len(curve) - 1)] / curve[main]) ** way


def upgrades(ages, coin=0, wood=0, time=1.0, exp=1.0):
    """What each level costs: a share of what is usual at that time."""
    return {"upgradePrice": [neat(at(PRICE, age) * coin) for age in ages],
            "upgradeWood": [neat(at(PRICE, age) * wood) for age in ages],
            "buildCd": [neat_time(at(SECONDS, age) * time) for age in ages],
            "buildExp": [neat(at(EXP, age) * exp) for age in ages]}


def steps(first, last, id):
    return growth(first, last, BUILDING_LEVELS[id][-1])


def opens(things, levels):
    """One more at each level; what is left comes with the last."""
    return [[thing] for thing in things[:levels - 1]] + [things[levels - 1:]]


def building(kind, tiles, menu, page="", **more):
    """`page` of the store, if it is sold. The rest are columns; `growth` tells what it costs and gives, either at
    every level or at each. What differs by nation is a function of it."""
    return {"buildtype": kind, "numTileX": tiles, "numTileY": tiles, "menu": menu, "showType": page,
            "cd": int(page != "")} | more


def camp(job, makes, **cost):
    return building("collect", 4, [32, 35, 36, 2, 11], "build", job=job, growth={
        "upgradePrice": [0] * 15, "upgradeWood": [0] * 15, **cost, "buildCd": CAMP_SECONDS, "buildExp": CAMP_EXP,
        "cityDef": [115] * 15, makes: growth(600, 24000, 15), "capacity": growth(2400, 240000, 15)})


def store(job, holds, **cost):
    return building("storage", 4, [32, 2], "build", job=job, growth={
        "upgradePrice": [0] * 13, "upgradeWood": [0] * 13, **cost, "buildCd": growth(60, 190000, 13, neat_time),
        "buildExp": growth(10, 1300, 13), "cityDef": [150] * 13, holds: growth(6000, 5000000, 13)})


def tower(id, kinds, hp, **cost):
    levels = BUILDING_LEVELS[id][-1]
    return building("troops", 3, [32, 2, 42], "mt", remould=20000, growth={
        **upgrades(ages(id), **cost), "cityDef": steps(200, 3200, id), "buildHP": steps(hp, hp * 12, id),
        "dispatchSoldier": lambda nation: [[(KINDS[kind][0][nation], level) for kind in kinds]
                                           for level in range(1, levels + 1)],
        "dispatchFirst": [3] * levels, "dispatchCD": line(14, 7, levels), "dispatchDuration": line(60, 120, levels)})


BATTLE_ITEMS = [56002, 56213, 56004, 56003, 56006, 56211, 56104, 56110, 56202, 56112, 56105, 56201, 56212]
SOLDIERS, EMBLEMS = ([[kind[i][nation] for kind in KINDS.values()] for nation in range(3)] for i in range(2))
FREE = {"upgradePrice": 0, "upgradeWood": 0, "buildCd": 0, "buildExp": 0}


def news(nation):
    """For each level of the main city the buildings that it opens."""
    return [[id + 100 * nation for id, counts in BUILDING_COUNTS.items()
             if id < 10031 and id != 10013 and counts[main] and not (main and counts[main - 1])] for main in range(12)]


BUILDINGS = {  # by the id in the first nation
    10001: building("build", 3, [32], "build", growth={
        "upgradePrice": 5000, "upgradeWood": 0, "buildCd": 10, "buildExp": 11, "person": 100}),
    10002: camp("wood", "proWood", upgradePrice=CAMP_PRICE),
    10003: camp("coin", "proGold", upgradeWood=CAMP_PRICE),
    10004: building("soldier", 4, [32, 2, 7], "army", soldiers=SOLDIERS.__getitem__, growth={
        **upgrades(ages(10004), wood=1.2), "cityDef": steps(150, 1500, 10004),
        "soldierUnlock": lambda nation: opens(SOLDIERS[nation], 11)}),
    10005: building("hero", 4, [32, 57], "army", growth={
        "upgradePrice": 5000, "upgradeWood": 0, "buildCd": 600, "buildExp": 100, "cityDef": 300}),
    10009: building("city", 6, [32, 2, 3], growth={
        **{cost: [0] + levels for cost, levels in upgrades(range(11), coin=3, time=1.6, exp=4).items()},
        "cityDef": growth(1000, 25000, 12), "person": line(100, 650, 12),
        "goldLimit": growth(10000, 10000000, 12), "woodLimit": growth(10000, 10000000, 12),
        "heroLevel": [1, 3, 6, 10, 14, 18, 22, 26, 30, 35, 40, 45], "be_stolen": line(10, 120, 12),
        "stolen_soldiers": line(10, 100, 12), "yield_key": line(5, 16, 12), "open_yield": line(4, 60, 12),
        "lockbuild": news}),
    10012: building("lvUp", 4, [32, 2, 37], "army", grade=SOLDIERS.__getitem__, growth={
        **upgrades(ages(10012), coin=1.5, time=1.2), "cityDef": steps(150, 1500, 10012)}),
    10017: store("coin", "goldLimit", upgradeWood=growth(100, 600000, 13)),
    10018: store("wood", "woodLimit", upgradePrice=growth(100, 600000, 13)),
    10019: building("make", 4, [32, 2, 39], "army", job="battleItem", items=BATTLE_ITEMS, growth={
        **upgrades(ages(10019), wood=1), "cityDef": [200] * 10, "productItems": opens(BATTLE_ITEMS, 10)}),
    10020: building("make", 4, [32, 2, 38], "army", job="soldierItem", items=EMBLEMS.__getitem__, growth={
        **upgrades(ages(10020), coin=1), "cityDef": [200] * 11,
        "productItems": lambda nation: opens(EMBLEMS[nation], 11)}),
    10021: building("cure", 4, [32, 2, 41], "mt", growth={
        **upgrades(ages(10021), wood=0.8), "cityDef": [200] * 10, "proinjury": line(30, 150, 10)}),
    10022: tower(10022, ("guard", "spear"), 3000, coin=0.8),
    10023: tower(10023, ("archer", "blade"), 3500, wood=0.8),
    10024: tower(10024, ("rider", "beast"), 4000, coin=0.9),
    10025: tower(10025, ("mage", "flyer"), 4500, wood=0.9),
    10026: building("mt", 2, [32], "mt", defArmy=1, growth={
        "upgradePrice": 120000, "upgradeWood": 0, "buildCd": 28800, "buildExp": 700, "cityDef": 400, "attAdd": 15}),
    10027: building("mt", 2, [32], "mt", defArmy=1, growth={
        "upgradePrice": 0, "upgradeWood": 250000, "buildCd": 57600, "buildExp": 1000, "cityDef": 400, "hpAdd": 150}),
    10028: building("equipStrengthen", 4, [32], growth=FREE),
    10030: building("sociaty", 5, [32, 2, 44], growth={
        **upgrades([1] + ages(10030)[1:], coin=1), "cityDef": steps(300, 3000, 10030), "reinforce": line(20, 200, 10),
        "help_time": line(60, 600, 10), "help_frequency": line(5, 20, 10),
        "state_team_1": [2, 2, 2, 3, 3, 3, 4, 4, 4, 4], "state_team_2": [2, 2, 2, 3, 3, 3, 4, 4, 4, 4]}),
}

CAGES = [11001, 11002, 11003]  # by nation; every city has four from the start
CAGE = building("occuWorld", 4, [32, 14, 15], growth=FREE)

# Of no nation: tiles, coins, wood, diamonds.
DECORATIONS = {
    10013: (2, 0, 200, 0),
    10801: (1, 0, 500, 0), 10802: (1, 800, 0, 0), 10804: (1, 300, 0, 0), 10805: (2, 0, 1500, 0), 10806: (1, 0, 1000, 0),
    10809: (2, 0, 6000, 0), 10812: (3, 8000, 0, 0), 10815: (2, 20000, 0, 0), 10818: (2, 0, 0, 30),
    10821: (2, 0, 15000, 0), 10824: (1, 40000, 0, 0), 10827: (2, 0, 2500, 0), 10830: (3, 0, 0, 100),
    10833: (2, 120000, 0, 0), 10836: (2, 3000, 0, 0), 10839: (3, 0, 250000, 0), 10842: (3, 0, 0, 200),
    10844: (1, 0, 1200, 0), 10848: (4, 0, 0, 400), 10854: (1, 0, 0, 0), 10856: (1, 0, 0, 0), 10857: (4, 0, 0, 0),
    10858: (2, 0, 0, 0),
}
LAND = {  # stands on the map without being built
    12000: building("land", 6, [10], frames_type=1, growth=FREE),
    12001: building("box", 3, [54], frames_type=2,
                    growth=FREE | {"upgradePrice": 300, "buildCd": 300}),
    **{id: building("landBox", 3, [59], frames_type=1, growth=FREE) for id in range(12003, 12011)},
}


def decoration(id, tiles, coins, wood, credits):
    wall, given = id == 10013, not (coins or wood or credits)  # some come only as rewards
    return building("dec", tiles, [32, 1], "dec", credits=credits, frames_type=int(not wall), growth=FREE | {
        "upgradePrice": coins, "upgradeWood": wood, "buildExp": int(wall),  # the tutorial waits for a wall's experience
        "cityDef": 60 if wall else 10 * tiles}) | {"cd": 2 if given else 1}


def row(me, id, own, nation=None):
    """The building `me` of a nation, or of none; `id` is that in the first nation."""
    info = [f"build_{id}_info", f"shop_{id}_info"]
    if id not in TEXTS:
        info = ["build_wall_info" if id == 10013 else "build_dec_info" if id in DECORATIONS else "build_found_info"] * 2

    def of(value, key=None):
        value = value(nation) if callable(value) else value
        better = BETTER.get((NATIONS[nation], key)) if nation is not None else None
        return [neat(entry * better) for entry in value] if better else value

    return {"faction": "" if nation is None else NATIONS[nation], "name": f"b{me if me in NAMES else id}",
            "desc": info[0], "shopdesc": info[1], "tag": 800 + id,
            "canUpgrade": int(isinstance(own["growth"]["upgradePrice"], list)),
            **{key: of(value) for key, value in own.items() if key != "growth"},
            "growth": {key: of(value, key) for key, value in own["growth"].items()}}


SHARED = LAND | {id: decoration(id, *is_) for id, is_ in DECORATIONS.items()}
ROWS = {id + 100 * nation: row(id + 100 * nation, id, own, nation)
        for id, own in BUILDINGS.items() for nation in range(3)}
ROWS |= {me: row(me, CAGES[0], CAGE, nation) for nation, me in enumerate(CAGES)}
ROWS |= {id: row(id, id, own) for id, own in SHARED.items()}
table("build", dict(sorted(ROWS.items())))
