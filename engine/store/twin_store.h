#pragma once

#include "engine/store/key_value_store.h"

#include <cstdint>
#include <optional>

namespace qv
{

/// Keeps each entry in two files, FILE and FILE.copy. What is damaged or missing in one of them when they are
/// opened comes back from the other. No entry is empty, and none is ever erased.
class TwinStore
{
public:
    using Fault = KeyValueStore::Fault;

    /// An empty path keeps everything in memory.
    explicit TwinStore(const std::string& file);

    /// Of the first file.
    Fault fault() const { return store_.fault(); }
    /// Empty when there is none, and when it is damaged in both files.
    std::string text(std::string_view key) const { return store_.text(key); }
    /// Also for a damaged entry.
    bool has(std::string_view key) const { return store_.has(key) || (copy_ && copy_->has(key)); }
    /// All or none, also when the process is killed.
    Result<void> setTexts(std::map<std::string, std::string> entries);

private:
    void mend();

    KeyValueStore store_;
    std::optional<KeyValueStore> copy_;
    int64_t saves_ = 0;
};

} // namespace qv
