"""What the chests hold, as the shop tells it and the server draws it."""

from recipe import line, table, texts

KINDS = [
    ("Coins and wood", "金币和木材", "金幣和木材", "عملات وخشب"),
    ("Materials for potions and scrolls", "药水和卷轴材料", "藥水和卷軸材料", "مواد الجرعات واللفائف"),
    ("Materials for emblems", "徽章材料", "徽章材料", "مواد الشعارات"),
    ("Potions and scrolls", "药水和卷轴", "藥水和卷軸", "جرعات ولفائف"),
    ("Soldier emblems", "士兵徽章", "士兵徽章", "شعارات الجنود"),
    ("Rare soldier emblems", "稀有士兵徽章", "稀有士兵徽章", "شعارات الجنود النادرة"),
    ("Books", "技能书", "技能書", "كتب"),
    ("Hero emblems", "英雄徽章", "英雄徽章", "شعارات الأبطال"),
    ("Legendary hero emblems", "传说英雄徽章", "傳說英雄徽章", "شعارات الأبطال الأسطورية"),
    ("Hourglasses", "沙漏", "沙漏", "ساعات رملية"),
]
texts("chests", {f"show_{kind}": name for kind, name in enumerate(KINDS, 1)})

# In 10000 chests, for each kind: at level 1, at the highest level.
CHANCES = {
    59948: (7, [(0, 0)] * 10),  # not told
    59949: (12, [(0, 0)] * 10),
    59951: (12, [(3000, 1460), (2000, 1120), (1500, 1500), (1000, 1000), (1400, 1620), (200, 860), (500, 1050), (300, 850),
                 (0, 110), (100, 430)]),
    59952: (12, [(1000, 450), (500, 60), (1000, 780), (500, 500), (2500, 1840), (800, 1460), (1200, 1420), (1800, 2240),
                 (200, 530), (500, 720)]),
}


def chances(levels, kinds):
    return {kind: {"itemCategory": f"show_{kind}"} | {level: share / 10000 for level, share in
                                                      enumerate(line(first, last, levels), 1)}
            for kind, (first, last) in enumerate(kinds, 1)}


table("probabilityShow", {chest: {"item_probability": chances(*of)} for chest, of in CHANCES.items()})
