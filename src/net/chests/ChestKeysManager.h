#pragma once

#include <cstdint>
#include <optional>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The keys that open chests. The player gets them back over time, or buys them.
class ChestKeysManager : public engine::Object {
public:
    ChestKeysManager();

    int32_t keys = 0;
    // -1 while chests need no keys.
    int32_t maxKeys = -1;
    // How many keys the player buys at a time.
    int32_t recomendedKeys = 0;
    // The price of one key. Without it keys can't be bought.
    std::optional<foundation::PriceInfo> keysPrice;
    base::DateTime nextKeyReturnTime;

    void UpdateData(const base::JsonValue& data);
    bool CanOpenChest() const { return maxKeys < 0 || (maxKeys > 0 && keys > 0); }
    void ShowBuyDialog();

private:
    void OnConfirm();
    foundation::PriceInfo TotalPrice() const;
};

}  // namespace net
