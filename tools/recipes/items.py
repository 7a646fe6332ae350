"""Everything a pack can hold: what it is for, where it comes from, how the workshops make it."""

from heroes import HEROES, STORIES
from recipe import table, texts
from skills import BATTLE_ITEMS
from soldiers import CONTACTS, KINDS
from soldiers import NAMES as SOLDIER_NAMES
from training import found_in

S, A, B, C, D, E = (f"quality_name_{letter}" for letter in "sabcde")
rows, words = {}, {}


def item(id, kind, sort, quality, name=None, info=None, **more):
    """`name` and `info` are texts, or keys of texts that stand elsewhere. The order here is that of the pack."""
    keys = [f"item_{id}", f"item_{id}_info"]
    for i, text in enumerate([name, info]):
        if isinstance(text, tuple):
            words[keys[i]] = text
        else:
            keys[i] = text
    rows[id] = {"id": id, "name": keys[0], "describe1": keys[1], "icon": str(id), "itemType": kind, "sortType": sort,
                "sortId": str(len(rows) + 1), "quality": quality, "backpack": 1, "is_mail": 1} | more


def named(pattern, name):
    """A text around a name, in each language."""
    return tuple(text.format(part) for text, part in zip(pattern, name))


words |= {
    "quality_name_s": ("Legendary", "传说", "傳說", "أسطوري"),
    "quality_name_a": ("Epic", "史诗", "史詩", "ملحمي"),
    "quality_name_b": ("Rare", "稀有", "稀有", "نادر"),
    "quality_name_c": ("Fine", "精良", "精良", "ممتاز"),
    "quality_name_d": ("Good", "优质", "優質", "جيد"),
    "quality_name_e": ("Common", "普通", "普通", "عادي"),
    "item_emblem_info": ("Raises the level of #value2#.", "用于提升#value2#的等级。", "用於提升#value2#的等級。",
                         "يرفع مستوى #value2#."),
    "item_hero_info": ("Summons #value2#, then raises the hero's level.", "用于召唤#value2#并提升其等级。", "用於召喚#value2#並提升其等級。",
                       "يستدعي #value2# ويرفع المستوى."),
}

# The three nations' emblems of a kind stand for each other.
EMBLEM = ("{} Emblem", "{}徽章", "{}徽章", "شعار {}")
for quality, (kind, (soldiers, emblems)) in zip([E, E, D, D, C, C, B, B, A, A, S], KINDS.items()):
    for soldier, emblem in zip(soldiers, emblems):
        item(emblem, "soldier", "soldier", quality, named(EMBLEM, SOLDIER_NAMES[soldier][0]), "item_emblem_info",
             classify=soldier, nation_contact=CONTACTS[kind][1], source=["yield1", "boxes"])
HERO_EMBLEM = ("{}'s Emblem", "{}的徽章", "{}的徽章", "شعار {}")
for hero, is_ in HEROES.items():
    if is_["emblem"]:
        quality = {"first": B, "next": A, "legend": S}[is_["rank"]]
        item(is_["emblem"], "hero", "hero", quality, named(HERO_EMBLEM, STORIES[hero][0]), "item_hero_info",
             classify=hero, source=["boxes", "heroTownShop"] if is_["rank"] == "legend" else ["boxes"])

BOOKS = {
    59239: (C, ("Primer of Magic", "初级魔法书", "初級魔法書", "كتاب السحر الأول"),
            ("Teaches young heroes their first skill. Please do not colour in.", "教新手英雄第一个技能，请勿给插图上色。",
             "教新手英雄第一個技能，請勿給插圖上色。", "يعلّم الأبطال الجدد مهارتهم الأولى. يرجى عدم تلوين الصور.")),
    59240: (C, ("Book of Magic", "魔法书", "魔法書", "كتاب السحر"),
            ("Teaches young heroes their second skill. Chapter three hums.", "教新手英雄第二个技能，第三章会自己哼歌。",
             "教新手英雄第二個技能，第三章會自己哼歌。", "يعلّم الأبطال الجدد مهارتهم الثانية. الفصل الثالث يهمهم.")),
    59236: (B, ("Primer of Mastery", "初级精通书", "初級精通書", "كتاب الإتقان الأول"),
            ("Teaches experienced heroes their first skill.", "教资深英雄第一个技能。", "教資深英雄第一個技能。",
             "يعلّم الأبطال المخضرمين مهارتهم الأولى.")),
    59237: (B, ("Book of Mastery", "精通书", "精通書", "كتاب الإتقان"),
            ("Teaches experienced heroes their second skill.", "教资深英雄第二个技能。", "教資深英雄第二個技能。",
             "يعلّم الأبطال المخضرمين مهارتهم الثانية.")),
    59233: (A, ("Primer of Legends", "初级传说书", "初級傳說書", "كتاب الأساطير الأول"),
            ("Teaches legendary heroes their first skill. They pretend to know it already.", "教传说英雄第一个技能，他们都装作早就会了。",
             "教傳說英雄第一個技能，他們都裝作早就會了。", "يعلّم الأبطال الأسطوريين مهارتهم الأولى. يتظاهرون بأنهم يعرفونها.")),
    59234: (A, ("Book of Legends", "传说书", "傳說書", "كتاب الأساطير"),
            ("Teaches legendary heroes their second skill.", "教传说英雄第二个技能。", "教傳說英雄第二個技能。",
             "يعلّم الأبطال الأسطوريين مهارتهم الثانية.")),
}
for id, (quality, name, info) in BOOKS.items():
    item(id, "skill", "skill", quality, name, info, source=["boxes2"])

# Seconds until it can be used again, and how often in a battle.
POTIONS = {56002: (20, 3), 56003: (25, 3), 56004: (25, 3), 56006: (30, 2), 56213: (15, 3)}
SCROLLS = {56104: (20, 3), 56105: (30, 2), 56110: (25, 2), 56112: (25, 2), 56201: (40, 1), 56202: (25, 2), 56211: (20, 3),
           56212: (40, 1)}
SOLD = {56002, 56003, 56201, 56211, 56212}  # in packs or by the day
for id, (pause, times) in (POTIONS | SCROLLS).items():
    item(id, "batuse", "prewar" if id in POTIONS else "war", C if times > 1 else B, f"skill_{BATTLE_ITEMS[id]}",
         f"skill_info_{BATTLE_ITEMS[id]}", itemType_2="buff" if id in POTIONS else "skill", skill_id=BATTLE_ITEMS[id],
         cd=pause, time=times, source=["yield2", "shop" if id in SOLD else "boxes2"])

# Each description ends with what the material is needed for.
MATERIALS = {
    50017: ("material2", E, ("Spring Water", "泉水", "泉水", "ماء النبع"),
            ("Clear, cold and a little smug about it. Used for: %s", "清澈冰凉，还有点得意。用途：%s", "清澈冰涼，還有點得意。用途：%s",
             "صافٍ وبارد وفخور بذلك. الاستخدام: %s")),
    50018: ("material2", E, ("Healing Herb", "药草", "藥草", "عشبة شافية"),
            ("Tastes like a lawn. Used for: %s", "吃起来像草坪。用途：%s", "吃起來像草坪。用途：%s", "طعمها كالعشب. الاستخدام: %s")),
    50019: ("material2", E, ("Glass Vial", "玻璃瓶", "玻璃瓶", "قارورة زجاجية"),
            ("Empty, but full of promise. Used for: %s", "虽然是空的，却充满希望。用途：%s", "雖然是空的，卻充滿希望。用途：%s",
             "فارغة لكنها واعدة. الاستخدام: %s")),
    50020: ("material2", E, ("Red Mushroom", "红蘑菇", "紅蘑菇", "فطر أحمر"),
            ("Pretty. Do not lick it. Used for: %s", "很漂亮，别舔。用途：%s", "很漂亮，別舔。用途：%s", "جميل. لا تلعقه. الاستخدام: %s")),
    50045: ("material2", D, ("Amber", "琥珀", "琥珀", "كهرمان"),
            ("With a very old and very surprised fly. Used for: %s", "里面有只一脸惊讶的老苍蝇。用途：%s", "裡面有隻一臉驚訝的老蒼蠅。用途：%s",
             "بداخله ذبابة قديمة ومندهشة جدًا. الاستخدام: %s")),
    50049: ("material2", D, ("Iron Filings", "铁屑", "鐵屑", "برادة الحديد"),
            ("Sticks to everything but the recipe. Used for: %s", "粘得到处都是，就是不进配方。用途：%s", "黏得到處都是，就是不進配方。用途：%s",
             "تلتصق بكل شيء إلا الوصفة. الاستخدام: %s")),
    50047: ("material2", D, ("Stardust", "星尘", "星塵", "غبار النجوم"),
            ("Swept up every morning behind the observatory. Used for: %s", "每天早上在观星台后面扫出来的。用途：%s",
             "每天早上在觀星台後面掃出來的。用途：%s", "يُكنس كل صباح خلف المرصد. الاستخدام: %s")),
    50053: ("material2", C, ("Storm Feather", "风暴之羽", "風暴之羽", "ريشة العاصفة"),
            ("Makes your hair stand on end. Used for: %s", "摸一下头发就会竖起来。用途：%s", "摸一下頭髮就會豎起來。用途：%s",
             "يقشعر لها البدن. الاستخدام: %s")),
    50054: ("material2", C, ("Dragon Scale", "龙鳞", "龍鱗", "حرشفة تنين"),
            ("The dragon wants it back. Used for: %s", "那条龙想要回去。用途：%s", "那條龍想要回去。用途：%s",
             "التنين يريد استعادتها. الاستخدام: %s")),
    50046: ("material1", E, ("Cloth", "布料", "布料", "قماش"),
            ("In the colours of your nation. Used for: %s", "染成了你们种族的颜色。用途：%s", "染成了你們種族的顏色。用途：%s",
             "بألوان أمتك. الاستخدام: %s")),
    50048: ("material1", E, ("Leather", "皮革", "皮革", "جلد"),
            ("Creaks with importance. Used for: %s", "走起路来咯吱作响，很有派头。用途：%s", "走起路來咯吱作響，很有派頭。用途：%s",
             "يصدر صريرًا مهيبًا. الاستخدام: %s")),
    50055: ("material1", D, ("Bronze", "青铜", "青銅", "برونز"),
            ("Third place, first choice. Used for: %s", "名次第三，用处第一。用途：%s", "名次第三，用處第一。用途：%s",
             "المركز الثالث والخيار الأول. الاستخدام: %s")),
    50052: ("material1", C, ("Steel", "精钢", "精鋼", "فولاذ"),
            ("Folded more often than a love letter. Used for: %s", "折叠的次数比情书还多。用途：%s", "摺疊的次數比情書還多。用途：%s",
             "طُوي أكثر من رسالة حب. الاستخدام: %s")),
    50051: ("material1", B, ("Gold Leaf", "金箔", "金箔", "ورق الذهب"),
            ("So thin that it is nearly honest. Used for: %s", "薄得连贪心都藏不住。用途：%s", "薄得連貪心都藏不住。用途：%s",
             "رقيق حتى يكاد يكون صادقًا. الاستخدام: %s")),
    50050: ("material1", A, ("Ruby", "红宝石", "紅寶石", "ياقوت"),
            ("Warm in the hand, heavy on the heart of its last owner. Used for: %s", "握在手里很暖，上一位主人却很心疼。用途：%s",
             "握在手裡很暖，上一位主人卻很心疼。用途：%s", "دافئ في اليد وثقيل على قلب مالكه السابق. الاستخدام: %s")),
}
for i, (id, (sort, quality, name, info)) in enumerate(MATERIALS.items()):
    item(id, "item", sort, quality, name, info, source=["training", "boxes2"], sortId=str(116 + i),
         source_des=[("training", *battles) for battles in found_in(id)])

FRAGMENT = ("{} Fragment", "{}（碎片）", "{}（碎片）", "{} (شظية)")
words["item_fragment_info"] = ("Combine 50 to get: %s", "集齐50个可合成：%s", "集齊50個可合成：%s", "ادمج 50 منها لتحصل على: %s")
words["item_fragment_any_info"] = ("Combine 50 and see what you get!", "集齐50个合成，看看会得到什么！",
                                   "集齊50個合成，看看會得到什麼！", "ادمج 50 منها وجرّب حظك!")
for id, emblem in zip(range(58001, 58012), [51001, 51101, 51201, 51003, 51102, 51202, 51203, 51301, 51302, 51303, 51306]):
    item(id, "item", "debris_1", rows[emblem]["quality"], named(FRAGMENT, words[f"item_{emblem}"]), "item_fragment_info",
         nation_contact=emblem)
for id, sort, quality, name in [
    (58000, "debris_1", B, ("Hero's Fragment", "英雄碎片", "英雄碎片", "شظية البطل")),
    (58012, "debris_2", C, ("Torn Page", "残破书页", "殘破書頁", "صفحة ممزقة")),
    (58013, "debris_1", S, ("Legend's Fragment", "传说碎片", "傳說碎片", "شظية أسطورية")),
]:
    item(id, "item", sort, quality, name, "item_fragment_any_info",
         source=["heroTownShop"] if id == 58000 else ["training"] if found_in(id) else [])

GLASSES = {
    50000: (("Drill Hourglass", "训练沙漏", "訓練沙漏", "ساعة رملية للتدريب"),
            ("For an hour, soldiers train %s times as fast.", "一小时内，士兵训练速度变为%s倍。", "一小時內，士兵訓練速度變為%s倍。",
             "لمدة ساعة يتدرب الجنود بسرعة ×%s")),
    50001: (("Brewing Hourglass", "炼金沙漏", "煉金沙漏", "ساعة رملية للجرعات"),
            ("For an hour, potions and scrolls are made %s times as fast.", "一小时内，药水和卷轴制作速度变为%s倍。",
             "一小時內，藥水和卷軸製作速度變為%s倍。", "لمدة ساعة تُصنع الجرعات واللفائف بسرعة ×%s")),
    50002: (("Smith's Hourglass", "匠人沙漏", "匠人沙漏", "ساعة رملية للحرفيين"),
            ("For an hour, emblems are made %s times as fast.", "一小时内，徽章制作速度变为%s倍。", "一小時內，徽章製作速度變為%s倍。",
             "لمدة ساعة تُصنع الشعارات بسرعة ×%s")),
    50003: (("Phoenix Hourglass", "凤凰沙漏", "鳳凰沙漏", "ساعة العنقاء الرملية"),
            ("Brings a fallen hero back at once.", "立即复活一位阵亡的英雄。", "立即復活一位陣亡的英雄。", "تعيد بطلًا سقط على الفور.")),
    50004: (("Builder's Hourglass", "建筑沙漏", "建築沙漏", "ساعة رملية للبنائين"),
            ("For an hour, your builders work %s times as fast.", "一小时内，建造速度变为%s倍。", "一小時內，建造速度變為%s倍。",
             "لمدة ساعة يعمل البناؤون بسرعة ×%s")),
}
for id, (name, info) in GLASSES.items():
    item(id, "sandglass", "basic", B, name, info, itemType_2="nouse" if id > 50002 else "", source=["shop", "boxes2"])

PACKS = {  # and what is in them
    50068: (E, ("Leather Pouch", "皮口袋", "皮口袋", "كيس جلدي"), [("coin", 5000)]),
    50073: (E, ("Bundle of Wood", "一捆木材", "一捆木材", "حزمة خشب"), [("wood", 5000)]),
    50075: (D, ("Bag of Coins", "一袋金币", "一袋金幣", "كيس عملات"), [("coin", 30000)]),
    50076: (D, ("Cartload of Wood", "一车木材", "一車木材", "حمولة خشب"), [("wood", 30000)]),
    50110: (C, ("Lucky Bag", "福袋", "福袋", "كيس الحظ"), [("coin", 10000), ("wood", 10000), ("box_key_purple", 5)]),
}
words["item_pack_info"] = ("Open it and see!", "打开看看吧！", "打開看看吧！", "افتحه وانظر!")
for id, (quality, name, things) in PACKS.items():
    item(id, "pack", "basic", quality, name, "item_pack_info", items=things)

# Hours of more experience, by two strengths.
LESSONS = {50077: (62006, 2), 50078: (62006, 24), 50079: (62007, 2), 50080: (62007, 24)}
words["item_lesson"] = ("Scroll of Learning", "学识卷轴", "學識卷軸", "لفافة التعلم")
words["item_great_lesson"] = ("Scroll of Wisdom", "智慧卷轴", "智慧卷軸", "لفافة الحكمة")
words["item_lesson_info"] = ("Earn more experience for a while.", "一段时间内获得更多经验。", "一段時間內獲得更多經驗。",
                             "تمنحك خبرة أكثر لبعض الوقت.")
for id, (status, hours) in LESSONS.items():
    item(id, "exp", "basic", C if status == 62006 else B, "item_lesson" if status == 62006 else "item_great_lesson",
         "item_lesson_info", hot=hours * 3600, buff_id=status, icon="56012" if status == 62006 else "56014",
         source=["heroTownShop"] if id == 50077 else [])

# What is counted and never lies in the pack.
COUNTED = {
    50081: ("coin", "", ("Coins", "金币", "金幣", "عملات"),
            ("Pay for buildings, skills and nearly every argument.", "用来建造、学技能，还能平息几乎所有争论。", "用來建造、學技能，還能平息幾乎所有爭論。",
             "تدفع ثمن المباني والمهارات ومعظم الخلافات.")),
    50082: ("wood", "", ("Wood", "木材", "木材", "خشب"),
            ("Builds walls and barracks, and equips soldiers.", "用来盖房子和装备士兵。", "用來蓋房子和裝備士兵。", "يبني الأسوار والثكنات ويجهّز الجنود.")),
    50083: ("gold", "", ("Diamonds", "钻石", "鑽石", "ألماس"),
            ("Save time and buy what is rare.", "节省时间，购买稀有之物。", "節省時間，購買稀有之物。", "يوفر الوقت ويشتري النادر.")),
    50085: ("exp", "", ("Experience", "经验", "經驗", "خبرة"),
            ("Raises your level, which lets your city grow.", "提升你的等级，让城市继续成长。", "提升你的等級，讓城市繼續成長。",
             "ترفع مستواك فتنمو مدينتك.")),
    50091: ("box_key_purple", B, ("Purple Key", "紫色钥匙", "紫色鑰匙", "مفتاح بنفسجي"),
            ("Opens purple chests.", "用来打开紫色宝箱。", "用來打開紫色寶箱。", "يفتح الصناديق البنفسجية.")),
    50092: ("box_key_gold", B, ("Golden Key", "金色钥匙", "金色鑰匙", "مفتاح ذهبي"),
            ("Opens golden chests.", "用来打开金色宝箱。", "用來打開金色寶箱。", "يفتح الصناديق الذهبية.")),
    50093: ("box_key", C, ("Iron Key", "铁钥匙", "鐵鑰匙", "مفتاح حديدي"),
            ("Opens cage chests and defence chests.", "用来打开奴隶宝箱和守城宝箱。", "用來打開奴隸寶箱和守城寶箱。",
             "يفتح الصناديق التي يكسبها لك العبيد ودفاعك.")),
    50107: ("50107", C, ("Voucher", "兑换券", "兌換券", "قسيمة"),
            ("Pays for things in the event shop.", "可在活动商店中使用。", "可在活動商店中使用。", "تُستخدم في متجر الفعاليات.")),
    50108: ("icon_ranking", "", ("Trophies", "奖杯", "獎盃", "كؤوس"),
            ("Take you to higher stages of the season.", "奖杯越多，赛季阶段越高。", "獎盃越多，賽季階段越高。",
             "ترفعك إلى مراحل أعلى من الموسم.")),
    50109: ("50109", "", ("Activity", "活跃度", "活躍度", "نشاط"),
            ("Fills the weekly chest.", "用来填满每周宝箱。", "用來填滿每週寶箱。", "يملأ صندوق الأسبوع.")),
}
for id, (icon, quality, name, info) in COUNTED.items():
    item(id, "item", "basic", quality, name, info, icon=icon, backpack=0)
VIP_DAYS = ("Days of VIP benefits: {}", "享受VIP特权{}天", "享受VIP特權{}天", "أيام امتيازات VIP: {}")
for id, card, days in [(50086, 71000, 30), (50087, 71001, 30), (50088, 71002, 1), (50089, 71003, 7), (50090, 71004, 10)]:
    item(id, "vip", "basic", A, f"gift_{card}", named(VIP_DAYS, [days] * 4), icon=str(card), backpack=0)
item(50106, "item", "basic", C, ("Sweep Ticket", "扫荡券", "掃蕩券", "تذكرة الاجتياح"),
     ("Instantly wins a training hall battle that you have already cleared.", "直接完成训练场中已通过的战斗，无需再打。",
      "直接完成訓練場中已通過的戰鬥，無需再打。", "تكسبك معركة فزت بها سابقًا في قاعة التدريب دون خوضها مجددًا."),
     icon="58026", source=["shop", "vip"])
item(57000, "workline", "basic", S, ("Builder", "建筑工人", "建築工人", "بنّاء"),
     ("Permanently lets you build one more thing at a time.", "永久增加一条建造队列。", "永久增加一條建造佇列。",
      "يتيح لك بناء شيء إضافي في الوقت نفسه، إلى الأبد."),
     backpack=0, source=["shop"])
item(50099, "item", "basic", B, ("Guild Gift", "公会礼物", "公會禮物", "هدية النقابة"),
     ("All other members of your guild get a gift.", "公会其他成员每人获得一份礼物。", "公會其他成員每人獲得一份禮物。",
      "يحصل كل عضو آخر في نقابتك على هدية."), backpack=0)

CHESTS = {  # keys for one; the name takes its level
    59948: (50, C, ("Cage Chest Lv. %s", "奴隶宝箱 %s级", "奴隸寶箱 %s級", "صندوق العبيد، المستوى %s"),
            ("Filled by those who work in your cages.", "由牢笼里干活的人装满。", "由牢籠裡工作的人裝滿。", "يملؤه من يعملون في أقفاصك.")),
    59949: (0, D, ("Wooden Chest Lv. %s", "木宝箱 %s级", "木寶箱 %s級", "صندوق خشبي، المستوى %s"),
            ("From the training hall. Takes a while to open.", "来自训练场，打开需要一些时间。", "來自訓練場，打開需要一些時間。",
             "من قاعة التدريب. يحتاج وقتًا ليُفتح.")),
    59950: (0, C, ("Silver Chest Lv. %s", "银宝箱 %s级", "銀寶箱 %s級", "صندوق فضي، المستوى %s"),
            ("From the training hall. Takes longer, and is worth it.", "来自训练场，等得更久，但值得。", "來自訓練場，等得更久，但值得。",
             "من قاعة التدريب. يحتاج وقتًا أطول، ويستحق ذلك.")),
    59951: (50, B, ("Golden Chest Lv. %s", "金色宝箱 %s级", "金色寶箱 %s級", "صندوق ذهبي، المستوى %s"),
            ("Materials, books, and with some luck a hero's emblem.", "有材料、技能书，运气好还有英雄徽章。", "有材料、技能書，運氣好還有英雄徽章。",
             "مواد وكتب، ومع بعض الحظ شعار بطل.")),
    59952: (100, A, ("Purple Chest Lv. %s", "紫色宝箱 %s级", "紫色寶箱 %s級", "صندوق بنفسجي، المستوى %s"),
            ("The best place to look for heroes.", "寻找英雄的最佳去处。", "尋找英雄的最佳去處。", "أفضل مكان للبحث عن الأبطال.")),
    59953: (0, D, ("Friend's Chest", "好友宝箱", "好友寶箱", "صندوق الصديق"),
            ("A friend left it for you.", "好友留给你的。", "好友留給你的。", "تركه لك صديق.")),
    59954: (60, C, ("Defence Chest Lv. %s", "守城宝箱 %s级", "守城寶箱 %s級", "صندوق الدفاع، المستوى %s"),
            ("Each attack that your defence beats off brings two keys.", "每击退一次攻城，就能得到两把钥匙。", "每擊退一次攻城，就能得到兩把鑰匙。",
             "كل هجمة يصدّها دفاعك تمنحك مفتاحين.")),
    59032: (0, B, ("Weekly Chest", "每周宝箱", "每週寶箱", "صندوق الأسبوع"),
            ("For those who were busy all week.", "送给忙碌了一整周的人。", "送給忙碌了一整週的人。", "لمن كان نشيطًا طوال الأسبوع.")),
}
for id, (keys, quality, name, info) in CHESTS.items():
    item(id, "item", "basic", quality, name, info, need_key_num=keys, backpack=0, effects=f"box_{id}")
table("item", dict(sorted(rows.items())))

# Coins or wood, seconds and materials for one, in the two workshops.
RECIPES = [
    ([56002], 0, 1500, 180, (50017, 50018, 50019)),
    ([56003], 3500, 0, 300, (50017, 50018, 50019)),
    ([56004], 1500, 0, 180, (50017, 50018, 50020)),
    ([56006], 0, 3500, 480, (50045, 50049, 50047)),
    ([56104], 0, 3000, 360, (50017, 50018, 50020)),
    ([56105], 0, 10500, 600, (50049, 50047, 50054)),
    ([56110], 5000, 0, 540, (50019, 50020, 50045)),
    ([56112], 0, 9000, 540, (50047, 50053, 50054)),
    ([56201], 17500, 0, 900, ()),
    ([56202], 0, 9000, 540, (50045, 50053, 50054)),
    ([56211], 0, 3500, 480, (50049, 50045, 50053)),
    ([56212], 17500, 0, 1080, ()),
    ([56213], 0, 1500, 180, (50020, 50047, 50019)),
    ([59200, 59201, 59202], 0, 3000, 7200, (50046, 50048)),
    ([59203, 59204, 59205], 0, 5000, 10800, (50048, 50046)),
    ([59206, 59207, 59208], 0, 16000, 18000, (50046, 50055)),
    ([59209, 59210, 59211], 0, 16000, 28800, (50048, 50052)),
    ([59212, 59213, 59216], 0, 25000, 36000, (50055, 50052, 50048)),
    ([59214, 59215, 59217], 0, 12000, 18000, (50048, 50055)),
    ([59218, 59222, 59223], 0, 50000, 43200, (50055, 50052, 50051)),
    ([59219, 59220, 59221], 0, 60000, 64800, (50055, 50052, 50051)),
    ([59224, 59225, 59227], 0, 60000, 72000, (50055, 50051, 50050)),
    ([59226, 59228, 59229, 59230, 59231, 59232], 0, 75000, 86400, (50052, 50051, 50050)),
]
table("itemMake", {id: {"coin": coins, "wood": wood, "items": [(material, 5) for material in materials],
                        "makeTime": seconds, "numLimit": 10}
                   for made, coins, wood, seconds, materials in RECIPES for id in made})
texts("items", words)
