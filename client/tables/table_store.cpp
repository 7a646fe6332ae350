/*
 * Reads JSON tables and texts through the two functions it was given and keeps each parsed value
 * under its name. Data tables live in one map, and each language has a map of its own. Both kinds
 * of map leave their entries in place when others are added, which is why references may be handed
 * out. A data table that fails breaks a promise, while a text file that fails is logged and
 * skipped.
 */
#include "client/tables/table_store.h"

#include "base/error.h"
#include "base/log.h"
#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

// The order matters: updateSceneText falls back to entry 1 and then to entry 0.
constexpr std::string_view languages[] = {"en", "cn", "tw", "ar"};
constexpr std::string_view updaterFile =
    "update"; // the only one in a language's folder that is not for the game

// A slash may pass but a dot may not, so "../build" and "build.json" are refused before any file
// is read. Empty text passes, hence the separate test in readTable.
bool isTableName(std::string_view name)
{
    return std::all_of(name.begin(), name.end(), [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' ||
               c == '/';
    });
}

} // namespace

TableStore::TableStore(TableFiles files) : files_(std::move(files)) {}

bool TableStore::hasLanguage(std::string_view code)
{
    return std::find(std::begin(languages), std::end(languages), code) != std::end(languages);
}

// Tables of the former language stay loaded, so switching back reads nothing again.
bool TableStore::setLanguage(std::string_view code)
{
    if (!hasLanguage(code))
        return false;
    language_ = code;
    return true;
}

const Value& TableStore::requireConfig(std::string_view name, std::string_view folder)
{
    const auto found = tables_.find(name);
    if (found != tables_.end())
        return found->second;
    // When readTable throws, nothing is kept, and the next request tries again.
    return tables_.emplace(name, readTable("configs", folder, name)).first->second;
}

// Returns a copy and keeps nothing, so the JSON of a table that is used only as typed rows is not
// held twice. It looks in no subfolder: a table that lies in one is found only after requireConfig
// has loaded it.
Value TableStore::rawTable(std::string_view name) const
{
    const auto found = tables_.find(name);
    return found != tables_.end() ? found->second : readTable("configs", {}, name);
}

void TableStore::report(const CellReader& cells)
{
    constexpr size_t most = 5; // a broken update must not flood the log
    for (size_t i = 0; i < std::min(most, cells.faults().size()); ++i)
        logError(cells.faults()[i]);
}

const Value& TableStore::requireLanguageConfig(std::string_view name, std::string_view folder)
{
    return languageTable(language_, name, folder);
}

const Value& TableStore::languageTable(std::string_view language, std::string_view name,
                                       std::string_view folder)
{
    auto tables = languageTables_.find(language);
    if (tables == languageTables_.end())
        tables = languageTables_.emplace(language, Tables()).first;
    const auto found = tables->second.find(name);
    if (found != tables->second.end())
        return found->second;
    // These two names are gathered from the text files and ignore the folder. Even an empty result
    // is kept, so a broken file is logged once and not at each lookup.
    Value table = name == "language" || name == "language_update"
                      ? readTexts(language, name == "language_update")
                      : readTable(concat("configs/", language), folder, name);
    return tables->second.emplace(name, std::move(table)).first->second;
}

// Follows the keys one by one. For "build", "99999", "name" the second key finds nothing, and the
// third then meets a value that is no map, so the promise breaks with " 99999". Without the third
// key the loop ends and the empty value is returned.
const Value& TableStore::valueAt(std::initializer_list<PathKey> path)
{
    static const Value none{};
    ensure(path.size() > 0, "Get config need key!!!");
    const auto* key = path.begin();
    const Value* value = key->text == "language" ? &requireLanguageConfig() : &requireConfig(key->text);
    while (++key != path.end()) {
        if (!value->isMap()) {
            std::string passed;
            for (const auto* before = path.begin() + 1; before != key; ++before)
                passed += concat(" ", before->text, before->other);
            ensure(false, "配置表错误:" + passed);
        }
        // A key that is no text, such as the number 10001, leads to the empty value instead of
        // being converted.
        value = key->other.isNone() ? &(*value)[key->text] : &none;
    }
    return *value;
}

std::string TableStore::GlobalUpdateByKey(std::string_view key)
{
    return language_ == "tw" ? "" : requireLanguageConfig("language_update")[key]["text"].toText();
}

std::string TableStore::updateSceneText(std::string_view key)
{
    for (const std::string_view language : {std::string_view(language_), languages[1], languages[0]}) {
        const Value& texts = languageTable(language, "language_update");
        // The first language that has any updater texts decides, even when it lacks this key. The
        // later ones are not asked for single missing texts.
        if (!texts.empty())
            return texts[key]["text"].toText();
    }
    return {};
}

Value TableStore::readTable(const std::string& folder, std::string_view subfolder,
                            std::string_view name) const
{
    std::string path = folder + "/";
    if (!subfolder.empty())
        path.append(subfolder).append("/");
    path.append(name);
    // The check covers the subfolder too. The name needs its own test, because "configs/" alone
    // would pass.
    ensure(!name.empty() && isTableName(path), "no name of a table: " + path);

    const Result<std::string> text = files_.read(path);
    ensure(text.ok(), concat("table ", path, ": ", text.error()));
    const Result<Value> table = parseJson(*text);
    ensure(table.ok(), concat("table ", path, ": ", table.error()));
    ensure(table->isMap(), concat("table ", path, ": not a map"));
    return *table;
}

// A broken file costs only its own texts: a screen without some words is better than none.
Value TableStore::readTexts(std::string_view language, bool ofUpdater) const
{
    const std::string folder = concat("texts/", language);
    Value texts = Value::map();
    for (const std::string& file : files_.list(folder)) {
        // Keeps the updater's file when its texts are wanted, and all others when they are not.
        if ((file == updaterFile) != ofUpdater)
            continue;
        const std::string path = folder + "/" + file;
        const Result<std::string> text = files_.read(path);
        const Result<Value> read = text ? parseJson(*text) : Result<Value>(text.failure());
        if (!read)
            logError(concat(path, ": ", read.error()));
        else
            for (const Value::Entry& entry : read->entries())
                texts.set(entry.key, Value::map({{"configSign", 0}, {"text", entry.value}}));
    }
    return texts;
}

} // namespace qv
