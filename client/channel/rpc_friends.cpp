#include "client/channel/rpc_code.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

namespace
{
/// Tells the screens that show `list`, when the answer brings it anew.
void announce(const Value& answer, std::string_view list, std::string_view event)
{
    if (RpcCode::succeeded(answer) && answer.has(list))
        GameEvent::dispatchEvent(event, Value::map({{"dataList", answer}}));
}
} // namespace

void RpcCode::onSocialApplyFriendCode(const Value& uid, Http::OnResult onDone)
{
    Http::post(ACT_SOCIAL_APPLY_FRIEND_CODE, Value::map({{"uid", uid}}),
               [onDone = std::move(onDone)](const Value& answer) {
                   if (succeeded(answer) && onDone)
                       onDone(answer);
               });
}

void RpcCode::onSocialAgreeCode(const Value& uid)
{
    Http::post(ACT_SOCIAL_AGREE_CODE, Value::map({{"uid", uid}}), [](const Value& answer) {
        announce(answer, "applyList", GameEvent::FRIEND_APPLY_VIEW_REFRESH);
        announce(answer, "friend", GameEvent::FRIEND_VIEW_REFRESH_FRIEND);
    });
}

void RpcCode::onSocialRefuseCode(const Value::Items& uids)
{
    Http::post(
        ACT_SOCIAL_REFUSE_CODE, Value::map({{"uid_list", Value::list(uids)}}),
        [](const Value& answer) { announce(answer, "applyList", GameEvent::FRIEND_APPLY_VIEW_REFRESH); });
}

} // namespace qv
