// Writes the lookup tables of the simulation into a folder: lookup_tables FOLDER.

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <vector>

namespace {

constexpr int One = 65536;
constexpr int Pi = 205887;

struct Table {
    const char* name;
    double (*function)(double);
    // The argument of the first entry and the way to the next, in raw units.
    int first, step, size;
};

constexpr Table Tables[] = {
    {"FPSin", std::sin, -Pi, 1, 2 * Pi + 1},     {"FPCos", std::cos, -Pi, 1, 2 * Pi + 1},
    {"FPTan", std::tan, -Pi, 1, 2 * Pi + 1},     {"FPAsin", std::asin, -One, 1, 2 * One + 1},
    {"FPAcos", std::acos, -One, 1, 2 * One + 1}, {"FPAtan", std::atan, -One, 1, 2 * One + 1},
    {"FPSqrt", std::sqrt, One, 3, One},
};

bool Write(const Table& table, const std::filesystem::path& folder) {
    std::vector<int64_t> entries;
    for (int i = 0; i < table.size; i++) {
        const double argument = static_cast<double>(table.first + i * table.step) / One;
        entries.push_back(std::llround(table.function(argument) * One));
    }
    std::ofstream file(folder / table.name, std::ios::binary);
    file.write(reinterpret_cast<const char*>(entries.data()),
               static_cast<std::streamsize>(entries.size() * sizeof(int64_t)));
    file.close();
    return !file.fail();
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fprintf(stderr, "Usage: lookup_tables FOLDER\n");
        return 2;
    }
    std::filesystem::create_directories(argv[1]);
    for (const Table& table : Tables) {
        if (!Write(table, argv[1])) {
            std::fprintf(stderr, "Can't write %s\n", table.name);
            return 1;
        }
    }
}
