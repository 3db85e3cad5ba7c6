/*
 * Plays one effect when a hero casts a spell, and holds another at the hero's ground while a spell
 * is ready. The cast effect is started and not tracked, but the ready mark stays in currentFx from
 * the show event until the hide event or the release of the body.
 */
#include "presentation/views/SpellCastGameEntityView.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "presentation/bodies/SteadyGameEntityView.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/HitSystem.h"

namespace presentation {

ENGINE_TYPE(SpellCastGameEntityView);

namespace {

constexpr glm::vec3 fxActivePosition(0, 0.05f, 0);

}  // namespace

void SpellCastGameEntityView::OnRegister() {
    Subscribe<&SpellCastGameEntityView::OnHeroSpellCast>(this);
    Subscribe<&SpellCastGameEntityView::OnHeroSpellEffect>(this);
    hitSystem = game->GetSystem<HitSystem>();
}

void SpellCastGameEntityView::OnHeroSpellCast(const battle::HeroSpellCastEvent& event) {
    if (spellcastFxs.empty()) return;
    // With three effects, index 5 becomes 2 and index -1 becomes 0. The empty check must come
    // first, because std::clamp needs an upper bound that is not below the lower one.
    const auto index = static_cast<size_t>(std::clamp<int64_t>(event.index, 0, std::ssize(spellcastFxs) - 1));
    FxSystem().Play(spellcastFxs[index].Get(), fxActivePosition, &GetSceneObject(), Placement::Local);
}

void SpellCastGameEntityView::OnHeroSpellEffect(const battle::HeroSpellEffectEvent& event) {
    event.show ? SpellReadyFXShow(event.index) : SpellReadyFXHide(event.fast);
}

void SpellCastGameEntityView::SpellReadyFXShow(int32_t abilityIndex) {
    // A repeated show event is ignored while a mark is held, so its handle is not overwritten.
    if (currentFx || !hitSystem) return;
    // Shown even if effects are switched off, because the player needs it.
    currentFx = FxSystem().Play(hitSystem->GetSpellReadyFX(abilityIndex), fxActivePosition,
                                &SteadyGameEntityView::GetGround(GetSceneObject()), Placement::Local, true);
}

void SpellCastGameEntityView::SpellReadyFXHide(bool fast) {
    if (fast) FxSystem().StopImmediately(currentFx.Get());
    EndFx(currentFx);
}

}  // namespace presentation
