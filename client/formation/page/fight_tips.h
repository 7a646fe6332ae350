#pragma once

#include "client/kit/tips/common_tip_base.h"
#include "client/kit/ui.h"
#include "client/rules/fight_atype.h"

namespace qv
{

class RichText;
class SoldierModel;

/// The pictures for a soldier's type of attack, and for his armour.
std::string attackTypeSign(const SoldierModel& soldier);
std::string armourSign(const SoldierModel& soldier);

/// Names a soldier's armour, or his type of attack with the armours against which it does more and less. It
/// hangs below its position, and any touch closes it.
class FightInfoTipView : public CommonTipBase
{
public:
    FightInfoTipView(const SoldierModel& soldier, bool isDefence);
    std::string_view className() const override { return "FightInfoTipView"; }

private:
    void onDrawProHandle(std::string_view row, const std::vector<FightAtype::Matchup>& entries);

    Ui ui_;
};

/// A bubble that stands with a lower corner at a node, and grows with what is added to its text. Only the
/// one of the right side closes at a touch beside it.
class FightTipView : public CommonTipBase
{
public:
    /// `msg`: with markup, whose colours do not count.
    FightTipView(std::string msg, bool isRightSide);

    void setUnderLeft(const Node& node, Point offset = {}) { standAt(node, offset, 0); }
    void setUnderRight(const Node& node, Point offset = {}) { standAt(node, offset, 1); }
    /// A picture, with or without "#" before its name.
    void addImage(std::string_view picture);
    void addText(std::string text);
    void insertText(std::string text, size_t index);
    /// In place of the third run.
    void updateText(std::string text);

    std::string_view className() const override { return "FightTipView"; }

protected:
    bool onTouchBegan(const Touch& touch) override;

private:
    void standAt(const Node& node, Point offset, float anchorX);
    void grow();

    Ui ui_;
    bool isRightSide_;
    Color color_;
    RichText* richText_ = nullptr;
};

} // namespace qv
