/*
 * Turns animation markers into weapon arcs and camera shakes. An attack impulse from the battle
 * sets the attack flag, and the marker that shows the arc or shakes the camera clears it, so
 * several markers in one attack have one result. PlayOgreSlash neither reads nor clears the flag.
 * The latest arc is kept in currentSlash, so that a stun, a freeze, an interruption or death can
 * end it early.
 */
#include "presentation/views/StrikeViews.h"

#include <array>

#include "base/text/ParseNumber.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/FXSystem.h"

namespace presentation {

ENGINE_TYPE(SlashManagerComponent);
ENGINE_TYPE(ShakeCameraComponent);

namespace {

// Reads three angles in whole degrees, separated by semicolons.
glm::quat ParseQuaternion(std::string_view text) {
    // "10;90;0" gives the angles 10, 90 and 0. A part that isn't a number still counts but leaves
    // its angle at 0, so "10;x;0" gives 10, 0 and 0. Two parts or four give no rotation at all.
    std::array<float, 3> angles{};
    size_t count = 0;
    for (bool isMore = true; isMore; count++) {
        const std::string_view part = text.substr(0, text.find(';'));
        isMore = part.size() < text.size();
        text.remove_prefix(part.size() + (isMore ? 1 : 0));
        const auto angle = base::ParseNumber<int>(part);
        if (count < 3 && angle) angles[count] = static_cast<float>(*angle);
    }
    return count == 3 ? engine::RotationFromAngles({angles[0], angles[1], angles[2]}) : glm::quat(1, 0, 0, 0);
}

engine::Ref<FXEntity> EffectOf(const engine::AnimationEvent* marker) {
    auto* const object =
        marker && marker->object ? engine::As<engine::SceneObject>(marker->object.Get()) : nullptr;
    return object ? object->FindComponent<FXEntity>() : nullptr;
}

}  // namespace

void SlashManagerComponent::OnRegister() {
    Subscribe<&SlashManagerComponent::OnApplyImpulse>(this);
    Subscribe<&SlashManagerComponent::OnInterruptAttack>(this);
    Subscribe<&SlashManagerComponent::OnFreezing>(this);
}

void SlashManagerComponent::OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
    using battle::AnimImpulse;
    // Other impulses leave a set flag alone. It waits until a marker uses it.
    attack = attack || event.impulse == AnimImpulse::Attack || event.impulse == AnimImpulse::SpecialAttack;
    if (event.impulse == AnimImpulse::Stun) EndFx(currentSlash);
}

void SlashManagerComponent::OnFreezing(const battle::FreezingVisualEffectEvent& event) {
    // Cold units go on fighting.
    if (event.enable && event.type != battle::EntityTypes::ColdEffect) EndFx(currentSlash);
}

bool SlashManagerComponent::IsWhole(const engine::AnimationEvent* marker) const {
    // An animator outside its stay layer needs only half the weight. Without an animator the
    // stricter limit applies.
    return marker && marker->weight >= (animator && !animator->IsStayLayer() ? 0.5f : 0.9f);
}

void SlashManagerComponent::PlayAtSocket(engine::AnimationEvent* marker) {
    const engine::Ref<FXEntity> own = EffectOf(marker);
    const glm::quat rotation = GetTransform().GetRotation();
    currentSlash =
        FxSystem().Play((own ? own : slash).Get(), rotation * socket->GetLocalPosition(),
                        rotation * socket->GetLocalRotation(), &GetSceneObject(), Placement::Local);
}

void SlashManagerComponent::PlaySlash(engine::AnimationEvent* marker) {
    // IsWhole also rejects a null marker, so the code after this check may dereference it.
    if (!socket || !slash || !attack || !IsWhole(marker)) return;
    PlayAtSocket(marker);
    attack = false;
}

void SlashManagerComponent::PlayOgreSlash(engine::AnimationEvent* marker) {
    if (socket && slash && IsWhole(marker)) PlayAtSocket(marker);
}

void SlashManagerComponent::PlaySlashInCenter(engine::AnimationEvent* marker) {
    if (!slash || !attack || !IsWhole(marker)) return;
    // The marker's text is read only for bodies without an AnimatorComponent. The others show the
    // arc unrotated.
    const glm::quat rotation = animator ? glm::quat(1, 0, 0, 0) : ParseQuaternion(marker->text);
    currentSlash = FxSystem().Play(slash.Get(), {}, rotation, &GetSceneObject(), Placement::Local);
    attack = false;
}

void SlashManagerComponent::PlayGlobalSlash(engine::AnimationEvent* marker) {
    if (!socket || !slash || !attack || !IsWhole(marker)) return;
    // Placed by the socket's world pose, with no parent given, unlike the arcs of the other
    // methods.
    currentSlash = PlayFxAt(slash, socket->GetPosition(), socket->GetRotation());
    attack = false;
}

void SlashManagerComponent::PlayDragonSlashInCenter(engine::AnimationEvent* marker) {
    if (!marker) return;
    // The effect comes from the marker, not from the slash field. Neither the flag nor the weight
    // is tested here.
    currentSlash = FxSystem().Play(EffectOf(marker).Get(), {}, ParseQuaternion(marker->text),
                                   &GetSceneObject(), Placement::Local);
    attack = false;
}

void SlashManagerComponent::Remove() {
    if (currentSlash) FxSystem().StopImmediately(currentSlash.Get());
    currentSlash = {};
}

void ShakeCameraComponent::PlayShakeEnemyCamera() {
    // The flag is read and cleared in one step, so a second marker in the same attack sends
    // nothing.
    if (std::exchange(attack, false)) SendToGame(ShakeCameraEvent{});
}

}  // namespace presentation
