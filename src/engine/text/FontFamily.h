#pragma once

#include "engine/resources/Asset.h"
#include "engine/text/Font.h"

namespace engine {

// A font that texts refer to by name. Its files are resources, or else fonts of the system:
//     { "FontFamily": { "regular": ["Fonts/Title.ttf"], "bold": ["Fonts/TitleBold.ttf"] } }
// Letters that the first file lacks come from the next, then from the fallbacks, at last from the system.
class FontFamily : public Asset {
public:
    const std::shared_ptr<const Font>& GetFont() const { return font; }

private:
    void OnFieldsLoaded() override;

    std::vector<std::string> regular;
    std::vector<std::string> bold;
    std::vector<Ref<FontFamily>> fallbacks;

    Font::Faces regularFaces;
    Font::Faces boldFaces;
    std::shared_ptr<const Font> font;

    ENGINE_CLASS(FontFamily, (Asset), (regular, bold, fallbacks))
};

}  // namespace engine
