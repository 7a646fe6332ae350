#pragma once

#include "base/value.h"
#include "engine/layout/loaded_layout.h"

#include <functional>

namespace qv
{

/// A layout with short ways to fill it. All take the name of a node, or a path ("btn_sure/ttf"); one that the
/// layout lacks is an error in the log. Each replaces what an earlier call did, so rows can be filled again.
class Ui : public LoadedLayout
{
public:
    Ui() = default;
    /// From `Layout::loadNode` or its neighbours.
    Ui(LoadedLayout layout) : LoadedLayout(std::move(layout)) {}

    /// Of a text, a button, a rich text; the placeholder of a field. Fixed words are a "key" in the layout.
    void setText(std::string_view name, std::string_view text);
    /// "12,500"
    void setNumber(std::string_view name, int64_t number);
    /// What a player typed: any script, no markup.
    void setTyped(std::string_view name, std::string_view text);
    /// Of a picture or a button, which keeps its size.
    void setPicture(std::string_view name, std::string_view picture);
    /// Of a bar; a whole of 0 leaves it empty.
    void setShare(std::string_view name, int64_t part, int64_t whole);
    void setVisible(std::string_view name, bool visible);

    /// Puts an icon, a head or the like in the middle of a node, as large as fits into its size less
    /// `margin`; in a node without a size it keeps its own. Nothing takes the earlier one away.
    NodeRef put(std::string_view name, std::unique_ptr<Node> content, float margin = 0);

    /// With the motion and sound of a press; in what scrolls, a drag is no tap. Ends with the node.
    void onTap(std::string_view name, std::function<void()> tapped);
};

/// The name of a view's C++ class, for overrides of `className`.
std::string_view classNameOf(const Node& view);

} // namespace qv
