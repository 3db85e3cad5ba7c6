/*
 * Declares the implementation of the interface through which the network layer opens reward
 * screens. It has no fields: whatever must outlast a call lives in the returned chest control or
 * in the handlers given to a screen.
 */
#pragma once

#include "net/shell/IRewardScreens.h"

namespace shell {

// Opens screens after certain replies of the server, mostly to show rewards.
class RewardScreens : public net::IRewardScreens {
public:
    bool IsChestShopOpen() override;
    void ShowChestShop() override;
    std::shared_ptr<net::IOpenChestControl> ShowOpenChest(net::OpenNextEnum next) override;
    // ShowCup() calls this itself for a campaign cup without a reward, but not for one with a
    // reward.
    void AwaitCup(net::CupNameEnum cup) override;
    void ShowCup(net::CupNameEnum cup, bool hasAvatar, bool hasReward) override;
    void ConfirmChestKeys(const foundation::PriceInfo& price, const foundation::PriceInfo& goods,
                          engine::Event<> confirmed) override;
    void ShowNewRank(net::ClanRankEnum rank) override;
    void ShowSurvivalNewStage(int32_t stage) override;
    void ShowGemShop(const foundation::PriceInfo& price, engine::Event<bool> closed) override;
};

}  // namespace shell
