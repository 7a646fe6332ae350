#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// Where a guild's leaders accept or refuse those who ask to join. It does not follow later pushes.
class CountryApplyList : public Dialog
{
public:
    /// `applyList`: the guild record's. `onAnswered` gets each answer that settles an application.
    explicit CountryApplyList(const Value& applyList, Callback<const Value&> onAnswered = {});

private:
    struct Applicant {
        int64_t uid = 0;
        std::string name, head;
        int64_t level = 0, trophyNum = 0;
        int nation = 0;
    };

    void fillRow(Ui& row, const Applicant& applicant);
    void show(const Value& applyList);
    void answered(const Value& answer);

    Callback<const Value&> onAnswered_;
    RowList<Applicant> applicants_{
        ui, {.row = "country_new/Node_Country_Apply"}, std::bind_front(&CountryApplyList::fillRow, this)};
};

} // namespace qv
