/*
 * Writes the seconds left and the heroes' damage into two texts, driven by events that are
 * subscribed while the panel is enabled. Damage gathers in dmgForCounterPulse until a later hero
 * hit finds enough of it there; that hit moves it to dmgCounterSum, which is what the text shows,
 * and pulses the counter.
 */
#include "battle_ui/displays/DamagePanel.h"

#include "battle/modes/CompleteGameByTimerSystem.h"
#include "battle/world/CoreConstants.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(DamagePanel);

void DamagePanel::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    // Show the time now, because the first GameEndTimeChanged event arrives a step later.
    if (const auto timer = game->GetSystem<battle::CompleteGameByTimerSystem>())
        GameEndTimeChanged(timer->CurrentTick / battle::FrameRate);
}

void DamagePanel::OnEnabled() {
    hub.Add<&DamagePanel::GameEndTimeChanged>(globalEvents->GameEndTimeChanged, this);
    hub.Add<&DamagePanel::HandleCharacterDamaged>(globalEvents->CharacterDamaged, this);
}

void DamagePanel::OnDisabled() {
    hub.Clear();
    damageTween.Kill(true);
}

void DamagePanel::HandleCharacterDamaged(battle::DamageBlock damageBlock) {
    const battle::FP share(0.1f);
    const auto source = game->CurrentFrame->GetConfig(damageBlock.sourceRef);
    if (!source || !battle::HeroUtils::IsHero(*source)) return;
    // With dmgAmountForCounterPulse at 1000, the limit is about 100. Hits of 60, 60 and 10 leave
    // 60, then 120 waiting; the third hit shows 120 and leaves its own 10 for the next update.
    if (dmgForCounterPulse >= dmgAmountForCounterPulse * share) {
        dmgCounterSum += dmgForCounterPulse;
        dmgForCounterPulse = 0;
        dmgCounterText->SetText(std::to_string(dmgCounterSum.AsInt()));
        damageTween.Complete();
        damageTween = engine::TweenScale(damageCounter, 1, 0.5f)
                          .From(glm::vec3(0.85f))
                          .SetEase(engine::Ease::OutElastic);
    }
    dmgForCounterPulse += damageBlock.GrabDamage();
}

}  // namespace battle_ui
