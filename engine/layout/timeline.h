#pragma once

#include "engine/anim/playhead.h"
#include "engine/layout/key_track.h"
#include "engine/scene/node.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// Moves nodes by the keys that stand in a layout file. Until it first plays they stand as they were built.
class Timeline : private Player
{
public:
    /// `layout`: the file, for messages.
    Timeline(Node& node, std::string layout) : Player(node), node_(node), layout_(std::move(layout)) {}
    /// `find` answers the node at a path; keys of one that is not there are passed over when `lenient`.
    Result<void> read(const Value& time, const std::function<Node*(std::string_view)>& find, bool lenient);

    /// All of it from frame 0, or one of its clips.
    void play(Loop loop = Loop::No);
    void play(std::string_view clip, Loop loop = Loop::No);
    bool playing() const { return head_.playing(); }
    /// Shows this frame and stands still.
    void goTo(int frame);
    /// What plays jumps to its last frame; the event there and the end follow in the next step.
    void finish();
    /// 2 is twice as fast, 0 stands still.
    void setSpeed(float speed) { speed_ = speed; }

    // They may change or remove anything.
    std::function<void(const std::string& event)> onEvent;
    /// In each round when it loops.
    std::function<void()> onEnd;

    const std::string& layout() const { return layout_; }
    /// The layout has placed its nodes anew.
    void placed();

private:
    struct Clip {
        std::string name;
        int from, to;
    };
    void advance(double seconds) override;
    void start(int from, int to, Loop loop);
    void settle();
    void show();

    Node& node_;
    std::string layout_;
    double framesPerSecond_ = 60;
    std::vector<Clip> clips_;
    std::vector<KeyTrack> tracks_;
    std::vector<FrameEvent> events_;
    int lastFrame_ = 0;
    Playhead head_;
    float speed_ = 1;
    bool began_ = false;
};

} // namespace qv
