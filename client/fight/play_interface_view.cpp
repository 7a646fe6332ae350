/*
 * Keeps the hub's pages and switches between them. changeSelectView is the single way to another
 * page: it makes the page on its first showing, hides the others, sets the header and remembers
 * the tab in the session, from where the next hub takes it. The details of the slaves are a fourth
 * page without a tab of their own and count as part of the slave tab. The guides are made last in
 * the constructor, so the first change of page runs without them.
 */
#include "client/fight/play_interface_view.h"

#include "client/battle/rules/battle_type.h"
#include "client/fight/activities/active_combat_view.h"
#include "client/fight/hub_guides.h"
#include "client/fight/slave_details_view.h"
#include "client/fight/slave_view.h"
#include "client/fight/training/training_hall_view.h"
#include "client/goals/goals.h"
#include "client/kit/function_info_view.h"
#include "client/modes/modes.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/session/session.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;
using Page = PlayInterfaceView::Page;

namespace
{

// Also indexed by PlayTab less one: a PlayTab of value 2 opens tabs[1], the training.
constexpr Page tabs[] = {Page::active, Page::train, Page::slave};

// Titles and subtitle are keys for getTipStr. The rows of `looks` follow the order of Page, so a
// new page needs its row at the same position.
struct PageLook {
    const char* group; // of the header
    const char* title;
    const char* rules = nullptr; // that the help button shows; without them the page helps
    const char* subtitle = nullptr;
};
constexpr PageLook looks[Page::pageCount] = {{"active_node", "battle_explore"},
                                             {"train_node", "1534", "trainHallRule"},
                                             {"slave_node", "1665", "slaveRule"},
                                             {"slave_details_node", "1665", nullptr, "1747"}};

/// Outlives the hub.
struct RememberedTab {
    // Until a tab has been chosen in this session, the hub opens on the slaves.
    Page page = Page::slave;
};

// Pages count from 0 and buttons from 1, so `active` has btn_title_1.
std::string buttonOf(Page tab) { return concat("btn_title_", tab + 1); }

std::string titleOf(const PageLook& look)
{
    return look.subtitle ? concat(getTipStr(look.title), " - ", getTipStr(look.subtitle))
                         : getTipStr(look.title);
}

} // namespace

PlayInterfaceView::PlayInterfaceView(PlayTab tab, bool force)
    : CommonBgView({.layout = "interface/Layer_Play_Interface", .title = getTipStr(1533)})
{
    // There are pictures for 0 to 2; a nation outside that range takes the nearest, so 5 would
    // show cage_yard_2.
    setBackground(concat("commonbg/cage_yard_", std::clamp(ownPlayer().getNationId(), 0, 2), ".png"));
    for (const Page page : tabs)
        ui.onTap(buttonOf(page), [this, page] { changeSelectView(page); });
    ui.onTap("btn_helper", [this] { onHelperHandle(); });

    Page first =
        tab == PlayTab::last ? session().get<RememberedTab>().page : tabs[static_cast<size_t>(tab) - 1];
    // The remembered tab can be the activities even while they are closed, as visiting them there
    // stores it too. Only `force` leads to them then.
    if (first == active && !force && !ownPlayer().isOpenActive().isOpen)
        first = slave;
    changeSelectView(first);

    // Set once for the start, and again after each battle, since a battle may open the activities.
    onActiveStatusHandle();
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_GAME_END,
                                {this, &PlayInterfaceView::onActiveStatusHandle});
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_NORMAL_EXIT,
                                {this, &PlayInterfaceView::checkSeason});
    // Counts at once and then on every update of the server's time, so the number changes without
    // a new visit to the hub.
    const auto countBounties = [this] {
        createTipNum(RewardOfferModel::getInstance().countFinished(),
                     ui.child(buttonOf(active) + "/tip_num"));
    };
    countBounties();
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, countBounties});
    // Comes after the first page is chosen, because the guides may look for their targets on it or
    // change it.
    guides_ = std::make_unique<HubGuides>(*this, ui);
}

PlayInterfaceView::~PlayInterfaceView() = default;

std::unique_ptr<HubPage> PlayInterfaceView::makePage(Page page)
{
    // The cages and the details lead to each other through these callbacks, so neither page needs
    // to know the hub.
    const auto goTo = [this](Page other) {
        return Callback<>{this, [this, other] { changeSelectView(other); }};
    };
    switch (page) {
    case train:
        return create<TrainingHallView>(ui);
    case active:
        return create<ActiveCombatView>(ui);
    case slave:
        return create<SlaveView>(ui, goTo(slave_details));
    default:
        return create<SlaveDetailsView>(ui, goTo(slave));
    }
}

void PlayInterfaceView::changeSelectView(Page page)
{
    etype_ = page;
    // With the details open, the slave tab stays lit, and it is the cages that a new hub shows.
    const Page chosenTab = page == slave_details ? slave : page;
    session().get<RememberedTab>().page = chosenTab;
    for (const Page tab : tabs)
        ui.child<Button>(buttonOf(tab))
            .setLook(tab == chosenTab ? Button::Look::Chosen : Button::Look::Normal);

    // Made before the loop, which needs the page to show it; a page once made is only hidden, so
    // it keeps its state.
    if (!pages_[page])
        pages_[page] = ui.child("container").add(makePage(page));
    for (size_t each = 0; each < pageCount; ++each) {
        ui.setVisible(looks[each].group, each == page);
        if (pages_[each])
            pages_[each]->setVisible(each == page);
    }
    ui.setText("header/ttf_title", titleOf(looks[page]));
    // The activities have neither rules nor a page in need of the button.
    ui.setVisible("btn_helper", page != active);
    setSecondBgVisible(page != slave);
    // Called last, so that the page finds itself visible and the header in place.
    pages_[page]->onShown();
    // Still null during the constructor's own call.
    if (guides_)
        guides_->explainLocks();
}

void PlayInterfaceView::onExit()
{
    CommonBgView::onExit();
    guides_->closed();
}

void PlayInterfaceView::onBackClickHandle()
{
    // From the details, back leads to the cages; from any other page it leaves the hub.
    if (etype_ == slave_details)
        changeSelectView(slave);
    else
        CommonBgView::onBackClickHandle();
}

void PlayInterfaceView::onHelperHandle()
{
    if (const char* rules = looks[etype_].rules)
        showDialog<FunctionInfoView>(rules);
    else
        pages_[etype_]->onHelp(ui.child("btn_helper"));
}

void PlayInterfaceView::onActiveStatusHandle()
{
    ui.child(buttonOf(active) + "/sign")
        .setGrey(ownPlayer().isOpenActive().isOpen ? Grey::None : Grey::Alone);
}

void PlayInterfaceView::checkSeason(const Event& exit)
{
    if (exit["battleType"] != TYPE_OCCUPY || tutorial().isInGuide())
        return;
    // The stages are read after the delay and not now, so that a change arriving within this tenth
    // of a second still counts.
    after(0.1, [] {
        const GameUser::NewStages reached = ownPlayer().getSeasonStage();
        // A new cup, a new hero or a reset of the season is enough by itself to open the season.
        if (reached.cup || !reached.hero.empty() || !ownPlayer().seasonReset.empty())
            openSeason();
    });
}

} // namespace qv
