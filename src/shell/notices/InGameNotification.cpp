/*
 * Turns a message into its view, and copies a daily task's state into a message, so that later
 * changes of the task don't alter what is shown.
 */
#include "shell/notices/InGameNotification.h"

#include "foundation/formatting/Terms.h"
#include "net/daily/DailyTask.h"
#include "shell/notices/InGameNotificationViews.h"

namespace shell {

// T derives from InGameNotification<T>, so the cast gives the view the complete message.
template <class T>
void InGameNotification<T>::Process() const {
    engine::Instantiate(view, container).Init(static_cast<const T&>(*this));
}

// The body of Process() is visible only here, so each new message type needs its own line.
template class InGameNotification<InGameNotificationTask>;
template class InGameNotification<InGameNotificationOnline>;
template class InGameNotification<InGameNotificationClanMessage>;
template class InGameNotification<InGameNotificationPiggyBank>;

void InGameNotificationTask::Init(const net::DailyTask& task, int64_t previous) {
    Id = task.Id;
    TaskName = task.Name();
    PrevProgress = previous;
    Progress = task.Progress();
    Required = task.Required();
    Completed = task.IsCompleted() && !task.Rewarded();
}

std::string InGameNotificationTask::Message() const {
    // A TaskName of "WIN" gives the term "TASKS/TITLE_WIN".
    const std::string term = "TASKS/TITLE_" + TaskName;
    return foundation::Terms::Say(term);
}

}  // namespace shell
