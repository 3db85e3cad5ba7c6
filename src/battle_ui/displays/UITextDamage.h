#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/scene/Camera.h"
#include "engine/text/Text.h"
#include "engine/tweens/Curve.h"

namespace battle_ui {

// The animation of a number, over its progress from 0 to 1.
struct TextDamageCurves {
    engine::Curve curveX = engine::Curve::MakeEaseInOut();   // sideways
    engine::Curve curveY = engine::Curve::MakeEaseInOut();   // up, as the camera sees it
    engine::Curve curveS{{{0, 3, 0, 0}, {1, 0.5f, 0, 0}}};   // size
    engine::Curve curveA{{{0, 1, -1, -1}, {1, 0, -1, -1}}};  // opacity
};
BOOST_DESCRIBE_STRUCT(TextDamageCurves, (), (curveX, curveY, curveS, curveA))

// A number that rises from where a unit was hit. It doesn't follow the unit.
class UITextDamage : public engine::RectComponent {
public:
    static constexpr float defaultDuration = 0.6f;

    void Show(const std::string& text, const engine::Transform& target, const engine::Color& color,
              const glm::vec2& offset, float duration = defaultDuration, float delay = 0);
    void Hide();
    // Moves the number by multiples of its own size: to the side, and up as the camera sees it.
    void Move(const glm::vec2& sizes);
    void MoveTo(const UITextDamage& other);
    // Whether the two numbers overlap.
    bool Covers(const UITextDamage& other) const;
    void SetPause(bool value) { isPaused = value; }
    void UpdatePosition(float progress);

    TextDamageCurves curves;
    engine::Ref<engine::Camera> camera;

    void OnUpdate() override;

private:
    glm::vec3 GetUp() const;
    void SetAlpha(float alpha);
    void FaceCamera();

    engine::Ref<engine::Text> label, labelAdd;
    // The movement for a value of 1 in curveX and curveY, in world units.
    float scaleX = 0.5f, scaleY = 0.5f;

    glm::vec3 targetPosition{0};
    // The size of the number in the middle of its animation, in world units.
    glm::vec2 size{0};
    float timeLeftToWait = 0, elapsed = 0, duration = defaultDuration;
    bool isLastShown = false;
    bool isPaused = false;

    ENGINE_CLASS(UITextDamage, (engine::RectComponent), (label, labelAdd, scaleX, scaleY))
};

}  // namespace battle_ui
