#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// The tutor tells a new player what the game is about, in paragraphs that unroll one after the other; after
/// a tap, all at once.
class WelcomeView : public Node
{
public:
    explicit WelcomeView(Callback<> onContinue);

    /// While the agreement lies above it only the land is seen; the story goes on meanwhile.
    void setCovered(bool isCovered);

    std::string_view className() const override { return "WelcomeView"; }

private:
    void addTutor();
    void unrollStory();
    void tellTheRest();
    void offerToContinue(double after, double fadeSeconds);

    Ui ui_;
    Callback<> onContinue_;
};

} // namespace qv
