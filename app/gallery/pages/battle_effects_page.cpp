/*
 * Plays a reel of battle scenes that goes round without end: one scene for each cast look, then
 * the status marks in groups. Everything passes through show(), which drops the old stage, builds
 * a new one with fresh layers, fills it by showCast() or showMarks() and sets the timer for the
 * next scene. The two buttons call show() as well, so a jump and the automatic step behave alike.
 * Scenery and title stay; units and effects live on the stage and go with it.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/battle/effects/field_effects.h"
#include "client/battle/rules/skills/cast_timing.h"
#include "client/battle/view/field_scenery.h"
#include "client/battle/view/fight_item_view.h"
#include "client/runtime/screen/click.h"
#include "client/tables/current.h"
#include "client/tables/effects/cast_looks.h"
#include "client/tables/effects/status_looks.h"
#include "client/tables/rows/skill_row.h"
#include "engine/ui/button.h"

namespace qv
{

using battle::Side;

namespace
{

constexpr size_t marksAtOnce = 6;

/// The last skill that shows this class; for one that none shows, a skill with a plain area.
SkillRow skillShowing(const CastLook& look)
{
    // These values stand only if the table has no match. The loop does not stop at the first
    // match, so a later row replaces an earlier one.
    SkillRow shown;
    shown.visual1 = look.name;
    shown.zuhe = 1;
    shown.attack_area = {-3, -2, 6, 4};
    // linePath() is given the row itself, so the fields above have to be filled first.
    shown.isLine = battle::linePath(shown).speed > 0;
    for (const SkillRow& skill : tableOf<SkillRow>())
        if (skill.visual1 == look.name && skill.zuhe != 0)
            shown = skill;
    return shown;
}

/// One scene after another: first each cast, then the marks of statuses, a few at a time.
class EffectReel : public Node
{
public:
    explicit EffectReel(Size size)
    {
        setSize(size);
        scenery_ = &add(create<FieldScenery>(FieldPlace{.defenderNation = 2}), -1);
        // The scenes are laid out for a width of 1280. A narrower page shrinks them, 960 to a
        // scale of 0.75, and a wider one does not enlarge them.
        scenery_->setScale(std::min(1.0f, size.width / 1280));
        scenery_->setAnchor(0.5f, 0);
        scenery_->setPosition(size.width / 2, 110);
        title_ = &add(codeName({}, 26));
        title_->setPosition(size.width / 2, 50);
        addButton("btn_effect_before", "<", -1);
        addButton("btn_effect_after", ">", 1);
        // Comes last, since it needs the scenery and the title.
        show(0);
    }

private:
    static size_t scenes()
    {
        // Rounds up, so that a last group that is not full still gets a scene: 13 statuses make
        // (13 + 5) / 6 = 3.
        return castLooks().size() + (statusLooks().size() + marksAtOnce - 1) / marksAtOnce;
    }

    void addButton(std::string name, std::string sign, int step)
    {
        Button& button = add(create<Button>("common_btn_new_single_3.png", std::move(sign)));
        button.setName(std::move(name));
        button.setSize(90, 56);
        button.setPosition(width() / 2 + 260 * static_cast<float>(step), 50);
        addClickEventListenerNew(button, [this, step](Node&) {
            // A step of -1 becomes a huge unsigned number. Adding scenes() first lets the sum wrap
            // back to a small one before the remainder: from scene 0 of 20, 0 + 20 - 1 gives 19,
            // the last.
            show((scene_ + scenes() + static_cast<size_t>(step)) % scenes());
        });
    }

    void show(size_t scene)
    {
        scene_ = scene;
        // Empty on the first call, from the constructor.
        if (stage_)
            stage_->remove();
        stage_ = scenery_->add(create<Node>());
        layers_ = {stage_->add(create<Node>()), stage_->add(create<Node>()), stage_->add(create<Node>())};
        if (scene < castLooks().size())
            showCast(castLooks()[scene]);
        else
            showMarks(statusLooks().subspan((scene - castLooks().size()) * marksAtOnce));
        // Set on the stage and not on the reel, so that it belongs to the scene that it ends.
        stage_->after(3.6, [this] { show((scene_ + 1) % scenes()); });
    }

    FightItemView& addUnit(int id, Side side, Point at)
    {
        const bool attacks = side == Side::attacker;
        auto& unit = layers_.units->add(
            create<FightItemView>(UnitLook{.id = id, .award = attacks, .isMine = attacks, .ownNation = 0}));
        // Attackers stand at `at`, defenders mirrored about the middle at 640. The unit's own
        // width is taken off as well, so this has to wait until the unit exists: at 240 with a
        // width of 80, the mirrored unit stands at 960.
        unit.setPosition(attacks ? at.x : 1280 - at.x - unit.width(), at.y);
        unit.setFightItemPriority();
        return unit;
    }

    void showCast(const CastLook& look)
    {
        title_->setText(std::string(look.name));
        skill_ = skillShowing(look);
        for (const Side side : {Side::attacker, Side::defender}) {
            // Twelve troops in three columns and four rows: place 7 has column 1 and row 2, so it
            // stands at 320, 180.
            for (int place = 0; place < 12; ++place)
                addUnit(side == Side::attacker ? 20001 : 20201, side,
                        {240 + 80 * static_cast<float>(place % 3), 90 + 45 * static_cast<float>(place / 3)});
            // Distance from the middle of the field: a line starts close to it, other areas lie
            // among the troops of one side.
            const float ahead = skill_.isLine ? 20 : 300;
            const Point at{640 + ahead * static_cast<float>(directionOf(side)), 180};
            playCastEffect(layers_, castShowOf(skill_, at, side));
        }
    }

    void showMarks(std::span<const StatusLook> looks)
    {
        title_->setText({});
        // The span runs to the end of the table, so it is cut to one group here, and the last
        // group may be shorter. The first three go in the upper row, the others below.
        for (size_t i = 0; i < std::min(marksAtOnce, looks.size()); ++i) {
            const Point at{90 + 180 * static_cast<float>(i % 3), i < 3 ? 225.0f : 45.0f};
            layers_.air->add(codeName(std::string(looks[i].name), 16)).setPosition(at + Point{20, -20});
            for (const Side side : {Side::attacker, Side::defender}) {
                const int tiles = side == Side::attacker ? 1 : 2;
                FightItemView& unit = addUnit(side == Side::attacker ? 20001 : 40201, side, at);
                StatusMarks({unit.avatar(), unit.barHeight(), tiles, tiles}).show(looks[i].name, {3, 3, 3});
            }
        }
    }

    FieldScenery* scenery_;
    Label* title_;
    NodeRef stage_;
    EffectLayers layers_;
    SkillRow skill_;
    size_t scene_ = 0;
};

} // namespace

/// Every effect class of the battle, for both sides.
std::unique_ptr<Node> battleEffectsPage(Size size) { return create<EffectReel>(size); }

} // namespace qv
