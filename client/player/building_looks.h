#pragma once

#include "base/geometry.h"
#include "client/rules/building_values.h"
#include "client/tables/rows/action_build_row.h"

namespace qv
{

/// The texts, icons, pictures and animations of a building at the level that it shows. A name is empty where
/// there is nothing to show.
class BuildingLooks : public BuildingValues
{
public:
    explicit BuildingLooks(int64_t buildingId, int64_t level = 1);

    // --- texts ------------------------------------------------------------------------------------------
    struct Line {
        std::string label;
        std::string value;
    };
    std::string getName() const;
    std::string getShopDesc() const;
    /// Its defence, and what it adds to the defenders.
    std::vector<Line> getDesc() const;
    /// The first thing that it adds to the defenders, and its icon.
    Line getAddValue() const;
    std::string getIconAdd() const;
    /// The title of the window in which it produces.
    std::string getPopTipName() const;

    // --- pictures; icons and the floor come with ".png" -------------------------------------------------
    const ActionBuildRow& getActionBuildConfig() const { return *art_; }
    const ActionBuildRow::Params& getActionParams() const { return art_->params; }
    std::string getBuildIcon() const;
    const std::string& getActionBuildIcon() const { return art_->build_icon; }
    /// In the lists of battle and formation.
    std::string getDefBuildIcon() const;
    std::string getIconUrl() const { return getDefBuildIcon(); }
    std::string getBuildPic(std::optional<int64_t> level = {}) const;
    /// In front of the first.
    std::string getBuildPic2() const;
    int getActionBuildGrowthIndex() const { return artIndex(getLevel()); }
    Point getBuildOffset() const;
    std::string getFloorImage() const;
    /// 0: its picture is a file of its own, 2: the animation of a chest; else it lies on a sheet.
    int getFramesType() const { return row_->frames_type; }
    bool isGemBoxAnim() const { return getFramesType() == 2; }
    /// An altar, by the season's stage of its hero.
    std::string getHeroBuildPic(int64_t stage) const;
    Point getStatueOffset(int64_t heroId, int nation, int64_t stage) const;

    // --- animations -------------------------------------------------------------------------------------
    const std::string& getAnimName(bool second = false) const;
    const std::string& getAnimName2() const { return getAnimName(true); }
    /// Where their copies stand, and how large.
    const std::vector<std::array<float, 2>>& getActionPos(bool second = false) const;
    const std::vector<float>& getActionScale(bool second = false) const;
    bool getActionDepthDown() const { return art_->depth_down; }
    const std::vector<std::string>& getActionSkeleton() const { return art_->skeleton; }
    /// The one that plays while it works.
    const std::string& getBuildAnimName() const { return art_->build_animation; }
    struct Animation {
        std::string name;
        Point offset;
    };
    /// `stage`: 1 to 5.
    std::optional<Animation> getBuildAnimation(int64_t stage) const;

protected:
    std::string heroFrontPic(int64_t stage) const;

private:
    int artIndex(int64_t level, Outside outside = Outside::Nothing) const;

    const ActionBuildRow* art_;
};

} // namespace qv
