#pragma once

#include "engine/anim/figure_clips.h"
#include "engine/scene/node.h"

#include <algorithm>
#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// A soldier, a hero, a chest or an effect that moves. It stands with its feet at its position, so that a
/// scale of (-1, 1) turns it round on the spot; its size is what the first clip covers, so that a bar above
/// it stays in place. Before anything plays it shows the first picture of its first clip, after a clip that
/// clip's last one. A figure that the made pictures lack, or a clip that it lacks, is a plain stand-in for
/// half a second, so that nobody waits in vain for its end.
class Figure : public Node, private Player
{
public:
    static constexpr int trackCount = 4;

    explicit Figure(std::string_view name);
    static bool exists(std::string_view name);
    bool hasClip(std::string_view clip) const;

    /// At once, in place of what the track played and had waiting. What plays on a higher track covers the
    /// lower ones.
    void play(std::string_view clip, Loop loop = Loop::No, int track = 0);
    /// Effects know their clips by number: 1 is the first one.
    void playMovement(int number = 1, Loop loop = Loop::No);
    /// After what the track plays now, which then loops no more.
    void queue(std::string_view clip, Loop loop = Loop::No, int track = 0);
    /// Plays the track's last clip once more from its start.
    void restart(int track = 0);
    /// Ends it and what waits; the picture stays.
    void clearTrack(int track);
    void clearTracks();
    /// As it was made.
    void reset();
    /// It goes as soon as all that it plays has ended.
    void removeAtEnd() { removedAtEnd_ = true; }

    /// What plays on the track; empty when nothing does.
    std::string_view playing(int track = 0) const;
    /// 2 is twice as fast, 0 stands still.
    void setSpeed(float speed) { speed_ = std::max(speed, 0.0f); }
    float speed() const { return speed_; }

    // They get the name of the clip, and may change or remove the figure. A looping clip ends in each round.
    std::function<void(const std::string&)> onStart, onEnd;
    std::function<void(const std::string& clip, const std::string& event)> onEvent;

    std::string_view kind() const override { return "figure"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override { return area().contains(local); }
    /// As Sprite::showsAt, for the picture of this moment.
    bool showsAt(Point local, float threshold = 0) const;

private:
    struct Waiting {
        const FigureClip* clip;
        Loop loop;
    };
    struct Track {
        const FigureClip* clip = nullptr; // the last one
        Loop loop = Loop::No;
        Playhead head;
        std::vector<Waiting> queue;
        int starts = 0;
    };

    void advance(double seconds) override;
    void advance(Track& track, double seconds);
    void begin(Track& track, Waiting next);
    const FigureClip& clip(std::string_view name);
    const std::shared_ptr<const Picture>& picture() const;
    /// Where picture() is drawn, so that it stands on the feet.
    Rect pictureArea() const;
    void measure();
    static size_t index(int track);

    std::string name_;
    size_t known_ = 0; // clips of the figure; what follows them stands in for those that it lacks
    std::vector<std::unique_ptr<const FigureClip>> clips_;
    std::array<Track, trackCount> tracks_;
    std::shared_ptr<const Picture> first_;
    std::shared_ptr<const Picture> resting_; // while no track has a clip
    Point feet_{0.5f, 0};                    // shares of the size
    float speed_ = 1;
    bool removedAtEnd_ = false;
};

/// Plays a figure once, which then removes itself.
Figure& playEffect(Node& parent, std::string_view figure, Point at, int z = 0);

} // namespace qv
