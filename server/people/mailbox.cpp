/*
 * Keeps a player's letters and treatment reports, both lists of limited length among his secrets,
 * and the counts of news under new_sign. Letters of every kind end in keep, which files them and
 * raises mail_sign in the record. The functions that take a Call then push the new count to the
 * client through setSign.
 */
#include "server/people/mailbox.h"

#include "client/channel/codec/socket_ids.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr size_t mostMails = 50, mostTreatments = 20;

void keep(Player& to, Value mail)
{
    // The counter is stored apart from the list, so the number of a removed letter is not used
    // again.
    const int64_t number = to.secret("mails").toInt() + 1;
    to.setSecret("mails", number);

    Value::Items mails = to.secret("mail").items();
    if (mails.size() >= mostMails) { // what still holds gifts goes last
        // The list runs from oldest to newest, so this finds the oldest letter with nothing left
        // to collect. If all hold gifts, the oldest goes together with its gifts.
        const auto done = std::ranges::find(mails, Value(1), [](const Value& one) { return one["receive"]; });
        mails.erase(done == mails.end() ? mails.begin() : done);
    }
    mail.set("id", number);
    mail.set("is_read", 0);
    mails.push_back(mail);
    to.setSecret("mail", Value::list(mails));
    to.setIn({"new_sign", "mail_sign"}, to["new_sign"]["mail_sign"].toInt() + 1);
}

} // namespace

void sendMail(Player& to, std::string_view kind, const Awards& gifts, int64_t time)
{
    Value things = Value::map();
    // A thing listed twice is added up: 5 and 3 become 8, where a plain set would keep only the 3.
    for (const Award& gift : gifts)
        things.set(gift.thing.toText(), things[gift.thing.toText()].toInt() + gift.count);
    // A letter without gifts counts as received from the start and can make room for others early.
    keep(to, Value::map(
                 {{"kind", kind}, {"arawds", things}, {"time", time}, {"receive", gifts.empty() ? 1 : 0}}));
}

void sendMail(Call& call, Player& to, std::string_view kind, const Awards& gifts)
{
    sendMail(to, kind, gifts, call.now());
    // keep has already raised the count, so it is sent as it stands; raiseSign would count the
    // letter twice.
    setSign(call, to, "mail_sign", to["new_sign"]["mail_sign"].toInt());
}

void sendUnclaimed(Call& call, Player& to, std::string_view kind, Awards left)
{
    std::erase_if(left, [](const Award& one) { return one.count <= 0; });
    if (!left.empty())
        sendMail(call, to, kind, left);
}

void sendLetter(Call& call, Player& to, const Value& words)
{
    keep(to, Value::map({{"words", words}, {"arawds", Value::map()}, {"time", call.now()}, {"receive", 1}}));
    setSign(call, to, "mail_sign", to["new_sign"]["mail_sign"].toInt());
}

void noteTreatment(Player& player, const Value& report)
{
    Value::Items reports = player.secret("treatReport").items();
    reports.insert(reports.begin(), report);
    // Without the min, a short list would be filled up to 20 with empty reports.
    reports.resize(std::min(reports.size(), mostTreatments));
    player.setSecret("treatReport", Value::list(reports));
}

void setSign(Call& call, Player& player, const std::string& sign, int64_t count)
{
    player.setIn({"new_sign", sign}, count);
    call.push(player, PushId::newSigns, Value::map({{sign, count}}));
}

void raiseSign(Call& call, Player& player, const std::string& sign)
{
    setSign(call, player, sign, player["new_sign"][sign].toInt() + 1);
}

} // namespace qv::server
