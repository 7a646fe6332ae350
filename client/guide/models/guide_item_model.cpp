/*
 * Reads one row of the tutorial's table and answers what the controller and the views need from
 * it, picking the entry for the player's nation where a column has several. The row is looked up
 * once, and a missing one becomes a blank, so the getters need no check.
 */
#include "client/guide/models/guide_item_model.h"

#include "client/player/game_user.h"
#include "client/rules/row_or_blank.h"

namespace qv
{
namespace
{

Point pointOf(const std::vector<double>& list)
{
    // A missing entry counts as 0: a list with only 12 gives (12, 0).
    const auto entry = [&](int place) { return static_cast<float>(atLevel(list, place, Outside::Nothing)); };
    return {entry(1), entry(2)};
}

} // namespace

GuideItemModel::GuideItemModel(int64_t step) : row_(&rowOrBlank<GuideRow>(step)) {}

GuideItemModel::Kind GuideItemModel::kind() const
{
    using enum Kind;
    // Several types share one kind, and a type that is not listed shows nothing.
    constexpr std::pair<int, Kind> kinds[] = {{1, dialog},    {5, dialog}, {7, dialog}, {9, dialog},
                                              {2, broadcast}, {8, mask},   {10, mask},  {20, pointer}};
    for (const auto& [type, kind] : kinds)
        if (type == row_->type)
            return kind;
    return nothing;
}

bool GuideItemModel::isUsedGuide() const
{
    return row_->backStep == GuideType::hurryUpgrade || row_->backStep == GuideType::finishUpgrade ||
           row_->backStep == GuideType::pointToTasks;
}

const std::string& GuideItemModel::ofOwnNation(const std::vector<std::string>& byNation)
{
    // Nation 0 reads place 1, nation 1 place 2.
    return atLevel(byNation, ownPlayer().getNationId() + 1, Outside::Nothing);
}

MapId GuideItemModel::building() const { return MapId(ofOwnNation(row_->bid)); }

Point GuideItemModel::getGuideDiffPos() const { return pointOf(row_->guide_diff_pos); }

Point GuideItemModel::getDialogDiffPos() const { return pointOf(row_->dialog_diff_pos); }

std::string GuideItemModel::getPlaySound() const
{
    // A sound for all nations goes before one for the player's own.
    return row_->play_sound.empty() ? ofOwnNation(row_->play_nation_sound) : row_->play_sound;
}

} // namespace qv
