/*
 * Tests the pack against a played server: how items are grouped, how new ones are marked, and how
 * fragments and usable items are spent. Each case sets what the player owns through own(), mostly
 * opens the pack and taps through it by script, then checks texts, the requests sent and the
 * server's record of the user.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/player/game_user.h"
#include "client/shop/pack/pack_groups.h"
#include "client/shop/shop.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{
struct PackGame : GameFixture {
    // Changes the record on the server side first and then has the client fetch it. The short wait
    // lets the answer arrive before a test reads the player's data.
    void own(std::string_view fields)
    {
        play({concat("server {\"set\": {", fields, "}}")});
        RpcCode::getUsersInfo(false);
        play({"wait 0.3"});
    }
    // Writes the groups as one line, "Title: id id Title: id", so that a single comparison covers
    // titles, order and contents.
    std::string listed(size_t page, bool byKind)
    {
        std::string list;
        for (const PackGroup& group : packGroups(packPages[page], byKind)) {
            list += concat(list.empty() ? "" : " ", group.title, ":");
            for (const ItemModel& item : group.items)
                list += concat(" ", item.getId());
        }
        return list;
    }
};
} // namespace

TEST_CASE_FIXTURE(PackGame, "the pack is grouped from common to rare, or by kind")
{
    own(R"("items": {"59200": 1, "51301": 1, "51001": 1, "59233": 1, "50081": 1, "50068": 1})");
    CHECK(listed(0, false) == "Common: 59200 Rare: 51001 Epic: 59233 Legendary: 51301");
    // The same four items as above in another order: the two heroes now share a group, although
    // their qualities differ.
    CHECK(listed(0, true) == "Heroes: 51001 51301 Soldiers: 59200 Skills: 59233");
    // None of the items belongs to the second page, and since empty groups are dropped, not even a
    // title remains.
    CHECK(listed(1, false) == "");
    CHECK(listed(4, false) == "Common: 50068"); // coins lie in no pack
}

TEST_CASE_FIXTURE(PackGame,
                  "a new item is marked until it is tapped, and using the last one empties its page")
{
    // Two items are owned but only 50077 is signed as new, so the badge and the total must both be
    // 1.
    own(R"("items": {"50077": 1, "51001": 1}, "items_sign": {"50077": 1})");
    openPack();
    play({"wait 0.8"});
    CHECK(textOf("btn_5/tip_num/ttf") == "1");
    CHECK(ownPlayer().getMainPackSignApply() == 1);
    // Opening the item is what clears the mark, with exactly one request. Using the only 50077
    // then leaves the page empty.
    play({"tap btn_5", "wait 0.5", "find new_sign", "tap PackView/img_quality", "wait 0.5", "tap btn_use",
          "gone ItemPopupView 2", "wait 0.5", "expect sent ACT_PACK_OPEN_CODE 1", "gone btn_5/tip_num/ttf 0",
          "find ttf_empty", "expect mirror"});
    CHECK(count("ttf_empty") == 1);
    CHECK(ownPlayer().getMainPackSignApply() == 0);
}

TEST_CASE_FIXTURE(PackGame, "fragments become items, for coins that he may have to buy first")
{
    // 120 fragments at 50 each allow 2 items, which cost 24,000 coins. He has 20,000, so the
    // missing 4,000 must be bought with credits.
    own(R"("items": {"58001": 120}, "coin": 20000, "credits": 500)");
    openPack();
    play({"wait 0.8", "tap btn_4", "wait 0.5", "tap PackView/img_quality", "wait 0.6"});
    const auto counts = [&](const char* button) {
        play({concat("tap ", button), "wait 0.3"});
        return textOf("ItemFragmentPopupView/ttf_count") + " " + textOf("ItemFragmentPopupView/ttf_price");
    };
    // The count starts at the most possible, so adding one changes nothing and it stays 2/2.
    CHECK(counts("btn_add") == "2/2 24,000");
    CHECK(counts("btn_min") == "1/2 12,000");
    CHECK(counts("btn_max") == "2/2 24,000");
    // Two items take 100 of the 120 fragments and leave 20, and the coins end at 0: those bought
    // covered just what was missing.
    play({"tap btn_buy", "until TrainingTroopsTip 2", "wait 0.5", "tap btn_sure",
          "gone ItemFragmentPopupView 3", "wait 1", "expect user items.58001 20", "expect user items.51001 2",
          "expect user coin 0", "expect sent ACT_FRAGMENT_SYNTHESIS_CODE 1"});
}

TEST_CASE_FIXTURE(PackGame, "fragments are used once, also when the answer is lost")
{
    own(R"("items": {"58001": 120}, "coin": 90000)");
    openPack();
    // The count is lowered from 2 to 1 before the answer is dropped. The long wait leaves time to
    // recover; 70 of 120 fragments and a single 51001 show that the request took effect once.
    play({"wait 1.1", "tap btn_4", "wait 0.5", "tap PackView/img_quality", "wait 0.6", "tap btn_reduce",
          R"(server {"lose": "ACT_FRAGMENT_SYNTHESIS_CODE"})", "tap btn_buy", "wait 40",
          "gone ItemFragmentPopupView 0", "expect text 70/50", "expect user items.51001 1", "expect mirror"});
}

TEST_CASE_FIXTURE(PackGame, "too few fragments make nothing")
{
    // One fragment short of the 50 needed, so the division gives 0 and no request may be sent.
    own(R"("items": {"58001": 49})");
    openPack();
    play({"wait 0.8", "tap btn_4", "wait 0.5", "tap PackView/img_quality", "wait 0.6"});
    CHECK(textOf("ItemFragmentPopupView/ttf_count") == "0/0");
    play({"tap btn_buy", "wait 0.3", "expect text Not enough items",
          "expect sent ACT_FRAGMENT_SYNTHESIS_CODE 0"});
}

TEST_CASE_FIXTURE(PackGame, "everything that can be used is used by two taps")
{
    // Each item starts with two, so that after one use it is still listed, and the x1 can be
    // checked without reopening the pack.
    for (const int item :
         {50000, 50001, 50002, 50068, 50073, 50075, 50076, 50077, 50078, 50079, 50080, 50110}) {
        CAPTURE(item);
        own(concat(R"("coin": 1000, "wood": 1000, "items": {")", item, R"(": 2})"));
        openPack();
        play({"wait 1.1", "tap btn_5", "wait 0.5", "tap PackView/img_quality", "wait 0.6", "tap btn_use",
              "gone ItemPopupView 2", "wait 0.5", concat("expect user items.", item, " 1")});
        // Only some of these items bring up a reward, which has to be closed before the pack can
        // be reached again.
        if (count("RewardView") > 0)
            play({"wait 2", "key back", "gone RewardView 3"});
        play({"wait 1", "find ttf_item_num", "expect text x1", "key back", "gone PackView 2",
              "expect mirror"});
    }
}
