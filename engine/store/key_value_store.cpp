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
                            "CREATE TABLE IF NOT EXISTS entry"
                            " (key TEXT PRIMARY KEY, value TEXT NOT NULL, sha256 TEXT) WITHOUT ROWID",
                            nullptr, nullptr, nullptr);
        // Earlier versions had no such column. Where it is there, this fails.
        sqlite3_exec(database, "ALTER TABLE entry ADD COLUMN sha256 TEXT", nullptr, nullptr, nullptr);
        const auto prepare = [&](const char* sql, sqlite3_stmt** statement) {
            if (code == SQLITE_OK)
                code = sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, statement, nullptr);
        };
        prepare("SELECT value, sha256 FROM entry WHERE key = ?1", &read);
        prepare("INSERT OR REPLACE INTO entry (key, value, sha256) VALUES (?1, ?2, ?3)", &write);
        prepare("DELETE FROM entry WHERE key = ?1", &remove);
        if (code == SQLITE_OK && sqlite3_db_readonly(database, "main") == 1)
            return SQLITE_READONLY;
        if (code == SQLITE_OK)
            addDigests();
        return code;
    }

    /// To what an earlier version has written.
    void addDigests()
    {
        std::map<std::string, std::string> entries;
        const auto take = [](void* found, int, char** row, char**) {
            static_cast<decltype(entries)*>(found)->emplace(row[0], row[1]);
            return 0;
        };
        sqlite3_exec(database, "SELECT key, value FROM entry WHERE sha256 IS NULL", take, &entries, nullptr);
        if (const Result<void> written = writeAll(entries); !written)
            logInfo(written.error()); // the next start tries again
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
        const auto take = [](void* self, int columns, char** row, char**) {
            if (row[0] && row[1]) // a damaged one keeps the digest that tells so
                static_cast<State*>(self)->change(row[0], row[1], columns > 2 && row[2] ? row[2] : "");
            return 0;
        };
        sqlite3* old = nullptr;
        sqlite3_open_v2(address.c_str(), &old, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
        // Each ends at a damaged page.
        for (const char* sql : {"SELECT * FROM entry", "SELECT * FROM entry ORDER BY key DESC"})
            sqlite3_exec(old, sql, take, this, nullptr);
        sqlite3_close(old);
    }

    /// SQLITE_ROW or SQLITE_DONE when all went well. Without a digest the value gets its own.
    int run(sqlite3_stmt* statement, std::string_view key, std::string_view value = {},
            std::string_view digest = {})
    {
        const auto bind = [&](int place, std::string_view text) {
            sqlite3_bind_text64(statement, place, text.data() ? text.data() : "", text.size(), SQLITE_STATIC,
                                SQLITE_UTF8);
        };
        bind(1, key);
        std::string own;
        if (statement == write) {
            bind(2, value);
            bind(3, digest.empty() ? own = sha256Hex(value) : digest);
        }
        const int code = sqlite3_step(statement);
        if (code != SQLITE_ROW && code != SQLITE_DONE)
            logError(std::string("storage of ").append(key) + ": " + sqlite3_errmsg(database));
        return code;
    }

    struct Entry {
        bool exists = false;
        std::optional<std::string> value; // none when it is damaged
    };

    Entry find(std::string_view key)
    {
        if (const auto kept = unsaved.find(key); kept != unsaved.end())
            return {kept->second.has_value(), kept->second};
        const int code = run(read, key);
        Entry found;
        found.exists = code != SQLITE_DONE; // what the disk does not give up is there
        const auto column = [&](int number) {
            const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(read, number));
            return std::string_view(text ? text : "",
                                    static_cast<size_t>(sqlite3_column_bytes(read, number)));
        };
        if (code == SQLITE_ROW && (column(1).empty() || column(1) == sha256Hex(column(0))))
            found.value = column(0);
        sqlite3_reset(read);
        return found;
    }

    Result<void> writeAll(const std::map<std::string, std::string>& entries)
    {
        if (entries.empty())
            return {};
        const auto execute = [&](const char* sql) {
            return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
        };
        bool written = execute("BEGIN IMMEDIATE");
        for (const auto& [key, value] : entries) {
            written = written && run(write, key, value) == SQLITE_DONE;
            sqlite3_reset(write);
        }
        if (!written || !execute("COMMIT")) {
            const Failure failure = fail(concat("storage: ", sqlite3_errmsg(database)));
            execute("ROLLBACK");
            return failure;
        }
        for (const auto& [key, value] : entries)
            unsaved.erase(key);
        return {};
    }

    /// No value erases the entry.
    void change(std::string_view key, std::optional<std::string_view> value, std::string_view digest = {})
    {
        sqlite3_stmt* statement = value ? write : remove;
        const int code = run(statement, key, value.value_or(""), digest);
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
    // A folder in the place of the log would keep the file from being written for ever.
    if (const std::string log = file + "-wal"; std::filesystem::is_directory(log, none))
        std::filesystem::rename(log, log + ".broken", none);
    const int code = state_->open(file);
    if (code == SQLITE_OK)
        return;
    logError("storage " + file + ": " + sqlite3_errstr(code));
    state_->close();
    // The game must start all the same: a broken file makes room for a new one and is kept beside it.
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || std::filesystem::is_directory(file, none)) {
        const std::string damaged = file + ".broken";
        std::filesystem::rename(file, damaged, none);
        if (state_->open(file) == SQLITE_OK) {
            state_->takeOver(damaged);
            state_->fault = Fault::damaged;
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
    return state_->find(key).value.value_or(std::string(otherwise));
}

void KeyValueStore::setText(std::string_view key, std::string_view value) { state_->change(key, value); }

Result<void> KeyValueStore::setTexts(const std::map<std::string, std::string>& entries)
{
    return state_->writeAll(entries);
}

bool KeyValueStore::flag(std::string_view key, bool otherwise) const
{
    return text(key, otherwise ? "1" : "0") == "1";
}

void KeyValueStore::setFlag(std::string_view key, bool value) { setText(key, value ? "1" : "0"); }

bool KeyValueStore::has(std::string_view key) const { return state_->find(key).exists; }

std::vector<std::string> KeyValueStore::keys() const
{
    std::vector<std::string> found;
    const auto take = [](void* keys, int, char** row, char**) {
        static_cast<std::vector<std::string>*>(keys)->emplace_back(row[0]);
        return 0;
    };
    sqlite3_exec(state_->database, "SELECT key FROM entry", take, &found, nullptr);
    return found;
}

void KeyValueStore::erase(std::string_view key) { state_->change(key, {}); }

} // namespace qv
