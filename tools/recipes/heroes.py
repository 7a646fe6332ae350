"""Heroes: what they are good for, what they cost, and their stories."""

from recipe import by_level, growth, table, texts

# Diamonds for putting another hero on an altar; the last price stays.
table("heroChange", by_level(({"credits": price} for price in [0, 10, 30, 50, 75, 100, 125, 150]), first=0))

LEVELS = 45

# The books that raise the skills of the first heroes, of those who come next, and of the legends.
BOOKS = {"first": (59239, 59240), "next": (59236, 59237), "legend": (59233, 59234)}
HUMAN, ELF, ORC, ANY = range(4)

# hp, attack: against hero 40001. reach: cells ahead, rows to each side; the skills in order.
HEROES = {
    40001: dict(order=14, faction=HUMAN, rank="first", attribute="int", reach=(6, 1), emblem=51001,
                skills=(30001, 30003), word="modaoshi"),
    40003: dict(order=17, faction=HUMAN, rank="next", attribute="str", hp=1.35, attack=0.85, pause=1.4, reach=(2, 0),
                emblem=51003, skills=(30004, 30005)),
    40101: dict(order=15, faction=ELF, rank="first", attribute="agi", hp=0.9, attack=0.95, pause=1.1, speed=56,
                reach=(7, 1), emblem=51101, skills=(30006, 30007)),
    40102: dict(order=18, faction=ELF, rank="next", attribute="str", hp=1.2, attack=0.9, speed=66, reach=(2, 0),
                emblem=51102, skills=(30008, 30009)),
    40201: dict(order=16, faction=ORC, rank="first", attribute="str", hp=1.3, attack=1.05, pause=1.6, reach=(2, 0),
                emblem=51201, skills=(30010, 30011)),
    40202: dict(order=19, faction=ORC, rank="next", attribute="int", hp=0.95, attack=1.1, pause=1.5, reach=(5, 1),
                emblem=51202, skills=(30012, 30013)),
    40203: dict(order=20, faction=ORC, rank="next", attribute="str", hp=1.8, attack=0.6, pause=1.4, speed=44,
                reach=(1, 0), emblem=51203, skills=(30014, 30015)),
    40301: dict(order=10, faction=ANY, rank="legend", attribute="str", hp=1.4, attack=1.15, pause=1.5, reach=(2, 0),
                emblem=51301, skills=(30016, 30017)),
    40302: dict(order=11, faction=ANY, rank="legend", attribute="int", hp=1.05, attack=1.3, pause=1.4, reach=(6, 1),
                emblem=51302, skills=(30018, 30019)),
    40303: dict(order=12, faction=ANY, rank="legend", attribute="agi", hp=1, attack=1.05, pause=0.9, speed=72,
                reach=(1, 0), crit=(0.32, 1.8), emblem=51303, skills=(30020, 30021)),
    40306: dict(order=13, faction=ANY, rank="legend", attribute="int", hp=1.1, attack=1.2, reach=(6, 1), emblem=51306,
                skills=(30022, 30023)),
    # the boss of the boss fights, whom nobody can summon
    41001: dict(order=99, faction=ANY, rank="first", attribute="str", hp=20, attack=2, pause=2, reach=(3, 1), emblem=0,
                skills=(30024, 30025), className="SoldierBoss"),
}
# What the heroes say who greet a new player for their nation.
GREETINGS = {
    40001: ("h1033", ("Stand with us, and the sun stands with you.", "与我们并肩，太阳便与你同在。", "與我們並肩，太陽便與你同在。",
                      "قف معنا تقف الشمس معك.")),
    40101: ("h1038", ("Tread softly. Our arrows do.", "脚步轻些，我们的箭也是如此。", "腳步輕些，我們的箭也是如此。",
                      "امشِ بخفة، كما تفعل سهامنا.")),
    40202: ("h1035", ("The bones say you will pick us. Do not upset the bones.", "骨头说你会选我们，可别惹骨头生气。",
                      "骨頭說你會選我們，可別惹骨頭生氣。", "تقول العظام إنك ستختارنا، فلا تُغضب العظام.")),
}


def rise(first, second, last):
    """From level 1 to the highest, a little more with each than with the one before."""
    steps = LEVELS - 1
    more = (last - first - steps * (second - first)) / (steps * (steps - 1))
    return [first + (second - first - more) * i + more * i * i for i in range(LEVELS)]


def books(book):
    coins = [5000, 10000, 30000, 121000, 370000, 700000, 1200000, 1800000, 2450000, 3650000]
    return [[(book, count), ("coin", price)]
            for count, price in zip([5, 10, 25, 40, 60, 80, 100, 125, 145, 160], coins)]


def keys(me):
    """Of his name, his name with title, and his story."""
    place = list(HEROES).index(me)
    return f"h{1001 + place}", f"xh{1001 + place}", f"h{1017 + place}"


def hero(me, is_):
    look = is_.get("className", f"Hero{me - 40000:03}")
    length, side = is_["reach"]
    legend, crit = is_["rank"] == "legend", is_.get("crit", (0.18, 1.5))
    # A legend's emblems are rarer, so it needs fewer.
    emblems = [5] + [round((1 + 0.02 * level ** 2) * (0.6 if legend else 1)) for level in range(2, LEVELS + 1)]
    coins = [5000] + growth(3000, 3000000, LEVELS - 1)
    first, second = BOOKS[is_["rank"]]
    return {
        "id": me, **dict(zip(("name", "xxname", "info"), keys(me))),
        "attack_info": 3114 if length > 3 else "hero_area_near", "className": look,
        "hero_lihui": "zhs" if me == 40001 else f"{look}_lihui" if is_["emblem"] else "",
        "hero_statue": f"{look}_dx" if is_["emblem"] else "",
        "setting": ["hero_bg_1", "hero_bg_12", "hero_bg_13", "hero_bg_1"][is_["faction"]], "faction": is_["faction"],
        "hide": int(not is_["emblem"]), "order": is_["order"], "item": is_["emblem"], "population": 20,
        "prime_attribute": is_["attribute"], "tile": [2, 2], "attack_area": [2, -side, length, 2 + 2 * side],
        "speed": is_.get("speed", 50), "actionCD": is_.get("pause", 1.3), "bombRate": crit[0], "bombValue": crit[1],
        "army_limits": "hero", "aAway": "1", "aSky": "1", "skills": is_["skills"], "skill_need": [first, second],
        "attackPos": [0, 0], "army_type": 5, "aSpeed": 0.4, "headIcon": str(is_["emblem"] or ""), "file_type": 1,
        "dialogue": GREETINGS[me][0] if me in GREETINGS else "",
        "hero_icon": f"icon_hero_{is_.get('word', look)}", "hero_name": f"hero_{is_.get('word', look)}",
        "growth": {
            "hp": [round(v * is_.get("hp", 1)) for v in rise(1710, 1804, 11934)],
            "attack": [round(v * is_.get("attack", 1)) for v in rise(105, 111, 908)],
            "def": [round(v) for v in rise(0, 1, 67)],
            "regHp": [round(v) for v in rise(20, 22, 159)],
            "need": [[(is_["emblem"] or 51001, count), ("coin", price)] for count, price in zip(emblems, coins)],
            "exp": [round(v) for v in rise(20, 25, 900)],
            "sign": [1 + 7 * i // LEVELS for i in range(LEVELS)],
        },
        "skill_up": {"skill1": books(first), "skill2": books(second),
                     "exp": [25, 35, 60, 125, 215, 295, 385, 475, 555, 675],
                     "limit_lv": [1, 1, 5, 10, 15, 20, 25, 30, 35, 40]},
    }


table("hero", {me: hero(me, is_) for me, is_ in HEROES.items()})

STORIES = {  # name, name with title, story
    40001: [("Seraphine", "瑟拉芬", "瑟拉芬", "سيرافين"),
            ("Seraphine of the Sun Gate", "炽阳之门·瑟拉芬", "熾陽之門·瑟拉芬", "سيرافين سيدة بوابة الشمس"),
            ("She opened the Sun Gate to let in some fresh air. Since then whole armies come through it.",
             "她打开炽阳之门本想透透气，从此门里走出了一支支军队。", "她打開熾陽之門本想透透氣，從此門裡走出了一支支軍隊。",
             "فتحت بوابة الشمس لتهوية الغرفة، ومنذ ذلك الحين تعبرها جيوش كاملة.")],
    40003: [("Aldric", "奥德里克", "奧德里克", "ألدريك"),
            ("Aldric the Oathking", "誓约之王·奥德里克", "誓約之王·奧德里克", "ألدريك ملك العهد"),
            ("A king who stands in the first row, because from there he can see whether his promises are kept.",
             "一位站在最前排的国王，因为只有那里才看得清誓言有没有兑现。", "一位站在最前排的國王，因為只有那裡才看得清誓言有沒有兌現。",
             "ملك يقف في الصف الأول، فمن هناك يرى إن كانت عهوده تُحفظ.")],
    40101: [("Liriel", "莉瑞尔", "莉瑞爾", "ليريل"),
            ("Liriel, Queen of the Woods", "林间女王·莉瑞尔", "林間女王·莉瑞爾", "ليريل ملكة الغابة"),
            ("She borrows stars for arrows and always puts them back by morning.", "她借星星当箭，天亮前总会还回去。",
             "她借星星當箭，天亮前總會還回去。", "تستعير النجوم سهامًا وتعيدها دائمًا قبل الصباح.")],
    40102: [("Thalan", "萨兰", "薩蘭", "ثالان"),
            ("Thalan, Lord of the Stags", "鹿群之主·萨兰", "鹿群之主·薩蘭", "ثالان سيد الأيائل"),
            ("When he blows his horn the forest answers. Sometimes it even comes along.", "他一吹号角，森林便会回应，有时还会亲自赶来。",
             "他一吹號角，森林便會回應，有時還會親自趕來。", "حين ينفخ في بوقه تجيبه الغابة، وأحيانًا تأتي معه.")],
    40201: [("Grokk", "格罗克", "格羅克", "غروك"),
            ("Grokk the Warlord", "战争领主·格罗克", "戰爭領主·格羅克", "غروك أمير الحرب"),
            ("His battle plans fit on one hand. It is a large hand.", "他的作战计划一只手就写得下，那只手很大。", "他的作戰計畫一隻手就寫得下，那隻手很大。",
             "خططه الحربية تتسع لها يد واحدة. إنها يد كبيرة.")],
    40202: [("Mazga", "玛兹加", "瑪茲加", "مازغا"),
            ("Mazga, Seer of Bones", "骨语先知·玛兹加", "骨語先知·瑪茲加", "مازغا عرّافة العظام"),
            ("She reads the future in bones. Yours, if you stand too close.", "她用骨头占卜未来，站得太近，用的就是你的骨头。",
             "她用骨頭占卜未來，站得太近，用的就是你的骨頭。", "تقرأ المستقبل في العظام، وفي عظامك إن اقتربت كثيرًا.")],
    40203: [("Durgan", "杜尔甘", "杜爾甘", "دورغان"),
            ("Durgan the Iron Wall", "铁壁·杜尔甘", "鐵壁·杜爾甘", "دورغان الجدار الحديدي"),
            ("Insults every enemy within reach, then waits behind his shield for their answers.",
             "把够得着的敌人骂个遍，然后躲在盾牌后面等回话。", "把夠得著的敵人罵個遍，然後躲在盾牌後面等回話。", "يشتم كل عدو قريب ثم ينتظر الرد خلف ترسه.")],
    40301: [("Brannoc", "布兰诺克", "布蘭諾克", "برانوك"),
            ("Brannoc the Thunder Smith", "雷霆铁匠·布兰诺克", "雷霆鐵匠·布蘭諾克", "برانوك حدّاد الرعد"),
            ("He forged three hammers out of one storm. The storm has never forgiven him.", "他用一场风暴打造了三把战锤，风暴至今没有原谅他。",
             "他用一場風暴打造了三把戰錘，風暴至今沒有原諒他。", "صنع ثلاث مطارق من عاصفة واحدة، ولم تسامحه العاصفة قط.")],
    40302: [("Ignar", "伊格纳", "伊格納", "إغنار"),
            ("Ignar, Lord of Embers", "余烬之主·伊格纳", "餘燼之主·伊格納", "إغنار سيد الجمر"),
            ("Keeps a dragon of fire in his lantern and lets it out for a walk before battles.",
             "他在灯笼里养了一条火龙，开战前放出来遛遛。", "他在燈籠裡養了一條火龍，開戰前放出來遛遛。",
             "يربي تنينًا من نار في فانوسه ويخرجه للتنزه قبل المعارك.")],
    40303: [("Nyra", "妮拉", "妮拉", "نيرا"),
            ("Nyra the Shadow Blade", "影刃·妮拉", "影刃·妮拉", "نيرا نصل الظل"),
            ("Nobody has ever seen her arrive. Several have heard her leave.", "没人见过她来，倒有几个人听见她走。", "沒人見過她來，倒有幾個人聽見她走。",
             "لم يرها أحد تصل قط، لكن بعضهم سمعها تغادر.")],
    40306: [("Isveig", "伊丝薇", "伊絲薇", "إسفيغ"),
            ("Isveig the Frost Queen", "霜雪女王·伊丝薇", "霜雪女王·伊絲薇", "إسفيغ ملكة الصقيع"),
            ("Where she is a guest the soup gets cold, and so does everybody else.", "她去做客的地方，汤会凉，人也一样。",
             "她去做客的地方，湯會涼，人也一樣。", "حيث تحلّ ضيفة يبرد الحساء، ويبرد الجميع معه.")],
    41001: [("Ugmar", "乌格玛", "烏格瑪", "أوغمار"),
            ("Ugmar the Troll King", "巨魔之王·乌格玛", "巨魔之王·烏格瑪", "أوغمار ملك الغيلان"),
            ("He was promised a feast. You were on the list.", "有人答应请他吃大餐，你就在菜单上。", "有人答應請他吃大餐，你就在菜單上。",
             "وُعد بوليمة، وأنت على قائمة الطعام.")],
}
texts("heroes", {key: text for me, story in STORIES.items() for key, text in zip(keys(me), story)} |
      dict(GREETINGS.values()) | {
    "3114": ("A wide area ahead", "前方大范围", "前方大範圍", "منطقة واسعة أمامه"),
    "hero_area_near": ("Directly ahead", "身前近处", "身前近處", "قريبًا أمامه"),
})
