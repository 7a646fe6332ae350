#pragma once

#include "client/channel/codec/envelope.h"
#include "server/call.h"

#include <functional>
#include <map>
#include <string>

namespace qv::server
{

/// The server without its network: carries calls out, and knows what each logged-in client has heard.
class Game
{
public:
    /// A command that is carried out, or refused, and not answered yet.
    struct Outcome {
        Value result;
        std::string uid, key; // of the login that asked
        Value loaded;         // the record that the client makes its own from the result
        bool refresh = false;
    };

    Game(const Clock& clock, const std::string& file, Handlers handlers = allHandlers());

    World& world() { return world_; }

    Outcome carryOut(const CommandRequest& request);
    /// The whole answer. From now on the client counts as having heard it.
    Value answer(const Outcome& outcome);
    /// From the socket of a logged-in player.
    void takeMessage(const std::string& uid, int id, const Value& data);
    /// Finishes what is due for all who are logged in; cheap within one second.
    void catchUp();
    /// A call that no client asked for. Answers the code of its refusal, or nothing.
    std::string run(const std::string& uid, const std::function<void(Call&)>& work);

    /// Answers the key of the login, which ends the player's earlier one.
    std::string logIn(const std::string& uid);
    bool isLoggedIn(const std::string& uid, const std::string& key) const;
    /// Who logged in last: orders are about him.
    const std::string& latestPlayer() const { return latest_; }
    /// The pushes that wait for a player, with all changes that he has not asked for.
    std::vector<Outgoing> takePushes(const std::string& uid);

    /// Where the socket listens, and fields that lie over the next login answer.
    Value gameServer;
    Value nextLogin;
    /// Tells nothing that only this server has; see own_fields.h.
    bool isPlain = false;
    Value shown(const Value& told) const;

private:
    struct Login {
        std::string key;
        Value heard; // the record as the client has it; nothing before it has loaded one
        std::vector<Outgoing> pushes;
        bool hasNews = false; // somebody else, or time, has changed the record
        Value goals;          // the progress that it has been told of
        bool hasGoalNews = false;
        int64_t pushedAt = 0; // when deltas last went over the socket
    };
    /// Why a record changes decides how its client hears of it.
    enum class Cause { OwnCommand, Order, Other };

    std::string attempt(Call& call, Cause cause, const std::function<void(Call&)>& work);
    void commit(const Call& call, Cause cause);
    void catchUp(const std::string& uid);
    Value answerLogin(const std::string& uid, Value result);
    static void queue(Login& login, Outgoing push);

    World world_;
    Handlers handlers_;
    std::map<std::string, Login> logins_;
    std::string latest_;
    int64_t caughtUpTo_ = 0;
    double ahead_ = 0; // how far the world was then
};

} // namespace qv::server
