"""The tutorial, step by step, and what the tutor says."""

from recipe import table, texts

TUTOR, SCALE = "Tutor", 0.9  # she is drawn tall
# Controls that a step points at, by the tag in their layout.
BUILD_BUTTON, TASK_BUTTON = 273, 274
UPGRADE, DEFEND, TRAIN, HURRY, REVOLT = (200000 + code for code in (2, 3, 7, 10, 12))  # of a building's menu

words = {
    "1109": ("Human", "人类", "人類", "البشر"),
    "1110": ("Elf", "精灵", "精靈", "الإلف"),
    "1111": ("Orc", "兽人", "獸人", "الأورك"),
    "guide_999": ("Once upon a time, on a quiet hill...", "很久以前，在一座宁静的山丘上……", "很久以前，在一座寧靜的山丘上……",
                  "كان يا ما كان، على تلة هادئة..."),
}
# Names that the player's city is offered: one of these, and one of those.
words["city_name_begins"] = (
    "Amber|Bright|Clover|Dawn|Elder|Fair|Golden|Green|Honey|Maple|Moon|Oak|Rose|Silver|Star|Summer|Sun|Willow",
    "金|银|晨|星|月|云|枫|柳|青|玉|松|春", "金|銀|晨|星|月|雲|楓|柳|青|玉|松|春",
    "وادي |تل |حصن |قلعة |واحة |مرج |نبع |ميناء ")
words["city_name_ends"] = (
    "bridge|brook|dale|field|ford|gate|glade|grove|haven|hill|hollow|mere|mill|moor|vale|wood",
    "泉城|风谷|溪镇|石堡|原城|林镇|湖城|桥镇|丘城|湾镇", "泉城|風谷|溪鎮|石堡|原城|林鎮|湖城|橋鎮|丘城|灣鎮",
    "النور|القمر|النجوم|الذهب|الورد|الزيتون|النسيم|الفجر|الربيع|السلام")
rows = {}
spoken = iter([*range(1008, 1012), 1013, *range(1040, 1100)])


def step(id, type, next, back=0, **more):
    rows[id] = {
        "step": id, "type": type, "nextStep": next, "backStep": back, "doNext": 0, "toServer": 1, "touch_type": 0,
        "target_tag": 0, "tag": 0, "pos_change": [], "isMask": 0, "guide_scale": 0, "isFlipX": 0, "guide_diff_pos": [],
        "dialog_diff_pos": [], "play_sound": "", "play_nation_sound": [], "dialogText": [], "isShowBtn": [],
        "face_transtion": [], "specialGuider": [], "text": "", "dialog_dir": 0, "text_human_build": "", "text_elf_build": "",
        "text_orc_build": "", "text_human": [], "text_elf": [], "text_orc": [], "bid": []} | more


def says(*lines, worried=0):
    """A line with a gap gets the name of the player's nation. She fears for the city in the first `worried` ones."""
    spoken_lines = []
    for line in lines:
        key = f"guide_{next(spoken)}"
        words[key] = line
        face = "worried" if len(spoken_lines) < worried else "stop"
        spoken_lines.append([key, TUTOR, face] + (["nation"] if "%s" in line[0] else []))
    return {"dialogText": spoken_lines, "guide_scale": SCALE}


def talk(id, next, back, *lines, waits=False, worried=0, **more):
    """`waits`: a screen leads on, not the end of the talk."""
    step(id, 7, next, back, **says(*lines, worried=worried), isMask=1, doNext=int(waits), **more)


def hole(id, next, back, target, line, **more):
    """Only this control can be touched. Those of a building's menu stand above the place of their node."""
    step(id, 8, next, back, **says(line), touch_type=1, target_tag=target,
         pos_change=[2, 230] if target > 200000 else [], **more)


def tip(id, next, back, key, line):
    words[key] = line
    step(id, 20, next, back, target_tag=BUILD_BUTTON, text=key)


def quiet(next, *ids, back):
    """Steps that a screen leads through by itself."""
    for id, following in zip(ids, [*ids[1:], next]):
        step(id, 3, following, back)


def tell(id, next, back):
    """The screens know what to do."""
    step(id, 2, next, back)


def first(building):
    return {"bid": [f"{building + 100 * nation}_0" for nation in range(3)]}


# A treasury, a lumber yard and a guard tower.
step(0, 6, 1, 1)
talk(1, 3, 1,
     ("Here we are: the last %s city!", "到了：这就是最后一座%s城市！", "到了：這就是最後一座%s城市！", "ها قد وصلنا: آخر مدينة لشعب %s!"),
     ("Once the %s realm reached as far as you can see.", "从前，放眼望去都是%s的土地。", "從前，放眼望去都是%s的土地。",
      "كانت مملكة %s تمتد على مدّ البصر."),
     ("The %s nation needs you to build it up again.", "%s王国需要你来重建。", "%s王國需要你來重建。", "شعب %s يحتاجك لتبنيها من جديد."),
     ("Come, I'll show you how!", "来，我教你！", "來，我教你！", "تعال، سأريك كيف!"),
     play_sound="guide_begin")
tip(3, 4, 1, "guide_1012", ("Build a treasury. Coins like a safe place.", "建一座金库，金币喜欢安全的地方。", "建一座金庫，金幣喜歡安全的地方。",
                            "ابنِ خزينة. العملات تحب الأمان."))
hole(4, 5, 1, HURRY, ("Building takes time... unless you hurry! The first one is on me.", "建造需要时间……除非加速！第一次算我的。",
                      "建造需要時間……除非加速！第一次算我的。", "البناء يحتاج وقتًا... إلا إذا أسرعت! هذه المرة على حسابي."), **first(10017))
quiet(6, 5, back=4)
talk(6, 7, 0, ("Splendid! Now the wood needs a roof, too.", "太棒了！木材也需要一个屋顶。", "太棒了！木材也需要一個屋頂。", "رائع! والخشب يحتاج سقفًا أيضًا."))
tip(7, 8, 0, "guide_1014", ("Build a lumber yard. Wood likes it dry.", "建一座木料仓库，木头怕雨淋。", "建一座木料倉庫，木頭怕雨淋。",
                         "ابنِ مستودع خشب. الخشب يكره المطر."))
hole(8, 9, 7, HURRY, ("Swing those hammers!", "把锤子抡起来！", "把錘子掄起來！", "أسرعي أيتها المطارق!"), **first(10018))
tell(9, 200, 8)
talk(200, 11, 9, ("Full stores make strangers curious.", "仓库满了，外人就会惦记。", "倉庫滿了，外人就會惦記。", "المخازن الممتلئة تثير فضول الغرباء."),
     ("A guard tower will keep an eye on them.", "一座哨塔可以盯住他们。", "一座哨塔可以盯住他們。", "برج حراسة سيراقبهم جيدًا."))
tip(11, 12, 0, "guide_1015", ("Build a guard tower.", "建一座哨塔。", "建一座哨塔。", "ابنِ برج حراسة."))
hole(12, 13, 11, HURRY, ("One more push!", "再加把劲！", "再加把勁！", "دفعة أخيرة!"), **first(10022))
quiet(300, 13, back=12)
hole(300, 100, 13, DEFEND, ("A tower needs its place in the line. Set up your defence.", "哨塔要有自己的岗位。来布置防守吧。", "哨塔要有自己的崗位。來佈置防守吧。",
                            "البرج يحتاج موقعًا. رتّب دفاعك."))
quiet(301, 100, 101, 102, 103, back=13)

# The city falls ...
talk(301, 150, 0, ("Do you hear the drums? Somebody wants our city!", "听到鼓声了吗？有人想要我们的城！", "聽到鼓聲了嗎？有人想要我們的城！",
                   "أتسمع الطبول؟ أحدهم يريد مدينتنا!"), waits=True, worried=1, isShowBtn=["guide_to_arms"])
words["guide_archers"] = ("Archers join you!", "弓手加入了！", "弓手加入了！", "انضم إليك رماة!")
words["guide_tap_city"] = ("Tap your main city.", "点一下你的主城。", "點一下你的主城。", "اضغط على مدينتك الرئيسية.")
words["guide_tap_barracks"] = ("Tap the barracks.", "点一下兵营。", "點一下兵營。", "اضغط على الثكنة.")
words["guide_to_arms"] = ("To arms!", "迎战！", "迎戰！", "إلى السلاح!")
talk(150, 151, 301, ("So many of them... Hold the line!", "这么多人……守住阵线！", "這麼多人……守住陣線！", "ما أكثرهم... اثبتوا!"), waits=True, worried=1)
talk(151, 153, 301, ("They keep coming, but the tower still stands!", "他们越来越多，但哨塔还在！", "他們越來越多，但哨塔還在！",
                     "ما زالوا يتدفقون، لكن البرج ما زال صامدًا!"), waits=True, worried=1)
quiet(154, 153, back=301)
talk(154, 156, 301, ("Only the gate is left.", "现在只剩下城门了。", "現在只剩下城門了。", "لم يبقَ الآن سوى البوابة."), waits=True, worried=1)
talk(156, 157, 301, ("The gate is broken. Stay behind me!", "城门破了，躲到我身后！", "城門破了，躲到我身後！", "انكسرت البوابة. ابقَ خلفي!"), waits=True, worried=1)
step(157, 3, 302, 301, dialog_diff_pos=[12, 0], **says(("Chin up. We lost a battle, not our courage.", "抬起头来。我们输了一仗，没有输掉勇气。",
                               "抬起頭來。我們輸了一仗，沒有輸掉勇氣。", "ارفع رأسك. خسرنا معركة، لا شجاعتنا."),
                                               worried=1))

# ... and is free again.
talk(302, 304, 0, ("Strangers rule our city now, and we work for them.", "现在外人占了我们的城，我们还得替他们干活。",
                   "現在外人佔了我們的城，我們還得替他們做工。", "الغرباء يحكمون مدينتنا الآن ونحن نعمل لديهم."),
     ("But I have counted their guards. Twice. There are not many!", "不过我数过他们的守卫，数了两遍，没几个！", "不過我數過他們的守衛，數了兩遍，沒幾個！",
      "لكنني عددت حراسهم مرتين. ليسوا كثيرين!"),
     worried=1)
quiet(305, 304, back=302)
hole(305, 170, 302, REVOLT, ("Enough is enough. Revolt!", "受够了，反抗吧！", "受夠了，反抗吧！", "كفى! إلى الثورة!"))
talk(170, 171, 302, ("Our friends have come to help, just for today.", "朋友们来帮忙了，只有今天。", "朋友們來幫忙了，只有今天。",
                     "جاء أصدقاؤنا لمساعدتنا، اليوم فقط."),
     ("Quiet now. The guards are having breakfast.", "小声点，守卫们在吃早饭。", "小聲點，守衛們在吃早餐。", "بهدوء. الحراس يتناولون الفطور."))
talk(171, 172, 302, ("For the %s nation!", "为了%s王国！", "為了%s王國！", "من أجل شعب %s!"), waits=True)
talk(172, 14, 302, ("They are running! They even left the porridge.", "他们跑了！连粥都没带走。", "他們跑了！連粥都沒帶走。", "إنهم يهربون! حتى إنهم تركوا العصيدة."),
     waits=True)

# Soldiers, a first battle, a name.
talk(14, 15, 0, ("We are free! What a morning!", "我们自由了！多美的早晨！", "我們自由了！多美的早晨！", "نحن أحرار! يا له من صباح!"),
     ("Our friends must go home. Now we need soldiers of our own!", "朋友们要回家了，现在我们需要自己的士兵！",
      "朋友們要回家了，現在我們需要自己的士兵！", "على أصدقائنا أن يعودوا إلى ديارهم. نحتاج الآن إلى جنود لنا!"))
quiet(16, 15, back=0)
hole(16, 17, 15, TRAIN, ("The barracks turn brave people into soldiers. Train twenty!", "兵营能把勇敢的人变成士兵。\n训练二十名吧！",
                         "兵營能把勇敢的人變成士兵。\n訓練二十名吧！", "الثكنة تجعل من الشجعان جنودًا. درّب عشرين!"))
quiet(18, 17, back=15)
quiet(20, 18, back=14)
talk(20, 21, 18, ("What an army you have now!", "你现在的军队真棒！", "你現在的軍隊真棒！", "يا له من جيش لديك الآن!"),
     ("Let them practise in the training hall.", "带他们去训练场练练手吧。", "帶他們去訓練場練練手吧。", "دعهم يتمرنون في قاعة التدريب."))
tell(21, 106, 0)
quiet(26, 106, back=21)
talk(26, 27, 0, ("What a fight! Now everyone wants to know who we are.", "打得真精彩！现在人人都在打听我们是谁。", "打得真精彩！現在人人都在打聽我們是誰。",
                  "يا لها من معركة! والآن يسأل الجميع من نحن."),
     ("What shall we call our city?", "我们的城市叫什么名字？", "我們的城市叫什麼名字？", "ما اسم مدينتنا؟"))
tell(27, 28, 0)
quiet(201, 28, 30, back=27)

# A larger city, and tasks to go on with.
hole(201, 32, 0, TASK_BUTTON, ("Whenever you wonder what to do next, look here.", "不知道接下来做什么时，就看看这里。", "不知道接下來做什麼時，就看看這裡。",
                               "كلما تساءلت عما تفعله بعد ذلك، انظر هنا."))
hole(32, 33, 201, UPGRADE, ("A larger main city holds more coins and wood. Upgrade it!", "主城越大，能存的金币和木材越多。升级它！",
                            "主城越大，能存的金幣和木材越多。升級它！", "المدينة الأكبر تتسع لعملات وخشب أكثر. رقِّها!"))
quiet(34, 33, back=201)
hole(34, 35, 0, HURRY, ("I can't wait. Can you?", "我等不及了，你呢？", "我等不及了，你呢？", "لا أطيق الانتظار. وأنت؟"),
     **first(10009))
talk(35, 36, 34, ("Level two! The songs about you grow, too.", "二级了！你的颂歌又长了一段。", "二級了！你的頌歌又長了一段。",
                  "المستوى الثاني! وحتى الأغاني عنك تطول."))
hole(36, 306, 35, TASK_BUTTON, ("You have earned a reward. Claim it!", "你赢得了奖励，快去领取！", "你贏得了獎勵，快去領取！", "لقد استحققت مكافأة. استلمها!"))
quiet(307, 306, back=35)
quiet(309, 307, back=308)
tell(309, 310, 308)
talk(310, 37, 35, ("That is all I can teach you in a day.", "今天能教你的就这些了。", "今天能教你的就這些了。", "هذا كل ما يمكنني تعليمه في يوم واحد."),
     ("Build, fight, make friends. And don't forget breakfast!", "去建设、战斗、交朋友吧。还有，别忘了吃早饭！", "去建設、戰鬥、交朋友吧。還有，別忘了吃早餐！",
      "ابنِ وقاتل وكوّن صداقات. ولا تنسَ الفطور!"))
tell(37, 50, 35)
# Only who left in the middle of the tasks comes here.
hole(308, 307, 0, TASK_BUTTON, ("Welcome back! One task is still waiting for you.", "欢迎回来！还有一个任务在等你。", "歡迎回來！還有一個任務在等你。",
                                "أهلًا بعودتك! ما زالت مهمة واحدة بانتظارك."))

table("guide", dict(sorted(rows.items())))
texts("tutorial", words)
