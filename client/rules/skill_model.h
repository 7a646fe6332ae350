#pragma once

#include "base/geometry.h"
#include "client/rules/status_model.h"
#include "client/tables/rows/skill_row.h"

namespace qv
{

/// The skill of a hero or of a battle item at one level, with the statuses that it puts on whoever it hits.
/// Statuses are numbered from 1; what is asked of one that it lacks is 0 or empty.
class SkillModel
{
public:
    /// Level 0: not learnt yet; it shows the figures of level 1.
    SkillModel(int64_t id, int64_t level, std::optional<TrialBonus> trial = {});

    int64_t getId() const { return id_; }
    int64_t getLevel() const { return growth_.level(); }
    /// All its figures and statuses follow.
    void upGrade();
    const SkillRow& getConfig() const { return *row_; }

    /// Its damage, or how many soldiers it summons.
    double value(AtLevel level = {}) const;
    int64_t getEnegy() const;
    /// Offered to the attacker; otherwise the defender casts it.
    bool isAtkSkill() const { return row_->attack_type == 0; }
    bool isCenter() const { return row_->center; }
    bool getIsLine() const { return row_->isLine; }
    /// In cells: x, y, width, height.
    const std::vector<int>& getAttackArea() const { return row_->attack_area; }
    /// In pixels.
    Rect get_attack_area() const;

    /// It summons soldiers.
    bool isZhaoHuan() const { return row_->isSummon(); }
    /// 0 when it summons none.
    int64_t getSoldierId(AtLevel level = {}) const;
    int64_t getZhaoHuanSoldiersLv(AtLevel level = {}) const;

    const std::vector<StatusModel>& getStatusModel() const { return statusList_; }
    /// The first that changes `attr`; nullptr when none does.
    const StatusModel* checkAttrInStatus(std::string_view attr) const;
    std::string getStatusType(int status = 1) const;
    double getStatusSpan(int status = 1) const;
    double svalue_real(AtLevel level = {}, int status = 1) const;
    /// For showing: without their sign, and below 1 with two decimals, "0.20".
    std::string svalue(AtLevel level = {}, int status = 1) const;
    std::string time(AtLevel level = {}, int status = 1) const;

    std::string getName() const;
    /// Its description, or `text`, with its figures in place of the markers.
    std::string skillDesc(std::optional<std::string> text = {}) const;
    /// Which of the hero's movements goes with it.
    int getIndex() const { return row_->index; }
    const std::vector<std::string>& getNeedName() const { return row_->needName; }
    std::vector<std::string> getAllAnimationOfStatus() const;

    int index = 0; // its place in its hero's list, from 1

private:
    void makeStatuses();
    const StatusModel* statusAt(int number) const;

    int64_t id_;
    const SkillRow* row_;
    GrowUpModel growth_;
    std::optional<TrialBonus> trial_;
    std::vector<StatusModel> statusList_;
};

} // namespace qv
