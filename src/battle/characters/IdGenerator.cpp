#include "battle/characters/IdGenerator.h"

#include <algorithm>
#include <array>
#include <random>

#include "base/text/Base64.h"
#include "battle/characters/EntityConfig.h"

namespace battle::IdGenerator {

std::string CreateId() {
    // The system's own generator, which nobody can predict.
    std::random_device device;
    std::array<uint8_t, 6> bytes;
    for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(device());
    return base::ToBase64(bytes);
}

std::string CreateId(std::span<const std::shared_ptr<EntityConfig>> configs) {
    std::string id;
    do {
        id = CreateId();
    } while (std::ranges::any_of(configs, [&](const auto& config) { return config->GetGuid() == id; }));
    return id;
}

}  // namespace battle::IdGenerator
