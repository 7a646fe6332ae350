#include "client/channel/codec/command_names.h"

#include "client/channel/codec/command_codes.h"

namespace qv
{

std::optional<int> commandNumber(std::string_view name)
{
    using namespace RpcCode;
    // The build reads QV_COMMANDS from command_codes.h: NAMED(ACT_A) NAMED(ACT_B) ...
#define NAMED(command) {#command, command},
    static constexpr std::pair<std::string_view, int> commands[] = {QV_COMMANDS};
#undef NAMED
    for (const auto& [known, number] : commands)
        if (known == name)
            return number;
    return {};
}

} // namespace qv
