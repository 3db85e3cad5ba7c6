#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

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

    int GetInt(std::string_view key, int absent = 0);
    float GetFloat(std::string_view key, float absent = 0);
    std::string GetString(std::string_view key, std::string_view absent = {});
    bool Has(std::string_view key);

    void SetInt(std::string_view key, int value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);
    void Delete(std::string_view key);
    void DeleteAll();

    // Returns once everything is on disk; false when something since the last flush could not be stored.
    bool Flush();

private:
    enum class Command { Get, Set, Delete, DeleteAll };
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Database = std::unique_ptr<sqlite3, Closer>;
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    void Open();
    int TryOpen(const std::string& file);
    void SetAside();
    void Close();
    // Reads the first row, if there is one. A damaged file is replaced on the way.
    template <class Bind, class Read>
    void Run(Command command, std::string_view key, Bind bindValue, Read read);
    template <class Read>
    void Load(std::string_view key, Read read);
    template <class Bind>
    void Store(std::string_view key, Bind bindValue);
    void Warn(std::string_view what) const;

    std::filesystem::path path;
    Database database;
    Statement statements[4];
    bool isStored = false;
    bool hasFailed = false;  // to write something since the last flush
};

}  // namespace engine
