#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Data;
class DataReader;

// The names of up to 32 layers, by which cameras and rays select objects. Set before any template is loaded.
struct Layers {
    std::vector<std::string> names{"Default"};

    // Throws for an unknown name. Otherwise a misspelt mask would silently miss objects.
    uint8_t Find(std::string_view name) const;
    uint32_t GetMask(std::string_view name) const { return 1u << Find(name); }
};

// A set of layers, one bit each. In a template: a name or a list of names.
struct LayerMask {
    uint32_t bits = ~0u;

    LayerMask() = default;
    LayerMask(uint32_t bits) : bits(bits) {}
    bool Has(uint8_t layer) const { return layer < 32 && bits >> layer & 1; }
    void ReadData(const Data& data, DataReader& reader);
};

// Reads the name of a layer, and returns its number.
uint8_t ReadLayer(const Data& data);

}  // namespace engine
