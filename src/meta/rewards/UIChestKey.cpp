/*
 * Shows either the number of keys or, at zero keys, the timer for the next one, and chooses again
 * at each data update.
 */
#include "meta/rewards/UIChestKey.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/chests/ChestKeysManager.h"

namespace meta {

ENGINE_TYPE(UIChestKey);

void UIChestKey::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::ChestKeysManager& manager = *net::Account::Instance->chestKeysManager;
    const bool hasKeys = manager.keys > 0;
    countObject->SetActive(hasKeys);
    timer->GetSceneObject().SetActive(!hasKeys);
    if (!hasKeys) return timer->SetTargetTime(manager.nextKeyReturnTime, false);
    // The limit is left out when it's exceeded: with a limit of 5, 3 keys give "3/5" and 7 give
    // "7".
    count->SetText(manager.keys > manager.maxKeys ? std::to_string(manager.keys)
                                                  : fmt::format("{}/{}", manager.keys, manager.maxKeys));
    timer->TimeOut(0, false);
}

}  // namespace meta
