#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "foundation/account/PriceInfo.h"
#include "net/requests/Callbacks.h"

namespace battle {
struct Hero;
}

namespace net {

enum class CupNameEnum;
class ProfileFullInfo;
struct RateUsEvent;

namespace ServerRequest {

// Commands for the player's profile, heroes, tasks, cups and settings.
void GetFullProfile(std::string_view userId, engine::Event<std::shared_ptr<ProfileFullInfo>> callback);
// Calls back with 0, or with the code of the refusal.
void SetName(const std::string& name, engine::Event<int32_t> callback);
void ChangeLocale(Done callback = {});
void SetPushEnabled(bool isEnabled);
void DeleteAccount(Done callback, Done refused = {});
void CancelDelete(Done callback = {});
void SendReview(std::string_view message, int32_t rate, const RateUsEvent* event = nullptr);
void UpdateTooltipState(int32_t state, Done callback = {});
void UnlockHero(std::shared_ptr<battle::Hero> hero, Done callback, Done refused = {});
void UpgradeHero(std::shared_ptr<battle::Hero> hero, const foundation::PriceInfo& price,
                 int32_t additionalGold, int32_t requiredGems, Done callback);
// Calls back with whether the server agreed, before the account has the reward.
void CompleteTask(std::string_view taskId, engine::Event<bool> callback = {});
void CompleteCup(CupNameEnum cup, Done callback = {});
void CompleteCupConditions();

}  // namespace ServerRequest
}  // namespace net
