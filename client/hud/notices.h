#pragma once

#include "client/hud/be_attacked_view.h"
#include "client/hud/hud_part.h"
#include "client/hud/tip_guides.h"

#include <deque>
#include <set>

namespace qv::hud
{

/// What the own city tells the player unasked: one after the other what has piled up while he was away, and
/// later, in each second, whatever is due and fits the screen.
class Notices : Part
{
public:
    explicit Notices(HomeView& home);
    void pressed(std::string_view button) { tips_.pressed(button); }

private:
    // --- after loading; each answers whether it has opened something that will call `onClose`
    void alertViewAfterLoading();
    void alertFunc();
    bool alertMaintain(Callback<> onClose);
    /// What the card has brought: once a day, however often the record has it.
    bool alertVip(const std::string& card, const Value& awards, Callback<> onClose);
    bool alertVipEnd(int64_t withinSeconds, Callback<> onClose);
    bool alertNewReports(Callback<> onClose);
    /// Each once, however often the server tells of it.
    void addAttacks(const Value& reports);

    // --- in each second
    /// No battle, dialog, window, visit, tutorial, building in hand, or toast that he may be reading.
    bool isCityBare() const;
    void globalTick();
    void checkMaintenance();
    void checkChests();
    void fetchAttackReports();
    void checkLevel();
    void checkPlayTime();
    void checkSeason();

    std::deque<std::function<bool(Callback<>)>> chain_;
    TipGuides tips_{home};
    bool isAlert_ = false;                                // the chain has run through
    std::map<std::string, std::function<void()>> popUps_; // when the city is bare, one after the other
    Value attacks_;                                       // on his city, of which he has not read
    std::set<AttackId> heardAttacks_;
    std::map<std::string, Value> vipTold_; // by card: [day, awards]
    int64_t attacksAskedAt_ = 0;
    bool isPlacing_ = false; // a building
    NodeRef levelUp_;
    NodeRef playTimeNotice_;
};

} // namespace qv::hud
