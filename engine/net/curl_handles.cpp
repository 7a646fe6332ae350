/*
 * Starts libcurl once, on the first call, and makes multi handles that free themselves.
 */
#include "engine/net/curl_handles.h"

#include "base/error.h"

namespace qv
{

CurlMulti makeCurlMulti()
{
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    CurlMulti multi(curl_multi_init());
    ensure(ready == CURLE_OK && multi, "libcurl does not start");
    return multi;
}

} // namespace qv
