/*
 * Covers the whole stage with a dark sheet that takes the touches, and puts a question with one or
 * two buttons on it. The buttons just call the owner's callbacks; neither removes the alert.
 */
#include "client/entry/update/update_alert.h"

#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/language_text.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"

namespace qv
{

void UpdateAlert::init()
{
    setFill({0, 0, 0, 148});
    setAnchor(0, 0);
    setSize(theStage().size());
    listen(TouchListener{.began = [](const Touch&) { return true; }}); // nothing behind it can be pressed

    layout_ = Layout::loadLayerAuto("alert/update/Layer_Alert_Update");
    layout_.addTo(*this);
    GlobalLanguageHandle(layout_.child<Label>("ttf_title"), options_.title, {.alt = true});
    setMessage(options_.msg);

    Button& sure = layout_.child<Button>("btn_sure");
    GlobalLanguageHandle(sure, options_.sure);
    addClickEventListenerNew(sure, [this](Node&) { options_.onSure(); });
    Button& cancel = layout_.child<Button>("btn_cancel");
    // The button that is left moves to the middle of its parent and keeps its height. The early
    // return leaves `cancel` without a listener, so onCancel may stay empty here.
    if (options_.cancel.empty()) {
        cancel.setVisible(false);
        sure.setPosition(sure.parent()->width() / 2, sure.position().y);
        return;
    }
    GlobalLanguageHandle(cancel, options_.cancel);
    addClickEventListenerNew(cancel, [this](Node&) { options_.onCancel(); });
}

// Works on the layout that init() loads, so it must not be called earlier.
void UpdateAlert::setMessage(std::string_view text)
{
    GlobalLanguageHandle(layout_.child<Label>("ttf_msg"), text);
}

} // namespace qv
