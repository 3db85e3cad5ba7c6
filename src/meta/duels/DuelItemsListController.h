#pragma once

#include "meta/duels/DuelsEnemyItem.h"
#include "ui/lists/SimpleScrollSnap.h"
#include "ui/lists/SimpleScrollView.h"

namespace meta {

// The opponents: short below each other, or one large page for each. Between the two all cards fly.
class DuelItemsListController : public engine::RectComponent {
public:
    using Opponents = std::vector<std::shared_ptr<net::DuelData>>;

    void UpdateData(const Opponents& opponents);
    // Full it shows that page.
    void SetMode(bool full, int activePage, bool animated);
    void ClickFullModeClose() { SetMode(false, 0, true); }

    bool IsFullMode() const { return isFullMode; }
    // None when nobody of that id is shown.
    DuelsEnemyItem* GetItem(std::string_view id) const;

    engine::Event<> eventModeChanged;

    void OnStart() override;
    void OnDisabled() override { sequence.Kill(true); }

private:
    // Its place in the list, its page, and the button of that. They are kept for the next opponents.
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
