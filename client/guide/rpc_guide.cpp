#include "client/guide/rpc_guide.h"

#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/layers.h"

namespace qv
{
namespace
{

void giftGranted(const Value& answer)
{
    if (answer.has("soldiers"))
        ownPlayer().setSoldiers(answer["soldiers"]);
    for (const char* gift : {"awards", "soldierList"})
        if (!answer[gift].empty())
            showOnScene(screens().rewards(Value::map({{"awards", answer[gift]}}), {}, {}),
                        {.z = Layer::dialog});
}

} // namespace

void RpcCode::onGuideNext(int64_t step, Reply done, OnEnd onEnd)
{
    Http::post(ACT_GUIDE_NEXT_CODE, Value::map({{"step", step}}),
               {.reply = done, .onError = withSession([] {}), .onEnd = onEnd, .showLoading = false});
}

void RpcCode::guideAddSoldier(Reply done)
{
    Http::post(ACT_GUIDE_ADD_SOLDIERS, {}, {.onlyIf = succeeded, .apply = giftGranted, .reply = done});
}

} // namespace qv
