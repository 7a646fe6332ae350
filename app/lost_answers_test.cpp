// Every kind of button that pays or claims, with its answer lost: pressed again it pays no second time, and
// its window shows what a new one would. A new one is a line in the table of its players.

#include "app/driver/screen_search.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"
#include "tests/game_fixture.h"

#include <regex>

using namespace qv;
using namespace qv::RpcCode;

namespace
{

struct PayingButton {
    const char* way;  // a sample, and what to tap in it: "hub_cages_empty; cage_1". Empty: the city
    const char* taps; // from there on, and itself: "btn_collect; btn_sure"
    int command;
    /// A sample that shows what the player does not have would do so again.
    bool isComparable = true;
};

class Payer : public GameFixture
{
public:
    explicit Payer(const char* player) : GameFixture(player)
    {
        play({R"(server {"set": {"credits": 90000, "coin": 600000, "wood": 600000, "items.50106": 99}})"});
        for (const ItemRow& item : tableOf<ItemRow>())
            if (item.number >= firstEmblem)
                play({concat(R"(server {"set": {"items.)", item.number, R"(": 99}})")});
        play({"expect mirror"});
    }

    void loseAnswersTo(std::initializer_list<PayingButton> buttons)
    {
        for (const PayingButton& button : buttons)
            loseAnswerTo(button);
    }

private:
    void loseAnswerTo(const PayingButton& button)
    {
        CAPTURE(std::string(button.way));
        CAPTURE(std::string(button.taps));
        go(button.way);
        const std::vector<std::string> taps = steps(button.taps);
        for (size_t i = 0; i + 1 < taps.size(); ++i)
            step(taps[i]);
        const Value place = ask("find " + taps.back())["found"][0];
        const std::string again = concat("tap ", place["x"].toInt() + place["w"].toInt() / 2, " ",
                                         place["y"].toInt() + place["h"].toInt() / 2);

        const size_t before = timesPaid(button.command);
        play({concat(R"(server {"cut": )", button.command, "}"), "tap " + taps.back(), "wait 0.3", again,
              "wait 0.3"});
        CHECK(timesPaid(button.command) == before + 1);
        play({"expect text The server has not answered", "tap AlertYesNo/bg/btn_sure", "wait 1.2"});
        if (const std::string left = look(); button.isComparable && !left.empty()) {
            go(button.way);
            CHECK(left == look());
        }
        play({"expect mirror"});
    }

    static constexpr int64_t firstEmblem = 58000; // from here on lies what raises units
    size_t timesPaid(int command)
    {
        return std::ranges::count_if(sent(command), [](const Value& data) { return data["isBooked"] != 1; });
    }
    static std::vector<std::string> steps(std::string_view listed)
    {
        std::vector<std::string> steps = split(listed, ';');
        for (std::string& step : steps)
            step = step.substr(std::min(step.find_first_not_of(' '), step.size()));
        return steps;
    }
    void step(const std::string& what)
    {
        play({what.starts_with("type ") ? what : "tap " + what, "wait 0.6"});
    }
    void go(std::string_view way)
    {
        const std::vector<std::string> all = steps(way);
        if (way.empty())
            run.samples().close();
        else
            play({"open " + all[0], "wait 1.2"});
        for (size_t i = 1; i < all.size(); ++i)
            step(all[i]);
    }

    static bool isNewsOfChat(const Node& node) { return pathOf(node).find("tip_num") != std::string::npos; }
    /// The words in the window; nothing when it has closed.
    std::string look()
    {
        static const std::regex times("[0-9]+(:[0-9]+)+|[0-9]+[dhms]( [0-9]+[hms])*");
        play({"gone TaskCompleteView", "gone SlaveSeekLayer"});
        std::string all;
        const ScreenSearch search(run.samples().added());
        for (const SeenNode& seen : search.seen())
            if (const std::string text = seen.node->shownText(); !text.empty() && !isNewsOfChat(*seen.node))
                all += concat(seen.node->name(), ": ", std::regex_replace(text, times, "TIME"), "\n");
        return all;
    }
};

void loseAnswers(const char* player, std::initializer_list<PayingButton> buttons)
{
    Payer(player).loseAnswersTo(buttons);
}

} // namespace

TEST_CASE("in the shop and the pack")
{
    loseAnswers("full",
                {{"shop_buy", "btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_buy_free", "btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_buy_chest", "btn_buy_1", ACT_SHOP_BUY_CODE},
                 {"shop_buy_chest", "btn_buy_10", ACT_SHOP_BUY_CODE},
                 {"shop_buy_pack", "ShopViewPack/bg/btn", ACT_SHOP_BUY_CODE},
                 {"shop_buy_two", "bg_2/btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_buy_wood", "btn_buy", ACT_BUY_COIN_OR_WOOD_CODE},
                 {"shop_personal", "PlayerGiftCartView/bg; btn_sure", ACT_PLAYETGIFTCART_RECEIVE},
                 {"pay_coin", "btn_sure", ACT_BUY_COIN_CODE},
                 {"pay_wood", "btn_sure", ACT_BUY_WOOD_CODE},
                 {"item_pack", "btn_use", ACT_USE_ITEMS_BAG_CODE},
                 {"item_pack", "btn_batch", ACT_USE_ITEMS_BAG_CODE},
                 {"item_card", "btn_use", ACT_USE_EXP_CARD_CODE},
                 {"item_hourglass", "btn_use", ACT_USE_HOURGLASS},
                 {"pack_fragments", "ItemFragmentPopupView/bg/btn_buy", ACT_FRAGMENT_SYNTHESIS_CODE}});
}

TEST_CASE("in mail, among friends and in the guild")
{
    loseAnswers("full", {{"mail_letters", "btn_award", ACT_MAIL_GET_REWARD_CODE},
                         {"mail_letters", "btn_collect; btn_sure", ACT_MAIL_REWARD_ALL_CODE},
                         {"mail_letters", "btn_all_delete; btn_sure", ACT_MAIL_DELETE_ALL_CODE},
                         {"friends_hint", "btn_collect", ACT_FRIEND_BOX_CODE},
                         {"friends_requests", "btn_sure", ACT_SOCIAL_AGREE_CODE},
                         {"friends_requests", "btn_refuse", ACT_SOCIAL_REFUSE_CODE},
                         {"friends_recommended", "btn_add", ACT_SOCIAL_APPLY_FRIEND_CODE},
                         {"profile_name_paid", "btn_pay", ACT_CHANGE_NAME_BATTLE},
                         {"guild_applications_many", "btn_sure", ACT_ACCEPT_JOIN_COUNTRY_CODE},
                         {"guild_applications_many", "btn_refuse", ACT_REFUSE_JOIN_COUNTRY_CODE},
                         {"guild_gifts", "scroll_gift_1/bg", ACT_GET_COUNTRY_GIFT_CODE},
                         {"guild_gifts", "img_btn_all", ACT_GET_COUNTRY_GIFT_CODE},
                         {"guild_help", "btn_help_all", ACT_COUNTRY_APPLY_CLICK_CODE},
                         {"guild_settings", "btn_save", ACT_ANNOUNCE_COUNTRY_CODE},
                         {"technology_growing", "btn_diamonds", ACT_COUNTRY_TECHNOLOGY_DONATE},
                         {"technology_growing", "btn_resource", ACT_COUNTRY_TECHNOLOGY_DONATE},
                         {"friends", "my_friends/list/bg; \"Remove friend\"; btn_sure",
                          ACT_SOCIAL_DELETE_FRIEND_CODE},
                         {"guild_member", "img_btn_exit; btn_sure", ACT_EXIT_COUNTRY_CODE},
                         {"guild_founding", "input_name; type Oak; btn_create", ACT_SOCIATY_CREATE_CODE}});
}

TEST_CASE("where fights bring something")
{
    Payer payer("full");
    payer.loseAnswersTo({{"formation_phase", "btn_change", ACT_SEARCH_SLAVE_CODE, false},
                         {"hub_cages_empty", "strip/btn_box", ACT_OPEN_SLAVE_BOX_CODE},
                         {"hub_cages_empty", "btn_search", ACT_SEARCH_SLAVE_CODE},
                         {"formation_phase_training", "btn_saodang; btn_sure", ACT_START_SAODANG_CODE, false},
                         {"training_sweep", "btn_sure", ACT_START_SAODANG_CODE}});
    payer.play({R"(server {"capture": 2})", "expect mirror"});
    payer.loseAnswersTo({{"hub_cages_empty; cage_1", "btn_release; btn_sure", ACT_SLAVE_RELEASE_CODE}});
    payer.play({R"(server {"capture": 2})", "expect mirror"});
    payer.loseAnswersTo({{"hub_cages_empty; cage_1", "complete_btn; btn_sure", ACT_SLAVE_SPEED_FINISH_CODE},
                         {"hub_cages_empty; cage_1", "btn_collect", ACT_SLAVE_GETREWARD_CODE}});

    payer.play({R"(server {"set": {"training.box_data": {"index": -1, "endTime": 0,
                   "boxes": [{"boxId": 59949, "state": 0}, {}, {}]}}})",
                "player again"});
    payer.loseAnswersTo({{"training_chests_none", "item_1/btn", ACT_TRAIN_BOX_UNLOCL},
                         {"training_chests_none", "item_1/btn_pay; btn_sure", ACT_TRAIN_BOX_COMPLETE},
                         {"training_chests_none", "item_1/btn", ACT_TRAIN_BOX_REWARD}});

    payer.play({R"(server {"raid": "falls"})", "expect mirror"});
    payer.loseAnswersTo({{"", "10009_0; btn_ransom; btn_sure", ACT_SLAVE_RANSOM_CODE}});
}

TEST_CASE("where tasks and events bring something")
{
    Payer payer("full");
    payer.loseAnswersTo(
        {{"activities", "btn_get", ACT_GET_ACTIVITY_STAGE_AWARDS},
         {"activity_shop", "\"150\"; btn_buy", ACT_GET_ACTIVITY_SHOP_BUY},
         {"bounties", "\"Claim\"", ACT_GET_REWARD_TASK_AWARDS_CODE},
         {"bounties", "btn_refresh; btn_sure", ACT_REWARD_TASK_REFRESH_CODE},
         {"hero_town_begins", "btn_sure", ACT_HERO_TOWN_SELECT_DIFFIC_CODE},
         {"hero_town_choice", "640 400; \"Choose\"", ACT_HERO_TOWN_CHOSE_BOX},
         {"hero_town_offers", "480 400; cards/btn", ACT_HERO_TOWN_BUYITEM_Buy_CODE},
         {"tasks_achievements_full", "btn_receive", ACT_ACHI_TASK_CODE, false}, // they keep their places
         {"tasks_daily_new", "btn_receive", ACT_EVERYDAY_TASK_CODE},
         {"tasks_growth", "layout_grow/btn_claim", ACT_REWARD_LEVEL_TASK_AWARD},
         {"tasks_growth", "layout_lv/btn_claim", ACT_REWARD_PLAYER_LEVEL_AWARD},
         {"season_full", "img_tip_dian", ACT_SEASON_GET_AWARD},
         {"gift_packs_ready", "btn_confirm", ACT_FIRST_CHARGE_RECEIVE}});
    payer.play({R"(server {"set": {"secret.activities.activity_sports.is_init": 0}})", "player again"});
    payer.loseAnswersTo({{"", "btn_activity", ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET}});
    payer.play({"player again"});
    payer.loseAnswersTo({{"", "btn_battle; btn_title_1; active_2; \"Send\"; 676 474; btn_sure",
                          ACT_ACCEPT_REWARD_TASK_CODE}});
}

TEST_CASE("in the first days")
{
    Payer beginner("new");
    beginner.play({R"(server {"set": {"trainingCamp.campTask.1": [100, 1]}})", "expect mirror"});
    beginner.loseAnswersTo({{"camp", "btn_award", ACT_NEW_PLAYER_GET_AWARD_CODE}});
}

TEST_CASE("at the festival")
{
    Payer payer("grown");
    payer.play({R"(server {"clock": 687700})", "player again", "until BeAttackedView", "wait 0.6", "key back",
                "gone BeAttackedView", R"(server {"set": {"secret.festival.paid": [1, 2, 3]}})"});
    payer.loseAnswersTo({{"", "btn_activity_festival; \"Collect\"", ACT_GET_FESTIVAL_DAY_CODE}});
    payer.play({"tap btn_activity_festival", "wait 0.8", "tap btn_centre", "wait 1"});
    payer.loseAnswersTo({{"", "\"Winter Wheel\"; btn_spin", ACT_GET_FESTIVAL_TURNTABLE_CODE},
                         {"", "\"Winter Top-ups\"; \"Collect\"", ACT_GET_FESTIVAL_DAY_CODE}});
}

TEST_CASE("in the city and its army")
{
    Payer payer("full");
    payer.loseAnswersTo(
        {{"upgrade_first", "btn_addspeed", ACT_BUILD_UPGRADE_CODE},
         {"land_box_diamonds", "OpenLandBoxView/bg/btn_buy", ACT_OPEN_LAND_BOX_CODE},
         {"crafting_battle_items", "item_56002; choosing/btn_addspeed", ACT_ITEM_MAKE_START_CODE},
         {"hero_altar_unsummoned", "btn_up", ACT_HEROLVUP_CODE},
         {"hero_altar_replace", "btn_place; btn_sure", ACT_HERO_AWAKEN_CODE, false},
         {"infirmary", "btn_cure", CURE_SOLDIER_BTN_COOE},
         {"infirmary_dismiss", "btn_sure", CURE_SOLDIER_DELETE_COOE}});
    payer.play(
        {R"(server {"set": {"defence_army": [], "cust_army_list.list": {}, "heroes": [{"hid": 40001, "level": 9,
                   "state": 0, "end_time": 1767650000, "bid": "10005_0", "skill": {"30001": 1}}]}})",
         "player again"});
    payer.loseAnswersTo({{"", "10005_0; btn_resur; btn_sure", ACT_REBORN_HERO_CODE}});
}

TEST_CASE("in smaller cities")
{
    loseAnswers("grown", {{"shop_buy_worker", "bg_2/bg", ACT_BUY_WOEKER_CODE},
                          {"extend_land", "btn_extend_now", ACT_EXPAND_NOW_CODE},
                          {"hero_altar", "btn_up", ACT_HEROLVUP_CODE},
                          {"hero_skill", "offer/btn_up", ACT_HERO_SKILLS_LEVEL_UP_CODE},
                          {"academy_soldier", "offer/btn_up", ACT_SOLDIER_UPGRADE_CODE}});
    loseAnswers("new", {{"guild_ruin", "btn_repair", ACT_COUNTRY_REPAIR_CODE},
                        {"guild_search_to_join", "btn_join", ACT_APPLY_JOIN_COUNTRY_CODE}});
}
