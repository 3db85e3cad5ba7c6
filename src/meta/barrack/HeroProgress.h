#pragma once

#include "battle/characters/Hero.h"
#include "ui/controls/UIProgressBar.h"

namespace meta {

// The foot of a hero's card: how many cards he has for his next level, and an arrow once he has all of them.
class HeroProgress : public engine::RectComponent {
public:
    // Of one who isn't locked.
    void Show(const battle::Hero& hero);
    // He has all cards for his next level.
    void SetFullEffectState(bool isFull, bool isMaxLevel);
    void SetMaxState();
    void Hide();

    // Whether he can have his next level now.
    static bool IsAvailableUpgrade(const battle::Hero& hero);

    ui::UIProgressBar& Bar() const { return *progressBar; }
    // Where his cards fly to.
    engine::RectTransform& Icon() const { return *progressIcon; }
    engine::SceneObject& Root() const { return *progressRootGO; }

private:
    // What an upgrade takes, and whether the player has it.
    engine::Ref<engine::SceneObject> upgradeGO, blueBackUpgradeGO, greenBackUpgradeGO, fxButtonUpgrade;
    engine::Ref<engine::SceneObject> progressRootGO;
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::RectTransform> progressIcon;

    ENGINE_CLASS(HeroProgress, (engine::RectComponent),
                 (upgradeGO, blueBackUpgradeGO, greenBackUpgradeGO, fxButtonUpgrade, progressRootGO,
                  progressBar, progressIcon))
};

}  // namespace meta
