/*
 * Checks that names in the settings of characters and in the level files lead to existing
 * resources. Both searches end in LookUp(), which prints and counts each name that isn't found.
 * After them the templates are loaded, whose missing names appear in the log but not in the count.
 * The engine has to be running, since its resources are asked.
 */
#include "Names.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <initializer_list>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "battle/characters/CharactersSettings.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "presentation/effects/ResourcesStorage.h"

namespace fs = std::filesystem;
using battle::Parameter;

namespace {

using Folders = std::initializer_list<std::string_view>;

// The table of level keys copies this list, and a copy shares the array of the original. The array
// lives as long as this constant, so it must not become a local variable.
const Folders pools = {"Pool", "Projectiles"};
// These names are skipped both as characters and as values in levels.
constexpr std::string_view unseen[] = {"GameTrigger"};

// Parameters of a unit that name a shot or an effect, and those that name the units it creates.
constexpr Parameter shots[] = {Parameter::bullet, Parameter::dark_bullet, Parameter::spell_bullet,
                               Parameter::appear_fx};
constexpr Parameter spawned[] = {
    Parameter::spawn_entity,     Parameter::dark_spawn_entity, Parameter::spawn_entity_0,
    Parameter::spawn_entity_1,   Parameter::spawn_entity_2,    Parameter::spawn_entity_3,
    Parameter::spawn_entity_4,   Parameter::spawn_entity_5,    Parameter::spawn_entity_6,
    Parameter::spawn_entity_7,   Parameter::spawn_entity_8,    Parameter::spawn_entity_9,
    Parameter::spawn_entity_name};

// A member of a level that names something visible, and the folders in which its template may be.
struct LevelKey {
    std::string_view key;
    Folders folders;
    // Added to the name before the search: with _0 the value Orc of the key n is looked up as
    // Skins/Orc_0.
    std::string_view ending = "";
};
const LevelKey levelKeys[] = {
    {"n", {"Skins"}, "_0"}, {"mapName", {"Scenes"}}, {"chunkVisual", {"Environment"}},
    {"bullet", pools},      {"appear_fx", pools},
};

// The folders of templates that battles use.
constexpr std::string_view templateFolders[] = {"Bodies",   "Death",  "Effects",     "Environment",
                                                "Machines", "Pool",   "Projectiles", "Shadow",
                                                "Skins",    "Sounds", "UnitSounds"};

class Names {
public:
    // Counts references rather than names, so a name that is missing in two places adds 2.
    int lost = 0;

    // One folder with the name is enough. With the pools, Ball is tried as Pool/Ball and then as
    // Projectiles/Ball, and is lost only if both are missing.
    void LookUp(std::string_view who, std::string_view name, const Folders& folders) {
        const engine::Resources& resources = engine::Engine::Get().resources;
        for (const std::string_view folder : folders)
            if (resources.Has(fmt::format("{}/{}", folder, name))) return;
        fmt::print("{} refers to {}, which doesn't exist\n", who, name);
        lost++;
    }

    void LookUpCharacters() {
        for (const auto& [kind, settings] : battle::CharactersSettings::instance().localCharacters) {
            if (std::ranges::count(unseen, kind)) continue;
            LookUp(kind, fmt::format("{}_0", settings.GetStringValue(Parameter::skin, kind)), {"Skins"});
            // Shots are optional, so an empty name is skipped, while the skin above is looked up
            // in any case.
            for (const Parameter shot : shots)
                if (const auto name = settings.GetStringValue(shot, {}); !name.empty())
                    LookUp(kind, name, pools);
            // Each of these parameters may list several units, and each unit needs a skin of its
            // own.
            for (const Parameter unit : spawned)
                for (const auto name : settings.GetStringArray(unit))
                    LookUp(kind, fmt::format("{}_0", name), {"Skins"});
        }
    }

    // Walks the whole document, because the known keys may be at any depth. An array passes on its
    // elements, and a value that is neither an array nor an object ends the descent.
    void LookUpLevel(const std::string& level, const base::JsonValue& value) {
        if (value.Type() == base::JsonType::Array)
            for (int32_t i = 0; i < value.Count(); i++) LookUpLevel(level, value[i]);
        if (value.Type() != base::JsonType::Object) return;
        for (const auto [key, member] : value.Members()) {
            // The comparison with the end has to come first in the condition below, because an
            // unknown key has no entry to read. A known key whose value isn't a string names
            // nothing.
            const auto known = std::ranges::find(levelKeys, key, &LevelKey::key);
            if (known != std::end(levelKeys) && member.Type() == base::JsonType::String &&
                !std::ranges::count(unseen, member.AsString()))
                LookUp(level, fmt::format("{}{}", member.AsString(), known->ending), known->folders);
            // Goes into known members as well, since one that holds an object or an array may
            // contain further names.
            LookUpLevel(level, member);
        }
    }

    // Loads all templates, because the log then reports names that don't exist.
    static void LoadTemplates(const fs::path& folder) {
        for (const std::string_view part : templateFolders) {
            // The roots don't need to have all of these folders, and the iterator would throw for
            // a missing one.
            if (!fs::exists(folder / part)) continue;
            // Resources are named by their path below the root without the extension:
            // Pool/Fire/Ball.json is loaded as Pool/Fire/Ball.
            for (const auto& file : fs::recursive_directory_iterator(folder / part))
                if (file.path().extension() == ".json")
                    engine::Engine::Get().resources.Load<engine::Object>(
                        fs::relative(file.path(), folder).replace_extension().string());
        }
    }
};

}  // namespace

int CountLostNames() {
    Names names;
    names.LookUpCharacters();
    // Only files directly in this folder are read, not those in folders below it.
    for (const auto& file : fs::directory_iterator(paths::Assets("/levels"))) {
        if (file.path().extension() != ".json") continue;
        const base::JsonDocument level(base::ReadFile(file.path()));
        // The file's name without its extension tells in each message which level has the
        // reference.
        names.LookUpLevel(file.path().stem(), level.Root());
    }
    for (const std::string& folder : {paths::Templates(), paths::Assets("/bodies")})
        Names::LoadTemplates(folder);
    return names.lost;
}
