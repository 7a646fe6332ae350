#pragma once

#include "client/guide/models/army_hints.h"

#include <memory>

/// The guides to a hero and to better soldiers. The record's counters say where each stands.
namespace qv
{

std::unique_ptr<Node> heroGuideMask(NodeRef target, int step, Callback<> onDone);
std::unique_ptr<Node> soldierGuideMask(NodeRef target, int step, Callback<> onDone);
/// The badge again, larger, with the tutor's words.
std::unique_ptr<Node> heroSkillMask(const HeroSkillHint& hint);

} // namespace qv
