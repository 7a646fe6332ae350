// The hero town. A player's climb is `secret.heroTown`:
//     season, difficulty, last_difficulty, stage_info {floor: {tid, state, isAward, soldier, choseBox}},
//     trial_items {relic: count}, trial_heroes_die, trial_heroes_reborn {hero: ...}, offers [...],
//     next_offer, strength (of his army when he was first shown the next floor), shop (see hero_town_shop.h)

#include "base/time_spans.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/trial_item_model.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/diamond_prices.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/trial_tower_row.h"
#include "server/battle/hero_town.h"
#include "server/battle/opponents.h"
#include "server/battle/troops.h"
#include "server/draw_by_weight.h"
#include "server/goals/deeds.h"
#include "server/guild/gifts.h"
#include "server/hero_state.h"
#include "server/people/mailbox.h"
#include "server/shop/delivery.h"
#include "server/shop/goods.h"
#include "server/shop/hero_town_shop.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t season = 7 * 24 * hour;
constexpr int64_t noDifficulty = -1, floorCount = 24;
constexpr int64_t hourglassOfRevival = 50003;
constexpr int64_t relicOfRevival = 30004;
constexpr int cardsToChooseFrom = 3;
constexpr int64_t rest = 2 * hour;       // of a hero who has fallen
constexpr int64_t offerLasts = 2 * hour; // from when it was turned down
constexpr std::string_view merchant = "buy_item";

struct Goods {
    int64_t item, count, worth, price; // diamonds
};
constexpr Goods merchandise[] = {{58000, 5, 100, 60}, {59951, 1, 90, 50},  {50000, 3, 60, 35},
                                 {58013, 2, 120, 80}, {59952, 1, 150, 90}, {50002, 2, 80, 45}};

const Value& runOf(const Player& player) { return player.secret("heroTown"); }

void set(Player& player, const std::string& field, Value value)
{
    player.setIn({"secret", "heroTown", field}, std::move(value));
}

const Value& floorOf(const Player& player, int64_t floor)
{
    return runOf(player)["stage_info"][std::to_string(floor)];
}

void setFloor(Player& player, int64_t floor, const std::string& field, Value value)
{
    player.setIn({"secret", "heroTown", "stage_info", std::to_string(floor), field}, std::move(value));
}

const TrialTowerRow& rowOf(const Player& player, int64_t floor)
{
    const TrialTowerRow* row = tableOf<TrialTowerRow>().find(floorOf(player, floor)["tid"].toInt());
    require(row);
    return *row;
}

/// The floor that he may fight now; one more than there are when he has won them all.
int64_t nextFloor(const Player& player)
{
    int64_t floor = 1;
    while (floorOf(player, floor)["state"] == 1)
        ++floor;
    return floor;
}

// --- loans -----------------------------------------------------------------------------------------------

constexpr int64_t floorsWithLoans[] = {5, 15, 20}, floorsWithPacks[] = {8, 16, 24};
constexpr int64_t healingPotion = 56002, scrollOfThunder = 56201;

/// One whom the player lacks, if there is any, as good as his best. The season decides who.
Value lentHeroes(const Player& player)
{
    const int64_t floor = nextFloor(player);
    if (std::ranges::count(floorsWithLoans, floor) == 0)
        return Value::map();
    std::vector<const HeroRow*> heroes, strangers;
    for (const HeroRow& hero : tableOf<HeroRow>())
        if (!hero.hide) {
            heroes.push_back(&hero);
            if (!player.hero(hero.number))
                strangers.push_back(&hero);
        }
    int64_t level = 1;
    for (const Value& own : player["heroes"].items())
        level = std::max(level, own["level"].toInt());
    Random random(static_cast<uint64_t>(runOf(player)["season"].toInt() * floorCount + floor));
    const HeroRow& hero = *random.pick(strangers.empty() ? heroes : strangers);
    const auto skillLevel =
        std::ranges::count_if(hero.skill_up.limit_lv, [&](int need) { return need <= level; });
    return Value::map(
        {{hero.key, Value::map({{"hlevel", level}, {"slevel", std::max<int64_t>(skillLevel, 1)}})}});
}

// --- the garrison ----------------------------------------------------------------------------------------

/// What a garrison is measured by: his army of when he was first shown the floor, or the present one while
/// that is weaker. So nobody meets more because he has healed and trained before he comes.
double strengthToMeet(const Player& player)
{
    const double now = attackStrength(player);
    const Value& then = runOf(player)["strength"];
    return then.isNone() ? now : std::min(then.toReal(), now);
}

/// Each floor is a little stronger than the last; the season decides who stands there.
Value garrisonOf(Player& player, int64_t floor)
{
    const std::vector<HeroRow> heroes(tableOf<HeroRow>().begin(), tableOf<HeroRow>().end());
    const double difficulty = runOf(player)["difficulty"].toReal();
    Random random(static_cast<uint64_t>(runOf(player)["season"].toInt() * floorCount + floor));
    const HeroRow* leader = &random.pick(heroes);
    while (leader->hide)
        leader = &random.pick(heroes);
    const double share = 0.3 + 0.025 * static_cast<double>(floor) + 0.1 * difficulty;
    return ledArmyFor(player, share * strengthToMeet(player), leader->number, random);
}

/// For its card: its leader and two kinds of soldiers.
void showGarrison(Player& player, int64_t floor)
{
    if (floorOf(player, floor).isNone())
        return;
    set(player, "strength", attackStrength(player));
    Counts units = unitsIn(garrisonOf(player, floor)["army"][0]);
    Value figures = Value::list();
    for (const auto& [unit, count] : units)
        if (!isHero(unit) && figures.size() < 3)
            figures.push(unit);
    setFloor(player, floor, "soldier", figures);
}

// --- choices ---------------------------------------------------------------------------------------------

/// So many different ones, by their last entry as weight.
std::vector<std::vector<int>> drawChoices(std::vector<std::vector<int>> all, Random& luck)
{
    std::vector<std::vector<int>> drawn;
    while (std::ssize(drawn) < cardsToChooseFrom && !all.empty()) {
        drawn.push_back(drawByWeight(all, luck, [](const std::vector<int>& one) { return one.back(); }));
        std::erase(all, drawn.back());
    }
    return drawn;
}

/// Another copy of one that he has adds nothing, but for the first four of those that stack.
bool wouldHelp(const Player& player, int64_t relic)
{
    const int64_t most = TrialItemModel(relic).getTarget() == TrialItemModel::stacked ? 4 : 1;
    return runOf(player)["trial_items"][std::to_string(relic)].toInt() < most;
}

Value choiceOf(const Player& player, const TrialTowerRow& row, Random& luck)
{
    constexpr int contracts = 110'000; // the id of a soldier's contract lies so far above his own
    std::vector<std::vector<int>> all = row.choice_awards;
    if (row.choice_awards_type == "trial_item")
        std::erase_if(all, [&](const std::vector<int>& one) { return !wouldHelp(player, one[0]); });
    Value awards = Value::list();
    for (const std::vector<int>& one : drawChoices(std::move(all), luck)) {
        if (row.choice_awards_type == "trial_item")
            awards.push(Value::map({{"trialItemId", one[0]}, {"trialItemNum", 1}}));
        else if (row.choice_awards_type == "soldier")
            awards.push(Value::map({{"sid", one[0] - contracts}, {"snum", one[1]}}));
        else
            awards.push(Value::map({{"itemId", one[0]}, {"itemNum", one[1]}}));
    }
    return Value::map({{"award_type", row.choice_awards_type}, {"awards", awards}});
}

Value merchantsChoice(Random& luck)
{
    std::vector<Goods> all(std::begin(merchandise), std::end(merchandise));
    Value awards = Value::list();
    for (int card = 0; card < cardsToChooseFrom; ++card) {
        const auto chosen = all.begin() + luck.whole(0, std::ssize(all) - 1);
        awards.push(Value::map({{"itemId", chosen->item},
                                {"itemNum", chosen->count},
                                {"origPrice", chosen->worth},
                                {"price", chosen->price}}));
        all.erase(chosen);
    }
    return Value::map({{"award_type", merchant}, {"awards", awards}});
}

/// Of a choice or an offer: the first has the number 1.
Value chosenOf(Call& call, const Value& choice)
{
    require(!choice.isNone());
    return choice["awards"]
                 [static_cast<size_t>(call.number("index", 1, std::ssize(choice["awards"].items())) - 1)];
}

Value buy(Call& call, const Value& goods)
{
    const int64_t price = goods["price"].toInt();
    call.me().pay("credits", price);
    return deliver(call, {{goods["itemId"], goods["itemNum"].toInt()}},
                   price > 0 ? Source::bought : Source::earned);
}

void takeRelic(Player& player, int64_t relic)
{
    if (relic != relicOfRevival)
        return player.setIn({"secret", "heroTown", "trial_items", std::to_string(relic)},
                            runOf(player)["trial_items"][std::to_string(relic)].toInt() + 1);
    set(player, "trial_heroes_die", Value::map());
    set(player, "trial_heroes_reborn", Value::map());
}

Value choose(Call& call)
{
    Player& me = call.me();
    const int64_t floor = call.number("id", 1, floorCount);
    const Value choice = floorOf(me, floor)["choseBox"], chosen = chosenOf(call, choice);
    Value answer = done();
    if (chosen.has("trialItemId"))
        takeRelic(me, chosen["trialItemId"].toInt());
    else if (chosen.has("sid"))
        me.give(chosen["sid"], chosen["snum"].toInt());
    else
        answer = buy(call, chosen); // for nothing, unless it is a merchant's
    answer.set("awards", chosen);
    setFloor(me, floor, "choseBox", Value());
    return answer;
}

// --- offers ----------------------------------------------------------------------------------------------

/// What a merchant offered on a floor and the player has not taken waits here for a while.
Value offers(Call& call)
{
    Player& me = call.me();
    Value kept = Value::list();
    for (const Value& offer : runOf(me)["offers"].items())
        if (offer["end_time"].toInt() > call.now())
            kept.push(offer);
    for (int64_t floor = 1; floor <= floorCount; ++floor) {
        Value choice = floorOf(me, floor)["choseBox"];
        if (choice["award_type"] != merchant)
            continue;
        const int64_t number = runOf(me)["next_offer"].toInt() + 1;
        set(me, "next_offer", number);
        choice.set("uuid", concat(me.uid(), "_", number));
        kept.push(
            Value::map({{"awards", choice}, {"time", call.now()}, {"end_time", call.now() + offerLasts}}));
        setFloor(me, floor, "choseBox", Value());
    }
    set(me, "offers", kept);
    return done({{"trial_tower_gift", kept}});
}

Value buyOffer(Call& call)
{
    Player& me = call.me();
    Value others = Value::list(), wanted;
    for (const Value& offer : runOf(me)["offers"].items())
        if (offer["awards"]["uuid"] == call["uuid"] && offer["end_time"].toInt() > call.now())
            wanted = offer["awards"];
        else
            others.push(offer);
    const Value answer = buy(call, chosenOf(call, wanted));
    set(me, "offers", others);
    return answer;
}

// --- the season ------------------------------------------------------------------------------------------

Value difficultiesFor(const Player& player)
{
    constexpr size_t mostToChooseFrom = 2;
    Value fitting = Value::list();
    for (const TrialTowerDifficultyRow& row : tableOf<TrialTowerDifficultyRow>())
        if (std::ranges::count(row.lv_limit, player.getMainCityBuildLevel()) > 0 &&
            fitting.size() < mostToChooseFrom)
            fitting.push(row.number);
    return fitting;
}

/// Chests that he has won and not opened, and what he could still choose for nothing: the first of each. A
/// relic ends with the climb.
Awards leftOnFloors(const Player& player)
{
    Awards left;
    for (const auto& [floor, own] : runOf(player)["stage_info"].entries()) {
        const TrialTowerRow* row = tableOf<TrialTowerRow>().find(own["tid"].toInt());
        if (row && own["state"] == 1 && own["isAward"] != 1)
            left.insert(left.end(), row->awards.begin(), row->awards.end());
        const Value& choice = own["choseBox"]["awards"][0];
        if (choice.has("sid"))
            left.push_back({choice["sid"], choice["snum"].toInt()});
        else if (choice.has("itemId") && own["choseBox"]["award_type"] != merchant)
            left.push_back({choice["itemId"], choice["itemNum"].toInt()});
    }
    return left;
}

void beginSeason(Call& call)
{
    Player& player = call.me();
    const int64_t number = player.now() / season;
    const Value last = runOf(player);
    if (last["season"] == number)
        return;
    sendUnclaimed(call, player, "unclaimed_hero_town", leftOnFloors(player));
    player.setSecret(
        "heroTown",
        Value::map({{"season", number},
                    {"difficulty", noDifficulty},
                    {"last_difficulty", last.has("difficulty") ? last["difficulty"] : Value(noDifficulty)},
                    {"stage_info", Value::map()},
                    {"trial_items", Value::map()}}));
}

/// Friends stand on the floors that they have reached.
Value friendsByFloor(Call& call)
{
    Value byFloor = Value::map();
    for (const Value& uid : call.me()["friends"].items()) {
        const Value friendly = call.glanceAt(uid.toText());
        if (friendly.isNone())
            continue;
        const std::string floor = std::to_string(1 + (uid.toInt() * 7 + call.now() / season) % floorCount);
        Value there = byFloor[floor].isNone() ? Value::list() : byFloor[floor];
        there.push(Value::map({{"name", friendly["name"]}, {"portrait", friendly["portrait"]}}));
        byFloor.set(floor, there);
    }
    return byFloor;
}

Value stateOf(Call& call)
{
    Value shop = heroTownShop(call);
    const Value& run = runOf(call.me());
    const int64_t end = (run["season"].toInt() + 1) * season;
    shop.set("end_time", end);
    Value state = Value::map({{"reset_time", end},
                              {"trial_shop", shop},
                              {"selectDifficulty", difficultiesFor(call.me())},
                              {"stage_friend_data", friendsByFloor(call)},
                              {"trial_coin", call.me().count("voucher_num")}});
    for (const char* field : {"difficulty", "last_difficulty", "stage_info", "trial_items"})
        state.set(field, run[field]);
    return state;
}

Value enter(Call& call)
{
    const int64_t stages = std::ssize(call.me()["training"]["stage_info"].entries());
    require(stages >= ConfigHelp::getSystemConfig("trial_tower_open_config").toInt());
    beginSeason(call);
    Value state = stateOf(call);
    state.set("trial_tower_gift",
              runOf(call.me())["offers"].isNone() ? Value::list() : runOf(call.me())["offers"]);
    return state;
}

Value chooseDifficulty(Call& call)
{
    Player& me = call.me();
    beginSeason(call);
    require(runOf(me)["difficulty"] == noDifficulty);
    const Value fitting = difficultiesFor(me);
    require(std::ranges::count(fitting.items(), call["did"]) > 0);
    set(me, "difficulty", call["did"]);
    for (const TrialTowerRow& row : tableOf<TrialTowerRow>())
        if (row.difficulty == call["did"].toInt()) {
            const int64_t floor = (row.id - 1) % floorCount + 1;
            setFloor(me, floor, "tid", row.number);
            setFloor(me, floor, "state", 0);
            setFloor(me, floor, "isAward", 0);
            setFloor(me, floor, "soldier", Value::list());
        }
    showGarrison(me, 1);
    return done({{"data", stateOf(call)}});
}

Value openChest(Call& call)
{
    Player& me = call.me();
    const int64_t floor = call.number("id", 1, floorCount);
    require(floorOf(me, floor)["state"] == 1 && floorOf(me, floor)["isAward"] != 1);
    const Awards& chest = rowOf(me, floor).awards;
    require(!chest.empty());
    setFloor(me, floor, "isAward", 1);
    return deliver(call, chest);
}

/// A hero who has fallen comes back after his rest, or at once for a price, but only once in a run.
void wake(Player& player, const std::string& hero)
{
    player.setIn({"secret", "heroTown", "trial_heroes_die", hero}, Value());
    player.setIn({"secret", "heroTown", "trial_heroes_reborn", hero}, 0);
}

void wakeRested(Player& player)
{
    const Value resting = runOf(player)["trial_heroes_die"];
    for (const auto& [hero, until] : resting.entries())
        if (until.toInt() > 0 && until.toInt() <= player.now())
            wake(player, hero);
}

Value showFloor(Call& call)
{
    Player& me = call.me();
    const int64_t floor = call.number("id", 1, floorCount);
    require(floor == nextFloor(me) && !floorOf(me, floor).isNone());
    wakeRested(me);
    return Value::map({{"army", garrisonOf(me, floor)},
                       {"trial_heroes", lentHeroes(me)},
                       {"trial_battle_items", writeCounts(lentItems(me))},
                       {"trial_heroes_die", runOf(me)["trial_heroes_die"]},
                       {"trial_heroes_reborn", runOf(me)["trial_heroes_reborn"]}});
}

Value reviveHero(Call& call)
{
    Player& me = call.me();
    const std::string hero = call["hid"].toText();
    const int64_t left = runOf(me)["trial_heroes_die"][hero].toInt() - call.now();
    require(left > 0 && runOf(me)["trial_heroes_reborn"][hero] == 1);
    if (call["rtype"] == 2) {
        me.pay(hourglassOfRevival, 1);
        did(me, "hourglass");
    } else {
        me.pay("credits", getDiamondsByNeedTime(static_cast<double>(left), "resurrection"));
    }
    wake(me, hero);
    return done({{"trial_heroes_die", runOf(me)["trial_heroes_die"]},
                 {"trial_heroes_reborn", runOf(me)["trial_heroes_reborn"]}});
}

/// Whoever was lent goes home.
void sendToRest(Player& player, const Counts& fallen, const Value& lent)
{
    wakeRested(player);
    for (const auto& [unit, count] : fallen) {
        if (!isHero(unit) || std::ranges::count(lent.items(), Value(unit)) > 0)
            continue;
        const std::string hero = std::to_string(unit);
        const Value& comesBack = runOf(player)["trial_heroes_reborn"][hero];
        const bool isOver = !comesBack.isNone() && comesBack == 0;
        player.setIn({"secret", "heroTown", "trial_heroes_die", hero}, isOver ? -1 : player.now() + rest);
        player.setIn({"secret", "heroTown", "trial_heroes_reborn", hero}, isOver ? 0 : 1);
    }
}

/// Vouchers on each floor, and on some a few things by luck.
Gain payFor(Call& call, const TrialTowerRow& row)
{
    Player& me = call.me();
    Awards found;
    for (int draw = 0; draw < row.random_award_num; ++draw) {
        const auto& chosen = drawByWeight(row.random_award, call.random(),
                                          [](const TrialTowerRow::Draw& one) { return one.weight; });
        found.push_back({Value(chosen.thing), chosen.count});
    }
    Gain gain = me.give(found);
    me.give("voucher_num", row.voucher_num);
    return gain;
}

} // namespace

Value beginFloor(Call& call)
{
    Player& me = call.me();
    beginSeason(call);
    const int64_t floor = nextFloor(me);
    require(call["uid"].toInt() == floor && !floorOf(me, floor).isNone());
    for (int64_t below = 1; below < floor; ++below)
        require(floorOf(me, below)["choseBox"].isNone());
    for (const Value& hero : call["trialHeros"].items())
        require(lentHeroes(me).has(hero.toText()));
    return Value::map({{"season", runOf(me)["season"]}, {"floor", floor}, {"lent", call["trialHeros"]}});
}

Counts climbersOf(const Player& player)
{
    Counts climbers = readCounts(player["soldiers"]);
    for (const Value& hero : player["heroes"].items()) {
        const int64_t restsUntil = runOf(player)["trial_heroes_die"][hero["hid"].toText()].toInt();
        if (hero["state"] != asleep && restsUntil >= 0 && restsUntil <= player.now())
            climbers[hero["hid"].toInt()] = 1;
    }
    const Value lent = lentHeroes(player);
    for (const auto& [hero, levels] : lent.entries())
        climbers[Value(hero).toInt()] = 1;
    return climbers;
}

int64_t usesFromRelics(const Player& player, int64_t item)
{
    int64_t uses = 0;
    for (const auto& [id, count] : runOf(player)["trial_items"].entries())
        if (const TrialItemModel relic(Value(id).toInt(), count.toInt()); relic.getItem() == item)
            uses += relic.getCarryNum();
    return uses;
}

Counts lentItems(const Player& player)
{
    const bool lends = std::ranges::count(floorsWithLoans, nextFloor(player)) > 0;
    return lends ? Counts{{healingPotion, 2}, {scrollOfThunder, 1}} : Counts();
}

Value settleFloor(Call& call, const Fight& fight, const Ending& ending)
{
    Player& me = call.me();
    const int64_t floor = fight.stake["floor"].toInt();
    if (runOf(me)["season"] != fight.stake["season"] || nextFloor(me) != floor)
        return done({{"awards", Value::map()}}); // the climb has begun anew meanwhile
    sendToRest(me, fight.fallen, fight.stake["lent"]);
    if (!ending.isWon)
        return done({{"awards", Value::map()}});

    const TrialTowerRow& row = rowOf(me, floor);
    setFloor(me, floor, "state", 1);
    did(me, "trial");
    showGarrison(me, floor + 1);
    const Gain gain = payFor(call, row);
    if (!row.sociaty_gift.empty())
        bringGift(call, me, GiftKind::rare);
    const Value choice =
        row.choice_awards_type.empty() ? merchantsChoice(call.random()) : choiceOf(me, row, call.random());
    setFloor(me, floor, "choseBox", choice);

    Value floors = Value::map({{std::to_string(floor), floorOf(me, floor)}});
    if (const Value& next = floorOf(me, floor + 1); !next.isNone())
        floors.set(std::to_string(floor + 1), next);
    Value answer = done({{"awards", gain.awards},
                         {"awardLimit", gain.awardLimit},
                         {"trial_coin", row.voucher_num},
                         {"stage_info", floors},
                         {"choice_box_awards", choice}});
    if (std::ranges::count(floorsWithPacks, floor) > 0)
        if (const int64_t pack = addPersonalOffer(me)) {
            answer.set("pay_shop_gift", pack);
            answer.set("player_gift_cart", me["player_gift_cart"]);
        }
    return answer;
}

void addHeroTown(Handlers& handlers)
{
    using namespace RpcCode;
    handlers.commands.insert({
        {ACT_ENTER_HERO_TOWN_CODE, enter},
        {ACT_HERO_TOWN_SELECT_DIFFIC_CODE, chooseDifficulty},
        {ACT_HERO_TOWN_GET_ARMY, showFloor},
        {ACT_HERO_TOWN_CHOSE_BOX, choose},
        {ACT_HERO_TOWN_ACHIEVE_AWARDS, openChest},
        {ACT_HERO_TOWN_GIFT_OR_BUYITEM_CODE, offers},
        {ACT_HERO_TOWN_BUYITEM_Buy_CODE, buyOffer},
        {ACT_HERO_TOWN_REBORN_CODE, reviveHero},
        {ACT_HERO_TOWN_SHOP_BUY_ITEM, buyInHeroTown},
        {ACT_HERO_TOWN_SHOP_REFRESH, refreshHeroTownShop},
    });
}

} // namespace qv::server
