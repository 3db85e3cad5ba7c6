#pragma once

#include <memory>
#include <span>
#include <string>

namespace battle {

class EntityConfig;

namespace IdGenerator {

// Returns an id of eight random characters.
std::string CreateId();
// Returns an id that none of these units has.
std::string CreateId(std::span<const std::shared_ptr<EntityConfig>> configs);

}  // namespace IdGenerator
}  // namespace battle
