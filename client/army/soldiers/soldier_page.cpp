/*
 * Turns a soldier's model into the picture, rows of figures, traits and skill text that several
 * dialogs share. Each row is first built as a Fact, with its text ready and its gain still a
 * number, and fillColumn then lays the rows out. The SoldierUse decides which labels and rows
 * appear and whether gains are drawn. shrinkToSoldierPage reads the visibility that
 * showSoldierPage gives the skill panel, so it has to run after it.
 */
#include "client/army/soldiers/soldier_page.h"

#include "base/text.h"
#include "client/rules/soldier_model.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"

#include <cmath>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// One row of a column. A gain of 0 draws no addition, so rows without a next-level figure simply
// leave it out.
struct Fact {
    const char* icon;
    std::string label, value;
    int64_t gain = 0;      // of the next level
    const char* unit = ""; // of both
    bool isBurden = false; // no reason to rejoice when it grows
};

// Works on magnitudes, because an attack may be stored as a negative number. Going from -120 to
// -150 shows 120 with a gain of +30, not a loss of 30.
Fact growing(const char* icon, std::string label, int64_t now, int64_t next, const char* unit = "")
{
    return {icon, std::move(label), withThousands(std::abs(now)), std::abs(next) - std::abs(now), unit};
}

Fact attackOf(const SoldierModel& soldier, SoldierUse use)
{
    // The sprite test comes first and decides both label and percent sign; only for other soldiers
    // does a negative attack choose its own label.
    const bool isShare = soldier.isSpriteSoldier();
    const std::string usual = use == SoldierUse::Raised ? getTipStr(2956) : soldier.getArmyLimitsName();
    const std::string label = isShare ? getTipStr(2990) : soldier.attack() < 0 ? getTipStr(3007) : usual;
    return growing("build_info_icon5.png", label, soldier.attack(), soldier.attack(true), isShare ? "%" : "");
}

std::vector<Fact> figuresOf(const SoldierModel& soldier, SoldierUse use)
{
    const std::string armour = use == SoldierUse::Raised ? getTipStr("ab_1003") : soldier.getDType();
    std::vector<Fact> facts{growing("build_info_icon12.png", getTipStr(2955), soldier.hp(), soldier.hp(true)),
                            attackOf(soldier, use),
                            growing("build_info_icon1.png", armour, soldier.def(), soldier.def(true))};
    if (!soldier.isSpriteSoldier())
        facts.push_back({"icon_pk.png", getTipStr(2186),
                         formatText("%.2f", soldier.attack_speed_hero()) + getTipStr(3318)});
    facts.push_back({"btn_speed_up.png", getTipStr("ab_1010"), concat(std::lround(soldier.speed()))});
    facts.push_back(
        growing("wood.png", getTipStr(2958), soldier.getProductionWood(), soldier.getProductionWood(true)));
    // Marks the wood row just added, so its gain is drawn in brown.
    facts.back().isBurden = true;
    // The gain is the plain difference of the two build times, not formatted as a duration. A
    // shorter time gives a negative number, which brings its own minus sign.
    facts.push_back({"icon_time.png", getTipStr(2957),
                     GlobalTimeFormat(soldier.getBuildTime(), {.shortForm = true, .isDuration = true}),
                     soldier.getBuildTime(true) - soldier.getBuildTime(), "", true});
    // Cuts by position, so the order of the rows above matters: with the attack-speed row present,
    // the five that stay are health, attack, defence, attack speed and speed.
    if (use == SoldierUse::Summoned)
        facts.resize(5);
    return facts;
}

std::vector<Fact> traitsOf(const SoldierModel& soldier, SoldierUse use)
{
    std::vector<Fact> facts{{"icon_target.png", getTipStr(2962), soldier.getASky()},
                            {"icon_range.png", getTipStr("ab_1009"), soldier.getAttackRangeStr()}};
    if (use != SoldierUse::Summoned)
        facts.push_back({"com_icon_renkou.png", getTipStr(3091), withThousands(soldier.getTile())});
    return facts;
}

std::string specialtyOf(const SoldierModel& soldier, SoldierUse use)
{
    const std::string colon = getTipStr(3180) + " ";
    // A sprite soldier has a line here only when he is trained. The other uses get an empty
    // string, which also wipes a text from an earlier call.
    if (soldier.isSpriteSoldier())
        return use == SoldierUse::Trained ? getTipStr(2961) + colon + soldier.getDType() : "";
    return getTipStr(3090) + colon + (soldier.isDuctor() ? getTipStr(3092) : soldier.getSpecialtyDes());
}

/// From the column's upper edge down.
void fillColumn(Node& column, const std::vector<Fact>& facts, bool withGains)
{
    // The page is filled again after each change of stock, so the old rows have to go first.
    column.removeChildren();
    for (size_t i = 0; i < facts.size(); ++i) {
        const Fact& fact = facts[i];
        Ui row = Layout::loadNode("barracks/Node_Fact");
        // Shows the backing on rows 0, 2, 4 and so on, which gives the column its stripes.
        row.setVisible("img_icon", i % 2 == 0);
        row.setPicture("icon", fact.icon);
        row.setText("ttf", fact.label + getTipStr(3180));
        row.setText("ttf_", fact.value + fact.unit);
        if (withGains && fact.gain != 0) {
            row.setText("ttf_add", concat(fact.gain > 0 ? "+" : "", withThousands(fact.gain), fact.unit));
            if (fact.isBurden)
                row.child<Label>("ttf_add").setTextColor(COLOR_BROWN);
            // The addition's text must be set before this, since its width decides the shift: an
            // addition 40 wide moves the value 46 to the left.
            Node& value = row.child("ttf_");
            value.setPosition(value.position() - Point{row.child("ttf_add").width() + 6, 0});
        }
        Node& added = column.add(row.takeRoot());
        // Rows hang below the column's origin: with a height of 30 they stand at -30, -60 and -90.
        added.setPosition(0, -added.height() * static_cast<float>(i + 1));
    }
}

void showSkill(Ui& ui, const SoldierRow& row)
{
    ui.setVisible("node_skill", !row.skill_name.empty());
    if (row.skill_name.empty())
        return;
    showFromAnySheet(ui.child<Sprite>("icon_skill"), row.skill_icon + ".png", true);
    ui.setText("title_ttf_skill", getTipStr(row.skill_name));
    ui.setText("ttf_content", getTipStr(row.skill_desc));
}

/// `frame`: no head reaches beyond it.
void breathe(Node& picture, float frame)
{
    using namespace action;
    constexpr float usual = 1.08f, stretch = 1.03f;
    // Divides by the stretch as well, so the largest moment of the movement still fits. A picture
    // 400 high in a frame of 412 gets 1.0 and peaks at exactly 412; one 200 high would get 2 and
    // is held at 1.08.
    const float scale = std::min(usual, frame / (picture.height() * stretch));
    picture.setScale(scale);
    // The loop never ends by itself, so a second call must not put another one on top of it.
    if (!picture.hasActions())
        picture.run(forever(sequence(scaleTo(1.2, scale, scale * stretch, ease::sineInOut),
                                     scaleTo(1.2, scale, scale, ease::sineInOut))));
}

} // namespace

void showSoldierPage(Ui& ui, const SoldierModel& soldier, SoldierUse use)
{
    // The picture has to be in place before breathe, which reads its height.
    showFromAnySheet(ui.child<Sprite>("picture"), soldier.getIconUrl());
    breathe(ui.child("picture"), ui.child("left_bg").height() - 10);
    ui.setText("ttf_specialty", specialtyOf(soldier, use));
    fillColumn(ui.child("figures"), figuresOf(soldier, use), use == SoldierUse::Raised);
    fillColumn(ui.child("traits"), traitsOf(soldier, use), false);
    showSkill(ui, soldier.getConfigHandle());
    if (use != SoldierUse::Summoned)
        ui.setText("ttf_skill", soldier.getInfoHandle());
}

void shrinkToSoldierPage(Ui& ui)
{
    Node &body = ui.child("bg"), &skill = ui.child("node_skill");
    // Gives up the panel's height and 10 more. Calling this twice on one dialog would take the
    // room away twice.
    if (!skill.visible())
        ui.resize(body, {body.width(), body.height() - skill.height() - 10});
    // Keeps 80 units of width free beside the body: a body 1200 wide on a stage of 1024 is scaled
    // to 1024 / 1280 = 0.8.
    body.setScale(std::min(theStage().size().width / (body.width() + 80), 1.f));
}

} // namespace qv
