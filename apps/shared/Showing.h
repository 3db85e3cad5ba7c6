#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Script.h"
#include "engine/graphics/Window.h"

// Shows what the engine draws: in a window while time passes, or without a display in pictures, one frame
// after the other. A script may act in it.
class Showing {
public:
    // The script's pictures go to the folder. Throws with its name and line for a mistake in it.
    Showing(const std::string& title, glm::ivec2 size, std::optional<std::string> script, std::string folder);
    ~Showing();

    // Until the script is over, the window is closed, or the engine quits.
    void Run();

    // Without a display frames take no longer than they need. While this gives true they last as long as they
    // say, since somebody else needs the time.
    std::function<bool()> isWaiting = [] { return false; };

private:
    // Gives the names of the pictures to be taken after this frame.
    std::vector<std::string> PlayScript();
    void Save(const std::vector<std::string>& pictures);

    std::optional<std::string> path;
    std::optional<Script> script;
    std::string folder;
    engine::Window window;
};
