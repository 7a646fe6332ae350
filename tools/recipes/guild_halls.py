"""Levels, buildings, reports and shrines of guilds, for the server."""

from recipe import by_level, table, texts

EXP = [0, 2, 5, 9, 15, 25, 40, 65, 95, 130, 170, 215, 265, 320, 385, 455, 530, 610, 695, 10694]
NEXT = [0, 2, 3, 4, 6, 10, 15, 25, 30, 35, 40, 45, 50, 55, 65, 70, 75, 80, 85, 9999]
MEMBERS = [10, *range(14, 47, 2), 47, 50]
table("sociatyLevel", by_level({
    "gjlevel": level, "renshu": members, "def_num": 4000 + 1000 * level, "gjexp": exp, "gjnextexp": needed,
    "gjtx": 1843 + (level - 1) // 6, "sltx": 1847 + (level - 1) // 6, "step": 1 + (level - 1) // 6,
} for level, members, exp, needed in zip(range(1, 21), MEMBERS, EXP, NEXT)))

STONE = 50068
# Guild level that opens it, effect, and a factor of the price.
HALLS = [
    (1, {"up_pop": 0.001}, 1, ("Granary", "粮仓", "糧倉", "مخزن الحبوب"),
     ("Makes room for more people.", "增加人口。", "增加人口。", "يتسع لمزيد من السكان.")),
    (1, {"up_flag": 1}, 1, ("Flag Tower", "旗塔", "旗塔", "برج الرايات"),
     ("Raises another flag.", "多升起一面旗帜。", "多升起一面旗幟。", "يرفع راية أخرى.")),
    (2, {"flag_time": -0.05}, 1, ("Signal Fire", "烽火台", "烽火台", "نار الإشارة"),
     ("Flags go up faster.", "加快升旗速度。", "加快升旗速度。", "تُرفع الرايات أسرع.")),
    (2, {"up_cdef": 0.01}, 1.39, ("Quarry", "采石场", "採石場", "المحجر"),
     ("Strengthens all cities.", "加固所有城市。", "加固所有城市。", "يقوّي كل المدن.")),
    (3, {"up_lv": 0.1, "up_soldier": [20001, 20101, 20201]}, 1.39, ("Guard School", "卫兵学校", "衛兵學校", "مدرسة الحرس"),
     ("Better guards.", "强化卫兵。", "強化衛兵。", "حرس أفضل.")),
    (4, {"up_lv": 0.1, "up_soldier": [20005, 20103, 20203]}, 1.39, ("Archer School", "弓手学校", "弓手學校", "مدرسة الرماة"),
     ("Better archers.", "强化弓手。", "強化弓手。", "رماة أفضل.")),
    (6, {"up_lv": 0.1, "up_soldier": [20006, 20102, 20202]}, 1.94, ("Mage School", "法师学校", "法師學校", "مدرسة السحرة"),
     ("Better mages.", "强化法师。", "強化法師。", "سحرة أفضل.")),
    (8, {"up_lv": 0.1, "up_soldier": [20009, 20111, 20209]}, 1.94, ("Riding School", "骑术学校", "騎術學校", "مدرسة الفروسية"),
     ("Better riders.", "强化骑兵。", "強化騎兵。", "فرسان أفضل.")),
    (9, {"time_py": -0.05}, 1.94, ("Eastern Road", "东方大道", "東方大道", "طريق الشرق"),
     ("Shortens the way east.", "缩短东行的时间。", "縮短東行的時間。", "يقصّر الطريق شرقًا.")),
    (10, {"time_sl": -0.05}, 1.94, ("Forest Road", "森林大道", "森林大道", "طريق الغابة"),
     ("Shortens the way through the woods.", "缩短穿越森林的时间。", "縮短穿越森林的時間。", "يقصّر الطريق عبر الغابة.")),
    (12, {"time_nh": -0.05}, 2.19, ("Harbour", "港口", "港口", "الميناء"),
     ("Shortens the way by sea.", "缩短海路的时间。", "縮短海路的時間。", "يقصّر طريق البحر.")),
    (14, {"time_ry": -0.05}, 2.19, ("Mountain Pass", "山口要道", "山口要道", "ممر الجبل"),
     ("Shortens the way over the mountains.", "缩短翻山的时间。", "縮短翻山的時間。", "يقصّر طريق الجبال.")),
    (16, {"up_cf": 1000}, 2.19, ("Great Vault", "大宝库", "大寶庫", "الخزنة الكبرى"),
     ("Holds more of what members give.", "存放更多成员的捐献。", "存放更多成員的捐獻。", "تتسع لمزيد من عطايا الأعضاء.")),
]
EFFECTS = ["up_pop", "up_cdef", "up_lv", "up_cf", "up_flag", "flag_time", "time_py", "time_sl", "time_nh", "time_ry"]
table("sociatyBuild", by_level({
    "gbname": f"guild_hall_{i}", "gbtext": f"guild_hall_{i}_info", "kqlv": opens, "maxlv": 10, "sort": i,
    "up_need": [("coin", 20000 * i), ("wood", 20000 * i)], "up_need_v": factor,
    "donate": [("coin", 4000, 10), (STONE, 1, 10)] if i % 2 else [("wood", 1000, 10), (STONE, 1, 10)],
    "up_soldier": [], "des": f"guild_hall_{i}_info" if 6 <= i <= 8 else "", **dict.fromkeys(EFFECTS, 0), **effect,
} for i, (opens, effect, factor, _, _) in enumerate(HALLS, 1)))

# Colour, sign, kind of war.
REPORTS = {
    1: (1, 1, 0, ("#value1# has joined the guild.", "#value1#加入了公会。", "#value1#加入了公會。", "انضم #value1# إلى النقابة.")),
    2: (2, 2, 0, ("#value1# has left the guild.", "#value1#离开了公会。", "#value1#離開了公會。", "غادر #value1# النقابة.")),
    3: (2, 2, 0, ("#value1# was removed by #value2#.", "#value1#被#value2#请出了公会。", "#value1#被#value2#請出了公會。",
                  "أبعد #value2# العضو #value1#.")),
    4: (3, 3, 0, ("#value1# is now #value2#.", "#value1#被任命为#value2#。", "#value1#被任命為#value2#。",
                  "أصبح #value1# الآن #value2#.")),
    6: (3, 3, 0, ("#value1# now leads the guild.", "#value1#成为了会长。", "#value1#成為了會長。", "يقود #value1# النقابة الآن.")),
    7: (1, 4, 0, ("The guild has reached level #value1#.", "公会升到了#value1#级。", "公會升到了#value1#級。",
                  "بلغت النقابة المستوى #value1#.")),
    8: (1, 4, 0, ("#value1# has reached level #value2#.", "#value1#升到了#value2#级。", "#value1#升到了#value2#級。",
                  "بلغ #value1# المستوى #value2#.")),
    9: (0, 5, 0, ("#value1# has donated #value2#.", "#value1#捐献了#value2#。", "#value1#捐獻了#value2#。",
                  "تبرع #value1# بـ #value2#.")),
    10: (0, 5, 0, ("#value1# has changed the notice.", "#value1#修改了公告。", "#value1#修改了公告。", "غيّر #value1# الإعلان.")),
    11: (4, 6, 0, ("We are now allied with #value1#.", "我们与#value1#结为盟友。", "我們與#value1#結為盟友。",
                   "أصبحنا حلفاء #value1#.")),
    12: (4, 6, 0, ("We are no longer allied with #value1#.", "我们与#value1#解除了同盟。", "我們與#value1#解除了同盟。",
                   "لم نعد حلفاء #value1#.")),
    13: (5, 7, 1, ("We have declared war on #value1#.", "我们向#value1#宣战了。", "我們向#value1#宣戰了。",
                   "أعلنّا الحرب على #value1#.")),
    14: (5, 7, 1, ("#value1# has declared war on us.", "#value1#向我们宣战了。", "#value1#向我們宣戰了。",
                   "أعلن #value1# الحرب علينا.")),
    15: (1, 8, 3, ("We have won the war against #value1#.", "我们战胜了#value1#。", "我們戰勝了#value1#。",
                   "ربحنا الحرب ضد #value1#.")),
    16: (5, 8, 3, ("We have lost the war against #value1#.", "我们败给了#value1#。", "我們敗給了#value1#。",
                   "خسرنا الحرب ضد #value1#.")),
    17: (1, 9, 2, ("#value1# has defeated #value2#.", "#value1#击败了#value2#。", "#value1#擊敗了#value2#。",
                   "هزم #value1# الخصم #value2#.")),
    18: (5, 9, 2, ("#value1# was defeated by #value2#.", "#value1#被#value2#击败。", "#value1#被#value2#擊敗。",
                   "هُزم #value1# أمام #value2#.")),
}
table("sociatyReport", {kind: {"content": f"sr_c_{1000 + i}", "color": color, "sign": sign, "warType": war}
                        for i, (kind, (color, sign, war, _)) in enumerate(REPORTS.items())} |
      {kind: {"content": "", "color": 0, "sign": 0, "warType": 0} for kind in range(19, 23)})

SHRINES = [
    (("Shrine of Wood", "林木神龛", "林木神龕", "مزار الخشب"),
     ("Blesses the woodcutters.", "保佑伐木工。", "保佑伐木工。", "يبارك الحطابين.")),
    (("Shrine of Gold", "黄金神龛", "黃金神龕", "مزار الذهب"),
     ("Blesses the miners.", "保佑矿工。", "保佑礦工。", "يبارك عمال المناجم.")),
    (("Shrine of Swords", "利剑神龛", "利劍神龕", "مزار السيوف"),
     ("Blesses those who attack.", "保佑进攻者。", "保佑進攻者。", "يبارك المهاجمين.")),
    (("Shrine of Shields", "盾牌神龛", "盾牌神龕", "مزار الدروع"),
     ("Blesses those who defend.", "保佑防守者。", "保佑防守者。", "يبارك المدافعين.")),
    (("Shrine of Luck", "幸运神龛", "幸運神龕", "مزار الحظ"),
     ("Nobody knows, but it cannot hurt.", "没人知道管不管用，反正没坏处。", "沒人知道管不管用，反正沒壞處。", "لا أحد يعلم، لكنه لا يضر.")),
]
table("sociatyFane", by_level({"sl_award": f"r012{i}", "sl_name": 1887 + i, "sl_text": 1893 + i} for i in range(1, 6)))

RANKS = [  # four of the guild, then four of its leader
    ("Fellowship", "同伴会", "同伴會", "رفقة"),
    ("Guild", "公会", "公會", "نقابة"),
    ("Great Guild", "大公会", "大公會", "نقابة كبرى"),
    ("League", "至尊公会", "至尊公會", "تحالف"),
    ("Founder", "创始人", "創始人", "المؤسس"),
    ("Leader", "会长", "會長", "القائد"),  # also his job in the list of members
    ("Grand Master", "总会长", "總會長", "القائد الأعلى"),
    ("Sovereign", "盟主", "盟主", "زعيم التحالف"),
]
texts("guild_halls", {str(1843 + i): rank for i, rank in enumerate(RANKS)} |
      {str(1888 + i): name for i, (name, _) in enumerate(SHRINES)} |
      {str(1894 + i): info for i, (_, info) in enumerate(SHRINES)} |
      {f"guild_hall_{i}": hall[3] for i, hall in enumerate(HALLS, 1)} |
      {f"guild_hall_{i}_info": hall[4] for i, hall in enumerate(HALLS, 1)} |
      {f"sr_c_{1000 + i}": report[3] for i, report in enumerate(REPORTS.values())})
