#pragma once

#include "client/kit/dialog.h"

namespace qv
{

struct PlayerLevelRow;

/// Celebrates a new level: the player's, or that of his board of bounties.
class LevelUpView : public Dialog
{
public:
    enum class Type { user = 1, reward = 2 };

    explicit LevelUpView(int64_t level, Type type = Type::user);

    void onEnter() override;
    void onExit() override;
    void onClose() override;

protected:
    void onTouchBeganHandle(bool inside) override;

private:
    void onUserHandle(int64_t level);
    bool showAward(const PlayerLevelRow& row);
    void onRewardHandle(int64_t level);
    void showQualities(std::string_view side, int64_t level);

    Type type_;
    bool easeComplete_ = false;
};

} // namespace qv
