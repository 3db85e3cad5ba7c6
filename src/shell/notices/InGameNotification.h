#pragma once

#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

namespace net {
class DailyTask;
struct Profile;
}  // namespace net

namespace shell {

// Something to tell the player while he looks around the main screen.
class IInGameNotification {
public:
    virtual ~IInGameNotification() = default;
    // Shows it.
    virtual void Process() const = 0;
};

template <class T>
class InGameNotificationView;

// Knows the view for its kind, and where that belongs.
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

// A task of the day has come on.
struct InGameNotificationTask : InGameNotification<InGameNotificationTask> {
    using InGameNotification::InGameNotification;

    void Init(const net::DailyTask& task, int64_t previous);
    std::string Message() const;

    std::string Id;
    int64_t PrevProgress = 0, Progress = 0, Required = 0;
    std::string TaskName;
    bool Completed = false;  // and its reward waits
};

// Somebody of the player's clan has come.
struct InGameNotificationOnline : InGameNotification<InGameNotificationOnline> {
    using InGameNotification::InGameNotification;

    std::shared_ptr<net::Profile> Profile;
};

// The player's clan has a new notice.
struct InGameNotificationClanMessage : InGameNotification<InGameNotificationClanMessage> {
    using InGameNotification::InGameNotification;
};

// Gems have fallen into the piggy bank.
struct InGameNotificationPiggyBank : InGameNotification<InGameNotificationPiggyBank> {
    using InGameNotification::InGameNotification;

    bool Completed() const { return CurrentValue == MaxValue; }

    int32_t MaxValue = 0, PreviousValue = 0, CurrentValue = 0;
};

}  // namespace shell
