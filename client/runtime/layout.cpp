#include "client/runtime/layout.h"

#include "base/log.h"
#include "client/runtime/constants.h"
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
    const Size screen = theStage().size();
    float scale = 1;
    if (screen.width / screen.height <= 1.34f)
        scale = screen.height / DEVICE_DEFAULT_HEIGHT;
    else if (screen.width > DEVICE_DEFAULT_WIDTH)
        scale = screen.width / DEVICE_DEFAULT_WIDTH;
    LoadedLayout layout = load(path, screen * (1 / scale));
    layout.root().setScale(scale);
    return layout;
}

} // namespace qv::Layout
