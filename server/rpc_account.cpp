/*
 * Answers the commands about accounts: registering, logging in, reading players' records, changing
 * settings and reporting errors. accountCommands ties each command code to a handler, which gets
 * the world and the request and returns the answer. Accounts and player records are kept apart in
 * the world and joined by the uid: registering makes both, and logging in checks only the account.
 */
#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/secrets.h"
#include "server/commands.h"

#include <utility>

namespace qv
{

namespace
{

// Only builds the record; the caller saves it. The uid inside must be the one the account got,
// since savePlayer is told no other.
Value newPlayer(const std::string& uid, const std::string& name)
{
    return Value::map({{"uid", uid},
                       {"name", name},
                       {"portrait", "head0"},
                       {"nation_id", 0},
                       {"level", 1},
                       {"exp", 0},
                       {"coin", 5000},
                       {"wood", 5000},
                       {"credits", 500},
                       {"mySociatyID", 0},
                       {"guide", 50}, // the tutorial's last step
                       {"land_list", Value::list()},
                       {"buildings", Value::map()}});
}

Value registerAccount(World& world, const CommandRequest& request)
{
    const std::string name = request.data["account_name"].toText();
    const std::string password = request.data["password1"].toText();
    if (password != request.data["password2"].toText())
        return refuse("fcec0001");
    // The account comes first, because it yields the uid and may be refused; then no record has
    // been saved. The error is already the code that the client is told.
    const Result<std::string> uid = world.accounts.create(name, password);
    if (!uid)
        return refuse(uid.error());
    world.savePlayer(newPlayer(*uid, name));
    return Value::map({{"ret", 1}});
}

Value logIn(World& world, const CommandRequest& request)
{
    const Result<std::string> uid = world.accounts.check(request.data["account_name"].toText(),
                                                         request.data["password"].toText(), world.time());
    if (!uid)
        return refuse(uid.error());
    // Taken out as it is read, so it shapes a single login. A refused name or password returns
    // earlier and leaves it waiting.
    const Value changes = std::exchange(world.nextLogin, {});
    // Returned before world.logIn, so no auth_key is made. Changes without a result, or with
    // result 1, go on to be merged.
    if (changes.has("result") && changes["result"].toInt() != 1)
        return changes; // no login: the account is closed, or the like
    Value answer = Value::map({{"result", 1},
                               {"uid", *uid},
                               {"auth_key", world.logIn(*uid)},
                               {"gameServer", Value::map({{"url", "127.0.0.1"}, {"port", 0}})},
                               {"have_role", 1}});
    // Laid over the finished answer, so a change replaces a field of the same name and adds one
    // that is new.
    for (const Value::Entry& change : changes.entries())
        answer.set(change.key, change.value);
    return answer;
}

Value getUserInfo(World& world, const CommandRequest& request)
{
    Value records = Value::list();
    for (const Value& uid : request.data["userId"].items()) {
        // Ids without a record are skipped, so the answer can be shorter than the request and its
        // positions need not match.
        if (const Value record = world.player(uid.toText()); record.isMap())
            records.push(record);
    }
    return records;
}

Value changeSettings(World& world, const CommandRequest& request)
{
    Value player = world.player(request.uid);
    // newPlayer writes no settings, so the first change starts from an empty map. Later ones keep
    // what the request leaves out, and other keys in it are ignored.
    Value settings = player["setting"].isMap() ? player["setting"] : Value::map();
    for (const char* key : {"music_value", "sound_value", "gift_prompt"})
        if (request.data.has(key))
            settings.set(key, request.data[key]);
    player.set("setting", settings);
    world.savePlayer(player);
    return Value::map({{"ret", 1}});
}

Value collectError(World&, const CommandRequest& request)
{
    // Masked before it becomes text, since the client decides what the message holds.
    logInfo("error report: " + maskSecrets(request.data["msg"]).toText());
    return Value::map({{"ret", 1}});
}

/// For commands that ask what has changed: so far nothing does without the client.
Value nothingNew(World&, const CommandRequest&) { return Value::map(); }

} // namespace

CommandHandlers accountCommands()
{
    return {
        {ACT_LOGIN_CODE, logIn},
        {ACT_REGISTER_NEW_CODE, registerAccount},
        {ACT_GET_USER_INFO_CODE, getUserInfo},
        {RpcCode::ACT_GET_USER_INFO_RESIME_CODE, nothingNew},
        {ACT_REQUEST_UPDATE_USERDATA_CODE, nothingNew},
        {ACT_CHANGE_SET, changeSettings},
        {ACT_ERROR_COLLECT_CODE, collectError},
    };
}

} // namespace qv
