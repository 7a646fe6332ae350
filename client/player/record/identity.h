#pragma once

#include "client/player/record/part.h"

#include <string>

namespace qv::record
{

/// Who the player is.
class Identity : public Part<Identity>
{
public:
    const std::string& getUid() const { return uid_; }
    void setUid(const Value& uid) { uid_ = uid.toText(); }
    /// Whether this is the logged-in player.
    bool isMine() const;

    /// A player without one gets a name from the texts.
    std::string getName() const;
    void setUserName(std::string name);

    int getNationId() const { return nation_id; }
    /// "human", "elf" or "orc".
    std::string faction() const;

    const std::string& getPortrait() const { return portrait_; }
    std::string getPlayerHeadUrl() const { return portrait_ + ".png"; }
    /// Takes nothing but the name of a picture.
    void setPortrait(const Value& portrait);

    /// Of the player's settings, such as "music_value".
    static int64_t getSetting(std::string_view key);
    static void setSetting(const Value& settings);

    /// Seconds played today; the server's count, carried on by its clock.
    int64_t getOnLineTime() const { return onLineTime_; }
    void setOnLineTime(int64_t seconds) { onLineTime_ = seconds; }
    void onUpdateOnLineTime();
    /// 0 up to three hours, 1 up to five, 2 beyond.
    int getOnLineState() const { return getTickOnLineState(onLineTime_); }
    static int getTickOnLineState(int64_t seconds);

    int nation_id = 0;       // index into FACTIONS
    bool is_name = false;    // he has chosen his name
    bool today_sign = false; // his city has been shown
    Value server_maintain;   // {state, end_time}; whoever shows it empties it

private:
    std::string uid_;
    std::string name_;
    std::string portrait_;
    int64_t onLineTime_ = 0;
};

} // namespace qv::record
