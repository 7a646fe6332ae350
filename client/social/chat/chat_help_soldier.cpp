/*
 * Leads a guild member from the wish for soldiers to a sent request. openRequestSoldierView checks
 * the room and the waiting time, offers to end the wait for diamonds, then compose fetches the
 * last request and opens ChatHelpSoldier with it. The dialog starts from what that request still
 * lacks, lets another dialog change it, and sends it as a guild chat message. The helpers for the
 * row and the capacity text are shared with that other dialog, so both show the same figures.
 */
#include "client/social/chat/chat_help_soldier.h"

#include "client/channel/request.h"
#include "client/city/city.h"
#include "client/guide/guide.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/training_troops_tip.h"
#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/rules/guild_technology.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/social/chat/chat_help_select_soldier.h"
#include "client/social/models/unheard_lines.h"
#include "client/social/rpc_chat.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"
#include "engine/ui/text_field.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void compose(const MapId& menuOf, int64_t ownRequest)
{
    RpcCode::getMyDonateSoldiers(withSession([menuOf, ownRequest](const Value& lastRequest) {
        showDialog<ChatHelpSoldier>(menuOf, ownRequest, lastRequest);
    }));
}

// Soldiers above the asked level count too: for level 5, groups of 3 at level 4 and 2 at level 7
// give 2.
int64_t countFrom(const std::vector<GuildGroup>& groups, int64_t soldier, int64_t level)
{
    int64_t count = 0;
    for (const GuildGroup& group : groups)
        if (group.soldier.id == soldier && group.soldier.level >= level)
            count += group.count;
    return count;
}

} // namespace

int64_t secondsUntilRequest() { return ownPlayer().getCountryApplyTime() - SERVERTIME(); }

void openRequestSoldierView(const MapId& menuOf, int64_t ownRequest)
{
    if (roomForGuildSoldiers() <= 0)
        return TipLayer::code(3231);
    if (secondsUntilRequest() <= 0)
        return compose(menuOf, ownRequest);
    // A function rather than a number, because the price depends on the seconds left and is asked
    // for again at each update of the server time.
    const auto price = [] {
        return getDiamondsByNeedTime(static_cast<double>(secondsUntilRequest()), "country");
    };
    const auto agreed = [ask = [=] { compose(menuOf, ownRequest); }] {
        if (secondsUntilRequest() <= 0) // it has run out while he thought
            return ask();
        RpcCode::onClearApplyTimeHandle(withSession(ask));
    };
    const auto offer = showDialog<TrainingTroopsTip>(TrainingTroopsTip::Offer{
        .kind = TrainingTroopsTip::ClearHelpCooldown, .diamonds = price(), .func = withSession(agreed)});
    // The listener belongs to the offer, and is added only if the offer was really opened.
    if (offer)
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                    {offer, [offer, price] { offer->setDiamonds(price()); }});
}

SoldierRequest::Needs stillNeeded(const Value& lastRequest, const std::vector<GuildGroup>& held)
{
    std::vector<GuildGroup> given;
    for (const Value& group : lastRequest["sociaty_soldier"].items())
        given.push_back({{group[0].toInt(), group[2].toInt()}, figureOf(group[1])});
    SoldierRequest::Needs needs = SoldierRequest::readNeeds(lastRequest["need_sociaty_soldier"]);
    // Adds what was given for this need to what was still open, then takes off what he holds now.
    // With 4 open, 6 given and 8 held, 4 + 6 - 8 leaves 2. With 3 held it would be 7, cut to the 4
    // that were open; with 12 held it is below zero, becomes 0 and is erased.
    for (auto& [soldier, need] : needs)
        need.count = std::clamp<int64_t>(need.count + countFrom(given, soldier, need.level) -
                                             countFrom(held, soldier, need.level),
                                         0, need.count);
    std::erase_if(needs, [](const auto& need) { return need.second.count == 0; });
    return needs;
}

// The wanted soldiers come first, then those he holds, marked as held so that the lists can grey
// them.
std::vector<WantedSoldiers> wantedSoldiers(const SoldierRequest::Needs& needs)
{
    std::vector<WantedSoldiers> row;
    for (const auto& [soldier, need] : needs)
        row.push_back({{soldier, need.count, need.level, true}});
    for (const GuildGroup& group : ownPlayer().getCountryHelperList())
        row.push_back({{group.soldier.id, group.count, group.soldier.level}, true});
    return row;
}

void fillWanted(Ui& cell, const WantedSoldiers& soldiers)
{
    const NodeRef card = cell.put("unit", createSoldierCard(soldiers.card));
    card->setGrey(soldiers.isHeld ? Grey::Tree : Grey::None);
    // Hidden by default; the dialog that chooses soldiers shows it again after this call for those
    // not held.
    cell.setVisible("img_btn_reduce", false);
}

std::string capacityText(const SoldierRequest::Needs& needs)
{
    const int64_t held = ownPlayer().getCurForce();
    // Used and total capacity: holding 20, with room for 15 and needs that take 5, it reads 25/35.
    return concat(held + SoldierRequest::populationOf(needs), "/", held + roomForGuildSoldiers());
}

// What the guild building and the technology allow, less what he holds. It is 0 without the
// building and can fall below zero when he holds more than allowed, so callers compare with <= or
// < and not with equality.
int64_t roomForGuildSoldiers()
{
    const auto hall = ownPlayer().getCountryBuild();
    return hall ? hall->getReinForce() + checkint(ownPlayer().technologyEffect(campsTechnology)) -
                      ownPlayer().getCurForce()
                : 0;
}

// --- the dialog ------------------------------------------------------------------------------------

ChatHelpSoldier::ChatHelpSoldier(MapId menuOf, int64_t ownRequest, const Value& lastRequest)
    : Dialog("chat/Layer_Country_Help", {.dim = 0.6f}),
      menuOf_(std::move(menuOf)),
      ownRequest_(ownRequest),
      needs_(stillNeeded(lastRequest, ownPlayer().getCountryHelperList()))
{
    ui.child<TextField>("input_bg").setText(getTipStr(3392));
    ui.onTap("img_btn_edit", [this] { choose(); });
    ui.onTap("btn_sure", [this] { send(); });
    ui.onTap("btn_cancel", [this] { onClose(); });
    // Closes the dialog when a change to his own request has 0 at index 1. The test of ownRequest_
    // keeps a player without a request, whose id is 0, from matching a change whose id also reads
    // as 0.
    const auto donated = [this](const Event& event) {
        const Value& change = event["chatList"];
        if (checkint(change[1]) == 0 && ownRequest_ != 0 && checkint(change[0]) == ownRequest_)
            onClose();
    };
    GameEvent::addEventListener(GameEvent::EVENT_UPDATE_DONATE_CHANGE, {this, donated});
    show();
}

void ChatHelpSoldier::show()
{
    row_.show(wantedSoldiers(needs_));
    ui.setText("nums", capacityText(needs_));
}

void ChatHelpSoldier::choose()
{
    // The other dialog takes the needs by value, so needs_ changes only when its callback comes.
    showDialog<ChatHelpSelectSoldier>(
        needs_, Callback<const SoldierRequest::Needs&>{this, [this](const SoldierRequest::Needs& needs) {
                                                           needs_ = needs;
                                                           show();
                                                       }});
}

void ChatHelpSoldier::send()
{
    // Checked again at sending, since the room may have shrunk after the soldiers were chosen, or
    // the needs may come straight from the last request.
    if (SoldierRequest::populationOf(needs_) > roomForGuildSoldiers()) {
        TipLayer::code("state_1042");
        return onClose();
    }
    if (!Request::isAuthenticated()) // it stays open: he may have paid for this
        return TipLayer::code("login_no_connection");
    constexpr int asksForSoldiers = 1;
    // The message is a list of the text, the mark for a soldier request and, only if there are
    // any, the needs.
    Value message = Value::list({ui.child<TextField>("input_bg").text(), asksForSoldiers});
    if (!needs_.empty())
        message.push(SoldierRequest::written(needs_));
    unheardLines().say(SocketSend::guildChat, message);
    onClose();
}

// Every way of closing passes here, so the building's menu comes back after sending as well as
// after cancelling, except during the guide or when no menu was given.
void ChatHelpSoldier::onExit()
{
    Dialog::onExit();
    if (menuOf_ && !tutorial().isInGuide())
        mapTools().alertMenuByBid(menuOf_);
}

} // namespace qv
