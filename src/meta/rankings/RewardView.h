#pragma once

#include "engine/canvas/Image.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/Text.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"
#include "net/account/SimpleReward.h"
#include "net/clans/EventRewards.h"
#include "ui/controls/UIButton.h"

namespace meta {

// The prize for a place in an event. Shown small in a ranking's row, or large with a button to claim it.
class RewardView : public engine::RectComponent {
public:
    // Null shows an epic chest.
    void SetReward(const net::EventRewards::Reward* reward);
    // Lets the claimed reward fly to the resource panel, and calls "complete" when it has arrived.
    void AnimateReward(const net::SimpleReward& reward, engine::Event<> complete);
    void UIClickClaim();
    // Enables the button again after the server has refused the claim.
    void AllowClaim();

    engine::Event<> OnClaimEvent;

private:
    void ShowChest(foundation::ChestTypeEnum type, int32_t count);
    void ShowCurrency(const net::EventRewards::Reward& reward);

    engine::Ref<engine::Image> chestImage, currencyImage;
    engine::Ref<engine::SceneObject> chestObject, chestCountObject, currencyObject;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    std::map<std::string, engine::Ref<engine::Sprite>> currencySprites;
    engine::Ref<engine::Text> chestCount, currencyCount;
    std::string countPrefix;
    // All fields from here on are null in views without a button to claim the prize.
    engine::Ref<ui::UIButton> claim;
    engine::Ref<engine::Image> claimBack;
    engine::Ref<engine::Material> gray;
    engine::UiEvent OnClaim;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> getRewardClip;
    engine::Ref<engine::ParticleSystem> starsClaimFX, expClaimFX, gemsClaimFX, goldClaimFX;

    ENGINE_CLASS(RewardView, (engine::RectComponent),
                 (chestImage, currencyImage, chestObject, chestCountObject, currencyObject, chestsSprites,
                  currencySprites, chestCount, currencyCount, countPrefix, claim, claimBack, gray, OnClaim,
                  soundPlayer, getRewardClip, starsClaimFX, expClaimFX, gemsClaimFX, goldClaimFX,
                  UIClickClaim))
};

}  // namespace meta
