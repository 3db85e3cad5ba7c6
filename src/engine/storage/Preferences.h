#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

// Stores numbers, and texts of up to megabytes, by name on this device. A change survives a crash of the
// program immediately, and a power failure after Flush() has returned. An entry of another type than the
// requested one counts as absent.
class Preferences {
public:
    // A damaged file is renamed, and a warning is logged.
    explicit Preferences(std::filesystem::path path);
    ~Preferences();
    Preferences(const Preferences&) = delete;
    Preferences& operator=(const Preferences&) = delete;

    int GetInt(std::string_view key, int absent = 0) { return Get(key, absent); }
    float GetFloat(std::string_view key, float absent = 0) { return Get(key, absent); }
    std::string GetString(std::string_view key, std::string_view absent = {}) {
        return Get(key, std::string(absent));
    }
    bool Has(std::string_view key) { return Read(key).has_value(); }

    // A change that can't be stored, as on a full disk, is logged, kept, and stored with the next change.
    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
    void Delete(std::string_view key) { Set(key, std::nullopt); }
    void DeleteAll();

    // Waits until everything is on disk. Returns false if something couldn't be stored.
    bool Flush();

private:
    using Value = std::variant<int, float, std::string>;
    enum class Access { Full, ReadOnly, AsItIs };
    enum class Command { Get, Set, Delete, DeleteAll };
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Database = std::unique_ptr<sqlite3, Closer>;
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    template <class T>
    T Get(std::string_view key, T absent) {
        const std::optional<Value> value = Read(key);
        const T* found = value ? std::get_if<T>(&*value) : nullptr;
        return found ? *found : std::move(absent);
    }
    std::optional<Value> Read(std::string_view key);
    // Without a value, the entry is deleted.
    void Set(std::string_view key, std::optional<Value> value);
    // Stores the pending changes. Returns false if some of them couldn't be stored.
    bool Save();

    void Open();
    int TryOpen(Access wanted);
    void SetAside();
    void Close();
    // Runs a command, calls "row" with its first row, and returns SQLite's result. Replaces a damaged file.
    template <class Bind, class Row>
    int Run(Command command, Bind bind, Row row);
    void Warn(std::string_view what) const;

    std::filesystem::path path;
    Database database;
    Statement statements[4];
    Access access = Access::ReadOnly;
    std::map<std::string, std::optional<Value>, std::less<>> unsaved;
    bool isEmptied = false;  // everything stored is to be deleted before the unsaved values go in
    bool isFailing = false;  // the last failure was logged, so the next ones aren't
};

}  // namespace engine
