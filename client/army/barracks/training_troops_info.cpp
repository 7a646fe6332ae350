#include "client/army/barracks/training_troops_info.h"

#include "base/text.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/rows/soldier_row.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"

#include <cmath>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

struct Fact {
    const char* icon;
    std::string label, value;
};

std::string twoDecimals(double number)
{
    const int64_t hundredths = std::lround(number * 100);
    return concat(hundredths / 100, ".", hundredths / 10 % 10, hundredths % 10);
}

Fact attackOf(const SoldierModel& soldier)
{
    const char* const swords = "build_info_icon5.png";
    const std::string value = withThousands(std::abs(soldier.attack()));
    if (soldier.isSpriteSoldier())
        return {swords, getTipStr(2990), value + "%"};
    return {swords, soldier.attack() < 0 ? getTipStr(3007) : soldier.getArmyLimitsName(), value};
}

std::vector<Fact> figuresOf(const SoldierModel& soldier)
{
    std::vector<Fact> facts{{"build_info_icon12.png", getTipStr(2955), withThousands(soldier.hp())},
                            attackOf(soldier),
                            {"build_info_icon1.png", soldier.getDType(), withThousands(soldier.def())}};
    if (!soldier.isSpriteSoldier())
        facts.push_back(
            {"icon_pk.png", getTipStr(2186), twoDecimals(soldier.attack_speed_hero()) + getTipStr(3318)});
    facts.push_back({"btn_speed_up.png", getTipStr("ab_1010"), concat(std::lround(soldier.speed()))});
    facts.push_back({"wood.png", getTipStr(2958), withThousands(soldier.getProductionWood())});
    facts.push_back({"icon_time.png", getTipStr(2957),
                     GlobalTimeFormat(soldier.getBuildTime(), {.shortForm = true, .isDuration = true})});
    return facts;
}

std::vector<Fact> traitsOf(const SoldierModel& soldier)
{
    return {{"icon_search.png", getTipStr(2962), soldier.getASky()},
            {"btn_array.png", getTipStr("ab_1009"), soldier.getAttackRangeStr()},
            {"com_icon_renkou.png", getTipStr(3091), withThousands(soldier.getTile())}};
}

std::string specialtyOf(const SoldierModel& soldier)
{
    const std::string colon = getTipStr(3180) + " ";
    if (soldier.isSpriteSoldier())
        return getTipStr(2961) + colon + soldier.getDType();
    return getTipStr(3090) + colon + (soldier.isDuctor() ? getTipStr(3092) : soldier.getSpecialtyDes());
}

/// From the column's upper edge down.
void fillColumn(Node& column, const std::vector<Fact>& facts)
{
    for (size_t i = 0; i < facts.size(); ++i) {
        Ui row = Layout::loadNode("barracks/Node_Fact");
        row.setVisible("img_icon", i % 2 == 0);
        row.setPicture("icon", facts[i].icon);
        row.setText("ttf", facts[i].label + getTipStr(3180));
        row.setText("ttf_", facts[i].value);
        Node& added = column.add(row.takeRoot());
        added.setPosition(0, -added.height() * static_cast<float>(i + 1));
    }
}

} // namespace

TrainingTroopsInfo::TrainingTroopsInfo(int64_t soldierId, int64_t level, Callback<> closeAll)
    : Dialog("barracks/Layer_TrainingTroops_Info", {.dim = 0.4f})
{
    const SoldierModel soldier(soldierId, 0, level > 0 ? level : ownPlayer().getSoldierLevel(soldierId));
    ui.child("bg").setScale(std::min(theStage().size().width / 1140, 1.f));
    setTitle(soldier.getName() + formatText(getTipStr(3116), soldier.getLevel()));
    showFromAnySheet(ui.child<Sprite>("picture"), soldier.getIconUrl());
    ui.setText("ttf_skill", soldier.getInfoHandle());
    ui.setText("ttf_specialty", specialtyOf(soldier));
    fillColumn(ui.child("figures"), figuresOf(soldier));
    fillColumn(ui.child("traits"), traitsOf(soldier));
    showSkill(soldier);

    ui.setVisible("btn_return", static_cast<bool>(closeAll));
    ui.onTap("btn_return", [this] { onClose(); });
    if (closeAll)
        addCloseButtonListener(ui.child("btn_close"), [this, closeAll](Node&) {
            const Callback<> then = closeAll;
            onClose();
            then();
        });

    using namespace action;
    ui.child("picture").run(forever(
        sequence(scaleTo(1.2, 1.08f, 1.11f, ease::sineInOut), scaleTo(1.2, 1.08f, 1.08f, ease::sineInOut))));
}

void TrainingTroopsInfo::showSkill(const SoldierModel& soldier)
{
    const SoldierRow& row = soldier.getConfigHandle();
    Node& box = ui.child("node_skill");
    box.setVisible(!row.skill_name.empty());
    if (row.skill_name.empty()) {
        Node& body = ui.child("bg");
        return ui.resize(body, {body.width(), body.height() - box.height() - 10});
    }
    showFromAnySheet(ui.child<Sprite>("icon_skill"), row.skill_icon + ".png", true);
    ui.setText("title_ttf_skill", getTipStr(row.skill_name));
    ui.setText("ttf_content", getTipStr(row.skill_desc));
}

} // namespace qv
