/*
 * Declares one row of the daily task list: a single task with its labels, progress bar, reward
 * button and effects. UITasksControl creates a row from a prefab, calls Initialize once to tie it
 * to a task and to the list, and then calls UpdateData at each refresh. The row refers to the task
 * without owning it, so it may use the task just as long as the account that holds it exists.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/Text.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/NamedTables.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"
#include "ui/rewards/StarsToChestAnimator.h"
#include "widgets/rewards/RewardSimple.h"

namespace net {
class DailyTask;
}

namespace meta {

// Declared but not included, because UITasksControl.h includes this header and the two would
// otherwise include each other.
class UITasksControl;

// A daily task with its progress and its reward.
class UITaskItem : public engine::RectComponent {
public:
    // The task belongs to the account, which keeps it until the log-out.
    void Initialize(net::DailyTask& task, UITasksControl& list);
    void UpdateData();
    void UIClickReward();
    // Dereferences without a test, so the button has to be assigned before anyone asks for it.
    ui::UIButton& GetRewardButton() const { return *rewardButton; }

    void OnDisabled() override;

private:
    void ShowReward();
    void ShowBonus();
    void SetButtonState(bool isActive, bool hasActiveIcon);
    void Finish(bool isClaimed);
    void FlyReward();
    void FlyStars(int32_t count, const engine::Event<>& onMove);

    engine::Ref<ui::UIButton> rewardButton;
    engine::Ref<foundation::NamedSprites> uiSpriteAtlas;
    engine::Ref<engine::Material> grayMaterial, buttonFXMaterial;
    engine::Ref<engine::Image> iconImage;
    engine::Ref<engine::Text> titleLabel, descriptionLabel;
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::SceneObject> progressLabelObject, progressCompleteObject;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::ParticleSystem> buttonCoinsEffect;
    engine::Ref<engine::SceneObject> bonusContainer;
    engine::Ref<engine::Text> bonusLabel;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> taskGetRewardClip;
    engine::Ref<ui::StarsToChestAnimator> rewardAnimator;
    engine::Ref<ui::UITimer> bigTimerController;  // the time until there are new tasks
    engine::Ref<engine::SceneObject> buttonContainer;
    engine::Ref<widgets::RewardSimpleContainer> rewardSimpleContainer;

    engine::Ref<UITasksControl> taskControl;
    // Null in a new row. A plain pointer keeps nothing alive, so a task deleted while its row is
    // in use would leave this dangling.
    net::DailyTask* Task = nullptr;
    engine::Ref<engine::ParticleSystem> fx;

    ENGINE_CLASS(UITaskItem, (engine::RectComponent),
                 (rewardButton, uiSpriteAtlas, grayMaterial, buttonFXMaterial, iconImage, titleLabel,
                  descriptionLabel, progressBar, progressLabelObject, progressCompleteObject, buttonImage,
                  buttonCoinsEffect, bonusContainer, bonusLabel, soundPlayer, taskGetRewardClip,
                  rewardAnimator, bigTimerController, buttonContainer, rewardSimpleContainer, UIClickReward))
};

}  // namespace meta
