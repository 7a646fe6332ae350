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
# What is asked for: title and story, for heroes and for soldiers.
HEROES = [
    (("The Lost Heir", "失踪的继承人", "失蹤的繼承人", "الوريث المفقود"),
     ("A young lord rode into the woods and did not return. Find him.", "一位年轻领主骑马进了森林，再没回来。去找到他。",
      "一位年輕領主騎馬進了森林，再沒回來。去找到他。", "دخل سيد شاب الغابة ولم يعد. ابحثوا عنه.")),
    (("Dragon on the Road", "路上的巨龙", "路上的巨龍", "تنين على الطريق"),
     ("It sleeps on the bridge, and nobody dares to wake it.", "它睡在桥上，没有人敢叫醒它。", "它睡在橋上，沒有人敢叫醒它。",
      "ينام على الجسر ولا يجرؤ أحد على إيقاظه.")),
    (("The Silent Tower", "寂静之塔", "寂靜之塔", "البرج الصامت"),
     ("No light has burned there for a year. Tonight one does.", "那里一年没亮过灯，今晚却亮了。", "那裡一年沒亮過燈，今晚卻亮了。",
      "لم يُضأ فيه نور منذ عام. الليلة أُضيء.")),
    (("A Duel at Dawn", "黎明决斗", "黎明決鬥", "مبارزة عند الفجر"),
     ("A miller was challenged and needs a champion.", "一位磨坊主遭人挑战，需要一位勇士。", "一位磨坊主遭人挑戰，需要一位勇士。",
      "تحدى أحدهم طحانًا وهو يحتاج إلى بطل.")),
    (("Teach the Watch", "训练守卫", "訓練守衛", "درّبوا الحراس"),
     ("The town's watch has spears, but no idea which end to hold.", "镇上的守卫有长矛，却不知道该握哪一头。",
      "鎮上的守衛有長矛，卻不知道該握哪一頭。", "لدى حراس البلدة رماح ولا يعرفون كيف يمسكونها.")),
    (("The Sunken Crown", "沉没的王冠", "沉沒的王冠", "التاج الغارق"),
     ("A fisherman saw gold at the bottom of the lake.", "渔夫在湖底看见了金光。", "漁夫在湖底看見了金光。",
      "رأى صياد ذهبًا في قاع البحيرة.")),
]
SOLDIERS = [
    (("Harvest Help", "帮忙收割", "幫忙收割", "عون في الحصاد"),
     ("The corn is ripe and the clouds are dark. Many hands are needed.", "麦子熟了，乌云来了，需要许多人手。",
      "麥子熟了，烏雲來了，需要許多人手。", "نضج القمح والغيوم داكنة. نحتاج إلى أيدٍ كثيرة.")),
    (("Guard the Caravan", "护送商队", "護送商隊", "احرسوا القافلة"),
     ("Silk, salt and one very loud goose go to the coast.", "丝绸、盐和一只很吵的鹅要送到海边。", "絲綢、鹽和一隻很吵的鵝要送到海邊。",
      "حرير وملح وإوزة صاخبة في طريقها إلى الساحل.")),
    (("Mend the Dam", "修补堤坝", "修補堤壩", "أصلحوا السد"),
     ("The river rises. Bring spades.", "河水上涨，带上铲子。", "河水上漲，帶上鏟子。", "النهر يرتفع. أحضروا المجارف.")),
    (("Wolves at the Fold", "羊圈旁的狼", "羊圈旁的狼", "ذئاب عند الحظيرة"),
     ("The shepherds have not slept for three nights.", "牧羊人已经三夜没有合眼。", "牧羊人已經三夜沒有闔眼。",
      "لم ينم الرعاة منذ ثلاث ليالٍ.")),
    (("The Old Road", "古道", "古道", "الطريق القديم"),
     ("Clear it of stones, trees and highwaymen.", "清除路上的石头、倒树和强盗。", "清除路上的石頭、倒樹和強盜。",
      "أخلوه من الحجارة والأشجار وقطاع الطرق.")),
    (("A Guard of Honour", "仪仗队", "儀仗隊", "حرس الشرف"),
     ("The baron's daughter marries, and his own men have colds.", "男爵的女儿出嫁，他的卫兵却都感冒了。",
      "男爵的女兒出嫁，他的衛兵卻都感冒了。", "ابنة البارون تتزوج وحراسه مصابون بالزكام.")),
]


def stories(kind, some):
    for number, (title, story) in enumerate(some, 1):
        yield f"bounty_{kind}_{number}", title
        yield f"bounty_{kind}_{number}_info", story


texts("bounties", dict(stories("hero", HEROES)) | dict(stories("soldier", SOLDIERS)) | {
    "xs_1030": ("Bounty level %s", "悬赏等级 %s", "懸賞等級 %s", "مستوى مهام الجوائز %s"),
    "xs_1031": (" bounties", "悬赏", "懸賞", " "),
})
