#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "shell/notices/InGameNotificationViews.h"

namespace shell {

// Tells the player of his tasks and his clan, one thing at a time.
class InGameNotificationManager : public engine::Component {
public:
    // Shows the next one, if the place is free.
    void Process();
    // Also what waits.
    void CancelCurrentNotifications();

    void OnStart() override;

private:
    void HandleEventTasksUpdated();
    void HandleEventClanMemberOnline(net::Profile& profile);
    void HandleEventClanMessageUpdated();
    void HandleEventPiggyBankUpdated(int32_t previous, int32_t current);

    // At most one of them waits: that whose task stands first.
    void AddTaskNotificationToQueue(std::unique_ptr<InGameNotificationTask> notification);

    engine::Ref<engine::SceneObject> notificationContainer;
    engine::Ref<InGameNotificationTaskView> taskView;
    engine::Ref<InGameNotificationOnlineView> onlineView;
    engine::Ref<InGameNotificationClanMessageView> clanMessageView;
    engine::Ref<InGameNotificationPiggyBankView> piggyBankView;
    std::vector<std::unique_ptr<IInGameNotification>> notificationQueue;
    std::map<std::string, int32_t> prevProgress;  // of each task, as it was seen last

    ENGINE_CLASS(InGameNotificationManager, (engine::Component),
                 (notificationContainer, taskView, onlineView, clanMessageView, piggyBankView))
};

}  // namespace shell
