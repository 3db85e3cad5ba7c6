#pragma once

#include "meta/rankings/LeaderboardBaseItem.h"
#include "meta/rankings/RewardView.h"
#include "net/events/ClanBossEvent.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UITween.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/BaseView.h"
#include "widgets/hints/SimpleHint.h"
#include "widgets/progress/UIProgressBarWithLevel.h"

// Parts of ClanBossScreen. The result screen of a boss battle uses some of them, too.
namespace meta {

// The health bar of the boss, which empties once per level.
class ClanBossProgressBar : public widgets::UIProgressBarWithLevel {
public:
    void Animate(const Data& from, const Data& to, bool inverse) override;

    ENGINE_CLASS(ClanBossProgressBar, (widgets::UIProgressBarWithLevel))
};

// A row for a clan member: the damage dealt to the boss, or the result of the dice and the prize for it.
class ClanBossItem : public LeaderboardBaseItem {
public:
    enum class Type { damage, roll };
    BOOST_DESCRIBE_NESTED_ENUM(Type, damage, roll)

    void UpdateData(const net::ModelItem& model) override;
    void UIClick() override;

private:
    void ShowDamage(const net::ClanBossEvent* boss);
    void ShowRoll(const net::ClanBossEvent* boss);
    void ShowReward(const net::EventRewards::Reward* reward);

    Type type{};
    ui::WrittenText nameText;
    engine::Ref<ui::AvatarImage> avatar;
    // The mark of the player with the most damage, and for all others how often they may roll the dice.
    engine::Ref<engine::SceneObject> topObject, attempsObject;
    engine::Ref<engine::Text> attempsCount;
    engine::Ref<engine::SceneObject> passObject, diceObject;
    engine::Ref<RewardView> rewardView;
    std::shared_ptr<const net::ClanBossPlayerData> player;

    ENGINE_CLASS(ClanBossItem, (LeaderboardBaseItem),
                 (type, nameText, avatar, topObject, attempsObject, attempsCount, passObject, diceObject,
                  rewardView))
};

// Lists the ability power of the card that each level of the boss gives.
class ClanBossRewardHint : public widgets::SimpleHint {
public:
    void InitializeWithRewards(const std::vector<int32_t>& powers, size_t level, const engine::Rect& anchor);
    void InitializeWithAbility(int32_t power, const engine::Rect& anchor);

private:
    void UpdateAbilityPower(int32_t power);

    engine::Ref<engine::Text> minAbilityQualityCardImage, minAbilityQualityCardText, abilityQualityText;
    engine::Ref<engine::Image> abilityQualityBack;

    ENGINE_CLASS(ClanBossRewardHint, (widgets::SimpleHint),
                 (minAbilityQualityCardImage, minAbilityQualityCardText, abilityQualityText,
                  abilityQualityBack))
};

// Offers another battle for watching an advertisement, when the player has no ticket left.
class ClanBossAdButton : public engine::RectComponent {
public:
    void UpdateAdButton(bool animated);
    void HideButton() { adButtonTweener->Hide(false); }
    // Lets the player earn a ticket by watching an advertisement. Doesn't start a battle.
    void ClickAddLife();
    // Lets the player earn a ticket by watching an advertisement, and then calls back.
    static void WatchForFight(engine::Event<> begin);

    void OnCreated() override { HideButton(); }

private:
    engine::Ref<ui::UITween> adButtonTweener;

    ENGINE_CLASS(ClanBossAdButton, (engine::RectComponent), (adButtonTweener, ClickAddLife))
};

// The button for the next battle, with its price: a ticket, or gems.
class ClanBossContinueButton : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Text> buttonText;

    ENGINE_CLASS(ClanBossContinueButton, (widgets::BaseView), (buttonText))
};

// Shows whether the last boss was defeated.
class ClanBossArrow : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::SceneObject> iconObject;
    engine::Ref<engine::Sprite> winStateIcon, loseStateIcon;

    ENGINE_CLASS(ClanBossArrow, (widgets::BaseView), (icon, iconObject, winStateIcon, loseStateIcon))
};

}  // namespace meta
