/*
 * Names four windows to be shown on their own as samples: the play-time view at three amounts of
 * time, and the name form with an empty callback.
 */
#include "app/samples/sample.h"
#include "client/platform/anti_addiction_view.h"
#include "client/platform/real_name_view.h"

namespace qv
{

namespace
{

const Sample healthy("play_time", [] { showDialog<AntiAddictionView>(4'000); });
const Sample tired("play_time_tired", [] { showDialog<AntiAddictionView>(12'345); });
const Sample unhealthy("play_time_over", [] { showDialog<AntiAddictionView>(20'000); });
const Sample realName("real_name", [] { showDialog<RealNameView>(Callback<>()); });

} // namespace

} // namespace qv
