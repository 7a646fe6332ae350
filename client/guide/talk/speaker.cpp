#include "client/guide/talk/speaker.h"

#include "base/text.h"
#include "client/kit/quorvale_animate.h"
#include "client/kit/tutor.h"
#include "client/player/game_user.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "client/tables/rows/build_row.h"
#include "engine/anim/figure.h"
#include "engine/scene/stage.h"

#include <cstdlib>

namespace qv
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

constexpr float room = 350;       // that he takes at his side of the screen
constexpr float bubbleEdge = 280; // from that side
constexpr float faceHeight = 395; // of a figure that is drawn at its own size
constexpr double slide = 0.25;

std::string nameOfBuilding(const GuideRow& row)
{
    const std::string* names[] = {&row.text_human_build, &row.text_elf_build, &row.text_orc_build};
    const auto nation = static_cast<size_t>(std::clamp<int64_t>(ownPlayer().getNationId(), 0, 2));
    return ConfigHelp::getConfigText(rowOrBlank<BuildRow>(Value(*names[nation]).toInt()).name);
}

} // namespace

std::string spokenWords(const GuideItemModel& step, size_t line)
{
    const GuideLine& spoken = step.row().dialogText.at(line);
    if (spoken.filled.empty())
        return getTipStr(spoken.text);
    constexpr int64_t firstNation = 1109;
    const std::string filling = spoken.filled == "nation" ? getTipStr(firstNation + ownPlayer().getNationId())
                                : spoken.filled == "build"   ? nameOfBuilding(step.row())
                                : spoken.filled == "soldier" ? getTipStr(step.ofOwnNation(step.row().bid))
                                                             : getTipStr(spoken.filled);
    return formatText(getTipStr(spoken.text), filling);
}

Speaker::Speaker(GuideItemModel step, Side side) : step_(std::move(step)), side_(side)
{
    setSize(theStage().size());
}

Rect Speaker::figureArea(Side side, Size screen)
{
    const float edge = GlobalLiuHaiW();
    return {side == Side::left ? edge : screen.width - edge - room, 0, room, screen.height};
}

void Speaker::onEnter()
{
    if (figure_ || step_.row().dialogText.empty())
        return;
    makeFigure(0);
    if (const std::string sound = step_.getPlaySound(); !sound.empty())
        SoundTypeQV::playSound("guide/" + sound);
}

std::string Speaker::figureOf(size_t line) const
{
    const std::string& special = step_.ofOwnNation(step_.getSpecialGuider());
    return special.empty() ? step_.row().dialogText.at(line).tutor : special;
}

float Speaker::figureScale() const
{
    constexpr float usual = 1.8f;
    const auto asked = static_cast<float>(step_.getGuideScale());
    return asked == 0 ? usual : IS_TABLET() ? 1 : asked;
}

void Speaker::makeFigure(size_t line)
{
    const float scale = figureScale();
    const Rect place = figureArea(side_, size());
    Node& box = add(create<Node>());
    box.setSize(place.width, place.height);
    Figure& figure = box.add(QuorvaleAnimate::playGuiderAni(figureOf(line)));
    figure_ = figure;
    figure.setPosition(Point{side_ == Side::left ? 150.0f : 200.0f, 0} + step_.getGuideDiffPos());
    figure.setScale(scale * inward() * (step_.getIsFlipX() ? -1.0f : 1.0f), scale);
    play(step_.row().dialogText.at(line).animation);

    const float home = place.x;
    box.setPosition(home - inward() * (room + GlobalLiuHaiW()), 0);
    box.run(moveTo(slide, {home, 0}, ease::sineOut));
}

void Speaker::play(const std::string& clip)
{
    clip_ = clip;
    const Ref<Figure> figure = figure_.as<Figure>();
    const std::vector<std::string>& faces = step_.getGuideFaceTransitions();
    if (faces.size() != 2)
        return figure->play(clip, Loop::Yes);
    figure->play(faces[0], Loop::Yes);
    figure->after(0.2, [figure, clip, change = faces[1]] {
        figure->play(change);
        figure->queue(clip, Loop::Yes);
    });
}

void Speaker::say(size_t line)
{
    const GuideLine& spoken = step_.row().dialogText.at(line);
    if (figure_ && spoken.animation != clip_)
        play(spoken.animation);
    if (!bubble_.loaded())
        return openBubble(line);
    bubble_.timeline().play("ani2");
    after(0.2, [this, line] { openBubble(line); });
}

void Speaker::openBubble(size_t line)
{
    if (bubble_.loaded())
        bubble_.root().remove();
    GuideDialogOptions options{
        .right = side_ == Side::right, .text = spokenWords(step_, line), .playIntro = true};
    const Value& buttons = step_.row().isShowBtn;
    const Value button = buttons.isList() && line < buttons.size() ? buttons[line] : Value();
    hasButton_ = button.isText() && !button.toText().empty();
    if (hasButton_)
        options.buttonText = getTipStr(button);
    else
        options.awaitsTap = awaitsTap;
    bubble_ = addOtherGuideDialog(options);
    const float edge = GlobalLiuHaiW() + bubbleEdge;
    bubble_.addTo(*this).setPosition(
        Point{side_ == Side::left ? edge : width() - edge, faceHeight * figureScale()} +
        step_.getDialogDiffPos());
    if (hasButton_)
        addClickEventListenerNew(bubble_.child("btn"), [this](Node&) { onButton(); });
}

void Speaker::leave()
{
    if (bubble_.loaded())
        bubble_.timeline().play("ani2");
    if (!figure_)
        return;
    Node& box = *figure_->parent();
    box.run(sequence(delay(0.2), moveBy(slide, {-inward() * (room + GlobalLiuHaiW()), 0}, ease::in(2))));
}

} // namespace qv
