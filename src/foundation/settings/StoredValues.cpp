#include "foundation/settings/StoredValues.h"

#include <memory>

#include "engine/storage/Preferences.h"

namespace foundation {
namespace {

std::unique_ptr<engine::Preferences>& Stored() {
    static std::unique_ptr<engine::Preferences> preferences;
    return preferences;
}

}  // namespace

engine::Preferences& GetPreferences() {
    if (!Stored()) OpenPreferences(":memory:");
    return *Stored();
}

void OpenPreferences(const std::filesystem::path& file) {
    // The one before lets go of its file first: it may be the same.
    Stored() = nullptr;
    Stored() = std::make_unique<engine::Preferences>(file);
}

}  // namespace foundation
