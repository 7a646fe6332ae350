/*
 * Shows each chosen sample in a series of languages and screen shapes and collects a line for each
 * fault found. For every setting the client is refitted, the sample is shown, time passes in steps
 * until it has appeared and come to rest, and its nodes are searched for what cannot be read. All
 * samples share one run, so each look closes its sample before the next begins.
 */
#include "app/samples/proof.h"

#include "app/driver/screen_search.h"
#include "app/game_run.h"
#include "app/samples/sample.h"
#include "app/samples/sample_show.h"
#include "base/log.h"
#include "base/text.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/device/screen_fit.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{

struct Setting {
    const char* language;
    Size frame;
};

/// Each language and each shape, but not every pair: that would find little more in thrice the time. The
/// longest words meet the lowest screen. The widest has a cut-out.
constexpr Setting settings[] = {
    {"en", {1280, 720}}, {"ar", {1280, 720}}, {"cn", {1680, 720}}, {"tw", {960, 720}}, {"en", {960, 720}},
};

constexpr double longStep = 0.4; // motions need to end, not to be smooth
// With the long step, a sample has 8 times 0.4, or 3.2 seconds, to appear and then 1.2 to rest.
// Logging in counts steps of the usual length.
constexpr int mostStepsToLogIn = 300, mostStepsToAppear = 8, stepsToRest = 3;

// The order matters: the screen is fitted to the frame just set, and the running scene then takes
// the size of the stage that results.
void takeOn(const Setting& setting)
{
    setLANGUAGE(setting.language);
    theStage().setFrameSize(setting.frame);
    fitScreen(mainSceneTallest);
    GlobalCheckLiuHai();
    if (const NodeRef scene = getRunningScene())
        scene->setSize(theStage().size());
}

/// Empty when all is well.
std::string lookAt(GameRun& run, const Sample& sample, const Setting& setting)
{
    SampleShow& show = run.samples();
    takeOn(setting);
    show.show(sample);
    for (int step = 0; show.isWaiting(); ++step) {
        if (step == mostStepsToLogIn)
            return "its player does not get into the city";
        run.step();
    }
    for (const NodeRef& node : show.background()) // the city need not live meanwhile
        if (node)
            node->setTimeScale(0);
    for (int step = 0; show.added().empty() && step < mostStepsToAppear; ++step)
        run.step(longStep);
    for (int step = 0; step < stepsToRest; ++step)
        run.step(longStep);

    // Fetched again after the rest, since more may have been added since the first node appeared.
    const std::vector<NodeRef> added = show.added();
    // Judged before the sample is closed, while its nodes are still on the stage.
    const std::string wrong =
        added.empty() ? "it shows nothing" : ScreenSearch(added).unreadable(GlobalLiuHaiW());
    show.close();
    // Read after closing, so that errors logged by the closing count too. A logged error is
    // reported in place of anything unreadable.
    const std::vector<std::string> errors = takeLoggedErrors();
    return errors.empty() ? wrong : errors.front();
}

std::vector<const Sample*> samplesIn(const std::vector<std::string>& paths)
{
    std::vector<const Sample*> samples = allSamples();
    std::erase_if(samples, [&](const Sample* sample) {
        // A plain comparison of beginnings, so a folder selects all files below it and a sample
        // matched by two paths is still tested once.
        return std::ranges::none_of(paths,
                                    [&](const std::string& path) { return sample->file.starts_with(path); });
    });
    // Brings the samples of one player together, so that he need not change from one to the next.
    // Within a player the order stays as it was.
    std::ranges::stable_sort(samples, {}, &Sample::player);
    return samples;
}

} // namespace

std::vector<std::string> proveSamples(GameRun& run, const std::vector<std::string>& paths)
{
    const std::vector<const Sample*> samples = samplesIn(paths);
    if (samples.empty())
        return {"there is no sample in these files"};
    std::vector<std::string> faults;
    for (const Sample* sample : samples) {
        // A search by name that finds a different sample means that two share the name. This one
        // is tested all the same.
        if (findSample(sample->name) != sample)
            faults.push_back(concat(sample->file, ": another sample is called ", sample->name, " too"));
        for (const Setting& setting : settings)
            if (const std::string wrong = lookAt(run, *sample, setting); !wrong.empty()) {
                faults.push_back(concat(sample->file, ": ", sample->name, " --lang ", setting.language,
                                        " --size ", setting.frame.width, "x", setting.frame.height, ": ",
                                        wrong));
                // One bad setting is enough, so a sample adds at most one fault of this kind.
                break;
            }
    }
    return faults;
}

} // namespace qv
