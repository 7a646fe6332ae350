"""What heroes can do, and items that are used in battle."""

from recipe import table, texts

LEVELS = 10

# Who is hit: all alike, with defence buildings; or without them.
ALL, UNITS = [[4, 1]], [[0, 1]]


def skill(me, defends=0, own=0, center=0, line=0, index=1, energy=5, delay=0, wait=0, area=(), target=UNITS, effect="",
          view=0, hit="", loads=(), value=0, status=()):
    """`view`: the effect is no animation but a view (1; 3 lies on the field)."""
    values = value if isinstance(value, list) else [value]
    return {"name": f"skill_{me}", "skill_up_info": f"skill_info_{me}", "targetDesc": 2273 if own else 2272,
            "typeDesc": 2275 if own else 2274, "skilltype": "gongji", "attack_type": defends, "_self": own,
            "center": center, "isLine": line, "index": index, "enegy": energy, "delay": delay, "action_delay": wait,
            "attack_area": list(area), "target": target, "visual1": effect, "zuhe": view, "visual2": hit,
            "needName": list(loads), "skill_info": f"skill_info_{me}", "name_icon": "", "name_color": [255, 255, 255],
            "skillup": {"value": values, "status": [list(status)] * LEVELS, "newItem": 0, "summon_level": 0}}


def summon(me, soldiers, defends=0, index=1, numbers=(3, 4, 5, 6, 6, 6, 6, 8, 8, 8)):
    """`soldiers`: at levels 1, 2; 3 to 5; from 6 on."""
    first, second, third = soldiers
    return skill(me, defends=defends, own=1, index=index, delay=3, loads=["stt074"], value=list(numbers)) | {
        "skilltype": "zhaohuan",
        "skillup": {"value": list(numbers), "status": [[]] * LEVELS, "newItem": [first] * 2 + [second] * 3 + [third] * 5,
                    "summon_level": [2, 3, 5, 7, 9, 11, 13, 15, 17, 19]}}


def damage(first, last):
    """A little more with each level than with the one before."""
    return [round((first + (last - first) * (0.7 + 0.3 * i / 9) * i / 9) / 5) * 5 for i in range(LEVELS)]


AROUND, WIDE, CIRCLE = (-2, -2, 4, 4), (-3, -2, 6, 4), (-4, -3, 8, 6)
AHEAD, ABOVE = (-2, -2, 7, 4), (-4, -1, 8, 6)  # where some effects reach from the point
FROST = dict(effect="sklshuangdongzhihuan", view=1, loads=["stt080", "stt081", "stt081_1"])
POTION = dict(effect="skl024", loads=["skl024"])

table("skill", {row["name"].removeprefix("skill_"): row for row in [
    summon(30001, (20002, 20005, 20010)) | {"name_icon": "text_xinyangzhaohuan"},
    skill(30002, index=2, energy=1.2, area=AROUND, value=5, **FROST),
    skill(30003, defends=1, index=2, wait=-0.5, area=WIDE, target=ALL, value=damage(150, 1200), status=[60040],
          **FROST),
    # the king
    skill(30004, wait=0.3, line=1, area=(1, -3, 20, 6), value=damage(180, 1350), effect="skl012", view=1,
          loads=["stt015", "skl012a"]),
    skill(30005, defends=1, own=1, index=2, energy=4, area=CIRCLE, effect="skl024", view=1, loads=["skl024"],
          status=[60004, 60041]),
    # the queen of the woods
    skill(30006, line=1, area=(1, -1, 20, 2), value=damage(400, 3000), target=[[1, 1.5]], effect="skl020", view=1,
          loads=["stt023_2"]),
    skill(30007, defends=1, own=1, index=2, energy=4, area=CIRCLE, effect="skl034", view=1, hit="hp_up",
          loads=["skl034"], value=[-v for v in damage(120, 900)], status=[60003]),
    # the lord of the stags
    summon(30008, (20106, 20103, 20105)),
    skill(30009, defends=1, index=2, wait=0.25, area=WIDE, target=ALL, value=damage(140, 1100), effect="sklBenNiaoZhiJiao",
          view=1, loads=["stampede"], status=[60029]),
    # the warlord
    skill(30010, own=1, energy=4, wait=0.2, area=CIRCLE, effect="skl028", view=1, loads=["skl028"], status=[60001]),
    skill(30011, defends=1, index=2, wait=0.1, area=WIDE, target=ALL, value=damage(150, 1150), effect="sklLieDiJiGuang", view=1,
          loads=["skl036", "stt341"], status=[60005]),
    # the seer
    skill(30012, energy=4, wait=0.2, area=CIRCLE, value=damage(60, 400), effect="skl022", view=1, loads=["skl022"],
          status=[60002]),
    summon(30013, (20204, 20203, 20208), defends=1, index=2),
    # the wall of iron
    skill(30014, own=1, center=1, energy=4, effect="skl029", view=1, loads=["skl029"], status=[60027, 60006]),
    skill(30015, defends=1, own=1, center=1, index=2, energy=4, effect="skl030", view=1, loads=["skl030"],
          status=[60042]),
    # the thunder smith
    skill(30016, energy=6, wait=0.35, area=CIRCLE, target=[[4, 1], [2, 1.5]], value=damage(260, 1900), effect="stt039", view=1,
          loads=["stt039", "stt071"], status=[60005]),
    skill(30017, defends=1, index=2, wait=0.1, area=WIDE, target=[[3, 1.5]], value=damage(190, 1400), effect="stt029", view=1,
          loads=["stt029", "stt030"]),
    # the lord of embers
    skill(30018, energy=6, line=1, area=(0, -1, 1, 3), target=ALL, value=damage(240, 1800), effect="sklyanlong",
          view=1, loads=["stt342", "stt342_1"], status=[60043]),
    skill(30019, defends=1, index=2, wait=0.2, area=CIRCLE, value=damage(170, 1300), effect="skllieyanfengbao", view=1,
          loads=["skl033"], status=[60043]),
    # the shadow blade
    skill(30020, wait=0.25, area=AHEAD, target=[[3, 1.6]], value=damage(250, 1900), effect="skl043", view=1, loads=["skl043"],
          status=[60044]),
    skill(30021, defends=1, index=2, energy=6, wait=0.2, area=ABOVE, effect="skl045", view=1, loads=["skl045"], status=[60026]),
    # the frost queen
    skill(30022, energy=6, wait=0.4, area=CIRCLE, target=ALL, value=damage(220, 1650), effect="sklbaofengxue", view=1,
          loads=["stt078"], status=[60040]),
    skill(30023, defends=1, index=2, energy=6, wait=0.5, line=1, area=(0, -4, 20, 9), value=damage(180, 1350),
          effect="xkhaixiao", view=1, status=[60029]),
    # the troll king of the boss fights
    skill(30024, wait=0.2, line=1, area=(0, -4, 20, 8), value=damage(200, 2000), effect="sklActiveBoss", view=1),
    skill(30025, defends=1, index=2, area=WIDE, value=damage(200, 2000), effect="zjjianta", view=1,
          status=[60005]),

    # Potions act on the whole army, scrolls where they are thrown.
    skill(31000, own=1, target=ALL, **POTION, status=[65001]),
    skill(31001, own=1, target=UNITS, **POTION, status=[65002]),
    skill(31002, own=1, target=UNITS, **POTION, status=[65003]),
    skill(31003, own=1, target=ALL, **POTION, status=[65004]),
    skill(31004, own=1, area=CIRCLE, effect="ItemZhiLiaoJuanZhou", view=3, value=-300, status=[65005]),
    skill(31005, area=CIRCLE, target=ALL, effect="ItemDiZhenJuanZhou", view=3, value=700, status=[65013]),
    skill(31006, own=1, area=CIRCLE, effect="ItemKuangBaoJuanZhou", view=3, status=[65006]),
    skill(31007, area=WIDE, effect="ItemLongJuanFengJuanZhou", view=3, value=600, status=[65007]),
    skill(31008, area=WIDE, target=ALL, effect="ItemLuoLeiJuanZhou", view=3, value=1500),
    skill(31009, area=AROUND, target=[[1, 1.5]], effect="ItemDianJiJuanZhou", view=3, value=1000),
    skill(31010, area=CIRCLE, effect="ItemXuRuoJuanZhou", view=3, status=[65008]),
    skill(31011, area=CIRCLE, effect="ItemQXShiXueJuanZhou", view=3, value=300, status=[65009]),
    skill(31012, own=1, target=ALL, **POTION, status=[65010]),
]})
# The item that casts each: with the names of their skills they can call themselves.
BATTLE_ITEMS = dict(zip([56002, 56003, 56004, 56006, 56104, 56105, 56110, 56112, 56201, 56202, 56211, 56212, 56213],
                        range(31000, 31013)))

SUMMONS = ("Summons #value2# x#value# to your side.", "召唤#value#名士兵助战：#value2#。", "召喚#value#名士兵助戰：#value2#。",
           "استدعاء إلى جانبك: #value2# ×#value#.")
NAMES = {  # and what they do at a level
    30001: [("Sun Gate", "炽阳之门", "熾陽之門", "بوابة الشمس"), SUMMONS],
    30002: [("Ice Splinters", "冰屑", "冰屑", "شظايا الجليد"),
            ("Deals #value# damage.", "造成#value#点伤害。", "造成#value#點傷害。", "تُلحق #value# من الضرر.")],
    30003: [("Ring of Frost", "霜冻之环", "霜凍之環", "حلقة الصقيع"),
            ("Deals #value# damage and slows by #svalue# for #time# s.", "造成#value#点伤害，并减速#svalue#，持续#time#秒。",
             "造成#value#點傷害，並減速#svalue#，持續#time#秒。", "تُلحق #value# من الضرر وتبطئ بنسبة #svalue# لمدة #time# ث.")],
    30004: [("Oathlight", "誓约之光", "誓約之光", "نور العهد"),
            ("Lightning sweeps the field and deals #value# damage.", "一排闪电横扫战场，造成#value#点伤害。",
             "一排閃電橫掃戰場，造成#value#點傷害。", "صواعق تجتاح الميدان وتُلحق #value# من الضرر.")],
    30005: [("Banner of the Realm", "王国战旗", "王國戰旗", "راية المملكة"),
            ("Raises the attack of your troops by #svalue# for #time# s and protects them.",
             "使己方部队攻击提高#svalue#，持续#time#秒，并减少所受伤害。", "使己方部隊攻擊提高#svalue#，持續#time#秒，並減少所受傷害。",
             "ترفع هجوم قواتك بنسبة #svalue# لمدة #time# ث وتحميها.")],
    30006: [("Rain of Stars", "星落如雨", "星落如雨", "مطر النجوم"),
            ("Falling stars deal #value# damage, 50% more to flying units.", "星雨造成#value#点伤害，对飞行单位提高50%。",
             "星雨造成#value#點傷害，對飛行單位提高50%。", "وابل من النجوم يُلحق #value# من الضرر، ويزيد 50% ضد الوحدات الطائرة.")],
    30007: [("Spring of Life", "生命之泉", "生命之泉", "ينبوع الحياة"),
            ("Heals #value# at once and #svalue# every 2 s.", "立即治疗#value#点，之后每2秒治疗#svalue#点。",
             "立即治療#value#點，之後每2秒治療#svalue#點。", "يشفي #value# فورًا و#svalue# كل ثانيتين.")],
    30008: [("Horn of the Woods", "森林号角", "森林號角", "بوق الغابة"), SUMMONS],
    30009: [("Stampede", "鹿群奔腾", "鹿群奔騰", "اندفاع القطيع"),
            ("Deals #value# damage and drives enemies back.", "造成#value#点伤害，并将敌人击退。", "造成#value#點傷害，並將敵人擊退。",
             "يُلحق #value# من الضرر ويدفع الأعداء إلى الخلف.")],
    30010: [("Blood Roar", "嗜血怒吼", "嗜血怒吼", "زئير الدم"),
            ("Your troops strike #svalue# faster for #time# s.", "己方部队攻击间隔缩短#svalue#，持续#time#秒。",
             "己方部隊攻擊間隔縮短#svalue#，持續#time#秒。", "تضرب قواتك أسرع بنسبة #svalue# لمدة #time# ث.")],
    30011: [("Earthsplitter", "裂地猛击", "裂地猛擊", "شقّ الأرض"),
            ("Deals #value# damage and stuns for #time# s.", "造成#value#点伤害，并使敌人眩晕#time#秒。", "造成#value#點傷害，並使敵人暈眩#time#秒。",
             "يُلحق #value# من الضرر ويشلّ الحركة لمدة #time# ث.")],
    30012: [("Swamp Breath", "沼泽之息", "沼澤之息", "نَفَس المستنقع"),
            ("Deals #value# damage and poisons for #time# s.", "造成#value#点伤害，并使敌人中毒#time#秒。",
             "造成#value#點傷害，並使敵人中毒#time#秒。", "يُلحق #value# من الضرر ويسمّم لمدة #time# ث.")],
    30013: [("Call of the Bones", "白骨召唤", "白骨召喚", "نداء العظام"), SUMMONS],
    30014: [("Come Here!", "冲我来！", "衝我來！", "تعالوا إليّ!"),
            ("Enemies in reach attack only him for #time# s and take damage in return.", "附近敌人在#time#秒内只攻击他，并受到反伤。",
             "附近敵人在#time#秒內只攻擊他，並受到反傷。", "يهاجمه الأعداء القريبون لمدة #time# ث ويرتد عليهم الضرر.")],
    30015: [("Skin of Iron", "钢铁之肤", "鋼鐵之膚", "جلد الحديد"),
            ("Nothing can hurt him for #time# s.", "#time#秒内不受任何伤害。", "#time#秒內不受任何傷害。",
             "لا شيء يؤذيه لمدة #time# ث.")],
    30016: [("Three Hammers", "三重雷锤", "三重雷錘", "المطارق الثلاث"),
            ("Deals #value# damage and stuns for #time# s.", "造成#value#点伤害，并使敌人眩晕#time#秒。", "造成#value#點傷害，並使敵人暈眩#time#秒。",
             "تُلحق #value# من الضرر وتشلّ الحركة لمدة #time# ث.")],
    30017: [("Flying Sparks", "火花四溅", "火花四濺", "شرر متطاير"),
            ("Deals #value# damage, 50% more to heroes.", "造成#value#点伤害，对英雄提高50%。",
             "造成#value#點傷害，對英雄提高50%。", "يُلحق #value# من الضرر، ويزيد 50% ضد الأبطال.")],
    30018: [("Ember Dragon", "余烬炎龙", "餘燼炎龍", "تنين الجمر"),
            ("A fire dragon sweeps the field: deals #value# damage and burns for #time# s.",
             "炎龙贯穿全场，造成#value#点伤害，并使敌人燃烧#time#秒。", "炎龍貫穿全場，造成#value#點傷害，並使敵人燃燒#time#秒。",
             "تنين من نار يجتاح الميدان: يُلحق #value# من الضرر ويحرق لمدة #time# ث.")],
    30019: [("Firestorm", "烈焰风暴", "烈焰風暴", "عاصفة النار"),
            ("Deals #value# damage and burns for #time# s.", "造成#value#点伤害，并使敌人燃烧#time#秒。",
             "造成#value#點傷害，並使敵人燃燒#time#秒。", "تُلحق #value# من الضرر وتحرق لمدة #time# ث.")],
    30020: [("Three Shadows", "三重魅影", "三重魅影", "ثلاثة ظلال"),
            ("Deals #value# damage, more to heroes, and lowers their attack for #time# s.",
             "造成#value#点伤害，对英雄更高，并降低其攻击#time#秒。", "造成#value#點傷害，對英雄更高，並降低其攻擊#time#秒。",
             "تُلحق #value# من الضرر، وأكثر بالأبطال، وتخفض هجومهم لمدة #time# ث.")],
    30021: [("Whispers", "耳语", "耳語", "همسات"),
            ("Enemy soldiers fight for you for #time# s.", "使敌方士兵倒戈#time#秒。", "使敵方士兵倒戈#time#秒。",
             "يقاتل جنود العدو في صفك لمدة #time# ث.")],
    30022: [("Blizzard", "暴风雪", "暴風雪", "عاصفة ثلجية"),
            ("Deals #value# damage and slows by #svalue# for #time# s.", "造成#value#点伤害，并减速#svalue#，持续#time#秒。",
             "造成#value#點傷害，並減速#svalue#，持續#time#秒。", "تُلحق #value# من الضرر وتبطئ بنسبة #svalue# لمدة #time# ث.")],
    30023: [("Winter Tide", "凛冬海啸", "凜冬海嘯", "مدّ الشتاء"),
            ("A wave floods the field: deals #value# damage and drives enemies back.", "巨浪席卷全场，造成#value#点伤害，并击退所有敌人。",
             "巨浪席捲全場，造成#value#點傷害，並擊退所有敵人。", "موجة تغمر الميدان كله: تُلحق #value# من الضرر وتدفع الأعداء إلى الخلف.")],
    30024: [("King's Temper", "巨魔王之怒", "巨魔王之怒", "غضب الملك"),
            ("Deals #value# damage to everyone in front of him.", "对面前所有敌人造成#value#点伤害。", "對面前所有敵人造成#value#點傷害。",
             "يُلحق #value# من الضرر بكل من أمامه.")],
    30025: [("Belly Flop", "泰山压顶", "泰山壓頂", "السقطة الساحقة"),
            ("Deals #value# damage and stuns for #time# s.", "造成#value#点伤害，并使敌人眩晕#time#秒。", "造成#value#點傷害，並使敵人暈眩#time#秒。",
             "تُلحق #value# من الضرر وتشلّ الحركة لمدة #time# ث.")],
    31000: [("Healing Potion", "治疗药水", "治療藥水", "جرعة الشفاء"),
            ("Heals your whole army: #svalue# of its health every 2 s for #time# s.",
             "治疗全军，每2秒恢复#svalue#生命，持续#time#秒。", "治療全軍，每2秒恢復#svalue#生命，持續#time#秒。",
             "تشفي جيشك كله: #svalue# من صحته كل ثانيتين لمدة #time# ث.")],
    31001: [("Potion of Fury", "狂怒药水", "狂怒藥水", "جرعة الغضب"),
            ("Raises the attack of your whole army by #svalue# for #time# s.", "全军攻击提高#svalue#，持续#time#秒。",
             "全軍攻擊提高#svalue#，持續#time#秒。", "ترفع هجوم جيشك كله بنسبة #svalue# لمدة #time# ث.")],
    31002: [("Quick Brew", "疾风药水", "疾風藥水", "شراب السرعة"),
            ("Your whole army strikes #svalue# faster for #time# s.", "全军攻击间隔缩短#svalue#，持续#time#秒。",
             "全軍攻擊間隔縮短#svalue#，持續#time#秒。", "يضرب جيشك كله أسرع بنسبة #svalue# لمدة #time# ث.")],
    31003: [("Stoneskin Potion", "石肤药水", "石膚藥水", "جرعة الجلد الحجري"),
            ("Your whole army takes less damage for #time# s.", "全军受到的伤害减少，持续#time#秒。", "全軍受到的傷害減少，持續#time#秒。",
             "يتلقى جيشك كله ضررًا أقل لمدة #time# ث.")],
    31004: [("Scroll of Healing", "治疗卷轴", "治療卷軸", "لفافة الشفاء"),
            ("Heals #value# at once, then #svalue# every 2 s for #time# s.", "立即治疗#value#点，之后每2秒恢复#svalue#，持续#time#秒。",
             "立即治療#value#點，之後每2秒恢復#svalue#，持續#time#秒。", "تشفي #value# فورًا ثم #svalue# كل ثانيتين لمدة #time# ث.")],
    31005: [("Scroll of Earthquakes", "地震卷轴", "地震卷軸", "لفافة الزلزال"),
            ("Deals #value# damage and stuns for #time# s.", "造成#value#点伤害，并使敌人眩晕#time#秒。", "造成#value#點傷害，並使敵人暈眩#time#秒。",
             "تُلحق #value# من الضرر وتشلّ الحركة لمدة #time# ث.")],
    31006: [("Scroll of Frenzy", "狂暴卷轴", "狂暴卷軸", "لفافة الهياج"),
            ("Your troops in the area strike #svalue# faster for #time# s.", "范围内己方攻击间隔缩短#svalue#，持续#time#秒。",
             "範圍內己方攻擊間隔縮短#svalue#，持續#time#秒。", "تضرب قواتك في المنطقة أسرع بنسبة #svalue# لمدة #time# ث.")],
    31007: [("Scroll of Tornadoes", "龙卷风卷轴", "龍捲風卷軸", "لفافة الإعصار"),
            ("Deals #value# damage and slows by #svalue# for #time# s.", "造成#value#点伤害，并减速#svalue#，持续#time#秒。",
             "造成#value#點傷害，並減速#svalue#，持續#time#秒。", "تُلحق #value# من الضرر وتبطئ بنسبة #svalue# لمدة #time# ث.")],
    31008: [("Scroll of Thunder", "落雷卷轴", "落雷卷軸", "لفافة الرعد"),
            ("Deals #value# damage, even to buildings.", "造成#value#点伤害，对建筑同样有效。", "造成#value#點傷害，對建築同樣有效。",
             "تُلحق #value# من الضرر، وبالمباني أيضًا.")],
    31009: [("Scroll of Lightning", "电击卷轴", "電擊卷軸", "لفافة البرق"),
            ("Deals #value# damage, 50% more to flying units.", "造成#value#点伤害，对飞行单位提高50%。",
             "造成#value#點傷害，對飛行單位提高50%。", "تُلحق #value# من الضرر، ويزيد 50% ضد الوحدات الطائرة.")],
    31010: [("Scroll of Weakness", "虚弱卷轴", "虛弱卷軸", "لفافة الوهن"),
            ("Lowers the attack of enemies in the area by #svalue# for #time# s.", "范围内敌人攻击降低#svalue#，持续#time#秒。",
             "範圍內敵人攻擊降低#svalue#，持續#time#秒。", "تخفض هجوم الأعداء في المنطقة بنسبة #svalue# لمدة #time# ث.")],
    31011: [("Scroll of Bloodthirst", "嗜血卷轴", "嗜血卷軸", "لفافة التعطش للدم"),
            ("Deals #value# damage, then takes #svalue# of what is left every 2 s for #time# s.",
             "造成#value#点伤害，之后每2秒夺走剩余生命的#svalue#，持续#time#秒。", "造成#value#點傷害，之後每2秒奪走剩餘生命的#svalue#，持續#time#秒。",
             "تُلحق #value# من الضرر ثم تسلب #svalue# مما تبقى كل ثانيتين لمدة #time# ث.")],
    31012: [("Herbal Tea", "草药茶", "草藥茶", "شاي الأعشاب"),
            ("Heals your whole army a little: #svalue# every 2 s for #time# s.", "小幅治疗全军，每2秒恢复#svalue#，持续#time#秒。",
             "小幅治療全軍，每2秒恢復#svalue#，持續#time#秒。", "يشفي جيشك كله قليلًا: #svalue# كل ثانيتين لمدة #time# ث.")],
}
texts("skills", {
    **{f"skill_{me}": name for me, (name, _) in NAMES.items()},
    **{f"skill_info_{me}": does for me, (_, does) in NAMES.items()},
    # under a skill that is being aimed
    "2272": ("Enemies:", "敌方：", "敵方：", "الأعداء:"),
    "2273": ("Your troops:", "己方：", "己方：", "قواتك:"),
    "2274": ("damage", "伤害", "傷害", "ضرر"),
    "2275": ("support", "支援", "支援", "دعم"),
})
