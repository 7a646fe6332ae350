/*
 * Holds a list of ranked members and a loading state for each kind of giving. Showing the page
 * selects the last chosen kind again, which also retries a fetch that failed.
 */
#pragma once

#include "client/guild/guild_page.h"
#include "client/guild/guild_record.h"
#include "client/kit/lists/row_list.h"

#include <array>

namespace qv
{

/// The tab that ranks the members by what they have given.
class MyCountryRank : public GuildPage
{
public:
    explicit MyCountryRank(Size area);

    void onShown() override { select(chosen_); }

private:
    // The values index states_ and rows_, and kindCount gives their size, so it has to stay last.
    enum Kind : size_t { technology, donation, kindCount };
    enum class State { unknown, asked, known };
    struct Ranked {
        GuildMember member;
        int64_t given = 0;
        // Counted from 1 and set only after sorting.
        int rank = 0;
    };

    void select(Kind kind);
    void fetch(Kind kind);
    void take(Kind kind, const Value& givenByUid);
    void showEmpty();
    void fillRow(Kind kind, Ui& row, const Ranked& ranked);

    Kind chosen_ = technology;
    std::array<State, kindCount> states_{};
    std::array<RowList<Ranked>, kindCount> rows_;
};

} // namespace qv
