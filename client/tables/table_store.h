#pragma once

#include "base/result.h"
#include "base/value.h"
#include "client/tables/table.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qv
{

/// Where tables and texts come from. Whoever makes a store resolves the names, so that an updated file wins
/// over a shipped one.
struct TableFiles {
    std::function<Result<std::string>(std::string_view name)> read; // "configs/system", "texts/en/entry"
    std::function<std::vector<std::string>(std::string_view folder)> list; // "texts/en": {"channel", "entry"}
};

/// Every data table and every text, each loaded at its first use and kept as long as the store: one for each
/// session, so that a restart takes up updated files. Tables are shared and read-only; marks that a feature
/// puts on a row live beside it. What the functions return is valid as long as the store.
class TableStore
{
public:
    explicit TableStore(TableFiles files);

    /// "en", "cn", "tw" or "ar": the languages that ship. Any other code is refused and changes nothing.
    bool setLanguage(std::string_view code);
    const std::string& language() const { return language_; }
    static bool hasLanguage(std::string_view code);

    /// A whole data table; one that cannot be loaded is a broken promise.
    /// The folder counts only at the first load of a name.
    const Value& requireConfig(std::string_view name, std::string_view folder = {});
    /// The same for a table of the current language. "language" holds all texts, "language_update" those of
    /// the updater, as {key: {"configSign": 0, "text": "..."}}.
    const Value& requireLanguageConfig(std::string_view name = "language", std::string_view folder = {});

    /// getConfig("build", "10001", "name"): the value at the end of the path; nothing when its last key is
    /// missing, a broken promise when an earlier one is. Keys are text: a number finds nothing.
    template <class... Keys>
    const Value& getConfig(const Keys&... path)
    {
        return valueAt({PathKey(path)...});
    }

    /// A data table as typed rows; `tableOf<Row>()` asks the store of the session.
    template <class Row>
    const Table<Row>& rows()
    {
        std::shared_ptr<const void>& kept = rows_[&columnsOf<Row>()];
        if (!kept) {
            CellReader cells(Row::table);
            kept = std::make_shared<Table<Row>>(rawTable(Row::table), cells);
            report(cells);
        }
        return *static_cast<const Table<Row>*>(kept.get());
    }

    /// A text of the updater; empty when missing, and always for "tw".
    std::string GlobalUpdateByKey(std::string_view key);
    /// The same for all that players read, in every language.
    std::string updateSceneText(std::string_view key);

private:
    using Tables = std::map<std::string, Value, std::less<>>;

    /// Kept only when somebody else asked for it.
    Value rawTable(std::string_view name) const;
    static void report(const CellReader& cells);
    /// Borrows a text for the length of the call.
    struct PathKey {
        PathKey(const char* key) : text(key) {}
        PathKey(std::string_view key) : text(key) {}
        PathKey(const std::string& key) : text(key) {}
        PathKey(const Value& key) : text(key.textView()), other(key.isText() ? Value() : key) {}
        PathKey(int64_t key) : other(key) {}

        std::string_view text;
        Value other; // than a text: finds nothing
    };
    const Value& valueAt(std::initializer_list<PathKey> path);
    const Value& languageTable(std::string_view language, std::string_view name,
                               std::string_view folder = {});
    Value readTable(const std::string& folder, std::string_view subfolder, std::string_view name) const;
    Value readTexts(std::string_view language, bool ofUpdater) const;

    TableFiles files_;
    std::string language_ = "en";
    Tables tables_;
    std::unordered_map<const void*, std::shared_ptr<const void>> rows_; // by the description of their columns
    std::map<std::string, Tables, std::less<>> languageTables_;
};

/// The map's entry under the key.
inline const Value& mapConfigValue(std::string_view key, const Value& map) { return map[key]; }

} // namespace qv
