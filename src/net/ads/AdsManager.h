#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"
#include "foundation/settings/BaseParam.h"
#include "net/services/IVideoAds.h"
#include "net/shell/IRewardedAds.h"

namespace net {

// Shows advertisements that the player watches for something: videos, our own when there is none, and one of
// our own after some videos. It lives with the main scene.
class AdsManager : public engine::Component, public IVideoListener {
public:
    enum class AdSourceEnum { Mediation, VelmoraAd };
    BOOST_DESCRIBE_NESTED_ENUM(AdSourceEnum, Mediation, VelmoraAd)

    // In seconds: who has watched so long is rewarded, whatever the service says.
    static constexpr double VIDEO_REWARD_DURATION = 15;

    static inline engine::Event<> availableEvent;
    // Since the last one of our own.
    static inline foundation::IntParam shownAdsCounter{"ShownAdsCounter", 0};

    // After the log-in. Nobody needs it whose account is free of them.
    static void Create();
    static bool IsReady();
    static void CheckIntegration();
    // The order of both depends on what is seen; a video that was closed early brings no reward.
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
    // When the video was asked for.
    double shownAt = 0;
    bool hasMuted = false;

    ENGINE_CLASS(AdsManager, (engine::Component))
};

// The same for whoever knows only the interface.
class RewardedAds : public IRewardedAds {
public:
    bool IsReady() override { return AdsManager::IsReady(); }
    void Show(AdType type, engine::Event<> closed, engine::Event<> rewarded) override {
        AdsManager::Show(type, std::move(closed), std::move(rewarded));
    }
    engine::Event<>& AvailableEvent() override { return AdsManager::availableEvent; }
};

}  // namespace net
