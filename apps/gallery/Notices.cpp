/*
 * Every frame takes at most one stored event, splits its text into name and payload, and gives it
 * to the account before the notification manager runs.
 */
#include "Notices.h"

#include "base/json/JsonDocument.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "shell/notices/InGameNotificationManager.h"

ENGINE_TYPE(Notices);

void Notices::OnUpdate() {
    if (next < events.size()) {
        const std::string& event = events[next++];
        // Only the first space separates, so the JSON may contain spaces itself.
        const size_t end = event.find(' ');
        const base::JsonDocument payload(event.substr(end + 1));
        net::Account::Instance->HandleEvent(event.substr(0, end), payload.Root());
    }
    GetSceneObject().FindComponentBelow<shell::InGameNotificationManager>()->Process();
}
