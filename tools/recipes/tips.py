"""The short hints beside the buttons of the HUD, and what the tutor says in the play hub."""

from recipe import texts

texts("tips", {
    "yindao_1016": ("Your soldiers are ready. Lead them into battle!", "士兵们准备好了，带他们去战斗吧！", "士兵們準備好了，帶他們去戰鬥吧！",
                    "جنودك مستعدون. قدهم إلى المعركة!"),
    "yindao_1024": ("A new hero! See what they can do in battle.", "新英雄来了！去战场上见识一下本领吧。", "新英雄來了！去戰場上見識一下本領吧。",
                    "بطل جديد! شاهد قدراته في المعركة."),
    "yindao_1025": ("Your soldiers have grown stronger. Try them out!", "你的士兵变强了，去试试身手吧！", "你的士兵變強了，去試試身手吧！",
                    "أصبح جنودك أقوى. جرّبهم!"),
    "yindao_1026": ("A season reward is waiting for you!", "有一份赛季奖励在等你！", "有一份賽季獎勵在等你！", "مكافأة من الموسم بانتظارك!"),
    "yindao_1027": ("Your defence can earn keys. See how!", "防守阵容可以产出钥匙，来看看吧！", "防守陣容可以產出鑰匙，來看看吧！",
                    "يمكن لدفاعك أن يكسب المفاتيح. انظر كيف!"),
    "yindao_1028": ("Something is free today!", "今天有免费礼物！", "今天有免費禮物！", "هدية مجانية اليوم!"),

    "activity_1002": ("There is more to explore now. Have a look!", "现在可以探索更多地方了，来看看吧！", "現在可以探索更多地方了，來看看吧！",
                      "صار هناك المزيد لاستكشافه. ألقِ نظرة!"),
    "activity_1003": ("This is the hero town. Only the brave climb it.", "这里是英雄镇，只有勇者才能登上去。", "這裡是英雄鎮，只有勇者才能登上去。",
                      "هذه بلدة الأبطال. لا يصعدها إلا الشجعان."),
    "activity_1004": ("Here hang the bounties. Pick one!", "悬赏都贴在这里，挑一个吧！", "懸賞都貼在這裡，挑一個吧！", "هنا تُعلَّق مهام الجوائز. اختر واحدة!"),
    "activity_1005": ("Bounties are open to you now. I'll show you!", "你可以接悬赏了，我带你去看看！", "你可以接懸賞了，我帶你去看看！",
                      "مهام الجوائز متاحة لك الآن. سأريك!"),
    "cage_yindao_1000": ("Your first prisoner! Let's see what good work brings.", "你的第一个奴隶！看看他干活能带来什么。", "你的第一個奴隸！看看他工作能帶來什麼。",
                         "عبدك الأول! لنرَ ما يجلبه العمل."),
    "cage_yindao_1002": ("See who guards the city that you took.", "看看谁在守卫你占领的城市。", "看看誰在守衛你佔領的城市。", "انظر من يحرس المدينة التي أخذتها."),
    "cage_yindao_1003": ("No cost", "免费", "免費", "مجانًا"),
    "cage_yindao_1004": ("Work takes hours. This once, it is done at once!", "干活要好几个小时，这一次立刻完成！", "工作要好幾個小時，這一次立刻完成！",
                         "العمل يستغرق ساعات. هذه المرة ينتهي فورًا!"),
    "cage_yindao_1005": ("Done! Collect what it has brought.", "完成了！来领取收获吧。", "完成了！來領取收穫吧。", "تم! اجمع ما جلبه العمل."),
    "cage_yindao_1006": ("These keys open the chest. Try it!", "这些钥匙能打开宝箱，试试吧！", "這些鑰匙能打開寶箱，試試吧！", "هذه المفاتيح تفتح الصندوق. جرّب!"),
})
