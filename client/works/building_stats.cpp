/*
 * Turns the figures of a building at its level into rows and strips of texts, icons and ids for
 * its page. A Stat couples a function that reads one figure with the keys of its texts, and two
 * tables of them decide what is shown: infoFigures for the info page, growingFigures for the
 * upgrade. rowOf and shown make a row out of a Stat, whichever table it is from. The strips list
 * what a level unlocks, the soldiers of a guild or the soldier that a building sends out. Apart
 * from the fixed tables nothing is stored between calls.
 */
#include "client/works/building_stats.h"

#include "base/text.h"
#include "client/player/build_item_model.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

#include <algorithm>
#include <cmath>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

using Growth = BuildRow::Growth;

// One overload for each way in which Growth holds a figure, so that read works with both and hands
// on a double.
template <class T>
double entryAt(const PerLevel<T>& figure, int64_t level)
{
    return static_cast<double>(figure.at(level, Outside::Nothing));
}

template <class T>
double entryAt(const std::vector<T>& figure, int64_t level)
{
    return static_cast<double>(atLevel(figure, level, Outside::Nothing));
}

// The field is a template argument, so each use makes a plain function of the same signature,
// whose address a constexpr Stat can hold.
template <auto field>
double read(const Growth& growth, int64_t level)
{
    return entryAt(growth.*field, level);
}

enum class Form { Number, Share, Duration };

// The label and the unit are keys for getTipStr, looked up when a row is made, not the texts
// themselves.
struct Stat {
    double (*at)(const Growth&, int64_t level);
    const char* label;
    const char* icon; // empty: the resource that the building gathers
    const char* unit = nullptr;
    Form form = Form::Number;
};

constexpr const char *people = "3012", *seconds = "1146";
constexpr const char *heart = "build_info_icon12.png", *shield = "build_info_icon1.png",
                     *swords = "build_info_icon5.png";

constexpr Stat cityDef{read<&Growth::cityDef>, "2143", "com_icon_chengfang.png"};
constexpr Stat reinforce{read<&Growth::reinforce>, "3080", "com_icon_renkou.png", people};
constexpr Stat helpFrequency{read<&Growth::help_frequency>, "3081", "icon_friends.png", "3083"};
constexpr Stat helpTime{read<&Growth::help_time>, "3082", "icon_time.png", seconds};
constexpr Stat person{read<&Growth::person>, "2334", "com_icon_renkou.png"};
constexpr Stat proGold{read<&Growth::proGold>, "tip_1001", "icon_time.png"};
constexpr Stat proWood{read<&Growth::proWood>, "tip_1001", "icon_time.png"};
constexpr Stat capacity{read<&Growth::capacity>, "2923", ""};
constexpr Stat goldLimit{read<&Growth::goldLimit>, "2916", "coin.png"};
constexpr Stat woodLimit{read<&Growth::woodLimit>, "2917", "wood.png"};
constexpr Stat goldStore{read<&Growth::goldLimit>, "2922", "coin.png"};
constexpr Stat woodStore{read<&Growth::woodLimit>, "2922", "wood.png"};
constexpr Stat wounded{read<&Growth::proinjury>, "2991", heart, people};
constexpr Stat stolen{read<&Growth::be_stolen>, "main_attribute_1000", "icon_pk.png", people};
constexpr Stat keys{read<&Growth::yield_key>, "main_attribute_1001", "box_key.png"};
constexpr Stat health{read<&Growth::buildHP>, "ab_1001", heart};

/// In the order in which they are shown.
constexpr Stat infoFigures[] = {
    cityDef,
    health,
    {read<&Growth::dispatchCD>, "2995", "icon_pk.png", "3010"},
    {read<&Growth::dispatchDuration>, "2996", "icon_time.png", nullptr, Form::Duration},
    reinforce,
    helpFrequency,
    helpTime,
    person,
    proGold,
    proWood,
    capacity,
    goldLimit,
    woodLimit,
    {read<&Growth::hpAdd>, "2985", heart, nullptr, Form::Share},
    {read<&Growth::hpAdd1>, "2986", heart, nullptr, Form::Share},
    {read<&Growth::defAdd>, "2987", shield, nullptr, Form::Share},
    {read<&Growth::defAdd1>, "2988", shield, nullptr, Form::Share},
    {read<&Growth::attAdd>, "2989", swords, nullptr, Form::Share},
    {read<&Growth::attAdd1>, "2990", swords, nullptr, Form::Share},
    wounded,
    stolen,
    keys,
};

struct Growing {
    std::string_view type, job; // an empty job: any
    std::vector<Stat> figures;
};

/// nullptr for kinds whose upgrade page shows no figures.
const std::vector<Stat>* growingFigures(const BuildItemModel& building)
{
    // The first match wins, so the entry with a job stands before the one for any job: "collect"
    // with the job "coin" shows proGold, with another job proWood. An empty list is not the same
    // as no entry, as upgradeRows then still shows the experience.
    static const Growing kinds[] = {
        {"collect", "coin", {capacity, proGold}},
        {"collect", "", {capacity, proWood}},
        {"storage", "coin", {goldStore}},
        {"storage", "", {woodStore}},
        {"city", "", {goldLimit, woodLimit, stolen, keys}},
        {"soldier", "", {}},
        {"make", "", {}},
        {"lvUp", "", {}},
        {"cure", "", {wounded}},
        {"troops", "", {health}},
        {"sociaty", "", {reinforce, helpTime}},
    };
    for (const Growing& kind : kinds)
        if (building.isBuildType(kind.type) && (kind.job.empty() || kind.job == building.getBuildJob()))
            return &kind.figures;
    return nullptr;
}

std::string shown(const Stat& figure, double value)
{
    if (figure.form == Form::Duration)
        return GlobalTimeFormat(std::llround(value), {.shortForm = true, .isDuration = true});
    // A share up to 1 is a fraction, kept to two decimals: 0.1234 becomes 1234, then "12.34%". A
    // greater value falls through and is shown as a plain number, so 150 stays "150".
    if (figure.form == Form::Share && value <= 1)
        return concat(Value(std::round(value * 10000) / 100).toText(), "%");
    const std::string number = withThousands(std::llround(value));
    return figure.unit ? concat(number, " ", getTipStr(figure.unit)) : number;
}

StatRow rowOf(const Stat& figure, const BuildItemModel& building)
{
    return {*figure.icon ? figure.icon : building.getBuildJob() + ".png", getTipStr(figure.label),
            shown(figure, figure.at(building.getConfig().growth, building.getLevel()))};
}

/// (soldier, level); nothing for a choice that it lacks.
Award dispatchedAt(const BuildItemModel& building, int64_t level, int64_t choice)
{
    return atLevel(atLevel(building.getConfig().growth.dispatchSoldier, level, Outside::Nothing), choice,
                   Outside::Nothing);
}

StatRow dispatchedRow(const BuildItemModel& building)
{
    // Without a stored choice, or with one above 2, the row falls back on choice 1 and a general
    // label that names no soldier.
    const bool hasChosen = building.getction().has("disId") && building.getDisId() <= 2;
    const int64_t choice = hasChosen ? building.getDisId() : 1;
    const Award now = dispatchedAt(building, building.getLevel(), choice);
    const Award next = dispatchedAt(building, building.getBuildLevel(true), choice);
    return {swords,
            hasChosen ? formatText(getTipStr(2393), ConfigHelp::getConfigName(now.thing)) : getTipStr(3002),
            withThousands(now.count), next.count - now.count};
}

Strip stripOf(std::string heading, const std::vector<int64_t>& ids)
{
    Strip strip{std::move(heading)};
    for (const int64_t id : ids)
        strip.entries.push_back({id});
    return strip;
}

} // namespace

std::vector<StatRow> upgradeRows(const BuildItemModel& building)
{
    const std::vector<Stat>* figures = growingFigures(building);
    if (!figures)
        return {};
    const Growth& growth = building.getConfig().growth;
    std::vector<StatRow> rows{{"exp.png", getTipStr(3089), "", building.getBuildExp(true)}};
    for (const Stat& figure : *figures) {
        rows.push_back(rowOf(figure, building));
        // The difference is rounded, not the two figures: 1.4 and 2.6 give an increase of 1,
        // although they would be shown as 1 and 3.
        rows.back().increase = std::llround(figure.at(growth, building.getBuildLevel(true)) -
                                            figure.at(growth, building.getLevel()));
    }
    // Reached only by kinds that growingFigures knows; a building of another kind has already
    // returned with no rows.
    if (building.isFightDefBuild())
        rows.push_back(dispatchedRow(building));
    return rows;
}

std::vector<StatRow> infoRows(const BuildItemModel& building)
{
    if (building.isBuildType("occuWorld"))
        return {{"icon_lock.png", getTipStr(3230), "1"}};
    std::vector<StatRow> rows;
    // Figures of 0 are left out, so one table can serve kinds that have few figures in common.
    for (const Stat& figure : infoFigures)
        if (figure.at(building.getConfig().growth, building.getLevel()) != 0)
            rows.push_back(rowOf(figure, building));
    return rows;
}

Strip unlockStrip(const BuildItemModel& building)
{
    if (building.isCity())
        return stripOf(getTipStr(2918), building.getNewLockBuild(true));
    if (building.isBuildType("soldier"))
        return stripOf(getTipStr(2982), building.getBuildUnlockSoldier());
    // Whatever is neither the city nor of the type "soldier" is taken to unlock materials. The
    // heading is set even when there are no ids.
    return stripOf(getTipStr(2983), building.getBuildUnlockMaterial());
}

Strip guildSoldierStrip(const std::vector<GuildGroup>& soldiers)
{
    Strip strip{getTipStr(3326)};
    for (const GuildGroup& group : soldiers)
        strip.entries.push_back({group.soldier.id, group.count, group.soldier.level});
    return strip;
}

Strip dispatchStrip(const BuildItemModel& building)
{
    // The stored choice is used as it stands, without the fallback of dispatchedRow. When it leads
    // to no soldier, the strip has neither heading nor entries.
    const Award soldier = dispatchedAt(building, building.getLevel(), building.getDisId());
    if (soldier.thing.isNone())
        return {};
    // The count of this Award is the soldier's level, so it goes into level, and the entry's own
    // count stays 0.
    return {getTipStr(2999), {{.id = checkint(soldier.thing), .level = soldier.count}}};
}

} // namespace qv
