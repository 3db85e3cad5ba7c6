#pragma once

#include <functional>
#include <vector>

#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "battle_ui/displays/ProgressDelimiter.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/tables/SpriteTables.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/dialogs/IUIBroker.h"
#include "ui/rewards/StarToChestAnimator.h"

namespace battle_ui {

// The progress of a survival run to the next chest. Earned stars fly from here to the top of the screen, and
// into the chest when the run is over.
class SurvivalProgressControl : public engine::RectComponent {
public:
    // Whether the run has passed checkpoints whose stars haven't flown yet.
    bool HasStarsForAnimation() const {
        return lastRewardCheckpoint < distanceSystem->GetCurrentCheckpoint();
    }
    // How many seconds it takes until all stars are on their way.
    float CalculateAnimationTime() const;
    void AnimateStarsToChest();
    void AnimateStarsToCanvasTop(engine::Event<> callback);

    // Creates a star in "parent" that flies from "start" to "target". The target may move.
    ui::StarToChestAnimator& CreateStarAnimator(engine::RectTransform& parent, const glm::vec2& start,
                                                ui::StarToChestAnimator::Place target) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRectSizeChanged() override;

private:
    void InitializeData();
    void RebuildProgress(bool animated);
    void UpdateProgressState();
    void UpdateProgressSimple();
    void HandleGameStarted() { lastRewardCheckpoint = distanceSystem->GetCurrentCheckpoint(); }
    void OnDistanceChanged();
    void OnCheckpointChanged();
    // Shows the bar to the next chest, which begins where the current bar ends.
    void MoveOn();

    // Null when no more chests follow.
    const battle::CheckpointInfo* FindNextChest() const;
    bool HasCheckpoints() const { return !distanceSystem->SurvivalInfo.checkpointsInfo.empty(); }
    void SetRange(int32_t from, int32_t to);
    void ShowChest(const battle::CheckpointInfo& chest);
    void PlaceDelimiters(bool animated);

    std::vector<const ProgressDelimiter*> FindNewStars() const;
    void AnimateStars(const std::function<void(const glm::vec2& start)>& createStar,
                      engine::Event<> callback);
    void CreateStarToCanvasTop(const glm::vec2& start) const;

    engine::Ref<engine::SceneObject> contentObject;
    engine::Ref<engine::Text> startText, endText;
    engine::Ref<ProgressDelimiter> delimiterTemplate;
    engine::Ref<engine::RectTransform> delimiterContainer;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<ui::UISimpleProgressBar> progressBar;
    engine::Ref<ui::StarToChestAnimator> starsToChestAnimatorTemplate;
    // The topmost layer, in which the stars fly.
    engine::Ref<engine::RectTransform> starsLayer;
    // How high the stars fly, as a multiple of the screen's height.
    float starsTargetAdjustment = 1.4f;

    // The ends of the bar: first in metres, then as indices of checkpoints.
    int32_t minDistance = 0, maxDistance = 0;
    int32_t nextCheckpointIndex = -1, lastCheckpointIndex = -1;
    std::vector<engine::Ref<ProgressDelimiter>> delimiters;
    // The checkpoint up to which the stars have flown.
    int32_t lastRewardCheckpoint = 0;
    engine::Sequence starsAnimation;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<ui::IUIBroker> uiBroker;
    INJECTED(game, globalEvents, networkBroker, uiBroker)

    ENGINE_CLASS(SurvivalProgressControl, (engine::RectComponent),
                 (contentObject, startText, endText, delimiterTemplate, delimiterContainer, chestsSprites,
                  chestImage, progressBar, starsToChestAnimatorTemplate, starsLayer, starsTargetAdjustment))
};

}  // namespace battle_ui
