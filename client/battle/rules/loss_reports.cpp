/*
 * Emits, at fixed intervals, the player's newly dead units, or ReportsUnanswered when the third
 * report falls due without an answer to the earlier ones.
 */
#include "client/battle/rules/loss_reports.h"

namespace qv::battle
{

void LossReports::step(Field& field)
{
    if (--stepsLeft_ >= 0)
        return;
    stepsLeft_ = 20 * stepsPerSecond;
    ++betweenNums_;
    if (holdsBattle())
        return field.emit(ReportsUnanswered{});

    ReportDue report;
    isReported_.resize(field.units().size());
    for (const Unit* unit : field.units())
        if (unit->isMine && unit->isInArmy && !unit->isLive() && !isReported_[unit->serial]) {
            isReported_[unit->serial] = true;
            ++report.losses[unit->id];
        }
    // With nobody to report, no answer can come, so the count starts again.
    if (report.losses.empty())
        betweenNums_ = 0;
    else
        field.emit(std::move(report));
}

} // namespace qv::battle
