// Writes the lookup tables of the simulation into a folder: lookup_tables FOLDER.

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <string_view>
#include <vector>

#include "base/files/Files.h"

namespace {

// The value 1.0 in raw units. Pi below is 3.14159265 * 65536, rounded to 205887.
constexpr int one = 65536;
constexpr int pi = 205887;

struct Table {
    const char* name;
    double (*function)(double);
    // The argument of the first entry and the way to the next, in raw units.
    int first, step, size;
};

// The sizes ending in "+ 1" include both ends of a range, so the sine has 411775 entries. The
// square root starts at raw 65536 and goes up in threes to 65536 + 3 * 65535 = 262141, just below
// 4.0.
constexpr Table tables[] = {
    {"FPSin", std::sin, -pi, 1, 2 * pi + 1},     {"FPCos", std::cos, -pi, 1, 2 * pi + 1},
    {"FPTan", std::tan, -pi, 1, 2 * pi + 1},     {"FPAsin", std::asin, -one, 1, 2 * one + 1},
    {"FPAcos", std::acos, -one, 1, 2 * one + 1}, {"FPAtan", std::atan, -one, 1, 2 * one + 1},
    {"FPSqrt", std::sqrt, one, 3, one},
};

void Write(const Table& table, const std::filesystem::path& folder) {
    // Needs 64 bits: beside pi / 2 the tangent's raw values exceed 14 billion.
    std::vector<int64_t> entries;
    for (int i = 0; i < table.size; i++) {
        const double argument = static_cast<double>(table.first + i * table.step) / one;
        // For example, the first entry of FPAtan is atan(-1) * 65536, rounded to -51472.
        entries.push_back(std::llround(table.function(argument) * one));
    }
    // The file has no header and keeps this machine's byte order, so its reader has to know the
    // first argument and the step.
    base::WriteFile(folder / table.name, std::string_view(reinterpret_cast<const char*>(entries.data()),
                                                          entries.size() * sizeof(int64_t)));
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fprintf(stderr, "Usage: lookup_tables FOLDER\n");
        return 2;
    }
    try {
        std::filesystem::create_directories(argv[1]);
        for (const Table& table : tables) Write(table, argv[1]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "lookup_tables: %s\n", error.what());
        return 1;
    }
}
