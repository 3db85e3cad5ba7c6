#pragma once

#include "meta/tutorial/TutorialMenuBase.h"

namespace battle {
struct Hero;
}

namespace meta {

class UIUpgradeControl;

// Teaches on the hero card how a hero is freed, and how he grows.
class TutorialUIUpgradeControl : public TutorialMenuBase {
public:
    // None when there is nothing to learn. The screen destroys it.
    static TutorialUIUpgradeControl* Create(UIUpgradeControl& screen, const battle::Hero& hero);
    // The hero is free: nothing else is to be done here.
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
