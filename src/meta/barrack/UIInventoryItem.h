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

// A hero's card: his portrait, his level, the power of his spell, and how many cards he still needs. Chests
// are opened with the same card, and count theirs on it.
class UIInventoryItem : public ui::UICardBase {
public:
    void UpdateData(std::shared_ptr<battle::Hero> data);
    // For one whom the game doesn't have yet.
    void UpdateDataComingSoon(battle::HeroEnum type);
    // His experience has changed, or what the player can pay.
    void UpdateHeroProgress();
    void UpdateAccount() { UpdateHeroProgress(); }

    // He has just come to the player, with so much experience.
    void SetFakeFirstLevel(int64_t exp);
    // While a chest's cards are counted.
    void SetHeroExpForChestAnimation(int64_t exp);

    void SetGrayState(bool isGray);
    // He has all cards for his next level.
    void SetFullEffectState(bool isFull);
    void SetMaxState();

    bool IsAvailableUpgrade() const { return hero && HeroProgress::IsAvailableUpgrade(*hero); }
    void Click();

    ui::UIButton* GetButton() const { return button.Get(); }
    ui::UIProgressBar& GetProgressBar() const { return progress->Bar(); }
    // Where his cards fly to.
    engine::RectTransform& GetProgressIcon() const { return progress->Icon(); }

    void OnCreated() override;

private:
    void SetComing(bool isComing);
    void UpdateBorder();
    void ShowBadges(int32_t abilityPower);
    void ShowOutsideChests();
    void ShowInChest(int64_t exp);
    // Lacks the hero, so that all of his cards count.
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
