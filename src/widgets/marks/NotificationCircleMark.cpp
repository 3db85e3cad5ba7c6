/*
 * Connects a badge on the screen to the shared Mark of its type. While it is enabled, the badge
 * listens to the mark, to the tutorial and, if it depends on them, to advertisements, and each
 * signal passes the mark's current count to it. UpdateView() chooses between fading out,
 * disappearing at once and showing the count. The badge of the daily tasks makes this choice in
 * its own way.
 */
#include "widgets/marks/NotificationCircleMark.h"

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/shell/IRewardedAds.h"
#include "net/tutorial/TutorialManager.h"
#include "widgets/marks/NotificationMarkManager.h"

using net::TutorialManager;

namespace widgets {

ENGINE_TYPE(NotificationCircleMark);
ENGINE_TYPE(DailyTaskCircleMark);

void NotificationCircleMark::OnEnabled() {
    const bool dependsOnAds = NotificationMarkManager::DependsOnAds(GetMarkType());
    ads = dependsOnAds ? foundation::ObjectExtensions::Find<net::IRewardedAds>() : nullptr;
    if (ads) ads->AvailableEvent().Add<&NotificationCircleMark::UpdateCount>(this);
    GetMark().changed.Add<&NotificationCircleMark::UpdateCount>(this);
    TutorialManager::eventStateChanged.Add<&NotificationCircleMark::UpdateCount>(this);
    // Deactivate() is virtual, so the end of a fade also reaches the override in
    // DailyTaskCircleMark.
    if (hideTween) hideTween->EventHideComplete.Set<&NotificationCircleMark::Deactivate>(this);
    // If the mark was hidden in the meantime, the badge disappears without fading.
    if (content) Deactivate();
    UpdateCount();
}

void NotificationCircleMark::OnDisabled() {
    if (ads) ads->AvailableEvent().Remove<&NotificationCircleMark::UpdateCount>(this);
    // The mark outlives the badge, so each subscription made in OnEnabled() has to be taken back
    // here.
    GetMark().changed.Remove<&NotificationCircleMark::UpdateCount>(this);
    TutorialManager::eventStateChanged.Remove<&NotificationCircleMark::UpdateCount>(this);
    if (hideTween) hideTween->EventHideComplete.Clear();
}

Mark& NotificationCircleMark::GetMark() const { return NotificationMarkManager::Instance()[GetMarkType()]; }

bool NotificationCircleMark::IsAdMissing() const {
    // A mark that depends on ads also misses its ad if no ad service was found.
    return NotificationMarkManager::DependsOnAds(GetMarkType()) && !(ads && ads->IsReady());
}

void NotificationCircleMark::UpdateView() {
    if (!content) return;
    // This comes before the test of the count, because a hidden mark counts as 0 and the badge
    // would vanish without fading.
    if (hideTween && content->IsActive() && GetMark().ShouldBeHidden()) return HideWithAlphaScaling();
    if (GetCount() == 0 || IsAdMissing() || TutorialManager::IsTutorialActive()) return Deactivate();
    SetVisibleContent(true);
    WriteCount();
}

void NotificationCircleMark::SetVisibleContent(bool value) {
    // A tween that is already shown isn't started again by every update, but one that is fading
    // out is brought back.
    if (value && hideTween && !hideTween->IsActiveAndNotHidding()) hideTween->Show(false);
    NotificationCircleMarkBase::SetVisibleContent(value);
}

void NotificationCircleMark::HideWithAlphaScaling() {
    KillTween();
    hideTween->Hide(true);
}

void DailyTaskCircleMark::UpdateView() {
    if (!content) return;
    if (TutorialManager::IsTutorialActive()) return Deactivate();
    // The material stays on until Deactivate() removes it.
    if (GetCount() != 0) back->SetMaterial(specialFXMaterial.Get());
    DefaultUpdateView();
}

void DailyTaskCircleMark::Deactivate() {
    NotificationCircleMark::Deactivate();
    back->SetMaterial(nullptr);
}

}  // namespace widgets
