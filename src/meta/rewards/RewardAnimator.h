#pragma once

#include "battle_host/shell/BattleResult.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "meta/rewards/RewardAnimatorItem.h"

namespace meta {

// Shows a reward as a column of rows, which fly to their counters at the end. Outlives the screen that
// creates it, and is destroyed when all rows have arrived, the next battle begins, or the connection is lost.
class RewardAnimator : public engine::Component {
public:
    using Data = battle_host::BattleResult;
    using ItemTypeEnum = widgets::ItemTypeEnum;
    using TypeStartAnimation = widgets::TypeStartAnimation;

    // Sets up the rows, and keeps their amounts out of the counters until they arrive.
    void Initialize(const Data& data, bool toShowBlackGlow, bool withShowAnimationCounter);
    // Keeps the rows between these heights, in canvas units from the screen's center. Shrinks them if
    // necessary.
    void FitRows(float bottom, float top);

    // These three start the stages of the animation: the rows appear, grow, and fly. skipLastAnimation
    // completes the previous stage first. With withBetweenDelay, the rows appear one after another.
    engine::Sequence AnimateIntroduce(bool skipLastAnimation, bool withBetweenDelay, TypeStartAnimation type);
    engine::Sequence AnimateMiddle(bool skipLastAnimation);
    engine::Sequence AnimateFinish(bool skipLastAnimation);
    // Starts all stages of each row now, independently of the other rows.
    engine::Sequence AnimateFull(bool isFast);
    // Runs the stages one after another. onDoneToFinish is called before the rows fly.
    void CreateAnimateFull(bool isDelay, engine::Event<> onDoneToFinish, bool withBetweenDelay,
                           TypeStartAnimation type);

    // The first row of this type, or null.
    RewardAnimatorItem* GetRewardItem(ItemTypeEnum type) const;
    bool IsIntroduced() const { return isIntroduced; }

    void SetDepthCamera(float value);
    // Moves the rows above all screens, including the loading screen.
    void RiseOverAll();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    engine::Sequence Begin(bool skipLastAnimation);
    template <class Animate>
    engine::Sequence LetFly(const engine::Sequence& steps, Animate animate);
    void SetBack(bool isShow, bool animated);
    void Release();
    void EndWhenEmpty();

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::CanvasGroup> backCanvasGroup;
    engine::Ref<RewardAnimatorItemContainer> rewardAnimatorItemContainer;

    // The rows in use, in the order in which they appear.
    std::vector<engine::Ref<RewardAnimatorItem>> rewardItems;
    bool isWithBackground = true;
    bool isIntroduced = false;
    int inProcessCounter = 0;
    engine::Tween backgroundTween, sequence;

    ENGINE_CLASS(RewardAnimator, (engine::Component), (canvas, backCanvasGroup, rewardAnimatorItemContainer))
};

}  // namespace meta

namespace widgets::RewardItemCreator {

// Creates the animator in front of the screen on this canvas. It isn't destroyed with that screen.
meta::RewardAnimator& Create(const engine::Canvas& canvas);

}  // namespace widgets::RewardItemCreator
