/*
 * Loads layouts by path, and differs between scene, layer and node only in the size that it hands
 * to the loader.
 */
#include "client/runtime/layout.h"

#include "base/log.h"
#include "client/runtime/display.h"
#include "engine/scene/stage.h"
#include "engine/store/key_value_store.h"

namespace qv::Layout
{

namespace
{
LoadedLayout load(std::string_view path, Size size)
{
    if (theStore().flag("layout_trace"))
        logInfo(concat("layout ", path));
    constexpr std::string_view root = "layout/quorvale/";
    // Paths may come with or without the root: "layout/quorvale/shop/main" and "shop/main" load
    // the same layout.
    return loadLayout(path.starts_with(root) ? path.substr(root.size()) : path, size);
}
} // namespace

LoadedLayout loadScene(std::string_view path) { return load(path, theStage().size()); }

LoadedLayout loadLayer(std::string_view path, Size size)
{
    return load(path, size == Size() ? theStage().size() : size);
}

LoadedLayout loadNode(std::string_view path) { return load(path, {}); }

LoadedLayout loadLayerAuto(std::string_view path)
{
    const float scale = autoScale();
    // Laid out larger by the inverse of the scale, so that it fills the stage once scaled: at 0.8
    // a stage 1000 wide gives 1250, shown as 1000.
    LoadedLayout layout = load(path, theStage().size() * (1 / scale));
    layout.root().setScale(scale);
    return layout;
}

} // namespace qv::Layout
