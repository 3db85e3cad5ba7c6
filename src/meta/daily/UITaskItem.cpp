/*
 * Draws a daily task and claims its reward. Initialize stores the task and its list, and
 * UpdateData redraws the item from the task's state. A click marks the task as claimed and redraws
 * the list before the server has answered; the reply then confirms or reverts that through
 * EndClaim. After a success, Finish starts the flight of the reward, in which gold waits for the
 * stars to move.
 */
#include "meta/daily/UITaskItem.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/daily/UITasksControl.h"
#include "meta/rewards/RewardAnimator.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/daily/DailyTasksManager.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/rewards/IChestPanel.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItemCreator.h"

using net::Account;
using widgets::ItemTypeEnum;

namespace meta {

ENGINE_TYPE(UITaskItem);

void UITaskItem::Initialize(net::DailyTask& task, UITasksControl& list) {
    // Kept by address, so the task has to outlive its use here. The other methods read it without
    // a check.
    Task = &task;
    taskControl = &list;
    iconImage->SetSprite(uiSpriteAtlas->GetSpriteOrDefault(task.Name()));
    descriptionLabel->SetText(foundation::Terms::Say("TASKS/" + task.Name()));
    titleLabel->SetText(foundation::Terms::Say("TASKS/TITLE_" + task.Name()));
    UpdateData();
}

void UITaskItem::UpdateData() {
    const bool isOpen = !Task->Rewarded();
    progressBar->UpdateProgressInstant(Task->Progress(), Task->Required(), true);
    progressLabelObject->SetActive(!Task->IsCompleted());
    progressCompleteObject->SetActive(Task->IsCompleted());
    ShowReward();
    ShowBonus();
    progressBar->GetSceneObject().SetActive(isOpen);
    buttonContainer->SetActive(isOpen);
    bigTimerController->GetSceneObject().SetActive(!isOpen);
    // A rewarded task has no progress left to show, so the time until the tasks are reset takes
    // its place.
    if (!isOpen) bigTimerController->SetTargetTime(Account::Instance->tasksManager->TasksResetTime, false);
    // An open but incomplete task has a dimmed button and a normal icon; a rewarded one has both
    // greyed.
    SetButtonState(isOpen && Task->IsCompleted(), isOpen);
}

// There is room for two amounts only, so stars are left out if there are both gold and gems.
void UITaskItem::ShowReward() {
    const net::SimpleReward reward = Task->Reward().value_or(net::SimpleReward());
    const auto show = [&](ItemTypeEnum type, int64_t amount, bool isShown) {
        rewardSimpleContainer->GetItem(type)->InitializeItem(isShown, std::to_string(amount));
    };
    const bool hasOthers = reward.Gems > 0 || reward.Stars > 0;
    // Gold is shown even at 0 if there is nothing else, so the row is never empty. With 100 gold,
    // 5 gems and 3 stars, gold and gems appear; with 100 gold and 3 stars, both do.
    show(ItemTypeEnum::Coin, reward.Gold, reward.Gold > 0 || !hasOthers);
    show(ItemTypeEnum::Gem, reward.Gems, reward.Gems > 0);
    show(ItemTypeEnum::Star, reward.Stars, reward.Stars > 0 && (reward.Gold <= 0 || reward.Gems <= 0));
}

void UITaskItem::ShowBonus() {
    // Once the reward is taken, the bonus shown is the one for the next tasks.
    const int32_t bonus = Task->Rewarded() ? Account::Instance->tasksManager->TasksBonusNext : Task->Bonus();
    bonusContainer->SetActive(bonus >= 2);
    // Values above 2 all read "3×"; below 2 the label is hidden, so its text doesn't matter.
    bonusLabel->SetText(bonus == 2 ? "2×" : "3×");
}

void UITaskItem::SetButtonState(bool isActive, bool hasActiveIcon) {
    const float alpha = isActive ? 1 : 0.5f;
    for (const ItemTypeEnum type : {ItemTypeEnum::Coin, ItemTypeEnum::Gem, ItemTypeEnum::Star}) {
        const widgets::RewardSimple& row = *rewardSimpleContainer->GetItem(type);
        row.Text().SetAlpha(alpha);
        row.Icon().SetAlpha(alpha);
    }
    rewardButton->SetInteractable(isActive);
    buttonImage->SetAlpha(alpha);
    buttonImage->SetMaterial(isActive ? buttonFXMaterial.Get() : grayMaterial.Get());
    iconImage->SetMaterial(hasActiveIcon ? nullptr : grayMaterial.Get());
}

// ---- The claim.

void UITaskItem::UIClickReward() {
    if (!Task->IsCompleted() || Task->Rewarded()) return;
    soundPlayer->Play(taskGetRewardClip.Get());
    // The burst is placed two levels above the item, outside it, which is why OnDisabled has to
    // destroy it separately.
    fx = &engine::Instantiate(buttonCoinsEffect, GetSceneObject().GetParent()->GetParent());
    fx->GetTransform().SetPosition(buttonImage->GetTransform().GetPosition());
    fx->GetSceneObject().SetActive(true);
    fx->Play();
    // Comes before the request, so that the redrawn list shows the task as claimed at once. Each
    // Claim is matched by an EndClaim in the reply, as long as the account exists.
    Task->Claim();
    taskControl->UpdateData(true);
    if (!Account::Instance->IsHint(Account::Hint::Tasks))
        Account::Instance->SetHints(Account::Hint::Tasks, Account::Hint::CollectTask);
    // The account is held weakly, so a pending request doesn't keep it alive after a log-out.
    net::ServerRequest::CompleteTask(
        Task->Id, {nullptr, [item = engine::Ref(this), account = std::weak_ptr(Account::Instance),
                             task = Task](bool isClaimed) {
                       // The task belongs to the account, which may be gone by the time of the reply.
                       if (account.expired()) return;
                       if (isClaimed) REPORT(CompleteTask, *task);
                       // Runs even if the item is gone, because the state of the task matters
                       // beyond this screen.
                       task->EndClaim(isClaimed);
                       if (item) item->Finish(isClaimed);
                   }});
}

void UITaskItem::Finish(bool isClaimed) {
    // A refused claim redraws the list, which showed the task as claimed since the click.
    if (!isClaimed) return taskControl->UpdateData(true);
    // A hidden item gives no visible starting point, so nothing flies.
    if (GetSceneObject().IsActiveInHierarchy()) FlyReward();
}

// Must be called before the account is updated, so that the counters wait until the reward arrives.
void UITaskItem::FlyReward() {
    const net::SimpleReward reward = Task->Reward().value_or(net::SimpleReward());
    // With gems, a single animator presents the whole reward, including gold and stars, and the
    // separate flights below are skipped.
    if (reward.Gems > 0) {
        const auto* const canvas =
            GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo);
        RewardAnimator& rewards = widgets::RewardItemCreator::Create(*canvas);
        RewardAnimator::Data data;
        data.reward = reward;
        data.isShowStarInContainer = true;
        rewards.Initialize(data, false, false);
        return rewards.CreateAnimateFull(true, {}, false, widgets::TypeStartAnimation::Fade);
    }
    engine::Event<> startGold;
    if (reward.Gold > 0) {
        if (auto* const gold = widgets::RewardItemCreator::CreateGold(reward.Gold)) {
            // The gold is created now but stays hidden until startGold is raised.
            gold->GetSceneObject().SetActive(false);
            startGold.Add(gold, [gold] {
                // The event is raised for each star that moves and once more at the end, so with 3
                // stars the first call starts the gold and the later ones find it active.
                if (gold->GetSceneObject().IsActive()) return;
                gold->GetSceneObject().SetActive(true);
                gold->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
            });
        }
    }
    // Without stars, or without a panel for them to fly to, nothing would raise the event later,
    // so the gold starts at once.
    if (reward.Stars < 1 || !foundation::ObjectExtensions::Find<ui::IChestPanel>()) return startGold();
    FlyStars(reward.Stars, startGold);
}

void UITaskItem::FlyStars(int32_t count, const engine::Event<>& onMove) {
    // Used without a check, since FlyReward has just found the panel.
    const auto panel = foundation::ObjectExtensions::Find<ui::IChestPanel>();
    const widgets::RewardSimple& row = *rewardSimpleContainer->GetItem(ItemTypeEnum::Star);
    const glm::vec2 start =
        panel->FindPlaceOver3D(ui::RectTransformExtension::GetScreenPosition(row.Icon().GetRect()));
    ui::StarsToChestAnimator& stars = engine::Instantiate(rewardAnimator, &panel->GetOver3D());
    std::vector<widgets::OnceForSure> held;
    // One hold of 1 for each star: with 3 stars the counter lags by 3 and catches up by one as
    // each star lands.
    for (int32_t i = 0; i < count; i++) held.push_back(widgets::HoldBack(&Account::starsController, 1));
    stars.eventMoveStar.Add(nullptr, [onMove](int) { onMove(); });
    // If the stars are disabled before they move, eventMoveStar isn't raised, so start the gold here.
    stars.eventComplete.Add(nullptr, [onMove] { onMove(); });
    stars.eventEndStar.Add(nullptr, [held](int index) {
        // The index of the star selects its hold, so it must stay below count.
        held[static_cast<size_t>(index)]();
        if (const auto present = foundation::ObjectExtensions::Find<ui::IChestPanel>())
            present->PlayStarAppearAnimation();
    });
    // The panel is looked up on each call, as it may vanish during the flight; the stars then head
    // for its last known point. The lambda is mutable because it stores that point in itself.
    const auto target = [last = glm::vec2(0)]() mutable {
        if (const auto present = foundation::ObjectExtensions::Find<ui::IChestPanel>())
            last = present->GetStarScreenPoint();
        return last;
    };
    stars.Initialize([start](int) { return start; }, count, target, start, true);
}

void UITaskItem::OnDisabled() {
    // The burst isn't a child of the item and would otherwise play on after the item is disabled.
    if (fx) engine::Destroy(&fx->GetSceneObject());
}

}  // namespace meta
