/*
 * Shows who fights whom before a battle, then closes itself and calls back. The view lies at 100
 * on its parent and swallows touches while the timeline plays. The timeline's event starts a fade
 * of half a second, and the end of the fade leads to complete().
 */
#include "client/battle/result/battle_result.h"
#include "client/battle/result/result_pieces.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/layout/timeline.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

/// The two fighters meet. Nothing of the battle can be touched meanwhile.
class FightStartView : public PopUpBaseMask
{
public:
    FightStartView(const Fighter& left, const Fighter& right, Callback<> onComplete)
        : PopUpBaseMask({.swallow = true}),
          ui_(loadResultLayout(*this, "fight_world/Battle_Start_Anim")),
          onComplete_(std::move(onComplete))
    {
        // Replaces the scale set by loadResultLayout, which never goes above 1. A stage 1600 wide
        // gives a layout of 1280 a scale of 1.25.
        ui_.root().setScale(theStage().size().width / ui_.root().width()); // from side to side
        showSide("left", left);
        showSide("right", right);
    }

    void onEnter() override
    {
        using namespace action;
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec16);
        // Set before play(), so that no event is missed. The name of the event is not looked at:
        // whichever comes starts the end, so the layout must raise just one.
        ui_.timeline().onEvent = [this](const std::string&) {
            ui_.root().run(fadeOut(0.5));
            run(sequence(fadeOut(0.5), call([this] { complete(); })));
        };
        ui_.timeline().play();
    }

    std::string_view className() const override { return "FightStartView"; }

private:
    // The side is the first part of the node paths: "left" leads to "left/ttf_name", "left/band"
    // and so on.
    void showSide(std::string_view side, const Fighter& fighter)
    {
        ui_.setTyped(concat(side, "/ttf_name"), fighter.name);
        ui_.setPicture(concat(side, "/band"),
                       fighter.isMine ? "fight_result_side_blue.png" : "fight_result_side_red.png");
        auto& head = ui_.child<Sprite>(concat(side, "/head"));
        // A stranger of 0 means an ordinary fighter, who gets his nation's avatar and, below, its
        // icon.
        showFromAnySheet(head, fighter.stranger ? ConfigHelp::getConfigIconHero(fighter.stranger)
                                                : nationAvatar(fighter.nation));
        head.setAnchor(0.5f, 0.5f); // the picture's own is at his feet
        if (fighter.stranger)       // whose head is drawn smaller
            head.setScale(1.3f * head.scaleX(), 1.3f * head.scaleY());
        ui_.setVisible(concat(side, "/nation"), fighter.stranger == 0);
        ui_.setPicture(concat(side, "/nation"), getNationIcon(fighter.nation));
    }
    void complete()
    {
        // Closing may destroy this view and its member with it, so the callback is copied first.
        const Callback<> onComplete = onComplete_;
        onClose();
        onComplete();
    }

    Ui ui_;
    Callback<> onComplete_;
};

} // namespace

void showStartBanner(Node& parent, const Fighter& left, const Fighter& right, Callback<> onComplete)
{
    parent.add(create<FightStartView>(left, right, std::move(onComplete)), 100);
}

} // namespace qv
