#pragma once

#include <string>

namespace shell {

// The game, from its first scene to the end of the program. Engine and assets are there before it, and the
// server is chosen.
class Game {
public:
    // With the link that the program was opened with, if there was one.
    explicit Game(std::string openingLink);
    ~Game();
};

}  // namespace shell
