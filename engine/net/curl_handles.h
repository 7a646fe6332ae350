#pragma once

#include <curl/curl.h>
#include <memory>

namespace qv
{

template <auto function>
struct CurlCalls {
    template <class T>
    void operator()(T* handle) const
    {
        function(handle);
    }
};
using CurlEasy = std::unique_ptr<CURL, CurlCalls<curl_easy_cleanup>>;
using CurlMulti = std::unique_ptr<CURLM, CurlCalls<curl_multi_cleanup>>;
using CurlHeaders = std::unique_ptr<curl_slist, CurlCalls<curl_slist_free_all>>;
using CurlUrl = std::unique_ptr<CURLU, CurlCalls<curl_url_cleanup>>;

/// Starts the library when it must.
CurlMulti makeCurlMulti();

} // namespace qv
