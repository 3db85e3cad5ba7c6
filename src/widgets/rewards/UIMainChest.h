#pragma once

#include "engine/animation/Animator.h"
#include "engine/canvas/Graphic.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"

namespace widgets {

// The picture of the next star chest. A change to a better chest is animated.
class UIMainChest : public engine::RectComponent {
public:
    // Shows the account's next chest. Calls back when it is visible, and tells whether that was animated.
    void UpdateChestType(bool animated, engine::Event<bool> callback);
    foundation::ChestTypeEnum GetCurrentChestType() const { return CurrentChestType; }

    void OnDestroyed() override;

private:
    void AnimateSwitch(foundation::ChestTypeEnum from, foundation::ChestTypeEnum to,
                       engine::Event<bool> callback);
    void PlayParticles(foundation::ChestTypeEnum type);
    void Paint(const engine::Color& color);
    engine::Color FindColor(foundation::ChestTypeEnum type) const;

    std::vector<engine::Ref<engine::Graphic>> chestRenderers;  // painted in the color of the chest
    engine::Ref<foundation::Chest3DData> chest3Ddata;
    engine::Ref<engine::Animator> animator;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> upgradeClickClip;
    // The button isn't darkened during the animation.
    engine::Ref<engine::RectTransform> chestButton;

    foundation::ChestTypeEnum CurrentChestType{};
    engine::Tween switchSequence;

    ENGINE_CLASS(UIMainChest, (engine::RectComponent),
                 (chestRenderers, chest3Ddata, animator, soundPlayer, upgradeClickClip, chestButton))
};

}  // namespace widgets
