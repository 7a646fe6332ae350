/*
 * Joins what the server sent about an activity with its rows in three tables. The constructor
 * looks these rows up once and keeps references to them. Texts then come from the detail row
 * through getTipStr, the city limit from the group row, and times from the data, set against the
 * server's clock.
 */
#include "client/events/models/activity_item_base_model.h"

#include "client/events/models/activity_names.h"
#include "client/rules/figure.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/player_facts.h"

namespace qv
{

using ConfigHelp::getTipStr;

const ActivityCommonGroupRow& activityGroupOf(std::string_view key)
{
    // Callers get a reference, and the model keeps it in group_, so the blank row has to outlive
    // the call.
    static const ActivityCommonGroupRow blank{};
    for (const ActivityCommonGroupRow& group : tableOf<ActivityCommonGroupRow>())
        if (group.activity_type == key)
            return group;
    return blank;
}

// The arguments are moved from first, so the lookups must read data_ and key_, which are declared
// before the rows.
ActivityItemBaseModel::ActivityItemBaseModel(Value data, std::string key)
    : data_(std::move(data)),
      key_(std::move(key)),
      common_(rowOrBlank<ActivityCommonRow>(data_["id"].toInt())),
      group_(activityGroupOf(key_)),
      detail_(rowOrBlank<ActivityDetailRow>(data_["detail_id"].toInt()))
{
}

bool ActivityItemBaseModel::isShop() const { return key_ == ActivityNames::ACTIVITY_SHOP; }

std::string ActivityItemBaseModel::getName() const
{
    // The shop's fixed name steps in only where its detail row has none.
    return detail_.name.empty() && isShop() ? getTipStr("activity_shop") : getTipStr(detail_.name);
}

std::string ActivityItemBaseModel::getTitle() const { return getTipStr(detail_.title); }

std::string ActivityItemBaseModel::getDesc() const { return getTipStr(detail_.desc); }

int64_t ActivityItemBaseModel::getStartTime() const { return figureOf(data_["start_time"]); }

int64_t ActivityItemBaseModel::getEndTime() const { return figureOf(data_["end_time"]); }

int64_t ActivityItemBaseModel::getReleaseTime() const { return getEndTime() - SERVERTIME(); }

bool ActivityItemBaseModel::isNotOpenActivity() const { return getStartTime() > SERVERTIME(); }

bool ActivityItemBaseModel::isLimitCityLevel() const
{
    // A group that needs level 8 holds back a city at 7, but not one at 8.
    return playerFacts().getMainCityBuildLevel() < getLimitCityLevel();
}

} // namespace qv
