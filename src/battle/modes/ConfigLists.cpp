/*
 * Moves lists of units between JSON and memory, and replaces long unit ids with generated ones.
 */
#include "battle/modes/ConfigLists.h"

#include <fmt/format.h>

#include <span>

#include "battle/world/EntityConfig.h"
#include "battle/world/IdGenerator.h"
#include "math/json/JsonError.h"
#include "math/json/JsonExtensions.h"

namespace battle::ConfigLists {
namespace {

constexpr size_t idLength = 8;

}  // namespace

void Read(const math::JsonValue& document, std::string_view key, Configs& configs) {
    const auto units = document.Find(key, math::JsonType::Array);
    if (!units) return;
    // Cleared only once the array is found, so a missing key leaves the caller's list as it was.
    configs.Clear();
    math::GetArray(*units, [&](math::JsonValue unit) { configs.Add(EntityConfig::Deserialize(unit)); });
}

Configs ReadRequired(const math::JsonValue& document, std::string_view key) {
    // Read skips a missing array silently, so it is checked here first. An empty array is
    // accepted.
    if (!document.Find(key, math::JsonType::Array))
        throw math::JsonError(fmt::format("A level lacks its \"{}\"", key));
    Configs configs;
    Read(document, key, configs);
    return configs;
}

void Write(math::JsonWriter& writer, std::string_view key, const Configs& configs) {
    math::WriteArray(writer, key, [&] {
        for (const auto& config : configs) math::WriteObject(writer, [&] { config->Serialize(writer); });
    });
}

void ShortenIds(const Configs& configs, const Configs& all) {
    // A view, not a copy: if both lists share units, an id assigned in the loop is known to the
    // next call.
    const std::span known(all.innerArray.get(), static_cast<size_t>(all.Count()));
    for (const auto& config : configs) {
        if (config->guid.size() > idLength) config->guid = IdGenerator::CreateId(known);
    }
}

}  // namespace battle::ConfigLists
