"""Daily tasks, achievements and the weekly chest: always something to do next, worth some hours of the city's work."""

from income import earned
from recipe import NATIONS, by_level, growth, line, table, texts

words = {}


def goal(number, name, info):
    words[f"task_n_{number}"] = name
    words[f"task_i_{number}"] = info
    return {"name": f"task_n_{number}", "info": f"task_i_{number}"}


def awards(money=0, wood=0, credits=0, exp=0, item=()):
    return {"awardMoney": money, "awardWood": wood, "awardCredits": credits, "awardExp": exp,
            "awardItem": [item] if item else []}


# What is counted and of which kind; how often while the main city is at levels 1-2, 3-4 ... 11-12 (0: not yet); where
# the button leads; activity; hours of coins and of wood; diamonds; share of the experience of a day; name and text.
DAILY = [
    ("logon", "", [1] * 6, 0, 2, 0.3, 0, 5, 1, ("A new day", "新的一天", "新的一天", "يوم جديد"),
     ("Log in today.", "今日登录。", "今日登入。", "سجّل الدخول اليوم.")),
    ("harvest_times", "wood", [5, 5, 8, 8, 10, 10], 6, 2, 0, 0.3, 0, 1, ("Timber!", "木材入库", "木材入庫", "إلى الحطب!"),
     ("Collect wood %s times.", "收取木材%s次。", "收取木材%s次。", "مرات جمع الخشب: %s")),
    ("harvest_times", "gold", [5, 5, 8, 8, 10, 10], 7, 2, 0.3, 0, 0, 1, ("Pocket money", "零花钱", "零花錢", "مصروف الجيب"),
     ("Collect coins %s times.", "收取金币%s次。", "收取金幣%s次。", "مرات جمع العملات: %s")),
    ("trained", "", [20, 30, 50, 80, 100, 120], 2, 3, 0, 0.5, 0, 2, ("Fresh recruits", "新兵报到", "新兵報到", "مجندون جدد"),
     ("Train %s soldiers.", "训练%s名士兵。", "訓練%s名士兵。", "درّب جنودًا بعدد: %s")),
    ("friend", "", [2, 3, 3, 5, 5, 5], 3, 2, 0.2, 0.2, 0, 1, ("Just dropping by", "串门", "串門", "زيارة خاطفة"),
     ("Visit %s friends.", "拜访%s位好友。", "拜訪%s位好友。", "زر أصدقاء بعدد: %s")),
    ("occupy", "", [2, 2, 3, 3, 4, 4], 4, 3, 0.5, 0, 0, 2, ("Full cages", "牢笼满员", "牢籠滿員", "أقفاص ممتلئة"),
     ("Capture %s slaves.", "俘虏%s名奴隶。", "俘虜%s名奴隸。", "أسر عبيدًا بعدد: %s")),
    ("winrand", "", [3, 5, 5, 8, 8, 10], 5, 3, 0.5, 0, 0, 2, ("Practice makes perfect", "熟能生巧", "熟能生巧", "التمرين يصنع الإتقان"),
     ("Win %s battles in the training hall.", "在训练场中赢得%s场战斗。", "在訓練場中贏得%s場戰鬥。",
      "الانتصارات المطلوبة في قاعة التدريب: %s")),
    ("openbox", "", [2, 2, 3, 3, 4, 5], 20, 2, 0, 0.3, 0, 1, ("What is in there?", "里面是什么？", "裡面是什麼？", "ماذا يوجد هنا؟"),
     ("Open %s chests.", "打开%s个宝箱。", "打開%s個寶箱。", "افتح صناديق بعدد: %s")),
    ("donate", "", [0, 2, 3, 3, 5, 5], 10, 3, 0, 0.5, 0, 2, ("For the guild", "为了公会", "為了公會", "من أجل النقابة"),
     ("Donate to guild research %s times.", "为公会科技捐献%s次。", "為公會科技捐獻%s次。", "مرات التبرع لأبحاث النقابة: %s")),
    ("sociatyhelp", "", [0, 3, 5, 5, 8, 10], 10, 2, 0.3, 0, 0, 1, ("Many hands", "人多力量大", "人多力量大", "يد واحدة لا تصفق"),
     ("Help guild members %s times.", "帮助公会成员%s次。", "幫助公會成員%s次。", "مرات مساعدة أعضاء النقابة: %s")),
    ("makebattle", "", [0, 0, 2, 3, 4, 5], 22, 2, 0, 0.4, 0, 1, ("Something is brewing", "正在熬制", "正在熬製", "شيء ما يغلي"),
     ("Make %s potions or scrolls.", "制作%s个药水或卷轴。", "製作%s個藥水或卷軸。", "اصنع جرعات أو لفائف بعدد: %s")),
    ("bounty", "", [0, 0, 2, 2, 3, 3], 0, 3, 0.5, 0, 0, 2, ("Wanted", "悬赏通缉", "懸賞通緝", "مطلوب"),
     ("Finish %s bounties.", "完成%s个悬赏任务。", "完成%s個懸賞任務。", "أنهِ مكافآت بعدد: %s")),
    ("battle_share", "", [1] * 6, 0, 2, 0, 0, 5, 1, ("Did you see that?", "看到了吗？", "看到了嗎？", "هل رأيتم ذلك؟"),
     ("Share a battle with others.", "分享一场战斗。", "分享一場戰鬥。", "شارك معركة مع الآخرين.")),
    ("all", "", [1] * 6, 0, 3, 1, 1, 15, 3, ("A perfect day", "完美的一天", "完美的一天", "يوم كامل"),
     ("Finish all other tasks of the day.", "完成当日其他所有任务。", "完成當日其他所有任務。", "أنهِ جميع مهام اليوم الأخرى.")),
]
EXP = [40, 120, 300, 450, 600, 800]  # for one share

daily = {}
for place, (kind, factor, times, leave, score, coin, wood, credits, share, name, info) in enumerate(DAILY, 1):
    text = goal(11000 + place, name, info)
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
YARD, TREASURY, ACADEMY, INFIRMARY, CITY, SHOP, SMITHY, MAGIC, TOWERS = 15, 16, 17, 18, 19, 20, 21, 22, 23

CAPITAL = ("Capital", "都城", "都城", "العاصمة")
CAPITAL_INFO = ("Bring the main city to level %s.", "主城达到%s级。", "主城達到%s級。", "ارفع المدينة الرئيسية إلى المستوى %s.")
# Number, what is counted and of which kind, how often in each phase, where the button leads, the levels of the main city
# at which the first and the last phase come into reach, what each phase brings beside coins, name and text. In the order
# of the list.
ACHIEVEMENTS = [
    *((64 + nation, "city", NATIONS[nation], [2, 3, 5, 7, 9, 10, 11, 12], CITY, 2, 12, "box_key_gold", CAPITAL, CAPITAL_INFO)
      for nation in range(3)),
    (82, "buildnum", "10013", [5, 10, 20, 40, 60, 90, 120], WALLS, 1, 12, "box_key_purple",
     ("Good fences", "固若金汤", "固若金湯", "أسوار متينة"), ("Build %s pieces of wall.", "建造%s段城墙。", "建造%s段城牆。",
                                                           "ابنِ قطع سور بعدد: %s")),
    (10, "level", "", [5, 10, 15, 20, 25, 30, 40, 50], NONE, 2, 12, "box_key_purple",
     ("Growing up", "茁壮成长", "茁壯成長", "الصعود"), ("Reach player level %s.", "玩家等级达到%s级。", "玩家等級達到%s級。",
                                                    "ابلغ مستوى اللاعب %s.")),
    (79, "join_sociaty", "", [1], GUILD, 2, 2, "box_key_gold", ("Join a guild", "加入公会", "加入公會", "انضم إلى نقابة"),
     ("Become a member of a guild.", "成为公会的一员。", "成為公會的一員。", "كن عضوًا في نقابة.")),
    (35, "trainstage", "", [5, 10, 20, 30, 40, 60, 80, 100], HALL, 2, 12, 50106,
     ("Star pupil", "得意门生", "得意門生", "التلميذ النجيب"), ("Win battle %s of the training hall.", "通过训练场第%s关。", "通過訓練場第%s關。",
                                                           "اربح المعركة %s في قاعة التدريب.")),
    (36, "trainstar", "", [15, 45, 90, 150, 210, 270, 300], HALL, 2, 12, 50106,
     ("Stargazer", "摘星人", "摘星人", "جامع النجوم"), ("Earn %s stars in the training hall.", "在训练场获得%s颗星。", "在訓練場獲得%s顆星。",
                                                     "اجمع نجومًا في قاعة التدريب: %s")),
    (20, "trained", "", [50, 200, 1000, 3000, 10000, 30000, 100000], TRAIN, 1, 12, 140001,
     ("Drill sergeant", "练兵有方", "練兵有方", "رقيب التدريب"), ("Train %s soldiers.", "训练%s名士兵。", "訓練%s名士兵。",
                                                              "درّب جنودًا بعدد: %s")),
    (21, "soldieropen", "", [3, 5, 7, 9, 11], SOLDIERS, 2, 10, 140004,
     ("All sorts", "各有所长", "各有所長", "من كل لون"), ("Unlock %s kinds of soldiers.", "解锁%s种士兵。", "解鎖%s種士兵。",
                                                     "افتح أنواعًا من الجنود: %s")),
    (22, "soldierup", "", [3, 5, 8, 12, 16, 20, 25], STUDY, 3, 12, 140006,
     ("Old hands", "百战老兵", "百戰老兵", "أصحاب الخبرة"), ("Raise soldiers to level %s.", "将士兵提升至%s级。", "將士兵提升至%s級。",
                                                         "ارفع جنودًا إلى المستوى %s.")),
    (30, "hero", "", [1, 2, 3, 4, 5, 6], HEROES, 3, 11, 58000,
     ("Round table", "圆桌英雄", "圓桌英雄", "المائدة المستديرة"), ("Summon heroes: %s", "召唤英雄：%s名", "召喚英雄：%s名",
                                                                  "استدعِ أبطالًا بعدد: %s")),
    (31, "heroup", "", [5, 10, 15, 20, 25, 30, 40, 45], HEROES, 4, 12, 58000,
     ("Living legend", "活着的传说", "活著的傳說", "أسطورة حية"), ("Raise a hero to level %s.", "将一名英雄提升至%s级。", "將一名英雄提升至%s級。",
                                                               "ارفع بطلًا إلى المستوى %s.")),
    (32, "skillup", "", [2, 3, 4, 5, 6, 8, 10], HEROES, 3, 12, 58012,
     ("Well read", "博览群书", "博覽群書", "واسع الاطلاع"), ("Raise a hero's skill to level %s.", "将一个英雄技能提升至%s级。",
                                                          "將一個英雄技能提升至%s級。", "ارفع مهارة بطل إلى المستوى %s.")),
    (40, "harvest_times", "gold", [20, 100, 400, 1000, 3000, 8000], COIN, 1, 12, "box_key_purple",
     ("Golden touch", "点石成金", "點石成金", "اللمسة الذهبية"), ("Collect coins %s times.", "收取金币%s次。", "收取金幣%s次。",
                                                             "مرات جمع العملات: %s")),
    (41, "harvest_times", "wood", [20, 100, 400, 1000, 3000, 8000], WOOD, 1, 12, "box_key_purple",
     ("Lumberjack", "伐木能手", "伐木能手", "الحطّاب"), ("Collect wood %s times.", "收取木材%s次。", "收取木材%s次。",
                                                      "مرات جمع الخشب: %s")),
    (42, "buildup", "10017", [3, 6, 8, 10, 11, 13], TREASURY, 2, 12, 50075,
     ("Safe and sound", "万无一失", "萬無一失", "في الحفظ والصون"), ("Bring a treasury to level %s.", "将一座金库提升至%s级。",
                                                                "將一座金庫提升至%s級。", "ارفع خزينة إلى المستوى %s.")),
    (43, "buildup", "10018", [3, 6, 8, 10, 11, 13], YARD, 2, 12, 50076,
     ("Stacked high", "堆积如山", "堆積如山", "أكوام عالية"), ("Bring a lumber yard to level %s.", "将一座木料仓库提升至%s级。",
                                                           "將一座木料倉庫提升至%s級。", "ارفع مستودع خشب إلى المستوى %s.")),
    (44, "buildup", "10012", [1, 3, 5, 7, 9, 11, 13], ACADEMY, 3, 12, 140007,
     ("Higher learning", "学无止境", "學無止境", "العلم نور"), ("Bring the academy to level %s.", "将军事学院提升至%s级。",
                                                           "將軍事學院提升至%s級。", "ارفع الأكاديمية إلى المستوى %s.")),
    (45, "buildup", "10021", [1, 4, 6, 8, 10], INFIRMARY, 4, 10, 56002,
     ("Just a scratch", "只是擦伤", "只是擦傷", "مجرد خدش"), ("Bring an infirmary to level %s.", "将一座医馆提升至%s级。",
                                                          "將一座醫館提升至%s級。", "ارفع مشفى إلى المستوى %s.")),
    (50, "exland", "", [2, 5, 11, 19, 27, 35, 43, 48], LAND, 2, 12, 50004,
     ("New horizons", "新天地", "新天地", "آفاق جديدة"), ("Own %s plots of land.", "拥有%s块土地。", "擁有%s塊土地。",
                                                      "امتلك قطع أرض بعدد: %s")),
    (2, "occupy", "", [2, 10, 50, 150, 400, 1000], CAGES, 2, 12, "box_key_gold",
     ("Collector", "收藏家", "收藏家", "الجامع"), ("Capture %s slaves.", "俘虏%s名奴隶。", "俘虜%s名奴隸。", "أسر عبيدًا بعدد: %s")),
    (1, "cage", "defend", [10, 50, 100, 200, 400], CAGES, 3, 10, "box_key_gold",
     ("Jailer", "牢头", "牢頭", "السجّان"), ("Defend your cages %s times.", "守住牢笼%s次。", "守住牢籠%s次。", "مرات الدفاع عن أقفاصك: %s")),
    (93, "fight", "", [5, 25, 100, 300, 1000, 3000], CAGES, 2, 12, 59951,
     ("Warlord", "常胜将军", "常勝將軍", "أمير الحرب"), ("Win %s battles against other lords.", "战胜其他领主%s次。", "戰勝其他領主%s次。",
                                                     "الانتصارات على أسياد آخرين: %s")),
    (94, "defend", "", [3, 15, 50, 150, 400, 1000], TOWERS, 2, 12, 50110,
     ("Not today", "今天不行", "今天不行", "ليس اليوم"), ("Repel %s attacks on your city.", "击退%s次攻城。", "擊退%s次攻城。",
                                                     "الهجمات المطلوب صدها: %s")),
    (70, "friend", "", [2, 5, 10, 20, 40], FRIENDS, 1, 8, 50110,
     ("Well met", "相见恨晚", "相見恨晚", "أهلًا بالصديق"), ("Have %s friends.", "拥有%s位好友。", "擁有%s位好友。", "ليكن لديك أصدقاء بعدد: %s")),
    (80, "donate", "", [5, 30, 100, 300, 1000, 3000], GUILD, 3, 12, "box_key_gold",
     ("Patron", "慷慨解囊", "慷慨解囊", "الراعي"), ("Donate to guild research %s times.", "为公会科技捐献%s次。", "為公會科技捐獻%s次。",
                                                "مرات التبرع لأبحاث النقابة: %s")),
    (81, "sociatyhelp", "", [10, 50, 200, 1000, 3000, 8000], GUILD, 3, 12, 50110,
     ("Helping hand", "助人为乐", "助人為樂", "يد العون"), ("Help guild members %s times.", "帮助公会成员%s次。", "幫助公會成員%s次。",
                                                       "مرات مساعدة أعضاء النقابة: %s")),
    (90, "makesoldier", "", [3, 20, 100, 300, 1000], SMITHY, 3, 12, 50002,
     ("Master smith", "能工巧匠", "能工巧匠", "المعلم الحداد"), ("Make %s emblems.", "制作%s个徽章。", "製作%s個徽章。", "اصنع شعارات بعدد: %s")),
    (91, "makebattle", "", [3, 20, 100, 300, 1000], MAGIC, 4, 12, 50001,
     ("Alchemist", "炼金术士", "煉金術士", "الكيميائي"), ("Make %s potions or scrolls.", "制作%s个药水或卷轴。", "製作%s個藥水或卷軸。",
                                                      "اصنع جرعات أو لفائف بعدد: %s")),
    (92, "openbox", "", [5, 20, 60, 200, 600, 1500], SHOP, 1, 12, "box_key_gold",
     ("Treasure hunter", "寻宝猎人", "尋寶獵人", "صائد الكنوز"), ("Open %s chests.", "打开%s个宝箱。", "打開%s個寶箱。", "افتح صناديق بعدد: %s")),
    (96, "bounty", "", [3, 20, 60, 150, 300, 600], NONE, 5, 12, 50106,
     ("Bounty hunter", "赏金猎人", "賞金獵人", "صائد المكافآت"), ("Finish %s bounties.", "完成%s个悬赏任务。", "完成%s個懸賞任務。",
                                                              "أنهِ مكافآت بعدد: %s")),
    (95, "trial", "", [8, 24, 72, 200, 500], NONE, 4, 12, 58013,
     ("Up and up", "更上一层楼", "更上一層樓", "إلى الأعلى"), ("Win %s battles in the hero town.", "在英雄镇中赢得%s场战斗。",
                                                          "在英雄鎮中贏得%s場戰鬥。", "الانتصارات المطلوبة في بلدة الأبطال: %s")),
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
for place, (number, kind, factor, phases, leave, first, last, thing, name, info) in enumerate(ACHIEVEMENTS):
    text = goal(10000 + number, name, info)
    nation = factor if factor in NATIONS else ""
    for phase, (often, main) in enumerate(zip(phases, line(first, last, len(phases)))):
        achievements[(10001 if number == 1 else 20001 + 10 * number) + phase] = text | {
            "classify": number, "phase": phase + 1, "actionType": kind, "actionFactor": "" if nation else factor,
            "actionNum": often, "actionUpdate": 0, "count_type": 0,
            **awards(earned(1.5, main), 0, 5 + 5 * main, 60 * main, (thing, count(number, thing, phase))),
            "faction": nation, "isHide": 0, "share": 0, "leave": leave,
            "rank": 562 + phase if number == 1 else 10 * place + phase + 1,
            "statistics": int(phase == len(phases) - 1 and kind not in ("city", "join_sociaty", "level", "buildup"))}
table("achievement", dict(sorted(achievements.items())))

texts("goals", words)
