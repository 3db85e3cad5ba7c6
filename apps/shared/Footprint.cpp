/*
 * Gathers memory figures from the system, the C library and the engine, and formats them as one
 * line of JSON, in which a figure that can't be had is 0.
 */
#include "Footprint.h"

#include <fmt/format.h>

#include <fstream>
#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

#include "engine/Engine.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Transform.h"

namespace {

// Returns the resident memory, including files shared with other programs, or 0 if it is unknown.
size_t ReadResidentBytes() {
    std::ifstream file("/proc/self/smaps_rollup");
    // Goes through the file word by word until "Rss:", whose number is in kilobytes: 2048 gives
    // 2048 << 10 = 2097152 bytes. If the file can't be opened, the first read fails and the result
    // is 0.
    for (std::string word; file >> word;) {
        size_t kilobytes = 0;
        if (word == "Rss:" && file >> kilobytes) return kilobytes << 10;
    }
    return 0;
}

// Returns the allocated bytes of the heap, or 0 if they are unknown.
size_t CountHeapBytes() {
#ifdef __GLIBC__
    // The older mallinfo() counts in int, which overflows on large heaps.
    return mallinfo2().uordblks;
#else
    return 0;
#endif
}

}  // namespace

// The moment is inserted without escaping, so it must not contain quotes or backslashes.
std::string DescribeFootprint(const std::string& moment) {
    const engine::Engine& engine = engine::Engine::Get();
    const engine::GraphicsDevice* const device = engine.renderer.GetDevice();
    const auto megabytes = [](size_t bytes) { return static_cast<double>(bytes) / (1 << 20); };
    return fmt::format(
        R"({{"moment":"{}","resident":{:.0f},"textures":{:.1f},"read":{:.1f},"heap":{:.1f},"objects":{}}})",
        moment, megabytes(ReadResidentBytes()), megabytes(device ? device->CountTextureBytes() : 0),
        megabytes(engine.resources.CountBytes()), megabytes(CountHeapBytes()),
        engine.components.Find<engine::Transform>(engine::Loaded::InactiveToo).size());
}
