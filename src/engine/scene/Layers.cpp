/*
 * Translates layer names into numbers from 0 to 31 and into masks with one bit per layer.
 * ReadLayer() checks the name first, so that an error can refer to the data, and then leaves the
 * lookup to Find().
 */
#include "engine/scene/Layers.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/types/DataReader.h"

namespace engine {

uint8_t Layers::Find(std::string_view name) const {
    const auto found = std::ranges::find(names, name);
    // A 33rd name counts as unknown, because its bit wouldn't fit into a 32-bit mask.
    if (found == names.end() || found - names.begin() >= 32)
        throw std::invalid_argument(fmt::format("There is no layer \"{}\"", name));
    return static_cast<uint8_t>(found - names.begin());
}

uint8_t ReadLayer(const Data& data) {
    if (data.kind != Data::Kind::Text) FailKind(data, "the name of a layer");
    const Layers& layers = Engine::Get().layers;
    const std::vector<std::string_view> names(layers.names.begin(), layers.names.end());
    if (std::ranges::find(names, data.text) == names.end()) FailUnknown(data, "layer", data.text, names);
    return layers.Find(data.text);
}

void LayerMask::ReadData(const Data& data, DataReader&) {
    bits = 0;
    if (data.kind != Data::Kind::List) {
        bits = 1u << ReadLayer(data);
        return;
    }
    // Layers 0 and 2 give 1 | 4 = 5. An empty list leaves 0, which contains no layer.
    for (const Data& item : data.items) bits |= 1u << ReadLayer(item);
}

}  // namespace engine
