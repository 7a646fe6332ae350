/*
 * Changes the battle screen for the tutorial, shows its hints in a panel of the HP bar and lights
 * fires on the floor of the city. Hints form a chain: the last action of one calls onPlayWarning()
 * with the next step.
 */
#include "client/battle/effects/guide_hooks.h"

#include "base/random.h"
#include "client/battle/effects/skill_base.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/view/field_view.h"
#include "client/guide/models/guide_controller.h"
#include "client/tables/config_help.h"
#include "client/tables/effects/effect_needs.h"
#include "engine/engine.h"
#include "engine/layout/find_below.h"
#include "engine/text/label.h"

namespace qv
{

using namespace action;

namespace
{

constexpr int lastHint = 5;

void setStringPlayWarning(Node& panel, std::string text)
{
    auto& label = dynamic_cast<Label&>(*panel.childByName("ttf"));
    label.setText(std::move(text));
    // A label 50 high gives the least height, 135, one 100 high gives 160. The label is centred
    // afterwards, because the centre depends on this size.
    panel.setSize(panel.width(), std::max(label.height() + 60, 135.0f));
    label.setPosition(panel.area().center());
}

} // namespace

void doGuide(GuideMoment moment, Node& screen, HpBar& hpBar)
{
    if (!guideController().isInGuide())
        return;
    if (moment == GuideMoment::entry)
        hpBar.setBackEnable(false);
    if (moment == GuideMoment::start && guideController().getStep() == GuideType::firstTrainingStage)
        for (const std::string_view name : {"hero_skill", "buff_cont", "medicen_cont"})
            if (Node* tool = findBelow(screen, name))
                tool->setVisible(false);
}

void onPlayWarning(HpBar& hpBar, int step)
{
    Node& panel = hpBar.getGuideBG();
    // Ends a chain that still runs; its last action would otherwise bring its own next hint over
    // this one.
    panel.stopAllActions();
    panel.setVisible(true);
    panel.setOpacity(0);
    const bool isHint = step >= 1 && step <= lastHint;
    setStringPlayWarning(panel, isHint ? ConfigHelp::getTipStr(concat("fight_msg_atk_win_", step)) : "");
    if (step == lastHint) {
        panel.run(fadeIn(0.5));
        return;
    }
    const auto goOn = [&hpBar, step] {
        if (step == 3)
            hpBar.addGuideLight();
        // Step 2 ends its chain, and so does a number outside 1 to 5, which shows an empty panel.
        if (step == 1 || step == 3 || step == 4)
            onPlayWarning(hpBar, step + 1);
    };
    panel.run(sequence(fadeIn(0.5), delay(3), fadeOut(0.5), call(goOn)));
}

void onPlayFireHandle(FieldView& field, int number)
{
    const std::vector<Point>& places = FieldScenery::firePlaces();
    const std::string name = concat("fire_", number);
    Node& layer = field.getFloorLand();
    // Fires count from 1. The named node is added at once, before the flame, so a second call
    // during the delay finds it too.
    if (number < 1 || number > std::ssize(places) || layer.childByName(name))
        return;
    Node& fire = layer.add(create<Node>());
    fire.setName(name);
    fire.setPosition(places[static_cast<size_t>(number - 1)]);
    // Between 0.1 and 0.3 seconds, so that fires lit together do not burn in step.
    fire.after(0.1 + 0.2 * theRandom().real(),
               [&fire] { playPart(fire.add(makePart(effect::cityFire)), 0); });
}

} // namespace qv
