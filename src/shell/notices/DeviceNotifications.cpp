/*
 * Simulates scheduled notifications with a list in memory and the log. Queries go through Load(),
 * which reads the file again, so an edit takes effect while the game runs. Send() adds to the
 * list, and Update() has to be called repeatedly to take out what is due and check it against the
 * current choices. The schedule itself isn't stored, so it ends with the process.
 */
#include "shell/notices/DeviceNotifications.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "foundation/time/Clock.h"

namespace shell {
namespace {

std::string Describe(const NotificationChannel& channel) {
    return fmt::format("{}: {}. {}", channel.id, channel.name, channel.description);
}

}  // namespace

DeviceNotifications& DeviceNotifications::Get() {
    static DeviceNotifications device;
    return device;
}

// The result refers to the member that the next successful reading replaces, so references into
// its channels mustn't be kept across another call. Without a file, the choices in memory are
// returned as they are.
DeviceNotifications::Choices& DeviceNotifications::Load() {
    if (file.empty() || !std::filesystem::exists(file)) return choices;
    const auto read = [this] {
        const base::JsonDocument document(base::ReadFile(file), base::JsonSyntax::Relaxed);
        // The data is collected in a separate object and moved over at the end. An error halfway
        // through leaves the previous choices whole.
        Choices found;
        GetBool(document.Root(), "enabled", found.isEnabled);
        GetString(document.Root(), "openedBy", found.openedBy);
        GetArray(document.Root(), "channels", [&](base::JsonValue data) {
            NotificationChannel& channel = found.channels.emplace_back();
            GetString(data, "id", channel.id);
            GetString(data, "name", channel.name);
            GetString(data, "description", channel.description);
            GetBool(data, "enabled", channel.isEnabled);
        });
        choices = std::move(found);
    };
    base::Guard(read, [this](std::string_view error) {
        base::LogWarning(fmt::format("{} can't be read: {}", file, error));
    });
    return choices;
}

void DeviceNotifications::Save() const {
    if (file.empty()) return;
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteProperty(writer, "enabled", choices.isEnabled);
        WriteProperty(writer, "openedBy", choices.openedBy);
        WriteArray(writer, "channels", [&] {
            for (const NotificationChannel& channel : choices.channels)
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", channel.id);
                    WriteProperty(writer, "name", channel.name);
                    WriteProperty(writer, "description", channel.description);
                    WriteProperty(writer, "enabled", channel.isEnabled);
                });
        });
    });
    // A failed write is only logged, and the caller carries on.
    base::Guard([&] { base::WriteFile(file, writer.ToIndentedString()); }, &base::LogWarning);
}

std::optional<NotificationChannel> DeviceNotifications::FindChannel(std::string_view id) {
    const auto& channels = Load().channels;
    const auto found = std::ranges::find(channels, id, &NotificationChannel::id);
    // The channel is copied, because the next Load() may replace the list.
    return found == channels.end() ? std::nullopt : std::optional(*found);
}

void DeviceNotifications::Register(NotificationChannel channel) {
    // Loading first means that Save() below writes back the latest edits of the file together with
    // the new channel.
    auto& channels = Load().channels;
    auto known = std::ranges::find(channels, channel.id, &NotificationChannel::id);
    if (known == channels.end()) {
        channels.push_back(std::move(channel));
    } else {
        // If the file has "enabled": false for this id and the game registers it with true, it
        // stays false, while the name and the description are updated.
        channel.isEnabled = known->isEnabled;
        *known = std::move(channel);
    }
    Save();
}

std::optional<std::string> DeviceNotifications::GetOpening() {
    const std::string& channel = Load().openedBy;
    // An empty openedBy means that no notification opened the game. The value isn't cleared here,
    // so repeated calls give the same answer.
    return channel.empty() ? std::nullopt : std::optional(channel);
}

void DeviceNotifications::GoToSettings() const {
    base::LogInfo("The device's notifications are set in " + (file.empty() ? "no file" : file));
}

void DeviceNotifications::GoToCertainChannel(std::string_view id) const {
    base::LogInfo(fmt::format("The channel {} is set in {}", id, file.empty() ? "no file" : file));
}

int DeviceNotifications::Send(const NotificationChannel& channel, base::DateTime time) {
    // The id is incremented before use, so the first one is 1, and ids of cancelled entries aren't
    // used again.
    scheduled.push_back({++lastId, time, channel});
    // The time is already shifted to local time here, so gmtime() below formats it without a
    // second shift. Rounding down to seconds affects only the log.
    const auto wall = std::chrono::floor<std::chrono::seconds>(foundation::ToLocal(time));
    base::LogInfo(fmt::format("Scheduled for {:%F %T}: {}", fmt::gmtime(wall), Describe(channel)));
    return lastId;
}

// An unknown id, or one that was already due, changes nothing.
void DeviceNotifications::Cancel(int id) {
    std::erase_if(scheduled, [id](const Scheduled& one) {
        if (one.id != id) return false;
        base::LogInfo("Cancelled: " + Describe(one.channel));
        return true;
    });
}

// Going through Cancel() logs each entry. The loop ends because the front entry's id is in the
// list, so each call removes at least that one.
void DeviceNotifications::CancelAll() {
    while (!scheduled.empty()) Cancel(scheduled.front().id);
}

void DeviceNotifications::Update() {
    std::erase_if(scheduled, [this](const Scheduled& one) {
        // An entry whose time equals the present moment is already due.
        if (one.time > foundation::Now()) return false;
        // The choices are checked now and not in Send(), so a channel forbidden after scheduling
        // stays silent, as does one that isn't registered. The entry is removed in either case,
        // and won't appear later.
        const auto channel = FindChannel(one.channel.id);
        if (AreEnabled() && channel && channel->isEnabled) base::LogInfo("Due: " + Describe(one.channel));
        return true;
    });
}

}  // namespace shell
