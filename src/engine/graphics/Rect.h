#pragma once

#include <boost/describe/class.hpp>
#include <glm/vec2.hpp>

namespace engine {

// x to the right, y up: the position is the lower left corner.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    float GetRight() const { return x + width; }
    float GetTop() const { return y + height; }
    glm::vec2 GetPosition() const { return {x, y}; }
    glm::vec2 GetSize() const { return {width, height}; }
    glm::vec2 GetCenter() const { return {x + width * 0.5f, y + height * 0.5f}; }

    // The low edges belong to the rect, the high ones don't.
    bool Contains(const glm::vec2& point) const {
        return point.x >= x && point.x < GetRight() && point.y >= y && point.y < GetTop();
    }

    bool operator==(const Rect&) const = default;
};

BOOST_DESCRIBE_STRUCT(Rect, (), (x, y, width, height))

// Whole pixels of a picture or the screen, from the lower left.
struct PixelRect {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    bool operator==(const PixelRect&) const = default;
};

}  // namespace engine
