/*
 * Writes pictures of nodes below the home folder and keeps the names of shared ones in a stored
 * list, so that they can be deleted later. sceneScreenshot() saves, then lists, then hands the
 * file to sharing or tells the player where it is; a failed save ends it before anything is
 * listed. Pictures of shareScreenshotQV() are not listed, so the cleanup leaves them alone.
 */
#include "client/runtime/device/screenshot.h"

#include "base/codec.h"
#include "base/log.h"
#include "base/text.h"
#include "client/runtime/device/device_files.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/config_help.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/screen.h"
#include "engine/engine.h"
#include "engine/host/host.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

namespace qv
{

namespace
{

constexpr std::string_view listKey = "share";
constexpr std::string_view ending = ".jpg";

std::string newName()
{
    // isScreenshot() has to accept this form: change one without the other and the cleanup leaves
    // the files behind.
    return concat(md5Hex(concat(theClock().deviceTime())), "_", theRandom().whole(1, 900000), ending);
}

/// As newName() makes them. The stored list could name any file.
bool isScreenshot(std::string_view name)
{
    constexpr size_t digest = 32;
    // Finding the first other character at 32 also proves that name[digest] exists. Digits must
    // then reach up to the ending, which shuts out a slash or a second dot.
    return name.ends_with(ending) && name.find_first_not_of("0123456789abcdef") == digest &&
           name[digest] == '_' &&
           name.find_first_not_of("0123456789", digest + 1) == name.size() - ending.size();
}

bool save(const Result<Bitmap>& picture, decltype(writePng) write, std::string_view name)
{
    // A picture that could not be taken passes its error on, so both failures are logged below.
    const Result<void> saved = picture ? write(*picture, theFiles().roots().home / name) : picture.failure();
    if (!saved)
        logError(concat("no screenshot: ", saved.error()));
    return saved.ok();
}

} // namespace

void sceneScreenshot(NodeRef node, std::function<void()> onShared)
{
    ensure(NodeTool::isInStage(node), "要截图的背景不存在，目前需写死canvas_bg！");
    // Has to come before the new file is listed, or that would be deleted as well.
    if (theHost().isDesktop()) // no sharing cleans up there
        removeSceneScreenShotHad();
    const std::string name = newName();
    if (!save(theScreen().pictureOnScreen(*node), writeJpg, name))
        return;
    addToStoredList(listKey, name);
    const std::filesystem::path file = theFiles().roots().home / name;
    if (IS_SDK()) {
        delayCallBack(getRunningScene(), 0.5,
                      [file, onShared = std::move(onShared)] { JniUtil::sdkShareImage(file, onShared); });
        return;
    }
    // There is nobody to hand it to: the player shares the file himself.
    TipLayer::play2(formatText(ConfigHelp::getTipStr("share_saved"), file.string()));
    if (onShared)
        onShared();
}

void removeSceneScreenShotHad()
{
    // The list gets a name so that it lives as long as the loop over its items.
    for (const Value listed = storedList(listKey); const Value& name : listed.items())
        if (isScreenshot(name.textView()))
            theFiles().removeFromHome(name.textView());
    // This is no list, so storedList() reads it as empty. Names that were refused above are
    // dropped too, while their files stay.
    theStore().setText(listKey, "{}");
}

void shareScreenshotQV(const std::function<void()>& onSaved, NodeRef node, std::string_view fileName)
{
    if (!node)
        return;
    ensure(isSafeRelativePath(fileName), "a screenshot must stay in the writable folder");
    if (save(theScreen().pictureOf(*node), writePng, fileName) && onSaved)
        onSaved();
}

} // namespace qv
