#pragma once

#include "foundation/audio/UISoundPlayer.h"
#include "meta/passes/BasePassItem.h"
#include "meta/passes/ChestReward.h"
#include "ui/controls/UIButton.h"

namespace meta {

// A step of the duels' pass: its reward can be taken as soon as the rating is reached, once.
class DuelsPassItem : public BasePassItem {
public:
    void UpdateView() override;
    int GetValue() const override { return Data().rating; }

    // Reached, and still to be taken.
    bool IsAvailable() const;
    const net::DuelsPassInfo& Data() const;

    void UIGetClick();

private:
    void Claim();
    void End(bool isClaimed);

    engine::Ref<engine::SceneObject> background, backgroundActive, completedObject;
    engine::Ref<ui::UIButton> getButtonActive;
    engine::Ref<engine::SceneObject> getButtonDisable, waitObject;
    engine::Ref<engine::Text> price;
    engine::Ref<ChestReward> chestReward;
    // In place of the two for a chest.
    engine::Ref<PassChest> chest;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> rewardClip;

    ENGINE_CLASS(DuelsPassItem, (BasePassItem),
                 (background, backgroundActive, completedObject, getButtonActive, getButtonDisable,
                  waitObject, price, chestReward, chest, soundPlayer, rewardClip, UIGetClick))
};

}  // namespace meta
