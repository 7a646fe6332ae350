#pragma once

#include "server/call.h"

/// Whom a player may attack. The one whom he has paid for waits in his record until he has fought him.
namespace qv::server
{

struct Match {
    std::string uid; // empty: there is none
    int64_t mainLevel = 1;
    Value robot;        // the record of its army; nothing for a player
    Value prize;        // `slave_arards`
    std::string report; // that is avenged

    static Match of(const Value& kept);
    Value kept() const;
    bool isRobot() const { return !robot.isNone(); }
};

/// A city of about his level whose defence he can beat, or a robot made to that measure.
Match findOpponent(Call& call);
/// The record of an army for him, of that strength and with that hero at its head.
Value ledArmyFor(Player& player, double strength, int64_t leader, Random& random);
/// With that very player, for no less than `leastLoot`: {coin, wood}.
Match matchWith(Call& call, Player& opponent, const Value& leastLoot = {});
/// The opponent as the client sets him up: a robot's record, or a list with that of the player.
Value armyOf(Call& call, const Match& match);

/// Free, and without a shield.
bool isOpenToAttack(const Player& city);
/// What the stars of the training hall add to loot, as a share.
double lootBonusOf(const Player& player);
/// The wins of a day that get it.
inline constexpr int64_t bonusesInADay = 10;

} // namespace qv::server
