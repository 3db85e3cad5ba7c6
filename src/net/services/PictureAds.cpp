/*
 * Shows a picture for 20 seconds and reports to the listener what a video service would. Show()
 * creates a VideoAd and subscribes to its two events: EventEnded gives the reward, and EventClosed
 * leads to End(), which starts the pause before the next ad. Availability depends on both the
 * supply and isResting, so the listener is told whenever one of them is set.
 */
#include "net/services/PictureAds.h"

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/KeyController.h"

namespace net {

ENGINE_TYPE(VideoAd);

void VideoAd::OnStart() {
    constexpr float seconds = 20;
    // Handle the back key before the screen below. Otherwise that screen would close, and miss its reward.
    ui::KeyController::RegisterFirst<&VideoAd::Close>(ui::KeyController::escape, this);
    // With linear easing the ring shows the exact share of time left: 0.75 after 5 of the 20
    // seconds. The reward comes before Close(), so listeners hear of it before the closing.
    tween = engine::TweenValue(this, 1, 0, seconds, [this](float left) { ring->SetFillAmount(left); })
                .SetEase(engine::Ease::Linear)
                .OnComplete(this, [this] {
                    EventEnded();
                    Close();
                });
}

void VideoAd::Close() {
    engine::Destroy(&GetSceneObject());
    // The handlers are taken out before they are called, so a second Close() reports nothing.
    std::exchange(EventClosed, {})();
}

PictureAds& PictureAds::Get() {
    static PictureAds ads;
    return ads;
}

void PictureAds::SetSupply(Supply value) {
    supply = value;
    if (listener) listener->OnVideoAvailabilityChanged(IsAvailable());
}

void PictureAds::CheckIntegration() const {
    engine::LogInfo(ui::UIControl::Load<VideoAd>() ? "[Ads] There is a picture to show"
                                                   : "[Ads] The picture is missing");
}

void PictureAds::Start(const std::string&, IVideoListener& newListener) {
    listener = &newListener;
    listener->OnVideoAvailabilityChanged(IsAvailable());
}

void PictureAds::Show(std::string_view) {
    const VideoAd* const original = ui::UIControl::Load<VideoAd>();
    // With Supply::Fails, IsAvailable() can still be true, so the failure shows only here.
    if (!original || supply == Supply::Fails) {
        if (listener) listener->OnVideoShowFailed(1, "No picture");
        return;
    }
    Rest(true);
    VideoAd& ad = engine::Instantiate(original);
    // The ad must survive a change of the scene in which it was started.
    engine::Engine::Get().scenes.Keep(ad.GetSceneObject());
    ad.EventEnded.Add(nullptr, [this] {
        if (listener) listener->OnVideoRewarded();
    });
    ad.EventClosed.Add(nullptr, [this] { End(); });
    if (listener) listener->OnVideoOpened();
}

void PictureAds::End() {
    if (listener) listener->OnVideoClosed();
    constexpr double untilNext = 5;
    // The routine runs on the shared host, because the ad that was closed can't wait for the next
    // one.
    engine::StartRoutine(engine::Routines::Get().GetHost(), [this]() -> engine::Routine {
        co_await engine::RealSeconds(untilNext);
        Rest(false);
    });
}

void PictureAds::Rest(bool value) {
    isResting = value;
    if (listener) listener->OnVideoAvailabilityChanged(IsAvailable());
}

}  // namespace net
