/*
 * Draws emoji into shared textures and makes their sprites known to texts. Draw gives each new
 * name the next tile, with a grey disc if there is no font or no picture, and queues the sprite.
 * Register adds the queued sprites to the collection. It finds them by position, so sprites and
 * unregistered must grow together and in the same order.
 */
#include "ui/emoji/EmojiSheets.h"

#include "base/diagnostics/Log.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/text/SystemFonts.h"

namespace ui {

namespace {

// The space around each picture, in pixels, so that neighbours don't bleed into it.
constexpr int margin = 1;

// Returns a grey disc, for emoji that can't be drawn.
std::vector<uint8_t> MakeDisc(int size) {
    std::vector<uint8_t> colors(size_t(size) * size * 4);
    const float radius = float(size) / 2;
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float distance = std::hypot(float(x) + 0.5f - radius, float(y) + 0.5f - radius);
            uint8_t* const pixel = &colors[(size_t(y) * size + x) * 4];
            pixel[0] = pixel[1] = pixel[2] = 128;
            // The edge fades over one pixel. With size 62, the pixel at (0, 30) is about 30.5 from
            // the centre, which leaves about 0.5 and gives an alpha of 126.
            pixel[3] = uint8_t(std::clamp(radius - distance, 0.0f, 1.0f) * 255);
        }
    }
    return colors;
}

}  // namespace

EmojiSheets::EmojiSheets()
    : rootEmojiAsset(engine::Engine::Get().resources.Load<engine::TextSprites>("Emoji/EmojisBase")) {
    const auto& files = engine::GetSystemFonts();
    if (const auto file = files.find("NotoColorEmoji.ttf"); file != files.end())
        font = engine::ColorFont::Load(file->second);
    if (!font) base::LogInfo("No emoji font is installed: emoji are shown as grey discs");
}

std::vector<uint8_t> EmojiSheets::TakePicture(const std::string& emoji) const {
    constexpr int size = EMOJI_SIZE - 2 * margin;
    const engine::ColorFont::Glyph glyph = font ? font->Draw(emoji) : engine::ColorFont::Glyph{};
    return glyph.colors.empty() ? MakeDisc(size) : FitIntoSquare(glyph, size);
}

void EmojiSheets::Draw(const std::string& emoji, const std::string& name) {
    if (!lookupName.insert(name).second) return;
    const int cell = int(sprites.size()) % (SHEET_TILES * SHEET_TILES);
    if (cell == 0)
        textures.push_back(
            std::make_unique<engine::Texture>(SHEET_SIZE, SHEET_SIZE, engine::TextureFormat::Color));
    engine::Texture& texture = *textures.back();
    const int x = cell % SHEET_TILES * EMOJI_SIZE;
    // Tiles fill the sheet from the highest y down. Cell 9 is in column 1 and row 1, so x is 64
    // and y is 512 - 2 * 64 = 384.
    const int y = SHEET_SIZE - (cell / SHEET_TILES + 1) * EMOJI_SIZE;
    constexpr int size = EMOJI_SIZE - 2 * margin;
    texture.Write({x + margin, y + margin, size, size}, TakePicture(emoji).data());

    auto sprite = std::make_unique<engine::Sprite>(texture);
    sprite->rect = {0, 0, EMOJI_SIZE, EMOJI_SIZE};
    sprite->textureRect = {float(x), float(y), EMOJI_SIZE, EMOJI_SIZE};
    sprites.push_back(std::move(sprite));
    unregistered.emplace_back(emoji, name);
}

void EmojiSheets::Register() {
    // The queued sprites are the last ones. With 70 sprites, 3 of them queued, this starts at 67.
    size_t sprite = sprites.size() - unregistered.size();
    for (auto& [emoji, name] : unregistered) {
        rootEmojiAsset->Add(std::move(emoji), *sprites[sprite]);
        // Only the second Add advances the index, so both names lead to the same sprite.
        rootEmojiAsset->Add(std::move(name), *sprites[sprite++]);
    }
    unregistered.clear();
}

}  // namespace ui
