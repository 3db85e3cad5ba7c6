#pragma once

#include "battle_host/shell/BattleResult.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "meta/rewards/RewardAnimatorItem.h"

namespace meta {

// Shows a reward as a column of rows, and lets each fly to where it counts. Until then the counters there
// lack it. It belongs to no screen, and is gone when all that flies has arrived, or when the next battle
// begins.
class RewardAnimator : public engine::Component {
public:
    using Data = battle_host::BattleResult;
    using ItemTypeEnum = widgets::ItemTypeEnum;
    using TypeStartAnimation = widgets::TypeStartAnimation;

    // Takes the amounts from their counters.
    void Initialize(const Data& data, bool toShowBlackGlow, bool withShowAnimationCounter);

    // The rows appear, all at once or after each other; they grow; they fly. Each stage plays at once, and
    // ends the one before it, if wanted.
    engine::Sequence AnimateIntroduce(bool skipLastAnimation, bool withBetweenDelay, TypeStartAnimation type);
    engine::Sequence AnimateMiddle(bool skipLastAnimation);
    engine::Sequence AnimateFinish(bool skipLastAnimation);
    // For each row all of it, from now on.
    engine::Sequence AnimateFull(bool isFast);
    // One stage after the other. The action is called before the rows fly.
    void CreateAnimateFull(bool isDelay, engine::Event<> onDoneToFinish, bool withBetweenDelay,
                           TypeStartAnimation type);

    // The first row of that kind, or none.
    RewardAnimatorItem* GetRewardItem(ItemTypeEnum type) const;
    bool IsIntroduced() const { return isIntroduced; }

    void SetDepthCamera(float value);
    // Over all screens, also those that hide a change of scenes.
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

    // Those that the reward has, in the order in which they appear.
    std::vector<engine::Ref<RewardAnimatorItem>> rewardItems;
    bool isWithBackground = true;
    bool isIntroduced = false;
    int inProcessCounter = 0;
    engine::Tween backgroundTween, sequence;

    ENGINE_CLASS(RewardAnimator, (engine::Component), (canvas, backCanvasGroup, rewardAnimatorItemContainer))
};

}  // namespace meta

namespace widgets::RewardItemCreator {

// Over a screen that this canvas shows, and outliving it.
meta::RewardAnimator& Create(const engine::Canvas& canvas);

}  // namespace widgets::RewardItemCreator
