#pragma once

#include <cstdint>

#include "foundation/injection/IoCContainer.h"
#include "net/shell/IRewardedAds.h"

namespace net {

// What is left today of the gifts for watching advertisements.
class IAdsBonuses {
public:
    virtual ~IAdsBonuses() = default;

    virtual int32_t SurvivalLives() = 0;
    virtual int32_t ClanBossFights() = 0;
};

// Whether the player can have one of them now.
inline bool IsFreeForAd(int32_t (IAdsBonuses::*left)()) {
    const auto bonuses = foundation::ObjectExtensions::Find<IAdsBonuses>();
    const auto ads = foundation::ObjectExtensions::Find<IRewardedAds>();
    return bonuses && ads && (bonuses.get()->*left)() > 0 && ads->IsReady();
}

}  // namespace net
