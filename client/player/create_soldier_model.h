#pragma once

#include "client/rules/map_id.h"
#include "client/rules/training.h"
#include "engine/scene/timer.h"

#include <map>

namespace qv
{

/// The queues of the logged-in player's barracks, kept moving by the server's clock between the copies that
/// the server sends. Trained soldiers reach the army by the server's word alone.
/// An empty map id means the barracks that is selected; one without a queue is ignored.
class CreateSoldierModel
{
public:
    struct Queue : Training {
        bool isFirst = false;  // held, while the player still presses for its first soldiers
        bool isSpeed = false;  // its window has sped it up
        int64_t countedAt = 0; // the server time up to which it has trained
    };

    /// Takes a copy of the server, "soldiers_product", in place of all that was there.
    void restore(const Value& copy);
    /// Its three steps: forget all, make an empty queue for each barracks, fill them and start counting.
    void closeSchedule();
    void initBaseData();
    void setSolderProductList(const Value& copy);
    /// For a barracks that was just built.
    void addProduceSoldierList(const MapId& barracks);

    void setBid(MapId barracks) { bid_ = std::move(barracks); }
    const MapId& bid() const { return bid_; }

    const std::map<MapId, Queue>& getProduceSoldierList() const { return produceSoldierList_; }
    const Batches& getSoldierList(const MapId& barracks = {}) const;
    /// Of all barracks.
    Batches getSolderListqueue() const;
    /// It has somebody to train.
    bool getSolderListqueueByBid(const MapId& barracks) const { return !getSoldierList(barracks).empty(); }

    /// Seconds for one soldier, at the player's level of him.
    static int64_t getBuildTime(int64_t soldierId);
    /// The same for the first of a queue, and what is left of that.
    int64_t getFirstBuildTime(const MapId& barracks = {}) const;
    int64_t getFirstTimeLeft(const MapId& barracks = {}) const;
    int64_t getProduceSoldierListTotalTime(const MapId& barracks) const;

    void addSoldierNums(int64_t soldierId, const MapId& barracks = {}, int64_t count = 1);
    void retuceSoldierNumsFormTop(const MapId& barracks = {});
    /// Of the selected barracks. A first soldier of another kind than before begins anew.
    void setSoldierList(Batches list);
    void setIsFirstAdd(const MapId& barracks, bool isHeld);
    /// Its first soldier begins anew.
    void setProduceSoldierListTime(const MapId& barracks = {});
    void clearProduceSoldierListByBid(const MapId& barracks);
    void setProduceSoldierSpeedByBid(const MapId& barracks);

private:
    const Queue& queueOf(const MapId& barracks) const;
    Queue* find(const MapId& barracks);
    void timeCountHandle();
    /// Answers whether a soldier was finished.
    bool catchUp();

    std::map<MapId, Queue> produceSoldierList_;
    MapId bid_;
    int64_t toldAt_ = 0; // server time
    Timer timer_;
};

/// Of the session.
CreateSoldierModel& createSoldierModel();

} // namespace qv
