/*
 * Builds the window of a barracks and swaps its single page whenever a tab is chosen. The
 * constructor wires the tabs and loads the first page; after that loadTypeView() records the tab,
 * restyles the buttons and hands a new page to showPage(), which drops the old one first. Choosing
 * a barracks in the list puts a training page in place of the list while the List tab stays
 * chosen. While the guide runs, only the training tab can be seen and there is no close button.
 */
#include "client/army/barracks/training_troops.h"

#include "base/text.h"
#include "client/army/barracks/army_view.h"
#include "client/army/barracks/barracks_list.h"
#include "client/army/barracks/steal_journal.h"
#include "client/army/barracks/training_page.h"
#include "client/channel/rpc_army.h"
#include "client/city/city.h"
#include "client/guide/guide.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr float fullWidth = 1280;
constexpr TrainingTroops::Tab tabs[] = {TrainingTroops::Army, TrainingTroops::Training, TrainingTroops::List,
                                        TrainingTroops::Journal};

std::string buttonOf(TrainingTroops::Tab tab) { return concat("tab_", static_cast<int>(tab)); }

} // namespace

TrainingTroops::TrainingTroops(MapId bid, bool isGoArmy)
    : Dialog("barracks/Layer_TrainingTroops", {.dim = 0.6f, .closesEasily = !guideController().isInGuide()}),
      bid_(std::move(bid))
{
    const bool isGuided = guideController().isInGuide();
    // Shrinks on a narrow stage but does not enlarge on a wide one: a width of 960 gives 0.75, a
    // width of 1600 gives 1.
    ui.child("bg").setScale(std::min(theStage().size().width / fullWidth, 1.f));
    ui.setVisible("btn_close", !isGuided);
    for (const Tab tab : tabs) {
        ui.setVisible(buttonOf(tab), !isGuided || tab == Training);
        ui.onTap(buttonOf(tab), [this, tab] {
            // Without this check a tap on the open tab would throw its page away and build it
            // again.
            if (tab != tab_)
                loadTypeView(tab);
        });
    }
    if (!isGuided)
        removeFunc = withSession([bid = bid_] { mapTools().alertMenuByBid(bid); });
    loadTypeView(isGoArmy && !isGuided ? Army : Training);

    GameEvent::addEventListener(GameEvent::GAME_QV_CLOSE_SOLDIER_VIEW, {this, [this] { onClose(); }});
    GameEvent::addEventListener(GameEvent::EVENT_LEAVEL_GAME, {this, [] { queueEditor().refresh(); }});
    queueEditor().refresh();
}

void TrainingTroops::loadTypeView(Tab tab)
{
    tab_ = tab;
    for (const Tab each : tabs)
        ui.child<Button>(buttonOf(each)).setLook(each == tab ? Button::Look::Chosen : Button::Look::Normal);
    // Puts the plain caption back, since chooseBuildCreate() may have left one with a number.
    ui.setText(buttonOf(List) + "/ttf_tab", getTipStr(2925));
    switch (tab) {
    case Army:
        return showPage(create<ArmyView>());
    case Training:
        return showPage(create<TrainingPage>(bid_));
    case List:
        return showPage(create<BarracksList>(
            bid_, Callback<const MapId&, int>(this, &TrainingTroops::chooseBuildCreate)));
    case Journal:
        auto journal = create<StealJournal>();
        // Taken before the move, after which `journal` is empty. The answer is bound to the page
        // and not to the window, because another tab may have replaced the page by then.
        StealJournal* const asker = journal.get();
        showPage(std::move(journal));
        RpcCode::onStealSoldierJournalCode(
            {asker, [asker](const Value& answer) { asker->show(answer["data"]); }});
    }
}

void TrainingTroops::chooseBuildCreate(const MapId& barracks, int number)
{
    ui.setText(buttonOf(List) + "/ttf_tab", formatText(getTipStr(2931), number));
    // tab_ is still List, so a tap on that tab does nothing here; the way back calls
    // loadTypeView() directly and so passes by that check.
    showPage(create<TrainingPage>(barracks, Callback<>(this, [this] { loadTypeView(List); })));
}

void TrainingTroops::showPage(std::unique_ptr<Node> page)
{
    Node& place = ui.child("page");
    place.removeChildren();
    place.add(std::move(page));
}

} // namespace qv
