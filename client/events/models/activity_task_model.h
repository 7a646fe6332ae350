#pragma once

#include "client/tables/rows/activity_task_row.h"

namespace qv
{

/// Something to do in an activity.
class ActivityTaskModel
{
public:
    /// `data`: {add_score}, the column of the bonus that the server grants it.
    ActivityTaskModel(const Value& data, std::string key);

    const std::string& getKey() const { return key_; }
    std::string getDesc() const;
    int getBaseScore() const { return row_->base_score; }
    const std::string& getAddScore() const { return addScore_; }
    /// With a bonus above 0 it is a special task.
    int getAddScoreNum() const;

private:
    std::string key_;
    std::string addScore_;
    const ActivityCommonTaskRow* row_;
};

} // namespace qv
