/*
 * Turns a fight's setup into two parties and draws each with its name, guild, face, flag and hit
 * points, along with the time and the way back. The constructor loads the layout, derives both
 * parties from the setup and passes them through show(), which stores the party and fills its bar;
 * later changes of hit points enter at showHp() with a percentage. Two clocks share the time label
 * and shownSecond_: showTimeLeft() is told the battle's time, while setTime() starts a countdown
 * that tickEmbattle() must be fed frame by frame.
 */
#include "client/battle/hud/hp_bar.h"

#include "base/text.h"
#include "client/battle/models/battle_model.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/unit_config.h"
#include "client/kit/animate_figures.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/player/game_user.h"
#include "client/rules/guild.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"
#include "engine/text/number_label.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>
#include <cmath>

namespace qv
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

constexpr double backLockSeconds = 2;
// The first second in red: the test is a strict greater-than, so 31 is still plain and 30 is not.
constexpr int64_t hurryFrom = 30;
constexpr int64_t announceFrom = 5;
constexpr Color hurryColor{255, 70, 56};
constexpr int unlockSound = 13;

// Filled by position, so the order must follow the fields of Party; stranger is left at 0, which
// makes show() take the face of the nation.
HpBar::Party thePlayer()
{
    const GameUser& me = ownPlayer();
    return {me.is_name ? me.getName() : getTipStr("guide_1034"),
            me.getSociatyName(),
            me.getCountryFlag(),
            me.getLevel(),
            me.getNationId(),
            me.get_maxHp()};
}

// The hit points include the bonus from the setup: 14,750 with a bonus of 250 are shown as 15,000.
HpBar::Party theOpponent(const setFightWorld& setup)
{
    return {setup.getShownName(), setup.getSociatyName(), setup.opponent().sFlag,
            setup.getDefLevel(),  setup.getNationId(),    setup.maxHp() + setup.getBuffRongYaoValue()};
}

/// One of them stands for an army without a lord: a hero, if they have one.
int64_t strangerIn(const Army& army)
{
    // The first hero in the army's own order wins. Without one the first unit stands in, and an
    // empty army gives 0, which must be tested before begin() is read.
    const auto hero = std::ranges::find_if(
        army, [](const auto& unit) { return battle::isHeroId(static_cast<int>(unit.second)); });
    return army.empty() ? 0 : hero == army.end() ? army.begin()->second : hero->second;
}

// Starts from whoever attacks and then overrides single fields. The order matters for the
// stranger: in a guide battle the one from loopArmy replaces the one set for isActive1().
HpBar::Party attackerIn(const setFightWorld& setup)
{
    HpBar::Party party = setup.playerDefends() ? theOpponent(setup) : thePlayer();
    if (setup.isActive1()) {
        party.level = 0;
        party.stranger = strangerIn(setup.get_army());
    }
    if (setup.isGuideBattle())
        party.stranger = strangerIn(setup.loopArmy);
    if (setup.isTestArmy())
        party.maxHp = setup.atk_city_hp;
    return party;
}

// The counterpart of attackerIn(), except that isActive1() and not playerDefends() puts the player
// here. A guide battle borrows only the player's hit points and the tip's name; guild, flag and
// nation stay those of the party chosen first.
HpBar::Party defenderIn(const setFightWorld& setup)
{
    HpBar::Party party = setup.isActive1() ? thePlayer() : theOpponent(setup);
    if (setup.isGuideBattle()) {
        party.name = getTipStr("guide_1034");
        party.maxHp = ownPlayer().get_maxHp();
    }
    if (setup.isGuideBattleResist() || setup.isTrain() || setup.isHT() ||
        setup.isActive2()) // who has no face of his own, and might have the player's
        party.stranger = strangerIn(setup.get_army());
    if (setup.isTestArmy())
        party.maxHp = setup.def_city_hp;
    return party;
}

} // namespace

HpBar::HpBar(std::shared_ptr<const setFightWorld> setup)
    : setup_(std::move(setup)), ui_(Layout::loadLayer("fight_world/embattle/HpBar"))
{
    setSize(theStage().size());
    ui_.addTo(*this);
    GlobalLiuHaiMove(ui_.child("btn_back"));
    // Both bars lose the same width, so they stay equally long; the flag passed to
    // GlobalLiuHaiMove() tells it which of them lies in the right half.
    for (const Panel* panel : {&attacker_, &defender_}) { // which keep clear of it
        Node& bar = ui_.child(panel->node);
        ui_.resize(bar, {bar.width() - GlobalLiuHaiW(), bar.height()});
        GlobalLiuHaiMove(bar, bar.position().x > width() / 2);
    }
    if (setup_->playerDefends()) { // blue is always the player
        ui_.setPicture("head_bg1/bg", "fight_top_head_def.png");
        ui_.setPicture("head_bg2/bg", "fight_top_head_atk.png");
        ui_.child<ProgressBar>("head_bg1/hp_bar").setPicture("fight_top_hp_def.png");
        ui_.child<ProgressBar>("head_bg2/hp_bar").setPicture("fight_top_hp_atk.png");
    }
    setAttacker(attackerIn(*setup_));
    setDefInfo();
    for (const Panel* panel : {&attacker_, &defender_})
        ui_.onTap(concat(panel->node, "/sign_wall"), [this, panel] { explainWinning(*panel); });

    setBackEnable(!setup_->isTutorial());
    // Starts locked, so a tap left over from the screen before cannot leave at once.
    lockBack();
    ui_.onTap("btn_back", [this] { goBack(); });
    // The key obeys the button: while that is hidden nothing happens, yet the answer is still true
    // for the back key.
    listen(KeyListener{[this](Key key) {
        if (key == Key::Back && ui_.child("btn_back").shown())
            goBack();
        return key == Key::Back;
    }});
}

// --- the way back ----------------------------------------------------------------------------------------

void HpBar::setBackEnable(bool enabled) { ui_.setVisible("btn_back", enabled); }

void HpBar::goBack()
{
    if (isBackLocked_)
        return;
    // Locked before onBack runs, so a second request made during the callback ends at the test
    // above.
    lockBack();
    onBack();
}

// Reached only from the constructor and from an unlocked goBack(), so no two timers overlap and an
// older one cannot end a newer lock early.
void HpBar::lockBack()
{
    isBackLocked_ = true;
    after(backLockSeconds, [this] { isBackLocked_ = false; });
}

// --- the sides -------------------------------------------------------------------------------------------

void HpBar::setAttacker(Party party) { show(attacker_, std::move(party)); }

void HpBar::setDefender(Party party) { show(defender_, std::move(party)); }

// Goes through show(), so the defender's bar is full again afterwards; a percentage set earlier
// must be set anew.
void HpBar::setDefInfo() { setDefender(defenderIn(*setup_)); }

void HpBar::show(Panel& panel, Party party)
{
    const auto path = [&panel](std::string_view child) { return concat(panel.node, "/", child); };
    ui_.setTyped(path("ttf_name"), party.name);
    ui_.setTyped(path("ttf_country"), party.guild);
    // A stranger of 0 means that the side has a lord, who gets the hero's face of his nation.
    const Value face = party.stranger ? party.stranger : BattleModel::getHeadUrl(party.nation).getId();
    showFromAnySheet(ui_.child<Sprite>(path("head")), ConfigHelp::getConfigIconHero(face), true);

    Node& flag = ui_.child(path("country_sign"));
    flag.setVisible(GuildFlag::isEmblem(party.flag));
    if (flag.visible()) {
        ui_.setPicture(path("country_sign"), party.flag + ".png");
        // Measured only after the guild's name was set above, since the flag stands 16 beyond the
        // text's inner end. With a box at 100 that is 80 wide, the attacker's flag goes to 196 and
        // the defender's to 84.
        const Rect guild = ui_.child(path("ttf_country")).box();
        flag.setPosition(&panel == &attacker_ ? guild.x + guild.width + 16 : guild.x - 16, flag.position().y);
    }
    // Stored before showHp(), which works out the number from panel.party.maxHp. The local party
    // is empty from here on.
    panel.party = std::move(party);
    showHp(panel, 100);
}

// The percentage is the only measure that comes in; the number is derived from it, so 56 percent
// of 14,750 reads 8,260. Values outside 0 to 100 are clamped first.
void HpBar::showHp(Panel& panel, double percent)
{
    percent = std::clamp(percent, 0.0, 100.0);
    const auto part = [&](std::string_view child) { return concat(panel.node, "/hp_bar_bg/", child); };
    ui_.child<ProgressBar>(part("hp_bar")).setPercent(static_cast<float>(percent));
    // What was just lost stays pale for a moment.
    ui_.child<ProgressBar>(part("hp_lost"))
        .runTo(static_cast<float>(percent), percent < panel.percent ? 0.6 : 0);
    ui_.setNumber(part("ttf"), checkint(static_cast<double>(panel.party.maxHp) * percent / 100));
    panel.percent = percent;
}

// Both texts come from one key: the attacker's are "army_attack_win" and
// "army_attack_win_condition". The reference to the tip is kept with the sign itself, so each side
// toggles its own.
void HpBar::explainWinning(const Panel& panel)
{
    const bool isAttacker = &panel == &attacker_;
    const std::string_view key = isAttacker ? "army_attack_win" : "army_def_win";
    Node& sign = ui_.child(concat(panel.node, "/sign_wall"));
    CommonTipView::toggle(sign.data<Ref<CommonTipView>>(), *this,
                          {.value = concat(getTipStr(key), "\n", getTipStr(concat(key, "_condition"))),
                           .type = CommonTipView::Type::UP,
                           .posNode = sign,
                           .touchNode = sign,
                           .width = 400,
                           .anchorPointX = isAttacker ? 0.2f : 0.8f,
                           .extraHeight = 10,
                           .alignment = Align::Center});
}

// --- time ------------------------------------------------------------------------------------------------

void HpBar::showTimeLeft(double seconds)
{
    const auto second = static_cast<int64_t>(std::floor(seconds));
    // Called with fractions of a second, but the label is touched only when the whole second
    // changes; otherwise the pulse below would restart with each call. The initial -1 lets a first
    // second of 0 or more through.
    if (std::exchange(shownSecond_, second) == second)
        return;
    Label& label = ui_.child<Label>("ttf_time");
    // A replay keeps the plain format down to the end and never pulses.
    if (second > hurryFrom || setup_->isReplay()) {
        label.setText(serverFormatNumber7(second));
        return;
    }
    label.setText(second > 0 ? concat(second) : "");
    label.setTextColor(hurryColor);
    label.run(sequence(scaleTo(0.2, 1.5f), scaleTo(0.3, 1)));
}

// A countdown of -1 means that none is running. With 0 or less nothing is started, so onOver is
// kept but tickEmbattle() does not call it.
void HpBar::setTime(double seconds, Callback<> onOver)
{
    countdown_ = seconds > 0 ? seconds : -1;
    onCountdownOver_ = std::move(onOver);
    ui_.setVisible("release_time", seconds > 0);
    ui_.setText("ttf_time", serverFormatNumber7(static_cast<int64_t>(seconds)));
}

void HpBar::tickEmbattle(double seconds)
{
    if (countdown_ < 0)
        return;
    countdown_ -= seconds;
    const auto second = static_cast<int64_t>(std::floor(countdown_));
    // Rounded down, so 0.9 seconds left already count as over, and a long frame that takes 2.2
    // down to -2.8 ends here too.
    if (second <= 0) {
        // Cleared before the callback, so that later ticks stop at the first test and the end is
        // told once.
        countdown_ = -1;
        ui_.setText("ttf_time", "");
        onCountdownOver_();
    } else if (std::exchange(shownSecond_, second) != second) {
        ui_.setText("ttf_time", serverFormatNumber7(second));
        // Seconds 5 to 1 are called out, each as it is first reached; a frame long enough to jump
        // over one leaves it out.
        if (second <= announceFrom)
            announce(second);
    }
}

void HpBar::announce(int64_t second)
{
    SoundTypeQV::QUORVALE_EFFECT(unlockSound);
    auto& number = add(create<NumberLabel>("fonts/fight_release_time.fnt", concat(second)));
    number.setPosition(width() / 2, height() / 2);
    number.setOpacity(0);
    number.setScale(7);
    number.run(sequence(together(fadeIn(0.4), scaleTo(0.4, 2)), delay(0.6),
                        together(fadeOut(0.1), scaleTo(0.1, 3)), removeSelf()));
}

// --- for the tutorial ------------------------------------------------------------------------------------

Node& HpBar::getGuideBG() { return ui_.child("guide_warning"); }

// Removes the previous light first, because guideLight_ can hold only one and a second would leave
// the first beyond reach.
void HpBar::addGuideLight()
{
    removeGuideLight();
    guideLight_ = QuorvaleAnimate::createGuideLight(ui_.child("head_bg2/hp_bar_bg"));
    guideLight_->setScale(0.5f);
}

void HpBar::removeGuideLight() { NodeTool::remove(guideLight_); }

// Records where the pieces stand and then shifts them, so they must be at rest when this is
// called. The sides leave by half the width, the time upwards by half the height.
void HpBar::onHideHpName()
{
    const std::pair<std::string_view, Point> ways[] = {
        {"head_bg1", {-width() / 2, 0}}, {"head_bg2", {width() / 2, 0}}, {"release_time", {0, height() / 2}}};
    for (const auto& [name, away] : ways) {
        Node& piece = ui_.child(name);
        restPlaces_.emplace_back(piece, piece.position());
        piece.setPosition(piece.position() + away);
    }
}

void HpBar::onDropHpName(Callback<> onDone)
{
    // The list is emptied as it is read, so a second drop moves nothing.
    for (const auto& [piece, place] : std::exchange(restPlaces_, {}))
        piece->run(moveTo(1, place, ease::bounceInOut));
    // Waits as long as the moves take but does not depend on them: onDone comes after a second
    // even if nothing was hidden.
    after(1, std::move(onDone));
}

} // namespace qv
