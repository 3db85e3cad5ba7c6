#pragma once

#include <vector>

#include "presentation/bodies/GameEntityView.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class HitSystem;

// What is seen when a hero casts its spell, and the mark below one that could.
class SpellCastGameEntityView : public GameEntityView {
public:
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    void OnRegister() override;

private:
    void OnHeroSpellCast(const battle::HeroSpellCastEvent& event);
    void OnHeroSpellEffect(const battle::HeroSpellEffectEvent& event);
    void SpellReadyFXShow(int32_t abilityIndex);
    void SpellReadyFXHide(bool fast);
    void OnRelease() { SpellReadyFXHide(false); }

    // By the quality of the ability. A larger one takes the last.
    std::vector<engine::Ref<FXEntity>> spellcastFxs;
    Fetched<FXEntity> currentFx;
    engine::Ref<PoolEntity> poolEntity;
    battle::Ptr<HitSystem> hitSystem;

    ENGINE_CLASS(SpellCastGameEntityView, (GameEntityView), (spellcastFxs))
};

}  // namespace presentation
