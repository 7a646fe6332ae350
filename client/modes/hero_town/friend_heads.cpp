/*
 * Builds a head for each friend and slides them all between a tight stack and a spread row. turn()
 * flips areSpread_, and lay() derives the places and the visibility of the names from it.
 */
#include "client/modes/hero_town/friend_heads.h"

#include "client/kit/icons/player_head.h"
#include "client/kit/ui.h"
#include "client/runtime/screen/layout.h"

#include <algorithm>

namespace qv
{

FriendHeads::FriendHeads(const Value::Items& friends)
{
    for (const Value& one : friends) {
        Ui head = Layout::loadNode("shilianta/Node_Rank_head");
        head.put("head", create<PlayerHead>(one["portrait"].toText()));
        head.setTyped("ttf_name", one["name"].toText());
        heads_.push_back(head.addTo(*this));
    }
    lay(0);
}

void FriendHeads::turn()
{
    if (heads_.size() < 2)
        return;
    areSpread_ = !areSpread_;
    lay(0.2);
}

/// However many they are, they stay on their floor.
void FriendHeads::lay(double seconds)
{
    const float apart = areSpread_ ? 82 : 36, widest = areSpread_ ? 656 : 108;
    // Heads move closer once the row would get too wide: 4 stacked heads stand 36 apart, 10 stand
    // 12 apart. Counting at least 2 keeps the divisor from being zero for one head or none.
    const float step = std::min(apart, widest / static_cast<float>(std::max<size_t>(heads_.size(), 2) - 1));
    float x = 0;
    for (const NodeRef& head : heads_) {
        head->run(action::moveTo(seconds, {x, 0}, ease::sineOut));
        if (Node* name = head->childByName("ttf_name"))
            name->setVisible(areSpread_);
        x += step;
    }
}

} // namespace qv
