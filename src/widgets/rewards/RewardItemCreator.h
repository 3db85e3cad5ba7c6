#pragma once

#include "foundation/account/PriceInfo.h"
#include "net/account/SimpleReward.h"
#include "net/events/MedalType.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/rewards/RewardItem.h"

// Makes what flies to the player's resources, in the middle of the screen. The counters lack the amount until
// it lands or is destroyed. Where there is no bar to fly to there is no item, and nothing is held back.
//     if (RewardItem* gold = RewardItemCreator::CreateGold(250))
//         gold->StartAnimation(false, TypeStartAnimation::ScaleFade, true);
namespace widgets::RewardItemCreator {

RewardItem* CreateGold(int64_t count);
RewardItem* CreateGem(int64_t count);
RewardItem* CreateExp(int64_t count);
// Over the chest, or over the bar.
RewardItem* CreateStar(int64_t count, bool isOnResourcesCanvas);

// Of several amounts the first one counts: stars, gold, experience, gems. None for anything else.
RewardItem* CreateReward(const net::SimpleReward& reward);
RewardItem* CreateReward(const foundation::PriceInfo& price);

// The counter then counts to what the player has altogether.
RewardItem& CreateSurvivalMedal(int64_t endCount, int64_t addedCount, engine::RectTransform& target,
                                ui::IntAnimatedCounter& counter, net::MedalType type);

}  // namespace widgets::RewardItemCreator
