"""What attacks do to armour, and what the server knows of battles."""

from recipe import by_level, table, texts

FACTORS = {  # against armour 0 to 5: none, light, medium, heavy, fortified, heroes
    "normal": [1.25, 1, 1.5, 0.75, 0.7, 0.75],
    "prick": [1, 1.5, 0.75, 1.25, 0.35, 0.75],
    "atfd": [0.75, 1.25, 1, 1, 1.75, 0.5],
    "magic": [1, 0.75, 1.25, 1.5, 0.35, 0.75],
    "chaos": [1] * 6,
    "hero": [1, 1, 1, 1, 0.5, 1],
}
table("fightAtype", {attack: dict(enumerate(factors)) for attack, factors in FACTORS.items()})

texts("battle", {
    # attacks
    "2623": ("Blade", "斩击", "斬擊", "نصل"),
    "2625": ("Piercing", "穿刺", "穿刺", "اختراق"),
    "2627": ("Siege", "攻城", "攻城", "حصار"),
    "2629": ("Magic", "魔法", "魔法", "سحر"),
    "2631": ("Chaos", "混沌", "混沌", "فوضى"),
    "2633": ("Heroic", "英雄", "英雄", "بطولي"),
    # armour
    "ac_1": ("No armour", "无甲", "無甲", "بلا درع"),
    "2624": ("Light armour", "轻甲", "輕甲", "درع خفيف"),
    "2626": ("Medium armour", "中甲", "中甲", "درع متوسط"),
    "2628": ("Heavy armour", "重甲", "重甲", "درع ثقيل"),
    "2630": ("Fortified", "城甲", "城甲", "محصّن"),
    "1310": ("Heroes", "英雄", "英雄", "الأبطال"),
    "2634": ("Divine armour", "神甲", "神甲", "درع سماوي"),
    # "Light armour x1.5, Medium armour x0.75"
    "soldier_attack_effect": (" x%s", "×%s", "×%s", " ×%s"),
    "comma": (", ", "，", "，", "، "),
    "chaos": ("The same against everyone", "对所有目标一视同仁", "對所有目標一視同仁", "متساوٍ ضد الجميع"),
    "1838": ("Air", "空中", "空中", "الجو"),
    "1839": ("Ground", "地面", "地面", "الأرض"),
    "1840": ("Ground and air", "地面和空中", "地面和空中", "الأرض والجو"),
    "soldier_nature_1000": ("#value1# (#value2#)", "#value1#（#value2#）", "#value1#（#value2#）", "#value1# (#value2#)"),
})

# What may lie over a battlefield; every figure that is not given is 0.
BUFFS = {
    49001: dict(sky_atk=10, target=2, picture=1),
    49002: dict(sky_atk=10, target=2, picture=2),
    49003: dict(attack=20, hp=-10, target=2, picture=2),
    49004: dict(attack=10, hp=-20, target=2, picture=3),
    49006: dict(attack=-20, **{"def": 20}, target=1, picture=3),
    49007: dict(attack=20, target=3, picture=2),
    49008: dict(attack=50, target=5, picture=1),
    49009: dict(wit=20, target=1, picture=2),
    49010: dict(**{"def": 20}, target=4, picture=2),
    49012: dict(be_skill=20, target=0, picture=2),
    49013: dict(be_skill=-50, left_hp=90, target=0, picture=1),
    49014: dict(be_atk=-50, left_hp=50, target=0, picture=2),
    49015: dict(magic=30, target=1, picture=2),
    49016: dict(cd=-20, target=0, picture=2),
}
texts("battlefields", {f"buff{buff}": text for buff, text in {
    49001: ("Thin air: attack of flying units +10%", "稀薄的空气：飞行单位攻击+10%", "稀薄的空氣：飛行單位攻擊+10%",
            "هواء خفيف: من يطير يضرب أقوى بنسبة 10%"),
    49002: ("Clear sky: attack of flying units +10%", "晴空万里：飞行单位攻击+10%", "晴空萬里：飛行單位攻擊+10%",
            "سماء صافية: من يطير يضرب أقوى بنسبة 10%"),
    49003: ("Hot blood: attack +20%, health -10%", "热血沸腾：攻击+20%，生命-10%", "熱血沸騰：攻擊+20%，生命-10%",
            "دم حار: الهجوم +20%، الصحة -10%"),
    49004: ("Dry heat: attack +10%, health -20%", "酷热难耐：攻击+10%，生命-20%", "酷熱難耐：攻擊+10%，生命-20%",
            "حر جاف: الهجوم +10%، الصحة -20%"),
    49006: ("Thick mud: attack -20%, defence +20%", "泥泞之地：攻击-20%，防御+20%", "泥濘之地：攻擊-20%，防禦+20%",
            "وحل عميق: الهجوم -20%، الدفاع +20%"),
    49007: ("Sharp stones: attack +20%", "锋利碎石：攻击+20%", "鋒利碎石：攻擊+20%", "حجارة حادة: الهجوم +20%"),
    49008: ("Red moon: attack +50%", "血月当空：攻击+50%", "血月當空：攻擊+50%", "قمر أحمر: الهجوم +50%"),
    49009: ("Old library: wisdom +20%", "古老书库：智慧+20%", "古老書庫：智慧+20%", "مكتبة قديمة: الحكمة +20%"),
    49010: ("High grass: defence +20%", "高草丛生：防御+20%", "高草叢生：防禦+20%", "عشب طويل: الدفاع +20%"),
    49012: ("Wild magic: skill damage +20%", "魔力外溢：技能伤害+20%", "魔力外溢：技能傷害+20%",
            "سحر منفلت: ضرر المهارات +20%"),
    49013: ("Last breath: the badly wounded take half damage from skills", "最后一息：重伤者受到的技能伤害减半", "最後一息：重傷者受到的技能傷害減半",
            "النفَس الأخير: نصف ضرر المهارات على المصابين بشدة"),
    49014: ("Stubborn ground: the wounded take half damage from attacks", "坚韧之地：伤员受到的攻击伤害减半", "堅韌之地：傷兵受到的攻擊傷害減半",
            "أرض عنيدة: نصف ضرر الضربات على الجرحى"),
    49015: ("Ley line: magic +30%", "魔力地脉：魔法+30%", "魔力地脈：魔法+30%", "خط السحر: السحر +30%"),
    49016: ("Tailwind: time between attacks -20%", "顺风而行：攻击间隔-20%", "順風而行：攻擊間隔-20%",
            "ريح مواتية: الهجمات أسرع بنسبة 20%"),
}.items()})
FIGURES = ["attack", "def", "hp", "magic", "wit", "sky_atk", "be_atk", "be_skill", "cd", "skill", "left_hp", "target"]
table("battleBuff", {buff: {name: is_.get(name, 0) for name in FIGURES} |
                     {"desc": f"buff{buff}", "effectType": f"buff0000{is_['picture']}"} for buff, is_ in BUFFS.items()})

# Opponents by trophies: the last trophy of the band, then the strengths that are looked for.
BANDS = [
    (100, 1, 15, 1, 23, 1, 23, 0, 10000, 5),
    (300, 16, 25, 10, 38, 3, 38, 0, 10000, 5),
    (500, 26, 45, 15, 68, 5, 68, 0, 10000, 5),
    (700, 46, 120, 30, 180, 9, 180, 0, 10000, 5),
    (900, 121, 160, 80, 192, 24, 240, 2, 10, 8),
    (1400, 161, 280, 105, 336, 32, 420, 2, 8, 8),
    (1900, 281, 360, 185, 432, 56, 540, 3, 5, 8),
    (2400, 361, 380, 240, 456, 72, 570, 3, 5, 10),
    (2900, 381, 490, 255, 588, 76, 735, 5, 5, 10),
    (3400, 491, 590, 325, 708, 98, 885, 5, 5, 10),
    (3900, 591, 655, 395, 786, 118, 983, 5, 5, 15),
    (4400, 656, 675, 435, 810, 131, 1013, 5, 5, 15),
    (500000, 676, 695, 450, 834, 135, 1043, 5, 5, 15),
]


def band(first, last, low, high, reduce, add, empty_low, empty_high, number, most, seconds):
    strengths = {f"{who}_sword_{name}": value for who in ("pt", "ls")
                 for name, value in [("min", low), ("max", high), ("extend_reduce", reduce), ("extend_add", add)]}
    return {"trophy_min": first, "trophy_max": last, **strengths, "empty_sword_min": empty_low,
            "empty_sword_max": empty_high, "ls_matching_num": number, "ls_max_num": most, "sword_extend_time": seconds,
            "sword_extend_add_count": 5, "sword_extend_reduce_count": 5, "trophy_extend_add": 200,
            "trophy_extend_add_count": 5, "trophy_extend_reduce": 90, "trophy_extend_reduce_count": 5}


table("battleMatching", by_level(band(first, *rest) for first, rest in zip([0] + [b[0] + 1 for b in BANDS], BANDS)))
