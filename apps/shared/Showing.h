#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Script.h"
#include "ShowOptions.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Window.h"

// What frames cost so far.
struct FrameCosts {
    int frames = 0;
    double milliseconds = 0;  // of all together
    double longest = 0;
    int drawCalls = 0;  // of the frame with the most

    void Count(double frameMilliseconds, int calls);
};

// Shows what the engine draws: in a window while time passes, or without a display in pictures, one frame
// after the other. A script may act in it.
class Showing {
public:
    // Throws with name and line for a mistake in the script.
    Showing(const std::string& title, const ShowOptions& options);
    ~Showing();

    // Until the script is over, the window is closed, or the engine quits.
    void Run();

    // Without a display frames take no longer than they need. While this gives true they last as long as they
    // say, since somebody else needs the time.
    std::function<bool()> isWaiting = [] { return false; };
    // Counted with `bench`, without a driver: who measures something sets them back at its begin.
    FrameCosts costs;

private:
    // Gives the names of the pictures to be taken after this frame.
    std::vector<std::string> PlayScript();
    void Step();
    void Save(const std::vector<std::string>& pictures);

    const ShowOptions& options;
    std::optional<Script> script;
    // One or the other.
    std::unique_ptr<engine::Window> window;
    std::unique_ptr<engine::GraphicsDevice> counter;
    std::vector<float> heard;
};
