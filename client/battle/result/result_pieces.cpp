/*
 * Builds the pieces that the result screens share: the fitted layout, the crest with its stars,
 * the list of losses, the heroes and a few texts. Most of them fill a Ui or node handed in by the
 * screen and keep nothing themselves. ResultCrest is the exception: it waits in its first frame
 * until play() lets it come in or stand() puts it at the end, and lightStars() can run beside
 * either.
 */
#include "client/battle/result/result_pieces.h"

#include "base/text.h"
#include "client/battle/models/battle_model.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/unit_config.h"
#include "client/kit/icons/icon_view.h"
#include "client/player/game_user.h"
#include "client/rules/soldier_model.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/layout/timeline.h"
#include "engine/scene/stage.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

using namespace action;

namespace
{

constexpr int starCount = 3;
// Must fit the timeline in Node_Result_Crest, where one frame serves victory and defeat alike.
constexpr int arrivedFrame = 50;
constexpr float headSpacing = 86, headHeight = 96;

Value heroRow(int nation) { return ConfigHelp::getItemConfig(BattleModel::getHeadUrl(nation).getId()); }

std::unique_ptr<Node> createLossHead(const battle::Loss& loss)
{
    Ui head = Layout::loadNode("fight_world/result/Node_Result_Head_Item");
    head.put("icon", create<IconView>(loss.soldierId));
    head.setText("ttf_num", concat("X", loss.lossSoldier));
    head.setNumber("ttf_level", loss.lv);
    setCommonQualityBg(head.child("img_quality"), loss.soldierId);
    return head.takeRoot();
}

} // namespace

Ui loadResultLayout(Node& parent, std::string_view path)
{
    Ui ui = Layout::loadNode(path);
    const Size screen = theStage().size();
    Node& root = ui.addTo(parent);
    root.setAnchor(0.5f, 0.5f);
    root.setPosition(screen.width / 2, screen.height / 2);
    // The tighter side decides, and nothing is enlarged: on a stage of 1024 x 768, a layout of
    // 1280 x 720 gets min(1, 0.8, 1.07) = 0.8.
    root.setScale(std::min({1.0f, screen.width / root.width(), screen.height / root.height()}));
    return ui;
}

ResultCrest::ResultCrest(bool isWin, std::string_view title)
    : ui_(Layout::loadNode("fight_world/result/Node_Result_Crest")), isWin_(isWin)
{
    ui_.addTo(*this);
    ui_.setText("ttf_title", title);
    ui_.setVisible("rays", isWin);
    if (!isWin) {
        ui_.child("arms").setGrey(Grey::Tree);
        ui_.setPicture("band", "fight_result_band_loss.png");
        ui_.child("ttf_title").setColor({225, 225, 235});
    }
    // Holds the first frame, so the crest does not flash up complete before it is played.
    ui_.timeline().goTo(0);
}

void ResultCrest::play(std::function<void()> onArrived)
{
    Timeline& timeline = ui_.timeline();
    // The event at the end of the entrance starts the endless light. The two light loops must
    // raise no event of their own, or onArrived would be called again. The handler may keep `this`
    // and the timeline because both live as long as ui_.
    timeline.onEvent = [this, &timeline, onArrived = std::move(onArrived)](const std::string&) {
        timeline.play(isWin_ ? "win_light" : "loss_light", Loop::Yes);
        if (onArrived)
            onArrived();
    };
    ui_.child("rays").run(forever(rotateBy(14, 360)));
    timeline.play(isWin_ ? "win" : "loss");
}

void ResultCrest::stand() { ui_.timeline().goTo(arrivedFrame); }

void ResultCrest::lightStars(int64_t count, double first, double gap)
{
    Node& places = ui_.child("stars");
    places.setVisible(true);
    places.setOpacity(0);
    places.run(sequence(delay(0.1), fadeIn(0.2)));
    // More than three stars are cut to three, as there is no fourth place; 0 or less lights none.
    // With first = 1 and gap = 0.4 they light after 1, 1.4 and 1.8 seconds.
    for (int index = 0; index < std::min<int64_t>(count, starCount); ++index) {
        Node& star = ui_.child(concat("star_", index + 1, "/star"));
        star.setScale(1.5f);
        // The star stays unseen at 1.5 until its delay is over, then shrinks to 0.7, swells to 1.1
        // and settles at 1, half a second in all.
        star.run(sequence(delay(first + gap * index), show(),
                          call([] { SoundTypeQV::QUORVALE_EFFECT_BY_STR("award/get_item_appear"); }),
                          scaleTo(0.2, 0.7f), scaleTo(0.15, 1.1f), scaleTo(0.15, 1)));
    }
}

std::string resultTitle(bool isWin)
{
    return ConfigHelp::getTipStr(isWin ? "fight_title_win" : "fight_title_lose");
}

std::string whyNoSlave(const BattleResult& result)
{
    // The order sets which reason wins: the player's own slavery, then full cages, then a city
    // that was already taken. In a replay the player's present state says nothing about that
    // battle, so it is skipped.
    if (!result.world->isReplay() && ownPlayer().isMySlave())
        return ConfigHelp::getTipStr("cage_1000");
    if (result.isSlaveFull)
        return ConfigHelp::getTipStr("slave_full");
    return result.tookPrisoner ? "" : ConfigHelp::getTipStr("fight_result_city_taken");
}

int64_t starsOf(const Value& starNum)
{
    const int64_t stars = starNum.toInt();
    // Comparing with the real value refuses fractions: 2.5 equals no whole number and gives 0, as
    // do -1 and 4.
    return stars >= 0 && stars <= starCount && starNum.toReal() == static_cast<double>(stars) ? stars : 0;
}

int64_t loadArmy(Ui& screen, std::string_view list, std::span<const battle::Loss> losses, HeadsFrom from)
{
    auto& view = screen.child<ScrollView>(list);
    const float oneRow = headSpacing * static_cast<float>(losses.size());
    const float least = view.height() / (2 * headHeight); // fits two rows
    // One row shrinks until two rows would fit, then two are used. In a view of 600 x 96, `least`
    // is 0.5: 9 heads need 774, so they stand in one row at 0.78; 20 need 1720, so they stand in
    // two rows of 10 at 0.5. An empty list does not divide by 0, thanks to the 1 in the inner max.
    const float scale = std::min(std::max(view.width() / std::max(oneRow, 1.f), least), 1.f);
    const size_t rows = scale > least ? 1 : 2, columns = (losses.size() + rows - 1) / rows;
    const float spacing = headSpacing * scale, taken = spacing * static_cast<float>(columns);
    // Never narrower than the view, so that a few heads can still be set against its right edge or
    // middle. 20 heads at 0.5 take 430 of 600; 40 take 860, and the list scrolls.
    const float width = std::max(view.width(), taken), height = view.height() / static_cast<float>(rows);
    view.setSwallow(false); // a tap on the heads leads on as any other
    view.setContentSize({width, view.height()});
    // From the right, the heads run backwards from the far edge. The half step puts the middle of
    // the first head, not its edge, within the list.
    const float step = from == HeadsFrom::right ? -spacing : spacing;
    const float first = step / 2 + (from == HeadsFrom::right    ? width
                                    : from == HeadsFrom::middle ? (width - taken) / 2
                                                                : 0);
    int64_t population = 0;
    for (size_t place = 0; const battle::Loss& loss : losses) {
        Node& head = view.content().add(createLossHead(loss));
        head.setScale(scale);
        // Heights count from the bottom, so the first row is the upper one: in a view 96 high, two
        // rows stand at 72 and 24.
        head.setPosition(first + step * static_cast<float>(place % columns),
                         view.height() - height * (static_cast<float>(place / columns) + 0.5f));
        ++place;
        // Heroes get a head in the list but do not count as population.
        if (!battle::isHeroId(loss.soldierId))
            population += SoldierModel(loss.soldierId, loss.lossSoldier, loss.lv).person();
    }
    // The first head stands at the right end, so a list wider than its view must open there.
    if (from == HeadsFrom::right)
        view.scrollTo({width - view.width(), 0});
    return population;
}

std::unique_ptr<Node> createNationHero(int nation)
{
    auto hero = Skeleton_getAvatar(heroRow(nation)["hero_lihui"].textView());
    hero->play("stop", Loop::Yes);
    return hero;
}

std::string nationAvatar(int nation) { return BattleModel::getHeadUrl(nation).getAvatarIconUrl(); }

void showBedless(Ui& screen, int64_t count, const Callback<>& toInfirmary)
{
    // The building decides the words alone; the tap calls the same callback either way, and its
    // owner chooses where to go.
    const bool hasInfirmary = ownPlayer().isHaveBuildByType("cure");
    screen.setVisible("beds", true);
    screen.setText("beds/ttf", formatText(ConfigHelp::getTipStr(hasInfirmary ? "fight_result_no_bed"
                                                                             : "fight_result_no_infirmary"),
                                          count));
    screen.onTap("beds", toInfirmary);
}

void countGain(Ui& screen, std::string_view label, int64_t amount)
{
    auto& text = screen.child<Label>(label);
    // The label must start from 0, or it would count from whatever the layout holds. A loss brings
    // its own minus, and 0 stands without a sign.
    startCountAt(text, 0);
    numChangeEffect(text, amount, {.prefix = amount > 0 ? "+" : ""});
}

} // namespace qv
