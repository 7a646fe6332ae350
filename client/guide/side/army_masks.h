#pragma once

#include "client/guide/models/army_hints.h"

#include <memory>

/// The guides to a hero and to better soldiers. The record's counters say where each stands.
namespace qv
{

std::unique_ptr<Node> heroGuideMask(NodeRef target, int step, Callback<> onDone);
std::unique_ptr<Node> soldierGuideMask(NodeRef target, int step, Callback<> onDone);
/// The badge in a hole, and the tutor's words on it.
std::unique_ptr<Node> heroSkillMask(NodeRef badge, const std::string& words, Callback<> onDone);

} // namespace qv
