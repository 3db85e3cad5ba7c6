#pragma once

#include "battle/characters/Hero.h"
#include "ui/controls/UIProgressBar.h"

namespace meta {

// The progress to a hero's next level: a bar for the collected cards, and an arrow once there are enough.
class HeroProgress : public engine::RectComponent {
public:
    // The hero must not be locked.
    void Show(const battle::Hero& hero);
    // If isFull is set, hides the bar, and shows the arrow unless isMaxLevel is set.
    void SetFullEffectState(bool isFull, bool isMaxLevel);
    void SetMaxState();
    void Hide();

    // Whether the hero has enough cards for the next level, and the player can pay for it.
    static bool IsAvailableUpgrade(const battle::Hero& hero);

    ui::UIProgressBar& Bar() const { return *progressBar; }
    // Collected cards fly to this icon.
    engine::RectTransform& Icon() const { return *progressIcon; }
    engine::SceneObject& Root() const { return *progressRootGO; }

private:
    // The upgrade arrow: green with an effect if the player can pay, otherwise blue.
    engine::Ref<engine::SceneObject> upgradeGO, blueBackUpgradeGO, greenBackUpgradeGO, fxButtonUpgrade;
    engine::Ref<engine::SceneObject> progressRootGO;
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::RectTransform> progressIcon;

    ENGINE_CLASS(HeroProgress, (engine::RectComponent),
                 (upgradeGO, blueBackUpgradeGO, greenBackUpgradeGO, fxButtonUpgrade, progressRootGO,
                  progressBar, progressIcon))
};

}  // namespace meta
