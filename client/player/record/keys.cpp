/*
 * Holds the counts of chest keys and reckons how many the defence has ready. The setters store
 * first and announce afterwards. Production is not ticked: getBoxKeyAvailable derives it from the
 * start time whenever it is asked.
 */
#include "client/player/record/keys.h"

#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"

#include <algorithm>

namespace qv::record
{

namespace
{
constexpr int64_t secondsForBatch = 2 * oneHour;
}

void Keys::setBoxKey(int64_t keys)
{
    box_key.set(keys);
    // The slaves' chest carries its own count of keys, which has to follow this one. A chest
    // without that entry is left alone.
    if (Value chest = user().getSlaveBox(); chest.has("box_key")) {
        chest.set("box_key", keys);
        user().setSlaveBox(chest);
    }
    announce(GameEvent::GAME_QV_BOX_KEY_CHANGE);
}

void Keys::setGoldBoxKey(int64_t keys)
{
    box_key_gold.set(keys);
    announce(GameEvent::EVENT_ADD_KEY);
    user().onUpdateShopSignHandle();
}

void Keys::setPurpleBoxKey(int64_t keys)
{
    box_key_purple.set(keys);
    announce(GameEvent::EVENT_ADD_KEY);
    user().onUpdateShopSignHandle();
}

void Keys::setDefBoxKey(int64_t keys)
{
    def_box_key_ = keys;
    announce(GameEvent::GAME_QV_FW_DEF_STAR_CHANGE);
}

int64_t Keys::getKeyNumsByBoxID(int64_t chest) const
{
    switch (chest) {
    case BoxOfPurpleId:
        return box_key_purple.count;
    case BoxOfGoldId:
        return box_key_gold.count;
    case BoxOfSlavesId:
        return box_key.count;
    default:
        return 0;
    }
}

void Keys::setDefendProduce(const Value& production, bool silent)
{
    production_ = {.box_key_num = figureOf(production["box_key_num"]),
                   .start_time = figureOf(production["start_time"]),
                   .produce_limit_num = figureOf(production["produce_limit_num"])};
    if (!silent)
        announce(GameEvent::GAME_QV_CHANGE_YIELD_KEY);
}

// Only full batches count, as the division comes before the multiplication. With 5 keys from
// before, 5 hours passed and a yield of 3, two batches make 5 + 2 * 3 = 11, which a limit of 10
// cuts to 10. A start time ahead of the server's clock adds nothing.
int64_t Keys::getBoxKeyAvailable() const
{
    int64_t keys = production_.box_key_num;
    if (const Building city = user().getMainCityBuild(); city && isBoxKeyProduction())
        keys += std::max<int64_t>(SERVERTIME() - production_.start_time, 0) / secondsForBatch *
                city->getYieldKey();
    return std::min(keys, production_.produce_limit_num);
}

} // namespace qv::record
