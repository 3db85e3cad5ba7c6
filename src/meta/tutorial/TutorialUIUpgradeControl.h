#pragma once

#include "meta/tutorial/TutorialMenuBase.h"

namespace battle {
struct Hero;
}

namespace meta {

class UIUpgradeControl;

// Shows on a hero's card how to unlock the hero, or how to upgrade him.
class TutorialUIUpgradeControl : public TutorialMenuBase {
public:
    // Returns null if there is nothing to explain. The screen destroys the overlay.
    static TutorialUIUpgradeControl* Create(UIUpgradeControl& screen, const battle::Hero& hero);
    // Called when the hero has been unlocked, so that nothing is left to do on his card.
    void PointAtClose();

    void OnDestroyed() override;

private:
    void PointAtUnlock();
    void PointAtUpgrade();
    void Hold();
    void Release();

    engine::Ref<UIUpgradeControl> card;
    bool isHolding = false;

    ENGINE_CLASS(TutorialUIUpgradeControl, (TutorialMenuBase))
};

}  // namespace meta
