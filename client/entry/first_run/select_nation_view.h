#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// A new player turns the carousel, reads about each nation, and founds his city with one.
class GuideSelectNationView : public Node
{
public:
    GuideSelectNationView();

    std::string_view className() const override { return "GuideSelectNationView"; }

private:
    void select(int nation);
    void showNation();
    void showIntroduction();
    void showSoldiers();
    void showBubble();
    void hideBubble();
    void confirm();

    Ui ui_, bubble_;
    int nation_;
    bool isBubbleShown_ = false;
    bool isWaiting_ = false; // for the server
};

} // namespace qv
