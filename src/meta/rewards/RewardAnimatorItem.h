#pragma once

#include "battle/levels/LeagueType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/LeagueControl.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/ItemTypeEnum.h"
#include "widgets/rewards/RewardItem.h"

namespace meta {

// The change of the player's rating after a duel, with the icon of the league.
class RatingItem : public widgets::RewardItem {
public:
    void SetRating(int64_t rating, battle::LeagueType league);

private:
    engine::Ref<widgets::LeagueControl> leagueControl;

    ENGINE_CLASS(RatingItem, (widgets::RewardItem), (leagueControl))
};

// A row of a reward: an amount, and an icon that flies to the amount's counter.
class RewardAnimatorItem : public engine::RectComponent {
public:
    widgets::ItemTypeEnum ItemType() const { return itemType; }
    widgets::RewardItem& Reward() const { return *reward; }
    ui::IntAnimatedCounter& AnimatedCounter() const { return *animatedCounter; }
    // Whether the icon flies. It doesn't for a loss, or if the screen shows no counter for the amount.
    bool MayFly() const { return value > 0 && target; }

    // Set before InitializeItem(): whether the amount counts up, and whether the icon has a dark halo.
    bool ShowAnimationCounter = false;
    bool ShowBlackGlow = false;
    // Raised when the icon has reached its target, and when the whole animation is over.
    engine::Event<> Completed, Released;

    void SetTarget(engine::Transform* transform) { target = transform; }
    // Reserves space for the row, which stays hidden until RewardAnimator::AnimateIntroduce().
    void InitializeItem(int64_t amount);
    // Passes the target and Completed to the icon. If they change later, call this again without isInitShow.
    void InitializeRewardItem(bool isInitShow);
    // Counts up to the amount, if ShowAnimationCounter is set.
    void SetCounter();
    // Increases the amount. "arrive" is called when the icon reaches its target.
    void Add(int64_t amount, const widgets::OnceForSure& arrive);

    // Runs all stages. A fast animation also destroys the icon at the end.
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

class RewardAnimatorItemContainer : public engine::RectComponent {
public:
    // The first item of this type, or null.
    RewardAnimatorItem* GetItem(widgets::ItemTypeEnum type) const;

private:
    std::vector<engine::Ref<RewardAnimatorItem>> list;

    ENGINE_CLASS(RewardAnimatorItemContainer, (engine::RectComponent), (list))
};

}  // namespace meta
