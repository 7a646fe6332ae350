#pragma once

#include "base/value.h"
#include "client/rules/speed_up.h"

#include <functional>
#include <vector>

namespace qv
{

/// So many soldiers of one kind; for the server [id, count].
struct Batch {
    int64_t soldierId = 0;
    int64_t count = 0;

    bool operator==(const Batch&) const = default;
};
using Batches = std::vector<Batch>;

/// Leaves out what is empty or broken.
Batches batchesOf(const Value& list);
Value valueOf(const Batches& batches);

/// The seconds that one soldier of a kind takes, at the level that the player has raised him to.
using UnitTime = std::function<int64_t(int64_t soldierId)>;

/// The seconds of training that a barracks does between two moments.
/// `bonus`: the effect of the guild's technology, 0.05 for a twentieth more.
double trainingBetween(int64_t from, int64_t to, const SpeedUp& speedUp, double bonus);

/// The queue of a barracks. Soldiers are trained one after the other, without a pause.
struct Training {
    Batches queue;
    double headLeft = 0; // seconds of training that the first soldier still needs

    /// From and to an entry of the record's "soldiers_product". That tells when the first soldier began, as
    /// if the barracks had kept its present speed since then.
    static Training of(const Value& entry, int64_t now, const UnitTime& unitTime);
    Value entry(int64_t now, const SpeedUp& speedUp, const UnitTime& unitTime) const;

    /// At the end; in an empty queue the first of them begins.
    void add(const Batch& soldiers, const UnitTime& unitTime);
    /// Takes the first soldier out; the next one begins.
    void dropHead(const UnitTime& unitTime);
    /// Does so many seconds of training, and answers who is finished by them.
    Batches train(double seconds, const UnitTime& unitTime);
    double secondsLeftOfAll(const UnitTime& unitTime) const;
};

} // namespace qv
