#pragma once

#include "base/value.h"

#include <functional>

namespace qv
{

/// How a feature's model gets its fields of what the server says about the logged-in player; it never hears of
/// a visited one. Each function is called when the record has taken its own share, before any listener.
struct RecordReader {
    std::function<void(const Value& record)> loaded;
    std::function<void(const Value& updateData)> updated;
    std::function<void(const Value& baseData)> baseUpdated;
    /// The player has left his guild or was removed from it.
    std::function<void()> leftGuild;
};

/// When the feature starts; it holds for the session.
void addRecordReader(RecordReader reader);

/// For the record.
const std::vector<RecordReader>& recordReaders();

} // namespace qv
