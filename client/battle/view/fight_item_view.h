#pragma once

#include "client/battle/view/unit_look.h"
#include "engine/scene/node.h"

namespace qv
{

class Figure;
class HpStrip;

/// A unit on the field or on the grid of a formation. Its position is the lower left corner of its footprint,
/// which is its size. It knows no rule and holds its pictures itself.
class FightItemView : public Node
{
public:
    explicit FightItemView(UnitLook look);
    void init() override;
    std::string_view className() const override { return "FightItemView"; }

    const UnitLook& look() const { return look_; }
    void setLevel(int level);
    void setLevelVisible(bool show);
    /// Turns it round, for as long as it is charmed. It keeps its colours.
    void setAward(bool award);

    /// What is added to it stands on the unit's feet, and is mirrored with it.
    Node& avatar() { return *avatar_; }
    Point getAvatarPos() const { return avatar_->position(); }
    Point getAvatarWorldPos() const { return toWorld(getAvatarPos()); }
    /// The middle of its footprint on the screen.
    Point getEditMoveStarPos() const { return toWorld(area().center()); }
    /// From its feet to its bar.
    float barHeight() const;

    /// Its z by where it stands: lower rows in front, and what flies in front of its row.
    void setFightItemPriority();

    // --- in battle ----------------------------------------------------------------------------------------
    /// "stop", "walk" and "idle" go on until another is asked for; the others play once, and then it
    /// stands again, unless it has fallen. All but "walk" are stretched to `seconds` if that is above 0.
    void avatarState(std::string_view clip, double seconds = 0);
    /// The whole of the clip that it plays would now last so long.
    void stretchClip(double seconds);
    /// What it plays now; empty for what never moves, and when it has fallen.
    std::string_view clip() const;
    /// Pixels a second, so that its feet keep to the ground.
    void setPace(float speed);
    /// From 0 to 1. The bar shows from the first change on that is not `quiet`.
    void setHp(float share, bool quiet = false);
    /// A flash in the colour of its side; a building trembles too.
    void attacedToShake();
    void setStrong(bool strong);
    /// Bar, badge and body fade; then it is hidden.
    void onDyingHandle();
    /// Grey while it stands where a skill is aimed.
    void setSkillRollHandle(bool inside);
    bool isAimedAt() const { return aimedAt_; }

    // --- while it is placed -------------------------------------------------------------------------------
    /// A lifted building floats.
    void setAvatarUp();
    void setAvatarDown();
    /// The green shade of its footprint.
    void setGridVisible(bool show);
    /// Red: it cannot stand here.
    void setCanUseHandle(bool refused);
    /// Marks its seat and how far it strikes, on a `layer` below the units that has the coordinates of this
    /// node's parent. The marks follow it, and go with it.
    void addArea(Node& layer);
    void removeAreaSeat();
    /// Moves it with its marks.
    void setFightPos(Point position);
    /// Marks whether a unit with the id `attacker` would be strong or weak against it; 0 takes the mark away.
    void onAtypeBuffVisible(int attacker);

    void onExit() override;

private:
    void addBody();
    void showLevel();
    void showSide();
    Rect attackArea() const;
    void placeMarks();
    Color restingTint() const;
    void showTint();

    UnitLook look_;
    const bool placedAsAttacker_ = look_.award;
    std::string figureName_;
    Node* avatar_ = nullptr;
    Node* body_ = nullptr;     // the figure, or a building's picture; nothing for a wall
    Figure* figure_ = nullptr; // nothing for what never moves
    HpStrip* bar_ = nullptr;
    NodeRef disc_, level_, shade_, red_, counter_, area_, seat_;
    float pace_ = 50;
    bool levelVisible_ = true, aimedAt_ = false, lifted_ = false, fallen_ = false;
};

} // namespace qv
