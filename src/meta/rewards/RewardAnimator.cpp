/*
 * Shows rewards as rows, then lets them fly to their counters and destroys itself. Initialize()
 * fills the rows; the stages introduce, middle and finish then run either one by one or chained by
 * CreateAnimateFull(). Each stage builds a sequence and stores it in one shared member, so that
 * the next stage can complete it first. LetFly() counts the rows that take off, each row's
 * Released event counts one down, and at zero the object is destroyed.
 */
#include "meta/rewards/RewardAnimator.h"

#include <algorithm>

#include "battle_host/GamePlayer.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/duels/DuelsControl.h"
#include "net/duels/DuelsManager.h"
#include "net/link/TCPConnection.h"
#include "widgets/rewards/UIResourceWindow.h"

using net::Account;
using widgets::HoldBack;

namespace meta {

ENGINE_TYPE(RewardAnimator);

namespace {

// In seconds after a row appears: until its amount counts up, and until the next row appears.
constexpr float beforeCount = 0.2f, betweenRows = 0.8f;
constexpr float beforeFlight = 0.33f;
constexpr float fade = 0.25f;
// The sorting order that puts the canvas above the loading screen.
constexpr int topOrder = 952;

// Makes the target bounce when a reward arrives.
void Punch(const engine::Ref<engine::RectTransform>& target) {
    if (target) engine::PunchScale(target, glm::vec3(0.25f), 0.2f);
}

// Passed to HoldBack() in place of an Account member, because the crowns are reached through the
// duels manager.
net::CurrencyController& CrownsOf(Account& account) { return account.duelsManager->chestCrownProgress; }

}  // namespace

void RewardAnimator::OnCreated() {
    // Create() keeps this object when the battle's scene goes, so leftover rewards have to be
    // removed explicitly when another game is created.
    const auto remove = [this] { engine::Destroy(&GetSceneObject()); };
    battle_host::GamePlayer::GetGlobalEvents()->gameCreated.Add(this, remove);
    // If the connection is lost, the loading screen drops the callback that lets the rows fly.
    net::TCPConnection::eventDisconnected.Add(this, remove);
}

// ---- The rows.

void RewardAnimator::Initialize(const Data& data, bool toShowBlackGlow, bool withShowAnimationCounter) {
    using enum ItemTypeEnum;
    isWithBackground = data.isWithBackground;
    // Hidden without a fade; AnimateIntroduce() brings it in if it is wanted.
    SetBack(false, false);
    const net::SimpleReward& reward = data.reward;
    const auto& bar = widgets::UIResourceWindow::Instance;
    // Prepares the row of one reward type. The order of the calls below is the order in which the
    // rows appear.
    const auto use = [&](ItemTypeEnum type, int64_t amount, engine::Transform* target,
                         const widgets::OnceForSure& arrive) {
        RewardAnimatorItem& row = *GetRewardItem(type);
        row.SetTarget(target);
        row.Completed.Set(nullptr, arrive);
        row.Released.Set<&RewardAnimator::Release>(this);
        row.ShowBlackGlow = toShowBlackGlow;
        // Rating and damage rows are added for any amount, so zero can arrive here. Such a row
        // does not count up.
        row.ShowAnimationCounter = withShowAnimationCounter && amount > 0;
        row.InitializeItem(amount);
        rewardItems.emplace_back(&row);
    };
    if (reward.Gold > 0)
        use(Coin, reward.Gold, bar ? &bar->GoldCoinIcon() : nullptr,
            HoldBack(&Account::goldController, reward.Gold));
    if (reward.Gems > 0)
        use(Gem, reward.Gems, bar ? &bar->GemIcon() : nullptr,
            HoldBack(&Account::gemsController, reward.Gems));
    // Without the resource bar, nothing is held back for experience, unlike for gold and gems.
    if (reward.Exp > 0)
        use(Exp, reward.Exp, bar ? &bar->ExpProgressBar().ExpStarIcon() : nullptr,
            bar ? widgets::HoldBackExp() : widgets::OnceForSure());
    if (data.isShowStarInContainer && reward.Stars > 0)
        use(Star, reward.Stars, bar ? &bar->ChestPanel().StarTransform() : nullptr,
            HoldBack(&Account::starsController, reward.Stars));
    const engine::Ref<DuelsControl>& arena = DuelsControl::Instance;
    if (data.isPVP) {
        // Call SetRating() before use(): both set the text, and the counter's text has to stay.
        engine::As<RatingItem>(&GetRewardItem(Rating)->Reward())->SetRating(reward.Rating, data.league);
        // Victories over weak opponents bring more crowns than rating.
        const int32_t crowns = std::max(reward.Crown, reward.Rating);
        // With 30 crowns and a rating of 20, the row's amount is 20, but 30 crowns are held back
        // until it arrives. If neither is above zero, there is nothing to hold back.
        use(Rating, reward.Rating, arena ? &arena->Chest().ChestCrownItem().Target() : nullptr,
            crowns > 0 ? HoldBack(CrownsOf, crowns) : widgets::OnceForSure());
    }
    // This row has neither a target nor an action on arrival.
    if (data.isClanBossReward) use(Damage, reward.Damage, nullptr, {});
    // These points hold back no counter: their arrival only makes the target bounce. Without the
    // arena the target is null and Punch() does nothing.
    const auto usePoints = [&](ItemTypeEnum type, int32_t amount, auto find) {
        const engine::Ref<engine::RectTransform> target = arena ? &(*arena.*find)() : nullptr;
        if (amount > 0) use(type, amount, target.Get(), widgets::OnceForSure([target] { Punch(target); }));
    };
    usePoints(NY, reward.NY, &DuelsControl::TargetNYReward);
    usePoints(SV, reward.SV, &DuelsControl::TargetSVReward);
}

// Fits the rows between two heights. Five rows need 5 * 144 = 720, so a range from -250 to 250
// gives a scale of 500 / 720, about 0.69.
void RewardAnimator::FitRows(float bottom, float top) {
    constexpr float rowHeight = 144;  // with the space between two rows
    engine::RectTransform& rows = rewardAnimatorItemContainer->GetRect();
    const float height = rowHeight * static_cast<float>(rewardItems.size());
    // The current scale is the upper limit, so rows shrink but are never enlarged, even by
    // repeated calls.
    const float scale = std::min(rows.GetLocalScale().x, (top - bottom) / height);
    const glm::vec2& place = rows.GetAnchoredPosition();
    rows.SetLocalScale(glm::vec3(scale));
    // The position is the middle of the rows, hence half the height. Two rows at scale 1 may be at
    // most at 250 - 288 / 2 = 106; a lower place is kept.
    rows.SetAnchoredPosition({place.x, std::min(place.y, top - scale * height / 2)});
}

RewardAnimatorItem* RewardAnimator::GetRewardItem(ItemTypeEnum type) const {
    return rewardAnimatorItemContainer->GetItem(type);
}

// ---- The stages.

// Starts a new stage. With skipLastAnimation, the previous one is completed first.
engine::Sequence RewardAnimator::Begin(bool skipLastAnimation) {
    // The member is emptied before the old sequence is completed, so callbacks that run meanwhile
    // do not find it there.
    if (skipLastAnimation) std::exchange(sequence, {}).Kill(true);
    const engine::Sequence steps = engine::MakeSequence();
    sequence = steps;
    return steps;
}

engine::Sequence RewardAnimator::AnimateIntroduce(bool skipLastAnimation, bool withBetweenDelay,
                                                  TypeStartAnimation type) {
    // Set when the stage is built, not when it has played.
    isIntroduced = true;
    const engine::Sequence steps = Begin(skipLastAnimation);
    float start = 0;
    for (const auto& row : rewardItems) {
        // All rows are prepared at time 0, even those shown later. With the delay, rows appear at
        // 0, 0.8 and 1.6 seconds and start to count at 0.2, 1 and 1.8.
        steps.InsertCallback(0, row.Get(), [row] { row->Reward().Prepare(); })
            .Insert(start, row->Reward().Show(skipLastAnimation, type))
            .InsertCallback(start + beforeCount, row.Get(), [row] { row->SetCounter(); });
        if (withBetweenDelay) start += betweenRows;
    }
    if (isWithBackground && !rewardItems.empty())
        steps.InsertCallback(0, this, [this] { SetBack(true, true); });
    return steps;
}

engine::Sequence RewardAnimator::AnimateMiddle(bool skipLastAnimation) {
    const engine::Sequence steps = Begin(skipLastAnimation);
    // Rows that may not fly keep their size, as LetFly() will hide them.
    for (const auto& row : rewardItems)
        if (row->MayFly()) steps.Insert(0, row->Reward().Scale(skipLastAnimation));
    return steps;
}

engine::Sequence RewardAnimator::AnimateFinish(bool skipLastAnimation) {
    return LetFly(Begin(skipLastAnimation),
                  [=](RewardAnimatorItem& row) { return row.Reward().Launch(skipLastAnimation); });
}

// Joins a row's whole animation into one step, where AnimateFinish() only launches it.
engine::Sequence RewardAnimator::AnimateFull(bool isFast) {
    return LetFly(Begin(true), [=](RewardAnimatorItem& row) { return row.AnimateFull(isFast); });
}

// Adds one flight per row that may fly, all starting together. Both AnimateFinish() and
// AnimateFull() end here, so the count of flying rows is kept in one place.
template <class Animate>
engine::Sequence RewardAnimator::LetFly(const engine::Sequence& steps, Animate animate) {
    for (const auto& row : rewardItems) {
        if (!row->MayFly()) continue;
        // Counted while the sequence is built, before the row can report its release. Of three
        // rows with one that may not fly, the counter becomes 2, and the second Release() ends the
        // animator.
        ++inProcessCounter;
        steps.Insert(0, animate(*row));
    }
    // If no row flies, no Release() will come, so the end has to be checked here too.
    return steps.InsertCallback(0, this, [this] {
        for (const auto& row : rewardItems)
            if (!row->MayFly()) row->GetSceneObject().SetActive(false);
        SetBack(false, true);
        EndWhenEmpty();
    });
}

// Builds all stages immediately and plays them in turn. The rows rise above other canvases only
// after they are introduced, and onDoneToFinish is raised just before the flight.
void RewardAnimator::CreateAnimateFull(bool isDelay, engine::Event<> onDoneToFinish, bool withBetweenDelay,
                                       TypeStartAnimation type) {
    std::exchange(sequence, {}).Kill();
    const engine::Sequence steps = engine::MakeSequence();
    steps.Append(AnimateIntroduce(false, withBetweenDelay, type)).AppendCallback(this, [this] {
        RiseOverAll();
    });
    if (isDelay) steps.AppendInterval(beforeFlight);
    // The stages get false, so that none of them completes the one built before it while the chain
    // is still being assembled.
    steps.Append(AnimateMiddle(false))
        .AppendCallback(this, [onDoneToFinish = std::move(onDoneToFinish)] { onDoneToFinish(); })
        .Append(AnimateFinish(false));
    // Each stage has stored its own part in this member. Storing the whole chain last lets a later
    // stage or OnDestroyed() act on all of it.
    sequence = steps;
}

void RewardAnimator::SetDepthCamera(float value) { canvas->GetWorldCamera()->depth = value; }

void RewardAnimator::RiseOverAll() {
    canvas->SetMode(engine::CanvasMode::Overlay);
    canvas->sortingOrder = topOrder;
}

void RewardAnimator::SetBack(bool isShow, bool animated) {
    // Otherwise a running fade would keep changing the alpha set below.
    backgroundTween.Kill();
    const float alpha = isShow ? 1.0f : 0.0f;
    if (animated)
        backgroundTween = engine::TweenAlpha(backCanvasGroup, alpha, fade);
    else
        backCanvasGroup->SetAlpha(alpha);
}

// ---- The end.

void RewardAnimator::Release() {
    // Balances the increment in LetFly().
    --inProcessCounter;
    EndWhenEmpty();
}

void RewardAnimator::EndWhenEmpty() {
    if (inProcessCounter == 0) engine::Destroy(&GetSceneObject());
}

void RewardAnimator::OnDestroyed() {
    // Neither animation may go on once its object is gone.
    backgroundTween.Kill();
    sequence.Kill();
}

}  // namespace meta

namespace widgets::RewardItemCreator {

// The caller gets a reference but need not destroy the animator after a flight, because it removes
// itself. If the rewards never fly, the caller has to destroy it, as LeaveBattle() does.
meta::RewardAnimator& Create(const engine::Canvas& canvas) {
    engine::Engine& engine = engine::Engine::Get();
    meta::RewardAnimator& animator =
        engine::Instantiate(engine.resources.Load<meta::RewardAnimator>("Prefabs/RewardAnimator"));
    // Keep the animator when the battle's scene is destroyed.
    engine.scenes.Keep(animator.GetSceneObject());
    // Slightly above the depth of the given canvas's camera: 1 becomes 1.05.
    animator.SetDepthCamera(canvas.GetWorldCamera()->depth + 0.05f);
    return animator;
}

}  // namespace widgets::RewardItemCreator
