/*
 * Wires the buttons of the "tips" board to tips of different content, direction, width and
 * alignment. The constructor binds each button through explain(), which keeps a copy of the tip's
 * parameters until the tap. Every tap goes through toggle(), which works on the single tip_ of the
 * page. Texts come from the game's tables or the gallery's own captions.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "app/gallery/skill_text.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/runtime/screen/click.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;
using enum CommonTipView::Type;

std::string headed(std::string_view heading, std::string_view text)
{
    return concat("[color=ffd873 size=22]", heading, "[/color]\n", text);
}

CommonTipView::Params skillTip()
{
    return {.value = headed(getTipStr("skill_30003"), skillText(30003, 5, "8ce824")), .width = 330};
}

// Health and attack are read at index 9 of their growth lists, the tenth entry; population is a
// single figure of the row.
std::vector<TipRow> heroValues()
{
    const HeroRow& hero = tableOf<HeroRow>().at(40001);
    const auto name = [](std::string_view key) { return galleryText(key) + getTipStr(3180); };
    return {{name("tips_health"), withThousands(hero.growth.hp.at(9))},
            {name("tips_attack"), withThousands(hero.growth.attack.at(9))},
            {name("tips_population"), withThousands(hero.population)},
            {name("tips_reach"), getTipStr(hero.attack_info)}};
}

class TipsPage : public BoardPage
{
public:
    explicit TipsPage(Size size) : BoardPage("tips", size, {"item", "icon_skill", "icon_hero_head"})
    {
        explain("skill", skillTip());
        explain(
            "locked",
            {.value = galleryText("tips_needs"), .type = DOWN_RED, .width = 260, .alignment = Align::Center});
        explain("plain", {.value = getTipStr("item_50081_info"), .type = NORMAL, .alignment = Align::Center});
        // `value` is the beginning of the sentence; the callback adds the picture and the closing
        // words once the tip exists, so the picture stands between two texts.
        explain("picture", {.value = galleryText("tips_keys"), .width = 340, .anchorPointX = 0.8f},
                [](CommonTipView& tip) {
                    tip.addImage("#icon_time.png");
                    tip.addText(galleryText("tips_keys_end"));
                });
        explain("columns", {.type = UP, .width = 50, .extraHeight = 30, .special = heroValues()});
        explain("countdown",
                {.type = UP,
                 .width = 260,
                 .alignment = Align::Center,
                 .countDown = TipCountDown{.time = 754, .frontText = galleryText("countdowns_ready")}});
        explain("both",
                {.value = getTipStr("item_59952_info"), .type = UP, .width = 360, .alignment = Align::Center},
                [](CommonTipView& tip) {
                    tip.addCountDown({.time = 3000, .frontText = galleryText("countdowns_opens")});
                });
        explain("story", {.value = headed(getTipStr("xh1005"), getTipStr("h1021")),
                          .type = UP,
                          .width = 400,
                          .anchorPointX = 0.8f});
        explain("left", {.value = headed(getTipStr("xh1003"), getTipStr("h1019")), .type = LEFT});
        explain("right", {.value = headed(getTipStr("xh1006"), getTipStr("h1022")), .type = RIGHT});
        for (const char* corner : {"upper_left", "upper_right"})
            explain(corner, {.value = galleryText("tips_edge"), .type = UP});
        for (const char* corner : {"lower_left", "lower_right"})
            explain(corner, {.value = galleryText("tips_edge")});
    }

    // Opens the same tip as a tap on the "skill" button, so the page does not start empty.
    void onEnter() override { toggle(layout_.child("skill"), skillTip()); }

private:
    void explain(std::string_view name, const CommonTipView::Params& params,
                 void (*append)(CommonTipView&) = nullptr)
    {
        // The capture copies `params`, which the callers pass as a temporary that is gone by the
        // time of the tap.
        addClickEventListenerNew(layout_.child(name), [=, this](Node& button) {
            toggle(button, params);
            // The toggle can leave tip_ empty, and then there is nothing to append to.
            if (tip_ && append)
                append(*tip_);
        });
    }

    // Takes its own copy, because the nodes written into it belong to this one tap; the parameters
    // kept by the button's handler stay as they were for the next.
    void toggle(Node& button, CommonTipView::Params params)
    {
        params.posNode = params.touchNode = button;
        CommonTipView::toggle(tip_, *this, std::move(params));
    }

    // Shared by all buttons, so that toggle() gets the tip of an earlier tap, whichever button it
    // came from.
    Ref<CommonTipView> tip_;
};

} // namespace

std::unique_ptr<Node> tipsPage(Size size) { return create<TipsPage>(size); }

} // namespace qv
