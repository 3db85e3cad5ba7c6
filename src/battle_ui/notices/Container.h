#pragma once

#include <string_view>
#include <vector>

#include "battle_ui/notices/Cell.h"

namespace battle_ui {

// The notices of one corner.
class Container : public engine::RectComponent {
public:
    void Show(const GameNotificationData& data, GameEventNotification& item);
    void CellComplete(Cell& cell);
    void Clear();

    // Notices that are fading out don't count as active.
    Cell* GetActiveCell(std::string_view id) const;
    int GetActiveCount() const;
    int GetCount() const { return static_cast<int>(cells.size()); }

private:
    void RemoveSame(const GameNotificationData& data);

    engine::Ref<Cell> cellTemplate;
    std::vector<engine::Ref<Cell>> cells;  // in the order in which they came

    ENGINE_CLASS(Container, (engine::RectComponent), (cellTemplate))
};

}  // namespace battle_ui
