#include "math/FPLut.h"

#include <cstring>
#include <stdexcept>
#include <utility>

namespace math {

namespace {

[[noreturn]] void Refuse(const std::string& name, const std::string& fault) {
    throw std::runtime_error("The lookup table " + name + " " + fault);
}

std::vector<int64_t> ReadEntries(const LutProvider& provider, const std::string& name) {
    const auto bytes = provider(name);
    if (!bytes) Refuse(name, "is missing");
    std::vector<int64_t> entries(bytes->size() / sizeof(int64_t));
    if (entries.empty() || bytes->size() % sizeof(int64_t) != 0)
        Refuse(name, "can't have " + std::to_string(bytes->size()) + " bytes");
    std::memcpy(entries.data(), bytes->data(), bytes->size());
    return entries;
}

}  // namespace

void LookupTable::NotLoaded() { throw std::logic_error("The lookup tables aren't loaded"); }

void FPLut::Init(const LutProvider& provider) {
    Load(provider, "FPSin", sin_lut);
    Load(provider, "FPCos", cos_lut);
    Load(provider, "FPTan", tan_lut);
    Load(provider, "FPAsin", asin_lut);
    Load(provider, "FPAcos", acos_lut);
    Load(provider, "FPAtan", atan_lut);
    Load(provider, "FPSqrt", sqrt_aprox_lut);
}

bool FPLut::IsLoaded() {
    return sin_lut.entries && cos_lut.entries && tan_lut && asin_lut && acos_lut.entries && atan_lut &&
           sqrt_aprox_lut.entries;
}

void FPLut::Load(const LutProvider& provider, const std::string& name, LookupTable& table) {
    const std::vector<int64_t> wide = ReadEntries(provider, name);
    if (std::cmp_not_equal(wide.size(), table.size))
        Refuse(name, "has " + std::to_string(wide.size()) + " entries, not " + std::to_string(table.size));
    auto entries = std::make_unique<int32_t[]>(wide.size());
    for (size_t i = 0; i < wide.size(); i++) {
        if (!std::in_range<int32_t>(wide[i])) Refuse(name, "has an entry beyond 32 bits");
        entries[i] = static_cast<int32_t>(wide[i]);
    }
    table.entries = std::move(entries);
}

void FPLut::Load(const LutProvider& provider, const std::string& name, bool& isThere) {
    isThere = !ReadEntries(provider, name).empty();
}

}  // namespace math
