/*
 * Turns a hero's values into what windows draw: his portrait, the path of his background, and the
 * pictures and texts of two layout pieces. Nothing is kept between calls but constant tables. The
 * two filling functions write into parts of the given Ui by name, so the layout must hold parts
 * with these names. The table of types serves both the picture in showIdentity and the words of
 * typeTextOf.
 */
#include "client/army/heroes/hero_looks.h"

#include "base/text.h"
#include "client/rules/item_model.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/screen/display.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

#include <algorithm>
#include <map>

namespace qv
{

namespace
{

// Found by attribute, which must equal what getPrimeAttribute gives; text is a key for getTipStr.
struct HeroType {
    std::string_view attribute;
    const char *text, *icon;
};
constexpr HeroType heroTypes[] = {{"str", "hero_1000", "hero_altar_share_icon_3.png"},
                                  {"agi", "hero_1001", "hero_altar_share_icon_1.png"},
                                  {"int", "hero_1002", "hero_altar_share_icon_2.png"}};

const HeroType* typeOf(const HeroValues& hero)
{
    // An attribute outside the table gives nullptr, and both users check for it.
    const auto type = std::ranges::find(heroTypes, hero.getPrimeAttribute(), &HeroType::attribute);
    return type == std::end(heroTypes) ? nullptr : type;
}

/// Lighter than those of the pack, for a dark ground.
Color qualityColorOf(int quality)
{
    // The place in the list decides the colour, so the order matters. showIdentity lifts a quality
    // below 1 to 1 before it asks.
    static const std::vector<Color> colors{{241, 8, 61},   {255, 184, 5}, {255, 26, 242},
                                           {35, 172, 255}, {2, 255, 82},  {255, 255, 255}};
    return atLevel(colors, quality);
}

float portraitScaleOf(int64_t hero)
{
    // Heroes without an entry stay at scale 1.
    static const std::map<int64_t, float> scales = {
        {40001, 1.5f}, {40003, 1.45f}, {40101, 1.65f}, {40102, 1.45f}, {40201, 1.5f}, {40202, 1.5f},
        {40203, 1.5f}, {40301, 1.5f},  {40302, 1.4f},  {40303, 1.35f}, {40306, 1.55f}};
    return scales.contains(hero) ? scales.at(hero) : 1;
}

} // namespace

std::unique_ptr<Figure> heroPortrait(const HeroValues& hero)
{
    // The scale table belongs to the large art. Hero 40101 stands at 1.65 with it, but at 1 when
    // hero_lihui is empty and the figure of his class name is taken.
    const std::string& large = hero.getConfigHandle().hero_lihui;
    auto figure = Skeleton_getAvatar(large.empty() ? hero.getClassName() : large);
    figure->setScale(large.empty() ? 1 : portraitScaleOf(hero.getId()));
    figure->play("stop", Loop::Yes);
    return figure;
}

std::string backgroundOf(const HeroValues& hero) { return concat("commonbg/", hero.getViewBg(), ".jpg"); }

void showIdentity(Ui& ui, const HeroValues& hero)
{
    const ItemModel emblem(hero.getItemId());
    ui.setText("ttf_hero_name", hero.getLongName());
    ui.setPicture("img_strip", concat("insufficient_resources_bg_quality_strip_",
                                      std::max(emblem.getQuality(), 1), ".png"));
    // Without an item the word is left empty, while strip and colour still get a quality of at
    // least 1, so a picture name ending in 0 is not asked for.
    ui.setText("ttf_quality", hero.getItemId() ? emblem.getQualityText() : "");
    ui.child("ttf_quality").setColor(qualityColorOf(std::max(emblem.getQuality(), 1)));
    ui.setPicture("img_nation", hero.getNationIcon());
    const HeroType* type = typeOf(hero);
    ui.setVisible("img_type", type != nullptr);
    if (type)
        ui.setPicture("img_type", type->icon);
}

std::string nationTextOf(const HeroValues& hero)
{
    // Ordered by faction, not by number: do not sort. Faction 0 asks for level 1.
    static const std::vector<std::string> keys{"hero_1003", "hero_1005", "hero_1004", "hero_1006"};
    return ConfigHelp::getTipStr(atLevel(keys, hero.getConfigHandle().faction + 1));
}

std::string typeTextOf(const HeroValues& hero)
{
    return typeOf(hero) ? ConfigHelp::getTipStr(typeOf(hero)->text) : "";
}

void showSkillMedal(Ui& ui, const std::string& medal, const SkillModel& skill)
{
    // Level 0 means not learnt: the lock shows and the level badge hides. From level 1 on it is
    // the other way round.
    const bool isLearnt = skill.getLevel() > 0;
    showFromAnySheet(ui.child<Sprite>(medal + "/icon"), concat("skill_", skill.getId(), ".png"), true);
    ui.setPicture(medal + "/img_att_or_def",
                  skill.isAtkSkill() ? "common_skill_att.png" : "common_skill_def.png");
    ui.setNumber(medal + "/img_energy_bg/ttf_energy", skill.getEnegy());
    ui.setVisible(medal + "/img_lock", !isLearnt);
    ui.setVisible(medal + "/img_level", isLearnt);
    ui.setNumber(medal + "/img_level/ttf_skill_level", skill.getLevel());
}

} // namespace qv
