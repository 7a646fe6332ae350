#pragma once

#include "base/value.h"
#include "client/rules/festival_time.h"

#include <map>
#include <optional>
#include <set>

namespace qv
{

/// The groups of the festival, each a page of its centre.
namespace FestivalGroup
{
inline constexpr int signIn = 2, recharge = 3, turntable = 4;
}

/// How far the player has come in one group of the festival. A step is named by the key of its row; a prize
/// of the turntable by its position.
class FestivalProgress
{
public:
    enum class State { notReached = 0, ready = 1, taken = 2 };

    /// {activity_num, activity_time, activity_award}
    explicit FestivalProgress(const Value& record = {});

    int64_t count() const { return count_; }
    State getDateState(const Value& step) const;
    /// Its award was taken.
    void setComplateOfKey(const Value& step);
    /// How many steps he has reached.
    int64_t onCheckCurIndex() const { return std::ssize(reached_); }

private:
    int64_t count_;
    std::set<std::string> reached_, taken_;
};

/// One page of the festival. A row is {key, login_num, awards, expend, end_time}.
class FestivalFiveOneDailyModel : public FestivalProgress
{
public:
    FestivalFiveOneDailyModel(const Value& progress, std::string key, Value::Items rows);

    const std::string& getKey() const { return key_; }
    /// In the order of their days.
    const Value::Items& getData() const { return rows_; }
    std::string getName() const;
    /// As the server wrote it; 0 when it did not.
    Value getEndTime() const;

private:
    std::string key_;
    Value::Items rows_;
};

/// The days of signing in, for the HUD's button and its dialog.
class FestivalLoginModel
{
public:
    struct SignIn {
        FestivalWindow window;
        Value::Items rows;
    };

    static FestivalLoginModel& getInstance();

    /// The progress may be that of a page: what is claimed in one place is claimed in both.
    void initData(std::shared_ptr<FestivalProgress> progress, std::optional<SignIn> signIn = {});

    bool isInAction() const;
    int64_t getSpringFestivalStartTime() const { return signIn_.window.start; }
    int64_t getSpringFestivalEndTime() const { return signIn_.window.end; }
    const Value::Items& getList() const { return signIn_.rows; }
    FestivalProgress::State getDateState(const Value& step) const { return progress_->getDateState(step); }
    void setComplateOfKey(const Value& step) { progress_->setComplateOfKey(step); }
    bool isCanGetAward() const;

private:
    std::shared_ptr<FestivalProgress> progress_ = std::make_shared<FestivalProgress>();
    SignIn signIn_;
};

/// The holiday that is on beside the activities.
class FestivalModel
{
public:
    using Page = std::shared_ptr<FestivalFiveOneDailyModel>;

    /// How a chest on the map looks during the festival: a layout and two of its animations.
    struct ChestLook {
        std::string layout, idle, opening;
    };

    static FestivalModel& getInstance();

    /// The record's "holiday_activity": [{data: progress by group}, {config: rows by key}]. When it arrives
    /// during the festival, the days of signing in open.
    void initFiveOneData(const Value& groups);
    void initLoginData(const Value& progress);

    /// In the order of their menu.
    const std::vector<Page>& getData() const { return pages_; }
    /// nullptr for a group that is not on.
    Page getDataObj(const Value& group) const;
    /// The player has got what a step of this group brings.
    void markTaken(int64_t group, const Value& step);
    std::string getName() const;
    static std::optional<ChestLook> getFestivalByBuildId(int64_t buildingId);

private:
    std::vector<Page> pages_;
};

} // namespace qv
