/*
 * Shows what benefits the player has at present, a page for each, and reminds him of VIP cards
 * that end. HomeVipView asks pagesNow() once, when it is made, then builds the listed pages and
 * keeps their titles in the same order, so that a page number serves for both. The pages for the
 * shield, a servitude and experience refresh their texts by themselves with each server time
 * event. startBenefits() hands the reminder to the HUD, which decides when to open it.
 */
#include "client/shop/vip/home_vip_view.h"

#include "client/hud/hud.h"
#include "client/kit/defence_bonus.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/ways/paying.h"
#include "client/player/experience.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/shop/shop.h"
#include "client/shop/vip/vip_cards.h"
#include "client/tables/config_help.h"
#include "engine/ui/page_view.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

std::string withTime(const char* key, int64_t seconds)
{
    return formatText(getTipStr(key), GlobalTimeFormat(seconds, {.isDuration = true}));
}

/// The shield, or a servitude: a picture, how long it lasts, and what it means.
class FactPage : public Node
{
public:
    // `lasts` and `isOver` are text keys, the first with a place for the time. `secondsLeft` is a
    // function, not a number, so that each tick reads the player's present state.
    struct Fact {
        const char *picture, *lasts, *isOver;
        int64_t (*secondsLeft)();
        std::string meaning;
    };
    explicit FactPage(Fact fact) : fact_(std::move(fact)), ui_(Layout::loadNode("alert/Page_Fact"))
    {
        ui_.addTo(*this);
        ui_.setPicture("picture", fact_.picture);
        ui_.setText("ttf_shuoming", fact_.meaning);
        // Fills in the time at once, without waiting for the first event.
        tick();
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &FactPage::tick});
    }

private:
    void tick()
    {
        const int64_t left = fact_.secondsLeft();
        // Zero and less both count as over, so a negative time is not shown.
        ui_.setText("ttf_release_time", left > 0 ? withTime(fact_.lasts, left) : getTipStr(fact_.isOver));
    }

    Fact fact_;
    Ui ui_;
};

class SlavesPage : public Node
{
public:
    SlavesPage() : ui_(Layout::loadNode("alert/Page_List"))
    {
        ui_.addTo(*this);
        const std::vector<DefenceBonus> bonuses = DefenceBonus::ofSlaves(ownPlayer());
        const auto active = std::ranges::count(bonuses, true, &DefenceBonus::isActive);
        // Reads as active of all: two active bonuses of five give "2/5".
        ui_.setText("ttf_release_time",
                    formatText(getTipStr("vip_cur_slave_count"), concat(active, "/", bonuses.size())));
        ui_.setText("ttf_shuoming", getTipStr("vip_slave_uses"));
        // This list is filled once and not kept, while ExperiencePage holds on to its own to fill
        // it again with each tick.
        RowList<DefenceBonus>(ui_, {.row = "fight_world/Node_Fight_Pro_Item"}, DefenceBonus::fill)
            .show(bonuses);
    }

private:
    Ui ui_;
};

class ExperiencePage : public Node
{
public:
    ExperiencePage() : ui_(Layout::loadNode("alert/Page_List"))
    {
        ui_.addTo(*this);
        ui_.setText("ttf_shuoming", getTipStr("vip_exp_desc"));
        showCards();
        GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {this, &ExperiencePage::showCards});
    }

private:
    // Runs with each server time event, so the total rate and the rows are read afresh while the
    // times run down.
    void showCards()
    {
        const std::string rate = concat(experienceBonus(), "%");
        ui_.setText("ttf_release_time", formatText(getTipStr("vip_training_exp_add"), rate));
        cards_.show(ownPlayer().getExpBuffs());
    }
    static void fillCard(Ui& row, const BuffModel& card)
    {
        constexpr int64_t lesserCard = 62006;
        row.setPicture("sign", card.id == lesserCard ? "56012.png" : "56014.png");
        // A card that has run out but is still listed shows zero, not a negative time.
        row.setText("ttf_1", withTime("vip_1000", std::max<int64_t>(0, card.time - SERVERTIME())));
        row.setText("ttf_2", concat("+", card.getValue(), "%"));
    }

    Ui ui_;
    // Takes ui_ on being initialised, so it has to be declared after it.
    RowList<BuffModel> cards_{ui_, {.row = "alert/Node_Exp_Card"}, fillCard};
};

std::unique_ptr<Node> vipPage()
{
    Ui page = Layout::loadNode("alert/Page_Vip");
    addVipCards(page.child("cards"), false);
    page.setText("ttf_shuoming", concat(getTipStr("shop_1000"), " ", getTipStr("shop_1001")));
    // Hands the root to the caller, as `page` itself ends here.
    return page.takeRoot();
}

std::unique_ptr<Node> shieldPage()
{
    return create<FactPage>(FactPage::Fact{
        .picture = "btn_set_defense.png",
        .lasts = "3380",
        .isOver = "vip_no_shield",
        .secondsLeft = [] { return ownPlayer().getProtectedTime().secondsLeft; },
        .meaning = concat(getTipStr("vip_slave_desition"), "\n", getTipStr("vip_slave_desition1"), "\n",
                          getTipStr("vip_slave_desition2"))});
}

std::unique_ptr<Node> slavePage()
{
    // Servitude comes first: whoever serves sees when he is free, even if he holds slaves too.
    if (!ownPlayer().isMySlave())
        return create<SlavesPage>();
    return create<FactPage>(
        FactPage::Fact{.picture = "btn_cage.png",
                       .lasts = "vip_cur_slave_over_time",
                       .isOver = "vip_free",
                       .secondsLeft = [] { return ownPlayer().getMySlave().secondsLeft(); },
                       .meaning = getTipStr("vip_slave_desc")});
}

} // namespace

// `make` is called only for pages that remain listed, so a page is not built in vain.
struct HomeVipView::Page {
    std::string_view name;
    const char* title;
    bool isListed;
    std::unique_ptr<Node> (*make)();
};

std::vector<HomeVipView::Page> HomeVipView::pagesNow() const
{
    const GameUser& me = ownPlayer();
    const bool isSlave = me.isMySlave();
    // The order here is the order of the pages. The shield is listed in every case, so there is at
    // least one page and titles_ is not empty.
    std::vector<Page> pages{
        {"vip", "vip_card", me.isOpenVip(), vipPage},
        {"time", "3379", true, shieldPage},
        {"slave", isSlave ? "vip_slave" : "slave_owner", isSlave || !me.getSlaveUids().empty(), slavePage},
        {"exp", "shop_1012", !me.getExpBuffs().empty(),
         []() -> std::unique_ptr<Node> { return create<ExperiencePage>(); }}};
    std::erase_if(pages, [](const Page& page) { return !page.isListed; });
    return pages;
}

HomeVipView::HomeVipView(std::string_view gotoPage) : Dialog("alert/Layer_Alert_Home_Vip")
{
    auto& view = ui.child<PageView>("page_view");
    int first = 0;
    for (const Page& page : pagesNow()) {
        // The number of titles so far is the place that this page will get. If the page asked for
        // is not listed, `first` stays 0; with all four listed, "exp" is 3.
        if (page.name == gotoPage)
            first = static_cast<int>(titles_.size());
        titles_.push_back(getTipStr(page.title));
        view.addPage().add(page.make());
    }
    // Set only after the loop, since the handler looks the title up in titles_.
    view.onTurn([this](int page) { onUpdateTitle(page); });
    view.showPage(first);
    // Sets the title and the dots for the opening page directly, without counting on showPage() to
    // report a turn.
    onUpdateTitle(first);
}

void HomeVipView::onUpdateTitle(int page)
{
    setTitle(titles_.at(static_cast<size_t>(page)));
    ui.child<PageDots>("dots").show(page, static_cast<int>(titles_.size()));
}

HomeVipDisView::HomeVipDisView(Callback<> onClosed) : Dialog("alert/Layer_Alert_Vip_Ends")
{
    removeFunc = std::move(onClosed);
    addVipCards(ui.child("cards"), true);
    ui.onTap("btn_vip_sure", [this] {
        // "vip" is the page name that ShopView takes for its gifts with the dialog of the cards on
        // top.
        goShopBuy({.page = "vip"});
        onClose();
    });
}

void openBenefits(std::string_view page) { showDialog<HomeVipView>(page); }

void startBenefits()
{
    // The HUD's callback is passed on to the dialog, which keeps it as its removeFunc.
    hudWindows().vipRenewal = [](Callback<> onClose) { showDialog<HomeVipDisView>(std::move(onClose)); };
}

} // namespace qv
