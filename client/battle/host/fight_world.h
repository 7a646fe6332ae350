#pragma once

#include "client/battle/host/fight_screen.h"
#include "client/battle/rules/commands.h"
#include "client/channel/http.h"

namespace qv
{

namespace battle
{
class Battle;
class Recorder;
} // namespace battle

/// A battle that the player fights. It owns the rules' Battle, and tells the server of its start, of the
/// losses on the way and, once, of its end. Whatever becomes of the answers, the player gets out of it.
class FightWorld : public FightScreen
{
public:
    explicit FightWorld(std::shared_ptr<setFightWorld> setup);
    ~FightWorld() override;

    const battle::Battle& battle() const { return *battle_; }
    /// Whether the rules took it. They take none before the clock runs.
    bool give(const battle::Command& command);
    /// The server's; empty until it has answered the start.
    const std::string& battleId() const { return battleId_; }

    std::string_view className() const override { return "FightWorld"; }
    void onEnter() override;
    void onExit() override;
    void tick(double seconds) override;
    void onResume(int64_t away) override;

protected:
    void onLoaded() override;
    void step() override;
    void onStepped() override;

    /// Tells the server. Its answer, the battle's id, goes to the next.
    virtual void startBattle();
    void onStartfightClick(const Value& answer);
    /// The same at the end, which it may judge.
    virtual void reportEnd();
    void onEndAnswered(const Value& answer);

private:
    // --- on the way
    bool playTool(const battle::Command& command);
    void followNetwork();
    /// By unit, since the last report.
    void reportLosses(const std::map<int, int>& losses);
    void awaitServer();
    void showWaitSign(const std::string& text);
    void onCountryHelpHandle();
    void askToLeave();
    void loginEnded();

    // --- end
    void endBattle();
    Value replayWith(const Value& answer) const;
    void onSaveReplayDataHandle(const Value& answer);
    void showOutcome(const Value& answer);

    /// Closes when the request ends without an answer that leads on: with these words if none came at all,
    /// since any other has brought its own.
    Http::OnEnd watchForAnswer(std::string_view silenceKey);
    void stopWatching();
    /// Has the host leave, with these fields of EVENT_FIGHT_CLOSE.
    void close(Value fields = {}, double after = 0.5);
    void http_error(const std::string& code);

    std::unique_ptr<battle::Battle> battle_;
    std::unique_ptr<battle::Recorder> recorder_; // only for those that can be watched again
    std::string battleId_;
    bool isFullSlave_ = false; // when it began
    bool isConnected_ = true;
    bool hasLoginEnded_ = false;
    bool isWatching_ = false; // for an answer
    NodeRef alert_, waitSign_;
};

} // namespace qv
