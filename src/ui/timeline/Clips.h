#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "ui/timeline/SequenceClip.h"

// The clips that a timeline can contain.
namespace ui::timeline {

using AlphaClip = ValueClip<float, engine::CanvasGroup>;
using ScaleClip = ValueClip<glm::vec3, engine::Transform>;
using PlaceClip = ValueClip<glm::vec2, engine::RectTransform>;

// Animates the opacity of a group.
class FadeTween : public AlphaClip {
    engine::Tween CreateTween(float duration) override;

    ENGINE_CLASS(FadeTween, (AlphaClip))
};

class ScaleTween : public ScaleClip {
    engine::Tween CreateTween(float duration) override;

    // With useFloat, these replace the start and end value on all axes.
    float startScale = 0, endScale = 0;
    bool useFloat = false;

    ENGINE_CLASS(ScaleTween, (ScaleClip), (startScale, endScale, useFloat))
};

// Animates a position. Edges of the screen are converted to positions when the tween is created.
class MoveAnchorTween : public PlaceClip {
public:
    enum class Edge {
        none,  // startValue or endValue, as an anchored position
        // These four are just outside of the canvas.
        left,
        up,
        right,
        down,
        original,  // the current position
        centerOfCanvas,
        centerOfLine,  // halfway between the opposite edges
    };
    BOOST_DESCRIBE_NESTED_ENUM(Edge, none, left, up, right, down, original, centerOfCanvas, centerOfLine)

protected:
    engine::Tween CreateTween(float duration) override;
    void OnStartTween() override;
    void OnCompleteTween() override;

private:
    glm::vec2 FindPosition(Edge edge, const glm::vec2& value) const;
    // Returns a position in the world.
    glm::vec2 FindPlace(Edge edge) const;
    // Returns "place" with the object's own y for a left or right edge, or its own x for up or down.
    glm::vec2 KeepLine(Edge edge, glm::vec2 place) const;

    Edge edgeStart = Edge::original, edgeEnd = Edge::original;
    bool needSnap = false;          // rounds positions to whole units
    bool turnOfHidenObject = true;  // deactivates the object after it has left the screen

    ENGINE_CLASS(MoveAnchorTween, (PlaceClip), (edgeStart, edgeEnd, needSnap, turnOfHidenObject))
};

}  // namespace ui::timeline
