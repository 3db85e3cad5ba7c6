#pragma once

#include "foundation/particles/ParticleAttractors.h"

namespace meta {

// A hero's cards fly out of the chest, one after another, to where they count. It ends by itself.
class OpenChestCardsEffect : public engine::Component {
public:
    // Each tells when it sets off, and when it arrives.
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
