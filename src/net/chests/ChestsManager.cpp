#include "net/chests/ChestsManager.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"

namespace net {

void ChestsManager::UpdateData(const base::JsonValue& data) {
    GetArray(data, [&](base::JsonValue entry) {
        const ChestInfo info(entry);
        chestsMap.insert_or_assign(info.ChestType, info);
    });
}

const ChestInfo* ChestsManager::GetInfo(foundation::ChestTypeEnum type) const {
    const auto found = chestsMap.find(type);
    if (found != chestsMap.end()) return &found->second;
    base::LogWarning(fmt::format("There's no chestType {} in chestsMap dictionary!", base::EnumName(type)));
    return nullptr;
}

}  // namespace net
