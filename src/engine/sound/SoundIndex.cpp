/*
 * Registers two resources for each entry of a JSON index: the sound, whose bytes are read from its
 * file when the resource's function is called, and a ".json" text with the entry's from, to and
 * gain.
 */
#include "engine/sound/SoundIndex.h"

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonWriter.h"
#include "engine/resources/Resources.h"

namespace engine {

void AddSounds(Resources& resources, const std::string& indexFile) {
    const base::JsonDocument index(base::ReadFile(indexFile));
    for (const auto& [key, sound] : index.Root().Members()) {
        const std::string name = "sounds/" + std::string(key) + ".ogg";
        // The path is copied into the function, because the index no longer exists once
        // AddSounds() has returned.
        resources.Add(name, [path = std::string(sound["file"].AsString())] { return base::ReadFile(path); });
        base::JsonWriter settings;
        settings.StartObject();
        for (const char* field : {"from", "to", "gain"}) {
            settings.Name(field);
            settings.Value(sound[field].AsDouble());
        }
        settings.EndObject();
        resources.Add(name + ".json", [text = settings.ToString()] { return text; });
    }
}

}  // namespace engine
