#pragma once

#include "foundation/particles/ParticleAttractors.h"

namespace meta {

// The effect of a hero's cards that fly out of the chest to the progress icon. Destroys itself at the end.
class OpenChestCardsEffect : public engine::Component {
public:
    // Both events are raised once per card: when it arrives, and when it starts.
    void Init(int32_t count, engine::Event<> arrived, engine::Event<> born, engine::Transform& target);
    void Play();

    void OnDisabled() override;

private:
    void End(foundation::ParticleAttractorCurve*);

    engine::Ref<engine::ParticleSystem> mainParticleSystem;
    engine::Ref<foundation::ParticleAttractorCurve> cardsAttractor;

    ENGINE_CLASS(OpenChestCardsEffect, (engine::Component), (mainParticleSystem, cardsAttractor))
};

}  // namespace meta
