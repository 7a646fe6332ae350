/*
 * Reads the two season tracks, the common one and that of the heroes, and checks them. Both share
 * checkTrack() for the trophies and stages; after it, each check() looks at what its own nodes
 * pay. A node of type 1 is a header and must pay nothing, while other nodes must pay something.
 */
#include "client/tables/rows/season_award_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

namespace qv
{

namespace
{

/// The track begins with the first stage and rises.
template <class Row>
void checkTrack(TableFaults& faults)
{
    faults.expectLevels<Row>(1);
    const Row* before = nullptr;
    for (const Row& row : tableOf<Row>()) {
        // The first node must stand at 0 and each later one strictly higher, so two nodes at the
        // same trophies are a fault.
        if (before ? row.trophy_min <= before->trophy_min : row.trophy_min != 0)
            faults.add(row, "trophy_min", "the track should rise from 0");
        // A header adds 1 to the stage and other nodes keep it: types 1, 0, 2, 1 need stages 1, 1,
        // 1, 2. As the count starts at 0, the first node has to be a header to reach stage 1.
        if (row.stage_index != (before ? before->stage_index : 0) + (row.type == 1))
            faults.add(row, "stage_index", "each header should open the next stage");
        before = &row;
    }
}

} // namespace

void SeasonAwardRow::describe(Columns<SeasonAwardRow>& c)
{
    c.number("trophy_min", &SeasonAwardRow::trophy_min, 0, 1e5);
    c.number("type", &SeasonAwardRow::type, 0, 2);
    c.number("stage_index", &SeasonAwardRow::stage_index, 1, 12);
    c.number("coin", &SeasonAwardRow::coin, 0, 1e7);
    c.number("wood", &SeasonAwardRow::wood, 0, 1e7);
    c.number("credits", &SeasonAwardRow::credits, 0, 1e4);
    c.awards("award_item", &SeasonAwardRow::award_item, 1, 1e4);
}

void SeasonAwardRow::check(TableFaults& faults)
{
    checkTrack<SeasonAwardRow>(faults);
    for (const SeasonAwardRow& row : tableOf<SeasonAwardRow>()) {
        const bool pays = !row.award_item.empty() || row.coin + row.wood + row.credits > 0;
        // Equal means a fault either way: a header that pays, or another node that does not.
        if (pays == (row.type == 1))
            faults.add(row, "", pays ? "a header pays nothing" : "pays nothing");
    }
}

void SeasonAwardHeroRow::describe(Columns<SeasonAwardHeroRow>& c)
{
    c.number("trophy_min", &SeasonAwardHeroRow::trophy_min, 0, 1e5);
    c.number("type", &SeasonAwardHeroRow::type, 0, 2);
    c.number("stage_index", &SeasonAwardHeroRow::stage_index, 1, 12);
    c.text("head_bg", &SeasonAwardHeroRow::head_bg).entries(0, 3);
    c.awards(otherColumns, &SeasonAwardHeroRow::awards, 1, 1e7).keys("hero");
}

void SeasonAwardHeroRow::check(TableFaults& faults)
{
    checkTrack<SeasonAwardHeroRow>(faults);
    for (const SeasonAwardHeroRow& row : tableOf<SeasonAwardHeroRow>()) {
        // The header of stage 1 is excused from having the three pictures.
        if (row.type == 1 && row.stage_index > 1 && row.head_bg.size() != 3)
            faults.add(row, "head_bg", "a stage has a badge, a frame and one more");
        for (const HeroRow& hero : tableOf<HeroRow>()) {
            const auto awards = row.awards.find(hero.key);
            // A hero without a column and one with an empty list both count as unpaid. Hidden
            // heroes are passed over below.
            const bool pays = awards != row.awards.end() && !awards->second.empty();
            if (!hero.hide && pays == (row.type == 1))
                faults.add(row, hero.key, pays ? "a header pays nothing" : "this hero gets nothing");
        }
    }
}

} // namespace qv
