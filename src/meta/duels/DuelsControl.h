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

// The arena: the player's league and those above it, what his duels fill, and the way to the next one.
class DuelsControl : public ui::UIControl {
public:
    // As long as the main screen is there.
    static inline engine::Ref<DuelsControl> Instance;

    void UpdateData(bool animated);

    // The list of opponents; whoever is next; those of all leagues; the ladder of rewards.
    void ClickFight();
    void ClickFastFight();
    void UIShowLeaderboard();
    void UIShowLeagueMap();

    CrownChest& Chest() const { return *crownChest; }
    // Where points of the seasonal events arrive.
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
    // Something can be taken there now.
    engine::Ref<engine::SceneObject> passReadyObject;
    engine::Ref<ChestReward> chestReward;

    engine::Ref<engine::SceneObject> timerObject;
    engine::Ref<ui::UITimer> resetTime, seasonTime;
    // One of them is seen: medals have to wait for the cup.
    engine::Ref<CupButton> championCupButton;
    engine::Ref<ui::UITween> cupTween, medalTween;
    engine::Ref<engine::Text> medalText;
    engine::Ref<ui::IntAnimatedCounter> medalAnimatedCounter;
    bool isShownTournamentMedalDialog = false;
    // They have the cup's place until they have landed.
    bool medalAnimating = false;

    ENGINE_CLASS(DuelsControl, (ui::UIControl),
                 (leagueHeader, duelsSwipeListControl, progressItems, newOpponents, crownChest,
                  targetNYReward, targetSVReward, passProgressLabel, passRewardObject, requiredRewardObject,
                  passReadyObject, chestReward, timerObject, resetTime, seasonTime, championCupButton,
                  cupTween, medalTween, medalText, medalAnimatedCounter, ClickFight, ClickFastFight,
                  UIShowLeaderboard, UIShowLeagueMap))
};

}  // namespace meta
