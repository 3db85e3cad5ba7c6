#pragma once

#include "meta/clans/boss/ClanBossWidgets.h"
#include "meta/rankings/AttachmentHeader.h"
#include "meta/rewards/RewardAnimatorItem.h"
#include "ui/controls/ReelTextField.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

class RewardAnimator;

// The boss of the player's clan: his health, the damage by each member, the dice for prizes, and the time
// until the next boss.
class ClanBossScreen : public widgets::BaseView {
public:
    // Opens the screen on the main stack, unless it is open already. Tells the player if there is no boss.
    static void Open();
    // Called after a battle, before its rewards fly: lets the damage fly into the health bar of this screen.
    static void TakeDamage(RewardAnimator& rewards);

    engine::RectTransform& GetTargetProgressBar() const { return progressBarIcon->GetRect(); }
    void AnimateProgressBar(const ui::LevelProgress& from, const ui::LevelProgress& to);

    virtual void ClickButtonClaim();
    void OnStartButtonClick();
    void OnRollButtonClick();
    void OnDropButtonClick();
    void UIAdClanBossClick();
    void UICardClick();
    void ShowRecords();

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;

protected:
    void OnUpdateData(bool animated) override;
    void OnHideComplete(bool animated) override;

private:
    using EventState = net::ClanBossEvent::EventState;

    struct List {
        const engine::Ref<RecyclingScrollView>& view;
        const engine::Ref<AttachmentHeader>& header;
        const engine::Ref<ClanBossItem>& row;
    };

    static ClanBossScreen* FindOrMake(bool isShown);
    bool HasItsBoss() const;
    bool MayAsk() const;
    void PrepareLanding();
    void ShowLevel(int32_t level);
    void ShowHealth();
    void ShowPhase(EventState state);
    void ShowTimers(EventState state);
    void ShowMessage(EventState state);
    void ShowFightButton(bool isActive);
    void ShowReward(EventState state);
    void ShowLists(EventState state);
    void FillList(const List& list, const net::ClanBossEvent::Members& members);
    void SetListPage(int page);
    void StartRoll(int32_t roll);
    void EndRoll();
    void FinishClaim();
    void ShowWayOut(bool isShown);
    void FollowAds() { clanBossAdButton->UpdateAdButton(true); }

    engine::Ref<ClanBossProgressBar> progressBar;
    engine::Ref<engine::Image> progressBarIcon;
    engine::Ref<engine::SceneObject> progressCell, bossLevelGameobject;
    engine::Ref<engine::Text> bossLevelText;
    engine::Ref<engine::SceneObject> fightCell;
    engine::Ref<ui::UITimer> nextFightTimer;
    engine::Ref<ClanBossAdButton> clanBossAdButton;
    engine::Ref<engine::SceneObject> rollButtonCell, diceObject;
    engine::Ref<ui::UIButton> rollButton, dropButton;
    engine::Ref<engine::Text> rollCounter;
    engine::Ref<ui::ReelTextField> reel;
    engine::Ref<ui::UITween> reelTween;
    engine::Ref<engine::Text> messageText;
    engine::Ref<engine::SceneObject> activeLogo, rollLogo;
    engine::Ref<ui::UITimer> eventTimer, eventCooldownTimer;
    engine::Ref<engine::SceneObject> cornerTimer, centerTimer;
    engine::Ref<ui::UIToggleSlider> listPages;
    engine::Ref<engine::SceneObject> membersPanel, emptyText;
    engine::Ref<RecyclingScrollView> scrollViewDamage, scrollViewRoll;
    engine::Ref<AttachmentHeader> attachmentDamage, attachmentRoll;
    engine::Ref<ClanBossItem> damageRow, rollRow;
    engine::Ref<engine::SceneObject> rewardPanel;
    engine::Ref<RewardView> rewardView;
    engine::Ref<ui::UITween> closeButtonTween;
    engine::Ref<ClanBossRewardHint> rewardHint, rewardHintShort;
    engine::Ref<engine::RectTransform> rewardHintRect;

    std::shared_ptr<net::ClanBossEvent> clanBossEvent;
    // True during animations, because an update would show their result too early.
    bool ignoreUpdate = false;
    // True if the next battle costs gems, because the player has to wait for a ticket.
    bool isTicketState = false;
    int page = 0;
    bool rollsWereShown = false;
    // The health of the boss before the last battle, and the damage that flies into the bar.
    std::optional<ui::LevelProgress> oldData;
    engine::Ref<RewardAnimatorItem> flyingDamage;
    bool isLandingExpected = false;

    ENGINE_CLASS(ClanBossScreen, (widgets::BaseView),
                 (progressBar, progressBarIcon, progressCell, bossLevelGameobject, bossLevelText, fightCell,
                  nextFightTimer, clanBossAdButton, rollButtonCell, diceObject, rollButton, dropButton,
                  rollCounter, reel, reelTween, messageText, activeLogo, rollLogo, eventTimer,
                  eventCooldownTimer, cornerTimer, centerTimer, listPages, membersPanel, emptyText,
                  scrollViewDamage, scrollViewRoll, attachmentDamage, attachmentRoll, damageRow, rollRow,
                  rewardPanel, rewardView, closeButtonTween, rewardHint, rewardHintShort, rewardHintRect,
                  ClickButtonClaim, OnStartButtonClick, OnRollButtonClick, OnDropButtonClick,
                  UIAdClanBossClick, UICardClick, ShowRecords))
};

}  // namespace meta
