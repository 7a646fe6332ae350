/*
 * Draws the card of a victory and offers the button that shares it. A tap puts a new card into the
 * running scene at -1, and 0.2 seconds later the button is told to take its picture. The card is a
 * child of the scene and not of the button's node, so the node must take it away itself: before
 * the next share, and when it leaves the stage. An open share task adds its diamonds to the
 * button, and a tip after a success.
 */
#include "client/battle/result/fight_result_slave_share.h"

#include "client/battle/result/result_pieces.h"
#include "client/battle/rpc_fight.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/layout_format.h"
#include "client/kit/share_node_view.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

constexpr double timeToReadPath = 2.2; // of the saved picture

int64_t diamondsOf(const TaskModel& task)
{
    // The first such award counts; a task without one gives 0.
    for (const Award& award : task.getAwardItems())
        if (award.thing == "credits")
            return award.count;
    return 0;
}

/// Keeps the card behind the scene for as long as its picture is being taken.
class ResultShare : public Node
{
public:
    ResultShare(std::string name, int opponentNation)
        : name_(std::move(name)), opponentNation_(opponentNation)
    {
        const TaskModel* task = ownPlayer().getBattleShareTask();
        const bool isRewarded = task && !task->isComplete();
        // Holds a copy of the flag, so the tip depends on how the task stood when the button was
        // made, not on how it stands after the share.
        const auto shared = [isRewarded] {
            RpcCode::onResultShareSuccess();
            if (isRewarded)
                delayCallBack(getRunningScene(), timeToReadPath,
                              [] { TipLayer::play2(ConfigHelp::getTipStr("fight_share_award")); });
        };
        button_ = add(create<ShareNodeView>(ShareNodeView::Params{
            .func = {this, &ResultShare::share}, .callBack = withSession(shared), .isDelayFunc = true}));
        if (isRewarded)
            button_->setShareAwards(diamondsOf(*task));
    }

    void onExit() override { removeCard(); }

private:
    void share(ShareNodeView::Target target)
    {
        // A second tap would otherwise leave the earlier card in the scene, as card_ remembers
        // just the newest.
        removeCard();
        card_ = getRunningScene()->add(create<FightResultSlaveShare>(name_, opponentNation_), -1);
        after(0.2, [this, target] {
            button_->setShareNormal();
            button_->onScreenShotHandle(target, card_);
        });
    }
    void removeCard()
    {
        // Empty until the first share has put a card up.
        if (card_)
            card_->remove();
    }

    std::string name_;
    int opponentNation_;
    Ref<ShareNodeView> button_;
    NodeRef card_;
};

} // namespace

FightResultSlaveShare::FightResultSlaveShare(std::string_view name, int opponentNation)
{
    setSize(theStage().size());
    Ui ui = loadResultLayout(*this, "fight_world/share/Layer_Fight_Result_Share");
    LayoutFormat::logo(ui.child("logo"), true);
    ui.setTyped("ttf_name", name);
    ui.setText("ttf_id", "ID:" + UID());
    ui.put("node_head", create<PlayerHead>(ownPlayer().getPortrait()));
    ui.child("atk_cont").add(createNationHero(ownPlayer().getNationId()));
    ui.child("hero").add(createNationHero(opponentNation)).setColor({165, 165, 180});
    ui.child("def_banner").setGrey(Grey::Alone);
    // A still picture plays no entrance, so the crest is put straight into its arrived frame.
    ui.child("title").add(create<ResultCrest>(true, resultTitle(true))).stand();
}

std::unique_ptr<Node> createResultShare(std::string name, int opponentNation)
{
    return create<ResultShare>(std::move(name), opponentNation);
}

} // namespace qv
