#pragma once

#include "base/calls.h"

#include <curl/curl.h>
#include <memory>

namespace qv
{

using CurlEasy = std::unique_ptr<CURL, Calls<curl_easy_cleanup>>;
using CurlMulti = std::unique_ptr<CURLM, Calls<curl_multi_cleanup>>;
using CurlHeaders = std::unique_ptr<curl_slist, Calls<curl_slist_free_all>>;
using CurlUrl = std::unique_ptr<CURLU, Calls<curl_url_cleanup>>;

/// Starts the library when it must.
CurlMulti makeCurlMulti();

} // namespace qv
