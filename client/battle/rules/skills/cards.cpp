/*
 * Runs the player's hand: deals the cards, gathers energy, and plays them by command or
 * automatically. tickHand moves everything on by one step and, when the cards play themselves,
 * leads to playAutomatically, which asks chooseCard whose turn it is. A cast by hand comes in
 * through obey instead, and both ways end in resetTs, which pays the cost. auto_ remembers turns
 * and waits by place in the hand, so a place has to keep its card between deals.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/skill_item.h"
#include "client/battle/rules/skills/skills.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

constexpr double handBonus = 0.3; // at most this share of his attack is added to a cast by hand
constexpr double autoHold = 2;    // energy that is gained before a card plays itself again

Card cardOf(const FightItem& hero, const SkillModel& skill)
{
    return {.state = skill.getLevel() > 0 ? Card::State::usable : Card::State::locked,
            .skill = static_cast<int>(skill.getId()),
            .level = static_cast<int>(skill.getLevel()),
            .cost = static_cast<int>(skill.getEnegy()),
            .hero = hero.id,
            .caster = hero.serial};
}

void shuffle(std::vector<Card>& cards, Random& random)
{
    // Each place swaps with itself or one behind it, which makes all orders equally likely.
    for (auto next = cards.begin(); cards.end() - next > 1; ++next)
        std::iter_swap(next, next + random.whole(0, cards.end() - next - 1));
}

} // namespace

void Skills::dealCards()
{
    const Side side = world_.playerSide();
    std::vector<Card> learnt, locked;
    // Only living heroes give cards: attack skills when the player attacks, the others when he
    // defends.
    for (const FightItem* hero : world_.heroes(side))
        for (const SkillModel& skill : hero->getHeroModel()->getSkillModels())
            if (hero->isLive() && skill.isAtkSkill() == (side == Side::attacker))
                (skill.getLevel() > 0 ? learnt : locked).push_back(cardOf(*hero, skill));
    // Shuffled before duplicates are dropped, so chance decides which hero casts a skill that
    // several have learnt.
    shuffle(learnt, world_.random());

    std::vector<Card> dealt;
    for (const Card& card : learnt)
        if (std::ranges::count(dealt, card.skill, &Card::skill) == 0)
            dealt.push_back(card);
    // Each dropped duplicate leaves a hidden card, so the locked ones begin after as many places
    // as there were learnt skills.
    dealt.resize(learnt.size(), {.state = Card::State::hidden});
    dealt.insert(dealt.end(), locked.begin(), locked.end());
    // The hand keeps its size: what is too much is cut from the end, and what is missing becomes
    // an empty card.
    dealt.resize(hand_.cards.size());
    std::ranges::copy(dealt, hand_.cards.begin());
}

void Skills::dropDeadCards()
{
    for (Card& card : hand_.cards)
        if (card.caster >= 0 && !world_.unit(card.caster)->isLive()) {
            card.state = Card::State::dead;
            card.isLit = false;
        }
}

void Skills::tickHand()
{
    // Comes first, so that the card of a hero who has fallen is neither lit nor played in this
    // step.
    dropDeadCards();
    // The waits of automatic play are counted in energy, not seconds, so a faster gain shortens
    // them as well.
    const double gain = stepSeconds * energyPerSecond * heroTownMagicSpeedAdd_;
    for (double& hold : auto_.stopTime)
        hold = std::max(0.0, hold - gain);

    // At full energy the tenths below no longer change and would not prompt another try. Instead
    // automatic play is tried once for each further point that would have been gained.
    if (hand_.energy >= fullEnergy) {
        auto_.delayFull -= gain;
        if (hand_.isAuto && auto_.delayFull <= 0) {
            auto_.delayFull = 1;
            playAutomatically();
        }
        return;
    }
    hand_.energy = std::clamp(hand_.energy + gain, 0.0, fullEnergy);
    // Cards are lit anew, and automatic play tried, only when the rounded tenths change: from 3.04
    // to 3.06, for example, 30 becomes 31.
    const int tenths = whole(hand_.energy * 10);
    if (std::exchange(shownTenths_, tenths) == tenths)
        return;
    for (Card& card : hand_.cards)
        card.isLit = card.state == Card::State::usable && card.cost * 10 <= tenths;
    if (hand_.isAuto)
        playAutomatically();
}

/// The cards take turns, and the one whose turn it is waits for its energy.
std::optional<int> Skills::chooseCard(const std::vector<int>& eligible)
{
    if (eligible.size() < 2)
        return eligible.empty() ? std::nullopt : std::optional(eligible.front());
    // A card once chosen keeps its turn until it is played or can no longer be used.
    if (auto_.chosen && std::ranges::count(eligible, *auto_.chosen) > 0)
        return auto_.chosen;
    if (!auto_.previous)
        return auto_.previous = world_.random().pick(eligible);
    // The next place after the last one, and round again at the end: with places 0, 2 and 5, 2 is
    // followed by 5 and then 0. This needs `eligible` in rising order, but the last place need not
    // be in it.
    const auto next = std::ranges::upper_bound(eligible, *auto_.previous);
    return auto_.previous = next == eligible.end() ? eligible.front() : *next;
}

void Skills::playAutomatically()
{
    std::vector<int> eligible;
    for (int place = 0; place < std::ssize(hand_.cards); ++place)
        if (hand_.cards[place].state == Card::State::usable)
            eligible.push_back(place);
    auto_.chosen = chooseCard(eligible);
    if (!auto_.chosen)
        return;

    const int place = *auto_.chosen;
    const Card& card = hand_.cards[place];
    // Leaves the choice standing, so this card is asked again next time and no cheaper one slips
    // in before it.
    if (!card.isLit || auto_.stopTime[place] > 0)
        return;
    auto_.stopTime[place] = autoHold;
    auto_.chosen.reset();
    doAISkill(*world_.unit(card.caster), card.skill, card.level);
    resetTs(place);
}

void Skills::resetTs(int place)
{
    hand_.energy -= hand_.cards[place].cost;
    // All usable cards rest, not just the one played. obey refuses a cast while that lasts;
    // automatic play goes by its own waits.
    for (Card& card : hand_.cards)
        if (card.state == Card::State::usable)
            card.cooldown = cardCooldown;
    world_.emit(CardPlayed{place});
}

Result<void> Skills::obey(const Cast& command)
{
    if (world_.outcome() || command.card < 0 || command.card >= std::ssize(hand_.cards))
        return fail("no card can be played");
    const Card& card = hand_.cards[command.card];
    // The state is asked before the caster, because a hidden or empty card has no hero to look up.
    if (card.state != Card::State::usable || !world_.unit(card.caster)->isLive())
        return fail("this card has no living hero who has learnt it");
    if (hand_.isAuto)
        return fail("the cards play themselves");
    if (card.cooldown > 0)
        return fail("the cards rest");
    if (hand_.energy <= 0 || hand_.energy < card.cost)
        return fail("too little energy");

    FightItem& hero = *world_.unit(card.caster);
    const SkillRow& skill = hero.getHeroModel()->getSkillModel(card.skill)->getConfig();
    // With an attack of 1000 the bonus is drawn from 0 to 300. Skills of another type get none and
    // draw no random number.
    const auto mostBonus =
        static_cast<int64_t>(handBonus * static_cast<double>(hero.getHeroModel()->attack()));
    const int bonus = skill.skilltype == "gongji" ? static_cast<int>(world_.random().whole(0, mostBonus)) : 0;
    // A skill centred on its caster ignores the point of the command.
    start({card.skill, card.level, world_.playerSide(), skill.center ? hero.feet() : command.point,
           command.marked, &hero, bonus});
    resetTs(command.card);
    return {};
}

Result<void> Skills::obey(const SetAuto& command)
{
    hand_.isAuto = command.isOn;
    return {};
}

} // namespace qv::battle
