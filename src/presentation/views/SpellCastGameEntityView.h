#pragma once

#include <vector>

#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

class HitSystem;

// What is seen when a hero casts its spell, and the mark below one that could.
class SpellCastGameEntityView : public PooledGameEntityView {
protected:
    void OnRegister() override;
    void OnRelease() override { EndFx(currentFx); }

private:
    void OnHeroSpellCast(const battle::HeroSpellCastEvent& event);
    void OnHeroSpellEffect(const battle::HeroSpellEffectEvent& event);
    void SpellReadyFXShow(int32_t abilityIndex);
    void SpellReadyFXHide(bool fast);

    // By the quality of the ability. A larger one takes the last.
    std::vector<engine::Ref<FXEntity>> spellcastFxs;
    Fetched<FXEntity> currentFx;
    battle::Ptr<HitSystem> hitSystem;

    ENGINE_CLASS(SpellCastGameEntityView, (PooledGameEntityView), (spellcastFxs))
};

}  // namespace presentation
