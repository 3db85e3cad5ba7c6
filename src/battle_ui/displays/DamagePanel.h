#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// The counters of a battle against a clan boss, live or replayed: the seconds left, and the squad's damage.
class DamagePanel : public engine::RectComponent {
public:
    // The squad's damage per second. The counter is updated when a tenth of it was dealt; if 0, at each hit.
    battle::FP dmgAmountForCounterPulse;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void GameEndTimeChanged(int32_t time) { timerText->SetText(std::to_string(time)); }
    void HandleCharacterDamaged(battle::DamageBlock damageBlock);

    engine::Ref<engine::Text> timerText, dmgCounterText;
    engine::Ref<engine::RectTransform> damageCounter;
    // The damage since the counter last changed, and the shown damage.
    battle::FP dmgForCounterPulse, dmgCounterSum;
    engine::Tween damageTween;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> game;
    INJECTED(globalEvents, game)

    ENGINE_CLASS(DamagePanel, (engine::RectComponent), (timerText, dmgCounterText, damageCounter))
};

}  // namespace battle_ui
