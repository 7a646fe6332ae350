#pragma once

#include "client/player/buff_model.h"
#include "client/player/record/part.h"

#include <optional>
#include <vector>

namespace qv::record
{

/// What lies on the player, and on the owner of his city.
class Buffs : public Part<Buffs>
{
public:
    const BuffMap& getBuffs() const { return buffs_; }
    /// The cards that raise his experience.
    std::vector<BuffModel> getExpBuffs() const;

    /// All of them, from a list of [status, level, end].
    void initBuff(const Value& list);
    /// One that is there gains these levels.
    void addBuff(int64_t id, std::optional<int64_t> level = {}, int64_t endTime = 0);
    /// Takes one level off.
    void removeBuff(int64_t id);
    /// Level 0 removes it.
    void updateBuff(int64_t id, std::optional<int64_t> level, std::optional<int64_t> endTime = {});
    /// Brings the marks of an owner and of a slave in line with his cages and his owner.
    void checkBuff();

    void addOwnerBuff(int64_t id, int64_t level, int64_t endTime);
    BuffMap owner_buff;

    void addBuffArr(const Value& entry) { buffArr_.push_back(entry); }
    const Value::Items& getBuffArr() const { return buffArr_; }

private:
    void drop(int64_t id);

    BuffMap buffs_;
    Value::Items buffArr_;
};

} // namespace qv::record
