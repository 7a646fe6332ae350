"""Activities that come and go: what they count, what points and places bring. The server chooses when each is on."""

from goal_texts import BATTLES, EN_TIMES, GOALS, TIMES
from income import earned
from recipe import by_level, table, texts

LEVELS = [2, 5, 8, 11]  # of main cities for which the awards of grade 1, 2, 3 (and the best) are made

table("activityCommonGroup", by_level(
    {"activity_type": kind, "city_level": level, "integration": scored, "show": scored, "sort": sort, "tip": tip}
    for kind, level, scored, sort, tip in [
        ("activity_match", 3, 1, 1, 0), ("activity_sports", 4, 1, 2, 1), ("activity_trophy", 5, 1, 3, 1),
        ("activity_shop", 2, 0, 100, 0)]))

# Kind, variants with their weights, points for the ranking, hours, whether it comes again, from which main city on, and
# vouchers for looking in.
ACTIVITIES = [
    (4, [], 0, 672, 1, 2, 0),
    (1, [(1000, 5000), (1001, 5000)], 600, 48, 1, 3, 5),
    (2, [(1002, 4000), (1003, 3000), (1006, 3000)], 1000, 48, 1, 4, 10),
    (3, [(1004, 5000), (1005, 5000)], 2500, 168, 1, 5, 20),
    (3, [(1007, 10000)], 2500, 168, 0, 5, 20),
    (3, [(1008, 10000)], 2500, 168, 0, 5, 20),
    (2, [(1009, 10000)], 1000, 21, 0, 4, 10),
]
table("activityCommon", by_level({
    "group_id": group, "activity_detail_list": variants, "ranking_open": points, "start_time": "2021/2/6",
    "close_time": "", "duration_time": hours, "shop_duration_time": 840 if group == 4 else 0, "is_loop": again,
    "open_level": [level, 12], "voucher_num": vouchers, "gift": {}, "gift_open": 0 if vouchers else -1,
} for group, variants, points, hours, again, level, vouchers in ACTIVITIES))

# The subjects of each variant, its name and what its banner says.
VARIANTS = {
    "lord": ([2020, 2021, 2024, 2025], ("Season of Plenty", "丰收节", "豐收節", "موسم الوفرة"),
             ("Open chests, shop and speed things up: everything counts today!", "开宝箱、购物、加速，今天样样都算分！",
              "開寶箱、購物、加速，今天樣樣都算分！", "افتح الصناديق وتسوّق وسرّع أعمالك: كل شيء محسوب اليوم!")),
    "help": ([2026, 2028, 2029, 2024], ("Days of Friendship", "友谊日", "友誼日", "أيام الصداقة"),
             ("Help your guild and your guild helps you.", "帮助公会，公会也会帮助你。", "幫助公會，公會也會幫助你。",
              "ساعد نقابتك تساعدك.")),
    "drill": ([2030, 2033, 2032, 2023], ("Great Drill", "大练兵", "大練兵", "المناورة الكبرى"),
              ("Train, build and practise. The drums are free of charge.", "训练、建造、操练，战鼓免费听。",
               "訓練、建造、操練，戰鼓免費聽。", "درّب وابنِ وتمرّن. الطبول مجانية.")),
    "chase": ([2022, 2027, 2028, 2031], ("Time of the Bold", "勇者时刻", "勇者時刻", "وقت الشجعان"),
              ("Prisoners, bounties and reinforcements bring you points.", "奴隶、悬赏和援军都能得分。", "奴隸、懸賞和援軍都能得分。",
               "العبيد ومهام الجوائز والتعزيزات تمنحك النقاط.")),
    "war": ([2034, 2035, 2036, 2038], ("Tournament of Lords", "领主争霸赛", "領主爭霸賽", "بطولة الأسياد"),
            ("A week of battles. Who will lift the cup?", "一周激战，谁能捧杯？", "一週激戰，誰能捧杯？", "أسبوع من المعارك. من سيرفع الكأس؟")),
    "war2": ([2044, 2045, 2047, 2049], ("Clash of Banners", "战旗之争", "戰旗之爭", "صدام الرايات"),
             ("Win with three stars and let them cheer.", "三星取胜，让全场欢呼。", "三星取勝，讓全場歡呼。", "اربح بثلاث نجوم ودعهم يهتفون.")),
    "works": ([2042, 2043, 2040, 2041], ("Builders' Fair", "工匠集市", "工匠集市", "معرض البنّائين"),
              ("Hammers up! Every stone brings points.", "抡起锤子！每块石头都能得分。", "掄起錘子！每塊石頭都能得分。",
               "ارفعوا المطارق! كل حجر يمنح نقاطًا.")),
    "spring": ([2050, 2052, 2054, 2058], ("Spring Tournament", "春季争霸赛", "春季爭霸賽", "بطولة الربيع"),
               ("The snow melts, the swords come out.", "冰雪消融，刀剑出鞘。", "冰雪消融，刀劍出鞘。", "يذوب الثلج وتخرج السيوف.")),
    "autumn": ([2051, 2053, 2055, 2059], ("Autumn Tournament", "秋季争霸赛", "秋季爭霸賽", "بطولة الخريف"),
               ("The harvest is in. Time to defend it.", "粮食入仓，该守护它了。", "糧食入倉，該守護它了。", "جُمع المحصول، وحان وقت الدفاع عنه.")),
    "rush": ([2050, 2053, 2056, 2057], ("One-Day Rush", "一日冲刺", "一日衝刺", "سباق اليوم الواحد"),
             ("Little time, lots of points. Run!", "时间不多，分数不少，快跑！", "時間不多，分數不少，快跑！", "ساعات قليلة ونقاط كثيرة. أسرع!")),
}
KINDS = [1, 1, 2, 2, 3, 3, 2, 3, 3, 2]  # by variant, as above
table("activityDetail", {id: {
    "name": f"activity_name_{word}", "title": "", "desc": f"activity_desc_{word}",
    "banner_icon": f"activity_banner_{kind}.png", "bg": "activity_ranking_item_bg.png", "award_icon": "", "title_icon": "",
    "task_list": [(subject, place) for place, subject in enumerate(subjects)],
    "stage_award": [(grade, 3 * kind - 3 + grade) for grade in (1, 2, 3)],
    "ranking_award": [(grade, 3 * kind - 3 + grade) for grade in (1, 2, 3)],
} for id, (word, (subjects, _, _)), kind in zip(range(1000, 1010), VARIANTS.items(), KINDS)})

table("activityShopStyle", by_level({
    "start_time": start, "duration_time": 28, "shop_duration_time": 35, "button": "", "item_bg": "", "shop_bg": "",
    "voucher_icon": word} for start, word in [
        ("2021/1/20", "spring"), ("2021/4/14", "mayday"), ("2021/5/12", "birthday"), ("2021/6/9", "dragonboat")]))
table("activityLevel", {level: {"awards": awards} for level, awards in {
    5: [("coin", 1000)], 10: [("coin", 3000), ("wood", 750)], 15: [(59032, 1)], 20: [(56011, 3), (56013, 1)],
    25: [(56000, 3), (56011, 3), (56013, 1)], 30: [(56000, 5), (56011, 5), (56013, 2)],
    35: [(56000, 8), (56011, 8), (56013, 3)], 40: [(56000, 10), (56011, 10), (56013, 5)],
    45: [(123064, 1), ("coin", 30000), ("wood", 7500)], 50: [(59961, 1), ("coin", 40000), ("wood", 10000)],
}.items()})

# Points, and what comes with the vouchers; each kind of activity has three grades.
STAGES = [([200, 600, 1250, 2000], [300, 400, 600, 800])] * 3 + [([300, 900, 2000, 3200], [400, 500, 600, 800])] * 3 + [
    ([500, 1500, 3000, 5000], [500, 600, 800, 1200])] * 3


# What can be won nowhere else, by the kind of activity, counted from 0, and the stage.
DECORATIONS = {(0, 3): 10854, (1, 3): 10856, (2, 2): 10858, (2, 3): 10857}


def stage_awards(stage, kind, grade):
    main = LEVELS[grade]
    decoration = DECORATIONS.get((kind, stage))
    return ([(decoration, 1)] if decoration else []) + [[("coin", earned(1, main))], [("box_key_purple", 10 + 10 * grade)],
            [("box_key_gold", 10 + 10 * grade), ("exp", 100 * main)], [(59951, 1 + grade), ("wood", earned(2, main))]][stage]


table("activityCommonStageAwards", by_level({"stageConfig": by_level(
    {"stage_score": score, "stage_awards": [("voucher_num", vouchers)] + stage_awards(stage, row // 3, row % 3)}
    for stage, (score, vouchers) in enumerate(zip(*of)))} for row, of in enumerate(STAGES)))

PLACES = [(1, 1, 7500, [(59952, 5)]), (2, 1, 5000, [(59952, 3)]), (3, 1, 2500, [(59952, 2)]),
          (5, 2, 1000, [("credits", 100)]), (10, 2, 750, [("credits", 50)])]
table("activityCommonRankingAwards", by_level({"rankingConfig": by_level(
    {"ranking": place, "ranking_type": kind,
     "awards": [("voucher_num", vouchers)] + [(thing, count * (1 + row // 3)) for thing, count in things]}
    for place, kind, vouchers, things in PLACES)} for row in range(9)))

# Subjects: a word, and the groups of tasks that belong to it: all of them, or one drawn by weight.
SUBJECTS = {
    "openchest": [3001], "buygoods": [3008], "revoltbattle": [3016], "traincampbattle": [3018], "usehourglass": [3009],
    "kingdomspeedup": [3010, 3011], "kingdomtech": [3012], "raidsproduct": [3013], "bounty": [3014, 3015],
    "kingdomgift": [3017],
}
AGAIN = ["armytrainning", "armyrequest", "getresource", "levelup", "cupbattle2", "cupbattle1", "easybattle1", "easybattle2",
         "3startbattle1", "3startbattle2"]
SETS = [
    [[3031, 3032], [3007], [(3002, 5000), (3019, 5000)], [(3003, 6000), (3020, 4000)], [(3004, 2000), (3022, 8000)],
     [(3021, 3000), (3023, 7000)], [(3005, 5000), (3024, 5000)], [(3006, 5000), (3025, 5000)], [(3026, 5000), (3028, 5000)],
     [(3027, 4000), (3029, 3000), (3030, 3000)]],
    [[3040, 3041], [3033], [3034], [3035], [(3036, 3000), (3037, 7000)], [3036], [3038], [3038], [3039], [3039]],
    [[3051, 3052], [3042], [3043], [3044], [(3045, 3000), (3046, 7000)], [3045], [3047], [3048], [3049], [3050]],
]
subjects = list(SUBJECTS.items()) + [pair for some in SETS for pair in zip(AGAIN, some)]
table("activityTaskModel", {id: {"id": f"activity_taskmodel_{word}", "is_random": int(isinstance(groups[0], tuple)),
                                 "task_list": groups} for id, (word, groups) in enumerate(subjects, 2020)})

SUBJECT_NAMES = {
    "openchest": ("Chests", "宝箱", "寶箱", "الصناديق"), "buygoods": ("Shopping", "购物", "購物", "التسوق"),
    "revoltbattle": ("Revolts", "反抗", "反抗", "الثورات"), "usehourglass": ("Hourglasses", "沙漏", "沙漏", "الساعات الرملية"),
    "traincampbattle": ("Training Hall", "训练场", "訓練場", "قاعة التدريب"),
    "kingdomspeedup": ("Guild Help", "公会帮助", "公會幫助", "مساعدة النقابة"),
    "kingdomtech": ("Guild Research", "公会科技", "公會科技", "أبحاث النقابة"),
    "kingdomgift": ("Guild Gifts", "公会礼物", "公會禮物", "هدايا النقابة"),
    "raidsproduct": ("Raids", "掠夺", "掠奪", "الغارات"), "bounty": ("Bounties", "悬赏", "懸賞", "مهام الجوائز"),
    "armytrainning": ("Recruits", "练兵", "練兵", "المجندون"), "armyrequest": ("Reinforcements", "援军", "援軍", "التعزيزات"),
    "getresource": ("Harvest", "收取资源", "收取資源", "الحصاد"), "levelup": ("Upgrades", "升级", "升級", "الترقيات"),
    **{f"{word}{grade}": tuple(f"{text} {grade}" for text in name) for grade in (1, 2) for word, name in [
        ("cupbattle", ("Trophy Battles", "奖杯战", "獎盃戰", "معارك الكؤوس")),
        ("easybattle", ("Practice Battles", "练习战", "練習戰", "معارك التمرين")),
        ("3startbattle", ("Three-Star Battles", "三星战", "三星戰", "معارك النجوم الثلاث"))]},
}

ONCE = {3001, 3003, 3005, 3006, 3022, 3023, *range(3028, 3033), *range(3037, 3042), *range(3046, 3053)}
HALF_PRICE = {3031, 3032, 3040, 3041, 3051, 3052}
GROUPS = range(3001, 3053)
table("activityTaskModelDetail", {id: {
    "model_name": "", "get_type": 2 if id in (3002, 3004, 3007) else int(id in ONCE),
    "is_special_task": int(id in HALF_PRICE)} for id in GROUPS})

# Tasks: what is counted and of which kind, points for one of the smallest, and the text.
TASKS = {
    "gift": ("shop_buy", "daily_gift", 300, ("Buy #value2#.", "购买#value2#。", "購買#value2#。", "اشترِ #value2#.")),
    "festival": ("shop_buy", "activity_shop", 30, ("Buy something in the event shop.", "在活动商店购买任意商品。",
                                                   "在活動商店購買任意商品。", "اشترِ شيئًا من متجر الفعاليات.")),
    "glass": ("use_item", "sandglass", 100, ("Use an hourglass.", "使用一个沙漏。", "使用一個沙漏。", "استخدم ساعة رملية.")),
    "SoldierBounty": ("player_reward", "soldier", 6, ("Complete a bounty with soldiers.", "派士兵完成一次悬赏。", "派士兵完成一次懸賞。",
                                                      "أنجز مهمة جائزة بالجنود.")),
    " HeroBounty": ("player_reward", "hero", 10, ("Complete a bounty with heroes.", "派英雄完成一次悬赏。", "派英雄完成一次懸賞。",
                                                  "أنجز مهمة جائزة بالأبطال.")),
    "SlaveRewards ": ("cage", "time", 80, ("Let a prisoner work for half an hour.", "让奴隶工作半小时。", "讓奴隸工作半小時。",
                                           "دع عبدًا يعمل نصف ساعة.")),
    "friend": ("friend_box", "", 5, ("Open a friend's chest.", "打开一个好友宝箱。", "打開一個好友寶箱。", "افتح صندوق صديق.")),
    "chest": ("open_box", "", 20, GOALS["openbox"]),
    "harvest": ("collect", "", 10, (f"Collect coins or wood {EN_TIMES}.", "收取金币或木材%s次。", "收取金幣或木材%s次。",
                                    f"اجمع العملات أو الخشب {TIMES}.")),
    "upgrade": ("construct", "", 60, ("Upgrade %s{a building|* buildings}.", "升级%s座建筑。", "升級%s座建築。",
                                     "رقِّ %s{مبنى|مبنيين|* مبانٍ|* مبنى}.")),
    "study": ("academy", "", 60, ("Raise soldiers by %s{a level|* levels}.", "提升士兵等级%s次。", "提升士兵等級%s次。",
                                  f"رقِّ الجنود {TIMES}.")),
    "lords": ("attack_lord", "", 40, GOALS["fight"]),
    "stars": ("three_stars", "", 50, ("Win %s{a battle|* battles} against other lords with three stars.", "以三星战胜其他领主%s次。",
                                      "以三星戰勝其他領主%s次。", f"اربح {BATTLES} ضد الأسياد الآخرين بثلاث نجوم.")),
    "hall": ("training_hall", "", 15, GOALS["winrand"]),
    "help": ("guild_help", "", 10, GOALS["sociatyhelp"]),
    "research": ("guild_research", "", 30, GOALS["donate"]),
    "request": ("reinforcements", "", 20, (f"Send reinforcements {EN_TIMES}.", "派出援军%s次。", "派出援軍%s次。", f"أرسل التعزيزات {TIMES}.")),
    "revolt": ("capture", "", 50, GOALS["occupy"]),
    "presents": ("guild_gift", "", 15, ("Open %s{a guild gift|* guild gifts}.", "打开%s个公会礼物。", "打開%s個公會禮物。",
                                        "افتح %s{هدية|هديتين|* هدايا|* هدية} من هدايا النقابة.")),
    "soldiers": ("train_soldiers", "", 25, GOALS["trained"]),
}
WORDS = {  # what their texts can name
    "shop_buy": ("Shopping", "购物", "購物", "التسوق"), "use_item": ("Items", "道具", "道具", "الأدوات"),
    "player_reward": ("Bounties", "悬赏", "懸賞", "مهام الجوائز"), "cage": ("Cages", "牢笼", "牢籠", "الأقفاص"),
    "friend_box": ("Friends", "好友", "好友", "الأصدقاء"), "open_box": ("Chests", "宝箱", "寶箱", "الصناديق"),
    "collect": ("Harvest", "收取", "收取", "الحصاد"), "construct": ("Buildings", "建筑", "建築", "المباني"),
    "academy": ("Study", "研习", "研習", "الدراسة"), "attack_lord": ("Battles", "战斗", "戰鬥", "المعارك"),
    "three_stars": ("Stars", "星级", "星級", "النجوم"), "training_hall": ("Practice", "演练", "演練", "التمرين"),
    "guild_help": ("Help", "互助", "互助", "المساعدة"), "guild_research": ("Research", "科技", "科技", "الأبحاث"),
    "reinforcements": ("Support", "支援", "支援", "الدعم"), "capture": ("Prisoners", "奴隶", "奴隸", "العبيد"),
    "guild_gift": ("Gifts", "礼物", "禮物", "الهدايا"), "train_soldiers": ("Soldiers", "士兵", "士兵", "الجنود"),
    "daily_gift": ("anything on the shop's \"Daily\" page", "商店“每日特惠”页的任意商品", "商店「每日特惠」頁的任意商品",
                   "أي شيء من صفحة «يومي» في المتجر"),
    "activity_shop": ("Event Shop", "活动商店", "活動商店", "متجر الفعاليات"),
}
# The tasks of each group with how often they are to be done; 0 for those that are counted one by one.
CONTENT = [
    ("gift", 3008, 0), ("festival", 3008, 0), ("glass", 3009, 0), ("SoldierBounty", 3014, 0), (" HeroBounty", 3015, 0),
    ("SlaveRewards ", 3016, 0), ("friend", 3017, 0),
    ("chest", 3001, 1), ("chest", 3001, 5), ("harvest", 3002, 10), ("harvest", 3019, 20), ("upgrade", 3003, 1),
    ("study", 3020, 1), ("lords", 3004, 5), ("lords", 3022, 2), ("lords", 3021, 3), ("lords", 3023, 1), ("hall", 3005, 5),
    ("hall", 3006, 10), ("hall", 3018, 3), ("hall", 3024, 8), ("hall", 3025, 12), ("request", 3007, 1), ("help", 3010, 5),
    ("help", 3011, 10), ("research", 3012, 3), ("revolt", 3013, 1), ("revolt", 3016, 2), ("presents", 3017, 3),
    ("stars", 3026, 1), ("stars", 3027, 2), ("stars", 3028, 3), ("stars", 3029, 4), ("stars", 3030, 5),
    ("soldiers", 3031, 50), ("soldiers", 3032, 150), ("request", 3033, 2), ("harvest", 3034, 30), ("upgrade", 3035, 2),
    ("lords", 3036, 4), ("lords", 3037, 6), ("hall", 3038, 15), ("stars", 3039, 3), ("soldiers", 3040, 100),
    ("soldiers", 3041, 300), ("request", 3042, 3), ("harvest", 3043, 40), ("upgrade", 3044, 3), ("lords", 3045, 8),
    ("lords", 3046, 10), ("hall", 3047, 20), ("hall", 3048, 25), ("stars", 3049, 6), ("stars", 3050, 8),
    ("soldiers", 3051, 200), ("soldiers", 3052, 500),
]


def points(kind, times):
    """More for more, but the first ones are worth most."""
    base = TASKS[kind][2]
    return min(300, base + round(base * (max(1, times) ** 0.5 - 1) / (4 if kind == "soldiers" else 1) / 5) * 5)


def task(kind, group, times):
    action, factor, _, _ = TASKS[kind]
    score = points(kind, times)
    return {
        "action_type": action, "action_factor1": factor, "action_factor2": 1800 if factor == "time" else 0,
        "action_num": times or 1, "base_score": score, "add_score1": score // 4, "add_score2": score // 2, "add_score3": score,
        "desc": f"activity_task_info_{kind}",
        "task_type": 3 if action == "shop_buy" else 7 if factor == "time" else 2, "model_id": group, "hide": 0,
        "is_accumulate": 0}


table("activityCommonTask", by_level(task(*of) for of in CONTENT))

texts("activities", WORDS | {f"activity_task_info_{kind}": text for kind, (_, _, _, text) in TASKS.items()} |
      {f"activity_taskmodel_{word}": name for word, name in SUBJECT_NAMES.items()} |
      {f"activity_name_{word}": name for word, (_, name, _) in VARIANTS.items()} |
      {f"activity_desc_{word}": text for word, (_, _, text) in VARIANTS.items()} | {
    "activity_no": ("Rank %s", "第%s名", "第%s名", "المركز %s"),
    "activity_no_percent": ("Top %s%%", "前%s%%", "前%s%%", "أفضل %s%%"),
    "activity_ranking_join_least": ("Collect %s points to enter the ranking.", "获得%s分即可进入排行榜。", "獲得%s分即可進入排行榜。",
                                    "اجمع %s نقطة لدخول الترتيب."),
    "activity_uplevel_unlocking": ("Unlocks at %s level %s.", "%s达到%s级后开启。", "%s達到%s級後開啟。",
                                   "%s: يُفتح هذا عند المستوى %s."),
})
