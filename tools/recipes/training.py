"""The battles of the training hall: what their stars ask for, and what they bring."""

from itertools import groupby

from recipe import by_level, growth, table, texts

BATTLES = 100

texts("training", {
    "target_10000": ("Win the battle.", "赢得战斗。", "贏得戰鬥。", "اربح المعركة."),
    "target_10001": ("Keep half of your army alive.", "保住一半兵力。", "保住一半兵力。", "حافظ على نصف جيشك."),
    "target_10002": ("Keep 80% of your army alive.", "保住80%的兵力。", "保住80%的兵力。", "حافظ على 80% من جيشك."),
    "target_10003": ("Win within two minutes.", "两分钟内获胜。", "兩分鐘內獲勝。", "اربح خلال دقيقتين."),
    "target_10004": ("Win within one minute.", "一分钟内获胜。", "一分鐘內獲勝。", "اربح خلال دقيقة."),
    "target_10005": ("Lose no heroes.", "没有英雄阵亡。", "沒有英雄陣亡。", "لا تخسر أي بطل."),
    "target_10006": ("Win without potions or scrolls.", "不使用药水和卷轴获胜。", "不使用藥水和卷軸獲勝。",
                     "اربح دون جرعات أو لفائف."),
    "train_tip_1000": ("You have fought enough for today. Come back tomorrow!", "今天的战斗次数已用完，明天再来吧！",
                       "今天的戰鬥次數已用完，明天再來吧！", "خضت معارك كافية اليوم. عد غدًا!"),
})

# What lies about in the halls, the most common first: for emblems, for potions and scrolls.
SMITHY = [50046, 50048, 50055, 50052, 50051, 50050]
HERBS = [50017, 50018, 50019, 50020, 50049, 50045]
MAGIC = [50045, 50049, 50047, 50053, 50054, 58012]
# From which battle on they are found.
FOUND = {1: SMITHY, 35: HERBS, 42: MAGIC, 55: HERBS, 62: SMITHY, 75: MAGIC, 88: SMITHY}


def finds(number):
    return next(things for first, things in reversed(FOUND.items()) if number >= first)


def found_in(thing):
    """(first, last) of the battles in which it is found."""
    runs = groupby(range(1, BATTLES + 1), lambda number: thing in finds(number))
    return [(battles[0], battles[-1]) for found, run in runs if found and (battles := list(run))]


def battle(number, coin, wood, exp):
    things = finds(number)
    rule = 1 + (number - 1) % 3
    return {
        "id": number, "icon": "diamond", "rule": rule,
        "rule_ttf": ["target_10000", f"target_{9999 + 2 * rule}", f"target_{10000 + 2 * rule}"],
        "boxId": 59949 if number % 10 else 59950,
        "awardItems": list(zip(things, [2000, 1800, 1500, 1300, 1200, 1000], [6] * 6)) +
                      [(thing, 200, 1) for thing in things],
        "award_num": 3, "armyId": 80999 + number,
        "mu_base_coin": coin, "mu_base_wood": wood, "mu_base_exp": exp,
        "mu_award_rate_min": 0.8, "mu_award_rate_max": 1.2,
    }


def rising(first, last):
    return [first] * 4 + growth(first, last, BATTLES - 4)


def young(amounts, share):
    """The first battles pay more coins and less wood: a young city soon has no room for more of it."""
    return [int(round(amount * share, -1)) for amount in amounts[:12]] + amounts[12:]


table("train", by_level(battle(*of) for of in zip(
    range(1, BATTLES + 1), young(rising(2000, 20000), 1.4), young(rising(3000, 30000), 0.7), rising(200, 600))))
