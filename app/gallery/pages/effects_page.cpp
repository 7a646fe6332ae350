/*
 * Builds a lively scene around three purses, which serve as shared state: slots, chests and the
 * spend button all change them through earn() and hold(). The purses are made first and owned by
 * the page, and the others keep plain pointers or references to them, so they must not be removed
 * before the page goes. Beside this a small battle runs on timers and animation events and sends
 * numbers floating up.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/effects/battle_numbers.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/effects/moving_texts.h"
#include "client/runtime/screen/click.h"
#include "engine/anim/figure.h"
#include "engine/draw/canvas.h"
#include "engine/engine.h"
#include "engine/text/number_label.h"
#include "engine/ui/button.h"
#include "engine/ui/theme.h"

#include <algorithm>
#include <array>

namespace qv
{

using namespace props;

namespace
{

/// A resource at the top of the screen. It earns and spends by itself, and "+" adds to it.
class Purse : public Sprite
{
public:
    Purse(std::string_view icon, int64_t step) : Sprite("hud_bar.png"), step_(step)
    {
        setSize(220, 42);
        icon_ = props::picture(*this, icon, {6, 22}, {58, 58});
        label_ = words(*this, {}, {174, 21}, "button", 24);
        // Anchored at its right end, so the number grows to the left and does not run into the
        // plus sign.
        label_->setAnchor(1, 0.5f);
        addClickEventListenerNew(props::picture(*this, "hud_plus.png", {200, 20}), [this](Node&) { earn(); });
        // The step sets the scale of everything: 37 starts at 1369 and earns 37 to 296 at a time.
        hold(37 * step);
        // Earns or drops to four fifths by chance, in whole numbers: 1369 becomes 1095. An empty
        // purse stays at 0 until it earns.
        every(3, [this] { theRandom().whole(0, 1) ? earn() : hold(amount_ * 4 / 5); });
    }

    void earn()
    {
        hold(amount_ + theRandom().whole(step_, 8 * step_));
        PlayTimelineByLayout(icon_, "obtain/anim_qv_coin");
    }
    // Stores the amount and hands it to the label in one go. All changes come through here, so the
    // stored and the shown amount cannot part.
    void hold(int64_t amount) { numChangeEffect(label_, amount_ = amount); }

private:
    NodeRef icon_;
    Ref<Label> label_;
    int64_t step_, amount_ = 0;
};
using Purses = std::array<Purse*, 3>;

Figure& addFighter(Node& field, std::string_view name, Point at, float facing)
{
    Figure& figure = field.add(create<Figure>(name));
    // `facing` is 1 or -1; the negative one mirrors the figure from left to right.
    figure.setScale(1.35f * facing, 1.35f);
    figure.setPosition(at);
    figure.play("stop", Loop::Yes);
    return figure;
}

// The number goes to the figure's parent and not to the figure, whose mirroring and scale would
// otherwise turn the digits round and enlarge them. It starts 24 below the top of the figure's
// box.
void floatOver(Figure& figure, const char* font, std::string text, void (*letFloat)(NodeRef, FloatEnd))
{
    Node& number = figure.parent()->add(create<NumberLabel>(concat("fonts/", font, ".fnt"), text), 1);
    number.setPosition({figure.position().x, figure.box().top() - 24});
    letFloat(number, {});
}

void addBattle(Node& page, Point middle)
{
    Figure& healed = addFighter(page, "Soldier107", middle + Point{-140, 60}, 1);
    Figure& poisoned = addFighter(page, "Soldier205", middle + Point{130, 50}, -1);
    Figure& struck = addFighter(page, "Soldier201", middle + Point{52, -70}, -1);
    // Heroes stand on the outer sides and look inwards, hence the turned sign: the left one, at
    // -160, faces 1.
    for (const float side : {-1.0f, 1.0f})
        addFighter(page, side < 0 ? "Hero001" : "Hero201", middle + Point{160 * side, -120}, -side);
    Figure& striker = addFighter(page, "Soldier001", middle + Point{-52, -70}, 1);
    healed.every(1.4, [&healed] {
        floatOver(healed, "fight_jia_num", concat("+", theRandom().whole(40, 90)),
                  GlobalBattleAddBloodAction);
    });
    poisoned.every(0.9, [&poisoned] {
        floatOver(poisoned, "fight_du_num", concat("-", theRandom().whole(8, 20)), GlobalBattlePoisondAction);
    });
    striker.play("attack", Loop::Yes);
    // Hits come from the events of the looped attack and not from a timer, so they keep time with
    // the animation. The names of the events are ignored: each one is a hit.
    striker.onEvent = [&struck](const std::string&, const std::string&) {
        const int64_t damage = theRandom().whole(60, 140);
        // Above 115 a hit counts as a heavy one and shows twice its value in another font: 120
        // gives "b240", 115 gives "-115".
        if (damage > 115)
            floatOver(struck, "fight_bao_num", concat("b", 2 * damage), GlobalDoDropAction);
        else
            floatOver(struck, "fight_jian_num", concat("-", damage), GlobalDoDropAction);
    };
}

void addOffer(Node& page, Point at, Purses purses)
{
    Node& card = board(page, {}, at, {400, 350});
    // The board is made without a title, and the moving text takes its place on the ribbon. The
    // board has to bring a child of that name, as the result is used unchecked.
    Node& ribbon = *card.childByName("ribbon");
    ribbon.add(horseRaceLampTTF(galleryText("effects_title"), 26, {ribbon.width() - 36, 30}))
        .setPosition(ribbon.area().center());
    CreateTextFlyEffect(words(card, galleryText("effects_slogan"), {200, 278}, "heading", 24), "r2_25");

    const char* const heaps[] = {"shop_resource_2.png", "shop_resource_5.png", "shop_gold_3.png"};
    for (size_t i = 0; i < purses.size(); ++i) {
        // The strips count down, 4, 3, 2, while the heaps follow the order of the purses, so slot
        // i fills purse i.
        const std::string frame = concat("insufficient_resources_item_quality_strip_", 4 - i, ".png");
        Node& slot = picture(card, frame, {88 + 112 * static_cast<float>(i), 186});
        picture(slot, heaps[i], slot.area().center(), {84, 84});
        // Copies the pointer, because the array is a parameter and gone by the time of a tap.
        addClickEventListenerAndMoveCancel(slot, [purse = purses[i]](Node&) { purse->earn(); });
        if (i != 1)
            continue;
        // The same frame once more, laid exactly over the slot and added to its colours, so that
        // it shines. Only the middle slot gets this.
        Node& light = slot.add(create<Sprite>(frame));
        light.data<Blend>() = Blend::Add;
        light.setAnchor(0, 0);
        light.setSize(slot.size());
        light.setOpacity(110);
        startBreathing(slot, light);
        slot.every(8, [&slot, &light] { startBreathing(slot, light); }); // a tap ends it
    }

    Button& spend = card.add(create<Button>("common_btn_new_single_2.png", galleryText("effects_spend")));
    spend.setName("btn_spend");
    spend.title().apply(theTheme().text("button_red"));
    spend.setSize(220, 62);
    spend.setPosition(200, 76);
    addClickEventListenerNew(spend, [purses](Node&) {
        for (Purse* purse : purses)
            purse->hold(0);
    });
}

void addChest(Node& page, std::string_view name, Point at, Purse& purse)
{
    Node& chest = picture(page, name, at, {112, 112});
    addClickEventListenerNew(chest, [&page, &purse, at](Node&) {
        playEffect(page, "anim_rewards", at);
        purse.earn();
    });
    // A random delay, so that the three chests do not move in step.
    chest.after(theRandom().real(), [&chest] { boxCanOpen(chest); });
}

} // namespace

/// Numbers that count and float, things that want to be tapped, texts that move.
std::unique_ptr<Node> effectsPage(Size size)
{
    auto page = country(size);
    // The battle and the offer stand this far to the left and right of the middle: 281.6 at a
    // width of 1280, and no more than 320 however wide the page.
    const float middle = size.width / 2, spread = std::min(size.width * 0.22f, 320.0f);
    building(*page, "build022_3", {middle + 20, 500});
    building(*page, "build003_4", {middle + 760, 330});

    // Coin, wood, gold: the heaps in addOffer() and the chests below go by this order.
    const Purses purses{&page->add(create<Purse>("coin.png", 3470)),
                        &page->add(create<Purse>("wood.png", 1730)),
                        &page->add(create<Purse>("gold.png", 37))};
    const char* const chests[] = {"59952.png", "59953.png", "59954.png"};
    for (size_t i = 0; i < purses.size(); ++i) {
        // Turns 0, 1, 2 into -1, 0, 1, which sets the purses and chests evenly around the middle
        // one.
        const float place = static_cast<float>(i) - 1;
        purses[i]->setPosition(middle + 10 + 280 * place, size.height - 42);
        addChest(*page, chests[i], {middle + 140 * place, 76}, *purses[i]);
    }
    addBattle(*page, {middle - spread + 20, 320});
    addOffer(*page, {middle + spread + 20, size.height / 2 + 28}, purses);

    for (Node* button :
         {&hudButton(*page, "red", "btn_qiecuo.png", galleryText("theme_attack"), {80, 80}),
          &hudButton(*page, "gold", "btn_sell.png", galleryText("theme_shop"), {size.width - 80, 80})})
        GlobalBtnJump(button);
    return page;
}

} // namespace qv
