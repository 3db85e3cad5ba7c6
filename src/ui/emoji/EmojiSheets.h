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

// The pictures of emoji, each drawn once, side by side on textures of 64.
class EmojiSheets {
public:
    EmojiSheets();

    // In which texts find what was drawn.
    engine::TextSprites& GetRoot() const { return *rootEmojiAsset; }
    size_t GetSheetCount() const { return textures.size(); }

    // Nothing for a name that is drawn already. Texts see it after the next Register: together, since each
    // time they have to be laid out again.
    void Draw(const std::string& emoji, const std::string& name);
    void Register();

private:
    static constexpr int EMOJI_SIZE = 64;
    static constexpr int SHEET_TILES = 8;
    static constexpr int SHEET_SIZE = EMOJI_SIZE * SHEET_TILES;

    std::vector<uint8_t> TakePicture(const std::string& emoji) const;

    engine::Ref<engine::TextSprites> rootEmojiAsset;
    std::unique_ptr<engine::ColorFont> font;  // none where the system lacks it
    std::vector<std::unique_ptr<engine::Texture>> textures;
    std::vector<std::unique_ptr<engine::Sprite>> sprites;
    std::set<std::string> lookupName;
    // What the last sprites are called: by the emoji, as it stands in a field, and by name.
    std::vector<std::pair<std::string, std::string>> unregistered;
};

}  // namespace ui
