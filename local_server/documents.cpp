/*
 * Each operation on the store is one SQL statement, sent through a shared helper that binds the
 * values, gathers the first column of the rows as strings and turns SQLite's errors into
 * exceptions. Documents are written as JSON text and parsed again when read. The lock is held for
 * each statement and through a whole transaction; being recursive, it lets the statements of the
 * work inside lock it again on the same thread.
 */
#include "documents.h"

#include <sqlite3.h>

#include <stdexcept>

namespace game_server {

Documents::Documents(const std::string& file)
{
    if (sqlite3_open(file.c_str(), &db) != SQLITE_OK) throw std::runtime_error("can't open " + file);
    sqlite3_busy_timeout(db, 2000); // the server before this one may still be ending
    run("PRAGMA journal_mode = WAL", {});
    run("CREATE TABLE IF NOT EXISTS documents (kind TEXT, id TEXT, json TEXT, PRIMARY KEY (kind, id))", {});
}

Documents::~Documents() { sqlite3_close(db); }

std::vector<std::string> Documents::run(const char* sql, std::initializer_list<std::string> values) const
{
    std::lock_guard guard(lock);
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(db, sql, -1, &statement, nullptr) != SQLITE_OK)
        throw std::runtime_error(sqlite3_errmsg(db));
    int index = 0;
    // SQLite counts placeholders from 1, hence the increment before use.
    for (const std::string& value : values)
        sqlite3_bind_text(statement, ++index, value.data(), int(value.size()), SQLITE_TRANSIENT);
    std::vector<std::string> rows;
    int result;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW)
        rows.emplace_back((const char*)sqlite3_column_text(statement, 0),
                          size_t(sqlite3_column_bytes(statement, 0)));
    // Before the check, so that a failed statement is released too.
    sqlite3_finalize(statement);
    if (result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(db));
    return rows;
}

std::optional<Json> Documents::get(const std::string& kind, const std::string& id) const
{
    auto rows = run("SELECT json FROM documents WHERE kind = ? AND id = ?", {kind, id});
    if (rows.empty()) return std::nullopt;
    return Json::parse(rows[0]);
}

void Documents::put(const std::string& kind, const std::string& id, const Json& document)
{
    run("INSERT OR REPLACE INTO documents VALUES (?, ?, ?)", {kind, id, document.dump()});
}

void Documents::remove(const std::string& kind, const std::string& id)
{
    run("DELETE FROM documents WHERE kind = ? AND id = ?", {kind, id});
}

void Documents::transaction(const std::function<void()>& work)
{
    std::lock_guard guard(lock);
    // Outside the try: where this fails, as it does within another transaction, nothing has begun
    // that would have to be undone.
    run("BEGIN", {});
    try {
        work();
        run("COMMIT", {});
    } catch (...) {
        // Not through run, since an exception from there would replace the one that tells what
        // went wrong.
        sqlite3_exec(db, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

std::vector<std::string> Documents::ids(const std::string& kind) const
{
    return run("SELECT id FROM documents WHERE kind = ? ORDER BY id", {kind});
}

}
