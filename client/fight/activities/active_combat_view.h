#pragma once

#include "client/fight/hub_page.h"

#include <map>

namespace qv
{

/// The hub's map of the side modes: hero town, bounties, the two time-limited combats, and the sea.
class ActiveCombatView : public HubPage
{
public:
    explicit ActiveCombatView(Ui& hub);
    NodeRef guideTarget(std::string_view name) override { return (name == "bg" ? ui : map_).child(name); }

private:
    void showPlaces();
    /// `place`: the name of its node. `type`: "exploration" or "summoner_trial".
    void showCombat(const std::string& place, const std::string& type);
    void showLock(const std::string& place, bool isLocked);
    void openCombat(const std::string& type);

    Ui map_;
    std::map<std::string, Value> iconsShown_; // by place
};

} // namespace qv
