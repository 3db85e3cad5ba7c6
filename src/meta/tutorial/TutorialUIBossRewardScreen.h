#pragma once

#include "meta/tutorial/TutorialMenuBase.h"

namespace meta {

class UIBossRewardScreen;

// Points at the button of a boss's reward.
class TutorialUIBossRewardScreen : public TutorialMenuBase {
public:
    // Returns null after the tutorial. The screen destroys the overlay.
    static TutorialUIBossRewardScreen* Create(UIBossRewardScreen& screen);

    void OnTutorialStateChanged() override { ShowHandOnCloseButton(1, false); }
    void ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage);

private:
    void Initialize(UIBossRewardScreen& screen);

    engine::Ref<UIBossRewardScreen> controller;

    ENGINE_CLASS(TutorialUIBossRewardScreen, (TutorialMenuBase))
};

}  // namespace meta
