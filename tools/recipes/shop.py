"""What is sold: prices in the platform's store, VIP cards, gift packs."""

from recipe import by_level, table, texts
from soldiers import CONTACTS

# US dollars and yuan, by the price's id: six packs of diamonds, six bundles, the two VIP cards.
PRICES = {
    **dict(enumerate([(0.99, 6), (4.99, 30), (9.99, 68), (19.99, 128), (49.99, 328), (99.99, 648)], 1)),
    **dict(enumerate([(0.99, 6), (1.99, 12), (2.99, 18), (4.99, 30), (7.99, 50), (9.99, 68)], 7)),
    60: (4.99, 30), 61: (9.99, 68), 404: (4.99, 30), 408: (9.99, 68),
}


def product(id):
    if id <= 12:
        return f"diamonds.c{id:02}" if id <= 6 else f"tria.bundle.c{id - 6:02}"
    return "vip.c01" if id in (60, 404) else "vip.c02"


table("basePrice", {id: {
    "product_id": f"com.qvg.quorvale.{product(id)}",
    "pay_channel": 1 if id > 400 else 2,
    "price_id": id,
    "price": dollars, "price_unit": "USD", "currency": "$",
    "price_rmb": yuan, "currency_rmb": "￥",
} for id, (dollars, yuan) in PRICES.items()})

# Picture, hours, channel of payment, price, kind.
CARDS = {
    71000: (71000, 720, 1, 404, 1),
    71001: (71001, 720, 1, 408, 0),
    71002: (71002, 24, 0, 0, 1),
    71003: (71003, 168, 0, 0, 1),
    71004: (71004, 240, 0, 0, 1),
    71005: (71000, 720, 2, 60, 1),
    71006: (71001, 720, 2, 61, 0),
    71007: (71000, 720, 3, 60, 1),
    71008: (71001, 720, 3, 61, 0),
}
table("vipGift", {id: {
    "name": f"gift_{picture}", "icon": str(picture), "describe1": "gift_71000_item", "duration_time": hours,
    "pay_channel": channel, "price_id": price, "vip_type": kind,
} for id, (picture, hours, channel, price, kind) in CARDS.items()})

VIP, BUILDER, PACK, EMBLEMS = 1, 4, 3, 5  # kinds of gifts
emblem = {kind: ids[1] for kind, ids in CONTACTS.items()}

# Kind, contents, plate behind the offer, name.
GIFTS = {
    70001: (VIP, [], 1, ("VIP Card", "VIP卡", "VIP卡", "بطاقة VIP")),
    70002: (BUILDER, [("credits", 1000), (57000, 1)], 2, ("Builder's Pack", "建筑工人礼包", "建築工人禮包", "حزمة البنّاء")),
    70003: (PACK, [(51306, 3), (59951, 1)], 3, ("Hero's Pack", "英雄礼包", "英雄禮包", "حزمة البطل")),
    70004: (EMBLEMS, [(emblem["guard"], 10), ("wood", 50000), ("credits", 100)], 1,
            ("Guard's Pack", "卫兵礼包", "衛兵禮包", "حزمة الحارس")),
    70005: (EMBLEMS, [(emblem["archer"], 10), ("wood", 80000), ("credits", 150)], 1,
            ("Archer's Pack", "弓手礼包", "弓手禮包", "حزمة الرامي")),
    70006: (EMBLEMS, [(emblem["mage"], 10), ("wood", 120000), ("credits", 200)], 1,
            ("Mage's Pack", "法师礼包", "法師禮包", "حزمة الساحر")),
    70007: (EMBLEMS, [(emblem["rider"], 10), ("wood", 250000), ("credits", 300)], 2,
            ("Rider's Pack", "骑兵礼包", "騎兵禮包", "حزمة الفارس")),
    70008: (EMBLEMS, [(emblem["giant"], 10), ("wood", 500000), ("credits", 500)], 3,
            ("Giant's Pack", "巨人礼包", "巨人禮包", "حزمة العملاق")),
    70009: (PACK, [(50004, 5), (50000, 5), (50001, 3), (50002, 3)], 1,
            ("Time Traveller's Pack", "时光礼包", "時光禮包", "حزمة مسافر الزمن")),
    70010: (PACK, [("coin", 100000), ("wood", 100000)], 1, ("Settler's Pack", "拓荒礼包", "拓荒禮包", "حزمة المستوطن")),
    70011: (PACK, [("coin", 1000000), ("wood", 1000000)], 3, ("Royal Treasure", "皇家宝藏", "皇家寶藏", "الكنز الملكي")),
    70012: (PACK, [("box_key_purple", 100), ("box_key_gold", 50)], 2, ("Ring of Keys", "钥匙串", "鑰匙串", "حلقة المفاتيح")),
    70013: (PACK, [(59239, 10), (59240, 10), ("coin", 50000)], 2, ("Scholar's Pack", "学者礼包", "學者禮包", "حزمة العالِم")),
    70014: (PACK, [(56002, 10), (56003, 10), (56201, 3)], 1, ("Alchemist's Pack", "炼金礼包", "煉金禮包", "حزمة الخيميائي")),
    70015: (PACK, [(50106, 20), (50003, 3)], 2, ("Veteran's Pack", "老兵礼包", "老兵禮包", "حزمة المحارب القديم")),
    70016: (PACK, [(51301, 3), (51302, 3), (59952, 3)], 3, ("Legend's Pack", "传说礼包", "傳說禮包", "حزمة الأسطورة")),
    70017: (PACK, [(59952, 10), ("credits", 1000)], 3, ("Dragon's Hoard", "巨龙宝库", "巨龍寶庫", "كنز التنين")),
    70020: (BUILDER, [("credits", 600), (57000, 1)], 2, ("Your Own Builder", "专属建筑工人", "專屬建築工人", "بنّاء خاص بك")),
    70021: (PACK, [(51306, 5), (57000, 1), ("credits", 300)], 3, ("First Buy", "首充礼包", "首儲禮包", "أول شراء")),
}
table("gift", {id: {"gift_type": kind, "items": items, "baseplate": str(plate), "effects": ""}
               for id, (kind, items, plate, _) in GIFTS.items()})

SLOGANS = {
    "gift_slogan_fast": ("Get a head start!", "成长快人一步！", "成長快人一步！", "اسبق الجميع!"),
    "gift_slogan_army": ("Your army will thank you!", "壮大你的军队！", "壯大你的軍隊！", "جيشك سيشكرك!"),
    "gift_slogan_value": ("The best value!", "超值之选！", "超值之選！", "أفضل قيمة!"),
    "gift_slogan_rare": ("Rare finds, a few days only!", "稀有珍品，限时供应！", "稀有珍品，限時供應！", "كنوز نادرة لأيام قليلة!"),
}

# Gift, slogan, "credits" for diamonds or "money", price, price before, times it can be bought, from and to which
# level of the main city. What costs diamonds must hold far fewer.
OFFERS = [
    (70004, "army", "credits", 200, 350, 5, (2, 12)),
    (70010, "fast", "credits", 150, 300, 5, (3, 12)),
    (70003, "rare", "money", 4.99, 9.99, 1, (3, 12)),
    (70009, "fast", "credits", 200, 400, 3, (3, 12)),
    (70005, "army", "credits", 300, 500, 5, (3, 12)),
    (70012, "value", "money", 1.99, 3.99, 3, (4, 12)),
    (70014, "army", "credits", 120, 200, 5, (4, 12)),
    (70006, "army", "credits", 450, 700, 5, (4, 12)),
    (70013, "value", "money", 2.99, 4.99, 3, (5, 12)),
    (70015, "value", "credits", 300, 500, 3, (6, 12)),
    (70007, "army", "money", 4.99, 9.99, 3, (8, 12)),
    (70016, "rare", "money", 9.99, 19.99, 1, (9, 12)),
    (70011, "fast", "credits", 900, 1500, 3, (9, 12)),
    (70008, "army", "money", 7.99, 14.99, 3, (10, 12)),
    (70017, "rare", "money", 9.99, 19.99, 1, (10, 12)),
]
table("giftShop", by_level({
    "gift_id": gift, "name": f"gift_{gift}", "slogan": f"gift_slogan_{slogan}", "method": method, "price": str(price),
    "price_tier": before if method == "credits" else 0, "discount": str(round(100 - 100 * price / before)), "begin_time": "2020/4/30",
    "duration_time": 240, "num_limit": times, "level_limit": levels, "typeOrder": order, "pushOrder": order,
    "useable": 1, "pay_channel": 0 if method == "credits" else 2, "gift_contact": 0, "sociaty_gift": [],
} for order, (gift, slogan, method, price, before, times, levels) in enumerate(OFFERS, 1)))

texts("gifts", SLOGANS | {f"gift_{id}": name for id, (_, _, _, name) in GIFTS.items()} | {
    "gift_71000": ("VIP Card", "VIP卡", "VIP卡", "بطاقة VIP"),
    "gift_71001": ("Super VIP Card", "超级VIP卡", "超級VIP卡", "بطاقة VIP الفائقة"),
    "gift_71002": ("1-Day VIP Card", "VIP日卡", "VIP日卡", "بطاقة VIP ليوم"),
    "gift_71003": ("7-Day VIP Card", "VIP周卡", "VIP週卡", "بطاقة VIP لسبعة أيام"),
    "gift_71004": ("10-Day VIP Card", "VIP十日卡", "VIP十日卡", "بطاقة VIP لعشرة أيام"),
    "gift_71000_item": ("Days of VIP benefits: %s", "享受VIP特权%s天", "享受VIP特權%s天", "أيام امتيازات VIP: %s"),
})
