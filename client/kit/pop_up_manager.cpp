/*
 * Keeps the session's named dialogs in one map, which is asked before a dialog is built, so that a
 * name with a set entry is not opened twice. Closing takes the entry out of the map first and
 * calls onClose() afterwards, so whatever a close sets off already finds the name free.
 */
#include "client/kit/pop_up_manager.h"

#include "client/runtime/screen/layers.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/scene/stage.h"
#include "engine/ui/panel.h"

#include <map>
#include <utility>

namespace qv
{

void PopUp::init()
{
    PopUpBaseMask::init();
    Panel& body = add(std::make_unique<Panel>("parchment"));
    body.setSize(size_);
    body.setPosition(theStage().center());
    node_bg = body;
}

namespace PopUpManager
{

namespace
{
struct Dialogs {
    std::map<std::string, Ref<PopUpBaseMask>> byName;
};
} // namespace

NodeRef showSubDialog(const std::string& name, const Make& make)
{
    const NodeRef scene = getRunningScene();
    // Without a running scene this leaves an empty entry under the name, which is why the closing
    // functions test the reference too.
    Ref<PopUpBaseMask>& dialog = session().get<Dialogs>().byName[name];
    if (!dialog && scene)
        dialog = scene->add(make(), Layer::dialog);
    return dialog;
}

NodeRef showDialog(const std::string& name, const Make& make)
{
    doCleanup();
    return showSubDialog(name, make);
}

void closeDialog(const std::string& name)
{
    auto& dialogs = session().get<Dialogs>().byName;
    if (const auto dialog = dialogs.extract(name); dialog && dialog.mapped())
        dialog.mapped()->onClose();
}

void doCleanup()
{
    // The map is swapped for an empty one before the loop, because onClose() runs removeFunc,
    // which may show or close dialogs and would otherwise change the map being walked.
    for (const auto& [name, dialog] : std::exchange(session().get<Dialogs>().byName, {}))
        if (dialog)
            dialog->onClose();
}

} // namespace PopUpManager

} // namespace qv
