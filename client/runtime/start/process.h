#pragma once

#include "base/value.h"

#include <memory>

namespace qv
{

class ErrorReports;
class MyApp;
class Session;
struct StartUp;
struct Wiring;

/// Lives from start to end of the client and owns what a restart keeps: start-up switches, the errors already
/// reported, and the current session. Made once beside the Engine, and gone before it.
class Process
{
public:
    explicit Process(const Wiring& wiring);
    ~Process();
    Process(const Process&) = delete;

    /// Shows the first scene: the update scene, or in development builds the application at once.
    void start();
    /// Puts the update scene in place of the running scene. The session ends once the old scene has gone.
    void restart(const Value& params);
    /// True for the rest of the step in which a restart began; no other scene may take its place then.
    bool restarting() const;
    /// The update scene has entered: the old scene is destroyed, now the old session follows.
    void renewSession();
    /// The update scene is done: makes the new application and runs it.
    void handOver(const Value& params);

    Session& session();
    /// nullptr between the start of a restart and the hand-over.
    MyApp* app();
    const Wiring& wiring() const;
    StartUp& startUp();
    ErrorReports& errorReports();

private:
    struct State;
    std::unique_ptr<State> state_;
};

Process& theProcess();

} // namespace qv
