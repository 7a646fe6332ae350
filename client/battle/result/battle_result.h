#pragma once

#include "base/value.h"
#include "client/battle/rules/outcome.h"
#include "client/runtime/events/callback.h"

#include <memory>
#include <optional>

/// What opens and what ends a battle on the screen.
namespace qv
{

class Node;
class setFightWorld;

struct Fighter {
    std::string name;
    int nation = 0;
    int64_t stranger = 0; // as in HpBar::Party
    bool isMine = false;  // blue is always the player
};

/// Plays above all else in `parent`. `onComplete` runs when it has faded out.
void showStartBanner(Node& parent, const Fighter& left, const Fighter& right, Callback<> onComplete);

/// How a battle went for the player.
struct BattleResult {
    std::shared_ptr<const setFightWorld> world; // its type decides which screens follow each other
    bool isWin = false;
    bool invalid = false;                       // the server did not count it
    bool isSlaveFull = false;                   // all cages were taken when it began
    bool tookPrisoner = true;                   // if he won
    Value answer;                               // to its end; of a replay the recorded one
    std::vector<battle::Loss> lossAtt, lossDef; // the player's, and the other side's
    std::string atkName = "ATTACK NAME", defName = "DEF NAME";
    std::optional<int> atkNation; // of a replay, whose attacker need not be the player
    /// Runs once, just before EVENT_FIGHT_CLOSE {gotoModel, etype, tip_msg, isGoodNews}.
    Callback<> onClosing;
};

/// Above all else in `parent`, with which it goes.
void showBattleResult(Node& parent, BattleResult result);

} // namespace qv
