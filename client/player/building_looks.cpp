/*
 * Supplies the names, descriptions, pictures and animations of a building from two table rows: its
 * figures in row_ and its art in art_. Pictures are found in two steps: the level gives an index
 * through artIndex, and the index picks the picture, so several levels can share one. What a
 * building adds to the defenders is described once in `bonuses`, and the description, the short
 * label and the icon all read that table. Absent data mostly ends in an empty text or a default
 * offset.
 */
#include "client/player/building_looks.h"

#include "client/rules/number_text.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/rows/action_row.h"

namespace qv
{
namespace
{

using ConfigHelp::getTipStr;

/// What a building can add to the defenders.
struct Bonus {
    // A pointer to the column of the growth table, so that one loop can read six different
    // columns.
    PerLevel<double> BuildRow::Growth::*figure;
    // The column holds a fraction of 1, which getAddValue shows as a percentage.
    bool isShare;
    int shortLabel;
    int longLabel;
    const char* icon;
};

constexpr const char* attackIcon = "build_info_icon5.png";
constexpr const char* defenceIcon = "build_info_icon1.png";
constexpr const char* healthIcon = "build_info_icon12.png";

// The order matters: firstBonusOf stops at the first amount above 0, so plain amounts win over
// shares, and health over defence and attack.
constexpr Bonus bonuses[] = {
    {&BuildRow::Growth::hpAdd, false, 2180, 2985, healthIcon},
    {&BuildRow::Growth::defAdd, false, 2181, 2987, defenceIcon},
    {&BuildRow::Growth::attAdd, false, 2179, 2989, attackIcon},
    {&BuildRow::Growth::hpAdd1, true, 2180, 2986, healthIcon},
    {&BuildRow::Growth::defAdd1, true, 2181, 2988, defenceIcon},
    {&BuildRow::Growth::attAdd1, true, 2179, 2990, attackIcon},
};

double amountOf(const Bonus& bonus, const BuildingValues& building)
{
    // A level outside the column counts as no bonus instead of borrowing a neighbour's figure.
    return (building.getConfig().growth.*bonus.figure).at(building.getLevel(), Outside::Nothing);
}

const Bonus* firstBonusOf(const BuildingValues& building)
{
    for (const Bonus& bonus : bonuses)
        if (amountOf(bonus, building) > 0)
            return &bonus;
    return nullptr;
}

// As a percentage 0.25 becomes "25%"; otherwise 12 stays "12".
std::string amountText(double amount, bool asPercent)
{
    return asPercent ? numberText(amount * 100) + "%" : numberText(amount);
}

/// Where the animation of a working building stands, by stage; the last entry holds for those above.
const std::map<std::string_view, std::vector<Point>> workOffsets = {
    {"anim_qv_bhj_jl", {{7, 105}}},
    {"anim_qv_by_jl", {{-35, 10}, {-35, 10}, {-35, 10}, {-35, 10}, {-26, -5}}},
    {"anim_qv_zdj_jl", {{6, 44}}},
    {"anim_qv_bhj_r", {{30, 66}}},
    {"anim_qv_by_r", {{20, 40}}},
    {"anim_qv_zdj_r", {{0, 0}}},
    {"anim_qv_bhj_s", {{-52.5f, 146.5f}}},
    {"anim_qv_by_s", {{-5, 63}, {-4, 63}, {-1, 64.5f}, {-6, 62.5f}, {-3, 60.5f}}},
    {"anim_qv_zdj_s", {{-8, 75}}},
};

} // namespace

// An id without art gets a blank row, so art_ is never null and the getters need no check.
BuildingLooks::BuildingLooks(int64_t buildingId, int64_t level)
    : BuildingValues(buildingId, level), art_(&rowOrBlank<ActionBuildRow>(buildingId))
{
}

std::string BuildingLooks::getName() const { return getTipStr(row_->name); }

std::string BuildingLooks::getShopDesc() const { return getTipStr(row_->shopdesc); }

std::vector<BuildingLooks::Line> BuildingLooks::getDesc() const
{
    // The city defence leads the list even when it is 0; the bonuses follow in the order of their
    // table, without those that are 0.
    std::vector<Line> lines{{getTipStr(2143), concat(figure(growth().cityDef, getLevel()))}};
    for (const Bonus& bonus : bonuses)
        if (const double amount = amountOf(bonus, *this); amount != 0)
            lines.push_back({getTipStr(bonus.longLabel), amountText(amount, amount < 1)});
    return lines;
}

BuildingLooks::Line BuildingLooks::getAddValue() const
{
    // Shows one bonus alone, the same that getIconAdd picks, so that text and icon match. Without
    // one the line is empty.
    const Bonus* bonus = firstBonusOf(*this);
    if (!bonus)
        return {};
    return {getTipStr(bonus->shortLabel), "+" + amountText(amountOf(*bonus, *this), bonus->isShare)};
}

std::string BuildingLooks::getIconAdd() const
{
    const Bonus* bonus = firstBonusOf(*this);
    // A building that adds nothing still gets an icon, the one for attack.
    return bonus ? bonus->icon : attackIcon;
}

std::string BuildingLooks::getPopTipName() const
{
    constexpr struct {
        std::string_view kind, job; // no job: any
        int title;
    } titles[] = {{"soldier", "", 2928},
                  {"make", "battleItem", 3140},
                  {"make", "soldierItem", 3006},
                  {"lvUp", "", 3005},
                  {"storage", "", 3340}};
    // The first fit wins, and an empty job fits any. A "make" building with a job not listed gets
    // no title.
    for (const auto& [kind, job, title] : titles)
        if (isBuildType(kind) && (job.empty() || job == getBuildJob()))
            return getTipStr(title);
    return {};
}

std::string BuildingLooks::getBuildIcon() const
{
    // Without an icon of its own the building shows its picture at the stored level.
    return (art_->build_icon.empty() ? getBuildPic() : art_->build_icon) + ".png";
}

std::string BuildingLooks::getDefBuildIcon() const
{
    const std::string icon = getBuildIcon();
    // Cuts at the first underscore or dot, which drops level and ending: "tower_3.png" becomes
    // "qv_fw_tower.png". There is always a dot, since getBuildIcon adds the ending.
    return concat("qv_fw_", icon.substr(0, icon.find_first_of("_.")), ".png");
}

int BuildingLooks::artIndex(int64_t level, Outside outside) const
{
    // Pictures count from 1, so an index of 0 is raised to the first one.
    return std::max(art_->growth.index.at(level, outside), 1);
}

std::string BuildingLooks::getBuildPic(std::optional<int64_t> level) const
{
    // The stored level falls back to the nearest one in the table, while a level passed in follows
    // artIndex's default. An index beyond the pictures gives an empty name.
    const int index = level ? artIndex(*level) : artIndex(getLevel(), Outside::Nearest);
    return art_->params.build_pic.at(index, Outside::Nothing);
}

std::string BuildingLooks::getBuildPic2() const
{
    return art_->params.build_pic2.at(artIndex(getLevel(), Outside::Nearest), Outside::Nothing);
}

Point BuildingLooks::getBuildOffset() const
{
    // Needs both numbers; a shorter list means no offset.
    return art_->offset.size() < 2 ? Point{} : Point{art_->offset[0], art_->offset[1]};
}

std::string BuildingLooks::getFloorImage() const
{
    // The ending is added only to a real name, so callers can test for an empty text.
    return art_->floor_image.empty() ? "" : art_->floor_image + ".png";
}

// Altars keep their stages where other buildings keep levels, so the stage is passed as the level.
std::string BuildingLooks::getHeroBuildPic(int64_t stage) const { return getBuildPic(stage); }

std::string BuildingLooks::heroFrontPic(int64_t stage) const
{
    return art_->params.build_pic2.at(artIndex(stage), Outside::Nothing);
}

Point BuildingLooks::getStatueOffset(int64_t heroId, int nation, int64_t stage) const
{
    const StatueOffset& offset = rowOrBlank<ActionRow>(heroId).offset;
    // Indexed by nation, then by axis: 0 human, 1 elf, 2 orc, each with x before y.
    const std::vector<double>* byNation[][2] = {
        {&offset.human_x, &offset.human_y}, {&offset.elf_x, &offset.elf_y}, {&offset.orc_x, &offset.orc_y}};
    // The range check must come before the list is looked at, or a strange nation would read past
    // the array. Other buildings and heroes without offsets for this nation get the default.
    if (!isBuildTypeHero() || nation < 0 || nation >= std::ssize(byNation) || byNation[nation][0]->empty())
        return {-10, 50};
    const auto along = [&](int axis) {
        // Cut to whole numbers before use, though the table holds fractions.
        return static_cast<float>(checkint(atLevel(*byNation[nation][axis], stage, Outside::Nothing)));
    };
    return {along(0), along(1)};
}

const std::string& BuildingLooks::getAnimName(bool second) const
{
    return second ? art_->anim_name_2 : art_->anim_name;
}

const std::vector<std::array<float, 2>>& BuildingLooks::getActionPos(bool second) const
{
    return atLevel(second ? art_->params.pos2 : art_->params.pos, getLevel());
}

const std::vector<float>& BuildingLooks::getActionScale(bool second) const
{
    return atLevel(second ? art_->params.scale2 : art_->params.scale, getLevel());
}

std::optional<BuildingLooks::Animation> BuildingLooks::getBuildAnimation(int64_t stage) const
{
    const auto offsets = workOffsets.find(getBuildAnimName());
    // Only the animations in workOffsets are offered, for stages 1 to 5; the caller gets nothing
    // otherwise.
    if (!hasConfig() || offsets == workOffsets.end() || stage < 1 || stage > 5)
        return {};
    // For "anim_qv_by_jl" stage 2 gives {-35, 10} and stage 5 gives {-26, -5}; a list with one
    // entry serves all five stages.
    return Animation{getBuildAnimName(), atLevel(offsets->second, stage)};
}

} // namespace qv
