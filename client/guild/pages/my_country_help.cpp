/*
 * Shows the guild's requests for help as cards, with a count for each kind and two buttons that
 * light up when they can be used. Rows from the model, an event or an answer to a call pass
 * through refreshScrollView into show, which recounts them and refills the list. The server clock
 * drives tick, which asks for new rows while the page is visible, drops the player's own requests
 * that have run out and moves the bars of the rest.
 */
#include "client/guild/pages/my_country_help.h"

#include "client/fight/fight.h"
#include "client/guild/pages/rpc_guild_pages.h"
#include "client/kit/animate_figures.h"
#include "client/kit/function_info_view.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int64_t secondsBetweenRenewals = 60;

struct KindLook {
    HelpRequest::Kind kind;
    const char* name;
};
// Drives both the counts at the top and the type text on a card. fillCard looks a kind up here
// without checking for a miss, so a new kind needs an entry before a request can carry it.
constexpr KindLook looks[] = {{HelpRequest::captivity, "state_1059"},
                              {HelpRequest::slaveWork, "state_1060"},
                              {HelpRequest::trainingChest, "train_box"},
                              {HelpRequest::crafting, "product_mark"}};

/// Whom the card shows behind bars: one who cannot go, or one who has to work.
void showCaptive(Node& place, HelpRequest::Kind kind)
{
    const bool works = kind == HelpRequest::slaveWork;
    const char* figure = works ? "Slave001" : "Soldier001";
    // The name set further down tells which figure already stands here. A card refilled with the
    // same kind keeps its figure and the animation goes on undisturbed, while another kind clears
    // the place first.
    if (place.childByName(figure))
        return;
    place.removeChildren();
    std::unique_ptr<Figure> captive =
        works ? QuorvaleAnimate::playSlave001Animation("wakuang") : Skeleton_getAvatar(figure);
    if (!works)
        captive->play("walk", Loop::Yes);
    captive->setName(figure);
    // The soldier is brought to a height of 190 whatever the size of his skeleton: one 95 high is
    // scaled by 2. The slave has a fixed scale instead.
    captive->setScale(works ? 0.78f : 190 / captive->height());
    place.add(std::move(captive));
}

void setEnabled(Ui& ui, const char* button, bool enabled)
{
    ui.child<Button>(button).setLook(enabled ? Button::Look::Normal : Button::Look::Disabled);
}

} // namespace

MyCountryHelp::MyCountryHelp(Size area) : GuildPage("country_new/Page_Help", area)
{
    ui.onTap("btn_info", [] { showDialog<FunctionInfoView>("country_help_info"); });
    ui.onTap("btn_help_all", [this] { helpAll(); });
    ui.onTap("btn_box", [this] { askAboutChest(); });

    using namespace GameEvent;
    // Both events carry the rows under "data", in the same form as the answer to the request in
    // onShown.
    for (const std::string_view change : {COUNTRY_NEW_HELP_REFRESH_VIEW, EVENT_COUNTRY_SOCKET_REFRESH_HELP})
        addEventListener(change, {this, [this](const Event& event) { refreshScrollView(event["data"]); }});
    addEventListener(UPDATE_SERVERTIME, {this, [this] { tick(); }});
    // The rows that the model already holds fill the page at once; onShown then asks for newer
    // ones.
    refreshScrollView(Value::list(CountryNewNeedModel::getInstance().getSociatyHelpData()));
}

void MyCountryHelp::onShown()
{
    // Puts off the renewal in tick, as this method asks for the list itself. Shown at server time
    // 1000, the page renews at 1060.
    renewsAt_ = SERVERTIME() + secondsBetweenRenewals;
    RpcCode::onFindCountryApplyHelpListHandle(
        {this, [this](const Value& answer) { refreshScrollView(answer["data"]); }});
}

void MyCountryHelp::refreshScrollView(const Value& rows) { show(helpRequests(rows)); }

void MyCountryHelp::show(std::vector<HelpRequest> requests)
{
    for (const auto& [kind, name] : looks)
        ui.setText(
            concat("count_", kind, "/ttf"),
            concat(getTipStr(name), " (", std::ranges::count(requests, kind, &HelpRequest::kind), ")"));
    // One chest request of his own is enough to turn the chest button off; those of other members
    // do not count.
    const bool asksAboutChest = std::ranges::any_of(requests, [](const HelpRequest& request) {
        return request.isOwn && request.kind == HelpRequest::trainingChest;
    });
    setEnabled(ui, "btn_help_all", std::ranges::any_of(requests, &HelpRequest::canHelp));
    setEnabled(ui, "btn_box", !asksAboutChest);
    // Has to stay last, since the vector is moved away here and the counts and both buttons read
    // it.
    requests_.show(std::move(requests));
}

void MyCountryHelp::fillCard(Ui& card, const HelpRequest& request)
{
    // Relies on the order of the enumeration: a kind up to and including slaveWork gets a figure
    // behind bars, a later one an item icon.
    const bool isCaptive = request.kind <= HelpRequest::slaveWork;
    const std::string count = concat(request.helpers, "/", request.mostHelpers);
    if (request.isOwn)
        card.setText("ttf_name", getTipStr("guide_1034"));
    else
        card.setTyped("ttf_name", request.name);
    card.setText("ttf_type", getTipStr(std::ranges::find(looks, request.kind, &KindLook::kind)->name));

    card.setVisible("captive", isCaptive);
    if (isCaptive)
        showCaptive(card.child("captive/figure"), request.kind);
    card.put("icon", isCaptive || request.item == 0 ? nullptr : createItemIcon(request.item).node);

    card.setVisible("tick", request.hasHelped);
    card.setVisible("offer", !request.isOwn);
    card.setPicture("offer",
                    request.canHelp() ? "common_btn_new_single_1.png" : "common_btn_new_single_5.png");
    card.setText("ttf_offer", count);
    card.setVisible("own", request.isOwn);
    card.setText("ttf_count", count);
    if (request.isOwn)
        showProgress(card, request);
    // The handler keeps its own copy of the request, because the parameter is a reference that
    // need not outlive this call.
    card.onTap("bg", [this, request] {
        if (request.canHelp())
            help({request.id});
    });
}

// Used when a card is filled and again on each tick, so it must also be able to hide the bar of a
// request that has no progress.
void MyCountryHelp::showProgress(Ui& card, const HelpRequest& own)
{
    const std::optional<HelpProgress> progress = progressOf(own);
    card.setVisible("bar_bg", progress.has_value());
    if (!progress)
        return;
    card.setShare("bar", progress->percent, 100);
    card.setText("ttf_time",
                 GlobalTimeFormat(progress->secondsLeft, {.shortForm = true, .isDuration = true}));
}

void MyCountryHelp::tick()
{
    // The next time is set before the call goes out; otherwise each tick would send another until
    // the answer came. A hidden page does not renew, and catches up through onShown.
    if (visible() && renewsAt_ <= SERVERTIME()) {
        renewsAt_ = SERVERTIME() + secondsBetweenRenewals;
        RpcCode::renewGuildHelp({});
    }
    std::vector<HelpRequest> open = requests_.elements();
    const auto isOver = [](const HelpRequest& request) {
        // A request of another member, or one without progress, never counts as over here and
        // stays until the server sends a list without it.
        const std::optional<HelpProgress> progress = request.isOwn ? progressOf(request) : std::nullopt;
        return progress && progress->secondsLeft <= 0;
    };
    // Showing the shortened list refills the cards and their bars, and corrects the counts and
    // buttons too, so nothing is left to do in this tick.
    if (std::erase_if(open, isOver) > 0)
        return show(std::move(open));
    // Stops at the first request that is not his own, which counts on his own standing at the
    // front of the list. A row may have no node at the moment and is then passed over.
    for (size_t i = 0; i < open.size() && open[i].isOwn; ++i)
        if (Node* card = requests_.view().row(static_cast<int>(i)))
            showProgress(card->data<Ui>(), open[i]);
}

void MyCountryHelp::help(const std::vector<Value>& requests)
{
    RpcCode::onCountryApplyClickHandle(requests, {this, [this](const Value& answer) {
                                                      // An answer without a list leaves the cards as they
                                                      // are instead of emptying them.
                                                      if (answer["data"].isList())
                                                          refreshScrollView(answer["data"]);
                                                  }});
}

void MyCountryHelp::helpAll()
{
    std::vector<Value> open;
    // Gathers the ids so that a single call serves them all, and sends none if there is nobody to
    // help.
    for (const HelpRequest& request : requests_.elements())
        if (request.canHelp())
            open.push_back(request.id);
    if (!open.empty())
        help(open);
}

void MyCountryHelp::askAboutChest()
{
    // The look that show gave the button doubles as the flag for whether asking is allowed, so
    // there is no separate field to keep in step.
    if (ui.child<Button>("btn_box").look() == Button::Look::Normal)
        openTrainingChestsForHelp();
}

} // namespace qv
