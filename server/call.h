#pragma once

#include "base/random.h"
#include "server/handlers.h"
#include "server/player.h"
#include "server/refusal.h"
#include "server/world.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace qv::server
{

struct Outgoing {
    std::string uid; // empty: to all who are logged in
    int id = 0;
    Value data;
};

/// One command, socket message or catching up. All that it hands out are copies: a refusal drops them, else
/// they are saved together and the pushes go out.
class Call
{
public:
    /// `uid`: who calls; empty before the login.
    Call(World& world, const Handlers& handlers, std::string uid, Value data = {});

    // --- what the client sent; the typed ones refuse anything else
    const Value& data() const { return data_; }
    const Value& operator[](std::string_view field) const { return data_[field]; }
    int64_t number(std::string_view field, int64_t lowest, int64_t highest) const;
    std::string text(std::string_view field, size_t mostCharacters) const;
    MapId mapId(std::string_view field) const;
    std::string language; // in which it shows the game

    /// Stands still during the call.
    int64_t now() const { return now_; }
    /// Goes on from where the player's last call left it, so that a script meets the same luck each time.
    Random& random();

    // --- players
    Player& me() { return player(uid_); }
    /// Caught up, and to be changed. Refuses an unknown id.
    Player& player(const std::string& uid);
    /// As last saved, for lists of many. Nothing for an unknown id.
    Value lookAt(const std::string& uid) const;
    /// Name, portrait, level, nation, trophies and guild of the same, which costs less.
    Value glanceAt(const std::string& uid) const;
    /// The ids of all residents and accounts.
    std::vector<std::string> everybody();
    /// By a player, also by one whose record is lost.
    bool isTaken(const std::string& uid);
    /// Refuses an id that is taken.
    Player& addPlayer(Value record);

    /// What belongs to no player ("guild 12", "chat world"), to be changed in place. Nothing at first.
    /// Refuses what is lost, except for chats and replays, which begin anew.
    Value& shared(const std::string& key);

    /// Changes of the record need none: the client hears of them anyway.
    void push(const Player& to, int id, Value data) { pushes_.push_back({to.uid(), id, std::move(data)}); }
    void push(const std::string& uid, int id, Value data) { pushes_.push_back({uid, id, std::move(data)}); }
    void pushToAll(int id, Value data) { pushes_.push_back({"", id, std::move(data)}); }
    /// What no record tells, and he shall hear also when he is away: it waits until his client can take it.
    static void tell(Player& to, int id, Value data);

    /// What the commands of the account ask of the channel.
    struct Wishes {
        std::string logIn;    // this player; the result gets the key and the socket's address
        bool loads = false;   // the client makes its record from the result
        bool refresh = false; // the result is all that a delta can carry
    } wishes;

private:
    friend class Game;
    void catchUp(Player& player);
    void settle();
    Documents changes() const;

    World& world_;
    const Handlers& handlers_;
    std::string uid_;
    Value data_;
    int64_t now_;
    std::optional<Random> random_;
    std::map<std::string, Player> players_;
    Documents shared_;
    std::vector<Outgoing> pushes_;
};

/// A whole number in a range, or a refusal: for what lies deeper in a command's data.
int64_t numberIn(const Value& value, int64_t lowest, int64_t highest);

} // namespace qv::server
