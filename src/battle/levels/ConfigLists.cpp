/*
 * Converts lists of units between JSON arrays and Configs, and shortens the ids of units in place.
 */
#include "battle/levels/ConfigLists.h"

#include <fmt/format.h>

#include <span>

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/IdGenerator.h"

namespace battle::ConfigLists {
namespace {

constexpr size_t idLength = 8;

}  // namespace

void Read(const base::JsonValue& document, std::string_view key, Configs& configs) {
    const auto units = document.Find(key, base::JsonType::Array);
    if (!units) return;
    // Clears only once the array is found: a missing key keeps the old units, an empty array
    // removes them.
    configs.Clear();
    base::GetArray(*units, [&](base::JsonValue unit) { configs.Add(EntityConfig::Deserialize(unit)); });
}

Configs ReadRequired(const base::JsonValue& document, std::string_view key) {
    // Read() would silently skip a missing array, so this has to be checked first.
    if (!document.Find(key, base::JsonType::Array))
        throw base::JsonError(fmt::format("A level lacks its \"{}\"", key));
    Configs configs;
    Read(document, key, configs);
    return configs;
}

void Write(base::JsonWriter& writer, std::string_view key, const Configs& configs) {
    base::WriteArray(writer, key, [&] {
        for (const auto& config : configs) base::WriteObject(writer, [&] { config->Serialize(writer); });
    });
}

void ShortenIds(const Configs& configs, const Configs& all) {
    const std::span known(all.innerArray.get(), static_cast<size_t>(all.Count()));
    for (const auto& config : configs) {
        // An id of 8 characters stays, one of 9 is replaced. The span refers to the units
        // themselves, so ids given earlier in this loop are seen too if their units are in "all".
        if (config->guid.size() > idLength) config->guid = IdGenerator::CreateId(known);
    }
}

}  // namespace battle::ConfigLists
