/*
 * Shows the rogue's spell as a chain of jumps, each leaving a phantom that fades in, attacks and
 * fades out. SpellAttack works out where the phantom lands from the previous landing point and
 * starts an Animation routine, which fetches the phantom from a pool, sets it up, waits and gives
 * it back. A phantom needs Init before Show, since Init makes it invisible and ready to slash.
 * OnSpell clears the chain, and OnRelease stops the routines before it returns their phantoms.
 */
#include "presentation/views/heroes/RogueSpellGameEntityView.h"

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Billboard.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/SideGameEntityView.h"
#include "presentation/effects/FXEntityVariants.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(RogueGraphicComponent);
ENGINE_TYPE(RogueSpellGameEntityView);

namespace {

constexpr float landingDistance = 2;  // from the target to the phantom, in world units
// Jumps of this length or shorter get no trail.
constexpr float trailDistance = 5;
constexpr float fadeTime = 0.2f;
constexpr float stayTime = 2;

glm::quat Towards(const glm::vec3& way) {
    return glm::length(way) < 1e-5f ? glm::quat(1, 0, 0, 0) : engine::LookRotation(way);
}

}  // namespace

void RogueGraphicComponent::OnCreated() {
    picture = GetSceneObject().FindComponentBelow<engine::SpriteRenderer>();
    animator = GetSceneObject().FindComponent<engine::Animator>();
}

void RogueGraphicComponent::Init(battle::QuestGame& game, const battle::EntityRef& rogue) {
    // Allows one slash again, as a pooled phantom has used up its slash in an earlier attack.
    attack = true;
    if (const auto data = game.CurrentFrame->GetManagedData(rogue))
        subscriptions.AddView<&RogueGraphicComponent::OnGamePause>(data->Mediator, this);
    if (!picture) return;
    engine::Color color = picture->GetColor();
    // Alpha is set directly, so that the fade from Show starts at 0 whatever the last use left
    // behind.
    color.w = 0;
    picture->SetColor(color);
}

void RogueGraphicComponent::OnPoolRelease() {
    // A pooled phantom must neither go on fading nor react to the pauses of the rogue it last
    // belonged to.
    fade.Kill();
    subscriptions.Clear();
    PoolEntity::OnPoolRelease();
}

void RogueGraphicComponent::OnGamePause(const battle::GamePauseEvent& event) {
    if (animator) animator->SetEnabled(!event.paused);
    // The fade is a tween apart from the animator, so both have to be held.
    event.paused ? fade.Pause() : fade.Play();
}

void RogueGraphicComponent::FadeTo(float alpha, float time) {
    if (!picture) return;
    engine::Color color = picture->GetColor();
    color.w = alpha;
    // Two fades at once would both write the colour. The new one starts from the alpha reached so
    // far.
    fade.Kill();
    fade = engine::Engine::Get().tweens.To(picture.Get(), &engine::SpriteRenderer::GetColor,
                                           &engine::SpriteRenderer::SetColor, color, time);
}

void RogueGraphicComponent::PlayGlobalSlash(engine::AnimationEvent* marker) {
    // Markers of a clip that is mostly blended out are ignored, and so are repeats until the next
    // Init.
    if (!socket || !slash || !attack || !marker || marker->weight < 0.9f) return;
    fxSystem->Play(slash.Get(), socket->GetPosition(), socket->GetRotation(), &GetSceneObject(),
                   Placement::Global);
    attack = false;
}

void RogueSpellGameEntityView::OnRegister() {
    Subscribe<&RogueSpellGameEntityView::SpellAttack>(this);
    Subscribe<&RogueSpellGameEntityView::OnSpell>(this);
}

void RogueSpellGameEntityView::OnSpell(const battle::SpecialEffectEvent& event) {
    // Cleared at both start and end, so the first jump of the next spell begins at the rogue
    // itself.
    cachedLastPositions.clear();
    EndFx(currentSpellCastFx);
    if (event.show) currentSpellCastFx = PlayFx(spellCastFx);
}

void RogueSpellGameEntityView::SpellAttack(const battle::RogueSpellAttackEvent& event) {
    const glm::vec3 end = ToVector(event.position);
    const bool isFirst = cachedLastPositions.empty();
    const glm::vec3 start = isFirst ? GetTransform().GetPosition() : cachedLastPositions.back();
    const glm::vec3 way = end - start;
    // A jump of no length can't be normalized; with a zero direction, the phantom lands on the
    // target's position.
    const glm::vec3 direction = glm::length(way) < 1e-5f ? glm::vec3(0) : glm::normalize(way);
    // The phantom stands in front of the first target, and behind each later one.
    const glm::vec3 landing = end + direction * (isFirst ? -landingDistance : landingDistance);
    // The next jump starts here. With the rogue at x = 0 and targets at 10 and 16, the first
    // phantom lands at 8 and the second at 18, 2 units past its target.
    cachedLastPositions.push_back(landing);
    // Drops finished routines, so the list doesn't grow with each strike.
    std::erase_if(animationRoutines, [](const engine::Routine& routine) { return !routine.IsRunning(); });
    animationRoutines.push_back(
        engine::StartRoutine(*this, [=, this] { return Animation(start, end, landing); }));
}

// The points are passed by value because the routine outlives the call that started it, and
// references would dangle after the first wait.
engine::Routine RogueSpellGameEntityView::Animation(glm::vec3 start, glm::vec3 end, glm::vec3 landing) {
    if (const float distance = glm::distance(start, landing); distance > trailDistance) {
        const FXEntity* const trail = PlayFxAt(rogueFxTrail, start, Towards(landing - start));
        auto* const helper = trail ? trail->GetSceneObject().FindComponent<FXRogueEffectHelper>() : nullptr;
        // The speed grows with the distance: a jump of 8 units gives 0.8, one of 10 gives 1.
        if (helper) helper->SetSpeed(distance / 10);
    }
    Send(PlaySoundEvent{rogueJumpClip, Mixers::SPELL_ATTACK});
    PlayFxAt(rogueFlashFx, landing, Towards(landing - start));
    PoolSystem* const pools = poolEntity->GetPools();
    const Fetched<RogueGraphicComponent> body =
        rogueBody && pools ? pools->Fetch<RogueGraphicComponent>(rogueBody->GetPoolName()) : nullptr;
    if (!body) co_return;
    std::erase_if(currentRogueBodies, [](const auto& one) { return !one; });
    currentRogueBodies.push_back(body);
    body->GetTransform().SetPosition(landing);
    if (auto* const picture = body->GetSceneObject().FindComponentBelow<engine::Billboard>())
        picture->SetMirrored(end.x < landing.x);
    if (auto* const animator = body->GetSceneObject().FindComponent<engine::Animator>()) {
        if (const auto* look = GetSceneObject().FindComponent<SideGameEntityView>())
            animator->SetPictures(look->GetWorn());
        animator->Fire(engine::GetNameId("Attack"));
    }
    body->Init(*game, entityRef);
    body->Show(fadeTime);
    // The fade in runs within these 2 seconds. If the game is paused when they end, the phantom
    // waits for it to resume before it fades.
    co_await engine::Seconds(stayTime);
    while (game && game->IsPaused()) co_await engine::NextFrame();
    if (body) body->Hide(fadeTime);
    co_await engine::Seconds(fadeTime);
    pools->Release(body.Get());
}

void RogueSpellGameEntityView::OnRelease() {
    // Stopped first, so that no routine wakes up later and touches a phantom that is released
    // below.
    for (engine::Routine& routine : animationRoutines) routine.Stop();
    animationRoutines.clear();
    for (const auto& body : currentRogueBodies)
        if (body) body->GetPools()->Release(body.Get());
    currentRogueBodies.clear();
    EndFx(currentSpellCastFx);
}

}  // namespace presentation
