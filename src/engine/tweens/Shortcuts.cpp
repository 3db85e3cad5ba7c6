/*
 * Builds tweens for common properties by pairing a getter with a setter and handing both to the
 * engine's Tweens object. Most helpers go through the local To() template. They pass an end value
 * but no start value, which has to come from the getter. TweenRotation() and TweenTurn() instead
 * keep the start rotation inside their callbacks and animate a value relative to it. The returned
 * handle lets the caller add delay, loops, easing and callbacks.
 */
#include "engine/tweens/Shortcuts.h"

#include <glm/common.hpp>
#include <memory>
#include <optional>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/graphics/Material.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tweens.h"

namespace engine {

namespace {

// Get and Set are template parameters, so that member function pointers and lambdas both fit. T is
// deduced from the end argument alone, so its type has to match the value type of the property.
template <class Owner, class Get, class Set, class T>
auto To(const Ref<Owner>& owner, Get get, Set set, T end, float seconds) {
    return Engine::Get().tweens.To(owner.Get(), std::move(get), std::move(set), end, seconds);
}

}  // namespace

ValueTween<float> TweenAlpha(Ref<CanvasGroup> group, float end, float seconds) {
    return To(group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, end, seconds);
}

ValueTween<float> TweenVolume(Ref<AudioSource> source, float end, float seconds) {
    return To(source, &AudioSource::GetVolume, &AudioSource::SetVolume, end, seconds);
}

ValueTween<float> TweenAlpha(Ref<Graphic> graphic, float end, float seconds) {
    // There is no plain alpha getter in use here, so the start is taken from the colour's a
    // component, while the setter takes the alpha alone.
    return To(
        graphic, [](Graphic& target) { return target.GetColor().a; }, &Graphic::SetAlpha, end, seconds);
}

ValueTween<Color> TweenColor(Ref<Graphic> graphic, Color end, float seconds) {
    return To(graphic, &Graphic::GetColor, &Graphic::SetColor, end, seconds);
}

ValueTween<glm::vec2> TweenAnchoredPosition(Ref<RectTransform> rect, glm::vec2 end, float seconds,
                                            bool isWhole) {
    // Rounds only what is written, not the tweened value itself. The end is rounded too: with
    // isWhole, an end of (10.4, 3.6) is written as (10, 4).
    const auto set = [isWhole](RectTransform& target, const glm::vec2& value) {
        target.SetAnchoredPosition(isWhole ? glm::round(value) : value);
    };
    return To(rect, &RectTransform::GetAnchoredPosition, set, end, seconds);
}

ValueTween<float> TweenAnchoredPosition(Ref<RectTransform> rect, int axis, float end, float seconds,
                                        bool isWhole) {
    // The axis indexes a vec2, so it must be 0 or 1.
    const auto get = [axis](RectTransform& target) { return target.GetAnchoredPosition()[axis]; };
    const auto set = [axis, isWhole](RectTransform& target, float value) {
        // Reads the position anew for each write and replaces one component. So a tween of x and
        // another of y can run at the same time without undoing each other's changes.
        glm::vec2 position = target.GetAnchoredPosition();
        position[axis] = isWhole ? std::round(value) : value;
        target.SetAnchoredPosition(position);
    };
    return To(rect, get, set, end, seconds);
}

ValueTween<glm::vec2> TweenSizeDelta(Ref<RectTransform> rect, glm::vec2 end, float seconds) {
    return To(rect, &RectTransform::GetSizeDelta, &RectTransform::SetSizeDelta, end, seconds);
}

ValueTween<glm::vec3> TweenPosition(Ref<Transform> transform, glm::vec3 end, float seconds) {
    return To(transform, &Transform::GetPosition, &Transform::SetPosition, end, seconds);
}

ValueTween<glm::vec3> TweenLocalPosition(Ref<Transform> transform, glm::vec3 end, float seconds) {
    return To(transform, &Transform::GetLocalPosition, &Transform::SetLocalPosition, end, seconds);
}

ValueTween<float> TweenLocalPosition(Ref<Transform> transform, int axis, float end, float seconds) {
    // The axis indexes a vec3, so it must be 0, 1 or 2.
    const auto get = [axis](Transform& target) { return target.GetLocalPosition()[axis]; };
    const auto set = [axis](Transform& target, float value) {
        // The other two components keep what was last set, even if that happened while this tween
        // was running.
        glm::vec3 position = target.GetLocalPosition();
        position[axis] = value;
        target.SetLocalPosition(position);
    };
    return To(transform, get, set, end, seconds);
}

ValueTween<glm::vec3> TweenScale(Ref<Transform> transform, glm::vec3 end, float seconds) {
    return To(transform, &Transform::GetLocalScale, &Transform::SetLocalScale, end, seconds);
}

ValueTween<glm::vec3> TweenScale(Ref<Transform> transform, float end, float seconds) {
    // Fills all three components with the same number, so an end of 2 means (2, 2, 2).
    return TweenScale(transform, glm::vec3(end), seconds);
}

ValueTween<glm::vec3> PunchScale(Ref<Transform> transform, glm::vec3 vector, float seconds, int vibrato,
                                 float elasticity) {
    return Engine::Get().tweens.Punch(transform.Get(), &Transform::GetLocalScale, &Transform::SetLocalScale,
                                      vector, seconds, vibrato, elasticity);
}

// These two store the start rotation, and animate the progress from it or the angles that are added to it.
Tween TweenRotation(Ref<Transform> transform, glm::quat end, float seconds) {
    // The start is read at the first write, not when the tween is made, so changes to the rotation
    // before then count. It is kept for later writes, and each result is computed from it rather
    // than from the current rotation: a share of 0 gives the start, and 1 gives the end.
    const auto set = [end, start = std::optional<glm::quat>()](Transform& target, float share) mutable {
        if (!start) start = target.GetLocalRotation();
        target.SetLocalRotation(glm::slerp(*start, end, share));
    };
    // The getter ignores the transform and gives 0, so the tweened float is the share of the way,
    // from 0 to 1.
    return To(
        transform, [](Transform&) { return 0.0f; }, set, 1.0f, seconds);
}

Tween TweenTurn(Ref<Transform> transform, glm::vec3 angles, float seconds) {
    // The angles are stored, because a rotation doesn't contain full turns.
    struct Turn {
        // Empty until the first write, which fills it with the local rotation at that moment.
        std::optional<glm::quat> start;
        glm::vec3 angles{0};
    };
    // Shared, because the getter must see the angles that the setter stored. If each lambda
    // captured its own copy, the getter would stay at zero.
    const auto turn = std::make_shared<Turn>();
    const auto set = [turn](Transform& target, const glm::vec3& value) {
        if (!turn->start) turn->start = target.GetLocalRotation();
        turn->angles = value;
        // Multiplying on the right turns about the local axes of the start rotation. Using the
        // stored start, not the current rotation, keeps the writes from adding up: after 30 and
        // then 60 degrees, the turn is 60, not 90.
        target.SetLocalRotation(*turn->start * RotationFromAngles(value));
    };
    // Before the first write the stored angles are zero, so the tween runs from no turn to the
    // given angles.
    return To(
        transform, [turn](Transform&) { return turn->angles; }, set, angles, seconds);
}

ValueTween<glm::vec3> TweenAngles(Ref<Transform> transform, glm::vec3 end, float seconds) {
    const auto set = [](Transform& target, const glm::vec3& angles) {
        target.SetLocalRotation(RotationFromAngles(angles));
    };
    // The start angles are computed from the quaternion, which can't tell 0 from 720 degrees. Full
    // turns can therefore come from the end value, but not from an earlier rotation.
    return To(
        transform, [](Transform& target) { return GetAngles(target.GetLocalRotation()); }, set, end, seconds);
}

ValueTween<float> TweenFloat(Ref<Material> material, int property, float end, float seconds) {
    // The accessors of a material need the property as well, so lambdas bind it here instead of
    // plain member pointers.
    return To(
        material, [property](Material& target) { return target.GetFloat(property); },
        [property](Material& target, float value) { target.SetFloat(property, value); }, end, seconds);
}

ValueTween<Color> TweenColor(Ref<Material> material, int property, Color end, float seconds) {
    return To(
        material, [property](Material& target) { return target.GetColor(property); },
        [property](Material& target, const Color& value) { target.SetColor(property, value); }, end, seconds);
}

ValueTween<float> TweenValue(const Object* owner, float start, float end, float seconds,
                             std::function<void(float)> update) {
    // Both ends are given by the caller, so nothing is read from the owner.
    return Engine::Get().tweens.Value(owner, start, end, seconds, std::move(update));
}

Sequence MakeSequence() { return Engine::Get().tweens.MakeSequence(); }

Tween CallLater(const Object* owner, float seconds, std::function<void()> function, bool ignoresTimeScale) {
    // Tweens::Call takes the delay before the owner, in the opposite order to this function.
    return Engine::Get().tweens.Call(seconds, owner, std::move(function), ignoresTimeScale);
}

}  // namespace engine
