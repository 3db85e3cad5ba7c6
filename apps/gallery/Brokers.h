#pragma once

#include <string>

#include "engine/core/Event.h"

// They stand for the rest of the game, as far as the interface asks for it.
namespace Brokers {

// Puts them into a container for everything that follows.
void Register();

// What they are asked, for whoever writes it down.
inline engine::Event<const std::string&> asked;

}  // namespace Brokers
