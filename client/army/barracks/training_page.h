#pragma once

#include "client/army/barracks/queue_strip.h"

namespace qv
{

/// Where the queue of one barracks is put together: a card for each soldier, the queue, what it takes, and
/// the two ways to hurry it.
class TrainingPage : public Node
{
public:
    /// With `back` it has a button that leads there.
    explicit TrainingPage(MapId barracks, Callback<> back = {});

    void onEnter() override;

private:
    enum class Arrow { None, Hand, AtCard, AtFinish };

    void addCard(int64_t soldierId, bool isUnlocked, size_t column, size_t row);
    /// Answers whether a finger that stays may ask for more.
    bool addSoldier(int64_t soldierId);
    void offerWood();
    void offerSpeedUp();
    void spedUp();
    void finishNow();
    int64_t finishPrice() const;

    void refresh();
    void showCards();
    void greetTrained();
    void showTimes();
    int64_t trainedForTutor() const;
    void showTutorial();

    Ui ui_;
    MapId barracks_;
    Ref<QueueStrip> strip_;
    std::vector<Ref<NodeIconView>> cards_; // the unlocked ones
    std::map<int64_t, int64_t> soldiers_;  // as many as he had when last shown
    int64_t lacksWoodFor_ = 0;             // a soldier, until the wood has been offered
    Arrow arrow_ = Arrow::None;
    NodeRef hand_; // shows how to press the first card
};

} // namespace qv
