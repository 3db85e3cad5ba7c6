/*
 * Animates notices and reacts to swipes and clicks. Populate() writes the stored notification into
 * the controls, then the Play() routine slides the notice in, waits and slides it out. Swipes, the
 * end of Play() and two of the click handlers meet in SlideOut(), and the finished hide motion
 * destroys the scene object.
 */
#include "shell/notices/InGameNotificationViews.h"

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/ClanWindow.h"
#include "meta/daily/TasksAndRewardsDialog.h"
#include "net/account/Profile.h"
#include "shell/main/MainController.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

namespace shell {

ENGINE_TYPE(SlidingNotice);
template <>
ENGINE_TYPE(InGameNotificationView<InGameNotificationTask>);
template <>
ENGINE_TYPE(InGameNotificationView<InGameNotificationOnline>);
template <>
ENGINE_TYPE(InGameNotificationView<InGameNotificationClanMessage>);
template <>
ENGINE_TYPE(InGameNotificationView<InGameNotificationPiggyBank>);
ENGINE_TYPE(InGameNotificationTaskView);
ENGINE_TYPE(InGameNotificationOnlineView);
ENGINE_TYPE(InGameNotificationClanMessageView);
ENGINE_TYPE(InGameNotificationPiggyBankView);

void SlidingNotice::OnCreated() {
    // Hidden before the handler is set, so that this first hide can't destroy a notice that has
    // yet to play.
    positionTween->Hide(false);
    positionTween->EventHideComplete.Set(this, [this] { engine::Destroy(&GetSceneObject()); });
}

void SlidingNotice::OnDisabled() {
    playing.Stop();
    // With its routine stopped, nothing would slide this notice out any more, so it is destroyed
    // directly.
    if (IsEnabled()) engine::Destroy(&GetSceneObject());
}

void SlidingNotice::Begin() { playing = engine::StartRoutine(*this, Play()); }

engine::Routine SlidingNotice::Play() {
    SlideIn();
    co_await engine::RealSeconds(2);
    SlideOut();
}

void SlidingNotice::SlideOut() {
    positionTween->Hide(true);
    // After a swipe or click, the waiting routine would otherwise call SlideOut() again. When
    // Play() itself gets here, this is its last step.
    playing.Stop();
}

void SlidingNotice::OnDrag(engine::PointerEvent& event) {
    // Looks at this event's movement alone: -3 dismisses the notice, 0 or 4 is ignored.
    if (event.delta.x >= 0) return;
    // Keeps the end of the swipe from counting as a click, too.
    event.isEligibleForClick = false;
    positionTween->SetHideMotion(0.15f, engine::Ease::Linear);
    SlideOut();
}

void InGameNotificationTaskView::Populate() {
    label->SetText(Data->Message());
    icon->SetSprite(sprites->GetSpriteOrDefault(Data->TaskName));
    // Starts at the old progress, so that Play() can show the gain: with 3 before, 5 now and 5
    // required, the bar moves from 3 to 5.
    progressBar->Init(Data->PrevProgress, Data->Required);
}

engine::Routine InGameNotificationTaskView::Play() {
    co_await engine::Seconds(2);
    SlideIn();
    co_await engine::Seconds(0.3);
    progressBar->SetValue(Data->Progress, true);
    if (Data->Completed) {
        // The highlight waits until the bar has finished moving.
        co_await engine::Seconds(progressBar->GetAnimationDuration());
        highlight->Show(true);
        co_await engine::Seconds(0.3);
    }
    co_await engine::Seconds(2);
    SlideOut();
}

void InGameNotificationTaskView::UIClick() {
    ui::UIControlStack::GetActive()->Create<meta::TasksAndRewardsDialog>(
        ui::DialogMode::FullscreenWithPanelChest);
}

void InGameNotificationOnlineView::Populate() {
    const net::Profile& profile = *Data->Profile;
    avatar->SetAvatar(profile.avatar);
    nameText->SetText(profile.name);
    profile.AdjustTextForChat(nameText);
    // Levels count from 0 but are shown from 1: level 0 reads "1".
    levelText->SetText(std::to_string(profile.level + 1));
    onlineMarker->SetActive(profile.online);
    offlineMarker->SetActive(!profile.online);
}

void InGameNotificationClanMessageView::OnClick() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>()) {
        // Set before GoToClan(), so that a page opened by that call finds it.
        navigation->ClanPageShouldOpenMessage = true;
        navigation->GoToClan();
        // A clan page that is open already doesn't check ClanPageShouldOpenMessage by itself.
        if (meta::ClanWindow::Instance) meta::ClanWindow::Instance->ShowMessageIfWanted();
    }
    SlideOut();
}

engine::Routine InGameNotificationPiggyBankView::Play() {
    co_await engine::Seconds(1);
    SlideIn();
    co_await engine::Seconds(0.3);
    const engine::Sequence filling = piggyBank->AnimateProgress(Data->CurrentValue, Data->Completed());
    // The stay depends on the animation: if filling takes 1.5 seconds, the wait is 2.75.
    co_await engine::Seconds(filling.GetDuration() + 1.25);
    SlideOut();
}

void InGameNotificationPiggyBankView::OnClick() {
    MainController::Instance->GoToPiggyBankStore();
    SlideOut();
}

}  // namespace shell
