/*
 * Shows one technology of the guild in a dialog, takes donations for it by resource or by
 * diamonds, and lets the guild's leaders recommend it; a second dialog lists the effect of its
 * levels. The constructor lays out what stays the same and sets up listeners, and refresh() fills
 * in the figures, which are read from the guild's record again at each drawing. A donation goes
 * out through donate(), its answer starts the animation in donated(), and the figures follow with
 * the refresh event. That order matters, because the gain shown is the new experience less the one
 * last drawn.
 */
#include "client/guild/pages/technology_item_view.h"

#include "client/guild/guild_page.h"
#include "client/guild/guild_record.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/pages/rpc_guild_pages.h"
#include "client/kit/layout_format_prices.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/press_and_hold.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/number_text.h"
#include "client/rules/technology.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "engine/layout/timeline.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int expAniTag = 4712;

// Made anew at each use, so that technology data replaced by a push is seen at the next drawing or
// tap.
GuildTechnology stateOf(const SociatyTechnologyRow& row) { return {row, guild().getTechnologyData()}; }

/// "8%" for a share, else a whole number.
std::string effectText(double effect)
{
    // The border is 1 itself: 0.08 reads "8%", while 1 reads "1" and not "100%".
    return effect < 1 ? formatText("%.0f%%", 100 * effect) : formatText("%.0f", effect);
}

int64_t owned(const Value& resource)
{
    // Whatever is not "coin" is measured against wood, so a price in a third resource needs a
    // branch of its own here.
    return resource == "coin" ? ownPlayer().getCoin() : ownPlayer().getWood();
}

// Smaller job numbers rank higher, with 1 for the one who leads, hence the "<=". A player without
// a job counts as plainMember.
bool leadsGuild() { return guild().getJob().value_or(plainMember) <= deputy; }

} // namespace

// Whether the locked or the open half is shown is settled here once. The donation buttons and the
// refresh listeners are set up just for an unlocked technology, so one that unlocks meanwhile
// changes its look when the dialog is opened again.
TechnologyItemView::TechnologyItemView(const SociatyTechnologyRow& row)
    : Dialog("country_new/Layer_Country_Technology_Item_View", {.dim = 0.6f}),
      row_(row),
      isUnlocked_(stateOf(row).isUnlocked())
{
    onGuildLeft({this, &TechnologyItemView::onClose});
    setTitle(getTipStr(row.name));
    ui.setPicture("medal", concat("country_new_technology_icon_", row.key, ".png"));
    ui.setText("ttf_desc", getTipStr(row.desc));
    ui.setText("ttf_effect_name", getTipStr(row.name));
    // The capture refers to the table's row itself, which must therefore outlive the dialog, as
    // row_ also needs.
    ui.onTap("btn_levels", [&row] { showDialog<TechnologyItemNoteLvView>(row); });
    // Both start hidden. For an unlocked technology showRecommended() then shows exactly one of
    // them; for a locked one neither appears.
    ui.setVisible("btn_recommend", false);
    ui.setVisible("recommended", false);
    ui.setVisible("locked", !isUnlocked_);
    ui.setVisible("open", isUnlocked_);
    if (isUnlocked_) {
        ui.onTap("btn_recommend", [this] { recommend(); });
        ui.child("btn_recommend/mark").setGrey(Grey::Alone);
        lineUp({ui.child("recommended/mark"), ui.child("recommended/ttf")},
               ui.child("recommended").area().center());
        // What donateResource() returns decides whether a finger that stays goes on giving.
        onPressAndHold(ui.child("btn_resource"), {.step = [this] { return donateResource(); },
                                                  .plate = ui.child("btn_resource/button")});
        using namespace GameEvent;
        addEventListener(COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW, {this, [this] { refresh(); }});
        // A changed stock or server time touches just the stock line, the countdown and the grey
        // of the buttons, so the rest is not drawn again.
        for (const std::string_view change : {COUNTRY_NEW_REFRESH_DONATE_NUM, UPDATE_SERVERTIME})
            addEventListener(change, {this, &TechnologyItemView::showStock});
    } else {
        showWayToUnlock();
    }
    refresh();
}

void TechnologyItemView::refresh()
{
    const GuildTechnology technology = stateOf(row_);
    const std::string levels = concat(technology.level(), "/", technology.levels());
    ui.setShare("bar_level", technology.level(), technology.levels());
    ui.setText("ttf_level", levels);
    showEffect(technology);
    if (!isUnlocked_)
        return;
    showDonations(technology);
    showStock();
    showRecommended();
    // Kept for donated(): with 300 drawn here and 350 in the record after the answer, the
    // animation shows +50.
    shownExperience_ = technology.experience();
}

void TechnologyItemView::showEffect(const GuildTechnology& technology)
{
    // The next level is capped at the last one: level 3 of 10 looks ahead to 4, level 10 of 10
    // stays at 10, and ttf_effect then shows what has been reached.
    const int64_t level = technology.level(), next = std::min(level + 1, technology.levels());
    const double now = technologyEffectAt(row_.key, level), then = technologyEffectAt(row_.key, next);
    const bool grows = !technology.isComplete();
    ui.setNumber("ttf_from", level);
    ui.setVisible("arrow", grows);
    ui.setText("ttf_to", grows ? std::to_string(next) : "");
    // The gain is the difference of the two effects, so 0.10 growing to 0.12 reads "+2%". It is
    // left empty at level 0 and once complete.
    ui.setText("ttf_more", grows && level > 0 ? concat("+", effectText(then - now)) : "");
    ui.setText("ttf_effect", effectText(then));
}

void TechnologyItemView::showWayToUnlock()
{
    // find() may give null, in which case the tip is written with an empty name.
    const SociatyTechnologyRow* first = tableOf<SociatyTechnologyRow>().find(row_.unlock.technology);
    ui.setText("ttf_tip",
               formatText(getTipStr("state_1056"), first ? getTipStr(first->name) : "", row_.unlock.level));
    ui.onTap("btn_go", [this] {
        // Copied before onClose(), so that nothing of the dialog is read once it has been closed.
        const Value id = row_.unlock.technology;
        onClose();
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_LOCK_AND_GO_TO, Value::map({{"id", id}}));
    });
}

void TechnologyItemView::showDonations(const GuildTechnology& technology)
{
    const auto [done, needed] = technology.progress();
    ui.setShare("bar_exp", done, needed);
    ui.setText("ttf_exp", concat(numberToThousands(done), " / ", numberToThousands(needed)));
    ui.setText("ttf_each", concat(colonLink(getTipStr("state_1022")), " ", donationExperience));

    const Award& price = technology.resource();
    // No click is given here, since presses on this button go through onPressAndHold from the
    // constructor; the diamonds button below takes plain taps.
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_resource"),
                                 .isEnough = owned(price.thing) >= price.count,
                                 .num = price.count,
                                 .ttf = getTipStr("state_1024"),
                                 .icon = price.thing.toText() + ".png"});
    LayoutFormat::ButtonPayCoin({.target = ui.child("btn_diamonds"),
                                 .isEnough = ownPlayer().getCredits() >= technology.diamonds(),
                                 .num = technology.diamonds(),
                                 .ttf = getTipStr("state_1024"),
                                 .icon = "gold.png",
                                 .click = [this](Node&) { donateDiamonds(); },
                                 .is_default_rect = false});
    ui.setText("ttf_unlimited", concat(colonLink(getTipStr("state_1025")), " ", getTipStr("state_1023")));
}

void TechnologyItemView::showStock()
{
    const bool isComplete = stateOf(row_).isComplete();
    const int64_t left = guild().getDonateNum();
    // The wait counts down from the start of the refill. If donationRefill were 600, a start at
    // 1000 and a server time of 1200 would leave 400.
    const int64_t since = guild().getDonateTime(), wait = donationRefill - (SERVERTIME() - since);
    ui.setText("ttf_stock", concat(colonLink(getTipStr("state_1025")), " ", left, "/", mostDonations));
    // A start time of 0 means that no refill is running, and the countdown also goes when it has
    // run out or the technology is complete.
    ui.setVisible("ttf_refill", !isComplete && since > 0 && wait > 0);
    ui.setText("ttf_refill", formatText(getTipStr("state_1054"),
                                        GlobalTimeFormat(wait, {.shortForm = true, .isDuration = true})));
    // The stock limits donations of the resource alone; diamonds stop only at completion.
    // donateResource() and donateDiamonds() check these conditions again themselves.
    ui.child("btn_resource").setGrey(isComplete || left <= 0 ? Grey::Tree : Grey::None);
    ui.child("btn_diamonds").setGrey(isComplete ? Grey::Tree : Grey::None);
}

// --- recommending ----------------------------------------------------------------------------------------

void TechnologyItemView::showRecommended()
{
    recommended_ = recommendedTechnology(guild().getTechnologyData(), recommended_);
    const bool isThis = recommended_ == row_.key;
    ui.setVisible("btn_recommend", !isThis);
    ui.setVisible("recommended", isThis);
}

void TechnologyItemView::recommend()
{
    if (!leadsGuild())
        return TipLayer::code("state_1055");
    // The button gives way to the mark when the answer has come, not at the tap, because
    // showRecommended() reads the guild's record.
    RpcCode::countryTechnologyRecommend(row_.key, {this, &TechnologyItemView::showRecommended});
}

// --- donating --------------------------------------------------------------------------------------------

void TechnologyItemView::donateDiamonds()
{
    const GuildTechnology technology = stateOf(row_);
    if (!technology.isComplete() && hasDiamonds(technology.diamonds()))
        donate(true);
}

/// Whether a finger that stays may give more.
bool TechnologyItemView::donateResource()
{
    const GuildTechnology technology = stateOf(row_);
    // While an answer is awaited, a held finger sends nothing more but is not let go, so the next
    // step can try again.
    if (isDonating_)
        return true;
    if (technology.isComplete())
        return false;
    const auto& [resource, count] = technology.resource();
    if (guild().getDonateNum() <= 0)
        TipLayer::code("state_1027");
    else if (owned(resource) < count)
        goShopBuy({.kind = resource.toText(), .need = count, .onDone = {this, [this] { donate(false); }}});
    else
        donate(false);
    // isDonating_ is false here if a toast or the shop came instead of a donation, which ends the
    // hold. A stock that reads 1 ends it too, while 2 lets it go on.
    return isDonating_ && guild().getDonateNum() > 1;
}

void TechnologyItemView::donate(bool byDiamonds)
{
    // Set before the request goes out and cleared in onEnd rather than in donated(), so that the
    // next donation does not depend on this one having succeeded.
    isDonating_ = true;
    RpcCode::countryTechnologyDonate(
        row_.key, byDiamonds ? RpcCode::DonationKind::diamonds : RpcCode::DonationKind::resource,
        {this, &TechnologyItemView::donated}, {this, [this] { isDonating_ = false; }});
}

/// The figures follow when all are told.
void TechnologyItemView::donated() { playExpAni(stateOf(row_).experience() - shownExperience_); }

void TechnologyItemView::playExpAni(int64_t gained)
{
    // Nothing is left to show if a refresh has already drawn the new experience.
    if (gained <= 0)
        return;
    Node& bar = ui.child("bar_exp_bg");
    // Donations in quick succession would otherwise pile their animations on the bar. The tag
    // finds the earlier one without a pointer that could outlive it.
    if (Node* earlier = bar.childByTag(expAniTag))
        earlier->remove();
    Ui gain = Layout::loadNode("country_new/Node_Exp_Ani");
    gain.setText("ttf_gain", concat("+", gained));
    gain.setText("ttf_lucky", getTipStr("state_1026"));
    // If donationExperience were 10, a gain of 20 would read "x2" with the second sound and
    // "ani_3", and a gain of 10 "x1" with "ani_1".
    const double multiple = static_cast<double>(gained) / donationExperience;
    gain.setText("ttf_multiple", concat("x", numberText(multiple)));
    Node& shown = gain.addTo(bar, 1);
    shown.setTag(expAniTag);
    shown.setPosition(bar.width() / 2, bar.height() + 20);

    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec62);
    if (multiple > 1)
        shown.after(0.2, [] { SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec63); });
    gain.timeline().play(multiple > 1 ? "ani_3" : "ani_1");
}

TechnologyItemNoteLvView::TechnologyItemNoteLvView(const SociatyTechnologyRow& row)
    : Dialog("country_new/Layer_Country_Technology_Item_note_View", {.dim = 0.6f})
{
    struct Level {
        size_t number;
        double effect;
    };
    setTitle(getTipStr(row.name));
    ui.setText("ttf_effect", getTipStr(row.name));
    std::vector<Level> levels;
    // Levels count from 1: the list's size before each push, plus one, is the number, so the first
    // effectValue belongs to level 1.
    for (const double effect : row.growth.effectValue)
        levels.push_back({levels.size() + 1, effect});
    RowList<Level>(ui, {.row = "country_new/Node_Technology_Item_note"}, [](Ui& line, const Level& level) {
        // Odd levels get a background, which stripes the list.
        line.setVisible("bg", level.number % 2 == 1);
        line.setText("ttf_level", std::to_string(level.number));
        line.setText("ttf_effect", concat("+", effectText(level.effect)));
    }).show(levels);
}

} // namespace qv
