/*
 * Loads a layout into `ui` and names its `bg` as the panel of the dialog, pops the whole in when
 * it enters the scene, and lets the options decide which ways of closing are open. The close
 * button and the back key both end in `onClose`, while a tap goes on to the base class only if the
 * dialog closes easily. A layout has to be loaded before the dialog enters, since the entrance
 * moves its root.
 */
#include "client/kit/dialog.h"

#include "client/runtime/screen/click.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/app.h"

namespace qv
{

Dialog::Dialog(Options options) : PopUpBaseMask({.swallow = true, .alpha = options.dim}), options_(options) {}

Dialog::Dialog(std::string_view layout, Options options) : Dialog(options) { load(layout); }

void Dialog::load(std::string_view layout)
{
    ui = Layout::loadLayer(layout);
    ui.addTo(*this);
    node_bg = ui.child("bg");
    addCloseButtonListener(ui.find("btn_close"), [this](Node&) { onClose(); });
}

void Dialog::onEnter()
{
    if (options_.popsIn)
        GlobalPopViewActionQv(ui.root());
}

void Dialog::onTouchEndedHandle(bool inside, Point point)
{
    if (options_.closesEasily)
        PopUpBaseMask::onTouchEndedHandle(inside, point);
}

bool Dialog::mustBeAnswered() const
{
    // A hidden close button counts as none, so hiding it in a dialog that does not close easily
    // also silences the back key.
    const Node* close = ui.find("btn_close");
    return !options_.closesEasily && !(close && close->visible());
}

void Dialog::onBackKey()
{
    if (mustBeAnswered())
        return;
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec3);
    onClose();
}

NodeRef showDialog(std::unique_ptr<Node> dialog, int layer)
{
    // Without a scene, a dialog that was passed in is destroyed on return, as nobody else owns it.
    const NodeRef scene = getRunningScene();
    return scene && dialog ? NodeRef(scene->add(std::move(dialog), layer)) : NodeRef();
}

} // namespace qv
