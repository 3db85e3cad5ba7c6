#pragma once

#include <filesystem>

namespace engine {
class Preferences;
class SealedTexts;
}  // namespace engine

namespace foundation {

// What this installation remembers between runs. Until a program opens a file for it, it is forgotten at the
// program's end.
engine::Preferences& GetPreferences();
void OpenPreferences(const std::filesystem::path& file);

// The secrets among it.
engine::SealedTexts& GetSecrets();
void OpenSecrets(const std::filesystem::path& file);

}  // namespace foundation
