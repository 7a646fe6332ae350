"""Daily tasks, achievements and the weekly chest: always something to do next, worth some hours of the city's work."""

from goal_texts import GOALS
from income import earned
from recipe import NATIONS, by_level, growth, line, table, texts

words = {}


def goal(number, name, *counted):
    words[f"task_n_{number}"] = name
    words[f"task_i_{number}"] = GOALS[" ".join(filter(None, counted))]
    return {"name": f"task_n_{number}", "info": f"task_i_{number}"}


def awards(money=0, wood=0, credits=0, exp=0, item=()):
    return {"awardMoney": money, "awardWood": wood, "awardCredits": credits, "awardExp": exp,
            "awardItem": [item] if item else []}


# What is counted and of which kind; how often while the main city is at levels 1-2, 3-4 ... 11-12 (0: not yet); where
# the button leads; activity; hours of coins and of wood; diamonds; share of the experience of a day; name.
DAILY = [
    ("logon", "", [1] * 6, 0, 2, 0.3, 0, 5, 1, ("A New Day", "新的一天", "新的一天", "يوم جديد")),
    ("harvest_times", "wood", [5, 5, 8, 8, 10, 10], 6, 2, 0, 0.3, 0, 1, ("Timber!", "木材入库", "木材入庫", "إلى الحطب!")),
    ("harvest_times", "gold", [5, 5, 8, 8, 10, 10], 7, 2, 0.3, 0, 0, 1, ("Pocket Money", "零花钱", "零用錢", "مصروف الجيب")),
    ("trained", "", [20, 30, 50, 80, 100, 120], 2, 3, 0, 0.5, 0, 2, ("Fresh Recruits", "新兵报到", "新兵報到", "مجندون جدد")),
    ("friend", "", [2, 3, 3, 5, 5, 5], 3, 2, 0.2, 0.2, 0, 1, ("Just Dropping By", "串门", "串門子", "زيارة خاطفة")),
    ("occupy", "", [2, 2, 3, 3, 4, 4], 4, 3, 0.5, 0, 0, 2, ("Full Cages", "牢笼满员", "牢籠滿員", "أقفاص ممتلئة")),
    ("winrand", "", [3, 5, 5, 8, 8, 10], 5, 3, 0.5, 0, 0, 2, ("Practice Makes Perfect", "熟能生巧", "熟能生巧", "التمرين يصنع الإتقان")),
    ("openbox", "", [2, 2, 3, 3, 4, 5], 26, 2, 0, 0.3, 0, 1, ("What's Inside?", "里面是什么？", "裡面是什麼？", "ماذا يوجد هنا؟")),
    ("donate", "", [0, 2, 3, 3, 5, 5], 10, 3, 0, 0.5, 0, 2, ("For the Guild", "为了公会", "為了公會", "من أجل النقابة")),
    ("sociatyhelp", "", [0, 3, 5, 5, 8, 10], 10, 2, 0.3, 0, 0, 1, ("Many Hands", "人多力量大", "人多力量大", "يد واحدة لا تصفق")),
    ("makebattle", "", [0, 0, 2, 3, 4, 5], 22, 2, 0, 0.4, 0, 1, ("Something Is Brewing", "正在酝酿", "正在醞釀", "شيء ما يغلي")),
    ("bounty", "", [0, 0, 2, 2, 3, 3], 0, 3, 0.5, 0, 0, 2, ("Wanted", "悬赏通缉", "懸賞通緝", "مطلوب")),
    ("battle_share", "", [1] * 6, 0, 2, 0, 0, 5, 1, ("Did You See That?", "看到了吗？", "看到了嗎？", "هل رأيتم ذلك؟")),
    ("all", "", [1] * 6, 0, 3, 1, 1, 15, 3, ("A Perfect Day", "完美的一天", "完美的一天", "يوم مثالي")),
]
EXP = [40, 120, 300, 450, 600, 800]  # for one share

daily = {}
for place, (kind, factor, times, leave, score, coin, wood, credits, share, name) in enumerate(DAILY, 1):
    text = goal(11000 + place, name, kind, factor)
    for stage, often in enumerate(times):
        if often:
            main = 2 * stage + 2
            daily[11000 + 1000 * stage + place] = text | {
                "actionType": kind, "actionFactor": factor, "actionNum": often, "actionUpdate": 0,
                **awards(earned(coin, main), earned(wood, main), credits, EXP[stage] * share,
                         ("box_key_purple", 10) if kind == "all" else ()),
                "score": score, "leave": leave, "rank": place, "isHide": 0, "share": int(kind == "battle_share"),
                "faction": "", "city_level": [main - 1, main]}
table("task", dict(sorted(daily.items())))

table("taskWeeklyAwards", by_level({
    "need_score": 100, "coin": amount, "wood": amount, "credits": 0, "box_key_gold": 0, "box_key_purple": 30,
    "items": [(50110, 3), (59951, 1), (50106, 5)]} for amount in growth(10000, 150000, 12)))

NONE, TRAIN, FRIENDS, CAGES, HALL, WOOD, COIN, SOLDIERS, GUILD, HEROES, LAND, STUDY, WALLS = (
    0, 2, 8, 4, 5, 6, 7, 9, 10, 11, 12, 13, 14)
YARD, TREASURY, ACADEMY, INFIRMARY, CITY, SMITHY, MAGIC, TOWERS, MODES, CHESTS = 15, 16, 17, 18, 19, 21, 22, 23, 25, 26

CAPITAL = ("Capital", "都城", "都城", "العاصمة")
# Number, what is counted and of which kind, how often in each phase, where the button leads, the levels of the main city
# at which the first and the last phase come into reach, what each phase brings beside coins, and its name. In the order
# of the list.
ACHIEVEMENTS = [
    *((64 + nation, "city", NATIONS[nation], [2, 3, 5, 7, 9, 10, 11, 12], CITY, 2, 12, "box_key_gold", CAPITAL)
      for nation in range(3)),
    (82, "build", "10013", [1, 5, 10, 20, 40, 60, 90, 120], WALLS, 1, 12, "box_key_purple",
     ("Good Fences", "固若金汤", "固若金湯", "أسوار متينة")),
    (10, "level", "", [5, 10, 15, 20, 25, 30, 40, 50], HALL, 2, 12, "box_key_purple",
     ("Growing Up", "茁壮成长", "茁壯成長", "الصعود")),
    (79, "join_sociaty", "", [1], GUILD, 2, 2, "box_key_gold", ("Join a Guild", "加入公会", "加入公會", "انضم إلى نقابة")),
    (35, "trainstage", "", [5, 10, 20, 30, 40, 60, 80, 100], HALL, 2, 12, 50106,
     ("Star Pupil", "得意门生", "得意門生", "التلميذ النجيب")),
    (36, "trainstar", "", [15, 45, 90, 150, 210, 270, 300], HALL, 2, 12, 50106,
     ("Stargazer", "摘星人", "摘星人", "جامع النجوم")),
    (20, "trained", "", [50, 200, 1000, 3000, 10000, 30000, 100000], TRAIN, 1, 12, 140001,
     ("Drill Sergeant", "练兵有方", "練兵有方", "رقيب التدريب")),
    (21, "soldieropen", "", [3, 5, 7, 9, 11], SOLDIERS, 2, 10, 140004,
     ("All Sorts", "各有所长", "各有所長", "من كل لون")),
    (22, "soldierup", "", [3, 5, 8, 12, 16, 20, 25], STUDY, 3, 12, 140006,
     ("Old Hands", "百战老兵", "百戰老兵", "أصحاب الخبرة")),
    (30, "hero", "", [1, 2, 3, 4, 5, 6], HEROES, 3, 11, 58000,
     ("Round Table", "圆桌英雄", "圓桌英雄", "المائدة المستديرة")),
    (31, "heroup", "", [5, 10, 15, 20, 25, 30, 40, 45], HEROES, 4, 12, 58000,
     ("Living Legend", "活着的传说", "活著的傳說", "أسطورة حية")),
    (32, "skillup", "", [2, 3, 4, 5, 6, 8, 10], HEROES, 3, 12, 58012,
     ("Well Read", "博览群书", "博覽群書", "واسع الاطلاع")),
    (40, "harvest_times", "gold", [20, 100, 400, 1000, 3000, 8000], COIN, 1, 12, "box_key_purple",
     ("Golden Touch", "点石成金", "點石成金", "اللمسة الذهبية")),
    (41, "harvest_times", "wood", [20, 100, 400, 1000, 3000, 8000], WOOD, 1, 12, "box_key_purple",
     ("Lumberjack", "伐木能手", "伐木能手", "الحطّاب")),
    (42, "buildup", "10017", [3, 6, 8, 10, 11, 13], TREASURY, 2, 12, 50075,
     ("Safe and Sound", "万无一失", "萬無一失", "في الحفظ والصون")),
    (43, "buildup", "10018", [3, 6, 8, 10, 11, 13], YARD, 2, 12, 50076,
     ("Stacked High", "堆积如山", "堆積如山", "أكوام عالية")),
    (44, "buildup", "10012", [1, 3, 5, 7, 9, 11, 13], ACADEMY, 3, 12, 140007,
     ("Higher Learning", "学无止境", "學無止境", "العلم نور")),
    (45, "buildup", "10021", [1, 4, 6, 8, 10], INFIRMARY, 4, 10, 56002,
     ("Just a Scratch", "只是擦伤", "只是擦傷", "مجرد خدش")),
    (50, "exland", "", [2, 5, 11, 19, 27, 35, 43, 48], LAND, 2, 12, 50004,
     ("New Horizons", "新天地", "新天地", "آفاق جديدة")),
    (2, "occupy", "", [2, 10, 50, 150, 400, 1000], CAGES, 2, 12, "box_key_gold",
     ("Collector", "收藏家", "收藏家", "الجامع")),
    (1, "cage", "defend", [10, 50, 100, 200, 400], CAGES, 3, 10, "box_key_gold",
     ("Jailer", "牢头", "牢頭", "السجّان")),
    (93, "fight", "", [5, 25, 100, 300, 1000, 3000], CAGES, 2, 12, 59951,
     ("Warlord", "常胜将军", "常勝將軍", "أمير الحرب")),
    (94, "defend", "", [3, 15, 50, 150, 400, 1000], TOWERS, 2, 12, 50110,
     ("Not Today", "改日再来", "改天再來", "ليس اليوم")),
    (70, "friends", "", [2, 5, 10, 20, 40], FRIENDS, 1, 8, 50110,
     ("Well Met", "相见恨晚", "相見恨晚", "أهلًا بالصديق")),
    (80, "donate", "", [5, 30, 100, 300, 1000, 3000], GUILD, 3, 12, "box_key_gold",
     ("Patron", "慷慨解囊", "慷慨解囊", "الراعي")),
    (81, "sociatyhelp", "", [10, 50, 200, 1000, 3000, 8000], GUILD, 3, 12, 50110,
     ("Helping Hand", "助人为乐", "助人為樂", "يد العون")),
    (90, "makesoldier", "", [3, 20, 100, 300, 1000], SMITHY, 3, 12, 50002,
     ("Master Smith", "能工巧匠", "能工巧匠", "المعلم الحداد")),
    (91, "makebattle", "", [3, 20, 100, 300, 1000], MAGIC, 4, 12, 50001,
     ("Alchemist", "炼金术士", "煉金術士", "الخيميائي")),
    (92, "openbox", "", [5, 20, 60, 200, 600, 1500], CHESTS, 1, 12, "box_key_gold",
     ("Treasure Hunter", "寻宝猎人", "尋寶獵人", "صائد الكنوز")),
    (96, "bounty", "", [3, 20, 60, 150, 300, 600], MODES, 5, 12, 50106,
     ("Bounty Hunter", "赏金猎人", "賞金獵人", "صائد الجوائز")),
    (95, "trial", "", [8, 24, 72, 200, 500], MODES, 4, 12, 58013,
     ("Up and Up", "更上一层楼", "更上一層樓", "إلى الأعلى")),
]

# So many of the things beside the coins, in the first phase and for each further one.
COUNTS = {"box_key_gold": (10, 10), "box_key_purple": (20, 10), 50106: (3, 2), 140001: (10, 5), 140004: (5, 3), 140006: (5, 3),
          140007: (3, 2), 58000: (5, 5), 58012: (5, 5), 58013: (5, 5), 56002: (3, 2)}


def count(number, thing, phase):
    if number == 1:
        return 5 if phase < 3 else 10
    if thing == "box_key_gold" and 64 <= number <= 66 and phase == 1:
        return 100  # enough for the golden chest that its guide leads to
    first, more = COUNTS.get(thing, (1, 1))
    return first + more * phase


achievements = {}
for place, (number, kind, factor, phases, leave, first, last, thing, name) in enumerate(ACHIEVEMENTS):
    nation, factor = (factor, "") if factor in NATIONS else ("", factor)
    text = goal(10000 + number, name, kind, factor)
    for phase, (often, main) in enumerate(zip(phases, line(first, last, len(phases)))):
        achievements[(10001 if number == 1 else 20001 + 10 * number) + phase] = text | {
            "classify": number, "phase": phase + 1, "actionType": kind, "actionFactor": factor,
            "actionNum": often, "actionUpdate": 0, "count_type": 0,
            **awards(earned(1.5, main), 0, 5 + 5 * main, 60 * main, (thing, count(number, thing, phase))),
            "faction": nation, "isHide": 0, "share": 0, "leave": leave,
            "rank": 562 + phase if number == 1 else 10 * place + phase + 1,
            "statistics": int(phase == len(phases) - 1 and kind not in ("city", "join_sociaty", "level", "buildup"))}
table("achievement", dict(sorted(achievements.items())))

texts("goals", words)
