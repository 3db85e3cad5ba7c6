#pragma once

#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

namespace net {
class DailyTask;
struct Profile;
}  // namespace net

namespace shell {

// A message that appears over the main screen without interrupting the player.
class IInGameNotification {
public:
    virtual ~IInGameNotification() = default;
    // Instantiates the view that shows the message.
    virtual void Process() const = 0;
};

template <class T>
class InGameNotificationView;

// Contains the template of the view, and the object under which it is instantiated.
template <class T>
class InGameNotification : public IInGameNotification {
public:
    InGameNotification(engine::Ref<InGameNotificationView<T>> view,
                       engine::Ref<engine::SceneObject> container)
        : view(view), container(container) {}

    void Process() const override;

private:
    engine::Ref<InGameNotificationView<T>> view;
    engine::Ref<engine::SceneObject> container;
};

// Progress in one of the daily tasks.
struct InGameNotificationTask : InGameNotification<InGameNotificationTask> {
    using InGameNotification::InGameNotification;

    void Init(const net::DailyTask& task, int64_t previous);
    std::string Message() const;

    std::string Id;
    int64_t PrevProgress = 0, Progress = 0, Required = 0;
    std::string TaskName;
    bool Completed = false;  // complete, but the reward isn't claimed yet
};

// A member of the player's clan has come online.
struct InGameNotificationOnline : InGameNotification<InGameNotificationOnline> {
    using InGameNotification::InGameNotification;

    std::shared_ptr<net::Profile> Profile;
};

// The player's clan has a new notice.
struct InGameNotificationClanMessage : InGameNotification<InGameNotificationClanMessage> {
    using InGameNotification::InGameNotification;
};

// Gems were added to the piggy bank.
struct InGameNotificationPiggyBank : InGameNotification<InGameNotificationPiggyBank> {
    using InGameNotification::InGameNotification;

    bool Completed() const { return CurrentValue == MaxValue; }

    int32_t MaxValue = 0, PreviousValue = 0, CurrentValue = 0;
};

}  // namespace shell
