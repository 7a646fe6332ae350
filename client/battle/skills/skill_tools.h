#pragma once

#include "client/battle/skills/auto_speed.h"
#include "client/battle/skills/hero_list.h"
#include "client/battle/skills/item_bar.h"

namespace qv
{

class FieldView;

/// The bottom of the battle screen: items at the left, cards and energy at the right. It shows the field's
/// `hand()` and turns touches into commands; it keeps no rule of its own. Field and view must outlive it.
class SkillTools : public Node
{
public:
    /// Without `give` it only shows, as for a replay.
    SkillTools(const battle::Field& field, FieldView& view, GiveCommand give);
    void init() override;

    /// Once the clock runs: offers automatic play and double speed, in battles that have them. Only the first
    /// call counts.
    void initAutoBattle();

    void onEnter() override;
    void onExit() override;
    void update(double) override;
    std::string_view className() const override { return "SkillTools"; }

private:
    const battle::Field& field_;
    GiveCommand give_;
    Ui ui_;
    Aiming& aiming_;
    HeroList heroList_;
    ItemBar itemBar_;
    Ref<AutoSpeed> autoSpeed_;
};

} // namespace qv
