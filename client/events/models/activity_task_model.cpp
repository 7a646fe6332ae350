#include "client/events/models/activity_task_model.h"

#include "base/text.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{
namespace
{

using ConfigHelp::getTipStr;

/// The task types that say what a figure of the description stands for.
enum { secondIsItemOrText = 3, thirdIsThing = 4, secondIsItem = 6 };

std::string itemName(const Value& id) { return getTipStr(ConfigHelp::getItemConfig(id)["name"]); }

std::string orElse(std::string text, std::string otherwise) { return text.empty() ? otherwise : text; }

/// What fills "#value1#", "#value2#" and so on. Columns that are not set are left out.
std::vector<std::string> wordsOf(const ActivityCommonTaskRow& row)
{
    Value::Items figures;
    if (!row.action_factor1.empty())
        figures.emplace_back(row.action_factor1);
    for (const int figure : {row.action_factor2, row.action_num})
        if (figure != 0)
            figures.emplace_back(figure);

    std::vector<std::string> words{getTipStr(row.action_type)};
    for (const Value& figure : figures) {
        const bool isSecond = words.size() == 1, isThird = words.size() == 2;
        if (isSecond && row.task_type == secondIsItem)
            words.push_back(itemName(figure));
        else if (isSecond && row.task_type == secondIsItemOrText)
            words.push_back(orElse(itemName(figure), getTipStr(figure)));
        else if (isThird && row.task_type == thirdIsThing)
            words.push_back(orElse(ConfigHelp::getConfigName(figure), figure.toText()));
        else
            words.push_back(figure.toText());
    }
    return words;
}

} // namespace

ActivityTaskModel::ActivityTaskModel(const Value& data, std::string key)
    : key_(std::move(key)),
      addScore_(data["add_score"].toText()),
      row_(&rowOrBlank<ActivityCommonTaskRow>(checkint(key_)))
{
}

std::string ActivityTaskModel::getDesc() const
{
    std::string text = formatText(getTipStr(row_->desc), row_->action_num);
    int marker = 0;
    for (const std::string& word : wordsOf(*row_))
        text = replaceAll(std::move(text), concat("#value", ++marker, "#"), word);
    return text;
}

int ActivityTaskModel::getAddScoreNum() const
{
    if (addScore_ == "add_score1")
        return row_->add_score1;
    if (addScore_ == "add_score2")
        return row_->add_score2;
    return addScore_ == "add_score3" ? row_->add_score3 : 0;
}

} // namespace qv
