/*
 * Shows the defence: the bonuses that strengthen it, a miniature of the units at home, the state
 * of key production and a chest that is opened with keys. The panel loads the layout, and the
 * chest view works on the same one through a reference. Army and city events rebuild bonuses and
 * miniature together, put off and merged into one pass, while a change in key production refreshes
 * only the warning and the status. The chest listens for its own event and redraws itself.
 */
#include "client/channel/rpc_city.h"
#include "client/formation/page/formation_miniature.h"
#include "client/formation/page/formation_page.h"
#include "client/formation/page/overview_panels.h"
#include "client/formation/page/page_lessons.h"
#include "client/kit/defence_bonus.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/ways/defence_sign.h"
#include "client/player/game_user.h"
#include "client/rules/number_text.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

namespace qv::formation
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

// --- what strengthens the defenders -----------------------------------------------------------------------

/// What all his buildings of one kind add together.
DefenceBonus bonusOf(const BuildingLooks& kind, const GameUser& player)
{
    // The count goes into the name and also decides whether the bonus is active, so a kind that he
    // has not built still gets a row, with the value "0".
    int count = 0;
    double sum = 0;
    for (const record::Building& building : player.getDefBuilds())
        if (building->getBid() == kind.getBid()) {
            ++count;
            std::string amount = building->getAddValue().value; // "+15" or "+5%"
            // Only the bare number can be summed, so sign and percent are stripped here and put
            // back below. Two buildings of "+5%" give 5 + 5 and are shown as "+10%".
            std::erase_if(amount, [](char sign) { return sign == '+' || sign == '%'; });
            sum += Value(amount).toReal();
        }
    // The kind's own value supplies the label and tells whether the sum is a percentage; its
    // amount is not used.
    const auto [label, single] = kind.getAddValue();
    return {.icon = kind.getIconAdd(),
            .name = concat(kind.getName(), " (x", count, ")"),
            .label = label,
            .value = count > 0 ? concat("+", numberText(sum), single.ends_with('%') ? "%" : "") : "0",
            .isActive = count > 0};
}

std::vector<DefenceBonus> bonusesOf(const GameUser& player)
{
    std::vector<DefenceBonus> bonuses;
    // Walks the table and not his buildings, so that kinds he lacks are listed too, limited to
    // those of his own faction.
    for (const BuildRow& row : tableOf<BuildRow>())
        if (row.buildtype == "mt" && row.defArmy && row.faction == FACTIONS.at(player.getNationId()))
            bonuses.push_back(bonusOf(BuildingLooks(row.number), player));
    for (const DefenceBonus& bonus : DefenceBonus::ofSlaves(player))
        bonuses.push_back(bonus);
    // Active bonuses move to the front. The partition is stable, so within both groups buildings
    // keep their table order and stay ahead of the slaves' bonuses.
    std::ranges::stable_partition(bonuses, &DefenceBonus::isActive);
    return bonuses;
}

// --- the chest --------------------------------------------------------------------------------------------

/// Works on "box_cont".
class FWStarBoxView : public Node
{
public:
    explicit FWStarBoxView(Ui& ui) : ui_(ui)
    {
        ui_.setText("box_cont/ttf_chest", ConfigHelp::getConfigName(BoxOfDefenseId));
        ui_.onTap("box", [this] { onBoxAwardsHandle(); });
        GameEvent::addEventListener(GameEvent::GAME_QV_FW_DEF_STAR_CHANGE,
                                    {this, &FWStarBoxView::updateData});
        updateData();
    }

private:
    // With 25 keys and 10 needed, the text reads "25/10", the bar is capped at 10 of 10, and the
    // tip shows 2, the number of chests that can be opened.
    void updateData()
    {
        const int64_t keys = ownPlayer().getDefBoxKey();
        ui_.setText("ttf_keys", formatText("%d/%d", keys, need_));
        ui_.setShare("bar_keys", std::min(keys, need_), need_);
        createTipNum(keys / need_, ui_.child("box/tip_num"));

        Node& chest = ui_.child("box/icon");
        // An update can arrive in the middle of the wobble. Without stopping it and restoring the
        // scale, loops would pile up, or the chest would stay squashed once the keys no longer
        // suffice.
        chest.stopAllActions();
        chest.setScale(1);
        if (keys >= need_)
            chest.run(forever(sequence(scaleTo(0.15, 1.1f, 0.9f), scaleTo(0.15, 0.94f, 1.12f),
                                       scaleTo(0.3, 1, ease::backOut), delay(0.7))));
    }

    void onBoxAwardsHandle()
    {
        // Too few keys end in a tip that names the number needed, and no request is sent.
        if (ownPlayer().getDefBoxKey() < need_)
            return TipLayer::play(formatText(getTipStr(3480), need_));
        RpcCode::onOpenDefKeyboxCode(withSession([](const Value& answer) { openBoxShowAwards(answer); }));
    }

    Ui& ui_;
    // At least 1, because updateData divides by it.
    const int64_t need_ = std::max<int64_t>(1, ConfigHelp::getItemConfigNeedKeyNum(BoxOfDefenseId));
};

// --- the tab ----------------------------------------------------------------------------------------------

class DefencePanel : public Node
{
public:
    explicit DefencePanel(Size size)
        : ui_(Layout::loadLayer("fight_world/embattle/Layer_Defence_Panel", size))
    {
        ui_.addTo(*this);
        // Keeps a reference to ui_, so its paths are looked up in this panel's layout.
        add(create<FWStarBoxView>(ui_));
        ui_.onTap("btn_edit", [] {
            KeyLesson::followedToPage();
            gotoQvEmbattle({.isAward = false});
        });
        KeyLesson::checkArrayNotProductGuide(ui_.child("btn_edit"));

        using namespace GameEvent;
        for (const std::string_view event : {EVENT_QV_DEF_ARMY_CHANGE, EVENT_QV_UPDATE_EMBATTLE,
                                             EVENT_CITY_RELOADED, EVENT_HERO_RESURRECTION})
            addEventListener(event, {this, &DefencePanel::redrawSoon});
        // Does not touch the units, so the status is refreshed directly without rebuilding the
        // miniature.
        addEventListener(GAME_QV_CHANGE_YIELD_KEY, {this, &DefencePanel::onKeyChangeHandle});
        setDefArmyHandle();
    }

    std::string_view className() const override { return "DefencePanel"; }

private:
    /// Once, when the record has taken all of an answer.
    void redrawSoon()
    {
        // Drops a redraw that is still waiting, so several events from one answer lead to a single
        // rebuild. It stops every action on the panel node itself, so no lasting animation may be
        // run there.
        stopAllActions();
        after(0, [this] { setDefArmyHandle(); });
    }

    void setDefArmyHandle()
    {
        bonuses_.show(bonusesOf(ownPlayer()));
        std::vector<Listed> units = listedInDefence(ownPlayer());
        // Units that are away do not defend now, so they are left out of the miniature.
        std::erase_if(units, [](const Listed& one) { return one.isAway; });
        Node& cont = ui_.child("cont");
        // The miniature is made anew each time; without this the old ones would remain beneath it.
        cont.removeChildren();
        cont.add(createMiniature(Stance::Defence, units, cont.size()));
        onKeyChangeHandle();
    }

    void onKeyChangeHandle()
    {
        const bool produces = ownPlayer().isBoxKeyProduction();
        ui_.setVisible("warning", !produces);
        // While keys are produced no status is forced; otherwise it is set to false, together with
        // the warning.
        GlobalRefreshEmbattleStatus(ui_.child("status"), produces ? std::nullopt : std::optional(false));
    }

    Ui ui_;
    // Needs ui_ to be built first, so the order of these two members matters.
    RowList<DefenceBonus> bonuses_{ui_, {.row = "fight_world/Node_Fight_Pro_Item"}, DefenceBonus::fill};
};

} // namespace

std::unique_ptr<Node> createDefencePanel(Size size) { return create<DefencePanel>(size); }

} // namespace qv::formation
