"""The task board of a new player's first five days: it shows him around."""

from recipe import by_level, table, texts

# Where a task's button leads.
CAGES, HALL, STORE, CHESTS, ALTAR, ACADEMY, SEASON, CITY, GUILD, CHAT, APPLY, TOWN, GOALS, FRIENDS, BOUNTIES, CURE, SMITHY = (
    *range(1, 17), 18)
PURPLE, GOLD = "box_key_purple", "box_key_gold"

INFOS = {  # what is counted, of which kind, where it leads, text
    "logon": ("logon", "", 0, ("Days you have logged in: %s", "累计登录%s天。", "累計登入%s天。", "أيام تسجيل الدخول: %s")),
    "level": ("level", "", 0, ("Reach player level %s.", "玩家等级达到%s级。", "玩家等級達到%s級。", "ابلغ مستوى اللاعب %s.")),
    "goldbox": ("openbox", "59951", CHESTS, ("Open golden chests: %s", "打开金宝箱：%s个", "打開金寶箱：%s個",
                                             "افتح صناديق ذهبية: %s")),
    "purplebox": ("openbox", "59952", CHESTS, ("Open purple chests: %s", "打开紫宝箱：%s个", "打開紫寶箱：%s個",
                                               "افتح صناديق بنفسجية: %s")),
    "altar": ("build", "10005", STORE, ("Build hero altars: %s", "建造英雄祭坛：%s座", "建造英雄祭壇：%s座", "ابنِ نصب أبطال: %s")),
    "academy": ("build", "10012", STORE, ("Build academies: %s", "建造军事学院：%s座", "建造軍事學院：%s座", "ابنِ أكاديميات: %s")),
    "infirmary": ("build", "10021", STORE, ("Build infirmaries: %s", "建造医馆：%s座", "建造醫館：%s座", "ابنِ مشافي: %s")),
    "tower": ("build", "10022", STORE, ("Build guard towers: %s", "建造哨塔：%s座", "建造哨塔：%s座", "ابنِ أبراج حراسة: %s")),
    "wall": ("build", "10013", STORE, ("Build pieces of wall: %s", "建造城墙：%s段", "建造城牆：%s段", "ابنِ قطع سور: %s")),
    "hero": ("hero", "", ALTAR, ("Summon heroes: %s", "召唤英雄：%s名", "召喚英雄：%s名", "استدعِ أبطالًا بعدد: %s")),
    "heroup": ("heroup", "", ALTAR, ("Raise a hero to level %s.", "将一名英雄提升至%s级。", "將一名英雄提升至%s級。",
                                     "ارفع بطلًا إلى المستوى %s.")),
    "soldierup": ("soldierup", "", ACADEMY, ("Raise soldiers to level %s.", "将士兵提升至%s级。", "將士兵提升至%s級。",
                                             "ارفع جنودًا إلى المستوى %s.")),
    "mine": ("buildup", "10003", CITY, ("Bring a gold mine to level %s.", "将一座金矿提升至%s级。", "將一座金礦提升至%s級。",
                                        "ارفع منجم ذهب إلى المستوى %s.")),
    "camp": ("buildup", "10002", CITY, ("Bring a lumber camp to level %s.", "将一座伐木场提升至%s级。", "將一座伐木場提升至%s級。",
                                        "ارفع معسكر حطابين إلى المستوى %s.")),
    "barracks": ("buildup", "10004", CITY, ("Bring the barracks to level %s.", "将兵营提升至%s级。", "將兵營提升至%s級。",
                                            "ارفع الثكنة إلى المستوى %s.")),
    "city": ("city", "", CITY, ("Bring the main city to level %s.", "主城达到%s级。", "主城達到%s級。",
                                "ارفع المدينة الرئيسية إلى المستوى %s.")),
    "land": ("exland", "", CITY, ("Own %s plots of land.", "拥有%s块土地。", "擁有%s塊土地。", "امتلك قطع أرض بعدد: %s")),
    "trained": ("trained", "", CITY, ("Train %s soldiers.", "训练%s名士兵。", "訓練%s名士兵。", "درّب جنودًا بعدد: %s")),
    "stage": ("trainstage", "", HALL, ("Win battle %s of the training hall.", "通过训练场第%s关。", "通過訓練場第%s關。",
                                       "اربح المعركة %s في قاعة التدريب.")),
    "star": ("trainstar", "", HALL, ("Earn %s stars in the training hall.", "在训练场获得%s颗星。", "在訓練場獲得%s顆星。",
                                     "اجمع نجومًا في قاعة التدريب: %s")),
    "occupy": ("occupy", "", CAGES, ("Capture %s slaves.", "俘虏%s名奴隶。", "俘虜%s名奴隸。", "أسر عبيدًا بعدد: %s")),
    "cagebox": ("openbox", "59948", CAGES, ("Open slave chests: %s", "打开奴隶宝箱：%s个", "打開奴隸寶箱：%s個",
                                            "افتح صناديق العبيد: %s")),
    "friend": ("friend", "", FRIENDS, ("Have %s friends.", "拥有%s位好友。", "擁有%s位好友。", "ليكن لديك أصدقاء بعدد: %s")),
    "chat": ("chat", "", CHAT, ("Say something in the chat: %s times", "在聊天中发言%s次。", "在聊天中發言%s次。",
                                "تحدث في الدردشة. المرات: %s")),
    "trophy": ("trophy", "", SEASON, ("Collect %s trophies.", "获得%s个奖杯。", "獲得%s個獎盃。", "اجمع كؤوسًا بعدد: %s")),
    "guild": ("join_sociaty", "", APPLY, ("Become a member of a guild.", "成为公会的一员。", "成為公會的一員。", "كن عضوًا في نقابة.")),
    "hall": ("buildup", "10030", GUILD, ("Bring the guild hall to level %s.", "将公会大厅提升至%s级。", "將公會大廳提升至%s級。",
                                         "ارفع قاعة النقابة إلى المستوى %s.")),
    "donate": ("donate", "", GUILD, ("Donate to guild research %s times.", "为公会科技捐献%s次。", "為公會科技捐獻%s次。",
                                     "مرات التبرع لأبحاث النقابة: %s")),
    "help": ("sociatyhelp", "", GUILD, ("Help guild members %s times.", "帮助公会成员%s次。", "幫助公會成員%s次。",
                                        "مرات مساعدة أعضاء النقابة: %s")),
    "emblem": ("makesoldier", "", SMITHY, ("Make %s emblems.", "制作%s个徽章。", "製作%s個徽章。", "اصنع شعارات بعدد: %s")),
    "goals": ("achievement", "", GOALS, ("Claim %s achievements.", "领取%s个成就奖励。", "領取%s個成就獎勵。",
                                         "استلم إنجازات بعدد: %s")),
    "town": ("trial", "", TOWN, ("Win %s battles in the hero town.", "在英雄镇中赢得%s场战斗。", "在英雄鎮中贏得%s場戰鬥。",
                                 "الانتصارات المطلوبة في بلدة الأبطال: %s")),
    "bounty": ("bounty", "", BOUNTIES, ("Finish %s bounties.", "完成%s个悬赏任务。", "完成%s個懸賞任務。", "أنهِ مكافآت بعدد: %s")),
    "cure": ("cure", "", CURE, ("Heal %s soldiers.", "治疗%s名士兵。", "治療%s名士兵。", "عالج جنودًا بعدد: %s")),
}

# For each day its pages: the title, and tasks (text, how often, awards, least level of the main city, task before). Two
# guides look for tasks 8 and 9, 11 to 13, 41 and 60 by their number.
DAYS = [
    [(("Welcome", "欢迎礼", "歡迎禮", "مرحبًا بك"), [
        ("logon", 1, [(130004, 8), (PURPLE, 10)]), ("logon", 2, [("credits", 20), (PURPLE, 20)]),
        ("logon", 3, [(130005, 8), (PURPLE, 30)]), ("logon", 4, [("credits", 20), (PURPLE, 40)]),
        ("logon", 5, [(130006, 8), (PURPLE, 50)]), ("logon", 6, [(130008, 8), (PURPLE, 50)])]),
     (("First hero", "首位英雄", "首位英雄", "البطل الأول"), [
         ("city", 3, [("coin", 5000), ("wood", 5000)]), ("goldbox", 1, [("coin", 5000), (GOLD, 20)]),
         ("altar", 1, [("coin", 5000), (58000, 10)], 3), ("hero", 1, [("credits", 20), (59239, 5)], 3, 9)]),
     (("Better soldiers", "强兵之路", "強兵之路", "جنود أفضل"), [
         ("academy", 1, [("wood", 5000), (PURPLE, 100)], 3), ("purplebox", 1, [("coin", 5000), (140001, 10)]),
         ("soldierup", 2, [("wood", 5000), (140002, 10)], 3, 11), ("soldierup", 4, [("credits", 20), (140001, 10)], 3, 13)]),
     (("Full stores", "仓廪充实", "倉廩充實", "مخازن ممتلئة"), [
         ("mine", 3, [("wood", 3000)]), ("camp", 3, [("coin", 3000)]), ("mine", 5, [("wood", 8000), (50004, 1)])])],
    [(("Training hall", "训练场", "訓練場", "قاعة التدريب"), [
        ("stage", 5, [("coin", 8000), (50106, 3)]), ("stage", 10, [("coin", 12000), (50106, 5)]),
        ("star", 25, [("credits", 20), (59951, 1)])]),
     (("Slave cages", "奴隶牢笼", "奴隸牢籠", "أقفاص العبيد"), [
         ("occupy", 2, [("coin", 8000), (GOLD, 10)]), ("occupy", 5, [("coin", 12000), (GOLD, 20)]),
         ("cagebox", 1, [("credits", 10), (GOLD, 20)])]),
     (("New friends", "新朋友", "新朋友", "أصدقاء جدد"), [
         ("chat", 1, [("credits", 10)]), ("friend", 3, [("coin", 8000), (50110, 1)]),
         ("friend", 8, [("coin", 12000), (50110, 2)])]),
     (("Strong walls", "坚固城防", "堅固城防", "أسوار قوية"), [
         ("wall", 10, [("wood", 8000)]), ("tower", 1, [("coin", 8000), (140001, 10)])])],
    [(("Great army", "壮大军队", "壯大軍隊", "جيش عظيم"), [
        ("trained", 100, [("wood", 15000), (50000, 1)]), ("trained", 300, [("wood", 25000), (50000, 2)]),
        ("barracks", 4, [("credits", 20), (140003, 10)])]),
     (("Heroes", "英雄", "英雄", "الأبطال"), [
         ("heroup", 3, [("coin", 15000), (59239, 5)], 3, 10), ("hero", 2, [("credits", 30), (58000, 20)], 3, 10),
         ("heroup", 6, [("coin", 25000), (59240, 5)], 3, 33)]),
     (("Season", "赛季", "賽季", "الموسم"), [
         ("trophy", 100, [("coin", 15000), (GOLD, 20)]), ("trophy", 300, [("credits", 30), (GOLD, 30)])]),
     (("Own land", "自有土地", "自有土地", "أرض خاصة"), [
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
     (("Far ahead", "更进一步", "更進一步", "إلى الأمام"), [
         ("town", 3, [("coin", 40000), (58000, 20)]), ("bounty", 3, [("coin", 40000), (50003, 1)]),
         ("goals", 20, [("credits", 50), (PURPLE, 100)])]),
     (("Army of the realm", "王国之师", "王國之師", "جيش المملكة"), [
         ("trained", 600, [("wood", 40000), (50000, 2)]), ("soldierup", 6, [("wood", 40000), (140004, 10)], 3),
         ("occupy", 15, [("coin", 40000), (GOLD, 50)])]),
     (("Good care", "精心照料", "精心照料", "رعاية جيدة"), [
         ("infirmary", 1, [("wood", 30000), (56002, 5)], 4), ("cure", 30, [("credits", 30), (56002, 5)], 4, 60)])],
]

keys = {kind: f"newbie_drill_info_{1000 + i}" for i, kind in enumerate(INFOS)}
words = {keys[kind]: text for kind, (_, _, _, text) in INFOS.items()}
tasks = []
for day, pages in enumerate(DAYS, 1):
    for page, (title, some) in enumerate(pages, 1):
        key = f"newbie_drill_name_{999 + page + 4 * (day - 1)}"
        words[key] = title
        for kind, times, awards, *needs in some:
            action, factor, leave, _ = INFOS[kind]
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
    "newbie_drill_1000": ("Finished: ", "已完成：", "已完成：", "المنجز: "),
    "newbie_drill_1001": ("New tasks in %s", "%s后开启新任务", "%s後開啟新任務", "مهام جديدة بعد %s"),
    "newbie_drill_1002": ("Your first days", "新手训练营", "新手訓練營", "أيامك الأولى"),
    "newbie_drill_1003": ("This day has not come yet.", "这一天还没到。", "這一天還沒到。", "لم يحن هذا اليوم بعد."),
    "newbie_drill_1004": ("Day %s", "第%s天", "第%s天", "اليوم %s"),
    "newbie_drill_1005": ("Needs main city level %s", "需主城%s级", "需主城%s級", "يلزم مدينة رئيسية بمستوى %s"),
    "newbie_drill_1006": ("Claim the task before first.", "请先领取前一个任务。", "請先領取前一個任務。", "استلم المهمة السابقة أولًا."),
})
