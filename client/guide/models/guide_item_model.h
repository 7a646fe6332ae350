#pragma once

#include "base/geometry.h"
#include "client/rules/map_id.h"
#include "client/tables/guide_type.h"
#include "client/tables/rows/guide_row.h"

namespace qv
{

/// One step of the tutorial, for the player's nation. A step without a row shows nothing and leads nowhere.
class GuideItemModel
{
public:
    /// What running a step shows.
    enum class Kind { nothing, dialog, broadcast, mask, pointer };

    explicit GuideItemModel(int64_t step);

    const GuideRow& row() const { return *row_; }
    bool exists() const { return !row_->key.empty(); }
    Kind kind() const;
    int64_t getStep() const { return row_->step; }
    int64_t getNextStep() const { return row_->nextStep; }
    /// The end of its dialog runs the next step; otherwise a screen does.
    bool isDoNext() const { return row_->doNext == 0; }
    /// Whoever stopped here and has raised his main city since needs no more of the tutorial.
    bool isUsedGuide() const;
    /// That it is about; empty for none.
    MapId building() const;

    int getTouchType() const { return row_->touch_type; }
    bool isInLeft() const { return getTouchType() == 0; }
    bool isInHole() const { return getTouchType() == 1; }
    bool isInRight() const { return getTouchType() == 3; }
    bool isInGuideDialog() const { return getTouchType() == 5; }
    bool isAddMask() const { return row_->isMask; }

    bool getIsFlipX() const { return row_->isFlipX; }
    double getGuideScale() const { return row_->guide_scale; }
    Point getGuideDiffPos() const;
    Point getDialogDiffPos() const;
    const std::vector<std::string>& getGuideFaceTransitions() const { return row_->face_transtion; }
    const std::vector<std::string>& getSpecialGuider() const { return row_->specialGuider; }
    std::string getPlaySound() const;
    /// Of a list with an entry for each nation; empty when it has none.
    static const std::string& ofOwnNation(const std::vector<std::string>& byNation);

private:
    const GuideRow* row_;
};

} // namespace qv
