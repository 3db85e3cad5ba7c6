#pragma once

#include "engine/animation/Animator.h"
#include "engine/canvas/Graphic.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"

namespace widgets {

// The chest that stars buy next. A better one takes its place before the player's eyes.
class UIMainChest : public engine::RectComponent {
public:
    // As the account says. Calls back once the new chest is seen, and tells whether it was animated.
    void UpdateChestType(bool animated, engine::Event<bool> callback);
    foundation::ChestTypeEnum GetCurrentChestType() const { return CurrentChestType; }

    void OnDestroyed() override;

private:
    void AnimateSwitch(foundation::ChestTypeEnum from, foundation::ChestTypeEnum to,
                       engine::Event<bool> callback);
    void PlayParticles(foundation::ChestTypeEnum type);
    void Paint(const engine::Color& color);
    engine::Color FindColor(foundation::ChestTypeEnum type) const;

    std::vector<engine::Ref<engine::Graphic>> chestRenderers;  // what has the color of its quality
    engine::Ref<foundation::Chest3DData> chest3Ddata;
    engine::Ref<engine::Animator> animator;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> upgradeClickClip;
    // What stays bright meanwhile.
    engine::Ref<engine::RectTransform> chestButton;

    foundation::ChestTypeEnum CurrentChestType{};
    engine::Tween switchSequence;

    ENGINE_CLASS(UIMainChest, (engine::RectComponent),
                 (chestRenderers, chest3Ddata, animator, soundPlayer, upgradeClickClip, chestButton))
};

}  // namespace widgets
