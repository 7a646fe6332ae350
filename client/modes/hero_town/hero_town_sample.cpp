/*
 * Registers named samples that open the tower's windows and dialogs with made-up data, without a
 * server's answer. Most of them first call climb(), which writes a whole state into the shared
 * HeroTownModel and sets the guide signs. They then change what is special to them and show the
 * window, which reads the model as it is built. Changes therefore have to come after climb() and
 * before the window.
 */
#include "app/samples/sample.h"
#include "client/modes/hero_town/hero_town_box_info.h"
#include "client/modes/hero_town/hero_town_gift_or_buy_item_view.h"
#include "client/modes/hero_town/hero_town_pack.h"
#include "client/modes/hero_town/hero_town_refresh_guide.h"
#include "client/modes/hero_town/hero_town_select_diffict_view.h"
#include "client/modes/hero_town/hero_town_view.h"
#include "client/modes/hero_town/relic_choice.h"
#include "client/modes/models/hero_town_model.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

using record::Guidance;

/// A climb up to the tenth floor, with a chest to open and a relic to choose.
void climb(int cleared)
{
    // Floors up to cleared get state 1 and the rest 0: climb(9) leaves floors 10 to 24 open,
    // climb(0) all 24. With -1 the difficulty is -1 too and the floors are left out, which is how
    // a season looks before a difficulty is chosen.
    Value floors = Value::map();
    for (int floor = 1; floor <= 24; ++floor)
        floors.set(concat(floor), Value::map({{"tid", floor},
                                              {"state", floor <= cleared ? 1 : 0},
                                              {"soldier", Value::list({20001, 20003, 20005})}}));
    const Value friends = *parseJson(R"({"7": [{"portrait": "head2", "name": "Grub"}],
                       "10": [{"portrait": "head3", "name": "Evergreen"}, {"portrait": "head9", "name": "Skullsplitter"},
                              {"portrait": "head5", "name": "Mo"}, {"portrait": "head1", "name": "عبد الرحمن"}]})");
    HeroTownModel& town = HeroTownModel::getInstance();
    town.takeState(Value::map(
        {{"reset_time", SERVERTIME() + 300000},
         {"difficulty", cleared < 0 ? -1 : 0},
         {"last_difficulty", 0},
         {"selectDifficulty", Value::list({0, 1})},
         {"stage_info", cleared < 0 ? Value::map() : floors},
         {"stage_friend_data", friends},
         {"trial_items", *parseJson(R"({"30000": 1, "30002": 2, "30013": 1, "30018": 1, "30027": 1})")}}));
    // The model outlives a sample, so offers set by an earlier one are replaced with an empty list
    // here.
    town.setBuyItemList(true, Value::list());
    // With both signs set, HeroTownView neither scrolls through the tour of showWayIn() nor points
    // an arrow at the first floor.
    ownPlayer().setGuideSign(Guidance::HEROTOWNMOVEGUIDESIGN, 1);
    ownPlayer().setGuideSign(Guidance::HEROTOWNSTARTGUIDESIGN, 1);
}

const char* relics =
    R"({"award_type": "trial_item", "awards": [{"trialItemId": 30002}, {"trialItemId": 30013}, {"trialItemId": 30027}]})";
const char* soldiers = R"({"award_type": "soldier", "awards": [
    {"sid": 20001, "snum": 10}, {"sid": 20003, "snum": 10}, {"sid": 20005, "snum": 10}]})";
const char* goods = R"({"award_type": "buy_item", "uuid": "1", "awards": [
    {"itemId": 58000, "itemNum": 5, "origPrice": 100, "price": 60}, {"itemId": 59952, "itemNum": 1, "origPrice": 150, "price": 90000}]})";

// The samples for a single relic, a chest and the season notice do without climb(): they hand
// their dialog an id, a list of awards or a callback.
const Sample samples[] = {
    {"hero_town",
     [] {
         climb(9);
         // The view shows the box of relics on a floor whose choseBox is set, here on the last
         // floor cleared.
         HeroTownModel::getInstance().setFloorField(9, "choseBox", *parseJson(relics));
         // The offer ends five seconds from now, so its countdown can be watched running out.
         HeroTownModel::getInstance().setBuyItemList(
             false, Value::map({{"awards", *parseJson(goods)}, {"end_time", SERVERTIME() + 5000}}));
         showWindow<HeroTownView>();
     }},
    {"hero_town_begins",
     [] {
         // No difficulty is chosen yet, so the view asks for one shortly after it enters.
         climb(-1);
         showWindow<HeroTownView>();
     }},
    {"hero_town_first",
     [] {
         climb(0);
         // Taken back after climb() has set it, so that the arrow appears on the start button of
         // floor 1.
         ownPlayer().setGuideSign(Guidance::HEROTOWNSTARTGUIDESIGN, 0);
         showWindow<HeroTownView>();
     }},
    {"hero_town_relics",
     [] {
         climb(9);
         showWindow<HeroTownPack>();
     }},
    {"hero_town_relics_none",
     [] {
         climb(0);
         // climb() has just handed out five kinds of relics; this empties the box again to show
         // the bare shelf.
         HeroTownModel::getInstance().setTrialBoxItem(Value::map());
         showWindow<HeroTownPack>();
     }},
    {"hero_town_relics_in_battle",
     [] {
         climb(9);
         showDialog<HeroTownFightPack>(Callback<>());
     }},
    {"hero_town_relic", [] { showDialog<HeroTownPackItemInfo>(30013); }},
    {"hero_town_choice",
     [] {
         climb(9);
         showDialog<HeroTownYiWuSelectView>(9, *parseJson(relics));
     }},
    {"hero_town_soldiers",
     [] {
         climb(9);
         // The same dialog as for relics, fed with awards of the type soldier.
         showDialog<HeroTownYiWuSelectView>(9, *parseJson(soldiers));
     }},
    {"hero_town_offers",
     [] {
         climb(9);
         HeroTownModel::getInstance().setBuyItemList(
             false, Value::map({{"awards", *parseJson(goods)}, {"end_time", SERVERTIME() + 5000}}));
         showDialog<HeroTownGiftOrBuyItemView>();
     }},
    {"hero_town_chest",
     [] {
         showDialog<HeroTownBoxInfo>(
             Awards{{"coin", 11000}, {"wood", 11000}, {"credits", 10}, {59951, 1}, {58000, 5}});
     }},
    {"hero_town_season", [] { getRunningScene()->add(create<HeroTownRefreshGuide>(Callback<>()), 100); }},
};

} // namespace

} // namespace qv
