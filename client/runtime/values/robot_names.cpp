/*
 * Makes up robot names by one random draw from each of three character tables, and looks up names
 * kept in the device's store. The two halves do not call each other: a name made here is found
 * again only once something has written it to the store.
 */
#include "client/runtime/values/robot_names.h"

#include "base/text.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

#include <string_view>

namespace qv::ConfigHelp
{

namespace
{

// A character that stands here twice comes twice as often.
constexpr std::u32string_view first =
    U"布尔纳拉狄尼恩伯里大德杰瓦文维烈鲁其斯艾万柏林曼特诺撒希汀温罗洛奈萨顿格吉克兹宜登骑伦泽西宁托孟兰福"
    U"比那凸夫普米肯蒙生华莱奥玛朗力理佛治达雷戈塔利雅拾瑞弗多各士姆安思农波伊内基歇休韦马菲宝哲本卡迪得契"
    U"根道巴杜丹勒保摩厄门亚铁勃廉呼库丁皮山谢贝努季京明缅扬费博列瑟翁济坦涅连昂龙科松索凡加洪梅莉莎妮娜儿"
    U"翠丽丝齐蒂琪萝琳怡芙碧甸莲娃捷蓓奎来百赛易蜜薇欣可姬撤芭凌芬珊隆席耶娅宾东法廖日扎潘插瑙萨捷留索坦连"
    U"铁乌福莉芙丽咪谱芭碧百邦坎绮可黛潼明娜桃琳梵朗蕾姬珍儿瑞丝蒙妮胡薇婕琴萝璐露蜜茉梦南蒂蓓佩珀莎珊仙赛"
    U"沙雪苏翠优厄旺温桑芳若廖热根娃莲卓佐因柳迈彩扬";
constexpr std::u32string_view middle =
    U"特罕生斯奇农罗尔奥德朗伯格莱尼夏士文克曼理纳加哲伊力捷西林佛里夫敦兹果马姆维布翰迪温易肯米裘根森勒登"
    U"得普顿诺逊门恩多安列弟利帕大塔谢科昂连基季扬翁丁托东皮菲丰盖拉丝娃雅贝儿琳莉廷妮雷娜白玛韦卡芙达丽嘉"
    U"芬娅叶亚佩思萨提洛莎弗比宁费";
constexpr std::u32string_view last = U"尔穆迪姆普利克修勒斯德里兰特汀尼夫安凡雅亚拉丝佛娜廷丽雷娅卡达纳";

char32_t pick(std::u32string_view from)
{
    // Both ends of the range can be drawn, hence the size less one.
    return from[static_cast<size_t>(theRandom().whole(0, static_cast<int64_t>(from.size()) - 1))];
}

} // namespace

std::string getMatchineName()
{
    const char32_t beginning = pick(first);
    const char32_t heart = pick(middle);
    return toUtf8(std::u32string{beginning, heart, pick(last)});
}

std::string getNPCName(const Value& uid)
{
    // Text that does not parse becomes an empty value, which has no names, so the lookup falls
    // through to the common text.
    const Value names = parseJson(theStore().text("matchine_name")).valueOr({});
    return names.has(uid.toText()) ? names[uid.toText()].toText() : getTipStr(1211);
}

} // namespace qv::ConfigHelp
