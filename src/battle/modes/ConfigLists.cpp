#include "battle/modes/ConfigLists.h"

#include <fmt/format.h>

#include <span>

#include "battle/world/IdGenerator.h"
#include "math/json/JsonError.h"
#include "math/json/JsonExtensions.h"

namespace battle::ConfigLists {
namespace {

constexpr size_t idLength = 8;

bool HasArray(const math::JsonValue& document, std::string_view key) {
    const auto member = document.Find(key);
    return member && member->Type() == math::JsonType::Array;
}

}  // namespace

void Read(const math::JsonValue& document, std::string_view key, Configs& configs) {
    if (HasArray(document, key)) configs = ReadRequired(document, key);
}

Configs ReadRequired(const math::JsonValue& document, std::string_view key) {
    if (!HasArray(document, key)) throw math::JsonError(fmt::format("A level lacks its \"{}\"", key));
    Configs configs;
    math::GetArray(document, key,
                   [&](math::JsonValue unit) { configs.Add(EntityConfig::Deserialize(unit)); });
    return configs;
}

void Write(math::JsonWriter& writer, std::string_view key, const Configs& configs) {
    math::WriteArray(writer, key, [&] {
        for (const auto& config : configs) math::WriteObject(writer, [&] { config->Serialize(writer); });
    });
}

void ShortenIds(const Configs& configs, const Configs& all) {
    const std::span known(all.innerArray.get(), static_cast<size_t>(all.Count()));
    for (const auto& config : configs) {
        if (config->guid.size() > idLength) config->guid = IdGenerator::CreateId(known);
    }
}

}  // namespace battle::ConfigLists
