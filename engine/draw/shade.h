#pragma once

#include <cstdint>

namespace qv
{

/// How the pictures of one node get their colours, without those of its children:
///     node.data<Shade>() = Shade::DarkGrey;
/// The node's tint counts only for the first, its opacity for all. Node::setGrey goes before it.
enum class Shade : uint8_t { Tinted, Plain, DarkGrey };

} // namespace qv
