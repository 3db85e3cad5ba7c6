#include "net/rankings/ContainerData.h"

namespace net {

ContainerData::ContainerData(const std::shared_ptr<const IDataID>& my,
                             const std::vector<std::shared_ptr<const IDataID>>& best, bool hasLogo) {
    if (hasLogo) list.emplace_back();
    for (const auto& data : best) {
        const bool isMy = my && data->GetID() == my->GetID();
        if (isMy) indexOrderMyModelInList = static_cast<int>(list.size());
        list.push_back({data, isMy});
    }
    isContainMyModelInList = indexOrderMyModelInList >= 0;
    if (!my || isContainMyModelInList) return;
    indexOrderMyModelInList = static_cast<int>(list.size());
    list.push_back({my, true});
}

}  // namespace net
