/*
 * Keeps the nodes of a building in line with a list of layers and reuses those whose layer is
 * unchanged, so that their animations run on. `show` comes first: the other methods work on the
 * nodes it recorded in `shown_`, in the same order as the layers. Job figures start hidden and
 * decorations start moving, so `showJob` and `setDecorationsMoving` have to be applied again after
 * new layers are shown. A chest can be covered by a dress, which then takes over the opening.
 */
#include "client/city/building/building_picture.h"

#include "client/runtime/screen/layout.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/layout/timeline.h"

namespace qv
{

namespace
{

using Kind = BuildingLayer::Kind;

constexpr float solid = 0.5f; // shadows are less opaque than this

float topOf(const BuildingLayer& layer, const Node& node)
{
    if (layer.kind == Kind::Picture)
        return layer.at.y + thePictures().get(layer.name)->visible.top() * layer.scale.y;
    if (layer.kind == Kind::Chest)
        return layer.at.y + 110; // its frames are as high as its leap
    // The statue is measured on its node, which must have its place and scale by then. Other
    // figures answer 0 and so never raise the top.
    return layer.kind == Kind::Statue ? node.box().top() : 0;
}

} // namespace

// Leaves place, scale and order to `show`, which sets them for new and kept nodes alike.
Node& BuildingPicture::make(const BuildingLayer& layer)
{
    if (layer.kind == Kind::Picture) {
        Sprite& sprite = add(create<Sprite>(layer.name));
        sprite.setAnchor(0.5f, 0);
        return sprite;
    }
    Figure& figure = add(create<Figure>(layer.name));
    if (layer.kind == Kind::Chest) {
        // The chest leaps out once and then beats until it is opened.
        figure.play("appear");
        figure.queue("beat", Loop::Yes);
    } else if (layer.clip.empty()) {
        figure.playMovement(1, Loop::Yes);
    } else {
        figure.play(layer.clip, Loop::Yes);
    }
    figure.setVisible(layer.kind != Kind::Job);
    return figure;
}

void BuildingPicture::show(const std::vector<BuildingLayer>& layers)
{
    if (std::ranges::equal(layers, shown_, {}, {}, &Shown::layer))
        return;
    // The old entries serve as a store to draw from; what is left in it at the end is no longer
    // wanted.
    std::vector<Shown> before = std::exchange(shown_, {});
    top_ = 0;
    for (const BuildingLayer& layer : layers) {
        const auto kept = std::ranges::find(before, layer, &Shown::layer);
        Node& node = kept == before.end() ? make(layer) : *kept->node;
        // A node can be taken once only. Of two equal layers each thus gets its own, and the
        // second is made if there was just one.
        if (kept != before.end())
            before.erase(kept);
        node.setPosition(layer.at);
        node.setScale(layer.scale.x, layer.scale.y);
        // The index is the depth, so a kept node moves behind or before its new neighbours.
        node.setZ(static_cast<int>(shown_.size()));
        // After place and scale, on which the height of a statue depends.
        top_ = std::max(top_, topOf(layer, node));
        shown_.push_back({layer, node});
    }
    for (const Shown& old : before)
        old.node->remove();
}

void BuildingPicture::showJob(bool isAtWork)
{
    for (const auto& [layer, node] : shown_)
        if (layer.kind == Kind::Job)
            node->setVisible(isAtWork);
}

void BuildingPicture::setDecorationsMoving(bool moving)
{
    for (const auto& [layer, node] : shown_)
        if (layer.kind == Kind::Decoration)
            node->setTimeScale(moving ? 1 : 0);
}

bool BuildingPicture::showsAt(Point point) const
{
    return std::ranges::any_of(shown_, [point](const Shown& shown) {
        // Brings the point into the node's own coordinates, so that scale and mirroring are taken
        // into account.
        const Point local = shown.node->transform().inverse().apply(point);
        if (const auto sprite = shown.node.as<Sprite>())
            return sprite->showsAt(local, solid);
        // Hidden job figures catch nothing. A dressed chest is hidden too, but its figure still
        // decides what is hit; fires let the point through.
        const bool counts = shown.node->visible() || shown.layer.kind == Kind::Chest; // also under a dress
        return counts && shown.layer.kind != Kind::Fire && shown.node.as<Figure>()->showsAt(local, solid);
    });
}

void BuildingPicture::dressChest(const std::string& layout, const std::string& idle, std::string opening)
{
    // Needs a chest shown as the first layer, so call it after `show`.
    const Shown& chest = shown_.front();
    chest.node->setVisible(false);
    LoadedLayout dress = Layout::loadNode(layout);
    dress.addTo(*this).setPosition(chest.layer.at);
    Timeline& timeline = dress.timeline(); // lives as long as the node
    timeline.play(idle, Loop::Yes);
    // The reference captured is to the timeline itself and not to the local name, so it holds
    // after this method returns.
    openDress_ = [&timeline, opening = std::move(opening)](std::function<void()> done) {
        timeline.play(opening);
        timeline.onEnd = std::move(done);
    };
}

void BuildingPicture::openChest(std::function<void()> done)
{
    // A dress has precedence, since the chest beneath it is hidden and its opening would not be
    // seen.
    if (openDress_)
        return openDress_(std::move(done));
    // With nothing to open `done` is called at once, so the caller's next step follows in any
    // case.
    if (shown_.empty() || shown_.front().layer.kind != Kind::Chest)
        return done();
    Figure& chest = *shown_.front().node.as<Figure>();
    chest.play("open");
    chest.onEnd = [done = std::move(done)](const std::string&) { done(); };
}

} // namespace qv
