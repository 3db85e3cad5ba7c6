// Packs the pictures that a table names into an atlas: art PICTURES SYMBOLS EMOJI TABLE DESCRIPTION. The
// pages lie beside the description and carry its name.

#include <cstdio>
#include <filesystem>

#include "Atlas.h"
#include "base/files/Files.h"

namespace {

void Warn(const char* table, const char* folder, const art::Atlas& atlas) {
    if (!std::filesystem::is_directory(folder)) {
        std::fprintf(stderr, "%s: warning: without wesnoth-1.16-data there are only names for pictures\n",
                     table);
        return;
    }
    for (const auto& [line, text] : atlas.warnings)
        std::fprintf(stderr, "%s:%d: warning: %s\n", table, line, text.c_str());
}

void MakeFiles(const char* folder, const char* symbolFont, const char* emojiFont, const char* table,
               const std::filesystem::path& description) {
    const art::Atlas atlas =
        art::MakeAtlas(art::ReadTable(base::ReadFile(table)), folder, symbolFont, emojiFont);
    Warn(table, folder, atlas);
    const art::Packing packing = art::Pack(atlas.pictures);
    const std::string name = description.stem();
    const auto page = [&](size_t number) {
        return description.parent_path() / (name + "-" + std::to_string(number) + ".png");
    };
    const std::vector<art::Picture> pages = art::DrawPages(atlas, packing);
    for (size_t i = 0; i < pages.size(); ++i) art::WritePng(page(i), pages[i]);
    // Those of an earlier, larger atlas.
    for (size_t i = pages.size(); std::filesystem::remove(page(i)); ++i) {
    }
    for (const auto& [texture, picture] : atlas.textures) {
        const std::filesystem::path path = description.parent_path() / (texture + ".png");
        WritePng(path, picture);
        base::WriteFile(path.string() + ".json", R"({ "isRepeating": true })");
    }
    base::WriteFile(description, art::Describe(atlas, packing, name));
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 6) {
        std::fprintf(stderr, "Usage: art PICTURES SYMBOLS EMOJI TABLE DESCRIPTION\n");
        return 2;
    }
    return tables::Run(argv[4], [&] { MakeFiles(argv[1], argv[2], argv[3], argv[4], argv[5]); });
}
