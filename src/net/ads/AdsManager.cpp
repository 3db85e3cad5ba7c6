/*
 * Shows rewarded videos, and our own advertisements when no video is available or when one is due.
 * Show wraps both of the caller's callbacks in requests, and InternalShow stores them until the
 * video service reports through the OnVideo methods. OnAdRewarded and OnAdClosed then call the
 * caller at once or put one of our own advertisements in between. The counter shownAdsCounter
 * decides when that happens.
 */
#include "net/ads/AdsManager.h"

#include <fmt/format.h>

#include <utility>

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/TCPConnection.h"
#include "net/services/PictureAds.h"
#include "net/shell/IStoreScreens.h"
#include "net/store/StoreManager.h"

namespace net {

ENGINE_TYPE(AdsManager);

namespace {

IVideoAds& Videos() { return PictureAds::Get(); }

void LogDebug(std::string_view text) {
    if (foundation::ApplicationSettings::IsDebugActive.Value())
        engine::LogInfo(fmt::format("[Ads] {}", text));
}

// Whether the player is still connected. Otherwise no callback is called, because an error screen is shown.
bool IsConnected() {
    return Account::Instance && TCPConnection::Instance && TCPConnection::Instance->IsConnected();
}

}  // namespace

void AdsManager::Create() {
    if (!Account::Instance || Account::Instance->AdsFree || instance) return;
    instance = &engine::SceneObject::Create("AdsManager").AddComponent<AdsManager>();
}

void AdsManager::OnCreated() {
    CheckIntegration();
    if (Account::Instance) Videos().Start(Account::Instance->id, *this);
}

// Unmutes the sound if a video is still playing, because OnVideoClosed() isn't called any more.
void AdsManager::OnDestroyed() {
    Videos().Stop();
    auto* const sounds = foundation::SoundManager::Instance();
    if (std::exchange(hasMuted, false) && sounds) sounds->SetMute(false);
}

void AdsManager::CheckIntegration() { Videos().CheckIntegration(); }

bool AdsManager::IsReady() {
    const auto& account = Account::Instance;
    if (!account) return false;
    // Without an instance, Show falls back to our own advertisement, so no video is needed.
    return account->AdsFree || !instance || Videos().IsAvailable();
}

void AdsManager::Show(AdType type, engine::Event<> adClosed, engine::Event<> reward) {
    // An ad-free account gets the reward without an advertisement, and nothing is counted or
    // reported.
    if (Account::Instance && Account::Instance->AdsFree) {
        adClosed();
        return reward();
    }
    // IsReady() alone isn't enough: it is also true without an instance, which InternalShow needs.
    const bool isVideo = instance && IsReady();
    const AdSourceEnum source = isVideo ? AdSourceEnum::Mediation : AdSourceEnum::VelmoraAd;
    const engine::Event<> closed(
        nullptr, [request = Request{type, source, std::move(adClosed)}] { OnAdClosed(request); });
    const engine::Event<> rewarded(
        nullptr, [request = Request{type, source, std::move(reward)}] { OnAdRewarded(request); });
    isVideo ? instance->InternalShow(type, closed, rewarded) : ShowVelmoraAd(closed, rewarded, true);
}

void AdsManager::InternalShow(AdType type, engine::Event<> adClosed, engine::Event<> reward) {
    adClosedCallback = std::move(adClosed);
    rewardCallback = std::move(reward);
    // If no video can be shown, the caller only learns of the closing and gets no reward.
    if (!Videos().IsAvailable()) return std::exchange(adClosedCallback, {})();
    shownAt = engine::Engine::Get().time.realSeconds;
    Videos().Show(base::EnumName(type));
}

void AdsManager::OnVideoOpened() {
    LogDebug("opened");
    isGotReward = false;
    auto* const sounds = foundation::SoundManager::Instance();
    // If the sound was already muted, hasMuted stays false, and closing the video doesn't unmute
    // it.
    if (!sounds || sounds->Mute()) return;
    sounds->SetMute(true);
    hasMuted = true;
}

void AdsManager::OnVideoClosed() {
    LogDebug(fmt::format("closed, {}", isGotReward ? "with a reward" : "without a reward"));
    auto* const sounds = foundation::SoundManager::Instance();
    if (std::exchange(hasMuted, false) && sounds) sounds->SetMute(false);
    const double seconds = engine::Engine::Get().time.realSeconds - shownAt;
    // Both are taken out before either is called, because a callback may call Show again and store
    // new ones.
    const auto reward = std::exchange(rewardCallback, {}), closed = std::exchange(adClosedCallback, {});
    // The time counts from the request to show the video. If the limit were 20 seconds, closing
    // after 25 would pay in any case, and closing after 10 only if a reward was reported.
    if (seconds >= VIDEO_REWARD_DURATION || isGotReward) reward();
    closed();
}

void AdsManager::OnVideoShowFailed(int code, std::string_view description) {
    LogDebug(fmt::format("failed: {} {}", code, description));
    std::exchange(adClosedCallback, {})();
}

void AdsManager::OnVideoAvailabilityChanged(bool isAvailable) {
    LogDebug(isAvailable ? "available" : "unavailable");
    availableEvent();
}

// Asking has a side effect: a true result sets the counter back to 0. With a period of 3 the
// counter must reach 2, so after the first reward 1 < 2 gives false, and after the second the
// result is true. A period of 0 turns this off. Callers must make sure that an account is logged
// in.
bool AdsManager::ShouldShowVelmoraAd() {
    const int32_t period = Account::Instance->SelfAdPeriod;
    if (period == 0 || shownAdsCounter.Value() < period - 1) return false;
    shownAdsCounter.SetValue(0);
    return true;
}

void AdsManager::OnAdRewarded(const Request& request) {
    LogDebug("OnAdRewarded");
    if (!IsConnected()) return;
    shownAdsCounter.SetValue(shownAdsCounter.Value() + 1);
    REPORT(AdView, request.type, base::EnumName(request.source), AdShowResult::Finished);
    // If no video was available, the player has just seen our own advertisement. Don't show another one.
    const bool isDue = ShouldShowVelmoraAd();
    // The test has already set the counter back, so if the player has just seen our own
    // advertisement, that one counts as the due one.
    if (isDue && request.source != AdSourceEnum::VelmoraAd) return ShowOverAd(request);
    request.callback();
}

void AdsManager::OnAdClosed(const Request& request) {
    if (!IsConnected()) return;
    ShouldShowVelmoraAd() ? ShowOverAd(request) : request.callback();
}

// Shows one of our own advertisements, and calls the request's callback afterwards.
void AdsManager::ShowOverAd(const Request& request) {
    // The callback holds a copy of the request, because the reference may not last until the
    // advertisement ends. The closed callback stays empty, since the second one already continues
    // the request.
    ShowVelmoraAd({},
                  {nullptr,
                   [request] {
                       LogDebug("OnOverAdRewarded");
                       if (!IsConnected()) return;
                       REPORT(AdView, request.type, base::EnumName(request.source), AdShowResult::Finished);
                       request.callback();
                   }},
                  false);
}

void AdsManager::ShowVelmoraAd(engine::Event<> closed, engine::Event<> reward, bool hasTimer) {
    const auto screens = foundation::ObjectExtensions::Find<IStoreScreens>();
    // With nothing to show, both callbacks run at once, closed first, so the player still gets the
    // reward.
    if (!screens || !Account::Instance || Account::Instance->storeManager->GetGroup("ads").empty()) {
        closed();
        return reward();
    }
    screens->ShowOwnAd(hasTimer, std::move(closed), std::move(reward));
}

}  // namespace net
