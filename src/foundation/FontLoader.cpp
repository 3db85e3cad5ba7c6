/*
 * Chooses name materials by quality and searches the system's fonts. The materials come from the
 * loaded asset, so they need an instance, while the font functions are static and walk the
 * system's list on each call without storing anything.
 */
#include "foundation/FontLoader.h"

#include <algorithm>
#include <cctype>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/text/SystemFonts.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(FontLoader);

namespace {

bool IsSame(std::string_view a, std::string_view b) {
    // tolower is undefined for negative values, which a plain char may have beyond ASCII, hence
    // the cast.
    const auto lower = [](char letter) { return std::tolower(static_cast<unsigned char>(letter)); };
    return std::ranges::equal(a, b, {}, lower, lower);
}

}  // namespace

FontLoader* FontLoader::Instance() {
    engine::Resources& resources = engine::Engine::Get().resources;
    return resources.Has("FontLoader") ? resources.Load<FontLoader>("FontLoader") : nullptr;
}

engine::Material* FontLoader::GetMaterialForList(int quality) const {
    // Just 4 and 5 have materials of their own; every other value, negative ones included, gets
    // the normal one.
    return (quality == 4   ? legendaryFontMaterial
            : quality == 5 ? legendFontMaterial
                           : normalFontMaterial)
        .Get();
}

engine::Material* FontLoader::GetMaterialForChat(int quality) const {
    return (quality == 4   ? chatLegendaryFontMaterial
            : quality == 5 ? chatLegendFontMaterial
                           : chatNormalFontMaterial)
        .Get();
}

std::shared_ptr<const engine::FontFace> FontLoader::GetFontByName(std::string_view name) {
    for (const auto& [file, path] : engine::GetSystemFonts()) {
        // The family name is known only after loading, so each font is loaded until one matches.
        // Those that fail to load are skipped.
        const auto font = engine::LoadSystemFont(file);
        if (font && IsSame(font->GetFamilyName(), name)) return font;
    }
    return nullptr;
}

std::shared_ptr<const engine::FontFace> FontLoader::GetFontByFileName(std::string_view name,
                                                                      std::string& path) {
    path.clear();
    for (const auto& [file, place] : engine::GetSystemFonts()) {
        // Cuts at the last dot: "Sans.Bold.ttf" is compared as "Sans.Bold". A name without a dot
        // is compared whole.
        if (!IsSame(std::string_view(file).substr(0, file.rfind('.')), name)) continue;
        path = place;
        return engine::LoadSystemFont(file);
    }
    return nullptr;
}

void FontLoader::PrintAllFonts() {
    std::string lines = "System fonts:";
    for (const auto& [file, path] : engine::GetSystemFonts()) {
        const auto font = engine::LoadSystemFont(file);
        // A font that can't be loaded is listed by its file name.
        lines += "\n" + (font ? font->GetFamilyName() : file) + ": " + path;
    }
    engine::LogInfo(lines);
}

}  // namespace foundation
