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

// How far a survival run is on its way to the next chest. The stars that it earns fly up from here, and after
// the run into the chest.
class SurvivalProgressControl : public engine::RectComponent {
public:
    // There are stars that haven't flown yet.
    bool HasStarsForAnimation() const {
        return lastRewardCheckpoint < distanceSystem->GetCurrentCheckpoint();
    }
    // In seconds, until the last one starts.
    float CalculateAnimationTime() const;
    void AnimateStarsToChest();
    void AnimateStarsToCanvasTop(engine::Event<> callback);

    // One that sets out from a point of the parent to another one, which may move.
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
    // The next bar begins where this one ends.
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
    // Over everything.
    engine::Ref<engine::RectTransform> starsLayer;
    // Where the stars leave the screen, as a multiple of its height.
    float starsTargetAdjustment = 1.4f;

    // The bar's ends, in metres and as checkpoints.
    int32_t minDistance = 0, maxDistance = 0;
    int32_t nextCheckpointIndex = -1, lastCheckpointIndex = -1;
    std::vector<engine::Ref<ProgressDelimiter>> delimiters;
    // Up to which the stars have flown.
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
