/*
 * Fills the text of a skill with its value, status strength and duration at one level, each
 * wrapped in colour markup.
 */
#include "app/gallery/skill_text.h"

#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"

namespace qv
{

std::string skillText(int skill, size_t level, std::string_view color)
{
    // Levels count from 1, and one beyond the list gets its last entry: level 5 of three entries
    // reads the third. The list must not be empty.
    const auto atLevel = [level](const auto& list) { return list.at(std::min(level, list.size()) - 1); };
    const auto marked = [color](const auto& figure) {
        return concat("[color=", color, "]", figure, "[/color]");
    };
    const SkillRow& row = tableOf<SkillRow>().at(skill);
    const StatusGrowth& status = tableOf<StatusRow>().at(atLevel(row.skillup.status).at(0)).statusup;
    return ConfigHelp::getLangStr(
        row.skill_up_info,
        Value::map({{"value", marked(withThousands(std::llround(atLevel(row.skillup.value))))},
                    {"svalue", marked(formatText("%.0f%%", 100 * std::abs(atLevel(status.value))))},
                    {"time", marked(formatText("%.1f", atLevel(status.time)))}}));
}

} // namespace qv
