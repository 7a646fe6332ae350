#pragma once

#include "base/geometry.h"
#include "engine/store/files.h"

#include <cstdint>
#include <memory>
#include <string>

namespace qv
{

class CredentialStore;
class Host;

/// What an Engine is made from.
struct EngineSettings {
    FileRoots roots;
    std::string storeFile; // empty: in memory
    std::unique_ptr<Host> host;
    std::unique_ptr<CredentialStore> credentials;
    Size frame{1280, 720};
    double deviceTime = 0;
    uint64_t seed = 1;
    bool window = false; // else it draws only into pictures
};

} // namespace qv
