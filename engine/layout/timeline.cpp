/*
 * Reads keys, events and clips of a layout file and plays them on its nodes. Reading comes first
 * and finds the last frame, which sets how far a play without a clip goes. Each way to play goes
 * through one start, which sets the playhead and shows the first frame; after that advance moves
 * the playhead, shows its frame and calls back at events and at the end.
 */
#include "engine/layout/timeline.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/guard.h"
#include "engine/layout/target.h"
#include "engine/scene/node.h"

#include <algorithm>

namespace qv
{

Result<void> Timeline::read(const Value& written, const std::function<Node*(std::string_view)>& find,
                            bool lenient)
{
    if (written.has("fps")) {
        framesPerSecond_ = written["fps"].toReal();
        // Written as a negated range so that NaN, which fails every comparison, is refused too.
        if (!(framesPerSecond_ >= 1 && framesPerSecond_ <= 240))
            return fail("fps must be from 1 to 240");
    }
    for (const auto& [name, keys] : written["keys"].entries()) {
        const Target target(name);
        Node* node = find(target.path);
        // A key passed over here does not count for lastFrame_ either.
        if (!node && lenient)
            continue;
        if (!node)
            return fail(concat("keys: ", name, " changes a node that is not there"));
        Result<KeyTrack> track = KeyTrack::read(*node, target.property, keys);
        if (!track)
            return fail(concat("keys: ", name, ": ", track.error()));
        lastFrame_ = std::max(lastFrame_, track->lastFrame());
        tracks_.push_back(std::move(*track));
    }
    for (const auto& [text, name] : written["events"].entries()) {
        const Result<int> frame = readFrame(text);
        if (!frame || !name.isText())
            return fail(concat("events: ", frame ? "a name must be a text" : frame.error()));
        // With keys up to frame 40, an event at 60 and a clip that ends at 50, the whole runs to
        // 60.
        lastFrame_ = std::max(lastFrame_, *frame);
        events_.push_back({*frame, name.toText()});
    }
    // The file may name its events in any order, but the playhead is handed them by frame.
    std::sort(events_.begin(), events_.end(),
              [](const FrameEvent& a, const FrameEvent& b) { return a.frame < b.frame; });
    for (const auto& [name, range] : written["clips"].entries()) {
        const Result<int> from = readFrame(range[0].toText()), to = readFrame(range[1].toText());
        // A clip needs at least two frames: [10, 25] is taken, [10, 10] refused.
        if (range.size() != 2 || !from || !to || *from >= *to)
            return fail(concat("clips: ", name, " cannot be ", writeJson(range)));
        lastFrame_ = std::max(lastFrame_, *to);
        clips_.push_back({name, *from, *to});
    }
    return {};
}

void Timeline::play(Loop loop) { start(0, lastFrame_, loop); }

void Timeline::play(std::string_view name, Loop loop)
{
    for (const Clip& clip : clips_)
        if (clip.name == name)
            return start(clip.from, clip.to, loop);
    logError(concat("layout ", layout_, " has no clip ", name));
    play(loop);
}

void Timeline::goTo(int frame)
{
    // start has already shown the frame; stopping afterwards keeps advance from going on.
    start(frame, frame, Loop::No);
    head_.stop();
}

void Timeline::finish()
{
    // No callback runs from here, as only advance makes them.
    head_.finish();
    show();
}

void Timeline::start(int from, int to, Loop loop)
{
    began_ = true;
    head_.start(events_, framesPerSecond_, from, to, loop);
    settle();
    show();
}

void Timeline::placed()
{
    // Before the first play the nodes keep the places from the layout. Later the present frame is
    // shown again over the new places.
    if (!began_)
        return;
    settle();
    show();
}

void Timeline::settle()
{
    for (KeyTrack& track : tracks_)
        track.settle();
}

void Timeline::show()
{
    for (KeyTrack& track : tracks_)
        track.show(head_.frame());
}

void Timeline::advance(double seconds)
{
    if (head_.waits() || speed_ <= 0)
        return;
    seconds *= speed_;
    // One step can pass several events. Nodes are shown at each halt before the callback runs, so
    // it finds them at that frame. Both conditions are asked again each round, since a callback
    // may have stopped the play or taken the node away. A speed set in a callback counts from the
    // next step.
    while (node_.running() && head_.playing()) {
        const Playhead::Halt halt = head_.advance(seconds);
        show();
        if (halt == Playhead::Halt::None)
            return;
        if (halt == Playhead::Halt::Event)
            callBack("timeline", onEvent, head_.event());
        else
            callBack("timeline", onEnd);
    }
}

} // namespace qv
