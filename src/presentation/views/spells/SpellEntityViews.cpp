/*
 * Runs the particles of spell bodies. Begin and End switch the flag enable, and the pause and
 * restore handlers act only while it is set, so they can't start an ended spell again. The fire
 * sphere adds an explosion to End, and follows a hand or sinks. The vortex passes its last
 * movement to FireVortexDeath before it ends.
 */
#include "presentation/views/spells/SpellEntityViews.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/FXEntityVariants.h"

namespace presentation {

ENGINE_TYPE(FXGameView);
ENGINE_TYPE(FrostWallGameView);
ENGINE_TYPE(FireSphereGameView);
ENGINE_TYPE(FireVortexDeath);
ENGINE_TYPE(FireVortexGameView);

namespace {

constexpr float driftTime = 3;  // how long a vortex moves on after its end, in seconds
// How fast a fire sphere sinks from the genie's hand towards the ground.
constexpr float sinkSpeed = 3;

}  // namespace

void FXGameView::OnCreated() {
    PooledGameEntityView::OnCreated();
    if (!system)
        system = GetSceneObject().FindComponentBelow<engine::ParticleSystem>(engine::Look::InactiveToo);
}

void FXGameView::OnRegister() {
    Subscribe<&FXGameView::OnEntityDeath>(this);
    Subscribe<&FXGameView::OnGameComplete>(this);
    Subscribe<&FXGameView::OnGamePause>(this);
    Subscribe<&FXGameView::OnGameRestored>(this);
}

void FXGameView::Begin() {
    enable = true;
    if (system) system->Play();
}

// Reads and clears the flag in one step, so a death followed by the end of the game stops the
// particles once.
void FXGameView::End() {
    if (std::exchange(enable, false) && system) system->StopEmitting();
}

void FXGameView::OnGameRestored(const battle::GameRestoredEvent&) {
    if (!enable || !system) return;
    system->Advance(1, true);
    // The body stands still meanwhile, so the trail would pile up in one place. Start it anew.
    if (trail) trail->Advance(0, true);
}

void FXGameView::OnGamePause(const battle::GamePauseEvent& event) {
    if (enable && system) event.paused ? system->Pause() : system->Play();
}

void FireSphereGameView::OnFetch() {
    parent = nullptr;
    if (system) system->Clear();
    Begin();
}

void FireSphereGameView::OnUpdate() {
    // While held, the sphere follows even in a pause; only the sinking waits.
    if (parent) return GetTransform().SetPosition(parent->GetPosition());
    if (!game || game->IsPaused()) return;
    glm::vec3 place = GetTransform().GetPosition();
    // With a frame of 0.02 seconds the sphere sinks by 3 * 0.02 = 0.06, from height 1 to 0.94.
    // Below 0.06 it stops at 0.
    place.y = std::max(place.y - sinkSpeed * engine::Engine::Get().time.frame, 0.0f);
    GetTransform().SetPosition(place);
}

void FireSphereGameView::End() {
    // The base End doesn't tell whether it had anything to end. Without this test each further
    // call would add an explosion.
    if (!enable) return;
    FXGameView::End();
    if (system) system->Clear();
    PlayFxAt(explosionFx, GetTransform().GetPosition(), GetTransform().GetRotation());
    Send(PlaySoundEvent{explosionClip, Mixers::FOOTSTEP, true});
    parent = nullptr;
}

void FireVortexDeath::Move(battle::QuestGame& newGame, const glm::vec3& newDirection, float speed) {
    game = &newGame;
    direction = newDirection;
    moveSpeed = speed;
    time = 0;
    isMoving = true;
}

void FireVortexDeath::ResetLocalParameters() {
    isMoving = false;
    time = 0;
    GetTransform().SetLocalPosition({});
}

void FireVortexDeath::OnUpdate() {
    // At a speed of 2 the part drifts about 6 units in its 3 seconds. A pause doesn't use up that
    // time.
    if (!isMoving || !game || game->IsPaused() || time >= driftTime) return;
    const float frame = engine::Engine::Get().time.frame;
    time += frame;
    GetTransform().SetPosition(GetTransform().GetPosition() + direction * moveSpeed * frame);
}

void FireVortexGameView::OnFetch() {
    if (death) death->ResetLocalParameters();
    Begin();
}

void FireVortexGameView::OnRegister() {
    // Without this call the vortex would miss death, pause and the end of the game.
    FXGameView::OnRegister();
    Subscribe<&FireVortexGameView::OnStartVortex>(this);
    Subscribe<&FireVortexGameView::OnEndVortex>(this);
}

void FireVortexGameView::OnStartVortex(const battle::StartVortexEvent&) {
    Send(PlaySoundEvent{spellSoundPreset, Mixers::SPELL_ATTACK});
}

void FireVortexGameView::OnEndVortex(const battle::EndVortexEvent& event) {
    // The flag is still set here because End comes last. A second event finds it cleared and adds
    // no wind.
    if (enable && spellEndFxTemplate) {
        const glm::vec3 forward = GetTransform().GetForward();
        if (auto* const wind =
                engine::As<FXVortexEntity>(PlayFxAt(spellEndFxTemplate, GetTransform().GetPosition())))
            wind->Move(forward, event.speed);
        if (death) death->Move(*game, forward, event.speed);
    }
    End();
}

}  // namespace presentation
