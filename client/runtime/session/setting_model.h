#pragma once

#include "base/value.h"

#include <string>
#include <string_view>

namespace qv
{

/// The player's settings: "music_value", "sound_value", "battle_hurt_value" and "battle_level_value", each
/// from 0 (off) to 100. The device keeps all four; the server keeps the first two, and a map of flags.
class SettingModel
{
public:
    /// Of the current session.
    static SettingModel& getInstance();
    SettingModel();

    /// 0 for one that is absent or no number.
    int64_t getSettingData(std::string_view key) const { return checkint(data_[key]); }
    /// Also on the device. The caller tells the server (RpcCode::changeSet).
    void setSettingData(std::string_view key, const Value& value);
    /// The `setting` of the player's record, which goes before what the device kept.
    void setSettingDatas(const Value& record);
    static void setUserDefault(std::string_view key, const Value& value);

    /// Whether battles show numbers for damage, and the levels of units.
    bool isBattleHurt() const { return getSettingData("battle_hurt_value") > 0; }
    bool isBattleLevel() const { return getSettingData("battle_level_value") > 0; }

    /// The flags that the server keeps for the player.
    const Value& getCommonData() const { return giftPrompt_; }
    /// Lays `entries` over them and sends all to the server.
    void addCommonData(const Value& entries);

    /// The address of the privacy page.
    static std::string getLinkUrl();
    /// How to reach the customer service, in two lines.
    static std::string getService();

private:
    void take(std::string_view key, const Value& value);

    Value data_;
    Value giftPrompt_ = Value::map();
};

} // namespace qv
