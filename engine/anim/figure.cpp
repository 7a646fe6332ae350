/*
 * Plays clips of pictures on up to four tracks at once and calls out when a clip starts, reaches
 * an event or ends. The constructor reads the clips and measures the first one; play, queue and
 * restart all go through begin, which hands the clip's events and speed to the track's playhead.
 * In each step advance moves the playheads and makes the calls, while picture() chooses among the
 * tracks what draw and showsAt use. Callbacks may play, clear or remove in the midst of this, so
 * the code checks its state again after them.
 */
#include "engine/anim/figure.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/draw/draw_picture.h"
#include "engine/draw/picture_shape.h"
#include "engine/guard.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr double standInSeconds = 0.5;

} // namespace

Figure::Figure(std::string_view name) : Player(static_cast<Node&>(*this)), name_(name)
{
    if (const Value& figure = thePictures().figure(name); !figure.isNone()) {
        thePictures().hold(*this, figure["sheet"].textView());
        Result<std::vector<FigureClip>> clips = readClips(figure);
        if (!clips)
            logError(concat("figure ", name, ": ", clips.error()));
        else
            for (FigureClip& clip : *clips)
                clips_.push_back(std::make_unique<FigureClip>(std::move(clip)));
    }
    known_ = clips_.size();
    first_ = resting_ = known_ ? clips_.front()->frames.front() : thePictures().get(name);
    measure();
}

bool Figure::exists(std::string_view name) { return !thePictures().figure(name).isNone(); }

bool Figure::hasClip(std::string_view name) const
{
    return std::any_of(clips_.begin(), clips_.begin() + static_cast<std::ptrdiff_t>(known_),
                       [name](const auto& clip) { return clip->name == name; });
}

const FigureClip& Figure::clip(std::string_view name)
{
    for (const auto& clip : clips_)
        if (clip->name == name)
            return *clip;
    if (known_)
        logInfo(concat("the figure ", name_, " has no clip ", name));
    clips_.push_back(
        std::make_unique<FigureClip>(FigureClip{std::string(name), standInSeconds, {first_}, {}}));
    return *clips_.back();
}

/// The box around all that the first clip shows, as wide to the left of the feet as to the right.
void Figure::measure()
{
    // Starting from 0 keeps the feet inside the box. A fully visible picture 8 wide with its
    // anchor at 0.25 reaches from -2 to 6, so half is 6 and the width 12.
    float half = 0, bottom = 0, top = 0;
    const auto include = [&](const Picture& picture) {
        const float x = picture.visible.x - picture.anchor.x * picture.size.width,
                    y = picture.visible.y - picture.anchor.y * picture.size.height;
        half = std::max({half, -x, x + picture.visible.width});
        bottom = std::min(bottom, y);
        top = std::max(top, y + picture.visible.height);
    };
    if (known_)
        for (const auto& frame : clips_.front()->frames)
            include(*frame);
    else
        include(*first_);
    if (top > bottom)
        feet_.y = -bottom / (top - bottom);
    setSize(half * 2, top - bottom);
    setAnchor(feet_);
}

size_t Figure::index(int track)
{
    ensure(track >= 0 && track < trackCount, concat("a figure has no track ", track));
    return static_cast<size_t>(track);
}

void Figure::play(std::string_view name, Loop loop, int track)
{
    Track& on = tracks_[index(track)];
    // Before begin, whose onStart may queue clips of its own that must not be lost.
    on.queue.clear();
    begin(on, {&clip(name), loop});
}

void Figure::playMovement(int number, Loop loop)
{
    const bool known = number > 0 && static_cast<size_t>(number) <= known_;
    play(known ? clips_[static_cast<size_t>(number) - 1]->name : concat(number), loop);
}

void Figure::queue(std::string_view name, Loop loop, int track)
{
    Track& on = tracks_[index(track)];
    // In onEnd the playhead has already stopped while clips may still wait; a new one then goes
    // behind them.
    if (on.head.playing() || !on.queue.empty())
        on.queue.push_back({&clip(name), loop});
    else
        begin(on, {&clip(name), loop});
}

void Figure::restart(int track)
{
    if (Track& on = tracks_[index(track)]; on.clip)
        begin(on, {on.clip, on.loop});
}

void Figure::clearTrack(int track)
{
    Track& on = tracks_[index(track)];
    // Must come before the clip is dropped, as picture() reads it.
    resting_ = picture();
    on.clip = nullptr;
    on.head.stop();
    on.queue.clear();
    // Tells an advance that is calling back right now to leave this track alone.
    ++on.starts;
}

void Figure::clearTracks()
{
    for (int track = 0; track < trackCount; ++track)
        clearTrack(track);
}

void Figure::reset()
{
    clearTracks();
    resting_ = first_;
    setSpeed(1);
}

std::string_view Figure::playing(int track) const
{
    const Track& on = tracks_[index(track)];
    return on.head.playing() ? std::string_view(on.clip->name) : std::string_view();
}

void Figure::begin(Track& track, Waiting next)
{
    track.clip = next.clip;
    track.loop = next.loop;
    track.head.start(next.clip->events, 1 / next.clip->seconds, 0, static_cast<int>(next.clip->frames.size()),
                     next.loop);
    ++track.starts;
    callBack("figure", onStart, next.clip->name);
}

void Figure::advance(double seconds)
{
    if (speed_ <= 0)
        return;
    for (Track& track : tracks_)
        if (track.head.playing() && !track.head.waits())
            advance(track, seconds * speed_);
    if (removedAtEnd_ && running() &&
        std::none_of(tracks_.begin(), tracks_.end(), [](const Track& track) { return track.head.playing(); }))
        remove();
}

void Figure::advance(Track& track, double seconds)
{
    // The playhead takes from seconds what it used, so the rest of a step goes to the next clip:
    // of 0.5 s, a clip of 0.3 s leaves 0.2 s.
    while (running() && track.head.playing()) { // callbacks may remove or clear it
        const std::string& name = track.clip->name;
        const int starts = track.starts;
        const Playhead::Halt halt = track.head.advance(seconds);
        if (halt == Playhead::Halt::None)
            return;
        if (halt == Playhead::Halt::Event) {
            callBack("figure", onEvent, name, track.head.event());
            continue;
        }
        callBack("figure", onEnd, name);
        // An unchanged count means that onEnd neither started nor cleared anything here. A looping
        // playhead is still playing at this point, and begin replaces it.
        if (track.starts == starts && !track.queue.empty() && running()) {
            const Waiting next = track.queue.front();
            track.queue.erase(track.queue.begin());
            begin(track, next);
        }
    }
}

const std::shared_ptr<const Picture>& Figure::picture() const
{
    // The highest track that plays wins; when none plays, the lowest that has a clip shows its
    // last frame.
    const Track* shown = nullptr;
    for (const Track& track : tracks_)
        if (track.clip && (!shown || track.head.playing()))
            shown = &track;
    if (!shown)
        return resting_;
    const auto& frames = shown->clip->frames;
    constexpr double nearly = 1e-4; // frames
    // Summed steps may end just short of a whole frame, as at 1.99999 for 2. An ended clip of
    // three frames stands at 3, which is cut to index 2 below.
    const auto frame = static_cast<size_t>(shown->head.frame() + nearly);
    return frames[std::min(frame, frames.size() - 1)];
}

Rect Figure::pictureArea() const
{
    const Picture& shown = *picture();
    const Size full = shown.size;
    return {feet_.x * width() - shown.anchor.x * full.width,
            feet_.y * height() - shown.anchor.y * full.height, full.width, full.height};
}

void Figure::draw(Canvas& canvas) { drawPicture(canvas, *picture(), pictureArea()); }

bool Figure::showsAt(Point local, float threshold) const
{
    return qv::showsAt(*picture(), pictureArea(), local, threshold);
}

Figure& playEffect(Node& parent, std::string_view figure, Point at, int z)
{
    auto effect = create<Figure>(figure);
    effect->setPosition(at);
    effect->playMovement();
    effect->removeAtEnd();
    return parent.add(std::move(effect), z);
}

} // namespace qv
