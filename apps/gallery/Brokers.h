#pragma once

#include <string>

#include "engine/core/Event.h"

// Stand-ins for the services that the interface expects from the rest of the game.
class Brokers {
public:
    // Registers the stand-ins in a new container and makes it the active one.
    Brokers();
    ~Brokers();

    // Raised when a stand-in is called, with the name of the method.
    static inline engine::Event<const std::string&> asked;
};
