/*
 * Collects messages from account events in one queue and shows them one after another. The
 * handlers only filter, merge and enqueue, while Process() moves the front message to the screen
 * once the container is empty, so it has to be called repeatedly. Each kind of message has its own
 * rule against crowding the queue: tasks compete by their place in the player's list, clan members
 * wait once each, and piggy bank changes are joined.
 */
#include "shell/notices/InGameNotificationManager.h"

#include <algorithm>
#include <utility>

#include "engine/types/DefineType.h"
#include "meta/store/UIGoldShopWindow.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/clans/Clan.h"
#include "net/daily/DailyTasksManager.h"
#include "net/store/PiggyBankManager.h"
#include "shell/main/MainCanvas.h"
#include "ui/lists/TransformUtils.h"

using net::Account;
using net::DailyTasksManager;
namespace Events = net::Events;

namespace shell {

ENGINE_TYPE(InGameNotificationManager);

namespace {

// Returns the task's index in the player's list, or nothing if it isn't there.
std::optional<ptrdiff_t> FindPlace(const std::string& taskId) {
    const auto& tasks = Account::Instance->tasksManager->tasks;
    const auto found = std::ranges::find(tasks, taskId, [](const auto& task) { return task->Id; });
    return found == tasks.end() ? std::nullopt : std::optional(found - tasks.begin());
}

}  // namespace

void InGameNotificationManager::OnStart() {
    DailyTasksManager::eventTasksUpdated.Add<&InGameNotificationManager::HandleEventTasksUpdated>(this);
    Events::EventClanMemberOnline.Add<&InGameNotificationManager::HandleEventClanMemberOnline>(this);
    Events::EventClanMessageUpdated.Add<&InGameNotificationManager::HandleEventClanMessageUpdated>(this);
    net::PiggyBankManager::PiggyBankUpdatedEvent.Add<&InGameNotificationManager::HandleEventPiggyBankUpdated>(
        this);
}

void InGameNotificationManager::Process() {
    // A child in the container is a message still on display, and the next one waits until it is
    // gone.
    if (notificationQueue.empty() || !notificationContainer->GetChildren().empty()) return;
    // The message leaves the queue before it is shown, so the queue can change in the meantime
    // without affecting it.
    const auto next = std::move(notificationQueue.front());
    notificationQueue.erase(notificationQueue.begin());
    next->Process();
}

// The known progress of the tasks is kept, so cancelled messages don't come back with the next
// update.
void InGameNotificationManager::CancelCurrentNotifications() {
    ui::TransformUtils::RemoveChildren(*notificationContainer);
    notificationQueue.clear();
}

void InGameNotificationManager::HandleEventTasksUpdated() {
    const auto& account = Account::Instance;
    // While the hint is off, prevProgress isn't updated either. The next update with the hint on
    // compares with the values from before.
    if (!account || !account->IsHint(Account::Hint::Tasks)) return;
    for (const auto& task : account->tasksManager->tasks) {
        // A task seen for the first time is only recorded. If it is first seen at 3 and later at
        // 5, the first update shows nothing and the second one shows the step from 3 to 5.
        const auto [seen, isNew] = prevProgress.try_emplace(task->Id, task->Progress());
        // The new value is stored even if it is lower, so that later growth is measured from
        // there.
        const int32_t previous = std::exchange(seen->second, task->Progress());
        if (isNew || previous >= task->Progress()) continue;
        auto notification = std::make_unique<InGameNotificationTask>(taskView, notificationContainer);
        notification->Init(*task, previous);
        AddTaskNotificationToQueue(std::move(notification));
    }
}

// Limits how many tasks wait. A newer message about the same task takes the old one's position,
// and otherwise the task that comes first in the player's list is preferred.
void InGameNotificationManager::AddTaskNotificationToQueue(
    std::unique_ptr<InGameNotificationTask> notification) {
    std::unique_ptr<IInGameNotification>* rival = nullptr;
    std::optional<ptrdiff_t> rivalPlace;
    for (auto& waiting : notificationQueue) {
        const auto* const task = dynamic_cast<const InGameNotificationTask*>(waiting.get());
        if (!task) continue;
        if (task->Id == notification->Id) {
            // This destroys the message to which task points, so nothing may use it afterwards.
            waiting = std::move(notification);
            return;
        }
        // Only tasks still in the player's list can be rivals. The search continues after finding
        // one, because a later entry may have the same id as the new message.
        if (const auto place = FindPlace(task->Id)) {
            rival = &waiting;
            rivalPlace = place;
        }
    }
    const auto place = FindPlace(notification->Id);
    // Without a rival, or if the new task isn't in the list, there is nothing to compare and the
    // message simply queues.
    if (!rival || !place)
        notificationQueue.push_back(std::move(notification));
    else if (place < rivalPlace)
        *rival = std::move(notification);
}

void InGameNotificationManager::HandleEventClanMemberOnline(net::Profile& profile) {
    const auto& clan = Account::Instance->clan;
    if (!clan) return;
    // Members are matched by the address of the profile and not by its id, so the event has to
    // pass the very object that the clan holds.
    const auto member =
        std::ranges::find(clan->members, &profile, [](const auto& one) { return one->profile.get(); });
    const bool isWaiting = std::ranges::any_of(notificationQueue, [&](const auto& waiting) {
        const auto* const online = dynamic_cast<const InGameNotificationOnline*>(waiting.get());
        return online && online->Profile.get() == &profile;
    });
    if (member == clan->members.end() || isWaiting) return;
    auto notification = std::make_unique<InGameNotificationOnline>(onlineView, notificationContainer);
    // The event gives only a reference. Sharing the member's pointer keeps the profile alive while
    // the message waits.
    notification->Profile = (*member)->profile;
    notificationQueue.push_back(std::move(notification));
}

// There is no check for a waiting message of this kind, so each event adds one.
void InGameNotificationManager::HandleEventClanMessageUpdated() {
    notificationQueue.push_back(
        std::make_unique<InGameNotificationClanMessage>(clanMessageView, notificationContainer));
}

// While the shop shows the piggy bank, no notification is needed. A queued one is merged with the new one.
void InGameNotificationManager::HandleEventPiggyBankUpdated(int32_t previous, int32_t current) {
    const auto& bank = Account::Instance->piggyBankManager;
    const auto* const canvas = GetSceneObject().FindComponentAbove<MainCanvas>(engine::Look::InactiveToo);
    // The flag is tested last because the test also clears it. If there is no bank or the shop
    // shows it, the flag stays as it was.
    if (!bank || canvas->Store().IsPiggyVisible() || !std::exchange(bank->ShouldAnimateValue, false)) return;
    // The player has emptied the bank.
    if (current < previous) return;
    auto notification = std::make_unique<InGameNotificationPiggyBank>(piggyBankView, notificationContainer);
    notification->MaxValue = bank->required;
    notification->PreviousValue = previous;
    notification->CurrentValue = current;
    // If 10 to 20 is waiting and 20 to 30 arrives, one message from 10 to 30 remains, at the end
    // of the queue. A waiting message with an equal or higher value is kept: 80 to 100 stays when
    // 0 to 10 arrives after the bank was emptied.
    std::erase_if(notificationQueue, [&](const auto& waiting) {
        const auto* const earlier = dynamic_cast<const InGameNotificationPiggyBank*>(waiting.get());
        if (!earlier || earlier->CurrentValue >= current) return false;
        notification->PreviousValue = earlier->PreviousValue;
        notification->MaxValue = earlier->MaxValue;
        return true;
    });
    notificationQueue.push_back(std::move(notification));
}

}  // namespace shell
