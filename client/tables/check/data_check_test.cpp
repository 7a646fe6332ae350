/*
 * Tests the data checks from both sides: shipped data has to pass, and a single deliberate break
 * has to give a single fault at the right place. A made-up row type with varied columns pins the
 * exact wording of faults. For the shipped tables, a watching reader records the path and rule of
 * the cells in a row, one of them is replaced by something its rule forbids, and the row is
 * checked again. The remaining cases cover translations and a table that cannot be parsed.
 */
#include "client/tables/check/data_check.h"

#include "base/places.h"
#include "base/random.h"
#include "base/text.h"
#include "client/tables/check/text_check.h"
#include "engine/store/files.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

/// Written as a list.
struct SampleEffect {
    std::string animation;
    double scale = 1;

    static void describe(Columns<SampleEffect>& c)
    {
        c.text("animation", &SampleEffect::animation);
        // The sample row leaves the scale out in ["smoke"], which orEmpty() allows.
        c.number("scale", &SampleEffect::scale, 0.1, 4).orEmpty();
        // Cells are found by position in the order described above, so a bad scale in the first
        // effect is reported as entry 1.2.
        c.inOrder();
    }
};

// A record within a row: its columns are named with a dot, as in "growth.price". The price may be
// one number for all levels or a list.
struct SampleGrowth {
    PerLevel<int> price;
    std::vector<Awards> need;

    static void describe(Columns<SampleGrowth>& c)
    {
        c.number("price", &SampleGrowth::price, 1, 900);
        // The limit of 2 to 9 entries holds for the outer list. The inner lists may be empty,
        // which the cases below use with [[],[]].
        c.awards("need", &SampleGrowth::need, 0, 50).entries(2, 9);
    }
};

/// A column of each kind.
struct SampleRow : TableRow {
    [[maybe_unused]] static constexpr const char* table = "sample";

    std::string name;
    std::string nation;
    std::string icon;
    std::array<int, 2> tile{};
    std::vector<int64_t> prices;
    int order = 0;
    std::string cry;
    std::vector<SampleEffect> effects;
    SampleGrowth growth;

    static void describe(Columns<SampleRow>& c)
    {
        c.languageKey("name", &SampleRow::name);
        c.word("nation", &SampleRow::nation, {"human", "elf"});
        c.picture("icon", &SampleRow::icon, {"icon_{}.png"});
        c.number("tile", &SampleRow::tile, 0, 9);
        // Each entry has to be a row of heroChange, and the list needs 2 to 4 of them. The
        // sample's 1 and "7" are such rows, 99 is not.
        c.link("prices", &SampleRow::prices, "heroChange").entries(2, 4);
        // The sample writes this number as "12", in quotes, which orText() allows.
        c.number("order", &SampleRow::order, 1, 99).orText();
        // The sound "charge" is listed as "soldier/charge" only, so it passes by the second
        // pattern.
        c.sound("cry", &SampleRow::cry, {"hero/{}", "soldier/{}"}).orEmpty();
        c.records("effects", &SampleRow::effects);
        c.record("growth", &SampleRow::growth);
        // A column named here may stand in the row without being read. One that is neither
        // described nor named here is a fault, as the "typo" case shows.
        c.unread({"corpse"});
    }
};

// Building the table is what drives the reader through the cells. The rows are dropped, since the
// tests look at the reader's faults alone.
const TableType sampleType{
    "sample", [](const Value& table, CellReader& cells) { const Table<SampleRow> read(table, cells); }};

// This row has to be free of faults: the cases change one cell at a time and expect exactly one
// fault.
constexpr const char* sampleRow = R"({"name":"1104","nation":"elf","icon":"axe","tile":[1,2],"prices":[1,"7"],
    "order":"12","cry":"charge","corpse":1,"effects":[["fire",0.5],["smoke"]],"growth":{"price":[5,6,7],"need":[[["coin",0]],[["wood",4],["71000",1]]]}})";

/// The shipped data.
struct Shipped {
    // Has to be declared before the check, whose constructor already lists files through it.
    Files files{{dataFolder(), {}, {}}};
    // No manifest is given, so missing pictures and sounds are not reported here.
    DataCheck check{{[this](std::string_view name) { return files.read(name); },
                     [this](std::string_view folder) { return files.list(folder); }}};

    Value table(std::string_view name) { return *parseJson(*files.read(concat("configs/", name))); }
};

// A copy of what the watcher saw. Both lists are as long as the path, and the names are owned
// strings because a CellStep merely views its name.
struct Cell {
    std::vector<std::string> names; // of the steps that have one
    std::vector<size_t> entries;    // 0 for those
    Rule rule;
};

// Reads the table for the sake of the watcher, which hears of cells and lists along the way.
// Without a seek function no links are followed, and the reader's own faults are ignored.
std::vector<Cell> cellsOf(const TableType& type, const Value& table)
{
    std::vector<Cell> cells;
    CellReader reader(type.name, {}, [&](const std::vector<CellStep>& path, const Rule& rule) {
        Cell cell{{}, {}, rule};
        for (const CellStep& step : path) {
            cell.names.emplace_back(step.name);
            cell.entries.push_back(step.entry);
        }
        cells.push_back(cell);
    });
    type.read(table, reader);
    return cells;
}

// Returns a copy of the value in which the one cell at the path is changed. Each call goes a step
// deeper and rebuilds its map or list around the result. For the path "10001", "tile", entry 2, it
// copies the table, then the row, then the list, and applies the change to items[1].
Value replaced(const Value& whole, const Cell& cell, const std::function<Value(const Value&)>& change,
               size_t step = 0)
{
    if (step == cell.names.size())
        return change(whole);
    // An entry of 0 marks a step by name, as real entries count from 1.
    if (cell.entries[step] == 0) {
        Value map = whole;
        map.set(cell.names[step], replaced(whole[cell.names[step]], cell, change, step + 1));
        return map;
    }
    Value::Items items = whole.items();
    Value& item = items[cell.entries[step] - 1];
    item = replaced(item, cell, change, step + 1);
    return Value::list(items);
}

/// Something that the rule forbids: of a wrong kind, out of range, a dead link or too short a list.
Value forbidden(const Rule& rule, const Value& old, Random& random)
{
    if (random.whole(0, 3) == 0)
        return Value::map({{"wrong", "kind"}});
    switch (rule.kind) {
    // A range of 5..60 gives 61 or 4. A range of 1..60 always gives 61, because the 0 below it
    // might pass as an empty cell.
    case Rule::Kind::Number:
    case Rule::Kind::Award:
        // 0 may count as empty.
        return random.whole(0, 1) || rule.lowest == 1 ? rule.highest + 1 : rule.lowest - 1;
    // The test counts on this number being neither a row of a linked table nor a thing.
    case Rule::Kind::Link:
    case Rule::Kind::Thing:
        return 59998;
    case Rule::Kind::LanguageKey:
    case Rule::Kind::Word:
        return "no such";
    // This has to fail by the form of the name alone, since the shipped check has no manifest to
    // look pictures and sounds up in.
    case Rule::Kind::Picture:
    case Rule::Kind::Sound:
        return "../escape";
    case Rule::Kind::Any: // a list
        // Leaves one entry too few: where at least 3 are needed, the first 2 are kept. Where 1 or
        // none will do, a text takes the place of the list. The old list comes from a sound row,
        // so it is long enough to cut.
        return rule.fewest > 1
                   ? Value::list(Value::Items(old.items().begin(), old.items().begin() + rule.fewest - 1))
                   : Value("no list");
    default:
        return Value::list({1});
    }
}

} // namespace

TEST_CASE("a cell that its column forbids is reported at its place")
{
    Shipped shipped;
    // A fixed seed makes the same choices on each run, so a failure can be repeated.
    Random random(7);
    std::vector<std::pair<TableType, Value>> tables;
    for (const TableType& type : tableTypes())
        tables.emplace_back(type, shipped.table(type.name));

    int broken = 0;
    // Goes through the tables in turn until 500 cells were broken. The limit of 5000 tries ends
    // the loop even if too many rows have no cells to break.
    for (size_t i = 0; broken < 500 && i < 5000; ++i) {
        const auto& [type, table] = tables[i % tables.size()];
        // One row is enough, and quick.
        const Value::Entry& row = random.pick(table.entries());
        const Value sound = Value::map({{row.key, row.value}});
        // The untouched row has to pass first, so that the fault found later can come from the
        // changed cell alone. Its links are still looked up in the full shipped tables.
        CHECK(shipped.check.faultsOf(type, sound) == std::vector<std::string>{});
        const std::vector<Cell> cells = cellsOf(type, sound);
        if (cells.empty())
            continue; // anything may stand there
        const Cell& cell = random.pick(cells);
        const Value wrong =
            replaced(sound, cell, [&](const Value& old) { return forbidden(cell.rule, old, random); });
        const std::vector<std::string> faults = shipped.check.faultsOf(type, wrong);

        // Rebuilds the column as faults name it. Step 0 is the row, so counting starts at 1, and
        // numbered entries are left out: "growth", "price", entry 2 gives "growth.price".
        std::string column;
        for (size_t step = 1; step < cell.names.size(); ++step)
            if (cell.entries[step] == 0)
                column += (column.empty() ? "" : ".") + cell.names[step];
        CAPTURE(writeJson(wrong));
        // Exactly one fault also shows that the broken cell sets off no others. REQUIRE ends the
        // test here otherwise, as faults[0] is read next.
        REQUIRE(faults.size() == 1);
        // The text is left empty because the wording depends on the rule, and an entry number may
        // follow the column.
        CHECK(faults[0].starts_with(faultAt(type.name, row.key, column, "")));
        ++broken;
    }
    // Fails if the tries ran out, so skipped rows can't make the test pass unnoticed.
    CHECK(broken == 500);
}

TEST_CASE("a marker or directive that a translation loses is reported at its key")
{
    const Files files({dataFolder(), {}, {}});
    std::vector<std::string> places;
    // Serves the shipped files but damages those under texts/ar/ on the way, noting where. The
    // list of places is therefore complete only once textFaults() has returned.
    const auto read = [&](std::string_view name) -> Result<std::string> {
        if (!name.starts_with("texts/ar/"))
            return files.read(name);
        const Value sound = *parseJson(*files.read(name));
        Value texts = sound;
        // Takes one kind of mark out of a text, wherever it occurs there, and then stops. A text
        // with both "#value#" and "%s" loses just the first, so it should give one fault.
        for (const Value::Entry& entry : sound.entries())
            for (const char* mark : {"#value#", "#value2#", "%s"})
                if (const std::string text = entry.value.toText(); text.find(mark) != std::string::npos) {
                    texts.set(entry.key, replaceAll(text, mark, ""));
                    // Faults name the file without the leading "texts/", which is six characters
                    // long.
                    places.push_back(concat(name.substr(6), ", \"", entry.key, "\": "));
                    break;
                }
        return writeJson(texts);
    };
    const std::vector<std::string> faults =
        textFaults({read, [&](std::string_view folder) { return files.list(folder); }});
    // Guards against a run in which hardly any text held a mark and nothing was put to the test.
    CHECK(places.size() > 100);
    REQUIRE(faults.size() == places.size());
    for (const std::string& place : places) {
        CAPTURE(place);
        CHECK(std::any_of(faults.begin(), faults.end(),
                          [&](const std::string& fault) { return fault.starts_with(place); }));
    }
}

// Each case puts one cell into the sample row and expects one fault, word for word. A column the
// row lacks, such as "typo", is added.
TEST_CASE("faults read as a person would say them")
{
    const struct {
        const char* column;
        const char* cell;
        const char* fault;
    } cases[] = {
        {"order", "0", R"(sample, row 1, "order": 0 is outside 1..99)"},
        {"order", "1.5", R"(sample, row 1, "order": 1.5 is no whole number)"},
        {"order", "null", R"(sample, row 1, "order": is missing)"},
        {"name", R"("no such")", R"(sample, row 1, "name": no text is called no such)"},
        {"name", R"("")", R"(sample, row 1, "name": no text is called )"},
        {"nation", R"("orc")", R"(sample, row 1, "nation": "orc" is none of human, elf)"},
        {"icon", R"("a/../b")", R"(sample, row 1, "icon": "a/../b" is no name of a file)"},
        {"icon", R"("sword")", R"(sample, row 1, "icon": there is no picture icon_sword.png)"},
        {"cry", R"("retreat")", R"(sample, row 1, "cry": no sound retreat has been built)"},
        {"tile", "[1]", R"(sample, row 1, "tile": has 1 entries, fewer than 2)"},
        {"prices", "[1,99]", R"(sample, row 1, "prices": entry 2: 99 is no row of heroChange)"},
        {"effects", R"([["fire",9]])", R"(sample, row 1, "effects": entry 1.2: 9 is outside 0.1..4)"},
        {"typo", "1", R"(sample, row 1, "typo": no such column is described)"},
        {"growth", R"({"price":[5,0],"need":[[],[]]})",
         R"(sample, row 1, "growth.price": entry 2: 0 is outside 1..900)"},
        {"growth", R"({"price":5,"need":[[],[["gem",1]]]})",
         R"(sample, row 1, "growth.need": entry 2.1: gem is neither an item nor a resource)"},
    };
    const Files files({dataFolder(), {}, {}});
    // The small manifest lists one picture and one sound. As neither set is empty, both kinds of
    // lookup are switched on.
    DataCheck check(
        {[&](std::string_view name) { return files.read(name); },
         [&](std::string_view folder) { return files.list(folder); }},
        *parseJson(R"({"sheets":{"common":{"pictures":{"icon_axe.png":{}}}},"sounds":["soldier/charge"]})"));
    for (const auto& c : cases) {
        CAPTURE(c.fault);
        // Parsed afresh for each case, so no change carries over to the next.
        Value row = *parseJson(sampleRow);
        row.set(c.column, *parseJson(c.cell));
        const std::vector<std::string> faults = check.faultsOf(sampleType, Value::map({{"1", row}}));
        CHECK(faults == std::vector<std::string>{c.fault});
    }
}

TEST_CASE("a table that cannot be read is named before links into it are followed")
{
    const Files files({dataFolder(), {}, {}});
    // A lone brace is no valid JSON, so the item table fails to parse while the other files stay
    // as shipped.
    DataCheck check({[&](std::string_view name) {
                         return name == "configs/item" ? Result<std::string>("{") : files.read(name);
                     },
                     [&](std::string_view folder) { return files.list(folder); }});
    const std::vector<std::string> faults = check.faults();
    // Links into the item table would give more faults if they were followed. A single one shows
    // that the check stopped after looking at the files.
    REQUIRE(faults.size() == 1);
    CHECK(faults[0].starts_with("item: "));
}

// An empty fault means that the translation is accepted. Markers may change their order,
// directives may not, and the percent sign in "50% off" does not count as a directive.
TEST_CASE("a translation keeps directives, markers and colours")
{
    const struct {
        const char* english;
        const char* translated;
        const char* fault;
    } cases[] = {
        {"%s of %d, 50% off", "%s / %d -50%", ""},
        {"#a# and #b#", "#b# #a#", ""},
        {"#a# and #b#", "#a#", "marker #b# is missing"},
        {"#a#", "#a# #b#", "marker #b# is not in the English text"},
        {"[color=ff0000]x[/color]", "[color=ff0000]x", "marker [/color] is missing"},
        {"%s of %d", "%d / %s", R"(has the directives "%d %s ", the English text "%s %d ")"},
    };
    for (const auto& c : cases)
        CHECK(translationFault(c.english, c.translated) == c.fault);
}
