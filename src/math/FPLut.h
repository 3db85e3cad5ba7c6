#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "math/FP.h"

namespace math {

// The bytes of a table, and the object that keeps them in memory, if there is one.
struct LutBytes {
    std::span<const uint8_t> bytes;
    std::shared_ptr<const void> owner;
};

// Returns the table of this name, or nothing if there is none.
using LutProvider = std::function<std::optional<LutBytes>(const std::string& name)>;

// A table of fixed-point numbers, which are read in place, not copied.
class LookupTable {
public:
    constexpr explicit LookupTable(int32_t size) : size(size) {}

    // The index isn't checked. Throws if the table wasn't loaded.
    FP operator[](int64_t index) const {
        if (!entries) NotLoaded();
        int64_t raw;
        std::memcpy(&raw, entries + index * static_cast<int64_t>(sizeof(raw)), sizeof(raw));
        return FP(raw);
    }

private:
    friend class FPLut;
    [[noreturn]] static void NotLoaded();

    int32_t size;
    const uint8_t* entries = nullptr;
    std::shared_ptr<const void> owner;
};

// The tables that FPMath uses, shared by all battles. All machines need the same ones for the same results.
class FPLut {
public:
    // Sine and cosine from -Pi to Pi and arc cosine from -1.0 to 1.0, an entry for each raw value.
    static inline constinit LookupTable sin_lut{411775}, cos_lut{411775}, acos_lut{131073};
    // Square root from 1.0 to 4.0, an entry for every third raw value.
    static inline constinit LookupTable sqrt_aprox_lut{65536};
    // Whether these tables were found. They have to exist, but nothing reads them.
    static inline bool tan_lut, asin_lut, atan_lut;

    // Loads all tables, or throws at the first that is missing or has the wrong size.
    static void Init(const LutProvider& provider);
    static bool IsLoaded();

    static void Load(const LutProvider& provider, const std::string& name, LookupTable& table);
    static void Load(const LutProvider& provider, const std::string& name, bool& isThere);
};

}  // namespace math
