#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

#include <optional>

namespace qv
{

/// The numbers are the `index` of REFRESH_COUNTRY_GIFT_DATA.
enum class GiftKind { common = 1, rare = 2 };

/// The player's own guild, as the server last told of it. Rows keep the server's field names.
class CountryNewNeedModel : public Lifetime
{
public:
    static constexpr int TOTAL_LOGIN_NUM = 10; // days of the gift bar
    static constexpr int DAY_TROPHY_NUM = 30;
    static constexpr int JOIN_COUNTRY_GET_GIFT_TIEM = 86400; // seconds until a new member gets common gifts

    static CountryNewNeedModel& getInstance();

    /// Also takes its members, gifts and the time of joining, and asks who gave the gifts.
    void setSociatyInfo(const Value& guild);
    const Value& getSociatyInfo() const { return guild_.info; }
    /// Takes over what an answer or a notice tells anew of it; `countryName` is its name.
    void changeSociatyInfo(const Value& changes);
    /// He is in it no more. His donations, login days and counts of the day stay.
    void forgetGuild();

    /// Also finds his job.
    void setSociatyMemberList(const Value& rows);
    const Value::Items& getSociatyMemberList() const { return guild_.members; }
    /// 1, the leader, to 4; nothing until the members are known.
    void setJob(int job) { guild_.job = job; }
    std::optional<int> getJob() const { return guild_.job; }
    void setjoinSociatyTime(int64_t time) { guild_.joinTime = time; }
    int64_t getjoinSociatyTime() const { return guild_.joinTime; }

    // --- technology ---------------------------------------------------------------------------------------
    struct Technology {
        int64_t level = 0;
        double effect = 0;
    };
    /// By id: {level, exp, tj}. One of them makes room for more members.
    void setTechnologyData(const Value& byId);
    const Value& getTechnologyData() const { return guild_.technology; }
    Technology getTechnologyIdLevel(std::string_view id) const;
    /// The donations that he has left, and from when the next one grows back; 0: none does.
    void setDonateNum(int64_t count) { donateNum_ = count; }
    int64_t getDonateNum() const { return donateNum_; }
    void setDonateTime(int64_t time) { donateTime_ = time; }
    int64_t getDonateTime() const { return donateTime_; }

    // --- help ---------------------------------------------------------------------------------------------
    void setSociatyHelpData(const Value& requests);
    const Value::Items& getSociatyHelpData() const { return guild_.help; }
    /// Those of others that still have room for his help.
    int getCanCountryHelpNum() const;

    // --- gifts --------------------------------------------------------------------------------------------
    struct GiftCount {
        int all = 0, common = 0, rare = 0;
    };
    /// Takes the parts that the server's bundle has.
    void setTotalGiftData(const Value& bundle);
    void setSociatyGiftData(const Value& gifts) { setGifts(GiftKind::common, gifts.items()); }
    void setSociatyGiftRareData(const Value& gifts) { setGifts(GiftKind::rare, gifts.items()); }
    /// Those that have not expired.
    Value::Items getSociatyGiftData() const { return validGifts(GiftKind::common); }
    Value::Items getSociatyGiftRareData() const { return validGifts(GiftKind::rare); }
    GiftCount getCanGetGiftNum() const;
    /// Drops a claimed one, and those of its kind that have expired.
    void refreshGiftData(GiftKind kind, const Value& guid);
    /// Asks the server for the names of givers who are no members.
    void setNoMemberListName(const Value::Items& gifts, GiftKind kind);
    /// By uid: {name}.
    const Value& getNoMemberGiftName() const { return guild_.common.givers; }
    const Value& getNoMemberGiftRareName() const { return guild_.rare.givers; }

    /// Seconds for which a gift can be claimed.
    void setSociatyGiftCd(int64_t seconds) { giftCd_ = seconds; }
    int64_t getSociatyGiftCd() const { return giftCd_; }
    /// Opened today, allowed in a day, and when that day ends.
    void setSociatyGiftOpenNum(int64_t count) { giftOpenNum_ = count; }
    int64_t getSociatyGiftOpenNum() const { return giftOpenNum_; }
    void setSociatyGiftMaxNum(int64_t count) { giftMaxNum_ = count; }
    int64_t getSociatyGiftMaxNum() const { return giftMaxNum_; }
    void setNextRefreshTime(int64_t time) { nextRefreshTime_ = time; }
    int64_t getNextRefreshTime() const { return nextRefreshTime_; }

    // --- the bars that earn a gift ----------------------------------------------------------------------
    void setLoginDayNum(int64_t daysInARow) { loginDays_ = daysInARow; }
    /// From 1 to TOTAL_LOGIN_NUM.
    int64_t getLoginDayNum() const;
    void setDailyTrophy(int64_t trophies);
    int64_t getDailyTrophy() const { return dailyTrophy_; }

private:
    struct Gifts {
        Value::Items rows;
        Value givers;
    };
    /// All that ends with his membership.
    struct Guild {
        Value info;
        Value::Items members;
        std::optional<int> job;
        int64_t joinTime = 0;
        Value technology;
        Value::Items help;
        Gifts common, rare;
    };

    Gifts& gifts(GiftKind kind) { return kind == GiftKind::rare ? guild_.rare : guild_.common; }
    void setGifts(GiftKind kind, Value::Items rows);
    Value::Items validGifts(GiftKind kind) const;

    Guild guild_;
    int64_t donateNum_ = 0;
    int64_t donateTime_ = 0;
    int64_t giftCd_ = 0;
    int64_t giftOpenNum_ = 0;
    int64_t giftMaxNum_ = 0;
    int64_t nextRefreshTime_ = 0;
    int64_t loginDays_ = 0;
    int64_t dailyTrophy_ = 0;
};

} // namespace qv
