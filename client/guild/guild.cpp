/*
 * Connects the guild's models to the rest of the client. startGuild() registers the windows, the
 * readers for the player's record, the technology effects and two push handlers. Records are
 * written straight into guild() and sociatyModel(), whereas pushes cause a fetch.
 */
#include "client/guild/guild.h"

#include "client/channel/socket_model.h"
#include "client/guild/country_check_other_country_view.h"
#include "client/guild/country_main_new_view.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/rpc_guild.h"
#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/runtime/events/game_event.h"

namespace qv
{
namespace
{

void readDonations(const Value& fields)
{
    // A missing field leaves the old value. The event belongs to donate_time, and by then a
    // donate_num of the same record is already stored.
    if (fields.has("donate_num"))
        guild().setDonateNum(fields["donate_num"].toInt());
    if (fields.has("donate_time")) {
        guild().setDonateTime(fields["donate_time"].toInt());
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_REFRESH_DONATE_NUM);
    }
}

// Takes a partial record: the numbers are tested with has(), as reading an absent one would
// overwrite the stored value.
void readUpdate(const Value& fields)
{
    readDonations(fields); // only a refresh has them here
    guild().setTotalGiftData(fields["sociaty_gift"]);
    if (fields.has("sociaty_gift_trophy_num"))
        guild().setDailyTrophy(fields["sociaty_gift_trophy_num"].toInt());
    if (fields.has("sociaty_gift_open_num"))
        guild().setSociatyGiftOpenNum(fields["sociaty_gift_open_num"].toInt());
    if (fields.has("con_login_num"))
        guild().setLoginDayNum(fields["con_login_num"].toInt());
}

// Takes the whole record, so unlike readUpdate() it sets its numbers without asking whether they
// are there.
void readRecord(const Value& record)
{
    const Value& info = record["sociaty_info"];
    guild().setDailyTrophy(record["sociaty_gift_trophy_num"].toInt());
    guild().setSociatyGiftOpenNum(record["sociaty_gift_open_num"].toInt());
    guild().setLoginDayNum(record["con_login_num"].toInt());
    guild().setTotalGiftData(info["sociaty_gift"]);
    guild().setjoinSociatyTime(info["join_sociaty_time"].toInt());
    guild().setSociatyHelpData(record["sociaty_help"]["data"]);
    guild().setTechnologyData(info["technology"]);
    readDonations(record);

    // Without a map here the model keeps its members; feats and army are set in either case.
    if (record["mySociaty"].isMap())
        sociatyModel().initData(record["mySociaty"]);
    sociatyModel().setSociatyFeats(record["sociaty_feats"]);
    sociatyModel().setMySociatyArmy(record["mySociatyArmy"]);
}

void leftGuild()
{
    guild().forgetGuild();
    ownPlayer().setNewCountryApply(0);
    sociatyModel().initData({});
}

void membersChanged(const Value& playerId)
{
    // The event goes out from the callback of the fetch, not from the push, so that listeners do
    // not read the members too early.
    RpcCode::rpcGetSociatyInfo(withSession([playerId] {
        GameEvent::dispatchEvent(GameEvent::EVENT_COUNTRY_MEMBER_CHANGE,
                                 Value::map({{"playerId", playerId}}));
    }));
}

/// Hears that something in the guild has changed, and fetches it.
class GuildNotices
{
public:
    void operator()(const Value& notice)
    {
        // Other kinds skip the counter and are fetched at once. For kind 7, notices 1 to 10 raise
        // skipped_ from 0 to 10, and the 11th is fetched.
        const bool isFrequent = notice[0] == frequentKind;
        if (isFrequent && skipped_++ < skipsBetweenFetches)
            return;
        // Starting again from 1, not 0, counts the fetched notice itself: nine are skipped next,
        // so the fetches fall on 11, 21 and 31.
        if (isFrequent)
            skipped_ = 1;
        RpcCode::socketReturn(notice);
    }

private:
    static constexpr int frequentKind = 7;
    static constexpr int skipsBetweenFetches = 10;
    int skipped_ = 0;
};

} // namespace

void startGuild()
{
    screens().guild = [](const GuildParams& params) { return create<CountryMainNewView>(params); };
    screens().guildCard = [](const Value& info) { return create<CountryCheckOtherCountryView>(info); };
    addRecordReader(
        {.loaded = readRecord, .updated = readUpdate, .baseUpdated = readDonations, .leftGuild = leftGuild});
    // A technology at level 0 gives no effect, whatever its entry says.
    featureFacts().technologyEffect = [](std::string_view id) {
        const auto technology = guild().getTechnologyIdLevel(id);
        return technology.level > 0 ? technology.effect : 0;
    };
    socketModel().registerDataCallback(PushId::guildMembers, withSession(membersChanged));
    socketModel().registerDataCallback(PushId::guildNotice, withSession(GuildNotices()));
}

} // namespace qv
