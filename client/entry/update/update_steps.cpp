/*
 * Turns each notice of the updater into the step the scene takes next. The one thing remembered
 * between notices is the number of failed file rounds, so one object must serve the whole update.
 */
#include "client/entry/update/update_steps.h"

namespace qv
{

using Next = UpdateStep::Next;

UpdateStep UpdateSteps::after(const UpdateNotice& notice)
{
    using Kind = UpdateNotice::Kind;
    switch (notice.kind) {
    case Kind::NoLocalManifest:
        return {"UPDATE_SERVER_ERROR", 100, Next::StartAnew, 3};
    case Kind::ManifestProgress:
        return {"UPDATE_INIT"};
    case Kind::ManifestDownloadFailed:
    case Kind::ManifestParseFailed:
        return {"UPDATE_INIT_FAILE", {}, Next::StartAnew, 3};
    case Kind::Progress:
        // 1 of 3 gives 33. A total of 0, when nothing is known yet, gives 0 instead of a division
        // by zero.
        return {"UPDATE_INIT", notice.total ? static_cast<int>(notice.done * 100 / notice.total) : 0};
    case Kind::FilesFailed:
    case Kind::NoRoom:
        return filesFailed(notice.kind == Kind::NoRoom);
    case Kind::UpToDate:
    case Kind::Finished:
        break;
    }
    return {"UPDATE_INIT_FINISH", 100, Next::HandOver, 0.1};
}

UpdateStep UpdateSteps::filesFailed(bool isFull)
{
    constexpr int mostFailures = 4;
    // Failures 1 to 4 wait 1, 2, 4 and 8 seconds, and the fifth asks the player. A full device
    // asks at once and is not counted.
    if (!isFull && ++failures_ <= mostFailures)
        return {"UPDATE_INIT_FAILE", {}, Next::AskForFiles, static_cast<double>(1 << (failures_ - 1))};
    failures_ = 0;
    // By then the server may offer other files.
    return {.status = "UPDATE_INIT_FAILE", .next = Next::StartAnew, .askPlayer = true, .isFull = isFull};
}

} // namespace qv
