/*
 * Passes the server's data and the stored snapshot to ReplayInfo::UpdateTalents().
 */
#include "net/battles/GameData.h"

#include "battle/levels/ReplayInfo.h"

namespace net {

void GameData::UpdateData(const base::JsonValue& data) { battle::ReplayInfo::UpdateTalents(data, values); }

}  // namespace net
