/*
 * Supplies lookup tables by mapping files read-only into memory, giving no table when a file can't
 * be used.
 */
#include "math/FileLutProvider.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <utility>

namespace math {

namespace {

// Only the tables that are read cost memory.
std::optional<LutBytes> Map(const std::filesystem::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    struct stat status {};
    // Mapping a length of 0 fails, and a directory can't serve as a table.
    const bool isFile = fstat(file, &status) == 0 && S_ISREG(status.st_mode) && status.st_size > 0;
    const auto size = static_cast<size_t>(status.st_size);
    void* const start = isFile ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    // The mapping stays valid after its descriptor is closed.
    close(file);
    if (start == MAP_FAILED) return std::nullopt;
    // The deleter keeps the size, because munmap needs it.
    return LutBytes{{static_cast<const uint8_t*>(start), size},
                    {start, [size](void* mapped) { munmap(mapped, size); }}};
}

}  // namespace

LutProvider FileLutProvider(std::filesystem::path folder) {
    return [folder = std::move(folder)](const std::string& name) { return Map(folder / name); };
}

}  // namespace math
