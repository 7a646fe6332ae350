#include "engine/store/key_value_store.h"

#include "base/log.h"

#include <filesystem>
#include <optional>
#include <sqlite3.h>

namespace qv
{

struct KeyValueStore::State {
    sqlite3* database = nullptr;
    sqlite3_stmt* read = nullptr;
    sqlite3_stmt* write = nullptr;
    sqlite3_stmt* remove = nullptr;

    ~State() { close(); }

    /// SQLite's answer: SQLITE_OK, or why not.
    int open(const std::string& file)
    {
        int code = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
        if (code != SQLITE_OK)
            return code;
        sqlite3_busy_timeout(database, 1000); // another start of the program may be writing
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
        return code;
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

    /// The value when the statement answers a row.
    std::optional<std::string> run(sqlite3_stmt* statement, std::string_view key, std::string_view value = {})
    {
        const auto bind = [&](int place, std::string_view text) {
            sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_STATIC,
                                SQLITE_UTF8);
        };
        bind(1, key);
        if (statement == write)
            bind(2, value);
        const int code = sqlite3_step(statement);
        std::optional<std::string> found;
        if (code == SQLITE_ROW)
            found.emplace(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)),
                          static_cast<size_t>(sqlite3_column_bytes(statement, 0)));
        else if (code != SQLITE_DONE)
            logError(std::string("storage of ").append(key) + ": " + sqlite3_errmsg(database));
        sqlite3_reset(statement);
        return found;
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
        std::filesystem::rename(file, file + ".broken", none);
        if (state_->open(file) == SQLITE_OK)
            return;
        state_->close();
    }
    state_->open("");
}

KeyValueStore::~KeyValueStore() = default;

std::string KeyValueStore::text(std::string_view key, std::string_view otherwise) const
{
    return state_->run(state_->read, key).value_or(std::string(otherwise));
}

void KeyValueStore::setText(std::string_view key, std::string_view value)
{
    state_->run(state_->write, key, value);
}

bool KeyValueStore::flag(std::string_view key, bool otherwise) const
{
    return text(key, otherwise ? "1" : "0") == "1";
}

void KeyValueStore::setFlag(std::string_view key, bool value) { setText(key, value ? "1" : "0"); }

bool KeyValueStore::has(std::string_view key) const { return state_->run(state_->read, key).has_value(); }

void KeyValueStore::erase(std::string_view key) { state_->run(state_->remove, key); }

} // namespace qv
