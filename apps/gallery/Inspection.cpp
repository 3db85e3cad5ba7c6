#include "Inspection.h"

#include <fmt/format.h>

#include <ctime>

namespace {

// The number of frames in which nothing should change, and over which costs are averaged.
constexpr int frames = 30;
constexpr int mostDrawCalls = 100;
// The limit for a frame, far more than any scene needs. With the sanitizers everything is slower.
#ifdef __SANITIZE_ADDRESS__
constexpr double mostMilliseconds = 1000;
#else
constexpr double mostMilliseconds = 8;
#endif

}  // namespace

bool Inspect(Showing& showing) {
    const engine::Picture before = showing.TakePicture();
    showing.RunFrames(frames);
    const bool isStill = showing.TakePicture() == before;
    showing.Measure(0);
    const std::clock_t start = std::clock();
    showing.RunFrames(frames);
    // Processor time doesn't depend on what else the machine is doing.
    const double milliseconds = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / frames;
    const FrameCosts& costs = showing.costs;
    const struct {
        bool isBroken;
        std::string text;
    } rules[] = {
        {costs.drawCalls == 0, "nothing is drawn"},
        {costs.drawCalls >= mostDrawCalls, fmt::format("a frame takes {} draw calls", costs.drawCalls)},
        {milliseconds >= mostMilliseconds, fmt::format("a frame takes {:.1f} milliseconds", milliseconds)},
        {isStill && costs.vertices > 0, "meshes are built again although nothing moves"},
    };
    bool isFine = true;
    for (const auto& rule : rules) {
        if (!rule.isBroken) continue;
        fmt::print(stderr, "gallery: {}\n", rule.text);
        isFine = false;
    }
    return isFine;
}
