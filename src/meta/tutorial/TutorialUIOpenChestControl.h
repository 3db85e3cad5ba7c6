#pragma once

#include "meta/tutorial/TutorialMenuBase.h"
#include "net/campaign/Campaign.h"

namespace meta {

class UIOpenChestControl;

// Points at the close button of the chests that follow the tutorial's towers 2 and 4.
class TutorialUIOpenChestControl : public TutorialMenuBase {
public:
    // Returns null after the tutorial. The screen destroys the overlay.
    static TutorialUIOpenChestControl* Create(UIOpenChestControl& screen);

    void OnTutorialStateChanged() override;
    void ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage);

private:
    void Initialize(UIOpenChestControl& screen);
    void HandleEventStarsAnimateFinished();

    engine::Ref<UIOpenChestControl> controller;
    // The tower of the last battle, or null.
    const net::Campaign::Tower* tower = nullptr;
    // Set when the chest can be closed, until the hand is shown.
    bool readyForTutorial = false;

    ENGINE_CLASS(TutorialUIOpenChestControl, (TutorialMenuBase))
};

}  // namespace meta
