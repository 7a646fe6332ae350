#pragma once

#include "client/army/barracks/queue_editor.h"
#include "client/kit/icons/node_icon_view.h"
#include "engine/ui/scroll_view.h"

#include <optional>

namespace qv
{

/// Draws the queue of a barracks as the model has it, its head at the right end. It changes nothing itself:
/// what the player removes or drags goes to the QueueEditor.
class QueueStrip : public ScrollView
{
public:
    enum class Use { Look, Edit };

    QueueStrip(MapId barracks, Size size, Use use);

    const MapId& barracks() const { return barracks_; }
    /// Follows the model.
    void refresh();
    void showTail() { scrollToPercent({0, 0}, 0.15); }

private:
    /// Both count from the tail, as in a QueueEdit.
    struct Drag {
        size_t entry = 0, to = 0;
        int64_t soldierId = 0;
        Point finger;
    };

    void rebuild();
    std::unique_ptr<NodeIconView> makeIcon(const Batch& batch);
    void showEntry(NodeIconView& icon, size_t entry);
    bool removeOne(size_t entry, int64_t soldierId);
    Point slot(size_t entry) const;

    void listenForDrags();
    bool touched(const Touch& touch);
    void lift(size_t entry, Point finger);
    void showLifted();
    void carry();
    void scrollAtEdges();
    void makeRoom();
    void endDrag(bool isDropped);

    MapId barracks_;
    Use use_;
    Batches shown_; // the tail first
    std::vector<Ref<NodeIconView>> icons_;
    std::optional<Drag> drag_;
    Ref<NodeIconView> copy_; // under the finger
};

/// The two largest units, or "0".
std::string durationText(int64_t seconds);
/// An alarm clock rings now and then while somebody trains.
void letRing(Node& clock, bool rings);

} // namespace qv
