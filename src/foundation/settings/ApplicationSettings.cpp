/*
 * Applies the resolution and frame rate settings to the engine's display. FollowDisplay() has to
 * run first: it fills the list of resolutions, applies both settings and subscribes to later
 * changes. From then on, a new screen size rebuilds the list and a new index picks from it, and
 * both paths end in ChangeResolution(), which sets what Current() returns.
 */
#include "foundation/settings/ApplicationSettings.h"

#include <fmt/format.h>

#include <cmath>
#include <stdexcept>
#include <vector>

#include "engine/Display.h"
#include "engine/core/Log.h"

namespace foundation::ApplicationSettings {
namespace {

// The index of factor 1.0 in the list that CalculateResolutions() builds; the two must change
// together.
constexpr int ownSize = 2;

// Indexed by ResolutionIndex, the smallest first.
std::vector<ScreenResolution> resolutions;
// Stays 0 x 0 until ChangeResolution() first succeeds.
ScreenResolution current(0, 0, 1);

// Odd results go up by one: 1000 / 1.5 is 666.7, which rounds to 667 and becomes 668.
int32_t Remap(int size, float factor) {
    const auto rounded = static_cast<int32_t>(std::nearbyint(static_cast<float>(size) / factor));
    return rounded + rounded % 2;
}

// Updates the list of resolutions if the size of the display or window has changed.
void CalculateResolutions() {
    const engine::Screen& own = engine::Engine::Get().display.GetOwn();
    std::vector<ScreenResolution> found;
    for (const float factor : {2.0f, 1.5f, 1.0f}) found.emplace_back(own.width, own.height, factor);
    // The last entry has factor 1, so it stands for the size of the display itself.
    const bool isOld = !resolutions.empty() && found.back().Width == resolutions.back().Width &&
                       found.back().Height == resolutions.back().Height;
    if (isOld) return;
    // The list must be replaced before ChangeResolution() reads it.
    resolutions = std::move(found);
    ChangeResolution(ResolutionIndex.Value());
}

}  // namespace

BoolParam& GetNotification(NotificationType type) {
    switch (type) {
        case NotificationType::NOTIFICATION_BALLOON:
            return IsNotificationBalloonEnabled;
        case NotificationType::NOTIFICATION_ARENA:
            return IsNotificationArenaEnabled;
        case NotificationType::NOTIFICATION_DAILY_GIFT:
            return IsNotificationDailyEnabled;
        case NotificationType::NOTIFICATION_FREE_CHEST:
            return IsNotificationChestEnabled;
        case NotificationType::NOTIFICATION_PUSH:
            return IsNotificationPushEnabled;
    }
    // Reached only by a number cast to the enum that has no name in it.
    throw std::out_of_range("There is no such notification");
}

ScreenResolution::ScreenResolution(int fullWidth, int fullHeight, float factor)
    : Width(Remap(fullWidth, factor)), Height(Remap(fullHeight, factor)), Factor(factor) {}

void FollowDisplay() {
    // A stored index may be out of range, and ChangeResolution() would throw for it, so it is
    // replaced before the first use.
    if (ResolutionIndex.Value() < 0 || ResolutionIndex.Value() > ownSize) ResolutionIndex.SetValue(ownSize);
    // An empty list forces the resolution to be applied, even if a new engine has a display of the
    // same size.
    resolutions.clear();
    CalculateResolutions();
    engine::Engine::Get().screenChanged.Add(nullptr, CalculateResolutions);
    ChangeFramerate(IsHighFrameRate.Value());
    // The settings are global and outlive an engine, so they are subscribed to once per process,
    // while screenChanged belongs to the engine and is subscribed to in each call.
    static const bool isFollowing = [] {
        ResolutionIndex.EventValueChanged.Add(nullptr, ChangeResolution);
        IsHighFrameRate.EventValueChanged.Add(nullptr, ChangeFramerate);
        return true;
    }();
    static_cast<void>(isFollowing);
}

const ScreenResolution& Current() { return current; }

void ChangeResolution(int index) {
    // Checked before anything changes, so a bad index leaves the current resolution in place.
    // Before FollowDisplay() the list is empty and each index throws.
    if (index < 0 || index >= static_cast<int>(resolutions.size()))
        throw std::out_of_range("We don't have that resolution");
    current = resolutions[static_cast<size_t>(index)];
    engine::Display& display = engine::Engine::Get().display;
    display.SetResolution({current.Width, current.Height});
    if (IsDebugActive.Value())
        engine::LogInfo(fmt::format("The display has {} x {} pixels, the game is drawn at {} x {}",
                                    display.GetOwn().width, display.GetOwn().height, current.Width,
                                    current.Height));
}

void ChangeFramerate(bool isHigh) { engine::Engine::Get().display.frameRate = isHigh ? 60 : 30; }

}  // namespace foundation::ApplicationSettings
