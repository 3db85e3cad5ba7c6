/*
 * Gets the lookup tables from a provider, checks their sizes and points the shared tables at the
 * bytes without copying them. Init has to succeed before FPMath reads the tables. If it throws,
 * the tables that were already set stay set.
 */
#include "math/FPLut.h"

#include <cstring>
#include <stdexcept>
#include <utility>

namespace math {

namespace {

[[noreturn]] void Refuse(const std::string& name, const std::string& fault) {
    throw std::runtime_error("The lookup table " + name + " " + fault);
}

constexpr size_t entrySize = sizeof(int64_t);

LutBytes ReadEntries(const LutProvider& provider, const std::string& name) {
    auto found = provider(name);
    if (!found) Refuse(name, "is missing");
    const size_t size = found->bytes.size();
    // Entries are 8 bytes each, so another remainder would mean a table cut off in the middle of
    // one.
    if (size == 0 || size % entrySize != 0) Refuse(name, "can't have " + std::to_string(size) + " bytes");
    return *std::move(found);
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
    const auto [bytes, owner] = ReadEntries(provider, name);
    const size_t count = bytes.size() / entrySize;
    // Reads don't check their index, so this exact match keeps them in bounds. The sine table
    // needs 411775 entries, or 3294200 bytes.
    if (std::cmp_not_equal(count, table.size))
        Refuse(name, "has " + std::to_string(count) + " entries, not " + std::to_string(table.size));
    table.entries = bytes.data();
    // Keeps the bytes alive. If the provider gives no owner, they have to outlive the table by
    // themselves.
    table.owner = owner;
}

void FPLut::Load(const LutProvider& provider, const std::string& name, bool& isThere) {
    // ReadEntries throws for a missing or empty table, so whenever it returns, this is true.
    isThere = !ReadEntries(provider, name).bytes.empty();
}

}  // namespace math
