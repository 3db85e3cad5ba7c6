#pragma once

#include "battle/levels/LeagueType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/LeagueControl.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/ItemTypeEnum.h"
#include "widgets/rewards/RewardItem.h"

namespace meta {

// What a duel has changed in the player's rating, with his league.
class RatingItem : public widgets::RewardItem {
public:
    void SetRating(int64_t rating, battle::LeagueType league);

private:
    engine::Ref<widgets::LeagueControl> leagueControl;

    ENGINE_CLASS(RatingItem, (widgets::RewardItem), (leagueControl))
};

// A row of a reward: an icon that will fly to where the player has such things, and its amount.
class RewardAnimatorItem : public engine::RectComponent {
public:
    widgets::ItemTypeEnum ItemType() const { return itemType; }
    widgets::RewardItem& Reward() const { return *reward; }
    ui::IntAnimatedCounter& AnimatedCounter() const { return *animatedCounter; }
    // What is lost has no place to go to, nor has what isn't shown on the bar.
    bool MayFly() const { return value > 0 && target; }

    // Set before it is initialized: the amount counts up when the row appears; the icon has a dark halo.
    bool ShowAnimationCounter = false;
    bool ShowBlackGlow = false;
    // The icon has reached its target; it is over.
    engine::Event<> Completed, Released;

    void SetTarget(engine::Transform* transform) { target = transform; }
    // Gives the row its place, and hides it until it is introduced.
    void InitializeItem(int64_t amount);
    // Tells the icon of the target and of Completed: with all else, or again after they have changed.
    void InitializeRewardItem(bool isInitShow);
    // Counts to its amount, if it is to count.
    void SetCounter();
    // Counts on by an amount, which arrives with the rest.
    void Add(int64_t amount, const widgets::OnceForSure& arrive);

    // All stages of its way; a fast one is gone then.
    engine::Sequence AnimateFull(bool isFast);

private:
    void ShowAmount();

    widgets::ItemTypeEnum itemType{};
    engine::Ref<widgets::RewardItem> reward;
    engine::Ref<ui::IntAnimatedCounter> animatedCounter;
    engine::Ref<engine::Transform> target;
    int64_t value = 0;

    ENGINE_CLASS(RewardAnimatorItem, (engine::RectComponent), (itemType, reward, animatedCounter))
};

class RewardAnimatorItemContainer : public engine::Component {
public:
    // The first of its kind, or none.
    RewardAnimatorItem* GetItem(widgets::ItemTypeEnum type) const;

private:
    std::vector<engine::Ref<RewardAnimatorItem>> list;

    ENGINE_CLASS(RewardAnimatorItemContainer, (engine::Component), (list))
};

}  // namespace meta
