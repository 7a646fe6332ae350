/*
 * Shows the own guild's head data above five tabs. A tap goes to choose(), which builds the tab's
 * page if it is missing, hides the others and tells the page that it is shown. Guild events refill
 * the head data or the two number tips without rebuilding a page.
 */
#include "client/guild/country_my_country_view.h"

#include "client/guild/country_create_view.h"
#include "client/guild/guild_record.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/pages/my_country_gift.h"
#include "client/guild/pages/my_country_help.h"
#include "client/guild/pages/my_country_member.h"
#include "client/guild/pages/my_country_rank.h"
#include "client/guild/pages/my_country_technology.h"
#include "client/kit/icons/guild_flag.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "engine/ui/button.h"

namespace qv
{

namespace
{

using View = CountryMyCountryView;

// Gives the pages' constructors one common function signature, so that the table below can hold a
// plain pointer for each.
template <class Page>
std::unique_ptr<GuildPage> page(Size area)
{
    return create<Page>(area);
}

struct TabRow {
    const char* button;
    std::unique_ptr<GuildPage> (*make)(Size area);
};
// Indexed by Tab, so the rows must keep the order of the enum: row 3 has to be the gifts, or
// leadToGifts would open another page.
constexpr TabRow tabs[View::tabCount] = {{"btn_member", page<MyCountryMember>},
                                         {"img_btn_help", page<MyCountryHelp>},
                                         {"btn_technology", page<MyCountryTechnology>},
                                         {"img_btn_gift", page<MyCountryGift>},
                                         {"btn_rank", page<MyCountryRank>}};

} // namespace

CountryMyCountryView::CountryMyCountryView(Size size)
{
    setSize(size);
    ui_ = Layout::loadLayer("country_new/Layer_Country_My_Country_View", size);
    ui_.addTo(*this);
    for (size_t tab = 0; tab < tabCount; ++tab)
        ui_.onTap(tabs[tab].button, [this, tab] { choose(static_cast<Tab>(tab)); });

    showInfo();
    refreshCountryHelpTip();
    onGuildChange({this, &CountryMyCountryView::showInfo});
    using namespace GameEvent;
    addEventListener(COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW, {this, &CountryMyCountryView::showInfo});
    for (const std::string_view change : {REFRESH_COUNTRY_HELP_TIP_NUM, REFRESH_COUNTRY_GIFT_TIP_NUM})
        addEventListener(change, {this, [this] { refreshCountryHelpTip(); }});
    choose(members);
}

void CountryMyCountryView::choose(Tab tab)
{
    Node& area = ui_.child("page");
    if (!pages_[tab]) {
        pages_[tab] = area.add(tabs[tab].make(area.size()));
        // Set once the page exists, so the page's own constructor cannot use it yet; onShown()
        // below already can.
        pages_[tab]->leadToGifts = {this, [this] { choose(gifts); }};
    }
    for (size_t each = 0; each < tabCount; ++each) {
        ui_.child<Button>(tabs[each].button)
            .setLook(each == tab ? Button::Look::Chosen : Button::Look::Normal);
        if (pages_[each])
            pages_[each]->setVisible(each == tab);
    }
    // Runs after the page is visible, and also when the tab in front is tapped again, as nothing
    // above returns early.
    pages_[tab]->onShown();
}

void CountryMyCountryView::showInfo()
{
    const GuildRecord record = GuildRecord::of(guild().getSociatyInfo());
    showGuildFlag(ui_, "flag", record.emblem, record.shield);
    ui_.setTyped("ttf_name", record.name);
    ui_.setText("ttf_id", concat("ID:", record.sid));
    ui_.setNumber("ttf_trophy", record.trophies);
    ui_.setText("ttf_members", record.membersText());

    // Leader (1) and deputy (2) pass. An unknown job counts as plainMember (4), which hides the
    // pen.
    const bool canEdit = guild().getJob().value_or(plainMember) <= deputy;
    ui_.setVisible("img_pen", canEdit);
    // The record is read again at the tap, so the dialog starts from the present data, while
    // canEdit is as old as this call.
    ui_.onTap("info", [canEdit] {
        if (canEdit)
            showDialog<CountryCreateView>(GuildRecord::of(guild().getSociatyInfo()));
    });
}

void CountryMyCountryView::refreshCountryHelpTip()
{
    createTipNum(guild().getCanCountryHelpNum(), ui_.child("img_btn_help/tip_num"));
    createTipNum(guild().getCanGetGiftNum().all, ui_.child("img_btn_gift/tip_num"));
}

} // namespace qv
