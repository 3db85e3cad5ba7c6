#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/graphics/Color.h"
#include "engine/tweens/Tweens.h"

namespace engine {

class AudioSource;
class CanvasGroup;
class Graphic;
class Material;
class RectTransform;
class Transform;

// Tweens for common properties, such as TweenAlpha(group, 0, 0.35f). Tweens::To animates anything else.
// Angles are in degrees; axis 0 is x.

ValueTween<float> TweenAlpha(Ref<CanvasGroup> group, float end, float seconds);
ValueTween<float> TweenAlpha(Ref<Graphic> graphic, float end, float seconds);
ValueTween<Color> TweenColor(Ref<Graphic> graphic, Color end, float seconds);

ValueTween<glm::vec2> TweenAnchoredPosition(Ref<RectTransform> rect, glm::vec2 end, float seconds,
                                            bool isWhole = false);
ValueTween<float> TweenAnchoredPosition(Ref<RectTransform> rect, int axis, float end, float seconds,
                                        bool isWhole = false);
ValueTween<glm::vec2> TweenSizeDelta(Ref<RectTransform> rect, glm::vec2 end, float seconds);

ValueTween<glm::vec3> TweenPosition(Ref<Transform> transform, glm::vec3 end, float seconds);
ValueTween<glm::vec3> TweenLocalPosition(Ref<Transform> transform, glm::vec3 end, float seconds);
ValueTween<float> TweenLocalPosition(Ref<Transform> transform, int axis, float end, float seconds);
ValueTween<glm::vec3> TweenScale(Ref<Transform> transform, glm::vec3 end, float seconds);
ValueTween<glm::vec3> TweenScale(Ref<Transform> transform, float end, float seconds);
ValueTween<glm::vec3> PunchScale(Ref<Transform> transform, glm::vec3 vector, float seconds, int vibrato = 1,
                                 float elasticity = 1);

// Rotates to a local rotation the shortest way.
Tween TweenRotation(Ref<Transform> transform, glm::quat end, float seconds);
// Animates the local angles themselves, so that 720 makes two turns.
ValueTween<glm::vec3> TweenAngles(Ref<Transform> transform, glm::vec3 end, float seconds);
// Rotates about the local axes, starting from the current rotation.
Tween TweenTurn(Ref<Transform> transform, glm::vec3 angles, float seconds);

ValueTween<float> TweenVolume(Ref<AudioSource> source, float end, float seconds);

// These two animate a property that is identified by GetNameId().
ValueTween<float> TweenFloat(Ref<Material> material, int property, float end, float seconds);
ValueTween<Color> TweenColor(Ref<Material> material, int property, Color end, float seconds);

// Calls the function with the values from start to end.
ValueTween<float> TweenValue(const Object* owner, float start, float end, float seconds,
                             std::function<void(float)> update);

Sequence MakeSequence();
// Calls the function after a delay, unless its owner is destroyed.
Tween CallLater(const Object* owner, float seconds, std::function<void()> function,
                bool ignoresTimeScale = false);

}  // namespace engine
