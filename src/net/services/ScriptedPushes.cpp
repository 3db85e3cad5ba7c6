/*
 * Delivers scripted messages to the listener at once, or keeps them as functions until Start()
 * provides one. The listener gets its token before the waiting messages.
 */
#include "net/services/ScriptedPushes.h"

#include <fmt/format.h>

#include <random>
#include <utility>

namespace net {

ScriptedPushes& ScriptedPushes::Get() {
    static ScriptedPushes pushes;
    return pushes;
}

void ScriptedPushes::Start(IPushListener& newListener) {
    listener = &newListener;
    std::random_device random;
    listener->OnPushServiceRegistrationSuccessful(fmt::format("{:08x}{:08x}", random(), random()));
    // The queue is emptied before the first delivery, so another Start() doesn't repeat old
    // messages.
    for (const auto& deliver : std::exchange(waiting, {})) deliver(*listener);
}

void ScriptedPushes::Push(std::string_view action, bool isTapped) {
    const auto deliver = [isTapped, message = PushMessage{.additionalData = {{"_d", std::string(action)}}}](
                             IPushListener& to) {
        isTapped ? to.OnPushNotificationOpened(message, {}) : to.OnPushNotificationReceived(message);
    };
    if (!listener) return waiting.push_back(deliver);
    deliver(*listener);
}

}  // namespace net
