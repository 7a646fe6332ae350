// Every kind of button that pays or claims, with full stores and its answer lost: it asks before anything is
// lost for lack of room, pressed again it pays no second time, and its window shows what a new one would. A
// new one is a line in the table of its players.

#include "app/driver/screen_search.h"
#include "app/samples/sample.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"
#include "tests/game_fixture.h"

#include <regex>

using namespace qv;
using namespace qv::RpcCode;

namespace
{

// One row of a table: how to reach the button, how to press it and which command it must send.
// Rows are filled by position, so one that sets needsRoom has to spell out before and isComparable
// too, as in "", true, true.
struct PayingButton {
    const char* way;  // a sample, and what to tap in it: "hub_cages_empty; cage_1". Empty: the city
    const char* taps; // from there on, and itself: "btn_collect; btn_sure"
    int command;
    // Cut at each semicolon into separate orders, so no semicolon may stand inside their JSON.
    // They run before the stores are set and before the way is gone.
    const char* before = ""; // orders that give the player what he needs for it
    /// A sample that shows what the player does not have would do so again.
    bool isComparable = true;
    // Sets coin and wood to 600,000 instead of 60,000,000 before the press, for buttons that bring
    // coin or wood themselves and would find no place for it in full stores.
    bool needsRoom = false; // in the stores
};

// Plays one player through the rows of a table. What a row changes on the server stays for the
// rows after it, as they share this one run.
class Payer : public GameFixture
{
public:
    // Gives the player enough credits and items for all rows before the first one, then checks
    // that the client has the same record as the server.
    explicit Payer(const char* player) : GameFixture(player)
    {
        Value means = *parseJson(R"({"credits": 90000, "items.50106": 99})");
        // Items are chosen by number alone: 57999 is passed over, 58000 and everything above it is
        // set to 99.
        for (const ItemRow& item : tableOf<ItemRow>())
            if (item.number >= firstEmblem)
                means.set(concat("items.", item.number), 99);
        play({"server " + writeJson(Value::map({{"set", means}})), "expect mirror"});
    }

    // Presses the button while its answer is cut off, presses the same spot again, then looks at
    // what was sent, at what the server had answered and at what the window shows. The taps must
    // name at least one step, as the last of them is the button itself.
    void loseAnswerTo(const PayingButton& button)
    {
        // Names the row in the report of a failed check, since all rows of a table run through the
        // same lines.
        CAPTURE(std::string(button.way));
        CAPTURE(std::string(button.taps));
        for (const std::string& order : steps(button.before))
            play({order});
        const int64_t store = button.needsRoom ? 600'000 : 60'000'000;
        // Set after the row's own orders, so that whatever those did to coin and wood, the press
        // meets the amount meant for it.
        play({concat(R"(server {"set": {"coin": )", store, R"(, "wood": )", store, "}}"), "expect mirror"});
        go(button.way);
        const std::vector<std::string> taps = steps(button.taps);
        // All steps but the last only lead to the button. With "btn_collect; btn_sure" the first
        // is tapped here and btn_sure is left for the press that counts.
        for (size_t i = 0; i + 1 < taps.size(); ++i)
            step(taps[i]);
        // Counted just before the press, because an earlier row may have sent the same command:
        // the chests of the shop use one command for several rows.
        const size_t before = timesPaid(button.command);
        play({concat(R"(server {"cut": )", button.command, "}")});
        // The place is read before the first tap. Afterwards the button may be gone or covered,
        // and the second press must still land where a player's finger would.
        std::string again = tapOf(taps.back());
        play({"tap " + taps.back(), "wait 0.3"});
        const bool hasAsked = asksForRoom();
        // When the client asks about room, the first tap has only opened the question and its
        // btn_sure is what sends the command. The second press then has to repeat that one, so its
        // place is read before it is tapped.
        if (hasAsked) {
            again = tapOf("AlertYesNo/btn_sure");
            play({"tap AlertYesNo/btn_sure", "wait 0.3"});
        }
        play({again, "wait 0.3"});
        // Exactly one more fails in both directions: with none the button sent nothing, with two
        // the second press paid again.
        CHECK(timesPaid(button.command) == before + 1);
        // What the server answered and the client never got. It tells whether the command
        // succeeded and whether part of the gain was cut.
        const Value& answer = run.server()->lost();
        CHECK(answer["errorCode"].toText() == ""); // a refusal would prove nothing
        // A cut gain is allowed only after the question. Asking although nothing was cut passes as
        // well.
        CHECK((hasAsked || !isShortened(answer)));
        // The client has to tell of the missing answer, take its Loading away and let the message
        // be closed. The wait gives the window time to settle before its words are read.
        play({"expect text The server did not answer", "gone Loading", "tap AlertYesNo/bg/btn_sure",
              "wait 1.2"});
        // Compares the window left open with the same one reached anew. No words mean that it has
        // closed, and then there is nothing to compare.
        if (const std::string left = look(); button.isComparable && !left.empty()) {
            go(button.way);
            CHECK(left == look());
        }
        // Though the answer was lost, the client's record has to match the server's again, also
        // for rows whose windows are not compared.
        play({"expect mirror"});
    }

private:
    /// Whether something was lost for lack of room.
    static bool isShortened(const Value& answer)
    {
        // Only coin and wood count. An awardLimit that holds "coin" is a loss, one that holds just
        // some item is not.
        const auto isLimited = [](const Value& limits) { return limits.has("coin") || limits.has("wood"); };
        // Limits come in two shapes: awardLimit is a single one, while boxAwardLimit holds a list
        // of them under each key. One hit anywhere is enough.
        return isLimited(answer["awardLimit"]) ||
               std::ranges::any_of(answer["boxAwardLimit"].entries(), [&](const Value::Entry& chests) {
                   return std::ranges::any_of(chests.value.items(), isLimited);
               });
    }
    bool asksForRoom()
    {
        // Looks for either of two texts from the client's own table, in quotes so that they are
        // searched as shown words. A changed wording in the table is therefore followed by itself.
        return std::ranges::any_of(std::array{"claim_no_room", "claim_store_full"}, [this](const char* key) {
            return count(concat("\"", ConfigHelp::getTipStr(key), "\"")) > 0;
        });
    }
    /// At its place, whatever lies there later.
    std::string tapOf(const std::string& query)
    {
        // Takes the first match and aims at its middle in whole numbers: x 600 and w 101 give 600
        // + 50 = 650.
        const Value place = ask("find " + query)["found"][0];
        return concat("tap ", place["x"].toInt() + place["w"].toInt() / 2, " ",
                      place["y"].toInt() + place["h"].toInt() / 2);
    }
    static constexpr int64_t firstEmblem = 58000; // from here on lies what raises units
    size_t timesPaid(int command) { return sent(command).size(); }
    static std::vector<std::string> steps(std::string_view listed)
    {
        // Cuts a list at its semicolons; an empty one has no steps at all. "btn_collect; btn_sure"
        // becomes "btn_collect" and "btn_sure".
        std::vector<std::string> steps = listed.empty() ? std::vector<std::string>() : split(listed, ';');
        // Drops the spaces and line breaks in front, so that tables may wrap after a semicolon.
        // For a blank step the search finds nothing, and the minimum turns that into the step's
        // own length, which leaves an empty text where substr would throw.
        for (std::string& step : steps)
            step = step.substr(std::min(step.find_first_not_of(" \n"), step.size()));
        return steps;
    }
    void step(const std::string& what)
    {
        // These three beginnings are passed on as orders, and everything else is something to tap:
        // "type Oak" stays as it is, "640 400" becomes "tap 640 400".
        const bool isOrder =
            what.starts_with("type ") || what.starts_with("until ") || what.starts_with("gone ");
        // Waits for Loading to go first, as a tap under it would not reach the button.
        play({"gone Loading", isOrder ? what : "tap " + what, "wait 0.6"});
    }
    /// Opens its sample, or goes back to where its first step can be seen.
    void go(std::string_view way)
    {
        constexpr int mostWindows = 5;
        std::vector<std::string> taps = steps(way);
        // A first step that names a sample opens it and is then removed, so that it is not tapped
        // as well. The remaining steps are taps within the sample.
        if (!taps.empty() && findSample(taps[0])) {
            play({"open " + taps[0], "wait 1.2"});
            taps.erase(taps.begin());
        } else {
            run.samples().close();
            // Presses back until the first step is on the screen, five times at most, so that a
            // step that never appears cannot keep the loop going. An empty way presses nothing: a
            // window that the row's orders have opened stays open.
            for (int left = 0; left < mostWindows && !taps.empty() && count(taps[0]) == 0; ++left)
                play({"key back", "wait 0.6"});
        }
        for (const std::string& tap : taps)
            step(tap);
    }

    static bool isNewsOfChat(const Node& node) { return pathOf(node).find("tip_num") != std::string::npos; }
    /// The words in the window; nothing when it has closed.
    std::string look()
    {
        // Matches clocks such as 01:23:45 and spans such as 2d 3h. They run on between the two
        // looks, so each is replaced by the same word before comparing.
        static const std::regex times("[0-9]+(:[0-9]+)+|[0-9]+[dhms]( [0-9]+[hms])*");
        // These two may pass over the window for a while, and their words must not get into one
        // look and not the other.
        play({"gone TaskCompleteView", "gone SlaveSeekLayer"});
        std::string all;
        // Reads only what the sample show has added, not the city behind it.
        const ScreenSearch search(run.samples().added());
        for (const SeenNode& seen : search.seen())
            if (const std::string text = seen.node->shownText(); !text.empty() && !isNewsOfChat(*seen.node))
                all += concat(seen.node->name(), ": ", std::regex_replace(text, times, "TIME"), "\n");
        return all;
    }
};

// Begins with a fresh player for each call and keeps him for the whole list. Rows can thus build
// on earlier ones, and changing their order can break them.
void loseAnswers(const char* player, std::initializer_list<PayingButton> buttons)
{
    Payer payer(player);
    for (const PayingButton& button : buttons)
        payer.loseAnswerTo(button);
}

// Two orders in one text, for rows that need somebody in the cage. The server gets the captive,
// then the client must have heard of it.
constexpr const char* captive = R"(server {"capture": 2}; expect mirror)";

} // namespace

TEST_CASE("in the shop and the pack")
{
    // The three rows that end in true, true sell coin or wood, so they start with stores that have
    // room.
    loseAnswers("full",
                {{"shop_daily", "\"Free\"#2; btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_daily", "\"Bag of Coins\"; btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_daily", "\"Primer of Magic\"; bg_2/btn_buy", ACT_SHOP_BUY_CODE},
                 {"shop_buy_chest", "btn_buy_1", ACT_SHOP_BUY_CODE},
                 {"shop_buy_chest", "btn_buy_10", ACT_SHOP_BUY_CODE},
                 {"shop_buy_pack", "ShopViewPack/bg/btn", ACT_SHOP_BUY_CODE},
                 {"shop_buy_wood", "btn_buy", ACT_BUY_COIN_OR_WOOD_CODE, "", true, true},
                 {"shop_personal", "PlayerGiftCartView/bg; btn_sure", ACT_PLAYETGIFTCART_RECEIVE},
                 {"gift_packs", "btn_confirm", ACT_FIRST_CHARGE_RECEIVE,
                  R"(server {"set": {"first_recharge.state": 1}}; expect mirror)"},
                 {"pay_coin", "btn_sure", ACT_BUY_COIN_CODE, "", true, true},
                 {"pay_wood", "btn_sure", ACT_BUY_WOOD_CODE, "", true, true},
                 {"item_pack", "btn_use", ACT_USE_ITEMS_BAG_CODE},
                 {"item_pack", "btn_batch", ACT_USE_ITEMS_BAG_CODE},
                 {"item_card", "btn_use", ACT_USE_EXP_CARD_CODE},
                 {"item_hourglass", "btn_use", ACT_USE_HOURGLASS},
                 {"pack_fragments", "ItemFragmentPopupView/bg/btn_buy", ACT_FRAGMENT_SYNTHESIS_CODE}});
}

TEST_CASE("in mail and among friends")
{
    // The letters are used up in steps: one award, then all the others, then deletion, which would
    // leave nothing to collect if it came sooner. The last row starts the client anew as the same
    // player, so that nothing of the visit before it is left on the screen.
    loseAnswers(
        "full",
        {{"mail_letters", "btn_award", ACT_MAIL_GET_REWARD_CODE},
         {"mail_letters", "btn_collect; btn_sure", ACT_MAIL_REWARD_ALL_CODE},
         {"mail_letters", "btn_all_delete; btn_sure", ACT_MAIL_DELETE_ALL_CODE},
         {"friends_hint", "btn_collect", ACT_FRIEND_BOX_CODE},
         {"friends_requests", "btn_sure", ACT_SOCIAL_AGREE_CODE},
         {"friends_requests", "btn_refuse", ACT_SOCIAL_REFUSE_CODE},
         {"friends_recommended", "btn_add", ACT_SOCIAL_APPLY_FRIEND_CODE},
         {"friends", "my_friends/list/bg; \"Remove friend\"; btn_sure", ACT_SOCIAL_DELETE_FRIEND_CODE},
         {"friends",
          "btn_visit; until HomeView/bg/list/cell; gone LoadingView; gone Loading; HomeView/bg/list/cell",
          ACT_STEAL_SOLDIER_CODE, "", false},
         {"profile_name_paid", "btn_pay", ACT_CHANGE_NAME_BATTLE, "player again"}});
}

TEST_CASE("in the guild")
{
    // Four people ask to join a guild with one member and nine places. The row that accepts uses
    // up one of them, and the row that refuses, which has no orders of its own, works on those who
    // are left.
    constexpr const char* applied = R"(server {"share": {"guild 104": {"maxMemberNum": 9, "memberList":
        [{"uid": 100001, "job": 1}], "applyList": [{"uid": 1001}, {"uid": 1002}, {"uid": 1003}, {"uid": 1004}]}}})";
    loseAnswers("full", {{"btn_chat", "\"Help\"; unit", ACT_DONATE_SOLDIERS_CODE},
                         {"guild_settings", "btn_save", ACT_ANNOUNCE_COUNTRY_CODE},
                         {"guild_gifts", "scroll_gift_1/bg", ACT_GET_COUNTRY_GIFT_CODE},
                         {"guild_gifts", "img_btn_all", ACT_GET_COUNTRY_GIFT_CODE},
                         {"guild_help", "btn_help_all", ACT_COUNTRY_APPLY_CLICK_CODE},
                         {"technology_growing", "btn_diamonds", ACT_COUNTRY_TECHNOLOGY_DONATE},
                         {"technology_growing", "btn_resource", ACT_COUNTRY_TECHNOLOGY_DONATE}});
    loseAnswers("full", {{"guild_applications", "btn_sure", ACT_ACCEPT_JOIN_COUNTRY_CODE, applied},
                         {"guild_applications", "btn_refuse#2", ACT_REFUSE_JOIN_COUNTRY_CODE}});
    // He leaves his guild in the first row and founds another in the second, so these two cannot
    // change places.
    loseAnswers("grown", {{"guild_member", "img_btn_exit; btn_sure", ACT_EXIT_COUNTRY_CODE},
                          {"guild_founding", "input_name; type Oak; btn_create", ACT_SOCIATY_CREATE_CODE}});
    loseAnswers("new", {{"guild_ruin", "btn_repair", ACT_COUNTRY_REPAIR_CODE},
                        {"guild_search_to_join", "btn_join", ACT_APPLY_JOIN_COUNTRY_CODE}});
}

TEST_CASE("where fights bring something")
{
    // One chest in the first of three places. He logs in again afterwards, so the client reads the
    // places as part of a whole new record.
    constexpr const char* chest = R"(server {"set": {"training.box_data": {"index": -1, "endTime": 0,
        "boxes": [{"boxId": 59949, "state": 0}, {}, {}]}}}; player again)";
    // The same with all three places taken, for the row that buys the chests of a sweep.
    constexpr const char* noRoom = R"(server {"set": {"training.box_data": {"index": -1, "endTime": 0,
        "boxes": [{"boxId": 59949, "state": 0}, {"boxId": 59949, "state": 0}, {"boxId": 59949, "state": 0}]}}};
        player again)";
    // Some rows continue the one before. The captive whose time is paid off is the one then
    // collected from, and the chest set by the first training_chests_none row is unlocked,
    // finished for pay and emptied by three rows in turn. Those without orders fail if moved to
    // the front.
    loseAnswers(
        "full",
        {{"formation_phase", "btn_change", ACT_SEARCH_SLAVE_CODE, "", false},
         {"hub_cages_empty", "strip/btn_box", ACT_OPEN_SLAVE_BOX_CODE},
         {"hub_cages_empty", "btn_search", ACT_SEARCH_SLAVE_CODE},
         {"training_sweep", "btn_sure", ACT_START_SAODANG_CODE},
         {"training_sweep", "btn_sure; until btn_goon; ck_bg#5; btn_buy", ACT_SAODANG_BUY_BOXES, noRoom,
          false, true},
         {"training_won", "until btn_goon; ck_bg; btn_goon", ACT_TRAIN_BUY_ITEMS,
          R"(server {"set": {"secret.prizes": [[59949, 1, 30], [59949, 1, 30], [59949, 1, 30], [59949, 1, 30]]}})",
          false},
         {"hub_cages_empty; cage_1", "btn_release; btn_sure", ACT_SLAVE_RELEASE_CODE, captive},
         {"hub_cages_empty; cage_1", "complete_btn; btn_sure", ACT_SLAVE_SPEED_FINISH_CODE, captive},
         {"hub_cages_empty; cage_1", "btn_collect", ACT_SLAVE_GETREWARD_CODE},
         {"training_chests_none", "item_1/btn", ACT_TRAIN_BOX_UNLOCL, chest},
         {"training_chests_none", "item_1/btn_pay; btn_sure", ACT_TRAIN_BOX_COMPLETE},
         {"training_chests_none", "item_1/btn", ACT_TRAIN_BOX_REWARD},
         {"",
          "until BeAttackedView; BeAttackedView/bg/btn_sure; gone BeAttackedView; 10009_0; btn_ransom; "
          "btn_sure",
          ACT_SLAVE_RANSOM_CODE, R"(server {"raid": "falls"}; expect mirror)"}});
}

TEST_CASE("where goals and events bring something")
{
    // An empty way, as in the last row, starts in the city. Its orders log him in again, which
    // also leaves the sample of the row before.
    loseAnswers(
        "full",
        {{"activities", "btn_get", ACT_GET_ACTIVITY_STAGE_AWARDS},
         {"activity_shop", "\"150\"; btn_buy; btn_sure", ACT_GET_ACTIVITY_SHOP_BUY},
         {"tasks_daily", "score/box", ACT_GET_ACTIVE_BOX,
          R"(server {"set": {"taskScore": 100}}; expect mirror)"},
         {"tasks_achievements", "btn_receive", ACT_ACHI_TASK_CODE, "", false}, // they keep their places
         {"tasks_daily", "btn_receive", ACT_EVERYDAY_TASK_CODE},
         {"season", "img_tip_dian", ACT_SEASON_GET_AWARD},
         {"season_hero", "img_tip_dian", ACT_HERO_SEASON_GET_AWARD, "", true, true},
         {"", "btn_activity", ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET,
          R"(server {"set": {"secret.activities.activity_sports.is_init": 0}}; player again)"}});
    loseAnswers("grown", {{"tasks_growth", "layout_grow/btn_claim", ACT_REWARD_LEVEL_TASK_AWARD},
                          {"tasks_growth", "layout_lv/btn_claim", ACT_REWARD_PLAYER_LEVEL_AWARD}});
}

TEST_CASE("in the hero town and on the board of bounties")
{
    // Both ways lead through the city and not through a sample, so go closes the last sample and
    // presses back until btn_battle can be seen.
    constexpr const char *town = "btn_battle; btn_title_1; active_1",
                         *board = "btn_battle; btn_title_1; active_2";
    // Pairs of numbers such as 640 400 are taps at that point of the screen. The claim at the end
    // depends on the task sent three rows into the end of this list, with the server's clock moved
    // on in between.
    loseAnswers(
        "full",
        {{town, "btn_sure", ACT_HERO_TOWN_SELECT_DIFFIC_CODE},
         {town, "box_yiwu_bg; 640 400; \"Choose\"", ACT_HERO_TOWN_CHOSE_BOX,
          R"(server {"set": {"secret.heroTown.stage_info.1.state": 1, "secret.heroTown.stage_info.1.choseBox":
             {"award_type": "trial_item", "awards": [{"trialItemId": 30002}]}}})"},
         {town, "box_bg", ACT_HERO_TOWN_ACHIEVE_AWARDS,
          R"(server {"set": {"secret.heroTown.stage_info.8.state": 1}})"},
         {town, "btn_gift; 640 400; cards/btn", ACT_HERO_TOWN_BUYITEM_Buy_CODE,
          R"(server {"set": {"secret.heroTown.offers": [{"end_time": 1767650000, "awards": {"award_type": "buy_item",
             "uuid": "1", "awards": [{"itemId": 58000, "itemNum": 5, "origPrice": 100, "price": 60}]}}]}})"},
         {board, "\"Send\"; 676 474; btn_sure", ACT_ACCEPT_REWARD_TASK_CODE},
         {board, "btn_refresh; btn_sure", ACT_REWARD_TASK_REFRESH_CODE},
         {board, "\"Claim\"", ACT_GET_REWARD_TASK_AWARDS_CODE, R"(server {"clock": 40000})"}});
}

TEST_CASE("in the first days")
{
    // The first row readies task 1 and takes its award. The second readies tasks 2 to 5, so that
    // the award for the whole stage can be taken.
    loseAnswers("new",
                {{"btn_new_player_task", "btn_award", ACT_NEW_PLAYER_GET_AWARD_CODE,
                  R"(server {"set": {"trainingCamp.campTask.1": [100, 1]}}; expect mirror)"},
                 {"btn_new_player_task", "stage_1/award", ACT_NEW_PLAYER_GET_TOTAL_TASK_AWARD_CODE,
                  R"(server {"set": {"trainingCamp.campTask.2": [100, 1], "trainingCamp.campTask.3": [100, 1],
                            "trainingCamp.campTask.4": [100, 1], "trainingCamp.campTask.5": [100, 1]}}; expect mirror)"}});
}

TEST_CASE("at the festival")
{
    // The rows lean on each other: the first moves the clock and logs in again, the second opens
    // the window by its orders, and the third has neither way nor orders and goes on in that
    // window.
    loseAnswers("grown",
                {{"", "btn_activity_festival; \"Collect\"", ACT_GET_FESTIVAL_DAY_CODE,
                  R"(server {"clock": 687700}; player again; until BeAttackedView; wait 0.6; key back;
                              gone BeAttackedView; server {"set": {"secret.festival.paid": [1, 2, 3]}})"},
                 {"", "\"Winter Wheel\"; btn_spin", ACT_GET_FESTIVAL_TURNTABLE_CODE,
                  "tap btn_activity_festival; wait 0.8; tap btn_centre; wait 1"},
                 {"", "\"Winter Top-ups\"; \"Collect\"", ACT_GET_FESTIVAL_DAY_CODE}});
}

TEST_CASE("in the city")
{
    // With an empty way no back key is pressed, so each of these rows starts from the screen that
    // the row before has left.
    loseAnswers("grown", {{"", "10003_1", ACT_DELIVERY_NEW_CODE, "", true, true},
                          {"", "10002_2; btn_speed_promote; btn_sure", ACT_SPEED_INCREASE_CODE},
                          {"", "10018_1; btn_upgroup; btn_addspeed; btn_speed_up_all; btn_sure",
                           ACT_CLEAN_ONE_WORK_LINE_CODE},
                          {"", "plot_25/sign; btn_extend_now", ACT_EXPAND_NOW_CODE},
                          {"", "12000_25; btn_speed_up_all; btn_sure", ACT_CLEAN_ONE_WORK_LINE_CODE},
                          {"", "12009_0; btn_open; btn_buy", ACT_OPEN_LAND_BOX_CODE},
                          {"shop_buy_worker", "bg_2/bg", ACT_BUY_WOEKER_CODE}});
}

TEST_CASE("in the army and the workshop")
{
    // The last row puts a single hero in place of all he had and empties his armies. Rows about
    // other heroes therefore have to stand above it.
    loseAnswers(
        "full",
        {{"upgrade_first", "btn_addspeed", ACT_BUILD_UPGRADE_CODE},
         {"crafting_battle_items", "item_56002; choosing/btn_addspeed", ACT_ITEM_MAKE_START_CODE},
         {"hero_altar_unsummoned", "btn_up", ACT_HEROLVUP_CODE},
         {"hero_altar_replace", "btn_place; btn_sure", ACT_HERO_AWAKEN_CODE, "", false},
         {"infirmary_dismiss", "btn_sure", CURE_SOLDIER_DELETE_COOE},
         {"infirmary", "btn_cure", CURE_SOLDIER_BTN_COOE},
         {"", "10005_0; btn_resur; btn_sure", ACT_REBORN_HERO_CODE,
          R"(server {"set": {"defence_army": [], "cust_army_list.list": {}, "heroes": [{"hid": 40001, "level": 9,
             "state": 0, "end_time": 1767650000, "bid": "10005_0", "skill": {"30001": 1}}]}}; player again)"}});
    loseAnswers("grown", {{"hero_altar", "btn_up", ACT_HEROLVUP_CODE},
                          {"hero_skill", "offer/btn_up", ACT_HERO_SKILLS_LEVEL_UP_CODE},
                          {"academy_soldier", "offer/btn_up", ACT_SOLDIER_UPGRADE_CODE}});
}
