/*
 * Turns each notice of a hot update into the next step: a text, a percentage and what to do then.
 * Failures of all kinds pass through tryAgain() and share one count there, which decides between a
 * wait and a question to the player.
 */
#include "client/runtime/update_steps.h"

namespace qv
{

UpdateStep UpdateSteps::after(const UpdateNotice& notice)
{
    using Kind = UpdateNotice::Kind;
    using Next = UpdateStep::Next;
    switch (notice.kind) {
    case Kind::NoLocalManifest:
        return tryAgain({"UPDATE_SERVER_ERROR", 100, Next::StartAnew});
    case Kind::ManifestProgress:
        return {"UPDATE_INIT"};
    case Kind::ManifestDownloadFailed:
    case Kind::ManifestParseFailed:
        return tryAgain({"UPDATE_INIT_FAILE", {}, Next::StartAnew});
    case Kind::Progress:
        // A total of 0 gives 0 instead of a division by it; 50 of 200 gives 25.
        return {"UPDATE_INIT", notice.total ? static_cast<int>(notice.done * 100 / notice.total) : 0};
    case Kind::FilesFailed:
        return tryAgain({"UPDATE_INIT_FAILE", {}, Next::AskForFiles});
    case Kind::UpToDate:
    case Kind::Finished:
        break;
    }
    return {"UPDATE_INIT_FINISH", 100, Next::HandOver, 0.1};
}

UpdateStep UpdateSteps::tryAgain(UpdateStep step)
{
    constexpr int mostFailures = 4;
    // Files are asked for again after 1, 2, 4 and 8 seconds, anything else after 3. The fifth
    // failure asks the player and starts the count again.
    if (++failures_ > mostFailures) {
        failures_ = 0;
        step.askPlayer = true;
        step.next = UpdateStep::Next::StartAnew; // by now the server may offer other files
    } else {
        step.wait = step.next == UpdateStep::Next::AskForFiles ? 1 << (failures_ - 1) : 3;
    }
    return step;
}

} // namespace qv
