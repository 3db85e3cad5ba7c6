/*
 * Plays the celebration of a new level in steps and then sends the reward to the resource panel.
 * Open() takes over the counter updates and fills the screen; OnShow() starts the level counter,
 * and its completion leads to ShowNext(). The steps share gains, which holds the rewards to
 * animate, and sequence, which holds the delayed steps. OnHide() moves the rewards out of the
 * screen, and OnHideComplete() lets them fly.
 */
#include "shell/popups/UILevelUpScreen.h"

#include "engine/canvas/Canvas.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace shell {

ENGINE_TYPE(UILevelUpScreen);

namespace {

ui::UITween& TweenOf(const widgets::RewardItem& item) {
    return *item.GetSceneObject().FindComponent<ui::UITween>();
}

}  // namespace

void UILevelUpScreen::OnCreated() {
    // Levels count from 0 but are displayed from 1: a counter value of 4 appears as 5.
    levelCounter->eventUpdate.Add(
        this, [this] { levelNum->SetText(std::to_string(levelCounter->GetCurrentValue() + 1)); });
    // Open() sets the start value without animation, and that must not trigger the next steps.
    levelCounter->eventCompleted.Add(this, [this](ui::IntAnimatedCounter&, bool animated) {
        if (animated) ShowNext();
    });
}

void UILevelUpScreen::Open(int32_t source, int32_t target, const net::SimpleReward& reward) {
    // Call TakeOver() before creating the screen. If the screen fails, the counters still get the reward.
    const auto take = [](const widgets::Currency& currency, int32_t amount) {
        return amount == 0 ? widgets::OnceForSure() : widgets::TakeOver(currency, amount);
    };
    const auto gold = take(&net::Account::goldController, reward.Gold);
    const auto gems = take(&net::Account::gemsController, reward.Gems);
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.Show<UILevelUpScreen>(ui::DialogMode::FullscreenTransparent, [&](UILevelUpScreen& screen) {
        stack.LockInterfaceAuto(screen);
        screen.targetLevel = target;
        screen.levelCounter->SetValue(source, false);
        const auto& bar = widgets::UIResourceWindow::Instance;
        screen.AddGain(screen.goldReward, reward.Gold, gold, bar ? &bar->GoldCoinIcon() : nullptr);
        screen.AddGain(screen.gemsReward, reward.Gems, gems, bar ? &bar->GemIcon() : nullptr);
    });
}

void UILevelUpScreen::AddGain(const engine::Ref<widgets::RewardItem>& item, int32_t amount,
                              const widgets::OnceForSure& count, engine::RectTransform* target) {
    // A reward of 0 is hidden and stays out of gains, so the later steps skip it.
    item->GetSceneObject().SetActive(amount != 0);
    if (amount == 0) return;
    item->SetText(std::to_string(amount));
    if (target) item->SetTargetTransform(*target);
    gains.push_back({item, count});
}

// ---- Steps of the animation.

void UILevelUpScreen::OnShow(bool animated) {
    constexpr float wait = 0.35f;
    UIControl::OnShow(animated);
    // Hidden without animation first, so that each can appear in its own step.
    for (const auto& later : {effect, caption, centralElement, botElement}) later->Hide(false);
    for (const Gain& gain : gains) TweenOf(*gain.item).Hide(false);
    topElement2->Show(true);
    sequence = engine::CallLater(this, wait, [this] { levelCounter->SetValue(targetLevel, true); });
}

void UILevelUpScreen::ShowNext() {
    constexpr float wait = 0.15f;
    sequence.Kill();
    effect->Show(true);
    caption->Show(true);
    // Counted from the effect and caption, the centre follows after 0.15 s, the rewards after 0.3
    // s and the bottom after 0.45 s.
    sequence = engine::MakeSequence()
                   .AppendInterval(wait)
                   .AppendCallback(this, [this] { centralElement->Show(true); })
                   .AppendInterval(wait)
                   .AppendCallback(this,
                                   [this] {
                                       for (const Gain& gain : gains) TweenOf(*gain.item).Show(true);
                                   })
                   .AppendInterval(wait)
                   .AppendCallback(this, [this] { botElement->Show(true); });
}

// ---- The reward, which outlives the screen.

void UILevelUpScreen::OnHide(bool animated) {
    UIControl::OnHide(animated);
    auto* canvas = GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
    if (!canvas) return;
    // The items must not vanish with the screen, so they move to the canvas above it before it has
    // closed.
    for (const Gain& gain : gains) gain.item->ChangeParent(canvas->GetRect(), *canvas);
}

void UILevelUpScreen::OnHideComplete(bool animated) {
    // Emptying gains here means that a second call cannot start the flights again.
    for (const Gain& gain : std::exchange(gains, {})) {
        gain.item->ChangeParentToTargetCanvas();
        // Added before the animation starts, so that the arrival cannot be missed.
        gain.item->eventAppearTarget.Add(nullptr, gain.count);
        gain.item->StartAnimation(true, widgets::TypeStartAnimation::Static, true);
    }
    UIControl::OnHideComplete(animated);
}

void UILevelUpScreen::OnDestroyed() {
    // Steps that are still waiting use this screen's elements.
    sequence.Kill();
    UIControl::OnDestroyed();
}

}  // namespace shell
