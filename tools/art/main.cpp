// Packs the pictures that a table names into an atlas: art PICTURES SYMBOLS EMOJI TABLE DESCRIPTION. Pictures
// in the folder "own" beside the table come first. The pages lie beside the description and carry its name.

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <map>

#include "Atlas.h"
#include "base/files/Files.h"
#include "engine/graphics/PackedPicture.h"

namespace {

void Warn(const char* table, const char* folder, const art::Atlas& atlas) {
    if (!std::filesystem::is_directory(folder)) {
        std::fprintf(
            stderr,
            "%s: warning: wesnoth-1.16-data isn't installed, so pictures are replaced by their names\n",
            table);
        return;
    }
    for (const auto& [line, text] : atlas.warnings)
        std::fprintf(stderr, "%s:%d: warning: %s\n", table, line, text.c_str());
}

std::string PackedPath(const std::filesystem::path& path) {
    return path.string().append(engine::packedEnding);
}

void WritePacked(const std::filesystem::path& path, const art::Picture& picture) {
    std::vector<uint8_t> colors(picture.pixels.size() * sizeof(art::Pixel));
    const size_t row = size_t(picture.width) * sizeof(art::Pixel);
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(&colors[size_t(picture.height - 1 - y) * row], &picture.At(0, y), row);
    base::WriteFile(PackedPath(path), engine::PackPicture(picture.width, picture.height, std::move(colors)));
}

// Writes the sprites that have textures of their own. Sprites that look the same share a texture.
void WriteLoneSprites(const art::Atlas& atlas, const std::filesystem::path& folder) {
    std::filesystem::remove_all(folder);
    if (atlas.loneSprites.empty()) return;
    std::filesystem::create_directory(folder);
    std::map<art::Picture, std::string> textures;
    for (const auto& [sprite, picture] : atlas.loneSprites) {
        const auto [texture, isNew] = textures.emplace(picture, sprite + ".png");
        if (isNew) WritePacked(folder / texture->second, picture);
        base::WriteFile(folder / (sprite + ".json"),
                        R"({ "Sprite": { "texture": ")" + texture->second + "\" } }");
    }
}

void MakeFiles(const char* folder, const char* symbolFont, const char* emojiFont, const char* table,
               const std::filesystem::path& description) {
    const std::string own = std::filesystem::path(table).parent_path() / "own";
    const art::Atlas atlas =
        art::MakeAtlas(art::ReadTable(base::ReadFile(table)), {own, folder}, symbolFont, emojiFont);
    Warn(table, folder, atlas);
    const art::Packing packing = art::Pack(atlas.pictures, atlas.companies);
    const std::string name = description.stem();
    const auto page = [&](size_t number) {
        return description.parent_path() / (name + "-" + std::to_string(number) + ".png");
    };
    const std::vector<art::Picture> pages = art::DrawPages(atlas, packing);
    for (size_t i = 0; i < pages.size(); ++i) WritePacked(page(i), pages[i]);
    // Removes the pages of an earlier, larger atlas.
    for (size_t i = pages.size(); std::filesystem::remove(PackedPath(page(i))); ++i) {
    }
    for (const auto& [texture, picture] : atlas.textures) {
        const std::filesystem::path path = description.parent_path() / (texture + ".png");
        WritePacked(path, picture);
        // If other textures repeated, their last row would be seen above the first one.
        const bool isRepeating = atlas.repeating.contains(texture);
        base::WriteFile(path.string() + ".json", isRepeating ? R"({ "isRepeating": true })" : "{}");
    }
    WriteLoneSprites(atlas, description.parent_path() / name);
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
