#pragma once

#include "engine/scene/ref.h"

#include <functional>
#include <string>
#include <vector>

namespace qv
{

class GameRun;
class Sample;

/// Opens samples one at a time above the city, and logs their player in first where he is not.
class SampleShow
{
public:
    explicit SampleShow(GameRun& run) : run_(run) {}

    /// In place of the one before; at once, or some steps later after a login.
    void show(const Sample& sample);
    /// Whose city follows: a sample that suits him waits for it.
    void loginBegan() { isLoggingIn_ = true; }
    /// Takes away all that has come onto the scene since.
    void close();
    /// In each step.
    void poll();

    bool isWaiting() const { return waiting_ != nullptr; }
    /// What has come onto the scene since the sample was opened.
    std::vector<NodeRef> added() const;
    /// What was there before.
    const std::vector<NodeRef>& background() const { return background_; }

    std::function<void(const Sample&)> onOpened;

private:
    void open(const Sample& sample);

    GameRun& run_;
    const Sample* waiting_ = nullptr;
    NodeRef scene_;      // in which the last one was opened
    std::string player_; // whom it logged in last; a sample for anybody does not inherit him
    bool mustLogIn_ = false;
    bool isLoggingIn_ = false;
    bool isOpen_ = false;
    std::vector<NodeRef> background_;
};

} // namespace qv
