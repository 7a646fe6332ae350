#include "client/channel/rpc_guild.h"

#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

void RpcCode::onOtherCountryInfoHandle(const Value& sid, Reply done)
{
    Http::post(ACT_OTHER_COUNTRY_INFO_CODE, Value::map({{"sid", sid}}), {.reply = done});
}

void RpcCode::onCountryApplyHelpHandle(int helpType, Reply done, const MapId& building)
{
    constexpr int trainingChest = 3;
    Value data = Value::map({{"help_type", helpType}});
    if (building)
        data.set("bid", building.text());
    const auto asked = [helpType](const Value& answer) {
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_HELP_REFRESH_VIEW,
                                 Value::map({{"data", answer["data"]}}));
        if (Value chest = ownPlayer().getTrainingBoxData(); helpType == trainingChest && !chest.empty()) {
            chest.set("isHelp", 1);
            ownPlayer().setTrainingBoxData(chest);
        }
    };
    Http::post(ACT_COUNTRY_APPLY_HELP_CODE, data, {.onlyIf = succeeded, .apply = asked, .reply = done});
}

} // namespace qv
