/*
 * Loads layouts and fills their keyed nodes with words. The loaders differ in the size they pass
 * on, and all end in load(), which shortens the path, resets the root's tag and sets the words.
 * loadLayerAuto() calls it directly, past the trace.
 */
#include "client/runtime/screen/layout.h"

#include "base/log.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"
#include "engine/scene/stage.h"
#include "engine/store/key_value_store.h"

namespace qv::Layout
{

namespace
{
void fillFixedWords(const LoadedLayout& layout)
{
    for (const NodeRef& node : layout.nodes()) {
        if (!node->hasData<TextKey>())
            continue;
        const std::string& key = node->data<TextKey>().key;
        const std::string words = ConfigHelp::getTipStr(key);
        // A missing text does not stop the loading: it is logged, and the node gets empty words.
        if (words.empty())
            logError(concat("layout ", layout.file(), ": there is no text ", key));
        GlobalLanguageHandle(node, words, {.keepAlign = true});
    }
}

LoadedLayout load(std::string_view path, Size size)
{
    constexpr std::string_view root = GlobalFun::QUORVALE_RES_PATH;
    LoadedLayout layout = loadLayout(path.starts_with(root) ? path.substr(root.size()) : path, size);
    layout.root().setTag(-1); // or its parent might take it for a child that it looks up by tag
    fillFixedWords(layout);
    return layout;
}

LoadedLayout loadTraced(std::string_view function, std::string_view path, Size size)
{
    if (theStore().flag("layout_trace"))
        logInfo(concat("Layout.", function, "\t", path));
    return load(path, size);
}
} // namespace

LoadedLayout loadScene(std::string_view path) { return loadTraced("loadScene", path, theStage().size()); }

LoadedLayout loadLayer(std::string_view path, Size size)
{
    // A size equal to Size() stands for the screen, also when a caller passes it on purpose.
    return loadTraced("loadLayer", path, size == Size() ? theStage().size() : size);
}

LoadedLayout loadNode(std::string_view path) { return loadTraced("loadNode", path, {}); }

LoadedLayout loadLayerAuto(std::string_view path)
{
    const float scale = autoScale();
    // Dividing first lets the scaled root fill the screen: 1920 x 720 has the scale 1.5, so the
    // layout is made for 1280 x 480 and grows back to 1920 x 720.
    LoadedLayout layout = load(path, theStage().size() * (1 / scale));
    layout.root().setScale(scale);
    return layout;
}

} // namespace qv::Layout
