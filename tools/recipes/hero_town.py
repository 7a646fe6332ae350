"""The hero town: a tower of 24 floors at three difficulties, its relics and its shop."""

from heroes import HEROES, STORIES
from income import earned
from items import named
from items import rows as ITEMS
from recipe import by_level, line, neat, table, texts
from skills import BATTLE_ITEMS
from soldiers import CONTACTS

FLOORS = 24

words = {
    "trial_1029": ("For main city levels %s", "适合主城等级 %s", "適合主城等級 %s", "لمستويات المدينة الرئيسية: %s"),
    "trial_1033": ("Easy", "简单", "簡單", "سهل"),
    "trial_1034": ("Medium", "中等", "中等", "متوسط"),
    "trial_1035": ("Hard", "困难", "困難", "صعب"),
    "trial_1037": ("Your heroes are back on their feet!", "你的英雄们又站起来了！", "你的英雄們又站起來了！", "نهض أبطالك من جديد!"),
}

table("trialTowerDifficulty", {
    0: {"lv_limit": list(range(1, 8))}, 1: {"lv_limit": list(range(6, 13))}, 2: {"lv_limit": list(range(8, 13))}})

# Relics. Quality, on whom, what it does, name, effect, story.
NONE, TROOPS, HEROES_ALL, HERO, ONE_HERO, HEALERS, BAR, MOURNERS, BUILDINGS, GROUND, HEART, CHAIN = range(12)
HIGH = {"floor": [17, 24]}
ENEMY = {"_self": [0]}
RELICS = [
    (2, TROOPS, HIGH | {"attack": 20}, ("Summit Banner", "登顶战旗", "登頂戰旗", "راية القمة"),
     ("Floors 17 to 24: your soldiers' attack +20%.", "第17至24层：我方士兵攻击+20%。", "第17至24層：我方士兵攻擊+20%。", "الطوابق 17 إلى 24: هجوم جنودك +20%."),
     ("The wind up there does half the waving.", "高处的风会帮你摇旗。", "高處的風會幫你搖旗。", "الريح هناك تلوّح بها عنك.")),
    (2, TROOPS, HIGH | {"hp": 20}, ("Summit Bread", "登顶面包", "登頂麵包", "خبز القمة"),
     ("Floors 17 to 24: your soldiers' health +20%.", "第17至24层：我方士兵生命+20%。", "第17至24層：我方士兵生命+20%。", "الطوابق 17 إلى 24: صحة جنودك +20%."),
     ("Hard as a shield, and used as one.", "硬得像盾牌，也常被当盾牌用。", "硬得像盾牌，也常被當盾牌用。", "صلب كالدرع، ويُستخدم درعًا أيضًا.")),
    (3, TROOPS, {"status": "66002"}, ("Mossy Shield", "青苔盾", "青苔盾", "درع الطحلب"),
     ("Your soldiers take 10% less damage.", "我方士兵受到的伤害减少10%。", "我方士兵受到的傷害減少10%。", "يتلقى جنودك ضررًا أقل بنسبة 10%."),
     ("Soft on the outside, stubborn on the inside.", "外表柔软，内心倔强。", "外表柔軟，內心倔強。", "ناعم من الخارج، عنيد من الداخل.")),
    (3, TROOPS, {"status": "66003"}, ("Bottomless Soup", "无底汤锅", "無底湯鍋", "حساء لا ينفد"),
     ("Your soldiers recover 1% of their health every 3 seconds.", "我方士兵每3秒恢复1%生命。", "我方士兵每3秒恢復1%生命。", "يستعيد جنودك 1% من صحتهم كل 3 ثوانٍ."),
     ("Grandmother's recipe. Nobody dares to stop eating.", "祖母的配方，没人敢停下勺子。", "祖母的配方，沒人敢停下勺子。", "وصفة الجدة، ولا أحد يجرؤ على التوقف عن الأكل.")),
    (4, NONE, {"is_battle": 1}, ("Phoenix Feather", "凤凰羽毛", "鳳凰羽毛", "ريشة العنقاء"),
     ("All your fallen heroes return at once.", "所有阵亡的英雄立即复活。", "所有陣亡的英雄立即復活。", "يعود جميع أبطالك الذين سقطوا فورًا."),
     ("Still warm. Please keep it away from curtains.", "还是热的，请远离窗帘。", "還是熱的，請遠離窗簾。", "ما زالت دافئة. أبعدها عن الستائر.")),
    (1, TROOPS, {"status": "66005"}, ("Winged Boots", "飞翼靴", "飛翼靴", "حذاء مجنح"),
     ("Your soldiers move 20% faster.", "我方士兵移动速度+20%。", "我方士兵移動速度+20%。", "يتحرك جنودك أسرع بنسبة 20%."),
     ("Both are left boots. It works all the same.", "两只都是左脚的，照样好用。", "兩隻都是左腳的，照樣好用。", "كلاهما لليسرى، ومع ذلك ينفعان.")),
    (2, HEROES_ALL, {"attack": 15}, ("Hero's Whetstone", "英雄磨刀石", "英雄磨刀石", "مِسنّ الأبطال"),
     ("Your heroes' attack +15%.", "我方英雄攻击+15%。", "我方英雄攻擊+15%。", "هجوم أبطالك +15%."),
     ("Sharpens blades, wands and tongues.", "能磨利刀剑、法杖和嘴皮子。", "能磨利刀劍、法杖和嘴皮子。", "يشحذ السيوف والعصي والألسنة.")),
    (2, HEROES_ALL, {"hp": 15}, ("Hero's Breakfast", "英雄早餐", "英雄早餐", "فطور الأبطال"),
     ("Your heroes' health +15%.", "我方英雄生命+15%。", "我方英雄生命+15%。", "صحة أبطالك +15%."),
     ("Twelve eggs. For one hero.", "十二个鸡蛋，一人份。", "十二個雞蛋，一人份。", "اثنتا عشرة بيضة، لبطل واحد.")),
    (3, HEROES_ALL, {"status": "66001"}, ("Impatient Clock", "急性子时钟", "急性子時鐘", "الساعة العجول"),
     ("Your heroes strike 15% faster.", "我方英雄出手加快15%。", "我方英雄出手加快15%。", "يضرب أبطالك أسرع بنسبة 15%."),
     ("Always five minutes ahead, and rude about it.", "永远快五分钟，还很得意。", "永遠快五分鐘，還很得意。", "تسبق الوقت بخمس دقائق دائمًا وتتباهى بذلك.")),
    (1, ONE_HERO, {"attack": 40}, ("Coin of Fate", "命运硬币", "命運硬幣", "عملة القدر"),
     ("In each battle, one of your heroes gains attack +40%.", "每场战斗中，一名我方英雄攻击+40%。", "每場戰鬥中，一名我方英雄攻擊+40%。",
      "في كل معركة يحصل أحد أبطالك على هجوم +40%."),
     ("Heads: you. Tails: also you, but later.", "正面是你，反面也是你，只是晚一点。", "正面是你，反面也是你，只是晚一點。", "الوجه: أنت. الظهر: أنت أيضًا، لكن لاحقًا.")),
    (1, ONE_HERO, {"hp": 40}, ("Lucky Clover", "幸运四叶草", "幸運四葉草", "برسيم الحظ"),
     ("In each battle, one of your heroes gains health +40%.", "每场战斗中，一名我方英雄生命+40%。", "每場戰鬥中，一名我方英雄生命+40%。",
      "في كل معركة يحصل أحد أبطالك على صحة +40%."),
     ("It had five leaves. One was eaten for luck.", "原本有五片叶子，有一片被吃掉讨彩头了。", "原本有五片葉子，有一片被吃掉討彩頭了。",
      "كان بخمس أوراق، وأُكلت واحدة جلبًا للحظ.")),
    (2, HEALERS, {"status2": "66014"}, ("Long Ladle", "长柄勺", "長柄勺", "المغرفة الطويلة"),
     ("Your healers have a longer range.", "我方治疗士兵的作用范围更大。", "我方治療士兵的作用範圍更大。", "يصل معالجوك إلى مسافة أبعد."),
     ("Medicine for the back row, at last.", "后排终于也能喝到药了。", "後排終於也能喝到藥了。", "أخيرًا يصل الدواء إلى الصف الخلفي.")),
    (2, BAR, {"status2": "66011", "item": "56002"}, ("Bottomless Flask", "无底药瓶", "無底藥瓶", "القارورة التي لا تفرغ"),
     ("One more Healing Potion in each battle.", "每场战斗可多用1次治疗药水。", "每場戰鬥可多用1次治療藥水。", "جرعة شفاء إضافية في كل معركة."),
     ("Nobody has ever washed it.", "从来没人洗过它。", "從來沒人洗過它。", "لم يغسلها أحد قط.")),
    (3, BAR, {"status2": "66011", "item": "56201"}, ("Thunder in a Box", "盒装惊雷", "盒裝驚雷", "رعد في صندوق"),
     ("One more Scroll of Thunder in each battle.", "每场战斗可多用1次落雷卷轴。", "每場戰鬥可多用1次落雷卷軸。", "لفافة رعد إضافية في كل معركة."),
     ("Do not shake.", "请勿摇晃。", "請勿搖晃。", "لا ترجّه.")),
    (3, BAR, {"status2": "66013"}, ("Blue Candle", "蓝蜡烛", "藍蠟燭", "الشمعة الزرقاء"),
     ("Your heroes' skills charge 30% faster.", "我方英雄技能充能加快30%。", "我方英雄技能充能加快30%。", "تجهز مهارات أبطالك أسرع بنسبة 30%."),
     ("Burns at both ends, and in the middle.", "两头都在烧，中间也在烧。", "兩頭都在燒，中間也在燒。", "تحترق من الطرفين ومن الوسط.")),
    (3, MOURNERS, {"attack": 15}, ("Black Ribbon", "黑丝带", "黑絲帶", "الشريط الأسود"),
     ("Whenever one of your heroes falls, your army's attack +15%, up to three times.", "每当我方英雄阵亡，我军攻击+15%，最多三次。",
      "每當我方英雄陣亡，我軍攻擊+15%，最多三次。", "كلما سقط أحد أبطالك زاد هجوم جيشك +15%، حتى ثلاث مرات."),
     ("For those who are missed, and for those who missed.", "献给被怀念的人，也献给打偏的人。", "獻給被懷念的人，也獻給打偏的人。", "لمن نشتاق إليهم، ولمن أخطأ الهدف.")),
    (2, BUILDINGS, ENEMY | {"status2": "66012"}, ("Sleeping Sand", "瞌睡沙", "瞌睡沙", "رمل النعاس"),
     ("Enemy buildings send out soldiers 30% more slowly.", "敌方建筑出兵速度降低30%。", "敵方建築出兵速度降低30%。", "ترسل مباني العدو جنودها أبطأ بنسبة 30%."),
     ("Sprinkle under the door and tiptoe away.", "从门缝撒进去，然后踮脚走开。", "從門縫撒進去，然後踮腳走開。", "انثره تحت الباب وامشِ على أطراف أصابعك.")),
    (1, GROUND, {"attack": 15}, ("Muddy Gloves", "泥手套", "泥手套", "قفازات موحلة"),
     ("Attack +15% for soldiers who can strike at the ground.", "能攻击地面的士兵攻击+15%。", "能攻擊地面的士兵攻擊+15%。", "هجوم +15% للجنود القادرين على ضرب الأرض."),
     ("Whoever stands on the ground knows it best.", "脚踏实地的人最懂大地。", "腳踏實地的人最懂大地。", "من يقف على الأرض يعرفها أكثر.")),
    (4, HEART, {"status2": "66015"}, ("Crystal Heart", "水晶之心", "水晶之心", "القلب البلوري"),
     ("Relics that stack are twice as strong.", "可叠加宝物的效果翻倍。", "可疊加寶物的效果翻倍。", "يتضاعف مفعول الآثار القابلة للتراكم."),
     ("It beats faster when it sees other relics.", "见到别的宝物就会心跳加速。", "見到別的寶物就會心跳加速。", "يخفق أسرع حين يرى آثارًا أخرى.")),
    (1, CHAIN, {"status": "66016", "status2": "66016", "skill": "66016", "_self": [1, 1, 1]},
     ("Link of Courage", "勇气之环", "勇氣之環", "حلقة الشجاعة"),
     ("Each extra link: your soldiers' attack +10%, up to three times.", "每多一枚：我方士兵攻击+10%，最多三次。",
      "每多一枚：我方士兵攻擊+10%，最多三次。", "كل حلقة إضافية: هجوم جنودك +10%، حتى ثلاث مرات."),
     ("Alone it is only a bracelet.", "单独一枚只是个手镯。", "單獨一枚只是個手鐲。", "وحدها ليست سوى سوار.")),
    (1, CHAIN, {"status": "66017", "status2": "66017", "skill": "66017", "_self": [1, 1, 1]},
     ("Link of Haste", "迅捷之环", "迅捷之環", "حلقة السرعة"),
     ("Each extra link: your soldiers strike 10% faster, up to three times.", "每多一枚：我方士兵出手加快10%，最多三次。",
      "每多一枚：我方士兵出手加快10%，最多三次。", "كل حلقة إضافية: يضرب جنودك أسرع بنسبة 10%، حتى ثلاث مرات."),
     ("Finished before it was begun.", "还没开工就做好了。", "還沒開工就做好了。", "اكتملت قبل أن يبدأ صنعها.")),
    (3, TROOPS, ENEMY | {"status": "66006"}, ("Bad Mushrooms", "坏蘑菇", "壞蘑菇", "فطر فاسد"),
     ("Enemy soldiers lose 1% of their health every 3 seconds.", "敌方士兵每3秒损失1%生命。", "敵方士兵每3秒損失1%生命。", "يفقد جنود العدو 1% من صحتهم كل 3 ثوانٍ."),
     ("Delivered to the wrong kitchen, on purpose.", "故意送错了厨房。", "故意送錯了廚房。", "أُرسل إلى المطبخ الخطأ عمدًا.")),
    (2, TROOPS, ENEMY | {"hp": -10}, ("Jar of Rust", "一罐铁锈", "一罐鐵鏽", "جرة صدأ"),
     ("Enemy soldiers' health -10%.", "敌方士兵生命-10%。", "敵方士兵生命-10%。", "صحة جنود العدو -10%."),
     ("Ages armour by ten years in one night.", "一夜之间让盔甲老十岁。", "一夜之間讓盔甲老十歲。", "يجعل الدروع أكبر بعشر سنوات في ليلة.")),
    (2, TROOPS, ENEMY | {"attack": -10}, ("Blunting Song", "钝刃小曲", "鈍刃小曲", "أغنية التثليم"),
     ("Enemy soldiers' attack -10%.", "敌方士兵攻击-10%。", "敵方士兵攻擊-10%。", "هجوم جنود العدو -10%."),
     ("It gets stuck in the head, and in the sword.", "会在脑子里循环，也会在剑上循环。", "會在腦子裡循環，也會在劍上循環。", "تعلق في الرأس وفي السيف.")),
]
STUDY = ("{}'s Notes", "{}的笔记", "{}的筆記", "مذكرات {}")
STUDY_INFO = ("{}: skills +30%.", "{}：技能效果+30%。", "{}：技能效果+30%。", "{}: المهارات +30%.")
STUDY_STORY = ("Full of corrections by the author.", "满是作者自己的批改。", "滿是作者自己的批改。", "مليئة بتصحيحات بخط اليد.")
# Where the plain 30 % would add nothing: 3.9 soldiers are three, and a skill without a value has only its status.
MORE_STUDY = {40001: {"skill_value1": 34}, 40201: {"status_value1": 30}}
RELICS += [(4 if HEROES[hero]["rank"] == "legend" else 3, HERO,
            {"hero": hero, "skill_value1": 30} | MORE_STUDY.get(hero, {}),
            named(STUDY, STORIES[hero][0]), named(STUDY_INFO, STORIES[hero][0]), STUDY_STORY)
           for hero in (40001, 40101, 40201, 40301, 40302, 40303, 40306)]

relics = {}
for id, (quality, target, does, name, effect, story) in enumerate(RELICS, 30000):
    key = f"shilian_baowu_{id}"
    relics[id] = {
        "name": key, "desc": f"{key}_info", "extra_desc": f"{key}_story", "icon": f"baowu_{id}", "type": quality,
        "target": target, "_self": [1], "floor": [], "is_battle": 0, "attack": 0, "hp": 0, "status": "", "status2": "",
        "status_value": 0, "status_value1": 0, "status_time": 0, "hero": "", "skill": "", "skill_value": 0,
        "skill_value1": 0, "item": ""} | does
    words |= {key: name, f"{key}_info": effect,
              f"{key}_story": tuple(f"{one}\n{two}" for one, two in zip(effect, story))}
table("trialItem", relics)

# What a floor lets the player choose from, by turns: (thing, count, chance) or (relic, chance).
FIRST_CHOICES = ["soldier", "trial_item", "", "trial_item", "item", "trial_item"]
SOLDIERS = [contact for contact, _ in CONTACTS.values()]
POTIONS = list(BATTLE_ITEMS)
# Common relics are drawn more often.
OFTEN = {1: 500, 2: 400, 3: 250, 4: 100}


def choices(kind, difficulty, floor):
    if kind == "trial_item":
        return [(id, OFTEN[relic["type"]]) for id, relic in relics.items() if not (relic["floor"] and floor > 20)]
    if kind == "soldier":  # better ones at higher difficulties
        return [(soldier, 10 * (difficulty + 1), 1000) for soldier in SOLDIERS[difficulty * 2:difficulty * 2 + 6]]
    return [(item, 2 + difficulty, 1000) for item in POTIONS] if kind else []


def random_awards(difficulty):
    main = (3, 8, 11)[difficulty]
    return [("coin", earned(0.5, main), 3000), ("wood", earned(0.5, main), 3000), ("box_key_purple", 5, 1500),
            ("box_key_gold", 5, 1000), ("credits", 10, 1000), (58000 if difficulty < 2 else 58013, 3, 500)]


def chest(difficulty, floor):
    main = (4, 8, 12)[difficulty]
    part = floor // 8
    return [("coin", earned(part, main)), ("wood", earned(part, main)), ("credits", 10 * part * (difficulty + 1)),
            (59951 if part < 3 else 59952, 1), (58000 if difficulty == 0 else 58013, 5 * part)]


VOUCHERS = [30, 35, 40, 40, 45] + line(45, 100, FLOORS - 5)
floors = []
for difficulty in range(3):
    for floor in range(1, FLOORS + 1):
        kind = FIRST_CHOICES[(floor - 1) % len(FIRST_CHOICES)]
        if floor == FLOORS:
            kind = "item"  # a relic would come too late
        floors.append({
            "id": len(floors) + 1, "difficulty": difficulty,
            "voucher_num": round(VOUCHERS[floor - 1] * (1, 1.5, 2)[difficulty] / 5) * 5,
            "awards": [] if floor % 8 else chest(difficulty, floor),
            "sociaty_gift": [] if floor % 5 else [50099, 1],
            # ten rows of armies, each stronger than the one before
            "army_list": [85000 + 100 * row + floor - 1 for row in range((0, 3, 5)[difficulty], (5, 8, 10)[difficulty])],
            "choice_awards_type": kind, "choice_awards": choices(kind, difficulty, floor),
            "random_award": [] if kind else random_awards(difficulty), "random_award_num": int(not kind),
            "stage_item_weight": 2000 if kind == "trial_item" else 0, "choice_inevitable_awards": 0, "award_gift": [],
        })
table("trialTower", by_level(floors))

table("trialTowerAward", by_level({
    "is_node": int(floor % 5 == 0),
    **{f"award{grade}": [("coin", neat(200 * floor + 100 * grade)), ((50073, 50075)[floor % 2], 1)] for grade in range(4)},
} for floor in range(1, FLOORS + 1)))

# The shop: everything that it has ever sold.
BOOKS = {59239: 15, 59240: 15, 59236: 25, 59237: 25, 59233: 40, 59234: 40}
PRICES = ({id: 1 for id in range(58000, 58012)} | {58012: 1, 58013: 5} | {id: 10 for id in range(50000, 50005)} |
          {51001: 30, 51101: 30, 51201: 30, 51003: 60, 51102: 60, 51202: 60, 51203: 60} |
          {id: 150 for id in (51301, 51302, 51303, 51306)} |
          dict(zip([emblem for _, emblem in CONTACTS.values()], range(10, 81, 7))) | BOOKS |
          {id: 12 for id in POTIONS} |
          {id: 3 for id in (50017, 50018, 50019, 50020, 50045, 50046, 50047, 50048, 50049, 50051, 50052, 50053, 50054, 50055)})
assert all(id in ITEMS or id > 140000 for id in PRICES)
table("heroTownShop", {id: {"price": price} for id, price in sorted(PRICES.items())})

texts("hero_town", words)
