#pragma once

#include "client/player/record/gaining.h"
#include "client/player/record/part.h"

namespace qv::record
{

/// The keys of chests, and those that the defence produces.
class Keys : public Part<Keys>
{
public:
    /// Of the slaves' chest.
    int64_t getBoxKey() const { return box_key.count; }
    void setBoxKey(int64_t keys);
    void addBoxKey(int64_t keys) { setBoxKey(box_key.count + keys); }
    int64_t getGoldBoxKey() const { return box_key_gold.count; }
    void setGoldBoxKey(int64_t keys);
    int64_t getPurpleBoxKey() const { return box_key_purple.count; }
    void setPurpleBoxKey(int64_t keys);
    /// Of the defence's star chest.
    int64_t getDefBoxKey() const { return def_box_key_; }
    void setDefBoxKey(int64_t keys);
    /// By the item id of a chest.
    int64_t getKeyNumsByBoxID(int64_t chest) const;

    /// What their latest change brought.
    int64_t getBoxKeyDifference() const { return box_key.difference(); }
    int64_t getGoldBoxKeyDifference() const { return box_key_gold.difference(); }
    int64_t getPurpleBoxKeyDifference() const { return box_key_purple.difference(); }

    void setDefendProduce(const Value& production, bool silent = false);
    /// Those that wait to be collected.
    int64_t getBoxKeyAvailable() const;
    bool isBoxKeyMax() const { return getBoxKeyAvailable() >= production_.produce_limit_num; }
    bool isBoxKeyProduction() const { return production_.start_time > 0; }

    Gaining box_key, box_key_gold, box_key_purple;

private:
    int64_t def_box_key_ = 0;
    struct {
        int64_t box_key_num = 0; // from before start_time
        int64_t start_time = 0;  // 0 while the defence produces none
        int64_t produce_limit_num = 0;
    } production_;
};

} // namespace qv::record
