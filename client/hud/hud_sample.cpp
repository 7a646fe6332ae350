/*
 * Registers samples that open the HUD's views with made-up data: a friend's city with and without
 * loot, attack reports, level-up dialogs and the tutorial hints. Each sample holds a function that
 * builds its view only when it is called, so the static objects here need no running app or
 * session. FriendsCity puts its friend into the app and the player's record and takes him out
 * again on exit.
 */
#include "app/samples/sample.h"
#include "client/city/main_city_view.h"
#include "client/hud/be_attacked_view.h"
#include "client/hud/home_view.h"
#include "client/hud/level_up_view.h"
#include "client/hud/tip_guides.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"

namespace qv
{
namespace
{

/// The HUD in the city of a friend who is made up for as long as it is there.
class FriendsCity : public PopUpBaseMask
{
public:
    explicit FriendsCity(const char* loot) : PopUpBaseMask(Mask{.swallow = true, .alpha = 1})
    {
        const auto host = std::make_shared<GameUser>();
        host->setUid(uid);
        host->setUserName("Wilhelmina the Unconquerable");
        host->setLevel(31);
        host->is_friend_box = true;
        // The loot is dereferenced as soon as it is parsed, so it must be valid JSON; "[]" stands
        // for a friend with nothing to steal.
        host->setBeStolenSoldierList(*parseJson(loot));
        // HomeView gets only the uid, so the friend has to be registered under it before the view
        // is created.
        app()->setObject(uid, host);
        ownPlayer().addToFriend(uid);
        add(create<HomeView>(HomeView::City{.goHome = [this] { remove(); }}, uid));
    }

    void onExit() override
    {
        PopUpBaseMask::onExit();
        ownPlayer().deleteFriend(uid);
        // The app may be gone by the time the scene is torn down, hence the check.
        if (app())
            app()->deleteObject(uid);
    }

private:
    static constexpr const char* uid = "77";
};

const Sample rich("hud_friend", [] {
    showDialog<FriendsCity>(
        "[[20001, 9], [20102, 4], [20203, 120], [20004, 1], [20105, 2], [20206, 7], [20007, 3]]");
});
const Sample poor("hud_friend_robbed", [] { showDialog<FriendsCity>("[]"); });

/// The oldest first; every third was beaten off.
void showAttacks(int count)
{
    const char* names[] = {"Wilhelmina the Unconquerable", "ذئب الصحراء", "Bo"};
    Value reports = Value::list();
    // Counting down puts the oldest first: 15 lies 9100 * 225 seconds back, and 1 only 9100, about
    // two and a half hours. The loot grows with the fourth power of i, from 1,234 coins to
    // 62,471,250, so short and long figures meet in one list.
    for (int i = count; i > 0; --i) {
        const Value player = Value::map({{"portrait_", concat("head", i)},
                                         {"level", 7 * i},
                                         {"name", names[i % 3]},
                                         {"sociaty_name", i % 2 ? "" : "Wardens of the North"}});
        reports.push(Value::map({{"time", SERVERTIME() - 9'100 * i * i},
                                 {"result", i % 3 ? 0 : 1},
                                 {"trophy", i % 3 ? -12 : 7},
                                 {"awards", Value::map({{"coin", 1'234 * i * i * i * i}, {"wood", 870 * i}})},
                                 {"def_box_key", i % 3 ? 0 : 2},
                                 {"player", player}}));
    }
    showDialog<BeAttackedView>(reports, Callback<>());
}

const Sample oneAttack("attack_report", [] { showAttacks(1); });
const Sample manyAttacks("attack_report_many", [] { showAttacks(15); });

const Sample bothRise("level_up", [] { showDialog<LevelUpView>(10); });
const Sample oneRises("level_up_friends", [] { showDialog<LevelUpView>(5); });
// LevelUpView compares a level with the one below but never goes under 1, so level 1 is compared
// with itself and neither limit can rise.
const Sample noneRises("level_up_plain", [] { showDialog<LevelUpView>(1); });
const Sample bounties("level_up_bounties", [] { showDialog<LevelUpView>(8, LevelUpView::Type::reward); });

std::function<void()> hint(size_t number)
{
    // The running view and the city are looked up when the sample is called, as neither need be
    // there while the table below is being set up.
    return [number] {
        runningView()->add(hud::TipGuides::signsOf(number, ownCityView()->homeView()->params()));
    };
}

const Sample hints[] = {{"hud_hint_stronger", hint(0)}, {"hud_hint_hero", hint(1)},
                        {"hud_hint_battle", hint(2)},   {"hud_hint_season", hint(3)},
                        {"hud_hint_shop", hint(4)},     {"hud_hint_keys", hint(5)},
                        {"hud_hint_soldiers", hint(6)}};

} // namespace
} // namespace qv
