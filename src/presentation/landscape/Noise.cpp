/*
 * Computes gradient noise by giving each grid point a pseudorandom direction and blending the
 * slopes of the four points around a place.
 */
#include "presentation/landscape/Noise.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numbers>

namespace presentation {
namespace {

// A number from 0 to 1 that depends only on the grid point.
float Roll(const glm::ivec2& place) {
    // Unsigned arithmetic wraps around, so negative coordinates and large products are well
    // defined.
    uint32_t mixed =
        static_cast<uint32_t>(place.x) * 2654435761u ^ static_cast<uint32_t>(place.y) * 2246822519u;
    mixed = (mixed ^ mixed >> 15) * 3266489917u;
    // The 24 bits that remain fit a float exactly, so the result stays below 1.
    return static_cast<float>((mixed ^ mixed >> 16) >> 8) / 16777216.0f;
}

}  // namespace

float Noise(const glm::vec2& place) {
    // Unlike a cast, floor rounds down for negative places too, which keeps inside between 0 and
    // 1.
    const glm::vec2 corner = glm::floor(place), inside = place - corner;
    const auto slope = [&](int x, int y) {
        const float angle = 2 * std::numbers::pi_v<float> * Roll(glm::ivec2(corner) + glm::ivec2(x, y));
        return glm::dot(glm::vec2(std::cos(angle), std::sin(angle)), inside - glm::vec2(x, y));
    };
    const glm::vec2 share = glm::smoothstep(glm::vec2(0), glm::vec2(1), inside);
    // At a grid point the slope is 0, so the noise there is exactly 0.5.
    return 0.5f + 0.8f * glm::mix(glm::mix(slope(0, 0), slope(1, 0), share.x),
                                  glm::mix(slope(0, 1), slope(1, 1), share.x), share.y);
}

}  // namespace presentation
