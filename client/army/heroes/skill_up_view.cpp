/*
 * Shows one skill of a hero, with a page of figures for each level and either an offer to raise it
 * or the reason why not. Only the ids are kept, and the skill is read anew from the player, so
 * changeInfo can redraw at the start, through followStock and after a raise. A raise runs from
 * levelUp, which checks the step and the price, through the server call to raised, which redraws
 * and plays the effects. First-time hints follow their own chain: energy, then the kind of skill.
 */
#include "client/army/heroes/skill_up_view.h"

#include "client/army/heroes/hero_facts.h"
#include "client/army/heroes/hero_looks.h"
#include "client/army/rpc_heroes.h"
#include "client/army/soldiers/soldier_page.h"
#include "client/channel/rpc_slaves.h"
#include "client/guide/models/army_hints.h"
#include "client/kit/rewards/reward_toasts.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/rich_text.h"
#include "client/tables/config_help.h"
#include "engine/ui/page_view.h"

#include <cmath>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr double hintDelay = 0.3, turnTime = 0.4;

/// The soldier whom a skill calls.
class SkillOtherView : public Dialog
{
public:
    explicit SkillOtherView(const SoldierModel& soldier) : Dialog("hero/Layer_Hero_Summoned")
    {
        setTitle(soldier.getName() + formatText(getTipStr(3116), soldier.getLevel()));
        showSoldierPage(ui, soldier, SoldierUse::Summoned);
        shrinkToSoldierPage(ui);
        ui.onTap("img_back", [this] { onClose(); });
    }
};

// The soldier's level comes from the skill. Meant for skills whose soldier id is not 0, as
// showSummon tests.
SoldierModel summonedBy(const SkillModel& skill)
{
    return SoldierModel(skill.getSoldierId(), 0, skill.getZhaoHuanSoldiersLv());
}

// Attack and defence have a sign each. The energy hint has none: it counts as seen once either of
// them is set.
int kindSignOf(bool isAttack)
{
    return isAttack ? GameUser::HEROSKILLATTGUIDESIGN : GameUser::HEROSKILLDEFGUIDESIGN;
}

bool hasSeenKind(bool isAttack) { return !ownPlayer().getGuideSign(kindSignOf(isAttack)).isNone(); }

/// Around the middle of the page.
void fillPage(Node& page, const std::vector<SkillFact>& facts)
{
    // Rows are centred as a block. Four rows start at -2, and as the number is raised before use,
    // they are placed 1, 0, -1 and -2 row heights from the middle, which fills two heights above
    // it and two below.
    float rowsBelowMiddle = static_cast<float>(facts.size()) / -2;
    for (const SkillFact& fact : facts) {
        Ui row = Layout::loadNode("hero/Layer_Hero_Altar_Skill_Item");
        row.setText("ttf_name", fact.title);
        // With growth a row reads like "10", "+30", "= 40"; without it, the present figure stands
        // alone.
        const bool hasGrown = !fact.added.empty();
        row.setText("ttf_num", hasGrown ? fact.first : "");
        row.setText("ttf_add_num", fact.added);
        row.setText("ttf_now", concat(hasGrown ? "= " : "", fact.now));
        // The bar works in whole hundredths: a share of 0.456 becomes 46 of 100.
        row.setShare("bar", std::lround(fact.share * 100), 100);
        Node& added = row.addTo(page);
        added.setPosition((page.width() - added.width()) / 2,
                          page.height() / 2 - ++rowsBelowMiddle * added.height());
    }
}

} // namespace

SkillUpView::SkillUpView(int64_t heroId, int64_t skillId, Callback<> onRaised)
    : Dialog("hero/Layer_Hero_Altar_Skill"),
      heroId_(heroId),
      skillId_(skillId),
      onRaised_(std::move(onRaised))
{
    ui.setText("title_3", skill().getName());
    ui.child("rays").run(action::forever(action::rotateBy(30, 360)));
    ui.onTap("img_att_or_def", [this] { explainKind(); });
    ui.onTap("img_btn_other", [this] { add(create<SkillOtherView>(summonedBy(skill())), Layer::dialog); });
    showSummon();
    addLevelPages();
    changeInfo();
    followStock({this, &SkillUpView::changeInfo});

    // A player who has seen neither kind gets the energy first and then the kind. One who knows
    // the other kind gets this badge alone, with other words.
    if (!hasSeenKind(true) && !hasSeenKind(false))
        after(hintDelay, [this] { hintAtEnergy(); });
    else if (!hasSeenKind(skill().isAtkSkill()))
        after(hintDelay, [this] { hintAtKind(false); });
}

// Returns a copy of the present state, so a call after a raise gives the new level. The result is
// dereferenced unchecked: the hero must have this skill.
SkillModel SkillUpView::skill() const { return *currentHero(heroId_).getSkillModel(skillId_); }

void SkillUpView::showSummon()
{
    const bool summons = skill().getSoldierId() != 0;
    ui.setVisible("img_btn_other", summons);
    ui.setVisible("ttf_kind", !summons);
    ui.setText("ttf_kind", getTipStr(skill().isAtkSkill() ? "hero_skill_1000" : "hero_skill_1001"));
    if (summons) {
        ui.setPicture("img_summoned", summonedBy(skill()).getIconHeadUrl());
        ui.setText("ttf_summoned", summonedBy(skill()).getName());
    }
}

void SkillUpView::changeInfo()
{
    // One copy serves the whole redraw, so title, medal and offer agree.
    const SkillModel shown = skill();
    const SkillStep step(currentHero(heroId_), shown);
    const bool isLearnt = shown.getLevel() > 0, isTop = step.state == SkillStep::AtMaximum;
    // The title is given the level to come: a skill at 3 passes 4.
    setTitle(formatText(getTipStr(!isLearnt ? 3156 : isTop ? 3157 : 3155), shown.getLevel() + 1));
    showSkillMedal(ui, "medal", shown);
    Node& words = ui.child("desc_ttf");
    // This method runs many times; without clearing, the descriptions would pile up.
    words.removeChildren();
    auto& description = words.add(
        create<RichText>(shown.skillDesc(), RichTextOptions{.fontSize = 22, .area = {words.width(), 0}}));
    description.setAnchor(0.5f, 0.5f);
    description.setPosition(words.area().center());

    // A skill not yet learnt is offered even while the hero's level is too low; levelUp then turns
    // the tap down. Once learnt, the same state brings a notice with the level he needs. States
    // that are not offered each reach one of the notices below.
    const bool isOffered =
        step.state == SkillStep::Open || (step.state == SkillStep::HeroTooLow && !isLearnt);
    ui.setVisible("offer", isOffered);
    ui.setVisible("notice", false);
    const std::function<void()> toHero = [this] { onClose(); }; // his page lies below
    if (isTop)
        showRaiseNotice(ui, "btn_maximum.png", getTipStr(3098));
    else if (step.state == SkillStep::HeroMissing)
        showRaiseNotice(ui, "icon_lock.png", getTipStr(3118), toHero);
    else if (!isOffered)
        showRaiseNotice(ui, "icon_lock.png", formatText(getTipStr(3117), step.heroLevel), toHero);
    showRaiseOffer(ui, step.need, step.exp, getTipStr(isLearnt ? 2666 : 2089), {this, &SkillUpView::levelUp});
}

void SkillUpView::explainKind()
{
    Node& badge = ui.child("img_att_or_def");
    CommonTipView::toggle(tip_, *this,
                          {.value = getTipStr(skill().isAtkSkill() ? "hero_skill_1000" : "hero_skill_1001"),
                           .type = CommonTipView::Type::UP,
                           .posNode = badge,
                           .touchNode = badge,
                           .width = 300,
                           .anchorPointX = 0.2f,
                           .alignment = Align::Center});
}

void SkillUpView::levelUp()
{
    // Reckoned again at the tap, since the offer may stand although the step is not open.
    const SkillStep step(currentHero(heroId_), skill());
    if (step.state != SkillStep::Open) {
        onClose(); // to the hero
        return TipLayer::code(2980);
    }
    // levelUp hands itself over as the way to go on, so a second run repeats the test of the step
    // and of the price before anything is sent.
    if (canPayOrOffer(step.need, {this, &SkillUpView::levelUp}, {this, removeAllSceneChild}))
        RpcCode::onRequestSkillUpHandle(heroId_, skillId_, {this, &SkillUpView::raised});
}

// The new level is read through skill(), not from the answer, so the player's data must be up to
// date by now. Level 4 turns to page index 3.
void SkillUpView::raised(const Value& answer)
{
    onRaised_();
    changeInfo();
    ui.child<PageView>("PageView_1").showPage(static_cast<int>(skill().getLevel()) - 1, 1);
    const Rect medal = ui.child("medal").box();
    playLevelUpBurst(ui.child("skill_bg"), {medal.center().x, medal.y}, 1.1f);
    pulse(ui.child("img_level"));
    RewardViewExp::show(answer, ui.child("btn_up"));
}

void SkillUpView::addLevelPages()
{
    auto& pages = ui.child<PageView>("PageView_1");
    const SkillModel shown = skill();
    for (int64_t level = 1; level <= globals().SKILL_MAX_LEVEL; ++level)
        fillPage(pages.addPage(), skillFactsAt(shown, level));
    // Pages count from 0 and levels from 1. A skill not yet learnt, at level 0, opens on the page
    // of level 1.
    pages.showPage(static_cast<int>(std::max<int64_t>(shown.getLevel(), 1)) - 1);
    pages.onTurn([this](int index) { showPageNumber(index); });
    // The page was chosen before onTurn was set, so the number, dots and arrows are filled in by
    // hand once.
    showPageNumber(pages.current());
    ui.child("img_last").setScale(-1, 1);
    // No check of the range here: showPageNumber hides this button on the first page and its
    // fellow on the last.
    ui.onTap("btn_last", [&pages] { pages.showPage(pages.current() - 1, turnTime); });
    ui.onTap("btn_next", [&pages] { pages.showPage(pages.current() + 1, turnTime); });
}

// `index` counts from 0. Of ten pages, index 3 reads 4 and shows both arrows, while index 9 hides
// btn_next.
void SkillUpView::showPageNumber(int index)
{
    const int count = ui.child<PageView>("PageView_1").pageCount();
    ui.setText("ttf_level_1", concat(getTipStr("state_1021"), " ", index + 1));
    ui.child<PageDots>("dots").show(index, count);
    ui.setVisible("btn_last", index > 0);
    ui.setVisible("btn_next", index < count - 1);
}

void SkillUpView::hintAtEnergy()
{
    // The callback leads on to the kind. Nothing is recorded for the energy itself, so if the
    // chain breaks off here, it starts from the energy again next time.
    showHeroSkillHint(ui.child("img_energy_bg"), getTipStr("hero_skill_1002"),
                      {this, [this] { after(hintDelay, [this] { hintAtKind(true); }); }});
}

// `isFirst` picks the wording for a player who has just been told of the energy.
void SkillUpView::hintAtKind(bool isFirst)
{
    const bool isAttack = skill().isAtkSkill();
    const char* const text = isFirst ? (isAttack ? "hero_skill_1003" : "hero_skill_1004")
                                     : (isAttack ? "hero_skill_1005" : "hero_skill_1006");
    // The sign is sent only if the hint was really shown; otherwise it stays due for the next
    // opening.
    if (showHeroSkillHint(ui.child("img_att_or_def"), getTipStr(text)))
        RpcCode::slaveGuideSign(kindSignOf(isAttack), 1);
}

} // namespace qv
