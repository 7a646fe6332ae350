/*
 * Builds three views entirely in their constructors, from the hero or story handed in. They
 * register for no changes, so a later change of the hero needs a new view. Portrait, background,
 * identity and medals come from the shared drawing functions, and the figures from attributesOf.
 */
#include "client/army/heroes/hero_pages.h"

#include "client/army/heroes/hero_facts.h"
#include "client/army/heroes/hero_looks.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/layout_format.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "engine/scene/stage.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

HeroAttributeView::HeroAttributeView(const HeroValues& hero) : Dialog("hero/Layer_Alert_Hero_Attribute")
{
    ui.child("layout_hero").add(heroPortrait(hero));
    // A hero not yet summoned has level 0 and is titled as level 1.
    ui.setText("ttf_name", hero.getName() + formatText(ConfigHelp::getTipStr(3116),
                                                       std::max<int64_t>(hero.getLevel(), 1)));
    int number = 0;
    for (const HeroFact& fact : attributesOf(hero)) {
        Ui row = Layout::loadNode("hero/Node_Hero_Attribute_Item");
        // Counted up before use, so the first row is 1: odd rows show img_icon, and the position
        // below puts row 3 three row heights under the origin.
        row.setVisible("img_icon", ++number % 2 == 1);
        row.setPicture("icon", fact.icon);
        row.setText("ttf", fact.title);
        row.setText("ttf_new", fact.value);
        Node& added = row.addTo(ui.child("rows"));
        added.setPosition(0, -added.height() * static_cast<float>(number));
    }
}

HeroInfoView::HeroInfoView(Point pos, std::string_view story)
{
    constexpr float mostLines = 220, frame = 76; // heights
    Ui ui = Layout::loadNode("hero/heroInfo/Node_Hero_Info");
    ui.addTo(*this).setPosition(pos);
    ui.setText("ttf_content", story);
    Node &body = ui.child("layout_bg"), &text = ui.child("ttf_content");
    // A text 100 high gives a body of 176 without scrolling; one of 300 is cut to 220, gives 296
    // and scrolls.
    ui.resize(body, {body.width(), std::min(text.height(), mostLines) + frame});

    auto& scroll = ui.child<ScrollView>("scroll_content");
    scroll.setContentSize({scroll.width(), text.height()});
    scroll.scrollTo({});
    scroll.setTouchable(text.height() > mostLines);
    // The content is as high as the text, so this point is its upper edge.
    text.setPosition(0, text.height());
    if (text.height() > mostLines)
        bg = body; // else any touch closes it
}

HeroAltarShareView::HeroAltarShareView(const HeroValues& hero)
{
    setSize(theStage().size());
    Ui ui = Layout::loadLayer("hero/heroInfo/Layer_Hero_Altar_Share");
    ui.addTo(*this);
    auto& background = ui.child<Sprite>("bg");
    background.setPicture(backgroundOf(hero));
    // The larger ratio covers the whole stage, and the rest hangs over. A picture of 1000 x 500 on
    // 1280 x 720 gets 1.44, not 1.28. It is reckoned once the picture is set, because it needs
    // that picture's size.
    background.setScale(std::max(width() / background.width(), height() / background.height()));
    LayoutFormat::logo(ui.child("logo"), true);
    ui.child("layout_hero").add(heroPortrait(hero));
    showIdentity(ui, hero);
    for (const SkillModel& skill : hero.getSkillModels()) {
        // The skill's own index picks the slot, not its place in the loop: index 2 fills
        // img_skill_2.
        const std::string slot = concat("img_skill_", skill.index);
        showSkillMedal(ui, slot + "/medal", skill);
        ui.setText(slot + "/ttf_skill_name", skill.getName());
    }
    ui.put("head", create<PlayerHead>(ownPlayer().getPortrait()));
    ui.setText("ttf_id", concat("ID:", UID()));
    ui.setText("ttf_name", hero.getLongName());
}

} // namespace qv
