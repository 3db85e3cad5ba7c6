#include "presentation/views/heroes/RogueSpellGameEntityView.h"

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/core/Names.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Billboard.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(RogueSpellGameEntityView);

namespace {

// From the target to where the phantom stands.
constexpr float landingDistance = 2;
constexpr float trailDistance = 5;
constexpr float fadeTime = 0.2f;
constexpr float stayTime = 2;

glm::quat Towards(const glm::vec3& way) {
    return glm::length(way) < 1e-5f ? glm::quat(1, 0, 0, 0) : engine::LookRotation(way);
}

void Fade(engine::SceneObject& body, float from, float to) {
    auto* const picture = body.FindComponentBelow<engine::SpriteRenderer>();
    if (!picture) return;
    const engine::Color color = picture->GetColor();
    engine::Engine::Get()
        .tweens
        .To(picture, &engine::SpriteRenderer::GetColor, &engine::SpriteRenderer::SetColor,
            engine::Color(color.x, color.y, color.z, to), fadeTime)
        .From(engine::Color(color.x, color.y, color.z, from));
}

}  // namespace

void RogueSpellGameEntityView::OnRegister() {
    Subscribe<&RogueSpellGameEntityView::SpellAttack>(this);
    Subscribe<&RogueSpellGameEntityView::OnSpell>(this);
}

void RogueSpellGameEntityView::OnSpell(const battle::SpecialEffectEvent& event) {
    cachedLastPositions.clear();
    EndFx(currentSpellCastFx);
    if (event.show) currentSpellCastFx = PlayFx(spellCastFx);
}

void RogueSpellGameEntityView::SpellAttack(const battle::RogueSpellAttackEvent& event) {
    const glm::vec3 end = ToVector(event.position);
    const bool isFirst = cachedLastPositions.empty();
    const glm::vec3 start = isFirst ? GetTransform().GetPosition() : cachedLastPositions.back();
    const glm::vec3 way = end - start;
    const glm::vec3 direction = glm::length(way) < 1e-5f ? glm::vec3(0) : glm::normalize(way);
    // Before the first target, and beyond each later one.
    const glm::vec3 landing = end + direction * (isFirst ? -landingDistance : landingDistance);
    cachedLastPositions.push_back(landing);
    std::erase_if(animationRoutines, [](const engine::Routine& routine) { return !routine.IsRunning(); });
    animationRoutines.push_back(
        engine::StartRoutine(*this, [=, this] { return Animation(start, end, landing); }));
}

engine::Routine RogueSpellGameEntityView::Animation(glm::vec3 start, glm::vec3 end, glm::vec3 landing) {
    if (glm::distance(start, landing) > trailDistance)
        PlayFxAt(rogueFxTrail, start, Towards(landing - start));
    Send(PlaySoundEvent{rogueJumpClip, Mixers::SPELL_ATTACK});
    PlayFxAt(rogueFlashFx, landing, Towards(landing - start));
    if (!rogueBody) co_return;

    const engine::Ref<engine::SceneObject> body = &engine::Instantiate(rogueBody);
    currentRogueBodies.push_back(body);
    body->GetTransform().SetPosition(landing);
    if (auto* const picture = body->FindComponentBelow<engine::Billboard>())
        picture->SetMirrored(end.x < landing.x);
    if (auto* const animator = body->FindComponent<engine::Animator>())
        animator->Fire(engine::GetNameId("Attack"));
    Fade(*body, 0, 1);
    co_await engine::Seconds(stayTime);
    while (game && game->IsPaused()) co_await engine::NextFrame();
    if (body) Fade(*body, 1, 0);
    co_await engine::Seconds(fadeTime);
    std::erase(currentRogueBodies, body);
    engine::Destroy(body);
}

void RogueSpellGameEntityView::OnRelease() {
    for (engine::Routine& routine : animationRoutines) routine.Stop();
    animationRoutines.clear();
    for (const auto& body : currentRogueBodies) engine::Destroy(body);
    currentRogueBodies.clear();
    EndFx(currentSpellCastFx);
}

}  // namespace presentation
