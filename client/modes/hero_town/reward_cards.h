#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"

#include <optional>

namespace qv
{

/// What one card of a floor's choice, of an offer or of the relics tells.
struct TowerReward {
    /// `kind`: the `award_type` of the choice.
    static TowerReward of(std::string_view kind, const Value& award);
    static TowerReward ofRelic(int64_t id);

    Value thing;         // an id; a relic's is that of its picture
    std::string picture; // of a relic, in place of the icon
    std::string name, description, story;
    std::string quality;
    std::optional<Color> qualityColor;
    int64_t count = 0;
    int64_t price = 0, oldPrice = 0; // diamonds; 0: it is free
};
/// Fills the layout "shilianta/Node_HeroTown_YiWu_Select_Item".
void showTowerReward(Ui& card, const TowerReward& reward);

/// Cards side by side, of which one is chosen and then taken.
class RewardCards : public Node
{
public:
    /// `taken` hears the card's number, from 1, when its button is pressed. One that he cannot pay offers
    /// diamonds instead.
    RewardCards(std::vector<TowerReward> rewards, Callback<int64_t> taken);

    /// 0: none.
    void choose(size_t number);
    /// Of a card, on the screen.
    Point placeOf(int64_t number) const
    {
        return cards_[static_cast<size_t>(number - 1)].root().worldBox().center();
    }

private:
    std::vector<TowerReward> rewards_;
    std::vector<Ui> cards_;
    Callback<int64_t> taken_;
    size_t chosen_ = 0;
};

} // namespace qv
