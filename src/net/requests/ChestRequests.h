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

// Commands for chests, gifts and offers. ProcessChest() shows the dialog first and then sends the request.
// "close" is called when the dialog is closed, even if the server has refused.
void ProcessChest(const std::string& request, Done close, Done open, OpenNextEnum next);
// Like ProcessChest(), for a chest inside the reply's "reward". Calls "applied" when the account was updated,
// and "complete" at the end, with false if the server refused.
void ProcessRewardChest(const std::string& request, std::optional<foundation::ChestTypeEnum> type,
                        Done applied, engine::Event<bool> complete);
void OpenChest(const ChestInfo& chest, Done close = {}, Done open = {});
// Opens a chest without showing a dialog. Calls back with null if the server refuses.
void RequestChest(const std::string& request, engine::Event<const Chest*> callback);
void OpenChestSimple(const ChestInfo& chest, engine::Event<const Chest*> callback);
// Calls back with the next chest, or null. If the server refuses, only "refused" is called.
void CompleteChest(const Chest& chest, engine::Event<const Chest*> callback, Done refused = {});
void BonusOpenChest(Done close = {});
void DuelsOpenChest(Done close = {});
// These two buy items in the shops of events. They always call back.
void BuyNYItem(std::string_view id, Done callback = {});
void BuySVItem(int32_t id, Done callback = {});
void CampaignOpenChest(Done close = {});
void BuyChestKeys(int32_t count, Done callback = {});
void DailyRewardGet(int32_t index, engine::Event<base::JsonValue> callback);
// If the server refuses, only "refused" is called.
void GetVersionReward(Done callback = {}, Done refused = {});
// Opens the next chest of a paid offer. If the server refuses, calls back with null, and no other chest is
// requested until the next log-in.
void ProcessOffer(engine::Event<const Chest*> callback);
void ClearOffers();
void GetStore(std::string_view currencyCode);

}  // namespace ServerRequest
}  // namespace net
