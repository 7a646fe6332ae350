/*
 * Holds the running scene, the one waiting to follow it and the nodes waiting for destruction, and
 * fits scenes to the window. replaceScene() only queues. exitScene() must come before
 * enterNextScene(), which would otherwise destroy the old scene without its onExit.
 */
#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv
{

Scene::Scene() { setSize(theStage().size()); }

Stage::Stage() = default;
Stage::~Stage() = default;

void Stage::replaceScene(std::unique_ptr<Scene> scene)
{
    ensure(scene != nullptr, "the stage needs a scene");
    if (next_)
        destroyLater(std::move(next_));
    next_ = std::move(scene);
}

Scene* Stage::scene() const { return scene_.get(); }

Scene* Stage::nextScene() const { return next_ ? next_.get() : scene_.get(); }

void Stage::destroyLater(std::unique_ptr<Node> node) { removed_.push_back(std::move(node)); }

void Stage::exitScene()
{
    if (!scene_)
        return;
    scene_->exitScene();
    scene_->endLife();
    destroyLater(std::move(scene_));
}

void Stage::destroyRemoved()
{
    while (!removed_.empty()) // destructors may remove further nodes
        std::exchange(removed_, {}).clear();
}

void Stage::enterNextScene()
{
    scene_ = std::move(next_);
    scene_->enterScene();
}

void Stage::setFrameSize(Size pixels)
{
    frame_ = pixels;
    fitDesign();
}

void Stage::resizeWindow(Size pixels)
{
    if (!scene_) {
        setFrameSize(pixels);
        return;
    }
    // The size in units stays, so a running scene keeps its layout: 1000 by 500 units in 1200 by
    // 500 pixels give scale 1 and margin (100, 0).
    frame_ = pixels;
    pixelsPerUnit_ = std::min(frame_.width / size_.width, frame_.height / size_.height);
    margin_ = {std::round((frame_.width - size_.width * pixelsPerUnit_) / 2),
               std::round((frame_.height - size_.height * pixelsPerUnit_) / 2)};
}

void Stage::setDesign(Size design, Fit fit)
{
    design_ = design;
    fit_ = fit;
    fitDesign();
}

void Stage::fitDesign()
{
    // With Fit::Height, a design 600 high in 1500 by 900 pixels gives 1.5 pixels per unit and a
    // size of 1000 by 600.
    pixelsPerUnit_ = fit_ == Fit::Height ? frame_.height / design_.height : frame_.width / design_.width;
    size_ = frame_ * (1 / pixelsPerUnit_);
    margin_ = {};
    for (Scene* scene : {scene_.get(), next_.get()})
        if (scene)
            scene->setSize(size_);
}

} // namespace qv
