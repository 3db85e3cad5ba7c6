#pragma once

#include <string>

#include "engine/core/Event.h"

// They stand for the rest of the game, as far as the interface asks for it.
class Brokers {
public:
    // Puts them into a container for everything that follows.
    Brokers();
    ~Brokers();

    // What they are asked, for whoever writes it down.
    static inline engine::Event<const std::string&> asked;
};
