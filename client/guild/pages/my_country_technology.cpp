/*
 * Draws the guild's technologies as a tree of slots joined by lines. The constructor sets what the
 * table fixes, such as icons and names, and refresh sets what changes with the guild's progress:
 * colours, locks, levels and the recommended mark. Events trigger a refresh, or scroll the tree to
 * one technology and point an arrow at it for a few seconds.
 */
#include "client/guild/pages/my_country_technology.h"

#include "client/guild/models/country_new_need_model.h"
#include "client/guild/pages/technology_item_view.h"
#include "client/rules/guild_technology.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

namespace
{

constexpr Color lockedLook{150, 150, 150}, openLook{255, 255, 255};
constexpr int arrowTag = 4711;
constexpr double arrowSeconds = 3;

std::string slotOf(const SociatyTechnologyRow& row) { return concat("slot_", row.pos_id); }

} // namespace

MyCountryTechnology::MyCountryTechnology(Size area) : GuildPage("country_new/Page_Technology", area)
{
    ui.child<Button>("img_btn_1").setLook(Button::Look::Chosen);
    ui.onTap("img_btn_2", [] { TipLayer::code("state_1019"); });
    for (const SociatyTechnologyRow& row : tableOf<SociatyTechnologyRow>()) {
        const std::string slot = slotOf(row);
        ui.setPicture(slot + "/icon", concat("country_new_technology_icon_", row.key, ".png"));
        ui.setText(slot + "/ttf_name", ConfigHelp::getTipStr(row.name));
        ui.setVisible(slot, !row.useless);
        // Holds the table row by reference, so the table has to stay loaded for as long as the
        // page can be tapped.
        ui.onTap(slot + "/icon", [&row] { showDialog<TechnologyItemView>(row); });
        // Not every position need have a line in the layout, hence find with a check. A row marked
        // useless loses its line along with its slot, or the line would lead to nothing.
        if (Node* line = ui.find(concat("line_", row.pos_id)))
            line->setVisible(!row.useless);
    }

    using namespace GameEvent;
    for (const std::string_view change :
         {COUNTRY_NEW_REFRESH_RECOMMEND_ID, COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW})
        addEventListener(change, {this, [this] { refresh(); }});
    addEventListener(COUNTRY_NEW_LOCK_AND_GO_TO,
                     {this, [this](const Event& event) { technologyLockGoTo(event["id"].toText()); }});
    refresh();
}

void MyCountryTechnology::refresh()
{
    const Value& technologies = CountryNewNeedModel::getInstance().getTechnologyData();
    // The earlier choice goes in and the new one is kept, so each refresh builds on the one
    // before. It must come before the loop, which compares every key with it.
    recommended_ = recommendedTechnology(technologies, recommended_);
    for (const SociatyTechnologyRow& row : tableOf<SociatyTechnologyRow>()) {
        const GuildTechnology technology(row, technologies);
        const std::string slot = slotOf(row);
        const Color look = technology.isUnlocked() ? openLook : lockedLook;
        ui.child(slot + "/icon").setColor(look);
        ui.setVisible(slot + "/lock", !technology.isUnlocked());
        ui.setVisible(slot + "/recommended", row.key == recommended_);
        ui.setText(slot + "/ttf_level", concat(technology.level(), "/", technology.levels()));
        // The line takes the same colour as its slot, so a locked technology is grey together with
        // the line of its position.
        if (Node* line = ui.find(concat("line_", row.pos_id)))
            line->setColor(look);
    }
}

void MyCountryTechnology::technologyLockGoTo(const std::string& id)
{
    // An id that the table does not hold is ignored, and an arrow already on show stays.
    const SociatyTechnologyRow* row = tableOf<SociatyTechnologyRow>().find(id);
    if (!row)
        return;
    auto& tree = ui.child<ScrollView>("tree");
    // Only one arrow may stand in the tree, so one that is still pointing from an earlier call is
    // taken away first.
    if (Node* earlier = tree.content().childByTag(arrowTag))
        earlier->remove();
    const Point slot = ui.child(slotOf(*row)).position();
    // Positions count from the bottom but the scroll percentage from the top, hence the
    // subtraction. A slot at 300 in a content 1200 high scrolls to 75 percent.
    tree.scrollToPercent({0, 100 - 100 * slot.y / tree.content().height()});
    Node& arrow = guideArrowAction().addTo(tree.content(), 1);
    // The tag is how the next call finds this arrow, as no field keeps it.
    arrow.setTag(arrowTag);
    arrow.setPosition(slot + Point{0, 50});
    arrow.after(arrowSeconds, [&arrow] { arrow.remove(); });
}

} // namespace qv
