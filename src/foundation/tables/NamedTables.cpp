/*
 * Looks up sprites and scene objects by name in lists that an asset holds, with an optional
 * fallback. Both classes pass their list and the member to read to the same two templates, so a
 * change to Find or Default affects both. A failed lookup logs a warning and gives null. The
 * OrDefault methods do this lookup first, so a missing name is logged even if the fallback then
 * succeeds.
 */
#include "foundation/tables/NamedTables.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "foundation/tables/FindEntry.h"

namespace foundation {

ENGINE_TYPE(NamedSprites);
ENGINE_TYPE(NamedTemplates);

namespace {

template <class Entry, class T>
T* Find(const std::vector<Entry>& entries, engine::Ref<T> Entry::*content, std::string_view id,
        const char* kind) {
    const Entry* entry = FindEntry(entries, &Entry::id, id);
    if (entry) return (entry->*content).Get();
    engine::LogWarning(fmt::format("There's no {} with the name '{}' in a collection!", kind, id));
    return nullptr;
}

template <class Entry, class T>
T* Default(const std::vector<Entry>& entries, engine::Ref<T> Entry::*content, const std::string& key,
           bool takesAny, const char* kind) {
    // An empty key means that no default was chosen, so it skips the search and its warning.
    T* found = key.empty() ? nullptr : Find(entries, content, key, kind);
    // The first entry also steps in when a key is set but not found.
    return found || !takesAny || entries.empty() ? found : (entries[0].*content).Get();
}

}  // namespace

engine::Sprite* NamedSprites::GetSprite(std::string_view id) const {
    return Find(sprites, &Entry::sprite, id, "sprite");
}

engine::Sprite* NamedSprites::GetDefault() const {
    return Default(sprites, &Entry::sprite, defaultSpriteKey, isUseAsDefaultAnyAvaible, "sprite");
}

engine::Sprite* NamedSprites::GetSpriteOrDefault(std::string_view id) const {
    engine::Sprite* found = GetSprite(id);
    return found ? found : GetDefault();
}

bool NamedTemplates::Has(std::string_view id) const {
    // Asks FindEntry directly, because Find would log a warning for a missing name.
    return FindEntry(templates, &Entry::id, id) != nullptr;
}

engine::SceneObject* NamedTemplates::GetTemplate(std::string_view id) const {
    return Find(templates, &Entry::template_, id, "template");
}

engine::SceneObject* NamedTemplates::GetDefault() const {
    return Default(templates, &Entry::template_, defaultTemplateKey, isUseAsDefaultAnyAvaible, "template");
}

engine::SceneObject* NamedTemplates::GetTemplateOrDefault(std::string_view id) const {
    engine::SceneObject* found = GetTemplate(id);
    return found ? found : GetDefault();
}

}  // namespace foundation
