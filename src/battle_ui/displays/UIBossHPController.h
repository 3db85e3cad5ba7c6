#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/figures/BossThumbnail.h"

namespace battle_ui {

// Shows the health of a boss, and how long it takes until it robs the squad's gold.
class UIBossHPController : public ui::UIControl {
public:
    // Shows another boss, and resets everything else.
    void Init(const battle::EntityRef& boss, const std::string& name);
    const battle::EntityRef& GetBoss() const { return entityBossRef; }

    // Shows the time until the boss robs the gold, in whole seconds. The last ten are red.
    void GoldRunnerAttackTime(battle::EntityRef boss, float seconds);
    // Shows or hides the warning that the boss is about to rob the gold.
    void DangerNotification(battle::EntityRef boss, bool flag);
    void WarnOfRobbery(bool flag);
    void CharacterDamageHandler(battle::DamageBlock damageBlock);

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Whether the squad has gold that can be robbed. In survival runs it has none.
    bool HasGold() const { return questGame->CurrentFrame->GoldHero.IsValid(); }
    void ShowHealth();
    void Pulse(bool isLast);
    void Pause(bool paused);

    engine::Ref<ui::UISimpleProgressBar> bossProgress;
    engine::Ref<ui::BossThumbnail> bossAvatar;
    engine::Ref<engine::RectTransform> timerRect;
    engine::Ref<engine::Text> timerWhiteText, timerRedText, dangerText;

    battle::EntityRef entityBossRef;  // invalid once the boss is dead
    engine::Tween sequence, sequenceDanger;
    int32_t lastTime = 0;
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle::QuestGame> questGame;
    INJECTED(globalEvents, questGame)

    ENGINE_CLASS(UIBossHPController, (ui::UIControl),
                 (bossProgress, bossAvatar, timerRect, timerWhiteText, timerRedText, dangerText))
};

}  // namespace battle_ui
