// Makes the levels of our hand-written table, and puts them beside a copy of those that are written whole:
// levels TABLE LEVELS SCENES CHARACTERS FOLDER.

#include <cstdio>
#include <filesystem>

#include "LevelTable.h"
#include "base/files/Files.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/playing/BattleRecord.h"

namespace fs = std::filesystem;

namespace {

// Copies the files, and gives the campaign's levels, from which others can be made.
levels::Levels TakeWritten(const fs::path& from, const fs::path& folder) {
    levels::Levels written;
    for (const auto& file : fs::directory_iterator(from)) {
        if (file.path().extension() != ".json") continue;
        const std::string text = base::ReadFile(file.path());
        base::WriteFile(folder / file.path().filename(), text);
        const std::string name = file.path().stem();
        if (const auto record = battle::ReadBattleRecord(text, name); record->questInfo->IsCampaignQuest())
            written[name] = record->questInfo;
    }
    return written;
}

void Make(const fs::path& table, const fs::path& from, const fs::path& scenes, const fs::path& folder) {
    levels::Levels all = TakeWritten(from, folder);
    const levels::Levels written = all;
    levels::ReadTable(base::ReadFile(table), all);
    for (const auto& [name, level] : all) {
        if (written.contains(name)) continue;
        if (!fs::exists(scenes / (*level->mapName + ".json")))
            throw std::runtime_error(name + " lies in " + *level->mapName + ", which is nowhere");
        base::JsonWriter writer;
        base::WriteObject(writer, [&] { level->Serialize(writer); });
        base::WriteFile(folder / (name + ".json"), writer.ToIndentedString());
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
