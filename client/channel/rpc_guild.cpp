/*
 * Asks about another country, and asks the guild's members for help. A successful request for help
 * raises an event with the answer's data, and for a chest or a workshop job it also marks the own
 * record with `isHelp`. For that command renewCity stands in `changes`.
 */
#include "client/channel/rpc_guild.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

void RpcCode::onOtherCountryInfoHandle(const Value& sid, Reply done)
{
    Http::ask(ACT_OTHER_COUNTRY_INFO_CODE, Value::map({{"sid", sid}}), {.reply = done});
}

void RpcCode::onCountryApplyHelpHandle(int helpType, Reply done, const MapId& building)
{
    // The two kinds of help that leave a mark in the record; the others only raise the event.
    constexpr int trainingChest = 3, crafting = 4;
    Value data = Value::map({{"help_type", helpType}});
    if (building)
        data.set("bid", building.text());
    const auto asked = [helpType, building](const Value& answer) {
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_HELP_REFRESH_VIEW,
                                 Value::map({{"data", answer["data"]}}));
        // The chest is changed as a value and handed back through the setter. An empty one is left
        // alone, or a chest holding nothing but `isHelp` would appear.
        if (Value chest = ownPlayer().getTrainingBoxData(); helpType == trainingChest && !chest.empty()) {
            chest.set("isHelp", 1);
            ownPlayer().setTrainingBoxData(chest);
        }
        // Looked up when the answer arrives, not when the command is sent; if there is no such
        // building then, the mark is skipped.
        if (const auto workshop = helpType == crafting ? ownPlayer().getBuildByBid(building) : nullptr) {
            Value job = workshop->getction();
            job.set("isHelp", 1);
            workshop->setAction(job);
        }
    };
    Http::post(ACT_COUNTRY_APPLY_HELP_CODE, data,
               {.onlyIf = succeeded, .apply = asked, .changes = {renewCity}, .reply = done});
}

} // namespace qv
