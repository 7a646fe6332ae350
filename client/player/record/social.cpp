/*
 * Holds the player's friends, enemies and hidden chatters, and his side of the guild. Uids are
 * turned into text before they are stored or compared, so a number and its text mean the same
 * player. Membership rests on mySociatyID_, while name, flag and position are read from
 * sociaty_info_; setSociaty writes the guild's id to both.
 */
#include "client/player/record/social.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/player/record_readers.h"
#include "client/runtime/events/game_event_names.h"

#include <algorithm>

namespace qv::record
{

bool Social::isMyFriend(const Value& uid) const { return std::ranges::count(friends_, uid.toText()) > 0; }

void Social::setFriend(const Value& uids)
{
    friends_.clear();
    for (const auto& [key, uid] : entriesOf(uids))
        addToFriend(uid);
}

void Social::addToFriend(const Value& uid)
{
    // The delta of the answer that accepts him may have brought him already.
    if (!readText(uid).empty() && !isMyFriend(uid))
        friends_.push_back(uid.toText());
}

void Social::setEnemy(const Value& byUid) { enemy_ = readByKey(byUid); }

void Social::setBlacklist(const Value& byUid) { blacklist_ = readByKey(byUid); }

void Social::addShield(const Value& uid)
{
    if (!uid.isNone())
        shield_.insert(uid.toText());
}

void Social::setFriendBoxData(const Value& counts)
{
    friendBoxData = {checkint(counts["cur_num"]), checkint(counts["max_num"])};
}

void Social::setSociaty(int64_t sid)
{
    // Set before anyone is told, so that readers and listeners called below already get the new
    // answer from isInSociaty.
    mySociatyID_ = sid;
    if (sid == 0) {
        if (user().isMine())
            tellReaders(&RecordReader::leftGuild);
        // Cleared before the id is written below, so after leaving the record holds nothing but a
        // sid of 0.
        sociaty_info_ = {};
        user().setNewCountryChat(0);
        announce(GameEvent::EVENT_COUNTRY_CHAT_CHANGE);
    }
    // On joining, only the id is written here; the other fields come with setSociatyInfo.
    sociaty_info_.set("sid", sid);
    announce(GameEvent::EVENT_COUNTRY_STATE_CHANGE);
}

void Social::setSociatyInfo(const Value& guild)
{
    sociaty_info_ = readMap(guild);
    // Guild data without member states leaves the known ones in place.
    if (guild.has("sociatyMemberState"))
        setCountryMemberState(guild["sociatyMemberState"]);
}

std::string Social::getSociatyName() const
{
    const std::string sid = getSociatyId();
    // A sid of 0, as setSociaty leaves it, counts as no guild, just like an empty one.
    return sid.empty() || sid == "0" ? "" : readText(sociaty_info_["sName"]);
}

std::string Social::getCountryFlag() const { return readName(sociaty_info_["sFlag"]); }

std::optional<int64_t> Social::getSociatyPosition() const
{
    // Looks for his own uid among the members. If he is not listed the result has no value, which
    // differs from a job of 0.
    for (const auto& [key, member] : entriesOf(sociaty_info_["memberList"]))
        if (readText(member["uid"]) == user().getUid())
            return checkint(member["job"]);
    return {};
}

void Social::setCountryMemberState(const Value& byUid) { memberState_ = readCountsByUid(byUid); }

void Social::setCountryMemberState(const Value& uid, int64_t state)
{
    // A uid not yet known is added, and so raises the total in getSociatMemberNums.
    memberState_[uid.toText()] = state;
    announce(GameEvent::EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE);
}

double Social::technologyEffect(std::string_view technologyId) const
{
    // Outside a guild the feature facts are not asked at all.
    return isInSociaty() ? featureFacts().technologyEffect(technologyId) : 0;
}

Social::Members Social::getSociatMemberNums() const
{
    const auto isOnline = [](const auto& member) { return member.second == 1 || member.second == 2; };
    // States of 0, 1, 2 and 1 give 3 online of 4.
    return {std::ranges::count_if(memberState_, isOnline), std::ssize(memberState_)};
}

} // namespace qv::record
