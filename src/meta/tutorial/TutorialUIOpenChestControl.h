#pragma once

#include "meta/tutorial/TutorialMenuBase.h"
#include "net/campaign/Campaign.h"

namespace meta {

class UIOpenChestControl;

// Points at the way out of the chests that follow the tutorial's towers 2 and 4.
class TutorialUIOpenChestControl : public TutorialMenuBase {
public:
    // None after the tutorial. The screen destroys it.
    static TutorialUIOpenChestControl* Create(UIOpenChestControl& screen);

    void OnTutorialStateChanged() override;
    void ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage);

private:
    void Initialize(UIOpenChestControl& screen);
    void HandleEventStarsAnimateFinished();

    engine::Ref<UIOpenChestControl> controller;
    // That of the last battle, or null.
    const net::Campaign::Tower* tower = nullptr;
    // All that was in the chest is seen.
    bool readyForTutorial = false;

    ENGINE_CLASS(TutorialUIOpenChestControl, (TutorialMenuBase))
};

}  // namespace meta
