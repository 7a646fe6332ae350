"""The task board of a new player's first five days: it shows him around."""

from goal_texts import GOALS as TEXTS
from recipe import by_level, table, texts

# Where a task's button leads.
CAGES, HALL, STORE, CHESTS, ALTAR, ACADEMY, SEASON, CITY, GUILD, CHAT, APPLY, TOWN, GROWTH, FRIENDS, BOUNTIES, CURE, ACHIEVEMENTS, SMITHY = (
    range(1, 19))
PURPLE, GOLD = "box_key_purple", "box_key_gold"

INFOS = {  # what is counted, of which kind, where it leads
    "logon": ("logon", "", 0),
    "level": ("level", "", HALL),
    "goldbox": ("openbox", "59951", CHESTS),
    "purplebox": ("openbox", "59952", CHESTS),
    "altar": ("build", "10005", STORE),
    "academy": ("build", "10012", STORE),
    "infirmary": ("build", "10021", STORE),
    "tower": ("build", "10022", STORE),
    "wall": ("build", "10013", STORE),
    "hero": ("hero", "", ALTAR),
    "heroup": ("heroup", "", ALTAR),
    "soldierup": ("soldierup", "", ACADEMY),
    "mine": ("buildup", "10003", CITY),
    "camp": ("buildup", "10002", CITY),
    "barracks": ("buildup", "10004", CITY),
    "city": ("city", "", CITY),
    "land": ("exland", "", CITY),
    "trained": ("trained", "", CITY),
    "stage": ("trainstage", "", HALL),
    "star": ("trainstar", "", HALL),
    "occupy": ("occupy", "", CAGES),
    "cagebox": ("openbox", "59948", CAGES),
    "friend": ("friends", "", FRIENDS),
    "chat": ("chat", "", CHAT),
    "trophy": ("trophy", "", SEASON),
    "guild": ("join_sociaty", "", APPLY),
    "hall": ("buildup", "10030", GUILD),
    "donate": ("donate", "", GUILD),
    "help": ("sociatyhelp", "", GUILD),
    "emblem": ("makesoldier", "", SMITHY),
    "goals": ("achievement", "", ACHIEVEMENTS),
    "town": ("trial", "", TOWN),
    "bounty": ("bounty", "", BOUNTIES),
    "cure": ("cure", "", CURE),
}

# For each day its pages: the title, and tasks (text, how often, awards, least level of the main city, task before). Two
# guides look for tasks 8 and 9, 11 to 13, 41 and 60 by their number.
DAYS = [
    [(("Welcome", "欢迎礼", "歡迎禮", "مرحبًا بك"), [
        ("logon", 1, [(130004, 8), (PURPLE, 10)]), ("logon", 2, [("credits", 20), (PURPLE, 20)]),
        ("logon", 3, [(130005, 8), (PURPLE, 30)]), ("logon", 4, [("credits", 20), (PURPLE, 40)]),
        ("logon", 5, [(130006, 8), (PURPLE, 50)]), ("logon", 6, [(130008, 8), (PURPLE, 50)])]),
     (("First Hero", "首位英雄", "首位英雄", "البطل الأول"), [
         ("city", 3, [("coin", 5000), ("wood", 5000)]), ("goldbox", 1, [("coin", 5000), (GOLD, 20)]),
         ("altar", 1, [("coin", 5000), (58000, 10)], 3), ("hero", 1, [("credits", 20), (59239, 5)], 3, 9)]),
     (("Better Soldiers", "强兵之路", "強兵之路", "جنود أفضل"), [
         ("academy", 1, [("wood", 5000), (PURPLE, 100)], 3), ("purplebox", 1, [("coin", 5000), (140001, 10)]),
         ("soldierup", 2, [("wood", 5000), (140002, 10)], 3, 11), ("soldierup", 4, [("credits", 20), (140001, 10)], 3, 13)]),
     (("Full Stores", "仓廪充实", "倉廩充實", "مخازن ممتلئة"), [
         ("mine", 3, [("wood", 3000)]), ("camp", 3, [("coin", 3000)]), ("mine", 5, [("wood", 8000), (50004, 1)])])],
    [(("Training Hall", "训练场", "訓練場", "قاعة التدريب"), [
        ("stage", 5, [("coin", 8000), (50106, 3)]), ("stage", 10, [("coin", 12000), (50106, 5)]),
        ("star", 25, [("credits", 20), (59951, 1)])]),
     (("Cages", "牢笼", "牢籠", "أقفاص العبيد"), [
         ("occupy", 2, [("coin", 8000), (GOLD, 10)]), ("occupy", 5, [("coin", 12000), (GOLD, 20)]),
         ("cagebox", 1, [("credits", 10), (GOLD, 20)])]),
     (("New Friends", "新朋友", "新朋友", "أصدقاء جدد"), [
         ("chat", 1, [("credits", 10)]), ("friend", 3, [("coin", 8000), (50110, 1)]),
         ("friend", 8, [("coin", 12000), (50110, 2)])]),
     (("Strong Walls", "坚固城防", "堅固城防", "أسوار قوية"), [
         ("wall", 10, [("wood", 8000)]), ("tower", 1, [("coin", 8000), (140001, 10)])])],
    [(("Great Army", "壮大军队", "壯大軍隊", "جيش عظيم"), [
        ("trained", 100, [("wood", 15000), (50000, 1)]), ("trained", 300, [("wood", 25000), (50000, 2)]),
        ("barracks", 4, [("credits", 20), (140003, 10)])]),
     (("Heroes", "英雄", "英雄", "الأبطال"), [
         ("heroup", 3, [("coin", 15000), (59239, 5)], 3, 10), ("hero", 2, [("credits", 30), (58000, 20)], 3, 10),
         ("heroup", 6, [("coin", 25000), (59240, 5)], 3, 33)]),
     (("Season", "赛季", "賽季", "الموسم"), [
         ("trophy", 100, [("coin", 15000), (GOLD, 20)]), ("trophy", 300, [("credits", 30), (GOLD, 30)])]),
     (("More Land", "开疆拓土", "開疆拓土", "مزيد من الأرض"), [
         ("land", 5, [("wood", 15000), (50004, 1)]), ("land", 9, [("wood", 25000), (50004, 2)])])],
    [(("Guild", "公会", "公會", "النقابة"), [
        ("guild", 1, [("credits", 50), (GOLD, 20)]), ("hall", 1, [("coin", 20000), (GOLD, 20)]),
        ("donate", 3, [("wood", 20000), (GOLD, 20)]), ("help", 5, [("coin", 20000), (50110, 2)])]),
     (("Emblems", "徽章", "徽章", "الشعارات"), [
         ("emblem", 3, [("coin", 20000), (50002, 1)], 3), ("emblem", 10, [("coin", 30000), (50002, 2)], 3, 43),
         ("soldierup", 5, [("wood", 30000), (140003, 10)], 3)]),
     (("Capital", "都城", "都城", "العاصمة"), [
         ("city", 4, [("credits", 50), (50004, 2)]), ("level", 10, [("coin", 20000), (PURPLE, 50)]),
         ("wall", 20, [("wood", 20000)], 4)]),
     (("Chests", "宝箱", "寶箱", "الصناديق"), [
         ("goldbox", 5, [("credits", 20), (GOLD, 50)]), ("purplebox", 5, [("credits", 20), (PURPLE, 100)])])],
    [(("Masters", "大师", "大師", "الأساتذة"), [
        ("city", 5, [("credits", 100), (59952, 1)]), ("stage", 20, [("coin", 40000), (50106, 10)]),
        ("star", 60, [("credits", 30), (59951, 2)])]),
     (("Onwards", "更进一步", "更進一步", "إلى الأمام"), [
         ("town", 3, [("coin", 40000), (58000, 20)]), ("bounty", 3, [("coin", 40000), (50003, 1)]),
         ("goals", 20, [("credits", 50), (PURPLE, 100)])]),
     (("Army of the Realm", "王国之师", "王國之師", "جيش المملكة"), [
         ("trained", 600, [("wood", 40000), (50000, 2)]), ("soldierup", 6, [("wood", 40000), (140004, 10)], 3),
         ("occupy", 15, [("coin", 40000), (GOLD, 50)])]),
     (("In Good Hands", "精心照料", "精心照料", "رعاية جيدة"), [
         ("infirmary", 1, [("wood", 30000), (56002, 5)], 4), ("cure", 30, [("credits", 30), (56002, 5)], 4, 60)])],
]

keys = {kind: f"newbie_drill_info_{1000 + i}" for i, kind in enumerate(INFOS)}
words = {keys[kind]: TEXTS["logon days" if kind == "logon" else " ".join(filter(None, counted))]
         for kind, (*counted, _) in INFOS.items()}
tasks = []
for day, pages in enumerate(DAYS, 1):
    for page, (title, some) in enumerate(pages, 1):
        key = f"newbie_drill_name_{999 + page + 4 * (day - 1)}"
        words[key] = title
        for kind, times, awards, *needs in some:
            action, factor, leave = INFOS[kind]
            level, before = (needs + [0, 0])[:2]
            tasks.append({
                "day": day, "module_order": page, "module_name": key, "info": keys[kind], "action_num": times,
                "action_type": action, "action_factor": factor, "awards": awards, "main_city_level_limit": level,
                "task_unlock": before, "leave": leave, "rank": len(tasks) + 1, "count_type": 0, "is_check": 1, "teaching": 0})
table("trainingCamp", by_level(tasks))
table("trainingCampTask", by_level({"task_num": finished, "awards": [award]} for finished, award in [
    (5, (PURPLE, 10)), (12, (GOLD, 20)), (25, (PURPLE, 20)), (35, (PURPLE, 50)), (45, (GOLD, 50))]))

words |= {f"newbie_drill_day_{day}": (str(day), number, number, ordinal) for day, (number, ordinal) in enumerate(
    zip("一二三四五", ["الأول", "الثاني", "الثالث", "الرابع", "الخامس"]), 1)}
texts("camp", words | {
    "newbie_drill_1000": ("Completed: ", "已完成：", "已完成：", "المنجز: "),
    "newbie_drill_1001": ("New tasks in %s", "%s后开启新任务", "%s後開啟新任務", "مهام جديدة بعد %s"),
    "newbie_drill_1002": ("Your first days", "新手任务", "新手任務", "أيامك الأولى"),
    "newbie_drill_1003": ("This day is not unlocked yet.", "这一天还没到。", "這一天還沒到。", "لم يحن هذا اليوم بعد."),
    "newbie_drill_1004": ("Day %s", "第%s天", "第%s天", "اليوم %s"),
    "newbie_drill_1005": ("Needs main city level %s", "需主城%s级", "需主城%s級", "يتطلب المدينة الرئيسية بالمستوى %s"),
    "yindao_1015": ("The guild hall is being worked on.", "公会大厅正在施工。", "公會大廳正在施工。", "العمل جارٍ في قاعة النقابة."),
    "newbie_drill_1006": ("Claim the previous reward first.", "请先领取前一个任务。", "請先領取前一個任務。", "استلم المكافأة السابقة أولًا."),
    "newbie_drill_1007": ("Claim this reward first:\n%s", "请先领取这个任务的奖励：\n%s", "請先領取這個任務的獎勵：\n%s", "استلم أولًا مكافأة هذه المهمة:\n%s"),
})
