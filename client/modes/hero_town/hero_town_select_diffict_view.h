#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The difficulty of a new season. Whoever does not choose one leaves the tower.
class HeroTownSelectDiffictView : public Dialog
{
public:
    explicit HeroTownSelectDiffictView(Callback<bool> onClosed);

    void onClose() override;

private:
    void select(int64_t difficulty);

    Callback<bool> onClosed_;
    int64_t selectDiffId_ = 0;
    bool isChosen_ = false;
};

/// Its name.
std::string difficultyName(int64_t difficulty);

} // namespace qv
