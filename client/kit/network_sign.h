#pragma once

#include "engine/scene/node.h"

namespace qv
{

/// Follows what the device says about its network: while there is none a sign blinks, and after 15 s a notice
/// tells why. The main scene has one.
class NetworkSign : public Node
{
public:
    NetworkSign();

    std::string_view className() const override { return "NetworkSign"; }

private:
    void show(bool isOnline);

    ActionId report_;
    NodeRef wifi_, alert_;
};

/// False from a report that the device is offline until the next that it is not.
bool getConnect();

} // namespace qv
