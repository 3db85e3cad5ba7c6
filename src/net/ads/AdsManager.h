#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"
#include "foundation/settings/BaseParam.h"
#include "net/services/IVideoAds.h"
#include "net/shell/IRewardedAds.h"

namespace net {

// Shows advertisements that earn the player a reward: a video, or one of our own if no video is available.
// After every few videos, one of our own follows. Destroyed together with the main scene.
class AdsManager : public engine::Component, public IVideoListener {
public:
    enum class AdSourceEnum { Mediation, VelmoraAd };
    BOOST_DESCRIBE_NESTED_ENUM(AdSourceEnum, Mediation, VelmoraAd)

    // In seconds. Watching a video this long earns the reward, even if the ad service reports none.
    static constexpr double VIDEO_REWARD_DURATION = 15;

    static inline engine::Event<> availableEvent;
    // How many advertisements the player has watched since our own was last shown.
    static inline foundation::IntParam shownAdsCounter{"ShownAdsCounter", 0};

    // Called after the log-in. Does nothing if the account is free of advertisements.
    static void Create();
    static bool IsReady();
    static void CheckIntegration();
    // "adClosed" and "reward" may be called in any order. Closing a video early earns no reward.
    static void Show(AdType type, engine::Event<> adClosed, engine::Event<> reward);
    static void ShowVelmoraAd(engine::Event<> closed, engine::Event<> reward, bool hasTimer);

    void OnCreated() override;
    void OnDestroyed() override;

    void OnVideoOpened() override;
    void OnVideoRewarded() override { isGotReward = true; }
    void OnVideoClosed() override;
    void OnVideoShowFailed(int code, std::string_view description) override;
    void OnVideoAvailabilityChanged(bool isAvailable) override;

private:
    struct Request {
        AdType type;
        AdSourceEnum source;
        engine::Event<> callback;
    };

    static bool ShouldShowVelmoraAd();
    static void OnAdRewarded(const Request& request);
    static void OnAdClosed(const Request& request);
    static void ShowOverAd(const Request& request);
    void InternalShow(AdType type, engine::Event<> adClosed, engine::Event<> reward);

    static inline engine::Ref<AdsManager> instance;

    engine::Event<> adClosedCallback, rewardCallback;
    bool isGotReward = false;
    // When the video was requested, in real seconds.
    double shownAt = 0;
    bool hasMuted = false;

    ENGINE_CLASS(AdsManager, (engine::Component))
};

// Provides AdsManager to code that only knows the interface.
class RewardedAds : public IRewardedAds {
public:
    bool IsReady() override { return AdsManager::IsReady(); }
    void Show(AdType type, engine::Event<> closed, engine::Event<> rewarded) override {
        AdsManager::Show(type, std::move(closed), std::move(rewarded));
    }
    engine::Event<>& AvailableEvent() override { return AdsManager::availableEvent; }
};

}  // namespace net
