#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/CupShort.h"

namespace net {

class Chest;
enum class ClanRankEnum;

// What the button of an opened chest buys next.
enum class OpenNextEnum { None, Stars, Gems };

// The dialog in which a chest is opened.
class IOpenChestControl {
public:
    virtual ~IOpenChestControl() = default;
    virtual void ProcessReward(const Chest& chest) = 0;
    // Without animation.
    virtual void HideNow() = 0;
    // The player closed it after the opening.
    virtual engine::Event<>& EventClose() = 0;
    // It has finished hiding.
    virtual engine::Event<>& EventHidden() = 0;
};

// The screens that replies of the server open.
class IRewardScreens {
public:
    virtual ~IRewardScreens() = default;

    virtual bool IsChestShopOpen() = 0;
    // By a tap on the star chest.
    virtual void ShowChestShop() = 0;
    // Over the full screen, shown already.
    virtual std::shared_ptr<IOpenChestControl> ShowOpenChest(OpenNextEnum next) = 0;
    // The barrack shows a campaign cup as before until it arrives there.
    virtual void AwaitCup(CupNameEnum cup) = 0;
    // A campaign cup that brought no reward is looked at in the barrack; without an avatar in the chest, the
    // cup's own is shown first.
    virtual void ShowCup(CupNameEnum cup, bool hasAvatar, bool hasReward) = 0;
    // Asks whether the player wants the goods for the price.
    virtual void ConfirmChestKeys(const foundation::PriceInfo& price, const foundation::PriceInfo& goods,
                                  engine::Event<> confirmed) = 0;
    // The player has another rank in his clan.
    virtual void ShowNewRank(ClanRankEnum rank) = 0;
    // The player's survival runs have come to another stage.
    virtual void ShowSurvivalNewStage(int32_t stage) = 0;
    // Gems to buy, over the screen that asked. It tells whether the player can pay the price now.
    virtual void ShowGemShop(const foundation::PriceInfo& price, engine::Event<bool> closed = {}) = 0;
};

}  // namespace net
