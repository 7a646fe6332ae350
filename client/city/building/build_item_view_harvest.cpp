// What a building's own buttons ask of the server: its harvest, and the guild's help.

#include "client/city/building/build_item_view.h"

#include "client/channel/rpc_guild.h"
#include "client/channel/rpc_items.h"
#include "client/city/building/building_marks.h"
#include "client/city/building/building_picture.h"
#include "client/guide/guide.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

// These numbers go to the server as they are, as the kind of help.
enum HelpKind { freeCity = 1, hurrySlaves = 2, hurryCrafting = 4 };

std::string resourceName(const BuildItemModel& building)
{
    // Any job but "wood" is named as coins.
    return getTipStr(building.getBuildJob() == "wood" ? 1147 : 1148);
}

/// In another player's city.
void buildCollect(const BuildItemModel& building, const Value& award)
{
    // For "collect" the message takes its figure from award[0]. For other types there is a message
    // only when award[1] is 0.
    if (building.isBuildType("collect"))
        TipLayer::play2(formatText(getTipStr(1153), resourceName(building), award[0]));
    else if (checkint(award[1]) == 0)
        TipLayer::playErrorCode("fcec0102");
}

void noteHelpAsked(int kind)
{
    GameUser& player = ownPlayer();
    if (kind == freeCity) {
        player.setIsSociatyHelp(true);
    } else if (kind == hurrySlaves) {
        for (const auto& [cage, uid] : player.getSlaveUids()) {
            Value slot = player.getSlave(cage).row;
            // One field is set and the row is handed back whole, so the slave's other data stay.
            slot.set("is_help", 1);
            player.setSlaveById(cage, slot);
        }
    }
}

/// One request speaks for all cages.
void deleteCageButtons(const Node& map)
{
    // The map has other children too; for those the cast gives null and they are passed over.
    for (const auto& child : map.children())
        if (auto* cage = dynamic_cast<BuildItemView*>(child.get());
            cage && cage->model().isBuildType("occuWorld"))
            cage->deleceHelpBtn();
}

} // namespace

void BuildItemView::tapHarvest()
{
    // With a full store the sign is hidden after the tap, until showState() finds room.
    // rpcHarvest() still accepts the hidden state, so a further tap is answered with the message
    // about the store.
    model_->setIsHide(isStoreFull(owner(), model_->getBuildJob()));
    rpcHarvest();
}

void BuildItemView::rpcHarvest()
{
    const BuildState state = model_->getProductionState();
    const bool hasSome =
        state == BuildState::complete || state == BuildState::make || state == BuildState::complete_hide;
    // isHarvesting_ keeps a second tap from posting the same harvest while the first is under way.
    if (!hasSome || isHarvesting_ || isInVisitCity())
        return;
    if (isStoreFull(owner(), model_->getBuildJob())) {
        RpcCode::tellStorageFull(concat("max_", model_->getBuildJob()));
    } else if (postHarvest) {
        // Set before the call: if the request ended at once, setting it afterwards would leave the
        // building locked.
        isHarvesting_ = true;
        postHarvest(mapId(), {this, [this] {
                                  isHarvesting_ = false; // after a refusal the bubble comes back
                                  showState();
                              }});
    }
    showState();
}

void BuildItemView::onHarvest(const Value& award)
{
    showState();
    // An award without items is an error code, or nothing at all if its text is empty too.
    if (award.items().empty())
        return award.toText().empty() ? void() : TipLayer::playErrorCode(award);
    if (isInVisitCity())
        buildCollect(*model_, award);
    const int64_t amount = checkint(award[1]);
    if (amount <= 0)
        return;
    const std::string& job = model_->getBuildJob();
    const bool isResource = job == "wood" || job == "coin";
    // Wood and coins fly under the name of the job, anything else under the item in award[0].
    AnimationControllerView::show(isResource ? Value(job) : award[0], {.startNode = this});
    SoundTypeQV::QUORVALE_EFFECT(job == "wood" ? 20 : job == "coin" ? 19 : 28);
    floatText(concat("+", numberToThousands(amount)),
              job == "wood" ? Color{255, 190, 110} : Color{255, 226, 80});
    // The picture starts squashed, 6% wider and 8% lower, and springs back to full size within
    // 0.25 s.
    picture_->setScale(1.06f, 0.92f);
    picture_->run(action::scaleTo(0.25, 1, ease::backOut));
    after(1, [] { guideController().stepManage(GuideType::firstHarvest); });
}

void BuildItemView::showHelpBtn(int kind)
{
    // The old button goes first, so a kind that is refused below leaves none. Crafting help is not
    // offered here, because its button calls askForHelp() through onCraftingHelp.
    deleceHelpBtn();
    if (isInVisitCity() || (kind != freeCity && kind != hurrySlaves))
        return;
    marks_->showHelp([this, kind] { askForHelp(kind); });
    marks_->arrange(picture_->top());
}

void BuildItemView::deleceHelpBtn() { marks_->showHelp({}); }

void BuildItemView::askForHelp(int kind)
{
    if (!ownPlayer().isInSociaty())
        return showGuildLock();
    // The building may be gone when the answer comes. The record and the message do not depend on
    // it, so they come before the check.
    const auto asked = [kind, view = Ref<BuildItemView>(this)] {
        noteHelpAsked(kind);
        TipLayer::play2(getTipStr(kind == hurryCrafting ? "state_1032" : "3325"));
        if (!view)
            return;
        // The other cages are found through the parent, which is missing if this one has been
        // taken off the map.
        if (kind == hurrySlaves && view->parent())
            deleteCageButtons(*view->parent());
        view->deleceHelpBtn();
        view->showState();
    };
    // Only crafting help concerns a single building, so the other kinds send an empty id.
    RpcCode::onCountryApplyHelpHandle(kind, withSession(asked), kind == hurryCrafting ? mapId() : MapId());
}

} // namespace qv
