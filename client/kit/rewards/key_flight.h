#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "client/runtime/events/callback.h"

namespace qv::QuorvaleAnimate
{

struct KeyFlight {
    NodeRef node; // where it starts; without it nothing happens
    NodeRef endNode;
    Point endPos; // on the screen, without an end node
    Point startOffset, endOffset;
    std::string key_url = "box_key_yin.png"; // of any sheet
    Value id;
    Callback<> first_callback, last_callback;
};

/// Four pictures pop out of a node, wait, and fly along a curve. Ends an earlier flight from the same node.
void playKey(const KeyFlight& flight);

} // namespace qv::QuorvaleAnimate
