#pragma once

#include "meta/duels/DuelsEnemyItem.h"
#include "ui/lists/SimpleScrollSnap.h"
#include "ui/lists/SimpleScrollView.h"

namespace meta {

// The cards of all opponents, in a list or enlarged on a page each. They fly from one layout to the other.
class DuelItemsListController : public engine::RectComponent {
public:
    using Opponents = std::vector<std::shared_ptr<net::DuelData>>;

    void UpdateData(const Opponents& opponents);
    // activePage is the page to show if "full" is set.
    void SetMode(bool full, int activePage, bool animated);
    void ClickFullModeClose() { SetMode(false, 0, true); }

    bool IsFullMode() const { return isFullMode; }
    // Null if no opponent with this id is shown.
    DuelsEnemyItem* GetItem(std::string_view id) const;

    engine::Event<> eventModeChanged;

    void OnStart() override;
    void OnDisabled() override { sequence.Kill(true); }

private:
    // The places of a card in the list and on its page, and the page's button. Reused for new opponents.
    struct Slot {
        engine::Ref<engine::RectTransform> row, page;
        engine::Ref<ui::UIButton> button;
    };

    void CreateSlot();
    void PutLastAdFirst(const Opponents& opponents);
    void PlaceItems();
    void SetActiveItem(int index) { horizontalScrollRect->ChangePage(index, true); }
    void PageChanged(int index);
    void UpdateHorizontalContainerSizes();
    void UpdateContanersMode();
    engine::RectTransform& PlaceOf(size_t index) const {
        return isFullMode ? *slots[index].page : *slots[index].row;
    }

    engine::Ref<DuelsEnemyItem> itemPrefab;
    engine::Ref<engine::RectTransform> verticalItemContainerPrototype, horizontalItemContainerPrototype;
    engine::Ref<ui::UIButton> buttonPrototype;
    engine::Ref<engine::RectTransform> verticalContent, temporaryRectTransform, itemSizeRectTransform;
    engine::Ref<ui::SimpleScrollSnap> horizontalScrollRect;
    engine::Ref<engine::CanvasGroup> verticalGroup, horizontalGroup, buttonsContainerCanvasGroup;

    std::vector<Slot> slots;
    std::vector<engine::Ref<DuelsEnemyItem>> itemsList;
    bool isFullMode = false;
    engine::Tween sequence;

    ENGINE_CLASS(DuelItemsListController, (engine::RectComponent),
                 (itemPrefab, verticalItemContainerPrototype, horizontalItemContainerPrototype,
                  buttonPrototype, verticalContent, temporaryRectTransform, itemSizeRectTransform,
                  horizontalScrollRect, verticalGroup, horizontalGroup, buttonsContainerCanvasGroup,
                  ClickFullModeClose))
};

}  // namespace meta
