#pragma once

#include <vector>

#include "engine/canvas/CanvasGroup.h"
#include "ui/lists/FacadeUIHitBoxScrollSnap.h"
#include "ui/lists/SimpleScrollSnap.h"

namespace widgets {

// A card of a carousel.
class SwipeListControlItem : public engine::RectComponent {
public:
    // Called by the card's button.
    void Click() { clickEvent(); }
    void Set(float opacity, bool interactable);

    engine::Event<> clickEvent;

private:
    engine::Ref<engine::CanvasGroup> canvasGroup;

    ENGINE_CLASS(SwipeListControlItem, (engine::RectComponent), (canvasGroup, Click))
};

// A carousel of large cards. The middle one can be tapped; beside it the others shrink, fade and slide away
// on a curve. Derived classes say how many there are, and fill them.
class SwipeListControl : public engine::RectComponent {
public:
    // Updates all cards, and scrolls to the default page if wanted. Does nothing before OnStart().
    void UpdateData(bool isScrollToDefault);
    void ClearContent();
    void RecreateContent();
    virtual void ChangePage(int page, bool animated);
    int GetActivePage() const { return scrollSnap->GetActivePage(); }
    void ClickSwapLeft();
    void ClickSwapRight();

    const std::vector<engine::Ref<SwipeListControlItem>>& GetItems() const { return items; }

    // Raised with the new page, and whether the change was animated.
    engine::Event<int, bool> ChangedPage;
    // Raised when the middle card is tapped. Subscribe before the cards are created.
    engine::Event<> ClickedOnItem;

    void OnStart() override;

protected:
    struct Parameters {
        int pageCount = 0;
        int firstVisibleItemIndex = 0;
        // The first and the last page to which the player can scroll.
        int swapPageLimit0 = 0, swapPageLimit1 = 0;
    };

    virtual void SetParameters() {}
    virtual void UpdateItemSwapeList(SwipeListControlItem& /*item*/, int /*index*/) {}
    // Overrides call ChangePage(), the first with the default page, the second with the visible one.
    virtual void ScrollToDefault(bool /*animated*/) {}
    virtual void ScrollToCursor(bool /*animated*/) {}

    Parameters parameters;

private:
    void CreateContent();
    void UpdateView();
    // Places a card that is this many pages to the right of the middle.
    void Place(SwipeListControlItem& item, float page, bool isActive) const;
    void HandlePosition(float) { UpdateView(); }
    void HandlePage(int page, bool animated) { ChangedPage(page, animated); }
    void HandlerClicked(engine::PointerEvent& event);

    // The look of the middle card, and of a card one page away.
    float MAIN_SCALE = 2.5f, SIDE_SCALE = 1.8f;
    float Y_MAIN_OFFSET = 59, Y_SIDE_OFFSET = 0;
    float X_SIDE_OFFSET = 562;
    float MAIN_ALPHA = 1, SIDE_ALPHA = 0.5f;
    float X_POSITION_RATIO = 3;  // the larger, the straighter the cards' path

    engine::Ref<SwipeListControlItem> swipeListControlItemTemplate;
    engine::Ref<engine::RectTransform> view;
    engine::Ref<ui::SimpleScrollSnap> scrollSnap;
    engine::Ref<ui::FacadeUIHitBoxScrollSnap> facadeUIHitBox;
    std::vector<engine::Ref<SwipeListControlItem>> items;
    bool isStarted = false;

    ENGINE_CLASS(SwipeListControl, (engine::RectComponent),
                 (MAIN_SCALE, SIDE_SCALE, Y_MAIN_OFFSET, X_SIDE_OFFSET, Y_SIDE_OFFSET, MAIN_ALPHA, SIDE_ALPHA,
                  X_POSITION_RATIO, swipeListControlItemTemplate, view, scrollSnap, facadeUIHitBox,
                  ClickSwapLeft, ClickSwapRight))
};

}  // namespace widgets
