#pragma once

#include <memory>

namespace qv
{
class Node;
class setFightWorld;
} // namespace qv

namespace qv::formation
{

class FormationEditor;

/// Gives `host` the card that tells of whatever the player presses in its editor. `battle`: nothing at home.
void showUnitCards(FormationEditor& editor, Node& host, std::shared_ptr<const setFightWorld> battle = {});

} // namespace qv::formation
