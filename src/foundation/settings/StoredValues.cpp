/*
 * Owns the stores for settings and secrets. Both are static variables inside functions, created at
 * first use, so global settings may ask for them during start-up. Opening a file replaces the
 * store, and references obtained earlier then dangle.
 */
#include "foundation/settings/StoredValues.h"

#include <memory>

#include "engine/storage/Preferences.h"
#include "engine/storage/SealedTexts.h"

namespace foundation {
namespace {

std::unique_ptr<engine::Preferences>& Stored() {
    static std::unique_ptr<engine::Preferences> preferences;
    return preferences;
}

std::unique_ptr<engine::SealedTexts>& Sealed() {
    static auto secrets = std::make_unique<engine::SealedTexts>();
    return secrets;
}

}  // namespace

engine::Preferences& GetPreferences() {
    if (!Stored()) OpenPreferences(":memory:");
    return *Stored();
}

void OpenPreferences(const std::filesystem::path& file) {
    // Close the old file first, because the new one may be the same.
    Stored() = nullptr;
    // If this throws, the store stays null, and the next GetPreferences() falls back to memory.
    Stored() = std::make_unique<engine::Preferences>(file);
}

engine::SealedTexts& GetSecrets() { return *Sealed(); }

void OpenSecrets(const std::filesystem::path& file) {
    // Here the old store is closed only after the new one has opened.
    Sealed() = std::make_unique<engine::SealedTexts>(file);
}

}  // namespace foundation
