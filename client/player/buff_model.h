#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace qv
{

inline constexpr int64_t slaveOwnerBuff = 62001; // its level is the number of his slaves
inline constexpr int64_t enslavedBuff = 62002;

/// A status that lies on a player. It never ends by itself: holders ask isOver().
struct BuffModel {
    int64_t id = 0; // in the table "status"
    int64_t level = 0;
    int64_t time = 0; // its end; 0 without one

    int64_t getLevel() const { return level; }
    bool isOver() const;
    bool isRongYao() const { return id == slaveOwnerBuff; }
    /// Of its status at level 1.
    int64_t getValue() const;
    std::string name() const;
    std::string desc() const;
};

using BuffMap = std::map<int64_t, BuffModel>;

} // namespace qv
