/*
 * Reads one technology's state from the guild's data, cuts its level to the row's list, and
 * measures the way to the next level.
 */
#include "client/rules/guild_technology.h"

#include "client/rules/figure.h"

#include <algorithm>

namespace qv
{

GuildTechnology::GuildTechnology(const SociatyTechnologyRow& row, const Value& technologies)
    : row_(&row),
      level_(std::clamp<int64_t>(figureOf(technologies[row.key]["level"]), 0, levels())),
      experience_(figureOf(technologies[row.key]["exp"]))
{
    if (const auto& [technology, level] = row.unlock; !technology.empty())
        isUnlocked_ = technologies.has(technology) && figureOf(technologies[technology]["level"]) >= level;
}

GuildTechnology::Progress GuildTechnology::progress() const
{
    const std::vector<int64_t>& thresholds = row_->growth.exp;
    const size_t next = step();
    // Thresholds are totals, so the span is a difference. A complete technology stays on the last
    // span and counts it as full, whatever its experience.
    const int64_t from = next == 0 ? 0 : thresholds[next - 1], needed = thresholds[next] - from;
    return {isComplete() ? needed : std::clamp<int64_t>(experience_ - from, 0, needed), needed};
}

std::string recommendedTechnology(const Value& technologies, std::string before)
{
    // If several are marked, the first in the order of entries wins.
    for (const auto& [id, technology] : technologies.entries())
        if (technology["tj"].toInt() == 1)
            return id;
    return before;
}

} // namespace qv
