/*
 * Builds the list of steps and keeps the progress bar and the scroll position in line with the
 * player's value. Recreate replaces the steps, while UpdateItems redraws the existing ones; both
 * end by updating the bar and then scrolling, in that order, because the scroll target may be the
 * bar's current position. Programmed scrolling goes through SetScroll and the player's own through
 * valueChanged, and both refresh the buttons that lead back.
 */
#include "meta/passes/BasePassDialog.h"

#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(BasePassDialog);

void BasePassDialog::OnStart() {
    UIControl::OnStart();
    scrollRect->valueChanged.Add(this, [this](const glm::vec2&) { ShowWayBack(); });
    Recreate();
}

void BasePassDialog::OnDestroyed() {
    KillScroll();
    UIControl::OnDestroyed();
}

// ---- The steps.

void BasePassDialog::Recreate() {
    KillScroll();
    // Destroy the old steps immediately, because the new ones are measured in this frame.
    for (const auto& view : std::exchange(views, {}))
        if (view) engine::DestroyNow(&view->GetSceneObject());
    bar->Clear();
    CreateItems();
    if (views.empty()) return;
    // The bar measures the centers of the steps, so the layout must be final before Create.
    engine::RebuildLayoutNow(*scrollRect->GetContent());
    bar->Create(views);
    bar->UpdateData(GetValue(), false);
    ScrollToActualyItem(false);
}

void BasePassDialog::UpdateItems(bool animated) {
    KillScroll();
    for (const auto& view : views) view->UpdateView();
    if (views.empty()) return;
    bar->UpdateData(GetValue(), animated);
    ScrollToActualyItem(animated);
}

// ---- Scrolling.

void BasePassDialog::ScrollToActualyItem(bool animated) {
    constexpr float delay = 0.5f;
    const BasePassItem* const item = FindActualItem();
    ScrollTo(item ? bar->FindCenter(*item) : bar->CurrentPosition(), animated, delay);
}

void BasePassDialog::ScrollTo(float height, bool animated, float delay) {
    KillScroll();
    const float to =
        FindPassScroll(height, scrollRect->GetContent()->GetSize().y, scrollRect->GetViewport().GetSize().y);
    if (!animated) return SetScroll(to);
    constexpr float seconds = 0.5f;
    // The player can't drag during the animation; KillScroll enables the view again, at the end or
    // on interruption.
    scrollRect->SetEnabled(false);
    scrollSequence = engine::TweenValue(this, scrollRect->GetNormalisedPosition().y, to, seconds,
                                        [this](float position) { SetScroll(position); })
                         .SetEase(engine::Ease::InOutCubic)
                         .SetDelay(delay)
                         .OnComplete(this, [this] { KillScroll(); });
}

void BasePassDialog::SetScroll(float position) {
    scrollRect->SetNormalisedPosition(1, position);
    ShowWayBack();
}

void BasePassDialog::KillScroll() {
    std::exchange(scrollSequence, {}).Kill();
    if (scrollRect) scrollRect->SetEnabled(true);
}

void BasePassDialog::ShowWayBack() {
    const float track = scrollRect->GetContent()->GetSize().y, view = scrollRect->GetViewport().GetSize().y;
    // With a track of 1000, a view of 400 and a position of 0.5, foot is 300 and heights 300 to
    // 700 are visible. A current position of 800 toggles the top button on, 200 the bottom one.
    const float foot = scrollRect->GetNormalisedPosition().y * (track - view);
    const bool isScrolling = track > view;
    stickTopToCurrentTween->TryToggle(isScrolling && bar->CurrentPosition() > foot + view, true);
    stickBottomToCurrentTween->TryToggle(isScrolling && bar->CurrentPosition() < foot, true);
}

}  // namespace meta
