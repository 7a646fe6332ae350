#include "client/channel/rpc_army.h"

#include "base/text.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

void RpcCode::onSaveAtkArmy(const Value& entry, Reply done, Callback<> failed)
{
    const auto isExplained = std::make_shared<bool>(false);
    const auto refused = [isExplained](const std::string& code) {
        *isExplained = true;
        TipLayer::playErrorCode(code);
    };
    const auto ended = [isExplained, failed](Http::End end) {
        if (end == Http::End::Result)
            return;
        if (!*isExplained)
            TipLayer::play(concat(ConfigHelp::getTipStr(1497), " ", ConfigHelp::getTipStr(2232)));
        failed();
    };
    Http::post(
        ACT_SAVE_ATK_ARMY, entry,
        {.onlyIf = succeeded, .reply = done, .onError = withSession(refused), .onEnd = withSession(ended)});
}

} // namespace qv
