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

// The costs of several frames, in processor time of the main thread.
struct FrameCosts {
    int frames = 0;
    double milliseconds = 0;  // of all frames together
    double longest = 0;
    int drawCalls = 0;  // of the frame with the most
    int vertices = 0;   // of all frames together

    void Count(double frameMilliseconds, const engine::FrameStatistics& statistics);
};

// A slow frame, and the textures that were used for the first time in it.
struct SlowFrame {
    double milliseconds = 0;  // processor time of the main thread
    double second = 0;        // of the program's time
    std::vector<std::string> newTextures = {};
};

// The main loop of a program that shows something: in a window in real time, or without a display as fast as
// possible, drawing only the frames of which a picture is wanted. A script may provide the input.
class Showing {
public:
    // Throws with file and line for a mistake in the script. "unseen" is the script to play without a display
    // if the options name none.
    Showing(const std::string& title, const ShowOptions& options, std::string_view unseen = {});
    ~Showing();

    // Runs until the script ends, the time is up, the window is closed, or the engine quits. Throws with file
    // and line if the script finds a fault. Returns false if it wasn't played to its end.
    bool Run();
    void RunFrames(int count);
    // Runs a frame and returns its picture.
    engine::Picture TakePicture();
    // Measures frames without a graphics driver. From then on the window isn't updated.
    FrameCosts Measure(int frames);

    // Raised for each picture that the script takes, with its name.
    engine::Event<const std::string&, const engine::Picture&> pictureTaken;
    Trace trace;

    // Without a display, frames run as fast as possible. While this returns true they run in real time,
    // because another program needs the time.
    std::function<bool()> isWaiting = [] { return false; };
    // While this returns true something covers the screen, and slow frames don't matter.
    std::function<bool()> isCovered = [] { return false; };
    // Counted with the option --bench. Reset it before a measurement.
    FrameCosts costs;
    // The slowest frames with --bench, except while the screen was covered.
    std::vector<SlowFrame> slowest;
    // The longest time for which the screen kept its picture, because textures were still being read.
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
    // Pictures that later ones are compared with.
    std::map<std::string, engine::Picture, std::less<>> pictures;
    // Without a graphics driver there is no window, and "counter" only counts what would be drawn.
    std::unique_ptr<engine::Window> window;
    std::unique_ptr<engine::GraphicsDevice> counter;
    std::vector<float> heard;
    std::chrono::steady_clock::time_point lastFrame = std::chrono::steady_clock::now();
    int keptFrames = 0;
};
