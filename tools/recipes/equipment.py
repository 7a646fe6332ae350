"""Pieces of equipment, and what fragments of emblems become."""

from recipe import table, texts

# Which hero may wear it, how fine it is, its strength in his attribute.
WEAPONS = {
    123001: ("str", 1, 1.4, ("Worn Sword", "旧铁剑", "舊鐵劍", "سيف بالٍ")),
    123002: ("str", 2, 1.6, ("Soldier's Sword", "军用长剑", "軍用長劍", "سيف الجندي")),
    123003: ("str", 3, 1.8, ("Captain's Sword", "队长佩剑", "隊長佩劍", "سيف القائد")),
    123004: ("str", 4, 2, ("Oathkeeper", "守誓之剑", "守誓之劍", "حافظ العهد")),
    123005: ("agi", 1, 1.4, ("Worn Dagger", "旧匕首", "舊匕首", "خنجر بالٍ")),
}
BONUSES = ["e_attack", "e_def", "e_hp", "e_spd", "e_att_spd", "e_att_bomb", "e_att_bomb_rate", "e_drain_life_rate",
           "e_ref", "e_hp_r", "e_mp_r", "e_effect"]
table("equip", {me: {
    "id": me, "name": f"en{me}", "icon": str(me), "e_level": grade, "equipType": "weapon",
    "equipGroup": 1 if attribute == "str" else 2, "level": 1, "e_limit": attribute,
    **{f"e_{name}": strength if name == attribute else 0 for name in ("str", "agi", "int")},
    **dict.fromkeys(BONUSES, 0), "random_val1": 0.5, "random_val2": 0.4,
} for me, (attribute, grade, strength, _) in WEAPONS.items()})
texts("equipment", {f"en{me}": name for me, (_, _, _, name) in WEAPONS.items()})

# Raising a piece by a star, for each level that it can have: stones, chance, chance shown.
STARS = [(1, 85, 90), (5, 65, 70), (10, 45, 50), (15, 25, 30), (20, 10, 10)]
COINS = {1: 100, 5: 200, 10: 400, 15: 600, 20: 800, 25: 1000, 30: 1200, 35: 2000}
table("equipUp", dict(enumerate((
    {"level": level, "e_star": star, "coin": (star + 1) * coins, "stone_num": stones, "success_rate": chance,
     "show_success_rate": shown, "loss": int(star > 0)}
    for level, coins in COINS.items() for star, (stones, chance, shown) in enumerate(STARS)), 1)))

# What 50 fragments of a kind become: the coins it costs, and the chance of each item out of 10000.
ITEMS = [51001, 51003, 51101, 51102, 51201, 51202, 51203, 51301, 51302, 51303, 51306, 59233, 59234, 59236, 59237, 59239,
         59240]
FRAGMENTS = {
    58000: (20000, {51001: 2000, 51003: 1100, 51101: 2000, 51102: 1100, 51201: 2000, 51202: 1100, 51203: 700}),
    58001: (12000, {51001: 10000}),
    58002: (12000, {51101: 10000}),
    58003: (12000, {51201: 10000}),
    58004: (20000, {51003: 10000}),
    58005: (20000, {51102: 10000}),
    58006: (20000, {51202: 10000}),
    58007: (30000, {51203: 10000}),
    58008: (60000, {51301: 10000}),
    58009: (60000, {51302: 10000}),
    58010: (60000, {51303: 10000}),
    58011: (60000, {51306: 10000}),
    58012: (5000, {59233: 1800, 59234: 1500, 59236: 1850, 59237: 1500, 59239: 1850, 59240: 1500}),
    58013: (30000, {51301: 2500, 51302: 2500, 51303: 2500, 51306: 2500}),
}
table("emblemCompose", {fragment: {"needNum": 50, "needCoin": coins, **{item: chances.get(item, 0) for item in ITEMS}}
                        for fragment, (coins, chances) in FRAGMENTS.items()})
