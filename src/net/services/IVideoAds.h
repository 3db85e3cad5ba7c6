#pragma once

#include <string>
#include <string_view>

namespace net {

class IVideoListener {
public:
    virtual ~IVideoListener() = default;

    virtual void OnVideoOpened() = 0;
    // Called when a video was watched to its end.
    virtual void OnVideoRewarded() = 0;
    virtual void OnVideoClosed() = 0;
    virtual void OnVideoShowFailed(int code, std::string_view description) = 0;
    virtual void OnVideoAvailabilityChanged(bool isAvailable) = 0;
};

// Shows video advertisements that earn the player a reward.
class IVideoAds {
public:
    virtual ~IVideoAds() = default;

    // Logs whether the service has everything it needs.
    virtual void CheckIntegration() const = 0;
    // There is only one listener at a time. Stop() removes it.
    virtual void Start(const std::string& userId, IVideoListener& listener) = 0;
    virtual void Stop() = 0;
    virtual bool IsAvailable() const = 0;
    // "place" tells the service what the advertisement is watched for.
    virtual void Show(std::string_view place) = 0;
};

}  // namespace net
