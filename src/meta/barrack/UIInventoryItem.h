#pragma once

#include <memory>

#include "battle/characters/Hero.h"
#include "engine/canvas/Image.h"
#include "engine/graphics/Material.h"
#include "foundation/tables/UnitItemSprites.h"
#include "meta/barrack/HeroProgress.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UICardBase.h"

namespace meta {

// A hero's card with portrait, level, ability power and progress to the next level. Also used while a chest
// is opened, to count the hero's new cards.
class UIInventoryItem : public ui::UICardBase {
public:
    void UpdateData(std::shared_ptr<battle::Hero> data);
    // Shows a hero that this version of the game doesn't offer yet.
    void UpdateDataComingSoon(battle::HeroEnum type);
    // Call this when the hero's experience or the player's money has changed.
    void UpdateHeroProgress();
    void UpdateAccount() { UpdateHeroProgress(); }

    // Shows the first level of a hero that the player has just received, with "exp" as its experience.
    void SetFakeFirstLevel(int64_t exp);
    // Shows "exp" as the hero's experience while the cards of a chest are counted.
    void SetHeroExpForChestAnimation(int64_t exp);

    void SetGrayState(bool isGray);
    // Shows the arrow for upgrades instead of the progress bar if isFull is set.
    void SetFullEffectState(bool isFull);
    void SetMaxState();

    bool IsAvailableUpgrade() const { return hero && HeroProgress::IsAvailableUpgrade(*hero); }
    void Click();

    ui::UIButton* GetButton() const { return button.Get(); }
    ui::UIProgressBar& GetProgressBar() const { return progress->Bar(); }
    // Collected cards fly to this icon.
    engine::RectTransform& GetProgressIcon() const { return progress->Icon(); }

    void OnCreated() override;

private:
    void SetComing(bool isComing);
    void UpdateBorder();
    void ShowBadges(int32_t abilityPower);
    void ShowOutsideChests();
    void ShowInChest(int64_t exp);
    // Shows the collected cards of a hero that is still locked.
    void ShowLocked(int64_t exp);

    engine::Ref<HeroProgress> progress;
    engine::Ref<engine::SceneObject> unlockGO, disableObject, labelComingSoon;
    engine::Ref<engine::Text> levelText, powerText;
    engine::Ref<engine::Image> levelImage, heroIcon, border, cornerStuff;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::SceneObject> legendObject, masterObject, epicObject;
    engine::Ref<ui::UIButton> button;
    bool isInOpenChest = false;

    std::shared_ptr<battle::Hero> hero;

    ENGINE_CLASS(UIInventoryItem, (ui::UICardBase),
                 (progress, unlockGO, disableObject, labelComingSoon, levelText, powerText, levelImage,
                  heroIcon, border, cornerStuff, unitItemSprites, grayMaterial, legendObject, masterObject,
                  epicObject, button, isInOpenChest, Click))
};

}  // namespace meta
