/*
 * Asks for a player's details and changes the own name, signature and portrait. The changes use
 * `succeeded` as their condition, so a refusal leaves the record alone. Both name commands share
 * one way of taking over the answer, and both portrait commands share one sender.
 */
#include "client/channel/rpc_profile.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/player/game_user.h"

namespace qv::RpcCode
{

namespace
{

// Takes the name from the answer and not from the request, so the record follows the server;
// without one the old name stays.
void renamed(const Value& answer)
{
    if (answer.has("name"))
        ownPlayer().setUserName(answer["name"].toText());
}

void changePortrait(int action, const std::string& portrait, Reply done)
{
    // The portrait that was sent is kept until the answer comes, since the answer itself is not
    // read.
    const auto changed = [portrait](const Value&) { ownPlayer().setPortrait(portrait); };
    Http::post(action, Value::map({{"portrait", portrait}}),
               {.onlyIf = succeeded, .apply = changed, .reply = done, .showLoading = false});
}

} // namespace

void onPlayerInfoHandle(const Value& uid, Reply done)
{
    Http::ask(ACT_PLAYERINFO_CODE, Value::map({{"uid", uid}}), {.reply = done});
}

void onChangeNameClickHandle(const std::string& name, Reply done)
{
    Http::post(ACT_CHANGE_NAME_BATTLE, Value::map({{"name", name}}),
               {.onlyIf = succeeded, .apply = renamed, .reply = done});
}

// Differs from onChangeNameClickHandle in its command and in `onEnd`, through which a caller can
// also follow an attempt that fails.
void onSetNameClickHandle(const std::string& name, Reply done, OnEnd onEnd)
{
    Http::post(ACT_SET_NAME_BATTLE, Value::map({{"name", name}}),
               {.onlyIf = succeeded, .apply = renamed, .reply = done, .onEnd = onEnd});
}

// Writes nothing into the record here; the caller gets the answer through `done`.
void onChangeSignClickHandle(const std::string& signature, Reply done)
{
    Http::post(ACT_CHANGE_SIGN_BATTLE, Value::map({{"signature", signature}}),
               {.onlyIf = succeeded, .reply = done});
}

void onChangeHeadClickHandle(const std::string& portrait, Reply done)
{
    changePortrait(ACT_CHANGE_HEAD_BATTLE, portrait, done);
}

void onChangeHeadIconHandle(const std::string& portrait, Reply done)
{
    changePortrait(ACT_CHANGE_HEAD_ICON_CODE, portrait, done);
}

} // namespace qv::RpcCode
