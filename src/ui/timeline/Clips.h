#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectTransform.h"
#include "ui/timeline/SequenceClip.h"

// What a timeline can change.
namespace ui::timeline {

using AlphaClip = ValueClip<float, engine::CanvasGroup>;
using ScaleClip = ValueClip<glm::vec3, engine::Transform>;
using PlaceClip = ValueClip<glm::vec2, engine::RectTransform>;

// The opacity of a group.
class FadeTween : public AlphaClip {
    engine::Tween CreateTween(float duration) override;

    ENGINE_CLASS(FadeTween, (AlphaClip))
};

// A scale.
class ScaleTween : public ScaleClip {
    engine::Tween CreateTween(float duration) override;

    // These stand for the values, on all axes.
    float startScale = 0, endScale = 0;
    bool useFloat = false;

    ENGINE_CLASS(ScaleTween, (ScaleClip), (startScale, endScale, useFloat))
};

// The place of a rectangle, by the edges of the screen. The places are found when the tween is built.
class MoveAnchorTween : public PlaceClip {
public:
    enum class Edge {
        none,  // the value, as an anchored position
        // Just outside of the canvas.
        left,
        up,
        right,
        down,
        original,  // where it is
        centerOfCanvas,
        centerOfLine,  // where the way from edge to edge crosses the middle
    };
    BOOST_DESCRIBE_NESTED_ENUM(Edge, none, left, up, right, down, original, centerOfCanvas, centerOfLine)

protected:
    engine::Tween CreateTween(float duration) override;
    void OnStartTween() override;
    void OnCompleteTween() override;

private:
    glm::vec2 FindPosition(Edge edge, const glm::vec2& value) const;
    // In the world.
    glm::vec2 FindPlace(Edge edge) const;
    // What moves to an edge keeps its place along it.
    glm::vec2 KeepLine(Edge edge, glm::vec2 place) const;

    Edge edgeStart = Edge::original, edgeEnd = Edge::original;
    bool needSnap = false;          // to whole units
    bool turnOfHidenObject = true;  // switches what leaves the screen off

    ENGINE_CLASS(MoveAnchorTween, (PlaceClip), (edgeStart, edgeEnd, needSnap, turnOfHidenObject))
};

}  // namespace ui::timeline
