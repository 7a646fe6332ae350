#pragma once

#include "base/value.h"

#include <functional>

namespace qv
{

/// How a feature's model gets its fields of what the server says about the logged-in player; it never hears
/// of a visited one. Each function is called when the record has taken its own share, before any listener.
struct RecordReader {
    std::function<void(const Value& record)> loaded;
    std::function<void(const Value& updateData)> updated;
    std::function<void(const Value& baseData)> baseUpdated;
    /// The player has left his guild or was removed from it.
    std::function<void()> leftGuild;
};

/// When the feature starts; it holds for the session.
void addRecordReader(RecordReader reader);

/// For the record: tellReaders(&RecordReader::updated, delta).
const std::vector<RecordReader>& recordReaders();
template <class Hook, class... Message>
void tellReaders(Hook RecordReader::*hook, const Message&... message)
{
    for (const RecordReader& reader : recordReaders())
        if (reader.*hook)
            (reader.*hook)(message...);
}

/// What the record and the tables ask of features; each puts its own answer here when it starts.
struct FeatureFacts {
    /// What a technology of the player's guild adds. Asked only while he is in one.
    std::function<double(std::string_view technologyId)> technologyEffect = [](auto) { return 0.0; };
    /// The picture of the open activity shop's voucher; empty while none is open.
    std::function<std::string()> voucherUrl = [] { return std::string(); };
    /// How many of them the player has; the event "voucher" tells of a change.
    std::function<int64_t()> voucherNum = [] { return 0; };
};
FeatureFacts& featureFacts();

} // namespace qv
