#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

// Secrets by name. Their file is sealed with a key that lies beside it, and only the owner can read either:
// that guards a stray copy of the file, not the account of this machine. A phone's own store takes its place.
class SealedTexts {
public:
    // Without a file they are forgotten at the program's end. One that can't be opened is set aside, with a
    // warning in the log.
    explicit SealedTexts(std::filesystem::path file = {});

    // Empty when there is none.
    std::string Get(std::string_view name) const;
    // Stored when it returns; a failure is told in the log.
    void Set(std::string_view name, std::string_view text);
    void Delete(std::string_view name);

private:
    void Load();
    void Save();

    std::filesystem::path file;
    std::string key;
    std::map<std::string, std::string, std::less<>> texts;
};

}  // namespace engine
