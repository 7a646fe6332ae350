#pragma once

#include "base/value.h"

#include <string_view>

namespace qv
{
class GameUser;
}

namespace qv::record
{

/// Raises an event of the game.
void raise(std::string_view event, const Value& fields);

/// What a map holds under a key, or the empty value of its kind.
template <class Map>
typename Map::mapped_type entryOr(const Map& map, const typename Map::key_type& key)
{
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type{} : found->second;
}

/// The base of each part of GameUser: its way to the other parts and to listeners. No part exists on its own.
template <class Self>
class Part
{
protected:
    Part() = default;
    Part(const Part&) = delete;

    GameUser& user() { return static_cast<GameUser&>(static_cast<Self&>(*this)); }
    const GameUser& user() const { return static_cast<const GameUser&>(static_cast<const Self&>(*this)); }

    void announce(std::string_view event, const Value& fields = {}) const
    {
        if (!user().isSilent_)
            raise(event, fields);
    }
    /// With the field `uid`, by which listeners tell the own city from a visited one.
    void announceWithUid(std::string_view event, Value fields = {}) const
    {
        fields.set("uid", user().getUid());
        announce(event, fields);
    }
};

} // namespace qv::record
