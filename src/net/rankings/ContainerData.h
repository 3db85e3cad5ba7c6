#pragma once

#include <memory>
#include <string>
#include <vector>

namespace net {

// A line of a ranking: a player or a clan.
class IDataID {
public:
    virtual ~IDataID() = default;
    virtual std::string GetID() const = 0;
};

struct ModelItem {
    std::shared_ptr<const IDataID> data;  // null in the row with the logo
    bool isMy = false;
};

// A ranking as it is shown: its rows, and which of them is the player's own.
struct ContainerData {
    std::vector<ModelItem> list;
    int indexOrderMyModelInList = -1;
    // Whether the player is among the best. Otherwise their row is appended at the end.
    bool isContainMyModelInList = false;

    ContainerData() = default;
    ContainerData(const std::shared_ptr<const IDataID>& my,
                  const std::vector<std::shared_ptr<const IDataID>>& best, bool hasLogo);

    const ModelItem* GetMy() const {
        return indexOrderMyModelInList < 0 ? nullptr : &list[indexOrderMyModelInList];
    }
};

}  // namespace net
