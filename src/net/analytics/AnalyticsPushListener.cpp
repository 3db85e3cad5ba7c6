/*
 * Receives the callbacks of the push service, keeps the device's token and turns an opened message
 * into flags of OpenedPush. The token may arrive before there is an account, so it is stored
 * first, and UpdatePushToken() sends it only when both exist. An opened message is recognised by
 * its "_d" entry, which is looked up in a table of topics. The opening is reported to analytics
 * whether or not a topic matches.
 */
#include "net/analytics/AnalyticsPushListener.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/Replies.h"
#include "net/shell/OpenedPush.h"

namespace net {
namespace {

// Several names may share a flag, but each name must be listed once: OnPushNotificationOpened()
// walks the whole table, so a repeated name would raise the event twice.
constexpr std::pair<std::string_view, bool*> places[] = {
    {"newPrivateMessage", &OpenedPush::isAboutChat}, {"supportReply", &OpenedPush::isAboutSupportDesk},
    {"clanBossStart", &OpenedPush::isAboutClanBoss}, {"clanBossContinue", &OpenedPush::isAboutClanBoss},
    {"clanBossRoll", &OpenedPush::isAboutClanBoss},  {"clanBossAward", &OpenedPush::isAboutClanBoss},
};

void LogPush(std::string_view text) {
    if (foundation::ApplicationSettings::IsDebugActive.Value()) base::LogInfo(fmt::format("[Push] {}", text));
}

std::string Describe(const PushMessage& message, const std::optional<PushAction>& button) {
    std::string text;
    if (button) text = fmt::format("{} {} ", button->text, button->type);
    text += fmt::format("{} {}", message.action.text, message.action.type);
    for (const auto& [key, value] : message.additionalData) text += fmt::format(" {} {}", key, value);
    return text;
}

}  // namespace

AnalyticsPushListener& AnalyticsPushListener::Get() {
    static AnalyticsPushListener listener;
    return listener;
}

void AnalyticsPushListener::OnPushServiceRegistrationSuccessful(const std::string& token) {
    LogPush("Registered");
    pushToken = token;
    UpdatePushToken();
}

void AnalyticsPushListener::OnPushServiceRegistrationFailed(std::string_view error) { LogPush(error); }

void AnalyticsPushListener::OnPushNotificationReceived(const PushMessage& message) {
    LogPush("Received: " + Describe(message, {}));
    OpenedPush::isReceived = true;
}

void AnalyticsPushListener::OnPushNotificationOpened(const PushMessage& message,
                                                     const std::optional<PushAction>& button) {
    LogPush("Opened: " + Describe(message, button));
    // A message without "_d", or with a name that isn't in the table, raises no event and leaves
    // the flags of an earlier message as they are.
    const auto action = message.additionalData.find("_d");
    for (const auto& [name, flag] : places) {
        if (action == message.additionalData.end() || action->second != name) continue;
        // Only the last opened message counts, so reset the topics of earlier ones.
        OpenedPush::Clean();
        *flag = true;
        // Raised after the flag is set, so that handlers can already read the topic.
        OpenedPush::eventOpened();
    }
    REPORT(StartedFromNotification, "push_notification");
}

void AnalyticsPushListener::UpdatePushToken() const {
    // Without an account or a token nothing is sent, and the stored token waits for the next call.
    if (Account::Instance && !pushToken.empty())
        Command("LinkPushToken").Add("googleToken", pushToken).Send();
}

}  // namespace net
