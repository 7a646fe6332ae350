"""What the levels of a player bring, and the portraits to choose from."""

from itertools import accumulate

from goal_texts import GOALS as WORDS
from recipe import NATIONS, by_level, table, texts

# A goal for every second level from 8 up: what the server counts, where its button leads, and the text.
GOALS = {
    "winrand": (5, 10001),
    "trained": (2, 10002),
    "occupy": (4, 10003),
    "wood": (6, 10004),
    "gold": (7, 10005),
    "donate": (8, 10006),
}
texts("growup", {f"task_growup_{text}": WORDS[f"harvest_times {kind}" if kind in ("wood", "gold") else kind]
                 for kind, (_, text) in GOALS.items()})
# (kind, times), from level 8 up.
STEPS = [("winrand", 1), ("trained", 20), ("wood", 10), ("occupy", 1), ("winrand", 10), ("donate", 3), ("gold", 20),
         ("trained", 100), ("occupy", 5), ("winrand", 20), ("wood", 40), ("donate", 10), ("trained", 250), ("gold", 60),
         ("occupy", 15), ("winrand", 40), ("donate", 25), ("trained", 500), ("wood", 100), ("occupy", 30),
         ("winrand", 80), ("trained", 1000)]
# What such a goal brings beside keys, by turns.
PRIZES = [(71002, 1), (50004, 2), (50000, 2), (59951, 1), (50106, 5)]


def goal(level):
    step = (level - 8) // 2
    if level < 8 or level % 2 or step >= len(STEPS):
        return {"taskType": "", "taskFactor": "", "taskNum": 0, "desc": "", "awards": [], "leave": 0}
    kind, times = STEPS[step]
    leave, text = GOALS[kind]
    harvest = kind in ("wood", "gold")
    return {"taskType": "harvest_times" if harvest else kind, "taskFactor": kind if harvest else "", "taskNum": times,
            "desc": f"task_growup_{text}", "awards": [PRIZES[step % len(PRIZES)], ("box_key_purple", 10 + step // 5 * 5)],
            "leave": leave}


LEVELS = 50
EXP = [600, 800, 1200, 1500, 2000, 2500, 3000, 3600] + [round(36 * (level / 8) ** 1.6) * 100 for level in range(9, LEVELS + 1)]
table("playerLevel", by_level({
    "exp": exp,
    "sumexp": total,
    "friend_max_num": 14 + level,
    "train_max_num": 25 + level // 10 * 5,
    "awardItem": [("box_key_purple", 10 + level // 10 * 5), ("credits", 10 + (level - 1) // 5 * 5)] if level > 1 else [],
    **goal(level),
    "taskUpdate": 0,
} for level, exp, total in zip(range(1, LEVELS + 1), EXP, accumulate(EXP))))

# Coins for reaching a level.
table("playerLevelGift", {f"{nation}_{level}": {"level": level, "nation": nation, "gift": {"item": {"id": "coin", "num": coins}}}
                          for nation in NATIONS for level, coins in
                          {5: "1000", 10: "3000", 15: "15000", 20: "35000", 25: "80000"}.items()})

OPEN = [*range(12), 14, 15, 19]
table("head", by_level(({
    "name": f"head{key}",
    "isOpen": int(key in OPEN),
    "serial_number": key + 1,
    "nation": NATIONS[key // 4] if key < 12 else "",
    "is_default": int(key in (0, 4, 8)),
} for key in range(23)), first=0))
