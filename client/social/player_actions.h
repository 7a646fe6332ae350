#pragma once

#include "client/social/country_button_tip.h"

namespace qv
{

/// Another player, as lists know him.
struct OtherPlayer {
    std::string uid;  // "npc..." for one whom the computer plays
    std::string name; // may be empty
    int64_t guildId = 0;
};

/// What can be done with another player, as a bubble at his head:
///     PlayerActions(player).look().visit().guild().showAt(row.child("head"));
/// Each adds a button, in this order; those that make no sense for this player add none.
class PlayerActions
{
public:
    explicit PlayerActions(OtherPlayer player) : player_(std::move(player)) {}

    PlayerActions& look();
    PlayerActions& visit();
    PlayerActions& guild();
    PlayerActions& befriend(); // for who is no friend yet
    PlayerActions& unfriend(); // for a friend
    PlayerActions& add(std::string title, std::function<void()> run);

    void showAt(const NodeRef& node) const;

private:
    OtherPlayer player_;
    std::vector<CountryButtonTip::Entry> entries_;
};

} // namespace qv
