/*
 * Saves formations in several commands and reads them back merged, then sends plans that each
 * break a rule and must be refused.
 */
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

TEST_CASE_FIXTURE(ServerFixture, "an attack formation is saved field by field, if it could be one")
{
    constexpr int save = RpcCode::ACT_SAVE_ATK_ARMY;
    set("heroes", *parseJson(R"([{"hid": 40001, "level": 1}])"));
    // 79 and 31 are the last cells of the two grids. He does not own 40301, which passes because
    // mutexHero names it.
    ask(save,
        R"({"id": 2, "army": {"0": 20001, "79": 40001, "4": 40301}, "mutexHero": [40301], "buff": [56002],
                  "sociaty_army": {"31": [20003, 2]}})");
    ask(save, R"({"id": 2, "name": "八个字的阵型名称"})");
    ask(save, R"({"id": 3, "name": ""})");
    CHECK(number("cust_army_list.cur") == 2);
    CHECK(number("cust_army_list.list.2.army.79") == 40001);
    CHECK(me("cust_army_list.list.2.name") == Value("八个字的阵型名称"));

    // Several are one step past a limit: formation 5 of 4, nine letters, cell 80, a fifth item,
    // guild cell 32.
    for (const char* wrong : {
             R"({"id": 5, "army": {}})",
             R"({"id": 2, "name": "Nine long"})",
             R"({"id": 2, "army": {"80": 20001}})",
             R"({"id": 2, "army": {"0": 29999}})",
             R"({"id": 2, "army": {"0": 40301}})",             // not his
             R"({"id": 2, "army": {"0": 40001, "2": 40001}})", // twice
             R"({"id": 2, "buff": [50017]})",
             R"({"id": 2, "buff": [56002, 56003, 56004, 56006, 56104]})",
             R"({"id": 2, "sociaty_army": {"32": [20003, 2]}})",
         }) {
        CAPTURE(std::string(wrong));
        CHECK(refusalOf(save, wrong) == std::string(Refused::outOfDate));
    }
}
