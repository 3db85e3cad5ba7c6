#pragma once

#include <optional>

#include "meta/tutorial/TutorialMenuBase.h"

namespace meta {

class GameResultScreen;
class UIOpenChestControl;

// Guides the player from the result of a tutorial battle: to the star chest after the second and the fourth,
// otherwise back to the map.
class TutorialEndController : public TutorialMenuBase {
public:
    // Call it after a won battle. Returns null once the tutorial is over. The screen destroys the overlay.
    static TutorialEndController* Create(GameResultScreen& screen);

    void OnTutorialStateChanged() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Initialize(GameResultScreen& screen);
    // Called when the stars have landed, or a chest has been closed.
    void OnStarsAnimateFinished();
    void OnChestClosed(UIOpenChestControl&);
    void ShowTutorCloseButton(int towerIndex);
    void ShowHandOnCloseButton(float delay, bool hasTouchLockWaitingForMessage);
    void ShowTutorChest(bool isFirst);

    engine::Ref<GameResultScreen> resultScreen;
    // The index of the tower that was won; nullopt after any other battle.
    std::optional<int32_t> tower;
    // True while the next hint is due. Otherwise OnTutorialStateChanged() does nothing.
    bool readyForTutorial = false;

    ENGINE_CLASS(TutorialEndController, (TutorialMenuBase))
};

}  // namespace meta
