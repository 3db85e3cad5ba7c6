/*
 * Wraps each notice in a cell and lists it until it ends. The cell reports its end through
 * CompletedCell, and CellComplete then takes it off the list and destroys it, so list and scene
 * stay in step.
 */
#include "battle_ui/notices/Container.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(Container);

void Container::Show(const GameNotificationData& data, GameEventNotification& item) {
    if (data.Ability) RemoveSame(data);
    Cell& cell = engine::Instantiate(cellTemplate, this);
    cell.CompletedCell.Add<&Container::CellComplete>(this);
    cells.emplace_back(&cell);
    // The cell is subscribed and listed before Init, so a completion raised during Init would
    // already find it. The loop below moves each countdown notice to index 0 in turn, so the
    // newest of them ends up first.
    cell.Init(data, item);
    // Keep notices with a countdown above those that disappear soon.
    for (const auto& shown : cells)
        if (shown->Type == NotificationType::globalAbility || shown->Type == NotificationType::stateHero)
            shown->GetSceneObject().SetSiblingIndex(0);
}

// Removes the notice from the last use of the same booster.
void Container::RemoveSame(const GameNotificationData& data) {
    std::erase_if(cells, [&data](const engine::Ref<Cell>& cell) {
        // Cells without a booster hold no value here and can't match, since Show calls this only
        // when one is set.
        if (cell->Ability != data.Ability) return false;
        engine::DestroyNow(&cell->GetSceneObject());
        return true;
    });
}

void Container::CellComplete(Cell& cell) {
    std::erase(cells, engine::Ref<Cell>(&cell));
    engine::Destroy(&cell.GetSceneObject());
}

void Container::Clear() {
    for (const auto& cell : cells) engine::Destroy(&cell->GetSceneObject());
    cells.clear();
}

Cell* Container::GetActiveCell(std::string_view id) const {
    const auto found = std::ranges::find_if(
        cells, [id](const engine::Ref<Cell>& cell) { return cell->Id == id && cell->IsActive(); });
    return found == cells.end() ? nullptr : found->Get();
}

int Container::GetActiveCount() const {
    return static_cast<int>(
        std::ranges::count_if(cells, [](const engine::Ref<Cell>& cell) { return cell->IsActive(); }));
}

}  // namespace battle_ui
