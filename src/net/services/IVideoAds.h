#pragma once

#include <string>
#include <string_view>

namespace net {

class IVideoListener {
public:
    virtual ~IVideoListener() = default;

    virtual void OnVideoOpened() = 0;
    // Watched to its end.
    virtual void OnVideoRewarded() = 0;
    virtual void OnVideoClosed() = 0;
    virtual void OnVideoShowFailed(int code, std::string_view description) = 0;
    virtual void OnVideoAvailabilityChanged(bool isAvailable) = 0;
};

// Brings advertisements that the player watches for something.
class IVideoAds {
public:
    virtual ~IVideoAds() = default;

    // Writes into the log whether it has all that it needs.
    virtual void CheckIntegration() const = 0;
    // There is one listener at a time; none after Stop.
    virtual void Start(const std::string& userId, IVideoListener& listener) = 0;
    virtual void Stop() = 0;
    virtual bool IsAvailable() const = 0;
    // The place tells the service what for.
    virtual void Show(std::string_view place) = 0;
};

}  // namespace net
