#pragma once

#include "client/channel/http.h"
#include "client/rules/map_id.h"
#include "client/rules/training.h"

#include <optional>

namespace qv
{

/// One change of a queue. Entries count from its tail, since soldiers leave it at the head meanwhile.
struct QueueEdit {
    enum Kind { Add, Remove, Move };

    Kind kind = Add;
    int64_t soldierId = 0;
    size_t entry = 0; // that loses one soldier, or moves
    size_t to = 0;    // where it moves
};

/// Equal neighbours are merged. An entry that no longer holds that soldier is left alone.
Batches edited(Batches queue, const QueueEdit& edit);

/// What the player pays for one.
int64_t woodForSoldier(int64_t soldierId);

/// Edits the queues of CreateSoldierModel and tells the server, one command at a time. Edits that the server
/// has not heard of are made again on each copy that it sends. It outlives the window.
class QueueEditor : public Lifetime
{
public:
    /// Shows at once; the server hears of it after post().
    void edit(const MapId& barracks, const QueueEdit& edit);
    /// The first soldier of this barracks waits until post().
    void hold(const MapId& barracks);
    /// Now, or when the command that is out has ended. Without edits it sends nothing.
    void post();
    /// For diamonds, after the edits so far.
    void finishNow(const MapId& barracks);
    /// Asks for the server's queues.
    void refresh();
    /// The model has just taken this "soldiers_product".
    void copyArrived(const Value& copy);

    /// What the player will have when the server knows of all edits.
    int64_t wood() const;

private:
    struct Unsent {
        MapId barracks;
        QueueEdit edit;
        int64_t wood = 0; // that it costs
    };
    struct Posted {
        MapId barracks;
        Training training;
        int64_t at = 0;
        int64_t cost = 0, woodLeft = 0;
        Value entryBefore; // of the server's copy
    };

    void sendNext();
    void sendQueue(MapId barracks);
    void ended(Http::End end);
    void replay();
    /// Answers whether anybody finished while it travelled.
    bool takeBackRepeats(const Posted& posted);

    std::vector<Unsent> unsent_;
    std::optional<Posted> posted_;
    MapId held_, toFinish_;
    Value copy_; // the server's latest
    bool isCopyNew_ = false;
    bool isDue_ = false; // post() has been called
    bool isOut_ = false;
};

/// Of the session.
QueueEditor& queueEditor();

} // namespace qv
