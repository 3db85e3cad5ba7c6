#pragma once

#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/text/ColorFont.h"
#include "engine/text/TextSprites.h"

namespace ui {

// The pictures of emoji. Each is drawn only once, and 64 of them share a texture.
class EmojiSheets {
public:
    EmojiSheets();

    // The collection in which texts find the registered sprites.
    engine::TextSprites& GetRoot() const { return *rootEmojiAsset; }
    size_t GetSheetCount() const { return textures.size(); }

    // Does nothing if the name has been drawn already. Texts show new emoji after the next Register(). Call
    // that once for many emoji, because each time the texts have to be laid out again.
    void Draw(const std::string& emoji, const std::string& name);
    void Register();

private:
    static constexpr int EMOJI_SIZE = 64;
    static constexpr int SHEET_TILES = 8;
    static constexpr int SHEET_SIZE = EMOJI_SIZE * SHEET_TILES;

    std::vector<uint8_t> TakePicture(const std::string& emoji) const;

    engine::Ref<engine::TextSprites> rootEmojiAsset;
    std::unique_ptr<engine::ColorFont> font;  // null if the system has no emoji font
    std::vector<std::unique_ptr<engine::Texture>> textures;
    std::vector<std::unique_ptr<engine::Sprite>> sprites;
    std::set<std::string> lookupName;
    // Both names of each unregistered sprite: the emoji itself, for input fields, and the name in tags.
    std::vector<std::pair<std::string, std::string>> unregistered;
};

}  // namespace ui
