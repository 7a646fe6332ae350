#include "client/guide/talk/guide_dialog_new_view.h"

#include "client/guide/models/guide_controller.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "engine/layout/timeline.h"
#include "engine/text/label.h"

namespace qv
{

using namespace action;

GuideDialogNewView::GuideDialogNewView(GuideItemModel step, Callback<> onClose)
    : BaseMaskLayer(0), step_(std::move(step)), onClose_(std::move(onClose))
{
}

void GuideDialogNewView::onEnter()
{
    if (speaker_ || hasActions())
        return;
    if (step_.isAddMask()) {
        veil_ = add(create<ColorBox>(Color{0, 0, 0, 110}, size()));
        veil_->setPosition(area().center());
        veil_->setOpacity(0);
        veil_->run(fadeIn(0.3));
    }
    double wait = step_.isAddMask() ? 0.3 : 0;
    if (step_.getStep() == GuideType::occupied || step_.getStep() == GuideType::freed) {
        wait = 2.5; // the map shows the city from afar meanwhile
        GameEvent::dispatchEvent(GameEvent::EVENT_GUIDE,
                                 Value::map({{"isScale", true}, {"step", guideController().currentState}}));
    }
    after(wait, [this] { begin(); });
}

void GuideDialogNewView::begin()
{
    speaker_ = add(create<Speaker>(step_, Speaker::sideOf(step_)));
    speaker_->onButton = {this, &GuideDialogNewView::close};
    speaker_->awaitsTap = true;
    after(0.5, [this] { showNext(); });
}

void GuideDialogNewView::showNext()
{
    isCanTouch_ = false;
    if (next_ >= step_.row().dialogText.size())
        return close();
    const bool isFirst = next_ == 0;
    speaker_->say(next_++);
    after(isFirst ? 0.3 : 0.5, [this] { isCanTouch_ = !speaker_->hasButton(); });
}

void GuideDialogNewView::onTouchEnded(const Touch&)
{
    if (!isCanTouch_ || step_.getStep() == GuideType::toArms)
        return;
    SoundTypeQV::EFFECT(SoundTypeQV::sec6);
    showNext();
}

void GuideDialogNewView::close()
{
    if (std::exchange(isClosing_, true))
        return;
    speaker_->leave();
    if (veil_)
        veil_->run(sequence(delay(0.4), fadeOut(0.5)));
    after(1, [this] {
        const Callback<> closed = onClose_;
        remove();
        closed();
    });
}

void GuideFightDialogNewView::onEnter()
{
    Speaker::onEnter();
    after(0.5, [this] { say(0); });
}

// --- FirstCityView ---------------------------------------------------------------------------------------

FirstCityView::FirstCityView(Callback<> onClose) : BaseMaskLayer(0), onClose_(std::move(onClose)) {}

void FirstCityView::onEnter()
{
    if (layout_.loaded())
        return;
    layout_ = Layout::loadLayer("guide/Node_Guide_Show_City");
    layout_.addTo(*this);
    layout_.timeline().play("open");
    after(0.8, [this] {
        GlobalLanguageHandle(layout_.child("ttf"), ConfigHelp::getTipStr("guide_999"));
        layout_.timeline().play("tell");
        after(1.5, [this] {
            const Callback<> closed = onClose_;
            remove();
            closed();
        });
    });
}

} // namespace qv
