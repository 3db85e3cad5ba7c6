// Makes the levels of our hand-written table, and copies the levels that are written as JSON: levels TABLE
// LEVELS SCENES CHARACTERS FOLDER.

#include <cstdio>
#include <filesystem>

#include "LevelTable.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"

namespace fs = std::filesystem;

namespace {

void Make(const fs::path& table, const fs::path& from, const fs::path& scenes, const fs::path& folder) {
    for (const auto& file : fs::directory_iterator(from))
        if (file.path().extension() == ".json")
            base::WriteFile(folder / file.path().filename(), base::ReadFile(file.path()));
    const levels::Levels written = levels::ReadWritten(from);
    levels::Levels all = written;
    levels::ReadTable(base::ReadFile(table), all);
    for (const auto& [name, level] : all) {
        if (written.contains(name)) continue;
        if (!fs::exists(scenes / (*level->mapName + ".json")))
            throw std::runtime_error("There is no map " + *level->mapName + " for " + name);
        base::WriteFile(folder / (name + ".json"), levels::WriteLevel(*level));
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 6) {
        std::fprintf(stderr, "Usage: levels TABLE LEVELS SCENES CHARACTERS FOLDER\n");
        return 2;
    }
    return tables::Run(argv[1], [&] {
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(argv[4])));
        Make(argv[1], argv[2], argv[3], argv[5]);
        base::WriteFile(fs::path(argv[5]) / "made", "");
    });
}
