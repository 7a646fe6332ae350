#pragma once

#include "client/runtime/screen/pop_window.h"
#include "engine/scene/node.h"

#include <set>
#include <string>
#include <vector>

namespace qv
{

/// The main scene's stack of full-screen windows and its list of open dialogs, with the rule which of them is
/// seen: the top window or else the city, and the dialogs above that.
class PopStack
{
public:
    explicit PopStack(Node& scene) : scene_(scene) {}

    void setCity(NodeRef city) { city_ = std::move(city); }

    /// Without a view it only closes what a window would cover: chat, a player's information, friend panel.
    void push(std::unique_ptr<Node> view);
    /// Whether the view was on the stack. `showMap`: shows what lies below; `silent`: without the event of a
    /// change.
    bool pop(NodeRef view, bool showMap, bool silent);
    void closeAll();
    void setMapControlVisible(bool show);
    /// The top window when it stands in its place, at x 0.
    NodeRef top() const;
    bool empty() const;

    void addSmall(std::string_view className);
    /// "all" empties the list.
    void removeSmall(std::string_view className);
    bool hasSmall() const { return !smallPopList_.empty(); }
    bool hasSmall(std::string_view className) const;

private:
    void dropFreed();

    Node& scene_;
    NodeRef city_;
    std::vector<NodeRef> popList_;
    std::set<std::string, std::less<>> smallPopList_;
};

} // namespace qv
