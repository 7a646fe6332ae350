/*
 * Drives drafts and gestures with small invented stocks and a fixture player, and reads the
 * results back as cell strings or stored armies. Editing ties a draft to its gesture, and its
 * drop() runs a whole touch from carry() to commit(). Single rules are checked with chosen cells;
 * a long run of random gestures then checks that previews come true and that the board keeps its
 * rules. The last case leaves the editor and looks at who really takes the field.
 */
#include "base/random.h"
#include "client/formation/models/deployment.h"
#include "client/formation/models/editor_gesture.h"
#include "client/formation/models/formation_codec.h"
#include "tests/player_fixture.h"

#include <set>

using namespace qv;
using namespace qv::formation;

namespace
{

constexpr int64_t sword = 20001, bow = 20002, rider = 20003 /* 2 x 1 */, engine2x2 = 20004;
constexpr int64_t heroes[] = {40001, 40003, 40101, 40102};
constexpr int64_t tower = 10022;
constexpr BoardPlan plan{.army = {200, 0}, .guild = {0, 0}, .buildings = {720, 0}};

using Outcome = EditorGesture::Outcome;

FormationStock stockWith(int64_t ofEach)
{
    FormationStock stock;
    for (const int64_t id : {sword, bow, rider, engine2x2}) {
        stock.add({Piece::unit(id), ofEach});
        // Halved in whole numbers, so a stock of one holds no guild soldiers. Heroes and the tower
        // do not depend on `ofEach`.
        stock.add({Piece::guildSoldier(id, 2), ofEach / 2});
    }
    for (const int64_t id : heroes)
        stock.add({Piece::unit(id)});
    // The first hero exists twice, as his own and as the hero town's, which lets the tests meet
    // locked twins.
    stock.add({Piece::unit(heroes[0], 9, true)});
    stock.add({Piece::building(tower, 1)});
    return stock;
}

struct Editing {
    // Three guild columns are open: 1 to 3 in an attack, 0 to 2 in a defence.
    explicit Editing(int64_t ofEach = 10, Stance stance = Stance::Attack)
        : draft(stance, 3, stockWith(ofEach))
    {
    }

    static Point middleOf(const Piece& piece, Cell cell) { return plan.box(piece, cell).center(); }
    static Point middleOf(Cell cell) { return middleOf(Piece::unit(sword), cell); }
    Outcome drop(const Piece& piece, Cell cell)
    {
        // Gripped in the middle and moved to the middle of the cell's box, the piece has its
        // corner exactly on the cell. The cell may lie off the board, which is how lines are
        // started.
        gesture.carry(piece, {}, {piece.size().width / 2, piece.size().height / 2});
        gesture.moveTo(middleOf(piece, cell));
        return gesture.commit();
    }
    Army army() const { return FormationCodec::store(draft).army; }
    /// "0,7 1,7", in the order of their coming.
    std::string cells() const
    {
        std::string text;
        for (const PlacedUnit& unit : draft.board().units())
            text += concat(text.empty() ? "" : " ", unit.cell.column, ",", unit.cell.row);
        return text;
    }

    // Must stand before the gesture, which keeps a reference to it; the random test also unpacks
    // the two in this order.
    FormationDraft draft;
    EditorGesture gesture{draft, plan};
};

} // namespace

TEST_CASE_FIXTURE(PlayerFixture, "a stored formation is laid out as far as it is sound and he has the units")
{
    // In the last row each entry fails for its own reason: the rider at 9 would need a column 10,
    // the engine at 75 a row 8, 80 and -1 lie outside the 80 cells, and 29999 is no known unit. In
    // the fourth row the engine at 12 also covers 13, 22 and 23.
    const struct {
        const char* name;
        Army stored, placed;
    } cases[] = {
        {"three heroes of four",
         {{0, 40001}, {2, 40003}, {4, 40101}, {6, 40102}},
         {{0, 40001}, {2, 40003}, {4, 40101}}},
        {"a hero who is missing still counts",
         {{0, 40201}, {2, 40003}, {4, 40101}, {6, 40102}},
         {{2, 40003}, {4, 40101}}},
        {"a hero twice", {{5, 40001}, {30, 40001}}, {{5, 40001}}},
        {"under a large one", {{12, engine2x2}, {13, sword}, {22, sword}, {23, sword}}, {{12, engine2x2}}},
        {"more than he has", {{1, sword}, {2, sword}, {3, sword}}, {{1, sword}, {2, sword}}},
        {"off the board", {{9, rider}, {75, engine2x2}, {80, sword}, {-1, sword}, {40, 29999}}, {}},
    };
    for (const auto& [name, stored, placed] : cases) {
        CAPTURE(std::string(name));
        // Two of each, so the third sword of "more than he has" finds none left.
        Editing editing(2);
        FormationCodec::load(editing.draft, {{.army = stored}});
        CHECK(editing.army() == placed);
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "a defence is mirrored, but not its guild, and comes back as it was stored")
{
    Editing editing(10, Stance::Defence);
    const StoredFormation stored{
        {.army = {{3, rider}, {13, sword}}, .sociaty_army = {{1, {bow, 2}}, {6, {bow, 2}}}}, {{2, tower}}};
    FormationCodec::load(editing.draft, stored);
    // The rider at stored column 3 goes to 10 - 3 - 2 = 5 and the sword at 13 to 10 - 3 - 1 = 6.
    // Guild cells 1 and 6, with four columns to a row, stay 1,0 and 2,1, and the tower's 2 is its
    // row.
    CHECK(editing.cells() == "5,0 6,1 1,0 2,1 0,2");

    const StoredFormation back = FormationCodec::store(editing.draft);
    CHECK(back.army == stored.army);
    // The index is the cell, so the list ends with cell 6, the last one taken, and has seven
    // elements.
    CHECK(writeJson(FormationCodec::listOf(back.sociaty_army)) == "[0,[20002,2],0,0,0,0,[20002,2]]");
    CHECK(FormationCodec::defenceFrom(FormationCodec::textOf(back)).build == stored.build);
    CHECK(FormationCodec::defenceFrom("{\"army\": [").army.empty());
}

TEST_CASE_FIXTURE(PlayerFixture, "the stock of the defence holds those who stand in it")
{
    const FormationStock idle = FormationStock::idleOf(me()), all = FormationStock::withDefenceOf(me());
    CHECK(idle.find(Piece::unit(sword))->owned == 24);
    // Two swords stand in the defence and are added to the 24 idle ones.
    CHECK(all.find(Piece::unit(sword))->owned == 26);
    CHECK(all.find(Piece::guildSoldier(rider, 2))->owned == 2);
    CHECK(idle.find(Piece::unit(40001))->absence == Absence::AtHome);
    CHECK(all.find(Piece::unit(40001))->absence == Absence::None);
    // Editing the defence frees those who defend, but does not bring back the dead.
    CHECK(all.find(Piece::unit(40003))->absence == Absence::Dead);
    CHECK(!all.find(Piece::unit(40301))); // asleep
}

TEST_CASE_FIXTURE(PlayerFixture, "a soldier who is let go beyond the top or the front fills a line")
{
    // No `at` in this table is a cell where its piece fits. The guild's rider starts at 4 - 2 = 2
    // and would next need column 0, which is closed with three columns open, so his row has one
    // cell. The rows with empty cells must leave the board untouched.
    const struct {
        const char* name;
        Stance stance;
        Piece piece;
        int64_t owned;
        Cell at;
        const char* cells;
    } cases[] = {
        {"a column", Stance::Attack, Piece::unit(sword), 10, {2, 8}, "2,7 2,6 2,5 2,4 2,3 2,2 2,1 2,0"},
        {"of large ones", Stance::Attack, Piece::unit(engine2x2), 10, {8, 7}, "8,6 8,4 8,2 8,0"},
        {"a row, as far as he has them", Stance::Attack, Piece::unit(sword), 4, {10, 3}, "9,3 8,3 7,3 6,3"},
        {"a defence's front is left", Stance::Defence, Piece::unit(rider), 3, {-2, 0}, "0,0 2,0 4,0"},
        {"three guild columns", Stance::Attack, Piece::guildSoldier(rider, 2), 10, {4, 1}, "2,1"},
        {"a closed guild column", Stance::Attack, Piece::guildSoldier(sword, 2), 10, {0, 1}, ""},
        {"the last one", Stance::Attack, Piece::unit(sword), 1, {2, 8}, ""},
        {"a hero", Stance::Attack, Piece::unit(40001), 10, {2, 8}, ""},
        {"behind the army", Stance::Attack, Piece::unit(sword), 10, {-1, 3}, ""},
        {"too far", Stance::Attack, Piece::unit(sword), 10, {13, 3}, ""},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        Editing editing(each.owned, each.stance);
        editing.drop(each.piece, each.at);
        CHECK(editing.cells() == each.cells);
    }

    // With fillsColumns a drop inside the board does it too, and the column still starts at the
    // top and not at the cell of the drop.
    Editing lesson;
    lesson.gesture.fillsColumns = true;
    CHECK(lesson.drop(Piece::unit(sword), {2, 3}) == Outcome::Filled);
    CHECK(lesson.cells() == "2,7 2,6 2,5 2,4 2,3 2,2 2,1 2,0");

    // One of eight stands at 2,6, so seven are left for the seven other cells. He is not replaced,
    // which shows in his staying first in the order of coming.
    Editing last(8); // of whom one stands there already
    last.drop(Piece::unit(sword), {2, 6});
    last.drop(Piece::unit(sword), {2, 8});
    CHECK(last.cells() == "2,6 2,7 2,5 2,4 2,3 2,2 2,1 2,0");
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "an arrow lays out a line that follows the finger, and displaces only at its end")
{
    Editing editing;
    EditorGesture& gesture = editing.gesture;
    editing.drop(Piece::unit(bow), {1, 2});
    editing.drop(Piece::unit(sword), {3, 2});
    // The sword was handled last. The bow stands two columns away, so the cell between them keeps
    // the left side open.
    REQUIRE(gesture.arrows().size() == 4);

    gesture.press(Editing::middleOf({2, 2}));
    // The press was on the left arrow, but the finger is now above the soldier, so the line turns
    // upwards and ends at the finger's row.
    gesture.moveTo(Editing::middleOf({3, 5}));
    CHECK(gesture.preview().cells == std::vector<Cell>{{3, 3}, {3, 4}, {3, 5}});
    // Far beyond the left edge the line ends at column 0 and runs over the bow at 1,2, the one who
    // would be displaced.
    gesture.moveTo(Editing::middleOf({-3, 2}));
    CHECK(gesture.preview().displaced.size() == 1);
    // Up to here it was a preview, so the board still holds just the two.
    CHECK(editing.cells() == "1,2 3,2");

    CHECK(gesture.commit() == Outcome::Filled);
    CHECK(editing.cells() == "3,2 2,2 1,2 0,2");
    // The displaced bow counts as left again without being handed back, since the number is
    // reckoned from the board.
    CHECK(editing.draft.left(Piece::unit(bow)) == 10);
    // The line ended at 0,2, with the board's edge on the left and its own soldier on the right.
    CHECK(gesture.arrows().size() == 2); // up and down from the last one
}

TEST_CASE_FIXTURE(PlayerFixture, "a tap on an arrow adds one more, small or large")
{
    for (const int64_t id : {sword, rider, engine2x2})
        for (size_t arrow = 0; arrow < 4; ++arrow) {
            CAPTURE(id);
            CAPTURE(arrow);
            Editing editing;
            // From 4,3 even a 2 x 2 unit has room for another of its size on each side, so four
            // arrows are due for all three sizes.
            editing.drop(Piece::unit(id), {4, 3});
            const std::vector<EditorGesture::Arrow> arrows = editing.gesture.arrows();
            REQUIRE(arrows.size() == 4);
            // The finger does not move after the press, so one step of the line is all that may be
            // laid.
            editing.gesture.press(arrows[arrow].box.center());
            CHECK(editing.gesture.commit() == Outcome::Filled);
            CHECK(editing.draft.board().units().size() == 2);
        }
}

TEST_CASE_FIXTURE(PlayerFixture, "a lifted unit stays under the finger where it was gripped")
{
    Editing editing;
    EditorGesture& gesture = editing.gesture;
    editing.drop(Piece::unit(40001), {4, 4});
    // Two points inside the lower left corner: a grip far from the middle shows whether the unit
    // keeps its distance to the finger.
    const Point corner = plan.army + Cell{4, 4}.corner() + Point{2, 2};

    // The body runs anew for each subcase, so each begins with this press on a fresh board.
    gesture.press(corner);
    SUBCASE("a finger that leaves before the time lifts nothing")
    {
        // 80 points are far beyond tapReach, so the hold() that follows comes too late.
        gesture.moveTo(corner + Point{80, 0});
        gesture.hold();
        CHECK(gesture.commit() == Outcome::Nothing);
        gesture.press(corner);
        CHECK(gesture.state() == EditorGesture::State::Lifting); // it is selected now
    }
    SUBCASE("a mouse lifts by pulling")
    {
        gesture.liftsByPulling = true;
        // 4 points are still within the reach of 5, so this is not yet a pull.
        gesture.moveTo(corner + Point{4, 0});
        CHECK(gesture.state() == EditorGesture::State::Pressing);
        // Two columns to the left of column 4 gives column 2.
        gesture.moveTo(corner + Point{-2 * gridCW, 0});
        CHECK(gesture.commit() == Outcome::Moved);
        CHECK(editing.cells() == "2,4");
    }
    SUBCASE("held")
    {
        gesture.hold();
        gesture.moveTo(corner + Point{1, 1});
        CHECK(gesture.preview().cells == std::vector<Cell>{{4, 4}});
        gesture.moveTo(corner + Point{0, 3 * gridCH}); // a row too high
        // Three rows up from 4 would be row 7, but the hero is two rows high and the board has
        // eight, so he lands on 6.
        CHECK(gesture.preview().cells == std::vector<Cell>{{4, 6}});
        gesture.moveTo(corner + Point{-400, 0});
        // 44 is row 4, column 4: a lifted unit stays on the board, and in what a save would store,
        // until commit().
        CHECK(editing.army() == Army{{44, 40001}});
        CHECK(gesture.commit() == Outcome::Removed);
        CHECK(editing.draft.canPlace(Piece::unit(40001)));
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "a lower count takes only the last placed soldiers off the board")
{
    Editing editing;
    editing.drop(Piece::guildSoldier(bow, 2), {3, 0});
    editing.drop(Piece::unit(40001), {0, 0});
    // Let go beyond the front, he starts a row that uses up all ten swords, from 9,5 to 0,5.
    editing.drop(Piece::unit(sword), {10, 5});
    editing.draft.restock(stockWith(2));
    // Of the ten swords the first two stay. The guild's bow stays as well, since half of two still
    // covers him, and so does the hero.
    CHECK(editing.cells() == "3,0 0,0 9,5 8,5");
}

TEST_CASE_FIXTURE(PlayerFixture, "battle items take the slots of their kind")
{
    // Five are owned and three go into a slot, which is why 2 are left of a potion that lies in
    // one.
    const auto potion = [](int64_t id, bool isLent = false) { return BattleItem{id, isLent, true, 5, 3}; };
    FormationStock stock{
        .items = {potion(1, true), potion(1), potion(2), potion(3), {4, false, false, 1, 1}}};
    FormationDraft draft(Stance::Attack, 0, stock);
    ItemSlots& slots = draft.items();
    const auto saved = [&draft] { return FormationCodec::store(draft).buff; };

    FormationCodec::load(draft, {{.buff = {1, 4, 99, 2, 3}, .mutexBuff = {1}}});
    // There are two slots for potions and one for the other kind, so 4 lands in the third although
    // it was stored second. 99 is not in the stock, and 3 finds no free slot.
    CHECK(saved() == std::vector<int64_t>{1, 2, 4});
    CHECK(FormationCodec::store(draft).mutexBuff == std::vector<int64_t>{1});
    CHECK(slots.left(potion(2)) == 2);
    // The hero town's potion 1 lies in a slot, since mutexBuff asked for it, and that locks the
    // player's own.
    CHECK(slots.isLocked(potion(1)));

    // The third slot is not for potions, so potion 3 goes to the first one instead. That sends the
    // lent potion 1 away and unlocks the player's own for the next step.
    slots.choose(2);
    slots.put(potion(3));
    CHECK(saved() == std::vector<int64_t>{3, 2, 4});
    slots.choose(1);
    slots.put(potion(1));
    CHECK(saved() == std::vector<int64_t>{3, 1, 4});
    CHECK(slots.left(potion(2)) == 5);
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "thousands of gestures, cut short and with changing stocks, keep the board sound")
{
    // A fixed seed makes each run repeat the same gestures, so a turn that failed can be found
    // again by its number.
    Random random(7);
    const auto anywhere = [&random] {
        // The range reaches past the board on its sides, so that drops beside it and lines from
        // beyond the edge occur too.
        return Point{static_cast<float>(random.whole(-60, 840)), static_cast<float>(random.whole(-60, 480))};
    };
    std::set<Outcome> seen;
    for (const Stance stance : {Stance::Attack, Stance::Defence}) {
        Editing editing(12, stance);
        auto& [draft, gesture] = editing;
        for (int turn = 0; turn < 1500; ++turn) {
            if (const std::vector<EditorGesture::Arrow> arrows = gesture.arrows();
                !arrows.empty() && turn % 2)
                gesture.press(random.pick(arrows).box.center());
            else if (random.whole(0, 2) > 0)
                gesture.carry(random.pick(draft.stock().entries).piece, anywhere(), {20, 20});
            else
                gesture.press(anywhere());
            gesture.hold();
            gesture.moveTo(anywhere());

            // The mishap falls between the last move and the commit, when a piece may be in hand:
            // the gesture is dropped, or the stock or the whole board changes beneath it.
            const int64_t mishap = random.whole(0, 19);
            if (mishap == 0)
                gesture.abort();
            else if (mishap == 1)
                draft.restock(stockWith(random.whole(0, 24)));
            else if (mishap == 2) // the countdown saves, and the next phase reads it
                FormationCodec::load(draft, FormationCodec::store(draft));

            // Taken after the mishap and right before commit(), because only then does the preview
            // have to come true.
            const EditorGesture::Preview promise = gesture.preview();
            seen.insert(gesture.commit());
            bool isSound = true;
            // A unit must have its lower left corner on each promised cell, not merely cover it.
            // An empty promise asks for nothing here.
            for (const Cell cell : promise.cells) {
                const PlacedUnit* landed = draft.board().unitAt(promise.piece.grid(), cell);
                isSound = isSound && landed && landed->cell == cell && landed->piece.isSame(promise.piece);
            }
            // The stored maps are keyed by cell, so two units on one cell would merge into one
            // entry and the sum of the sizes would fall short of the number of units.
            const StoredFormation stored = FormationCodec::store(draft);
            isSound = isSound && checkSeatPersonInLow(stored.army) &&
                      draft.board().count(Piece::Kind::Hero) <= 3 &&
                      stored.army.size() + stored.sociaty_army.size() + stored.build.size() ==
                          draft.board().units().size();
            // A unit finds only itself under its own cells; a second key would mean a shared cell.
            for (const PlacedUnit& unit : draft.board().units())
                isSound = isSound && draft.board().under(unit.piece, unit.cell).size() == 1 &&
                          draft.left(unit.piece) >= 0 && !draft.isLocked(unit.piece);
            REQUIRE_MESSAGE(isSound, "turn ", turn);
        }
    }
    // Outcome has six values, so the random turns have to bring about each of them at least once.
    CHECK(seen.size() == 6);
}

TEST_CASE_FIXTURE(PlayerFixture, "only those take the field whom he has, and who are free")
{
    // Replaces what the player has, so that nearly all of the army below drops out: he has one
    // sword and no bow, 40201 is not among his heroes, and the entries for 40001, 40003 and 40102
    // keep these three away. What remains is 40101 and the sword at the lower cell.
    load(R"({"soldiers": {"20001": 1}, "activityFourWar": {"1": [40102]}, "heroes": [
        {"hid": 40001, "level": 1, "state": 1}, {"hid": 40003, "level": 1, "state": 0, "end_time": 1700000300},
        {"hid": 40101, "level": 1, "state": 0}, {"hid": 40102, "level": 1, "state": 0}]})");
    const Army stored{{0, 40001}, {2, 40003},  {4, 40101},  {6, 40102},
                      {8, 40201}, {30, sword}, {31, sword}, {32, bow}};
    CHECK(fightingArmy(me(), stored) == Army{{4, 40101}, {30, sword}});

    const std::shared_ptr<GameUser> city = std::make_shared<GameUser>();
    city->setUid("1007");
    recordHelp(me(), *city, {{0, 40101}});
    goBackInv(me(), stored);
    CHECK(fightingArmy(me(), stored) == Army{{30, sword}}); // he stays where he helps
    // Once the help is deleted, goBackInv() brings the hero home, which it did not do while he was
    // recorded in the other city.
    me().deleteHelperOthers("1007");
    goBackInv(me(), stored);
    CHECK(me().getHeroInfo(40101)->getHeroPos() == me().getUid());

    // 68 is column 8 in row 6, the last place where a 2 x 2 engine fits on ten by eight cells; the
    // rider on 0 and 1 just touches the sword on 2.
    CHECK(checkSeatPersonInLow({{68, engine2x2}, {0, rider}, {2, sword}}));
    // Row 7 leaves no second row for the engine, and column 9 in the next check no second column
    // for the rider. In the last one the engine at 1 covers 11, which the rider at 10 needs too.
    CHECK(!checkSeatPersonInLow({{71, engine2x2}}));
    CHECK(!checkSeatPersonInLow({{19, rider}}));
    CHECK(!checkSeatPersonInLow({{1, engine2x2}, {10, rider}}));
}
