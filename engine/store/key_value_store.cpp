#include "engine/store/key_value_store.h"

#include "base/codec.h"
#include "base/log.h"
#include "base/text.h"

#include <filesystem>
#include <map>
#include <optional>
#include <sqlite3.h>

namespace qv
{

struct KeyValueStore::State {
    sqlite3* database = nullptr;
    sqlite3_stmt* read = nullptr;
    sqlite3_stmt* write = nullptr;
    sqlite3_stmt* remove = nullptr;
    /// What the disk did not take, or no value for what it did not give up: holds until the end of the run.
    std::map<std::string, std::optional<std::string>, std::less<>> unsaved;

    ~State() { close(); }

    Fault fault = Fault::none;

    /// SQLite's answer: SQLITE_OK, or why not.
    int open(const std::string& file)
    {
        int code = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
        if (code != SQLITE_OK)
            return code;
        sqlite3_busy_timeout(database, 1000); // an earlier run may be about to end
        // The lock stays from the first access until the end, also that of a process that is killed.
        sqlite3_exec(database, "PRAGMA locking_mode=EXCLUSIVE", nullptr, nullptr, nullptr);
        if (!isWhole())
            return SQLITE_CORRUPT;
        // With a write-ahead log, "normal" keeps what was written through a kill of the process.
        code = sqlite3_exec(database,
                            "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL;"
                            "CREATE TABLE IF NOT EXISTS entry (key TEXT PRIMARY KEY, value TEXT NOT NULL)"
                            " WITHOUT ROWID",
                            nullptr, nullptr, nullptr);
        const auto prepare = [&](const char* sql, sqlite3_stmt** statement) {
            if (code == SQLITE_OK)
                code = sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, statement, nullptr);
        };
        prepare("SELECT value FROM entry WHERE key = ?1", &read);
        prepare("INSERT OR REPLACE INTO entry (key, value) VALUES (?1, ?2)", &write);
        prepare("DELETE FROM entry WHERE key = ?1", &remove);
        if (code == SQLITE_OK && sqlite3_db_readonly(database, "main") == 1)
            return SQLITE_READONLY;
        return code;
    }

    /// A damaged page would else make trouble at each start, for ever.
    bool isWhole()
    {
        const auto isOk = [](void* whole, int, char** values, char**) {
            *static_cast<bool*>(whole) = values[0] == std::string_view("ok");
            return 0;
        };
        bool whole = true; // also when something else keeps it from being checked
        const int code = sqlite3_exec(database, "PRAGMA quick_check(1)", isOk, &whole, nullptr);
        return whole && code != SQLITE_CORRUPT;
    }

    void close()
    {
        for (sqlite3_stmt** statement : {&read, &write, &remove}) {
            sqlite3_finalize(*statement);
            *statement = nullptr;
        }
        sqlite3_close(database);
        database = nullptr;
    }

    /// What can be read of a file that is damaged, or lies on a disk where nothing can be written beside it.
    void takeOver(const std::string& file)
    {
        const std::string address = "file:" + replaceAll(urlEncode(file), "+", "%20") + "?immutable=1";
        const auto take = [](void* self, int, char** row, char**) {
            if (row[0] && row[1])
                static_cast<State*>(self)->change(row[0], row[1]);
            return 0;
        };
        sqlite3* old = nullptr;
        sqlite3_open_v2(address.c_str(), &old, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
        sqlite3_exec(old, "SELECT key, value FROM entry", take, this, nullptr);
        sqlite3_close(old);
    }

    /// SQLITE_ROW or SQLITE_DONE when all went well.
    int run(sqlite3_stmt* statement, std::string_view key, std::string_view value = {})
    {
        const auto bind = [&](int place, std::string_view text) {
            sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_STATIC,
                                SQLITE_UTF8);
        };
        bind(1, key);
        if (statement == write)
            bind(2, value);
        const int code = sqlite3_step(statement);
        if (code != SQLITE_ROW && code != SQLITE_DONE)
            logError(std::string("storage of ").append(key) + ": " + sqlite3_errmsg(database));
        return code;
    }

    std::optional<std::string> find(std::string_view key)
    {
        if (const auto kept = unsaved.find(key); kept != unsaved.end())
            return kept->second;
        std::optional<std::string> found;
        if (run(read, key) == SQLITE_ROW)
            found.emplace(reinterpret_cast<const char*>(sqlite3_column_text(read, 0)),
                          static_cast<size_t>(sqlite3_column_bytes(read, 0)));
        sqlite3_reset(read);
        return found;
    }

    /// No value erases the entry.
    void change(std::string_view key, std::optional<std::string_view> value)
    {
        sqlite3_stmt* statement = value ? write : remove;
        const int code = run(statement, key, value.value_or(""));
        sqlite3_reset(statement);
        if (code != SQLITE_DONE)
            unsaved.insert_or_assign(std::string(key), std::optional<std::string>(value));
        else if (const auto kept = unsaved.find(key); kept != unsaved.end())
            unsaved.erase(kept);
    }
};

KeyValueStore::KeyValueStore(const std::string& file) : state_(std::make_unique<State>())
{
    std::error_code none;
    if (!file.empty())
        std::filesystem::create_directories(std::filesystem::path(file).parent_path(), none);
    const int code = state_->open(file);
    if (code == SQLITE_OK)
        return;
    logError("storage " + file + ": " + sqlite3_errstr(code));
    state_->close();
    // The game must start all the same: a broken file makes room for a new one and is kept beside it.
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) {
        const std::string damaged = file + ".broken";
        std::filesystem::rename(file, damaged, none);
        if (state_->open(file) == SQLITE_OK) {
            state_->takeOver(damaged);
            return;
        }
        state_->close();
    }
    state_->open("");
    state_->takeOver(file);
    state_->fault = code == SQLITE_BUSY ? Fault::inUse : Fault::notWritable;
}

KeyValueStore::~KeyValueStore() = default;

KeyValueStore::Fault KeyValueStore::fault() const { return state_->fault; }

std::string KeyValueStore::text(std::string_view key, std::string_view otherwise) const
{
    return state_->find(key).value_or(std::string(otherwise));
}

void KeyValueStore::setText(std::string_view key, std::string_view value) { state_->change(key, value); }

Result<void> KeyValueStore::setTexts(const std::map<std::string, std::string>& entries)
{
    if (entries.empty())
        return {};
    const auto execute = [&](const char* sql) {
        return sqlite3_exec(state_->database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
    };
    bool written = execute("BEGIN IMMEDIATE");
    for (const auto& [key, value] : entries) {
        written = written && state_->run(state_->write, key, value) == SQLITE_DONE;
        sqlite3_reset(state_->write);
    }
    if (!written || !execute("COMMIT")) {
        const Failure failure = fail(concat("storage: ", sqlite3_errmsg(state_->database)));
        execute("ROLLBACK");
        return failure;
    }
    for (const auto& [key, value] : entries)
        state_->unsaved.erase(key);
    return {};
}

bool KeyValueStore::flag(std::string_view key, bool otherwise) const
{
    return text(key, otherwise ? "1" : "0") == "1";
}

void KeyValueStore::setFlag(std::string_view key, bool value) { setText(key, value ? "1" : "0"); }

bool KeyValueStore::has(std::string_view key) const { return state_->find(key).has_value(); }

void KeyValueStore::erase(std::string_view key) { state_->change(key, {}); }

} // namespace qv
