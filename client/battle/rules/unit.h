#pragma once

#include "client/battle/rules/board.h"
#include "client/battle/rules/clips.h"

namespace qv::battle
{

/// What can be seen of a soldier, hero, wall or defence building on the field. It stays at its address as
/// long as its field does, also when dead.
struct Unit : UnitConfig {
    explicit Unit(int id) : UnitConfig(id) {}

    int serial = 0; // its place in Field::units()
    int index = 0;  // its key on the side for which it was placed
    int level = 1;
    Side award = Side::attacker;     // for whom it fights now; a charm changes it
    Side trueAward = Side::attacker; // for whom it was placed
    bool isMine = false;             // the player's
    bool isInArmy = false;           // of a formation
    bool isTmp = false;              // summoned, sent out, a guild's, or once charmed
    bool isCountryHelp = false;      // a guild's
    int buildId = 0;                 // which building a defence building is

    Point position;
    int tileX = 0, tileY = 0;
    int drawOrder = 0;
    int hp = 0, maxHP = 0;
    bool isDying = false;
    bool strong = false; // shown larger
    Clip animName = Clip::stop;
    double avatarSpeed = 1; // at which its clips play; it may change in the middle of one
    double tick = 0;        // seconds that it has fought

    bool isLive() const { return isWall() || (hp > 0 && !isDying); }
    Rect getRect() const { return bodyRect(*this, position); }
    /// Where its feet are on the board.
    Point feet() const { return position + avatarOffset(*this); }
};

} // namespace qv::battle
