/*
 * Makes the device id when the store has none, as 32 random hex digits, and saves it so that later
 * calls agree.
 */
#include "engine/host/host.h"

#include "engine/engine.h"
#include "engine/store/key_value_store.h"

namespace qv
{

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
