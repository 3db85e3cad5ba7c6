#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Script.h"
#include "ShowOptions.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Window.h"

// What frames cost so far.
struct FrameCosts {
    int frames = 0;
    double milliseconds = 0;  // of all together
    double longest = 0;
    int drawCalls = 0;  // of the frame with the most
    int vertices = 0;   // sent in all together

    void Count(double frameMilliseconds, const engine::FrameStatistics& statistics);
};

// One that took long, and the textures that were read for it.
struct SlowFrame {
    double milliseconds = 0;  // of the processor, for the main thread
    double second = 0;        // of the program's time
    std::vector<std::string> newTextures = {};
};

// Shows what the engine draws: in a window while time passes, or without a display in pictures, one frame
// after the other. A script may act in it.
class Showing {
public:
    // Throws with name and line for a mistake in the script. Without one `unseen` is played where there is no
    // display.
    Showing(const std::string& title, const ShowOptions& options, std::string_view unseen = {});
    ~Showing();

    // Until the script is over, its time has come, the window is closed, or the engine quits. Throws with
    // name and line for what the script finds otherwise than it says. False when it wasn't played to its end.
    bool Run();
    void RunFrames(int count);
    // Of the next frame.
    engine::Picture TakePicture();
    // What frames cost from now on, without a driver. Nothing is seen in the window any more.
    FrameCosts Measure(int frames);

    // Each that the script takes, and its name.
    engine::Event<const std::string&, const engine::Picture&> pictureTaken;
    Trace trace;

    // Without a display frames take no longer than they need. While this gives true they last as long as they
    // say, since somebody else needs the time.
    std::function<bool()> isWaiting = [] { return false; };
    // While this gives true something covers the screen, and frames may take as long as they want.
    std::function<bool()> isCovered = [] { return false; };
    // Counted with `bench`, without a driver: who measures something sets them back at its begin.
    FrameCosts costs;
    // The slowest ones with `bench` that somebody could see.
    std::vector<SlowFrame> slowest;
    // The longest time for which the screen kept its picture, since textures weren't read yet.
    struct Standstill {
        int frames = 0;
        double second = 0;
    } standstill;

private:
    bool IsOver() const;
    void RunFrame();
    void RunLiveFrame();
    void Step();
    void KeepSlowest(double milliseconds);
    void WaitForTextures(double spentMilliseconds);
    void Save(const std::vector<Script::Shot>& shots);
    void Compare(const Script::Shot& shot, const engine::Picture& picture) const;
    bool EndScript();
    std::string GetScriptName() const { return options.script.value_or("The script"); }

    const ShowOptions& options;
    std::optional<Script> script;
    // Those that later ones are compared with.
    std::map<std::string, engine::Picture, std::less<>> pictures;
    // One or the other.
    std::unique_ptr<engine::Window> window;
    std::unique_ptr<engine::GraphicsDevice> counter;
    std::vector<float> heard;
    std::chrono::steady_clock::time_point lastFrame = std::chrono::steady_clock::now();
    int keptFrames = 0;
};
