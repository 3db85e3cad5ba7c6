#pragma once

#include "battle/levels/PvpPlayer.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"
#include "ui/controls/WrittenText.h"
#include "ui/dialogs/IUIBroker.h"
#include "ui/figures/AvatarImage.h"

namespace battle_ui {

// The banner of a player in a duel. Shows their power, and during the battle the health of their gold hero.
class UIPvpPlayerBanner : public engine::RectComponent {
public:
    void SetData(const battle::PvpPlayer& side);

    void ShowHpBar(bool animation) { HpBarTween->Show(animation); }
    void HideHpBar(bool animation) { HpBarTween->Hide(animation); }
    void ShowPowerBar(bool animation) { PowerBarTween->Show(animation); }
    void HidePowerBar(bool animation) { PowerBarTween->Hide(animation); }

    // Opens the player's profile, but not during the battle.
    void OnUIClick();

    // Returns the amount in percent of the maximum. Never rounds to 0 or 100.
    static int64_t ProgressPercent(int64_t amount, int64_t maximum);

    void OnCreated() override;
    // During the battle, taps go through the banner to the field.
    void OnUpdate() override { canvasGroup->SetBlocksRaycasts(!IsFighting()); }
    void OnDestroyed() override { hub.Clear(); }

private:
    bool IsFighting() const { return game->GamePlaying && !game->IsComplete(); }
    void HandleCharacterDamaged(battle::DamageBlock damageBlock);

    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<ui::AvatarImage> cupImage;
    ui::WrittenText nicknameText;
    engine::Ref<engine::Text> powerValue;
    engine::Ref<ui::UIProgressBar> progress;
    engine::Ref<ui::UITween> PowerBarTween, HpBarTween;
    battle::PvpPlayer player;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<ui::IUIBroker> uiBroker;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(game, uiBroker, globalEvents)

    ENGINE_CLASS(UIPvpPlayerBanner, (engine::RectComponent),
                 (canvasGroup, cupImage, nicknameText, powerValue, progress, PowerBarTween, HpBarTween,
                  OnUIClick))
};

}  // namespace battle_ui
