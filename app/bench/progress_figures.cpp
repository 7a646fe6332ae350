// How long a player takes who pays nothing and fights no battle, by the stand-in server's own rules.

#include "app/bench/figures.h"
#include "base/error.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/ground.h"
#include "client/rules/prices.h"
#include "client/tables/current.h"
#include "client/tables/rows/build_row.h"
#include "server/call.h"
#include "server/city/layouts.h"
#include "server/game.h"
#include "server/players/make_player.h"

#include <cstdio>

namespace qv
{

namespace
{

using namespace server;

constexpr int hour = 3600, day = 24 * hour;
constexpr int visitHours[] = {8, 12, 17, 22};
constexpr int visitMinutes = 10;
constexpr int daysOfDeadEnd = 14; // on which he could begin nothing

struct Wish {
    int command = 0;
    Value data;
    int rank = 0; // the lowest first, and of those the quickest
    int64_t seconds = 0;
};

int rankOf(const BuildRow& row)
{
    return row.buildtype == "city" ? 0 : row.buildtype == "storage" || row.buildtype == "collect" ? 1 : 2;
}

Ground groundOf(Player& me)
{
    Ground ground(clearedPlots(me));
    for (const Building& building : me.buildings())
        if (const Value& tile = me[layoutField(me)][building.id().text()]; !tile.isNone())
            ground.put(building.id().text(),
                       {static_cast<int>(tile[0].toInt()), static_cast<int>(tile[1].toInt()),
                        building.row().numTileX, building.row().numTileY});
    return ground;
}

void wishUpgrades(Player& me, std::vector<Wish>& wishes)
{
    const int main = static_cast<int>(me.getMainCityBuildLevel());
    for (const Building& building : me.buildings())
        if (building.row().growth.upgradePrice.levels() > 0 && !building.isWorkedOn() &&
            (building.is("city") || building.level() < building.row().highestLevel(main)))
            wishes.push_back({ACT_BUILD_UPGRADE_CODE, Value::map({{"bid", building.id().text()}}),
                              rankOf(building.row()), upgradeOf(building.row(), building.level()).seconds});
}

/// Or land, where there is no place for them.
void wishBuildings(Player& me, std::vector<Wish>& wishes)
{
    const Ground ground = groundOf(me);
    const std::vector<Building> owned = me.buildings();
    bool needsLand = false;
    for (const BuildRow& row : tableOf<BuildRow>()) {
        const int64_t has = std::ranges::count(owned, &row, [](const Building& one) { return &one.row(); });
        if (row.cd != 1 || row.buildtype == "dec" || row.faction != me.faction() ||
            has >= row.highestCount(static_cast<int>(me.getMainCityBuildLevel())))
            continue;
        const auto place =
            ground.getCanBuildingTile({Ground::side / 2, Ground::side / 2, row.numTileX, row.numTileY});
        needsLand |= !place;
        if (!place)
            continue;
        const Value item = Value::map({{"id", row.number}, {"tileX", place->x}, {"tileY", place->y}});
        wishes.push_back({ACT_SAVEMAP_CODE, Value::map({{"buildItems", Value::list({item})}}), rankOf(row)});
    }
    for (int plot = 1; needsLand && plot <= plotCount; ++plot)
        if (checkLandCanExpand(plot, clearedPlots(me)))
            wishes.push_back(
                {ACT_EXPAND_NOW_CODE, Value::map({{"landId", plot}}), 1, expansionOf(plot)->seconds});
}

/// Collects, and keeps his workers busy.
class Ruler
{
public:
    Ruler()
    {
        const Profile profile = sampleProfile("new", "human").value();
        game_.run("", [&](Call& call) { call.addPlayer(makePlayer(uid_, profile, call.now())); });
        key_ = game_.logIn(uid_);
    }

    void wait(int64_t seconds) { clock_.advance(static_cast<double>(seconds)); }

    /// Answers whether he began anything.
    bool visit()
    {
        bool began = false;
        for (int minute = 0; minute < visitMinutes; ++minute, wait(60))
            while (hasIdleWorker() && beginSomething())
                began = true;
        collect();
        return began;
    }

    int64_t mainLevel()
    {
        int64_t level = 0;
        look([&](Player& me) { level = me.getMainCityBuildLevel(); });
        return level;
    }

private:
    void look(const std::function<void(Player&)>& at)
    {
        game_.run(uid_, [&](Call& call) { at(call.me()); });
    }
    bool send(int command, const Value& data)
    {
        return !game_.carryOut({.uid = uid_, .authKey = key_, .code = command, .data = data})
                    .result.has("errorCode");
    }
    bool hasIdleWorker()
    {
        bool isIdle = false;
        look([&](Player& me) {
            isIdle = std::ssize(me["worker_line"].items()) < me["worker_line_num"].toInt();
        });
        return isIdle;
    }
    void collect()
    {
        std::map<std::string, std::string> sources; // one tap serves all of a kind
        look([&](Player& me) {
            for (const Building& building : me.buildings("collect"))
                sources[building.row().job] = building.id().text();
        });
        for (const auto& [resource, id] : sources)
            send(ACT_DELIVERY_NEW_CODE, Value::map({{"bid", id}}));
    }
    bool beginSomething()
    {
        collect();
        std::vector<Wish> wishes;
        look([&](Player& me) {
            wishUpgrades(me, wishes);
            wishBuildings(me, wishes);
        });
        std::ranges::stable_sort(wishes, {},
                                 [](const Wish& wish) { return std::pair(wish.rank, wish.seconds); });
        return std::ranges::any_of(wishes,
                                   [this](const Wish& wish) { return send(wish.command, wish.data); });
    }

    Clock clock_{1'700'000'000};
    Game game_{clock_, ""};
    std::string uid_ = "100001", key_;
};

} // namespace

double progressDays()
{
    Ruler ruler;
    int64_t reached = 1;
    for (int today = 1, lastBusy = 1;; ++today) {
        int64_t second = 0;
        for (const int visitHour : visitHours) {
            ruler.wait(visitHour * hour - second);
            second = visitHour * hour + visitMinutes * 60;
            if (ruler.visit())
                lastBusy = today;
            for (; reached < ruler.mainLevel(); ++reached)
                std::fputs(concat("main city ", reached + 1, " on day ", today, "\n").c_str(), stderr);
        }
        if (reached == BuildRow::highestMain)
            return today;
        ensure(today - lastBusy < daysOfDeadEnd,
               concat("a dead end at main city ", reached, " since day ", lastBusy));
        ruler.wait(day - second);
    }
}

} // namespace qv
