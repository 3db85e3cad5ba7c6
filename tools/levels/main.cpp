// Makes the levels of our hand-written tables, and copies the levels that are written as JSON: levels LEVELS
// SCENES CHARACTERS FOLDER.

#include <cstdio>
#include <filesystem>

#include "LevelTable.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"

namespace fs = std::filesystem;

namespace {

// Skips each name that is also in "written", so only levels that the tables added become files
// here. A level without its map throws, and the levels that sort before it have been written by
// then.
void Write(const levels::Levels& all, const levels::Levels& written, const fs::path& scenes,
           const fs::path& folder) {
    for (const auto& [name, level] : all) {
        if (written.contains(name)) continue;
        if (!fs::exists(scenes / (*level->mapName + ".json")))
            throw std::runtime_error("There is no map " + *level->mapName + " for " + name);
        base::WriteFile(folder / (name + ".json"), levels::WriteLevel(*level));
    }
}

int Make(const fs::path& from, const fs::path& scenes, const fs::path& characters, const fs::path& folder) {
    levels::Levels written, all;
    const int failed = tables::Run(from.c_str(), [&] {
        // The characters come first because ReadTable needs them loaded.
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(characters)));
        for (const auto& file : fs::directory_iterator(from))
            if (file.path().extension() == ".json")
                base::WriteFile(folder / file.path().filename(), base::ReadFile(file.path()));
        // Both maps share the same QuestInfo objects, so a change made through one shows in the
        // other. Only the set of names in "written" stays as it is while the tables add to "all".
        all = written = levels::ReadWritten(from);
    });
    if (failed) return failed;
    for (const std::string_view name : levels::tableNames) {
        const fs::path table = from / (std::string(name) + ".txt");
        // Stops at the first table that fails, since later ones may copy its levels.
        if (tables::Run(table.c_str(), [&] { levels::ReadTable(base::ReadFile(table), all); })) return 1;
    }
    return tables::Run(from.c_str(), [&] {
        Write(all, written, scenes, folder);
        // Comes last, so a run that throws in Write doesn't create this file.
        base::WriteFile(folder / "made", "");
    });
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 5) {
        std::fprintf(stderr, "Usage: levels LEVELS SCENES CHARACTERS FOLDER\n");
        return 2;
    }
    return Make(argv[1], argv[2], argv[3], argv[4]);
}
