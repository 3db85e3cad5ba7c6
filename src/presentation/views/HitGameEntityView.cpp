/*
 * Plays the sound and effect of a hit on this body, and heal effects on the bodies that events
 * name. OnHit asks the hit system for an effect by the attacker's skin and name, then limits how
 * often that effect repeats. OnCreated picks the place where hits appear once: the hit socket, or
 * the body itself if it has no sockets.
 */
#include "presentation/views/HitGameEntityView.h"

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/SocketsContainer.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/HitSystem.h"

namespace presentation {

ENGINE_TYPE(HitGameEntityView);

void HitGameEntityView::OnCreated() {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    socket = sockets ? &sockets->GetHitSocket() : &GetTransform();
}

void HitGameEntityView::OnRegister() {
    Subscribe<&HitGameEntityView::OnHit>(this);
    Subscribe<&HitGameEntityView::OnPlaySpecialHealEffect>(this);
    hitSystem = game->GetSystem<HitSystem>();
    // Blocks from an earlier registration must not suppress the first hits of this one.
    hits.clear();
}

void HitGameEntityView::OnHit(const battle::HitEvent& event) {
    if (!hitSystem) return;
    if (!event.lastHit) Send(PlaySoundEvent{soundHit, Mixers::HIT});

    // The attacker may be gone already.
    const auto attacker = game->CurrentFrame->GetConfig(event.entityRef);
    const std::string_view skin = attacker ? attacker->SkinName() : std::string_view();
    const std::string_view name = attacker ? attacker->GetName() : std::string_view();
    const FXEntity* effect = event.spell ? hitSystem->GetSpellHit(skin, name) : nullptr;
    // A spell without an effect of its own falls back to the ordinary hit.
    if (!effect) effect = hitSystem->GetHit(skin, name);
    if (!effect) return;

    if (!event.lastHit) {
        const double now = engine::Engine::Get().time.seconds;
        // A new entry starts at 0, so the first hit isn't blocked. With the default deltaTime, an
        // effect played at 10 seconds is skipped at 10.3 and plays again at 10.5. The last hit
        // neither checks nor extends the block.
        double& blocked = hits[effect->GetPoolName()];
        if (now < blocked) return;
        blocked = now + deltaTime;
    }
    FXEntity* const played = FxSystem().Play(effect, {}, &socket->GetSceneObject(), Placement::Local);
    if (played) played->GetTransform().SetLocalScale(glm::vec3(scale));
}

void HitGameEntityView::OnPlaySpecialHealEffect(const battle::PlaySpecialHealEffectEvent& event) {
    const auto factory = game->GetSystem<VisualFactorySystem>();
    // The healed unit comes from the event and may be another one than this view's own.
    const auto healed = factory ? factory->GetVisual(event.targetRef) : nullptr;
    if (healed && hitSystem)
        FxSystem().Play(hitSystem->GetHealFx(), {}, healed->GetVisualBody(), Placement::Local);
}

}  // namespace presentation
