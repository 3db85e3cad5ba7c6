/*
 * Keeps the piggy bank's state as the server reports it and tells listeners what has changed.
 * UpdateData() reads the values, raises the events and then decides whether to open the bank on
 * the screen. The account's cache remembers the last announcements, so they aren't repeated at
 * each update.
 */
#include "net/store/PiggyBankManager.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/requests/Replies.h"
#include "net/shell/IStoreScreens.h"
#include "net/tutorial/TutorialManager.h"

namespace net {
namespace {

void Announce() {
    if (const auto screens = foundation::ObjectExtensions::Find<IStoreScreens>())
        screens->AnnouncePiggyBank();
}

}  // namespace

void PiggyBankManager::UpdateData(const base::JsonValue& data, bool initialize) {
    const int32_t before = current, adsBefore = adsCount;
    GetInt(data, "required", required);
    GetInt(data, "adsCount", adsCount);
    // Raised only when the number grows, and before the level and the amount of gems are read.
    if (adsCount > adsBefore) AdsCountChanged();
    GetInt(data, "level", level);
    GetInt(data, "adsGems", adsGems);
    GetString(data, "productId", productId);
    if (data.Find("current")) {
        GetInt(data, "current", current);
        // Needs "required" from above: with 500 required, a reported 520 becomes 500.
        current = std::min(current, required);
        // A full bank has no room for gems from advertisements.
        if (IsFull()) adsCount = 0;
        if (current != before && !initialize) {
            ShouldAnimateValue = true;
            PiggyBankUpdatedEvent(before, current);
        }
    }
    AnnouncePeriod(data);
    if (IsFull()) AnnounceFullBank();
}

// Identifies the period by the server's time, because the converted time differs slightly after each log-in.
void PiggyBankManager::AnnouncePeriod(const base::JsonValue& data) {
    AccountHelper::GetLocalTime(data, "validTime", validTime);
    int64_t period = 0;
    GetLong(data, "validTime", period);
    const auto& account = Account::Instance;
    constexpr const char* key = "PiggyTime";
    // During the tutorial the period isn't stored either, so a later update can still announce it.
    if (!data.Find("validTime") || !account || TutorialManager::IsTutorialActive() ||
        account->GetCachedLong(key, 0) == period)
        return;
    account->SetCached(key, period);
    Announce();
}

// Announces at once if no time is stored, and otherwise only when more than 24 hours have passed
// since the last time.
void PiggyBankManager::AnnounceFullBank() const {
    const auto& account = Account::Instance;
    if (!account) return;
    constexpr const char* key = "PiggyFTime";
    const int64_t now = (foundation::Now() - base::MinDateTime).count();
    constexpr int64_t day =
        std::chrono::duration_cast<base::DateTime::duration>(std::chrono::days(1)).count();
    if (account->ContainsCached(key) && now - account->GetCachedLong(key, 0) <= day) return;
    account->SetCached(key, now);
    Announce();
}

void PiggyBankManager::GetAd(engine::Event<> complete) {
    Command("PiggyGetAd").Send(With(ApplyTellCall, std::move(complete)));
}

}  // namespace net
