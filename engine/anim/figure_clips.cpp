/*
 * Turns the manifest's entry for a figure into clips that can be played as they are, with at least
 * one frame each and sorted events. The first bad clip makes readClips refuse the whole figure,
 * with an error that names the clip.
 */
#include "engine/anim/figure_clips.h"

#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

// Of one frame; a step must not pass through thousands of them.
constexpr double shortest = 0.001, longest = 3600;

Result<FigureClip> readClip(const Value& written, std::string_view sheet)
{
    FigureClip clip{written["name"].toText(), written["seconds"].toReal(), {}, {}};
    // Written as a negation so that NaN, for which both comparisons are false, is refused as well.
    if (!(clip.seconds >= shortest && clip.seconds <= longest))
        return fail("bad seconds");
    for (const Value& frame : written["frames"].items())
        clip.frames.push_back(thePictures().get(frame.textView(), sheet));
    if (clip.frames.empty())
        return fail("no frames");
    for (const Value::Entry& event : written["events"].entries()) {
        const int64_t frame = Value(event.key).toInt();
        if (frame < 0 || frame >= static_cast<int64_t>(clip.frames.size()) || !event.value.isText())
            return fail(concat("bad event at ", event.key));
        clip.events.push_back({static_cast<int>(frame), event.value.toText()});
    }
    // Keys may come in another order than their numbers, as "10" before "2", but Playhead searches
    // from the front for the next frame.
    std::stable_sort(clip.events.begin(), clip.events.end(),
                     [](const FrameEvent& a, const FrameEvent& b) { return a.frame < b.frame; });
    return clip;
}

} // namespace

Result<std::vector<FigureClip>> readClips(const Value& figure)
{
    std::vector<FigureClip> clips;
    for (const Value& written : figure["clips"].items()) {
        Result<FigureClip> clip = readClip(written, figure["sheet"].textView());
        if (!clip)
            return fail(concat("clip ", written["name"], ": ", clip.error()));
        clips.push_back(std::move(*clip));
    }
    if (clips.empty())
        return fail("no clips");
    return clips;
}

} // namespace qv
