#pragma once

#include <string>

namespace shell {

// The game, from its first scene to the end of the program. Create it when the engine and the assets are
// ready and the server is chosen.
class Game {
public:
    // The link that the program was opened with; may be empty.
    explicit Game(std::string openingLink);
    ~Game();
};

}  // namespace shell
