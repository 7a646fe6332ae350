#pragma once

#include "client/player/record/part.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace qv::record
{

/// Friends, enemies, and the player's side of his guild. An id may be a number or its text.
class Social : public Part<Social>
{
public:
    const std::vector<std::string>& getFriends() const { return friends_; }
    bool isMyFriend(const Value& uid) const;
    void setFriend(const Value& uids);
    void addToFriend(const Value& uid);
    void deleteFriend(const Value& uid) { std::erase(friends_, uid.toText()); }
    /// The rows that the bar of friends keeps between its openings.
    const Value& getTemporaryFriend() const { return temporaryFriends_; }
    void setTemporaryFriend(const Value& rows) { temporaryFriends_ = rows; }

    bool isEnemy(const Value& uid) const { return enemy_.contains(uid.toText()); }
    void setEnemy(const Value& byUid);
    void deleteEnemy(const Value& uid) { enemy_.erase(uid.toText()); }
    bool isInBlacklist(const Value& uid) const { return blacklist_.contains(uid.toText()); }
    void setBlacklist(const Value& byUid);
    /// Those whose lines the world's chat hides, until the next login.
    const std::set<std::string>& getShield() const { return shield_; }
    void addShield(const Value& uid);
    void removeShield(const Value& uid) { shield_.erase(uid.toText()); }

    /// The chests of friends that he has opened today, and may.
    struct FriendBoxes {
        int64_t cur_num = 0;
        int64_t max_num = 0;

        int64_t left() const { return max_num > cur_num ? max_num - cur_num : 0; }
    };
    void setFriendBoxData(const Value& counts);
    FriendBoxes friendBoxData;
    bool is_friend_box = false; // he may open one
    bool friendGiftBox = true;  // false while one waits in this city

    // --- his guild -----------------------------------------------------------------------------------------
    bool isInSociaty() const { return mySociatyID_ != 0; }
    int64_t getMySociatyId() const { return mySociatyID_; }
    void setMySociatyId(int64_t sid) { mySociatyID_ = sid; }
    /// He has joined that guild, or with 0 left his.
    void setSociaty(int64_t sid);

    /// The guild as the server last sent it, and what stands there; empty without one.
    const Value& getSociatyInfo() const { return sociaty_info_; }
    void setSociatyInfo(const Value& guild);
    std::string getSociatyId() const { return sociaty_info_["sid"].toText(); }
    std::string getSociatyName() const;
    std::string getCountryFlag() const;
    /// His `job`, from 1 to 4.
    std::optional<int64_t> getSociatyPosition() const;

    /// By uid: 0 away, 1 and 2 in the game.
    const std::map<std::string, int64_t>& getCountryMemberState() const { return memberState_; }
    void setCountryMemberState(const Value& byUid);
    /// Of one member, as pushed.
    void setCountryMemberState(const Value& uid, int64_t state);
    struct Members {
        int64_t online = 0;
        int64_t all = 0;
    };
    Members getSociatMemberNums() const;

    /// What a technology of the logged-in player's guild adds; 0 without a guild.
    double technologyEffect(std::string_view technologyId) const;

    /// From when he may ask for soldiers again.
    int64_t getCountryApplyTime() const { return countryApplyTime_; }
    void setCountryApplyTime(int64_t time) { countryApplyTime_ = time; }
    const Value& getDonateData() const { return donateData; }

    Value donateData;
    int64_t sociaty_help_num = 0;
    int64_t max_sociaty_help_num = 0;

private:
    std::vector<std::string> friends_;
    Value temporaryFriends_;
    std::map<std::string, Value> enemy_;
    std::map<std::string, Value> blacklist_;
    std::set<std::string> shield_;
    int64_t mySociatyID_ = 0;
    Value sociaty_info_;
    std::map<std::string, int64_t> memberState_;
    int64_t countryApplyTime_ = 0;
};

} // namespace qv::record
