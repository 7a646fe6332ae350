#pragma once

#include "engine/scene/node.h"

#include <array>

namespace qv
{

/// While the device says that it has no network, or the server does not answer, a sign blinks, and after 15 s
/// a notice tells why. The main scene has one.
class NetworkSign : public Node
{
public:
    NetworkSign();

    std::string_view className() const override { return "NetworkSign"; }

private:
    enum Voice { device, server };
    void hear(Voice voice, bool isGood);
    void show(bool isGood);
    void watchSocket();

    struct Report {
        bool isGood = true;
        ActionId wait;
    };
    std::array<Report, 2> reports_;
    int secondsCut_ = 0;
    NodeRef wifi_, alert_;
};

/// Whether that sign shows: what is begun now would fail.
bool isNetworkSignShown();

/// False from a report that the device is offline until the next that it is not.
bool getConnect();

} // namespace qv
