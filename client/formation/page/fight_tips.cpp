#include "client/formation/page/fight_tips.h"

#include "client/rules/number_text.h"
#include "client/rules/soldier_model.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/rich_text.h"

namespace qv
{

namespace
{
constexpr float fontSize = 18, padding = 16;

std::string signOfArmour(int armourType) { return formatText("com_icon_def_%d.png", armourType); }
} // namespace

std::string attackTypeSign(const SoldierModel& soldier)
{
    return formatText("com_icon_attack_%s.png", soldier.getArmyLimits());
}

std::string armourSign(const SoldierModel& soldier) { return signOfArmour(soldier.getConfigHandle().dType); }

// --- FightInfoTipView -------------------------------------------------------------------------------------

FightInfoTipView::FightInfoTipView(const SoldierModel& soldier, bool isDefence)
    : ui_(Layout::loadNode("fight_world/info/Node_Info_Tip"))
{
    ui_.addTo(*this);
    ui_.setPicture("icon_sign", isDefence ? armourSign(soldier) : attackTypeSign(soldier));
    ui_.setText("ttf_name", isDefence ? soldier.getDType() : soldier.getArmyLimitsName());
    ui_.setVisible("matchups", !isDefence);
    if (isDefence) {
        ui_.resize(ui_.child("tip_atype_msg"), {240, 60});
        return;
    }
    const auto [strong, weak] = FightAtype::getAtypeUpDownValue(soldier.getArmyLimits());
    onDrawProHandle("cont_up", strong);
    onDrawProHandle("cont_down", weak);
}

void FightInfoTipView::onDrawProHandle(std::string_view row, const std::vector<FightAtype::Matchup>& entries)
{
    float x = 0;
    for (const auto& [armourType, factor] : entries) {
        Ui entry = Layout::loadNode("fight_world/info/Node_Info_Tip_Pro");
        entry.setPicture("sign_atype", signOfArmour(armourType));
        entry.setText("ttf_atype", concat("x", numberText(factor)));
        Node& added = ui_.child(row).add(entry.takeRoot());
        added.setPosition(x, 0);
        x += added.width();
    }
}

// --- FightTipView -----------------------------------------------------------------------------------------

FightTipView::FightTipView(std::string msg, bool isRightSide)
    : ui_(Layout::loadNode("fight_world/Node_HeroSoldier_Tip")),
      isRightSide_(isRightSide),
      color_(isRightSide ? Color{255, 255, 255} : Color{168, 254, 255})
{
    ui_.addTo(*this);
    ui_.setVisible("hs_tip", isRightSide);
    ui_.setVisible("plain", !isRightSide);
    bg = ui_.child("bg");
    richText_ =
        &bg->add(create<RichText>(std::move(msg), RichTextOptions{.fontSize = fontSize,
                                                                  .color = color_,
                                                                  .area = {bg->width() - 2 * padding, 0},
                                                                  .useDefaultColor = true}));
    richText_->setAnchor(0.5f, 1);
    grow();
}

void FightTipView::standAt(const Node& node, Point offset, float anchorX)
{
    bg->setAnchor(anchorX, 0);
    bg->setPosition(bg->parent()->toLocal(node.parent()->toWorld(node.position())) + offset);
}

void FightTipView::addImage(std::string_view picture)
{
    richText_->append(RichElement::picture(picture.substr(picture.starts_with('#') ? 1 : 0)));
    grow();
}

void FightTipView::addText(std::string text) { insertText(std::move(text), richText_->count()); }

void FightTipView::insertText(std::string text, size_t index)
{
    RichElement run{.text = std::move(text), .size = fontSize};
    run.look.color = color_;
    if (richText_->count() > 0)
        run.font = richText_->element(0).font;
    richText_->insert(index, std::move(run));
    grow();
}

void FightTipView::updateText(std::string text)
{
    constexpr size_t third = 2;
    if (richText_->count() > third)
        richText_->removeElement(third);
    insertText(std::move(text), third);
}

void FightTipView::grow()
{
    constexpr float aroundText = 35;
    const Point anchor = bg->anchor(), place = bg->position();
    ui_.resize(*bg, {bg->width(), std::max(bg->height(), richText_->height() + aroundText)});
    bg->setAnchor(anchor.x, anchor.y);
    bg->setPosition(place);
    richText_->setPosition(bg->width() / 2, bg->height() - padding);
}

bool FightTipView::onTouchBegan(const Touch& touch)
{
    return isRightSide_ && CommonTipBase::onTouchBegan(touch);
}

} // namespace qv
