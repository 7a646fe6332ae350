/*
 * Lays out a grid of cards, each with a situation and a button that leads to a question of the
 * client. situations() supplies the data, fillCard() turns one entry into nodes, and the entry
 * without a detail gets a running upgrade from addWork() instead. Everything is played with one
 * sample player, who is set in the app under UID() on entering and removed on leaving. The timer
 * of addWork() keeps changing a building of that same player, so the state behind the questions
 * moves along with the bar.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/ui/button.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/theme.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getConfigName;
using ConfigHelp::getTipStr;

namespace
{

// The barracks also appear in the data of samplePlayer() as "10004_0"; the two must agree, since
// addWork() looks the building up by this number.
constexpr int64_t sawmill = 10002, barracks = 10004, coinStorage = 10017, woodStorage = 10018,
                  workshop = 10019;

// The player's one worker upgrades the barracks again and again, in quick motion: the price falls while one
// looks.
constexpr int64_t workSeconds = 4200, pace = 150;

// Chosen to fit the situations: the only entry in the worker line is the upgrade of the barracks,
// and the coin and wood held are below what the two tooDear() cards ask for.
std::shared_ptr<GameUser> samplePlayer()
{
    return *GameUser::create(*parseJson(R"({
        "uid": 1, "coin": 48250, "wood": 31900, "credits": 20, "worker_line": [["build", "10004_0"]],
        "buildings": [[{"map_id": "10009_0", "cid": 10009, "level": 3}, {"map_id": "10004_0", "cid": 10004, "level": 4},
                       {"map_id": "10017_0", "cid": 10017, "level": 3}, {"map_id": "10018_0", "cid": 10018, "level": 1}]]})"));
}

// The picture of a button and the theme's text style that goes with it, kept together so that a
// card can't mix them.
struct ButtonLook {
    const char *picture, *style;
};
constexpr ButtonLook green{"common_btn_new_single_1.png", "button_green"},
    gold{"common_btn_new_single_3.png", "button_gold"}, blue{"common_btn_new_single_4.png", "button_blue"};

/// A moment of the game that ends in a question.
struct Situation {
    std::string name; // of its button
    // An empty detail makes fillCard() show the running upgrade in its place.
    std::string picture, title, detail;
    ButtonLook look;
    std::string buttonText;
    std::function<void()> act;
};

// `need` has to exceed what the sample player holds for the card to make sense: 75,000 coin
// against 48,250 is 26,750 short. The action keeps only the pointer `resource`, so pass a literal
// or something else that outlives the page.
Situation tooDear(const char* resource, int64_t storage, int64_t need)
{
    return {concat("btn_", resource),
            ConfigHelp::getConfigIcon(storage),
            getConfigName(storage),
            formatText(galleryText("prompts_needed"), shopNum2(need)),
            green,
            galleryText("prompts_fill"),
            [=] { goShopBuy({.kind = resource, .need = need, .onStorageFull = withSession([] {})}); }};
}

// The order is the order on the board: the first four fill the upper row, the others the lower
// one.
std::vector<Situation> situations()
{
    using ConfigHelp::getConfigIcon;
    // The action of the friend's card takes a copy of this, since it runs long after this function
    // has returned.
    const std::string friendName = galleryText("prompts_friend");
    return {
        {"btn_finish", getConfigIcon(barracks), getConfigName(barracks), "", gold, getTipStr(2097),
         [] { constructionBeforeCompletion(MapId(barracks, 0)); }},
        {"btn_worker", getConfigIcon(sawmill), getConfigName(sawmill), galleryText("prompts_no_worker"),
         green, galleryText("prompts_build"), [] { constructionBeforeCompletion(); }},
        {"btn_level", getConfigIcon(workshop), getConfigName(workshop), galleryText("prompts_locked"), green,
         galleryText("prompts_build"), [] { gotoMainCityUp(7); }},
        {"btn_diamonds", ConfigHelp::getConfigIcon(59952), galleryText("prompts_chest"),
         galleryText("prompts_price"), gold, galleryText("prompts_buy"), GlobalAlertGold},
        tooDear("coin", coinStorage, 75'000),
        tooDear("wood", woodStorage, 60'000),
        {"btn_friend", "head3.png", friendName, galleryText("prompts_neighbour"), blue,
         galleryText("prompts_add"),
         [=] {
             askAboutFriendRequest(Value::map({{"uid", 812}, {"name", friendName}}));
         }},
        {"btn_service", "head1.png", getTipStr("feedback_channels"), galleryText("prompts_help"), blue,
         galleryText("prompts_contact"), feedbackChannels},
    };
}

class PromptsPage : public Node
{
public:
    explicit PromptsPage(Size size)
    {
        setSize(size);
        add(props::country(size));
        for (const char* sheet : {"item", "head", "new_build_icon"})
            GlobalFun::load(*this, sheet);
        // Reads `player_`, which already exists here: members with initializers are set before the
        // body of the constructor runs.
        addResources();

        constexpr float margin = 30, belowRibbon = 46, gap = 10;
        const Size room{std::min(size.width - 50, 1200.0f), std::min(size.height - 118, 720.0f)};
        Node& board =
            props::board(*this, galleryText("prompts_title"), {size.width / 2, size.height / 2 - 42}, room);
        // One gap is added because every cell includes a gap, though the last in a row needs none.
        // A room of 1200 by 602 gives cells of 287.5 by 268, so four cards of 277.5 and three gaps
        // fill the 1140 between the margins.
        const Size cell{(room.width - 2 * margin + gap) / 4, (room.height - margin - belowRibbon + gap) / 2};
        int index = 0;
        for (const Situation& situation : situations()) {
            // Where one reads leftward the columns are mirrored, so the first card stands at the
            // right.
            const auto column = static_cast<float>(readsLeftward() ? 3 - index % 4 : index % 4);
            // Half a gap is taken back so that the first card begins exactly at the margin: its
            // middle is at 25 + 143.75 = 168.75 and its left edge at 30. There are two rows only;
            // a ninth card would cover the fifth.
            const Point middle{margin - gap / 2 + (column + 0.5f) * cell.width,
                               margin - gap / 2 + (index < 4 ? 1.5f : 0.5f) * cell.height};
            fillCard(props::panel(board, "row", middle, {cell.width - gap, cell.height - gap}), situation);
            ++index;
        }
    }

    // The app gets the same player that addWork() changes, not a second sample.
    void onEnter() override { app()->setObject(UID(), player_); }
    void onExit() override { app()->deleteObject(UID()); }

private:
    void addResources()
    {
        // Three bars 220 apart, with the second in the middle of the page.
        float x = width() / 2 - 220;
        for (const char* resource : {"coin", "wood", "credits"}) {
            Node& bar = props::picture(*this, "hud_bar.png", {x, height() - 32}, {180, 40});
            props::picture(bar, ConfigHelp::getSpriteFrame(resource) + ".png", {14, 20}, {50, 50});
            // Anchored at its right end, so longer numbers grow to the left, towards the picture.
            // The amount is read once and not updated later.
            props::words(bar, shopNum2(player_->getItemNum(resource)), {164, 20}, "button", 22)
                .setAnchor(1, 0.5f);
            x += 220;
        }
    }

    void fillCard(Node& card, const Situation& situation)
    {
        // The lower 120 are kept for the title, the detail and the button, and 10 stay free at the
        // top: a card 258 high leaves 128 for the picture.
        const float middle = card.width() / 2, pictureRoom = card.height() - 130;
        Node& picture = props::picture(card, situation.picture, {middle, 120 + pictureRoom / 2});
        // Scaled by height alone, and never to more than 160 high.
        picture.setScale(std::min(pictureRoom, 160.0f) / picture.height());
        props::words(card, situation.title, {middle, 104}, "heading", 22, card.width() - 20);
        if (situation.detail.empty())
            addWork(card, {middle, 76});
        else
            props::words(card, situation.detail, {middle, 78}, "hint", 17, card.width() - 20);

        Button& button = card.add(create<Button>(situation.look.picture, situation.buttonText));
        button.title().apply(theTheme().text(situation.look.style));
        button.title().setFontSize(21);
        button.setName(situation.name);
        button.setSize(160, 48);
        button.setPosition(middle, 35);
        // The action is copied, because the list of situations is gone once the constructor's loop
        // ends.
        addClickEventListenerNew(button, [act = situation.act](Node&) { act(); });
    }

    void addWork(Node& card, Point at)
    {
        props::picture(card, "bar_back.png", at, {160, 22});
        ProgressBar& bar = card.add(create<ProgressBar>("bar_fill.png", Size{154, 16}));
        bar.setPosition(at);
        Label& time = props::words(card, "", at, "button", 16);
        // Refers to the bar and the label, which are children of the card whose timer calls it.
        // The timer gets its own copy of this function, as the local one ends with addWork().
        const auto show = [this, &bar, &time] {
            // Each time the work is dated as started now with just the remaining seconds to go, so
            // the building agrees with the bar whatever the real clock says.
            player_->getBuildByBid(MapId(barracks, 0))
                ->onUpdata(Value::map({{"build_start_time", SERVERTIME()}, {"build_cd", secondsLeft_}}));
            bar.setPercent(100 - 100 * static_cast<float>(secondsLeft_) / workSeconds);
            time.setText(GlobalTimeMinSec(secondsLeft_));
        };
        // Fills the bar and the label at once, without waiting for the first tick.
        show();
        card.every(0.1, [this, show] {
            // Takes off 15 every tenth of a second. It runs on below zero to -315, the first value
            // under -300, and then starts again at 4200, which makes a rest of about two seconds.
            secondsLeft_ = secondsLeft_ < -2 * pace ? workSeconds : secondsLeft_ - pace / 10;
            show();
        });
    }

    std::shared_ptr<GameUser> player_ = samplePlayer();
    int64_t secondsLeft_ = workSeconds; // below 0 during the rest between two rounds
};

} // namespace

/// The questions that any screen may ask on the player's way, each from a moment that leads to it.
std::unique_ptr<Node> promptsPage(Size size) { return create<PromptsPage>(size); }

} // namespace qv
