#pragma once

#include <vector>

#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

class HitSystem;

// Shows the effect of a hero's spell, and the mark below a hero that can cast.
class SpellCastGameEntityView : public PooledGameEntityView {
protected:
    void OnRegister() override;
    void OnRelease() override { EndFx(currentFx); }

private:
    void OnHeroSpellCast(const battle::HeroSpellCastEvent& event);
    void OnHeroSpellEffect(const battle::HeroSpellEffectEvent& event);
    void SpellReadyFXShow(int32_t abilityIndex);
    void SpellReadyFXHide(bool fast);

    // Indexed by the quality of the ability. Higher ones use the last effect.
    std::vector<engine::Ref<FXEntity>> spellcastFxs;
    Fetched<FXEntity> currentFx;
    battle::Ptr<HitSystem> hitSystem;

    ENGINE_CLASS(SpellCastGameEntityView, (PooledGameEntityView), (spellcastFxs))
};

}  // namespace presentation
