#include "client/hud/shown_controls.h"

#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/settings/settings.h"

#include <algorithm>

namespace qv::hud
{
namespace
{

using namespace GameEvent;
using namespace GuideType;

constexpr std::string_view corners[] = {"top_left_ui", "top_right_ui", "bottom_left_ui"};
constexpr std::string_view settingsButton = "btn_guide_set";
constexpr std::string_view always[] = {"coin_box", "wood_box", "diamonds_box", "bg_citydief"};

bool isTimeToBuild(int64_t step) { return step >= pointToTreasury && step <= placeTower; }

} // namespace

ShownControls::ShownControls(HomeView& view) : Part(view)
{
    for (const std::string_view corner : corners)
        for (const auto& child : ui.child(corner).children())
            shown_[child->name()] = child->visible();
    ui.onTap(settingsButton, openSettings);

    const GuideController& guide = guideController();
    isLimited_ = guide.isInGuide() && guide.getStep() != fullHud;
    if (isLimited_ && isTimeToBuild(guide.getStep()))
        button_ = "btn_build";
    draw();
    on(EVENT_GUIDE, [this](const Event& event) {
        doGuide(event["step"].isNone() ? guideController().currentState : checkint(event["step"]));
    });
    on(GAME_QV_FUNC_EVENT_ADAPTER, [this](const Event& event) {
        const auto etype = static_cast<CityCommand>(checkint(event["etype"]));
        if (etype == CityCommand::MoveBegins || etype == CityCommand::MoveEnds) {
            isPlacing_ = etype == CityCommand::MoveBegins;
            draw();
        }
    });
    on(GUIDE_BUILD_END, [this] {
        if (guideController().isInStep(claimTask))
            guideEnd();
        else
            showOnly({});
    });
}

void ShownControls::setShown(std::string_view name, bool isShown)
{
    shown_.insert_or_assign(std::string(name), isShown);
    ui.setVisible(name, isShown && allows(name));
}

bool ShownControls::allows(std::string_view name) const
{
    if (std::ranges::count(always, name) > 0)
        return true;
    return !isPlacing_ && (isLimited_ ? name == button_ || name == settingsButton : name != settingsButton);
}

void ShownControls::draw()
{
    for (const std::string_view corner : corners)
        for (const auto& child : ui.child(corner).children())
            child->setVisible(shown_[child->name()] && allows(child->name()));
    ui.setVisible("bottom_right_ui", !isLimited_ && !isPlacing_);
}

void ShownControls::showOnly(std::string_view button)
{
    if (!isLimited_)
        return;
    button_ = button;
    draw();
}

void ShownControls::doGuide(int64_t step)
{
    switch (step) {
    case pointToTreasury:
    case pointToLumberYard:
    case pointToTower:
        return showOnly("btn_build");
    case finishLumberYard:
        home.after(0.2, [] { guideController().stepManage(storesAreFull); });
        return;
    case pointToTasks:
    case claimTask:
    case returnToTasks:
        return showOnly("btn_task");
    case pointToBattle:
    case firstTrainingStage:
        showOnly("btn_battle");
        return pointAt("btn_battle");
    case nameCity:
        showOnly({});
        return askForName();
    case openStoreForWall:
        return showOnly({});
    case harvest:
        return guideEnd();
    default:
        return;
    }
}

void ShownControls::pointAt(std::string_view name)
{
    Node& button = ui.child(name);
    guideController().addArrow({.node = button,
                                .pos = {button.width() / 2, button.height() * 0.85f},
                                .step = {guideController().currentState},
                                .LightNode = button});
}

void ShownControls::askForName()
{
    askForCityName({&home, [] {
                        ownPlayer().is_name = true;
                        guideController().stepManage(cityIsNamed);
                    }});
}

void ShownControls::guideEnd()
{
    isLimited_ = false;
    draw();
    if (guideController().guideTopMaskView)
        guideController().guideTopMaskView->remove();
}

} // namespace qv::hud
