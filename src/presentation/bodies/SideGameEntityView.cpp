#include "presentation/bodies/SideGameEntityView.h"

#include <cmath>

#include "battle/combat/targeting/UnitsOf.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(SideGameEntityView);

namespace {

// A body only turns to its other side if the target or the direction is at least this far to that side.
constexpr float leastOffset = 0.25f;
constexpr float leastForward = 0.35f;
constexpr float leastStance = 0.05f;
constexpr float leastTurn = 0.02f;
// After this share of the attack's animation, the body no longer turns to its other side.
constexpr float beginOfBlow = 0.1f;

float Beyond(float least, float offset) { return std::abs(offset) < least ? 0 : offset; }

// The target of an attack for which the battle names none.
battle::EntityRef FindNearestEnemy(battle::GameFrame& frame, const battle::EntityRef& unit) {
    // Don't use the list of the frame, which belongs to the simulation.
    battle::FastList<battle::EntityRef> enemies;
    frame.SearchEntities(unit, battle::AllegianceType::Enemy, enemies);
    return battle::Nearest(battle::UnitsOf(frame, enemies),
                           frame.GetGameEntity(unit)->TransformComponent.position,
                           [](const battle::GameEntity&, battle::FP) { return true; });
}

bool IsPlayers(const battle::GameEntity& unit) {
    const battle::AgentType side = unit.AgentController.controllerID;
    return side == battle::AgentType::Player || side == battle::AgentType::GoldHero;
}

}  // namespace

void SideGameEntityView::OnCreated() {
    picture = GetSceneObject().FindComponentBelow<engine::Billboard>(engine::Look::InactiveToo);
    animator = GetSceneObject().FindComponent<AnimatorComponent>();
}

void SideGameEntityView::OnRegister() {
    Subscribe<&SideGameEntityView::OnTurn>(this);
    Subscribe<&SideGameEntityView::OnChangeTarget>(this);
    Subscribe<&SideGameEntityView::OnArbalesterTurn>(this);
    Subscribe<&SideGameEntityView::OnStopTurn>(this);
    Subscribe<&SideGameEntityView::OnMove>(this);
    Subscribe<&SideGameEntityView::OnGameRestored>(this);
    targetRef = {};
    WearColours(IsPlayers(*game->CurrentFrame->GetGameEntity(entityRef)));
}

void SideGameEntityView::Wear(const std::string& newPictures) {
    pictures = newPictures;
    WearColours(IsPlayers(*game->CurrentFrame->GetGameEntity(entityRef)));
}

void SideGameEntityView::WearColours(bool isPlayers) {
    if (picture) picture->SetMirrored(!isPlayers);
    constexpr std::string_view ours = "/ally/";
    const size_t side = pictures.find(ours);
    worn = pictures;
    if (side != std::string::npos && !isPlayers) worn.replace(side, ours.size(), "/enemy/");
    if (auto* const animator = GetSceneObject().FindComponent<engine::Animator>())
        animator->SetPictures(worn);
}

void SideGameEntityView::OnArbalesterTurn(const battle::ArbalesterTurnEvent& event) {
    if (!event.turn || !picture) return;
    const float offset = ToVector(event.TargetPosition).x - ToVector(event.EntityPosition).x;
    if (std::abs(offset) >= leastOffset) picture->SetMirrored(offset < 0);
}

// A walking unit faces the direction in which it walks, and not its target.
void SideGameEntityView::OnMove(const battle::MoveEvent& event) {
    if (event.move) targetRef = {};
}

// The side isn't stored with the battle, but a unit that stands still has turned towards its target.
void SideGameEntityView::OnGameRestored(const battle::GameRestoredEvent&) {
    const bool stands = !game->CurrentFrame->GetGameEntity(entityRef)->MoveComponent.IsMoving;
    const float side = stands ? Beyond(leastStance, FindForward().x) : 0;
    if (side != 0 && picture) picture->SetMirrored(side < 0);
}

void SideGameEntityView::OnUpdate() {
    if (!game || !picture || !game->CurrentFrame->GetConfig(entityRef)) return;
    // The body keeps its side during an attack, otherwise the weapon would jump to the other side.
    const engine::AnimatorState blow = animator ? animator->GetBlow() : engine::AnimatorState();
    if (!blow.tag.empty() && blow.time > beginOfBlow) return;
    if (const float side = FindSide(blow.tag); side != 0) picture->SetMirrored(side < 0);
}

glm::vec3 SideGameEntityView::FindForward() const {
    const battle::GameEntity& unit = *game->CurrentFrame->GetGameEntity(entityRef);
    return ToRotation(unit.TransformComponent.rotation) * glm::vec3(0, 0, 1);
}

float SideGameEntityView::FindSide(std::string_view blow) const {
    battle::GameFrame& frame = *game->CurrentFrame;
    const glm::vec3 place = GetTransform().GetPosition(), forward = GetTransform().GetForward();
    if (frame.GetConfig(targetRef))
        return Beyond(leastOffset, ToVector(frame.GetGameEntity(targetRef)->GetPosition()).x - place.x);
    if (!blow.empty()) {
        // The body follows its unit with a delay, so the difference tells where the unit turns.
        if (const float turn = Beyond(leastTurn, FindForward().x - forward.x); turn != 0) return turn;
    }
    const float side = Beyond(leastForward, forward.x);
    if (side != 0 || blow != "Attack") return side;
    const battle::EntityRef enemy = FindNearestEnemy(frame, entityRef);
    return enemy.IsValid()
               ? Beyond(leastOffset, ToVector(frame.GetGameEntity(enemy)->GetPosition()).x - place.x)
               : 0;
}

}  // namespace presentation
