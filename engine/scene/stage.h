#pragma once

#include "engine/scene/node.h"

#include <memory>
#include <vector>

namespace qv
{

/// The root of all that is on the screen, as large as the screen.
class Scene : public Node
{
public:
    /// Has its size from the start, and follows the screen's.
    Scene();
    std::string_view kind() const override { return "scene"; }
};

/// Which side of the design size fills the screen; the other one shows more or less than the design.
enum class Fit { Height, Width };

/// What the screen shows, and how large it is.
class Stage
{
public:
    Stage();
    ~Stage();

    /// At the end of the step the old scene exits and is destroyed, then this one enters.
    /// A second call before that replaces the first one's scene, which then never enters.
    void replaceScene(std::unique_ptr<Scene> scene);
    /// nullptr before the first scene.
    Scene* scene() const;
    /// The scene that will run after this step, if one is waiting, else the running one.
    Scene* nextScene() const;

    /// In design units.
    Size size() const { return size_; }
    Point center() const { return {size_.width / 2, size_.height / 2}; }
    /// In pixels of the device.
    Size frameSize() const { return frame_; }
    float pixelsPerUnit() const { return pixelsPerUnit_; }
    /// From design units to pixels of the device, from the lower left corner.
    Transform toPixels() const { return {pixelsPerUnit_, 0, 0, pixelsPerUnit_, margin_.x, margin_.y}; }

    void setFrameSize(Size pixels);
    /// The player has given the window another size. A running scene is laid out for its shape and keeps it,
    /// between dark margins; setDesign() fills the window again.
    void resizeWindow(Size pixels);
    void setDesign(Size design, Fit fit);

    /// Keeps a node that was taken off until the step ends: its own callback may be running.
    void destroyLater(std::unique_ptr<Node> node);

private:
    friend class Engine;
    // The end of a step, in this order.
    void exitScene();
    void destroyRemoved();
    void enterNextScene();
    void fitDesign();

    std::unique_ptr<Scene> scene_;
    std::unique_ptr<Scene> next_;
    std::vector<std::unique_ptr<Node>> removed_;
    Size frame_{1280, 720};
    Size design_{1280, 720};
    Fit fit_ = Fit::Height;
    Size size_{1280, 720};
    float pixelsPerUnit_ = 1;
    Point margin_; // pixels to the left of the picture and below it
};

Stage& theStage();

} // namespace qv
