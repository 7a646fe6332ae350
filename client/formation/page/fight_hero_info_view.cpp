/*
 * Fills one info card for a hero, a soldier, an item or a building, and sizes it to what it shows.
 * show clears what the last model left, lets the fill overload for the model's type write head,
 * rows, skills and text, then sets visibility and calls arrange, which measures only visible
 * blocks and so has to come last. The texts of the filled skill slots are kept, because touches on
 * those slots open them as tips. The hero town variant changes the facts and hands them to the
 * same show.
 */
#include "client/formation/page/fight_hero_info_view.h"

#include "base/text.h"
#include "client/army/army.h"
#include "client/formation/page/fight_tips.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/rules/number_text.h"
#include "client/runtime/screen/back_key.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// The layout has this many rows and skill slots; they are hidden when unused, never created.
constexpr size_t rowCount = 6, skillSlots = 2;
constexpr float headHeight = 100, gap = 6, longestText = 110;
constexpr const char *attackIcon = "build_info_icon5.png", *healthIcon = "build_info_icon12.png",
                     *defenceIcon = "build_info_icon1.png", *speedIcon = "icon_time.png",
                     *targetIcon = "icon_target.png";

// Rows count from 0 here and from 1 in the layout: row 0 is "item_1".
std::string rowName(size_t row) { return concat("item_", row + 1); }
std::string slotName(size_t skill) { return concat("skill", skill + 1); }
std::string secondsText(double seconds) { return formatText("%.2f", seconds) + getTipStr(3318); }

/// Descriptions are coloured for parchment.
std::string forDarkGround(std::string markup)
{
    markup = replaceAll(std::move(markup), "color=A65D00", "color=FFFFFF");
    return replaceAll(std::move(markup), "color=37b00d", "color=03ff03");
}

} // namespace

FightHeroInfoView::FightHeroInfoView() : ui_(Layout::loadNode("fight_world/Node_HeroSoldier_Info"))
{
    ui_.addTo(*this);
}

// Taps, touches and the back key are connected here and not in the constructor, so the card
// answers to none of them until this has run.
void FightHeroInfoView::init()
{
    ui_.onTap("atype_atk", [this] { onTipClickHandle(ui_.child("atype_atk"), false); });
    ui_.onTap("atype_def", [this] { onTipClickHandle(ui_.child("atype_def"), true); });
    initEventHandle();
}

// --- filling ----------------------------------------------------------------------------------------------

void FightHeroInfoView::show(const Facts& facts)
{
    // The tip describes the soldier shown before, who is dropped just below.
    if (atypeTipView_)
        atypeTipView_->remove();
    soldier_.reset();
    skillTips_.clear();
    // Hides all rows and blanks the text, since not every fill sets them: an item has no rows, and
    // a building no text.
    setRows({});
    ui_.setText("item_info", "");
    std::visit([&](const auto& model) { fill(model, facts); }, facts.model);

    // Only the soldier's fill sets soldier_, and onTipClickHandle relies on it. Hiding the two
    // signs for other models keeps them from being tapped without a soldier.
    ui_.setVisible("atype_atk", soldier_.has_value());
    ui_.setVisible("atype_def", soldier_.has_value());
    for (size_t skill = 0; skill < skillSlots; ++skill)
        ui_.setVisible(slotName(skill), skill < skillTips_.size());
    ui_.setVisible("bg_enemy", facts.isEnemy && !std::holds_alternative<ItemModel>(facts.model));
    arrange();
}

void FightHeroInfoView::fill(const HeroValues& hero, const Facts& facts)
{
    setHead(ConfigHelp::getConfigIconHero(hero.getId()), hero.getName(), hero.getLevel());
    // Attack and health carry the bonus from the facts; rows without a fourth value have none.
    setRows({{attackIcon, getTipStr(2179), withThousands(hero.attack()), facts.defAttAdd},
             {healthIcon, getTipStr(2180), withThousands(hero.hp()), facts.defHpAdd},
             {defenceIcon, getTipStr(2181), withThousands(hero.def())},
             {speedIcon, getTipStr(2186), secondsText(hero.attack_speed())},
             {targetIcon, getTipStr(3394), hero.getASky()}});
    for (const SkillModel& skill : hero.getSkillModels())
        if (skill.isAtkSkill() != facts.isDefSkill && skillTips_.size() < skillSlots) {
            const std::string medal = addSkill(skill.getName(), skill.skillDesc());
            showSkillMedal(ui_, medal, skill);
            // A soldier shown earlier on this card has hidden it.
            ui_.setVisible(medal + "/img_energy_bg", true);
        }
    ui_.setText("item_info", hero.getInfoHandle());
}

void FightHeroInfoView::fill(const SoldierModel& soldier, const Facts& facts)
{
    soldier_ = soldier;
    // Healing is stored as negative attack. A value of -120 is shown as 120, and the target row
    // gets another label.
    const bool heals = soldier.attack() < 0;
    // Those that do not strike get no attack bonus: 0 leaves the field blank. Their health bonus
    // stays.
    const bool strikes = !soldier.isDuctor() && !soldier.isSpriteSoldier();
    setHead(ConfigHelp::getConfigIconHero(soldier.getId()), soldier.getName(), soldier.getLevel());
    ui_.setPicture("atype_atk", attackTypeSign(soldier));
    ui_.setPicture("atype_def", armourSign(soldier));
    // Fills all six rows. A seventh would be dropped by setRows without notice.
    setRows({{attackIcon, getTipStr(2179), withThousands(std::abs(soldier.attack())),
              strikes ? facts.defAttAdd : 0},
             {healthIcon, getTipStr(2180), withThousands(soldier.hp()), facts.defHpAdd},
             {defenceIcon, getTipStr(2181), withThousands(soldier.def())},
             {speedIcon, getTipStr(2186), secondsText(soldier.attack_speed_hero())},
             {targetIcon, heals ? getTipStr(3007) : getTipStr(3394), soldier.getASky()},
             {armourSign(soldier), getTipStr(3395), soldier.getDType()}});
    // A soldier has one skill at most, and an empty name in the table means none.
    if (const SoldierRow& row = soldier.getConfigHandle(); !row.skill_name.empty()) {
        const std::string medal = addSkill(getTipStr(row.skill_name), getTipStr(row.skill_desc));
        showFromAnySheet(ui_.child<Sprite>(medal + "/icon"), row.skill_icon + ".png", true);
        // These marks are for heroes' skills and may still be visible from a hero shown before.
        for (const char* mark : {"/img_energy_bg", "/img_lock", "/img_level"})
            ui_.setVisible(medal + mark, false);
    }
    ui_.setText("item_info", soldier.getInfoHandle());
}

void FightHeroInfoView::fill(const ItemModel& item, const Facts&)
{
    // An item has no level, so the level text is blanked.
    setHead(item.getIconUrl(), item.getNameStr(), {});
    ui_.setText("item_info", item.getDescribe());
}

void FightHeroInfoView::fill(const Building& building, const Facts&)
{
    // Looks and soldier share one card: the first row is the building's health, the second names
    // the soldier with his level.
    const auto& [looks, soldier] = building;
    setHead(looks.getDefBuildIcon(), looks.getName(), looks.getLevel());
    setRows(
        {{healthIcon, getTipStr(2180), withThousands(looks.getBuildHP())},
         {"com_emblem_soldier_2.png", soldier.getName(), formatText(getTipStr(3119), soldier.getLevel())}});
}

void FightHeroInfoView::setHead(const std::string& picture, const std::string& name,
                                std::optional<int64_t> level)
{
    auto head = create<Sprite>();
    showFromAnySheet(*head, picture);
    ui_.put("head", std::move(head));
    ui_.setText("ttf_name", name);
    ui_.setText("ttf_lv", level ? formatText(getTipStr(3119), *level) : "");
}

void FightHeroInfoView::setRows(const std::vector<Row>& rows)
{
    // Runs over all rows of the layout, not just the given ones, so that rows from a longer list
    // before are hidden again.
    for (size_t i = 0; i < rowCount; ++i) {
        const std::string path = rowName(i) + "/";
        ui_.setVisible(rowName(i), i < rows.size());
        if (i >= rows.size())
            continue;
        ui_.setPicture(path + "icon", rows[i].icon);
        ui_.setText(path + "ttf_row", rows[i].name);
        ui_.setText(path + "ttf_value", rows[i].value);
        // The empty text matters beyond its look: arrange takes it as the sign that there is no
        // bonus to make room for.
        ui_.setText(path + "ttf_add", rows[i].bonus > 0 ? concat("+", withThousands(rows[i].bonus)) : "");
    }
}

std::string FightHeroInfoView::addSkill(const std::string& name, std::string description)
{
    // The slot follows from the tips already stored, so it must be named before the new one is
    // added: the first skill gets "skill1", the second "skill2". Callers keep to skillSlots. The
    // returned path lets them dress the medal.
    const std::string slot = slotName(skillTips_.size());
    skillTips_.push_back(std::move(description));
    ui_.setText(slot + "/ttf_skill", name);
    return slot + "/medal";
}

/// Stacks what is shown below the head; a long text scrolls.
void FightHeroInfoView::arrange()
{
    std::vector<Node*> blocks;
    for (size_t row = 0; row < rowCount; ++row)
        blocks.push_back(&ui_.child(rowName(row)));
    for (size_t skill = 0; skill < skillSlots; ++skill)
        blocks.push_back(&ui_.child(slotName(skill)));
    std::erase_if(blocks, [](const Node* block) { return !block->visible(); });

    Node& text = ui_.child("item_info");
    // A node without text may still have a height, so the text itself decides.
    const float textHeight = text.shownText().empty() ? 0 : text.height();
    const float shownHeight = std::min(textHeight, longestText);
    // With a text 200 high and three blocks of 30, the text shows 110 and the total is 100 + 110 +
    // 18 + 90 = 318. The blocks then start below 218 and end at 128, which leaves the shown text
    // and the three gaps.
    float total = headHeight + shownHeight + 3 * gap;
    for (const Node* block : blocks)
        total += block->height();
    Node& body = ui_.child("info_tip");
    ui_.resize(body, {body.width(), total});
    setSize(body.size());

    float y = total - headHeight;
    // Each block is lowered by its own height before it is placed, so hidden ones leave no hole.
    for (Node* block : blocks)
        block->setPosition(block->position().x, y -= block->height());
    auto& scroll = ui_.child<ScrollView>("scroll");
    scroll.setSize(scroll.width(), shownHeight);
    // The content keeps the full height while the view is cut to the shown one; the difference is
    // what can be scrolled.
    scroll.setContentSize({scroll.width(), textHeight});
    // Back to the start, or a new text would open where the last one was left.
    scroll.scrollTo({});
    text.setPosition(0, textHeight);
    for (size_t row = 0; row < rowCount; ++row) { // a bonus takes the place of the value, which moves aside
        const Node& bonus = ui_.child(rowName(row) + "/ttf_add");
        const float room = bonus.shownText().empty() ? 0 : bonus.width() + 3;
        // Measured from the bonus and not from the value's own place, so repeated calls do not
        // push it further each time. A bonus 40 wide moves the value 43 aside; without one it
        // stands where the bonus would.
        ui_.child(rowName(row) + "/ttf_value").setPosition(bonus.position() - Point{room, 0});
    }
}

// --- touches ----------------------------------------------------------------------------------------------

void FightHeroInfoView::initEventHandle()
{
    // A skill tip lasts only as long as the touch that opened it, whether that ends or is
    // cancelled. The touch may have opened none, hence the test.
    const auto closeTip = [this](const Touch&) {
        if (tipView_)
            tipView_->remove();
    };
    listen(TouchListener{.began = [this](const Touch& touch) { return touchBegan(touch); },
                         .ended = closeTip,
                         .cancelled = closeTip});
    onBackKey(*this, [this] { onClose(); });
}

bool FightHeroInfoView::touchBegan(const Touch& touch)
{
    // A touch outside closes the card and is not followed further.
    if (!worldBox().contains(touch.at)) {
        onClose();
        return false;
    }
    // Goes by the stored tips and not by the slots of the layout, so a hidden slot opens nothing
    // and the index is valid in openSkillTip.
    for (size_t skill = 0; skill < skillTips_.size(); ++skill)
        if (ui_.child(slotName(skill)).worldBox().contains(touch.at))
            openSkillTip(skill);
    return true;
}

void FightHeroInfoView::openSkillTip(size_t skill)
{
    // At most one skill tip is open at a time.
    if (tipView_)
        tipView_->remove();
    Node& medal = ui_.child(slotName(skill) + "/medal");
    tipView_ = add(create<CommonTipView>(CommonTipView::Params{.value = forDarkGround(skillTips_[skill]),
                                                               .posNode = medal,
                                                               .touchNode = medal,
                                                               .width = 300,
                                                               .anchorPointX = 0.1f,
                                                               .extraHeight = 10}),
                   1);
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
}

// Needs soldier_ to be set. Unlike a skill tip, this one stays after the touch, until the other
// sign is tapped or show is called again.
void FightHeroInfoView::onTipClickHandle(Node& sign, bool isDefence)
{
    if (atypeTipView_)
        atypeTipView_->remove();
    FightInfoTipView& tip = add(create<FightInfoTipView>(*soldier_, isDefence), 1);
    // Centred on the card and just below the sign: one 40 high with its centre at 300 gives 300 -
    // 20 - 6 = 274.
    tip.setPosition(width() / 2, toLocal(sign.worldBox().center()).y - sign.height() / 2 - gap);
    atypeTipView_ = tip;
}

// --- FightHeroInfoHeroTownView ----------------------------------------------------------------------------

FightHeroInfoHeroTownView::FightHeroInfoHeroTownView(int64_t slevel, int64_t snum) : slevel_(slevel)
{
    ui_.setVisible("bg_color_2", true);
    // A count of 0 or less leaves the field blank.
    ui_.setText("ttf_num", snum > 0 ? shopNum(snum) : "");
}

void FightHeroInfoHeroTownView::show(const Facts& facts)
{
    // Only the model is taken over. Bonuses and the enemy mark of the given facts are dropped in
    // favour of the defaults.
    Facts offered{.model = facts.model};
    if (const auto* hero = std::get_if<HeroValues>(&facts.model); hero && slevel_ > 0) {
        // Gives all the hero's skills the offered level, keyed by their ids as text, and builds a
        // new hero from them, as the given facts are const. With a level of 0, or for another
        // model, the model is shown unchanged.
        Value levels = Value::map();
        for (const SkillModel& skill : hero->getSkillModels())
            levels.set(concat(skill.getId()), slevel_);
        offered.model = HeroValues(hero->getId(), hero->getLevel(), levels);
    }
    FightHeroInfoView::show(offered);
}

} // namespace qv
