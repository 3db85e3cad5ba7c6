#pragma once

#include <cstdint>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"

namespace net {

// Collects gems, which the player gets by buying a pack in the shop.
class PiggyBankManager {
public:
    int32_t required = 0;
    // Never more than "required".
    int32_t current = 0;
    // The number of advertisements that can still add gems, and the gems for each.
    int32_t adsCount = 0;
    int32_t adsGems = 0;
    int32_t level = 0;
    std::string productId;
    // The end of this period.
    base::DateTime validTime = base::MinDateTime;
    // Whether the last change hasn't been animated yet.
    bool ShouldAnimateValue = false;

    engine::Event<> AdsCountChanged;
    // Raised with the old and the new amount. Not raised at log-in.
    static inline engine::GuardedEvent<int32_t, int32_t> PiggyBankUpdatedEvent;

    bool IsFull() const { return current >= required; }

    // Also opens the piggy bank on the screen: once in each period, and once a day while it is full.
    void UpdateData(const base::JsonValue& data, bool initialize);
    // Adds the gems for an advertisement that was watched.
    static void GetAd(engine::Event<> complete);

private:
    void AnnouncePeriod(const base::JsonValue& data);
    void AnnounceFullBank() const;
};

}  // namespace net
