#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/resources/Asset.h"
#include "engine/text/FontFace.h"
#include "engine/text/FontFamily.h"

namespace foundation {

// The materials for player names, and the fonts of the system. "quality" is the index of the name's colour.
class FontLoader : public engine::Asset {
public:
    // The resource "FontLoader", or null if it doesn't exist.
    static FontLoader* Instance();

    engine::Material* GetMaterialForList(int quality) const;
    engine::Material* GetMaterialForChat(int quality) const;

    // Finds a font by its family name, ignoring case. Null if the system has no such font.
    static std::shared_ptr<const engine::FontFace> GetFontByName(std::string_view name);
    // Finds a font by its file name without the extension, and sets "path" to that file.
    static std::shared_ptr<const engine::FontFace> GetFontByFileName(std::string_view name,
                                                                     std::string& path);
    static void PrintAllFonts();

private:
    engine::Ref<engine::Material> normalFontMaterial, legendaryFontMaterial, legendFontMaterial;
    engine::Ref<engine::Material> chatNormalFontMaterial, chatLegendaryFontMaterial, chatLegendFontMaterial;
    std::vector<engine::Ref<engine::FontFamily>> listFonts;

    ENGINE_CLASS(FontLoader, (engine::Asset),
                 (normalFontMaterial, legendaryFontMaterial, legendFontMaterial, chatNormalFontMaterial,
                  chatLegendaryFontMaterial, chatLegendFontMaterial, listFonts))
};

}  // namespace foundation
