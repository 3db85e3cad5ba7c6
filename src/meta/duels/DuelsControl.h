#pragma once

#include "meta/cups/CupButton.h"
#include "meta/duels/CrownChest.h"
#include "meta/duels/DuelsProgressItem.h"
#include "meta/duels/DuelsSwipeListControl.h"
#include "meta/duels/LeagueHeader.h"
#include "meta/passes/ChestReward.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UITween.h"

namespace meta {

// The arena's page: the leagues, the chest and the rewards for rating, and the buttons to fight.
class DuelsControl : public ui::UIControl {
public:
    // Null while there is no main screen.
    static inline engine::Ref<DuelsControl> Instance;

    void UpdateData(bool animated);

    // These four open the opponents, start the next duel, open the ranking, and open the rewards for rating.
    void ClickFight();
    void ClickFastFight();
    void UIShowLeaderboard();
    void UIShowLeagueMap();

    CrownChest& Chest() const { return *crownChest; }
    // Points for the seasonal events fly to these two.
    engine::RectTransform& TargetNYReward() const { return *targetNYReward; }
    engine::RectTransform& TargetSVReward() const { return *targetSVReward; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void FollowDuels() { UpdateData(false); }
    void ShowPage(int page, bool animated);
    void ShowBattles(int shownLeague);
    void ShowPassReward();
    void ShowTimers();
    void ShowCupAndMedals();
    void OfferMedals();
    void SetMedalsCounting(bool value);

    engine::Ref<LeagueHeader> leagueHeader;
    engine::Ref<DuelsSwipeListControl> duelsSwipeListControl;
    std::vector<engine::Ref<DuelsProgressItem>> progressItems;
    engine::Ref<ui::NotificationCircleMarkBase> newOpponents;
    engine::Ref<CrownChest> crownChest;
    engine::Ref<engine::RectTransform> targetNYReward, targetSVReward;

    engine::Ref<engine::Text> passProgressLabel;
    engine::Ref<engine::SceneObject> passRewardObject, requiredRewardObject;
    // Shown while a reward can be claimed.
    engine::Ref<engine::SceneObject> passReadyObject;
    engine::Ref<ChestReward> chestReward;

    engine::Ref<engine::SceneObject> timerObject;
    engine::Ref<ui::UITimer> resetTime, seasonTime;
    // The cup and the medals share a place. Medals are shown only if there is no cup to win.
    engine::Ref<CupButton> championCupButton;
    engine::Ref<ui::UITween> cupTween, medalTween;
    engine::Ref<engine::Text> medalText;
    engine::Ref<ui::IntAnimatedCounter> medalAnimatedCounter;
    bool isShownTournamentMedalDialog = false;
    // True while new medals fly to their counter, which is shown in place of the cup.
    bool medalAnimating = false;

    ENGINE_CLASS(DuelsControl, (ui::UIControl),
                 (leagueHeader, duelsSwipeListControl, progressItems, newOpponents, crownChest,
                  targetNYReward, targetSVReward, passProgressLabel, passRewardObject, requiredRewardObject,
                  passReadyObject, chestReward, timerObject, resetTime, seasonTime, championCupButton,
                  cupTween, medalTween, medalText, medalAnimatedCounter, ClickFight, ClickFastFight,
                  UIShowLeaderboard, UIShowLeagueMap))
};

}  // namespace meta
