/*
 * Keeps a shader together with the vectors, textures and switched-on keywords set for it. Each
 * kind lives in a list sorted by id, so getters search by halving and setters insert at the place
 * the search returns; code that bypasses the setters must keep that order. Loading fills the lists
 * through the same setters and then checks the names against the shader. Drawing code can ask for
 * keyword bits, for per-vertex values, and whether two materials fit in one draw call.
 */
#include "engine/graphics/Material.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Material);

namespace {

// Returns the first item whose id isn't smaller, and whether it has this id. If not, the iterator
// is where an insertion keeps the order: with ids 3 and 8, looking for 5 gives the item 8 and
// false.
template <class List>
auto FindId(List& list, int id) {
    const auto found = std::ranges::lower_bound(list, id, {}, [](const auto& item) { return item.id; });
    return std::pair(found, found != list.end() && found->id == id);
}

// The static keeps the id, so the name is looked up only on the first call.
int GetMainTextureId() {
    static const int id = GetNameId("_MainTex");
    return id;
}

}  // namespace

void Material::Values::ReadData(const Data& data, DataReader& reader) {
    if (data.kind != Data::Kind::Map) FailKind(data, "a map");
    // A temporary material lends its setters, which sort the values whatever their order in the
    // data. The old values are replaced only at the end, so they survive an exception.
    Material read;
    for (const Data& item : data.items) {
        const int id = GetNameId(item.name);
        if (item.kind == Data::Kind::Flag) {
            read.SetKeyword(id, item.flag);
        } else if (item.kind == Data::Kind::Text && !item.text.starts_with('#')) {
            Ref<Texture> texture;
            ReadValue(item, texture, reader);
            read.SetTexture(id, texture.Get());
        } else {
            // A list with fewer than four numbers leaves the other components 0.
            glm::vec4 vector(0);
            if (item.kind == Data::Kind::List)
                ReadNumbers(item, {&vector.x, std::min<size_t>(item.items.size(), 4)});
            else
                ReadValue(item, vector, reader);
            read.SetVector(id, vector);
        }
    }
    *this = std::move(read.values);
}

// Checks all names, because a misspelled one would have no visible effect.
void Material::OnFieldsLoaded() {
    // This has to come first, as the checks below use the shader without testing it.
    if (!shader) throw std::runtime_error(GetName() + ": a material needs a shader");
    const auto check = [this](int id, bool isKnown) {
        if (!isKnown)
            throw std::runtime_error(GetName() + ": the shader " + shader->GetName() + " has no " +
                                     engine::GetName(id));
    };
    for (const Value& value : values.vectors) check(value.id, HasProperty(value.id));
    for (const Picture& picture : values.pictures) check(picture.id, HasProperty(picture.id));
    for (const int id : values.keywords) check(id, std::ranges::count(shader->GetKeywords(), id) > 0);
}

void Material::CopyFrom(const Material& other) {
    shader = other.shader;
    values = other.values;
}

bool Material::HasProperty(int id) const { return shader && shader->FindProperty(id); }

// Falls back from the value set here to the shader's initial value, then to zeros if there is no
// shader or it lacks the property.
glm::vec4 Material::GetVector(int id) const {
    if (const auto [found, isSet] = FindId(values.vectors, id); isSet) return found->vector;
    const Shader::Property* property = shader ? shader->FindProperty(id) : nullptr;
    return property ? property->initial : glm::vec4(0);
}

void Material::SetVector(int id, const glm::vec4& value) {
    const auto [found, isSet] = FindId(values.vectors, id);
    if (isSet)
        found->vector = value;
    else
        values.vectors.insert(found, {id, value});
}

Texture* Material::GetTexture(int id) const {
    const auto [found, isSet] = FindId(values.pictures, id);
    return isSet ? found->texture.Get() : nullptr;
}

// A null texture is stored as an entry too. GetTexture() can't tell it from an unset one, but
// IsSame() can.
void Material::SetTexture(int id, Texture* value) {
    const auto [found, isSet] = FindId(values.pictures, id);
    if (isSet)
        found->texture = value;
    else
        values.pictures.insert(found, {id, value});
}

Texture* Material::GetMainTexture() const { return GetTexture(GetMainTextureId()); }
void Material::SetMainTexture(Texture* value) { SetTexture(GetMainTextureId(), value); }

bool Material::IsOn(int keyword) const { return std::ranges::binary_search(values.keywords, keyword); }

void Material::SetKeyword(int keyword, bool isOn) {
    auto& keywords = values.keywords;
    const auto place = std::ranges::lower_bound(keywords, keyword);
    const bool wasOn = place != keywords.end() && *place == keyword;
    if (isOn && !wasOn) keywords.insert(place, keyword);
    if (!isOn && wasOn) keywords.erase(place);
}

// Bit positions follow the shader's list, not the sorted ids: if the first and third of its
// keywords are on, the result is 1 + 4 = 5. Keywords that the shader doesn't list add nothing.
uint32_t Material::GetKeywordBits() const {
    if (!shader) return 0;
    uint32_t bits = 0;
    const auto& known = shader->GetKeywords();
    for (size_t i = 0; i < known.size(); ++i)
        if (IsOn(known[i])) bits |= 1u << i;
    return bits;
}

int Material::GetPassCount() const { return shader ? static_cast<int>(shader->GetPasses().size()) : 0; }

const std::string& Material::GetPassName(int pass) const {
    if (pass < 0 || pass >= GetPassCount()) throw std::out_of_range("The material has no such pass");
    return shader->GetPasses()[static_cast<size_t>(pass)].name;
}

Shader::EachValues Material::GetEachValues() const {
    Shader::EachValues each{};
    if (!shader) return each;
    // Only the x component is taken, and slots beyond the shader's list keep their initial value.
    for (size_t i = 0; i < shader->GetEach().size(); ++i) each[i] = GetFloat(shader->GetEach()[i]);
    return each;
}

bool Material::IsSame(const Material& other) const {
    if (this == &other) return true;
    if (shader != other.shader || values.pictures != other.values.pictures ||
        values.keywords != other.values.keywords)
        return false;
    // Values listed in the shader's GetEach() are left out of the comparison. One filter serves
    // both materials, because their shaders are equal by now.
    const auto isShared = [this](const Value& value) {
        return !shader || std::ranges::count(shader->GetEach(), value.id) == 0;
    };
    return std::ranges::equal(values.vectors | std::views::filter(isShared),
                              other.values.vectors | std::views::filter(isShared));
}

}  // namespace engine
