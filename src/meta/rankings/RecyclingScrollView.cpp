/*
 * Shows a ranking of any length with few row objects, by supplying the recycling list with rows of
 * two kinds: players and logos. An entry of the model without data stands for a logo. Init() must
 * come before UpdateModel(), because the reset makes the list ask for rows, which are copied from
 * the templates. The base class then calls the overrides to create, reuse, fill and measure each
 * row.
 */
#include "meta/rankings/RecyclingScrollView.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(RecyclingScrollView);

namespace {

struct ItemViewsHolder : engine::RowHolder {
    ItemViewsHolder(LeaderboardBaseItem& item, bool isLogo)
        : RowHolder(item.GetRect()), item(&item), isLogo(isLogo) {}

    engine::Ref<LeaderboardBaseItem> item;
    bool isLogo;
};

}  // namespace

void RecyclingScrollView::Init(LeaderboardBaseItem& newItemTemplate, LeaderboardBaseItem* logoTemplate) {
    itemTemplate = &newItemTemplate;
    itemLogoTemplate = logoTemplate;
}

void RecyclingScrollView::UpdateModel(net::ContainerData newModel) {
    // Stored before the reset, so that the overrides read the new entries when the list asks for
    // its rows.
    model = std::move(newModel);
    ResetItems(static_cast<int>(model.list.size()));
}

void RecyclingScrollView::SetVisibleMyItemInList(bool isVisible) {
    // The holder is null while the player's row is out of view.
    if (auto* holder = static_cast<ItemViewsHolder*>(GetHolder(model.indexOrderMyModelInList)))
        holder->item->SetVisible(isVisible);
}

std::unique_ptr<engine::RowHolder> RecyclingScrollView::CreateViewsHolder(int index) {
    // A model with such an entry needs a logo template in Init(), which is null by default.
    const bool isLogo = !model.list[index].data;
    auto& item =
        engine::Instantiate(isLogo ? itemLogoTemplate : itemTemplate, &GetContent()->GetSceneObject());
    return std::make_unique<ItemViewsHolder>(item, isLogo);
}

bool RecyclingScrollView::IsRecyclable(const engine::RowHolder& holder, int index) const {
    // A holder keeps the kind it was created with, so a logo can't turn into a player's row or the
    // reverse.
    return static_cast<const ItemViewsHolder&>(holder).isLogo == !model.list[index].data;
}

void RecyclingScrollView::UpdateViewsHolder(engine::RowHolder& holder) {
    auto& row = static_cast<ItemViewsHolder&>(holder);
    if (row.isLogo) return;
    // The holder may have been hidden by SetVisibleMyItemInList() while it showed the player's own
    // row.
    row.item->SetVisible(true);
    row.item->UpdateData(model.list[row.GetItemIndex()]);
}

float RecyclingScrollView::UpdateItemSizeOnTwinPass(engine::RowHolder& holder) {
    // The item adapts its size first, because the base class then measures the row.
    static_cast<ItemViewsHolder&>(holder).item->UpdateSize();
    return RecyclingList::UpdateItemSizeOnTwinPass(holder);
}

}  // namespace meta
