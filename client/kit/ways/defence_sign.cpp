/*
 * Picks one of three pictures for a sprite from the player's record or from the caller's answer.
 * Nothing happens if the node is no sprite, and a hidden sign keeps its old picture.
 */
#include "client/kit/ways/defence_sign.h"

#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "engine/draw/sprite.h"

namespace qv
{

void GlobalRefreshEmbattleStatus(NodeRef sign, std::optional<bool> isDoing)
{
    const auto sprite = sign.as<Sprite>();
    if (!sprite)
        return;
    sprite->setVisible(!tutorial().isInGuide());
    if (!sprite->visible())
        return;
    const GameUser& player = ownPlayer();
    // A given `isDoing` skips the test for the maximum: true shows "doing" and false "denger",
    // even if the player has all keys.
    const std::string_view picture = !isDoing && player.isBoxKeyMax() ? "common_home_max.png"
                                     : isDoing.value_or(player.isBoxKeyProduction())
                                         ? "common_home_doing.png"
                                         : "common_home_denger.png";
    GlobalFun::load(sign, "common_home");
    if (sprite->picture() != picture)
        sprite->setPicture(picture);
}

} // namespace qv
