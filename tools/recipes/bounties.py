"""Bounties: how good those are that a player is offered."""

from recipe import by_level, table, texts

# Finished hero and soldier tasks that a level needs, and the chances of the six qualities, the best first.
LEVELS = [
    (0, 0, [0, 0, 0, 0, 0, 10000]),
    (0, 1, [0, 0, 0, 0, 0, 10000]),
    (5, 21, [0, 0, 0, 1000, 3000, 6000]),
    (15, 61, [0, 0, 500, 1500, 3500, 4500]),
    (35, 121, [0, 0, 800, 2500, 6700, 0]),
    (65, 201, [0, 500, 1000, 3000, 5500, 0]),
    (115, 301, [0, 1000, 3000, 6000, 0, 0]),
    (175, 421, [500, 2000, 4000, 3500, 0, 0]),
]
table("rewardTaskLevel", by_level(
    {"hero_task_num": heroes, "soldier_task_num": soldiers} |
    {f"weight_num{quality}": weight for quality, weight in enumerate(weights, 1)}
    for heroes, soldiers, weights in LEVELS))
table("rewardTaskQuality", by_level({"name": f"quality_name_{letter}", "hour_num": hours}
                                    for letter, hours in zip("sabcde", [10, 8, 6, 4, 2, 1])))
texts("bounties", {
    "xs_1030": ("Bounty level %s", "悬赏等级 %s", "懸賞等級 %s", "مستوى مهام الجوائز %s"),
    "xs_1031": (" bounties", "悬赏", "懸賞", " (مهام الجوائز)"),
})
