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

// What this installation remembers between runs: small values and texts of up to megabytes, by name. What is
// set outlives a killed program from that moment on, and a failing device once Flush has returned. An entry
// of another kind than asked for counts as absent.
class Preferences {
public:
    // A damaged file is set aside, with a warning in the log.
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

    // What can't be stored, as on a full disk, is told in the log, kept, and tried again at the next change.
    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
    void Delete(std::string_view key) { Set(key, std::nullopt); }
    void DeleteAll();

    // Returns once everything is on disk; false when something could not be stored.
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
    // No value deletes the entry.
    void Set(std::string_view key, std::optional<Value> value);
    // Stores what waits; false when some of it has to go on waiting.
    bool Save();

    void Open();
    int TryOpen(Access wanted);
    void SetAside();
    void Close();
    // Gives the result of a command, and tells the first row. A damaged file is replaced on the way.
    template <class Bind, class Row>
    int Run(Command command, Bind bind, Row row);
    void Warn(std::string_view what) const;

    std::filesystem::path path;
    Database database;
    Statement statements[4];
    Access access = Access::ReadOnly;
    std::map<std::string, std::optional<Value>, std::less<>> unsaved;
    bool isEmptied = false;  // everything stored is to be deleted before the unsaved values go in
    bool isFailing = false;  // as the log knows already
};

}  // namespace engine
