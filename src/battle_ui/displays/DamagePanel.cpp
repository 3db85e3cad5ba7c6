#include "battle_ui/displays/DamagePanel.h"

#include "battle/combat/CombatLogSystem.h"
#include "battle/modes/CompleteGameByTimerSystem.h"
#include "battle/world/CoreConstants.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(DamagePanel);

// A battle that was interrupted has both already.
void DamagePanel::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    if (const auto log = game->GetSystem<battle::CombatLogSystem>())
        dmgCounterSum = log->ClanBossDamageAmount;
    if (const auto timer = game->GetSystem<battle::CompleteGameByTimerSystem>())
        GameEndTimeChanged(timer->CurrentTick / battle::FrameRate);
    ShowDamage();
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
    if (dmgForCounterPulse >= dmgAmountForCounterPulse * share) {
        dmgCounterSum += dmgForCounterPulse;
        dmgForCounterPulse = 0;
        ShowDamage();
        damageTween.Complete();
        damageTween = engine::TweenScale(damageCounter, 1, 0.5f)
                          .From(glm::vec3(0.85f))
                          .SetEase(engine::Ease::OutElastic);
    }
    dmgForCounterPulse += damageBlock.GrabDamage();
}

}  // namespace battle_ui
