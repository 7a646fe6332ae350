/*
 * Shows short notices of gains, as a stack of toasts and as a single line of experience that
 * floats up. The session holds references to the toasts, which turn empty once a toast has removed
 * itself. RewardViewBarrage::show therefore clears out empty ones, makes room for the newcomer and
 * lays the stack out anew. The experience line is not tracked and ends by its own actions.
 */
#include "client/kit/rewards/reward_toasts.h"

#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ui.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

using namespace action;

namespace
{

struct Barrage {
    std::vector<NodeRef> toasts; // the newest last
};

bool showsAsIcon(const std::string& key)
{
    constexpr std::string_view keys[] = {"exp",     "coin",         "wood",           "gold",
                                         "credits", "box_key_gold", "box_key_purple", "worlLine"};
    return std::ranges::find(keys, key) != std::end(keys);
}

std::unique_ptr<Node> createToast(const Value& key, int64_t count)
{
    Ui ui = Layout::loadNode("common/Node_Reward_Barrage");
    const bool asIcon = showsAsIcon(key.toText());
    ui.setVisible("icon", asIcon);
    if (asIcon)
        ui.put("icon", createItemIcon(key).node);
    // The name appears for things without an icon here, and then just for those with a quality
    // above 0.
    ui.setVisible("ttf_name", !asIcon && ConfigHelp::getQuality(key) > 0);
    ui.setText("ttf_name", ConfigHelp::getConfigName(key));
    ui.setText("ttf_num", shopNum(count));
    // Texts and icon are set before this point, because the line and the band are measured from
    // them.
    Node &title = ui.child("ttf_title"), &number = ui.child("ttf_num");
    lineUp({title, ui.child("icon"), ui.child("ttf_name"), number}, {}, 10);
    // The distance of the two centres plus half of each width spans the whole line: centres 200
    // apart with widths 80 and 40 give 260, and the band gets 500. The absolute value holds
    // whichever of the two stands further left.
    const float width =
        std::abs(number.position().x - title.position().x) + (title.width() + number.width()) / 2;
    ui.child("band").setSize(width + 240, 66);
    return ui.takeRoot();
}

} // namespace

void RewardViewBarrage::show(const Value& key, const Value& count)
{
    SceneBase* scene = runningView();
    if (!scene || scene->isInFightView())
        return;
    constexpr size_t most = 4;
    auto& toasts = session().get<Barrage>().toasts;
    // Toasts that have faded must go before the count. They would take up places, and removing the
    // front one would go through an empty reference.
    std::erase_if(toasts, [](const NodeRef& toast) { return !toast; });
    if (toasts.size() == most) {
        toasts.front()->remove();
        toasts.erase(toasts.begin());
    }
    Node& toast = scene->add(createToast(key, count.toInt()), Layer::dialog - 1);
    toast.setScale(0.8f);
    // Adds up to 5 seconds: 0.15 to grow, 3.85 to stay and 1 to fade.
    toast.run(sequence(scaleTo(0.15, 1, ease::backOut), delay(3.85), fadeOut(1), removeSelf()));
    toasts.emplace_back(toast);

    const Size screen = theStage().size();
    // The newest stands at 0.6 of the height and each older one 70 higher, so of three the oldest
    // is raised by 140.
    for (size_t i = 0; i < toasts.size(); ++i)
        toasts[i]->setPosition(screen.width / 2,
                               0.6f * screen.height + 70 * static_cast<float>(toasts.size() - 1 - i));
}

void RewardViewBarrage::removeAllBarrage()
{
    // The list is emptied as it is handed over, so the next toast starts a new stack.
    for (const NodeRef& toast : std::exchange(session().get<Barrage>().toasts, {}))
        if (toast)
            toast->remove();
}

void RewardViewExp::show(const Value& data, NodeRef anchorNode)
{
    const NodeRef scene = getRunningScene();
    if (!scene)
        return;
    scene->add(create<BaseMaskLayer>(0), Layer::shield).run(sequence(delay(0.2), removeSelf()));

    // Takes an answer with `awards` or the awards themselves. Without a number for exp, a text
    // from the tables follows the plus sign.
    const Value& exp = (data.has("awards") ? data["awards"] : data)["exp"];
    Ui ui = Layout::loadNode("common/Node_Reward_Exp");
    ui.setText("ttf_num",
               concat("+", exp.isNone() ? ConfigHelp::getTipStr("cage_1001") : concat(exp.toInt())));
    lineUp({ui.child("icon"), ui.child("ttf_num")}, {}, 4);
    Node& words = ui.addTo(*scene, Layer::toast);
    words.setTag(TipLayer::bandTag);
    words.setPosition(anchorNode ? anchorNode->worldBox().center() : theStage().center());
    words.run(
        sequence(together(moveBy(2, {0, 180}, ease::sineOut), fadeTo(2, 0, ease::in(3))), removeSelf()));
}

} // namespace qv
