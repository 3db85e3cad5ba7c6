/*
 * Sends a given number of card particles to a target, one at a time, and reports each start and
 * arrival through events. Init() has to come before Play(), as it sets the target, the burst and
 * the handlers. When the attractor reports that its system has finally died, the whole object is
 * destroyed.
 */
#include "meta/rewards/OpenChestCardsEffect.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(OpenChestCardsEffect);

void OpenChestCardsEffect::Init(int32_t count, engine::Event<> arrived, engine::Event<> born,
                                engine::Transform& target) {
    // In seconds. With more than ten cards the interval is shorter, so that all start within one second.
    constexpr float longestInterval = 0.1f;
    cardsAttractor->SetTarget(&target);
    auto& cards = *cardsAttractor->GetSceneObject().FindComponent<engine::ParticleSystem>();
    // Twenty cards start every 1 / 20 = 0.05 seconds, four cards every 0.1. A count of 0 is
    // treated as 1, which avoids the division by zero.
    const float interval = std::min(1 / static_cast<float>(std::max(count, 1)), longestInterval);
    // One particle per cycle makes the number of cycles the number of cards.
    cards.bursts = {{.time = 0, .count = {1, 1}, .cycles = std::max(count, 1), .interval = interval}};
    cardsAttractor->eventParticleDie = std::move(arrived);
    cardsAttractor->eventParticleBorn = std::move(born);
    cardsAttractor->systemFinallyDie.Add<&OpenChestCardsEffect::End>(this);
}

void OpenChestCardsEffect::Play() { mainParticleSystem->Play(); }

void OpenChestCardsEffect::End(foundation::ParticleAttractorCurve*) {
    cardsAttractor->systemFinallyDie.Remove<&OpenChestCardsEffect::End>(this);
    engine::Destroy(&GetSceneObject());
}

void OpenChestCardsEffect::OnDisabled() {
    mainParticleSystem->StopEmitting();
    mainParticleSystem->Clear();
    cardsAttractor->ClearEvents();
}

}  // namespace meta
