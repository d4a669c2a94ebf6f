/*
 * Holds the entries in memory and mirrors them into one SQLite table. Opening reads the whole
 * table; after that, reads and changes touch memory only, and each change is noted in changed or
 * emptied. A flush turns those notes into one transaction and clears them only once it is
 * committed, so after a failure the next flush still has them. While store is null everything
 * works in memory alone.
 */
#include "engine/storage/preferences.h"

#include <memory>

#include <sqlite3.h>

#include "engine/base/clock.h"
#include "engine/base/log_file.h"
#include "engine/base/values/text.h"

namespace fs = std::filesystem;

namespace {

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

// Bad SQL or a missing table leaves the pointer null, which callers test; unique_ptr skips its
// deleter then.
Statement prepare(sqlite3* store, const char* sql)
{
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(store, sql, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

bool run(sqlite3* store, const char* sql)
{
    return sqlite3_exec(store, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// A statement that was stepped must be reset before it takes new values. SQLITE_STATIC makes
// SQLite keep the pointer instead of a copy, so the key has to outlive the step; the keys in
// changed do.
void bindKey(const Statement& statement, const std::string& key)
{
    sqlite3_reset(statement.get());
    sqlite3_bind_text(statement.get(), 1, key.data(), int(key.size()), SQLITE_STATIC);
}

}

Preferences::~Preferences() { close(); }

// Entries and noted changes stay, so reading goes on as before. Closing twice is harmless, as
// sqlite3_close accepts null.
void Preferences::close()
{
    sqlite3_close(store);
    store = nullptr;
}

void Preferences::open(const fs::path& path)
{
    close();
    entries.clear();
    changed.clear();
    emptied = reported = false;
    file = path;
    std::error_code error;
    fs::create_directories(file.parent_path(), error);
    if (load()) return;

    // The low byte is the primary code: 266, a failed read, becomes 10, SQLITE_IOERR. Code and
    // message are fetched here because closing the store would lose them.
    const int reason = sqlite3_extended_errcode(store) & 0xFF;
    const std::string why = sqlite3_errmsg(store);
    entries.clear();
    // Only errors that speak of the content move the file away. After any other, such as a lock or
    // a missing right, the file may be sound and stays where it is.
    if (reason == SQLITE_CORRUPT || reason == SQLITE_NOTADB || reason == SQLITE_ERROR) {
        setAside(why);
    } else {
        logForPlayer("The preferences in " + file.string() + " can't be opened: " + why +
                     ". Changes will be lost.");
        reported = true;
        close();
    }
}

bool Preferences::load()
{
    if (sqlite3_open_v2(file.c_str(), &store, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr) !=
        SQLITE_OK)
        return false;
    sqlite3_busy_timeout(store, 2000);
    // A flush is a commit that reaches the disk: one write to the log behind the store.
    if (!run(store, "PRAGMA journal_mode = WAL") || !run(store, "PRAGMA synchronous = FULL") ||
        !run(store, "CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY, value) WITHOUT ROWID")) {
        return false;
    }
    const Statement rows = prepare(store, "SELECT key, value FROM entries");
    if (!rows) return false;
    int step = 0;
    while ((step = sqlite3_step(rows.get())) == SQLITE_ROW) {
        // The blob pointer is null for an empty value, hence the "". Taking the length from SQLite
        // keeps zero bytes inside a text.
        const auto text = [&](int column) {
            const char* const start = static_cast<const char*>(sqlite3_column_blob(rows.get(), column));
            return std::string(start ? start : "", std::size_t(sqlite3_column_bytes(rows.get(), column)));
        };
        const int type = sqlite3_column_type(rows.get(), 1);
        Entry& entry = entries[text(0)];
        if (type == SQLITE_INTEGER)
            entry = sqlite3_column_int(rows.get(), 1);
        else if (type == SQLITE_FLOAT)
            entry = float(sqlite3_column_double(rows.get(), 1));
        else
            entry = text(1);
    }
    // An error in mid-table also ends the loop. It counts as a failed load, so a partly read table
    // is not taken for the whole.
    return step == SQLITE_DONE;
}

void Preferences::setAside(const std::string& why)
{
    close();
    fs::path aside = file;
    aside += formatted(systemUtcNow(), "'.damaged-'yyyyMMdd-HHmmss");
    std::error_code error;
    fs::rename(file, aside, error);
    // SQLite finds its log by the file's name, so the log moves along with the store it belongs
    // to. Either part may not exist, which is no error here.
    for (const char* part : {"-wal", "-shm"}) {
        std::error_code missing;
        fs::rename(file.string() + part, aside.string() + part, missing);
    }
    logForPlayer("The preferences in " + file.string() + " can't be read: " + why + ". " +
                 (error ? "They can't be set aside either: " + error.message()
                        : "They are kept as " + aside.string()));
    if (!error && load()) return;
    close();
    reported = true;
}

void Preferences::set(std::string_view key, Entry value)
{
    const auto [place, fresh] = entries.try_emplace(std::string(key));
    // A fresh entry already holds the integer 0, so without the test of fresh a first set of 0
    // would go unsaved. The comparison includes the type: 1 and 1.0f differ.
    if (!fresh && place->second == value) return;
    place->second = std::move(value);
    changed.emplace(key);
}

void Preferences::remove(std::string_view key)
{
    if (entries.erase(std::string(key)) > 0) changed.emplace(key);
}

void Preferences::removeAll()
{
    entries.clear();
    changed.clear();
    // Earlier notes are void now. After removeAll and a set of "b", write clears the table and
    // then puts "b" alone.
    emptied = true;
}

bool Preferences::flush()
{
    if (held > 0 || (changed.empty() && !emptied)) return true;
    std::string why = "the store is not open";
    if (store && write(why)) {
        changed.clear();
        emptied = reported = false;
        return true;
    }
    if (!reported) {
        logForPlayer("The preferences can't be saved: " + why + ". The next save tries again.");
        reported = true;
    }
    // Ends the transaction that write left open; otherwise the next BEGIN would fail inside it.
    if (store) run(store, "ROLLBACK");
    return false;
}

bool Preferences::write(std::string& why)
{
    // SQLite forgets the reason as soon as the statements below are released.
    const auto failed = [&] {
        why = sqlite3_errmsg(store);
        return false;
    };
    // IMMEDIATE takes the write lock at once, so another writer is met here and not halfway
    // through.
    if (!run(store, "BEGIN IMMEDIATE")) return failed();
    if (emptied && !run(store, "DELETE FROM entries")) return failed();
    const Statement put = prepare(store, "REPLACE INTO entries VALUES (?, ?)");
    const Statement drop = prepare(store, "DELETE FROM entries WHERE key = ?");
    if (!put || !drop) return failed();
    for (const std::string& key : changed) {
        const auto found = entries.find(key);
        // A changed key that is no longer in entries was removed, so its row goes too.
        const Statement& statement = found == entries.end() ? drop : put;
        bindKey(statement, key);
        if (found != entries.end()) {
            if (const int* whole = std::get_if<int>(&found->second)) sqlite3_bind_int(put.get(), 2, *whole);
            if (const float* number = std::get_if<float>(&found->second))
                sqlite3_bind_double(put.get(), 2, *number);
            if (const std::string* text = std::get_if<std::string>(&found->second)) {
                sqlite3_bind_text(put.get(), 2, text->data(), int(text->size()), SQLITE_STATIC);
            }
        }
        if (sqlite3_step(statement.get()) != SQLITE_DONE) return failed();
    }
    return run(store, "COMMIT") || failed();
}

Preferences& preferences()
{
    static Preferences shared;
    return shared;
}
