/*
 * Samples that open the two land dialogs: the offer by plot number, the chest from a row made by
 * hand.
 */
#include "app/samples/sample.h"
#include "client/city/land/extend_land_view.h"
#include "client/city/land/open_land_box_view.h"
#include "client/player/build_item_model.h"

namespace qv
{

namespace
{

// `action` must be valid JSON, since its parsed value is used directly. The id goes in twice:
// 12003 also gives the `map_id` "12003_0".
std::function<void()> chest(int64_t id, const char* action)
{
    return [=] {
        const Value row =
            Value::map({{"cid", id}, {"map_id", concat(id, "_0")}, {"action", *parseJson(action)}});
        showDialog<OpenLandBoxView>(std::make_shared<BuildItemModel>(row));
    };
}

const Sample samples[] = {
    {"extend_land", [] { showDialog<ExtendLandView>(10); }},
    {"extend_land_dear", [] { showDialog<ExtendLandView>(48); }},
    {"extend_land_unknown", [] { showDialog<ExtendLandView>(49); }},
    {"land_box", chest(12003, R"({"freeConfig": {"item": ["wood", 300], "cd": 3600}})")},
    {"land_box_diamonds", chest(12010, R"({"price": 50})")},
    {"extend_land_none_left", "new", [] { showDialog<ExtendLandView>(1); }},
};

} // namespace

} // namespace qv
