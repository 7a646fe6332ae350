#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/secrets.h"
#include "server/accounts.h"
#include "server/call.h"
#include "server/deltas.h"
#include "server/players/make_player.h"

#include <memory>

namespace qv::server
{

namespace
{

constexpr size_t mostPlayersAsked = 100;

/// What ACT_GET_USER_INFO_CODE is asked for.
enum Purpose { loadOwn = 0, guildArmy = 3, names = 5 };

/// With `sample`, {"player": "full", "nation": "elf"}, the account gets that sample player.
Value registerAccount(Call& call)
{
    const std::string name = call["account_name"].toText();
    require(call["password1"] == call["password2"], "fcec0001");
    const std::string uid = Accounts::create(call, name, call["password1"].toText());
    std::optional<Profile> profile = Profile{.name = name};
    if (const Value& sample = call["sample"]; sample.isMap())
        profile = sampleProfile(sample["player"].textView(), sample["nation"].textView());
    require(profile.has_value());
    call.addPlayer(makePlayer(uid, *profile, call.now()));
    return done();
}

Value logIn(Call& call, Accounts& accounts)
{
    const std::string name = call["account_name"].toText();
    const std::string uid = accounts.check(call, name, call["password"].toText());
    if (call.lookAt(uid).isNone())
        call.addPlayer(makePlayer(uid, {.name = name}, call.now()));
    call.wishes.logIn = uid;
    return Value::map({{"result", 1}, {"uid", uid}, {"have_role", 1}});
}

Value getUserInfo(Call& call)
{
    const int64_t purpose = call["type"].toInt();
    if (purpose == guildArmy && !call.data().has("visit"))
        return Value::map({{"mySociatyArmy", Value::map()}});
    require(call["userId"].size() <= mostPlayersAsked);

    Value records = purpose == names ? Value::map() : Value::list();
    for (const Value& id : call["userId"].items()) {
        const std::string uid = id.toText();
        if (call.lookAt(uid).isNone())
            continue;
        const Value& record = call.player(uid).record();
        const bool isOwn = uid == call.me().uid();
        call.wishes.loads |= isOwn && purpose == loadOwn;
        if (purpose == names)
            records.set(uid, publicRecord(record));
        else
            records.push(isOwn ? ownRecord(record) : publicRecord(record));
    }
    return records;
}

Value refreshRecord(Call& call)
{
    // After finished work nothing was missed, and all the rest would only stir the screens up.
    const int64_t type = call["type"].toInt();
    call.wishes.refresh = type != 1 && type != 9;
    return Value::map();
}

Value changeSettings(Call& call)
{
    for (const char* loudness : {"music_value", "sound_value"})
        if (call.data().has(loudness))
            call.me().setIn({"setting", loudness}, call.number(loudness, 0, 100));
    if (call.data().has("gift_prompt"))
        call.me().setIn({"setting", "gift_prompt"}, call.text("gift_prompt", 2000));
    return done();
}

Value collectError(Call& call)
{
    logInfo("error report: " + maskSecrets(call["msg"]).toText());
    return done();
}

Value nextGuideStep(Call& call)
{
    call.me().set("guide", call.number("step", 0, 1000));
    return true;
}

/// For commands that only want the clock and the deltas, which each answer has.
Value nothingMore(Call&) { return Value::map(); }

} // namespace

void addAccount(Handlers& handlers)
{
    handlers.commands.insert({
        {ACT_LOGIN_CODE,
         [accounts = std::make_shared<Accounts>()](Call& call) { return logIn(call, *accounts); }},
        {ACT_REGISTER_NEW_CODE, registerAccount},
        {ACT_GET_USER_INFO_CODE, getUserInfo},
        {ACT_REQUEST_UPDATE_USERDATA_CODE, refreshRecord},
        {ACT_CHANGE_SET, changeSettings},
        {ACT_ERROR_COLLECT_CODE, collectError},
        {RpcCode::ACT_GUIDE_NEXT_CODE, nextGuideStep},
        {RpcCode::ACT_GET_USER_INFO_RESIME_CODE, nothingMore},
        {ACT_UPDATE_CURRENCY_CODE, nothingMore},
        {ACT_REFRESH_SERVER_TIME, nothingMore},
    });
}

} // namespace qv::server
