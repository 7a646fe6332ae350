"""The soldiers of the three nations: what each is good for, what it costs, and its name."""

from battle import FACTORS
from recipe import NATIONS, neat, table, texts

# A barracks trains one kind more at each level: its soldiers and their emblems, by nation.
KINDS = {
    "guard": [(20001, 20101, 20201), (59200, 59201, 59202)],
    "spear": [(20002, 20106, 20204), (59203, 59204, 59205)],
    "archer": [(20005, 20103, 20203), (59214, 59215, 59217)],
    "healer": [(20008, 20104, 20207), (59206, 59207, 59208)],
    "mage": [(20006, 20102, 20202), (59209, 59210, 59211)],
    "blade": [(20010, 20105, 20208), (59212, 59213, 59216)],
    "flyer": [(20003, 20109, 20206), (59218, 59222, 59223)],
    "siege": [(20004, 20110, 20210), (59219, 59220, 59221)],
    "rider": [(20009, 20111, 20209), (59224, 59225, 59227)],
    "beast": [(20011, 20107, 20211), (59226, 59228, 59229)],
    "giant": [(20007, 20108, 20205), (59230, 59231, 59232)],
}
# What stands for a kind in the player's own nation: 130001 is his guard, 140001 the guard's emblem.
CONTACTS = {kind: (130001 + i, 140001 + i) for i, kind in enumerate(KINDS)}

# A guard of the humans is the measure of all others: at level 1, at level 25.
GUARD = {"hp": (670, 3810), "attack": (47, 421), "def": (11, 53)}
HIGHEST = 25

# What each kind does:
#   levels  how many; start: at level 1 it is as strong as a guard of that level. In the end all are equal.
#   hp      how much of a guard's it has, for each guard that would stand in its place
#   worth   how long it lives times how hard it hits, against a guard: less for what is hard to reach. Or heals: what it
#           heals, against what a guard strikes
#   price   wood and time, for each guard that would stand in its place
#   pause   seconds between two attacks; speed: pixels a second
#   reach   cells ahead: how many, after which gap, and how many rows to each side
#   armour  0 none, 1 light, 2 medium, 3 heavy, 4 fortified
#   sky     what it can hit: 1 the ground, 2 and 3 also what flies (and 3 stops for the ground)
#   splash  1 around the one it hits, 2 behind him, 3 in a wide circle; and the share of the hit that goes there
#   status  put on whoever it hits
KIND = {
    "guard": dict(levels=25, start=1, hp=1, worth=1, price=1, pause=1, speed=55, reach=(1, 0, 0), hits="normal",
                  armour=3, sky=1),
    "spear": dict(levels=25, start=1, hp=0.85, worth=0.8, price=1.1, pause=1.2, speed=55, reach=(2, 0, 0),
                  hits="prick", armour=2, sky=2),
    "archer": dict(levels=21, start=2, hp=0.5, worth=0.55, price=1.2, pause=1.5, speed=52, reach=(6, 0, 1),
                   hits="prick", armour=0, sky=2),
    "healer": dict(levels=21, start=2, hp=0.55, heals=0.6, price=1.4, pause=2, speed=50, reach=(4, 0, 1), hits="magic",
                   armour=0, sky=2),
    "mage": dict(levels=18, start=4, hp=0.5, worth=0.33, price=1.5, pause=2.2, speed=48, reach=(5, 0, 1), hits="magic",
                 armour=0, sky=2),
    "blade": dict(levels=19, start=6, hp=0.9, worth=1.15, price=1.4, pause=1.1, speed=64, reach=(1, 0, 0),
                  hits="normal", armour=2, sky=1),
    "flyer": dict(levels=18, start=8, hp=0.6, worth=0.42, price=1.4, pause=2, speed=60, reach=(2, 0, 0), hits="atfd",
                  armour=1, sky=1, flies=1),
    "siege": dict(levels=18, start=9, hp=0.4, worth=0.25, price=1.3, pause=4, speed=36, reach=(9, 2, 1), hits="atfd",
                  armour=4, sky=1),
    "rider": dict(levels=16, start=11, hp=1, worth=1, price=1.6, pause=1.4, speed=88, reach=(1, 0, 0), hits="prick",
                  armour=3, sky=1),
    "beast": dict(levels=16, start=12, hp=0.75, worth=0.7, price=1.7, pause=1.8, speed=76, reach=(2, 0, 0),
                  hits="normal", armour=1, sky=2, flies=1),
    "giant": dict(levels=16, start=13, hp=1.3, worth=1.2, price=1.6, pause=2.6, speed=40, reach=(1, 0, 0),
                  hits="normal", armour=3, sky=1),
}
# Humans stand in iron, elves strike swiftly and from afar, orcs have thick skins and heavy hands. Each hits as hard as
# makes up for what it can bear, so that all three are worth the same.
STYLE = {
    "human": dict(hp=1, iron=1, pause=1, speed=1, far=0, price=1),
    "elf": dict(hp=0.87, iron=0.75, pause=0.8, speed=1.12, far=1, price=1.05),
    "orc": dict(hp=1.2, iron=0.45, pause=1.3, speed=0.95, far=-1, price=0.95),
}
# Cells, population, guards that would stand there (a giant's four cells hold three), place under the finger.
SMALL, LONG, LARGE = ([1, 1], 2, 1, 4), ([2, 1], 4, 2, 2), ([2, 2], 4, 3, 1)
SIZE = {"flyer": LONG, "siege": LARGE, "rider": LARGE, "beast": LARGE, "giant": LARGE}

# Where a soldier differs from its kind, and the name of its ability.
OWN = {
    20003: dict(splash=(1, 0.4), ability="bombs"),
    20004: dict(splash=(1, 0.5), ability="boulder"),
    20006: dict(splash=(1, 0.3), status=60101, ability="fire"),
    20007: dict(armour=4, worth=1.5, status=60015, ability="quake"),
    20008: dict(ability="heal"),
    20009: dict(size=LONG),
    20010: dict(splash=(2, 0.4), ability="cleave"),
    20011: dict(splash=(1, 0.25), ability="talons"),
    20102: dict(splash=(1, 0.2), status=60102, ability="moonlight"),
    20104: dict(ability="heal"),
    20105: dict(worth=1.25, status=60104, ability="bleed"),
    20107: dict(hits="magic", sky=3, reach=(4, 0, 0), worth=0.6, status=60101, ability="fire"),
    20108: dict(armour=4, worth=1.5, speed=34, status=60110, ability="roots"),
    20109: dict(hits="prick", sky=2, reach=(3, 0, 1), worth=0.36),
    20110: dict(worth=0.32, splash=(2, 0.6), reach=(10, 2, 0), ability="pierce"),
    20111: dict(hp=1, price=1.3, pause=2, speed=50, reach=(6, -4, 2), hits="magic", armour=1, sky=2, aura=60107,
                ability="aura"),
    20202: dict(splash=(1, 0.2), status=60103, ability="curse"),
    20205: dict(worth=0.9, splash=(1, 0.2), ability="smash"),
    20206: dict(hits="normal", sky=2, worth=0.5, status=60105, ability="poison"),
    20207: dict(ability="heal"),
    20208: dict(worth=1.05, splash=(1, 0.2), ability="smash"),
    20209: dict(hp=1.1, heals=0.25, price=1.3, pause=2, speed=58, reach=(5, -3, 1), hits="magic", armour=2, sky=2,
                status=60108, ability="drums"),
    20210: dict(splash=(3, 0.1), status=60106, ability="fright"),
    20211: dict(hits="prick", worth=0.82, status=60105, ability="poison"),
}
# What no formula knows: reach, the first blow, statuses. These bring a soldier of the elves or orcs level with the
# humans' of his kind. They were found by fighting; after any change here, see what `./bench balance` says.
EDGE = {
    20101: 1.11, 20102: 1.16, 20103: 0.86, 20105: 1.08, 20106: 1.06, 20107: 1.05, 20108: 1.08, 20109: 1.29,
    20201: 0.97, 20202: 1.5, 20203: 1.19, 20204: 1.04, 20205: 1.05, 20206: 1.33, 20210: 2.2, 20211: 1,
}


def guard(figure, level):
    """What a guard of that level has; levels between two are possible."""
    first, last = GUARD[figure]
    grown = (level - 1) / (HIGHEST - 1)
    return first + (last - first) * (0.778 + 0.222 * grown) * grown


def life(hp, iron, armour, level):
    """How long somebody lives, against a guard of the humans of that level."""
    hits = {"normal": 0.25, "prick": 0.25, "atfd": 0.1, "magic": 0.15, "chaos": 0.05, "hero": 0.2}  # what comes at him

    def bears(hp, points, armour):
        taken = sum(share * FACTORS[attack][armour] for attack, share in hits.items())
        return hp * (1 + points / (1.5 * (level - 5) + 129.2)) / taken

    return bears(hp, guard("def", level) * iron, armour) / bears(1, guard("def", level), 3)


def grows(first, last, start, levels):
    """Costs at each level: they multiply, and who starts later pays like a guard of that level."""
    return [first * (last / first) ** ((start - 1 + (HIGHEST - start) * i / max(1, levels - 1)) / (HIGHEST - 1))
            for i in range(levels)]


def rises(kind, emblem):
    """What reaching each level costs."""
    start, levels = KIND[kind]["start"], KIND[kind]["levels"]
    need = [[(emblem, 0), ("wood", 0)]]
    for i in range(levels - 1):
        step = start - 1 + (HIGHEST - 1 - start) * i / (levels - 2)
        need.append([(emblem, round(4 + 4 * i + 0.2648 * i * (i - 1))),
                     ("wood", neat(2500 * 2.4 ** (step ** 0.6956)))])
    return need


def soldier(kind, nation):
    ids, emblems = KINDS[kind]
    me = ids[nation]
    is_ = {"size": SIZE.get(kind, SMALL), "splash": (0, 0), "status": "", "aura": "", "ability": "", "flies": 0,
           **KIND[kind], **OWN.get(me, {})}
    style = STYLE[NATIONS[nation]]
    tile, population, guards, grid = is_["size"]
    count, gap, side = is_["reach"]
    far = style["far"] if count > 3 and gap >= 0 else 0
    hp, pause = is_["hp"] * style["hp"], round(is_["pause"] * style["pause"], 2)

    def strength(level):
        if "heals" in is_:
            return -is_["heals"] * pause
        return is_["worth"] * EDGE.get(me, 1) * pause / life(hp, style["iron"], is_["armour"], level)

    levels = is_["levels"]
    as_guard = [is_["start"] + (HIGHEST - is_["start"]) * i / (levels - 1) for i in range(levels)]
    price = is_["price"] * guards * style["price"]
    ability = f"ability_{is_['ability']}" if is_["ability"] else ""
    return {
        "id": me, "name": f"sn{me}", "info": f"sd{me}", "className": f"Soldier{me - 20000:03}",
        "faction": NATIONS[nation], "nation_contact": CONTACTS[kind][0], "lv": list(KINDS).index(kind) + 1,
        "item": emblems[nation], "population": population, "tile": tile, "grid": grid,
        "attack_area": [tile[0] + gap, -side, count + far, tile[1] + 2 * side],
        "speed": round(is_["speed"] * style["speed"]), "actionCD": pause, "aAway": int(count > 2),
        "aArea": is_["splash"][0], "aoe": is_["splash"][1], "aSky": is_["sky"], "fly": is_["flies"],
        "_self": int("heals" in is_), "aStatus": is_["status"], "att_more": is_["aura"], "dType": is_["armour"],
        "army_limits": is_["hits"], "skill_name": ability, "skill_desc": ability and ability + "_info",
        "skill_icon": ability and "skill_" + is_["ability"], "attackPos": [0, 0], "stype": list(KINDS).index(kind) + 1,
        "equip": [10000, 10001, 10002], "steal_limit_num": 5, "stolen_limit_num": 15,
        "growth": {
            "lv": list(range(1, levels + 1)),
            "base_hp": [round(guard("hp", level) * hp * guards) for level in as_guard],
            # The sprite guard's is the share that it adds to the attack of others, in percent.
            "base_attack": [15 + 2 * i for i in range(levels)] if is_["aura"] else
                           [round(guard("attack", level) * strength(level) * guards) for level in as_guard],
            "base_def": [round(guard("def", level) * style["iron"]) for level in as_guard],
            "base_wood": [neat(wood * price) for wood in grows(15, 900, is_["start"], levels)],
            "buildTime": [neat(time * price) for time in grows(10, 60, is_["start"], levels)],
            "exp": [0] + [round(20 + 5 * i + 1.413 * i * (i - 1)) for i in range(levels - 1)],
            "up_need": rises(kind, emblems[nation]),
            "sign": [1 + 7 * i // levels for i in range(levels)],
        },
    }


def untrained(me, levels, hp, attack, points, **more):
    """Somebody who comes without a barracks."""
    return {
        "id": me, "name": f"sn{me}", "info": f"sd{me}", "className": "", "faction": "", "nation_contact": 0, "lv": 0,
        "item": 0, "population": 0, "tile": [1, 1], "grid": 4, "attack_area": [1, 0, 1, 1], "speed": 0, "actionCD": 1,
        "aAway": 0, "aArea": 0, "aoe": 0, "aSky": 1, "fly": 0, "_self": 0, "aStatus": "", "att_more": "", "dType": 4,
        "army_limits": "normal", "skill_name": "", "skill_desc": "", "skill_icon": "",
        "growth": {"lv": list(range(1, levels + 1)), "base_hp": hp, "base_attack": attack, "base_def": points,
                   "base_wood": [0] * levels, "buildTime": [0] * levels, "exp": [0] * levels,
                   "up_need": [[]] * levels, "sign": [1 + 7 * i // levels for i in range(levels)]},
        **more,
    }


def guards(figure, share):
    return [round(guard(figure, level) * share) for level in range(1, HIGHEST + 1)]


table("soldier", dict(sorted((ids[nation], soldier(kind, nation))
                             for kind, (ids, _) in KINDS.items() for nation in range(3))) | {
    # The guild's soldier hits everybody alike.
    20317: untrained(20317, HIGHEST, guards("hp", 1.1), guards("attack", 0.9), guards("def", 1), className="Soldier317",
                     speed=60, dType=3, army_limits="chaos", population=2),
    # The city wall, and a defence building. The wall is only fortified: with defence too, the survivors of an even
    # battle would not bring a city down in time.
    21000: untrained(21000, 1, [10000], [0], [0], tile=[1, 2]),
    21001: untrained(21001, 16, [10000] * 16, [0] * 16, [60 + 10 * i for i in range(16)], tile=[2, 2], grid=1),
})

NAMES = {  # and what is told of them
    20001: [("Town Guard", "城镇卫兵", "城鎮衛兵", "حارس المدينة"),
            ("Stands in front and stays there. Sturdy, cheap and never late for supper.", "站在最前面，寸步不退。结实、便宜，开饭从不迟到。",
             "站在最前面，寸步不退。結實、便宜，開飯從不遲到。", "يقف في المقدمة ولا يتزحزح. متين وقليل الكلفة ولا يتأخر عن العشاء أبدًا.")],
    20002: [("Pikeman", "长枪兵", "長槍兵", "رامح"),
            ("His pike reaches over a friend's shoulder, and up at whatever flies by.", "长枪越过战友的肩头，也能捅到天上飞的。",
             "長槍越過戰友的肩頭，也能捅到天上飛的。", "رمحه يمتد فوق كتف رفيقه، ويطال ما يحلّق في الجو.")],
    20003: [("Balloonist", "热气球兵", "熱氣球兵", "جندي المنطاد"),
            ("Floats over the fray and drops bombs on it. Enjoys the view until the archers come.",
             "飘在战场上空往下扔炸弹，弓手一来就没心情看风景了。",
             "飄在戰場上空往下扔炸彈，弓手一來就沒心情看風景了。", "يطفو فوق المعركة ويلقي القنابل عليها، ويستمتع بالمنظر حتى يأتي الرماة.")],
    20004: [("Catapult", "投石车", "投石車", "منجنيق"),
            ("Breaks walls and towers from far behind. Please keep somebody in front of it.", "在远处砸烂城墙和高塔，前面记得留人保护。",
             "在遠處砸爛城牆和高塔，前面記得留人保護。", "يحطم الأسوار والأبراج من بعيد. أبقوا أحدًا أمامه من فضلكم.")],
    20005: [("Longbowman", "长弓手", "長弓手", "رامي القوس الطويل"),
            ("Shoots over the front line, at the ground and the sky. Does not like visitors.",
             "越过前排射击，天上地下都不放过，就是不喜欢有人靠近。", "越過前排射擊，天上地下都不放過，就是不喜歡有人靠近。",
             "يرمي من فوق الصف الأول نحو الأرض والسماء. لا يحب الزوار.")],
    20006: [("Fire Mage", "火焰法师", "火焰法師", "ساحر النار"),
            ("His fire spreads to the neighbours. Heavy armour only makes it hotter.", "火焰会烧到旁边的人，铠甲越重烤得越透。",
             "火焰會燒到旁邊的人，鎧甲越重烤得越透。", "ناره تمتد إلى الجيران، والدرع الثقيل يزيدها حرارة.")],
    20007: [("Tower Golem", "塔楼石像", "塔樓石像", "غولم البرج"),
            ("A tower that learned to walk. Only siege weapons impress it.", "一座学会走路的塔楼，只有攻城武器能让它皱眉。",
             "一座學會走路的塔樓，只有攻城武器能讓它皺眉。", "برج تعلّم المشي. لا تؤثر فيه إلا أسلحة الحصار.")],
    20008: [("Sun Priestess", "太阳女祭司", "太陽女祭司", "كاهنة الشمس"),
            ("Mends the wounds of those in front of her, and scolds them for it.", "治好身前战友的伤口，再数落他们几句。",
             "治好身前戰友的傷口，再數落他們幾句。", "تداوي جراح من يقفون أمامها، ثم توبّخهم عليها.")],
    20009: [("Royal Rider", "皇家骑兵", "皇家騎兵", "فارس الملك"),
            ("Fast, heavy and always in style. His lance has a taste for armour.", "又快又重，风度翩翩，长矛专挑有铠甲的扎。",
             "又快又重，風度翩翩，長矛專挑有鎧甲的刺。", "سريع وثقيل وأنيق دائمًا. رمحه يشتهي الدروع.")],
    20010: [("Knight", "骑士", "騎士", "فارس مدرّع"),
            ("Strikes through the first into the one behind. Apologises to both.", "一剑刺穿前后两人，然后向两位道歉。",
             "一劍刺穿前後兩人，然後向兩位道歉。", "يضرب الأول فيصيب من خلفه، ويعتذر لكليهما.")],
    20011: [("Griffin Rider", "狮鹫骑士", "獅鷲騎士", "فارس الغريفين"),
            ("Dives at everything, on the ground or above it. Has nightmares about archers.", "天上地下见谁扑谁，做噩梦时总梦见弓手。",
             "天上地下見誰撲誰，做惡夢時總夢見弓手。", "ينقضّ على كل شيء في الأرض أو الجو. كوابيسه عن الرماة.")],
    20101: [("Leafblade", "叶刃卫士", "葉刃衛士", "نصل الورق"),
            ("Strikes twice where others strike once. More armour would only slow her down.", "别人砍一刀她砍两刀，铠甲太重反而碍事。",
             "別人砍一刀她砍兩刀，鎧甲太重反而礙事。", "تضرب مرتين حين يضرب غيرها مرة. الدرع الزائد يبطئها فحسب.")],
    20102: [("Moon Enchantress", "月光女巫", "月光女巫", "ساحرة القمر"),
            ("Whoever her moonlight touches hits more softly, and sighs.", "被她的月光照到的人，出手都会变轻，还会叹气。",
             "被她的月光照到的人，出手都會變輕，還會嘆氣。", "من يلمسه ضوء قمرها تضعف ضرباته ويتنهد.")],
    20103: [("Ranger", "游侠", "遊俠", "جوّالة الغابة"),
            ("Sees farther than any other archer, and lets everybody know.", "看得比所有弓手都远，而且逢人就讲。", "看得比所有弓手都遠，而且逢人就講。",
             "ترى أبعد من أي رامٍ آخر، وتخبر الجميع بذلك.")],
    20104: [("Druid", "德鲁伊", "德魯伊", "حكيم الغابة"),
            ("Heals quickly with herbs. Do not ask which.", "用草药快速疗伤，别问是什么草。", "用草藥快速療傷，別問是什麼草。",
             "يعالج بسرعة بالأعشاب. لا تسأل عن نوعها.")],
    20105: [("Blade Dancer", "剑舞者", "劍舞者", "راقصة السيوف"),
            ("Leaves cuts that go on bleeding long after the music stops.", "曲终人散，她留下的伤口还在流血。", "曲終人散，她留下的傷口還在流血。",
             "تترك جروحًا تظل تنزف بعد أن تتوقف الموسيقى.")],
    20106: [("Thorn Sentry", "荆棘哨卫", "荊棘哨衛", "خفير الشوك"),
            ("Keeps everyone two steps away, birds included.", "谁都别想靠近两步之内，鸟也不行。", "誰都別想靠近兩步之內，鳥也不行。",
             "يبقي الجميع على بُعد خطوتين، حتى الطيور.")],
    20107: [("Mossdrake", "苔绒幼龙", "苔絨幼龍", "تنين الطحلب"),
            ("Small for a dragon. Its fire has not noticed.", "在龙里算小个子，火焰可不小。", "在龍裡算小個子，火焰可不小。",
             "صغير بين التنانين، لكن ناره لا تعلم ذلك.")],
    20108: [("Elder Tree", "远古树人", "遠古樹人", "الشجرة العتيقة"),
            ("Thinks for a hundred years, then steps on somebody. Its roots hold the rest.", "思考了一百年，然后踩扁一个人，其余的交给树根。",
             "思考了一百年，然後踩扁一個人，其餘的交給樹根。", "تفكر مئة عام ثم تدوس أحدهم. والبقية تمسكهم جذورها.")],
    20109: [("Owl Rider", "猫头鹰骑手", "貓頭鷹騎手", "راكبة البومة"),
            ("Hunts from the air without a sound, other flyers above all.", "无声无息地在空中狩猎，尤其爱打别的飞行兵。",
             "無聲無息地在空中狩獵，尤其愛打別的飛行兵。", "تصطاد من الجو، وخصوصًا من يحلّق هناك. لا يُسمع لها صوت.")],
    20110: [("Swan Ballista", "天鹅弩车", "天鵝弩車", "قاذفة البجعة"),
            ("One bolt, one row. The swan is just for show.", "一箭穿一排，天鹅只是为了好看。", "一箭穿一排，天鵝只是為了好看。",
             "سهم واحد لصفّ كامل. البجعة للزينة فقط.")],
    20111: [("Sprite Guard", "精灵守卫", "精靈守衛", "حارسة الأطياف"),
            ("Hardly fights, but everyone around her fights better.", "自己不太动手，身边的人却越打越勇。", "自己不太動手，身邊的人卻越打越勇。",
             "نادرًا ما تقاتل، لكن كل من حولها يقاتل أفضل.")],
    20201: [("Axe Brute", "战斧蛮兵", "戰斧蠻兵", "وحش الفأس"),
            ("Thick skin, heavy axe, simple plan.", "皮厚，斧重，计划简单。", "皮厚，斧重，計畫簡單。", "جلد سميك وفأس ثقيلة وخطة بسيطة.")],
    20202: [("Shaman", "萨满", "薩滿", "شامان"),
            ("Those he curses feel every blow all the more. He calls it advice.", "被他诅咒的人挨打更疼，他管这叫忠告。",
             "被他詛咒的人挨打更痛，他管這叫忠告。", "من يلعنه تؤلمه الضربات أكثر. يسمي ذلك نصيحة.")],
    20203: [("Bone Hunter", "骨弓猎手", "骨弓獵手", "صياد العظام"),
            ("Gets closer than other archers, so the arrows hurt more.", "比别的弓手站得更近，箭也更疼。", "比別的弓手站得更近，箭也更痛。",
             "يقترب أكثر من بقية الرماة، لتؤلم سهامه أكثر.")],
    20204: [("Wolf Spear", "狼牙矛兵", "狼牙矛兵", "رمح الذئب"),
            ("Wears a wolf, throws his weight behind the spear, howls a little.", "披着狼皮，把全身力气压在矛上，偶尔嚎两声。",
             "披著狼皮，把全身力氣壓在矛上，偶爾嚎兩聲。", "يلبس ذئبًا ويضع ثقله كله خلف الرمح، ويعوي قليلًا.")],
    20205: [("Ogre", "食人魔", "食人魔", "الغول"),
            ("One swing, many complaints.", "一棒下去，怨声一片。", "一棒下去，怨聲一片。", "ضربة واحدة وشكاوى كثيرة.")],
    20206: [("Dusk Cackler", "暮色怪笑客", "暮色怪笑客", "مقهقه الغسق"),
            ("Stabs up and down with a poisoned spear and laughs all the way home.", "用毒矛上下乱戳，一路笑着飞回家。",
             "用毒矛上下亂戳，一路笑著飛回家。",
             "يطعن إلى الأعلى والأسفل برمح مسموم ويضحك طوال طريق العودة.")],
    20207: [("Bitterbrewer", "苦汤药师", "苦湯藥師", "صانع الدواء المرّ"),
            ("His medicine tastes worse than the wound, but it works.", "他的药比伤口还难受，但确实管用。", "他的藥比傷口還難受，但確實管用。",
             "دواؤه أسوأ من الجرح، لكنه ينفع.")],
    20208: [("Berserker", "狂战士", "狂戰士", "المحارب الهائج"),
            ("Two axes, no shield, and a blow for everyone nearby.", "两把斧头，没有盾牌，附近的敌人人人有份。",
             "兩把斧頭，沒有盾牌，附近的敵人人人有份。", "فأسان بلا درع، وضربة لكل من حوله.")],
    20209: [("War Drummer", "战鼓手", "戰鼓手", "قارع الطبول"),
            ("His drums get the wounded back on their feet, and angry.", "鼓声一响，伤员爬起来，而且很生气。", "鼓聲一響，傷兵爬起來，而且很生氣。",
             "طبوله تُنهض الجرحى من جديد، وهم غاضبون.")],
    20210: [("Skull Thrower", "掷颅车", "擲顱車", "قاذف الجماجم"),
            ("The skulls scream in flight. Whoever hears them forgets to strike.", "头骨边飞边尖叫，听到的人连出手都慢了。",
             "頭骨邊飛邊尖叫，聽到的人連出手都慢了。", "الجماجم تصرخ وهي تطير، ومن يسمعها ينسى أن يضرب.")],
    20211: [("Venomwing Lancer", "毒翼枪骑", "毒翼槍騎", "رمّاح الجناح السام"),
            ("The spear is his, the poison is hers.", "矛是骑手的，毒是飞龙的。", "矛是騎手的，毒是飛龍的。", "الرمح له والسم لها.")],
    20317: [("Guild Champion", "公会勇士", "公會勇士", "بطل النقابة"),
            ("Lent by friends. Return in good condition.", "从朋友那里借来的，请完好归还。", "跟朋友借來的，請完好歸還。",
             "معار من الأصدقاء. يُرجى إعادته سليمًا.")],
    21000: [("City Wall", "城墙", "城牆", "سور المدينة"),
            ("The last thing between an army and your supper.", "敌军和你的晚饭之间的最后一道防线。", "敵軍和你的晚餐之間的最後一道防線。",
             "آخر ما يفصل بين الجيش وعشائك.")],
    21001: [("Defence Building", "防御建筑", "防禦建築", "مبنى دفاعي"),
            ("Sends out soldiers until it falls.", "倒塌之前会不断派出士兵。", "倒塌之前會不斷派出士兵。", "يرسل الجنود حتى يسقط.")],
}
ABILITIES = {  # as the statuses and splashes above make them
    "aura": [("Song of the Sprites", "精灵之歌", "精靈之歌", "أغنية الأطياف"),
             ("Raises the attack of all allies around her.", "提高周围所有战友的攻击。", "提高周圍所有戰友的攻擊。", "ترفع هجوم كل من حولها.")],
    "bleed": [("Red Ribbons", "血色缎带", "血色緞帶", "الأشرطة الحمراء"),
              ("Her cuts go on bleeding for a while.", "伤口会持续流血。", "傷口會持續流血。", "تظل جروحها تنزف بعض الوقت.")],
    "bombs": [("Carpet of Bombs", "地毯轰炸", "地毯轟炸", "بساط القنابل"),
              ("Also damages enemies around the target.", "同时伤到目标周围的敌人。", "同時傷到目標周圍的敵人。", "يؤذي أيضًا من حول الهدف.")],
    "boulder": [("Rolling Stone", "滚石", "滾石", "الصخرة المتدحرجة"),
                ("Also damages enemies around the target.", "同时伤到目标周围的敌人。", "同時傷到目標周圍的敵人。", "يؤذي أيضًا من حول الهدف.")],
    "cleave": [("Through and Through", "贯穿", "貫穿", "ضربة نافذة"),
               ("Also damages enemies behind the target.", "同时伤到目标身后的敌人。", "同時傷到目標身後的敵人。", "يؤذي أيضًا من خلف الهدف.")],
    "curse": [("Bone Curse", "骨咒", "骨咒", "لعنة العظام"),
              ("Cursed enemies take more damage.", "被诅咒者受到的伤害增加。", "被詛咒者受到的傷害增加。",
               "يتلقى الأعداء الملعونون ضررًا أكبر.")],
    "drums": [("Drums of Anger", "怒鼓", "怒鼓", "طبول الغضب"),
              ("Heals the wounded a little and raises their attack.", "少量治疗伤员，并提高他们的攻击。", "少量治療傷兵，並提高他們的攻擊。",
               "تعالج الجرحى قليلًا وترفع هجومهم.")],
    "fire": [("Clinging Fire", "附骨之火", "附骨之火", "نار لاصقة"),
             ("Sets its targets on fire.", "被击中的敌人会持续燃烧。", "被擊中的敵人會持續燃燒。", "من يُصاب يظل يحترق.")],
    "fright": [("Screaming Skulls", "尖啸头骨", "尖嘯頭骨", "جماجم صارخة"),
               ("Frightens enemies in a wide area and slows their attacks.", "惊吓一大片敌人，使其攻击变慢。", "驚嚇一大片敵人，使其攻擊變慢。",
                "يُفزع الأعداء في منطقة واسعة ويبطئ هجماتهم.")],
    "heal": [("Healing Hands", "妙手回春", "妙手回春", "أيادٍ شافية"),
             ("Heals the most badly wounded ally.", "优先治疗伤势最重的战友。", "優先治療傷勢最重的戰友。", "يعالج الأشد حاجة أولًا.")],
    "moonlight": [("Soft Moonlight", "柔和月光", "柔和月光", "ضوء القمر الناعم"),
                  ("Lowers the attack of whoever it touches.", "降低被照到的敌人的攻击。", "降低被照到的敵人的攻擊。", "يخفض هجوم من يلمسه.")],
    "pierce": [("Long Bolt", "穿云箭", "穿雲箭", "السهم الطويل"),
               ("Also damages enemies behind the target.", "同时伤到目标身后的敌人。", "同時傷到目標身後的敵人。", "يؤذي أيضًا من خلف الهدف.")],
    "poison": [("Old Poison", "陈年剧毒", "陳年劇毒", "سم قديم"),
               ("Poisons its targets, who lose health for a while.", "被击中的敌人会持续损失生命。", "被擊中的敵人會持續損失生命。",
                "من يُصاب يفقد صحته بعض الوقت.")],
    "quake": [("Heavy Steps", "沉重步伐", "沉重步伐", "خطوات ثقيلة"),
              ("Its blows stun for a moment.", "攻击会使敌人短暂眩晕。", "攻擊會使敵人短暫暈眩。", "ضرباته تشلّ الحركة للحظة.")],
    "roots": [("Grasping Roots", "缠绕树根", "纏繞樹根", "جذور قابضة"),
              ("Slows the attacks of its targets.", "减慢被击中敌人的攻击。", "減慢被擊中敵人的攻擊。", "تبطئ هجمات من يُصاب.")],
    "smash": [("Wide Swing", "横扫", "橫掃", "ضربة واسعة"),
              ("Also damages enemies around the target.", "同时伤到目标周围的敌人。", "同時傷到目標周圍的敵人。", "يؤذي أيضًا من حول الهدف.")],
    "talons": [("Four Talons", "四爪齐下", "四爪齊下", "أربعة مخالب"),
               ("Also damages enemies around the target.", "同时伤到目标周围的敌人。", "同時傷到目標周圍的敵人。", "يؤذي أيضًا من حول الهدف.")],
}
texts("soldiers", {
    key: text
    for names, forms in [(NAMES, ("sn{}", "sd{}")), (ABILITIES, ("ability_{}", "ability_{}_info"))]
    for name, both in names.items()
    for key, text in zip([form.format(name) for form in forms], both)
})
