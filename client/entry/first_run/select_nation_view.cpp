/*
 * Lets a new player choose one of three nations and registers him with it. The carousel reports
 * each choice to select, which keeps it in nation_ and redraws land, texts and soldiers from that
 * nation's offer; its touch events hide the greeting bubble and bring it back. confirm sends
 * nation_ to the server, and registered then moves on to the main scene or shows that it failed.
 */
#include "client/entry/first_run/select_nation_view.h"

#include "base/random.h"
#include "client/channel/codec/command_codes.h"
#include "client/entry/first_run/nations.h"
#include "client/entry/first_run/select_nation_btn.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/layout_format.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/app.h"
#include "client/runtime/values/characters.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/works/works.h"
#include "engine/engine.h"
#include "engine/layout/timeline.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

const NationOffer& offerOf(int nation) { return nationOffers.at(static_cast<size_t>(nation)); }

// Only a result of 1 counts as success. Otherwise the server's own message is shown, cut to 300,
// or a general one if it sent none.
void registered(const Value& answer)
{
    if (checkint(answer["result"]) == 1) {
        rememberStoreTab("build"); // a new city can build nothing for its army yet
        app()->enterQvMainScene();
    } else if (answer.has("msg")) {
        TipLayer::play(cutText(answer["msg"].toText(), 300));
    } else {
        TipLayer::code("register_failed");
    }
}

} // namespace

// nation_ is drawn before the carousel is made, so the middle button and the pictures start with
// the same nation. The listeners come later still, so the first nation is shown by direct calls.
GuideSelectNationView::GuideSelectNationView()
    : ui_(Layout::loadLayer("guide/Layer_Guide_Select_Nation")),
      bubble_(Layout::loadNode("guide/Node_Guide_Hero_Dialog")),
      nation_(static_cast<int>(theRandom().whole(0, 2)))
{
    ui_.addTo(*this);
    ui_.child("rays").setOpacity(150);
    ui_.child("rays").run(action::forever(action::rotateBy(60, 360)));
    bubble_.addTo(ui_.child("bubble"));
    addClickEventListenerNew(ui_.child("btn_sure"), [this](Node&) { confirm(); }, {.sound = 0});

    auto& carousel = add(create<SelectNationBtn>(ui_.child("layout_btn"), ui_.child("layout_hero"), nation_));
    const auto selected = [this](const Event& event) {
        select(static_cast<int>(checkint(event["nation_id"])));
    };
    carousel.addEventListener("select_nation", {this, selected});
    carousel.addEventListener("touchBegan", {this, &GuideSelectNationView::hideBubble});
    carousel.addEventListener("touchEnd", {this, &GuideSelectNationView::showBubble});
    showNation();
    showBubble();
    ui_.timeline().play("arrive");
}

// land_before has to be set while nation_ still holds the old choice. Going from 0 to 2 puts
// rigister_bg_1 there and rigister_bg_3 in land, since the land pictures count from 1 but the info
// pictures from 0.
void GuideSelectNationView::select(int nation)
{
    // The land that is left fades above the new one.
    ui_.setPicture("land_before", concat("commonbg/guide/rigister_bg_", nation_ + 1, ".png"));
    nation_ = nation;
    showNation();
    ui_.timeline().play("change");
}

void GuideSelectNationView::showNation()
{
    ui_.setPicture("land", concat("commonbg/guide/rigister_bg_", nation_ + 1, ".png"));
    LayoutFormat::cover(ui_.child("land"));
    LayoutFormat::cover(ui_.child("land_before"));
    ui_.setPicture("info_bg", concat("reg_nation_info_", nation_, ".png"));
    ui_.setText("ttf_nation", getTipStr(offerOf(nation_).name));
    showIntroduction();
    showSoldiers();
}

void GuideSelectNationView::showIntroduction()
{
    ui_.setText("ttf_introduction", getTipStr(offerOf(nation_).introduction));
    auto& scroll = ui_.child<ScrollView>("scroll_introduction");
    Node& words = ui_.child("ttf_introduction");
    // The content is at least as high as the window: words of 120 in a window of 200 give 200 and
    // no scrolling, words of 300 give 300. Placing the words at that height lets them begin at the
    // top either way.
    const float length = std::max(words.height(), scroll.height());
    scroll.setContentSize({scroll.width(), length});
    scroll.setTouchable(length > scroll.height());
    scroll.scrollTo({});
    words.setPosition(0, length);
}

void GuideSelectNationView::showSoldiers()
{
    Node& row = ui_.child("scroll_soldier");
    row.removeChildren();
    float x = 65;
    for (const int id : offerOf(nation_).soldiers) {
        Figure& soldier = row.add(Skeleton_getAvatar(ConfigHelp::getItemConfig(id)["className"].textView()));
        // The tightest limit wins: a figure 200 wide and 100 high in a row of 150 gets the least
        // of 1.7, 0.8 and 1.5, which is 0.8. The negative x scale mirrors it.
        const float scale = std::min({1.7f, 160 / soldier.width(), row.height() / soldier.height()});
        soldier.setScale(-scale, scale);
        soldier.setPosition(std::exchange(x, x + 140), 20);
        soldier.play("stop", Loop::Yes);
    }
}

void GuideSelectNationView::showBubble()
{
    // touchEnd comes after select_nation, so the greeting is already that of the new nation.
    if (std::exchange(isBubbleShown_, true))
        return;
    bubble_.setText("ttf", getTipStr(offerOf(nation_).greeting));
    Node& body = bubble_.child("img_text_bg");
    bubble_.resize(body, {body.width(), bubble_.child("ttf").height() + 40});
    bubble_.timeline().play("ani1");
}

void GuideSelectNationView::hideBubble()
{
    if (std::exchange(isBubbleShown_, false))
        bubble_.timeline().play("ani2");
}

void GuideSelectNationView::confirm()
{
    playSound("click", false, true);
    // The order of the two tests matters: a tap during an animation must return before isWaiting_
    // is set, as no request would follow to clear it.
    if (ui_.timeline().playing() || std::exchange(isWaiting_, true))
        return;
    const auto ended = [this](Http::End end) {
        isWaiting_ = false;
        if (end == Http::End::NoConnection)
            AlertYesNo::confirm({.msg = getTipStr("login_no_answer"), .sureText = getTipStr("retry")},
                                {this, &GuideSelectNationView::confirm});
    };
    Http::post(ACT_REGISTER_CODE, Value::map({{"uid", UID()}, {"nation", nation_}}),
               {.apply = registered, .onEnd = {this, ended}, .tellsLoss = false});
}

} // namespace qv
