#include "engine/host/host.h"

#include "engine/engine.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{

bool beginsWithScheme(std::string_view url, std::string_view scheme)
{
    return url.size() > scheme.size() &&
           std::equal(scheme.begin(), scheme.end(), url.begin(), [](char wanted, char given) {
               return wanted == (given >= 'A' && given <= 'Z' ? given + 32 : given);
           });
}

} // namespace

bool isWebAddress(std::string_view url)
{
    return beginsWithScheme(url, "http://") || beginsWithScheme(url, "https://");
}

std::string storedDeviceId()
{
    constexpr std::string_view key = "device_id";
    std::string id = theStore().text(key);
    if (id.empty()) {
        for (int i = 0; i < 32; ++i)
            id += "0123456789abcdef"[theRandom().whole(0, 15)];
        theStore().setText(key, id);
    }
    return id;
}

} // namespace qv
