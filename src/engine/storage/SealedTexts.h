#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

// Stores secrets by name in an encrypted file. The key lies beside it, and only the owner can read either.
// This protects a stray copy of the file, not the user's account. On a phone, use the system's store instead.
class SealedTexts {
public:
    // Without a file, the secrets are only kept in memory. A file that can't be opened is renamed, and a
    // warning is logged.
    explicit SealedTexts(std::filesystem::path file = {});
    ~SealedTexts() { Retry(); }

    // Returns an empty string if there is none.
    std::string Get(std::string_view name) const;
    // Stores the secret immediately. A failure is logged, and the secret kept for Retry().
    void Set(std::string_view name, std::string_view text);
    void Delete(std::string_view name);
    // Stores the secrets if that failed before.
    void Retry();

private:
    void Load();
    void Save();

    std::filesystem::path file;
    std::string key;
    std::map<std::string, std::string, std::less<>> texts;
    bool isUnsaved = false;
};

}  // namespace engine
