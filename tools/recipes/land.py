"""The ground of a city: plots to buy, and where chests appear at its edge."""

from recipe import by_level, growth, neat_time, table

# Rings of plots around the first 24 x 24 tiles. Each runs along one side, over its corner, and back.
RINGS = [24, 30, 36, 42]
PLACES = [place for ring in RINGS for place in
          [(ring, y) for y in range(0, ring + 1, 6)] + [(x, ring) for x in range(ring - 6, -1, -6)]]

prices = [100, 200] + growth(300, 900000, 46)
seconds = [10, 10] + growth(10, 86400, 46, neat_time)
exp = [11, 11] + growth(11, 900, 46)
# What may be left on a plot, by weight: a box that opens for `freeCost` in `freeTime` seconds, or for diamonds.
BOXES = {12003: 1200, 12004: 500, 12005: 0, 12006: 700, 12007: 1500, 12008: 800, 12009: 5000, 12010: 300}
# How much lies in it, and pairs (price in diamonds, weight); a price of 0 leaves it at `freeCost`.
BOX = [20, [5, 0], [0, 10000]]


def plot(number, place):
    in_coin = RINGS.index(max(place)) % 2  # the others cost wood
    return {
        "pos": place,
        "coin": prices[number] if in_coin else 0,
        "wood": 0 if in_coin else prices[number],
        "expandCd": seconds[number],
        "exp": exp[number],
        "freeTime": 60,
        "freeCost": ["coin", 500 + 200 * number],
        "link": "ex_1",
        "buildList": list(BOXES.items()),
        **{str(box): BOX for box in BOXES},
    }


table("expandLand", by_level(plot(number, place) for number, place in enumerate(PLACES)))

CHESTS = {
    101: (11, 48), 103: (-4, 2), 104: (-4, 28), 105: (49, 24), 106: (-4, 37), 107: (8, 48), 110: (49, 18), 114: (49, 45),
    115: (-4, 40), 117: (-4, 8), 119: (-4, 5), 122: (31, 48), 123: (-4, 14), 125: (52, 45), 126: (49, 3), 127: (46, 48),
    128: (49, 48), 130: (49, 39), 131: (49, 30), 132: (-1, 48), 133: (2, 48), 135: (49, 42), 138: (49, 36), 139: (52, 42),
    140: (52, 39), 142: (0, 51), 144: (49, 27), 145: (49, 21), 146: (40, 48), 147: (49, 12), 148: (5, 48), 149: (20, 48),
    150: (49, 9), 151: (49, 6), 152: (43, 48), 153: (-4, 34), 155: (-4, 22), 156: (34, 48), 157: (37, 48), 159: (-4, 44),
    160: (49, 15), 161: (-4, 19), 164: (39, 52), 165: (14, 48), 166: (-4, 11), 168: (17, 48), 169: (23, 48), 170: (36, 52),
}
table("mapBoxPos", {chest: {"pos": place} for chest, place in CHESTS.items()})
