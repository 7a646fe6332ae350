"""What guilds research together."""

from recipe import table, texts

SPEED = [0.05, 0.08, 0.12, 0.22, 0.35, 0.5]
EXP = [150000, 400000, 800000, 1400000, 2300000, 3600000]
MORE_EXP = [200000, 600000, 1200000, 2000000, 3200000, 4800000]
CREDITS = [5, 8, 10, 15, 20, 20]
PRICES = [("wood", 1000), ("wood", 2000), ("wood", 3500), ("coin", 5000), ("coin", 7500), ("coin", 10000)]
COIN_PRICES = PRICES[:2] + [("coin", price) for price in (3500, 5000, 7500, 10000)]

# Effect, place in the tree, what must be known before, value at level 0, experience at which a level is reached,
# diamonds or resources for a donation, value at each level.
TECHNOLOGIES = {
    101: ("state_member", 1, [], 0, [100000, 250000, 500000, 950000, 1750000], CREDITS[:5],
          PRICES[:4] + [("coin", 8000)], [2, 4, 6, 8, 10]),
    102: ("soldier_speed_up", 2, ["101", 1], 0, EXP, CREDITS, PRICES, SPEED),
    103: ("item_speed_up", 5, ["102", 3], 0, EXP, CREDITS, PRICES, SPEED),
    104: ("help_time", 8, ["102", 5], 0, MORE_EXP, CREDITS, PRICES, SPEED),
    105: ("donate_return", 3, ["101", 1], 0, MORE_EXP, CREDITS,
          [("wood", price) for price in (1000, 2000, 3500, 5000, 7500, 10000)], SPEED),
    106: ("reinforce_time", 6, ["105", 3], 0, [200000, 800000, 1800000], [10, 15, 20],
          [("wood", price) for price in (3500, 5000, 7500)], [5, 7, 10]),
    107: ("reinforce_amount", 9, ["105", 5], 20, [300000, 1000000, 2100000, 3600000], [10, 15, 20, 20],
          [("wood", price) for price in (3500, 5000, 7500, 10000)], [6, 12, 20, 30]),
    108: ("reinforce_up", 10, ["105", 5], 0, [300000, 1000000, 2200000], [15, 20, 20],
          [("wood", price) for price in (5000, 7500, 10000)], [1, 2, 3]),
    109: ("kill_exp", 4, ["101", 1], 0, EXP, CREDITS, COIN_PRICES, [0.1, 0.15, 0.23, 0.41, 0.65, 0.9]),
    110: ("gift_more", 12, ["109", 5], 0, MORE_EXP, CREDITS,
          [("wood", 2000), ("wood", 3500)] + [("coin", price) for price in (5000, 6500, 9000, 12000)],
          [5, 10, 15, 20, 25, 30]),
    111: ("treat_amount", 7, ["109", 3], 0, EXP, CREDITS, COIN_PRICES, [10, 20, 30, 40, 50, 60]),
    112: ("kill_resource", 11, ["109", 5], 0, EXP, CREDITS, COIN_PRICES, [0.08, 0.12, 0.18, 0.25, 0.35, 0.5]),
}
table("sociatyTechnology", {id: {
    "name": effect, "effect": effect, "desc": f"state_technology_{id + 899}", "pos_id": place, "unlock": unlock,
    "initial_value": initial, "useless": 0,
    "growth": {"exp": exp, "needCredits": credits, "needItems": [[price] for price in prices], "effectValue": values},
} for id, (effect, place, unlock, initial, exp, credits, prices, values) in TECHNOLOGIES.items()})

RESEARCH = {
    "state_member": ("Great Hall", "议事大厅", "議事大廳", "القاعة الكبرى"),
    "soldier_speed_up": ("Drill", "操练", "操練", "التدريب المكثف"),
    "item_speed_up": ("Craftsmanship", "工艺", "工藝", "إتقان الصنعة"),
    "help_time": ("Helping Hands", "互助", "互助", "الأيدي المساعدة"),
    "donate_return": ("Gratitude", "回馈", "回饋", "الامتنان"),
    "reinforce_time": ("Messengers", "信使", "信使", "الرسل"),
    "reinforce_amount": ("Camps", "营地", "營地", "المعسكرات"),
    "reinforce_up": ("Veterans", "老兵", "老兵", "المحاربون القدامى"),
    "kill_exp": ("Art of War", "兵法", "兵法", "فن الحرب"),
    "gift_more": ("Generosity", "慷慨", "慷慨", "الكرم"),
    "treat_amount": ("Healing Herbs", "草药", "草藥", "الأعشاب الشافية"),
    "kill_resource": ("Spoils", "战利品", "戰利品", "الغنائم"),
}
EFFECTS = [
    ("The guild can have more members.", "增加公会成员上限。", "增加公會成員上限。", "تتسع النقابة لأعضاء أكثر."),
    ("Soldiers train faster.", "加快士兵训练速度。", "加快士兵訓練速度。", "يتدرب الجنود أسرع."),
    ("Hourglasses speed workshops up even more.", "沙漏对工坊的加速效果更强。", "沙漏對工坊的加速效果更強。",
     "تزيد الساعات الرملية سرعة الورش أكثر."),
    ("Help from members saves more time.", "成员的帮助可节省更多时间。", "成員的幫助可節省更多時間。",
     "توفر مساعدة الأعضاء وقتًا أكثر."),
    ("Part of each donation is refunded.", "返还部分捐献。", "返還部分捐獻。", "يعود جزء من كل تبرع."),
    ("Request reinforcements more often.", "缩短请求援军的间隔。", "縮短請求援軍的間隔。", "يمكنك طلب الجنود مرات أكثر."),
    ("Request more reinforcements at a time.", "增加可请求的援军数量。", "增加可請求的援軍數量。", "يمكنك طلب جنود أكثر."),
    ("Raises the level of the reinforcements you send.", "提升你派出的援军等级。", "提升你派出的援軍等級。",
     "الجنود الذين ترسلهم إلى الأعضاء أعلى مستوى."),
    ("Earn more experience for defeating soldiers.", "击败士兵可获得更多经验。", "擊敗士兵可獲得更多經驗。",
     "يمنحك الجنود المهزومون خبرة أكثر."),
    ("Guild gifts hold more.", "公会礼物内容更丰富。", "公會禮物內容更豐富。", "تحتوي هدايا النقابة على المزيد."),
    ("The infirmary can heal more soldiers.", "医馆可治疗更多伤兵。", "醫館可治療更多傷兵。", "يعالج المشفى جنودًا أكثر."),
    ("Earn more coins and wood for defeating soldiers.", "击败士兵可获得更多金币和木材。", "擊敗士兵可獲得更多金幣和木材。",
     "يمنحك الجنود المهزومون عملات وخشبًا أكثر."),
]
texts("research", RESEARCH | {f"state_technology_{1000 + i}": effect for i, effect in enumerate(EFFECTS)})
