#pragma once

#include "app/options.h"
#include "app/samples/sample_show.h"
#include "client/runtime/start/process.h"
#include "engine/engine.h"

#include <filesystem>
#include <memory>

namespace qv
{

class StandInServer;

/// The whole client on its platform, with its server: what the window, the driver and tests of screens run.
class GameRun
{
public:
    explicit GameRun(const Options& options);
    ~GameRun();
    GameRun(const GameRun&) = delete;

    Engine& engine() { return *engine_; }
    uint64_t seed() const { return seed_; }
    /// nullptr when another server is used.
    StandInServer* server() { return server_.get(); }

    /// Starts the client anew and logs in as a new sample player: "new", "grown" or "full", of the options'
    /// nation unless another is given. His city follows some steps later. Only between steps.
    void playAs(std::string_view player, std::string_view nation = {});
    /// The same as the last one of playAs, with all that he has done. False when there was none.
    bool playAgain();
    SampleShow& samples() { return samples_; }

    /// One step of a driven run. It begins when all that client and server have written to each other is
    /// read, except what the server holds back on purpose, so that runs repeat.
    void step() { step(stepSeconds_); }
    void step(double seconds);
    /// Lets time pass.
    void wait(double seconds);

private:
    void settle();
    void tellThatItRuns();
    void openGallery(const std::string& page);
    void startAtLogin();
    void logIn();

    uint64_t seed_;
    double stepSeconds_;
    std::string nation_;
    std::string account_, password_;  // of the sample player
    std::filesystem::path freshHome_; // removed at the end
    std::unique_ptr<Engine> engine_;
    std::unique_ptr<StandInServer> server_;
    std::unique_ptr<Process> process_;
    SampleShow samples_{*this};
};

} // namespace qv
