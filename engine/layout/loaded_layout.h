#pragma once

#include "base/log.h"
#include "base/text.h"
#include "engine/scene/node.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace qv
{

class Timeline;

/// On a node with a "key": the fixed words that it is to show. Who knows the language fills them in.
struct TextKey {
    std::string key;
};

/// A tree made from a layout file, with its nodes by name. Add it to a parent, keep it to reach the nodes:
///     layout_ = loadLayout("alert/Layer_Alert_Base", theStage().size());
///     layout_.addTo(*this);
///     layout_.child<Label>("ttf_title").setText(title);
class LoadedLayout
{
public:
    LoadedLayout() = default;
    /// `nodes`: those that `description` describes, parents first.
    LoadedLayout(std::unique_ptr<Node> root, std::vector<NodeRef> nodes, Value description, std::string file);

    /// The root, also after addTo. Throws for a layout that was never loaded.
    Node& root() const { return *root_; }
    bool loaded() const { return static_cast<bool>(root_); }
    const std::string& file() const { return file_; }
    /// All that the file describes, parents first.
    const std::vector<NodeRef>& nodes() const { return nodes_; }
    Node& addTo(Node& parent, int z = 0);
    /// In place of addTo, for whoever wants to be handed a node.
    std::unique_ptr<Node> takeRoot();

    /// The child that the code needs. When the layout lacks it, or it is of another kind, that is logged
    /// as an error and a stand-in outside the screen is answered, so that the screen goes on without it.
    template <class T = Node>
    T& child(std::string_view name)
    {
        if (T* found = find<T>(name))
            return *found;
        return missing<T>(name);
    }
    /// A child that some layouts have; nullptr without a word. Names as paths work too: "btn_sure/ttf".
    template <class T = Node>
    T* find(std::string_view name) const
    {
        return dynamic_cast<T*>(findNode(name));
    }

    /// What moves in it (see timeline.h). When the file tells of nothing that does, that is logged as an
    /// error.
    Timeline& timeline() const;

    /// Lays the tree out anew for another size of its root, or another shape of the screen.
    void resize(Size size) { resize(root(), size); }
    /// Lays out anew what is in one of its nodes, such as a panel that grows with its list.
    void resize(Node& node, Size size);

private:
    template <class T>
    T& missing(std::string_view name)
    {
        logError(concat("layout ", file_, " has no fitting child \"", name, "\""));
        auto standIn = std::make_unique<T>();
        T& answer = *standIn;
        standIns_.push_back(std::move(standIn));
        return answer;
    }
    Node* findNode(std::string_view name) const;

    std::unique_ptr<Node> owned_; // until addTo
    NodeRef root_;
    std::string file_;
    Value description_; // with its pieces, for every shape of the screen
    std::vector<NodeRef> nodes_;
    std::map<std::string, NodeRef, std::less<>> names_; // of equal ones the outermost, then the last
    std::vector<std::unique_ptr<Node>> standIns_;
};

/// Builds the tree of a layout description (see the README of this folder). `size`: of the root; {0, 0}: as
/// described. A description with a size of its own is placed within a root of the asked size.
Result<LoadedLayout> buildLayout(const Value& description, std::string file, Size size);

/// Reads and builds "layout/quorvale/" + name. A file that is missing or broken is a broken promise of the
/// package: throws.
LoadedLayout loadLayout(std::string_view path, Size size = {});

} // namespace qv
