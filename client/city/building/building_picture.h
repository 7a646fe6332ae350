#pragma once

#include "client/city/building/building_look.h"
#include "engine/scene/node.h"

namespace qv
{

/// All layers of a building, as one thing that hops and pulses. Its origin is the lower corner of the ground.
class BuildingPicture : public Node
{
public:
    /// Layers that were shown before go on moving undisturbed.
    void show(const std::vector<BuildingLayer>& layers);
    void showJob(bool isAtWork);
    void setDecorationsMoving(bool moving);

    /// Of what is seen of it; smoke and fire do not count.
    float top() const { return top_; }
    /// Whether something that is no shadow is seen at this point.
    bool showsAt(Point point) const;

    /// A chest wears the festival's look from this layout, with these two clips.
    void dressChest(const std::string& layout, const std::string& idle, std::string opening);
    /// `done` runs when it stands open; at once for what has no lid.
    void openChest(std::function<void()> done);

private:
    struct Shown {
        BuildingLayer layer;
        NodeRef node;
    };
    Node& make(const BuildingLayer& layer);

    std::vector<Shown> shown_;
    float top_ = 0;
    std::function<void(std::function<void()>)> openDress_;
};

} // namespace qv
