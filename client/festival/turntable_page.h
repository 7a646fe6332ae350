#pragma once

#include "client/festival/festival_page.h"

namespace qv
{

/// Eight prizes around a pointer. The server draws one; the pointer slows down and stops there.
class FestivalTurntableView : public FestivalPage
{
public:
    explicit FestivalTurntableView(Size size);
    std::string_view className() const override { return "FestivalTurntableView"; }
    void update(double seconds) override;
    void onExit() override;

private:
    void refresh() override;
    void showPrizes();
    void spin();
    void won(const Value& answer);
    void turnTo(int sector);
    void celebrate();
    void showPrize();

    bool isSpinning_ = false;
    int sector_ = 0; // where it last stopped
    int lit_ = -1;   // the one below the pointer
    Value prize_;    // as an answer has it, until he has seen it
};

} // namespace qv
