/*
 * Ties the boxes in a window's frame to the player's amounts. The table `purses` names for each
 * box its nodes, its event and the functions that read its amount and limit; `keepPursesTrue`
 * shows each once and then lets the events call `show` again. Rewards that land take a path of
 * their own, to `playGain`, which moves the icon and leaves the number alone.
 */
#include "client/kit/window_purses.h"

#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/values/constants.h"
#include "engine/draw/sprite.h"

namespace qv
{

namespace
{

// Without a `limit` a purse has no bar, and its `bar` name is not used.
struct Purse {
    std::string_view label, icon, bar;
    std::string_view changed; // the event
    std::string_view reward;  // its key when one lands
    int64_t (*amount)();
    int64_t (*limit)() = nullptr;
};

constexpr Purse purses[] = {
    {"label_coin", "icon_coin", "coin_slider", GameEvent::EVENT_QV_COIN_CHANGE, "coin",
     [] { return ownPlayer().getCoin(); }, [] { return ownPlayer().getGoldLimit(); }},
    {"label_wood", "icon_wood", "wood_slider", GameEvent::EVENT_QV_WOOD_CHANGE, "wood",
     [] { return ownPlayer().getWood(); }, [] { return ownPlayer().getWoodLimit(); }},
    {"label_diamonds", "icon_diamonds", "", GameEvent::EVENT_QV_CREDITS_CHANGE, "gold",
     [] { return ownPlayer().getCredits(); }},
    {"label_juan", "icon_juan", "", "voucher", "", [] { return featureFacts().voucherNum(); }},
};

void show(Ui& frame, const Purse& purse, bool counts)
{
    // A negative amount is shown as 0, in the label and the bar alike.
    const int64_t amount = std::max<int64_t>(purse.amount(), 0);
    Label& label = frame.child<Label>(purse.label);
    if (counts)
        numChangeEffect(label, amount);
    else
        startCountAt(label, amount);
    if (purse.limit)
        frame.setShare(purse.bar, amount, purse.limit());
}

void playGain(Ui& frame, std::string_view reward)
{
    // Vouchers have an empty `reward`, so an event with an empty key would match them but for the
    // first test.
    for (const Purse& purse : purses)
        if (!reward.empty() && purse.reward == reward)
            PlayTimelineByLayout(frame.child(purse.icon),
                                 GlobalFun::layout("obtain", concat("anim_qv_", reward)));
}

} // namespace

void keepPursesTrue(Node& window, Ui& frame)
{
    for (const Purse& purse : purses) {
        show(frame, purse, false);
        // `purses` lives as long as the program, so holding an entry by reference is fine; `frame`
        // must last as long as the listeners of `window` can be called.
        const auto follow = [&frame, &purse] { show(frame, purse, true); };
        GameEvent::addEventListener(purse.changed, {&window, follow});
        if (purse.limit) // a storage may have grown
            GameEvent::addEventListener(GameEvent::EVENT_BUILD_BUILD_OR_UP_COMPLETE, {&window, follow});
    }
    GameEvent::addEventListener(
        GameEvent::GAME_QV_TIME_LINE_PLAY,
        {&window, [&frame](const Event& event) { playGain(frame, event["key"].textView()); }});
    showFromAnySheet(frame.child<Sprite>("icon_juan"), featureFacts().voucherUrl(), true);
    // Shrinks the row in a frame narrower than the default width, and leaves it at full size in a
    // wider one: half the width gives 0.5, twice the width 1.
    frame.child("purses").setScale(std::min(1.f, frame.child("bg_top").width() / DEVICE_DEFAULT_WIDTH));
}

} // namespace qv
