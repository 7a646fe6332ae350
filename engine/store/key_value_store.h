#pragma once

#include "base/result.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// The device's key-value storage. What a set...() returned from is kept, also when the process is killed.
/// A write that fails (a full disk) is logged as an error, and holds until the end of the run. As long as it
/// lives the file is its own: two that write whole records would undo each other's. Of a damaged entry
/// nothing is answered.
class KeyValueStore
{
public:
    /// An empty path keeps everything in memory.
    explicit KeyValueStore(const std::string& file);
    ~KeyValueStore();

    enum class Fault {
        none,
        damaged,     // what could not be read of the file is lost; it lies beside, as ".broken"
        notWritable, // nothing of this run will be kept
        inUse,       // likewise, since another process has the file
    };
    Fault fault() const;

    std::string text(std::string_view key, std::string_view otherwise = {}) const;
    void setText(std::string_view key, std::string_view value);
    /// All or none, also when the process is killed. What fails here does not hold for the run either.
    Result<void> setTexts(const std::map<std::string, std::string>& entries);
    bool flag(std::string_view key, bool otherwise = false) const;
    void setFlag(std::string_view key, bool value);
    /// Also for a damaged entry.
    bool has(std::string_view key) const;
    std::vector<std::string> keys() const;
    void erase(std::string_view key);

private:
    struct State;
    std::unique_ptr<State> state_;
};

KeyValueStore& theStore();

} // namespace qv
