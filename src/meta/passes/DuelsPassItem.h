#pragma once

#include <map>

#include "engine/particles/ParticleSystem.h"
#include "foundation/audio/UISoundPlayer.h"
#include "meta/passes/BasePassItem.h"
#include "meta/passes/ChestReward.h"
#include "ui/controls/UIButton.h"

namespace meta {

// A step of the duels' pass. Its reward can be claimed once, when the player has the required rating.
class DuelsPassItem : public BasePassItem {
public:
    void UpdateView() override;
    int GetValue() const override { return Data().rating; }

    // Whether the reward can be claimed now.
    bool IsAvailable() const;
    const net::DuelsPassInfo& Data() const;

    void UIGetClick();

private:
    void PlayBurst();
    void Claim();
    void End(bool isClaimed);

    engine::Ref<engine::SceneObject> background, backgroundActive, completedObject;
    engine::Ref<ui::UIButton> getButtonActive;
    engine::Ref<engine::SceneObject> getButtonDisable, waitObject;
    engine::Ref<engine::Text> price;
    engine::Ref<ChestReward> chestReward;
    // Set only if the reward is a chest. In that case price and chestReward are null.
    engine::Ref<PassChest> chest;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> rewardClip;
    std::map<foundation::PriceInfo::CurrencyType, engine::Ref<engine::ParticleSystem>> clickEffects;

    ENGINE_CLASS(DuelsPassItem, (BasePassItem),
                 (background, backgroundActive, completedObject, getButtonActive, getButtonDisable,
                  waitObject, price, chestReward, chest, soundPlayer, rewardClip, clickEffects, UIGetClick))
};

}  // namespace meta
