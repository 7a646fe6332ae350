#pragma once

#include "base/clock.h"
#include "base/value.h"
#include "engine/store/twin_store.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace qv::server
{

/// Documents by their keys: "record 100001", "account anna".
using Documents = std::map<std::string, Value, std::less<>>;

/// The time, and all that is kept between starts. Handlers reach it through their Call.
class World
{
public:
    World(const Clock& clock, const std::string& file);

    TwinStore::Fault storageFault() const { return store_.fault(); }

    /// The server's clock in whole seconds since 1970. It goes on as before when the device's is set back,
    /// and when that is put right, also between starts.
    int64_t time();
    /// How far it is ahead of the device's.
    double ahead() const { return ahead_; }
    void advance(double seconds);

    /// Nothing when there is none, and when it is lost.
    Value read(const std::string& key);
    /// It was saved once, and cannot be read. Nothing may be saved in its place.
    bool isLost(const std::string& key) const;
    /// Nothing for an unknown id. A resident is made by rule until a call has changed him.
    Value record(const std::string& uid);
    /// The fields by which others know him, and maybe more: for lists, since a resident is not made for it.
    Value glimpse(const std::string& uid);
    static std::string recordKey(std::string_view uid);

    /// All or none, also when the process is killed.
    Result<void> save(const Documents& changed);

private:
    TwinStore store_;
    const Clock& clock_;
    double ahead_ = 0; // of the device's clock
    double latest_ = 0;
    std::vector<double> setBack_; // how far that was set back each time, less what was put right
    Documents known_;
};

} // namespace qv::server
