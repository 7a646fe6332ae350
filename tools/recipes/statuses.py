"""Effects that last for a while: on units in battle, and on players."""

from recipe import table, texts


def steps(first, more, levels=10):
    """Numbers that grow by the same amount at each level."""
    return [round(first + more * i, 3) for i in range(levels)]


def status(attr, value, time, every=None, group=0, shows=(), loads=(), attack=0, on_body=0):
    """`every`: seconds between two applications, else one; `attack`: the share of the caster's that is added. A status
    ends others of its group."""
    def as_list(figure):
        return figure if isinstance(figure, list) else [figure]

    return {"attr": attr, "statusup": {"value": as_list(value), "attack_add": as_list(attack), "time": as_list(time)},
            "span": [every, 0] if every else [], "connect": group, "className": list(shows), "timelineName": [],
            "beHitPosY": on_body, "needName": list(loads), "name": attr, "stip": "", "target": ""}


# Groups
FASTER, ATTACK, WEAKER, SLOWER, CURSE = 6, 14, 15, 21, 22
BURNS, POISON, HEALS, REFLECTS, STUN, TAUNT = 31, 32, 41, 57, 73, 74
SOLDIER = 25  # levels of what soldiers do

table("status", {
    # of heroes, by the level of the skill
    60001: status("actionCD", steps(-0.2, -0.03), steps(5, 0.5), group=FASTER, shows=["stt318"], loads=["stt318"]),
    60002: status("hp", 0, 10, every=2, group=POISON, shows=["stt065"], attack=0.4),
    60003: status("hp", steps(-100, -100), 10, every=2, group=HEALS, shows=["shengminghuifu"], loads=["stt118"]),
    60004: status("attack", steps(0.15, 0.03), steps(6, 0.4), group=ATTACK, shows=["stt069"],
                  loads=["stt069", "anim_plus"]),
    60005: status("undo", 1, steps(4, 0.5), group=STUN, shows=["stt028"]),
    60006: status("ref", steps(150, 90), 10, group=REFLECTS, shows=["fanji"], loads=["skl015"]),
    60040: status("speed", steps(-0.3, -0.03), steps(3, 0.3), group=SLOWER, shows=["anim_retard"],
                  loads=["anim_retard"]),
    60041: status("attacked", steps(-0.15, -0.03), steps(6, 0.4), group=CURSE, shows=["anim_qunfang"]),
    60042: status("unatted", 1, steps(3, 0.3), shows=["anim_qunfang"]),
    60043: status("hp", 0, steps(5, 0.2), every=1, group=BURNS, shows=["stt073"], loads=["stt085"], attack=0.25),
    60044: status("attack", steps(-0.15, -0.03), steps(5, 0.4), group=WEAKER, shows=["anim_decline"],
                  loads=["anim_decline"]),
    60045: status("debuff", 1, steps(3, 0.2)),
    # The boss shrugs these five off.
    60015: status("undo", 1, steps(0.5, 0.02, SOLDIER), group=STUN, shows=["stt028"]),
    60026: status("returned", 1, steps(4, 0.4), shows=["stt319"], loads=["anim_Charm"]),
    60027: status("taunt", 1, steps(4, 0.4), group=TAUNT, shows=["anim_chaofeng"], loads=["animqvB_chaofeng"]),
    60029: status("repel", 1, 0.5),
    65013: status("undo", 1, 3, group=STUN, shows=["stt028"]),
    # of soldiers, by their own level
    60101: status("hp", 0, 3, every=1, group=BURNS, shows=["stt073"], loads=["stt085"], attack=0.1),
    60102: status("attack", steps(-0.1, -0.008, SOLDIER), 4, group=WEAKER, shows=["anim_decline"],
                  loads=["anim_decline"]),
    60103: status("attacked", steps(0.1, 0.008, SOLDIER), 4, group=CURSE, shows=["stt104"], loads=["stt104"]),
    60104: status("hp", 0, 3, every=1, group=BURNS + 2, shows=["anim_bleed"], loads=["anim_bleed"], attack=0.08),
    60105: status("hp", 0, 6, every=2, group=POISON, shows=["stt065"], attack=0.15),
    60106: status("actionCD", steps(0.12, 0.01, SOLDIER), 4, group=FASTER + 1, shows=["anim_retard"],
                  loads=["anim_retard"]),
    60107: status("attack", steps(0.15, 0.02, SOLDIER), 2.5),
    60108: status("attack", steps(0.15, 0.02, SOLDIER), 6, group=ATTACK, shows=["stt069"],
                  loads=["stt069", "anim_plus"]),
    60110: status("actionCD", steps(0.2, 0.01, SOLDIER), 4, group=FASTER + 1, shows=["anim_retard"],
                  loads=["anim_retard"]),
    # of items used in battle
    65001: status("hpPCT", -0.03, 10, every=2, group=HEALS, shows=["BuffHpAdd"]),
    65002: status("attack", 0.25, 15, group=ATTACK, shows=["stt069"], loads=["stt069", "anim_plus"]),
    65003: status("actionCD", -0.2, 15, group=FASTER, shows=["BuffSpeedAdd"]),
    65004: status("attacked", -0.2, 15, group=CURSE, shows=["anim_qunfang"]),
    65005: status("hpPCT", -0.05, 10, every=2, group=HEALS, shows=["BuffHpAdd"]),
    65006: status("actionCD", -0.35, 8, group=FASTER, shows=["BuffSpeedAdd"]),
    65007: status("speed", -0.5, 6, group=SLOWER, shows=["anim_retard"], loads=["anim_retard"]),
    65008: status("attack", -0.3, 8, group=WEAKER, shows=["BuffHpSpeedReduce"]),
    65009: status("hpPCA", 0.04, 8, every=2, shows=["BuffHpReduce"]),
    65010: status("hpPCT", -0.02, 6, every=2, group=HEALS, shows=["BuffHpAdd"]),
    # of players
    62001: status("honour", steps(1, 1, 4), 0),
    62002: status("enslaved", 0, 0),
    62006: status("exp", 50, 86400),
    62007: status("exp", 100, 86400),
    # What heroes heal by themselves; the amount comes with them.
    63003: status("hp", 0, 300, every=3),
    # of relics in the hero town: on units
    66001: status("actionCD", -0.15, 300),
    66002: status("attacked", -0.1, 300),
    66003: status("hpPCT", -0.01, 300, every=3),
    66005: status("speed", 0.2, 300),
    66006: status("hpPCT", 0.01, 300, every=3),
    # and on the town: uses of an item, buildings, spells, reach of healers, energy
    66011: status("carryNum", 1, 0),
    66012: status("buildSpeed", -0.3, 0),
    66013: status("magicSpeed", 0.3, 0),
    66014: status("attackArea", 2, 0),
    66015: status("prop", 2, 0),
    66016: status("attack", 0.1, 0),
    66017: status("actionCD", -0.1, 0),
})

texts("statuses", {
    "buff_62001": ("The more cities you hold, the stronger your own becomes.",
                   "占领他人城市的荣耀：占得越多，自己的城池越强。", "佔領他人城市的榮耀：佔得越多，自己的城池越強。",
                   "كلما احتللت مدنًا أكثر ازدادت مدينتك قوة."),
    "buff_62002": ("Your city is occupied.", "你的城市被占领了。", "你的城市被佔領了。", "مدينتك محتلة."),
    "buff_62006": ("Experience +#value1#%", "经验 +#value1#%", "經驗 +#value1#%", "خبرة +#value1#%"),
    "buff_62007": ("Double experience: +#value1#%", "双倍经验：+#value1#%", "雙倍經驗：+#value1#%", "خبرة مضاعفة: +#value1#%"),
})
