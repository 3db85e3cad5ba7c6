#pragma once

#include <cstdint>
#include <string>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"

namespace net {

// Gems that gather until a pack of the shop pays them out.
class PiggyBankManager {
public:
    int32_t required = 0;
    // Never more than that.
    int32_t current = 0;
    // Advertisements that still add to it, and how much each.
    int32_t adsCount = 0;
    int32_t adsGems = 0;
    int32_t level = 0;
    std::string productId;
    // The end of this period.
    base::DateTime validTime = base::MinDateTime;
    // Nobody has shown yet how it grew.
    bool ShouldAnimateValue = false;

    engine::Event<> AdsCountChanged;
    // With the amounts from before and now; not for the log-in.
    static inline engine::Event<int32_t, int32_t> PiggyBankUpdatedEvent;

    bool IsFull() const { return current >= required; }

    // Announces each period once, and a full bank once a day.
    void UpdateData(const base::JsonValue& data, bool initialize);
    // For an advertisement that was watched.
    static void GetAd(engine::Event<> complete);

private:
    void AnnouncePeriod(const base::JsonValue& data);
    void AnnounceFullBank() const;
};

}  // namespace net
