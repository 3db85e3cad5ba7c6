/*
 * Loads the faces that a font family names, from the resources or else from the system, and builds
 * one Font from them. A name found in neither throws, so a family never gets a font with a gap in
 * its list.
 */
#include "engine/text/FontFamily.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/text/SystemFonts.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(FontFamily);

namespace {

std::shared_ptr<const FontFace> LoadFace(const std::string& name) {
    const Resources& resources = Engine::Get().resources;
    auto face = resources.Has(name) ? FontFace::Decode(resources.ReadFile(name)) : LoadSystemFont(name);
    if (!face) throw std::runtime_error(fmt::format("There is no font \"{}\"", name));
    return face;
}

}  // namespace

// The lists are cleared first, so that loading the fields again doesn't double the faces. A
// fallback's lists already include its own fallbacks, so they must be filled before this runs.
void FontFamily::OnFieldsLoaded() {
    regularFaces.clear();
    boldFaces.clear();
    for (const std::string& name : regular) regularFaces.push_back(LoadFace(name));
    for (const std::string& name : bold) boldFaces.push_back(LoadFace(name));
    for (const auto& family : fallbacks) {
        if (!family) continue;
        regularFaces.insert(regularFaces.end(), family->regularFaces.begin(), family->regularFaces.end());
        boldFaces.insert(boldFaces.end(), family->boldFaces.begin(), family->boldFaces.end());
    }
    font = std::make_shared<const Font>(regularFaces, boldFaces);
}

}  // namespace engine
