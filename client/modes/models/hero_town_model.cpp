/*
 * Keeps the player's run through the hero town and answers questions about its floors, relics,
 * coins and offers. takeState spreads a server answer over the fields, and smaller setters apply
 * what a victory, a choice or a purchase changes afterwards. Floors are kept in a map whose keys
 * are floor numbers as text. Several methods walk from 1 to the number of entries, so the floors
 * must be numbered from 1 without gaps; with three entries, a floor keyed 5 would not be visited.
 */
#include "client/modes/models/hero_town_model.h"

#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/session.h"
#include "client/runtime/values/records.h"
#include "client/tables/current.h"
#include "client/tables/rows/trial_tower_row.h"

#include <algorithm>

namespace qv
{

HeroTownModel& HeroTownModel::getInstance() { return session().get<HeroTownModel>(); }

void HeroTownModel::takeState(const Value& state)
{
    takeIfGiven(endTime_, state["reset_time"]);
    takeIfGiven(difficulty_, state["difficulty"]);
    takeIfGiven(lastDifficulty_, state["last_difficulty"]);
    takeIfGiven(selectDifficulty_, state["selectDifficulty"]);
    takeIfGiven(friends_, state["stage_friend_data"]);
    // Floors that are given replace all the old ones; mergeFloors is the way to change just some.
    if (state.has("stage_info"))
        setHeroTownLevelInfo(state["stage_info"]);
    setTrialBoxItem(state["trial_items"]);

    const Value& shop = state["trial_shop"];
    takeIfGiven(shopGoods_, shop["shop_goods"]);
    takeIfGiven(shopEndTime_, shop["end_time"]);
    takeIfGiven(creditsRefresh_, shop["credits_refresh"]);
    // A negative number becomes 1, the value with which the field starts; 0 is kept.
    if (creditsRefresh_ < 0)
        creditsRefresh_ = 1;

    // Asked first because the setter announces a change of coins even when the number is the same.
    if (state.has("trial_coin"))
        setHeroTownTrialCoin(figureOf(state["trial_coin"]));
}

void HeroTownModel::setHeroTownLevelInfo(const Value& floors)
{
    floors_ = Value::map();
    for (const auto& [floor, stage] : record::entriesOf(floors))
        floors_.set(floor, stage);
}

void HeroTownModel::setFloorField(int64_t floor, std::string_view field, const Value& value)
{
    Value stage = floors_[concat(floor)];
    // An unknown floor is left out: adding it would raise the number of entries, by which the
    // other methods find the last floor.
    if (!stage.isMap())
        return;
    stage.set(field, value);
    floors_.set(concat(floor), stage);
}

void HeroTownModel::mergeFloors(const Value& floors, const Value& friends)
{
    // Floors that the answer does not name keep their state.
    for (const auto& [floor, stage] : record::entriesOf(floors))
        floors_.set(floor, stage);
    // Until friends were given this need not be a map, and entries can only be set on one.
    if (!friends_.isMap())
        friends_ = Value::map();
    for (const auto& [floor, there] : record::entriesOf(friends))
        friends_.set(floor, there);
}

bool HeroTownModel::isCleared(int64_t floor) const { return checkint(floors_[concat(floor)]["state"]) == 1; }

bool HeroTownModel::isChestReady(int64_t floor) const
{
    const Value& stage = floors_[concat(floor)];
    const TrialTowerRow* row = tableOf<TrialTowerRow>().find(checkint(stage["tid"]));
    // The floor's row must exist and list awards, the floor must be won, and the chest must not
    // have been collected yet.
    return row && !row->awards.empty() && isCleared(floor) && checkint(stage["isAward"]) != 1;
}

int64_t HeroTownModel::floorWithChoice() const
{
    for (int64_t floor = 1; floor <= std::ssize(floors_.entries()); ++floor)
        if (!floors_[concat(floor)]["choseBox"].isNone())
            return floor;
    return 0;
}

void HeroTownModel::leaveMerchants()
{
    // Emptying the choice of a "buy_item" floor keeps floorWithChoice from stopping there again.
    // Other kinds of choice stay on their floors.
    for (int64_t floor = 1; floor <= std::ssize(floors_.entries()); ++floor)
        if (floors_[concat(floor)]["choseBox"]["award_type"] == "buy_item")
            setFloorField(floor, "choseBox", {});
}

int64_t HeroTownModel::getCurrentFloor() const
{
    const int64_t floors = std::ssize(floors_.entries());
    int64_t highest = 0;
    for (int64_t floor = 1; floor <= floors; ++floor)
        if (isCleared(floor))
            highest = floor;
    // With 10 floors of which 1 to 3 are won this gives 4; with all won, 11 is cut to 10. The
    // inner max keeps the upper bound at 1 when there are no floors, since clamp needs bounds in
    // order.
    return std::clamp<int64_t>(highest + 1, 1, std::max<int64_t>(floors, 1));
}

void HeroTownModel::setHeroTownTrialCoin(int64_t coins)
{
    // Taking 8 coins from 5 leaves 0. The event follows the change, so listeners read the new
    // number.
    coins_ = std::max<int64_t>(coins, 0);
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_HERO_TOWN_JUAN_CHANGE);
}

void HeroTownModel::setTrialBoxItem(const Value& counts)
{
    // An answer without relics leaves them as they are; anything else replaces them all.
    if (counts.isNone())
        return;
    relics_.clear();
    for (const auto& [id, count] : counts.entries())
        addBoxItemModel(checkint(id), figureOf(count));
}

void HeroTownModel::addBoxItemModel(int64_t id, int64_t count)
{
    // The first id is the key, and the second goes with the count to the relic's constructor. A
    // relic already held stays, and its count grows: 2 and 1 more make 3.
    if (const auto [relic, isNew] = relics_.try_emplace(id, id, count); !isNew)
        relic->second.addNum(count);
}

void HeroTownModel::choseBox(std::string_view kind, const Value& award)
{
    if (kind == "trial_item")
        addBoxItemModel(award["trialItemId"].toInt(), figureOf(award["trialItemNum"]));
}

const TrialItemModel* HeroTownModel::getBoxItemModel(int64_t id) const
{
    const auto found = relics_.find(id);
    return found == relics_.end() ? nullptr : &found->second;
}

const TrialItemModel* HeroTownModel::getHeroTownBuff(int64_t itemId) const
{
    // The map is ordered by id, so of several relics for the same item the one with the lowest id
    // is returned.
    for (const auto& [id, relic] : relics_)
        if (relic.isItem() && relic.getItem() == itemId)
            return &relic;
    return nullptr;
}

std::array<int64_t, 4> HeroTownModel::getHeroTownQualityNum() const
{
    std::array<int64_t, 4> counts{};
    // Quality 1 goes to index 0 and quality 4 to index 3. A quality of 0 turns into a huge index
    // when cast to size_t, so the one comparison leaves out qualities on both sides of the range.
    for (const auto& [id, relic] : relics_)
        if (const auto index = static_cast<size_t>(relic.getQuality() - 1); index < counts.size())
            counts[index] += relic.getNum();
    return counts;
}

double HeroTownModel::getEnegyProp() const
{
    for (const auto& [id, relic] : relics_)
        if (relic.isEnegy())
            return relic.getEnegyProp();
    return 1;
}

void HeroTownModel::setBuyItemList(bool replace, const Value& offers)
{
    // To replace, the value must be a list of offers; otherwise it is a single offer and is added
    // whole.
    if (replace)
        offers_ = offers.items();
    else
        offers_.push_back(offers);
    // Being stable, the sort keeps offers of the same time in the order in which they came.
    std::ranges::stable_sort(offers_, {}, [](const Value& offer) { return offer["time"].toInt(); });
}

} // namespace qv
