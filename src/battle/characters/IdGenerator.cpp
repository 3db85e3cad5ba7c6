#include "battle/characters/IdGenerator.h"

#include <sys/random.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <system_error>

#include "base/text/Base64.h"
#include "battle/characters/EntityConfig.h"

namespace battle::IdGenerator {

std::string CreateId() {
    // The system's random numbers can't be guessed. One call gets them all, because this runs during steps.
    std::array<uint8_t, 6> bytes;
    if (getentropy(bytes.data(), bytes.size()) != 0)
        throw std::system_error(errno, std::generic_category(), "No random bytes");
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
