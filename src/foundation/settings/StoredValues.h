#pragma once

#include <filesystem>

namespace engine {
class Preferences;
class SealedTexts;
}  // namespace engine

namespace foundation {

// The settings of this installation. They are kept in memory only until OpenPreferences() opens a file.
engine::Preferences& GetPreferences();
void OpenPreferences(const std::filesystem::path& file);

// Secrets such as the password, which are stored encrypted.
engine::SealedTexts& GetSecrets();
void OpenSecrets(const std::filesystem::path& file);

}  // namespace foundation
