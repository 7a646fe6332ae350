#pragma once

#include "base/result.h"
#include "client/player/record/buffs.h"
#include "client/player/record/buildings.h"
#include "client/player/record/formations.h"
#include "client/player/record/goals.h"
#include "client/player/record/guidance.h"
#include "client/player/record/heroes.h"
#include "client/player/record/identity.h"
#include "client/player/record/keys.h"
#include "client/player/record/modes.h"
#include "client/player/record/offers.h"
#include "client/player/record/pack.h"
#include "client/player/record/season.h"
#include "client/player/record/signs.h"
#include "client/player/record/slavery.h"
#include "client/player/record/social.h"
#include "client/player/record/soldiers.h"
#include "client/player/record/wealth.h"
#include "client/player/record/work.h"
#include "client/runtime/start/app.h"

#include <memory>

namespace qv
{

/// What the server has said about one player: the own one, one whose city is being visited, or, made empty
/// and filled by hand, the opponent of a battle. What can be asked of it stands in its parts.
class GameUser : public AppObject,
                 public record::Identity,
                 public record::Wealth,
                 public record::Pack,
                 public record::Keys,
                 public record::Buildings,
                 public record::Work,
                 public record::Soldiers,
                 public record::Heroes,
                 public record::Formations,
                 public record::Buffs,
                 public record::Slavery,
                 public record::Season,
                 public record::Modes,
                 public record::Goals,
                 public record::Guidance,
                 public record::Social,
                 public record::Signs,
                 public record::Offers
{
public:
    /// From the server's record of a player (tests/player/record.jsonc shows one). It raises no event and
    /// tells no feature: the own player comes from loadOwnPlayer().
    static Result<std::shared_ptr<GameUser>> create(const Value& record);

    void update(const Value& updateData) override;
    void baseInfoUpdate(const Value& baseData) override;
    /// Takes from a whole record what no delta carries: buildings, layouts, land and chests. For when an
    /// answer that brought some of it was lost. A building that is still there keeps its model.
    void reloadCity(const Value& record);

private:
    template <class>
    friend class record::Part;
    friend Result<void> loadOwnPlayer(const Value& record);

    /// An empty record with the id and nation of that player; says why when the record cannot be anybody's.
    static Result<std::shared_ptr<GameUser>> shellFor(const Value& record);
    void initData(const Value& record);

    bool isSilent_ = false;
};

/// Makes the record of the logged-in player, registers it under UID() and hands it to the features' readers.
/// A record that is refused changes nothing.
Result<void> loadOwnPlayer(const Value& record);

/// The record under UID(); an empty one while there is none. Ask anew each time: a login replaces it.
GameUser& ownPlayer();
/// The visited player's during a visit, else the same.
GameUser& shownPlayer();
/// The record under an id, such as VISIT_UID(); may be empty.
std::shared_ptr<GameUser> playerOf(const Value& uid);

/// Lets the tables, the server's pushes and its clock reach whichever record is the own one.
void startPlayer();

} // namespace qv
