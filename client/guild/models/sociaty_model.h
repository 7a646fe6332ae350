#pragma once

#include "client/runtime/events/event_emitter.h"

#include <map>

namespace qv
{

/// The server's older view of the player's guild, "mySociaty", with the times of a war between guilds.
/// The guild's screens read CountryNewNeedModel instead.
class SociatyModel : public Lifetime, public EventEmitter
{
public:
    static constexpr std::string_view EVENT_MAX_PERSON = "event_max_person";

    SociatyModel();

    /// An empty record, or none, dissolves the guild.
    void initData(const Value& record);
    /// All that the server has told, by its names.
    const Value& state() const { return guild_.fields; }

    bool checkSameSociaty(const Value& uid) const;
    bool isChairman() const { return guild_.job == 1; }
    int64_t job() const { return guild_.job; }
    int64_t weekFeats() const { return guild_.weekFeats; }
    /// Nothing keeps the old number.
    void setSociatyFeats(const Value& feats);

    /// His soldiers in the guild halls of others: counts by owner, building and soldier.
    void setMySociatyArmy(const Value& army) { guild_.army = army; }
    /// Counts by soldier.
    std::map<int64_t, int64_t> getMySociatyArmy() const;

    /// His flags for the war; one grows back in an hour.
    struct Flags {
        int64_t count = 0;
        int64_t most = 0;
        int64_t recoveryLeft = 0; // seconds
    };
    const Flags& flags() const { return guild_.flags; }

    struct War {
        bool isInWarTimes = false; // announced or running
        bool hasBegun = false;
        std::string timeLeft; // until it begins or ends, "12:30"
        std::string timeSince;
        bool isDepressed = false; // the guild rests from the last one
        int64_t depressionLeft = 0;
    };
    const War& war() const { return guild_.war; }

private:
    struct Guild {
        Value fields;
        Value army;
        int64_t job = 1;
        int64_t weekFeats = 0;
        Flags flags;
        War war;
    };

    void keepFields(const Value& record);
    void takePlayerInfo(const Value& info);
    void takeOwnRow(const Value& members);
    void tick();
    void tickWarWindow();
    void onEndWarHandle();

    Guild guild_;
};

/// Of the session.
SociatyModel& sociatyModel();

} // namespace qv
