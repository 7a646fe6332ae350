/*
 * Keeps the readers that features add, in the order of adding, and the features' facts in the
 * session, where callers share them.
 */
#include "client/player/record_readers.h"

#include "client/runtime/session/session.h"

namespace qv
{

namespace
{
struct Readers {
    std::vector<RecordReader> all;
};
} // namespace

void addRecordReader(RecordReader reader) { session().get<Readers>().all.push_back(std::move(reader)); }

const std::vector<RecordReader>& recordReaders() { return session().get<Readers>().all; }

FeatureFacts& featureFacts() { return session().get<FeatureFacts>(); }

} // namespace qv
