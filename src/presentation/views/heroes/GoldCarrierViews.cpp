/*
 * Shows gold units being hit, robbed and killed, with bursts of coins, sounds and a gold amount
 * sent on as a share of the full amount. On death, ShowDeath puts a separate object in the unit's
 * place and hides the unit's mesh, and OnRelease undoes both so that the pooled view can be used
 * again. The gold hero limits its bursts by time and count, the gold runner its big bursts by
 * distance covered.
 */
#include "presentation/views/heroes/GoldCarrierViews.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/modes/IGoldAmountSystem.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/bodies/SideGameEntityView.h"

namespace presentation {

ENGINE_TYPE(GoldCarrierView);
ENGINE_TYPE(GoldHeroGameEntityView);
ENGINE_TYPE(GoldRunnerGameEntityView);

namespace {

// In seconds, as it is added to the engine's time.
constexpr double burstPause = 0.35;
constexpr float bigBurstDistance = 6;

}  // namespace

void GoldCarrierView::ShowDeath(const engine::Ref<engine::SceneObject>& original) {
    // Death can be reported more than once, for example by OnGoldChanged and by OnDeath itself,
    // and a second object must not appear.
    if (!original || currentDeathSceneObject) return;
    currentDeathSceneObject = &engine::Instantiate(original);
    currentDeathSceneObject->GetTransform().SetPosition(GetTransform().GetPosition());
    currentDeathSceneObject->GetTransform().SetRotation(GetTransform().GetRotation());
    if (currentMeshRenderer) currentMeshRenderer->SetEnabled(false);
}

void GoldCarrierView::OnRelease() {
    if (currentMeshRenderer) currentMeshRenderer->SetEnabled(true);
    engine::Destroy(currentDeathSceneObject);
    // ShowDeath does nothing while this is set, so the next use of the view needs it empty.
    currentDeathSceneObject = nullptr;
}

void GoldCarrierView::OnGamePause(bool paused) {
    // The death object is separate from the unit, so its animator is paused here on its own.
    auto* const animator =
        currentDeathSceneObject ? currentDeathSceneObject->FindComponentBelow<engine::Animator>() : nullptr;
    if (animator) animator->SetEnabled(!paused);
}

void GoldHeroGameEntityView::OnRegister() {
    Subscribe<&GoldHeroGameEntityView::OnHit>(this);
    Subscribe<&GoldHeroGameEntityView::OnEntityDeath>(this);
    // A reused view starts its count of bursts afresh and may burst at once.
    count = 0;
    nextBurst = 0;
}

template <class T>
T GoldHeroGameEntityView::OfSet(const std::vector<T>& sets) const {
    const size_t set = game && game->CurrentFrame->HasSanta ? 1 : 0;
    // With one entry and Santa present, min(1, 0) picks entry 0. The empty check comes first
    // because size() - 1 would wrap around on an empty list.
    return sets.empty() ? T() : sets[std::min(set, sets.size() - 1)];
}

void GoldHeroGameEntityView::OnLateRegister() {
    auto* const side = GetSceneObject().FindComponent<SideGameEntityView>();
    if (side && !pictures.empty()) side->Wear(OfSet(pictures));
}

void GoldHeroGameEntityView::OnHit(const battle::HitEvent& event) {
    Send(battle::GoldAmountAnimationEvent{event.normalizedValue});
    Send(PlaySoundEvent{soundHit, Mixers::HIT});
    const double now = engine::Engine::Get().time.seconds;
    // Each hit gets its sound and gold amount, but bursts keep a pause. After a burst at 10.0
    // seconds, a hit at 10.2 shows no coins and isn't counted, while one at 10.4 does and is.
    if (now < nextBurst) return;
    nextBurst = now + burstPause;
    glm::vec3 place = (goldSocket ? goldSocket->GetTransform() : GetTransform()).GetPosition();
    const bool isBig = ++count >= countStep;
    if (isBig) {
        count = 0;
        // A big burst starts at the unit's own height instead of the socket's.
        place.y = GetTransform().GetPosition().y;
    }
    PlayFxAt(OfSet(isBig ? bigGold : smallGold), place);
}

void GoldHeroGameEntityView::OnEntityDeath(const battle::EntityDeathEvent&) {
    PlayFxAt(OfSet(bigGold), GetTransform().GetPosition());
}

void GoldHeroGameEntityView::OnDeath() { ShowDeath(OfSet(deathTemplate)); }

void GoldRunnerGameEntityView::OnRegister() {
    Subscribe<&GoldRunnerGameEntityView::OnStealGold>(this);
    SubscribeToGame<&GoldRunnerGameEntityView::OnGoldChanged>(this);
}

void GoldRunnerGameEntityView::OnFetch() {
    if (socket) currentFxGold = PlayFx(goldShineFx, socket.Get());
    // Measures the first big burst from where the runner was fetched, not from an older use.
    lastPosition = GetTransform().GetPosition();
}

void GoldRunnerGameEntityView::OnRelease() {
    GoldCarrierView::OnRelease();
    EndFx(currentFxGold);
}

void GoldRunnerGameEntityView::OnStealGold(const battle::StealGoldAnimationEvent& event) {
    const glm::vec3 place = GetTransform().GetPosition();
    PlayFxAt(event.bossAttack && bossAttackGoldFx ? bossAttackGoldFx : smallGold, place);
    // The small burst above is shown for each theft. A big one needs at least 6 units from the
    // last, so thefts at 2, 5 and 7 units along a straight line give one, at 7.
    if (glm::distance(place, lastPosition) < bigBurstDistance) return;
    PlayFxAt(bigGold, place);
    lastPosition = place;
}

void GoldRunnerGameEntityView::OnGoldChanged(const battle::GoldChangedEvent& event) {
    const auto gold = game->GetSystem<battle::IGoldAmountSystem>();
    const float most = gold ? static_cast<float>(gold->GetMaxGoldAmount()) : 0;
    // The subscription covers the whole game, so other units' changes arrive too. The check of the
    // maximum also prevents a division by zero when there is no gold system. With 150 of 600 gold,
    // the share sent is 0.25.
    if (event.entityRef != entityRef || most <= 0) return;
    Send(battle::GoldAmountAnimationEvent{static_cast<float>(event.goldAmount) / most});
    Send(PlaySoundEvent{soundHit, Mixers::HIT});
    if (event.goldAmount == 0) OnDeath();
}

void GoldRunnerGameEntityView::OnDeath() {
    ShowDeath(deathTemplate);
    EndFx(currentFxGold);
}

}  // namespace presentation
