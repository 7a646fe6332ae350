#include "app/samples/sample.h"
#include "client/guild/country_apply_list.h"

namespace qv
{

namespace
{

Value applicants(int count)
{
    const char* names[] = {"Brenna", "霜叶城主", "أمير الصحراء", "Wilhelmina the Unconquerable of Highmarch"};
    Value rows = Value::list();
    for (int i = 0; i < count; ++i)
        rows.push(Value::map({{"uid", 1001 + i},
                              {"name", names[i % 4]},
                              {"head", concat("head", (4 * i + 1) % 20)},
                              {"level", 4 + 9 * i % 60},
                              {"nation_id", i % 3},
                              {"trophyNum", 120 + 1375 * i}}));
    return rows;
}

const Sample few("guild_applications", [] { showDialog<CountryApplyList>(applicants(4)); });
const Sample many("guild_applications_many", [] { showDialog<CountryApplyList>(applicants(100)); });
const Sample none("guild_applications_none", [] { showDialog<CountryApplyList>(Value()); });

} // namespace

} // namespace qv
