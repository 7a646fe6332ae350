/*
 * Reads what guilds research and checks that its growth is complete. The four lists of a growth
 * run in parallel, one entry for each level, so they must be equally long.
 */
#include "client/tables/rows/sociaty_technology_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void SociatyTechnologyRow::Growth::describe(Columns<Growth>& c)
{
    c.number("exp", &Growth::exp, 1, 1e9).entries(1, 20);
    c.number("needCredits", &Growth::needCredits, 0, 10000).entries(1, 20);
    c.awards("needItems", &Growth::needItems, 1, 1e7).entries(1, 20);
    c.number("effectValue", &Growth::effectValue, 0, 1000).entries(1, 20);
}

void SociatyTechnologyRow::Unlock::describe(Columns<Unlock>& c)
{
    // Points into the same table, so that one technology waits for another; empty when it waits
    // for none.
    c.link("technology", &Unlock::technology, SociatyTechnologyRow::table).orEmpty();
    c.number("level", &Unlock::level, 1, 20).orEmpty();
    c.inOrder();
}

void SociatyTechnologyRow::describe(Columns<SociatyTechnologyRow>& c)
{
    c.languageKey("name", &SociatyTechnologyRow::name);
    c.text("effect", &SociatyTechnologyRow::effect);
    c.languageKey("desc", &SociatyTechnologyRow::desc);
    c.number("pos_id", &SociatyTechnologyRow::pos_id, 1, 12);
    c.record("unlock", &SociatyTechnologyRow::unlock);
    c.number("initial_value", &SociatyTechnologyRow::initial_value, 0, 1000);
    c.flag("useless", &SociatyTechnologyRow::useless);
    c.record("growth", &SociatyTechnologyRow::growth);
}

void SociatyTechnologyRow::check(TableFaults& faults)
{
    for (const SociatyTechnologyRow& row : tableOf<SociatyTechnologyRow>()) {
        // The experience list sets the measure. With 5 entries there and 4 in "needItems", the
        // last level would have no cost. A row gets one fault, however many of its lists differ.
        const size_t levels = row.growth.exp.size();
        if (row.growth.needCredits.size() != levels || row.growth.needItems.size() != levels ||
            row.growth.effectValue.size() != levels)
            faults.add(row, "growth", "its lists differ in length");
    }
}

} // namespace qv
