/*
 * Leads the player from the end of a guide battle back into the guide. Where the world is a guide
 * battle, a view of the lost city replaces the usual course; otherwise the course of
 * FightResultSlave runs up to the end of its cartoon. Both ways meet in leadOn(), which does the
 * next guide step and then closes the result.
 */
#include "client/battle/result/guide_result.h"

#include "client/battle/models/set_fight_world.h"
#include "client/battle/result/result_pieces.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/tutor.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "engine/layout/timeline.h"

namespace qv
{

namespace
{

/// The tutor behind bars, who keeps her chin up, and the victor in the best of moods.
class CityLostView : public PopUpBaseMask
{
public:
    CityLostView(const BattleResult& result, Callback<> onGoOn)
        : PopUpBaseMask({.swallow = true, .alpha = 0}),
          ui_(Layout::loadLayer("fight_world/result/Layer_City_Lost")),
          onGoOn_(std::move(onGoOn))
    {
        ui_.addTo(*this);
        // The dialog may be null; the tutor's place then stays empty.
        if (auto tutor = guideController().getGuideDialog(GuideType::defenceLost))
            ui_.child("tutor").add(std::move(tutor));
        GlobalLiuHaiMove(ui_.child("slave"));
        loadArmy(ui_, "sv", result.lossAtt, HeadsFrom::middle);
        ui_.onTap("btn_goon", [this] { goOn(); });
    }

    void onEnter() override
    {
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec26);
        // Two kinds of event come from this timeline: "end" brings the words and the button, and
        // whatever else it raises is a sound.
        ui_.timeline().onEvent = [this](const std::string& event) {
            if (event == "end")
                arrived();
            else
                SoundTypeQV::EFFECT(SoundTypeQV::sec52); // the bars have fallen
        };
        ui_.timeline().play();
    }

    std::string_view className() const override { return "CityLostView"; }

protected:
    // The back key does what the button does, but not before arrived() has shown it. Otherwise the
    // player could leave before the defenceLost step is done.
    void onBackKey() override
    {
        if (ui_.child("btn_goon").visible())
            goOn();
    }

private:
    void arrived()
    {
        guideController().doGuideHandle(GuideType::defenceLost);
        LoadedLayout words = addOtherGuideDialog({.right = true,
                                                  .text = ConfigHelp::getTipStr("guide_battle_beaten_1008"),
                                                  .playIntro = true,
                                                  .narrow = true});
        words.addTo(ui_.child("words"));
        ui_.setVisible("btn_goon", true);
    }

    void goOn()
    {
        // Copied because onClose() may destroy this view, and onGoOn_ with it.
        const Callback<> onGoOn = onGoOn_;
        onClose();
        onGoOn();
    }

    Ui ui_;
    Callback<> onGoOn_;
};

class FightGuideResultSlave : public FightResultSlave
{
public:
    using FightResultSlave::FightResultSlave;

    // The base's onShow() is left out for the lost city, so no cartoon starts beneath the view.
    // The callback is bound to this dialog, which is what leadOn() closes.
    void onShow() override
    {
        if (result_.world->isGuideBattle())
            add(create<CityLostView>(result_, Callback<>{this, [this] { leadOn(GuideType::occupied); }}));
        else
            FightResultSlave::onShow();
    }

    std::string_view className() const override { return "FightGuideResultSlave"; }

protected:
    void leaveCartoon() override { leadOn(GuideType::freed); }

private:
    // The step is done while the dialog still stands. closeFunc() comes last, since nothing here
    // may be used after it.
    void leadOn(int64_t step)
    {
        guideController().doGuideHandle(step);
        closeFunc();
    }
};

} // namespace

// The result is taken by value, so changing isWin does not touch the caller's own.
std::unique_ptr<FightResultSlave> makeGuideResult(BattleResult result)
{
    result.isWin = true; // even if its time ran out, the city is free
    return create<FightGuideResultSlave>(std::move(result));
}

} // namespace qv
