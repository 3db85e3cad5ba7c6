#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/json/JsonValue.h"
#include "foundation/account/ChestTypeEnum.h"
#include "net/requests/Callbacks.h"
#include "net/shell/IRewardScreens.h"

namespace net {

class Chest;
class ChestInfo;

namespace ServerRequest {

// Chests, gifts and offers. ProcessChest shows the dialog first, then sends a finished request; the dialog's
// end is told in any case.
void ProcessChest(const std::string& request, Done close, Done open, OpenNextEnum next);
// The same for a chest that lies in the reply's reward. It calls back with whether the server agreed, and
// tells before that when the account has changed.
void ProcessRewardChest(const std::string& request, std::optional<foundation::ChestTypeEnum> type,
                        Done applied, engine::Event<bool> complete);
void OpenChest(const ChestInfo& chest, Done close = {}, Done open = {});
// Opens one by a finished request, in a screen that is there already. It is null when the server refused.
void RequestChest(const std::string& request, engine::Event<const Chest*> callback);
void OpenChestSimple(const ChestInfo& chest, engine::Event<const Chest*> callback);
// Calls back with the chest that follows, or null. Refused it calls only the other one.
void CompleteChest(const Chest& chest, engine::Event<const Chest*> callback, Done refused = {});
void BonusOpenChest(Done close = {});
void DuelsOpenChest(Done close = {});
// Wares of the events' shops. They call back in any case.
void BuyNYItem(std::string_view id, Done callback = {});
void BuySVItem(int32_t id, Done callback = {});
void CampaignOpenChest(Done close = {});
void BuyChestKeys(int32_t count, Done callback = {});
void DailyRewardGet(int32_t index, engine::Event<base::JsonValue> callback);
// Refused it calls only the other one.
void GetVersionReward(Done callback = {}, Done refused = {});
// Opens the next chest that was paid. It is null when the server refused: then no other is asked for before
// the next log-in.
void ProcessOffer(engine::Event<const Chest*> callback);
void ClearOffers();
void GetStore(std::string_view currencyCode);

}  // namespace ServerRequest
}  // namespace net
