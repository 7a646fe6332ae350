#include "client/channel/request.h"

#include "client/runtime/session/globals.h"

namespace qv::Request
{

void closeRequestAndHeart() { globals().AUTH_KEY.clear(); }

} // namespace qv::Request
