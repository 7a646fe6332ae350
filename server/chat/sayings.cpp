/*
 * Holds what residents can say, as fixed tables sorted by language, and picks from them. Talks are
 * looked up by a running number that starts over at the end of the table, while answers, pleas and
 * thanks are drawn at random from the list for a language. tongueOf ties the two sides together:
 * it finds the language of a text, and answerTo uses it to reply in the same one.
 */
#include "server/chat/sayings.h"

#include "base/text.h"

#include <algorithm>
#include <array>
#include <vector>

namespace qv::server
{

namespace
{

using Lines = std::vector<std::string_view>;
using enum Tongue;

/// No line is longer than the field into which players type.
const std::vector<std::pair<Tongue, Lines>> worldTalks = {
    {english, {"hello everybody", "hey :)", "morning! coffee first, then battle"}},
    {simplified, {"训练场第七关怎么打？", "前排放步兵，后排放弓手", "过了！谢谢大佬 👍"}},
    {english, {"how do i get more workers??", "raise your main city, then buy one", "ah ok thx"}},
    {arabic, {"السلام عليكم", "وعليكم السلام ورحمة الله"}},
    {english, {"who took my gold last night", "not me... this time", "check your walls, there was a gap"}},
    {traditional, {"有人在收集法師徽章嗎？", "我差三個就能升級了", "加油！我也在打"}},
    {english, {"lost 300 trophies today 😭", "turn your defence around, worked for me"}},
    {simplified, {"今天宝箱开出传说碎片了！", "羡慕，我只有木头", "欧皇快走开 😂"}},
    {english, {"is the griffin worth it?", "slow but he hits everything", "get the mages first imo"}},
    {arabic, {"كيف أرفع مستوى القلعة بسرعة؟", "استخدم الساعة الرملية للبناء", "شكرا يا صديقي"}},
    {english, {"any guild with room for a beginner?", "look for Hearth & Hammer, they are nice"}},
    {traditional, {"晚安各位，城牆交給你們了", "晚安，我會來拜訪的 😈"}},
    {english, {"anyone else out of wood ALL the time", "always", "always!!", "build a second store"}},
    {simplified, {"精灵的弓手射程真远", "所以我都用骑兵冲"}},
    {english, {"Mudtusk, your sheep are in my city again", "they like it there"}},
    {arabic, {"من يريد معركة ودية؟", "أنا جاهز بعد قليل"}},
};

// The order matters: letLive writes the first three into a new chat as its history and lets the
// live talk go on with the fourth. The number of their lines also decides how far back that
// history reaches.
const std::vector<std::pair<Tongue, Lines>> guildTalks = {
    {english, {"hi all, good to see you", "hi! everybody fine?", "my walls less so :)"}},
    {simplified, {"大家记得互相捐兵", "刚捐了几个步兵", "谢谢！"}},
    {english, {"which technology shall we do next?", "more soldiers in the hall please", "+1"}},
    {arabic, {"أحسنتم اليوم جميعا", "الفضل للجنود الذين أرسلتموهم"}},
    {english, {"i got raided twice today...", "ask for soldiers, i have some left"}},
    {traditional, {"今晚誰要一起打？", "我可以，八點後"}},
    {english, {"what do you put behind the wall?", "two rows of archers, a mage in the middle"}},
};

using ByTongue = std::array<Lines, tongueCount>;

// The rows of this and the following tables stand in the order of Tongue, because pick uses its
// value as the index. A missing row would still compile and leave an empty list to draw from, so a
// new language needs a row in each table.
const ByTongue greetings = {{{"hello!", "hey, welcome", "hi there :)"},
                             {"你好！", "嗨，欢迎"},
                             {"你好！", "嗨，歡迎"},
                             {"أهلا وسهلا!", "مرحبا بك"}}};
// Replies to anything with a question mark, so they have to suit whatever was asked.
const ByTongue hints = {
    {{"good question... ask your guild", "i'd say yes", "no idea, sorry", "depends on your level"},
     {"我也想知道", "应该可以吧", "问问公会里的人"},
     {"我也想知道", "應該可以吧", "問問公會裡的人"},
     {"سؤال جيد، لا أعرف", "أظن ذلك", "اسأل أعضاء نقابتك"}}};
// Replies to what is neither a question nor a greeting.
const ByTongue nods = {{{"haha", "true", "same here", "good luck!", "nice"},
                        {"哈哈", "确实", "加油！", "666"},
                        {"哈哈", "確實", "加油！", "讚"},
                        {"هههه", "صحيح", "بالتوفيق", "جميل"}}};
const ByTongue pleas = {
    {{"Anybody got soldiers to spare?", "My hall is empty, please help", "Need some for tonight!"},
     {"求几个兵，谢谢！", "大厅空了，帮帮忙"},
     {"求幾個兵，謝謝！", "大廳空了，幫幫忙"},
     {"من لديه جنود إضافيون؟", "قاعتي فارغة، ساعدوني"}}};
const ByTongue thanksFor = {{{"thank you!!", "thx, you are great", "thanks, they'll fight well"},
                             {"谢谢大家！", "太感谢了"},
                             {"謝謝大家！", "太感謝了"},
                             {"شكرا لكم!", "شكرا جزيلا"}}};

// The view leads to a literal, so it stays valid as long as the program runs.
std::string_view pick(const ByTongue& lines, Tongue tongue, Random& random)
{
    return random.pick(lines[static_cast<size_t>(tongue)]);
}

// The talks do not copy the lines but hold spans into `source`, which therefore must outlive them
// and stay unchanged. For the same reason the loop has to take its entries by reference: spans
// into a copy would dangle after each round.
std::vector<Talk> talksOf(const std::vector<std::pair<Tongue, Lines>>& source)
{
    std::vector<Talk> talks;
    for (const auto& [tongue, lines] : source)
        talks.push_back({tongue, lines});
    return talks;
}

// Finds a word anywhere in the text, and case counts, which is why the greetings are listed in
// both spellings.
bool holdsAny(std::string_view text, std::initializer_list<std::string_view> words)
{
    return std::ranges::any_of(
        words, [&](std::string_view word) { return text.find(word) != std::string_view::npos; });
}

} // namespace

// The first Arabic or Chinese letter decides; Latin letters, digits and emoji before it are passed
// over. "ok 谢谢" is thus Chinese, and a text without such letters, even an empty one, counts as
// English.
Tongue tongueOf(std::string_view text)
{
    for (const char32_t letter : codePoints(text)) {
        // This block also holds the Arabic question mark, so that sign alone is enough.
        if (letter >= 0x600 && letter < 0x700)
            return arabic;
        if (letter >= 0x4e00 && letter < 0xa000)
            return simplified;
    }
    return english;
}

const Talk& worldTalk(size_t number)
{
    // Built at the first call and kept, so the reference handed out stays valid. Any number will
    // do: with 16 talks, 17 gives talk 1.
    static const std::vector<Talk> talks = talksOf(worldTalks);
    return talks[number % talks.size()];
}

const Talk& guildTalk(size_t number)
{
    static const std::vector<Talk> talks = talksOf(guildTalks);
    return talks[number % talks.size()];
}

std::string_view answerTo(std::string_view text, Random& random)
{
    const Tongue tongue = tongueOf(text);
    // Questions come before greetings: "hi, is it worth it?" gets a hint and not a hello. Each
    // script has its own question mark.
    if (holdsAny(text, {"?", "？", "؟"}))
        return pick(hints, tongue, random);
    if (holdsAny(text, {"hello", "Hello", "hi", "Hi", "hey", "Hey", "你好", "嗨", "مرحبا", "السلام"}))
        return pick(greetings, tongue, random);
    return pick(nods, tongue, random);
}

// The caller chooses the language, as there is no text here to read it from.
std::string_view plea(Tongue tongue, Random& random) { return pick(pleas, tongue, random); }
std::string_view thanks(Tongue tongue, Random& random) { return pick(thanksFor, tongue, random); }

} // namespace qv::server
