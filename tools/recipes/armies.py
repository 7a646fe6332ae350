"""Armies that no player commands: of the training hall, the trial tower, expeditions and the first battles."""

from recipe import neat, table, texts
from soldiers import KIND, KINDS, SIZE, SMALL

COLUMNS = 10


def grid(places, rear):
    """Rows that are all alike: (column, soldier, how many rows he needs). Behind the front only `rear` in the middle."""
    cells = [0] * 80
    for rank, (column, me, height) in enumerate(places):
        rows = rear if rank else 8
        for row in range(4 - rows // 2, 4 + rows // 2, height):
            cells[row * COLUMNS + column] = me
    return [cells]


# From the front (column 9) backwards, and the strength from which each joins.
ON_FOOT = {"giant": 30, "guard": 1, "blade": 22, "spear": 2, "archer": 5, "healer": 12, "mage": 16, "siege": 36}
ON_BEASTS = {"guard": 1, "spear": 2, "rider": 26, "flyer": 18, "archer": 5, "healer": 12, "beast": 34}
# Orcs have a drummer in place of a rider. With their healers behind him, no battle would end.
HORDE = {"giant": 30, "guard": 1, "blade": 22, "spear": 2, "flyer": 18, "archer": 5, "beast": 36}
# Five rivals (nation, lineup) come by turns, each time stronger than at their last.
RIVALS = [(1, ON_FOOT), (0, ON_BEASTS), (0, ON_FOOT), (2, HORDE), (1, ON_BEASTS)]
# Buildings that send soldiers out, and the strength from which each stands there.
TOWERS = {10022: 2.8, 10023: 18, 10024: 32, 10025: 46}


def army(number, strength, blood, rear=8):
    """`strength`: 1 for the first battle of a new player, 60 for the best."""
    nation, lineup = RIVALS[number % len(RIVALS)]
    places, levels, column = [], {}, COLUMNS
    for kind, needs in lineup.items():
        if strength < needs:
            continue
        me = KINDS[kind][0][nation]
        width, height = SIZE.get(kind, SMALL)[0]
        column -= width
        places.append((column, me, height))
        grown = min(1, (strength - needs) / (60 - needs))  # who joins late catches up
        levels[me] = 1 + int(grown * (KIND[kind]["levels"] - 1))
    towers = [(str(tower + nation * 100), min(16, 1 + int((strength - needs) / 3)), 0)
              for tower, needs in TOWERS.items() if strength >= needs]
    return {"level": min(50, 1 + int((strength - 1) * 0.8)), "city_blood": blood, "slevel": levels,
            "army": grid(places, rear)} | ({"buildingInfo": towers} if towers else {})


def beginners(number, blood, guards):
    """One rank: everybody meets somebody, but a rank of guards alone would cost a beginner half of his army."""
    guard, archer = (KINDS[kind][0][RIVALS[number][0]] for kind in ("guard", "archer"))
    cells = [0] * 80
    for row in range(8):
        cells[row * COLUMNS + 9] = guard if abs(row - 3.5) < guards / 2 else archer
    return {"level": 1, "city_blood": blood, "slevel": {guard: 1, archer: 1}, "army": [cells]}


# The training hall has 100 of them. The trial tower and the expeditions take theirs from ten rows of 24, each row a
# little stronger than the one before. A wall must last longer than the first blows, or those who get past the defenders
# have won before anybody falls.
WALLS = [neat(1500 * 1.031 ** i) for i in range(100)]
TRAINING = {81000: beginners(0, WALLS[0], guards=2), 81001: beginners(1, WALLS[1], guards=4)} | {
    81000 + i: army(i, 1 + i * 0.6, WALLS[i], rear=min(8, 2 * i - 4)) for i in range(2, 100)}
TOWER = {85000 + 100 * row + stage: army(row + stage, 6 + row * 2.5 + stage * 1.4, neat(1000 * 1.1 ** (stage + row)))
         for row in range(10) for stage in range(24)}
table("army", TRAINING | TOWER)


def guide(blood, levels, even, odd=()):
    """`even`, `odd`: what stands in these rows."""
    rows = [list(line) + [0] * (COLUMNS - len(line)) for line in (even, odd)]
    return {"city_blood": blood, "slevel": levels, "army": [(rows[0] + rows[1]) * 4]}


# The player's own nation defends, the guild's soldiers attack.
table("armyGuide", {
    0: guide(1000, {20004: 6, 20006: 7, 20009: 5, 20011: 5}, [20009, 0, 20006, 20006, 20004, 0, 20011, 0, 20009],
             [20009, 0, 20006, 20006, 0, 0, 0, 0, 20009]),
    1: guide(1000, {20102: 7, 20107: 5, 20108: 5, 20110: 6, 20111: 5},
             [20102, 20102, 20110, 0, 20111, 0, 20107, 0, 20108], [20102, 20102]),
    2: guide(1000, {20202: 7, 20205: 5, 20209: 5, 20210: 6}, [20202, 20202, 20210, 0, 20205, 0, 20209, 0, 20205],
             [20202, 20202]),
    4: guide(2000, {20317: 1}, [0, 0, 20317, 0, 20317, 0, 20317, 0, 20317]),
})

AREAS = [  # name, story, what to do there
    (("Misty Shore", "迷雾海岸", "迷霧海岸", "شاطئ الضباب"),
     ("Somebody lights fires there at night.", "夜里总有人在那里点火。", "夜裡總有人在那裡點火。",
      "أحدهم يشعل النيران هناك ليلًا.")),
    (("Old Mine", "废弃矿井", "廢棄礦井", "المنجم القديم"),
     ("The miners left. The knocking did not.", "矿工走了，敲击声还在。", "礦工走了，敲擊聲還在。",
      "رحل عمال المنجم وبقي الطرق.")),
    (("Amber Woods", "琥珀森林", "琥珀森林", "غابة الكهرمان"),
     ("The trees move when nobody looks.", "没人看的时候，树会动。", "沒人看的時候，樹會動。",
      "الأشجار تتحرك حين لا ينظر أحد.")),
    (("Red Canyon", "赤红峡谷", "赤紅峽谷", "الوادي الأحمر"),
     ("Every echo there answers back.", "那里的回声会顶嘴。", "那裡的回聲會頂嘴。", "كل صدى هناك يردّ عليك.")),
    (("Frozen Pass", "冰封隘口", "冰封隘口", "ممر الصقيع"),
     ("Take a second coat. And a third.", "带上第二件大衣，还有第三件。", "帶上第二件大衣，還有第三件。",
      "خذ معطفًا ثانيًا، وثالثًا.")),
]
table("expedition", {i + 1: {
    "etype": "1", "earea": i, "army_begin": 85000 + 200 * i, "army_end": 85023 + 200 * i, "hero_count": 3,
    "credits_num": 15, "credits_rate": 10, "donation_soldiers": [], "awards": [(50068, 1), (50076, 1), ("equip", 1)],
    "ename": str(1979 + i), "edesc": 1984 + i, "etarget": "expedition_target", "eicon": f"expedition_la_0{i}.png",
    "eiconname": f"expedition_la_name_0{i}.png", "enameevent": f"expedition_event_0{i}.png",
    "espacename": f"expedition_space_0{i}.png"} for i in range(len(AREAS))})
texts("armies", {str(first + i): area[which] for which, first in enumerate((1979, 1984)) for i,
                 area in enumerate(AREAS)} | {
    "expedition_target": ("Win all 24 battles of the area.", "赢得该区域的全部24场战斗。", "贏得該區域的全部24場戰鬥。",
                          "اربح معارك المنطقة الـ24 كلها."),
})
