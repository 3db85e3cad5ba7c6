#pragma once

#include "foundation/account/PriceInfo.h"
#include "net/account/SimpleReward.h"
#include "net/events/MedalType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/rewards/RewardItem.h"

// Creates rewards that fly from the middle of the screen to the resource panel. The counters show the amount
// only when the item has arrived or is destroyed. These functions return null if there is no panel.
//     if (RewardItem* gold = RewardItemCreator::CreateGold(250))
//         gold->StartAnimation(false, TypeStartAnimation::ScaleFade, true);
namespace widgets::RewardItemCreator {

RewardItem* CreateGold(int64_t count);
RewardItem* CreateGem(int64_t count);
RewardItem* CreateExp(int64_t count);
// isOnResourcesCanvas puts the star on the canvas of the resource panel, instead of above its chest.
RewardItem* CreateStar(int64_t count, bool isOnResourcesCanvas);

// Creates one item: for the stars, or else the gold, experience or gems. Returns null for other rewards.
RewardItem* CreateReward(const net::SimpleReward& reward);
RewardItem* CreateReward(const foundation::PriceInfo& price);

// When the item arrives, the counter counts up to endCount.
RewardItem& CreateSurvivalMedal(int64_t endCount, int64_t addedCount, engine::RectTransform& target,
                                ui::IntAnimatedCounter& counter, net::MedalType type);

}  // namespace widgets::RewardItemCreator
