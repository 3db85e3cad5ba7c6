#include "math/FileLutProvider.h"

#include <fstream>
#include <sstream>
#include <utility>

namespace math {

LutProvider FileLutProvider(std::filesystem::path folder) {
    return [folder = std::move(folder)](const std::string& name) -> std::optional<std::vector<uint8_t>> {
        std::ifstream file(folder / name, std::ios::binary);
        if (!file) return std::nullopt;
        const std::string content = (std::ostringstream() << file.rdbuf()).str();
        return std::vector<uint8_t>(content.begin(), content.end());
    };
}

}  // namespace math
