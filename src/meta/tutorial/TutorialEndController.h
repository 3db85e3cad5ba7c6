#pragma once

#include <optional>

#include "meta/tutorial/TutorialMenuBase.h"

namespace meta {

class GameResultScreen;
class UIOpenChestControl;

// Leads on from the results of the tutorial's battles: to the star chest after the second and the fourth,
// else back to the map.
class TutorialEndController : public TutorialMenuBase {
public:
    // For a won battle. None once the tutorial is over. The screen destroys it.
    static TutorialEndController* Create(GameResultScreen& screen);

    void OnTutorialStateChanged() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Initialize(GameResultScreen& screen);
    // The stars have landed.
    void OnStarsAnimateFinished();
    void OnChestClosed(UIOpenChestControl&);
    void ShowTutorCloseButton(int towerIndex);
    void ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage);
    void ShowTutorChest(bool isFirst);

    engine::Ref<GameResultScreen> resultScreen;
    // None after any other battle.
    std::optional<int32_t> tower;
    // A changed step alone means nothing here.
    bool readyForTutorial = false;

    ENGINE_CLASS(TutorialEndController, (TutorialMenuBase))
};

}  // namespace meta
