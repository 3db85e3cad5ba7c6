#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/CupShort.h"

namespace net {

class Chest;
enum class ClanRankEnum;

// How the player can pay for another chest after opening one.
enum class OpenNextEnum { None, Stars, Gems };

// The dialog in which a chest is opened.
class IOpenChestControl {
public:
    virtual ~IOpenChestControl() = default;
    virtual void ProcessReward(const Chest& chest) = 0;
    // Hides the dialog without animation.
    virtual void HideNow() = 0;
    // Raised when the player closes the dialog after the opening.
    virtual engine::Event<>& EventClose() = 0;
    // Raised when the dialog has finished hiding.
    virtual engine::Event<>& EventHidden() = 0;
};

// The screens that replies of the server open.
class IRewardScreens {
public:
    virtual ~IRewardScreens() = default;

    virtual bool IsChestShopOpen() = 0;
    // Called when the player taps the star chest.
    virtual void ShowChestShop() = 0;
    // Creates the full-screen dialog and shows it.
    virtual std::shared_ptr<IOpenChestControl> ShowOpenChest(OpenNextEnum next) = 0;
    // Keeps a new campaign cup grey in the barrack until ShowCup() shows its arrival.
    virtual void AwaitCup(CupNameEnum cup) = 0;
    // Shows a cup that was won. For a campaign cup without a reward, the barrack is opened first. If the
    // reward contained no avatar, the cup's own avatar is shown before the cup.
    virtual void ShowCup(CupNameEnum cup, bool hasAvatar, bool hasReward) = 0;
    // Asks whether the player wants to buy "goods", a number of keys, for this price.
    virtual void ConfirmChestKeys(const foundation::PriceInfo& price, const foundation::PriceInfo& goods,
                                  engine::Event<> confirmed) = 0;
    // Shows the player's new rank in their clan.
    virtual void ShowNewRank(ClanRankEnum rank) = 0;
    // Shows that the player's survival runs have reached another stage.
    virtual void ShowSurvivalNewStage(int32_t stage) = 0;
    // Opens the gem shop above the current screen. Calls back with whether the player can now pay the price.
    virtual void ShowGemShop(const foundation::PriceInfo& price, engine::Event<bool> closed = {}) = 0;
};

}  // namespace net
