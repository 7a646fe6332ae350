#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/start/app.h"
#include "client/tables/player_facts.h"

#include <vector>

namespace qv
{

/// A building of the player's city as it is at this moment. Its type and job stand in the table "build".
struct BuildingFacts {
    MapId mapId;
    int64_t level = 1;   // while it is being built or upgraded, the level that it will have
    bool isBusy = false; // being built or upgraded
    bool isLevelLimit = false;
};

/// What the runtime, the kit and the tables ask of a player. His record derives from this and lies in the
/// registry of the application under his id. As they stand, these are the answers of nobody: he has nothing,
/// and nothing has a price.
class PlayerRecord : public AppObject, public PlayerFacts
{
public:
    /// An index into FACTIONS.
    virtual int getNationId() const { return 0; }
    std::string faction() const override;
    int64_t HERO_MAX_LEVEL() const override;

    // --- what he has; coins and wood are getItemNum("coin") and getItemNum("wood") ---------------------
    int64_t getCredits() const { return getItemNum("credits"); } // diamonds
    /// What his storages hold, of coins and of wood.
    virtual int64_t getGoldLimit() const { return 0; }
    virtual int64_t getWoodLimit() const { return 0; }
    virtual int64_t getTrophyNum() const { return 0; }
    /// The server time at which his VIP grade ends.
    virtual int64_t getVipTime() const { return 0; }
    /// The keys that his defence brings: there is no room for more; more are on their way.
    virtual bool isBoxKeyMax() const { return false; }
    virtual bool isBoxKeyProduction() const { return false; }

    // --- his city ---------------------------------------------------------------------------------------
    /// With the plots of land and the chests on its map.
    virtual std::vector<BuildingFacts> buildingFacts() const { return {}; }
    /// Whether he may build one more of them, and full storages would pay for it.
    virtual bool isSuggestBuild(int64_t /*buildingId*/) const { return false; }

    // --- prices in diamonds; 0 when there is nothing to pay for ---------------------------------------
    /// Of finishing the work on a building at once; without one, the work that ends first.
    virtual int64_t getCleanOneWorkerCost(const MapId& /*building*/) const { return 0; }
    /// Of buying himself free.
    virtual int64_t getRedeem() const { return 0; }

    /// The tab on which the chat opens: 1 world, 2 guild.
    virtual void setChatindex(int /*tab*/) {}
};

/// The record under UID(), or nobody's. Ask anew each time: a login replaces it.
PlayerRecord& ownPlayer();

} // namespace qv
