#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "shell/notices/InGameNotificationViews.h"

namespace shell {

// Collects notifications about tasks, the clan and the piggy bank, and shows them one at a time.
class InGameNotificationManager : public engine::Component {
public:
    // Shows the next notification, unless one is visible.
    void Process();
    // Removes the visible notification and all queued ones.
    void CancelCurrentNotifications();

    void OnStart() override;

private:
    void HandleEventTasksUpdated();
    void HandleEventClanMemberOnline(net::Profile& profile);
    void HandleEventClanMessageUpdated();
    void HandleEventPiggyBankUpdated(int32_t previous, int32_t current);

    // Keeps only one task in the queue: the one that comes first in the player's list.
    void AddTaskNotificationToQueue(std::unique_ptr<InGameNotificationTask> notification);

    engine::Ref<engine::SceneObject> notificationContainer;
    engine::Ref<InGameNotificationTaskView> taskView;
    engine::Ref<InGameNotificationOnlineView> onlineView;
    engine::Ref<InGameNotificationClanMessageView> clanMessageView;
    engine::Ref<InGameNotificationPiggyBankView> piggyBankView;
    std::vector<std::unique_ptr<IInGameNotification>> notificationQueue;
    std::map<std::string, int32_t> prevProgress;  // by the task's id

    ENGINE_CLASS(InGameNotificationManager, (engine::Component),
                 (notificationContainer, taskView, onlineView, clanMessageView, piggyBankView))
};

}  // namespace shell
