/*
 * Offers three moments of the chest guides as samples: the golden talk, the purple start at the
 * shop and the tutor's comment.
 */
#include "app/samples/sample.h"
#include "client/guide/guide.h"
#include "client/guide/side/chest_guide.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{
const Sample samples[] = {
    {"chest_guide_talk", [] { startChestGuide(true); }},
    {"chest_guide_shop", startPurpleBoxGuide},
    {"chest_guide_comment", [] { runningView()->add(chestComment("purpleBox")); }},
};
}

} // namespace qv
