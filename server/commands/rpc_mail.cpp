// The mailbox, and the reports of battles and treatments.

#include "client/channel/codec/command_codes.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "server/guild/guild_views.h"
#include "server/people/mailbox.h"
#include "server/shop/delivery.h"

#include <algorithm>

namespace qv::server
{

namespace
{

using ConfigHelp::getTipStr;

/// What ACT_GET_MAIL_INFO_CODE is asked for.
enum List { defence = 1, attack = 2, treatment = 3, mail = 4 };

// Gives a copy without the mails whose time is over; a mail that is exactly `mailKeepTime` old
// still stays. What is stored does not change until the copy goes back through `keepMails`.
Value::Items mailsOf(const Player& player)
{
    Value::Items mails = player.secret("mail").items();
    std::erase_if(mails, [&](const Value& one) { return one["time"].toInt() + mailKeepTime < player.now(); });
    return mails;
}

// Stores the list and counts the unread mails anew for the sign. Changes to mails have to end
// here, or the sign no longer agrees with the list.
void keepMails(Player& player, const Value::Items& mails)
{
    player.setSecret("mail", Value::list(mails));
    player.setIn({"new_sign", "mail_sign"},
                 std::ranges::count(mails, Value(0), [](const Value& one) { return one["is_read"]; }));
}

/// Refuses one that he does not have.
Value& mailIn(Value::Items& mails, const Value& id)
{
    // The result points into `mails`, so the caller may change the mail through it, but only until
    // the list grows, shrinks or goes away.
    const auto found = std::ranges::find(mails, id, [](const Value& one) { return one["id"]; });
    require(found != mails.end());
    return *found;
}

/// With its words in the language in which he plays.
Value listMail(Call& call)
{
    const Player& player = call.me();
    // The language is a setting of the shared tables and decides what `getTipStr` finds, so it is
    // set before the loop and put back to "en" after it.
    tables().setLanguage(call.language); // refuses none
    Value listed = Value::list();
    for (Value one : mailsOf(player)) {
        // The kind "harvest" takes its title from "letter_harvest_title" and its content from
        // "letter_harvest". Only a mail without words of its own needs them.
        const std::string key = "letter_" + one["kind"].toText();
        Value words = one["words"]; // of another player
        if (words.isNone())
            words = Value::map({{"title", getTipStr(key + "_title")},
                                {"content", getTipStr(key)},
                                {"content_from", getTipStr("letter_from")}});
        // `one` is a copy, so the stored mail keeps both fields. The client gets the words as
        // plain fields of the mail instead.
        one.erase("kind");
        one.erase("words");
        for (const auto& [field, text] : words.entries())
            one.set(field, text);
        one.set("content_to", formatText(getTipStr("letter_to"), player["name"]));
        listed.push(one);
    }
    tables().setLanguage("en");
    return Value::map({{"mail", listed}, {"mail_keep_time", mailKeepTime}});
}

/// With the guilds in which the others are now.
Value reportsOf(Call& call, const std::string& name)
{
    Value reports = Value::list();
    for (Value report : call.me().secret(name).items()) {
        Value other = report["player"];
        // The guild is looked up at each request and put into the copy that is sent, so the stored
        // report does not go stale. If the other player has no record, the field is sent empty.
        const Value record = call.glanceAt(report["uid"].toText());
        other.set("sociatyInfo", record.isNone() ? Value() : guildSign(call, Player(record, call.now())));
        report.set("player", other);
        reports.push(report);
    }
    return Value::map({{name, reports}});
}

Value list(Call& call)
{
    Player& me = call.me();
    // `number` is given the bounds 1 to 4, so the default case stands for `mail`.
    switch (call.number("type", defence, mail)) {
    case defence:
        me.setIn({"new_sign", "report_sign"}, 0);
        return reportsOf(call, "defenseReport");
    case attack:
        return reportsOf(call, "attackReport");
    case treatment:
        return Value::map({{"treatReport", Value::list(me.secret("treatReport").items())}});
    default:
        // Stores the list without its outdated mails first, so that the sign matches what is then
        // listed.
        keepMails(me, mailsOf(me));
        return listMail(call);
    }
}

Value readMail(Call& call)
{
    Value::Items mails = mailsOf(call.me());
    // Changes the local copy only; `keepMails` then stores it and lowers the sign.
    mailIn(mails, call["id"]).set("is_read", 1);
    keepMails(call.me(), mails);
    return done();
}

/// Takes the gifts of a mail into `gifts`, and marks it.
void claim(Value& one, Awards& gifts)
{
    // A mail whose gifts were taken adds nothing, which lets `claimAll` pass over the whole box
    // again without giving anything twice.
    if (one["receive"] == 0)
        for (const auto& [thing, count] : one["arawds"].entries())
            gifts.push_back({thing, count.toInt()});
    one.set("receive", 1);
    one.set("is_read", 1);
}

Value claimMail(Call& call)
{
    Value::Items mails = mailsOf(call.me());
    Value& one = mailIn(mails, call["id"]);
    // `claim` would quietly give nothing for a mail already emptied; here the player is told.
    require(one["receive"] == 0);
    Awards gifts;
    claim(one, gifts);
    // The mark is stored before the gifts are handed out.
    keepMails(call.me(), mails);
    return deliver(call, gifts);
}

Value claimAll(Call& call)
{
    Value::Items mails = mailsOf(call.me());
    Awards gifts;
    for (Value& one : mails)
        claim(one, gifts);
    keepMails(call.me(), mails);
    return deliver(call, gifts);
}

Value deleteMail(Call& call)
{
    Value::Items mails = mailsOf(call.me());
    // Gifts not yet taken keep the mail from being deleted.
    require(mailIn(mails, call["id"])["receive"] == 1);
    std::erase_if(mails, [&](const Value& one) { return one["id"] == call["id"]; });
    keepMails(call.me(), mails);
    return done();
}

/// What still holds gifts stays.
Value deleteAll(Call& call)
{
    Value::Items mails = mailsOf(call.me());
    std::erase_if(mails, [](const Value& one) { return one["receive"] == 1; });
    // Must come before `listMail`, which reads the stored list again.
    keepMails(call.me(), mails);
    return listMail(call);
}

Value seeTreatments(Call& call)
{
    // Asking for the list of treatments does not clear this sign, unlike the one for defence
    // reports.
    call.me().setIn({"new_sign", "treat_sign"}, 0);
    return done();
}

} // namespace

void addMail(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_GET_MAIL_INFO_CODE, list},
        {ACT_MAIL_GET_READ_CODE, readMail},
        {ACT_MAIL_GET_REWARD_CODE, claimMail},
        {ACT_MAIL_REWARD_ALL_CODE, claimAll},
        {ACT_MAIL_DELETE_CODE, deleteMail},
        {ACT_MAIL_DELETE_ALL_CODE, deleteAll},
        {ACT_OPEN_TREAT_SIGN_CODE, seeTreatments},
    });
}

} // namespace qv::server
